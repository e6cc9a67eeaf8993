/*
 * Fixes the text format of configuration and replays: which members JsonConverter.ForConfig
 * writes, what reading does with missing ones, and how Compression packs the text and refuses bad
 * input. Truck and Report are samples for the two member rules, fields for a type marked
 * Serializable and properties for one that is not. Names, order and omissions are compared as
 * exact text, so a change that breaks stored data fails here.
 */
using System.Text;
using Newtonsoft.Json;
using Velmora.Json;
using Velmora.Maths;
using Velmora.Utils;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Base.Tests.Json;

public class ConfigJsonTests
{
    enum Fuel
    {
        /// <summary>
        /// Being 0, this is what a missing Fuel turns into; Truck starts with the other value so
        /// that the two can be told apart.
        /// </summary>
        Diesel,
        Kerosene,
    }

    [Serializable]
    sealed class Truck
    {
        /// <summary>
        /// The initial values differ from null and 0, else the tests could not tell a kept
        /// initialiser from a reset member.
        /// </summary>
        public string? Name = "Unnamed";
        public List<int>? Gears = [1, 2];
        public Fuel Fuel = Fuel.Kerosene;
        public int Weight = 7;
        internal int InternalField = 3;
        /// <summary>
        /// Private, yet written because of its attribute; the internal and the unmarked private
        /// field beside it are not.
        /// </summary>
        [SerializeField] int marked = 4;
        [NonSerialized] public int Skipped = 5;
        int unmarked = 6;

        /// <summary>
        /// Properties of a Serializable type stay out of the text, even with a public setter.
        /// </summary>
        public int Automatic { get; set; } = 8;

        public int Marked => marked + unmarked;
    }

    /// <summary>
    /// Without the Serializable attribute it is the properties that count, and of these just the
    /// one with a public setter is written.
    /// </summary>
    sealed class Report
    {
        public int Written { get; set; } = 1;

        public int OnlyRead => 2;

        public int PrivatelySet { get; private set; } = 3;
    }

    [Fact]
    public void WritesExactlyTheMembersThatTravel()
    {
        Assert.Equal(
            """{"Name":"Unnamed","Gears":[1,2],"Fuel":"Kerosene","Weight":7,"marked":4}""",
            JsonConverter.ForConfig.SerializeObjectRaw(new Truck()));
        Assert.Equal("""{"Written":1}""", JsonConverter.ForConfig.SerializeObjectRaw(new Report()));
    }

    [Fact]
    public void MissingMembersGoBackToTheDefaultsOfTheirTypes()
    {
        var truck = JsonConverter.ForConfig.DeserializeObject<Truck>("{}")!;

        // The constructor's "Unnamed", lists and 7 do not survive a text that leaves them out.
        Assert.Null(truck.Name);
        Assert.Null(truck.Gears);
        Assert.Equal(Fuel.Diesel, truck.Fuel);
        Assert.Equal(0, truck.Weight);
        // The other half of that rule: members at their type's default are not written, since
        // reading restores them anyway. The private field cannot be cleared from here, so its text
        // is cut out before comparing.
        Assert.Equal("{}", JsonConverter.ForConfig.SerializeObjectRaw(new Truck { Name = null, Gears = null, Fuel = 0, Weight = 0 })
            .Replace("\"marked\":4", ""));
    }

    [Fact]
    public void ReadListsReplaceTheListsOfTheConstructor()
    {
        // Names of members and enum values match in any case. Json.NET's usual way of filling an
        // existing list would give 1, 2, 9.
        var truck = JsonConverter.ForConfig.DeserializeObject<Truck>("""{"gears":[9],"FUEL":"kerosene"}""")!;

        Assert.Equal([9], truck.Gears!);
        Assert.Equal(Fuel.Kerosene, truck.Fuel);
    }

    [Fact]
    public void CurvesSurviveTheWayThroughText()
    {
        // 0.1f has no exact binary form, so the exact comparison below also checks that numbers
        // are written with enough digits.
        var curve = new Curve(
            [new Keyframe(0.5f, 2, -1, 3) { InWeight = 0.25f, WeightedMode = WeightedMode.In }, new Keyframe(1, 0.1f)],
            WrapMode.Loop, WrapMode.ClampForever);

        var copy = JsonConverter.ForConfig.DeserializeObject<Curve>(JsonConverter.ForConfig.SerializeObject(curve))!;

        Assert.Equal(curve.Keys.ToArray(), copy.Keys.ToArray());
        Assert.Equal(WrapMode.Loop, copy.PreWrapMode);
        Assert.Equal(WrapMode.ClampForever, copy.PostWrapMode);
        // A key drops its default members down to an empty object, while the curve itself writes
        // its wrap modes even at their default.
        Assert.Equal(
            """{"keys":[{}],"preWrapMode":"Default","postWrapMode":"Default"}""",
            JsonConverter.ForConfig.SerializeObjectRaw(new Curve([default], WrapMode.Default, WrapMode.Default)));
    }

    /// <summary>
    /// In turn: members in another order than the writer's, a missing postWrapMode, a time that is
    /// no number, a null key and an unknown mode. ThrowsAny also accepts exceptions derived from
    /// JsonException.
    /// </summary>
    [Theory]
    [InlineData("""{"preWrapMode":"Loop","keys":[],"postWrapMode":"Loop"}""")]
    [InlineData("""{"keys":[],"preWrapMode":"Loop"}""")]
    [InlineData("""{"keys":[{"time":"soon"}],"preWrapMode":0,"postWrapMode":0}""")]
    [InlineData("""{"keys":[null],"preWrapMode":0,"postWrapMode":0}""")]
    [InlineData("""{"keys":[],"preWrapMode":"Sideways","postWrapMode":0}""")]
    public void BrokenCurvesAreRefused(string json) =>
        Assert.ThrowsAny<JsonException>(() => JsonConverter.ForConfig.DeserializeObject<Curve>(json));

    [Fact]
    public void MapsTravelInsideAnObject()
    {
        var map = new SerializableDictionary<Fuel, List<int>> { [Fuel.Kerosene] = [1, 2] };

        var json = JsonConverter.ForConfig.SerializeObjectRaw(map);

        // The map sits under a member called "dictionary", and its enum keys are written by name.
        Assert.Equal("""{"dictionary":{"Kerosene":[1,2]}}""", json);
        Assert.Equal([1, 2], JsonConverter.ForConfig.DeserializeObject<SerializableDictionary<Fuel, List<int>>>(json)![Fuel.Kerosene]);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Plain")]
    [InlineData("Überholen, обгон, 🚛")]
    public void PackedTextsUnpackToTheSameText(string text) =>
        Assert.Equal(text, Compression.DecompressBase64(Compression.CompressBase64(text, Encoding.UTF8), Encoding.UTF8));

    [Fact]
    public void TextsThatAreNotPackedOrTooLongAreRefused()
    {
        // Valid Base64 around bytes that are not packed, so it is the unpacking that must refuse
        // it.
        var plain = Convert.ToBase64String("{}"u8);
        // Unpacks to 100,000 bytes, one more than the limit below, though the packed text is far
        // shorter: the limit counts what comes out. Replay relies on this exception type when it
        // reads a text.
        var bomb = Compression.CompressBase64(new string('0', 100_000), Encoding.UTF8);

        Assert.Throws<InvalidDataException>(() => Compression.DecompressBase64(plain, Encoding.UTF8));
        Assert.Throws<InvalidDataException>(() => Compression.DecompressBase64(bomb, Encoding.UTF8, maxBytes: 99_999));
    }
}
