using System.Net.Http.Headers;
using System.Text;
using System.Text.Json.Nodes;
using AWS;
using Velmora.Utils;

namespace Drayline.Fixtures;

/// <summary>What the game's client does on the wire, without the game.</summary>
public sealed class TestPlayer(HttpClient http, TimeProvider clock, JsonNode credentials)
{
    const string Target = "AWSCognitoIdentityService.";

    static readonly SignedEndpoint Endpoint = new("game.appsync-api.local-1.drayline.localhost", "/graphql", "local-1");

    public string Id { get; private set; } = "";

    public string Token { get; init; } = (string)credentials["SessionToken"]!;

    /// <summary>The profile as the last login gave it.</summary>
    public JsonNode Profile { get; private set; } = new JsonObject();

    public static async Task<TestPlayer> SignIn(HttpClient http, TimeProvider clock, string device, string? previous = null)
    {
        var pool = (string)JsonNode.Parse(await http.GetStringAsync($"/v{GameVersion.Number}-prod.json"))!["cognitoIdentityPoolId"]!;
        var guest = await CallIdentity(http, "GetId", new JsonObject { ["IdentityPoolId"] = pool });
        var keys = await CallIdentity(http, "GetCredentialsForIdentity", new JsonObject { ["IdentityId"] = (string)guest["IdentityId"]! });
        var installation = new TestPlayer(http, clock, keys["Credentials"]!);
        var before = previous is null ? "" : $",PrevUserId:\"{previous}\"";
        var link = await installation.Execute($"mutation{{auth(Platform:\"Linux\",DeviceId:\"{device}\",Hardware:\"x\"{before}){{IdentityId Token}}}}");
        return await SignIn(http, clock, link, device);
    }

    /// <summary>Changes the identity and token of an answer into a player's credentials.</summary>
    public static async Task<TestPlayer> SignIn(HttpClient http, TimeProvider clock, JsonNode link, string device = "")
    {
        var answer = await CallIdentity(http, "GetCredentialsForIdentity", new JsonObject
        {
            ["IdentityId"] = (string)link["IdentityId"]!,
            ["Logins"] = new JsonObject { ["login"] = (string)link["Token"]! },
        });
        return new TestPlayer(http, clock, answer["Credentials"]!) { Identity = (string)link["IdentityId"]!, Device = device };
    }

    public string Identity { get; private init; } = "";

    string Device { get; init; } = "";

    /// <summary>The same credentials at another backend.</summary>
    public TestPlayer At(HttpClient other) => new(other, clock, credentials) { Id = Id, Identity = Identity, Device = Device };

