namespace Drayline.UI;

/// <summary>The truck is far too slow: tune it first, go back, or race anyway.</summary>
public sealed class ExtremeDifficultyWindow : InteractiveCharacterWindow<ExtremeDifficultyWindow.Answer>
{
    public enum Answer
    {
        Back,
        RaceAnyway,
        Upgrades,
    }

    UIButton _buttonRaceAnyway = null!;

    protected override Answer PositiveButtonAnswer => Answer.Upgrades;
    protected override Answer NegativeButtonAnswer => Answer.Back;
    protected override Answer HardwareBackButtonAnswer => Answer.Back;

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonRaceAnyway, () => ConfirmationTask.Finish(Answer.RaceAnyway));
    }
}
