using System.Numerics;
using Drayline.Config;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.Core;

/// <summary>On which side of its target a character speaks.</summary>
[Flags]
public enum MessageAlign
{
    None = 0,
    TopLeft = 1,
    Top = 2,
    TopRight = 4,
    Left = 8,
    Center = 16,
    Right = 32,
    BottomLeft = 64,
    Bottom = 128,
    BottomRight = 256,

    AnyTop = TopLeft | Top | TopRight,
    AnyBottom = BottomLeft | Bottom | BottomRight,
    AnyLeft = TopLeft | Left | BottomLeft,
    AnyRight = TopRight | Right | BottomRight,
}

/// <summary>What the tutorial shows over the screen, and until when.</summary>
public sealed record TutorialHint
{
    /// <summary>Stays bright, and is the only thing that can be touched.</summary>
    public RectTransform? Target { get; init; }

    /// <summary>A second bright place.</summary>
    public RectTransform? SecondFadeTarget { get; init; }

    /// <summary>The hint stays while this is true; without it and without taps, for two seconds.</summary>
    public Func<bool>? ShowWhilePredicate { get; init; }

    /// <summary>A tap anywhere ends the hint.</summary>
    public bool NeedListenTaps { get; init; }

    public Message? Message { get; init; }

    /// <summary>For a message that is only a text.</summary>
    public string? MessageTerm { get; init; }

    public Characters.Type CharacterType { get; init; } = Characters.Type.Chet;
    public MessageAlign MessageAlign { get; init; } = MessageAlign.TopLeft;

    /// <summary>The character speaks beside the target instead of over it.</summary>
    public bool IsBeyondTargetX { get; init; } = true;

    public bool IsBeyondTargetY { get; init; }

    /// <summary>The character looks the other way.</summary>
    public bool IsTextInverted { get; init; }

    /// <summary>Without a word of it, buttons darken the screen and other hints do not.</summary>
    public bool? IsFadeActive { get; init; }

    public float FadeAmount { get; init; } = 0.8f;
    public bool IsHandActive { get; init; } = true;
    public RectTransform? HandTarget { get; init; }
    public RectTransform? ArrowTarget { get; init; }

    /// <summary>Where the arrow's head stands, in parts of its target.</summary>
    public Vector2? ArrowOffset { get; init; }

    public bool PauseRace { get; init; }

    /// <summary>Not even the target feels the tap that ends the hint: it is only explained.</summary>
    public bool BlockRayCast { get; init; }

    /// <summary>What Return does while the hint is shown.</summary>
    public Action? OnConfirmKey { get; init; }

    /// <summary>What Escape does, unless the way back is what the hint is about.</summary>
    public Action? OnBackKey { get; init; }

    public Action? AfterShowTutorialWindow { get; init; }

    /// <summary>Hears whether the hint was broken off.</summary>
    public Action<bool>? AfterFinishCallback { get; init; }
}
