/*
 * Opens the free chest and the one for a watched video through backend requests, and turns each
 * outcome into a status with optional contents. Both opening methods only choose values for Open,
 * which checks the countdown, sends the request and hands it to ContentsOf. The loyalty truck
 * chest goes to ContentsOf directly, with no countdown check here. The countdowns are read from
 * the player model and not changed.
 */
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.Core;

public sealed class ChestsManager(IPlayerModelService playerModelService) : IChestsManager
{
    readonly ILogger _logger = LoggingService.GetLogger<ChestsManager>();

    /// <summary>
    /// Counted in whole seconds: 1 still refuses, 0 or less allows.
    /// </summary>
    public bool CanOpenFreeChest => playerModelService.SecondsToNextFreeChest.CurrentValue < 1;

    /// <summary>Also while the free chest is due: it may have become so during the video that was watched for this one.</summary>
    public bool CanOpenAdChest =>
        playerModelService.SecondsToNextAdChest.CurrentValue < 1 && !ConfigManager.AdditionalConfig.ABTests.AdChestDisable;

    /// <summary>
    /// Whether it is due is evaluated once, at the call, while the backend method is passed on
    /// uncalled, so a refused chest sends no request.
    /// </summary>
    public Task<(StoreManagerStatus Status, ChestContains? Contains)> OpenFreeChest() =>
        Open("Free", CanOpenFreeChest, Backend.ChestFreeOpen, "Can not Free open chest. Time not come");

    public Task<(StoreManagerStatus Status, ChestContains? Contains)> OpenAdChest() =>
        Open("Ad", CanOpenAdChest, Backend.ChestAdOpen, "Can not Ad open chest. Time not come or Ad Chest is Disable");

    public static Task<(StoreManagerStatus Status, ChestContains? Contains)> GetLoyaltyTruckChest(bool isGold, int chestsOpened) =>
        ContentsOf(Backend.GetTruckChestLoyaltyReward(isGold, chestsOpened));

    /// <summary>A request that ends without contents has failed, whoever has told the player why.</summary>
    public static async Task<(StoreManagerStatus Status, ChestContains? Contains)> ContentsOf(Task<ProfileAndChestContainsResponse?> request) =>
        (await request.SuppressThrow()).Value?.Contains is { } contents ? (StoreManagerStatus.Successful, contents) : (StoreManagerStatus.Fail, null);

    async Task<(StoreManagerStatus Status, ChestContains? Contains)> Open(
        string kind, bool isDue, Func<Task<ProfileAndChestContainsResponse?>> request, string whyNot)
    {
        _logger.Log("Opening {0} chest", kind);
        if (!isDue)
        {
            _logger.Log(whyNot);
            return (StoreManagerStatus.Fail, null);
        }
        // A request that fails while awaited comes back as Fail with null contents, so the line
        // below still logs the outcome.
        var result = await ContentsOf(request());
        _logger.Log("{0} chest opened with status: {1}", kind, result.Status == StoreManagerStatus.Successful);
        return result;
    }
}
