namespace Drayline.UI.Transitions;

/// <summary>The ways in which windows come and go. They keep no state, so every window shares them.</summary>
public static class WindowTransitions
{
    /// <summary>Plays the window's animations; the player waits for them.</summary>
    public static WindowAnimationsTransition Basic { get; } = new(useBlocker: true);

    public static CompositeTransition InstantFadeWithoutBlock { get; } =
        new(useBlocker: false, new FadeRestoreComponent(1), new AnimationWindowTransition());

    /// <summary>There, and in the way of the pointer, but not seen.</summary>
    public static CompositeTransition InstantNoFadeWithoutBlock { get; } =
        new(useBlocker: false, new FadeRestoreComponent(0), new AnimationWindowTransition());

    public static CompositeTransition Fade { get; } =
        new(useBlocker: true, new FadeComponent(DefaultUIConstants.FadeDurationMs));

    public static CompositeTransition FadeWithoutBlock { get; } =
        new(useBlocker: false, new FadeComponent(DefaultUIConstants.FadeDurationMs));

    public static CompositeTransition ServerWaitingWithoutFade => InstantFadeWithoutBlock;

    public static CompositeTransition ServerWaitingWithFade { get; } =
        new(useBlocker: false, new FadeComponent(DefaultUIConstants.ServerWaitingFadeDurationMs));
}

/// <summary>The same to await.</summary>
public static class WindowTransitionsAsync
{
    public static WindowAnimationsTransition Basic => WindowTransitions.Basic;
    public static CompositeTransition BasicWithoutBlock => WindowTransitions.InstantFadeWithoutBlock;

    public static FadeWindowTransitionAsync Fade { get; } = new(DefaultUIConstants.FadeDurationMs, useBlocker: true);
    public static FadeWindowTransitionAsync FadeWithoutBlock { get; } = new(DefaultUIConstants.FadeDurationMs);

    public static FadeWindowTransitionAsync TutorialFadeWithoutBlock { get; } =
        new(DefaultUIConstants.FadeDurationMs, DefaultUIConstants.FadeDurationMs / 2, useBlocker: false);
}
