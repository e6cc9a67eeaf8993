"""liveries.py [NAME...]: one picture for each truck, 1024 x 1024. Where it is clear the player's paint shows."""
import math, os, sys
from paintbox import *

LIVERIES = {}


def livery(*names):
    """Makes the decorated function the livery of these trucks."""

    def register(paint):
        for name in names:
            LIVERIES[name] = paint
        return paint

    return register


# ---------------------------------------------------------------- things that many can use
def lerp(a, b, t):
    return a + (b - a) * t


class AlongHood:
    """A canvas of the top on which what is drawn for the sides runs from the nose to the back."""

    def __init__(self, canvas):
        self.canvas = canvas

    def ribbon(self, top, low, colour):
        self.canvas.ribbon([(v, u) for u, v in top], [(v, u) for u, v in low], colour)


def stripe(canvas, z, height, colour, u0=-2.2, u1=9, alpha=255):
    """A level stripe with its lower edge at z."""
    canvas.box(u0, z, u1, z + height, colour, alpha)


def slash(canvas, u, width, colour, slope=0.9, alpha=255, z0=0, z1=4.4):
    """A slanted stripe from z0 to z1."""
    canvas.poly([(u + z0 * slope, z0), (u + width + z0 * slope, z0), (u + width + z1 * slope, z1), (u + z1 * slope, z1)], colour, alpha)


def checker(canvas, u0, z0, columns, rows, side, first, second=None):
    for i in range(columns):
        for j in range(rows):
            if (i + j) % 2 == 0:
                canvas.box(u0 + i * side, z0 + j * side, u0 + i * side + side, z0 + j * side + side, first)
            elif second is not None:
                canvas.box(u0 + i * side, z0 + j * side, u0 + i * side + side, z0 + j * side + side, second)


def flames(canvas, u, z, colours, count=7, span=0.95, length=1.9, seed=4, thick=0.125, lift=0.22, lead=0.8):
    dice = np.random.RandomState(seed)
    tongues = [
        (u, z - span / 2 + span * i / (count - 1), length * (0.65 + 0.8 * dice.rand()), lift * (dice.rand() * 1.3 - 0.15))
        for i in range(count)
    ]
    for layer, (growth, colour) in enumerate(zip((1.20, 1.0, 0.56, 0.22), colours)):
        # one body at the nose, tongues behind it
        body_length = length * (0.30, 0.26, 0.08, -0.22)[layer]
        half = span / 2 * (1, 0.98, 0.82, 0.55)[layer] + thick * (growth - 0.25)
        canvas.ribbon(
            [(u - lead, z + half), (u + body_length * 0.5, z + half), (u + body_length, z + half * 0.85)],
            [(u - lead, z - half), (u + body_length * 0.5, z - half), (u + body_length, z - half * 0.85)],
            colour,
        )
        for u_start, z_tongue, tongue_length, rise in tongues:
            half = thick * growth
            top = [
                (u_start - lead * 0.75, z_tongue + half),
                (u_start + tongue_length * 0.18, z_tongue + half * 1.05),
                (u_start + tongue_length * 0.42, z_tongue + half * 0.62 + rise * 0.30),
                (u_start + tongue_length * 0.62, z_tongue + half * 0.55 + rise * 0.85),
                (u_start + tongue_length * 0.84, z_tongue + half * 0.10 + rise * 0.92),
                (u_start + tongue_length * (0.93 + 0.07 * growth), z_tongue + rise * 0.80),
            ]
            low = [
                (u_start - lead * 0.75, z_tongue - half),
                (u_start + tongue_length * 0.18, z_tongue - half * 0.85),
                (u_start + tongue_length * 0.42, z_tongue - half * 0.30 + rise * 0.12),
                (u_start + tongue_length * 0.62, z_tongue - half * 0.12 + rise * 0.55),
                (u_start + tongue_length * 0.84, z_tongue - half * 0.16 + rise * 0.80),
                (u_start + tongue_length * (0.93 + 0.07 * growth), z_tongue + rise * 0.78),
            ]
            canvas.ribbon(top, low, colour)


def scroll(canvas, u, v, size, colour, width=0.014, flip=1):
    """sign writer's flourish"""
    t = np.linspace(0, 1, 40)
    angle = t * 2.6 * np.pi
    r = size * 0.30 * (1 - t) ** 0.9 + 0.01
    spiral = np.c_[u + flip * (size * 0.95 - r * np.cos(angle) * 1.0 - size * 0.1), v + r * np.sin(angle)]
    canvas.line(
        np.vstack([[(u - flip * size * 1.3, v - size * 0.10), (u - flip * size * 0.4, v + size * 0.10)], spiral]),
        width,
        colour,
        smooth=0,
        taper=True,
    )
    canvas.line(
        [(u - flip * size * 0.6, v + size * 0.02), (u, v - size * 0.16), (u + flip * size * 0.5, v - size * 0.34)],
        width * 0.9,
        colour,
        taper=True,
    )


def roundel(canvas, u, v, radius, colour, ink, words, edge=None):
    canvas.dot(u, v, radius, edge or ink)
    canvas.dot(u, v, radius * 0.90, colour)
    canvas.text(words, u, v, radius * 1.05, ink)


def star(canvas, u, v, radius, colour, points=5, inner_share=0.42, first_angle=90, alpha=255):
    canvas.poly(
        [
            (
                u + (radius if i % 2 == 0 else radius * inner_share) * math.cos(math.radians(first_angle + 180 * i / points)),
                v + (radius if i % 2 == 0 else radius * inner_share) * math.sin(math.radians(first_angle + 180 * i / points)),
            )
            for i in range(2 * points)
        ],
        colour,
        alpha,
    )


def hills(canvas, z, height, colour, seed, u0=-2.2, u1=9, step=0.45, flat=False, alpha=255):
    dice = np.random.RandomState(seed)
    ridge = [(u0, 0)]
    u = u0
    while u < u1:
        rise = height * dice.rand()
        if flat:
            ridge += [
                (u, z + rise * 0.25),
                (u + step * 0.22, z + rise),
                (u + step * 1.3, z + rise * 1.0),
                (u + step * 1.55, z + rise * 0.3),
            ]
            u += step * 2.1
        else:
            ridge += [(u, z + rise)]
            u += step * (0.5 + dice.rand())
    canvas.poly(ridge + [(u1, z), (u1, 0)], colour, alpha)


def ranges(canvas, layers, u0, u1, flat=False):
    """Hills behind hills; a layer is (z, height, colour, seed, step), the farthest first."""
    for z, height, colour, seed, step in layers:
        hills(canvas, z, height, colour, seed, u0, u1, step, flat)


def pine(canvas, u, v, height, colour, alpha=255):
    for i in range(5):
        level = i / 5
        half_width = height * 0.30 * (1 - level * 0.78)
        canvas.poly(
            [
                (u - half_width, v + height * level * 0.86),
                (u - half_width * 0.3, v + height * level * 0.86 + height * 0.05),
                (u, v + height * (level * 0.86 + 0.30)),
                (u + half_width * 0.3, v + height * level * 0.86 + height * 0.05),
                (u + half_width, v + height * level * 0.86),
            ],
            colour,
            alpha,
        )
    canvas.box(u - height * 0.025, v - height * 0.10, u + height * 0.025, v + 0.02, colour, alpha)


def cactus(canvas, u, v, height, colour):
    half_width = height * 0.075

    def arm(path, arm_width):
        canvas.line(path, arm_width * 2, colour, smooth=8)
        canvas.dot(*path[-1], arm_width, colour)

    arm([(u, v - 0.1), (u, v + height * 0.5), (u, v + height)], half_width)
    arm(
        [
            (u, v + height * 0.35),
            (u + height * 0.22, v + height * 0.36),
            (u + height * 0.25, v + height * 0.50),
            (u + height * 0.25, v + height * 0.76),
        ],
        half_width * 0.8,
    )
    arm(
        [
            (u, v + height * 0.46),
            (u - height * 0.18, v + height * 0.47),
            (u - height * 0.21, v + height * 0.58),
            (u - height * 0.21, v + height * 0.72),
        ],
        half_width * 0.75,
    )


def moth(canvas, u, v, size, wings, marks):
    """A night moth with long tails and an eye on each wing, seen from above."""
    place = lambda points, side: [(u + side * x * size, v + y * size) for x, y in points]
    for side in (-1, 1):
        hind = [
            (0.04, -0.02),
            (0.24, -0.06),
            (0.36, -0.22),
            (0.28, -0.36),
            (0.26, -0.56),
            (0.33, -0.74),
            (0.20, -0.70),
            (0.14, -0.44),
            (0.04, -0.24),
        ]
        fore = [(0.03, 0.10), (0.16, 0.27), (0.42, 0.36), (0.66, 0.30), (0.58, 0.12), (0.50, 0.00), (0.30, -0.08), (0.04, -0.06)]
        canvas.poly(place(hind, side), wings, smooth=6)
        canvas.poly(place(fore, side), wings, smooth=6)
        canvas.line(place([(0.05, 0.12), (0.18, 0.28), (0.42, 0.355), (0.64, 0.30)], side), 0.035 * size, marks, smooth=8)
        for x, y, r in ((0.34, 0.14, 0.062), (0.21, -0.22, 0.048)):
            ((eye_u, eye_v),) = place([(x, y)], side)
            canvas.dot(eye_u, eye_v, r * size, marks)
            canvas.dot(eye_u, eye_v, r * size * 0.55, wings)
        for k in range(5):  # feathered feelers
            canvas.line(
                place([(0.03 + k * 0.018, 0.17 + k * 0.030), (0.085 + k * 0.022, 0.175 + k * 0.022)], side), 0.012 * size, marks, smooth=0
            )
        canvas.line(place([(0.02, 0.15), (0.11, 0.30)], side), 0.014 * size, marks, smooth=0)
    canvas.dot(u, v + 0.00 * size, 0.052 * size, marks, ry=0.17 * size)


def name_on_back(sheet, words, colour, edge=None, lower=0.0, room=1.5):
    """The truck's name, which whoever follows reads: below the small window of a sleeper, or below a cab's. Round roofs need it lower.
    room: the width that is free for it."""
    dims = sheet.dims
    z = (dims.top - 0.82 if two(dims) else dims.belt - 0.36) - lower
    lines = words.split("\n")
    height = min(0.25, room / (0.86 * max(map(len, lines))))
    for i, line in enumerate(lines):
        sheet.back(lambda canvas: canvas.text(line, 0, z - i * 1.25 * height, height, colour, edge, 0.012))


def two(dims):
    return dims.back - dims.cab > 0.5  # has a sleeper


def room(dims):
    return ((dims.cab + dims.back) / 2 + 0.04, dims.back - dims.cab - 0.2) if two(dims) else (dims.door, 0.9)


# ---------------------------------------------------------------- tier 1: plain, honest, patched
@livery("T1_Fairhaul_C12")
def _(sheet):
    dims = sheet.dims

    def draw_side(canvas):
        stripe(canvas, 1.30, 0.14, 0x1C4C94, dims.cowl - 0.05)
        stripe(canvas, 1.25, 0.025, 0xC02C20, dims.cowl - 0.05)
        canvas.text("DRAYMAN", dims.door, 1.62, 0.125, 0x1C4C94)
        canvas.poly([(dims.nose - 0.3, 1.44), (dims.cowl, 1.44), (dims.cowl, 1.30), (dims.nose + 0.6, 1.30)], 0x1C4C94)

    sheet.side(draw_side)
    sheet.back(lambda canvas: (stripe(canvas, 1.30, 0.14, 0x1C4C94), stripe(canvas, 1.25, 0.025, 0xC02C20)))


@livery("T1_Grendal_G63")
def _(sheet):
    dims = sheet.dims
    u = dims.door
    sun = 0xF0B020

    def draw_side(canvas):
        stripe(canvas, 1.13, 0.05, 0xF4ECD0)
        stripe(canvas, 1.20, 0.015, 0xF4ECD0)
        canvas.dot(u, 1.56, 0.20, 0xF4ECD0, ry=0.24)
        canvas.dot(u, 1.54, 0.115, sun)
        for k in range(10):
            angle = math.radians(36 * k + 18)
            canvas.line(
                [
                    (u + 0.135 * math.cos(angle), 1.54 + 0.135 * math.sin(angle)),
                    (u + 0.175 * math.cos(angle), 1.54 + 0.175 * math.sin(angle)),
                ],
                0.022,
                sun,
                smooth=0,
            )

    sheet.side(draw_side)
    sheet.solid(lambda x, y, z: ((244, 236, 208), (z > dims.roof - 0.16) * 1.0))
    sheet.top(lambda canvas: [canvas.box(k * 0.17 - 0.02, -2, k * 0.20 + 0.02, dims.cowl, 0xF4ECD0) for k in (-1, 1)])


