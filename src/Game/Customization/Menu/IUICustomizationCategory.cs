namespace Drayline.Customization;

/// <summary>An entry of the main list: decals, paint, or one of the parts.</summary>
public interface IUICustomizationCategory : IDisposable
{
    /// <summary>Its name is the term "Customization/" and this.</summary>
    string Key { get; }

    ReadOnlyReactiveProperty<string> IconKey { get; }

    bool CanCustomize { get; }

    /// <summary>The level that it opens.</summary>
    MenuState PreferredState { get; }

    /// <summary>Whether what the truck shows of it is neither fitted nor in the cart.</summary>
    Observable<bool> CanAddSelectedToCart();

    /// <summary>Fills its list and begins to show the choice on the truck.</summary>
    void Open();

    void Close();

    /// <param name="entry">What the player has pressed.</param>
    void ShowCantCustomizeMessage(Transform entry);

    void AddSelectedToCart();
}
