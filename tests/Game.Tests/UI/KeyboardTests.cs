using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class KeyboardTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();
    readonly List<string> clicks = [];

    public void Dispose() => stage.Dispose();

    void Show(string elements)
    {
        foreach (var button in stage.Build($"<Row>{elements}</Row>").GetAllBelow<Button>())
            button.Clicked += () => clicks.Add(button.Text);
        stage.Game.Frame();
    }

    [Theory]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Return", "Yes")]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Left Left Return", "No")]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Tab Return", "No")]
    [InlineData("""<Button text="Yes" style="main" interactable="false"/>""", "Return", "")]
    [InlineData("""<Button text="One" style="main"/><Button text="Two" style="main"/>""", "Return", "")]
    [InlineData("""<Button text="Yes" style="main" with="PressedByKey" key="Return"/>""", "Return", "Yes")]
    [InlineData("""<Button text="Pause"/><Button text="Gear" with="PressedByKey" key="Up"/>""", "Up Return", "Gear")]
    public void KeysPressWhatThePlayerMeans(string elements, string keys, string pressed)
    {
        Show(elements);

        foreach (var key in keys.Split(' '))
            stage.Game.Key(Enum.Parse<Key>(key));

        Assert.Equal(pressed, string.Join(' ', clicks));
    }

    [Fact]
    public void AButtonBelowACoverHearsNoKey()
    {
        Show("""<Button text="Buy"/>""");
        stage.Game.Key(Key.Tab);
        stage.Build("<Backdrop/>");
        stage.Game.Frame();

        stage.Game.Key(Key.Return);

        Assert.Empty(clicks);
    }
}
