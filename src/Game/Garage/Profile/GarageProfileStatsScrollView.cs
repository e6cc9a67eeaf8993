namespace Drayline.UI;

/// <summary>The player's statistics without what only the support asks for.</summary>
public sealed class GarageProfileStatsScrollView : BaseLocalProfileStatsScrollView;
