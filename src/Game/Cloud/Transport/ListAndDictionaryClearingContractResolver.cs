using System.Collections;
using Newtonsoft.Json.Serialization;

namespace AWS;

/// <summary>
/// How an answer is merged into what the game already holds: an absent or null member keeps its value, objects are filled in
/// place, and lists and maps take the new content instead of growing.
/// </summary>
public sealed class ListAndDictionaryClearingContractResolver : DefaultContractResolver
{
    static readonly SerializationCallback _clearListCallback = static (o, _) =>
    {
        if (o is IList { IsReadOnly: false } list and not Array)
            list.Clear();
    };

    static readonly SerializationCallback _clearDictionaryCallback = static (o, _) =>
    {
        if (o is IDictionary { IsReadOnly: false } dictionary)
            dictionary.Clear();
    };

    /// <summary>For any other collection that can change. No contract has it: an answer adds to a set.</summary>
    public static readonly SerializationCallback ClearGenericCollectionCallback = static (o, _) =>
    {
        var kind = Array.Find(o.GetType().GetInterfaces(), static kind => kind.IsGenericType && kind.GetGenericTypeDefinition() == typeof(ICollection<>));
        if (kind?.GetProperty(nameof(ICollection<int>.IsReadOnly))!.GetValue(o) is false)
            kind.GetMethod(nameof(ICollection<int>.Clear))!.Invoke(o, null);
    };

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        if (objectType.IsAssignableTo(typeof(IDictionary)))
            contract.OnDeserializingCallbacks.Add(_clearDictionaryCallback);
        return contract;
    }

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = base.CreateArrayContract(objectType);
        if (!objectType.IsArray && objectType.IsAssignableTo(typeof(IList)))
            contract.OnDeserializingCallbacks.Add(_clearListCallback);
        return contract;
    }
}
