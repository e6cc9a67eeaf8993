using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Drayline.Core;

/// <summary>
/// An account on this computer. It is nothing but its name: who types that again has it back, even when the list of them is lost.
/// </summary>
public sealed record LocalAccount(string Name)
{
    /// <summary>As many as the sheet has room for.</summary>
    public const int MostListed = 6;

    const string ListKey = "LocalAccounts";
    const int IdLength = 24, FreeFaces = 6;

    /// <summary>The one that was used last comes first.</summary>
    public static IReadOnlyList<LocalAccount> Listed
    {
        get
        {
            try
            {
                var names = JsonConvert.DeserializeObject<string?[]>(Platform.Store.Read(ListKey) ?? "[]") ?? [];
                return [.. names.OfType<string>().Where(Names.NicknameRules.IsName).Take(MostListed).Select(static name => new LocalAccount(name))];
            }
            catch (JsonException error)
            {
                Log.Warn($"The list of accounts is damaged. Type an account's name to get it back. {error.Message}");
                return [];
            }
        }
    }

    /// <summary>Capitals and small letters are the same here.</summary>
    public string Id => Convert.ToHexStringLower(Hash)[..IdLength];

    /// <summary>The avatar element that tells it from the others.</summary>
    public string Face => $"avatar_free_{Hash[^1] % FreeFaces + 1}";

    byte[] Hash => SHA256.HashData(Encoding.UTF8.GetBytes(Name.Trim().ToUpperInvariant()));

    public static LocalAccount? Find(string? id) => Listed.FirstOrDefault(account => account.Id == id);

    /// <summary>Puts it at the head of the list.</summary>
    public void Remember()
    {
        var names = Listed.Where(other => other.Id != Id).Prepend(this).Select(static account => account.Name);
        Platform.Store.Write(ListKey, JsonConvert.SerializeObject(names));
        Platform.Store.Flush();
    }
}
