namespace Drayline.UI;

/// <summary>The player's statistics without what only the support asks for. Nothing in the game uses it today.</summary>
public sealed class GarageProfileStatsScrollView : BaseLocalProfileStatsScrollView;
