namespace Velmora.Engine.Device;

/// <param name="Token">Proves to the backend who it is. Never written to a log.</param>
public sealed record SocialAccount(string Id, string Name, string Token)
{
    public override string ToString() => Name;
}
