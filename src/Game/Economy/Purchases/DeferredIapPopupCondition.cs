/*
 * Holds once the tutorial is finished and the store service has deferred purchases or failures
 * waiting; without the service it is false.
 */
using Velmora.Engine.States;
using Velmora.Services.Store;

namespace Drayline.Core.States;

public sealed class DeferredIapPopupCondition : ConditionTask
{
    protected override bool OnCheck() =>
        Managers.Tutorial.IsFinished.CurrentValue
        && Services.ServiceContainer.TryResolve<IStoreService>() is { DeferredInApps.Count: > 0 } or { DeferredFailedInApps.Count: > 0 };
}
