"""The places beside the track: garage, store, podium and the photo corner.
   blender -b -P rooms.py -- Garage Store TournamentFinished Icons_render      (the podium needs the sky of Festival_Night)"""
import sys, os, json, math, random, time, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import numpy as np
from PIL import Image
from mathutils import Vector
from kit import *
from bake import Baker, Glb, write_cell, env_disc, RANGE
from themes import THEMES
import kit_festival as KF

TEXD = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
SC = os.path.join(HERE, "..", "..", "content", "tracks", "scenes")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
W, D, H = 14.0, 10.0, 6.4  # garage: half width (x), half depth (y), height; trucks look towards -y
DIM = dict(sun=(0, 0, 1), sunColor=[0, 0, 0], ambient=[0.02, 0.022, 0.026], groundLight=[0.1, 0.1, 0.1])
WARM = (1, 0.90, 0.74)
COOL = (0.86, 0.94, 1.0)


def wall(geo, a, b, z0, z1, strip, tint, nx, nz=1, **k):
    a, b = Vector(a), Vector(b)
    for i in range(nx):
        for j in range(nz):
            p, q = a.lerp(b, i / nx), a.lerp(b, (i + 1) / nx)
            u, v = z0 + (z1 - z0) * j / nz, z0 + (z1 - z0) * (j + 1) / nz
            geo.quad(
                (p.x, p.y, u),
                (q.x, q.y, u),
                (q.x, q.y, v),
                (p.x, p.y, v),
                strip,
                tint,
                u0=(p - a).length / 8,
                v=(j / nz, (j + 1) / nz),
                **k,
            )


def tool_chest(geo, col=RED, w=1.3, rows=5, h=0.95):
    geo.box(0, 0, 0.14, w, 0.58, h, "plain", col, 0.03, "rubber", top_tint=(0.7, 0.7, 0.7))
    y = -0.296
    for i in range(rows):
        z = 0.20 + i * (h - 0.1) / rows
        hh = (h - 0.1) / rows - 0.03
        geo.quad(
            (-w / 2 + 0.05, y, z),
            (w / 2 - 0.05, y, z),
            (w / 2 - 0.05, y, z + hh),
            (-w / 2 + 0.05, y, z + hh),
            "plain",
            tuple(c * 0.86 for c in col),
            cast=0,
        )
        geo.box(0, y - 0.015, z + hh * 0.72, w * 0.8, 0.03, 0.03, "plain", (0.8, 0.8, 0.8), cast=0)
    for x in (-w / 2 + 0.12, w / 2 - 0.12):
        geo.cylinder((x - 0.03, 0, 0.07), (x + 0.03, 0, 0.07), 0.07, segments=8, strip="rubber")


def bench(geo, L=3.6):
    geo.box(0, 0, 0.86, L, 0.8, 0.07, "wood", (0.95, 0.95, 0.95), 0.015, bottom=True)
    for x in (-L / 2 + 0.1, L / 2 - 0.1, 0):
        geo.box(x, 0, 0, 0.08, 0.7, 0.86, "steel", (0.10, 0.22, 0.25))
    geo.box(0, 0, 0.22, L - 0.2, 0.66, 0.04, "steel", (0.3, 0.32, 0.34))
    geo.box(-L * 0.36, -0.1, 0.93, 0.22, 0.30, 0.20, "plain", (0.07, 0.12, 0.20), 0.03)
    geo.cylinder((-L * 0.36, -0.34, 1.08), (-L * 0.36, 0.16, 1.08), 0.04, segments=6, tint=GALVANISED)
    geo.box(-L * 0.36, -0.22, 1.0, 0.2, 0.07, 0.18, "plain", (0.10, 0.18, 0.28), 0.02)
    geo.box(0.3, 0.05, 0.93, 0.5, 0.28, 0.22, "plain", RED, 0.02)
    geo.box(0.95, 0.1, 0.93, 0.24, 0.24, 0.30, "plain", (0.75, 0.75, 0.72), 0.02)
    geo.cylinder((1.3, 0.0, 0.93), (1.3, 0.0, 1.16), 0.07, segments=8, tint=YELLOW)
    geo.cylinder((1.45, 0.1, 0.93), (1.45, 0.1, 1.12), 0.06, segments=8, tint=BLUE)
    for i in range(3):
        geo.box(-0.5 + i * 0.18, 0.05, 0.26, 0.16, 0.4, 0.26 + 0.06 * i, "plain", (TEAL, YELLOW, (0.3, 0.3, 0.32))[i], 0.01)


def pegboard(geo, w=3.4, h=1.25):
    geo.quad((-w / 2, 0, 0), (w / 2, 0, 0), (w / 2, 0, h), (-w / 2, 0, h), "wood", (0.60, 0.60, 0.60))
    r = random.Random(4)
    x = -w / 2 + 0.15
    while x < w / 2 - 0.15:
        for row in (0, 1):
            L = r.uniform(0.22, 0.48)
            z = h - 0.08 - row * 0.60
            c = r.choice([GALVANISED, GALVANISED, (0.35, 0.36, 0.38), RED, YELLOW])
            k = r.random()
            geo.box(x, -0.02, z - L, 0.035, 0.03, L, "plain", c, cast=0)
            if k < 0.5:
                geo.box(x, -0.025, z - 0.07, 0.10, 0.035, 0.07, "plain", c, cast=0)
            elif k < 0.8:
                geo.box(x, -0.025, z - L, 0.07, 0.045, L * 0.42, "plain", r.choice([RED, YELLOW, BLUE, DARK]), cast=0)
        x += r.uniform(0.12, 0.19)


def shelf(geo, L=3.2, h=2.9, seed=1):
    r = random.Random(seed)
    for x in (-L / 2, L / 2):
        for y in (-0.35, 0.35):
            geo.box(x, y, 0, 0.07, 0.07, h, "plain", (0.06, 0.18, 0.36))
    for z in (0.15, 1.0, 1.85, 2.7):
        geo.box(0, 0, z, L, 0.74, 0.06, "steel", (0.76, 0.30, 0.05), bottom=True)
        x = -L / 2 + 0.1
        while x < L / 2 - 0.35 and z < 2.8:
            w = r.uniform(0.28, 0.6)
            hh = r.uniform(0.22, 0.62)
            k = r.random()
            if k < 0.62:
                geo.box(
                    x + w / 2,
                    r.uniform(-0.05, 0.05),
                    z + 0.06,
                    w * 0.94,
                    r.uniform(0.4, 0.6),
                    hh,
                    "plain",
                    r.choice([(0.46, 0.33, 0.20), (0.50, 0.37, 0.24), (0.40, 0.28, 0.17), (0.30, 0.32, 0.34), RED, TEAL]),
                    0.012,
                )
            elif k < 0.85:
                geo.cylinder(
                    (x + w / 2, 0, z + 0.06),
                    (x + w / 2, 0, z + 0.06 + min(hh, 0.42)),
                    min(w / 2, 0.20),
                    segments=10,
                    tint=r.choice([BLUE, (0.6, 0.6, 0.58), YELLOW, RED]),
                )
            x += w + r.uniform(0.02, 0.08)


def tyre(geo, x, y, z, r=0.52, w=0.30, ax="z"):
    d = Vector((0, 0, 1)) if ax == "z" else Vector((1, 0, 0)) if ax == "x" else Vector((0, 1, 0))
    p = Vector((x, y, z))
    geo.cylinder(p, p + d * w * 0.2, r * 0.90, r, 14, "rubber", (0.62, 0.62, 0.64), cap=False)
    geo.cylinder(p + d * w * 0.2, p + d * w * 0.8, r, r, 14, "rubber", (0.5, 0.5, 0.52), cap=False)
    geo.cylinder(p + d * w * 0.8, p + d * w, r, r * 0.9, 14, "rubber", (0.62, 0.62, 0.64), cap=False)
    y0 = STRIP["rubber"][0] + 0.012
    for q, s in ((p + d * w, 1), (p, -1)):
        a = Vector((1, 0, 0)) if abs(d.x) < 0.5 else Vector((0, 1, 0))
        b = d.cross(a)
        for i in range(14):
            t0, t1 = 2 * math.pi * i / 14, 2 * math.pi * (i + 1) / 14
            e = lambda t, k: q + (a * math.cos(t) + b * math.sin(t)) * r * k
            F = [e(t0, 0.55), e(t0, 0.9), e(t1, 0.9), e(t1, 0.55)]
            geo.face(F if s < 0 else F[::-1], [(0, y0)] * 4, "trim", (0.5, 0.5, 0.52))
            F = [q - d * 0.04 * s, e(t0, 0.55) - d * 0.04 * s, e(t1, 0.55) - d * 0.04 * s]
            geo.face(
                F if s < 0 else F[::-1], [(0, STRIP["plain"][0] + 0.012)] * 3, "trim", (0.70, 0.71, 0.73) if i % 2 else (0.42, 0.43, 0.45)
            )


