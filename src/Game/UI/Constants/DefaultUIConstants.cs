using Velmora.Engine.Tweens;

namespace Drayline.UI;

public static class DefaultUIConstants
{
    /// <summary>Opacity of a button that cannot be pressed. Nothing in the game uses it today.</summary>
    public const float InactiveButtonAlpha = 0.1f;

    public const float FadeDurationMs = 500;
    public const float ServerWaitingFadeDurationMs = 100;
    /// <summary>Nothing in the game uses it today.</summary>
    public const float MoveDurationMs = 200;

    /// <summary>Distances by which things move aside.</summary>
    public static class Offset
    {
        public const float Small = 100;
        public const float Medium = 250;
        public const float Large = 500;
    }

    /// <summary>How the offers come and go in their carousel.</summary>
    public static class Carousel
    {
        public static readonly (float FadeMs, Ease FadeEase) Appearance = (400, Ease.Linear), Particles = (200, Ease.Linear);
    }
}
