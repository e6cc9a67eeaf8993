/*
 * Hands EndRaceState the name and the winning flag, and adds nothing of its own.
 */
namespace Drayline.Core.States;

public sealed class WinRaseState() : EndRaceState("WinRace", isWin: true);
