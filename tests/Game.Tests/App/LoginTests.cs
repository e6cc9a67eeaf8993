using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.Game.Tests.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.App;

public sealed class LoginTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;
    int entered;

    public LoginTests()
    {
        stage = new Stage(backend.Options, DateTimeOffset.UtcNow);
        EventSystem<GoToStoreGameEvent>.Subscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Subscribe(Leave);
    }

    public void Dispose()
    {
        EventSystem<GoToStoreGameEvent>.Unsubscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Unsubscribe(Leave);
        stage.Dispose();
        backend.Dispose();
    }

    void Enter(GoToStoreGameEvent _) => entered++;
    void Leave(GoToMainMenuGameEvent _) => Assert.Fail("A new player has no garage yet");

    MessageBoxWindow? Box => stage.Windows.FindWindow<MessageBoxWindow>() is { IsShowing: true } box ? box : null;
    string Message => Box!.Object.GetBelow<Text>()!.Text;

    void StartGame()
    {
        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Manager.MainStateMachine.Path == "MainLogo/Logo");
    }

    [Fact]
    public void ANewPlayerGetsAProfileAndIsLedToTheTrucks()
    {
        StartGame();
        stage.Game.Until(() => entered == 1, atMost: 30);
        Assert.Null(Box);
        Assert.True(Managers.Profiles.Current!.IsNew);
        Assert.True(Managers.Player.IsProfileApplied.CurrentValue);
        Assert.False(PlayerPreferencesSingleton.Instance.NeverLoggedIn.Value);
    }

    [Fact]
    public void WithoutTheBackendThePlayerIsToldAndEachOkTriesAgain()
    {
        backend.Stop();
        StartGame();
        for (var i = 0; i < 2; i++)
        {
            stage.Game.Until(() => Box != null, atMost: 30);
            Assert.StartsWith("The server does not answer", Message);
            Box!.OnBackKey();
            stage.Game.Until(() => Box == null);
        }
        backend.Start();
        stage.Game.Until(() =>
        {
            Box?.OnBackKey();
            return entered == 1;
        }, atMost: 60);
    }
}
