/*
 * Console entries to sign in or out as moderator, delete the profile and cut the links to Facebook
 * and the social service. Login and password live in two fields, which the property getters fill
 * from the store and from _secrets, and KeepCredentialsAndRestart writes both back. Deleting and
 * unlinking Facebook ask the backend first and change local data only once it has agreed.
 */
using System.ComponentModel;
using AWS;
using Drayline.Server;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

// Who is signed in. The moderator's login grants nothing here: rights come from the backend's developer mode alone.
public sealed partial class DebugOptions
{
    const string LoginCategory = "Admin Login", ServiceCategory = "Service";
    /// <summary>
    /// What the console shows in place of the password; Login refuses it as input.
    /// </summary>
    const string MaskedPassword = "*****";

    /// <summary>A desktop has no protected store, so secrets last as long as the program and never reach a file.</summary>
    readonly Dictionary<string, string> _secrets = [];
    string _login = "", _password = "";

    [Category(LoginCategory), DisplayName("Enter login"), Sort(0)]
    public string LoginValue
    {
        // The stored login is read only while the field is empty, so a typed one wins.
        get => _login.Length > 0 ? _login : _login = Platform.Store.Read(BackendSettings.CognitoModeratorPreferencesLoginKey) ?? "";
        set => _login = value;
    }

    [Category(LoginCategory), DisplayName("Enter password"), Sort(1), PasswordPropertyText(true)]
    public string PasswordValue
    {
        get
        {
            // Reading the property loads the remembered password into the field as a side effect,
            // although the caller sees only the mask.
            if (_password.Length == 0)
                _password = _secrets.GetValueOrDefault(BackendSettings.CognitoModeratorPreferencesPasswordKey, "");
            return MaskedPassword;
        }
        set => _password = value;
    }

    [Category(LoginCategory), DisplayName("Login"), Sort(2)]
    public ConsoleAnswer Login()
    {
        // This text reaches the log and the console, so it holds the mask and not the password.
        var description = $"Login: '{_login}' Password: '{MaskedPassword}'";
        if (_password is "" or MaskedPassword || _login.Length == 0)
        {
            var complaint = "Please check login and password. It can not be empty or contain only stars. Values now. " + description;
            _logger.LogError(complaint);
            return ConsoleAnswer.Failure(complaint);
        }
        var answer = Say("Logging in with " + description);
        KeepCredentialsAndRestart();
        return answer;
    }

    [Category(LoginCategory), DisplayName("Logout"), Sort(3)]
    public ConsoleAnswer Logout()
    {
        var answer = Say($"Logging out from: '{_login}'");
        // Both are cleared and then saved, because otherwise the getters would bring the
        // remembered values back.
        _login = _password = "";
        KeepCredentialsAndRestart();
        return answer;
    }

    [Category(LoginCategory), DisplayName("Delete profile"), Sort(4)]
    public async Task<ConsoleAnswer> ProfileDelete()
    {
        // Without a profile, or with an empty ID, there is nothing to delete and the backend is
        // not asked.
        if (Managers.Profiles?.Current?.ID is not { Length: > 0 } id)
            return NotSignedIn;
        _logger.Log("Deleting profile");
        HideConsole();
        if (!await Backend.ProfileDelete(id).SuppressThrow())
            return _refused;
        // Only now: a profile that stays must keep what this computer knows of it.
        Preferences.Reset();
        return Say("Profile deleted");
    }

    [Category(ServiceCategory), DisplayName("Facebook logout")]
    public async Task<ConsoleAnswer> FacebookLogout()
    {
        var network = Services.Analytics.FacebookService;
        var state = Say($"FB.IsLoggedIn {network.IsLoggedIn}");
        // The unlinking needs the account's token, so without an account the method only reports
        // the state.
        if (network.Account is not { } account)
            return state;
        _logger.Log("FacebookUnlink...");
        // The backend comes before the local logout, which keeps the token available and leaves
        // the game linked if the request fails. Both the call and its result must be true.
        if (await Backend.FacebookUnlink(account.Token, Managers.Profiles.CancellationToken).SuppressThrow() is not (true, true))
        {
            _logger.LogError("FacebookUnlink error");
            return _refused;
        }
        network.Logout();
        Managers.Profiles.Current?.FacebookID = "";
        return Say("FB logging out");
    }

    [Category(ServiceCategory), DisplayName("Social Service logout")]
    public ConsoleAnswer SocialLogout()
    {
        var state = Say($"Social.IsLoggedIn {Services.Social.IsLoggedIn.CurrentValue}");
        if (!Services.Social.IsLoggedIn.CurrentValue)
            return state;
        // Only this device is changed: it signs out and clears both IDs in the loaded profile,
        // without a call to the backend.
        Services.Social.SignOut();
        if (Managers.Profiles.Current is { } profile)
            profile.AppleId = profile.GoogleId = "";
        return Say("Social logging out");
    }

    void KeepCredentialsAndRestart()
    {
        Platform.Store.Write(BackendSettings.CognitoModeratorPreferencesLoginKey, _login);
        // Flushed before the restart, so the login is handed to storage by then. The password goes
        // into the dictionary only.
        Platform.Store.Flush();
        _secrets[BackendSettings.CognitoModeratorPreferencesPasswordKey] = _password;
        Restart();
    }
}
