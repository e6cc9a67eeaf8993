using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>Never true as long as what it asks for is not part of the game.</summary>
public abstract class ComingCondition : ConditionTask;
