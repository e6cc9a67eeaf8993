using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>
/// What is drawn below the letters, in canvas units. The distance field reaches about a fifth of the text's size, so wider
/// effects end there.
/// </summary>
/// <param name="Width">How far it reaches beyond the letters.</param>
/// <param name="Softness">Of that, how much fades out.</param>
/// <param name="Down">How much lower it lies.</param>
public readonly record struct TextEffect(Colour Colour, float Width, float Softness = 0, float Down = 0)
{
    /// <summary>Lifts a text from a picture.</summary>
    public static readonly TextEffect Shadow = new(Colour.Black.WithAlpha(0.75f), 5, 7, 2);

    public static TextEffect Outline(Colour colour, float width) => new(colour, width);
    public static TextEffect Glow(Colour colour, float width) => new(colour.WithAlpha(colour.A * 0.38f), width, width);
}
