using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One figure of a truck: its value, a bar on a fixed scale, and in green or red by how much it would change.</summary>
public sealed class UIUpgradeCharacteristic : Component
{
    /// <summary>Seconds.</summary>
    const float GlideTime = 0.25f;

    /// <summary>The scales reach up to the strongest truck; a step of a small one gets at least this part of the bar.</summary>
    const float SmallestChange = 0.015f;

    static readonly Colour _better = Colour.Parse("good"), _worse = Colour.Parse("bad");

    Icon _sign = null!;
    Text _name = null!, _value = null!, _difference = null!;
    Bar _bar = null!;
    Tween? _glide;
    bool _greaterValueIsPositive = true;
    float _minimum, _maximum = 1;

    /// <summary>Name of the icon.</summary>
    public string Sign { get; set; } = "";

    /// <summary>Term of the figure's name.</summary>
    public string Term { get; set; } = "";

    /// <summary>Less is better.</summary>
    public bool InvertedComparison { set => _greaterValueIsPositive = !value; }

    /// <summary>Term of a text around the value; empty for the bare number.</summary>
    public string UnitTerm { get; set; } = "";

    // The template writes its attributes before there are children.
    protected override void OnWake()
    {
        base.OnWake();
        (_sign.Name, _name.Term) = (Sign, Term);
    }

    public void SetScale(UpgradeRange range) => (_minimum, _maximum) = (range.minimum, range.maximum);

    public void SetPotentialValue(float current, float potential)
    {
        var number = current.ToString("N0", Languages.Numbers);
        _value.Text = UnitTerm.Length > 0 ? Translation.Text(UnitTerm, number) : number;
        var difference = (potential - current).ToString("+#,#;-#,#;''", Languages.Numbers);
        var isBetter = potential > current == _greaterValueIsPositive;
        _difference.Text = difference;
        _difference.Colour = isBetter ? _better : _worse;
        _difference.Object.ActiveSelf = difference.Length > 0;
        _bar.ChangeColour = isBetter ? "good" : "bad";

        var (value, step) = (Position(current), Position(potential) - Position(current));
        var change = difference.Length > 0 ? MathF.CopySign(MathF.Max(MathF.Abs(step), SmallestChange), potential - current) : 0;
        var (valueBefore, changeBefore) = (_bar.Value, _bar.Change);
        _glide?.Kill();
        _glide = this.Count(0, 1, GlideTime, part =>
            (_bar.Value, _bar.Change) = (float.Lerp(valueBefore, value, part), float.Lerp(changeBefore, change, part))).InRealTime();
    }

    float Position(float amount) => Math.Clamp((amount - _minimum) / (_maximum - _minimum), 0, 1);
}
