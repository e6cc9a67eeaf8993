using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>The player's picture of face, frame and badge: what is owned, what is worn and what is being tried on.</summary>
public sealed class AvatarModel(IPlayerBackend backend) : IModel
{
    public const string AVATAR_ITEM_FACE_REFIX = "avatar";
    public const string AVATAR_ITEM_FRAME_REFIX = "frame";
    public const string AVATAR_ITEM_BADGE_REFIX = "badge";
    public const string DEFAULT_AVATAR_FACE = "avatar_free_1";
    public const string DEFAULT_AVATAR_FRAME = "frame_free";
    public const string DEFAULT_AVATAR_BADGE = "badge_free";

    readonly Value<Avatar> _avatarVisible = new(default);
    readonly Value<Avatar> _avatarPreview = new(default);
    readonly Value<IReadOnlyList<string>> _unseenElements = new([]);
    CompositeDisposable _compositeDisposable = [];

    /// <summary>As the backend has it; elements may be missing.</summary>
    public Value<Avatar> AvatarApplied { get; } = new(default);

    /// <summary>The same with the free elements in place of missing ones.</summary>
    public ReadOnlyReactiveProperty<Avatar> AvatarVisible => _avatarVisible;

    public ReadOnlyReactiveProperty<Avatar> AvatarPreview => _avatarPreview;

    public Value<string> SelectedFace { get; } = new("");

    public Value<string> SelectedFrame { get; } = new("");

    public Value<string> SelectedBadge { get; } = new("");

    public Value<IReadOnlyList<string>> AvailableFaces { get; } = new([]);

    public Value<IReadOnlyList<string>> AvailableFrames { get; } = new([]);

    public Value<IReadOnlyList<string>> AvailableBadges { get; } = new([]);

    public IReadOnlyList<string> AllFaces { get; private set; } = [];

    public IReadOnlyList<string> AllFrames { get; private set; } = [];

    public IReadOnlyList<string> AllBadges { get; private set; } = [];

    public Dictionary<string, int> UnlockTiers { get; private set; } = [];

    public Value<IReadOnlyList<string>> AvailableElements { get; } = new([]);

    /// <summary>Won elements that the player has never looked at.</summary>
    public ReadOnlyReactiveProperty<IReadOnlyList<string>> UnseenElements => _unseenElements;

    static ReactiveList<string> Shown => PlayerPreferencesSingleton.Instance.ShownAvatarElements;

    /// <summary>Faces, frames and badges, told apart by how their ids begin.</summary>
    public static (IReadOnlyList<string> Faces, IReadOnlyList<string> Frames, IReadOnlyList<string> Badges) SeparateAvatarElements(
        IReadOnlyCollection<string> allElements)
    {
        return (With(AVATAR_ITEM_FACE_REFIX), With(AVATAR_ITEM_FRAME_REFIX), With(AVATAR_ITEM_BADGE_REFIX));

        string[] With(string prefix) => [.. allElements.Where(id => id.StartsWith(prefix, StringComparison.Ordinal))];
    }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        (AllFaces, AllFrames, AllBadges) = SeparateAvatarElements([.. additionalConfig.Avatars.Select(row => row.ItemName)]);
        UnlockTiers = [];
        foreach (var row in additionalConfig.Avatars)
            UnlockTiers.TryAdd(row.ItemName, row.TierForUnlock);
    }

    public IDisposable SetupData()
    {
        _compositeDisposable.Dispose();
        // What another career has tried on is new to this one.
        SelectedFace.Value = SelectedFrame.Value = SelectedBadge.Value = "";
        return _compositeDisposable =
        [
            AvatarApplied.Subscribe(applied => _avatarVisible.Value = new Avatar
            {
                Face = applied.Face ?? DEFAULT_AVATAR_FACE,
                Frame = applied.Frame ?? DEFAULT_AVATAR_FRAME,
                Badge = applied.Badge ?? DEFAULT_AVATAR_BADGE,
            }),
            SelectedFace.CombineLatest(
                    SelectedFrame, SelectedBadge, static (face, frame, badge) => new Avatar { Face = face, Frame = frame, Badge = badge })
                .Subscribe(preview => _avatarPreview.Value = preview),
            AvailableElements.Subscribe(owned =>
                (AvailableFaces.Value, AvailableFrames.Value, AvailableBadges.Value) = SeparateAvatarElements(owned)),
            AvailableElements.CombineLatest(Shown.ObserveCount, static (owned, _) => owned).Subscribe(owned =>
                _unseenElements.Value = [.. owned.Where(id => GetTierForUnlock(id) >= 1 && !Shown.Contains(id))]),
            SelectedFace.Merge(SelectedFrame).Merge(SelectedBadge).Subscribe(SetShownElement),
        ];
    }

    public void ApplyProfileChanges(Profile profile)
    {
        AvatarApplied.Value = profile.Avatar;
        var owned = profile.AvatarInfo.AvailableItems ?? [];
        if (!owned.SequenceEqual(AvailableElements.Value))
            AvailableElements.Value = [.. owned];
    }

    /// <summary>Sends what the player has tried on, when it differs. The answer changes the applied avatar.</summary>
    public Task ChangeToSelected() =>
        AvatarPreview.Value == AvatarApplied.Value ? Task.CompletedTask : backend.ChangeAvatar(AvatarPreview.Value);

    public void SetShownElement(string elementId)
    {
        if (elementId != "" && !Shown.Contains(elementId))
            Shown.Add(elementId);
    }

    /// <summary>0 when the element needs no tier, or the configuration does not know it.</summary>
    public int GetTierForUnlock(string elementId) => UnlockTiers.GetValueOrDefault(elementId);
}
