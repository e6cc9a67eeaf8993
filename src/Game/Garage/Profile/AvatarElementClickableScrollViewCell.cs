/*
 * Draws one avatar element in a list and decides what a click on it does. ResetData fills the
 * pictures at once and ties the selection mark and the unseen badge to live values. Only an
 * available entry passes its click on to the base class; a locked one opens a hint with the tier
 * instead.
 */
using Drayline.UI.Windows;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>An avatar element to try on. A locked one says what opens it.</summary>
public sealed class AvatarElementClickableScrollViewCell : AbstractClickableScrollViewCell<AvatarElementPresentation>
{
    const float LockedAlpha = 0.3f;

    readonly CompositeDisposable _resetDataDisposable = [];
    UIAvatarCustomizable _uiAvatarCustomizable = null!;
    SceneObject _objectSelection = null!, _iconLock = null!;
    Badge _notification = null!;

    public override void ResetData(AvatarElementPresentation entry)
    {
        base.ResetData(entry);
        Object.Name = entry.ElementId;
        // The cell may get another entry, so the subscriptions of the former one end here;
        // otherwise its selection would go on switching this cell's mark. Clear keeps the
        // container usable, which Dispose would not.
        _resetDataDisposable.Clear();
        var avatar = entry.Avatar;
        _uiAvatarCustomizable.SetupVisibility(avatar.Face is not null, avatar.Frame is not null, avatar.Badge is not null);
        _uiAvatarCustomizable.Avatar = avatar;
        _iconLock.ActiveSelf = !entry.IsAvailable;
        _uiAvatarCustomizable.Object.GetOrAdd<CanvasGroup>().Alpha = entry.IsAvailable ? 1 : LockedAlpha;
        // The badge counts only this element, so it is 1 or 0.
        Managers.Player.AvatarModel.UnseenElements
            .Subscribe(unseen => _notification.Count = unseen.Contains(entry.ElementId) ? 1 : 0).AddTo(_resetDataDisposable);
        entry.IsSelected.Subscribe(isSelected => _objectSelection.ActiveSelf = isSelected).AddTo(_resetDataDisposable);
    }

    protected override void _OnUIButtonClick(UIButton button)
    {
        if (Data.IsAvailable)
        {
            base._OnUIButtonClick(button);
            return;
        }
        var tier = Managers.Player.AvatarModel.GetTierForUnlock(Data.ElementId);
        Managers.Windows.GetWindow<HintWindow>()
            .ShowHint(Translation.Text("Windows/ChangeAvatar/LockedItemHint", tier), Transform, new(0, 25, 0));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _resetDataDisposable.Dispose();
    }
}
