/*
 * Hands its name to ComingPopupState, from which its behaviour comes.
 */
namespace Drayline.Core.States;

public sealed class SalePopupState() : ComingPopupState("SalePopupState");
