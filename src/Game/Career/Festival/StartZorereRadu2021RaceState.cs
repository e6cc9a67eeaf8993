namespace Drayline.Core.States;

public sealed class StartZorereRadu2021RaceState() : ComingState("StartZorereRadu2021RaceState");
