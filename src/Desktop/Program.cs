using Velmora.Engine;
using Velmora.Engine.Hosts;

Log.Written += (level, text) => (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(text);

try
{
    using var host = new WindowHost(new HostOptions());
    return host.Run(() => { });
}
catch (NoWindowException noWindow)
{
    Console.Error.WriteLine(noWindow.Message);
    return 1;
}
