namespace Velmora.Engine.UI;

/// <summary>
/// Takes back the memory of pictures that no screen shows any more, the longest unseen first. One that is drawn again is read from its
/// file then, which takes a few frames.
/// </summary>
sealed class SheetMemory
{
    /// <summary>Bytes. Handing such a picture to the driver takes a frame's time, so one that was read ahead stays until it has been seen.</summary>
    public const long Large = 6 << 20;

    const int FramesBetweenLooks = 30;

    readonly List<(Picture Sheet, Func<Picture> Read)> known = [];
    int frame;
    int? releaseIn;

    public void Add(Picture sheet, Func<Picture> read)
    {
        sheet.LastUsed = frame;
        known.Add((sheet, read));
    }

    /// <summary>Call it once a frame.</summary>
    public void KeepWithin(long budget)
    {
        frame++;
        if (frame == releaseIn)
            ReleaseHidden();
        if (frame % FramesBetweenLooks != 0)
            return;
        var held = 0L;
        foreach (var (sheet, _) in known)
        {
            if (sheet.WasUsed)
                (sheet.LastUsed, sheet.WasUsed) = (frame, false);
            held += MayGo(sheet) ? sheet.Bytes : 0;
        }
        if (held <= budget)
            return;
        known.Sort(static (a, b) => a.Sheet.LastUsed - b.Sheet.LastUsed);
        foreach (var (sheet, read) in known)
            if (held > budget && MayGo(sheet))
            {
                held -= sheet.Bytes;
                sheet.Release(read);
            }
    }

    bool MayGo(Picture sheet) => sheet is { IsAway: false, IsAwaited: false } && sheet.LastUsed <= frame - FramesBetweenLooks;

    /// <summary>Takes back all that the next frame does not show. What is on the screen would only be read again at once.</summary>
    public void ReleaseAll()
    {
        foreach (var (sheet, _) in known)
            sheet.WasUsed = false;
        releaseIn = frame + 2;
    }

    void ReleaseHidden()
    {
        foreach (var (sheet, read) in known)
            if (!sheet.WasUsed && !sheet.IsAway)
                sheet.Release(read);
    }
}
