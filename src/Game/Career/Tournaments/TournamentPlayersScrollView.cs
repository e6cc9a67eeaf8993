using System.Numerics;
using Drayline.Config;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The standings, under the headings of their rewards. Only the rows in sight exist, however long the list is. While the player's own
/// row lies further down, a copy of it stays at the lower edge.
/// </summary>
public sealed class TournamentPlayersScrollView : Component
{
    /// <summary>With the gap below, in units of the canvas.</summary>
    const float HeaderHeight = 68, RowHeight = 96;

    ScrollRect _scrollRect = null!;
    RectTransform _headers = null!, _rows = null!;
    TournamentPlayerPanel _selfPlayer = null!;

    /// <summary>For each listed place, how far its row lies below the top.</summary>
    readonly List<float> _rowTops = [];

    /// <summary>Place n is shown by view n modulo their number, so scrolling writes only the rows that come into sight.</summary>
    (TournamentPlayerPanel View, int Place)[] _views = [];

    IReadOnlyList<DailyTournamentPlayer> _players = [];
    int _selfPlace = -1;

    public ScrollRect Scroll => _scrollRect;

    float ViewHeight => _scrollRect.Viewport.Rect.Height;

    /// <param name="rewards">Players beyond the last of them are not listed.</param>
    /// <param name="players">The best first.</param>
    public void SetPlayersData(IReadOnlyList<DailyTournamentsReward> rewards, IReadOnlyList<DailyTournamentPlayer> players, string? userId)
    {
        _players = players;
        _views = [];
        _rowTops.Clear();
        List<(int FirstPlace, DailyTournamentsReward Bracket, float Top)> headers = [];
        var height = 0f;
        foreach (var bracket in rewards.Where(bracket => _rowTops.Count < Math.Min(bracket.Position, players.Count)))
        {
            headers.Add((_rowTops.Count, bracket, height));
            for (height += HeaderHeight; _rowTops.Count < Math.Min(bracket.Position, players.Count); height += RowHeight)
                _rowTops.Add(height);
        }
        CollectionInstantiator.Update<TournamentGroupRewardPlayers, (int FirstPlace, DailyTournamentsReward Bracket, float Top)>(
            _headers, headers, static (view, header) =>
            {
                view.SetRewardsGroup(header.FirstPlace, header.Bracket);
                MoveTo(view, header.Top);
            });

        _selfPlace = players.Take(_rowTops.Count).ToList().FindIndex(player => player.UserID == userId);
        if (_selfPlace >= 0)
            _selfPlayer.Show(players[_selfPlace], _selfPlace, isSelf: true);

        var content = _scrollRect.Content!;
        content.Size = content.Size with { Y = height };
        content.AnchoredPosition = content.AnchoredPosition with { Y = 0 };
        _scrollRect.Velocity = Vector2.Zero;
        CreateViews();
        ShowRowsInSight();
    }

    protected override void OnWake() => _scrollRect.ValueChanged += _ => ShowRowsInSight();

    protected override void OnLateUpdate()
    {
        // The window has grown.
        if (_views.Length < ViewsNeeded)
            CreateViews();
        ShowRowsInSight();
    }

    int ViewsNeeded => Math.Min(_rowTops.Count, (int)(ViewHeight / RowHeight) + 2);

    void CreateViews() => _views =
        [.. CollectionInstantiator.Update<TournamentPlayerPanel, int>(_rows, Enumerable.Range(0, ViewsNeeded)).Select(static view => (view, -1))];

    void ShowRowsInSight()
    {
        var offset = _scrollRect.Content!.AnchoredPosition.Y;
        var found = _rowTops.BinarySearch(offset - RowHeight);
        var first = Math.Min(found < 0 ? ~found : found, _rowTops.Count - _views.Length);
        for (var place = first; place < first + _views.Length; place++)
        {
            ref var slot = ref _views[place % _views.Length];
            if (slot.Place == place)
                continue;
            slot.Place = place;
            slot.View.Show(_players[place], place, place == _selfPlace);
            MoveTo(slot.View, _rowTops[place]);
        }
        _selfPlayer.Object.ActiveSelf = _selfPlace >= 0 && offset < _rowTops[_selfPlace] + RowHeight - ViewHeight;
    }

    static void MoveTo(Component line, float top)
    {
        var rect = (RectTransform)line.Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = -top - (1 - rect.Pivot.Y) * rect.Size.Y };
    }
}
