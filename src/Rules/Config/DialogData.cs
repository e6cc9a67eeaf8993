namespace Drayline.Config;

/// <summary>A talk of the story, line by line.</summary>
[Serializable]
public sealed class DialogData
{
    public string Id = "";
    public List<DialogElement> Dialogs = [];
}
