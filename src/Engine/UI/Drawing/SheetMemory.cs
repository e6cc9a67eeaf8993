namespace Velmora.Engine.UI;

/// <summary>
/// Takes back the memory of pictures that no screen shows any more, the longest unseen first. One that is drawn again is read from its
/// file then, which for all but the large ones takes a few frames.
/// </summary>
sealed class SheetMemory
{
    /// <summary>Bytes. Such a picture takes many frames to read, so it stays until all are released.</summary>
    const long Large = 10 << 20;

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

    bool MayGo(Picture sheet) => !sheet.IsAway && sheet.Bytes < Large && sheet.LastUsed <= frame - FramesBetweenLooks;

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
