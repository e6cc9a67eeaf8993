using AWS;
using Velmora.Engine.Device;

namespace Drayline.Core;

public static class SignInNetworks
{
    /// <summary>The network's own sign-in where somebody has connected it, and else the accounts of this computer.</summary>
    public static ISignIn Of(ProfileMergeSource network)
    {
        // Asked in every frame while a sign-in button is shown.
        var name = Enum.GetName(network)!;
        return Platform.SignIns.TryGetValue(name, out var known) ? known : Platform.SignIns[name] = new LocalSignIn();
    }
}
