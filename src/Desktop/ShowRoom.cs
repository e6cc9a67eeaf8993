using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.Scenes.Templates;
using Velmora.Engine.UI;

namespace Drayline.Desktop;

/// <summary>
/// Shows templates alone, without the game around them. A change of a file is seen at once; a mistake in it is shown in its
/// place. With a picture's name it writes that and ends.
/// </summary>
/// <param name="names">With commas between; later ones lie above.</param>
sealed class ShowRoom(WindowHost host, string names, string language, string? pictureFile)
{
    // Enough for every movement at a window's start.
    const int FramesBeforePicture = 90;

    readonly Transform room = MakeCanvas();
    readonly List<SceneObject> shown = [];
    int frames;

    static Transform MakeCanvas()
    {
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        return canvas.Transform;
    }

    public void Open()
    {
        Languages.LoadShipped();
        if (language.Length > 0)
            Platform.Texts.CurrentLanguage = Platform.Texts.Languages.FirstOrDefault(name => name.StartsWith(language, StringComparison.OrdinalIgnoreCase))
                ?? throw new ArgumentException($"There is no language {language}. There are: {string.Join(", ", Platform.Texts.Languages)}.");
        Build();
        host.Loop.Add(Phase.BeforeUpdate, Follow);
        if (pictureFile != null)
            host.Loop.Add(Phase.EndOfFrame, TakePicture);
    }

    /// <summary>"PauseWindow" is the window of that name; other templates are named with their folder.</summary>
    IEnumerable<string> Paths => names.Split(',').Select(static name => name.Contains('/') ? name : "windows/" + name);

    void Follow()
    {
        if (Platform.Templates is TemplateFiles files && Paths.Any(files.HasChanged))
            Build();
    }

    void Build()
    {
        shown.ForEach(static old => old.DestroyNow());
        shown.Clear();
        foreach (var path in Paths)
        {
            shown.Add(Make(path));
            shown[^1].ActiveSelf = true;
            FillIn(shown[^1]);
        }
    }

    /// <summary>Texts that code would write show the name of their field instead.</summary>
    static void FillIn(SceneObject made)
    {
        foreach (var text in made.GetAllBelow<Text>())
            if (text.Text.Length == 0 && text.Object.Id is { Length: > 0 } id)
                text.Text = id.TrimStart('_');
        foreach (var control in made.GetAllBelow<FacedControl>())
            if (control.Text.Length == 0 && control.Icon.Length == 0 && control.Object.Id is { Length: > 0 } id && control is not Toggle
                && control.Object.GetAllBelow<TextGraphic>().Count == 0)
                control.Text = id.TrimStart('_');
    }

    SceneObject Make(string path)
    {
        try
        {
            return Platform.Templates.Create(path, room);
        }
        catch (Exception error) when (error is FormatException or FileNotFoundException)
        {
            Log.Error(error.Message);
            if (pictureFile != null)
                host.Quit(1);
            var message = new SceneObject("mistake", room, active: false, new RectTransform()).Add<Text>();
            message.RectTransform.Fill(100, 100, 100, 100);
            (message.Text, message.IsPlain, message.Colour) = (error.Message, true, Colour.Parse("bad"));
            return message.Object;
        }
    }

    void TakePicture()
    {
        if (++frames < FramesBeforePicture)
            return;
        File.WriteAllBytes(pictureFile!, host.TakePicture());
        host.Quit();
    }
}
