namespace Velmora.Engine.Device;

/// <summary>The console offers buttons that change the number by this step.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class IncrementAttribute(double step) : Attribute
{
    public double Step { get; } = step;
}
