namespace Drayline.Debugging;

/// <summary>A switch for all objects of one tag. It switches on only what it has switched off. Nothing in the game uses it today.</summary>
public sealed class SceneObjectVisibleProperty(string tag)
{
    SceneObject[]? _hidden;

    public bool Value
    {
        get => _hidden is null;
        set
        {
            if (value == Value)
                return;
            var objects = _hidden ?? [.. Platform.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(Tagged)];
            foreach (var tagged in objects.Where(static tagged => tagged.Alive()))
                tagged.ActiveSelf = value;
            _hidden = value ? null : objects;
        }
    }

    IEnumerable<SceneObject> Tagged(SceneObject at) =>
        !at.ActiveSelf ? [] : at.Tag == tag ? [at] : at.Transform.Children.SelectMany(child => Tagged(child.Object));
}
