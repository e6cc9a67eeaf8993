namespace Drayline.Config;

/// <summary>Rank r begins at <see cref="RankK"/> times r² points of experience.</summary>
public sealed class RankConfigServerData
{
    public int RankK;

    /// <summary>The rank, the experience gained within it and the experience that it needs in all.</summary>
    public (int Rank, int Into, int Span) GetRankData(int expValue)
    {
        if (RankK <= 0)
            return default;
        long experience = Math.Max(0, expValue);
        var rank = (long)MathF.Sqrt(experience / (float)RankK);
        // The square root may land a hair above a border.
        while (RankK * rank * rank > experience)
            rank--;
        while (RankK * (rank + 1) * (rank + 1) <= experience)
            rank++;
        return ((int)rank, (int)(experience - RankK * rank * rank), (int)(RankK * (2 * rank + 1)));
    }
}
