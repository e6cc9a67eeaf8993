using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Drayline.Customization;

namespace Drayline.Visuals;

/// <summary>A text for exactly what a truck shows now, paid for or not. It is the same in every run and fit for the name of a file.</summary>
static class LookKey
{
    const int DigestLength = 12;

    public static string Of(ICustomizationModel look)
    {
        var key = new StringBuilder().Append(look.PaintModel.CurrentPaint.CurrentValue);
        foreach (var (part, variant) in look.PartsModel.VisualParts)
            key.Append(CultureInfo.InvariantCulture, $"_{part}{variant}");
        var decals = look.DecalsModel.CurrentDecalLayers;
        return key.Append('_').Append(decals.Count == 0 ? "0" : Digest(decals)).ToString();
    }

    /// <summary>Their order counts, their ids do not: those change from run to run.</summary>
    static string Digest(IEnumerable<DecalData> decals)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var decal in decals)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{decal.DecalTextureId}/{decal.Mirrored}/{decal.LayerMask}/"));
            hash.AppendData(MemoryMarshal.AsBytes(DecalsModel.ToNumbers(decal.Transform).AsSpan()));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset(), 0, DigestLength);
    }
}
