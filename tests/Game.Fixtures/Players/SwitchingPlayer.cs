/*
 * Checks that two careers on one computer do not mix, even when the game is closed in the middle
 * of a sign-in. Play signs in both accounts once and records each career with Mark; only then does
 * it set CheckFigures as the Watcher, which compares profile and preferences with those records
 * after each frame. From there it restarts and signs in by turns. SignIn repeats Step until its
 * test holds, and may close the game after a press.
 */
using Drayline.Core;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Fixtures;

/// <summary>
/// Two who share a computer and take turns by signing in, over a connection that loses calls. The window is closed at any step.
/// Anna has a truck and money; Ben has not driven his first race.
/// </summary>
public sealed class SwitchingPlayer(SoftwarePlayer player, int seed)
{
    const int MostSteps = 3000, ClosesAfterOnePressIn = 6;
    const double StepTime = 0.25;

    /// <summary>
    /// CheckFigures relies on the equality by value of a record: a single field that differs makes
    /// it an unknown career.
    /// </summary>
    sealed record Career(string Account, string Id, int Gold, int Trucks, long RacesWon, string Seen);

    /// <summary>
    /// Play hands this to the connection as well, so from then on each call sent also shifts the
    /// draws that decide on closing.
    /// </summary>
    readonly Random chance = new(seed);
    readonly List<Career> careers = [];

    /// <summary>
    /// Counts only the closings inside SignIn, not the restart that begins each turn.
    /// </summary>
    public int Closings { get; private set; }

    static bool IsLoggedIn => Managers.Player.IsProfileApplied.CurrentValue;

    /// <summary>The player's game has one career, without an account.</summary>
    /// <param name="switched">Hears the count after each switch.</param>
    public void Play(int switches, Action<int>? switched = null)
    {
        player.GoHome();
        SignIn("Anna", () => Managers.Profiles.Current!.FacebookID.Length > 0);
        Mark("Anna", racesWon: 111);
        player.StartAgain();
        SignIn("Ben", () => IsLoggedIn && Managers.Profiles.Current is { IsNew: true, FacebookID.Length: > 0 });
        Mark("Ben", racesWon: 7);

        (player.Connection.Chance, player.Connection.LosesOneIn) = (chance, 8);
        player.Watcher = CheckFigures;
        for (var turn = 0; turn < switches; turn++)
        {
            // Ben signed in last, so turn 0 takes Anna and turn 1 Ben, and each turn is a real
            // switch.
            var next = careers[turn % 2];
            player.StartAgain();
            SignIn(next.Account, () => IsLoggedIn && Managers.Profiles.Current!.ID == next.Id, mayClose: true);
            // The test itself acts: it presses an OK button whenever one is in reach, and holds
            // only when none is left.
            player.Until(() => Press("_okButton") is false && !player.Windows.Any(static window => window is ServerWaitingWindow or BlockerWindow or LoadingWindow),
                atMost: 60, "all covers are gone");
            switched?.Invoke(turn + 1);
        }
    }

    void Mark(string account, int racesWon)
    {
        var (profile, preferences) = (Managers.Profiles.Current!, PlayerPreferencesSingleton.Instance);
        preferences.RacesWon.Value = racesWon;
        // The name marks these preferences: if both sets were merged, Seen would read AnnaBen or
        // BenAnna and match neither career.
        preferences.ShownAvatarElements.Add(account);
        careers.Add(new(account, profile.ID, profile.Gold, profile.Trucks.Count, racesWon, account));
    }

    void CheckFigures()
    {
        if (!IsLoggedIn)
            return;
        var (profile, preferences) = (Managers.Profiles.Current!, PlayerPreferencesSingleton.Instance);
        var account = careers.Find(career => new LocalAccount(career.Account).Id == profile.FacebookID)?.Account ?? "nobody";
        var found = new Career(account, profile.ID, profile.Gold, profile.Trucks.Count, preferences.RacesWon.Value,
            string.Concat(preferences.ShownAvatarElements.Where(static seen => seen is "Anna" or "Ben")));
        if (!careers.Contains(found))
            player.Fail($"{found} is neither of the two careers");
    }

    void SignIn(string account, Func<bool> isDone, bool mayClose = false)
    {
        for (var steps = 0; !isDone(); steps++)
        {
            if (steps > MostSteps)
                player.Fail($"{account} does not get into the game");
            var hasPressed = Step(account);
            player.Wait(StepTime);
            // The number is drawn only after a press in a sign-in that may be closed; of 0 to 5,
            // only 0 closes the game.
            if (!mayClose || !hasPressed || chance.Next(ClosesAfterOnePressIn) > 0)
                continue;
            // While the call is under way, or the game restarts.
            player.Wait(1.5 * chance.NextDouble());
            Closings++;
            player.StartAgain();
        }
    }

    bool Step(string account)
    {
        // Each || stops at the first control in reach, so one step makes at most one press.
        if (Press("_okButton") || Press("_buttonConfirm") || Press(account))
            return true;
        if (player.Find("_newName") is InputField name)
        {
            name.Text = account;
            return Press("_buttonAdd");
        }
        if (player.Reachable().FindLast(static control => control.Object.GetAbove<PlayerProgressView>() is not null) is not { } parked)
            return Press("_buttonSignInFacebook") || Press("_buttonFacebook") || Press("_buttonProfile");
        player.Press(parked);
        return true;
    }

    bool Press(string name)
    {
        // Unlike player.Click this does not wait: false tells the caller to try the next name.
        if (player.Find(name) is not { } control)
            return false;
        player.Press(control);
        return true;
    }
}
