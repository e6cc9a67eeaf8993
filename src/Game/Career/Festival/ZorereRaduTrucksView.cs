using Drayline.MVVM.Models.FestivalEvent;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A kind of truck to choose. A click starts the race in it.</summary>
public sealed class ZorereRaduTrucksView : Component
{
    UIButton _uiButton = null!;
    Localized _trucksTypeName = null!;
    Image _trucksTypeImage = null!;

    public CarsType TrucksType
    {
        get;
        set
        {
            field = value;
            _uiButton.Object.Name = $"{value} Trucks";
            _trucksTypeName.Term = value.ToTerm();
            _trucksTypeImage.Sprite = Platform.Ui.FindSprite($"photos/{value}".ToLowerInvariant());
        }
    }

    /// <summary>For the keyboard: no kind is the main one.</summary>
    public void TakeFocus() => Platform.Ui.Focus.Current = _uiButton;

    protected override void OnWake() => _uiButton.OnClick.AddListener(_ => Managers.Player.ZorereRadu.StartRace(TrucksType));
}
