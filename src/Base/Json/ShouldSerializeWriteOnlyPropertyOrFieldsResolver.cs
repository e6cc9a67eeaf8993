using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Velmora.Json;

/// <summary>
/// Picks the members of a record that travel: its fields (all of a [Serializable] type, else the public ones) and its
/// properties that can be read and written. Private ones only with <see cref="SerializeFieldAttribute"/>.
/// </summary>
public sealed class ShouldSerializeWriteOnlyPropertyOrFieldsResolver : DefaultContractResolver
{
    /// <summary>One resolver for all settings, because it keeps what it has learnt about each type.</summary>
    public static readonly ShouldSerializeWriteOnlyPropertyOrFieldsResolver Shared = new();

    public ShouldSerializeWriteOnlyPropertyOrFieldsResolver() => IgnoreSerializableAttribute = false;

    protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
        base.GetSerializableMembers(objectType).FindAll(Travels);

    // The default compiles a method for each member, which costs a start more than all the calls of it save.
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    static bool Travels(MemberInfo member) => member switch
    {
        FieldInfo field => !field.IsAssembly && (!field.IsPrivate || IsMarked(field)),
        PropertyInfo { CanRead: true, SetMethod: { } setter } property => !setter.IsPrivate || IsMarked(property),
        _ => false,
    };

    static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(SerializeFieldAttribute), inherit: true);
}
