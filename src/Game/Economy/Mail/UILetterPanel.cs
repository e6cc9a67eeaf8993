/*
 * Shows a letter's texts, sender, picture and contents, with the button that suits it. Show first
 * clears _shownLetter, which holds what belongs to the letter before: the button's click and the
 * loading of the picture. A click runs HandleLetter, which takes the letter out of the mailbox and
 * presents its reward; meanwhile IsReading is true, and MailWindow waits for it before going home.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>An open letter with what it brings, and the one button that takes it out of the mailbox.</summary>
public sealed class UILetterPanel : Component
{
    const float MaxPictureHeight = 320;

    readonly CompositeDisposable _shownLetter = [];
    readonly Value<bool> _isReading = new(false);

    ScrollRect _scrollableLetter = null!;
    RawImage _pictureImage = null!;
    Localized _localizedTitle = null!, _localizedMessage = null!;
    Text _from = null!;
    Portrait _portrait = null!;
    RectTransform _rewards = null!, _trucks = null!;
    UIButton _buttonOk = null!, _buttonCollect = null!, _buttonDownload = null!;

    /// <summary>From the press on the button until the letter's reward has been presented.</summary>
    public ReadOnlyReactiveProperty<bool> IsReading => _isReading;

    /// <summary>The one button of the open letter.</summary>
    public UIButton? Button => Array.Find(Buttons, static button => button.Object.ActiveSelf);

    UIButton[] Buttons => [_buttonOk, _buttonCollect, _buttonDownload];

    public void Show(ILetter letter)
    {
        OnHide();
        (_localizedTitle.Term, _localizedMessage.Term) = (letter.TitleTerm, letter.MessageTerm);
        ShowSender(letter.Sender());
        ShowContents(letter);
        _scrollableLetter.VerticalNormalizedPosition = 1;

        // An update letter gets the download button even if it brings something. Otherwise a
        // single item or truck is enough for the collect button, and a letter with neither gets
        // OK.
        var button = letter.Type == LetterType.Update ? _buttonDownload : letter.Items.Count + letter.Trucks.Count > 0 ? _buttonCollect : _buttonOk;
        foreach (var other in Buttons)
            other.Object.ActiveSelf = other == button;
        button.WhenClicked(() => HandleLetter(letter)).AddTo(_shownLetter);

        // Hidden before the loading starts, which may take a while or bring nothing. The picture
        // of the letter before would else stand under this one.
        _pictureImage.Picture = null;
        _pictureImage.Object.ActiveSelf = false;
        ShowPicture(letter, new CancellationDisposable().AddTo(_shownLetter).Token).RunLogged();
    }

    /// <summary>
    /// Clear leaves the set usable for the next letter. After Dispose, as in OnDestroy, whatever is
    /// added would be disposed at once.
    /// </summary>
    public void OnHide() => _shownLetter.Clear();

    protected override void OnDestroy() => _shownLetter.Dispose();

    void ShowSender(Characters.Type? sender)
    {
        _portrait.Object.ActiveSelf = _from.Object.ActiveSelf = sender is not null;
        if (sender is not { } person)
            return;
        _portrait.Sprite = Platform.Ui.FindSprite("Sprites/Characters/Owner" + Characters.SpriteName[person]);
        _from.Text = Translation.Text("Labels/From", Translation.Text(Characters.Names[person]));
    }

    void ShowContents(ILetter letter)
    {
        // Affected trucks go first; the letter's own trucks are shown only when there are none.
        var trucks = letter.AffectedTrucks.ToList() is { Count: > 0 } affected ? affected : letter.Trucks;
        _rewards.Object.ActiveSelf = letter.Items.Count > 0;
        _trucks.Object.ActiveSelf = trucks.Count > 0;
        CollectionInstantiator.Update<UICollectibleLine, Collectible>(_rewards, letter.Items, static (line, reward) => line.Show(reward));
        CollectionInstantiator.Update<UIPrizeTruck, TruckServerData>(_trucks, trucks, static (card, truck) => card.Show(truck));
    }

    async Task ShowPicture(ILetter letter, CancellationToken token)
    {
        // The token is checked again after the wait, since a picture that arrives late would else
        // appear in the letter opened meanwhile.
        if (await letter.LoadPictureAsync(token) is not { } picture || token.IsCancellationRequested)
            return;
        // Pictures are only ever shrunk. One of 800 by 600 in a view 400 wide gets the scale 0.5
        // and a height of 300; a height above 320 is cut to that.
        var scale = Math.Min(1, _scrollableLetter.RectTransform.Rect.Size.X / picture.Width);
        _pictureImage.Picture = picture;
        _pictureImage.RectTransform.Height = Math.Min(scale * picture.Height, MaxPictureHeight);
        _pictureImage.Object.ActiveSelf = true;
    }

    /// <summary>It outlives the showing of its letter, which ends as soon as the answer is there.</summary>
    async Task HandleLetter(ILetter letter)
    {
        // A second press while the first is still being handled is dropped.
        if (_isReading.Value)
            return;
        _isReading.Value = true;
        try
        {
            var isRead = false;
            var reward = await RewardRequest.Send(async () =>
            {
                // The token of the letter's showing is not used here, as opening another letter
                // would then cancel the request and its reward might not be presented.
                var (_, contents) = await letter.MarkAsReadAndDeleteAsync(CancellationToken.None).SuppressThrow();
                // Noted apart from the reward, so that the update below starts only if the request
                // itself brought contents.
                isRead = contents is not null;
                return contents;
            });
            if (reward is not null)
                await new RewardOpener(Managers.Windows).Open(reward, showHomeMenu: true, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
            if (isRead && letter.Type == LetterType.Update)
                BackendDelegates.UpdateAction();
        }
        finally
        {
            // Reset after a failure too. If it stayed true, later presses would be dropped and
            // MailWindow would not go home after the last letter.
            _isReading.Value = false;
        }
    }
}
