namespace Velmora.Services.Social;

public sealed class SocialUserInfo
{
    public string Id = "";
    public string Name = "";

    /// <summary>Proves to the backend who it is, so it stands in no log.</summary>
    public string GoogleServerAuthCode = "";

    public override string ToString() => $"Name: '{Name}' with Id: '{Id}'";
}
