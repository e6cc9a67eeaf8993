using Drayline.Core.Events;

namespace Drayline.Core;

/// <summary>What the login asks of rooms that are not its own. Each answer here is the quiet one.</summary>
public class LoginLinks
{
    static readonly PerHost<LoginLinks> _current = new(static () => new LoginLinks());

    /// <summary>The program sets it at the start.</summary>
    public static LoginLinks Current { get => _current.Value; set => _current.Value = value; }

    /// <summary>Profile and configuration are in force: the time for services that need both.</summary>
    public virtual void PlayerReady() { }

    /// <summary>Nobody waits for it longer than a few seconds, and its outcome changes nothing here.</summary>
    public virtual Task SignInSocially(CancellationToken cancellationToken) => Task.CompletedTask;

    /// <summary>Leads a new player into the guided first race.</summary>
    /// <returns>False when there is none to drive.</returns>
    public virtual bool StartFirstRace() => false;

    /// <summary>The tutorial wants to sell the first truck itself.</summary>
    public virtual bool IsFirstTruckToBuy => false;

    public void LeaveLogin(bool isNewPlayer)
    {
        if (StartFirstRace())
            return;
        if (isNewPlayer && !IsFirstTruckToBuy)
            MainEventsHelper.ToStore();
        else
            MainEventsHelper.ToMainMenu();
    }
}
