namespace Drayline.Profiles;

public enum SaveLoss
{
    /// <summary>The copy held everything.</summary>
    Nothing,

    /// <summary>The career goes on from an earlier state.</summary>
    LatestProgress,

    /// <summary>There was no sound copy, so a new game begins.</summary>
    Everything,
}
