/*
 * Times the steps through the customization screens, then weighs what decals cost in the editor,
 * on two race trucks and over a hundred visits. Each walk in All takes a TimedHand and returns to
 * the home screen through GoHome. Decals piles up layers and leaves them in the editor for InRace,
 * which puts the same model's look on its own trucks. Watch supplies the figures for frames and
 * SettledMemory those for memory; processor time and working set belong to the whole process, so
 * other work running meanwhile counts too.
 */
using System.Diagnostics;
using System.Numerics;
using Drayline.Core;
using Drayline.Customization;
using Drayline.UI.Windows;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.UI.Helpers;

namespace Drayline.Bench.Menus;

/// <summary>Through the customization, and what decals cost there and in a race.</summary>
static class CustomizationWalks
{
    const string Window = "CustomizationWindow/", Back = "TopPanel/_buttonBack";
    const int Layers = 16, Frames = 90;

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("looks", Menus), ("decals", Decals), ("visits", Visits)];

    static async Task Menus(TimedHand hand)
    {
        await hand.Click("customization", "MainWindow/_buttonPaints", Back);
        await hand.Measure("paint types", () => Choose("_uiMainSelection", 1), Back);
        await hand.Measure("paint colours", () => Choose("_uiPaintTypes", 2), Window + "_buttonAddToCart");
        await hand.Measure("own colour", () => Choose("_uiPaintColors", 5), Window + "_hueSlider");
        await hand.Click("into the cart", Window + "_buttonAddToCart", Window + "_buyForCashButton");
        await hand.Measure("wheels", () => Choose("_uiMainSelection", 2), Back, TimedHand.ForScene);
        await hand.Measure("other wheels", () => Choose("_uiPartVariants", 1), Window + "_buttonAddToCart");
        await hand.Back("leave the wheels", Back);
        await hand.Measure("decal types", () => Choose("_uiMainSelection", 0), Back);
        await hand.Measure("decals", () => Choose("_uiDecalTypes", 2), Back);
        await hand.Measure("a new layer", () => Choose("_uiDecalVariants", 0), Window + "_applyLayerButton");
        await hand.Click("apply it", Window + "_applyLayerButton", Window + "_buyForCashButton");
        // Takes out what the steps above have put into the cart, so that nothing unpaid stays
        // behind on the way home.
        Managers.Player.SelectedCarModel.CurrentValue!.CustomizationModel.Cart.Clear();
        await GoHome(hand);
    }

    /// <summary>Sixteen mirrored layers lie on each other, and the lowest one moves: that is the most work.</summary>
    static async Task Decals(TimedHand hand)
    {
        var editor = await OpenEditor(hand);
        // Takes decals category by category until there are sixteen, or fewer if the categories
        // hold less. The second call changes whichever layer is selected, so it counts on
        // TryAddLayer having selected the new one.
        foreach (var decal in editor.CarDecalCategoriesModel.CarDecalCategoryModelDictionary.Keys.SelectMany(editor.DecalsOf).Take(Layers))
        {
            editor.TryAddLayer(decal);
            editor.TrySetSelectedLayerDecalData(editor.SelectedDecalLayer.CurrentValue!.Value with { Mirrored = true });
        }
        editor.SelectedDecalLayerIndex.Value = 0;
        await hand.Look("sixteen layers", 2);

        var start = editor.SelectedDecalLayer.CurrentValue!.Value;
        // Each shift is reckoned from the same start, so they do not add up. One swing of half a
        // unit to either side takes 30 frames: frame 14 is back in the middle and frame 29 ends
        // the swing. The + 1 makes frame 0 move already.
        void Move(int frame) => editor.TrySetSelectedLayerDecalData(
            start with { Transform = start.Transform * Matrix4x4.CreateTranslation(0, 0, MathF.Sin((frame + 1) * MathF.Tau / 30) * 0.5f) });
        var rest = await Watch(Frames, frame => KeepDrawing(editor, frame));
        editor.IsPositionHandleDragging.Value = true;
        // These 30 frames are not kept, so what only the beginning of a drag costs stays out of
        // the figures below. They make one full swing, and the measured drag starts from the same
        // place.
        await Watch(30, Move);
        var drag = await Watch(Frames, Move);
        editor.IsPositionHandleDragging.Value = false;
        // Frame rate is the inverse of frame time, so the share is rest over drag: 12 ms at rest
        // and 16 ms dragging print 75 %.
        Console.WriteLine($"a frame at rest {rest.Time:0.0} ms ({rest.Work:0} ms of all cores), dragging {drag.Time:0.0} ms ({drag.Work:0}): "
            + $"{rest.Time / drag.Time:P0} of the frame rate (aim 75 %); the baker allocated {drag.BakerBytes} bytes (aim 0)");

        await hand.Look("after the drag");
        // Has to come before going home, as it takes the truck's model and its place from the
        // editor's garage view.
        await InRace(editor);
        await GoHome(hand);
    }

    /// <summary>Two trucks as a track has them, first bare and then with the editor's layers.</summary>
    static async Task InRace(CarDecalsDataFacade editor)
    {
        var model = editor.GarageCarView.CarModel!;
        CarVisuals[] trucks = [.. Enumerable.Range(0, 2).Select(_ => TruckTemplates.Create(model.PrefabName, editor.GarageCarView.Transform, isNear: false)!)];
        // The baseline without decals: its time and work are subtracted from those of the first
        // decorated picture, and its draw calls from the later count.
        var bare = await Watch(20, frame => KeepDrawing(editor, frame));
        var calls = Platform.Graphics.LastFrame.DrawCalls;
        // The first picture waits for both, as while a race loads nothing else is drawn that would take the processor from them.
        var first = await Watch(1, _ => Array.ForEach(trucks, truck => truck.SetVisuals(model.CustomizationModel)));
        await Watch(20, frame => KeepDrawing(editor, frame));
        var (memory, moreCalls) = (SettledMemory(), Platform.Graphics.LastFrame.DrawCalls - calls);

        // What goes with the decals is theirs; what came with them also holds code that ran for the first time.
        var undecorated = Managers.Player.Garages.SelectMany(static garage => garage.Cars).First(other => other != model).CustomizationModel;
        // The megabytes printed are what this change sets free: 500 MB with the layers and 490 MB
        // without give 10. First needs a second truck in the player's garages and throws without
        // one.
        Array.ForEach(trucks, truck => truck.SetVisuals(undecorated));
        await Watch(20, frame => KeepDrawing(editor, frame));
        Console.WriteLine($"two trucks of a race: {first.Time - bare.Time:0} ms of loading (aim 200; {first.Work - bare.Work:0} of all cores), "
            + $"{(memory - SettledMemory()) / 1e6:0.0} MB (aim 12), {moreCalls} more draw calls");
        Array.ForEach(trucks, static truck => truck.Object.Destroy());
    }

    /// <summary>With the pictures of the lists and of the truck, which a game without a window never makes.</summary>
    static async Task Visits(TimedHand hand)
    {
        const int visits = 100;
        for (var visit = 1; visit <= visits; visit++)
        {
            await OpenEditor(hand);
            // Goes through the first four decal types in turn, so the visits do not all ask for
            // the same pictures.
            Choose("_uiDecalTypes", visit % 4);
            Choose("_uiDecalVariants", 0);
            // Leaving earlier would end the visit with its pictures still in the making, and their
            // memory would be missing from the figure.
            await hand.Until(static () => Platform.Loop.WorkBeside == 0, "The pictures");
            await Platform.Loop.NextFrame();
            await GoHome(hand);
            // Prints five figures, after visits 20 to 100. They are not judged here; a steady rise
            // from one to the next shows that visits leave something behind.
            if (visit % 20 == 0)
                Console.WriteLine($"visit {visit,3}: {SettledMemory() / 1e6:0} MB");
        }
    }

    /// <summary>A picture in which nothing changes is not drawn again, so the zoom trembles.</summary>
    static void KeepDrawing(CarDecalsDataFacade editor, int frame) => editor.Zoom.Value = frame % 2 * 0.01f;

    /// <summary>
    /// The working set also covers memory outside the managed heap, which the collector's own
    /// figures leave out. Memory is given back first, so that what is merely held ready weighs
    /// less.
    /// </summary>
    static long SettledMemory()
    {
        SceneGraphics.GiveMemoryBack();
        return Environment.WorkingSet;
    }

    /// <returns>Milliseconds a frame, and the bytes allocated between a camera's notice and its picture.</returns>
    static async Task<(double Time, double Work, long BakerBytes)> Watch(int frames, Action<int> eachFrame)
    {
        // The late layout notes the thread's allocation count and the event before the picture
        // adds the difference. The count is per thread, so the difference means something only
        // while both handlers run on the same one.
        long before = 0, bytes = 0;
        void AfterBaking(IRenderer _) => bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        using var beforeBaking = Platform.Loop.Add(Phase.LateLayout, () => before = GC.GetAllocatedBytesForCurrentThread());
        // Lets one late layout pass before the event is listened to. Otherwise the first
        // difference could be taken from 0 and would hold all that the thread has ever allocated.
        await Platform.Loop.NextFrame();
        Platform.Graphics.BeforePicture += AfterBaking;
        var (watch, work) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        for (var frame = 0; frame < frames; frame++)
        {
            eachFrame(frame);
            await Platform.Loop.NextFrame();
        }
        Platform.Graphics.BeforePicture -= AfterBaking;
        // Work adds up all cores and can exceed the time: two cores busy through a 10 ms frame
        // make 20 ms.
        return (watch.Elapsed.TotalMilliseconds / frames, (Environment.CpuUsage.TotalTime - work).TotalMilliseconds / frames, bytes);
    }

    /// <summary>
    /// Cell 0 of the main selection leads to the decals, and the window's DecalEditor is read only
    /// after that choice.
    /// </summary>
    static async Task<CarDecalsDataFacade> OpenEditor(TimedHand hand)
    {
        Core.Events.MenuEventHelper.ShowPaints();
        await hand.Until(Back);
        Choose("_uiMainSelection", 0);
        return Managers.Windows.GetWindow<CustomizationWindow>().DecalEditor!;
    }

    static Task GoHome(TimedHand hand)
    {
        Core.Events.MenuEventHelper.ShowHomeMenu();
        return hand.Until(GarageWalks.Home);
    }

    /// <summary>
    /// Cells count from 0 in the order in which they lie below the list. A list that is not on the
    /// screen, or too few cells, throws, and MenuBench then ends the whole run.
    /// </summary>
    static void Choose(string list, int cell) => ScreenReader.Find(Window + list)!.GetAllBelow<CellButton>()[cell].Submit();
}