def strip_light(geo, x, y, z, L=3.4, col=COOL, p=6.5, ax="y"):
    dx, dy = (L / 2, 0.09) if ax == "x" else (0.09, L / 2)
    geo.box(x, y, z + 0.02, 2 * dx + 0.08, 2 * dy + 0.08, 0.09, "steel", (0.7, 0.7, 0.7), cast=0)
    geo.quad((x - dx, y + dy, z), (x + dx, y + dy, z), (x + dx, y - dy, z), (x - dx, y - dy, z), "plain", col, emis=4.2, cast=0)
    for k in (-0.38, 0, 0.38):
        geo.lamp(x + (L * k if ax == "x" else 0), y + (L * k if ax == "y" else 0), z - 0.04, p / 3, col, (0, 0, -1), 0.0, 22)
    for k in (-0.33, 0, 0.33):
        geo.glow(x + (L * k if ax == "x" else 0), y + (L * k if ax == "y" else 0), z - 0.05, 1.5, tuple(c * 0.16 for c in col))


def yard(geo, D, dw):
    """evening outside the roll-up door: apron under lamps, trailers, containers, a hall, a burning sky"""
    for i in range(7):
        for j in range(6):
            x, y = -21 + i * 6, D + j * 4
            geo.quad((x, y, -0.01), (x + 6, y, -0.01), (x + 6, y + 4, -0.01), (x, y + 4, -0.01), "concrete", (0.34, 0.32, 0.30), cast=0)
    K = [
        (-1, (1.25, 0.62, 0.20)),
        (1.5, (1.2, 0.48, 0.16)),
        (4, (0.95, 0.32, 0.18)),
        (7.5, (0.52, 0.20, 0.24)),
        (12, (0.22, 0.13, 0.27)),
        (20, (0.07, 0.07, 0.18)),
    ]
    n = 20

    def c(z):
        i = max(k for k in range(len(K) - 1) if K[k][0] <= z)
        (z0, a), (z1, b) = K[i], K[i + 1]
        t = (z - z0) / (z1 - z0)
        return tuple(p + (q - p) * t for p, q in zip(a, b))

    for i in range(n):
        z = -1 + 20.5 * i / n
        z1 = -1 + 20.5 * (i + 1) / n
        [
            geo.flat(
                [(x, D + 34, z), (x + 24, D + 34, z), (x + 24, D + 34, z1), (x, D + 34, z1)],
                tuple(min(1, v * 0.8) for v in c((z + z1) / 2)),
                emis=1.25,
                cast=0,
            )
            for x in (-48, -24, 0, 24)
        ]
    for x, w, h in ((-20, 9, 7), (-11.5, 5, 9.5), (-5, 8, 5.5), (3, 4, 12), (9, 10, 6), (18, 7, 8.5)):
        geo.flat(
            [(x - w / 2, D + 33, 0), (x + w / 2, D + 33, 0), (x + w / 2, D + 33, h), (x - w / 2, D + 33, h)],
            (0.10, 0.045, 0.06),
            cast=0,
            emis=0.5,
        )
        [
            geo.flat(
                [
                    (x - w * 0.4 + q * w * 0.2, D + 32.9, h * 0.35),
                    (x - w * 0.4 + q * w * 0.2 + 0.7, D + 32.9, h * 0.35),
                    (x - w * 0.4 + q * w * 0.2 + 0.7, D + 32.9, h * 0.35 + 0.9),
                    (x - w * 0.4 + q * w * 0.2, D + 32.9, h * 0.35 + 0.9),
                ],
                (1, 0.74, 0.42),
                cast=0,
                emis=1.2,
            )
            for q in range(4)
            if (q + int(h)) % 2
        ]
    for x, y, a, t in ((-7.5, D + 15, 82, (0.62, 0.60, 0.54)), (-11.5, D + 16, 86, (0.10, 0.22, 0.26))):
        geo.put(trailer, x, y, a, t, RED)
    for x, y, z, t in ((6.5, D + 17, 0, RED), (6.9, D + 17, 2.6, BLUE), (6.5, D + 20, 0, ORANGE), (11, D + 15, 0, TEAL)):
        geo.put(container, x, y, 12, 8, t, z=z)
    for x in (-4.6, 4.6):
        geo.cylinder((x, D + 9.5, 0), (x, D + 9.5, 6.6), 0.10, 0.07, 6, tint=(0.2, 0.2, 0.22))
        geo.box(x, D + 9.2, 6.5, 0.4, 0.8, 0.14, "plain", (1, 0.72, 0.38), emis=4, bottom=True)
        geo.glow(x, D + 9.1, 6.4, 3.2, (0.8, 0.5, 0.22))
        geo.lamps.append(((x, D + 9, 6.3), 95, (1, 0.66, 0.34), (0, 0, -1), 0, 26))
    for x, y in ((3.1, D + 3.4), (-3.2, D + 5.2)):
        geo.put(cone, x, y)


def front_wall(geo):
    """what one sees behind a truck's tail: windows on the evening, lockers, a trophy shelf, more tools"""
    with geo.at(0, -D, 0, 180):
        for x in (-9.6, -5.2, 5.2, 9.6):
            geo.box(x, -0.04, 3.3, 3.5, 0.1, 2.05, "steel", (0.08, 0.17, 0.20), bottom=True)
            for j, c in enumerate(((1, 0.50, 0.17), (0.86, 0.30, 0.19), (0.42, 0.20, 0.34))):
                for i in range(4):
                    a, z = x - 1.66 + i * 0.84, 3.39 + j * 0.64
                    geo.flat([(a, -0.1, z), (a + 0.78, -0.1, z), (a + 0.78, -0.1, z + 0.58), (a, -0.1, z + 0.58)], c, emis=0.85, cast=0)
            geo.lamp(x, -0.9, 4.1, 3.5, (1, 0.55, 0.30), (0, -1, -0.7), 0.0, 10)
            geo.glow(x, -0.3, 3.9, 4.6, (0.10, 0.045, 0.02))
        geo.rect(
            SIGN["bill2"],
            (-2.6, -0.03, 2.75),
            (2.6, -0.03, 2.75),
            (2.6, -0.03, 5.35),
            (-2.6, -0.03, 5.35),
            "signs",
            (0.9, 0.9, 0.9),
            cast=0,
        )
        for i in range(6):
            x = -7.4 + i * 0.56
            geo.box(x, -0.3, 0.08, 0.53, 0.5, 1.95, "plain", (TEAL, (0.07, 0.17, 0.36))[i % 3 == 1], 0.015)
            geo.box(x, -0.56, 1.62, 0.34, 0.02, 0.24, "vents", (0.5, 0.5, 0.5), cast=0)
            geo.box(x + 0.18, -0.57, 0.95, 0.035, 0.03, 0.2, "plain", GALVANISED, cast=0)
        geo.box(0, -0.2, 1.75, 3.8, 0.36, 0.05, "wood", (0.9, 0.9, 0.9), bottom=True)
        for i, (h, c) in enumerate(((0.42, GALVANISED), (0.58, YELLOW), (0.74, YELLOW), (0.5, ORANGE), (0.42, GALVANISED))):
            x = -1.4 + i * 0.7
            geo.box(x, -0.2, 1.8, 0.2, 0.2, 0.09, "plain", DARK)
            geo.cylinder((x, -0.2, 1.89), (x, -0.2, 1.8 + h * 0.55), 0.06, 0.025, 6, "plain", c, cap=False)
            geo.cylinder((x, -0.2, 1.8 + h * 0.55), (x, -0.2, 1.8 + h), 0.04, 0.15, 8, "plain", c)
        with geo.at(-1.0, -0.45):
            tool_chest(geo, RED, 1.6, 6, 1.05)
        with geo.at(0.9, -0.45):
            tool_chest(geo, (0.10, 0.11, 0.12), 1.6, 6, 1.05)
        with geo.at(5.6, -0.5):
            bench(geo)
        with geo.at(5.6, -0.08, 1.68):
            pegboard(geo)
        with geo.at(9.7, -0.5):
            shelf(geo, 3.2, 2.9, 8)
        for x, n in ((-9.2, 4), (-10.4, 5), (-11.6, 2)):
            [tyre(geo, x, -0.7, 0.02 + i * 0.31) for i in range(n)]


