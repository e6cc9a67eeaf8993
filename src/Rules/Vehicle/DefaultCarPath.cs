/*
 * A fixed path that starts at zero and heads along +X, with a direction of length 1.
 */
using System.Numerics;

namespace Drayline.Physics;

public sealed class DefaultCarPath : AbstractCarPath
{
    public override Vector3 Origin => Vector3.Zero;

    public override Vector3 Direction => Vector3.UnitX;
}
