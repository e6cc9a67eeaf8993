using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.Scenes.Templates;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Desktop;

/// <summary>
/// Shows one template alone, without the game around it. A change of its file is seen at once; a mistake in it is shown in its
/// place. With a picture's name it writes that and ends.
/// </summary>
sealed class ShowRoom(WindowHost host, string path, string language, string? pictureFile)
{
    // Enough for every movement at a window's start.
    const int FramesBeforePicture = 90;

    readonly Transform room = MakeCanvas();
    SceneObject? shown;
    int frames;

    static Transform MakeCanvas()
    {
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        return canvas.Transform;
    }

    public void Open()
    {
        var texts = File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"));
        Platform.Texts.SetTables(new LanguageTable(texts));
        if (language.Length > 0)
            Platform.Texts.CurrentLanguage = Platform.Texts.Languages.FirstOrDefault(name => name.StartsWith(language, StringComparison.OrdinalIgnoreCase))
                ?? throw new ArgumentException($"There is no language {language}. There are: {string.Join(", ", Platform.Texts.Languages)}.");
        Build();
        host.Loop.Add(Phase.BeforeUpdate, Follow);
        if (pictureFile != null)
            host.Loop.Add(Phase.EndOfFrame, TakePicture);
    }

    /// <summary>"PauseWindow" is the window of that name; other templates are named with their folder.</summary>
    string FullPath => path.Contains('/') ? path : "windows/" + path;

    void Follow()
    {
        if (Platform.Templates is TemplateFiles files && files.HasChanged(FullPath))
            Build();
    }

    void Build()
    {
        shown?.DestroyNow();
        try
        {
            shown = Platform.Templates.Create(FullPath, room);
        }
        catch (Exception error) when (error is FormatException or FileNotFoundException)
        {
            Log.Error(error.Message);
            if (pictureFile != null)
                host.Quit(1);
            shown = new SceneObject("mistake", room, active: false, new RectTransform());
            ((RectTransform)shown.Transform).Fill(100, 100, 100, 100);
            var message = shown.Add<Text>();
            (message.Text, message.IsPlain, message.Colour) = (error.Message, true, Colour.Parse("bad"));
        }
        shown.ActiveSelf = true;
    }

    void TakePicture()
    {
        if (++frames < FramesBeforePicture)
            return;
        File.WriteAllBytes(pictureFile!, host.TakePicture());
        host.Quit();
    }
}