def garage():
    geo = Geo()
    r = random.Random(3)
    low = (0.055, 0.15, 0.17)
    up = (0.40, 0.42, 0.43)
    ceil = (0.13, 0.14, 0.15)
    # back wall (y = D) with the roll-up door in the middle, side walls, front wall behind the camera
    dw, dh, gap = 2.6, 4.7, 0.95
    for a, b, n in (((-W, D), (-dw, D), 8), ((dw, D), (W, D), 8)):
        wall(geo, a, b, 0, 1.5, "concrete", low, n)
        wall(geo, a, b, 1.5, 1.62, "plain", YELLOW, n)
        wall(geo, a, b, 1.62, H, "corrugated", up, n, 3)
    wall(geo, (-dw, D), (dw, D), dh, H, "corrugated", up, 4)
    for x0, x1, y0, y1, n in ((-W, -W, -D, D, 12), (W, W, D, -D, 12), (W, -W, -D, -D, 14)):
        wall(geo, (x0, y0), (x1, y1), 0, 1.5, "concrete", low, n)
        wall(geo, (x0, y0), (x1, y1), 1.5, 1.62, "plain", YELLOW, n)
        wall(geo, (x0, y0), (x1, y1), 1.62, H, "corrugated", up, n, 3)
    # door: slats, frame, the yard outside shows under the open edge
    geo.tag = "@door"
    for j in range(3):
        wall(geo, (-dw, D + 0.12), (dw, D + 0.12), gap + (dh - gap) * j / 3, gap + (dh - gap) * (j + 1) / 3, "slats", (0.62, 0.64, 0.66), 5)
        wall(geo, (dw, D + 0.16), (-dw, D + 0.16), gap + (dh - gap) * j / 3, gap + (dh - gap) * (j + 1) / 3, "slats", (0.8, 0.5, 0.34), 2)
    geo.box(0, D + 0.08, gap - 0.12, 2 * dw, 0.12, 0.14, "hazard", (1, 1, 1), bottom=True)
    geo.tag = ""
    geo.box(0, D - 0.15, dh, 2 * dw + 0.7, 0.5, 0.62, "steel", (0.10, 0.22, 0.25), 0.05, bottom=True)
    for s in (-1, 1):
        geo.box(s * (dw + 0.14), D - 0.06, 0, 0.28, 0.22, dh, "steel", (0.10, 0.22, 0.25), 0.03)
        geo.box(s * (dw + 0.45), D - 0.35, 0, 0.22, 0.22, 1.1, "hazard", (1, 1, 1), 0.03)
    yard(geo, D, dw)
    for x in (-1.8, -0.6, 0.6, 1.8):
        geo.lamps.append(((x, D + 0.35, 0.55), 4.2, (1, 0.58, 0.26), (0, -1, -0.12), 0.0, 12))
    # ceiling, steel beams, crane rail
    for i in range(7):
        for j in range(5):
            a, b, c, d = -W + i * 4, -W + (i + 1) * 4, -D + j * 4, -D + (j + 1) * 4
            geo.quad((a, d, H), (b, d, H), (b, c, H), (a, c, H), "corrugated", ceil, u0=i * 0.5)
    for y in (-6.0, 0, 6.0):
        geo.box(0, y, H - 0.46, 2 * W, 0.26, 0.42, "steel", (0.62, 0.25, 0.05), bottom=True, top="none")
        for x in (-W + 0.16, W - 0.16):
            geo.box(x, y, 0, 0.30, 0.30, H - 0.46, "steel", (0.62, 0.25, 0.05), 0.03, top="none")
    geo.box(0, 2.2, H - 0.86, 2 * W - 0.6, 0.30, 0.34, "hazard", (1, 0.95, 0.8), bottom=True, top="none")
    geo.box(11.2, 2.2, H - 1.4, 0.8, 0.5, 0.5, "steel", YELLOW, 0.05, bottom=True)
    geo.cylinder((11.2, 2.2, H - 1.4), (11.2, 2.2, 3.3), 0.022, segments=4, tint=GALVANISED, cap=False)
    geo.cylinder((11.2, 2.2, 3.3), (11.2, 2.2, 3.02), 0.10, 0.05, 8, tint=YELLOW)
    # strip lights: two rows over each place, a bright frame over the middle one
    for c in (-7.6, 0, 7.6):
        for s in (-1.75, 1.75):
            for y in (-4.4, -0.4, 3.6):
                strip_light(geo, c + s, y, H - 0.95, 3.3, COOL if c == 0 else WARM, 11.5 if c == 0 else 5.5)
    # back wall furniture
    with geo.at(-5.6, D - 0.62):
        tool_chest(geo, RED)
    with geo.at(-4.2, D - 0.62):
        tool_chest(geo, RED, 1.3, 6, 1.15)
    with geo.at(-8.6, D - 0.6):
        bench(geo)
    with geo.at(-8.6, D - 0.08, 1.45):
        pegboard(geo)
    with geo.at(-12.0, D - 0.65):
        shelf(geo)
    with geo.at(12.0, D - 0.65):
        shelf(geo, 3.2, 2.9, 5)
    with geo.at(8.3, D - 0.6):
        bench(geo, 3.2)
    with geo.at(8.3, D - 0.08, 1.45):
        pegboard(geo, 3.0)
    with geo.at(5.0, D - 0.62):
        tool_chest(geo, (0.05, 0.17, 0.34))
    for i in range(4):
        tyre(geo, -12.9, 6.9 - i * 0, 0.02 + i * 0.31)
    for i in range(3):
        tyre(geo, -12.9, 5.6, 0.02 + i * 0.31)
    for i in range(5):
        tyre(geo, W - 0.8, 6.6 - i * 0.42, 0.54, ax="y")
    for i in range(5):
        tyre(geo, W - 0.8, 6.6 - i * 0.42, 1.72, ax="y")
    for y in (4.5, 7.1):
        for z in (0.02, 1.2):
            geo.box(W - 0.8, y, z, 0.9, 0.06, 0.10, "plain", (0.06, 0.18, 0.36))
    for x, y, c in ((-13.2, 3.6, BLUE), (-12.5, 3.75, RED), (-13.1, 2.9, BLUE), (13.2, 2.6, RED), (13.1, 1.9, YELLOW)):
        with geo.at(x, y):
            barrel(geo, c)
    # compressor, jacks, cones, extinguishers, hose reel
    with geo.at(13.0, -0.6, 0, 90):
        geo.cylinder((-0.8, 0, 0.55), (0.8, 0, 0.55), 0.34, segments=12, tint=RED)
        geo.box(-0.2, 0, 0.88, 0.7, 0.4, 0.42, "vents", (0.5, 0.5, 0.5), 0.03)
        [geo.box(x, 0, 0, 0.08, 0.5, 0.3, "plain", DARK) for x in (-0.6, 0.6)]
    for x, y in ((-3.7, 3.6), (4.4, 6.3), (-10.9, -2.6)):
        with geo.at(x, y, 0, r.uniform(0, 180)):
            geo.box(0, 0, 0.06, 1.1, 0.34, 0.16, "steel", RED, 0.03)
            geo.cylinder((-0.4, 0, 0.16), (-1.1, 0, 0.95), 0.03, segments=5, tint=GALVANISED)
            [geo.cylinder((q, -0.2, 0.07), (q, 0.2, 0.07), 0.07, segments=8, strip="rubber") for q in (-0.45, 0.45)]
    for x in (-3.3, 3.3):
        geo.cylinder((x, D - 0.14, 1.1), (x, D - 0.14, 1.62), 0.09, segments=8, tint=RED)
    for x, y in ((-3.4, 8.6), (10.9, -7.4)):
        with geo.at(x, y):
            cone(geo)
    with geo.at(3.9, 8.3, 0, -18):
        tool_chest(geo, RED, 1.1, 5, 0.9)
    with geo.at(-3.6, 7.6, 0, 20):
        tool_chest(geo, (0.10, 0.11, 0.12), 1.0, 5, 0.85)
    for x, y, a in ((10.6, 8.2, -35), (-11.6, -8.2, 125)):  # in the corners, where they hide no truck
        with geo.at(x, y, 0, a):
            for q in (0, 120, 240):
                geo.cylinder(
                    (0, 0, 0.5),
                    (0.42 * math.cos(math.radians(q)), 0.42 * math.sin(math.radians(q)), 0.02),
                    0.02,
                    segments=4,
                    tint=YELLOW,
                    cap=False,
                )
            geo.cylinder((0, 0, 0.4), (0, 0, 1.9), 0.022, segments=5, tint=YELLOW)
            geo.box(0, 0, 1.85, 0.5, 0.12, 0.34, "plain", YELLOW, 0.02, bottom=True)
            geo.quad(
                (-0.2, -0.062, 1.89),
                (0.2, -0.062, 1.89),
                (0.2, -0.062, 2.15),
                (-0.2, -0.062, 2.15),
                "plain",
                (1, 0.93, 0.80),
                emis=4,
                cast=0,
            )
            geo.glow(0, -0.12, 2.02, 1.8, (0.55, 0.48, 0.36))
            geo.lamp(0, -0.25, 2.0, 7, (1, 0.88, 0.68), (0, -1, -0.25), 0.1, 12)
    with geo.at(11.4, 3.4, 0, 90):
        bench(geo, 2.6)
    with geo.at(W - 0.06, 3.4, 1.5, 90):
        pegboard(geo, 2.6, 1.1)
    front_wall(geo)
    # signs: painted boards and one neon frame
    geo.rect(
        SIGN["banner2"],
        (-12.6, D - 0.03, 4.0),
        (-7.4, D - 0.03, 4.0),
        (-7.4, D - 0.03, 5.3),
        (-12.6, D - 0.03, 5.3),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )
    geo.rect(
        SIGN["banner4"],
        (7.2, D - 0.03, 4.0),
        (12.4, D - 0.03, 4.0),
        (12.4, D - 0.03, 5.3),
        (7.2, D - 0.03, 5.3),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )
    geo.rect(
        SIGN["bill0"],
        (-W + 0.03, 0.3, 2.3),
        (-W + 0.03, 5.5, 2.3),
        (-W + 0.03, 5.5, 4.9),
        (-W + 0.03, 0.3, 4.9),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )
    geo.rect(
        SIGN["banner7"],
        (-W + 0.03, -5.4, 3.0),
        (-W + 0.03, -0.8, 3.0),
        (-W + 0.03, -0.8, 4.15),
        (-W + 0.03, -5.4, 4.15),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )
    geo.rect(
        SIGN["banner0"],
        (W - 0.03, 5.0, 3.2),
        (W - 0.03, 0.2, 3.2),
        (W - 0.03, 0.2, 4.4),
        (W - 0.03, 5.0, 4.4),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )
    for a, b, c in (((-2.85, 0, 5.42), (2.85, 0, 5.42), (0.05, 0.85, 0.95)), ((-2.85, 0, 5.95), (2.85, 0, 5.95), (1, 0.30, 0.10))):
        geo.quad(
            (a[0], D - 0.45, a[2]),
            (b[0], D - 0.45, a[2]),
            (b[0], D - 0.45, a[2] + 0.05),
            (a[0], D - 0.45, a[2] + 0.05),
            "plain",
            c,
            emis=3.6,
            cast=0,
        )
        [geo.glow(a[0] + (b[0] - a[0]) * t, D - 0.5, a[2], 1.3, tuple(q * 0.25 for q in c)) for t in (0.1, 0.3, 0.5, 0.7, 0.9)]
        [geo.lamps.append(((a[0] + (b[0] - a[0]) * t, D - 0.6, a[2]), 1.6, c, (0, -0.6, -0.4), 0.0, 6)) for t in (0.2, 0.5, 0.8)]
    geo.rect(
        SIGN["banner3"],
        (-2.2, D - 0.42, 5.52),
        (2.2, D - 0.42, 5.52),
        (2.2, D - 0.42, 5.92),
        (-2.2, D - 0.42, 5.92),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
        emis=0.5,
    )
    return geo


