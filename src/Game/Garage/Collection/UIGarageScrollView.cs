/*
 * Pages through the player's garages and fills only those near the selected one. ShowGarages sets
 * the starting page and hands the list to the base class; OnSelect then follows each change of
 * page. IndexOfSelectedGarage has to be set before cells are filled, because SetCellData measures
 * the distance from it. Pictures are loaded for one page at a time, under a token that the next
 * selection cancels.
 */
using System.Globalization;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The player's garages, one page each.</summary>
public sealed class UIGarageScrollView : AbstractSelectScrollView<UIGarageScrollViewCell, GarageModel>
{
    public const string GarageNumberKey = "GarageNumber";

    CancellationTokenSource? _pictures;

    public int IndexOfSelectedGarage { get; private set; }

    /// <summary>Who does not know yet that there is a second garage is led there from the first.</summary>
    public void ShowGarages()
    {
        _pictures?.Cancel();
        var player = Managers.Player;
        // Without a current garage the first page opens. While the hint is still due, a player
        // whose garage has index 1 starts at page 0.
        var page = player.SelectedGarageModel.CurrentValue?.Index ?? 0;
        if (page > 0 && !PlayerPreferencesSingleton.Instance.NotifiedOfSecondGarage.Value)
            page--;
        IndexOfSelectedGarage = page;
        ResetData(player.Garages, page);
        SetWindowName(page);
    }

    public static void SetWindowName(int page) => Managers.Windows.GetWindow<TopPanel>().SetCurrentWindowName(
        "Windows/GarageCollection/Title",
        new Dictionary<string, string> { [GarageNumberKey] = (page + 1).ToString(CultureInfo.InvariantCulture) });

    /// <summary>Pages that are far away are filled when they come near.</summary>
    public override void SetCellData(UIGarageScrollViewCell cell, GarageModel garage)
    {
        // With garage 2 selected, 1 to 3 are filled and 0 and 4 are left as they are.
        if (Math.Abs(garage.Index - IndexOfSelectedGarage) <= 1)
            base.SetCellData(cell, garage);
    }

    protected override void OnSelect(int index)
    {
        var isNew = index != IndexOfSelectedGarage;
        IndexOfSelectedGarage = index;
        if (isNew)
            UpdateContents();
        base.OnSelect(index);
        CellList[index].AnimateStars();
        // UpdatePreview waits half a second before its first picture, so pages that are only
        // scrolled past are cancelled before they load any. The link to DestroyToken also ends the
        // work with this view.
        _pictures?.Cancel();
        _pictures = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        CellList[index].UpdatePreview(_pictures.Token).RunLogged();
        SetWindowName(index);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _pictures?.Cancel();
    }
}
