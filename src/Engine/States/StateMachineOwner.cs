using Velmora.Engine.Scenes;

namespace Velmora.Engine.States;

/// <summary>Runs a state machine while its object is active, and keeps the variables that its conditions and states share.</summary>
public class StateMachineOwner : Component
{
    readonly Dictionary<string, object?> variables = [];

    public StateMachine? Machine { get; set; }

    /// <summary>Off: the machine waits for <see cref="StartMachine"/>.</summary>
    public bool StartsByItself { get; set; } = true;

    /// <summary>Tells the name of a variable that was written.</summary>
    public event Action<string>? VariableChanged;

    public void Set<T>(string name, T value)
    {
        variables[name] = value;
        VariableChanged?.Invoke(name);
    }

    /// <summary>The variable's value, or the type's empty value while nobody has written one of this type.</summary>
    public T? Get<T>(string name) => variables.GetValueOrDefault(name) is T value ? value : default;

    public void StartMachine() => Machine?.Start();

    protected internal override void OnEnable()
    {
        if (Machine is { IsPaused: true })
            Machine.Start();
    }

    protected internal override void OnStart()
    {
        if (StartsByItself)
            StartMachine();
    }

    protected internal override void OnUpdate() => Machine?.Update();
    protected internal override void OnDisable() => Machine?.Pause();
    protected internal override void OnDestroy() => Machine?.Stop();
}
