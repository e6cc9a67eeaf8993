/*
 * Gives the time as the last accepted device reading plus a correction. Watch takes a reading each
 * frame; when one jumps, it leaves the old reading in place and starts CheckJump, which calls
 * TimeCorrection. Success renews both reading and correction. Failure brings a pause and another
 * try, until after five failures the device's reading is accepted as it is. A login can set the
 * correction directly.
 */
namespace AWS;

/// <summary>
/// The clock of all signatures and expiries. It follows the device's clock, which the player may set: a jump is checked against
/// a time server, and until that has answered the clock stands.
/// </summary>
public static class SigningDateTime
{
    const int AttemptsBeforeGivingUp = 5;
    const int LockMilliseconds = 100;
    const int UsualFrameRate = 60;

    static readonly TimeSpan _jump = TimeSpan.FromSeconds(5);
    /// <summary>
    /// Covers the 100 ms wait for the lock and the 5 seconds that NTP waits for its answer.
    /// </summary>
    static readonly TimeSpan _correctionTime = TimeSpan.FromMilliseconds(5100);
    static readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(SigningDateTime));

    sealed class State
    {
        public readonly AsyncLock correcting = new();
        public readonly Value<TimeSpan> correction = new(TimeSpan.Zero);
        /// <summary>
        /// Pairwise yields nothing until the correction changes for the first time, so until then
        /// this holds a default pair.
        /// </summary>
        public readonly ReadOnlyReactiveProperty<(TimeSpan Previous, TimeSpan Current)> applied;
        public DateTime lastUtcNow = DeviceNow;
        public int attemptsFailed;
        public int skipFramesOnFailed;
        public bool isTimeCorrecting;

        public State()
        {
            applied = correction.Pairwise().ToReadOnlyReactiveProperty();
            // Before the timers of a frame, so that count-downs read the time of their tick.
            Platform.Loop.Add(Phase.BeforeUpdate, Watch);
        }

        void Watch()
        {
            // The reading must stand while a correction is measured, and no second check may
            // start.
            if (isTimeCorrecting)
                return;
            if (skipFramesOnFailed > 0)
            {
                skipFramesOnFailed--;
                return;
            }
            var now = DeviceNow;
            // Duration drops the sign, so jumps back count too. After 10:00:00 a reading of
            // 10:00:04 is accepted, while 09:59:50 starts a check. A pause of the frame loop of 5
            // seconds or more looks like a jump as well.
            if ((now - lastUtcNow).Duration() < _jump || !NTP.IsAvailable)
                lastUtcNow = now;
            else
                CheckJump().RunLogged();
        }

        async Task CheckJump()
        {
            using var source = new CancellationTokenSource();
            var (isInTime, isCorrected) = await TimeCorrection(source.Token, null)
                .WaitAsync(_correctionTime, Platform.Clock.RealTime).SuppressThrow();
            // WaitAsync ends only the waiting, so the request itself has to be cancelled.
            if (!isInTime)
                source.Cancel();
            // After fewer than five failures the old reading is kept. The next Watch that is not
            // skipped then sees the same jump and tries again.
            if ((isInTime && isCorrected) || attemptsFailed < AttemptsBeforeGivingUp)
                return;
            // Accepting the device's reading lets the clock run again, with the correction it had
            // before.
            lastUtcNow = DeviceNow;
            attemptsFailed = 0;
            _logger.LogWarning("NTP Server is unreachable, impossible to correct time");
        }
    }

    /// <summary>
    /// Creating the state registers Watch, so the device's clock is watched from the first use on.
    /// </summary>
    static readonly PerHost<State> _state = new(() => new State());

    static DateTime DeviceNow => Platform.Clock.Now.UtcDateTime;

    /// <summary>Changes once a frame at most.</summary>
    public static DateTime Get => _state.Value.lastUtcNow + _state.Value.correction.Value;

    public static ReadOnlyReactiveProperty<(TimeSpan Previous, TimeSpan Current)> AppliedTimeCorrection => _state.Value.applied;

    /// <param name="delta">The service's time minus the device's.</param>
    public static void SetTimeCorrectionOnLogin(TimeSpan delta) => _state.Value.correction.Value = delta;

    /// <summary>Measures the device's clock against the time server. Never throws; false when that did not succeed.</summary>
    public static async Task<bool> TimeCorrection(CancellationToken cancellationToken, ILogger? loggerForced)
    {
        if (!NTP.IsAvailable)
            return false;
        var logger = loggerForced ?? _logger;
        var state = _state.Value;
        AsyncLock? held = null;
        try
        {
            held = await state.correcting.LockAsync(LockMilliseconds, cancellationToken);
            state.isTimeCorrecting = true;
            var networkTime = await NTP.GetNetworkTime(cancellationToken);
            // Read straight after the answer, so that both times belong to the same moment. With
            // 12:00:10 from the network and 12:00:00 on the device the correction is 10 seconds,
            // and Get returns 12:00:10.
            state.lastUtcNow = DeviceNow;
            state.correction.Value = networkTime - state.lastUtcNow;
            state.attemptsFailed = 0;
            logger.Log($"AWS request signing time correction is {state.correction.Value}");
            return true;
        }
        catch (Exception e)
        {
            // Without the lock nothing was measured, so no failure is counted. The flag below is
            // left alone too, since it belongs to the call that holds the lock.
            if (held != null)
            {
                state.attemptsFailed++;
                // About a second's worth of frames at the target rate, or 60 where that rate is
                // not positive.
                state.skipFramesOnFailed = Platform.Clock.TargetFrameRate is > 0 and var rate ? rate : UsualFrameRate;
            }
            logger.LogError("SigningDateTime.TimeCorrection: " + e.Message);
            return false;
        }
        finally
        {
            if (held != null)
            {
                state.isTimeCorrecting = false;
                held.Dispose();
            }
        }
    }
}