# ================================================================= store
def rim(geo, x, y, z, r=0.55, col=(0.46, 0.47, 0.50)):
    """wheel on the wall, towards +x if y is None"""
    n = 16
    p = lambda q, t, o: (x + o, y + q * math.cos(t), z + q * math.sin(t))
    geo.flat([p(r * 1.16, 2 * math.pi * i / n, 0) for i in range(n)], (0.03, 0.03, 0.033), cast=0)
    geo.flat([p(r, 2 * math.pi * i / n, 0.03) for i in range(n)], col, cast=0)
    geo.flat([p(r * 0.84, 2 * math.pi * i / n, 0.04) for i in range(n)], (0.05, 0.05, 0.055), cast=0)
    for k in range(6):
        t = k * math.pi / 3
        geo.flat(
            [p(r * 0.2, t - 0.5, 0.05), p(r * 0.84, t - 0.14, 0.06), p(r * 0.84, t + 0.14, 0.06), p(r * 0.2, t + 0.5, 0.05)], col, cast=0
        )
    geo.flat([p(r * 0.24, 2 * math.pi * i / n, 0.07) for i in range(n)], (0.85, 0.3, 0.05), cast=0)


def street(geo, D, W):
    """night street behind the glass: shop fronts, lit windows, lamps, parked vans, wet road"""
    r = random.Random(12)
    cols = [(0.36, 0.17, 0.11), (0.22, 0.24, 0.30), (0.42, 0.34, 0.24), (0.18, 0.26, 0.25), (0.34, 0.30, 0.32)]
    for i in range(6):
        x0, x1 = -W - 12 + i * (2 * W + 24) / 6, -W - 12 + (i + 1) * (2 * W + 24) / 6
        [
            geo.quad((x0, a, 0), (x1, a, 0), (x1, b, 0), (x0, b, 0), "concrete", c, emis=e, cast=0)
            for a, b, c, e in (
                (D + 0.2, D + 3.4, (0.34, 0.32, 0.34), 0.36),
                (D + 3.4, D + 10.6, (0.09, 0.09, 0.11), 0.5),
                (D + 10.6, D + 13, (0.34, 0.32, 0.34), 0.42),
            )
        ]
    x = -W - 12
    k = 0
    while x < W + 12:
        w = r.uniform(5.6, 8.6)
        h = r.uniform(8.5, 14)
        c = cols[k % 5]
        y = D + 13
        q = lambda a, b, z0, z1, t, e, o=0, st=None: (
            geo.quad((a, y - o, z0), (b, y - o, z0), (b, y - o, z1), (a, y - o, z1), st, t, emis=e, cast=0)
            if st
            else geo.flat([(a, y - o, z0), (b, y - o, z0), (b, y - o, z1), (a, y - o, z1)], t, emis=e, cast=0)
        )
        q(x, x + w, 0, h, tuple(v * 0.9 for v in c), 0.46, 0, "concrete")
        q(
            x + 0.4,
            x + w - 0.4,
            0.5,
            2.9,
            [(1, 0.72, 0.40), (0.62, 0.88, 1), (1, 0.50, 0.62), (0.9, 0.95, 0.7), (1, 0.62, 0.3)][k % 5],
            0.62,
            0.05,
        )
        [
            q(x + 0.4 + (w - 0.8) * j / 4 - 0.05, x + 0.4 + (w - 0.8) * j / 4 + 0.05, 0.5, 2.9, (0.03, 0.03, 0.04), 0.5, 0.08)
            for j in range(1, 4)
        ]
        for j in range(5):
            a, b = x + 0.2 + (w - 0.4) * j / 5, x + 0.2 + (w - 0.4) * (j + 1) / 5
            geo.flat(
                [(a, y - 1.3, 2.9), (b, y - 1.3, 2.9), (b, y - 0.1, 3.5), (a, y - 0.1, 3.5)],
                (WHITE, cols[(k + 2) % 5])[j % 2],
                emis=0.42,
                cast=0,
            )
        geo.rect(
            SIGN["stall%d" % (k % 8)],
            (x + w / 2 - 1.5, y - 0.2, 3.7),
            (x + w / 2 + 1.5, y - 0.2, 3.7),
            (x + w / 2 + 1.5, y - 0.2, 5.1),
            (x + w / 2 - 1.5, y - 0.2, 5.1),
            "signs",
            (1, 1, 1),
            emis=1.0,
            cast=0,
        )
        nn = KF.NEON[k % 5]
        q(x + w / 2 - 1.6, x + w / 2 + 1.6, 5.16, 5.26, nn, 3.0, 0.3)
        q(x + w / 2 - 1.6, x + w / 2 + 1.6, 3.56, 3.66, nn, 3.0, 0.3)
        geo.glow(x + w / 2, y - 0.6, 4.4, 4.5, tuple(v * 0.16 for v in nn))
        for z in np.arange(5.9, h - 1.2, 2.5):
            for j in range(int(w // 1.9)):
                on = r.random() < 0.55
                a = x + 0.6 + j * 1.85
                q(
                    a,
                    a + 1.05,
                    z,
                    z + 1.5,
                    (1, 0.74, 0.42) if on and r.random() < 0.75 else (0.7, 0.86, 1) if on else (0.05, 0.06, 0.09),
                    0.62 if on else 0.5,
                    0.05,
                )
        x += w
        k += 1
    for x in (-13, -4.5, 4.5, 13):
        geo.cylinder((x, D + 3.0, 0), (x, D + 3.0, 5.4), 0.07, segments=6, tint=(0.08, 0.08, 0.09), cap=False, emis=0.2)
        geo.cylinder((x, D + 3, 5.4), (x, D + 3, 5.9), 0.28, segments=8, strip="plain", tint=(1, 0.84, 0.56), emis=3.4)
        geo.glow(x, D + 3, 5.7, 4.4, (0.62, 0.46, 0.24))
        geo.lamps.append(((x, D + 2.4, 4.6), 13, (1, 0.78, 0.5), (0, -0.3, -1), 0, 9))
        geo.lamps.append(((x * 0.9, D - 0.6, 5.2), 9, (1, 0.78, 0.5), (0, -0.8, -0.5), 0, 14))
    for x, n in ((-10, 2), (-6.4, 1), (-2.2, 3), (2.8, 2), (7.2, 1), (10.4, 2)):
        people(geo, x, D + 1.9 + r.random(), n, dice=r, brightness=1.5)
    for x, c in ((-9, (0.35, 0.06, 0.05)), (7.5, (0.10, 0.22, 0.34))):
        geo.box(x, D + 9.2, 0.4, 5.0, 1.8, 0.9, "plain", c, 0.2, emis=0.28)
        geo.box(x - 0.2, D + 9.2, 1.3, 3.0, 1.6, 0.75, "glass", (0.6, 0.6, 0.6), 0.2, emis=0.3)
        [
            geo.cylinder((x + q, D + 8.2, 0.38), (x + q, D + 8.4, 0.38), 0.38, segments=10, tint=(0.02, 0.02, 0.02), cap=True, emis=0.2)
            for q in (-1.6, 1.6)
        ]
        geo.glow(x - 2.6, D + 8.4, 0.8, 1.5, (0.7, 0.08, 0.04))


def store():
    """showroom: turntable under a ring of light, glass front on a night street"""
    geo = Geo()
    W, D, H = 12.0, 10.0, 6.2
    dark = (0.040, 0.044, 0.054)
    n = 12
    for i in range(6):  # glass front: frames, sill, transom
        x0, x1 = -W + i * 4, -W + (i + 1) * 4
        geo.box(x0, D, 0, 0.16, 0.22, H, "steel", (0.06, 0.06, 0.07), cast=0.9)
    geo.box(W, D, 0, 0.16, 0.22, H, "steel", (0.06, 0.06, 0.07), cast=0.9)
    geo.box(0, D, 0, 2 * W, 0.3, 0.34, "steel", (0.06, 0.06, 0.07))
    geo.box(0, D, 4.35, 2 * W, 0.14, 0.12, "steel", (0.06, 0.06, 0.07), bottom=True)
    geo.box(0, D, H - 0.5, 2 * W, 0.3, 0.5, "steel", (0.06, 0.06, 0.07), bottom=True)
    street(geo, D, W)
    for x, s in ((-W, 1), (W, -1)):  # side walls: slats of oak, light coves
        a, b = ((x, -D), (x, D)) if s > 0 else ((x, D), (x, -D))
        wall(geo, a, b, 0, 0.4, "plain", (0.04, 0.04, 0.045), 10)
        wall(geo, a, b, 0.4, 3.9, "plain", dark, 12, 2)
        wall(geo, a, b, 3.9, H, "plain", (0.055, 0.06, 0.07), 10)
        for k in range(56):
            y = -D + 0.3 + k * (2 * D - 0.6) / 55
            if s > 0 and -4.35 < y < 4.35 or s < 0 and -6.2 < y < 5.2:
                continue
            geo.box(x + s * 0.06, y, 0.4, 0.10, 0.13, 3.5, "wood", (0.62, 0.46, 0.32), sides="XyY" if s > 0 else "xyY", top="none", cast=0)
        geo.quad(
            *(
                [(x + 0.14, D - 0.2, 4.0), (x + 0.14, -D + 0.2, 4.0), (x + 0.14, -D + 0.2, 4.1), (x + 0.14, D - 0.2, 4.1)]
                if s > 0
                else [(x - 0.14, -D + 0.2, 4.0), (x - 0.14, D - 0.2, 4.0), (x - 0.14, D - 0.2, 4.1), (x - 0.14, -D + 0.2, 4.1)]
            ),
            "plain",
            (1, 0.80, 0.54),
            emis=3.2,
            cast=0,
        )
        for y in np.arange(-D + 1.2, D, 2.2):
            geo.lamps.append(((x + s * 0.5, y, 4.2), 3.6, (1, 0.76, 0.48), (-s * 0.5, 0, -1), 0, 9))
    for i, (y, c) in enumerate(
        ((-3.2, (0.46, 0.47, 0.50)), (-1.1, (0.60, 0.38, 0.08)), (1.0, (0.46, 0.47, 0.50)), (3.1, (0.11, 0.11, 0.12)))
    ):
        [rim(geo, -W + 0.09, y, z, 0.72, c if (i + int(z)) % 2 else (0.46, 0.47, 0.50)) for z in (1.35, 3.0)]
    for y in (-3.2, -1.1, 1.0, 3.1):
        geo.lamps.append(((-W + 1.6, y, 4.6), 4.2, (1, 0.95, 0.88), (-0.5, 0, -1), 0.1, 10))
    geo.rect(
        SIGN["led0"],
        (W - 0.10, -6, 0.9),
        (W - 0.10, 1.0, 0.9),
        (W - 0.10, 1.0, 3.8),
        (W - 0.10, -6, 3.8),
        "signs",
        (1, 1, 1),
        emis=1.3,
        cast=0,
    )
    geo.rect(
        SIGN["banner7"],
        (W - 0.10, 1.4, 1.9),
        (W - 0.10, 5.0, 1.9),
        (W - 0.10, 5.0, 2.8),
        (W - 0.10, 1.4, 2.8),
        "signs",
        (1, 1, 1),
        emis=0.7,
        cast=0,
    )
    for y in (-4, -1):
        geo.lamps.append(((W - 0.6, y, 2.4), 10, (1, 0.42, 0.52), (-1, 0, -0.2), 0, 13))
    for i in range(6):  # ceiling and back wall behind the camera
        for j in range(5):
            a, b, c, d = -W + i * 4, -W + (i + 1) * 4, -D + j * 4, -D + (j + 1) * 4
            geo.quad((a, d, H), (b, d, H), (b, c, H), (a, c, H), "plain", (0.075, 0.08, 0.09))
    wall(geo, (W, -D), (-W, -D), 0, H, "plain", dark, 8, 2)
    N = 60
    for R, w, z, e in ((4.7, 0.16, 5.35, 4.6), (2.9, 0.09, 5.7, 3.4)):  # rings of light
        for k in range(N):
            t0, t1 = 2 * math.pi * k / N, 2 * math.pi * (k + 1) / N
            f = lambda q, t, zz: (q * math.cos(t), q * math.sin(t) * 0.92, zz)
            geo.flat([f(R - w, t1, z), f(R + w, t1, z), f(R + w, t0, z), f(R - w, t0, z)], (1, 0.97, 0.93), emis=e, cast=0)
            geo.quad(f(R + w, t0, z), f(R + w, t1, z), f(R + w, t1, z + 0.22), f(R + w, t0, z + 0.22), "plain", (0.04, 0.04, 0.045), cast=0)
            geo.quad(
                f(R - w, t1, z), f(R - w, t0, z), f(R - w, t0, z + 0.22), f(R - w, t1, z + 0.22), "plain", (0.3, 0.3, 0.3), cast=0, emis=0.5
            )
            k % 5 == 0 and geo.lamps.append((f(R, t0, z - 0.05), 9 if R > 4 else 5, (1, 0.96, 0.91), (0, 0, -1), 0, 18))
            k % 6 == 0 and geo.glow(*f(R, t0, z - 0.04), 1.3, (0.11, 0.105, 0.10))
        [
            geo.cylinder(
                (R * math.cos(t), R * 0.92 * math.sin(t), z + 0.2),
                (R * math.cos(t), R * 0.92 * math.sin(t), H),
                0.015,
                segments=3,
                tint=DARK,
                cap=False,
                cast=0,
            )
            for t in (0.5, 1.7, 2.9, 4.1, 5.3)
        ]
    for x in (-9, 9):
        for y in (-6, -2, 2, 6):
            geo.cylinder((x, y, H - 0.45), (x, y, H), 0.12, segments=8, tint=(0.05, 0.05, 0.05))
            geo.flat(
                [(x + 0.1 * math.cos(-k), y + 0.1 * math.sin(-k), H - 0.46) for k in np.linspace(0, 5.5, 8)],
                (1, 0.93, 0.82),
                emis=4.5,
                cast=0,
            )
            geo.lamps.append(((x, y, H - 0.5), 20, (1, 0.90, 0.76), (0, 0, -1), 0.45, 12))
    R = 5.9  # turntable
    for k in range(48):
        t0, t1 = 2 * math.pi * k / 48, 2 * math.pi * (k + 1) / 48
        f = lambda q, t, z: (q * math.cos(t), q * math.sin(t), z)
        geo.flat([f(R, t0, 0.16), f(R, t1, 0.16), (0, 0, 0.16)], (0.060, 0.062, 0.070), cast=0)
        geo.flat(
            [f(R - 0.32, t1, 0.165), f(R - 0.32, t0, 0.165), f(R - 0.24, t0, 0.165), f(R - 0.24, t1, 0.165)], (0.86, 0.50, 0.14), cast=0
        )
        geo.quad(f(R, t0, 0.05), f(R, t1, 0.05), f(R, t1, 0.16), f(R, t0, 0.16), "plain", (0.5, 0.5, 0.52))
        geo.quad(
            f(R - 0.02, t0, 0.0),
            f(R - 0.02, t1, 0.0),
            f(R - 0.02, t1, 0.05),
            f(R - 0.02, t0, 0.05),
            "plain",
            (0.55, 0.85, 1),
            emis=3.2,
            cast=0,
        )
        k % 4 == 0 and geo.lamps.append((f(R + 0.15, t0, 0.06), 0.5, (0.5, 0.8, 1), (math.cos(t0), math.sin(t0), -0.3), 0, 3))
    # furniture: desk, sofas, plants, a chrome stack on a plinth
    geo.box(9.3, -5.6, 0, 1.1, 3.8, 1.1, "wood", (0.60, 0.44, 0.30), 0.03, "plain", top_tint=(0.08, 0.08, 0.09))
    geo.box(9.2, -6.3, 1.1, 0.06, 0.7, 0.42, "plain", (0.03, 0.03, 0.03))
    geo.box(9.3, -4.6, 1.1, 0.3, 0.3, 0.22, "plain", RED, 0.05)
    for y in (3.4, 6.2):
        geo.box(9.7, y, 0, 1.0, 2.1, 0.45, "plain", (0.30, 0.12, 0.06), 0.10)
        geo.box(10.2, y, 0.3, 0.3, 2.1, 0.65, "plain", (0.26, 0.10, 0.05), 0.08)
    geo.box(8.1, 4.8, 0.28, 0.8, 1.3, 0.07, "wood", (0.7, 0.5, 0.34), bottom=True)
    geo.box(8.1, 4.8, 0, 0.5, 0.9, 0.28, "plain", DARK)
    for x, y in ((-10.8, 8.6), (10.8, 8.6), (-10.9, -8), (10.9, 1.9)):
        geo.cylinder((x, y, 0), (x, y, 0.7), 0.30, 0.38, 10, "concrete", (0.6, 0.6, 0.58))
        R2 = CUTOUT["yucca"]
        geo.card("yucca", x, y, 1.5, 1.35, 0.62, 30, True, (0.9, 1.0, 0.9))
    for x, y in ((-9.3, 6.2), (-9.3, -6.4)):
        geo.box(x, y, 0, 1.3, 1.3, 0.9, "plain", (0.75, 0.75, 0.74), 0.04)
        geo.box(x, y, 0.9, 0.9, 0.6, 0.5, "steel", (0.7, 0.16, 0.05), 0.08)
        [
            geo.cylinder((x + q, y, 1.3), (x + q * 1.5, y, 1.9), 0.07, 0.09, 8, tint=(0.82, 0.83, 0.85), cap=False)
            for q in (-0.3, -0.1, 0.1, 0.3)
        ]
    return geo, W, D


# ================================================================= podium
def digit(geo, n, x, y, z, h, col):
    """number of neon tubes towards -y"""
    w = h * 0.5
    P = {
        1: [[(0, 0), (0, h)], [(0, h), (-w * 0.4, h * 0.78)]],
        2: [
            [(-w / 2, h), (w / 2, h)],
            [(w / 2, h), (w / 2, h * 0.55)],
            [(w / 2, h * 0.55), (-w / 2, h * 0.42)],
            [(-w / 2, h * 0.42), (-w / 2, 0)],
            [(-w / 2, 0), (w / 2, 0)],
        ],
        3: [
            [(-w / 2, h), (w / 2, h)],
            [(w / 2, h), (0, h * 0.56)],
            [(0, h * 0.56), (w / 2, h * 0.42)],
            [(w / 2, h * 0.42), (w / 2, 0)],
            [(w / 2, 0), (-w / 2, 0)],
        ],
    }[n]
    for (a, b), (c, d) in P:
        geo.cylinder((x + a, y, z + b), (x + c, y, z + d), 0.075, segments=6, strip="plain", tint=col, emis=2.1, cast=0)
        geo.glow(x + (a + c) / 2, y - 0.1, z + (b + d) / 2, 1.1, tuple(v * 0.10 for v in col))


def podium():
    """night of the winners: three truck places, screens, stands, paper in the air"""
    geo = Geo()
    W, D = 22.0, 17.0
    gold, silv, bron = (1, 0.46, 0.03), (0.34, 0.72, 1), (1, 0.17, 0.05)
    for n, x, h, c, w in ((1, 0, 1.7, gold, 5.4), (2, -6.2, 1.2, silv, 5.0), (3, 6.2, 0.85, bron, 5.0)):
        y0, y1 = -4.4, 7.2
        geo.box(x, (y0 + y1) / 2, 0, w, y1 - y0, h, "steel", (0.10, 0.10, 0.125), 0.0, "steel", top_tint=(0.085, 0.08, 0.105))
        for i in range(4):
            geo.quad(
                (x - w / 2 + w * i / 4, y0 - 0.02, 0.1),
                (x - w / 2 + w * (i + 1) / 4, y0 - 0.02, 0.1),
                (x - w / 2 + w * (i + 1) / 4, y0 - 0.02, h - 0.12),
                (x - w / 2 + w * i / 4, y0 - 0.02, h - 0.12),
                "plain",
                (0.035, 0.03, 0.05),
                cast=0,
            )
        for a, b in (((x - w / 2, y0), (x + w / 2, y0)), ((x + w / 2, y0), (x + w / 2, y1)), ((x - w / 2, y1), (x - w / 2, y0))):
            geo.cylinder((*a, h - 0.05), (*b, h - 0.05), 0.055, segments=4, strip="plain", tint=c, emis=2.1, cast=0, cap=False)
        digit(geo, n, x if n > 1 else x + 0.1, y0 - 0.10, 0.16 if h > 0.6 else 0.08, h * 0.66 if n > 1 else h * 0.70, c)
        for q in (-2, 0, 2):
            geo.lamps.append(((x + q, y0 - 0.5, h * 0.6), 2.6, c, (0, -1, -0.5), 0, 7))
            geo.glow(x + q, y0 - 0.1, h - 0.05, 1.3, tuple(v * 0.10 for v in c))
        for q in (-1, 1):
            geo.beam(x + q * w * 0.42, y1 + 1, 0.4, (q * 0.12, 0.1, 1), 30, tuple(v * 0.13 for v in c), 4.5, 0.12)
    for yaw, x, y, nm, w, h, z in (
        (-90, 0, 13.0, "led0", 15.5, 7.75, 3.4),
        (-90, -13.6, 12.2, "led1", 10.4, 5.2, 3.6),
        (-90, 13.6, 12.2, "score", 10.4, 5.2, 3.6),
    ):
        with geo.at(x, y, 0, 90):
            geo.sign(nm, w, h, z, back=True, thickness=0.4, emis=1.35, tint=(1, 1, 1))
            geo.box(0.2, 0, z - 0.4, 0.6, w + 0.6, 0.4, "steel", DARK, bottom=True)
            geo.box(0.2, 0, z + h, 0.6, w + 0.6, 0.4, "steel", DARK, bottom=True)
            geo.box(0.2, -w / 2 - 0.2, z - 0.4, 0.6, 0.4, h + 0.8, "steel", DARK)
            geo.box(0.2, w / 2 + 0.2, z - 0.4, 0.6, 0.4, h + 0.8, "steel", DARK)
    for x in (-19.6, -8.2, 8.2, 19.6):
        geo.truss((x, 13.6, 0), (x, 13.6, 13.6), 0.9, (1, 0, 0))
    geo.truss((-20, 13.6, 13.2), (20, 13.6, 13.2), 0.9)
    geo.truss((-20, 4, 13.2), (20, 4, 13.2), 0.7)
    [geo.truss((x, 4, 13.2), (x, 13.6, 13.2), 0.7) for x in (-19.6, 0, 19.6)]
    [geo.truss((x, 4, 0), (x, 4, 13.2), 0.7, (1, 0, 0)) for x in (-19.6, 19.6)]
    with geo.at(0, 2.9, 11.4, 90):
        geo.sign("finish", 12, 2.25, back=False, emis=1.1)
    for i, x in enumerate((-17, -13, -9, -5, -1.7, 1.7, 5, 9, 13, 17)):
        c = KF.NEON[i % 4]
        geo.box(x, 3.6, 12.3, 0.5, 0.5, 0.6, "steel", DARK, 0.05, bottom=True)
        geo.beam(x, 3.6, 12.2, (-x * 0.016, -0.55, -1), 16, tuple(v * 0.10 for v in c), 5, 0.18)
        geo.glow(x, 3.4, 12.2, 2.4, tuple(v * 0.7 for v in c))
        geo.lamps.append(((x, 3.2, 12), 105, tuple(0.55 + 0.45 * v for v in c), (-x * 0.02, -0.35, -1), 0.3, 26))
    for x, y, p in ((-10, -13, 330), (10, -13, 330), (0, -15, 220)):
        geo.lamps.append(((x, y, 13), p, (1, 0.95, 0.88), (-x * 0.06, 0.75, -0.7), 0.35, 46))
    for s in (-1, 1):  # stands close the place
        with geo.at(s * 20.5, -3, 0, -90 if s > 0 else 90):
            grandstand(geo, 28, 9, True, 5 + s, True)
        with geo.at(s * 18.6, 13.8):
            array_(geo)
    with geo.at(0, -16.5, 0, 180):
        grandstand(geo, 36, 7, False, 9, True)
    for s in (-1, 1):
        geo.strip_card("railing", (s * 17, -12, 0), (s * 17, 11, 0), 1.1, segment_length=14.0, repeat_length=4.0, cast=0.2)
        KF.relief
        for k in range(3):
            geo.strip_card(
                "crowd2",
                (s * (17.8 + k * 0.85), -13, -0.05),
                (s * (17.8 + k * 0.85), 10, -0.05),
                1.95,
                0.3 * k,
                (1, 0.95, 0.95),
                12.0,
                cast=0.45,
                repeat_length=6.0,
            )
    r = random.Random(4)
    for i in range(420):
        geo.puff(
            r.uniform(-15, 15),
            r.uniform(-12, 10),
            r.uniform(0, 13),
            r.uniform(0.09, 0.17),
            r.uniform(0.07, 0.12),
            r.choice([(1.6, 0.9, 0.12), (1.5, 0.16, 0.4), (0.2, 1.0, 1.4), (1.4, 1.4, 1.3), (0.5, 1.3, 0.25)]),
            1,
            0,
            1,
        )
    for x in (-9.3, -3.1, 3.1, 9.3):  # fountains of sparks
        for k in range(26):
            a = r.uniform(0, 6.28)
            q = r.uniform(0.2, 1.3)
            geo.glows.append(((x, 8.4, 0.5), 0.10, (1.0, 0.72, 0.30), 3, (q * math.cos(a), q * math.sin(a), r.uniform(5, 9.5), r.random())))
        geo.glow(x, 8.4, 0.8, 4, (0.6, 0.36, 0.12))
        geo.lamps.append(((x, 8, 2), 14, (1, 0.6, 0.25), (0, 0, 1), 0, 12))
    for i, (x, y, z) in enumerate(((-34, 66, 34), (6, 78, 42), (36, 60, 30))):
        geo.burst(x, y, z, 15, [(1, 0.62, 0.2), (1, 0.2, 0.5), (0.3, 0.8, 1)][i], 64, 0.78 + i * 0.04, i + 3, 0.6)
    for i in range(3):
        geo.puff(-12 + i * 12, 9.5, 0.2, 14, 3.6, (0.34, 0.22, 0.36), 0.34, 0.4)
    return geo, W, D


def array_(geo):
    [geo.box(0, -0.03 * k * k, 11 - k * 0.55, 1.3, 0.8, 0.5, "vents", (0.2, 0.2, 0.22), 0.03, bottom=True) for k in range(9)]


# ================================================================= photo corner
def photo():
    """two plain walls that run into the floor without an edge, big soft lamps out of sight"""
    geo = Geo()
    W, D, H, R = 13.0, 12.0, 15.0, 4.2
    c = (0.40, 0.405, 0.415)
    n = 10
    # back wall, left wall and the round corner between them as one sweep: (x, y, direction to the wall)
    uv = [(0, STRIP["plain"][0] + 0.012)] * 4
    A = (
        [(W - (2 * W - R) * k / 24, D - R, 0.0, 1.0) for k in range(25)]
        + [(-W + R, D - R, -math.sin(math.pi / 2 * k / 8), math.cos(math.pi / 2 * k / 8)) for k in range(1, 9)]
        + [(-W + R, D - R - (2 * D - R) * k / 24, -1.0, 0.0) for k in range(1, 25)]
    )
    T = [
        (
            R * math.sin(math.pi / 2 * i / n),
            R - R * math.cos(math.pi / 2 * i / n),
            math.sin(math.pi / 2 * i / n),
            math.cos(math.pi / 2 * i / n),
        )
        for i in range(n + 1)
    ] + [(R, z, 1.0, 0.0) for z in (7.0, 10.5, H)]
    for (x0, y0, u0, v0), (x1, y1, u1, v1) in zip(A, A[1:]):
        for (d0, z0, s0, c0), (d1, z1, s1, c1) in zip(T, T[1:]):
            f = lambda x, y, u, v, d, z: (x + u * d, y + v * d, z)
            geo.face(
                [f(x1, y1, u1, v1, d0, z0), f(x0, y0, u0, v0, d0, z0), f(x0, y0, u0, v0, d1, z1), f(x1, y1, u1, v1, d1, z1)],
                uv,
                "trim",
                c,
                [(-u1 * s0, -v1 * s0, c0), (-u0 * s0, -v0 * s0, c0), (-u0 * s1, -v0 * s1, c1), (-u1 * s1, -v1 * s1, c1)],
            )
    for k in range(3):  # black flags and light strips behind the camera draw the edges of chrome
        a, b = -W + k * 2 * W / 3, -W + (k + 1) * 2 * W / 3
        c, d = -D + k * 2 * D / 3, -D + (k + 1) * 2 * D / 3
        on = k % 2 == 1
        t, e = ((1, 0.99, 0.97), 1.25) if on else ((0.03, 0.03, 0.035), 0)
        geo.flat([(b, -D, 0), (a, -D, 0), (a, -D, 11), (b, -D, 11)], t, emis=e, cast=1.0 if not on else 0)
        geo.flat([(W, c, 0), (W, d, 0), (W, d, 11), (W, c, 11)], t, emis=e, cast=1.0 if not on else 0)
    for i in range(4):
        for j in range(4):
            x0, y0 = -W + i * W / 2, -D + j * D / 2
            geo.quad(
                (x0, y0 + D / 2, H), (x0 + W / 2, y0 + D / 2, H), (x0 + W / 2, y0, H), (x0, y0, H), "plain", (1, 1, 1), emis=0.62, cast=0
            )
    for x, y, z, w, l, p in ((0, -1, 9.5, 5, 9, 46), (8, -8, 8.2, 3, 3, 30), (-7, -8, 7.6, 3, 3, 15)):
        for i in (-1, 0, 1):
            for j in (-1, 0, 1):
                geo.lamps.append(
                    ((x + i * w / 3, y + j * l / 3, z), p / 3.2, (1, 0.985, 0.96), (-x * 0.05, 0.25 if y < -2 else 0, -1), 0, 40)
                )
        geo.flat(
            [(x - w / 2, y + l / 2, z), (x + w / 2, y + l / 2, z), (x + w / 2, y - l / 2, z), (x - w / 2, y - l / 2, z)],
            (1, 0.99, 0.97),
            emis=3.2,
            cast=0,
        )
    return geo, W, D


ROOMS = dict(  # floor map, mirror strength, light for the trucks
    Garage=dict(
        make=lambda: (garage(), W, D),
        floor="floor_map",
        gloss=2.3,
        sun=((0.3, 1, 0.5), (0.55, 0.56, 0.58)),
        fog=[0.03, 0.035, 0.04, 0.002],
        exposure=1.0,
    ),
    Store=dict(
        make=store, floor="floor_store", gloss=2.3, sun=((0.35, 1, 0.6), (1.1, 1.07, 1.02)), fog=[0.03, 0.03, 0.04, 0.001], exposure=1.05
    ),
    TournamentFinished=dict(
        make=podium,
        floor="floor_podium",
        gloss=2.1,
        sun=((0.15, 0.75, 0.8), (1.15, 1.05, 1.0)),
        fog=[0.07, 0.04, 0.095, 0.0022],
        exposure=1.0,
        theme="Festival_Night",
    ),
    Icons_render=dict(
        make=photo, floor="floor_photo", gloss=0.10, sun=((0.35, 1, 0.55), (0.95, 0.94, 0.92)), fog=[0.5, 0.5, 0.5, 0.0], exposure=1.0
    ),
)


def nodes(name, glb, W, D):
    """named places, y up; trucks look towards +z"""
    e = glb.empty
    if name == "Garage":
        for i, x in enumerate((-7.6, 0, 7.6)):
            e(f"GarageCarSpot_{i}", (x, 0, 0))
        e("StartPointPosition", (0, 0, -22))
        e("EndPointPosition", (0, 0, 0))
        e("GaragePreviewCarPath_0", (0, 0, -22))
        e("GaragePreviewCarPath_1", (0, 0, 0))
        e("EntranceDoor", (0, 0, -D - 0.12), moves=["door/trim"], travel=3.75, openAt=0.95)
        e("DoorBottomPoint", (0, 0, -D - 0.12))
        e("DoorEdgePoint", (0, 0.83, -D - 0.12))
        e("CameraRig", (0, 1.6, 0), radius=9.5, height=[0.5, 4.5])
        e("NewCarPreviewCamera_0", (5.2, 1.2, -6), lookAt=[0, 1.6, -12])
        e("NewCarPreviewCamera_1", (6.4, 1.9, 8.4), lookAt=[0, 1.6, 0])
    elif name == "Store":
        e("StoreCarRoot", (0, 0.16, 2.6))
        e("Turntable", (0, 0.16, 0), radius=5.9)
        e("CameraRig", (0, 1.7, 0), radius=9.0, height=[0.6, 4.2])
        e("ReflectionCubemapData", (0, 2.5, 0), size=[2 * W, 6.2, 2 * D])
    elif name == "TournamentFinished":
        for i, (x, h, z) in enumerate(((0, 1.7, 2.6), (-6.2, 1.2, 2.8), (6.2, 0.85, 2.8))):
            e(f"GarageCarSpot_{i}", (x, h, z))
            e(f"UiCarSpot_{i}", (x, h + 4.3, z))
        e("TournamentCamera_0", (9.5, 1.1, 12.5), lookAt=[0, 2.6, 1])
        e("TournamentCamera_1", (1.2, 2.3, 15.5), lookAt=[0, 3.3, 0])
        e("Confetti", (0, 13, 0), size=[30, 13, 22])
    else:
        e("CarPivot", (0, 0, 0))
        e("SnapShotCamera", (7.6, 2.4, 10.4), lookAt=[-0.5, 1.7, -0.6], fov=38, parent="CarPivot")
        e("ReflectionProbe", (0, 2, 0), size=[2 * W, 8, 2 * D])
    for n, x in (("DirectionalLight", 0),):
        e(n, (0, 8, 0), direction=[-v for v in ROOMS[name]["sun"][0]], color=list(ROOMS[name]["sun"][1]))


def build(name):
    t0 = time.time()
    R = ROOMS[name]
    g, W, D = R["make"]()
    n = len(g.polygons)
    th = R.get("theme")
    pano = np.load(TMP + th + "_pano.npy") if th else None
    T = dict(THEMES[th], sunColor=[0.05, 0.05, 0.09]) if th else dict(DIM, ambient=[0.34, 0.34, 0.35]) if name == "Icons_render" else DIM
    alb0 = 0.40 if name == "Icons_render" else 0.17
    for i in range(14):  # the floor takes part in the bounce as coarse tiles that are not exported
        for j in range(10):
            a, b, c, d = -W + i * W / 7, -W + (i + 1) * W / 7, -D + j * D / 5, -D + (j + 1) * D / 5
            g.quad((a, c, 0), (b, c, 0), (b, d, 0), (a, d, 0), "plain", (alb0, alb0 * 1.02, alb0 * 1.05))
    baker = Baker(g, T, pano, 48, flat=True)
    alb = np.array([f[3] for f in baker.solid_faces]) * 0.92
    glow = baker.bounce.copy() * (0 if name in ("Garage", "Icons_render") else 0.8)
    for k in range(3 if not th else 1):  # radiosity of every solid face at its centre
        it = [(tuple(sum(f[0], Vector()) / len(f[0]) + f[4][0] * 0.05), tuple(f[4][0]), 0) for f in baker.solid_faces]
        L, A = baker.run(it)
        baker.bounce = alb * L + glow
    g.polygons = g.polygons[:n]
    baker.samples = 160
    ref, L, A = baker.faces(g.polygons)
    fl = (0.13, 0.135, 0.14) if name != "Icons_render" else (0.34, 0.34, 0.35)
    env_disc(
        os.path.join(TEXD, f"env_{name}.png"),
        (0, -1.5, 2.2),
        g.polygons,
        ref,
        L,
        baker,
        (fl, fl),
        gain=1.8 if name == "Icons_render" else 1.7 if name == "Store" else 1.0,
    )
    glb = Glb()
    part = lambda m: m.split("@")[1] if "@" in m else "hall"
    for c in sorted({part(f[2]) for f in g.polygons}):
        ix = [i for i, f in enumerate(g.polygons) if part(f[2]) == c]
        write_cell(
            glb, c, [(*g.polygons[i][:2], g.polygons[i][2].split("@")[0], *g.polygons[i][3:]) for i in ix], [ref[i] for i in ix], L, A
        )
    P = np.array([(x, y, 0) for x in np.linspace(-W, W, 8) for y in np.linspace(-D, D + 0.1 * (name == "Garage"), 6)])
    I = []
    for i in range(7):
        for j in range(5):
            a = i * 6 + j
            I += [a, a + 6, a + 7, a, a + 7, a + 1]
    glb.node(
        "hall/road",
        "road",
        P,
        np.tile([0, 0, 1.0], (len(P), 1)),
        P[:, :2] / 8,
        np.tile([128, 128, 128, 255], (len(P), 1)).astype(np.uint8),
        np.array(I),
    )
    w, h = 448, 320
    xs = -W + (np.arange(w) + 0.5) / w * 2 * W
    ys = D - (np.arange(h) + 0.5) / h * 2 * D
    baker.samples = 96
    Lm, _ = baker.run([((x, y, 0.03), (0, 0, 1), 3) for y in ys for x in xs])
    Lm = Lm.reshape(h, w, 3)
    for ax in (0, 1):
        Lm = np.roll(Lm, 1, ax) * 0.25 + Lm * 0.5 + np.roll(Lm, -1, ax) * 0.25
    im = np.sqrt(np.clip(Lm / 2, 0, 1))
    Image.fromarray((im * 255 + 0.5).astype(np.uint8)).save(os.path.join(TEXD, f"lm_{name}_hall.png"), optimize=True)
    y = lambda p: [round(p[0], 3), round(p[2], 3), round(-p[1], 3)]
    cell = dict(
        glows=[
            [*y(p), round(s, 2), *[round(v, 3) for v in c], k] + ([*y(e[0][:3]), round(e[0][3], 3)] if e else [])
            for p, s, c, k, *e in g.glows
        ],
        puffs=[[*y(p), round(w, 3), round(h, 3), *[round(v, 3) for v in c], round(a, 3), d, k] for p, w, h, c, a, d, k in g.puffs],
        points={},
        lamps=[],
    )
    info = dict(
        kind="room",
        range=RANGE,
        lmRange=2.0,
        cells=dict(hall=cell),
        light=dict(
            sunDir=[float(v) for v in np.array(R["sun"][0]) / np.linalg.norm(R["sun"][0])],
            sunColor=R["sun"][1],
            fog=R["fog"],
            exposure=R["exposure"],
        ),
        look=dict(
            night=False,
            wet=True,
            wetGround=True,
            room=True,
            area=[-W, -D, 2 * W, 2 * D],
            env=f"env_{name}",
            road=R["floor"],
            detail="floor",
            ground="floor",
            groundTile=0.25,
            dust=[200, 200, 200, 0],
            gloss=[0, 0, 0, R["gloss"]],
            **(dict(sky="sky_" + th) if th else {}),
        ),
    )
    nodes(name, glb, W, D)
    glb.save(
        os.path.join(SC, name + ".glb"),
        dict(
            trim="../textures/trim.png",
            signs="../textures/signs.png",
            cutout="../textures/cutout.png",
            road=f"../textures/{R['floor']}.png",
        ),
    )
    json.dump(info, open(os.path.join(SC, name + ".json"), "w"))
    print(name, glb.triangle_counts, sum(glb.triangle_counts.values()), "triangles, mean floor light", Lm.mean(), f"{time.time()-t0:.0f} s")


if __name__ == "__main__":
    for n in sys.argv[sys.argv.index("--") + 1 :]:
        build(n)
