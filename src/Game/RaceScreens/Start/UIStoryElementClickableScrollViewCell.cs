/*
 * Draws one race of the list: opponent, number, reward and selection mark. ResetData can be called
 * again with another race, so it lets go of the former race before it follows the new one's
 * IsSelected, and OnDestroy ends the last subscription.
 */
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>One of them: number, opponent and prize.</summary>
public sealed class UIStoryElementClickableScrollViewCell : AbstractClickableScrollViewCell<StoryElementPresentation>
{
    Localized _labelEnemyNameParams = null!;
    Text _labelCash = null!, _labelGold = null!;
    DynamicSprite _spriteCash = null!, _spriteGold = null!;
    SceneObject _selection = null!;
    readonly CompositeDisposable _compositeDisposable = [];

    public override void ResetData(StoryElementPresentation data)
    {
        base.ResetData(data);
        _labelEnemyNameParams.SetParameter("Racer", Translation.Text(ProjectConstants.BossNameTerm(data.EnemyLabel)));
        _labelEnemyNameParams.SetParameter("Number", $"{data.RaceNumber}");
        (_labelCash.Text, _labelGold.Text) = (data.SilverRewardText, data.GoldRewardText);
        _labelGold.Object.ActiveSelf = _spriteGold.Object.ActiveSelf = data.HasGoldReward;
        // Gold takes the place of the cash picture; the cash label has no switch and shows
        // whatever SilverRewardText holds.
        _spriteCash.Object.ActiveSelf = !data.HasGoldReward;
        _spriteCash.UpdateSprite(data.CashReward);
        _spriteGold.UpdateSprite(data.GoldReward);
        // Otherwise the former race would still switch this cell's mark.
        _compositeDisposable.Clear();
        data.IsSelected.Subscribe(isSelected => _selection.ActiveSelf = isSelected).AddTo(_compositeDisposable);
    }

    protected override void OnDestroy()
    {
        _compositeDisposable.Dispose();
        base.OnDestroy();
    }
}
