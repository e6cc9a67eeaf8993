"""What the band of the menu's music plays again and again: riffs, chords, basses, grooves."""

# ---- the riff: two bars, with three answers ---------------------------------------------------------
CALL = "E2+! - - x  G2+ - A2+ -  x x E2' D2  E2+ - - x"
ANSWERS = [
    "E2+! - - x  G2+ - A2+ -  Bb2 A2 G2 -  E2/1 - D2' D2'",
    "E2+! - - x  G2+ - A2+ -  B2+ - A2+ -  G2+ - - x",
    "E2+! - - x  D2+ - - x  A2+ - - -  G2 - E2 -",
    "E2+! - - -  . . E3 D3  B2 - A2 G2  Bb2 A2 G2 E2",
]
LOW_CALL = "E2! - - .  G2 - A2 -  . . E2 D2  E2 - - ."
LOW_ANSWERS = [
    "E2! - - .  G2 - A2 -  Bb2 A2 G2 -  E2 - D2 D2",
    "E2! - - .  G2 - A2 -  B2 - A2 -  G2 - - .",
    "E2! - - .  D2 - - .  A2 - - -  G2 - E2 -",
    "E2! - - -  . . E2 D2  B2 - A2 G2  Bb2 A2 G2 E2",
]

# ---- the verse: light chops over a walking bass; root of each bar ------------------------------------
VERSE = "E E E E  A A E E  A A E E  B A E B".split()
CHOPS = {
    "E": ["E3+ . x .  x . E3+ .  . x D3+ -  E3+ . x .", "x . E3+ .  . x E3+ -  . . G3+ -  E3+ . x x"],
    "A": ["A2+ . x .  x . A2+ .  . x G2+ -  A2+ . x .", "x . A2+ .  . x A2+ -  . . D3+ -  A2+ . x x"],
    "B": ["B2+ . x .  x . B2+ .  . x A2+ -  B2+ . x .", "B2+ . x .  B2+ - - -  . . D3+ -  B2+ . x x"],
}
WALKS = {
    "E": ["E2! - - .  E2 - G2 -  A2 - - .  G2 - D2 -", "E2! - - E2  . . B2 -  D3 - B2 -  A2 - G2 -",
          "E2! - - .  . . E2 D2  E2 - G2 -  A2 - Bb2 -"],
    "A": ["A2! - - .  A2 - C3 -  D3 - - .  C3 - G2 -", "A2! - - A2  . . E2 -  G2 - A2 -  C3 - C#3 -"],
    "B": ["B2! - - .  B2 - D3 -  E3 - D3 -  B2 - F#2 -", "B2! - - B2  . . A2 -  B2 - D3 -  B2 - A2 -"],
}

# ---- the refrain: big open chords ---------------------------------------------------------------------
REFRAIN = "E G A E  E G A CD  E G A E  C D E E".split()
OPEN = {
    "E": "E2+! - - -  - - E2+ -  - - E2+ -  D2+ - - x", "G": "G2+! - - -  - - G2+ -  - - G2+ -  A2+ - - x",
    "A": "A2+! - - -  - - A2+ -  - - G2+ -  A2+ - - x", "C": "C3+! - - -  - - C3+ -  - - C3+ -  B2+ - - x",
    "D": "D3+! - - -  - - D3+ -  - - D3+ -  D2+ - - x", "CD": "C3+! - - -  - - C3+ -  D3+! - - -  - - D3+ -",
}
ROOTS = {
    "E": "E2! - - -  . . E2 -  . . E2 -  D2 - - .", "G": "G2! - - -  . . G2 -  . . G2 -  A2 - B2 -",
    "A": "A2! - - -  . . A2 -  . . G2 -  A2 - - .", "C": "C3! - - -  . . C3 -  . . G2 -  C3 - B2 -",
         "CD": "C3! - - -  . . C3 -  D3! - - -  . . D3 -",
    "D": "D3! - - -  . . D3 -  A2 - B2 -  D3 - D2 -",
}

# ---- drums -----------------------------------------------------------------------------------------------
GROOVES = [
    dict(kick="X.....x.x.X.....", snare="....X..o.o..X...", hat="x.x.x.x.x.x.x.x."),
    dict(kick="X.....x...X..x..", snare="....X....o..X..o", hat="x.x.x.x.x.x.x.H."),
    dict(kick="X..x..x.x.X.....", snare="....X..o....X...", hat="x.xox.x.x.x.xox."),
]
VERSE_GROOVES = [
    dict(kick="X......x..X.....", stick="....X.......X...", hat="x.oxx.oxx.oxx.ox"),
    dict(kick="X......x..X..x..", stick="....X.......X..o", hat="x.oxx.oxx.oxx.H."),
]
BIG = [
    dict(kick="X.....X...X.....", snare="....X.......X...", ride="x.x.x.x.x.x.x.x."),
    dict(kick="X.....X.x.X..x..", snare="....X..o.o..X...", ride="x.x.X.x.x.x.X.x."),
]
FILLS = [
    dict(kick="X.....x.........", snare="....X...x.xoX.xx", hat="x.x.x.x........."),
    dict(kick="X.......x.......", snare="....X.ox........", high="........Xx......", mid="..........Xx....",
         floor="............X.Xx", hat="x.x.x..........."),
    dict(kick="X.....x...x...x.", snare="....X.......X.X.", hat="x.x.x.x.x.O....."),
    dict(kick="X...X...X...X...", snare="xoxoxoxxxoxxXXXX", floor="X...X...X...X..."),
]
