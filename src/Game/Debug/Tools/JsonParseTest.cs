/*
 * When it starts, it runs three samples through one helper, which reads a first JSON text into a
 * new object, reads a second text into that same object and logs what it then holds. The first two
 * samples run once per settings object, so the two results can be compared line by line in the
 * log.
 */
using AWS;
using Newtonsoft.Json;

namespace Drayline.Debugging;

/// <summary>Shows in the log how the JSON reader fills objects that hold something already.</summary>
public sealed class JsonParseTest : Component
{
    public sealed class TestListClass
    {
        public List<int> List = [];
    }

    public sealed class TestDictionaryClass
    {
        public Dictionary<string, int> Dict = [];
    }

    /// <summary>
    /// Default settings reuse a collection that exists: [1,2] followed by [3,4] ends as [1,2,3,4].
    /// </summary>
    static readonly JsonSerializerSettings _appending = new();
    static readonly JsonSerializerSettings _clearing = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        ContractResolver = new ListAndDictionaryClearingContractResolver(),
    };

    protected override void OnWake() => Object.IsKept = true;

    protected override void OnStart()
    {
        Test<TestListClass>("TestList", """{"list": [1,2]}""", """{"list": [3,4]}""", _appending, _clearing);
        Test<TestDictionaryClass>("TestDictionary", """{"dict":{"key1":1,"key2":2}}""", """{"dict":{"key3":3,"key4":4}}""", _appending, _clearing);
        // The null values cannot become an int by default, so this sample runs only with the
        // converter.
        Test<TestDictionaryClass>("TestDictionary2", """{"dict":{"key1":null,"key2":2}}""", """{"dict":{"key3":3,"key4":null}}""",
            new JsonSerializerSettings { Converters = [new StringIntDictionaryConverter()] });
    }

    static void Test<T>(string name, string first, string second, params JsonSerializerSettings[] ways)
    {
        Log.Info($"{name} start");
        foreach (var way in ways)
        {
            var filled = JsonConvert.DeserializeObject<T>(first, way)!;
            JsonConvert.PopulateObject(second, filled, way);
            Log.Info(JsonConvert.SerializeObject(filled));
        }
        Log.Info($"{name} finish");
    }
}
