namespace Velmora.Engine.Scenes;

/// <summary>A component with much to read, such as a track. Its scene wakes only after this has ended; frames go on meanwhile.</summary>
public interface ILoaded
{
    Task Load(IProgress<float> progress);
}
