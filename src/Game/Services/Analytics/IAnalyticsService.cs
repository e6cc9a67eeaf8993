/*
 * Joins events and purchases in one service and gives access to FacebookService.
 */
using Drayline.Facebook;

namespace Velmora.Services.Analytics;

public interface IAnalyticsService : IService, IAnalyticsPurchaseSender, IAnalyticsEventSender
{
    FacebookService FacebookService { get; }
}
