using Drayline.Debugging;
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

    const string Mistake = "mistake";

    readonly Transform room = MakeCanvas();
    readonly List<SceneObject> shown = [];
    int frames;

    static Transform MakeCanvas()
    {
        var canvas = new SceneObject("canvas", transform: new RectTransform()) { IsKept = true };
        canvas.Add<Canvas>().SortOrder = short.MaxValue;
        return canvas.Transform;
    }

    /// <exception cref="ArgumentException">Nothing has that name, or the language is not known.</exception>
    public void Open()
    {
        if (Paths.FirstOrDefault(static path => !Platform.Templates.Exists(path)) is { } unknown)
            throw new ArgumentException($"There is nothing called {unknown.Replace("windows/", "")} to show. There are:\n"
                + $"windows: {string.Join(", ", SampleWindows.Names)}\n{WorldShot.Names}");
        Languages.LoadShipped();
        Speak(language);
        Build();
        host.Loop.Add(Phase.BeforeUpdate, Follow);
        if (pictureFile != null)
            host.Loop.Add(Phase.EndOfFrame, TakePicture);
    }

    /// <summary>Without a folder, a window is meant.</summary>
    IEnumerable<string> Paths => names.Split(',').Select(static name => name.Contains('/') ? name : "windows/" + name);

    /// <param name="language">The beginning of its English name; empty leaves it as it is.</param>
    public static void Speak(string language)
    {
        if (language.Length > 0)
            Platform.Texts.CurrentLanguage = Platform.Texts.Languages
                .FirstOrDefault(name => name.StartsWith(language, StringComparison.OrdinalIgnoreCase))
                ?? throw new ArgumentException(
                    $"There is no language {language}. There are: {string.Join(", ", Platform.Texts.Languages)}.");
    }

    public static bool HaveTemplatesChanged() => Platform.Templates is TemplateFiles files && files.TakeChanges();

    /// <summary>Tries a template out of sight. A mistake in it is shown until the next try.</summary>
    public bool IsSound(string path)
    {
        Clear();
        var made = Make(path);
        shown.Add(made);
        return !(made.ActiveSelf = made.Name == Mistake);
    }

    void Follow()
    {
        if (HaveTemplatesChanged())
            Build();
    }

    void Clear()
    {
        shown.ForEach(static old => old.DestroyNow());
        shown.Clear();
    }

    void Build()
    {
        Clear();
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
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            Log.Error(error.Message);
            if (pictureFile != null)
                host.Quit(1);
            var cover = new SceneObject(Mistake, room, active: false, new RectTransform()).Add<Image>();
            cover.Colour = Colour.Black;
            cover.RectTransform.Fill();
            var message = new SceneObject("message", cover.Transform, transform: new RectTransform()).Add<Text>();
            message.RectTransform.Fill(100, 100, 100, 100);
            (message.Text, message.IsPlain, message.Colour) = (error.Message, true, Colour.Parse("bad"));
            return cover.Object;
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
