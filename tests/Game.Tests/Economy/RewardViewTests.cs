/*
 * Builds single views from the game's window templates and checks how they lay out and label
 * rewards. The constructor loads the language table and prepares a canvas; Build puts a template
 * on it and returns the wanted component, which the test then fills and measures.
 */
using Drayline.Config;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models.FestivalEvent;
using Drayline.Rewards;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Scenes;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.Economy;

public sealed class RewardViewTests : IDisposable
{
    readonly PlayerStage stage = new();
    readonly SceneObject canvas = new("canvas", transform: new RectTransform());

    public RewardViewTests()
    {
        Platform.Texts.SetTables(new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"))));
        canvas.Add<Canvas>();
    }

    public void Dispose() => stage.Dispose();

    T Build<T>(string template) where T : Component
    {
        // The template is switched on by hand, and the component is looked for among inactive
        // children too, as it may sit in a part that is still hidden.
        var made = Platform.Templates.Create(template, canvas.Transform);
        made.ActiveSelf = true;
        return made.GetBelow<T>(alsoInactive: true)!;
    }

    [Fact]
    public void RewardsStandInTheMiddleWhileTheyFitAndScrollFromTheLeftWhenTheyDoNot()
    {
        var list = Build<UICollectiblesScrollView>("windows/RouletteChallengesWindow");
        // The second value is the gap between the left edges of content and view: 82 for one
        // reward, 0 for two, which just fit, and 0 with scrolling for four. The last case repeats
        // the first on the same list, so centring must return after scrolling.
        foreach (var (count, left, scrolls) in new[] { (1, 82f, false), (2, 0f, false), (4, 0f, true), (1, 82f, false) })
        {
            list.Inject(Enumerable.Repeat(new CollectibleGold(5), count));
            stage.Host.Frame(2);
            var view = (RectTransform)list.Transform;
            Assert.Equal((left, scrolls), (MathF.Round(list.Content.RectIn(view).Min.X - view.Rect.Min.X), list.ScrollRect.Enabled));
        }
    }

    [Fact]
    public void APrizeOfTheFestivalWithPartsTellsOnlyHowMany()
    {
        var view = Build<UIReward>("parts/StartRacePanel");
        (Collectible[] Reward, string[] Texts)[] cases =
        [
            ([new CollectibleItem(CarItemRarityEnum.Rare, 1), new CollectibleItem(CarItemRarityEnum.Epic, 1)], ["x2", "Parts"]),
            ([new CollectibleGold(40)], [TextMeshStyles.GoldStyle(40)]),
        ];
        foreach (var (reward, texts) in cases)
        {
            // Two parts of different rarity, one each, are summed up as x2. The same view then
            // takes the gold, so a label left over from the parts would fail the comparison.
            view.SetReward(new GuaranteedPrize(reward, 3, R3.Observable.Return(0), 0));
            Assert.Equal(texts, view.Object.GetAllBelow<Text>().Select(static label => label.Text));
        }
    }
}
