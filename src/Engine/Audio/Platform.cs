/*
 * Gives audio sources the shared AudioWorld, and through it the mixer.
 */
using Velmora.Engine.Audio;

namespace Velmora.Engine;

public static partial class Platform
{
    static AudioWorld? audio;

    public static AudioWorld Audio { get => Ready(audio); set => audio = value; }
}
