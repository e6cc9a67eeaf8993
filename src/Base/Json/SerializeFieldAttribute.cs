namespace Velmora.Json;

/// <summary>Marks a private member that belongs to the written form of its record.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SerializeFieldAttribute : Attribute;
