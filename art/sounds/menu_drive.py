"""The second half of "Night Hauler", bars 64 to 127: an empty road in half time, a boogie with an organ solo, the refrain with two
guitars, and the riff that leads home."""
from menu_riffs import BIG, FILLS, GROOVES, OPEN, REFRAIN, ROOTS, VERSE_GROOVES
from song import beat, play, read

# ---- the empty road: picked chords, long basses, a slow voice --------------------------------------------
ROAD = "E E C D  E E C B  A A E E  C D E E".split()
PICKED = {
    "E": "E3 - B3 -  E4 - G4 -  F#4 - E4 -  B3 - G3 -", "C": "C3 - G3 -  C4 - E4 -  D4 - C4 -  G3 - E3 -",
    "D": "D3 - A3 -  D4 - F#4 -  E4 - D4 -  A3 - F#3 -", "B": "B2 - F#3 -  B3 - D4 -  C#4 - B3 -  F#3 - D3 -",
    "A": "A2 - E3 -  A3 - C4 -  B3 - A3 -  E3 - C3 -",
}
LONG = {
    "E": "E2! - - -  - - - -  . . B2 -  D3 - B2 -", "C": "C3! - - -  - - - -  . . G2 -  C3 - - -",
    "D": "D3! - - -  - - - -  . . A2 -  D3 - D2 -", "B": "B2! - - -  - - - -  . . F#2 -  B2 - D2 -",
    "A": "A2! - - -  - - - -  . . E2 -  G2 - A2 -",
}
ROAD_VOICE = [      # from the fifth bar on
    "B4~ - - -  - - - -  - - A4 -  G4 - E4 -", "G4/2~ - - -  - - - -  - - - -  . . . .",
    "E4 - G4 -  A4~ - - -  - - - -  G4 - A4 -", "F#4~ - - -  - - - -  - - - -  . . . .",
    "C5~ - - -  - - - -  B4 - A4 -  - - - -", "E4 - A4 -  B4 - C5 -  B4~ - - -  A4 - - -",
    "G4~ - - -  - - - -  F#4 - E4 -  - - - -", "B3 - D4 -  E4~ - - -  - - - -  . . . .",
    "G4 - - -  - - E4 -  G4 - C5 -  - - - -", "A4 - - -  - - F#4 -  A4 - D5 -  - - - -",
    "E5/2~ - - -  - - - -  - - D5 -  B4 - A4 -", "G#4 - - -  B4 - - -  D5 - - -  E5 - D5 -",
]
WIDE = {"E": ["B3", "E4", "G4"], "G": ["B3", "D4", "G4"], "A": ["C4", "E4", "A4"], "C": ["C4", "E4", "G4"],
        "D": ["A3", "D4", "F#4"], "B": ["B3", "D4", "F#4"]}

# ---- the boogie, in A ------------------------------------------------------------------------------------
BOOGIE = "A A A A  D D A A  E D A A  D A B B".split()
LINES = {
    "A": "A2! - C#3 -  E3 - F#3 -  G3 - F#3 -  E3 - C#3 -", "D": "D3! - F#3 -  A3 - B3 -  C4 - B3 -  A3 - F#3 -",
    "E": "E2! - G#2 -  B2 - C#3 -  D3 - C#3 -  B2 - G#2 -", "B": "B2! - D#3 -  F#3 - G#3 -  A3 - G#3 -  F#3 - D#3 -",
}
ORGAN_SOLO = [
    ". . E4 -  G4 - A4 -  C5 - A4 -  G4 - A4 -", "A4 - - -  - - - -  . . G4 A4  C5 - A4 -",
    "E5 - - -  D5 - C5 -  A4 - C5 -  A4 G4 E4 -", "A4 - - -  - - - -  . . . .  . . . .",
    "D5 - C5 -  A4 - F#4 -  A4 - C5 -  D5 - - -", "F#5 - D5 -  C5 - A4 -  C5 A4 F#4 -  D4 - - -",
    "E4 G4 A4 C5  A4 - G4 -  A4 - - -  - - - -", ". . A4 C5  D5 D#5 E5 -  G5 - E5 -  D5 C5 A4 -",
    "B4 - D5 -  E5 - G#5 -  B5 - G#5 -  E5 - D5 -", "A4 - C5 -  D5 - F#5 -  A5 - F#5 -  D5 - C5 -",
    "A5 - - -  - - G5 -  E5 - D5 -  C5 - A4 -", "A4 - - -  - - - -  - - - -  . . . .",
]
BOOGIE_END = [      # the guitar takes over
    "F#4/2 - A4 -  D5~ - - -  - - C5 -  A4 - F#4 -", "E4 - A4 -  C5 - A4 -  E5~ - - -  - - - -",
    "D#5/2 - - -  B4 - - -  F#4 - A4 -  B4 - D#5 -", "F#5/2~ - - -  - - - -  A5^2~ - - -  - - - -",
]

