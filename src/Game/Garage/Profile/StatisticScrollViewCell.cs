/*
 * Shows one statistics entry, its label through a term and its text through a subscription.
 */
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class StatisticScrollViewCell : AbstractScrollViewCell<IStatisticEntry>
{
    readonly SerialDisposable _resetDataDisposables = new();
    Localized _name = null!;
    Text _valueStub = null!;

    public override void ResetData(IStatisticEntry entry)
    {
        base.ResetData(entry);
        _name.Term = entry.Name;
        // The former entry's subscription ends with this assignment, so its later changes cannot
        // overwrite this text.
        _resetDataDisposables.Disposable = entry.Value.Subscribe(text => _valueStub.Text = text);
    }

    protected override void OnDestroy() => _resetDataDisposables.Dispose();
}
