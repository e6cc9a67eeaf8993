namespace Velmora.Engine.Tweens;

public static class EaseExtensions
{
    /// <summary>How far the "back" eases swing beyond their end: a tenth of the way.</summary>
    const float Overshoot = 1.70158f;

    /// <summary>The way that is done after a part of the time; both from 0 to 1.</summary>
    public static float At(this Ease ease, float time)
    {
        if (ease == Ease.Linear)
            return time;
        // Each family stands as in, out, in and out.
        var family = (Ease)(((int)ease - 1) / 3 * 3 + 1);
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, time),
            1 => 1 - In(family, 1 - time),
            _ => time < 0.5f ? In(family, time * 2) / 2 : 1 - In(family, 2 - time * 2) / 2,
        };
    }

    static float In(Ease family, float time) => family switch
    {
        Ease.InQuad => time * time,
        Ease.InCubic => time * time * time,
        Ease.InQuint => time * time * time * time * time,
        Ease.InExpo => time <= 0 ? 0 : MathF.Pow(2, 10 * (time - 1)),
        Ease.InBack => time * time * ((Overshoot + 1) * time - Overshoot),
        _ => 1 - MathF.Cos(time * MathF.PI / 2),
    };
}