# ---- the refrain again, with another tune ----------------------------------------------------------------
TUNE = [
    "E5~! - - -  - - D5 -  B4 - D5 -  E5 - - -", "D5 - B4 -  - - - -  G4~ - - -  . . A4 B4",
    "C5 - - -  - - B4 -  A4 - C5 -  E5 - - -", "B4~ - - -  - - - -  - - - -  . . . .",
    "G5/2~ - - -  - - E5 -  D5 - E5 -  G5 - - -", "D5~ - - -  - - - -  B4 - D5 -  - - - -",
    "E5 - C5 -  A4 - C5 -  E5 - A5 -  - - G5 -", "G5~ - - -  E5 - - -  F#5~ - - -  D5 - - -",
]
TUNE_END = [
    "E5~! - - -  - - C5 -  G4 - C5 -  E5 - G5 -", "F#5~ - - -  - - D5 -  A4 - D5 -  F#5 - A5 -",
    "G5~ - - -  - - - -  F#5 - E5 -  D5 - B4 -", "E5~ - - -  - - - -  - - - -  . . . .",
]

# ---- home: guitar and organ answer the riff by turns, then the band climbs --------------------------------
CALLS = {113: "E4^2~ - - -  - - D4 -  B3 - D4 E4  G4 - E4 -", 117: "B4 A4 G4 E4  G4 E4 D4 B3  D4^2~ - - -  - - - -"}
REPLIES = {115: ". . E4 G4  A4 - B4 -  D5 - B4 -  A4 G4 E4 -", 119: "E5 - D5 -  B4 - A4 -  G4 - A4 B4  D5 - E5 -"}
CLIMB = [
    ("C", "G4 - E4 -  G4 - C5 -  E5~ - - -  - - D5 -"), ("D", "F#5~ - - -  - - E5 -  D5 - A4 -  F#4 - A4 -"),
    ("E", "E5 D5 B4 A4  B4 - D5 -  E5~ - - -  - - - -"), ("E", "G5/2 - E5 -  D5 E5 D5 B4  A4 - G4 -  E4 - - -"),
    ("C", "C5 - D5 -  E5 - G5 -  E5 - D5 -  C5 - G4 -"), ("D", "D5 - E5 -  F#5 - A5 -  F#5 - E5 -  D5 - A4 -"),
]
STOPS = [
    ("B2+! - - -  . . . .  A2+! - B2+! -  . . . .", "F#5/2~ - - -  - - - -  . . . .  . . . ."),
    ("F#2+! - - -  . . . .  F#2 - A2 B2  D3 - D#3 -", ". . . .  B4 A4 F#4 D#4  . . . .  . . . ."),
]

SLOW = [
    dict(kick="X.....x...x.....", snare="........X.......", hat="x...x...x...x..."),
    dict(kick="X.....x.........", snare="........X.....o.", hat="x...x...x...x.x."),
]
ROLLING = [
    dict(kick="X...x...X..x....", snare="....X..o....X..o", ride="X.oxx.oxX.oxx.ox"),
    dict(kick="X...x..xX...x...", snare="....X.......X.o.", ride="X.oxx.oxX.oxx.ox"),
]


def harmony(line):
    """The second guitar sings along, a third lower within the key; below the root a fourth."""
    steps = {"E": "B", "F#": "D", "G": "E", "A": "F#", "B": "G", "C": "A", "D": "B"}
    low = []
    for token in line.split():
        name = token[:2] if token[1:2] == "#" else token[:1]
        if name in steps:
            octave = int(token[len(name)]) - (name in ("C", "D", "E"))
            token = f"{steps[name]}{octave}{token[len(name) + 1:]}"
        low.append(token)
    return " ".join(low)


