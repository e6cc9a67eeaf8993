/*
 * The generic component list with stage panels as its cells.
 */
namespace Drayline.UI;

public sealed class UIUpgradeTypesStagesScrollView : UIUpgradeTypesScrollView<UIUpgradeTypeStagesScrollViewCell>;
