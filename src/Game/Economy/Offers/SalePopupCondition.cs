/*
 * Gives the sale a condition type of its own, with the behaviour of ComingCondition unchanged.
 */
namespace Drayline.Core.States;

public sealed class SalePopupCondition : ComingCondition;