def sing(song, organ, bar, line, force=1.0):
    for step, token, length in read(line):
        organ.hold(song.at(bar, step), [token], length * song.beat / 4 * 0.95, force)


def drive_on(song, riff, left, right, bass, lead, second, organ, drums):
    # part 5, bars 64-79
    for i, root in enumerate(ROAD):
        bar = 64 + i
        play(song, left, bar, PICKED[root], 0.5)
        if i >= 8:
            play(song, right, bar, f"{ROOTS[root].split('!')[0]}+ " + "- " * 15, 0.55)
        play(song, bass, bar, LONG[root] if i < 15 else "E2! - - -  F#2 - - -  G#2 - - -  B2 - - -", 0.9, up=-12)
        organ.hold(song.at(bar), WIDE[root], song.beat * 3.95, 0.6 if i < 8 else 0.8, 0.4)
        if i >= 4:
            play(song, lead, bar, ROAD_VOICE[i - 4], 0.85)
        beat(song, drums, bar, FILLS[3] if i == 15 else FILLS[0] if i == 7 else SLOW[i % 2], 0.85 + 0.01 * i)

    # part 6, bars 80-95
    for i, root in enumerate(BOOGIE):
        bar, chord = 80 + i, {"A": "A2", "D": "D3", "E": "E3", "B": "B2"}[root]
        play(song, left, bar, LINES[root], 0.7)
        play(song, right, bar, f"x . {chord}+ .  x . {chord}+' .  x . {chord}+ .  x {chord}+' {chord}+ .", 0.65)
        play(song, bass, bar, LINES[root], up=-12)
        if i < 12:
            sing(song, organ, bar, ORGAN_SOLO[i], 2.4)
        else:
            organ.hold(song.at(bar), {"D": ["A3", "C4", "F#4"], "A": ["G3", "C#4", "E4"], "B": ["A3", "D#4", "F#4"]}[root],
                       song.beat * 3.9, 0.9)
            play(song, lead, bar, BOOGIE_END[i - 12])
        beat(song, drums, bar, FILLS[1] if i == 15 else FILLS[2] if i == 7 else ROLLING[i % 2])

    # part 7, bars 96-111
    for i, root in enumerate(REFRAIN):
        bar = 96 + i
        for player in (left, right):
            play(song, player, bar, OPEN[root])
        play(song, bass, bar, ROOTS[root], up=-12)
        for at, chord in ((0, "C"), (8, "D")) if root == "CD" else ((0, root),):
            organ.hold(song.at(bar, at), WIDE[chord], song.beat * (2 if root == "CD" else 3.9), 1.0)
        line = TUNE[i % 8] if i < 12 else TUNE_END[i - 12]
        play(song, lead, bar, line)
        if i >= 8:
            play(song, second, bar, harmony(line), 0.85)
        beat(song, drums, bar, FILLS[0] if i == 15 else FILLS[1] if i == 7 else BIG[i % 2])

    # part 8, bars 112-127
    for i, answer in enumerate([0, 1, 0, 2]):
        riff(112 + 2 * i, answer)
    for bar in range(112, 120):
        if bar in CALLS:
            play(song, lead, bar, CALLS[bar])
        if bar in REPLIES:
            sing(song, organ, bar, REPLIES[bar], 2.2)
        beat(song, drums, bar, FILLS[2] if bar == 119 else VERSE_GROOVES[bar % 2] if bar < 114 else GROOVES[bar % 3])
    for i, (root, line) in enumerate(CLIMB):
        bar = 120 + i
        for player in (left, right):
            play(song, player, bar, OPEN[root])
        play(song, bass, bar, ROOTS[root], up=-12)
        organ.hold(song.at(bar), WIDE[root], song.beat * 3.9, 0.95)
        play(song, lead, bar, line)
        beat(song, drums, bar, BIG[i % 2], 1.02)
    for i, (line, solo) in enumerate(STOPS):
        for player in (left, right):
            play(song, player, 126 + i, line)
        play(song, bass, 126 + i, line.replace("+", ""), up=-12)
        play(song, lead, 126 + i, solo)
    beat(song, drums, 126, dict(kick="X.......X.X.....", snare="........x.x.X.oo", crash="X..............."))
    beat(song, drums, 127, dict(kick="X.......X...X...", snare="....oooxXoxxX.XX", floor="............x.x.", crash="X..............."))