@livery("T1_Stannard_A_line")
def _(sheet):
    dims = sheet.dims
    dice = np.random.RandomState(8)
    colours = (0x8C3424, 0xB8A078, 0x4C6C74, 0xA8A8A0, 0x6C5440)

    def draw_side(canvas):
        canvas.box(dims.cowl + 0.03, dims.sill, dims.cowl + 1.12, dims.belt + 0.9, 0x4C7480)
        canvas.box(dims.nose - 0.2, 0.9, dims.nose + 0.62, 1.78, 0xA88C5C)
        canvas.text("73", dims.door, 1.58, 0.30, 0xE4DCC8)
        for i in range(11):  # plates of other trucks, with rivets
            plate_u, plate_v, width, height = (
                dims.nose + (dims.cab - dims.nose) * dice.rand(),
                1.05 + 1.3 * dice.rand(),
                0.14 + 0.26 * dice.rand(),
                0.12 + 0.22 * dice.rand(),
            )
            colour = colours[i % 5]
            tilt = 0.04 * (dice.rand() - 0.5)
            canvas.poly(
                [
                    (plate_u, plate_v + tilt),
                    (plate_u + width, plate_v - tilt),
                    (plate_u + width - tilt, plate_v + height),
                    (plate_u + tilt, plate_v + height + tilt),
                ],
                0x30302C,
            )
            canvas.poly(
                [
                    (plate_u + 0.008, plate_v + tilt + 0.008),
                    (plate_u + width - 0.008, plate_v - tilt + 0.008),
                    (plate_u + width - tilt - 0.008, plate_v + height - 0.008),
                    (plate_u + tilt + 0.008, plate_v + height + tilt - 0.008),
                ],
                colour,
            )
            for du in (0.03, width - 0.03):
                for dv in (0.03, height - 0.03):
                    canvas.dot(plate_u + du, plate_v + dv, 0.009, 0x282826)

    sheet.side(draw_side)
    blots = noise((512, 1024), 60, 3)
    grain = noise((512, 1024), 14, 5, 3)

    def rust(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 30, 0, 1023).astype(int)
        rust = np.clip((blots[j, i] * 0.6 + grain[j, i] * 0.5 + np.clip(1.22 - z, -0.4, 0.25) * 0.9 - 0.60) * 9, 0, 1)
        return np.array([118, 62, 32]) + (grain[j, i][:, None] - 0.5) * [90, 60, 40], rust * 0.92

    sheet.solid(rust)
    sheet.top(
        lambda canvas: (canvas.box(-0.5, 0.1, 0.28, 0.62, 0x8C3424), canvas.box(0.05, dims.cowl + 0.8, 0.7, dims.cowl + 1.2, 0xB8A078))
    )


@livery("T1_Kesterwood_K20")
def _(sheet):
    dims = sheet.dims
    mortar = (228, 214, 190)

    def brick(x, y, z):
        row = np.floor(z / 0.105)
        u = np.where(np.abs(x) > 0.55, y, x) + (row % 2) * 0.13
        joint = ((z / 0.105) % 1 < 0.12) | ((u / 0.26) % 1 < 0.05)
        return mortar, joint * np.clip((1.34 + 0.10 * np.floor(y * 2.1 % 3) - z) * 40, 0, 1) * 0.9

    sheet.solid(brick, (0, 1, 3, 4))
    sheet.side(
        lambda canvas: (
            canvas.text("MASON", dims.door, 1.78, 0.135, 0xF0E4CC),
            canvas.box(dims.cowl + 0.22, 1.655, dims.cowl + 1.02, 1.675, 0xF0E4CC),
        )
    )


@livery("T1_Norvane_Drovere")
def _(sheet):
    dims = sheet.dims
    brown = 0x5A2408

    def draw_side(canvas):
        canvas.box(-2, 1.46, 9, 1.70, brown)
        canvas.box(-2, 1.40, 9, 1.43, brown)
        canvas.text("BLUFF", dims.back - 0.52, 1.58, 0.12, 0xF4C070)
        canvas.box(-2, dims.roof - 0.13, 9, 4, 0xF4E4C0)

    sheet.side(draw_side)
    sheet.front(
        lambda canvas: (
            canvas.box(-1.3, 1.46, -0.78, 1.70, brown),
            canvas.box(0.78, 1.46, 1.3, 1.70, brown),
            canvas.box(-1.3, 1.40, -0.78, 1.43, brown),
            canvas.box(0.78, 1.40, 1.3, 1.43, brown),
            canvas.box(-1.4, dims.roof - 0.13, 1.4, 4, 0xF4E4C0),
        )
    )
    sheet.back(
        lambda canvas: (
            canvas.box(-1.4, 1.46, 1.4, 1.70, brown),
            canvas.box(-1.4, 1.40, 1.4, 1.43, brown),
            canvas.box(-1.4, dims.roof - 0.13, 1.4, 4, 0xF4E4C0),
        )
    )
    sheet.solid(lambda x, y, z: ((244, 228, 192), (z > dims.roof - 0.13) * 1.0), TOP)


# ---------------------------------------------------------------- tier 2: night freight, clean and sharp
@livery("T2_Kesterwood_K61")
def _(sheet):
    dims = sheet.dims

    mountains = ((1.75, 1.35, 0x8CA0B8, 21, 0.62), (1.45, 1.0, 0x4C6484, 9, 0.50), (1.20, 0.62, 0x1C2C44, 14, 0.42))

    def draw_side(canvas):
        ranges(canvas, mountains, dims.cowl - 0.2, 9)
        canvas.line(
            [(dims.nose, 1.38), (dims.cowl - 0.4, 1.34), (dims.cowl + 0.4, 1.26), (dims.cab, 1.30), (dims.back + 0.2, 1.62)], 0.05, 0xC01820
        )
        canvas.ribbon(
            [(dims.nose - 0.4, 1.24), (dims.nose + 1, 1.30), (dims.cowl, 1.26), (dims.door, 1.20)],
            [(dims.nose - 0.4, 0.8), (dims.nose + 1, 0.8), (dims.cowl, 0.8), (dims.door, 0.8)],
            0x1C2C44,
        )
        u, width = room(dims)
        peak = [(u - 0.5, 2.55), (u - 0.22, 3.02), (u - 0.10, 2.86), (u + 0.12, 3.32), (u + 0.55, 2.55)]
        canvas.poly(peak, 0x4C6484)
        canvas.poly([(u + 0.12, 3.32), (u - 0.04, 3.01), (u + 0.04, 3.04), (u + 0.12, 2.94), (u + 0.20, 3.06), (u + 0.28, 3.0)], 0xF4F6FA)
        canvas.poly([(u - 0.22, 3.02), (u - 0.32, 2.86), (u - 0.24, 2.90), (u - 0.16, 2.93)], 0xF4F6FA)

    sheet.side(draw_side)
    sheet.back(lambda canvas: ranges(canvas, mountains, -2, 2))


@livery("T2_Pellbrook_P38")
def _(sheet):
    dims = sheet.dims
    gold = 0xD8B040
    u, width = room(dims)

    def draw_side(canvas):
        line = [
            (dims.nose, 1.36),
            (dims.nose + 1.0, 1.42),
            (dims.cowl, 1.46),
            (dims.cab - 0.3, 1.40),
            (dims.cab + 0.2, 1.50),
            (dims.back, 1.95),
        ]
        for k, line_width in ((0, 0.022), (-0.045, 0.010)):
            canvas.line([(du, dv + k) for du, dv in line], line_width, gold, taper="start")
        canvas.dot(u, 2.26, 0.27, gold)
        canvas.dot(u + 0.10, 2.33, 0.235, 0x0C1018)
        for du, dv, r in ((0.22, 0.20, 0.05), (0.30, -0.02, 0.035), (0.14, -0.16, 0.028), (-0.34, 0.30, 0.035), (-0.38, -0.10, 0.025)):
            star(canvas, u + du, 2.26 + dv, r, gold, 4, 0.25)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            canvas.line([(k * 0.06, dims.nose), (k * 0.14, dims.nose + 1), (k * 0.30, dims.cowl)], 0.014, gold) for k in (-1, 1)
        ]
    )


@livery("T2_Fairhaul_D12")
def _(sheet):
    dims = sheet.dims

    def hazard(x, y, z):
        is_dark = ((np.where(np.abs(x) > 0.62, y, x) + z * 1.0) / 0.30) % 1 < 0.5
        return np.where(is_dark[:, None], (24, 24, 26), (240, 236, 224)), (z < 1.16) * (z > 0.86) * 1.0

    sheet.solid(hazard, (0, 1, 3, 4))
    sheet.side(
        lambda canvas: (
            canvas.box(-2, 1.18, 9, 1.215, 0x181818),
            canvas.text("LOWBED", dims.door, 1.66, 0.15, 0x181818),
            canvas.text("60 t", dims.door, 1.46, 0.11, 0x181818),
        )
    )
    sheet.solid(lambda x, y, z: ((24, 24, 26), (np.abs(x) < 0.42) * (y < dims.cowl) * 1.0), TOP)


@livery("T2_West-Horn_W57")
def _(sheet):
    dims = sheet.dims
    cream = 0xE8DCC0

    def frame(canvas, u0, v0, u1, v1, r=0.10):
        for inset_by, line_width in ((0, 0.024), (0.045, 0.010)):
            canvas.line(
                [
                    (u0 + inset_by + r, v0 + inset_by),
                    (u1 - inset_by - r, v0 + inset_by),
                    (u1 - inset_by, v0 + inset_by + r),
                    (u1 - inset_by, v1 - inset_by - r),
                    (u1 - inset_by - r, v1 - inset_by),
                    (u0 + inset_by + r, v1 - inset_by),
                    (u0 + inset_by, v1 - inset_by - r),
                    (u0 + inset_by, v0 + inset_by + r),
                    (u0 + inset_by + r, v0 + inset_by),
                ],
                line_width,
                cream,
                smooth=0,
            )

    def draw_side(canvas):
        frame(canvas, dims.cowl + 0.12, 1.14, dims.cowl + 0.98, dims.belt - 0.12)
        frame(canvas, dims.nose + 0.16, 1.12, dims.cowl - 0.12, 1.54)
        frame(canvas, dims.cab + 0.14, 1.9, dims.back - 0.10, dims.top - 0.24)
        canvas.text("6", (dims.cowl + 0.55), 1.54, 0.40, cream, 0xA01C1C, 0.018)

    sheet.side(draw_side)
    sheet.back(lambda canvas: frame(canvas, -0.8, 1.2, 0.8, dims.top - 0.25, 0.15))
    sheet.solid(lambda x, y, z: ((232, 220, 192), (np.abs(np.abs(x) - 0.36) < 0.012) * (y < dims.cowl) * 1.0), TOP)


@livery("T2_Grendal_G66")
def _(sheet):
    dims = sheet.dims
    black = 0x161618

    def draw_side(canvas):
        canvas.poly(
            [
                (dims.nose - 0.8, 0),
                (dims.nose - 0.8, 1.30),
                (dims.nose + 0.9, 1.30),
                (dims.cowl + 0.9, 1.86),
                (dims.cab + 0.3, 1.86),
                (dims.cab + 0.3, 0),
            ],
            black,
        )
        canvas.line(
            [(dims.nose - 0.8, 1.34), (dims.nose + 0.89, 1.34), (dims.cowl + 0.885, 1.90), (dims.cab + 0.4, 1.90)], 0.022, black, smooth=0
        )
        roundel(canvas, dims.door, 1.42, 0.27, 0xF4F0E4, black, "60", 0xE8B820)
        canvas.box(-2, 0, 9, 0.0, black)

    sheet.side(draw_side)
    sheet.back(lambda canvas: (canvas.box(-1.4, 0, 1.4, 1.86, black), canvas.box(-1.4, 1.89, 1.4, 1.912, black)))
    sheet.top(lambda canvas: (canvas.box(-0.30, -2, -0.05, 9, black), canvas.box(0.05, -2, 0.30, 9, black)))


# ---------------------------------------------------------------- tier 3: dock nine, loud
@livery("T3_Grendal_G63")
def _(sheet):
    dims = sheet.dims
    cream, orange = 0xE8DFC8, 0xE07020

    def draw_side(canvas):
        top = [
            (dims.nose - 0.8, 1.50),
            (dims.nose + 0.4, 1.49),
            (dims.cowl - 0.3, 1.43),
            (dims.cowl + 0.7, 1.55),
            (dims.cab, 1.80),
            (dims.back - 0.1, 2.35),
            (dims.back + 0.9, 2.7),
        ]
        canvas.ribbon(top, [(u_top, 0) for u_top, _ in top], cream)
        canvas.line(top, 0.024, orange)
        canvas.line([(u_top, z_top + 0.055) for u_top, z_top in top], 0.010, orange)

    sheet.side(draw_side)
    sheet.top(lambda canvas: [canvas.line([(k * 0.20, dims.nose), (k * 0.27, dims.cowl)], 0.012, orange) for k in (-1, 1)])
    sheet.back(lambda canvas: (canvas.box(-1.4, 0, 1.4, 2.36, cream), canvas.box(-1.4, 2.36, 1.4, 2.385, orange)))


@livery("T3_Fairhaul_Meridian")
def _(sheet):
    dims = sheet.dims
    u, width = room(dims)

    def draw_side(canvas):
        for i in range(9):
            k = i / 8
            radius = 1.1 + i * 0.42
            canvas.ring(u + 0.3, 1.3, radius, 0.060 * (1 - k * 0.55), (0x0C4C9C, 0x20A0D8)[i % 2], 255, 150, 330)
        for i in range(-3, 4):
            canvas.line(
                [(u + 0.3 + i * 0.13, 2.98), (u + 0.3 + i * 0.34, 2.2), (u + 0.3 + i * 0.40, 1.3), (u + 0.3 + i * 0.34, 0.5)],
                0.026,
                0x0C4C9C,
            )
        for i in range(46):
            for j in range(12):
                fade = 1 - i / 46
                r = 0.030 * fade * (1 - j / 14)
                if r > 0.006:
                    canvas.dot(dims.nose - 0.2 + i * 0.075 + (j % 2) * 0.037, 0.55 + j * 0.065, r, 0x0C3C78)
        canvas.text("MERIDIAN", dims.door, 1.56, 0.10, 0x0C3C78)

    sheet.side(draw_side)


