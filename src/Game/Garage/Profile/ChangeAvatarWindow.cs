/*
 * Connects three element lists, a preview and an apply button to the player's AvatarModel. A click
 * in a list writes the id into the model's selected value, and the preview follows the model's
 * AvatarPreview. BindList fills a list anew whenever the owned elements or the visible avatar
 * change. Apply asks the model to change and leaves the editor only if preview and visible avatar
 * then agree.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The player tries on faces, frames and badges. Nothing is kept before it is applied.</summary>
public sealed class ChangeAvatarWindow : Window
{
    AvatarElementScrollView _viewAvatarFaces = null!, _viewAvatarFrames = null!, _viewAvatarBadges = null!;
    Badge _notificationFaces = null!, _notificationFrames = null!, _notificationBadges = null!;
    UIAvatarCustomizable _avatarPreview = null!;
    UIButton _buttonApplyChanges = null!;
    Text _labelPlayerName = null!;

    public override string LocalizedName => "Windows/ChangeAvatar/Title";

    static AvatarModel Model => Managers.Player.AvatarModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        var model = Model;
        _labelPlayerName.Text = RaceSceneController.LocalCarDriver;
        Bind(model.AvatarPreview, avatar => _avatarPreview.Avatar = avatar);
        BindList(_viewAvatarFaces, model.AllFaces, model.AvailableFaces, model.SelectedFace,
            static id => new() { Face = id }, static avatar => avatar.Face);
        BindList(_viewAvatarFrames, model.AllFrames, model.AvailableFrames, model.SelectedFrame,
            static id => new() { Frame = id }, static avatar => avatar.Frame);
        BindList(_viewAvatarBadges, model.AllBadges, model.AvailableBadges, model.SelectedBadge,
            static id => new() { Badge = id }, static avatar => avatar.Badge);
        Bind(model.UnseenElements, unseen =>
        {
            var (faces, frames, badges) = AvatarModel.SeparateAvatarElements(unseen);
            (_notificationFaces.Count, _notificationFrames.Count, _notificationBadges.Count) = (faces.Count, frames.Count, badges.Count);
        });
        OnClick(_buttonApplyChanges, Apply);
    }

    public override bool OnBackKey()
    {
        CommonEventsHelper.ReturnToPreviousState();
        return true;
    }

    /// <summary>
    /// The two functions are opposites: alone wraps an id in an avatar with no other element, so
    /// that a cell shows just that layer, and idOf reads the id back.
    /// </summary>
    void BindList(
        AvatarElementScrollView list, IReadOnlyList<string> all, Observable<IReadOnlyList<string>> available, Value<string> selected,
        Func<string, Avatar> alone, Func<Avatar, string?> idOf) =>
        Bind(available.CombineLatest(Model.AvatarVisible, (owned, visible) => (Owned: owned, Worn: idOf(visible))), state =>
        {
            // What is worn may be unknown to this list. The backend refuses that, so the first owned element takes its place.
            var worn = all.Contains(state.Worn) && state.Owned.Contains(state.Worn) ? state.Worn : all.FirstOrDefault(state.Owned.Contains);
            // With A, B, C in all, B and C owned and A visible, worn is B. SetData clicks it,
            // which writes B into selected; a refill thus also replaces a choice that was not
            // applied yet.
            list.SetData(
                all.Select(id => (id, alone(id))), entry => state.Owned.Contains(idOf(entry)), entry => idOf(entry) == worn,
                entry => selected.Value = idOf(entry)!);
        });

    /// <summary>
    /// The blocker ends before the check that follows. The window may have been closed during the
    /// wait, and then there must be no second step back.
    /// </summary>
    async Task Apply()
    {
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            await Model.ChangeToSelected();
        // A refusal has been shown to the player, who stays with the choice.
        if (IsShowing && Model.AvatarPreview.CurrentValue == Model.AvatarVisible.CurrentValue)
            CommonEventsHelper.ReturnToPreviousState();
    }
}
