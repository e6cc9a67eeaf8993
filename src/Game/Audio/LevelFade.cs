namespace Drayline.Core;

/// <summary>The way of a level from one value to another. A new one takes the place of the one under way.</summary>
sealed class LevelFade
{
    TaskCompletionSource<bool>? _ending;
    float _from;
    float _to;
    float _duration;
    float _time;

    public bool IsRunning => _ending is not null;

    /// <param name="duration">Seconds.</param>
    /// <returns>Whether it came to its end before it was replaced.</returns>
    public Task<bool> Start(float from, float to, float duration)
    {
        End();
        if (duration <= 0)
            return Task.FromResult(true);
        (_from, _to, _duration, _time) = (from, to, duration, 0);
        _ending = new TaskCompletionSource<bool>();
        return _ending.Task;
    }

    public float Step(float deltaTime)
    {
        _time += deltaTime;
        var value = float.Lerp(_from, _to, Math.Clamp(_time / _duration, 0, 1));
        if (_time >= _duration)
            Finish(hasArrived: true);
        return value;
    }

    public void End() => Finish(hasArrived: false);

    void Finish(bool hasArrived)
    {
        var ending = _ending;
        _ending = null;
        ending?.TrySetResult(hasArrived);
    }
}