@livery("T3_Stannard_A_line")
def _(sheet):
    dims = sheet.dims
    blots = noise((512, 1024), 90, 12)
    grain = noise((512, 1024), 18, 7, 3)

    def old(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 40, 0, 1023).astype(int)
        coarse, fine = blots[j, i], grain[j, i]
        teal = np.array([72, 116, 112]) + (fine[:, None] - 0.5) * 50
        wear = np.clip((coarse * 0.7 + fine * 0.4 - 0.54 + np.where(z > 1.9, 0.10, 0)) * 11, 0, 1)
        return teal, wear * 0.95

    sheet.solid(old)

    def draw_side(canvas):
        canvas.text("Iron Annie", dims.door, 1.66, 0.14, 0xF0E4C8, 0x401408, 0.010, slant=0.22)
        canvas.line([(dims.cowl + 0.12, 1.50), (dims.door, 1.46), (dims.cowl + 0.96, 1.53)], 0.020, 0xF0E4C8, taper=True)
        u, v = dims.door, 1.30
        canvas.poly(
            [
                (u, v - 0.14),
                (u - 0.13, v + 0.01),
                (u - 0.125, v + 0.08),
                (u - 0.06, v + 0.11),
                (u, v + 0.06),
                (u + 0.06, v + 0.11),
                (u + 0.125, v + 0.08),
                (u + 0.13, v + 0.01),
            ],
            0xB82818,
            smooth=5,
        )
        flames(canvas, dims.nose, 1.60, (0xE8D8B0, 0xB83418), 5, 0.42, 1.0, 9, 0.075, 0.10)

    sheet.side(draw_side)


@livery("T3_Kesterwood_K61")
def _(sheet):
    dims = sheet.dims
    yellow, pink = 0xF0C020, 0xE83C80

    def draw_side(canvas):
        for lift, colour, k in ((0.10, 0x28103C, 1.0), (0, yellow, 0.92), (-0.07, pink, 0.80)):
            spikes = 13
            start, end = dims.nose - 0.3, dims.back + 0.3
            ridge = []
            for i in range(spikes):
                u = start + (end - start) * i / spikes
                z = 1.30 + (i / spikes) ** 1.5 * 0.85 + lift
                height = (0.16 + 0.26 * (i / spikes)) * k
                ridge += [(u, z), (u + (end - start) / spikes * 0.72, z + height)]
            low = [(end, 1.30 + 0.85 + lift - 0.32), (start + (end - start) * 0.5, 1.30 + 0.85 * 0.35 + lift - 0.16), (start, 1.24 + lift)]
            canvas.poly(ridge + [(end, 1.30 + 0.85 + lift)] + low, colour)
        canvas.text("RIDGEBACK", dims.door, 1.26, 0.095, 0xF4F0F8)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            canvas.poly(
                [
                    (-0.16 + 0.012 * i, dims.nose + 0.1 + i * 0.20),
                    (0, dims.nose - 0.10 + i * 0.20),
                    (0.16 - 0.012 * i, dims.nose + 0.1 + i * 0.20),
                    (0, dims.nose + 0.04 + i * 0.20),
                ],
                yellow,
            )
            for i in range(int((dims.cowl - dims.nose) / 0.20))
        ]
    )


@livery("T3_West_Horn_W48")
def _(sheet):
    dims = sheet.dims
    white, light_blue = 0xF4F8FC, 0x60C0F0

    def curl(canvas, u, v, r, length, colour, width):
        angles = np.linspace(-0.5 * np.pi, 1.35 * np.pi, 26)
        radii = r * (1 - 0.62 * np.linspace(0, 1, 26))
        path = [(u - length, v - r * 0.55), (u - length * 0.5, v - r * 1.12)] + [
            (u + x, y) for x, y in zip(radii * np.cos(angles), v + radii * np.sin(angles))
        ]
        canvas.line(path, width, colour, smooth=3, taper=True)

    def draw_side(canvas):
        for u, v, r, length, colour, width in (
            (dims.cowl - 0.7, 1.50, 0.17, 1.5, white, 0.045),
            (dims.cowl + 0.72, 1.56, 0.25, 2.0, light_blue, 0.055),
            (dims.cowl + 0.75, 1.30, 0.12, 1.9, white, 0.035),
            (dims.cab + 0.70, 2.15, 0.36, 1.5, white, 0.085),
            (dims.cab + 0.95, 1.52, 0.22, 2.0, light_blue, 0.05),
            (dims.back - 0.15, 2.62, 0.18, 1.0, light_blue, 0.04),
            (dims.nose + 0.9, 1.22, 0.10, 1.1, light_blue, 0.03),
        ):
            curl(canvas, u, v, r, length, colour, width * 1.9)
        for u_flake, v_flake, r in (
            (dims.cab + 0.25, 2.70, 0.085),
            (dims.back - 0.22, 1.86, 0.06),
            (dims.cowl - 0.2, 1.74, 0.05),
            (dims.cowl + 0.35, 1.90, 0.04),
        ):
            for k in range(3):
                angle = math.radians(60 * k)
                canvas.line(
                    [
                        (u_flake - r * math.cos(angle), v_flake - r * math.sin(angle)),
                        (u_flake + r * math.cos(angle), v_flake + r * math.sin(angle)),
                    ],
                    0.024,
                    white,
                    smooth=0,
                )

    sheet.side(draw_side)
    sheet.top(lambda canvas: [curl(canvas, k * 0.2, dims.nose + 0.9 + (k > 0) * 0.5, 0.12, 0.3, white, 0.03) for k in (-1, 1)])


# ---------------------------------------------------------------- tier 4: red mesa
@livery("T4_Norvane_Drover")
def _(sheet):
    dims = sheet.dims

    mesas = ((1.55, 1.05, 0x48140C, 5, 0.62), (1.30, 0.62, 0x7C2414, 11, 0.50), (0.98, 0.30, 0xB84A1C, 17, 0.44))
    low_mesas = ((1.36, 0.40, 0x7C2414, 11, 0.50), (0.98, 0.22, 0xB84A1C, 17, 0.44))

    def draw_side(canvas):
        ranges(canvas, mesas, -2.2, 9, True)
        canvas.dot(dims.back - 0.55, 2.62, 0.20, 0xF0A040)
        canvas.text("BLACK MESA", dims.door + 0.06, 1.36, 0.10, 0xF0A040)

    sheet.side(draw_side)
    sheet.front(lambda canvas: ranges(canvas, low_mesas, -2, 2, True))
    sheet.back(lambda canvas: ranges(canvas, mesas, -2, 2, True))


@livery("T4_Pellbrook_P38")
def _(sheet):
    dims = sheet.dims
    blue = 0x1C58B0

    def draw_side(canvas):  # a weather map: isobars and a cold front
        for i in range(9):
            canvas.line(
                [
                    (dims.nose - 0.6, 0.85 + i * 0.17),
                    (dims.nose + 1.2, 0.92 + i * 0.20),
                    (dims.cowl + 0.3, 1.02 + i * 0.235 + 0.06 * math.sin(i)),
                    (dims.cab + 0.3, 1.0 + i * 0.30),
                    (dims.back + 0.4, 1.30 + i * 0.36),
                ],
                0.012,
                0x6088B0,
                190,
            )
        front = spline(
            [
                (dims.nose + 0.1, 1.05),
                (dims.nose + 1.3, 1.20),
                (dims.cowl + 0.4, 1.42),
                (dims.cab + 0.2, 1.75),
                (dims.cab + 0.9, 2.35),
                (dims.back + 0.3, 2.95),
            ],
            20,
        )
        canvas.line(front, 0.055, blue, smooth=0)
        travelled = 0
        for start, end in zip(front[:-1], front[1:]):
            travelled += np.hypot(*(end - start))
            if travelled > 0.36:
                travelled = 0
                along = (end - start) / np.hypot(*(end - start))
                across = np.array([-along[1], along[0]])
                canvas.poly([start - along * 0.13, start + along * 0.13, start + across * 0.20], blue)
        u, _ = room(dims)
        canvas.text("L", u + 0.25, 1.50, 0.30, 0xC02830)
        canvas.text("H", u - 0.1, 2.62, 0.30, blue)
        canvas.text("-40", dims.door, 1.18, 0.12, blue)

    sheet.side(draw_side)


@livery("T4_Fairhaul_D12")
def _(sheet):
    dims = sheet.dims
    orange = 0xE85C10
    dice = np.random.RandomState(2)

    def draw_side(canvas):
        for k in range(7):
            slash(canvas, dims.cab + 0.10 + k * 0.26, 0.13, orange, -0.8, z1=2.8)
        # cracked ice round a blow
        canvas.box(dims.cowl, 0.4, dims.cab + 0.02, 1.0, orange)
        u, v = dims.door, 1.72
        for i in range(13):
            angle = 2 * math.pi * i / 13 + 0.2 * dice.rand()
            crack = [(u, v)]
            reach = 0.10
            while reach < 0.75 + 0.5 * dice.rand():
                angle += 0.5 * (dice.rand() - 0.5)
                crack.append((u + reach * math.cos(angle), v + reach * math.sin(angle) * 0.75))
                reach += 0.14
            canvas.line(crack, 0.024, 0xD8E8F0, smooth=0, taper="end")
        canvas.dot(u, v, 0.05, 0xD8E8F0)
        canvas.text("SLEDGE", dims.nose + 1.15, 1.66, 0.21, 0xF0F0EC, slant=0.15)

    sheet.side(draw_side)
    sheet.solid(lambda x, y, z: ((232, 92, 16), (np.abs(np.abs(x) - 0.40) < 0.07) * (y < dims.cowl) * 1.0), TOP)


@livery("T4_Kesterwood_K61")
def _(sheet):
    dims = sheet.dims
    dice = np.random.RandomState(5)

    def draw_side(canvas):
        for k, (z, height, colour, trees) in enumerate(((2.0, 1.15, 0x7CA884, 15), (1.62, 1.05, 0x3C7450, 17), (1.22, 0.90, 0x0C2C1C, 19))):
            for i in range(trees):
                u = dims.cowl - 0.6 + (dims.back - dims.cowl + 0.9) * (i + dice.rand() * 0.6) / trees
                fade = np.clip((u - dims.cowl + 0.6) / 1.6, 0.35, 1)
                pine(canvas, u, z - 0.10 * dice.rand() - 0.35 * (1 - fade), height * fade * (0.75 + 0.4 * dice.rand()), colour)
            canvas.poly(
                [
                    (dims.cowl - 0.6, 0),
                    (dims.cowl - 0.4, z - 0.42),
                    (dims.cowl + 0.8, z - 0.18),
                    (dims.cab, z - 0.02),
                    (9, z + 0.02),
                    (9, 0),
                ],
                colour,
            )
        canvas.line([(dims.nose, 1.30), (dims.nose + 1, 1.30), (dims.cowl - 0.3, 1.24)], 0.022, 0xD8C078, taper=True)

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: [
            (pine(canvas, -1.2 + 2.4 * i / 11, z, height, colour), canvas.box(-1.4, 0, 1.4, z + 0.03, colour))
            for z, height, colour in ((2.0, 1.0, 0x7CA884), (1.62, 0.95, 0x3C7450), (1.22, 0.85, 0x0C2C1C))
            for i in range(12)
        ]
    )


@livery("T4_West_Horn_W48")
def _(sheet):
    dims = sheet.dims
    gold = 0xE8B848

    def draw_side(canvas):
        flames(canvas, dims.nose + 0.1, 1.30, (0x2C0406, gold, 0xF8E4A0), 8, 0.90, 2.6, 11, 0.095, 0.20)
        u, v = dims.door, 1.52
        canvas.text("GAVEL", u, 1.30, 0.17, gold, 0x2C0406, 0.014, slant=0.18)
        for k, colour in ((0.02, 0x2C0406), (0, gold)):
            turn = np.array([[math.cos(0.5), -math.sin(0.5)], [math.sin(0.5), math.cos(0.5)]])
            turned = lambda p: [tuple(np.array((u, v + 0.10)) + turn @ np.array(t)) for t in p]
            canvas.poly(turned([(-0.17 - k, -0.065 - k), (0.17 + k, -0.065 - k), (0.17 + k, 0.065 + k), (-0.17 - k, 0.065 + k)]), colour)
            canvas.poly(turned([(-0.022 - k, -0.34 - k), (0.022 + k, -0.34 - k), (0.022 + k, 0), (-0.022 - k, 0)]), colour)
        checker(canvas, dims.back - 0.42, 0.95, 4, 9, 0.10, 0xF0E8D8, 0x1C0808)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: flames(
            AlongHood(canvas),
            dims.nose,
            0,
            (0x2C0406, gold, 0xF8E4A0),
            6,
            0.9,
            1.6,
            3,
            0.08,
            0.05,
        )
    )


