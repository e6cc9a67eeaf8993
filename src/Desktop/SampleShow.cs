using Drayline.Core;
using Drayline.Debugging;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;

namespace Drayline.Desktop;

/// <summary>
/// Shows windows at work, in the game of a sample player that is thrown away afterwards. After a change of a template the window is
/// opened anew. With a picture's name it writes one of each window and ends.
/// </summary>
/// <param name="names">With commas between, or "windows" for all.</param>
sealed class SampleShow(WindowHost host, string names, string language, string? pictureFile)
{
    const string All = "windows";

    // Enough for the movements at a window's start, and for a sentence to be typed.
    const int SecondsBeforePicture = 3;

    public static bool Knows(string names) => names == All || names.Split(',').All(SampleWindows.HasClass);

    public async void Open()
    {
        try
        {
            Launcher.Create().StartGame();
            await SampleWindows.MakePlayer();
            ShowRoom.Speak(language);
            var windows = names == All ? [.. SampleWindows.Names] : names.Split(',');
            await (pictureFile == null ? Follow(windows) : TakePictures(windows, pictureFile));
        }
        catch (Exception error) when (pictureFile != null)
        {
            // Nobody looks at the window.
            Log.Error(error, "No picture was taken");
            host.Quit(1);
        }
        catch (Exception error)
        {
            Platform.Application.Fail(error);
        }
    }

    async Task TakePictures(string[] windows, string file)
    {
        foreach (var name in windows)
        {
            await SampleWindows.Open(name);
            var picture = await LastPictureOf(SampleWindows.Find(name)!);
            File.WriteAllBytes(windows.Length == 1 ? file : $"{Path.ChangeExtension(file, null)}-{name}.png", picture);
        }
        host.Quit();
    }

    /// <summary>Some windows leave by themselves.</summary>
    async Task<byte[]> LastPictureOf(Window window)
    {
        byte[]? picture = null;
        for (var second = 0; second < SecondsBeforePicture; second++)
        {
            await Platform.Loop.Delay(1, Platform.Clock.RealTime);
            await Platform.Loop.EndOfFrame();
            if (picture == null || window.IsShowing)
                picture = host.TakePicture();
        }
        return picture!;
    }

    /// <summary>Page Down leads to the next of several.</summary>
    async Task Follow(string[] windows)
    {
        var mistakes = new ShowRoom(host, "", "", null);
        for (var at = 0; ; at %= windows.Length)
        {
            if (mistakes.IsSound("windows/" + windows[at]))
                await SampleWindows.Open(windows[at]);
            await Platform.Loop.Until(() => WantsNext || ShowRoom.HaveTemplatesChanged());
            if (WantsNext)
                at++;
        }
    }

    static bool WantsNext => Platform.Input.WasPressed(Velmora.Engine.Input.Key.PageDown);
}
