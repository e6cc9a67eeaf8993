/*
 * Shows one truck with the chests it needs, the progress so far and the buttons to collect or view
 * it. LoyaltyRewardDetailsWindow fills it through Setup and attaches the clicks to ButtonCollect
 * and ButtonView.
 */
using System.Globalization;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>One truck of a loyalty ladder, and how many chests it takes.</summary>
public sealed class LoyaltyRewardElement : Component
{
    UICollectibleTruck _truckPicture = null!;
    UIButton _actionCollect = null!, _actionView = null!;
    UITruckCard _truckCard = null!;
    Bar _progressBar = null!;
    Text _progressText = null!;
    Localized _hintParam = null!;
    SceneObject _highlight = null!;

    public UIButton ButtonCollect => _actionCollect;
    public UIButton ButtonView => _actionView;

    public void Setup(int toOpen, int openedNow, bool isNowCollect, CarModel carModel)
    {
        _hintParam.SetParameter("NeedToOpen", toOpen.ToString(CultureInfo.InvariantCulture));
        _highlight.ActiveSelf = _actionCollect.Object.ActiveSelf = isNowCollect;
        // The cast keeps the fraction: 3 of 10 gives 0.3, where whole numbers would give 0. A row
        // that needs no chests counts as full, which avoids a division by zero.
        _progressBar.Value = toOpen == 0 ? 1 : openedNow / (float)toOpen;
        _progressText.Text = string.Create(CultureInfo.InvariantCulture, $"{openedNow} / {toOpen}");
        _truckCard.UpdateValues(new TruckData(carModel));
        _truckPicture.Show(carModel);
    }
}