# ---------------------------------------------------------------- tier 5: chrome court
@livery("T5_Macklin_M71")
def _(sheet):
    dims = sheet.dims
    clouds = noise((400, 900), 75, 31, 2)

    def camo(x, y, z):
        j, i = np.clip(z * 85 + x * 12, 0, 399).astype(int), np.clip(y * 90 + 220 + z * 20, 0, 899).astype(int)
        value = np.round(clouds[j, i] * 26) / 26
        colour = np.where((value > 0.56)[:, None], (142, 132, 96), np.where((value < 0.44)[:, None], (38, 44, 34), (88, 62, 40)))
        return colour, ((value > 0.56) | (value < 0.44) | ((value > 0.485) & (value < 0.515))) * 1.0

    sheet.solid(camo)

    def draw_side(canvas):
        canvas.text("71", dims.door, 1.56, 0.40, 0xF0ECE0, 0x20241C, 0.016)
        u = (dims.cab + dims.back) / 2 + 0.05
        dice = np.random.RandomState(1)
        canvas.poly(
            [
                (u - 0.34, 1.95),
                (u + 0.40, 1.95),
                (u + 0.33, 1.86),
                (u + 0.14, 1.80),
                (u + 0.10, 1.68),
                (u + 0.24, 1.60),
                (u - 0.18, 1.60),
                (u - 0.04, 1.68),
                (u - 0.06, 1.78),
                (u - 0.34, 1.86),
            ],
            0xF0ECE0,
        )
        for i in range(9):
            angle = math.radians(20 + i * 17)
            canvas.line(
                [
                    (u + 0.12 * math.cos(angle), 2.02 + 0.08 * math.sin(angle)),
                    (u + (0.30 + 0.12 * dice.rand()) * math.cos(angle), 2.02 + (0.28 + 0.12 * dice.rand()) * math.sin(angle)),
                ],
                0.030,
                0xF08018,
                smooth=0,
                taper="end",
            )

    sheet.side(draw_side)


@livery("T5_Pellbrook_P56")
def _(sheet):
    dims = sheet.dims
    glass_colours = [0xD83040, 0x2858C8, 0xF0B020, 0x28A060, 0x9040C0, 0x20A8C8, 0xE87020]

    def window(canvas, u, v, width, height, seed=0):
        """pointed arch of coloured glass"""
        angles = np.linspace(0, 1.047, 9)
        arch = (
            [(u - width / 2, v), (u + width / 2, v), (u + width / 2, v + height)]
            + [(u - width / 2 + width * math.cos(angle), v + height + width * math.sin(angle)) for angle in angles[1:]]
            + [(u + width / 2 - width * math.cos(angle), v + height + width * math.sin(angle)) for angle in angles[::-1][1:]]
        )
        inside = lambda x, z: abs(x - u) < width / 2 and (z < v + height or np.hypot(abs(x - u) + width / 2, z - v - height) < width)
        canvas.poly(arch, 0x140818)
        top = v + height + width * 0.866
        columns, rows = max(3, int(width / 0.085)), int((top - v) / 0.10)
        pane_width, pane_height = width / columns, (top - v) / rows
        lead = 0.007
        for i in range(columns):
            for j in range(rows):
                x0, z0 = u - width / 2 + pane_width * i, v + pane_height * j
                x1, z1 = x0 + pane_width, z0 + pane_height
                corners = [(x0 + lead, z0 + lead), (x1 - lead, z0 + lead), (x1 - lead, z1 - lead), (x0 + lead, z1 - lead)]
                for triangle, shift in ((corners[:3], 0), ([corners[0], corners[2], corners[3]], 2)):
                    if inside(*np.mean(triangle, 0)):
                        canvas.poly(triangle, glass_colours[(i * 3 + j * 5 + seed + shift) % 7])
        canvas.line(arch + [arch[0]], 0.045, 0xE8C060, smooth=0)
        canvas.line([(u - width / 2 - 0.03, v), (u + width / 2 + 0.03, v)], 0.05, 0xE8C060, smooth=0)

    def draw_side(canvas):
        u = (dims.cab + dims.back) / 2 + 0.04
        window(canvas, u, 1.12, 0.56, 0.62, 1)
        window(canvas, dims.door, 1.14, 0.46, 0.26, 3)
        for k in range(4):
            window(canvas, dims.nose + 0.60 + k * 0.50, 1.14, 0.32, 0.14 + k * 0.03, k)
        for k in (0, 0.035):
            canvas.line([(dims.nose, 1.08 - k), (dims.back + 0.3, 1.06 - k)], 0.012, 0xE8C060)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            canvas.line(
                [
                    (0, dims.nose + 0.2),
                    (k * 0.16, dims.nose + 0.8),
                    (0, dims.nose + 1.4),
                    (-k * 0.12, dims.nose + 1.9),
                    (0, dims.cowl - 0.1),
                ],
                0.018,
                0xE8C060,
            )
            for k in (-1, 1)
        ]
    )
    sheet.back(
        lambda canvas: (window(canvas, 0, 1.2, 0.8, 0.6), window(canvas, -0.72, 1.2, 0.34, 0.4, 2), window(canvas, 0.72, 1.2, 0.34, 0.4, 4))
    )


@livery("T5_Macklin_Colossus")
def _(sheet):
    dims = sheet.dims

    def draw_side(canvas):
        flames(canvas, dims.nose + 0.35, 1.16, (0x8C1010, 0xF06010, 0xFFC828, 0xFFF0B0), 8, 0.80, 2.7, 4, 0.115, 0.26)
        canvas.text("WARHEAD", dims.cab - 0.35, 0.60, 0.20, 0xFFC828, 0x8C1010, 0.012, slant=0.2)
        for k in range(9):
            slash(canvas, dims.cab + 0.85 + k * 0.20, 0.09, 0xFFC828, 0.6, z0=0.3, z1=1.0)
        canvas.ring(dims.door, 1.28, 0.20, 0.030, 0xF4F0E4)
        canvas.text("1", dims.door, 1.28, 0.24, 0xF4F0E4)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: flames(
            AlongHood(canvas),
            dims.nose + 0.15,
            0,
            (0x8C1010, 0xF06010, 0xFFC828, 0xFFF0B0),
            7,
            1.0,
            1.9,
            6,
            0.09,
            0.05,
        )
    )


@livery("T5_Valdern_V9")
def _(sheet):
    dims = sheet.dims
    teal, copper = 0x04343C, 0xA04C18

    def draw_side(canvas):
        for z0, z1, width, colour in (
            (0.98, 1.30, 0.10, teal),
            (0.86, 1.10, 0.05, copper),
            (1.10, 1.48, 0.045, teal),
            (1.19, 1.62, 0.025, copper),
            (0.74, 0.92, 0.03, teal),
        ):
            canvas.line(
                [
                    (dims.nose - 0.3, z0),
                    (dims.nose + 1.3, z0 + 0.06),
                    (dims.cowl, lerp(z0, z1, 0.55)),
                    (dims.cab + 0.1, z1),
                    (dims.back + 1.4, z1 + 0.10),
                ],
                width,
                colour,
                taper="start",
            )
        canvas.ribbon(
            [(dims.cowl + 0.9, 1.56), (dims.cab, 1.66), (dims.cab + 0.30, 2.2), (dims.cab + 0.8, 3.0)],
            [(dims.cowl + 0.9, 1.54), (dims.cab, 1.50), (dims.cab + 0.45, 1.52), (dims.cab + 0.9, 1.6)],
            teal,
        )
        canvas.text("V9", dims.door, 1.06, 0.17, teal, slant=0.35)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            canvas.line([(side * 0.03, dims.nose), (side * 0.06, dims.nose + 1), (side * 0.22, dims.cowl)], width, colour)
            for side in (-1, 1)
            for side, width, colour in ((side, 0.03, teal), (side * 1.9, 0.014, copper))
        ]
    )


@livery("T5_Hotrod_Red")
def _(sheet):
    dims = sheet.dims
    gold = 0xF8C030

    def draw_side(canvas):
        flames(canvas, dims.cowl + 0.06, 1.22, (0x500404, gold, 0xFFF0B0), 6, 0.66, 1.30, 5, 0.075, 0.14, 0.16)
        scroll(canvas, dims.cab - 0.25, 1.62, 0.20, 0xFFF0B0, 0.012)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: (
            canvas.line([(0, dims.nose), (0, 9)], 0.012, gold),
            [scroll(canvas, 0, dims.cowl + 0.75, 0.22, gold, 0.012, k) for k in (-1, 1)],
        )
    )
    sheet.back(lambda canvas: [scroll(canvas, k * 0.35, 1.2, 0.22, gold, 0.014, k) for k in (-1, 1)])


# ---------------------------------------------------------------- bosses
@livery("T1_West_Horn_Sport")
def _(sheet):
    dims = sheet.dims
    red, blue = 0xC81820, 0x14306C

    def draw_side(canvas):
        for u, width, colour in ((dims.nose + 0.15, 0.62, blue), (dims.nose + 0.86, 0.20, red), (dims.nose + 1.14, 0.09, blue)):
            slash(canvas, u - 0.9, width, colour, 0.9)
        slash(canvas, dims.cowl + 0.75, 2.2, blue, 0.9)
        slash(canvas, dims.door, 0.10, red, 0.9)
        roundel(canvas, dims.door, 1.46, 0.33, 0xF8F8F4, 0x101014, "7", red)
        checker(canvas, dims.cab - 0.50, 0.98, 5, 3, 0.085, 0xF8F8F4, 0x14306C)
        canvas.text("SUNDAY BEST", dims.cowl + 0.95, 0.60, 0.14, 0xC81820, 0xF8F8F4, 0.02, slant=0.2)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: (
            canvas.box(-0.34, -2, -0.06, 9, blue),
            canvas.box(0.06, -2, 0.34, 9, blue),
            canvas.box(-0.02, -2, 0.02, 9, red),
            canvas.text("7", 0, dims.cowl + 0.75, 0.7, 0xF8F8F4),
        )
    )


@livery("T1_West-Horn_W57_Urban")
def _(sheet):
    dims = sheet.dims
    dice = np.random.RandomState(12)
    sprays = (0xF02C80, 0x18C8D8, 0xF8E020, 0x60D830, 0xF87018, 0x8C40E8)

    def draw_side(canvas):
        for i in range(16):  # clouds of spray
            u, v, radius = dims.nose + (dims.back - dims.nose) * dice.rand(), 0.7 + 2.0 * dice.rand(), 0.25 + 0.40 * dice.rand()
            canvas.dot(u, v, radius, sprays[i % 6], 120, radius * 0.8)
        canvas.blur(0.045)

        def tag(word, u, v, height, first, second):
            letter_width = height * 0.80
            for k, letter in enumerate(word):
                x = u + (k - (len(word) - 1) / 2) * letter_width * (1 if not canvas.flip else -1)
                z = v + height * 0.10 * (-1) ** k
                canvas.text(letter, x + 0.025, z - 0.035, height, 0x08080C, 0x08080C, height * 0.16, turn=8 * (-1) ** k)
                canvas.text(letter, x, z, height, first, 0xFCFCFC, height * 0.13, turn=8 * (-1) ** k)
            for k, letter in enumerate(word):
                x = u + (k - (len(word) - 1) / 2) * letter_width * (1 if not canvas.flip else -1)
                z = v + height * 0.10 * (-1) ** k
                canvas.text(letter, x, z, height, second if k % 2 else first, 0x181020, height * 0.045, turn=8 * (-1) ** k)

        tag("KERB", (dims.cab + dims.back) / 2 + 0.02, 2.32, 0.255, 0xF02C80, 0xF8E020)
        tag("SIDE", (dims.cab + dims.back) / 2 + 0.02, 1.72, 0.255, 0x18C8D8, 0x60D830)
        tag("RUN", dims.door, 1.48, 0.30, 0xF87018, 0xF8E020)
        tag("57", dims.nose + 0.70, 1.46, 0.34, 0x60D830, 0x18C8D8)
        for i in range(26):
            u, v, drip = dims.nose + (dims.back - dims.nose) * dice.rand(), 1.0 + 1.9 * dice.rand(), 0.05 + 0.30 * dice.rand()
            canvas.line([(u, v), (u, v - drip)], 0.016, sprays[i % 6], smooth=0)
            canvas.dot(u, v - drip, 0.014, sprays[i % 6])
            canvas.dot(u + 0.1 * dice.rand(), v + 0.1 * dice.rand(), 0.006 + 0.02 * dice.rand(), sprays[(i + 2) % 6])
        for u, v, k in ((dims.cowl + 0.2, 1.16, 1), (dims.back - 0.3, 1.22, 1)):
            canvas.poly(
                [
                    (u, v - 0.04),
                    (u + 0.22, v - 0.04),
                    (u + 0.22, v - 0.10),
                    (u + 0.38, v + 0.02),
                    (u + 0.22, v + 0.14),
                    (u + 0.22, v + 0.08),
                    (u, v + 0.08),
                ],
                0xFCFCFC,
            )

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: (
            canvas.dot(-0.3, 2.2, 0.6, 0xF02C80, 150),
            canvas.dot(0.4, 1.7, 0.6, 0x18C8D8, 150),
            canvas.blur(0.06),
            canvas.text("LATE", 0, 2.2, 0.55, 0xF8E020, 0x181020, 0.05, turn=8),
            canvas.text("AGAIN", 0, 1.55, 0.45, 0xFCFCFC, 0x181020, 0.05, turn=-5),
        )
    )
    sheet.top(
        lambda canvas: (
            canvas.dot(0, dims.nose + 0.6, 0.4, 0x8C40E8, 160),
            canvas.blur(0.06),
            canvas.text("!", 0, dims.nose + 0.8, 0.6, 0xF8E020, 0x181020, 0.04),
        )
    )


