/*
 * Checks the agreement between the client's operations and the backend. Reflection finds the
 * operations, Sample makes up an argument for each parameter, and the backend's log shows whether
 * a request was malformed. Two further tests compare the version numbers and make sure that a
 * refused operation leaves the profile and the game as they were.
 */
using System.Reflection;
using Drayline.Core;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Velmora.Engine.Data;
using Velmora.Utils;

namespace Drayline.Game.Tests.Cloud;

public sealed class ContractTests
{
    /// <summary>
    /// Most of these calls are refused, for the player has nothing yet. But the backend must understand them all.
    /// </summary>
    [Fact]
    public void TheBackendUnderstandsEveryOperationOfTheClient()
    {
        using var game = new CloudGame();
        game.Wait(Backend.Login());
        // Generic methods are left out because they cannot be invoked without type arguments.
        var operations = typeof(Backend).GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            .Where(method => typeof(Task).IsAssignableFrom(method.ReturnType) && !method.IsGenericMethod)
            .ToArray();

        foreach (var operation in operations)
        {
            try
            {
                game.Wait((Task)operation.Invoke(null, [.. operation.GetParameters().Select(Sample)])!);
            }
            catch (Exception refusal) when (refusal is not TimeoutException)
            {
                // Refused is understood.
            }
        }

        // Guards the filter above: if it found few methods or none, the loop would pass without
        // having tested much.
        Assert.True(operations.Length > 50);
        Assert.NotEqual("", CloudGame.Profile.ID);
        Assert.DoesNotContain(game.Backend.Log, line => line.Contains("MalformedHttpRequestException"));
    }

    /// <summary>A new version is written in two places.</summary>
    [Fact]
    public void TheGameCallsItselfByTheVersionThatItSpeaksToTheBackend()
    {
        using var game = new CloudGame();

        Assert.Equal(
            [GameVersion.Full, GameVersion.Full],
            [Velmora.Engine.Platform.Application.Version, typeof(Backend).Assembly.GetName().Version!.ToString(3)]);
    }

    [Fact]
    public void WhatTheBackendDidNotDoIsNotReportedAsDone()
    {
        using var game = new CloudGame();
        game.Wait(Backend.Login());
        var id = CloudGame.Profile.ID;

        Assert.False(game.Wait(Backend.AdminProfileModifyCurrency(silver: 1, gold: 1)));
        // Replaced only after the login, which needs the real backend; from here on each request
        // is answered with Unauthorized.
        Velmora.Engine.Platform.Http = new Refusing(Velmora.Engine.Platform.Http);
        Assert.Throws<InvalidOperationException>(() => game.Wait(Backend.ProfileDelete(id)));

        // The deletion failed, so the same profile must still be current and no restart may have
        // been asked for.
        Assert.Equal((id, 0), (CloudGame.Profile.ID, game.Failures.Restarts));
    }

    sealed class Refusing(IHttp http) : IHttp
    {
        public int UnderWay => 0;

        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken) =>
            Task.FromResult(ScriptedCloud.Refusal(("Unauthorized", "")));

        public IWebSocket CreateWebSocket(string url, string subProtocol) => http.CreateWebSocket(url, subProtocol);
    }

    /// <summary>
    /// Makes the simplest argument that fits the type. Strings, earnings and truck data get special
    /// values; other value types get their default, so a bool is false and an int is 0. A class
    /// with a public parameterless constructor is created empty, and what remains, such as an
    /// interface or an array, becomes null.
    /// </summary>
    static object? Sample(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        if (type == typeof(string))
            return parameter.Name == "hardwareInfo" ? "\"x\"" : "x";
        if (type == typeof(IReadOnlyDictionary<EarningType, int>))
            return new Earnings().GetEarnings();
        if (type == typeof(TruckServerData))
            return new TruckServerData { TUID = "t", ConfigKey = "T1_Grendal_G63", PrefabName = "T1_Grendal_G63" };
        return type.IsValueType ? Activator.CreateInstance(type)
            : type.GetConstructor([]) is { } create && !type.IsAbstract ? create.Invoke(null) : null;
    }
}
