using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The seller offers to hurry a delivery. When it arrives meanwhile, it is taken at once.</summary>
public sealed class SpecialDeliveryState() : DraylineState("SpecialDeliveryState")
{
    IDisposable? arrivedSubscription;
    SpecialDeliveryWindow? window;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (DraylineBlackboard.SpecialDeliveryEvent is not { PurchasesHandler: { } handler } request
            || handler.Product.Delivery.Value is not { } delivery)
        {
            // It was taken a moment ago.
            Finish();
            return;
        }
        if (delivery.HasArrived)
        {
            HandleConfirmation(true);
            return;
        }
        window = Managers.Windows.GetWindow<SpecialDeliveryWindow>();
        window.SetTimerText(request.TimerPrefix, request.TimerPostfix);
        window.Inject(delivery, () => HandleConfirmation(true), () => HandleConfirmation(false));
        Managers.Windows.Show(window);
        arrivedSubscription = delivery.Arrived.Subscribe(_ => HandleConfirmation(true));
    }

    protected override void _OnExitInternal()
    {
        arrivedSubscription?.Dispose();
        arrivedSubscription = null;
        if (window is { IsShowing: true })
            Managers.Windows.Hide(window);
        window = null;
        DraylineBlackboard.SpecialDeliveryEvent = null;
        base._OnExitInternal();
    }

    void HandleConfirmation(bool isConfirmed)
    {
        if (!isConfirmed)
        {
            Finish();
            return;
        }
        arrivedSubscription?.Dispose();
        // Only after this state listens: on entry the claim would be lost.
        Platform.Loop.Post(static () => DraylineBlackboard.SpecialDeliveryEvent?.PurchasesHandler?.DeliverAsync().RunLogged());
    }
}