@livery("T2_Fairhaul_A9_Schemes")
def _(sheet):
    dims = sheet.dims
    white = 0xE8F2FC

    def paper(x, y, z):
        u = np.where(np.abs(x) > 0.62, y, x)
        grid = lambda mesh_size, line_width: (np.abs((z / mesh_size) % 1 - 0.5) > 0.5 - line_width / mesh_size) | (
            np.abs((u / mesh_size) % 1 - 0.5) > 0.5 - line_width / mesh_size
        )
        strength = np.where(grid(0.5, 0.006), 0.55, np.where(grid(0.1, 0.003), 0.24, 0))
        return np.broadcast_to((210, 228, 248), (len(x), 3)), strength

    sheet.solid(lambda x, y, z: ((24, 68, 140), np.ones(len(x))))
    sheet.solid(paper)

    def dim(canvas, u0, u1, v, label):
        canvas.line([(u0, v), (u1, v)], 0.010, white, smooth=0)
        for u, k in ((u0, 1), (u1, -1)):
            (
                canvas.line([(u, v - 0.05), (u, v + 0.05)], 0.008, white, smooth=0),
                canvas.poly([(u, v), (u + k * 0.07, v + 0.020), (u + k * 0.07, v - 0.020)], white),
            )
        canvas.text(label, (u0 + u1) / 2, v + 0.055, 0.065, white)

    def gear(canvas, u, v, r, teeth):
        outline = []
        for i in range(teeth):
            for tooth_angle, radius in ((-0.30, r * 0.86), (-0.18, r), (0.18, r), (0.30, r * 0.86)):
                angle = 2 * math.pi * (i + tooth_angle) / teeth
                outline.append((u + radius * math.cos(angle), v + radius * math.sin(angle)))
        canvas.line(outline + [outline[0]], 0.013, white, smooth=0)
        canvas.ring(u, v, r * 0.62, 0.009, white)
        canvas.ring(u, v, r * 0.22, 0.013, white)
        canvas.line([(u - r * 1.25, v), (u + r * 1.25, v)], 0.005, white, smooth=0)
        canvas.line([(u, v - r * 1.25), (u, v + r * 1.25)], 0.005, white, smooth=0)
        for k in range(5):
            angle = 2 * math.pi * k / 5
            canvas.ring(u + r * 0.42 * math.cos(angle), v + r * 0.42 * math.sin(angle), r * 0.12, 0.008, white)

    def draw_side(canvas):
        dim(canvas, dims.cowl + 0.10, dims.cab - 0.12, 1.12, "1580")
        dim(canvas, dims.cab + 0.14, dims.back - 0.12, 1.20, "1550")
        dim(canvas, dims.nose + 0.3, dims.cowl - 0.1, 1.26, "1780")
        u = (dims.cab + dims.back) / 2 + 0.04
        gear(canvas, u - 0.16, 2.62, 0.40, 18)
        gear(canvas, u + 0.38, 2.14, 0.21, 11)
        canvas.text("SECTION A-A", u, 1.78, 0.085, white)
        for k in range(4):  # piston and rod on the door
            x = dims.cowl + 0.28 + k * 0.20
            z = 1.62 + (0.08, -0.05, 0.10, -0.02)[k]
            canvas.line([(x - 0.07, z), (x + 0.07, z), (x + 0.07, z + 0.13), (x - 0.07, z + 0.13), (x - 0.07, z)], 0.010, white, smooth=0)
            canvas.line([(x - 0.07, z + 0.09), (x + 0.07, z + 0.09)], 0.006, white, smooth=0)
            canvas.line([(x, z), (x + 0.03 * (-1) ** k, 1.38)], 0.016, white, smooth=0)
            canvas.ring(x + 0.03 * (-1) ** k, 1.37, 0.035, 0.010, white)
        canvas.line([(dims.nose - 0.1, 1.44), (dims.nose + 0.5, 1.60), (dims.cowl - 0.1, 1.80)], 0.010, white)
        canvas.text("R 2400", dims.nose + 0.95, 1.56, 0.07, white, turn=0)

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: (
            gear(canvas, 0, 2.2, 0.62, 24),
            dim(canvas, -0.9, 0.9, 1.4, "2340"),
            canvas.text("SHEET 9 OF 9", 0, 1.2, 0.10, white),
        )
    )
    sheet.top(lambda canvas: (gear(canvas, 0, dims.nose + 1.0, 0.30, 16),))


# dragons: one drawing, three natures
DRAGON_JAW = [
    (0.05, -0.08),
    (-0.14, -0.10),
    (-0.32, -0.14),
    (-0.50, -0.25),
    (-0.66, -0.33),
    (-0.78, -0.31),
    (-0.83, -0.37),
    (-0.74, -0.45),
    (-0.54, -0.44),
    (-0.34, -0.35),
    (-0.14, -0.27),
    (0.06, -0.22),
]
DRAGON_SKULL = [
    (0.06, 0.20),
    (-0.10, 0.28),
    (-0.26, 0.26),
    (-0.38, 0.21),
    (-0.52, 0.14),
    (-0.70, 0.15),
    (-0.84, 0.17),
    (-0.95, 0.09),
    (-0.97, -0.01),
    (-0.85, -0.03),
    (-0.66, -0.01),
    (-0.46, -0.02),
    (-0.30, -0.07),
    (-0.12, -0.13),
    (0.06, -0.15),
]
DRAGON_HORNS = (
    [(-0.22, 0.21), (-0.06, 0.36), (0.14, 0.46), (0.40, 0.47), (0.18, 0.38), (0.04, 0.28), (-0.02, 0.18)],
    [(-0.14, 0.10), (0.06, 0.20), (0.30, 0.25), (0.12, 0.12), (0.0, 0.04)],
)
DRAGON_SCALES = (  # on the head: place and size
    (-0.62, 0.09, 0.030),
    (-0.54, 0.07, 0.028),
    (-0.70, 0.075, 0.028),
    (-0.20, 0.05, 0.045),
    (-0.10, 0.14, 0.045),
    (-0.10, 0.0, 0.045),
    (-0.22, 0.17, 0.035),
    (-0.30, 0.02, 0.035),
)


class Dragon:
    """Places on the head are shares of its size, from its joint with the neck; the snout points to -u."""

    def __init__(self, canvas, dims, body, belly, line, low):
        self.canvas = canvas
        self.dims = dims
        self.body = body
        self.belly = belly
        self.line = line
        self.low = low
        self.sleeper_length = dims.back - dims.cab
        self.size = min(1.62, self.sleeper_length * 0.86)
        self.head = (dims.cab + 0.02 + self.size * 0.97, min(2.42, dims.top - 0.62) + low * 0.3)

    def on_head(self, points):
        return [(self.head[0] + u * self.size, self.head[1] + v * self.size) for u, v in points]

    def on_head_poly(self, points, colour, **options):
        self.canvas.poly(self.on_head(points), colour, **options)

    def wing(self, colour):
        """Behind the head, over the roof."""
        dims = self.dims
        root = (dims.back - 0.05, self.head[1] - 0.55)
        tips = [
            (dims.cab - 0.1, dims.top + 0.25),
            (dims.cab + self.sleeper_length * 0.35, dims.top + 0.55),
            (dims.cab + self.sleeper_length * 0.72, dims.top + 0.45),
            (dims.back + 0.3, dims.top + 0.1),
        ]
        outline = [root]
        for (u, z), (next_u, next_z) in zip(tips, tips[1:]):
            outline += [(u, z), ((u + next_u) / 2 * 0.85 + root[0] * 0.15, (z + next_z) / 2 * 0.85 + root[1] * 0.15)]
        self.canvas.poly(outline + [tips[-1]], colour)
        for tip in tips:
            knuckle = ((root[0] + tip[0]) / 2 + 0.04, (root[1] + tip[1]) / 2 + 0.05)
            self.canvas.line([root, knuckle, tip], 0.055, self.line, taper="end")

    def coil(self):
        """Tail and neck as one band along a curve, with spikes, a ribbed belly and scales."""
        canvas, dims, low, size = self.canvas, self.dims, self.low, self.size
        head_u, head_z = self.head
        spine = spline(
            [
                (dims.cowl - 0.55, 1.02 + low),
                (dims.cowl + 0.3, 1.16 + low),
                (dims.cab - 0.2, 1.02 + low),
                (dims.cab + self.sleeper_length * 0.38, 1.16 + low),
                (dims.back - self.sleeper_length * 0.20, 1.32 + low),
                (dims.back - 0.17, head_z - 0.62),
                (dims.back - 0.22, head_z - 0.16),
                (head_u + 0.10 * size, head_z + 0.02),
            ],
            24,
        )
        count = len(spine)
        along = np.gradient(spine, axis=0)
        along /= np.hypot(*along.T)[:, None]
        across = np.c_[-along[:, 1], along[:, 0]]
        progress = np.linspace(0, 1, count)
        girth = size * (0.012 + 0.165 * np.clip(progress * 1.35, 0, 1) ** 0.9)

        def band(first, last, colour, edge=0.0):
            """The part of the body between two shares of its girth."""
            girths = girth[:, None]
            canvas.poly(list(spine + across * (girths + edge) * first) + list((spine + across * (girths + edge) * last)[::-1]), colour)

        for i in range(10, count - 8, 7):
            foot = spine[i] - across[i] * girth[i] * 0.8
            tip = spine[i] - across[i] * (girth[i] + 0.10 * size * min(1, progress[i] + 0.25)) - along[i] * 0.07 * size
            canvas.poly([foot - along[i] * 0.07 * size, foot + along[i] * 0.07 * size, tip], self.line)
            canvas.poly([foot - along[i] * 0.045 * size, foot + along[i] * 0.045 * size, tip * 0.82 + foot * 0.18], self.belly)
        band(1, -1, self.line, 0.022)
        band(1, -1, self.body)
        band(0.96, 0.40, self.belly)
        for i in range(4, count - 2, 4):
            rib = [spine[i] + across[i] * girth[i] * 0.40, spine[i] + across[i] * girth[i] * 0.96 + along[i] * 0.02]
            canvas.line(rib, 0.012, self.line, smooth=0)
        for i in range(12, count - 3, 4):
            for aside in (-0.72, -0.36, 0.0):
                centre = spine[i + (2 if aside == -0.36 else 0)] + across[i] * girth[i] * aside
                forward, sideways = along[i] * girth[i] * 0.24, across[i] * girth[i] * 0.24
                for back, wide, front, shade in ((1.1, 0.8, 1.2, 0.55), (0.7, 0.5, 0.9, 1.15)):
                    corners = [centre - forward * back, centre + sideways * wide, centre + forward * front, centre - sideways * wide]
                    canvas.poly(corners, tuple_dark(self.body, shade), smooth=3)

    def crest(self):
        """Spikes behind the skull, and the horns."""
        for i in range(6):
            u, v = 0.02 - i * 0.015, 0.16 - i * 0.075
            longer = 0.05 * (i % 2)
            self.on_head_poly([(u - 0.05, v), (u + 0.20 + longer, v + 0.07 - i * 0.045), (u - 0.03, v - 0.09)], self.line)
            self.on_head_poly([(u - 0.05, v - 0.012), (u + 0.17 + longer, v + 0.058 - i * 0.045), (u - 0.03, v - 0.075)], self.belly)
        for horn in DRAGON_HORNS:
            self.on_head_poly([(u * 1.04 - 0.006, v * 1.05) for u, v in horn], self.line, smooth=5)
            self.on_head_poly(horn, self.belly, smooth=5)
            for u, v in ((0.02, 0.36), (0.10, 0.41), (0.18, 0.44)):
                self.canvas.line(self.on_head([(u, v), (u + 0.03, v - 0.07)]), 0.010 * self.size, self.line, smooth=0)

    def mouth(self):
        """The throat and tongue, both jaws over them, and the teeth."""
        self.on_head_poly([(-0.28, -0.06), (-0.62, -0.03), (-0.84, -0.06), (-0.76, -0.32), (-0.50, -0.30), (-0.18, -0.14)], 0x3C0808)
        tongue = self.on_head([(-0.26, -0.16), (-0.46, -0.20), (-0.62, -0.24), (-0.74, -0.19)])
        self.canvas.line(tongue, 0.075 * self.size, 0xC03030, taper="end")
        for part, colour in ((DRAGON_JAW, tuple_dark(self.body, 0.80)), (DRAGON_SKULL, self.body)):
            self.on_head_poly([(u * 1.02 - 0.004, v + (0.016 if v > -0.1 else -0.016)) for u, v in part], self.line, smooth=4)
            self.on_head_poly(part, colour, smooth=4)
        for i in range(8):
            u = -0.88 + i * 0.078
            length = 0.15 if i in (0, 1) else 0.085
            gum = -0.335 + 0.020 * i
            self.on_head_poly([(u - 0.026, -0.02), (u + 0.026, -0.02), (u - 0.006, -0.02 - length)], 0xFCF8EC)
            self.on_head_poly([(u + 0.05, gum), (u + 0.095, -0.335 + 0.022 * i), (u + 0.066, gum + length * 0.85)], 0xFCF8EC)

    def face(self, eye):
        """Scales, eye, brow and nostril."""
        black = 0x100404
        for u, v, size in DRAGON_SCALES:
            edge = [(u - size, v), (u, v + size * 0.7), (u + size, v), (u, v - size * 0.7)]
            light = [(u - size * 0.6, v), (u, v + size * 0.4), (u + size * 0.7, v), (u, v - size * 0.4)]
            self.on_head_poly(edge, tuple_dark(self.body, 0.62), smooth=3)
            self.on_head_poly(light, tuple_dark(self.body, 1.2), smooth=3)
        self.on_head_poly([(-0.54, 0.12), (-0.41, 0.18), (-0.27, 0.13), (-0.38, 0.06)], black, smooth=4)
        self.on_head_poly([(-0.50, 0.118), (-0.41, 0.158), (-0.31, 0.126), (-0.39, 0.080)], eye, smooth=4)
        self.on_head_poly([(-0.42, 0.155), (-0.395, 0.155), (-0.39, 0.084), (-0.41, 0.084)], black)
        self.canvas.dot(*self.on_head([(-0.435, 0.137)])[0], 0.012 * self.size, 0xFFFFFF)
        brow = self.on_head([(-0.60, 0.16), (-0.43, 0.225), (-0.22, 0.20)])
        self.canvas.line(brow, 0.050 * self.size, tuple_dark(self.body, 0.45), taper=True)
        self.on_head_poly([(-0.92, 0.09), (-0.87, 0.125), (-0.85, 0.085)], black, smooth=3)


