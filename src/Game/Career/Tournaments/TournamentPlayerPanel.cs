/*
 * Fills one row of a tournament's standings and passes clicks on to whoever shows profiles. The
 * scroll view reuses its rows for other places, so Show may run many times on one instance and has
 * to write each text, colour and gradient anew. The click handler is attached once, on waking, and
 * reads the player of the latest Show.
 */
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One row of the standings. A click asks for that player's profile.</summary>
public sealed class TournamentPlayerPanel : Component
{
    static readonly Colour _backgroundDefault = Colour.Parse("#FFFFFF0D"), _backgroundHighlighted = Colour.Parse("headlight");
    static readonly Colour _textDefault = Colour.Parse("chrome100"), _textHighlighted = Colour.Parse("headlightInk");

    Text _nick = null!, _time = null!, _position = null!, _truckInfo = null!;
    List<Graphic> _topGradients = [];
    UIAvatarCustomizable _avatarCustomizable = null!;
    UIButton _profileButton = null!;
    Image _background = null!;
    readonly SerialDisposable _identity = new();
    DailyTournamentPlayer? _player;

    /// <param name="place">From 0.</param>
    /// <param name="isSelf">The row is the player's own.</param>
    public void Show(DailyTournamentPlayer player, int place, bool isSelf)
    {
        _player = player;
        // Assigning disposes the previous subscription, so a reused row no longer follows the own
        // player's name once it shows somebody else.
        _identity.Disposable = TournamentTexts.ShowIdentity(player, isSelf, name => _nick.Text = name, _avatarCustomizable);
        _time.Text = TournamentTexts.Time(player.Time);
        _position.Text = $"{place + 1}";
        _truckInfo.Text = TournamentTexts.Truck(player.ReadTruck());
        // Place 0 lights the first gradient and place 1 the second; a place beyond the list turns
        // them all off.
        for (var i = 0; i < _topGradients.Count; i++)
            _topGradients[i].Object.ActiveSelf = i == place;
        _background.Colour = isSelf ? _backgroundHighlighted : _backgroundDefault;
        _nick.Colour = _time.Colour = _position.Colour = isSelf ? _textHighlighted : _textDefault;
        // Takes the nickname's colour, so it must come after the line that sets it.
        _truckInfo.Colour = _nick.Colour.WithAlpha(0.7f);
    }

    protected override void OnWake() => _profileButton.OnClick.AddListener(_ =>
        EventSystem<ShowPlayerInfoEvent>.TriggerEvent(new ShowPlayerInfoEvent { DailyTournamentPlayer = _player }));

    protected override void OnDestroy() => _identity.Dispose();
}
