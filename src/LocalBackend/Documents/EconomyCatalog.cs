/*
 * Loads the economy's JSON documents from the config folder in the constructor and answers
 * look-ups on them afterwards. Trucks are found through dictionaries built there, while parts,
 * upgrades and timers are searched in Rows on each call. A look-up that must find its row throws
 * the Refusal built by Missing; Timers falls back to a blank row instead. TruckCatalog borrows
 * Reader, Rows and Missing, so this object has to exist first.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.Profiles;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Documents;

/// <summary>The documents by which the backend charges and pays, with the look-ups that its resolvers need.</summary>
sealed class EconomyCatalog
{
    /// <summary>
    /// Kept as text, so that NewProfile can build a separate object on each call.
    /// </summary>
    readonly string newProfile;
    readonly Lazy<DataFile> packed;
    readonly Dictionary<string, TruckConfigServerData> trucks;
    readonly List<string[]> sharedBanners;
    readonly Dictionary<(string, string), TrucksDataConfigServerData> truckData;

    /// <param name="log">Hears of what the documents hold that cannot be used.</param>
    /// <exception cref="FormatException">A document is damaged; tells which.</exception>
    public EconomyCatalog(string contentFolder, Action<string>? log = null)
    {
        Reader = new DocumentReader(log ?? (static _ => { }));
        string PathOf(string name) => Path.Combine(contentFolder, "config", name);
        string Text(string name) => File.ReadAllText(PathOf(name));
        T Read<T>(string name) => Parse(name, text => Reader.Read<T>(text, name));
        // Only JsonException is translated. A missing file leaves the constructor with its own
        // FileNotFoundException.
        T Parse<T>(string name, Func<string, T> read)
        {
            try
            {
                return read(Text(name));
            }
            catch (JsonException problem)
            {
                throw new FormatException($"{PathOf(name)}: {problem.Message}", problem);
            }
        }

        // The lambda below stores the text while parsing it, so packed later compresses the very
        // text that Rows came from, even if the file has changed since.
        var rows = "";
        Rows = Parse("additional-config.json", text => Reader.ReadEconomy(rows = text));
        packed = new Lazy<DataFile>(() => DataFile.Pack(rows));
        Settings = Read<ServerSettings>("backend.json");
        Letters = Read<Dictionary<string, MailBoxMessageServerData>>("letters.json");
        Codes = Read<List<PromoCode>>("codes.json");
        Rivals = Read<List<Rival>>("rivals.json");
        NewPlayer = Read<NewPlayerSettings>("new-player.json");
        newProfile = Text("new-player.json");
        // ToDictionary throws ArgumentException on a repeated key, so each ConfigKey may occur
        // once, as may each pair of prefab and key below.
        trucks = Rows.Trucks.ToDictionary(row => row.ConfigKey);
        truckData = Rows.TrucksData.ToDictionary(row => (row.PrefabName, row.ConfigKey));
        // When offer A names B and C, its entry is A, B, C, so ShareBanner(B, C) holds even if B's
        // own entry names neither.
        sharedBanners = Parse("offers.json", JsonConvert.DeserializeObject<OfferLooks>)!.OffersClientData
            .Select(offer => new[] { offer.OfferId, offer.SharedBannerWith.SecondOfferId, offer.SharedBannerWith.ThirdOfferId }).ToList();
        Looks = new LookPrices(Rows);
        // Taken from the story races, not from the trucks; Max throws when there are none.
        TopTier = Rows.Story.Max(race => race.Tier);
    }

    public DocumentReader Reader { get; }

    public AdditionalConfig Rows { get; }

    /// <summary>The same rows as clients download them.</summary>
    public DataFile Packed => packed.Value;

    public ServerSettings Settings { get; }

    public NewPlayerSettings NewPlayer { get; }

    public Dictionary<string, MailBoxMessageServerData> Letters { get; }

    public List<PromoCode> Codes { get; }

    public List<Rival> Rivals { get; }

    public LookPrices Looks { get; }

    public CarTierEnum TopTier { get; }

    public Profile NewProfile() => JsonConvert.DeserializeObject<Profile>(newProfile, Players.PlayerStore.JsonSettings)!;

    /// <summary>A truck may have left the documents while somebody still owns it.</summary>
    public bool Knows(TruckServerData truck) => trucks.ContainsKey(truck.ConfigKey) && truckData.ContainsKey((truck.PrefabName, truck.ConfigKey));

    /// <summary>
    /// Throws for a truck that has left the documents, so ask Knows first where an owned one may be
    /// outdated.
    /// </summary>
    public TruckConfigServerData Truck(string configKey) => trucks.GetValueOrDefault(configKey) ?? throw Missing("Trucks", configKey);

    public CarTierEnum TierOf(TruckServerData truck) => Truck(truck.ConfigKey).Tier;

    public TrucksDataConfigServerData DataOf(TruckServerData truck) =>
        truckData.GetValueOrDefault((truck.PrefabName, truck.ConfigKey)) ?? throw Missing("TrucksData", truck.PrefabName);

    public ItemConfigServerData Part(string itemId) => Rows.Items.Find(row => row.ItemId == itemId) ?? throw Missing("Items", itemId);

    public TruckUpgradeStoreConfigServerData Upgrades(CarComponentTypeEnum component, CarTierEnum tier) =>
        Rows.FindUpgradePrices(component, tier) ?? throw Missing("TruckUpgrades", $"{component} {tier}");

    /// <summary>Waiting times that no row names are 0.</summary>
    public TrucksTimers Timers(CarTierEnum tier) => Rows.TrucksTimers.Find(row => row.Tier == tier) ?? new TrucksTimers { Tier = tier };

    /// <summary>Some banners sell three offers at once. Every offer shares one with itself.</summary>
    public bool ShareBanner(string offer, string other) =>
        offer == other || sharedBanners.Exists(banner => banner.Contains(offer) && banner.Contains(other));

    /// <summary>
    /// Returns the refusal without throwing it, so that look-ups can end in a throw expression.
    /// </summary>
    public static Refusal Missing(string list, string row) => Refusal.OutOfStep($"{list} has no row {row}");
}
