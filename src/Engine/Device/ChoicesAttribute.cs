namespace Velmora.Engine.Device;

/// <summary>The console offers the texts of another public property of the same object, and takes no others.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ChoicesAttribute(string property) : Attribute
{
    public string Property { get; } = property;
}