def dragon(canvas, dims, body, belly, line, wing, eye, breath, low=0):
    """a great head on the sleeper, breathing over door and hood; neck and tail coil below it"""
    beast = Dragon(canvas, dims, body, belly, line, low)
    beast.wing(wing)
    beast.coil()
    head_u, head_z = beast.head
    breath(canvas, head_u - 0.66 * beast.size, head_z - 0.10 * beast.size, dims, low)
    beast.crest()
    beast.mouth()
    beast.face(eye)


def stream(canvas, u, v, dims, low, colours, count=9, seed=1, thick=0.11):
    """breath from the mouth down over door and hood to the nose"""
    dice = np.random.RandomState(seed)
    tongues = [((i - (count - 1) / 2) / (count - 1) * 2, dice.rand(), dice.rand()) for i in range(count)]
    z_middle = 1.45 + low
    for growth, colour in colours:
        for spread, reach, sway in tongues:
            end = dims.nose - 0.3 + 1.5 * reach * reach
            mid = [
                (u + 0.08, v),
                (u - 0.25, v + spread * 0.05),
                (dims.cab - 0.25, lerp(v, z_middle, 0.62) + spread * 0.14),
                (dims.cowl + 0.35, z_middle + 0.10 + spread * 0.23 + 0.05 * (sway - 0.5)),
                (lerp(dims.cowl, end, 0.5), z_middle + spread * 0.31 + 0.10 * (sway - 0.5)),
                (end, z_middle + spread * 0.38 + 0.16 * (sway - 0.3)),
            ]
            thicknesses = [0.05, 0.07, 0.10, 0.12, 0.09, 0.0]
            canvas.ribbon(
                [(x, z + k * growth * thick / 0.11) for (x, z), k in zip(mid, thicknesses)],
                [(x, z - k * growth * thick / 0.11) for (x, z), k in zip(mid, thicknesses)],
                colour,
            )


def tuple_dark(colour, factor):
    red, green, blue = rgb(colour)
    return int(min(255, red * factor)) << 16 | int(min(255, green * factor)) << 8 | int(min(255, blue * factor))


def fade(sheet, z0, z1, low, high, grain=0):
    low_colour, high_colour = np.array(rgb(low), float), np.array(rgb(high), float)
    sheet.solid(
        lambda x, y, z: (low_colour + (high_colour - low_colour) * np.clip((z - z0) / (z1 - z0), 0, 1)[:, None] ** 0.9, np.ones(len(z)))
    )


@livery("T3_Kesterwood_K61_RedDragon")
def _(sheet):
    dims = sheet.dims
    fade(sheet, 0.6, 3.4, 0x120204, 0x5C0C0C)
    fire = lambda canvas, u, v, dims, low: stream(
        canvas, u, v, dims, low, ((1.25, 0x9C1808), (0.92, 0xE85010), (0.46, 0xFFB020), (0.17, 0xFFF0A8)), thick=0.095
    )

    def draw_side(canvas):
        dragon(canvas, dims, 0xD82414, 0xF8C048, 0x140204, 0x7C140C, 0xFFE840, fire)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            flames(
                AlongHood(canvas),
                dims.nose,
                0,
                (0xC02808, 0xF07010, 0xFFC828),
                6,
                0.9,
                1.5,
                3,
                0.09,
                0.05,
            )
        ]
    )


@livery("T4_Grendal_G66_Dragon_blue")
def _(sheet):
    dims = sheet.dims
    fade(sheet, 0.5, 3.0, 0x020818, 0x0C3474)

    def bolt(canvas, u, v, dims, low):
        stream(canvas, u, v, dims, low, ((1.2, 0x0C4CA0), (0.6, 0x1C80D8)), 7, 3)
        dice = np.random.RandomState(4)
        for i in range(9):
            spread = (i - 4) / 4
            path = [(u + 0.05, v)]
            count = 13
            for k in range(1, count):
                along = k / (count - 1)
                x = lerp(u, dims.nose - 0.2 + 0.9 * dice.rand() * along, along)
                path.append((x, lerp(v, 1.45 + spread * 0.40, min(1, along * 1.7) ** 0.8) + 0.11 * (dice.rand() - 0.5) * min(1, along * 3)))
            canvas.line(path, 0.060, 0x58D0FC, smooth=0, taper="end")
            canvas.line(path, 0.024, 0xF8FEFF, smooth=0, taper="end")

    def draw_side(canvas):
        dice = np.random.RandomState(9)
        for i in range(34):
            star(
                canvas,
                dims.nose + (dims.back - dims.nose) * dice.rand(),
                1.0 + 2.1 * dice.rand(),
                0.015 + 0.045 * dice.rand(),
                0xB8E8FF,
                4,
                0.2,
                90,
                190,
            )
        dragon(canvas, dims, 0x1C84DC, 0xC8F0FC, 0x020818, 0x10407C, 0xF8FFB0, bolt)

    sheet.side(draw_side)
    sheet.top(
        lambda canvas: [
            canvas.line(
                [(k * 0.1, dims.nose), (k * 0.3, dims.nose + 0.5), (k * 0.12, dims.nose + 0.9), (k * 0.36, dims.cowl)],
                0.03,
                0x60D0FC,
                smooth=0,
                taper="end",
            )
            for k in (-1, 1)
        ]
    )


@livery("T4_Grendal_G66_Dragon_brown")
def _(sheet):
    dims = sheet.dims
    fade(sheet, 0.8, 3.0, 0x1C1008, 0x60442C)
    blots = noise((512, 1024), 46, 23, 3)
    grain = noise((512, 1024), 9, 2, 2)

    def spit(canvas, u, v, dims, low):
        stream(canvas, u, v, dims, low, ((1.2, 0x38220F), (0.80, 0x6C4626), (0.30, 0x98683C)), 7, 5)
        dice = np.random.RandomState(4)
        for i in range(110):
            k = dice.rand()
            spread = (dice.rand() - 0.5) * 1.2
            canvas.dot(
                lerp(u, dims.nose - 0.2, k),
                lerp(v, 1.48 + low, min(1, k * 1.8)) + spread * (k + 0.1) ** 0.6 * 0.9,
                0.014 + 0.055 * dice.rand() ** 2,
                (0x5C3C20, 0x98683C, 0x38220F)[i % 3],
            )

    def draw_side(canvas):
        dragon(canvas, dims, 0xA06C38, 0xECD8A4, 0x140C06, 0x4C3018, 0xA8F040, spit, 0.16)

    sheet.side(draw_side)

    def mud(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 40, 0, 1023).astype(int)
        k = np.clip((blots[j, i] * 0.9 + grain[j, i] * 0.25 + (1.30 - z) * 0.95 - 0.62) * 7, 0, 1)
        return np.array([74, 50, 28]) + (grain[j, i][:, None] - 0.5) * 60, k * 0.96

    sheet.solid(mud)


@livery("T4_West-Horn_W57_Sentinel")
def _(sheet):
    dims = sheet.dims
    green = 0x38E0A0
    u = (dims.cab + dims.back) / 2 + 0.04
    fade(sheet, 0.8, 3.3, 0x0C1418, 0x2C4448)

    def hexes(x, y, z):
        across = np.where(np.abs(x) > 0.62, y, x) / 0.11
        upwards = z / 0.11
        three_axes = np.stack([across, across * 0.5 + upwards * 0.866, -across * 0.5 + upwards * 0.866])
        to_edge = np.abs(((three_axes + 0.5) % 1) - 0.5).max(0)
        return (64, 110, 108), np.clip((to_edge - 0.44) * 30, 0, 1) * 0.35

    sheet.solid(hexes)

    def draw_side(canvas):
        for k in range(1, 8):
            canvas.ring(u, 2.42, k * 0.36, 0.012, green, 200 - k * 20)
        for k in range(24):
            angle = math.radians(150 + k * 1.6)
            reach = 2.9
            canvas.poly(
                [
                    (u, 2.42),
                    (u + reach * math.cos(angle), 2.42 + reach * math.sin(angle) * 1.0),
                    (u + reach * math.cos(angle + 0.03), 2.42 + reach * math.sin(angle + 0.03)),
                ],
                green,
                int(6 + k * 4.5),
            )
        eye = [
            (u - 0.62, 2.42),
            (u - 0.30, 2.70),
            (u, 2.78),
            (u + 0.30, 2.70),
            (u + 0.62, 2.42),
            (u + 0.30, 2.16),
            (u, 2.08),
            (u - 0.30, 2.16),
        ]
        canvas.poly([(u + (du - u) * 1.07, 2.42 + (dv - 2.42) * 1.12) for du, dv in eye], green, smooth=8)
        canvas.poly(eye, 0xF0F8F0, smooth=8)
        canvas.dot(u, 2.42, 0.29, 0x0C6C58)
        canvas.dot(u, 2.42, 0.25, 0x18A888)
        canvas.dot(u, 2.42, 0.13, 0x04100C)
        canvas.dot(u - 0.08, 2.51, 0.055, 0xFFFFFF)
        for k in range(12):
            angle = 2 * math.pi * k / 12
            canvas.line(
                [(u + 0.15 * math.cos(angle), 2.42 + 0.15 * math.sin(angle)), (u + 0.24 * math.cos(angle), 2.42 + 0.24 * math.sin(angle))],
                0.014,
                0x0C6C58,
                smooth=0,
            )
        for x, z in ((dims.nose + 0.9, 1.52), (dims.door, 1.42), (dims.cowl - 0.3, 1.30), (dims.cab + 0.2, 1.40), (dims.nose + 1.5, 1.70)):
            canvas.dot(x, z, 0.030, 0xF04830)
            canvas.ring(x, z, 0.07, 0.010, 0xF04830)
        canvas.text("LOOKOUT", dims.door, 1.70, 0.125, green)
        canvas.text("04", dims.nose + 0.6, 1.30, 0.14, green)

    sheet.side(draw_side)
    sheet.back(lambda canvas: [canvas.ring(0, 2.2, k * 0.2, 0.02, green, 230 - k * 30) for k in range(1, 6)])


@livery("T4_Kesterwood_K20_DesertSunset")
def _(sheet):
    dims = sheet.dims
    stops = np.array(
        [(0, 92, 28, 60), (1.15, 190, 52, 60), (1.75, 244, 120, 40), (2.25, 252, 190, 70), (2.75, 246, 140, 90), (3.2, 120, 60, 130)], float
    )
    middle = (dims.cab + dims.back) / 2 + 0.05
    sheet.solid(lambda x, y, z: (np.stack([np.interp(z, stops[:, 0], stops[:, i]) for i in (1, 2, 3)], 1), np.ones(len(z))))

    def draw_side(canvas):
        for radius, colour, alpha in ((0.95, 0xFFD870, 70), (0.80, 0xFFE088, 110), (0.66, 0xFFF0B0, 255)):
            canvas.dot(middle, 2.05, radius, colour, alpha)
        for k in range(5):
            z = 1.62 + k * 0.10
            canvas.box(middle - 0.7, z, middle + 0.7, z + 0.036 - k * 0.005, 0xF8A040, 255)
        for z, u0, width in ((2.75, middle - 0.5, 1.1), (2.62, middle + 0.5, 0.9), (2.90, middle + 0.2, 0.7), (2.48, middle - 1.1, 0.8)):
            canvas.line([(u0 - width / 2, z), (u0, z + 0.03), (u0 + width / 2, z)], 0.055, 0xD85870, taper=True)
        hills(canvas, 1.52, 0.42, 0x9C3038, 12, -2.2, 9, 0.36, True)
        hills(canvas, 1.28, 0.36, 0x5C1C34, 4, -2.2, 9, 0.44, True)
        hills(canvas, 1.06, 0.10, 0x24101C, 8, -2.2, 9, 0.5)
        for u, height in (
            (dims.cab + 0.32, 0.92),
            (dims.back - 0.25, 0.62),
            (dims.cowl + 0.40, 0.50),
            (dims.nose + 0.80, 0.46),
            (dims.cowl - 0.30, 0.34),
            (dims.cab - 0.35, 0.38),
        ):
            cactus(canvas, u, 1.06, height, 0x24101C)
        for u, v, span in ((middle + 0.35, 2.62, 0.10), (middle + 0.50, 2.70, 0.07), (middle + 0.18, 2.72, 0.06)):
            canvas.line([(u - span, v + span * 0.35), (u - span * 0.4, v + span * 0.5), (u, v)], 0.016, 0x3C1428, taper="start")
            canvas.line([(u + span, v + span * 0.35), (u + span * 0.4, v + span * 0.5), (u, v)], 0.016, 0x3C1428, taper="start")

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: (
            canvas.dot(0, 2.05, 0.62, 0xFFF0B0),
            hills(canvas, 1.52, 0.42, 0x9C3038, 12, -2, 2, 0.36, True),
            hills(canvas, 1.28, 0.36, 0x5C1C34, 4, -2, 2, 0.44, True),
            cactus(canvas, -0.7, 1.1, 0.8, 0x24101C),
            hills(canvas, 1.06, 0.10, 0x24101C, 8, -2, 2, 0.5),
        )
    )


