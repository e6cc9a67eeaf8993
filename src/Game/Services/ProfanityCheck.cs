using Drayline.Names;

namespace Velmora.Services;

/// <summary>Says whether others may read a phrase.</summary>
public static class ProfanityCheck
{
    /// <summary>By the downloaded list of forbidden words.</summary>
    public static bool isNickNameAcceptable(string nickname) => IsPhraseAcceptable(nickname, ConfigManager.BadWordsConfig.BadWordsList);

    public static bool isNickNameAcceptable(string phrase, IReadOnlyList<string> customDictionaryToCheck) =>
        IsPhraseAcceptable(phrase, customDictionaryToCheck);

    public static bool IsPhraseAcceptable(string phrase, IReadOnlyList<string> localCheckNicknameDictionary) =>
        ForbiddenWords.IsPhraseAcceptable(phrase, localCheckNicknameDictionary);
}
