/*
 * Holds the parameter names that texts expect, nested by the path of the term, so
 * Windows.Upgrades.ImportParts.Rarity goes with the term Windows/Upgrades/ImportParts.
 */
namespace Drayline.Core;

/// <summary>The names of the parameters in texts, beside the terms that use them.</summary>
public static class LocalizationTermParams
{
    /// <summary>
    /// The parameter is called Reward; RewardValue is the name of a term in LocalizationTerms.
    /// </summary>
    public const string RewardValue = "Reward";

    public static class Collectible
    {
        public static class Item
        {
            public const string Rarity = "Rarity";
            public const string Component = "Component";
        }
    }

    /// <summary>
    /// Classes are nested here, while LocalizationTerms joins the same steps with underscores.
    /// </summary>
    public static class Notifications
    {
        public static class AvailableUpgrade
        {
            public const string Component = "Component";
        }
    }

    public static class Tiers
    {
        public static class Abbreviation
        {
            public const string TierLabel = "TierLabel";
        }
    }

    public static class Windows
    {
        public static class ChangeName
        {
            public const string Price = "Price";
        }

        public static class ProgressToNewRank
        {
            /// <summary>
            /// The text knows this parameter as Rank, not RankValue.
            /// </summary>
            public const string RankValue = "Rank";
        }

        public static class StartSeriesRace
        {
            public static class LockedElementView
            {
                public const string RacerName = "RacerName";
            }
        }

        public static class Upgrades
        {
            public static class ImportParts
            {
                /// <summary>
                /// Equals Collectible.Item.Rarity in value, but each path keeps its own constant.
                /// </summary>
                public const string Rarity = "Rarity";
                public const string Component = "Component";
            }

            public static class UpgradeToStage
            {
                public const string Level = "Level";
            }
        }
    }
}
