/*
 * The generic component list with buttons as its cells.
 */
namespace Drayline.UI;

public sealed class UIUpgradeTypesButtonsScrollView : UIUpgradeTypesScrollView<UIUpgradeTypeButtonClickableScrollViewCell>;
