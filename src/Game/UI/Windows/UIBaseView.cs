using System.Runtime.CompilerServices;

namespace Drayline.UI;

/// <summary>A view that can be told things before it is awake: of each line of code that calls, the last word counts.</summary>
public abstract class UIBaseView : Component
{
    readonly OrderedDictionary<(string File, int Line), Action?> _actionDictionary = [];
    bool _wasAwake;

    /// <summary>Nothing in the game uses it today.</summary>
    protected void InvokeAction(Action? action, [CallerFilePath] string callerFilePath = "", [CallerLineNumber] int callerLineNumber = 0)
    {
        if (_wasAwake)
            action?.Invoke();
        else
            _actionDictionary[(callerFilePath, callerLineNumber)] = action;
    }

    protected override void OnWake()
    {
        foreach (var action in _actionDictionary.Values.ToArray())
            action?.Invoke();
        _wasAwake = true;
        _actionDictionary.Clear();
    }
}
