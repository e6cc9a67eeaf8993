using System.Text;
using Drayline.Core;
using Drayline.Profiles;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy.Daily;

/// <summary>A player on the home screen who has taken today's present and the first letter.</summary>
sealed class DailyStage : IDisposable
{
    /// <summary>Gives the answers that it has, and passes the other calls on.</summary>
    sealed class InterceptedHttp(IHttp real, Func<HttpCall, Task<HttpAnswer>?> answer) : IHttp
    {
        public int UnderWay => real.UnderWay;

        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null, CancellationToken cancellationToken = default) =>
            answer(call) ?? real.Send(call, progress, cancellationToken);

        public IWebSocket CreateWebSocket(string url, string subProtocol) => real.CreateWebSocket(url, subProtocol);
    }

    readonly string folder = Directory.CreateTempSubdirectory("daily").FullName;

    public DailyStage(CareerPoint point = CareerPoint.Taught)
    {
        Player = Careers.Begin(point, folder);
        var preferences = PlayerPreferencesSingleton.Instance;
        preferences.NotifiedOfUnlockedLadder.Value = preferences.NotifiedOfUnlockedTournament.Value = true;
        preferences.ShownNewDailyRaceMarkNotification.Value = true;
        Player.GoHome();
    }

    public SoftwarePlayer Player { get; }

    public static Profile Profile => Managers.Profiles.Current!;

    public static void Intercept(Func<HttpCall, Task<HttpAnswer>?> answer) => Platform.Http = new InterceptedHttp(Platform.Http, answer);

    /// <summary>The next call of the operation ends in a failure that the handler absorbs.</summary>
    public static void GiveNoAnswerTo(string operation)
    {
        var calls = 0;
        Intercept(call => Encoding.UTF8.GetString(call.Body ?? []).Contains(operation) && calls++ == 0 ? Cancel() : null);

        static async Task<HttpAnswer> Cancel()
        {
            await Platform.Loop.NextFrame();
            throw new OperationCanceledException();
        }
    }

    /// <summary>Closes the game, and starts it so many seconds before the day ends.</summary>
    public void ComeBackBeforeMidnight(double seconds)
    {
        Player.StartAgain(TimeSpan.FromDays(1) - Platform.Clock.Now.UtcDateTime.TimeOfDay - TimeSpan.FromSeconds(seconds));
        Player.GoHome();
    }

    public void DoubleClick(string button)
    {
        Player.Until(() => Player.Find(button) is not null, atMost: 10, button);
        var control = Player.Find(button)!;
        Player.Press(control);
        Player.Press(control);
    }

    public void TakeCards()
    {
        Player.Until(() => Shows("CharacterChestCollectWindow"), atMost: 5, "the reward's cards");
        for (var presses = 0; Shows("CharacterChestCollectWindow"); presses++)
        {
            Assert.True(presses < 20, Player.Place);
            Player.Wait(1);
            if (Shows("CharacterChestCollectWindow"))
                Player.Key("Return");
            Player.Wait(0.5);
        }
        Player.Wait(3);
    }

    public bool Shows(string window) => Player.Windows.Any(shown => shown.Name == window);

    public string Text(string path) => Player.Game.Find(path).Get<Text>()!.Text;

    public static T Window<T>() where T : Window => Managers.Windows.GetWindow<T>();

    public void AssertAgreesWithTheServer()
    {
        Player.Wait(3);
        Assert.Equal(Account.Shown(), Account.OnTheServer(Player));
        Assert.Empty(Player.Faults);
    }

    public void Dispose()
    {
        Player.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
