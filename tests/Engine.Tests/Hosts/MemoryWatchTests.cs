/*
 * Checks when falling memory raises a warning, and how the free share is read from lines in the
 * form of Linux's /proc/meminfo.
 */
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class MemoryWatchTests
{
    [Fact]
    public void ItWarnsOnceUntilThereWasEnoughAgain()
    {
        var watch = new MemoryWatch();
        double[] free = [0.5, 0.06, 0.04, 0.03, 0.07, 0.04, 0.2, 0.04];
        // 0.04 warns once; 0.07 is too little to arm the watch again, but 0.2 does, so the last
        // 0.04 warns anew.
        Assert.Equal([false, false, true, false, false, false, false, true], free.Select(watch.Judge));
    }

    [Fact]
    public void WhatTheSystemCouldFreeAtOnceCountsAsFree()
    {
        string[] lines = ["MemTotal:       16000000 kB", "MemFree:          100000 kB", "MemAvailable:    4000000 kB", "Buffers:   1 kB"];
        Assert.Equal(0.25, MemoryWatch.FreeShare(lines));
        // Lines without the figures count as all free.
        Assert.Equal(1, MemoryWatch.FreeShare(["nothing"]));
    }
}
