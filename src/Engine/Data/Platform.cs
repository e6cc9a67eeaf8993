/*
 * Holds the storage and network services that other code reaches through static properties. A
 * setter replaces the field directly, while a getter passes it through Ready, since the fields are
 * null until something is assigned.
 */
using Velmora.Engine.Data;

namespace Velmora.Engine;

public static partial class Platform
{
    static IKeyValueStore? store;
    static IFiles? files;
    static IFiles? cache;
    static IHttp? http;
    static IDatagram? datagram;

    public static IKeyValueStore Store { get => Ready(store); set => store = value; }

    /// <summary>What must last.</summary>
    public static IFiles Files { get => Ready(files); set => files = value; }

    /// <summary>What can be made again.</summary>
    public static IFiles Cache { get => Ready(cache); set => cache = value; }
    public static IHttp Http { get => Ready(http); set => http = value; }
    public static IDatagram Datagram { get => Ready(datagram); set => datagram = value; }
}
