using Drayline.Config;
using Drayline.Server;

namespace Drayline.MVVM.Models;

/// <summary>What other players show of themselves, by their ids.</summary>
public sealed class PlayerInfoModel : IModel
{
    public ReactiveMap<string, PlayerInfo> PlayerInfoDictionary { get; } = new();

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }
}
