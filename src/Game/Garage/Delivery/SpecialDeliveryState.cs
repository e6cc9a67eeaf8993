/*
 * Offers to hurry the delivery whose request lies on the blackboard. Entry finishes at once if
 * there is nothing to deliver, skips the window if it has arrived, and otherwise shows the offer
 * and listens for the arrival. A refusal finishes the state; a confirmation posts DeliverAsync,
 * and DeliveryGraph moves on when a claim event comes.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The seller offers to hurry a delivery. When it arrives meanwhile, it is taken at once.</summary>
public sealed class SpecialDeliveryState() : DraylineState("SpecialDeliveryState")
{
    IDisposable? _arrivedSubscription;
    SpecialDeliveryWindow? _window;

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
        _window = Managers.Windows.GetWindow<SpecialDeliveryWindow>();
        _window.SetTimerText(request.TimerPrefix, request.TimerPostfix);
        _window.Inject(delivery, () => HandleConfirmation(true), () => HandleConfirmation(false));
        Managers.Windows.Show(_window);
        _arrivedSubscription = delivery.Arrived.Subscribe(_ => HandleConfirmation(true));
    }

    protected override void _OnExitInternal()
    {
        _arrivedSubscription?.Dispose();
        _arrivedSubscription = null;
        if (_window is { IsShowing: true })
            Managers.Windows.Hide(_window);
        _window = null;
        // The posted call reads the request from here when it runs, so after an exit it finds null
        // and does nothing.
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
        // Once confirmed, a later arrival must not start a second delivery.
        _arrivedSubscription?.Dispose();
        // Only after this state listens: on entry the claim would be lost.
        Platform.Loop.Post(static () => DraylineBlackboard.SpecialDeliveryEvent?.PurchasesHandler?.DeliverAsync().RunLogged());
    }
}
