"""liveries.py [NAME...]: one picture for each truck, 1024 x 1024. Where it is clear the player's paint shows."""
import os, sys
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
def stripe(canvas, z, height, colour, u0=-2.2, u1=9, alpha=255):
    """A level stripe with its lower edge at z."""
    canvas.box(u0, z, u1, z + height, colour, alpha)


def slash(canvas, u, width, colour, slope=0.9, alpha=255, z0=0, z1=4.4):
    """A slanted stripe from z0 to z1."""
    canvas.poly([(u + z0 * slope, z0), (u + width + z0 * slope, z0), (u + width + z1 * slope, z1), (u + z1 * slope, z1)], colour, alpha)


def checker(canvas, u0, z0, columns, rows, side, a, b=None):
    for i in range(columns):
        for j in range(rows):
            if (i + j) % 2 == 0:
                canvas.box(u0 + i * side, z0 + j * side, u0 + i * side + side, z0 + j * side + side, a)
            elif b is not None:
                canvas.box(u0 + i * side, z0 + j * side, u0 + i * side + side, z0 + j * side + side, b)


def flames(canvas, u, z, colours, count=7, span=0.95, L0=1.9, seed=4, thick=0.125, lift=0.22, lead=0.8):
    r = np.random.RandomState(seed)
    T = [(u, z - span / 2 + span * i / (count - 1), L0 * (0.65 + 0.8 * r.rand()), lift * (r.rand() * 1.3 - 0.15)) for i in range(count)]
    for lay, (g, col) in enumerate(zip((1.20, 1.0, 0.56, 0.22), colours)):
        # one body at the nose, tongues behind it
        b = L0 * (0.30, 0.26, 0.08, -0.22)[lay]
        h = span / 2 * (1, 0.98, 0.82, 0.55)[lay] + thick * (g - 0.25)
        canvas.ribbon(
            [(u - lead, z + h), (u + b * 0.5, z + h), (u + b, z + h * 0.85)],
            [(u - lead, z - h), (u + b * 0.5, z - h), (u + b, z - h * 0.85)],
            col,
        )
        for y, zz, l, up in T:
            h = thick * g
            top = [
                (y - lead * 0.75, zz + h),
                (y + l * 0.18, zz + h * 1.05),
                (y + l * 0.42, zz + h * 0.62 + up * 0.30),
                (y + l * 0.62, zz + h * 0.55 + up * 0.85),
                (y + l * 0.84, zz + h * 0.10 + up * 0.92),
                (y + l * (0.93 + 0.07 * g), zz + up * 0.80),
            ]
            low = [
                (y - lead * 0.75, zz - h),
                (y + l * 0.18, zz - h * 0.85),
                (y + l * 0.42, zz - h * 0.30 + up * 0.12),
                (y + l * 0.62, zz - h * 0.12 + up * 0.55),
                (y + l * 0.84, zz - h * 0.16 + up * 0.80),
                (y + l * (0.93 + 0.07 * g), zz + up * 0.78),
            ]
            canvas.ribbon(top, low, col)


