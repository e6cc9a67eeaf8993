using System.Net.Sockets;
using System.Text;
using Velmora.Utils;

namespace Drayline.LocalBackend.Tests;

public class RequestTests
{
    [Fact]
    public async Task TheSameRequestIsCarriedOutOnce()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        const string chest = "mutation{profile_open_free_chest(ID:\"#id\"){Profile{Silver} Contains{Items Silver}}}";

        var answers = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => player.Execute(chest, "one-call")));
        var later = await player.Execute(chest, "one-call");

        Assert.Single(answers.Append(later).Select(answer => answer.ToJsonString()).Distinct());
        Assert.Equal((int)later["Profile"]!["Silver"]!, (int)(await player.LogIn())["Silver"]!);
        Assert.Equal("DynamoDB:ConditionalCheckFailedException", await player.Refused(chest));
    }

    [Fact]
    public async Task TheSameMoneyCannotBeSpentTwice()
    {
        await using var backend = await TestBackend.Start();
        var desktop = await backend.Join();
        var laptop = await backend.Join();

        // The start money is enough for one of these.
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(i => (i % 2 == 0 ? desktop : laptop)
            .Send("mutation{profile_truck_buy(ID:\"#id\",ShopId:\"truck_T1_Grendal_G63\",Gold:true){Contains{Trucks{TUID}}}}")));

        Assert.Single(answers, answer => answer["errors"] is null);
        var profile = await desktop.LogIn();
        Assert.Equal((1, 10), (profile["Trucks"]!.AsArray().Count, (int)profile["Gold"]!));
    }

    public static TheoryData<string> BadTexts => new(
        "",
        "{",
        "mutation{profile_refuel(ID:\"#id\"){gold}}",
        "mutation{profile_refuel(ID:\"#id\",ID:\"#id\"){Gold}}",
        "query{profile_my{...P}} fragment P on Profile{Gold}",
        "query{profile_my{Gold}} query{profile_my{Gold}}",
        $"query{{{string.Concat(Enumerable.Range(0, 1000).Select(i => $"a{i}:profile_my{{Gold}}"))}}}",
        $"query{{profile_my{{{string.Concat(Enumerable.Range(0, 50_000).Select(i => $"a{i}:Trucks{{TUID}}"))}}}}}",
        $"query{{profile_my{{{string.Concat(Enumerable.Repeat("Fuel{", 100_000))}",
        $"mutation{{profile_refuel(ID:{new string('[', 100_000)}",
        $"query{{profile_my{{{string.Concat(Enumerable.Repeat("Gold ", 300_000))}}}}}",
        $"query{{__schema{{types{{{string.Concat(Enumerable.Repeat("fields{type{", 13))}name{new string('}', 30)}",
        $"query{{profile_my{{Gold {string.Concat(Enumerable.Repeat("@skip(if:false)", 100_000))}}}}}",
        $"query({string.Concat(Enumerable.Range(0, 100_000).Select(i => $"$v{i}:Int "))}){{profile_my{{Gold}}}}",
        $"mutation{{profile_truck_customize(ID:\"#id\",TUID:\"\",Decals:[{string.Concat(Enumerable.Repeat("{}", 900_000))}]){{Gold}}}}",
        new string('"', 200_000));

    [Theory]
    [MemberData(nameof(BadTexts))]
    public async Task BadTextsAreRefusedAndLeaveTheBackendWell(string text)
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();

        Assert.Equal("MalformedHttpRequestException", await player.Refused(text));

        // Reading is where a text can cost more than its length.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Record.Exception(() => Graph.GraphQlExecutor.Read(text));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 5_000_000);
        await player.LogIn();
    }

    [Fact]
    public async Task AHugeBodyIsRefusedBeforeItArrives()
    {
        await using var backend = await TestBackend.Start();
        using var socket = new TcpClient(backend.Http.BaseAddress!.Host, backend.Http.BaseAddress.Port);
        await using var stream = socket.GetStream();

        await stream.WriteAsync("POST /graphql HTTP/1.1\r\nHost: x\r\nContent-Length: 3000000000\r\n\r\n"u8.ToArray());
        var answer = new byte[1000];
        var length = await stream.ReadAtLeastAsync(answer, 200);

        Assert.Contains("MalformedHttpRequestException", Encoding.ASCII.GetString(answer, 0, length));
    }

    [Fact]
    public async Task DataFilesAreSentWithTheHashOfTheirBody()
    {
        await using var backend = await TestBackend.Start();
        var route = System.Text.Json.Nodes.JsonNode.Parse(await backend.Http.GetStringAsync($"/v{GameVersion.Number}-dev.json"))!;

        foreach (var (name, address) in route["dataFiles"]!.AsObject())
        {
            var path = new Uri(((string)address!).Replace(".minor.", $".{GameVersion.Minor}.")).AbsolutePath;
            using var head = await backend.Http.SendAsync(new HttpRequestMessage(HttpMethod.Head, path));
            var body = await backend.Http.GetByteArrayAsync(path);

            var hash = Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(body));
            Assert.Equal($"\"{hash}\"", head.Headers.ETag?.Tag);
            Assert.True(Velmora.Utils.Compression.DecompressBase64(Encoding.ASCII.GetString(body), Encoding.UTF8).Length > 100, name);
        }
    }
}
