/*
 * Tests how an answer is merged into an object that the game already holds. Each case parses an
 * answer into a Held and compares the outcome with a fresh Held in which the expected members were
 * replaced.
 */
using Drayline.Config;
using Newtonsoft.Json;
using Transport = AWS.GraphQL;

namespace Drayline.Game.Tests.Cloud;

public class MergeTests
{
    struct Pair
    {
        public int x, y;
    }

    sealed class Inner
    {
        public int x, y;
    }

    /// <summary>
    /// The initial values differ from the defaults of their types, so a member that was reset
    /// cannot be mistaken for one that was kept.
    /// </summary>
    sealed class Held
    {
        public string? Text = "old";
        public List<int> List = [1, 2, 3];
        public Dictionary<string, int> Map = new() { ["a"] = 1, ["b"] = 2 };
        public Dictionary<CarComponentTypeEnum, int> Levels = new() { [CarComponentTypeEnum.BODY] = 1 };
        public Inner Inner = new() { x = 1, y = 2 };
        public Pair Pair = new() { x = 1, y = 2 };
        public Inner? None { get; set; }
    }

    /// <summary>
    /// Null and unknown members change nothing, but an empty text or list is taken. Lists and maps
    /// are replaced, not added to: after {"b": 5} the entry a is gone. A class is merged, so Inner
    /// keeps x = 1, while the struct Pair starts from zero and gets x = 0.
    /// </summary>
    [Theory]
    [InlineData("{}", "{}")]
    [InlineData("""{"Text": null, "List": null, "Inner": null, "Unknown": 1}""", "{}")]
    [InlineData("""{"Text": ""}""", """{"Text": ""}""")]
    [InlineData("""{"List": [4]}""", """{"List": [4]}""")]
    [InlineData("""{"List": []}""", """{"List": []}""")]
    [InlineData("""{"Map": {"b": 5}}""", """{"Map": {"b": 5}}""")]
    [InlineData("""{"Levels": {"ENGINE": null, "TURBO": 2}}""", """{"Levels": {"ENGINE": 0, "TURBO": 2}}""")]
    [InlineData("""{"Inner": {"y": 3}}""", """{"Inner": {"x": 1, "y": 3}}""")]
    [InlineData("""{"Pair": {"y": 3}}""", """{"Pair": {"x": 0, "y": 3}}""")]
    [InlineData("""{"None": {"y": 3}}""", """{"None": {"x": 0, "y": 3}}""")]
    public void AnAnswerChangesWhatItNames(string answer, string changes)
    {
        var held = new Held();
        var (list, inner) = (held.List, held.Inner);
        Assert.Same(held, Transport.ParseResponse($$"""{"data": {{answer}}}""", held));
        // The list and the inner object must be refilled in place, so that references held
        // elsewhere see the new values.
        Assert.Same(list, held.List);
        Assert.Same(inner, held.Inner);

        var expected = Newtonsoft.Json.Linq.JObject.FromObject(new Held());
        // Replaces whole top-level members, so the expected text has to spell out Inner or Pair
        // completely.
        foreach (var (name, value) in Newtonsoft.Json.Linq.JObject.Parse(changes))
            expected[name] = value;
        Assert.Equal(expected.ToString(), JsonConvert.SerializeObject(held, Formatting.Indented));
    }

    [Fact]
    public void OnlyACollectionThatCanChangeIsEmptied()
    {
        IReadOnlyCollection<int>[] collections =
            [new HashSet<int> { 1 }, new LinkedList<int>([1]), new List<int> { 1 }.AsReadOnly(), new[] { 1 }, new Queue<int>([1])];
        foreach (var collection in collections)
            AWS.ListAndDictionaryClearingContractResolver.ClearGenericCollectionCallback(collection, default);

        // The set and the linked list are emptied. The read-only list and the array report
        // themselves as read-only, and Queue does not implement ICollection<T>, so those three
        // keep their element.
        Assert.Equal([0, 0, 1, 1, 1], collections.Select(static collection => collection.Count));
    }
}
