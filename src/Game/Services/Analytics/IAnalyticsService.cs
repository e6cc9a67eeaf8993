using Drayline.Facebook;

namespace Velmora.Services.Analytics;

public interface IAnalyticsService : IService, IAnalyticsEventSender
{
    FacebookService FacebookService { get; }
}
