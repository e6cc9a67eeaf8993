using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

/// <summary>The column at the left, in which the level above the open one waits as tabs.</summary>
public sealed class UIParkedScrollView : AbstractScrollView<UIParkedScrollViewCell, ParkedEntry>
{
    /// <summary>Off: Tab passes the column by.</summary>
    public bool TakesFocus
    {
        get;
        set
        {
            field = value;
            foreach (var cell in CellList)
                cell.Button.TakesFocus = value;
        }
    } = true;

    /// <summary>The one that was opened from here.</summary>
    public IUIBaseCustomizationWindowScrollView? OpenList { get; private set; }

    /// <summary>None at the highest level, and while Tab passes the column by.</summary>
    public Control? OpenTab => TakesFocus ? CellList.FirstOrDefault(static cell => cell.Data.IsOpen)?.Button : null;

    /// <param name="list">None at the highest level.</param>
    /// <param name="open">The one below it.</param>
    public void Show(IUIBaseCustomizationWindowScrollView? list, IUIBaseCustomizationWindowScrollView open)
    {
        OpenList = open;
        Object.ActiveSelf = list != null;
        ResetData(new ReactiveList<ParkedEntry>(list?.ParkedEntries ?? []));
    }

    public Transform CellOf(ParkedEntry entry) => CellList.First(cell => ReferenceEquals(cell.Data, entry)).Transform;

    public override void SetCellData(UIParkedScrollViewCell cell, ParkedEntry entry)
    {
        base.SetCellData(cell, entry);
        cell.Button.TakesFocus = TakesFocus;
    }
}
