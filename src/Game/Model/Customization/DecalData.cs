using System.Numerics;

namespace Drayline.Customization;

/// <summary>One decal on a truck.</summary>
/// <param name="Id">Tells the layers of one truck apart while the game runs; never stored.</param>
/// <param name="Transform">
/// The box through which the decal is projected, in the truck's space. Its sixteen numbers travel in the order of the fields.
/// </param>
/// <param name="Mirrored">The other side of the truck has the decal, too.</param>
/// <param name="LayerMask">What takes the decal: 1 the body, 2 the windows.</param>
public readonly record struct DecalData(int Id, string? DecalTextureId, Matrix4x4 Transform, bool Mirrored, int LayerMask)
{
    /// <summary>Nothing in the game uses it today.</summary>
    public static IEqualityComparer<DecalData> DecalDataComparer { get; } = EqualityComparer<DecalData>.Default;

    /// <summary>The same on every computer and in every run, because names of preview pictures are made of it.</summary>
    public override int GetHashCode()
    {
        unchecked
        {
            var hash = Id;
            hash = hash * 397 ^ Hash(DecalTextureId);
            hash = hash * 397 ^ Hash(Transform);
            hash = hash * 397 ^ (Mirrored ? 1 : 0);
            return hash * 397 ^ LayerMask;
        }
    }

    static int Hash(string? text)
    {
        if (text is null)
            return 0;
        unchecked
        {
            int even = 5381, odd = 5381;
            for (var i = 0; i < text.Length && text[i] != 0; i++)
            {
                if (i % 2 == 0)
                    even = even * 33 ^ text[i];
                else
                    odd = odd * 33 ^ text[i];
            }
            return even + odd * 1566083941;
        }
    }

    static int Hash(in Matrix4x4 m) => Mix(
        Mix(Hash(m.M11), Hash(m.M12), Hash(m.M13), Hash(m.M14)),
        Mix(Hash(m.M21), Hash(m.M22), Hash(m.M23), Hash(m.M24)),
        Mix(Hash(m.M31), Hash(m.M32), Hash(m.M33), Hash(m.M34)),
        Mix(Hash(m.M41), Hash(m.M42), Hash(m.M43), Hash(m.M44)));

    static int Mix(int x, int y, int z, int w) => x ^ y << 2 ^ z >> 2 ^ w >> 1;

    static int Hash(float number) => number == 0 ? 0 : BitConverter.SingleToInt32Bits(number);
}

public sealed class DecalDataReactiveProperty(DecalData value = default) : Value<DecalData>(value);

/// <summary>Nothing in the game uses it today.</summary>
public sealed class Matrix4x4ReactiveProperty(Matrix4x4 value = default) : Value<Matrix4x4>(value);
