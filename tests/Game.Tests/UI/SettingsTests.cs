/*
 * Drives the settings window as a player would, by clicks and the Escape key, in a running garage.
 * Clicks are followed by checks on the stored preferences, the host or the window shown, so the
 * tests cover the way from control to effect. The second test is one long sequence, in which later
 * steps start from the windows that earlier ones left open.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Game.Tests.Garage;
using Velmora.Engine;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class SettingsTests
{
    [Fact]
    public void EscapeClosesAnOpenListBeforeTheWindow()
    {
        using var garage = GarageStage.AtHome();
        MenuEventHelper.ShowSettingsWindow();
        garage.Click("SettingsWindow/_quality");
        var list = garage.Game.Find("SettingsWindow/_quality").Get<DropDown>()!;
        Assert.True(list.IsOpen);

        // The first Escape must be used up by the open list; the window closes on the second.
        garage.Game.Key(Key.Escape);
        garage.Settle();
        Assert.Equal((false, true), (list.IsOpen, garage.Game.Shows("SettingsWindow")));

        garage.Game.Key(Key.Escape);
        garage.Game.Until(() => !garage.Game.Shows("SettingsWindow"));
    }

    [Fact]
    public void EveryControlChangesWhatItNamesAtOnce()
    {
        using var garage = new GarageStage();
        garage.SkipNewTrucks();
        var (game, preferences) = (garage.Game, PlayerPreferencesSingleton.Instance);
        MenuEventHelper.ShowSettingsWindow();
        game.Run(1);

        game.Click("_musicLevel");
        game.Click("_soundEffects");
        game.Click("_isImperialSystem");
        // The click lands in the middle of the slider, which gives half the level.
        Assert.Equal(0.5f, preferences.MusicLevel.Value, 0.01f);
        Assert.True(preferences.SoundMute.Value);
        // Muting also locks the level slider.
        Assert.False(game.Find("_soundLevel").Get<Slider>()!.Interactable);
        Assert.False(preferences.IsImperialSystem.Value);

        game.Click("_fullScreen");
        Assert.True(game.IsFullScreen);
        // The change comes from the host this time, and the toggle has to take it over within two
        // frames.
        game.IsFullScreen = false;
        game.Frame(2);
        Assert.False(game.Find("_fullScreen").Get<Toggle>()!.Value);

        // Two qualities are picked in turn, so at least one pick is a real change whatever the
        // setting was before.
        foreach (var quality in new[] { "High", "Medium" })
        {
            game.Click("_quality");
            game.Frame();
            game.Click("list/" + quality);
            Assert.Equal(quality, Managers.QualityManager.QualitySettingsGroupInfoName.Value);
        }

        game.Click("_buttonSupport");
        Assert.True(game.Shows("HelpWindow"));
        // Help opens inside the game and sends the player to no outside address.
        Assert.Empty(game.OpenedAddresses);
        game.Key(Key.Escape);

        game.Click("_languageButton");
        game.Run(1);
        game.Click("LanguageSelectWindow/ButtonLanguage0");
        game.Run(1);
        Assert.Equal("German", Platform.Texts.CurrentLanguage);
        game.Key(Key.Escape);
        game.Until(() => game.Shows("MainWindow"), atMost: 2);
    }
}
