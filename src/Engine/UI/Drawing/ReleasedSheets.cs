namespace Velmora.Engine.UI;

/// <summary>
/// Lets the sheets of the menus give their memory back for a while. A sheet that is drawn meanwhile is read again at once, and is
/// left alone the next time.
/// </summary>
sealed class ReleasedSheets
{
    readonly List<Picture> released = [];
    readonly HashSet<Picture> needed = [];
    int round;

    public void Release(IEnumerable<(Picture Sheet, Func<byte[]> Read)> sheets)
    {
        round++;
        foreach (var (sheet, read) in sheets.Where(known => known.Sheet.ReadAgain == null && !needed.Contains(known.Sheet)))
        {
            sheet.Release(read);
            released.Add(sheet);
        }
    }

    /// <summary>Reads them beside the loop, one after the other, unless they are released again.</summary>
    public async Task Restore()
    {
        var own = ++round;
        needed.UnionWith(released.Where(static sheet => sheet.ReadAgain == null));
        var waiting = released.ToList();
        foreach (var sheet in waiting)
        {
            var pixels = sheet.ReadAgain is { } read ? await Platform.Loop.Beside(read) : null;
            if (round != own)
                return;
            released.Remove(sheet);
            if (pixels != null && sheet.ReadAgain != null)
                sheet.Restore(pixels);
        }
    }
}
