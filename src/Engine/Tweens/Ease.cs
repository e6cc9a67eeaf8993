/*
 * Lists the easing curves; EaseExtensions.At calculates with their order, so Linear stays 0 and
 * each family keeps in, out, in-out.
 */
namespace Velmora.Engine.Tweens;

public enum Ease
{
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    InSine, OutSine, InOutSine,
}