def scroll(canvas, u, v, size, colour, width=0.014, flip=1):
    """sign writer's flourish"""
    t = np.linspace(0, 1, 40)
    a = t * 2.6 * np.pi
    r = size * 0.30 * (1 - t) ** 0.9 + 0.01
    p = np.c_[u + flip * (size * 0.95 - r * np.cos(a) * 1.0 - size * 0.1), v + r * np.sin(a)]
    canvas.line(
        np.vstack([[(u - flip * size * 1.3, v - size * 0.10), (u - flip * size * 0.4, v + size * 0.10)], p]),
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


def star(canvas, u, v, radius, colour, points=5, k=0.42, a0=90, alpha=255):
    canvas.poly(
        [
            (
                u + (radius if i % 2 == 0 else radius * k) * math.cos(math.radians(a0 + 180 * i / points)),
                v + (radius if i % 2 == 0 else radius * k) * math.sin(math.radians(a0 + 180 * i / points)),
            )
            for i in range(2 * points)
        ],
        colour,
        alpha,
    )


def hills(canvas, z, height, colour, seed, u0=-2.2, u1=9, step=0.45, flat=False, alpha=255):
    r = np.random.RandomState(seed)
    p = [(u0, 0)]
    u = u0
    while u < u1:
        k = height * r.rand()
        if flat:
            p += [(u, z + k * 0.25), (u + step * 0.22, z + k), (u + step * 1.3, z + k * 1.0), (u + step * 1.55, z + k * 0.3)]
            u += step * 2.1
        else:
            p += [(u, z + k)]
            u += step * (0.5 + r.rand())
    canvas.poly(p + [(u1, z), (u1, 0)], colour, alpha)


def pine(canvas, u, v, height, colour, alpha=255):
    for i in range(5):
        k = i / 5
        w = height * 0.30 * (1 - k * 0.78)
        canvas.poly(
            [
                (u - w, v + height * k * 0.86),
                (u - w * 0.3, v + height * k * 0.86 + height * 0.05),
                (u, v + height * (k * 0.86 + 0.30)),
                (u + w * 0.3, v + height * k * 0.86 + height * 0.05),
                (u + w, v + height * k * 0.86),
            ],
            colour,
            alpha,
        )
    canvas.box(u - height * 0.025, v - height * 0.10, u + height * 0.025, v + 0.02, colour, alpha)


def cactus(canvas, u, v, height, colour):
    w = height * 0.075

    def arm(p, ww):
        canvas.line(p, ww * 2, colour, smooth=8)
        canvas.dot(*p[-1], ww, colour)

    arm([(u, v - 0.1), (u, v + height * 0.5), (u, v + height)], w)
    arm(
        [
            (u, v + height * 0.35),
            (u + height * 0.22, v + height * 0.36),
            (u + height * 0.25, v + height * 0.50),
            (u + height * 0.25, v + height * 0.76),
        ],
        w * 0.8,
    )
    arm(
        [
            (u, v + height * 0.46),
            (u - height * 0.18, v + height * 0.47),
            (u - height * 0.21, v + height * 0.58),
            (u - height * 0.21, v + height * 0.72),
        ],
        w * 0.75,
    )


def bat(canvas, u, v, size, colour):
    canvas.poly(
        [
            (u, v + 0.10 * size),
            (u + 0.06 * size, v + 0.20 * size),
            (u + 0.09 * size, v + 0.10 * size),
            (u + 0.30 * size, v + 0.24 * size),
            (u + 0.62 * size, v + 0.20 * size),
            (u + 0.50 * size, v + 0.02 * size),
            (u + 0.38 * size, v + 0.06 * size),
            (u + 0.28 * size, v - 0.08 * size),
            (u + 0.14 * size, v + 0.0 * size),
            (u, v - 0.16 * size),
            (u - 0.14 * size, v + 0.0 * size),
            (u - 0.28 * size, v - 0.08 * size),
            (u - 0.38 * size, v + 0.06 * size),
            (u - 0.50 * size, v + 0.02 * size),
            (u - 0.62 * size, v + 0.20 * size),
            (u - 0.30 * size, v + 0.24 * size),
            (u - 0.09 * size, v + 0.10 * size),
            (u - 0.06 * size, v + 0.20 * size),
        ],
        colour,
    )


def two(dims):
    return dims.back - dims.cab > 0.5  # has a sleeper


def room(dims):
    return ((dims.cab + dims.back) / 2 + 0.04, dims.back - dims.cab - 0.2) if two(dims) else (dims.door, 0.9)


# ---------------------------------------------------------------- tier 1: plain, honest, patched
@livery("T1_Fairhaul_C12")
def _(sheet):
    D = sheet.dims

    def f(canvas):
        stripe(canvas, 1.30, 0.14, 0x1C4C94, D.cowl - 0.05)
        stripe(canvas, 1.25, 0.025, 0xC02C20, D.cowl - 0.05)
        canvas.text("DRAYMAN", D.door, 1.62, 0.125, 0x1C4C94)
        canvas.poly([(D.nose - 0.3, 1.44), (D.cowl, 1.44), (D.cowl, 1.30), (D.nose + 0.6, 1.30)], 0x1C4C94)

    sheet.side(f)
    sheet.back(lambda c: (stripe(c, 1.30, 0.14, 0x1C4C94), stripe(c, 1.25, 0.025, 0xC02C20)))


@livery("T1_Grendal_G63")
def _(sheet):
    D = sheet.dims
    u = D.door
    sun = 0xF0B020

    def f(canvas):
        stripe(canvas, 1.13, 0.05, 0xF4ECD0)
        stripe(canvas, 1.20, 0.015, 0xF4ECD0)
        canvas.dot(u, 1.56, 0.20, 0xF4ECD0, ry=0.24)
        canvas.dot(u, 1.54, 0.115, sun)
        for k in range(10):
            a = math.radians(36 * k + 18)
            canvas.line(
                [(u + 0.135 * math.cos(a), 1.54 + 0.135 * math.sin(a)), (u + 0.175 * math.cos(a), 1.54 + 0.175 * math.sin(a))],
                0.022,
                sun,
                smooth=0,
            )

    sheet.side(f)
    sheet.solid(lambda x, y, z: ((244, 236, 208), (z > D.roof - 0.16) * 1.0))
    sheet.top(lambda canvas: [canvas.box(k * 0.17 - 0.02, -2, k * 0.20 + 0.02, D.cowl, 0xF4ECD0) for k in (-1, 1)])


@livery("T1_Stannard_A_line")
def _(sheet):
    D = sheet.dims
    r = np.random.RandomState(8)
    cols = (0x8C3424, 0xB8A078, 0x4C6C74, 0xA8A8A0, 0x6C5440)

    def f(canvas):
        canvas.box(D.cowl + 0.03, D.sill, D.cowl + 1.12, D.belt + 0.9, 0x4C7480)
        canvas.box(D.nose - 0.2, 0.9, D.nose + 0.62, 1.78, 0xA88C5C)
        canvas.text("73", D.door, 1.58, 0.30, 0xE4DCC8)
        for i in range(11):  # plates of other trucks, with rivets
            u, v, w, h = D.nose + (D.cab - D.nose) * r.rand(), 1.05 + 1.3 * r.rand(), 0.14 + 0.26 * r.rand(), 0.12 + 0.22 * r.rand()
            col = cols[i % 5]
            t = 0.04 * (r.rand() - 0.5)
            canvas.poly([(u, v + t), (u + w, v - t), (u + w - t, v + h), (u + t, v + h + t)], 0x30302C)
            canvas.poly(
                [
                    (u + 0.008, v + t + 0.008),
                    (u + w - 0.008, v - t + 0.008),
                    (u + w - t - 0.008, v + h - 0.008),
                    (u + t + 0.008, v + h + t - 0.008),
                ],
                col,
            )
            for a in (0.03, w - 0.03):
                for b in (0.03, h - 0.03):
                    canvas.dot(u + a, v + b, 0.009, 0x282826)

    sheet.side(f)
    n1 = noise((512, 1024), 60, 3)
    n2 = noise((512, 1024), 14, 5, 3)

    def rust(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 30, 0, 1023).astype(int)
        k = np.clip((n1[j, i] * 0.6 + n2[j, i] * 0.5 + np.clip(1.22 - z, -0.4, 0.25) * 0.9 - 0.60) * 9, 0, 1)
        return np.array([118, 62, 32]) + (n2[j, i][:, None] - 0.5) * [90, 60, 40], k * 0.92

    sheet.solid(rust)
    sheet.top(lambda canvas: (canvas.box(-0.5, 0.1, 0.28, 0.62, 0x8C3424), canvas.box(0.05, D.cowl + 0.8, 0.7, D.cowl + 1.2, 0xB8A078)))


@livery("T1_Kesterwood_K20")
def _(sheet):
    D = sheet.dims
    m = (228, 214, 190)

    def brick(x, y, z):
        row = np.floor(z / 0.105)
        u = np.where(np.abs(x) > 0.55, y, x) + (row % 2) * 0.13
        j = ((z / 0.105) % 1 < 0.12) | ((u / 0.26) % 1 < 0.05)
        return m, j * np.clip((1.34 + 0.10 * np.floor(y * 2.1 % 3) - z) * 40, 0, 1) * 0.9

    sheet.solid(brick, (0, 1, 3, 4))
    sheet.side(
        lambda canvas: (
            canvas.text("MASON", D.door, 1.78, 0.135, 0xF0E4CC),
            canvas.box(D.cowl + 0.22, 1.655, D.cowl + 1.02, 1.675, 0xF0E4CC),
        )
    )


@livery("T1_Norvane_Drovere")
def _(sheet):
    D = sheet.dims
    b = 0x5A2408

    def f(canvas):
        canvas.box(-2, 1.46, 9, 1.70, b)
        canvas.box(-2, 1.40, 9, 1.43, b)
        canvas.text("BLUFF", D.back - 0.52, 1.58, 0.12, 0xF4C070)
        canvas.box(-2, D.roof - 0.13, 9, 4, 0xF4E4C0)

    sheet.side(f)
    sheet.front(
        lambda canvas: (
            canvas.box(-1.3, 1.46, -0.78, 1.70, b),
            canvas.box(0.78, 1.46, 1.3, 1.70, b),
            canvas.box(-1.3, 1.40, -0.78, 1.43, b),
            canvas.box(0.78, 1.40, 1.3, 1.43, b),
            canvas.box(-1.4, D.roof - 0.13, 1.4, 4, 0xF4E4C0),
        )
    )
    sheet.back(
        lambda canvas: (
            canvas.box(-1.4, 1.46, 1.4, 1.70, b),
            canvas.box(-1.4, 1.40, 1.4, 1.43, b),
            canvas.box(-1.4, D.roof - 0.13, 1.4, 4, 0xF4E4C0),
        )
    )
    sheet.solid(lambda x, y, z: ((244, 228, 192), (z > D.roof - 0.13) * 1.0), TOP)


# ---------------------------------------------------------------- tier 2: night freight, clean and sharp
@livery("T2_Kesterwood_K61")
def _(sheet):
    D = sheet.dims

    def f(canvas):
        for z, h, col, sd, st in ((1.75, 1.35, 0x8CA0B8, 21, 0.62), (1.45, 1.0, 0x4C6484, 9, 0.50), (1.20, 0.62, 0x1C2C44, 14, 0.42)):
            hills(canvas, z, h, col, sd, D.cowl - 0.2, 9, st)
        canvas.line([(D.nose, 1.38), (D.cowl - 0.4, 1.34), (D.cowl + 0.4, 1.26), (D.cab, 1.30), (D.back + 0.2, 1.62)], 0.05, 0xC01820)
        canvas.ribbon(
            [(D.nose - 0.4, 1.24), (D.nose + 1, 1.30), (D.cowl, 1.26), (D.door, 1.20)],
            [(D.nose - 0.4, 0.8), (D.nose + 1, 0.8), (D.cowl, 0.8), (D.door, 0.8)],
            0x1C2C44,
        )
        u, w = room(D)
        p = [(u - 0.5, 2.55), (u - 0.22, 3.02), (u - 0.10, 2.86), (u + 0.12, 3.32), (u + 0.55, 2.55)]
        canvas.poly(p, 0x4C6484)
        canvas.poly([(u + 0.12, 3.32), (u - 0.04, 3.01), (u + 0.04, 3.04), (u + 0.12, 2.94), (u + 0.20, 3.06), (u + 0.28, 3.0)], 0xF4F6FA)
        canvas.poly([(u - 0.22, 3.02), (u - 0.32, 2.86), (u - 0.24, 2.90), (u - 0.16, 2.93)], 0xF4F6FA)

    sheet.side(f)
    sheet.back(
        lambda c: (
            hills(c, 1.75, 1.35, 0x8CA0B8, 21, -2, 2, 0.62),
            hills(c, 1.45, 1.0, 0x4C6484, 9, -2, 2, 0.5),
            hills(c, 1.2, 0.62, 0x1C2C44, 14, -2, 2, 0.42),
        )
    )


@livery("T2_Pellbrook_P38")
def _(sheet):
    D = sheet.dims
    g = 0xD8B040
    u, w = room(D)

    def f(canvas):
        p = [(D.nose, 1.36), (D.nose + 1.0, 1.42), (D.cowl, 1.46), (D.cab - 0.3, 1.40), (D.cab + 0.2, 1.50), (D.back, 1.95)]
        for k, ww in ((0, 0.022), (-0.045, 0.010)):
            canvas.line([(a, b + k) for a, b in p], ww, g, taper="start")
        canvas.dot(u, 2.26, 0.27, g)
        canvas.dot(u + 0.10, 2.33, 0.235, 0x0C1018)
        for a, b, r in ((0.22, 0.20, 0.05), (0.30, -0.02, 0.035), (0.14, -0.16, 0.028), (-0.34, 0.30, 0.035), (-0.38, -0.10, 0.025)):
            star(canvas, u + a, 2.26 + b, r, g, 4, 0.25)

    sheet.side(f)
    sheet.top(lambda canvas: [canvas.line([(k * 0.06, D.nose), (k * 0.14, D.nose + 1), (k * 0.30, D.cowl)], 0.014, g) for k in (-1, 1)])


@livery("T2_Fairhaul_D12")
def _(sheet):
    D = sheet.dims

    def hz(x, y, z):
        k = ((np.where(np.abs(x) > 0.62, y, x) + z * 1.0) / 0.30) % 1 < 0.5
        return np.where(k[:, None], (24, 24, 26), (240, 236, 224)), (z < 1.16) * (z > 0.86) * 1.0

    sheet.solid(hz, (0, 1, 3, 4))
    sheet.side(
        lambda canvas: (
            canvas.box(-2, 1.18, 9, 1.215, 0x181818),
            canvas.text("LOWBED", D.door, 1.66, 0.15, 0x181818),
            canvas.text("60 t", D.door, 1.46, 0.11, 0x181818),
        )
    )
    sheet.solid(lambda x, y, z: ((24, 24, 26), (np.abs(x) < 0.42) * (y < D.cowl) * 1.0), TOP)


@livery("T2_West-Horn_W57")
def _(sheet):
    D = sheet.dims
    k = 0xE8DCC0

    def frame(canvas, u0, v0, u1, v1, r=0.10):
        for d, w in ((0, 0.024), (0.045, 0.010)):
            canvas.line(
                [
                    (u0 + d + r, v0 + d),
                    (u1 - d - r, v0 + d),
                    (u1 - d, v0 + d + r),
                    (u1 - d, v1 - d - r),
                    (u1 - d - r, v1 - d),
                    (u0 + d + r, v1 - d),
                    (u0 + d, v1 - d - r),
                    (u0 + d, v0 + d + r),
                    (u0 + d + r, v0 + d),
                ],
                w,
                k,
                smooth=0,
            )

    def f(canvas):
        frame(canvas, D.cowl + 0.12, 1.14, D.cowl + 0.98, D.belt - 0.12)
        frame(canvas, D.nose + 0.16, 1.12, D.cowl - 0.12, 1.54)
        frame(canvas, D.cab + 0.14, 1.9, D.back - 0.10, D.top - 0.24)
        canvas.text("6", (D.cowl + 0.55), 1.54, 0.40, k, 0xA01C1C, 0.018)

    sheet.side(f)
    sheet.back(lambda c: frame(c, -0.8, 1.2, 0.8, D.top - 0.25, 0.15))
    sheet.solid(lambda x, y, z: ((232, 220, 192), (np.abs(np.abs(x) - 0.36) < 0.012) * (y < D.cowl) * 1.0), TOP)


@livery("T2_Grendal_G66")
def _(sheet):
    D = sheet.dims
    b = 0x161618

    def f(canvas):
        canvas.poly(
            [(D.nose - 0.8, 0), (D.nose - 0.8, 1.30), (D.nose + 0.9, 1.30), (D.cowl + 0.9, 1.86), (D.cab + 0.3, 1.86), (D.cab + 0.3, 0)], b
        )
        canvas.line([(D.nose - 0.8, 1.34), (D.nose + 0.89, 1.34), (D.cowl + 0.885, 1.90), (D.cab + 0.4, 1.90)], 0.022, b, smooth=0)
        roundel(canvas, D.door, 1.42, 0.27, 0xF4F0E4, b, "60", 0xE8B820)
        canvas.box(-2, 0, 9, 0.0, b)

    sheet.side(f)
    sheet.back(lambda canvas: (canvas.box(-1.4, 0, 1.4, 1.86, b), canvas.box(-1.4, 1.89, 1.4, 1.912, b)))
    sheet.top(lambda canvas: (canvas.box(-0.30, -2, -0.05, 9, b), canvas.box(0.05, -2, 0.30, 9, b)))


# ---------------------------------------------------------------- tier 3: dock nine, loud
@livery("T3_Grendal_G63")
def _(sheet):
    D = sheet.dims
    cr, o = 0xE8DFC8, 0xE07020

    def f(canvas):
        top = [
            (D.nose - 0.8, 1.50),
            (D.nose + 0.4, 1.49),
            (D.cowl - 0.3, 1.43),
            (D.cowl + 0.7, 1.55),
            (D.cab, 1.80),
            (D.back - 0.1, 2.35),
            (D.back + 0.9, 2.7),
        ]
        canvas.ribbon(top, [(a, 0) for a, _ in top], cr)
        canvas.line(top, 0.024, o)
        canvas.line([(a, b + 0.055) for a, b in top], 0.010, o)

    sheet.side(f)
    sheet.top(lambda canvas: [canvas.line([(k * 0.20, D.nose), (k * 0.27, D.cowl)], 0.012, o) for k in (-1, 1)])
    sheet.back(lambda canvas: (canvas.box(-1.4, 0, 1.4, 2.36, cr), canvas.box(-1.4, 2.36, 1.4, 2.385, o)))


@livery("T3_Fairhaul_Meridian")
def _(sheet):
    D = sheet.dims
    u, w = room(D)

    def f(canvas):
        for i in range(9):
            k = i / 8
            R = 1.1 + i * 0.42
            canvas.ring(u + 0.3, 1.3, R, 0.060 * (1 - k * 0.55), (0x0C4C9C, 0x20A0D8)[i % 2], 255, 150, 330)
        for i in range(-3, 4):
            canvas.line(
                [(u + 0.3 + i * 0.13, 2.98), (u + 0.3 + i * 0.34, 2.2), (u + 0.3 + i * 0.40, 1.3), (u + 0.3 + i * 0.34, 0.5)],
                0.026,
                0x0C4C9C,
            )
        for i in range(46):
            for j in range(12):
                q = 1 - i / 46
                r = 0.030 * q * (1 - j / 14)
                (canvas.dot(D.nose - 0.2 + i * 0.075 + (j % 2) * 0.037, 0.55 + j * 0.065, r, 0x0C3C78) if r > 0.006 else None)
        canvas.text("MERIDIAN", D.door, 1.56, 0.10, 0x0C3C78)

    sheet.side(f)


@livery("T3_Stannard_A_line")
def _(sheet):
    D = sheet.dims
    n1 = noise((512, 1024), 90, 12)
    n2 = noise((512, 1024), 18, 7, 3)

    def old(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 40, 0, 1023).astype(int)
        a, b = n1[j, i], n2[j, i]
        teal = np.array([72, 116, 112]) + (b[:, None] - 0.5) * 50
        k = np.clip((a * 0.7 + b * 0.4 - 0.54 + np.where(z > 1.9, 0.10, 0)) * 11, 0, 1)
        return teal, k * 0.95

    sheet.solid(old)

    def f(canvas):
        canvas.text("Iron Annie", D.door, 1.66, 0.14, 0xF0E4C8, 0x401408, 0.010, slant=0.22)
        canvas.line([(D.cowl + 0.12, 1.50), (D.door, 1.46), (D.cowl + 0.96, 1.53)], 0.020, 0xF0E4C8, taper=True)
        u, v = D.door, 1.30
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
        flames(canvas, D.nose, 1.60, (0xE8D8B0, 0xB83418), 5, 0.42, 1.0, 9, 0.075, 0.10)

    sheet.side(f)


@livery("T3_Kesterwood_K61")
def _(sheet):
    D = sheet.dims
    y, p = 0xF0C020, 0xE83C80

    def f(canvas):
        for off, col, k in ((0.10, 0x28103C, 1.0), (0, y, 0.92), (-0.07, p, 0.80)):
            n = 13
            L0, L1 = D.nose - 0.3, D.back + 0.3
            pts = []
            for i in range(n):
                u = L0 + (L1 - L0) * i / n
                z = 1.30 + (i / n) ** 1.5 * 0.85 + off
                h = (0.16 + 0.26 * (i / n)) * k
                pts += [(u, z), (u + (L1 - L0) / n * 0.72, z + h)]
            low = [(L1, 1.30 + 0.85 + off - 0.32), (L0 + (L1 - L0) * 0.5, 1.30 + 0.85 * 0.35 + off - 0.16), (L0, 1.24 + off)]
            canvas.poly(pts + [(L1, 1.30 + 0.85 + off)] + low, col)
        canvas.text("RIDGEBACK", D.door, 1.26, 0.095, 0xF4F0F8)

    sheet.side(f)
    sheet.top(
        lambda canvas: [
            canvas.poly(
                [
                    (-0.16 + 0.012 * i, D.nose + 0.1 + i * 0.20),
                    (0, D.nose - 0.10 + i * 0.20),
                    (0.16 - 0.012 * i, D.nose + 0.1 + i * 0.20),
                    (0, D.nose + 0.04 + i * 0.20),
                ],
                y,
            )
            for i in range(int((D.cowl - D.nose) / 0.20))
        ]
    )


@livery("T3_West_Horn_W48")
def _(sheet):
    D = sheet.dims
    w, lt = 0xF4F8FC, 0x60C0F0

    def curl(canvas, u, v, r, L, col, wd):
        a = np.linspace(-0.5 * np.pi, 1.35 * np.pi, 26)
        q = r * (1 - 0.62 * np.linspace(0, 1, 26))
        p = [(u - L, v - r * 0.55), (u - L * 0.5, v - r * 1.12)] + [(u + x, y) for x, y in zip(q * np.cos(a), v + q * np.sin(a))]
        canvas.line(p, wd, col, smooth=3, taper=True)

    def f(canvas):
        for u, v, r, L, col, wd in (
            (D.cowl - 0.7, 1.50, 0.17, 1.5, w, 0.045),
            (D.cowl + 0.72, 1.56, 0.25, 2.0, lt, 0.055),
            (D.cowl + 0.75, 1.30, 0.12, 1.9, w, 0.035),
            (D.cab + 0.70, 2.15, 0.36, 1.5, w, 0.085),
            (D.cab + 0.95, 1.52, 0.22, 2.0, lt, 0.05),
            (D.back - 0.15, 2.62, 0.18, 1.0, lt, 0.04),
            (D.nose + 0.9, 1.22, 0.10, 1.1, lt, 0.03),
        ):
            curl(canvas, u, v, r, L, col, wd * 1.9)
        for a, b, r in ((D.cab + 0.25, 2.70, 0.085), (D.back - 0.22, 1.86, 0.06), (D.cowl - 0.2, 1.74, 0.05), (D.cowl + 0.35, 1.90, 0.04)):
            for k in range(3):
                t = math.radians(60 * k)
                canvas.line([(a - r * math.cos(t), b - r * math.sin(t)), (a + r * math.cos(t), b + r * math.sin(t))], 0.024, w, smooth=0)

    sheet.side(f)
    sheet.top(lambda c: [curl(c, k * 0.2, D.nose + 0.9 + (k > 0) * 0.5, 0.12, 0.3, w, 0.03) for k in (-1, 1)])


# ---------------------------------------------------------------- tier 4: red mesa
@livery("T4_Norvane_Drover")
def _(sheet):
    D = sheet.dims

    def f(canvas):
        for z, h, col, sd, st in ((1.55, 1.05, 0x48140C, 5, 0.62), (1.30, 0.62, 0x7C2414, 11, 0.50), (0.98, 0.30, 0xB84A1C, 17, 0.44)):
            hills(canvas, z, h, col, sd, -2.2, 9, st, True)
        canvas.dot(D.back - 0.55, 2.62, 0.20, 0xF0A040)
        canvas.text("BLACK MESA", D.door + 0.06, 1.36, 0.10, 0xF0A040)

    sheet.side(f)
    sheet.front(
        lambda c: [
            hills(c, z, h, col, sd, -2, 2, st, True)
            for z, h, col, sd, st in ((1.36, 0.40, 0x7C2414, 11, 0.50), (0.98, 0.22, 0xB84A1C, 17, 0.44))
        ]
    )
    sheet.back(
        lambda c: [
            hills(c, z, h, col, sd, -2, 2, st, True)
            for z, h, col, sd, st in ((1.55, 1.05, 0x48140C, 5, 0.62), (1.30, 0.62, 0x7C2414, 11, 0.50), (0.98, 0.30, 0xB84A1C, 17, 0.44))
        ]
    )


@livery("T4_Pellbrook_P38")
def _(sheet):
    D = sheet.dims
    b = 0x1C58B0

    def f(canvas):  # a weather map: isobars and a cold front
        for i in range(9):
            canvas.line(
                [
                    (D.nose - 0.6, 0.85 + i * 0.17),
                    (D.nose + 1.2, 0.92 + i * 0.20),
                    (D.cowl + 0.3, 1.02 + i * 0.235 + 0.06 * math.sin(i)),
                    (D.cab + 0.3, 1.0 + i * 0.30),
                    (D.back + 0.4, 1.30 + i * 0.36),
                ],
                0.012,
                0x6088B0,
                190,
            )
        P = spline(
            [
                (D.nose + 0.1, 1.05),
                (D.nose + 1.3, 1.20),
                (D.cowl + 0.4, 1.42),
                (D.cab + 0.2, 1.75),
                (D.cab + 0.9, 2.35),
                (D.back + 0.3, 2.95),
            ],
            20,
        )
        canvas.line(P, 0.055, b, smooth=0)
        acc = 0
        for a, q in zip(P[:-1], P[1:]):
            acc += np.hypot(*(q - a))
            if acc > 0.36:
                acc = 0
                t = (q - a) / np.hypot(*(q - a))
                n = np.array([-t[1], t[0]])
                canvas.poly([a - t * 0.13, a + t * 0.13, a + n * 0.20], b)
        u, _ = room(D)
        canvas.text("L", u + 0.25, 1.50, 0.30, 0xC02830)
        canvas.text("H", u - 0.1, 2.62, 0.30, b)
        canvas.text("-40", D.door, 1.18, 0.12, b)

    sheet.side(f)


@livery("T4_Fairhaul_D12")
def _(sheet):
    D = sheet.dims
    o = 0xE85C10
    r = np.random.RandomState(2)

    def f(canvas):
        for k in range(7):
            slash(canvas, D.cab + 0.10 + k * 0.26, 0.13, o, -0.8, z1=2.8)
        # cracked ice round a blow
        canvas.box(D.cowl, 0.4, D.cab + 0.02, 1.0, o)
        u, v = D.door, 1.72
        for i in range(13):
            a = 2 * math.pi * i / 13 + 0.2 * r.rand()
            p = [(u, v)]
            q = 0.10
            while q < 0.75 + 0.5 * r.rand():
                a += 0.5 * (r.rand() - 0.5)
                p.append((u + q * math.cos(a), v + q * math.sin(a) * 0.75))
                q += 0.14
            canvas.line(p, 0.024, 0xD8E8F0, smooth=0, taper="end")
        canvas.dot(u, v, 0.05, 0xD8E8F0)
        canvas.text("SLEDGE", D.nose + 1.15, 1.66, 0.21, 0xF0F0EC, slant=0.15)

    sheet.side(f)
    sheet.solid(lambda x, y, z: ((232, 92, 16), (np.abs(np.abs(x) - 0.40) < 0.07) * (y < D.cowl) * 1.0), TOP)


@livery("T4_Kesterwood_K61")
def _(sheet):
    D = sheet.dims
    r = np.random.RandomState(5)

    def f(canvas):
        for k, (z, h, col, n) in enumerate(((2.0, 1.15, 0x7CA884, 15), (1.62, 1.05, 0x3C7450, 17), (1.22, 0.90, 0x0C2C1C, 19))):
            for i in range(n):
                u = D.cowl - 0.6 + (D.back - D.cowl + 0.9) * (i + r.rand() * 0.6) / n
                fade = np.clip((u - D.cowl + 0.6) / 1.6, 0.35, 1)
                pine(canvas, u, z - 0.10 * r.rand() - 0.35 * (1 - fade), h * fade * (0.75 + 0.4 * r.rand()), col)
            canvas.poly(
                [(D.cowl - 0.6, 0), (D.cowl - 0.4, z - 0.42), (D.cowl + 0.8, z - 0.18), (D.cab, z - 0.02), (9, z + 0.02), (9, 0)], col
            )
        canvas.line([(D.nose, 1.30), (D.nose + 1, 1.30), (D.cowl - 0.3, 1.24)], 0.022, 0xD8C078, taper=True)

    sheet.side(f)
    sheet.back(
        lambda canvas: [
            (pine(canvas, -1.2 + 2.4 * i / 11, z, h, col), canvas.box(-1.4, 0, 1.4, z + 0.03, col))
            for z, h, col in ((2.0, 1.0, 0x7CA884), (1.62, 0.95, 0x3C7450), (1.22, 0.85, 0x0C2C1C))
            for i in range(12)
        ]
    )


@livery("T4_West_Horn_W48")
def _(sheet):
    D = sheet.dims
    g = 0xE8B848

    def f(canvas):
        flames(canvas, D.nose + 0.1, 1.30, (0x2C0406, g, 0xF8E4A0), 8, 0.90, 2.6, 11, 0.095, 0.20)
        u, v = D.door, 1.52
        canvas.text("GAVEL", u, 1.30, 0.17, g, 0x2C0406, 0.014, slant=0.18)
        for k, col in ((0.02, 0x2C0406), (0, g)):
            R = np.array([[math.cos(0.5), -math.sin(0.5)], [math.sin(0.5), math.cos(0.5)]])
            q = lambda p: [tuple(np.array((u, v + 0.10)) + R @ np.array(t)) for t in p]
            canvas.poly(q([(-0.17 - k, -0.065 - k), (0.17 + k, -0.065 - k), (0.17 + k, 0.065 + k), (-0.17 - k, 0.065 + k)]), col)
            canvas.poly(q([(-0.022 - k, -0.34 - k), (0.022 + k, -0.34 - k), (0.022 + k, 0), (-0.022 - k, 0)]), col)
        checker(canvas, D.back - 0.42, 0.95, 4, 9, 0.10, 0xF0E8D8, 0x1C0808)

    sheet.side(f)
    sheet.top(
        lambda canvas: flames(
            type("R", (), dict(ribbon=lambda _, t, l, col: canvas.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(),
            D.nose,
            0,
            (0x2C0406, g, 0xF8E4A0),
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
    D = sheet.dims
    n = noise((400, 900), 75, 31, 2)

    def camo(x, y, z):
        j, i = np.clip(z * 85 + x * 12, 0, 399).astype(int), np.clip(y * 90 + 220 + z * 20, 0, 899).astype(int)
        v = np.round(n[j, i] * 26) / 26
        c = np.where((v > 0.56)[:, None], (142, 132, 96), np.where((v < 0.44)[:, None], (38, 44, 34), (88, 62, 40)))
        return c, ((v > 0.56) | (v < 0.44) | ((v > 0.485) & (v < 0.515))) * 1.0

    sheet.solid(camo)

    def f(canvas):
        canvas.text("71", D.door, 1.56, 0.40, 0xF0ECE0, 0x20241C, 0.016)
        u = (D.cab + D.back) / 2 + 0.05
        r = np.random.RandomState(1)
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
            a = math.radians(20 + i * 17)
            canvas.line(
                [
                    (u + 0.12 * math.cos(a), 2.02 + 0.08 * math.sin(a)),
                    (u + (0.30 + 0.12 * r.rand()) * math.cos(a), 2.02 + (0.28 + 0.12 * r.rand()) * math.sin(a)),
                ],
                0.030,
                0xF08018,
                smooth=0,
                taper="end",
            )

    sheet.side(f)


@livery("T5_Pellbrook_P56")
def _(sheet):
    D = sheet.dims
    cols = [0xD83040, 0x2858C8, 0xF0B020, 0x28A060, 0x9040C0, 0x20A8C8, 0xE87020]
    r = np.random.RandomState(6)

    def window(canvas, u, v, w, h, seed=0):
        """pointed arch of coloured glass"""
        a = np.linspace(0, 1.047, 9)
        arch = (
            [(u - w / 2, v), (u + w / 2, v), (u + w / 2, v + h)]
            + [(u - w / 2 + w * math.cos(t), v + h + w * math.sin(t)) for t in a[1:]]
            + [(u + w / 2 - w * math.cos(t), v + h + w * math.sin(t)) for t in a[::-1][1:]]
        )
        inside = lambda x, z: abs(x - u) < w / 2 and (z < v + h or np.hypot(abs(x - u) + w / 2, z - v - h) < w)
        canvas.poly(arch, 0x140818)
        top = v + h + w * 0.866
        n, m = max(3, int(w / 0.085)), int((top - v) / 0.10)
        a_, b_ = w / n, (top - v) / m
        g = 0.007
        for i in range(n):
            for j in range(m):
                x0, z0 = u - w / 2 + a_ * i, v + b_ * j
                x1, z1 = x0 + a_, z0 + b_
                t = [(x0 + g, z0 + g), (x1 - g, z0 + g), (x1 - g, z1 - g), (x0 + g, z1 - g)]
                for q, e in ((t[:3], 0), ([t[0], t[2], t[3]], 2)):
                    if inside(*np.mean(q, 0)):
                        canvas.poly(q, cols[(i * 3 + j * 5 + seed + e) % 7])
        canvas.line(arch + [arch[0]], 0.045, 0xE8C060, smooth=0)
        canvas.line([(u - w / 2 - 0.03, v), (u + w / 2 + 0.03, v)], 0.05, 0xE8C060, smooth=0)

    def f(canvas):
        u = (D.cab + D.back) / 2 + 0.04
        window(canvas, u, 1.12, 0.56, 0.62, 1)
        window(canvas, D.door, 1.14, 0.46, 0.26, 3)
        for k in range(4):
            window(canvas, D.nose + 0.60 + k * 0.50, 1.14, 0.32, 0.14 + k * 0.03, k)
        for k in (0, 0.035):
            canvas.line([(D.nose, 1.08 - k), (D.back + 0.3, 1.06 - k)], 0.012, 0xE8C060)

    sheet.side(f)
    sheet.top(
        lambda canvas: [
            canvas.line(
                [(0, D.nose + 0.2), (k * 0.16, D.nose + 0.8), (0, D.nose + 1.4), (-k * 0.12, D.nose + 1.9), (0, D.cowl - 0.1)],
                0.018,
                0xE8C060,
            )
            for k in (-1, 1)
        ]
    )
    sheet.back(lambda c: (window(c, 0, 1.2, 0.8, 0.6), window(c, -0.72, 1.2, 0.34, 0.4, 2), window(c, 0.72, 1.2, 0.34, 0.4, 4)))


@livery("T5_Macklin_Colossus")
def _(sheet):
    D = sheet.dims

    def f(canvas):
        flames(canvas, D.nose + 0.35, 1.16, (0x8C1010, 0xF06010, 0xFFC828, 0xFFF0B0), 8, 0.80, 2.7, 4, 0.115, 0.26)
        m = [(D.nose - 0.5, 0.98), (D.nose + 0.1, 1.02), (D.nose + 0.55, 1.12), (D.nose + 0.95, 1.30)]
        canvas.text("WARHEAD", D.cab - 0.35, 0.60, 0.20, 0xFFC828, 0x8C1010, 0.012, slant=0.2)
        for k in range(9):
            slash(canvas, D.cab + 0.85 + k * 0.20, 0.09, 0xFFC828, 0.6, z0=0.3, z1=1.0)
        canvas.ring(D.door, 1.28, 0.20, 0.030, 0xF4F0E4)
        canvas.text("1", D.door, 1.28, 0.24, 0xF4F0E4)

    sheet.side(f)
    sheet.top(
        lambda canvas: flames(
            type("R", (), dict(ribbon=lambda _, t, l, col: canvas.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(),
            D.nose + 0.15,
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
    D = sheet.dims
    t, k = 0x04343C, 0xA04C18

    def f(canvas):
        for z0, z1, w, col in (
            (0.98, 1.30, 0.10, t),
            (0.86, 1.10, 0.05, k),
            (1.10, 1.48, 0.045, t),
            (1.19, 1.62, 0.025, k),
            (0.74, 0.92, 0.03, t),
        ):
            canvas.line(
                [
                    (D.nose - 0.3, z0),
                    (D.nose + 1.3, z0 + 0.06),
                    (D.cowl, lerp_(z0, z1, 0.55)),
                    (D.cab + 0.1, z1),
                    (D.back + 1.4, z1 + 0.10),
                ],
                w,
                col,
                taper="start",
            )
        canvas.ribbon(
            [(D.cowl + 0.9, 1.56), (D.cab, 1.66), (D.cab + 0.30, 2.2), (D.cab + 0.8, 3.0)],
            [(D.cowl + 0.9, 1.54), (D.cab, 1.50), (D.cab + 0.45, 1.52), (D.cab + 0.9, 1.6)],
            t,
        )
        canvas.text("V9", D.door, 1.06, 0.17, t, slant=0.35)

    sheet.side(f)
    sheet.top(
        lambda canvas: [
            canvas.line([(q * 0.03, D.nose), (q * 0.06, D.nose + 1), (q * 0.22, D.cowl)], w, col)
            for q in (-1, 1)
            for q, w, col in ((q, 0.03, t), (q * 1.9, 0.014, k))
        ]
    )


def lerp_(a, b, t):
    return a + (b - a) * t


@livery("T5_Hotrod_Red")
def _(sheet):
    D = sheet.dims
    g = 0xF8C030

    def f(c):
        flames(c, D.cowl + 0.06, 1.22, (0x500404, g, 0xFFF0B0), 6, 0.66, 1.30, 5, 0.075, 0.14, 0.16)
        scroll(c, D.cab - 0.25, 1.62, 0.20, 0xFFF0B0, 0.012)

    sheet.side(f)
    sheet.top(
        lambda canvas: (
            canvas.line([(0, D.nose), (0, 9)], 0.012, g),
            [scroll(canvas, 0, D.cowl + 0.75, 0.22, g, 0.012, k) for k in (-1, 1)],
        )
    )
    sheet.back(lambda c: [scroll(c, k * 0.35, 1.2, 0.22, g, 0.014, k) for k in (-1, 1)])


# ---------------------------------------------------------------- bosses
@livery("T1_West_Horn_Sport")
def _(sheet):
    D = sheet.dims
    r_, b = 0xC81820, 0x14306C

    def f(canvas):
        for u, w, col in ((D.nose + 0.15, 0.62, b), (D.nose + 0.86, 0.20, r_), (D.nose + 1.14, 0.09, b)):
            slash(canvas, u - 0.9, w, col, 0.9)
        slash(canvas, D.cowl + 0.75, 2.2, b, 0.9)
        slash(canvas, D.door, 0.10, r_, 0.9)
        roundel(canvas, D.door, 1.46, 0.33, 0xF8F8F4, 0x101014, "7", r_)
        checker(canvas, D.cab - 0.50, 0.98, 5, 3, 0.085, 0xF8F8F4, 0x14306C)
        canvas.text("SUNDAY BEST", D.cowl + 0.95, 0.60, 0.14, 0xC81820, 0xF8F8F4, 0.02, slant=0.2)
        pass

    sheet.side(f)
    sheet.top(
        lambda canvas: (
            canvas.box(-0.34, -2, -0.06, 9, b),
            canvas.box(0.06, -2, 0.34, 9, b),
            canvas.box(-0.02, -2, 0.02, 9, r_),
            canvas.text("7", 0, D.cowl + 0.75, 0.7, 0xF8F8F4),
        )
    )


@livery("T1_West-Horn_W57_Urban")
def _(sheet):
    D = sheet.dims
    r = np.random.RandomState(12)
    P = (0xF02C80, 0x18C8D8, 0xF8E020, 0x60D830, 0xF87018, 0x8C40E8)

    def f(canvas):
        for i in range(16):  # clouds of spray
            u, v, q = D.nose + (D.back - D.nose) * r.rand(), 0.7 + 2.0 * r.rand(), 0.25 + 0.40 * r.rand()
            canvas.dot(u, v, q, P[i % 6], 120, q * 0.8)
        canvas.blur(0.045)

        def tag(t, u, v, h, a, b):
            w = h * 0.80
            for k, ch in enumerate(t):
                x = u + (k - (len(t) - 1) / 2) * w * (1 if not canvas.flip else -1)
                z = v + h * 0.10 * (-1) ** k
                canvas.text(ch, x + 0.025, z - 0.035, h, 0x08080C, 0x08080C, h * 0.16, turn=8 * (-1) ** k)
                canvas.text(ch, x, z, h, a, 0xFCFCFC, h * 0.13, turn=8 * (-1) ** k)
            for k, ch in enumerate(t):
                x = u + (k - (len(t) - 1) / 2) * w * (1 if not canvas.flip else -1)
                z = v + h * 0.10 * (-1) ** k
                canvas.text(ch, x, z, h, b if k % 2 else a, 0x181020, h * 0.045, turn=8 * (-1) ** k)

        tag("KERB", (D.cab + D.back) / 2 + 0.02, 2.32, 0.255, 0xF02C80, 0xF8E020)
        tag("SIDE", (D.cab + D.back) / 2 + 0.02, 1.72, 0.255, 0x18C8D8, 0x60D830)
        tag("RUN", D.door, 1.48, 0.30, 0xF87018, 0xF8E020)
        tag("57", D.nose + 0.70, 1.46, 0.34, 0x60D830, 0x18C8D8)
        for i in range(26):
            u, v, q = D.nose + (D.back - D.nose) * r.rand(), 1.0 + 1.9 * r.rand(), 0.05 + 0.30 * r.rand()
            canvas.line([(u, v), (u, v - q)], 0.016, P[i % 6], smooth=0)
            canvas.dot(u, v - q, 0.014, P[i % 6])
            canvas.dot(u + 0.1 * r.rand(), v + 0.1 * r.rand(), 0.006 + 0.02 * r.rand(), P[(i + 2) % 6])
        for u, v, k in ((D.cowl + 0.2, 1.16, 1), (D.back - 0.3, 1.22, 1)):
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

    sheet.side(f)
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
            canvas.dot(0, D.nose + 0.6, 0.4, 0x8C40E8, 160),
            canvas.blur(0.06),
            canvas.text("!", 0, D.nose + 0.8, 0.6, 0xF8E020, 0x181020, 0.04),
        )
    )


@livery("T2_Fairhaul_A9_Schemes")
def _(sheet):
    D = sheet.dims
    w = 0xE8F2FC

    def paper(x, y, z):
        u = np.where(np.abs(x) > 0.62, y, x)
        g = lambda q, w_: (np.abs((z / q) % 1 - 0.5) > 0.5 - w_ / q) | (np.abs((u / q) % 1 - 0.5) > 0.5 - w_ / q)
        a = np.where(g(0.5, 0.006), 0.55, np.where(g(0.1, 0.003), 0.24, 0))
        return np.broadcast_to((210, 228, 248), (len(x), 3)), a

    sheet.solid(lambda x, y, z: ((24, 68, 140), np.ones(len(x))))
    sheet.solid(paper)

    def dim(canvas, u0, u1, v, t):
        canvas.line([(u0, v), (u1, v)], 0.010, w, smooth=0)
        [
            (
                canvas.line([(u, v - 0.05), (u, v + 0.05)], 0.008, w, smooth=0),
                canvas.poly([(u, v), (u + k * 0.07, v + 0.020), (u + k * 0.07, v - 0.020)], w),
            )
            for u, k in ((u0, 1), (u1, -1))
        ]
        canvas.text(t, (u0 + u1) / 2, v + 0.055, 0.065, w)

    def gear(canvas, u, v, r, n):
        p = []
        for i in range(n):
            for a, q in ((-0.30, r * 0.86), (-0.18, r), (0.18, r), (0.30, r * 0.86)):
                t = 2 * math.pi * (i + a) / n
                p.append((u + q * math.cos(t), v + q * math.sin(t)))
        canvas.line(p + [p[0]], 0.013, w, smooth=0)
        canvas.ring(u, v, r * 0.62, 0.009, w)
        canvas.ring(u, v, r * 0.22, 0.013, w)
        canvas.line([(u - r * 1.25, v), (u + r * 1.25, v)], 0.005, w, smooth=0)
        canvas.line([(u, v - r * 1.25), (u, v + r * 1.25)], 0.005, w, smooth=0)
        for k in range(5):
            t = 2 * math.pi * k / 5
            canvas.ring(u + r * 0.42 * math.cos(t), v + r * 0.42 * math.sin(t), r * 0.12, 0.008, w)

    def f(canvas):
        dim(canvas, D.cowl + 0.10, D.cab - 0.12, 1.12, "1580")
        dim(canvas, D.cab + 0.14, D.back - 0.12, 1.20, "1550")
        dim(canvas, D.nose + 0.3, D.cowl - 0.1, 1.26, "1780")
        u = (D.cab + D.back) / 2 + 0.04
        gear(canvas, u - 0.16, 2.62, 0.40, 18)
        gear(canvas, u + 0.38, 2.14, 0.21, 11)
        canvas.text("SECTION A-A", u, 1.78, 0.085, w)
        for k in range(4):  # piston and rod on the door
            x = D.cowl + 0.28 + k * 0.20
            z = 1.62 + (0.08, -0.05, 0.10, -0.02)[k]
            canvas.line([(x - 0.07, z), (x + 0.07, z), (x + 0.07, z + 0.13), (x - 0.07, z + 0.13), (x - 0.07, z)], 0.010, w, smooth=0)
            canvas.line([(x - 0.07, z + 0.09), (x + 0.07, z + 0.09)], 0.006, w, smooth=0)
            canvas.line([(x, z), (x + 0.03 * (-1) ** k, 1.38)], 0.016, w, smooth=0)
            canvas.ring(x + 0.03 * (-1) ** k, 1.37, 0.035, 0.010, w)
        canvas.line([(D.nose - 0.1, 1.44), (D.nose + 0.5, 1.60), (D.cowl - 0.1, 1.80)], 0.010, w)
        canvas.text("R 2400", D.nose + 0.95, 1.56, 0.07, w, turn=0)

    sheet.side(f)
    sheet.back(
        lambda canvas: (gear(canvas, 0, 2.2, 0.62, 24), dim(canvas, -0.9, 0.9, 1.4, "2340"), canvas.text("SHEET 9 OF 9", 0, 1.2, 0.10, w))
    )
    sheet.top(lambda c: (gear(c, 0, D.nose + 1.0, 0.30, 16),))


# dragons: one drawing, three natures
def dragon(canvas, dims, body, belly, line, wing, eye, breath, low=0):
    """a great head on the sleeper, breathing over door and hood; neck and tail coil below it"""
    W = dims.back - dims.cab
    s_ = min(1.62, W * 0.86)
    hx, hz = dims.cab + 0.02 + s_ * 0.97, min(2.42, dims.top - 0.62) + low * 0.3
    q = lambda p: [(hx + a * s_, hz + b * s_) for a, b in p]
    n0 = dims.nose
    root = (dims.back - 0.05, hz - 0.55)  # wing behind the head
    tips = [
        (dims.cab - 0.1, dims.top + 0.25),
        (dims.cab + W * 0.35, dims.top + 0.55),
        (dims.cab + W * 0.72, dims.top + 0.45),
        (dims.back + 0.3, dims.top + 0.1),
    ]
    P = [root]
    for a, b in zip(tips, tips[1:]):
        P += [a, ((a[0] + b[0]) / 2 * 0.85 + root[0] * 0.15, (a[1] + b[1]) / 2 * 0.85 + root[1] * 0.15)]
    canvas.poly(P + [tips[-1]], wing)
    [canvas.line([root, ((root[0] + t[0]) / 2 + 0.04, (root[1] + t[1]) / 2 + 0.05), t], 0.055, line, taper="end") for t in tips]
    sp = spline(
        [
            (dims.cowl - 0.55, 1.02 + low),
            (dims.cowl + 0.3, 1.16 + low),
            (dims.cab - 0.2, 1.02 + low),
            (dims.cab + W * 0.38, 1.16 + low),
            (dims.back - W * 0.20, 1.32 + low),
            (dims.back - 0.17, hz - 0.62),
            (dims.back - 0.22, hz - 0.16),
            (hx + 0.10 * s_, hz + 0.02),
        ],
        24,
    )
    N = len(sp)
    t = np.gradient(sp, axis=0)
    t /= np.hypot(*t.T)[:, None]
    nn = np.c_[-t[:, 1], t[:, 0]]
    k = np.linspace(0, 1, N)
    w = s_ * (0.012 + 0.165 * np.clip(k * 1.35, 0, 1) ** 0.9)

    def spike(i):
        a = sp[i] - nn[i] * w[i] * 0.8
        e = sp[i] - nn[i] * (w[i] + 0.10 * s_ * min(1, k[i] + 0.25)) - t[i] * 0.07 * s_
        canvas.poly([a - t[i] * 0.07 * s_, a + t[i] * 0.07 * s_, e], line)
        canvas.poly([a - t[i] * 0.045 * s_, a + t[i] * 0.045 * s_, e * 0.82 + a * 0.18], belly)

    for i in range(10, N - 8, 7):
        spike(i)
    V = w[:, None]
    canvas.poly(list(sp + nn * (V + 0.022)) + list((sp - nn * (V + 0.022))[::-1]), line)
    canvas.poly(list(sp + nn * V) + list((sp - nn * V)[::-1]), body)
    canvas.poly(list(sp + nn * V * 0.96) + list((sp + nn * V * 0.40)[::-1]), belly)
    for i in range(4, N - 2, 4):
        canvas.line([sp[i] + nn[i] * w[i] * 0.40, sp[i] + nn[i] * w[i] * 0.96 + t[i] * 0.02], 0.012, line, smooth=0)
    for i in range(12, N - 3, 4):  # scales
        for v in (-0.72, -0.36, 0.0):
            p = sp[i + (2 if v == -0.36 else 0)] + nn[i] * w[i] * v if i + 2 < N else sp[i]
            z = w[i] * 0.24
            canvas.poly(
                [p - t[i] * z * 1.1, p + nn[i] * z * 0.8, p + t[i] * z * 1.2, p - nn[i] * z * 0.8], tuple_dark(body, 0.55), smooth=3
            )
            canvas.poly(
                [p - t[i] * z * 0.7, p + nn[i] * z * 0.5, p + t[i] * z * 0.9, p - nn[i] * z * 0.5], tuple_dark(body, 1.15), smooth=3
            )
    breath(canvas, hx - 0.66 * s_, hz - 0.10 * s_, dims, low)
    jaw = [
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
    up = [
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
    for i in range(6):
        a, b = 0.02 - i * 0.015, 0.16 - i * 0.075
        canvas.poly(q([(a - 0.05, b), (a + 0.20 + 0.05 * (i % 2), b + 0.07 - i * 0.045), (a - 0.03, b - 0.09)]), line)
        canvas.poly(q([(a - 0.05, b - 0.012), (a + 0.17 + 0.05 * (i % 2), b + 0.058 - i * 0.045), (a - 0.03, b - 0.075)]), belly)
    for hn in (
        [(-0.22, 0.21), (-0.06, 0.36), (0.14, 0.46), (0.40, 0.47), (0.18, 0.38), (0.04, 0.28), (-0.02, 0.18)],
        [(-0.14, 0.10), (0.06, 0.20), (0.30, 0.25), (0.12, 0.12), (0.0, 0.04)],
    ):
        canvas.poly(q([(a * 1.04 - 0.006, b * 1.05) for a, b in hn]), line, smooth=5)
        canvas.poly(q(hn), belly, smooth=5)
        [canvas.line(q([(a, b), (a + 0.03, b - 0.07)]), 0.010 * s_, line, smooth=0) for a, b in ((0.02, 0.36), (0.10, 0.41), (0.18, 0.44))]
    canvas.poly(q([(-0.28, -0.06), (-0.62, -0.03), (-0.84, -0.06), (-0.76, -0.32), (-0.50, -0.30), (-0.18, -0.14)]), 0x3C0808)
    canvas.line(q([(-0.26, -0.16), (-0.46, -0.20), (-0.62, -0.24), (-0.74, -0.19)]), 0.075 * s_, 0xC03030, taper="end")
    for P, col in ((jaw, tuple_dark(body, 0.80)), (up, body)):
        canvas.poly(q([(a * 1.02 - 0.004, b + (0.016 if b > -0.1 else -0.016)) for a, b in P]), line, smooth=4)
        canvas.poly(q(P), col, smooth=4)
    for i in range(8):
        a = -0.88 + i * 0.078
        L_ = 0.15 if i in (0, 1) else 0.085
        canvas.poly(q([(a - 0.026, -0.02), (a + 0.026, -0.02), (a - 0.006, -0.02 - L_)]), 0xFCF8EC)
        canvas.poly(
            q([(a + 0.05, -0.335 + 0.020 * i), (a + 0.095, -0.335 + 0.022 * i), (a + 0.066, -0.335 + 0.020 * i + L_ * 0.85)]), 0xFCF8EC
        )
    for a, b, z in (
        (-0.62, 0.09, 0.030),
        (-0.54, 0.07, 0.028),
        (-0.70, 0.075, 0.028),
        (-0.20, 0.05, 0.045),
        (-0.10, 0.14, 0.045),
        (-0.10, 0.0, 0.045),
        (-0.22, 0.17, 0.035),
        (-0.30, 0.02, 0.035),
    ):
        canvas.poly(q([(a - z, b), (a, b + z * 0.7), (a + z, b), (a, b - z * 0.7)]), tuple_dark(body, 0.62), smooth=3)
        canvas.poly(q([(a - z * 0.6, b), (a, b + z * 0.4), (a + z * 0.7, b), (a, b - z * 0.4)]), tuple_dark(body, 1.2), smooth=3)
    canvas.poly(q([(-0.54, 0.12), (-0.41, 0.18), (-0.27, 0.13), (-0.38, 0.06)]), 0x100404, smooth=4)
    canvas.poly(q([(-0.50, 0.118), (-0.41, 0.158), (-0.31, 0.126), (-0.39, 0.080)]), eye, smooth=4)
    canvas.poly(q([(-0.42, 0.155), (-0.395, 0.155), (-0.39, 0.084), (-0.41, 0.084)]), 0x100404)
    canvas.dot(*q([(-0.435, 0.137)])[0], 0.012 * s_, 0xFFFFFF)
    canvas.line(q([(-0.60, 0.16), (-0.43, 0.225), (-0.22, 0.20)]), 0.050 * s_, tuple_dark(body, 0.45), taper=True)
    canvas.poly(q([(-0.92, 0.09), (-0.87, 0.125), (-0.85, 0.085)]), 0x100404, smooth=3)


def stream(canvas, u, v, dims, low, cols, n=9, seed=1, thick=0.11):
    """breath from the mouth down over door and hood to the nose"""
    r = np.random.RandomState(seed)
    T = [((i - (n - 1) / 2) / (n - 1) * 2, r.rand(), r.rand()) for i in range(n)]
    zm = 1.45 + low
    for g, col in cols:
        for a, e, b in T:
            end = dims.nose - 0.3 + 1.5 * e * e
            mid = [
                (u + 0.08, v),
                (u - 0.25, v + a * 0.05),
                (dims.cab - 0.25, lerp_(v, zm, 0.62) + a * 0.14),
                (dims.cowl + 0.35, zm + 0.10 + a * 0.23 + 0.05 * (b - 0.5)),
                (lerp_(dims.cowl, end, 0.5), zm + a * 0.31 + 0.10 * (b - 0.5)),
                (end, zm + a * 0.38 + 0.16 * (b - 0.3)),
            ]
            h = [0.05, 0.07, 0.10, 0.12, 0.09, 0.0]
            canvas.ribbon(
                [(x, z + k * g * thick / 0.11) for (x, z), k in zip(mid, h)],
                [(x, z - k * g * thick / 0.11) for (x, z), k in zip(mid, h)],
                col,
            )


def tuple_dark(canvas, k):
    r, g, b = rgb(canvas)
    return int(min(255, r * k)) << 16 | int(min(255, g * k)) << 8 | int(min(255, b * k))


def fade(sheet, z0, z1, low, high, grain=0):
    lo, hi = np.array(rgb(low), float), np.array(rgb(high), float)
    sheet.solid(lambda x, y, z: (lo + (hi - lo) * np.clip((z - z0) / (z1 - z0), 0, 1)[:, None] ** 0.9, np.ones(len(z))))


@livery("T3_Kesterwood_K61_RedDragon")
def _(sheet):
    D = sheet.dims
    fade(sheet, 0.6, 3.4, 0x120204, 0x5C0C0C)
    fire = lambda c, u, v, D, low: stream(
        c, u, v, D, low, ((1.25, 0x9C1808), (0.92, 0xE85010), (0.46, 0xFFB020), (0.17, 0xFFF0A8)), thick=0.095
    )

    def f(c):
        dragon(c, D, 0xD82414, 0xF8C048, 0x140204, 0x7C140C, 0xFFE840, fire)

    sheet.side(f)
    sheet.top(
        lambda canvas: [
            flames(
                type("R", (), dict(ribbon=lambda _, t, l, col: canvas.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(),
                D.nose,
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
    sheet.back(
        lambda canvas: (
            canvas.dot(0, 2.3, 0.72, 0xF8C048),
            canvas.dot(0, 2.3, 0.66, 0x1C0404),
            canvas.text("R", 0, 2.3, 0.8, 0xD82818, 0xF8C048, 0.02),
        )
    )


@livery("T4_Grendal_G66_Dragon_blue")
def _(sheet):
    D = sheet.dims
    fade(sheet, 0.5, 3.0, 0x020818, 0x0C3474)

    def bolt(canvas, u, v, D, low):
        stream(canvas, u, v, D, low, ((1.2, 0x0C4CA0), (0.6, 0x1C80D8)), 7, 3)
        r = np.random.RandomState(4)
        for i in range(9):
            a = (i - 4) / 4
            p = [(u + 0.05, v)]
            n = 13
            for k in range(1, n):
                q = k / (n - 1)
                x = lerp_(u, D.nose - 0.2 + 0.9 * r.rand() * q, q)
                p.append((x, lerp_(v, 1.45 + a * 0.40, min(1, q * 1.7) ** 0.8) + 0.11 * (r.rand() - 0.5) * min(1, q * 3)))
            canvas.line(p, 0.060, 0x58D0FC, smooth=0, taper="end")
            canvas.line(p, 0.024, 0xF8FEFF, smooth=0, taper="end")

    def f(c):
        r = np.random.RandomState(9)
        for i in range(34):
            star(c, D.nose + (D.back - D.nose) * r.rand(), 1.0 + 2.1 * r.rand(), 0.015 + 0.045 * r.rand(), 0xB8E8FF, 4, 0.2, 90, 190)
        dragon(c, D, 0x1C84DC, 0xC8F0FC, 0x020818, 0x10407C, 0xF8FFB0, bolt)

    sheet.side(f)
    sheet.top(
        lambda canvas: [
            canvas.line(
                [(k * 0.1, D.nose), (k * 0.3, D.nose + 0.5), (k * 0.12, D.nose + 0.9), (k * 0.36, D.cowl)],
                0.03,
                0x60D0FC,
                smooth=0,
                taper="end",
            )
            for k in (-1, 1)
        ]
    )
    sheet.back(
        lambda canvas: (
            canvas.dot(0, 2.1, 0.66, 0xC8F0FC),
            canvas.dot(0, 2.1, 0.60, 0x040C28),
            canvas.text("B", 0, 2.1, 0.72, 0x2890E0, 0xC8F0FC, 0.02),
        )
    )


@livery("T4_Grendal_G66_Dragon_brown")
def _(sheet):
    D = sheet.dims
    fade(sheet, 0.8, 3.0, 0x1C1008, 0x60442C)
    n1 = noise((512, 1024), 46, 23, 3)
    n2 = noise((512, 1024), 9, 2, 2)

    def spit(canvas, u, v, D, low):
        stream(canvas, u, v, D, low, ((1.2, 0x38220F), (0.80, 0x6C4626), (0.30, 0x98683C)), 7, 5)
        r = np.random.RandomState(4)
        for i in range(110):
            k = r.rand()
            a = (r.rand() - 0.5) * 1.2
            canvas.dot(
                lerp_(u, D.nose - 0.2, k),
                lerp_(v, 1.48 + low, min(1, k * 1.8)) + a * (k + 0.1) ** 0.6 * 0.9,
                0.014 + 0.055 * r.rand() ** 2,
                (0x5C3C20, 0x98683C, 0x38220F)[i % 3],
            )

    def f(c):
        dragon(c, D, 0xA06C38, 0xECD8A4, 0x140C06, 0x4C3018, 0xA8F040, spit, 0.16)

    sheet.side(f)

    def mud(x, y, z):
        j, i = np.clip(z * 120, 0, 511).astype(int), np.clip(y * 110 + 250 + x * 40, 0, 1023).astype(int)
        k = np.clip((n1[j, i] * 0.9 + n2[j, i] * 0.25 + (1.30 - z) * 0.95 - 0.62) * 7, 0, 1)
        return np.array([74, 50, 28]) + (n2[j, i][:, None] - 0.5) * 60, k * 0.96

    sheet.solid(mud)


@livery("T4_West-Horn_W57_Sentinel")
def _(sheet):
    D = sheet.dims
    g = 0x38E0A0
    u = (D.cab + D.back) / 2 + 0.04
    fade(sheet, 0.8, 3.3, 0x0C1418, 0x2C4448)

    def hexes(x, y, z):
        a = np.where(np.abs(x) > 0.62, y, x) / 0.11
        b = z / 0.11
        q = np.stack([a, a * 0.5 + b * 0.866, -a * 0.5 + b * 0.866])
        w = np.abs(((q + 0.5) % 1) - 0.5).max(0)
        return (64, 110, 108), np.clip((w - 0.44) * 30, 0, 1) * 0.35

    sheet.solid(hexes)

    def f(canvas):
        for k in range(1, 8):
            canvas.ring(u, 2.42, k * 0.36, 0.012, g, 200 - k * 20)
        for k in range(24):
            a = math.radians(150 + k * 1.6)
            R = 2.9
            canvas.poly(
                [
                    (u, 2.42),
                    (u + R * math.cos(a), 2.42 + R * math.sin(a) * 1.0),
                    (u + R * math.cos(a + 0.03), 2.42 + R * math.sin(a + 0.03)),
                ],
                g,
                int(6 + k * 4.5),
            )
        p = [
            (u - 0.62, 2.42),
            (u - 0.30, 2.70),
            (u, 2.78),
            (u + 0.30, 2.70),
            (u + 0.62, 2.42),
            (u + 0.30, 2.16),
            (u, 2.08),
            (u - 0.30, 2.16),
        ]
        canvas.poly([(u + (a - u) * 1.07, 2.42 + (b - 2.42) * 1.12) for a, b in p], g, smooth=8)
        canvas.poly(p, 0xF0F8F0, smooth=8)
        canvas.dot(u, 2.42, 0.29, 0x0C6C58)
        canvas.dot(u, 2.42, 0.25, 0x18A888)
        canvas.dot(u, 2.42, 0.13, 0x04100C)
        canvas.dot(u - 0.08, 2.51, 0.055, 0xFFFFFF)
        for k in range(12):
            a = 2 * math.pi * k / 12
            canvas.line(
                [(u + 0.15 * math.cos(a), 2.42 + 0.15 * math.sin(a)), (u + 0.24 * math.cos(a), 2.42 + 0.24 * math.sin(a))],
                0.014,
                0x0C6C58,
                smooth=0,
            )
        for x, z in ((D.nose + 0.9, 1.52), (D.door, 1.42), (D.cowl - 0.3, 1.30), (D.cab + 0.2, 1.40), (D.nose + 1.5, 1.70)):
            canvas.dot(x, z, 0.030, 0xF04830)
            canvas.ring(x, z, 0.07, 0.010, 0xF04830)
        canvas.text("LOOKOUT", D.door, 1.70, 0.125, g)
        canvas.text("04", D.nose + 0.6, 1.30, 0.14, g)

    sheet.side(f)
    sheet.back(lambda canvas: [canvas.ring(0, 2.2, k * 0.2, 0.02, g, 230 - k * 30) for k in range(1, 6)])


@livery("T4_Kesterwood_K20_DesertSunset")
def _(sheet):
    D = sheet.dims
    stops = np.array(
        [(0, 92, 28, 60), (1.15, 190, 52, 60), (1.75, 244, 120, 40), (2.25, 252, 190, 70), (2.75, 246, 140, 90), (3.2, 120, 60, 130)], float
    )
    cx = (D.cab + D.back) / 2 + 0.05
    sheet.solid(lambda x, y, z: (np.stack([np.interp(z, stops[:, 0], stops[:, i]) for i in (1, 2, 3)], 1), np.ones(len(z))))

    def f(canvas):
        for r_, col, a in ((0.95, 0xFFD870, 70), (0.80, 0xFFE088, 110), (0.66, 0xFFF0B0, 255)):
            canvas.dot(cx, 2.05, r_, col, a)
        for k in range(5):
            z = 1.62 + k * 0.10
            canvas.box(cx - 0.7, z, cx + 0.7, z + 0.036 - k * 0.005, 0xF8A040, 255)
        for z, u0, w in ((2.75, cx - 0.5, 1.1), (2.62, cx + 0.5, 0.9), (2.90, cx + 0.2, 0.7), (2.48, cx - 1.1, 0.8)):
            canvas.line([(u0 - w / 2, z), (u0, z + 0.03), (u0 + w / 2, z)], 0.055, 0xD85870, taper=True)
        hills(canvas, 1.52, 0.42, 0x9C3038, 12, -2.2, 9, 0.36, True)
        hills(canvas, 1.28, 0.36, 0x5C1C34, 4, -2.2, 9, 0.44, True)
        hills(canvas, 1.06, 0.10, 0x24101C, 8, -2.2, 9, 0.5)
        for u, h in (
            (D.cab + 0.32, 0.92),
            (D.back - 0.25, 0.62),
            (D.cowl + 0.40, 0.50),
            (D.nose + 0.80, 0.46),
            (D.cowl - 0.30, 0.34),
            (D.cab - 0.35, 0.38),
        ):
            cactus(canvas, u, 1.06, h, 0x24101C)
        for u, v, q in ((cx + 0.35, 2.62, 0.10), (cx + 0.50, 2.70, 0.07), (cx + 0.18, 2.72, 0.06)):
            canvas.line([(u - q, v + q * 0.35), (u - q * 0.4, v + q * 0.5), (u, v)], 0.016, 0x3C1428, taper="start")
            canvas.line([(u + q, v + q * 0.35), (u + q * 0.4, v + q * 0.5), (u, v)], 0.016, 0x3C1428, taper="start")

    sheet.side(f)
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
    D = sheet.dims
    cx = (D.cab + D.back) / 2 + 0.05
    o = 0xF88818
    fade(sheet, 0.7, 3.0, 0x0C0618, 0x44246C)

    def f(canvas):
        r = np.random.RandomState(3)
        for i in range(50):
            canvas.dot(D.cowl + (D.back - D.cowl) * r.rand(), 1.5 + 1.5 * r.rand(), 0.005 + 0.009 * r.rand(), 0xE8E0FF)
        for q, a in ((0.62, 40), (0.54, 70), (0.46, 255)):
            canvas.dot(cx, 2.26, q, 0xFFE8A0, a)
        for a, b, q in ((-0.15, 0.12, 0.08), (0.17, -0.08, 0.10), (0.04, 0.24, 0.05), (-0.2, -0.2, 0.06)):
            canvas.dot(cx + a, 2.26 + b, q, 0xE8C878)
        for u, v, q in (
            (cx - 0.10, 2.34, 0.62),
            (cx + 0.46, 2.68, 0.30),
            (cx - 0.50, 2.70, 0.26),
            (D.cowl + 0.6, 1.78, 0.42),
            (D.cowl - 0.35, 1.70, 0.36),
            (D.cowl - 0.95, 1.60, 0.28),
        ):
            bat(canvas, u, v, q, 0x0C0414)
        for i in range(40):  # iron fence round the whole truck
            u = D.nose - 0.1 + i * 0.165
            canvas.box(u - 0.012, 0.7, u + 0.012, 1.36, 0x0C0414)
            canvas.poly([(u - 0.035, 1.36), (u, 1.47), (u + 0.035, 1.36), (u, 1.33)], 0x0C0414)
        for z in (1.04, 1.26):
            canvas.box(-2, z, 9, z + 0.022, 0x0C0414)
        for u, v, q in ((D.nose + 1.05, 1.24, 0.20), (D.door, 1.26, 0.19)):  # lanterns with a grin
            canvas.dot(u, v, q * 1.10, 0x2C0C04, ry=q * 0.92)
            canvas.dot(u, v, q, o, ry=q * 0.82)
            [canvas.ring(u, v, q * k, 0.008, 0xC85C08, 255, 0, 360) for k in (0.45,)]
            canvas.box(u - 0.02, v + q * 0.76, u + 0.03, v + q * 1.08, 0x3C6C28)
            for k in (-1, 1):
                canvas.poly(
                    [(u + k * q * 0.52, v + q * 0.12), (u + k * q * 0.14, v + q * 0.16), (u + k * q * 0.36, v + q * 0.48)], 0xFFF4A0
                )
            canvas.poly(
                [
                    (u - q * 0.62, v - q * 0.10),
                    (u - q * 0.36, v - q * 0.22),
                    (u - q * 0.24, v - q * 0.10),
                    (u - q * 0.08, v - q * 0.26),
                    (u + q * 0.08, v - q * 0.12),
                    (u + q * 0.24, v - q * 0.26),
                    (u + q * 0.38, v - q * 0.12),
                    (u + q * 0.62, v - q * 0.08),
                    (u + q * 0.34, v - q * 0.52),
                    (u, v - q * 0.60),
                    (u - q * 0.34, v - q * 0.52),
                ],
                0xFFF4A0,
            )

    sheet.side(f)
    sheet.back(
        lambda canvas: (
            canvas.dot(0, 2.2, 0.5, 0xFFE8A0),
            bat(canvas, 0, 2.2, 0.9, 0x0C0414),
            [canvas.box(x - 0.012, 0.8, x + 0.012, 1.4, 0x0C0414) for x in np.arange(-1.1, 1.2, 0.16)],
        )
    )
    sheet.top(lambda c: (bat(c, 0, D.nose + 1.2, 0.8, o), bat(c, 0, D.cowl + 0.8, 0.9, o)))


# ---------------------------------------------------------------- from chests
@livery("T2_Stannard_A_line")
def _(sheet):
    D = sheet.dims
    w = 0xF0E4C8
    o = 0xE86C30

    def f(canvas):
        for i, (z, L0, wd, col) in enumerate(
            (
                (1.30, 0.2, 0.07, w),
                (1.46, 0.7, 0.05, w),
                (1.62, 0.1, 0.035, o),
                (1.76, 1.0, 0.045, w),
                (2.10, 2.7, 0.06, w),
                (2.36, 2.9, 0.045, o),
                (2.62, 2.8, 0.06, w),
                (2.86, 3.1, 0.04, w),
            )
        ):
            canvas.line(
                [
                    (D.nose + L0 - 0.4, z - 0.02),
                    (D.nose + L0 + 0.7, z + 0.03),
                    (D.nose + L0 + 1.5, z - 0.03),
                    (D.nose + L0 + 2.3, z + 0.05),
                    (D.back + 0.6, z + 0.12),
                ],
                wd,
                col,
                taper=True,
            )
        canvas.text("Second Wind", D.nose + 0.78, 1.54, 0.125, w, 0x1C5450, 0.012, slant=0.2)

    sheet.side(f)
    sheet.solid(lambda x, y, z: ((240, 228, 200), (z > D.roof - 0.10) * (y < D.cab + 0.02) * 1.0), TOP)


@livery("T3_Fairhaul_C12")
def _(sheet):
    D = sheet.dims
    u = (D.cab + D.back) / 2 + 0.05
    o, w = 0xF08020, 0xF0ECE0

    def f(canvas):
        canvas.dot(u, 2.34, 0.37, o)
        canvas.dot(u, 2.34, 0.335, w)
        [
            canvas.line(
                [(u + 0.26 * math.cos(a), 2.34 + 0.26 * math.sin(a)), (u + 0.31 * math.cos(a), 2.34 + 0.31 * math.sin(a))],
                0.026 if k % 3 == 0 else 0.014,
                0x202428,
                smooth=0,
            )
            for k in range(12)
            for a in (math.radians(30 * k),)
        ]
        canvas.line([(u, 2.34), (u - 0.10, 2.50)], 0.034, 0x202428, smooth=0)
        canvas.line([(u, 2.34), (u + 0.02, 2.62)], 0.024, 0x202428, smooth=0)
        canvas.line([(u, 2.34), (u + 0.20, 2.22)], 0.010, 0xD02020, smooth=0)
        canvas.dot(u, 2.34, 0.026, 0x202428)
        for i in range(23):
            x = D.nose + 0.55 + (i // 5) * 0.34 + (i % 5) * 0.055
            (
                canvas.line([(x, 1.28), (x + 0.01, 1.46)], 0.018, w, smooth=0)
                if i % 5 < 4
                else canvas.line([(x - 0.24, 1.30), (x - 0.02, 1.44)], 0.018, o, smooth=0)
            )
        canvas.line([(D.nose - 0.3, 1.20), (D.cowl, 1.20), (D.cab, 1.20), (D.back + 0.3, 1.20)], 0.045, o, smooth=0)
        canvas.text("OVERTIME", D.door, 1.56, 0.12, w)

    sheet.side(f)
    sheet.back(lambda canvas: canvas.box(-1.4, 1.18, 1.4, 1.222, o))


@livery("T4_Grendal_G63")
def _(sheet):
    D = sheet.dims
    u = (D.cab + D.back) / 2 + 0.02

    def f(canvas):  # a wave that dies away
        x = np.linspace(D.nose, D.back + 0.2, 420)
        k = (x - D.nose) / (D.back - D.nose)
        amp = 0.20 * np.clip(1 - k * 1.25, 0, 1) ** 1.6 * np.clip(k * 9, 0, 1)
        canvas.line(np.c_[x, 1.46 + amp * np.sin(x * 17 + np.sin(x * 5) * 1.5)], 0.016, 0xF8F8F8, smooth=0)
        canvas.text("big quiet", u + 0.55, 1.58, 0.085, 0xF8F8F8)

    sheet.side(f)


@livery("T5_Kesterwood_K80")
def _(sheet):
    D = sheet.dims
    b, g = 0x14100C, 0xF8ECC0
    cx, cz = D.door, 0.62

    def arch(x, y, z):  # stones of an arch over the door
        d = np.hypot(y - cx, z - cz)
        a = np.arctan2(z - cz, y - cx)
        ring = np.floor((d - 0.62) / 0.30)
        st = np.floor(a * (7 + ring * 2.0) / np.pi * 1.0 + 0.5)
        joint = (np.abs(((d - 0.62) / 0.30) % 1 - 0.5) > 0.465) | (
            np.abs((a * (7 + ring * 2) / np.pi + 0.5) % 1 - 0.5) > 0.5 - 0.010 / np.maximum(d, 0.2) * (7 + ring * 2) / np.pi
        )
        dark = (st + ring) % 2 == 0
        m = (d > 0.62) & (z > 0.6)
        return np.where(joint[:, None], rgb(g), np.where(dark[:, None], rgb(b), (110, 84, 40))), m * np.where(
            joint, 1.0, np.where(dark, 1.0, 0)
        )

    sheet.solid(arch, SIDES)
    sheet.side(
        lambda canvas: (
            canvas.poly([(cx - 0.10, 1.22), (cx + 0.10, 1.22), (cx + 0.17, 1.56), (cx - 0.17, 1.56)], g),
            canvas.poly([(cx - 0.08, 1.24), (cx + 0.08, 1.24), (cx + 0.14, 1.54), (cx - 0.14, 1.54)], b),
            canvas.text("K", cx, 1.39, 0.19, g),
        )
    )
    sheet.top(
        lambda canvas: (
            canvas.box(-0.42, -2, -0.20, 9, b),
            canvas.box(0.20, -2, 0.42, 9, b),
            canvas.box(-0.47, -2, -0.45, 9, g),
            canvas.box(0.45, -2, 0.47, 9, g),
        )
    )


# ---------------------------------------------------------------- festival pairs
@livery("T1_Bulwark")
def _(sheet):
    D = sheet.dims
    n = noise((400, 900), 90, 17, 2)

    def camo(x, y, z):
        j, i = np.clip(z * 85 + x * 15, 0, 399).astype(int), np.clip(y * 90 + 220, 0, 899).astype(int)
        v = n[j, i]
        return np.where((v > 0.56)[:, None], (98, 82, 54), (34, 38, 28)), ((v > 0.56) | (v < 0.43)) * 1.0

    sheet.solid(camo)
    sheet.side(lambda canvas: (canvas.text("B 17", D.door, 1.60, 0.17, 0xE4DFC8), None))
    sheet.front(lambda canvas: canvas.text("17", 0.0, 1.0, 0.10, 0xE4DFC8))


@livery("T1_Marshal_Police")
def _(sheet):
    D = sheet.dims
    w, g = 0xF0F0EC, 0xE0B030

    def f(canvas):
        canvas.poly([(D.cowl - 0.1, 0), (D.cowl + 0.10, 2.4), (D.cab + 0.9, 2.4), (D.cab + 0.55, 0)], w)
        canvas.poly([(D.cab + 0.66, 0), (D.cab + 1.01, 2.4), (D.cab + 1.08, 2.4), (D.cab + 0.73, 0)], g)
        u = D.cowl + 0.62
        star(canvas, u, 1.56, 0.27, 0x101C34, 7, 0.62)
        star(canvas, u, 1.56, 0.24, g, 7, 0.62)
        canvas.dot(u, 1.56, 0.12, 0x101C34)
        canvas.text("M", u, 1.56, 0.15, g)
        canvas.text("MARSHAL", D.back - 0.84, 1.66, 0.185, w)
        canvas.box(D.back - 1.30, 1.48, D.back - 0.38, 1.505, g)
        checker(canvas, D.nose - 0.5, 1.30, 16, 2, 0.10, w)

    sheet.side(f)
    sheet.back(lambda canvas: (canvas.text("MARSHAL", 0, 2.0, 0.30, w), checker(canvas, -1.2, 1.2, 20, 2, 0.12, w)))
    sheet.top(lambda canvas: canvas.text("12", 0, D.cab + 1.1, 0.9, w))


@livery("T1_Pellbrook_1949")
def _(sheet):
    D = sheet.dims
    cr, g = (228, 220, 192), (200, 160, 64)
    sheet.solid(lambda x, y, z: (np.where((z > 1.925)[:, None], cr, g), (z > 1.905) * (y > D.cowl - 0.06) * 1.0))
    sheet.side(
        lambda canvas: (
            canvas.line([(D.nose + 0.3, 1.30), (D.cowl, 1.24), (D.cab - 0.1, 1.24)], 0.012, 0xC8A040),
            [scroll(canvas, D.door, 1.52, 0.17, 0xC8A040, 0.010, k) for k in (1, -1)],
        )
    )


@livery("T1_Cardale_1948")
def _(sheet):
    D = sheet.dims
    g = 0xF0D080

    def f(canvas):
        canvas.text("Grandad", D.door, 1.56, 0.145, g, 0x2C0C08, 0.010)
        canvas.text("& SONS", D.door, 1.38, 0.075, g)
        [scroll(canvas, D.door, 1.24, 0.13, g, 0.010, k) for k in (1, -1)]
        canvas.line([(D.nose + 0.2, 1.36), (D.nose + 0.9, 1.40), (D.cowl - 0.06, 1.44)], 0.012, g, taper=True)

    sheet.side(f)
    sheet.solid(lambda x, y, z: ((36, 28, 24), (z < 1.16) * (y < D.back + 0.4) * (np.abs(x) > 0.66) * 1.0))
    sheet.solid(lambda x, y, z: ((36, 28, 24), (z > D.roof - 0.30) * 1.0))


@livery("T1_Talvik_Cab")
def _(sheet):
    D = sheet.dims
    cr = (244, 234, 208)
    sheet.solid(
        lambda x, y, z: (cr, (z > 1.74 + 0.16 * np.clip((-0.6 - y) / 0.7, 0, 1) ** 2 * (np.abs(x) > 0.05) * np.clip(np.abs(x), 0, 1)) * 1.0)
    )
    sheet.side(
        lambda canvas: (
            canvas.line([(D.nose - 0.1, 1.715), (D.back + 0.2, 1.715)], 0.016, 0xD84830, smooth=0),
            canvas.text("Lunchbox", D.nose + 1.02, 1.49, 0.115, 0xF4EAD0, slant=0.18),
            checker(canvas, D.nose - 0.2, 1.16, 40, 2, 0.05, 0xF4EAD0),
        )
    )
    sheet.back(lambda canvas: (checker(canvas, -1.2, 1.16, 48, 2, 0.05, 0xF4EAD0), canvas.box(-1.3, 1.707, 1.3, 1.723, 0xD84830)))


@livery("T1_Fenwick_F-Cab_2018")
def _(sheet):
    D = sheet.dims
    r = np.random.RandomState(7)
    cols = (0xF05820, 0xF88C20, 0xFCB838, 0x283038)

    def f(canvas, full=False):
        q = 0.17
        r = np.random.RandomState(7)
        for i in range(22):
            for j in range(20):
                u, v = (-1.45 if full else D.nose - 0.2) + i * q, 0.2 + j * q * 0.95
                k = 0.62 if full else (i * q + (3.9 - v) * -0.35 + 0.9) / 2.4
                for t in (0, 1):
                    if r.rand() < k * 1.15 - 0.35:
                        col = cols[int(r.rand() * 4) if r.rand() > 0.3 else 0]
                        canvas.poly(
                            [(u, v), (u + q, v), (u, v + q * 0.95)] if t == 0 else [(u + q, v + q * 0.95), (u + q, v), (u, v + q * 0.95)],
                            col,
                        )

    sheet.side(f)
    sheet.back(lambda c: f(c, True))


@livery("T1_Pumper_Fire")
def _(sheet):
    D = sheet.dims
    w, g = 0xF4F0E4, 0xF0C020
    sheet.solid(lambda x, y, z: ((244, 240, 228), (z > D.roof - 0.30) * (y < D.back + 0.02) * 1.0))

    def f(canvas):
        canvas.box(-2, 1.14, 9, 1.32, w)
        canvas.box(-2, 1.10, 9, 1.122, g)
        canvas.box(-2, 1.338, 9, 1.36, g)
        canvas.text("PUMPER", D.nose + 0.95, 1.54, 0.15, g, 0x500804, 0.012)
        canvas.text("4", D.back - 0.62, 1.56, 0.26, g, 0x500804, 0.014)
        [scroll(canvas, D.back - 0.62, 1.80, 0.12, g, 0.010, k) for k in (1, -1)]

    sheet.side(f)
    sheet.front(lambda canvas: (canvas.box(-1.3, 1.14, -0.56, 1.32, w), canvas.box(0.56, 1.14, 1.3, 1.32, w)))
    sheet.solid(
        lambda x, y, z: (
            np.where(((((np.abs(x) + z) / 0.28) % 1) < 0.5)[:, None], (240, 192, 32), (184, 20, 16)),
            (y > D.tail - 0.25) * (z < 2.6) * 1.0,
        ),
        BACK,
    )


@livery("T1_Ladder_II_Fire")
def _(sheet):
    D = sheet.dims
    y_ = 0xE8E020

    def f(canvas):
        checker(canvas, -2.1, 1.20, 48, 2, 0.17, y_, 0x183C8C)
        canvas.text("LADDER 2", D.door, 1.63, 0.085, 0xF8F8F0)
        canvas.box(-2, D.roof - 0.16, 9, 4, 0xF4F4EC)

    sheet.side(f)
    sheet.solid(lambda x, y, z: ((244, 244, 236), (z > D.roof - 0.16) * (y < D.back + 0.05) * 1.0))
    sheet.front(lambda c: [checker(c, -1.36 if k < 0 else 0.68, 1.20, 4, 2, 0.17, y_, 0x183C8C) for k in (-1, 1)])
    sheet.solid(
        lambda x, y, z: (
            np.where(((((np.abs(x) + z) / 0.28) % 1) < 0.5)[:, None], (232, 224, 32), (200, 32, 16)),
            (y > D.tail - 0.3) * 1.0,
        ),
        BACK,
    )


# ---------------------------------------------------------------- trailers
@livery("T1_trailer_box")
def _(sheet):
    D = sheet.dims
    a, b = D.nose, D.tail
    m = (a + b) / 2

    def f(canvas):
        canvas.ribbon(
            [(a, 1.9), (a + 2.2, 1.75), (m + 0.4, 2.2), (b - 1.8, 3.1), (b + 0.4, 3.5)],
            [(a, 1.0), (a + 2.2, 1.0), (m + 0.4, 1.0), (b - 1.8, 1.0), (b + 0.4, 1.0)],
            0x1C4C94,
        )
        canvas.ribbon(
            [(a, 2.02), (a + 2.2, 1.88), (m + 0.4, 2.34), (b - 1.8, 3.26), (b + 0.4, 3.66)],
            [(a, 1.94), (a + 2.2, 1.79), (m + 0.4, 2.24), (b - 1.8, 3.14), (b + 0.4, 3.54)],
            0xE0581C,
        )
        canvas.text("FAIR & FAST", m - 1.3, 2.92, 0.42, 0x1C4C94, slant=0.15)
        canvas.text("we carry what you forgot", m - 1.35, 2.52, 0.13, 0xE0581C)
        u = b - 1.55
        canvas.poly([(u - 0.55, 1.5), (u + 0.55, 1.5), (u + 0.55, 2.35), (u - 0.55, 2.35)], 0xF0E8D4)
        [canvas.box(u - 0.55, z, u + 0.55, z + 0.04, 0xB88C50) for z in (1.70, 1.92, 2.13)]
        canvas.poly(
            [(u - 0.1, 1.60), (u + 0.1, 1.60), (u + 0.1, 1.92), (u + 0.24, 1.92), (u, 2.22), (u - 0.24, 1.92), (u - 0.1, 1.92)], 0xE0581C
        )

    sheet.side(f)
    sheet.back(
        lambda canvas: (
            canvas.box(-1.3, 1.2, 1.3, 1.9, 0x1C4C94),
            canvas.box(-1.3, 1.93, 1.3, 1.99, 0xE0581C),
            canvas.text("FAIR", 0.58, 2.6, 0.30, 0x1C4C94),
            canvas.text("& FAST", -0.58, 2.6, 0.24, 0x1C4C94),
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
    sheet.front(lambda c: (pine(c, -0.5, 1.5, 0.9, 0xE8DCB8), pine(c, 0, 1.4, 1.1, 0xE8DCB8), pine(c, 0.5, 1.5, 0.9, 0xE8DCB8)))


if __name__ == "__main__":
    trucks = os.path.join(HERE, "..", "..", "content", "trucks")
    m, out = os.path.join(trucks, "models"), os.path.join(trucks, "liveries")
    for n in sys.argv[1:] or LIVERIES:
        try:
            s = Sheet(os.path.join(m, n + ".glb"))
            LIVERIES[n](s)
            print(n, s.save(os.path.join(out, n + ".png")) // 1024, "KB", flush=True)
        except Exception:
            import traceback

            print("Error in", n)
            traceback.print_exc()
