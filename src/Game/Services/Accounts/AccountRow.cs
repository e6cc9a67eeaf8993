/*
 * Fills one row of the account list and passes its click to the callback given by the latest Show.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One account on the sheet.</summary>
sealed class AccountRow : Component
{
    readonly SerialDisposable _click = new();
    UIButton _button = null!;
    Image _face = null!;
    Text _accountName = null!;
    SceneObject _ownsCareer = null!;

    public void Show(LocalAccount account, bool ownsCareer, Action choose)
    {
        _button.Object.Name = _accountName.Text = account.Name;
        _face.Sprite = SpritesLoader.GetAvatarFaceSprite(account.Face);
        _ownsCareer.ActiveSelf = ownsCareer;
        // Setting Disposable ends the previous subscription, so a row shown again does not also
        // choose its earlier account.
        _click.Disposable = _button.WhenClicked(choose);
    }

    protected override void OnDestroy() => _click.Dispose();
}
