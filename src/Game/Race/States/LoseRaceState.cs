/*
 * Passes isWin false to the base, which does the whole work.
 */
namespace Drayline.Core.States;

public sealed class LoseRaceState() : EndRaceState("LoseRace", isWin: false);
