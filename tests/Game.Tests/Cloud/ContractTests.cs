using System.Reflection;
using Drayline.Profiles;
using Drayline.Server;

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

        Assert.True(operations.Length > 50);
        Assert.NotEqual("", CloudGame.Profile.ID);
        Assert.DoesNotContain(game.Backend.Log, line => line.Contains("MalformedHttpRequestException"));
    }

    static object? Sample(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        if (type == typeof(string))
            return "x";
        if (type == typeof(TruckServerData))
            return new TruckServerData { TUID = "t", ConfigKey = "T1_Grendal_G63", PrefabName = "T1_Grendal_G63" };
        return type.IsValueType ? Activator.CreateInstance(type)
            : type.GetConstructor([]) is { } create && !type.IsAbstract ? create.Invoke(null) : null;
    }
}
