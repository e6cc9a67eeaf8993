namespace Drayline.Events;

/// <summary>Marks a class that travels through the event bus. It needs a constructor without parameters.</summary>
public interface IEvent;

public interface IValueEvent<out T> : IEvent
{
    T Value { get; }
}

public interface IIntValueEvent : IValueEvent<int>;
public interface IFloatValueEvent : IValueEvent<float>;

public abstract class AbstractEvent : IEvent;

public abstract class AbstractValueEvent<T>(T value) : AbstractEvent, IValueEvent<T> where T : IComparable
{
    public T Value { get; } = value;
}

/// <summary>Nothing in the game uses it today.</summary>
public sealed class IntValueEvent(int value) : AbstractValueEvent<int>(value), IIntValueEvent;
public sealed class FloatValueEvent(float value) : AbstractValueEvent<float>(value), IFloatValueEvent;
