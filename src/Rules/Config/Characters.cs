using System.Numerics;

namespace Drayline.Config;

/// <summary>The people who speak to the player: texts of their names and jobs, pictures, colours of their balloons.</summary>
public static class Characters
{
    public enum Type
    {
        Chet,
        Durir,
        Seller,
    }

    public static IReadOnlyDictionary<Type, string> Names { get; } = new Dictionary<Type, string>
    {
        [Type.Chet] = "Windows/Character/Name",
        [Type.Durir] = "Windows/Character/GirlName",
        [Type.Seller] = "Windows/Character/SellerName",
    };

    public static IReadOnlyDictionary<Type, string> Positions { get; } = new Dictionary<Type, string>
    {
        [Type.Chet] = "Windows/Character/Position",
        [Type.Durir] = "Windows/Character/GirlPosition",
        [Type.Seller] = "Windows/Character/SellerPosition",
    };

    /// <summary>End of the portrait's name, after "Sprites/Characters/Owner".</summary>
    public static IReadOnlyDictionary<Type, string> SpriteName { get; } = new Dictionary<Type, string>
    {
        [Type.Chet] = "Chet",
        [Type.Durir] = "Girl",
        [Type.Seller] = "Seller",
    };

    /// <summary>Red, green, blue and alpha from 0 to 1.</summary>
    public static Vector4 GetOwnerBallonColor(Type character) => character switch
    {
        Type.Chet => new(0.30f, 0.44f, 0.67f, 1),
        Type.Durir => new(0.32f, 0.54f, 0.24f, 1),
        Type.Seller => new(0.50f, 0.50f, 0.50f, 1),
        _ => new(0, 0, 0, 1),
    };

    /// <summary>For race officials, who belong to no tier.</summary>
    public static Vector4 GetRefereeColor() => new(0.21f, 0.11f, 0.46f, 1);
}
