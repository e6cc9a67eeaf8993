using Velmora.Engine.Input;

namespace Velmora.Engine.Hosts;

/// <summary>What the game runs on: a window, or nothing but a clock that a test turns.</summary>
public interface IHost : IDisposable
{
    Loop Loop { get; }
    InputState Input { get; }
}
