/*
 * Keeps the shared localization, which is read through Ready and replaced by assignment.
 */
using Velmora.Engine.Texts;

namespace Velmora.Engine;

public static partial class Platform
{
    static ILocalization? texts;

    public static ILocalization Texts { get => Ready(texts); set => texts = value; }
}
