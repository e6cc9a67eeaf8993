/*
 * Sends what players change about themselves, and reports that run beside the game. Changes use
 * the usual error handling, while the reports pass SilenceDelegates.Default. Texts go through
 * Quote, since they are written straight into the request.
 */
using Drayline.Profiles;

namespace Drayline.Server;

// Name, avatar, social accounts, and reports in the background.
public static partial class Backend
{
    /// <summary>
    /// Truth is needed because C# writes a bool as True, while GraphQL knows only true.
    /// </summary>
    public static Task ChangeNickname(string nickname, bool paid) =>
        Change($$"""profile_nickname(ID: "#id", Nickname: {{Quote(nickname)}}, Paid: {{Truth(paid)}}) { Gold Nickname }""");

    /// <summary>
    /// All three parts are sent each time, so the caller must fill in the unchanged ones too.
    /// </summary>
    public static Task ChangeAvatar(Avatar avatar) =>
        Mutate<Profile>($$"""
            profile_avatar_set(ID: "#id", AvatarFace: {{Quote(avatar.Face)}}, AvatarFrame: {{Quote(avatar.Frame)}},
                AvatarBadge: {{Quote(avatar.Badge)}}) { Avatar {{Avatar}} AvatarInfo {{AvatarInfo}} }
            """);

    /// <summary>
    /// The answer is a bare value, hence no selection; any text, even an empty one, counts as
    /// success.
    /// </summary>
    public static async Task<bool> SetCurrentTutorialStep(int step) =>
        await Mutate<string>($$"""profile_tutorial_step(ID: "#id", Step: {{step}})""") is not null;

    public static Task ProfileAnalytic(string eventName, string eventParamJson) =>
        Query<string>($$"""profile_analytic(ID: "#id", EventName: {{Quote(eventName)}}, EventParamJson: {{Quote(eventParamJson)}})""",
            SilenceDelegates.Default);

    /// <summary>
    /// Without data no request is made, and the task is already complete.
    /// </summary>
    public static Task ProfileAppsFlyer(string data) =>
        string.IsNullOrEmpty(data)
            ? Task.CompletedTask
            : Mutate<Profile>($$"""profile_appsflyer(ID: "#id", Data: {{Quote(data)}}) { AppsFlyer }""", SilenceDelegates.Default);

    /// <summary>
    /// The statistics write themselves into the request through their ToString.
    /// </summary>
    public static Task ProfileGameStatisticsUpdate(GameStatisticsInput gameStatistics) =>
        Mutate<Profile>($$"""profile_game_statistics_update(ID: "#id", GameStatistics: {{gameStatistics}}) { Exp }""", SilenceDelegates.Default);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Task FacebookReconnect(string accessToken, string alternativeProfileId) =>
        Mutate<Profile>($$"""
            profile_facebook_reconnect(ID: "#id", AccessToken: {{Quote(accessToken)}}, AlternativeID: {{Quote(alternativeProfileId)}})
            { ID FacebookID Nickname }
            """);

    public static async Task<bool> FacebookUnlink(string accessToken, CancellationToken cancellationToken) =>
        await Mutate<string>($$"""facebook_unlink(AccessToken: {{Quote(accessToken)}})""") is not null;
}
