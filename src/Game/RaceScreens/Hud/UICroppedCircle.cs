using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One picture of an arc, and the part of the circle that it covers.</summary>
[Needs(typeof(Image))]
public sealed class CroppedImage : Component
{
    /// <summary>Turns round the direction in which the picture fills.</summary>
    public bool InvertClockwise { get; set; }

    /// <summary>Degrees.</summary>
    public float AmountAngle { get; set; } = 90;

    public Image Image => Get<Image>()!;
}

/// <summary>An arc of a circle, put together from pictures that each cover a part of it.</summary>
public sealed class UICroppedCircle : Component
{
    CroppedImage[] _croppedImages = [];
    float _startAngle, _amountAngle;

    public bool Clockwise => AmountAngle < 0;

    /// <summary>Where the arc begins, in degrees from the right, against the clock.</summary>
    public float StartAngle
    {
        get => _startAngle;
        set
        {
            if (MathF.Abs(value - _startAngle) <= float.Epsilon)
                return;
            _startAngle = value;
            Transform.LocalEuler = new(0, 0, value);
        }
    }

    /// <summary>Degrees that the arc spans; below 0 with the clock.</summary>
    public float AmountAngle
    {
        get => _amountAngle;
        set
        {
            if (MathF.Abs(value - _amountAngle) <= float.Epsilon)
                return;
            _amountAngle = value;
            UpdateAngleAmount();
        }
    }

    protected override void OnWake() => UpdateAngleAmount();

    void UpdateAngleAmount()
    {
        var rest = MathF.Abs(AmountAngle) % 360 / 360;
        for (var step = 0; step < _croppedImages.Length; step++)
        {
            // An arc that runs with the clock fills from the last picture backwards.
            var segment = _croppedImages[Clockwise ? _croppedImages.Length - 1 - step : step];
            var share = segment.AmountAngle / 360;
            segment.Image.Fill = Clockwise != segment.InvertClockwise ? FillMode.Clockwise : FillMode.AgainstClock;
            segment.Image.FillAmount = Math.Clamp(rest, 0, share);
            rest -= share;
        }
    }
}
