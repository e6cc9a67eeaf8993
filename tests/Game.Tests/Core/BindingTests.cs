/*
 * Checks that TwoWayBinding first copies the second value into the first, then carries changes
 * both ways until it is disposed.
 */
using Drayline.Core;
using R3;
using Velmora.Engine.Reactive;

namespace Drayline.Game.Tests.Core;

public class BindingTests
{
    [Fact]
    public void TwoBoundValuesFollowEachOtherWithoutEcho()
    {
        var slider = new Value<int>(5);
        var volume = new Value<int>(7);
        var heard = new List<int>();
        var binding = slider.TwoWayBinding(volume);
        Assert.Equal((7, 7), (slider.Value, volume.Value));

        volume.Subscribe(heard.Add);
        slider.Value = 1;
        volume.Value = 2;
        Assert.Equal(2, slider.Value);
        // The 7 is the current value, told on subscribing; 1 and 2 come once each, so no change
        // bounces back.
        Assert.Equal([7, 1, 2], heard);

        binding.Dispose();
        slider.Value = 9;
        Assert.Equal(2, volume.Value);
    }
}
