using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>Something built from the configuration documents: made first, filled by them afterwards.</summary>
public interface IModel
{
    void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig);
}