@livery("T5_Pellbrook_P36_Night_Defender")
def _(sheet):
    dims = sheet.dims
    middle = (dims.cab + dims.back) / 2 + 0.05
    orange, green, ink = 0xF88818, 0xB8F0C0, 0x3C2058
    fade(sheet, 0.7, 3.0, 0x0C0618, 0x44246C)

    def draw_side(canvas):
        dice = np.random.RandomState(3)
        for i in range(50):
            canvas.dot(dims.cowl + (dims.back - dims.cowl) * dice.rand(), 1.5 + 1.5 * dice.rand(), 0.005 + 0.009 * dice.rand(), 0xE8E0FF)
        crescent = lambda part: [(middle + part * 0.50 * math.cos(t), 2.24 + 0.50 * math.sin(t)) for t in np.linspace(-1.9, 1.9, 24)]
        hollow = [(middle + 0.28 + 0.40 * math.cos(t), 2.24 + 0.475 * math.sin(t)) for t in np.linspace(1.95, 2 * math.pi - 1.95, 24)]
        canvas.poly(crescent(-1) + hollow[::-1], 0xE8E0FF, 120)
        for u, v, size in (
            (middle + 0.04, 2.34, 0.72),
            (middle + 0.44, 2.70, 0.24),
            (middle - 0.46, 1.86, 0.26),
            (dims.cowl + 0.6, 1.78, 0.42),
            (dims.cowl - 0.35, 1.70, 0.36),
            (dims.cowl - 0.95, 1.60, 0.28),
        ):
            moth(canvas, u, v, size, green, ink)
        for i in range(40):  # iron fence round the whole truck
            u = dims.nose - 0.1 + i * 0.165
            canvas.box(u - 0.012, 0.7, u + 0.012, 1.36, 0x0C0414)
            canvas.poly([(u - 0.035, 1.36), (u, 1.47), (u + 0.035, 1.36), (u, 1.33)], 0x0C0414)
        for z in (1.04, 1.26):
            canvas.box(-2, z, 9, z + 0.022, 0x0C0414)
        for u, v, size in ((dims.nose + 1.05, 1.24, 0.20), (dims.door, 1.26, 0.19)):  # lanterns with a grin
            canvas.dot(u, v, size * 1.10, 0x2C0C04, ry=size * 0.92)
            canvas.dot(u, v, size, orange, ry=size * 0.82)
            canvas.ring(u, v, size * 0.45, 0.008, 0xC85C08, 255, 0, 360)
            canvas.box(u - 0.02, v + size * 0.76, u + 0.03, v + size * 1.08, 0x3C6C28)
            for k in (-1, 1):
                canvas.poly(
                    [
                        (u + k * size * 0.52, v + size * 0.12),
                        (u + k * size * 0.14, v + size * 0.16),
                        (u + k * size * 0.36, v + size * 0.48),
                    ],
                    0xFFF4A0,
                )
            canvas.poly(
                [
                    (u - size * 0.62, v - size * 0.10),
                    (u - size * 0.36, v - size * 0.22),
                    (u - size * 0.24, v - size * 0.10),
                    (u - size * 0.08, v - size * 0.26),
                    (u + size * 0.08, v - size * 0.12),
                    (u + size * 0.24, v - size * 0.26),
                    (u + size * 0.38, v - size * 0.12),
                    (u + size * 0.62, v - size * 0.08),
                    (u + size * 0.34, v - size * 0.52),
                    (u, v - size * 0.60),
                    (u - size * 0.34, v - size * 0.52),
                ],
                0xFFF4A0,
            )

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: (
            moth(canvas, 0, 2.32, 1.0, green, ink),
            [canvas.box(x - 0.012, 0.8, x + 0.012, 1.4, 0x0C0414) for x in np.arange(-1.1, 1.2, 0.16)],
        )
    )
    sheet.top(lambda canvas: (moth(canvas, 0, dims.nose + 1.2, 0.8, green, ink), moth(canvas, 0, dims.cowl + 0.9, 0.9, green, ink)))


# ---------------------------------------------------------------- from chests
@livery("T2_Stannard_A_line")
def _(sheet):
    dims = sheet.dims
    white = 0xF0E4C8
    orange = 0xE86C30

    def draw_side(canvas):
        for i, (z, start, width, colour) in enumerate(
            (
                (1.30, 0.2, 0.07, white),
                (1.46, 0.7, 0.05, white),
                (1.62, 0.1, 0.035, orange),
                (1.76, 1.0, 0.045, white),
                (2.10, 2.7, 0.06, white),
                (2.36, 2.9, 0.045, orange),
                (2.62, 2.8, 0.06, white),
                (2.86, 3.1, 0.04, white),
            )
        ):
            canvas.line(
                [
                    (dims.nose + start - 0.4, z - 0.02),
                    (dims.nose + start + 0.7, z + 0.03),
                    (dims.nose + start + 1.5, z - 0.03),
                    (dims.nose + start + 2.3, z + 0.05),
                    (dims.back + 0.6, z + 0.12),
                ],
                width,
                colour,
                taper=True,
            )
        canvas.text("Second Wind", dims.nose + 0.78, 1.54, 0.125, white, 0x1C5450, 0.012, slant=0.2)

    sheet.side(draw_side)
    sheet.solid(lambda x, y, z: ((240, 228, 200), (z > dims.roof - 0.10) * (y < dims.cab + 0.02) * 1.0), TOP)


