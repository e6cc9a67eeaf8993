/*
 * Keeps the list of options and opens the panel that shows them. Options come singly or from an
 * owner object through OptionReader; each change of the list asks the panel for a rebuild, and an
 * owner's PropertyChanged only for a refresh of the values. Listen runs in the loop's input phase
 * and handles the keys. The panel is made when first shown and then only switched on and off until
 * Dispose.
 */
using System.ComponentModel;
using Velmora.Engine.Device;
using Velmora.Engine.Input;

namespace Velmora.Engine.Debugging;

/// <summary>The console on a canvas above everything else. F1 shows and hides it; while it is shown, the keys belong to it.</summary>
public sealed class DebugConsole : IConsole
{
    readonly List<ConsoleOption> options = [];
    readonly FrameRateDisplay frameRate = new();
    readonly IDisposable listening;
    ConsolePanel? panel;
    /// <summary>
    /// Whether a text field had the focus at the end of the last Listen. An Escape that ends the
    /// editing has already taken the focus away by now, so the present focus would wrongly let it
    /// close the console too.
    /// </summary>
    bool wasEditing;

    public DebugConsole() => listening = Platform.Loop.Add(Phase.Input, Listen);

    public IReadOnlyList<ConsoleOption> Options => options;

    public bool IsShown
    {
        get => panel is { IsRunning: true };
        set
        {
            if (value != IsShown)
                (panel ??= ConsolePanel.Create(this)).Object.ActiveSelf = value;
        }
    }

    public bool ShowsFrameRate { get => frameRate.IsShown; set => frameRate.IsShown = value; }

    public void Add(object owner)
    {
        options.AddRange(OptionReader.OptionsOf(owner));
        if (owner is INotifyPropertyChanged changing)
            changing.PropertyChanged += OnPropertyChanged;
        panel?.Rebuild();
    }

    public void Remove(object owner)
    {
        options.RemoveAll(option => option.Owner == owner);
        if (owner is INotifyPropertyChanged changing)
            changing.PropertyChanged -= OnPropertyChanged;
        panel?.Rebuild();
    }

    public void Add(ConsoleOption option)
    {
        options.Add(option);
        panel?.Rebuild();
    }

    public void Remove(ConsoleOption option)
    {
        options.Remove(option);
        panel?.Rebuild();
    }

    void OnPropertyChanged(object? sender, PropertyChangedEventArgs change) => panel?.Refresh();

    // The user interface has had the keys of this frame; the game comes after this.
    void Listen()
    {
        var input = Platform.Input;
        var wasShown = IsShown;
        if (input.WasPressed(Key.F1) || (wasShown && !wasEditing && input.WasPressed(Key.Escape)))
            IsShown = !wasShown;
        // Tests the state before the key: the press that closes the console is still taken from
        // the game.
        if (!wasShown)
            return;
        wasEditing = Platform.Ui.Focus.Current is UI.InputField;
        input.TakeKeys();
    }

    public void Dispose()
    {
        listening.Dispose();
        frameRate.IsShown = false;
        panel?.Object.DestroyNow();
        panel = null;
    }
}