    public static async Task<JsonNode> CallIdentity(HttpClient http, string operation, JsonObject body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, "/") { Content = new StringContent(body.ToJsonString()) };
        request.Headers.Add("X-AMZ-TARGET", Target + operation);
        using var answer = await http.SendAsync(request);
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
    }

    public async Task<JsonNode> LogIn()
    {
        Profile = await Execute(LoginText.Replace("@Device", Device));
        Id = (string)Profile["ID"]!;
        return Profile;
    }

    /// <summary>Sends one operation with the player's id in place of #id and returns what its root field holds.</summary>
    public async Task<JsonNode> Execute(string text, string? requestId = null)
    {
        var answer = await Send(text, requestId);
        if (answer["errors"] is not null)
            throw new InvalidOperationException($"Refused: {answer.ToJsonString()}");
        return answer["data"]!.AsObject().First().Value!;
    }

    /// <summary>Buys a truck for gold and selects it.</summary>
    public async Task<string> BuyTruck(string shopId)
    {
        var bought = await Execute($"mutation{{profile_truck_buy(ID:\"#id\",ShopId:\"{shopId}\",Gold:true){{Contains{{Trucks{{TUID}}}}}}}}");
        var truck = (string)bought["Contains"]!["Trucks"]![0]!["TUID"]!;
        await Execute($"mutation{{profile_truck_select(ID:\"#id\",Index:0,TUID:\"{truck}\"){{SelectedTruckId}}}}");
        return truck;
    }

    /// <param name="kind">"story", "ladder" or "series".</param>
    public Task<JsonNode> StartRace(string kind, string uid) =>
        Execute($"mutation{{profile_{kind}_race_start(ID:\"#id\",{Argument(kind)}:\"{uid}\"){{Fuel{{Count Next NextAdAvailable}}}}}}");

    public static string FinishText(string kind, string uid, bool win = true, int timeMs = 12_000, int perfectShifts = 2) =>
        $"mutation{{profile_{kind}_race_finish(ID:\"#id\",{Argument(kind)}:\"{uid}\","
        + $"RaceStatistics:{{Win:{(win ? "true" : "false")},PerfectStart:true,PerfectShifts:{perfectShifts},GoodShifts:1,Time:{timeMs}}},"
        + "RacePerformanceStatistics:{AvgFPS:60,StDevFPS:NaN,Hardware:\"\\\"x\\\"\",TruckPrefabName:\"T\"})"
        + "{Profile{Gold Silver RankRewarded Exp Safe{Current Max CanBuy IsActive}} Reward{RacePrize PerfectStart PerfectShifts GoodShifts Exp}}}";

    static string Argument(string kind) => $"{char.ToUpperInvariant(kind[0])}{kind[1..]}UID";

    /// <summary>Sends an operation that must be refused.</summary>
    public async Task<string> Refused(string text)
    {
        var answer = await Send(text);
        return (string?)answer["errors"]?[0]?["errorType"] ?? throw new InvalidOperationException($"Not refused: {answer.ToJsonString()}");
    }

    public Task<JsonNode> Send(string text, string? requestId = null) => Send(Sign(text, requestId));

    public async Task<JsonNode> Send(HttpRequestMessage request)
    {
        using (request)
        {
            using var answer = await http.SendAsync(request);
            return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
        }
    }

    public HttpRequestMessage Sign(string text, string? requestId = null)
    {
        var body = Encoding.UTF8.GetBytes(new JsonObject { ["query"] = text.Replace("#id", Id) }.ToJsonString());
        var date = RequestSignature.FormatDate(clock.GetUtcNow().UtcDateTime);
        var request = new HttpRequestMessage(HttpMethod.Post, "/graphql") { Content = new ByteArrayContent(body) };
        request.Content.Headers.ContentType = new MediaTypeHeaderValue(RequestSignature.ContentType);
        request.Headers.Host = Endpoint.Host;
        request.Headers.Add("X-Amz-Date", date);
        request.Headers.Add("X-Amz-Security-Token", Token);
        request.Headers.TryAddWithoutValidation("Authorization", RequestSignature.Authorization(
            Endpoint, (string)credentials["AccessKeyId"]!, (string)credentials["SecretKey"]!, date, body));
        if (requestId is not null)
            request.Headers.Add("X-Request-Id", requestId);
        return request;
    }

    /// <summary>The signature of a websocket's message, as it travels.</summary>
    public JsonObject SignLive(string path, string body)
    {
        var date = RequestSignature.FormatDate(clock.GetUtcNow().UtcDateTime);
        KeyValuePair<string, string>[] headers =
        [
            new("accept", "application/json, text/javascript"),
            new("content-encoding", "amz-1.0"),
            new("content-type", "application/json; charset=UTF-8"),
            new("host", Endpoint.Host),
            new("x-amz-date", date),
            new("x-amz-security-token", Token),
        ];
        return new JsonObject(headers.Select(header => KeyValuePair.Create<string, JsonNode?>(header.Key, header.Value)))
        {
            ["Authorization"] = RequestSignature.Authorization(path, Endpoint.Region, (string)credentials["AccessKeyId"]!,
                (string)credentials["SecretKey"]!, date, headers, Encoding.UTF8.GetBytes(body)),
        };
    }

    /// <summary>The login as the client sends it.</summary>
    public static readonly string LoginText = """
        mutation{profile_login(Device:"@Device",Version:"7.8.0"){
        ID Created Timestamp SelectedTruckId Gold Silver RankRewarded LastLogin Fuel{Count Next NextAdAvailable}
        DailyReward{List{Gold Silver uncommon epic rare Trucks{@Truck}} Available Next DayIndex}
        HighStakes{List{@Contents} Day Next Available AvailableBossesConfigKeys}
        DailyTournaments{@Tournament ExpireTime Rewarded Time ID Version} DailyTournamentsInfoCurrent{@Tournament}
        Items{ItemId Count} Trucks{@Truck} Progress{Tier LadderUID StoryUID}
        Exp FreeChestNext AdChestNext TutorialStep FacebookID AppleId GoogleId AppsFlyer Nickname
        Avatar{Face Frame Badge} AvatarInfo{AvailableItems}
        DailyQuestsNext DailyQuests{Type Rewarded Completed Progress Goal Reward{@Contents}}
        MailBox{MBMUID Important Title Text PicUrl Type Contains{@Contents} Timestamp AffectedTruckList} InAppTransactionIds
        GameStatistics{SilverEarned TrucksOwned TotalPlayingTime TuningTime RacesLost RacesWon TimeEighthMileMs TimeQuarterMileMs}
        Offers{OfferId ID BannerShow Appearance Expire Prefab}
        LoyaltyRewards{SilverChestTrucksOpened GoldChestTrucksOpened SilverChestTrucksRewardsCollected GoldChestTrucksRewardsCollected}
        Safe{Current Max IapID CanBuy IsActive}}}
        """
        .Replace("@Contents", "Items Gold Silver Trucks{@Truck} Fuel Exp")
        .Replace("@Truck", """
            TUID ConfigKey PrefabName Upgrades{@Levels} Customizations{Bumper Lights Tubes Mirrors Cabine Wheels} Items{Count ItemId}
            PaintType PaintIndex PaintColor Stars Timers{TruckDelivery @Levels} Decals{DecalTextureId Matrix4x4 Mirrored LayerMask}
            """)
        .Replace("@Levels", "ENGINE TURBO INTAKE NITROUS BODY TYRES TRANSMISSION")
        .Replace("@Tournament", "Brand ConfigKey TrailerPrefabName Distance StartTime CooldownTime FinishTime SceneName Tier");
}
