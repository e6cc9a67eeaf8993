using Drayline.Core;
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.PlayerServices;

/// <summary>For tests in which a software player plays in a folder of its own.</summary>
public abstract class PlayerFixture : IDisposable
{
    SoftwarePlayer? player;

    protected DirectoryInfo Folder { get; } = Directory.CreateTempSubdirectory("services");

    protected SoftwarePlayer Player => player!;

    protected static Profile Profile => Managers.Profiles.Current!;

    protected static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    /// <summary>On the home screen, or in the first race.</summary>
    protected void Begin(CareerPoint point = CareerPoint.Taught)
    {
        player = Careers.Begin(point, Folder.FullName);
        if (point != CareerPoint.FirstStart)
            player.GoHome();
    }

    /// <summary>Presses the controls one after the other.</summary>
    protected void Click(params string[] names)
    {
        foreach (var name in names)
        {
            Player.Wait(0.4);
            Player.Click(name);
        }
        Player.Wait(0.5);
    }

    /// <summary>In the place of what the line with the focus holds.</summary>
    protected void Type(string text)
    {
        Assert.IsType<InputField>(Velmora.Engine.Platform.Ui.Focus.Current).Text = "";
        Player.Game.Input.Type(text);
        Player.Wait(0.1);
    }

    protected bool Shows(string path) => Player.Game.Shows(path);

    protected string TextOf(string path) => Player.Game.Find(path).Get<Text>()!.Text;

    public void Dispose()
    {
        player?.Dispose();
        Folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }
}
