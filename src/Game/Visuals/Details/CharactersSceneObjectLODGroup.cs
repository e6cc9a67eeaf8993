namespace Drayline.Visuals;

/// <summary>People that are objects of their own. Those beside the tracks belong to the place, which follows the same switch.</summary>
public sealed class CharactersSceneObjectLODGroup : AbstractSceneObjectLODGroup<CharactersSceneObjectLODGroup>;
