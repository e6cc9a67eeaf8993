/*
 * Fills one plate from a player's tournament entry: place, cup and metal, race time, and a truck
 * card if a truck can be read. The caller keeps the returned subscription and has to dispose it
 * with its own bindings.
 */
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The name plate in front of one step of the podium.</summary>
public sealed class TournamentFinishPlayerPanel : Component
{
    /// <summary>
    /// Indexed by place together with _metals, so place must lie from 0 to 2; place 1 gives
    /// cup_silver and the label 2.
    /// </summary>
    static readonly string[] _emblems = ["cup_gold", "cup_silver", "cup_bronze"];
    static readonly Colour[] _metals = [Colour.Parse("#C99A12"), Colour.Parse("#7C8894"), Colour.Parse("#A0561F")];

    UIAvatarCustomizable _avatarCustomizable = null!;
    Text _nick = null!, _time = null!, _position = null!;
    Image _emblem = null!, _border = null!;
    UITruckCard _truckCard = null!;

    /// <param name="place">From 0.</param>
    /// <returns>Ends the following of the player's own name and avatar.</returns>
    public IDisposable Show(DailyTournamentPlayer player, int place, bool isSelf)
    {
        _position.Text = $"{place + 1}";
        (_emblem.Sprite, _border.Colour) = (Platform.Ui.FindSprite(_emblems[place]), _metals[place]);
        _time.Text = TournamentTexts.Time(player.Time);
        var truck = player.ReadTruckModel();
        _truckCard.Object.ActiveSelf = truck is not null;
        if (truck is not null)
        {
            // Comes before TruckData is built, so that the card gets the refreshed performance.
            truck.RefreshPerformance();
            _truckCard.UpdateValues(new TruckData(truck));
        }
        return TournamentTexts.ShowIdentity(player, isSelf, name => _nick.Text = name, _avatarCustomizable);
    }
}
