namespace Drayline.Ads;

public abstract record AdEventArgs(string Zone);

public sealed record AdShownEventArgs(string Zone) : AdEventArgs(Zone);

/// <summary>An ad has closed, or there was none to show.</summary>
public sealed record AdHiddenEventArgs(string Zone) : AdEventArgs(Zone);

public sealed record AdReadyEventArgs(string Zone, bool IsAvailable) : AdEventArgs(Zone);

/// <param name="TillTheEnd">Only then is anything given for it.</param>
public sealed record AdRewardedShownEventArgs(string Zone, bool TillTheEnd) : AdEventArgs(Zone);
