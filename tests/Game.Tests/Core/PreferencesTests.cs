/*
 * Checks that the player's preferences survive a restart, what a reset clears, how units follow
 * the language, and what becomes of an unreadable value. A restart is played by calling Start
 * twice: both hosts use the same temporary folder, so the second sees what the first stored.
 * Values are changed and checked inside the callback, while the host is running.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;

namespace Drayline.Game.Tests.Core;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The host is disposed when the callback returns, so whatever the next Start finds has come
    /// from the folder and not from the earlier session.
    /// </summary>
    void Start(Action<PlayerPreferencesSingleton> play)
    {
        using var host = HeadlessHost.Start(new HostOptions { DataFolder = folder });
        play(PlayerPreferencesSingleton.Instance);
    }

    [Fact]
    public void EveryChangeIsThereAtTheNextStart()
    {
        Start(preferences =>
        {
            // An empty folder counts as no data, which sets a first start apart from a later one.
            Assert.False(preferences.IsAnyDataLoaded);
            preferences.MusicMute.Value = true;
            preferences.TotalPlayingTime.Value = TimeSpan.FromSeconds(3.5);
            preferences.MapFocusPoint.Value = new(1, 2, 3);
            // The same entry twice shows that the list keeps duplicates as well as order.
            preferences.NewItems.AddRange(["part", "part"]);
            preferences.OffersEndTimes.Add(("offer", new DateTime(2024, 3, 5, 7, 8, 9, DateTimeKind.Utc)));
            preferences.ShownNewRaceSelectionMarkNotifications[CarTierEnum.TIER_2] = [LevelTypeEnum.Ladder];
        });
        Start(preferences =>
        {
            Assert.True(preferences.IsAnyDataLoaded);
            Assert.True(preferences.MusicMute.Value);
            Assert.Equal(3.5, preferences.TotalPlayingTime.Value.TotalSeconds);
            Assert.Equal(new(1, 2, 3), preferences.MapFocusPoint.Value);
            Assert.Equal(["part", "part"], preferences.NewItems);
            Assert.Equal(("offer", new DateTime(2024, 3, 5, 7, 8, 9, DateTimeKind.Utc)), Assert.Single(preferences.OffersEndTimes));
            Assert.Equal([LevelTypeEnum.Ladder], preferences.ShownNewRaceSelectionMarkNotifications[CarTierEnum.TIER_2]);
        });
    }

    [Fact]
    public void AResetForgetsThePlayerAndKeepsTheSettings()
    {
        Start(preferences =>
        {
            // The sound setting is the one value here that must outlive the reset; the rest stand
            // for the player's progress.
            preferences.SoundMute.Value = true;
            preferences.RacesWon.Value = 7;
            preferences.MapZoom.Value = 0.9f;
            preferences.ShownDialogs.Add("hello");
            // The value after a reset is true, so it is set to false first; otherwise the check at
            // the next start would prove nothing.
            preferences.NeverLoggedIn.Value = false;
            preferences.Reset();
            // The defaults are 0 races, a zoom of 0.5 and no dialogs. They are checked at once and
            // again after a restart, so the reset must reach the store too.
            Assert.Equal((0L, 0.5f, 0), (preferences.RacesWon.Value, preferences.MapZoom.Value, preferences.ShownDialogs.Count));
        });
        Start(preferences =>
        {
            Assert.True(preferences.SoundMute.Value);
            Assert.True(preferences.NeverLoggedIn.Value);
            Assert.Equal((0L, 0.5f, 0), (preferences.RacesWon.Value, preferences.MapZoom.Value, preferences.ShownDialogs.Count));
        });
    }

    [Fact]
    public void TheUnitsGoWithTheLanguageUntilThePlayerChooses()
    {
        Start(preferences =>
        {
            Languages.LoadShipped();
            Languages.Choose("German");
            Assert.False(preferences.IsImperialSystem.Value);
            Languages.Choose("English");
            Assert.True(preferences.IsImperialSystem.Value);

            // A choice by hand ends the link to the language: going to German and back to English
            // would otherwise set this to true again.
            preferences.IsImperialSystem.Value = false;
            Languages.Choose("German");
            Languages.Choose("English");
            Assert.False(preferences.IsImperialSystem.Value);
        });
        Start(preferences => Assert.False(preferences.IsImperialSystem.Value));
    }

    [Fact]
    public void AnUnreadableValueStartsAnew()
    {
        // Writes under the key that MapZoom is read from, with a text that is no number.
        Start(_ => Platform.Store.Write($"Drayline.PlayerPreferences{PreferenceStorage.DebugPrefix}MapZoom", "yes"));
        Start(preferences =>
        {
            Assert.Equal(0.5f, preferences.MapZoom.Value);
            // The bad value falls back to its default of 0.5, yet the store still counts as
            // holding data.
            Assert.True(preferences.IsAnyDataLoaded);
        });
    }
}
