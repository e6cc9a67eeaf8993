namespace Drayline.Config;

/// <summary>The kinds of races.</summary>
public enum LevelTypeEnum
{
    NotSet,
    Career,
    Ladder,
    DailyBattle,
    Series,
    TutorialInitial,
    Tournament,
    ZorereRadu,
}
