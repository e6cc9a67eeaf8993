namespace Drayline.Config;

/// <summary>Words that no nickname may contain.</summary>
public sealed class BadWordsConfig
{
    public List<string> BadWordsList = [];
}
