/*
 * Joins the list of letters with the panel that shows the selected one. OnActivate connects the
 * two and redraws the list when the number of letters changes. Once no letter is left and none is
 * being read, it leads to the home menu, unless HideAfterLastLetterHandled is off.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>The letters on the left, the selected one on the right.</summary>
public sealed class MailWindow : Window
{
    public const TopPanelState TopPanelParts = TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName;

    UILettersPreviewScrollView _lettersPreviewScrollView = null!;
    UILetterPanel _letterPanel = null!;
    SceneObject _labelNoLetters = null!;

    public override string LocalizedName => "Windows/Mail/Title";
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    public bool HideAfterLastLetterHandled { get; set; } = true;

    /// <summary>The letter to open first. It is forgotten once it is shown.</summary>
    public ILetter? LetterToShow { get; set; }

    static IReadOnlyReactiveList<ILetter> Letters => Managers.Player.MailModel.Letters;

    protected override void OnActivate()
    {
        base.OnActivate();
        // Connected before the bindings, because ShowLetters selects a letter and the panel hears
        // of it only through this callback.
        _lettersPreviewScrollView.OnLetterSelect = _letterPanel.Show;
        _lettersPreviewScrollView.GoesOnTo = () => _letterPanel.Button;
        Bind(Letters.ObserveCount, _ => ShowLetters());

        // Not before the last reward is presented: the home screen's pop-ups would cover it.
        Bind(Letters.ObserveCount.CombineLatest(_letterPanel.IsReading, static (letters, isReading) => letters == 0 && !isReading), isDone =>
        {
            if (isDone && HideAfterLastLetterHandled)
                MenuEventHelper.ShowHomeMenu();
        });
    }

    protected override void OnDeactivate()
    {
        _letterPanel.OnHide();
        // OnHide has taken the click off the panel's button. If the letter stayed selected, the
        // next showing would not report it again and the button would do nothing.
        _lettersPreviewScrollView.Deselect();
        LetterToShow = null;
        base.OnDeactivate();
    }

    void ShowLetters()
    {
        _letterPanel.Object.ActiveSelf = Letters.Count > 0;
        _labelNoLetters.ActiveSelf = Letters.Count == 0;
        _lettersPreviewScrollView.Show(Letters, LetterToShow);
        // Forgotten so that a later change in the number of letters keeps the player's own
        // selection.
        LetterToShow = null;
    }
}