@livery("T3_Fairhaul_C12")
def _(sheet):
    dims = sheet.dims
    u = (dims.cab + dims.back) / 2 + 0.05
    orange, white = 0xF08020, 0xF0ECE0

    def draw_side(canvas):
        canvas.dot(u, 2.34, 0.37, orange)
        canvas.dot(u, 2.34, 0.335, white)
        for k in range(12):
            angle = math.radians(30 * k)
            mark = [(u + r * math.cos(angle), 2.34 + r * math.sin(angle)) for r in (0.26, 0.31)]
            canvas.line(mark, 0.026 if k % 3 == 0 else 0.014, 0x202428, smooth=0)
        canvas.line([(u, 2.34), (u - 0.10, 2.50)], 0.034, 0x202428, smooth=0)
        canvas.line([(u, 2.34), (u + 0.02, 2.62)], 0.024, 0x202428, smooth=0)
        canvas.line([(u, 2.34), (u + 0.20, 2.22)], 0.010, 0xD02020, smooth=0)
        canvas.dot(u, 2.34, 0.026, 0x202428)
        for i in range(23):
            x = dims.nose + 0.55 + (i // 5) * 0.34 + (i % 5) * 0.055
            if i % 5 < 4:
                canvas.line([(x, 1.28), (x + 0.01, 1.46)], 0.018, white, smooth=0)
            else:
                canvas.line([(x - 0.24, 1.30), (x - 0.02, 1.44)], 0.018, orange, smooth=0)
        canvas.line([(dims.nose - 0.3, 1.20), (dims.cowl, 1.20), (dims.cab, 1.20), (dims.back + 0.3, 1.20)], 0.045, orange, smooth=0)
        canvas.text("OVERTIME", dims.door, 1.56, 0.12, white)

    sheet.side(draw_side)
    sheet.back(lambda canvas: canvas.box(-1.4, 1.18, 1.4, 1.222, orange))


@livery("T4_Grendal_G63")
def _(sheet):
    dims = sheet.dims
    u = (dims.cab + dims.back) / 2 + 0.02

    def draw_side(canvas):  # a wave that dies away
        x = np.linspace(dims.nose, dims.back + 0.2, 420)
        along = (x - dims.nose) / (dims.back - dims.nose)
        swing = 0.20 * np.clip(1 - along * 1.25, 0, 1) ** 1.6 * np.clip(along * 9, 0, 1)
        canvas.line(np.c_[x, 1.46 + swing * np.sin(x * 17 + np.sin(x * 5) * 1.5)], 0.016, 0xF8F8F8, smooth=0)
        canvas.text("big quiet", u + 0.55, 1.58, 0.085, 0xF8F8F8)

    sheet.side(draw_side)


@livery("T5_Kesterwood_K80")
def _(sheet):
    dims = sheet.dims
    black, gold = 0x14100C, 0xF8ECC0
    centre_u, centre_z = dims.door, 0.62

    def arch(x, y, z):  # stones of an arch over the door
        distance = np.hypot(y - centre_u, z - centre_z)
        angle = np.arctan2(z - centre_z, y - centre_u)
        ring = np.floor((distance - 0.62) / 0.30)
        stone = np.floor(angle * (7 + ring * 2.0) / np.pi * 1.0 + 0.5)
        joint = (np.abs(((distance - 0.62) / 0.30) % 1 - 0.5) > 0.465) | (
            np.abs((angle * (7 + ring * 2) / np.pi + 0.5) % 1 - 0.5) > 0.5 - 0.010 / np.maximum(distance, 0.2) * (7 + ring * 2) / np.pi
        )
        dark = (stone + ring) % 2 == 0
        covered = (distance > 0.62) & (z > 0.6)
        return np.where(joint[:, None], rgb(gold), np.where(dark[:, None], rgb(black), (110, 84, 40))), covered * np.where(
            joint, 1.0, np.where(dark, 1.0, 0)
        )

    sheet.solid(arch, SIDES)
    sheet.side(
        lambda canvas: (
            canvas.poly([(centre_u - 0.10, 1.22), (centre_u + 0.10, 1.22), (centre_u + 0.17, 1.56), (centre_u - 0.17, 1.56)], gold),
            canvas.poly([(centre_u - 0.08, 1.24), (centre_u + 0.08, 1.24), (centre_u + 0.14, 1.54), (centre_u - 0.14, 1.54)], black),
            canvas.text("K", centre_u, 1.39, 0.19, gold),
        )
    )
    sheet.top(
        lambda canvas: (
            canvas.box(-0.42, -2, -0.20, 9, black),
            canvas.box(0.20, -2, 0.42, 9, black),
            canvas.box(-0.47, -2, -0.45, 9, gold),
            canvas.box(0.45, -2, 0.47, 9, gold),
        )
    )


# ---------------------------------------------------------------- festival pairs
@livery("T1_Bulwark")
def _(sheet):
    dims = sheet.dims
    clouds = noise((400, 900), 90, 17, 2)

    def camo(x, y, z):
        j, i = np.clip(z * 85 + x * 15, 0, 399).astype(int), np.clip(y * 90 + 220, 0, 899).astype(int)
        value = clouds[j, i]
        return np.where((value > 0.56)[:, None], (98, 82, 54), (34, 38, 28)), ((value > 0.56) | (value < 0.43)) * 1.0

    sheet.solid(camo)
    sheet.side(lambda canvas: (canvas.text("B 17", dims.door, 1.60, 0.17, 0xE4DFC8), None))
    sheet.front(lambda canvas: canvas.text("17", 0.0, 1.0, 0.10, 0xE4DFC8))


@livery("T1_Marshal_Police")
def _(sheet):
    dims = sheet.dims
    white, gold = 0xF0F0EC, 0xE0B030

    def draw_side(canvas):
        canvas.poly([(dims.cowl - 0.1, 0), (dims.cowl + 0.10, 2.4), (dims.cab + 0.9, 2.4), (dims.cab + 0.55, 0)], white)
        canvas.poly([(dims.cab + 0.66, 0), (dims.cab + 1.01, 2.4), (dims.cab + 1.08, 2.4), (dims.cab + 0.73, 0)], gold)
        u = dims.cowl + 0.62
        star(canvas, u, 1.56, 0.27, 0x101C34, 7, 0.62)
        star(canvas, u, 1.56, 0.24, gold, 7, 0.62)
        canvas.dot(u, 1.56, 0.12, 0x101C34)
        canvas.text("M", u, 1.56, 0.15, gold)
        canvas.text("MARSHAL", dims.back - 0.76, 1.66, 0.145, white)
        canvas.box(dims.back - 1.12, 1.50, dims.back - 0.40, 1.525, gold)
        checker(canvas, dims.nose - 0.5, 1.30, 16, 2, 0.10, white)

    sheet.side(draw_side)
    sheet.back(lambda canvas: (canvas.text("MARSHAL", 0, 2.0, 0.30, white), checker(canvas, -1.2, 1.2, 20, 2, 0.12, white)))
    sheet.top(lambda canvas: canvas.text("12", 0, dims.cab + 1.1, 0.9, white))


@livery("T1_Pellbrook_1949")
def _(sheet):
    dims = sheet.dims
    cream, gold = (228, 220, 192), (200, 160, 64)
    sheet.solid(lambda x, y, z: (np.where((z > 1.925)[:, None], cream, gold), (z > 1.905) * (y > dims.cowl - 0.06) * 1.0))
    sheet.side(
        lambda canvas: (
            canvas.line([(dims.nose + 0.3, 1.30), (dims.cowl, 1.24), (dims.cab - 0.1, 1.24)], 0.012, 0xC8A040),
            [scroll(canvas, dims.door, 1.52, 0.17, 0xC8A040, 0.010, k) for k in (1, -1)],
        )
    )


@livery("T1_Cardale_1948")
def _(sheet):
    dims = sheet.dims
    gold = 0xF0D080

    def draw_side(canvas):
        canvas.text("Grandad", dims.door, 1.56, 0.145, gold, 0x2C0C08, 0.010)
        canvas.text("& SONS", dims.door, 1.38, 0.075, gold)
        for k in (1, -1):
            scroll(canvas, dims.door, 1.24, 0.13, gold, 0.010, k)
        canvas.line([(dims.nose + 0.2, 1.36), (dims.nose + 0.9, 1.40), (dims.cowl - 0.06, 1.44)], 0.012, gold, taper=True)

    sheet.side(draw_side)
    sheet.solid(lambda x, y, z: ((36, 28, 24), (z < 1.16) * (y < dims.back + 0.4) * (np.abs(x) > 0.66) * 1.0))
    sheet.solid(lambda x, y, z: ((36, 28, 24), (z > dims.roof - 0.30) * 1.0))


@livery("T1_Talvik_Cab")
def _(sheet):
    dims = sheet.dims
    cream = (244, 234, 208)
    sheet.solid(
        lambda x, y, z: (
            cream,
            (z > 1.74 + 0.16 * np.clip((-0.6 - y) / 0.7, 0, 1) ** 2 * (np.abs(x) > 0.05) * np.clip(np.abs(x), 0, 1)) * 1.0,
        )
    )
    sheet.side(
        lambda canvas: (
            canvas.line([(dims.nose - 0.1, 1.715), (dims.back + 0.2, 1.715)], 0.016, 0xD84830, smooth=0),
            canvas.text("Lunchbox", dims.nose + 1.02, 1.49, 0.115, 0xF4EAD0, slant=0.18),
            checker(canvas, dims.nose - 0.2, 1.16, 40, 2, 0.05, 0xF4EAD0),
        )
    )
    sheet.back(lambda canvas: (checker(canvas, -1.2, 1.16, 48, 2, 0.05, 0xF4EAD0), canvas.box(-1.3, 1.707, 1.3, 1.723, 0xD84830)))


@livery("T1_Fenwick_F-Cab_2018")
def _(sheet):
    dims = sheet.dims
    colours = (0xF05820, 0xF88C20, 0xFCB838, 0x283038)

    def draw_side(canvas, full=False):
        size = 0.17
        dice = np.random.RandomState(7)
        for i in range(22):
            for j in range(20):
                u, v = (-1.45 if full else dims.nose - 0.2) + i * size, 0.2 + j * size * 0.95
                share = 0.62 if full else (i * size + (3.9 - v) * -0.35 + 0.9) / 2.4
                for half in (0, 1):
                    if dice.rand() < share * 1.15 - 0.35:
                        colour = colours[int(dice.rand() * 4) if dice.rand() > 0.3 else 0]
                        canvas.poly(
                            [(u, v), (u + size, v), (u, v + size * 0.95)]
                            if half == 0
                            else [(u + size, v + size * 0.95), (u + size, v), (u, v + size * 0.95)],
                            colour,
                        )

    def draw_brow(canvas):
        """Name on a dark board above the glass, the sides' triangles at both its ends."""
        canvas.box(-1.4, dims.roof - 0.70, 1.4, dims.roof - 0.16, 0x283038)
        dice = np.random.RandomState(3)
        for side in (-1, 1):
            for i in range(4):
                for j in range(4):
                    u, v = side * (1.36 - i * 0.16), dims.roof - 0.71 + j * 0.15
                    if dice.rand() < 1.05 - i * 0.22:
                        canvas.poly([(u, v), (u - side * 0.16, v), (u, v + 0.15)], colours[int(dice.rand() * 3)])
                    if dice.rand() < 0.85 - i * 0.22:
                        canvas.poly([(u - side * 0.16, v + 0.15), (u - side * 0.16, v), (u, v + 0.15)], colours[int(dice.rand() * 3)])
        canvas.text("FLATFACE", 0, dims.roof - 0.52, 0.17, 0xF4F4F0, wide=1.25)

    sheet.side(draw_side)
    sheet.front(draw_brow)
    sheet.back(lambda canvas: draw_side(canvas, True))


@livery("T1_Pumper_Fire")
def _(sheet):
    dims = sheet.dims
    white, gold = 0xF4F0E4, 0xF0C020
    sheet.solid(lambda x, y, z: ((244, 240, 228), (z > dims.roof - 0.30) * (y < dims.back + 0.02) * 1.0))

    def draw_side(canvas):
        canvas.box(-2, 1.14, 9, 1.32, white)
        canvas.box(-2, 1.10, 9, 1.122, gold)
        canvas.box(-2, 1.338, 9, 1.36, gold)
        canvas.text("PUMPER", dims.nose + 0.80, 1.54, 0.15, gold, 0x500804, 0.012)
        canvas.text("4", dims.back - 0.62, 1.56, 0.26, gold, 0x500804, 0.014)
        for k in (1, -1):
            scroll(canvas, dims.back - 0.62, 1.80, 0.12, gold, 0.010, k)

    sheet.side(draw_side)
    sheet.front(lambda canvas: (canvas.box(-1.3, 1.14, -0.56, 1.32, white), canvas.box(0.56, 1.14, 1.3, 1.32, white)))
    sheet.solid(
        lambda x, y, z: (
            np.where(((((np.abs(x) + z) / 0.28) % 1) < 0.5)[:, None], (240, 192, 32), (184, 20, 16)),
            (y > dims.tail - 0.25) * (z < 2.6) * 1.0,
        ),
        BACK,
    )


@livery("T1_Ladder_II_Fire")
def _(sheet):
    dims = sheet.dims
    yellow = 0xE8E020

    def draw_side(canvas):
        checker(canvas, -2.1, 1.20, 48, 2, 0.17, yellow, 0x183C8C)
        canvas.text("LADDER 2", dims.door, 1.63, 0.085, 0xF8F8F0)
        canvas.box(-2, dims.roof - 0.16, 9, 4, 0xF4F4EC)

    sheet.side(draw_side)
    sheet.solid(lambda x, y, z: ((244, 244, 236), (z > dims.roof - 0.16) * (y < dims.back + 0.05) * 1.0))
    sheet.front(lambda canvas: [checker(canvas, -1.36 if k < 0 else 0.68, 1.20, 4, 2, 0.17, yellow, 0x183C8C) for k in (-1, 1)])
    sheet.solid(
        lambda x, y, z: (
            np.where(((((np.abs(x) + z) / 0.28) % 1) < 0.5)[:, None], (232, 224, 32), (200, 32, 16)),
            (y > dims.tail - 0.3) * 1.0,
        ),
        BACK,
    )


# ---------------------------------------------------------------- trailers
@livery("T1_trailer_box")
def _(sheet):
    dims = sheet.dims
    front, back = dims.nose, dims.tail
    middle = (front + back) / 2

    def draw_side(canvas):
        canvas.ribbon(
            [(front, 1.9), (front + 2.2, 1.75), (middle + 0.4, 2.2), (back - 1.8, 3.1), (back + 0.4, 3.5)],
            [(front, 1.0), (front + 2.2, 1.0), (middle + 0.4, 1.0), (back - 1.8, 1.0), (back + 0.4, 1.0)],
            0x1C4C94,
        )
        canvas.ribbon(
            [(front, 2.02), (front + 2.2, 1.88), (middle + 0.4, 2.34), (back - 1.8, 3.26), (back + 0.4, 3.66)],
            [(front, 1.94), (front + 2.2, 1.79), (middle + 0.4, 2.24), (back - 1.8, 3.14), (back + 0.4, 3.54)],
            0xE0581C,
        )
        canvas.text("FAIR & FAST", middle - 1.3, 2.92, 0.42, 0x1C4C94, slant=0.15)
        canvas.text("we carry what you forgot", middle - 1.35, 2.52, 0.13, 0xE0581C)
        u = back - 1.55
        canvas.poly([(u - 0.55, 1.5), (u + 0.55, 1.5), (u + 0.55, 2.35), (u - 0.55, 2.35)], 0xF0E8D4)
        for z in (1.70, 1.92, 2.13):
            canvas.box(u - 0.55, z, u + 0.55, z + 0.04, 0xB88C50)
        canvas.poly(
            [(u - 0.1, 1.60), (u + 0.1, 1.60), (u + 0.1, 1.92), (u + 0.24, 1.92), (u, 2.22), (u - 0.24, 1.92), (u - 0.1, 1.92)], 0xE0581C
        )

    sheet.side(draw_side)
    sheet.back(
        lambda canvas: (
            canvas.box(-1.3, 1.3, 1.3, 2.0, 0x1C4C94),
            canvas.box(-1.3, 2.03, 1.3, 2.09, 0xE0581C),
            canvas.text("FAIR", 0.54, 2.95, 0.24, 0x1C4C94),
            canvas.text("& FAST", -0.54, 2.95, 0.20, 0x1C4C94, wide=0.86),
        )
    )


@livery("T2_trailer_open_wood")
def _(sheet):
    sheet.solid(
        lambda x, y, z: (
            np.where(((((np.abs(x) + z) / 0.30) % 1) < 0.5)[:, None], (240, 190, 40), (28, 28, 28)),
            ((z > 2.5) & (z < 2.62)) * 1.0,
        ),
        (0, 1, 3, 4),
    )
    sheet.front(
        lambda canvas: (pine(canvas, -0.5, 1.5, 0.9, 0xE8DCB8), pine(canvas, 0, 1.4, 1.1, 0xE8DCB8), pine(canvas, 0.5, 1.5, 0.9, 0xE8DCB8))
    )


# names on the backs that have no picture
BACKS = {
    "T1_Fairhaul_C12": ("DRAYMAN", 0x1C4C94, None, 0, 1.25),
    "T1_Norvane_Drovere": ("BLUFF", 0xF4C070),
    "T1_Pellbrook_1949": ("Forty-Nine", 0xC8A040),
    "T1_Talvik_Cab": ("Lunchbox", 0xD84830),
    "T1_West_Horn_Sport": ("SUNDAY BEST", 0xC81820),
    "T2_Grendal_G66": ("BOXER 60", 0xF4F0E4),
    "T2_Pellbrook_P38": ("NIGHT HAULER", 0xD8B040),
    "T2_Stannard_A_line": ("Second Wind", 0xF0E4C8, 0x1C5450),
    "T2_West-Horn_W57": ("TALL SIX", 0xE8DCC0),
    "T3_Fairhaul_C12": ("OVERTIME", 0xF0ECE0),
    "T3_Fairhaul_Meridian": ("MERIDIAN", 0x0C4C9C, None, 0.16),
    "T3_Grendal_G63": ("LONGRIDER", 0x0C4A66),
    "T3_Kesterwood_K61": ("RIDGEBACK", 0xF0C020),
    "T3_Stannard_A_line": ("Iron Annie", 0xF0E4C8, 0x401408),
    "T4_Fairhaul_D12": ("SLEDGE", 0xF0F0EC),
    "T4_Grendal_G63": ("big quiet", 0xF8F8F8),
    "T4_Grendal_G66_Dragon_blue": ("BLUE DRAGON", 0xC8F0FC),
    "T4_Pellbrook_P38": ("COLD FRONT", 0x1C58B0, None, 0.10),
    "T4_West_Horn_W48": ("GAVEL", 0xE8B848, 0x2C0406, 0, 0.86),
    "T5_Kesterwood_K80": ("KEY\nSTONE", 0x14100C, None, 0.06, 0.80),
    "T5_Macklin_M71": ("71", 0xF0ECE0, 0x20241C),
    "T5_Valdern_V9": ("NEEDLE", 0x04343C, None, -0.25, 0.93),
}

if __name__ == "__main__":
    trucks = os.path.join(HERE, "..", "..", "content", "trucks")
    models, out = os.path.join(trucks, "models"), os.path.join(trucks, "liveries")
    for name in sys.argv[1:] or LIVERIES:
        try:
            sheet = Sheet(os.path.join(models, name + ".glb"))
            LIVERIES[name](sheet)
            if name in BACKS:
                name_on_back(sheet, *BACKS[name])
            print(name, sheet.save(os.path.join(out, name + ".png")) // 1024, "KB", flush=True)
        except Exception:
            import traceback

            print("Error in", name)
            traceback.print_exc()
