"""The places beside the track: garage, store, podium and the photo corner.
   blender -b -P rooms.py -- Garage Store TournamentFinished Icons_render      (the podium needs the sky of Festival_Night)"""
import sys, os, json, math, random, time, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import numpy as np
from PIL import Image
from mathutils import Vector
from kit import *
from bake import Baker, Glb, write_cell, env_disc, glow_rows, puff_rows, RANGE
from themes import THEMES
import kit_festival as KF

TEXTURES_DIR = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
SCENES_DIR = os.path.join(HERE, "..", "..", "content", "tracks", "scenes")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
HALF_WIDTH, HALF_DEPTH, HEIGHT = 14.0, 10.0, 6.4  # garage: half width (x), half depth (y), height; trucks look towards -y
HALF_DOOR, DOOR_HEIGHT = 2.6, 4.7
SHEET = (0.15, 0.16, 0.175)  # the garage's walls, dark, so that the trucks stand out
OIL = (0.035, 0.075, 0.115)  # drums
CHEST = (0.085, 0.095, 0.11)  # tool chests, compressor, jacks
PANEL = (0.040, 0.044, 0.054)  # the store's
DIM = dict(sun=(0, 0, 1), sunColor=[0, 0, 0], ambient=[0.02, 0.022, 0.026], groundLight=[0.1, 0.1, 0.1])
WARM = (1, 0.90, 0.74)
COOL = (0.86, 0.94, 1.0)


def wall(geo, start, end, z0, z1, strip, tint, nx, nz=1, **options):
    start, end = Vector(start), Vector(end)
    for i in range(nx):
        for j in range(nz):
            left, right = start.lerp(end, i / nx), start.lerp(end, (i + 1) / nx)
            u, v = z0 + (z1 - z0) * j / nz, z0 + (z1 - z0) * (j + 1) / nz
            geo.upright(
                (left.x, right.x), (left.y, right.y), (u, v), strip, tint, u0=(left - start).length / 8, v=(j / nz, (j + 1) / nz), **options
            )


def tool_chest(geo, colour=CHEST, width=1.3, rows=5, height=0.95):
    geo.box(0, 0, 0.14, width, 0.58, height, "plain", colour, 0.03, "rubber", top_tint=(0.5, 0.5, 0.5))
    y = -0.296
    for i in range(rows):
        z = 0.20 + i * (height - 0.1) / rows
        drawer_height = (height - 0.1) / rows - 0.03
        geo.upright(
            (-width / 2 + 0.05, width / 2 - 0.05), y, (z, z + drawer_height), "plain", tuple(part * 0.86 for part in colour), cast=0
        )
        geo.box(0, y - 0.015, z + drawer_height * 0.72, width * 0.8, 0.03, 0.03, "plain", (0.42, 0.43, 0.45), cast=0)
    for x in (-width / 2 + 0.12, width / 2 - 0.12):
        geo.cylinder((x - 0.03, 0, 0.07), (x + 0.03, 0, 0.07), 0.07, segments=8, strip="rubber")


def bench(geo, length=3.6):
    geo.box(0, 0, 0.86, length, 0.8, 0.07, "wood", (0.95, 0.95, 0.95), 0.015, bottom=True)
    for x in (-length / 2 + 0.1, length / 2 - 0.1, 0):
        geo.box(x, 0, 0, 0.08, 0.7, 0.86, "steel", (0.10, 0.22, 0.25))
    geo.box(0, 0, 0.22, length - 0.2, 0.66, 0.04, "steel", (0.3, 0.32, 0.34))
    geo.box(-length * 0.36, -0.1, 0.93, 0.22, 0.30, 0.20, "plain", (0.07, 0.12, 0.20), 0.03)
    geo.cylinder((-length * 0.36, -0.34, 1.08), (-length * 0.36, 0.16, 1.08), 0.04, segments=6, tint=GALVANISED)
    geo.box(-length * 0.36, -0.22, 1.0, 0.2, 0.07, 0.18, "plain", (0.10, 0.18, 0.28), 0.02)
    geo.box(0.3, 0.05, 0.93, 0.5, 0.28, 0.22, "plain", RED, 0.02)
    geo.box(0.95, 0.1, 0.93, 0.24, 0.24, 0.30, "plain", (0.75, 0.75, 0.72), 0.02)
    geo.cylinder((1.3, 0.0, 0.93), (1.3, 0.0, 1.16), 0.07, segments=8, tint=YELLOW)
    geo.cylinder((1.45, 0.1, 0.93), (1.45, 0.1, 1.12), 0.06, segments=8, tint=BLUE)
    for i in range(3):
        geo.box(-0.5 + i * 0.18, 0.05, 0.26, 0.16, 0.4, 0.26 + 0.06 * i, "plain", (TEAL, YELLOW, (0.3, 0.3, 0.32))[i], 0.01)


def pegboard(geo, width=3.4, height=1.25):
    geo.upright((-width / 2, width / 2), 0, (0, height), "wood", (0.26, 0.26, 0.26))
    dice = random.Random(4)
    x = -width / 2 + 0.15
    while x < width / 2 - 0.15:
        for row in (0, 1):
            tool_length = dice.uniform(0.22, 0.48)
            z = height - 0.08 - row * 0.60
            colour = dice.choice([STEEL, STEEL, (0.20, 0.21, 0.22), (0.34, 0.05, 0.035), (0.42, 0.26, 0.04)])
            k = dice.random()
            geo.box(x, -0.02, z - tool_length, 0.035, 0.03, tool_length, "plain", colour, cast=0)
            if k < 0.5:
                geo.box(x, -0.025, z - 0.07, 0.10, 0.035, 0.07, "plain", colour, cast=0)
            elif k < 0.8:
                geo.box(
                    x, -0.025, z - tool_length, 0.07, 0.045, tool_length * 0.42, "plain", dice.choice([RED, YELLOW, BLUE, DARK]), cast=0
                )
        x += dice.uniform(0.12, 0.19)


def shelf(geo, length=3.2, height=2.9, seed=1):
    dice = random.Random(seed)
    for x in (-length / 2, length / 2):
        for y in (-0.35, 0.35):
            geo.box(x, y, 0, 0.07, 0.07, height, "plain", (0.035, 0.08, 0.15))
    for z in (0.15, 1.0, 1.85, 2.7):
        geo.box(0, 0, z, length, 0.74, 0.06, "steel", (0.30, 0.13, 0.03), bottom=True)
        x = -length / 2 + 0.1
        while x < length / 2 - 0.35 and z < 2.8:
            box_width = dice.uniform(0.28, 0.6)
            box_height = dice.uniform(0.22, 0.62)
            k = dice.random()
            if k < 0.62:
                geo.box(
                    x + box_width / 2,
                    dice.uniform(-0.05, 0.05),
                    z + 0.06,
                    box_width * 0.94,
                    dice.uniform(0.4, 0.6),
                    box_height,
                    "plain",
                    dice.choice(
                        [
                            (0.24, 0.17, 0.105),
                            (0.27, 0.20, 0.13),
                            (0.21, 0.15, 0.09),
                            (0.17, 0.18, 0.19),
                            (0.22, 0.04, 0.03),
                            (0.03, 0.13, 0.145),
                        ]
                    ),
                    0.012,
                )
            elif k < 0.85:
                geo.cylinder(
                    (x + box_width / 2, 0, z + 0.06),
                    (x + box_width / 2, 0, z + 0.06 + min(box_height, 0.42)),
                    min(box_width / 2, 0.20),
                    segments=10,
                    tint=dice.choice([OIL, (0.30, 0.30, 0.29), (0.40, 0.25, 0.04), (0.22, 0.04, 0.03)]),
                )
            x += box_width + dice.uniform(0.02, 0.08)


def tyre(geo, x, y, z, axis=(0, 0, 1)):
    """a tyre with its rim; x, y, z is the middle of its lower face"""
    radius, width, segments = 0.52, 0.30, 14
    axis = Vector(axis)
    foot = Vector((x, y, z))
    top = foot + axis * width
    shoulder, far_shoulder = foot + axis * width * 0.2, foot + axis * width * 0.8
    geo.cylinder(foot, shoulder, radius * 0.90, radius, segments, "rubber", (0.62, 0.62, 0.64), cap=False)
    geo.cylinder(shoulder, far_shoulder, radius, radius, segments, "rubber", (0.5, 0.5, 0.52), cap=False)
    geo.cylinder(far_shoulder, top, radius, radius * 0.9, segments, "rubber", (0.62, 0.62, 0.64), cap=False)
    right = Vector((1, 0, 0))
    up = axis.cross(right)
    rubber, plain = (0, STRIP["rubber"][0] + 0.012), (0, STRIP["plain"][0] + 0.012)
    for middle, outwards in ((top, 1), (foot, -1)):
        place = lambda angle, share: middle + (right * math.cos(angle) + up * math.sin(angle)) * radius * share
        inset = axis * 0.04 * outwards
        for i in range(segments):
            start, end = 2 * math.pi * i / segments, 2 * math.pi * (i + 1) / segments
            wall_corners = [place(start, 0.55), place(start, 0.9), place(end, 0.9), place(end, 0.55)]
            rim_corners = [middle - inset, place(start, 0.55) - inset, place(end, 0.55) - inset]
            order = slice(None) if outwards < 0 else slice(None, None, -1)
            geo.face(wall_corners[order], [rubber] * 4, "trim", (0.5, 0.5, 0.52))
            geo.face(rim_corners[order], [plain] * 3, "trim", (0.70, 0.71, 0.73) if i % 2 else (0.42, 0.43, 0.45))


def strip_light(geo, x, y, z, length, colour, power):
    """a long lamp under the ceiling, along y"""
    geo.box(x, y, z + 0.02, 0.26, length + 0.08, 0.09, "steel", (0.7, 0.7, 0.7), cast=0)
    geo.level((x - 0.09, x + 0.09), (y + length / 2, y - length / 2), z, "plain", colour, emis=4.2, cast=0)
    for share in (-0.38, 0, 0.38):
        geo.lamp(x, y + length * share, z - 0.04, power / 3, colour, (0, 0, -1), 0.0, 22)
    for share in (-0.33, 0, 0.33):
        geo.glow(x, y + length * share, z - 0.05, 1.5, tuple(channel * 0.16 for channel in colour))


SUNSET = [  # height over the ground, colour
    (-1, (1.30, 0.62, 0.22)),
    (1.5, (1.22, 0.52, 0.19)),
    (3.2, (1.02, 0.38, 0.18)),
    (5, (0.78, 0.27, 0.20)),
    (7.5, (0.50, 0.19, 0.24)),
    (10, (0.30, 0.145, 0.26)),
    (13, (0.17, 0.105, 0.24)),
    (20, (0.06, 0.06, 0.17)),
]
CLOUDS = [  # middle, height, half length, half thickness, share of the glow from below
    (-13, 8.8, 12, 0.75, 0.9),
    (9, 10.6, 15, 0.95, 0.65),
    (-2, 6.7, 8, 0.34, 1.0),
    (17, 7.3, 9, 0.42, 1.0),
    (-21, 12.4, 13, 0.9, 0.45),
    (1, 13.6, 11, 0.7, 0.35),
]


def sunset_colour(z):
    heights = [height for height, _ in SUNSET]
    return tuple(float(np.interp(z, heights, [colour[channel] for _, colour in SUNSET])) for channel in range(3))


def cloud(geo, y, middle, z, half_length, half_thickness, glow):
    """a long thin cloud, lit from below, whose edges have the colours of the sky behind them"""
    places = np.linspace(-1, 1, 13)
    swell = [(1 - t * t) * (1 + 0.35 * math.sin(5.1 * t + middle)) for t in places]
    lit = [low * (1 - glow) + high * glow for low, high in zip(sunset_colour(z), (1.25, 0.50, 0.27))]
    shade = [channel * 0.62 for channel in sunset_colour(z + 1)]
    fade = lambda colour, at, share: tuple(a * (1 - share) + b * share for a, b in zip(sunset_colour(at), colour))
    for (t0, s0), (t1, s1) in zip(zip(places, swell), list(zip(places, swell))[1:]):
        left, right = middle + half_length * t0, middle + half_length * t1
        for (low, low_colour), (high, high_colour) in (((-1, None), (-0.25, lit)), ((-0.25, lit), (0.3, shade)), ((0.3, shade), (1, None))):
            corners, tints = [], []
            for x, share, side, colour in (
                (left, s0, low, low_colour),
                (right, s1, low, low_colour),
                (right, s1, high, high_colour),
                (left, s0, high, high_colour),
            ):
                at = z + side * half_thickness * share
                corners.append((x, y, at))
                tints.append(fade(colour or (0, 0, 0), at, min(1, share * 1.4) * 0.8 if colour else 0))
            geo.flat(corners, tints, emis=1, cast=0)


def roof_line(geo, y, houses, wall, haze):
    """silhouettes of works and houses: (middle, width, height, kind of roof), with lit windows"""
    dice = random.Random(len(houses))
    dark = lambda z: tuple(low + (high - low) * haze * max(0, 1 - z / 9) for low, high in zip(wall, (0.62, 0.24, 0.15)))

    def shape(*corners):
        geo.flat([(x, y, z) for x, z in corners], [dark(z) for _, z in corners], emis=1, cast=0)

    for x, width, height, roof in houses:
        left, right = x - width / 2, x + width / 2
        shape((left, 0), (right, 0), (right, height), (left, height))
        if roof == "saw":
            teeth = max(2, int(width // 2.2))
            for k in range(teeth):
                start, end = left + width * k / teeth, left + width * (k + 1) / teeth
                shape((start, height), (end, height), (end, height + 0.9))
        elif roof == "gable":
            shape((left - 0.2, height), (right + 0.2, height), (x, height + width * 0.22))
        elif roof == "tank":
            for leg in (-0.5, 0.5):
                shape((x + leg - 0.06, height), (x + leg + 0.06, height), (x + leg + 0.06, height + 1), (x + leg - 0.06, height + 1))
            shape((x - 0.8, height + 1), (x + 0.8, height + 1), (x + 0.8, height + 2.3), (x - 0.8, height + 2.3))
            shape((x - 0.9, height + 2.3), (x + 0.9, height + 2.3), (x, height + 2.9))
        elif roof == "chimney":
            shape((x - 0.35, height), (x + 0.35, height), (x + 0.25, height + 4.2), (x - 0.25, height + 4.2))
        for z in np.arange(0.9, height - 0.8, 1.15):
            for k in range(int(width // 0.95)):
                if dice.random() < 0.30:
                    window = left + 0.35 + k * 0.95
                    light = dice.choice([(1.25, 0.80, 0.36), (1.1, 0.62, 0.26), (0.95, 0.86, 0.62)])
                    geo.flat(upright_corners((window, window + 0.42), y - 0.05, (z, z + 0.55)), light, cast=0, emis=1)


def sunset(geo, y):
    """a burning sky at the depth y, and the roofs of a town before it"""
    heights = [height for height, _ in SUNSET]
    for foot, top in zip(heights, heights[1:]):
        tints = [sunset_colour(z) for z in (foot, foot, top, top)]
        for x in (-48, -24, 0, 24):
            geo.flat(upright_corners((x, x + 24), y, (foot, top)), tints, emis=1, cast=0)
    for place in CLOUDS:
        cloud(geo, y - 0.2, *place)
    far = [(-26, 9, 4.6, "saw"), (-15.5, 7, 5.6, ""), (-9, 5, 4.4, "gable"), (-3.4, 5, 6.0, "chimney"), (2.4, 5, 4.2, "saw")]
    far += [(8.5, 6, 5.2, "tank"), (14.5, 5, 4.4, "gable"), (21, 8, 5.8, ""), (29, 8, 4.2, "saw")]
    roof_line(geo, y - 1, far, (0.20, 0.085, 0.12), 0.75)
    near = [(-21, 8, 3.4, "gable"), (-12.5, 5, 4.6, "tank"), (-6.2, 6.5, 3.1, "saw"), (0.6, 4.2, 3.6, "gable"), (5.6, 4.6, 4.4, "")]
    near += [(11.6, 6, 3.2, "saw"), (18.5, 6, 4.4, "chimney"), (26, 8, 3.4, "gable")]
    roof_line(geo, y - 2, near, (0.045, 0.026, 0.042), 0.25)


def yard(geo, y):
    """evening outside the roll-up door: apron under lamps, trailers, containers, a hall, a burning sky"""
    for i in range(7):
        for j in range(6):
            tile_x, tile_y = -21 + i * 6, y + j * 4
            geo.level((tile_x, tile_x + 6), (tile_y, tile_y + 4), -0.01, "concrete", (0.34, 0.32, 0.30), cast=0)
    sunset(geo, y + 34)
    geo.put(trailer, -7.5, y + 15, 82, (0.62, 0.60, 0.54), RED)
    geo.put(trailer, -11.5, y + 16, 86, (0.10, 0.22, 0.26), RED)
    geo.put(container, 8.5, y + 18, 12, 8, (0.17, 0.045, 0.035))
    geo.put(container, 8.9, y + 18, 12, 8, (0.035, 0.07, 0.13), z=2.6)
    geo.put(container, 8.5, y + 21, 12, 8, (0.19, 0.085, 0.03))
    geo.put(container, 12, y + 15, 12, 8, (0.03, 0.10, 0.105))
    for x in (-4.6, 4.6):
        geo.cylinder((x, y + 9.5, 0), (x, y + 9.5, 6.6), 0.10, 0.07, 6, tint=(0.2, 0.2, 0.22))
        geo.box(x, y + 9.2, 6.5, 0.4, 0.8, 0.14, "plain", (1, 0.72, 0.38), emis=4, bottom=True)
        geo.glow(x, y + 9.1, 6.4, 3.2, (0.8, 0.5, 0.22))
        geo.lamps.append(((x, y + 9, 6.3), 95, (1, 0.66, 0.34), (0, 0, -1), 0, 26))
    geo.put(cone, 3.1, y + 3.4)
    geo.put(cone, -3.2, y + 5.2)


def trophies(geo):
    geo.box(0, -0.2, 1.75, 3.8, 0.36, 0.05, "wood", (0.9, 0.9, 0.9), bottom=True)
    for i, (height, colour) in enumerate(((0.42, GALVANISED), (0.58, YELLOW), (0.74, YELLOW), (0.5, ORANGE), (0.42, GALVANISED))):
        x = -1.4 + i * 0.7
        stem, rim_z = 1.8 + height * 0.55, 1.8 + height
        geo.box(x, -0.2, 1.8, 0.2, 0.2, 0.09, "plain", DARK)
        geo.cylinder((x, -0.2, 1.89), (x, -0.2, stem), 0.06, 0.025, 6, "plain", colour, cap=False)
        geo.cylinder((x, -0.2, stem), (x, -0.2, rim_z), 0.04, 0.15, 8, "plain", colour)


def evening_window(geo, x):
    geo.box(x, -0.04, 3.3, 3.5, 0.1, 2.05, "steel", (0.08, 0.17, 0.20), bottom=True)
    for row, colour in enumerate(((1, 0.50, 0.17), (0.86, 0.30, 0.19), (0.42, 0.20, 0.34))):
        for column in range(4):
            pane_x, pane_z = x - 1.66 + column * 0.84, 3.39 + row * 0.64
            geo.flat(upright_corners((pane_x, pane_x + 0.78), -0.1, (pane_z, pane_z + 0.58)), colour, emis=0.85, cast=0)
    geo.lamp(x, -0.9, 4.1, 3.5, (1, 0.55, 0.30), (0, -1, -0.7), 0.0, 10)
    geo.glow(x, -0.3, 3.9, 4.6, (0.10, 0.045, 0.02))


def locker(geo, x, colour):
    geo.box(x, -0.3, 0.08, 0.53, 0.5, 1.95, "plain", colour, 0.015)
    geo.box(x, -0.56, 1.62, 0.34, 0.02, 0.24, "vents", (0.5, 0.5, 0.5), cast=0)
    geo.box(x + 0.18, -0.57, 0.95, 0.035, 0.03, 0.2, "plain", GALVANISED, cast=0)


def front_wall(geo):
    """what one sees behind a truck's tail: windows on the evening, lockers, a trophy shelf, more tools"""
    with geo.at(0, -HALF_DEPTH, 0, 180):
        for x in (-9.6, -5.2, 5.2, 9.6):
            evening_window(geo, x)
        geo.picture(SIGN["bill2"], (-2.6, 2.6), -0.03, (2.75, 5.35), "signs", (0.20, 0.20, 0.20), cast=0)
        for i in range(6):
            locker(geo, -7.4 + i * 0.56, (0.07, 0.17, 0.36) if i % 3 == 1 else TEAL)
        trophies(geo)
        geo.put(tool_chest, -1.0, -0.45, 0, CHEST, 1.6, 6, 1.05)
        geo.put(tool_chest, 0.9, -0.45, 0, CHEST, 1.6, 6, 1.05)
        geo.put(bench, 5.6, -0.5)
        geo.put(pegboard, 5.6, -0.08, z=1.68)
        geo.put(shelf, 9.7, -0.5, 0, 3.2, 2.9, 8)
        for x, count in ((-9.2, 4), (-10.4, 5), (-11.6, 2)):
            for i in range(count):
                tyre(geo, x, -0.7, 0.02 + i * 0.31)


def panelled_wall(geo, start, end, columns):
    """the garage's wall: a concrete foot, a yellow line, corrugated sheet"""
    wall(geo, start, end, 0, 1.5, "concrete", (0.055, 0.15, 0.17), columns)
    wall(geo, start, end, 1.5, 1.62, "plain", (0.42, 0.25, 0.03), columns)
    wall(geo, start, end, 1.62, HEIGHT, "corrugated", SHEET, columns, 3)


def garage_walls(geo):
    """back wall with the opening of the door in the middle, side walls, front wall behind the camera"""
    panelled_wall(geo, (-HALF_WIDTH, HALF_DEPTH), (-HALF_DOOR, HALF_DEPTH), 8)
    panelled_wall(geo, (HALF_DOOR, HALF_DEPTH), (HALF_WIDTH, HALF_DEPTH), 8)
    wall(geo, (-HALF_DOOR, HALF_DEPTH), (HALF_DOOR, HALF_DEPTH), DOOR_HEIGHT, HEIGHT, "corrugated", SHEET, 4)
    panelled_wall(geo, (-HALF_WIDTH, -HALF_DEPTH), (-HALF_WIDTH, HALF_DEPTH), 12)
    panelled_wall(geo, (HALF_WIDTH, HALF_DEPTH), (HALF_WIDTH, -HALF_DEPTH), 12)
    panelled_wall(geo, (HALF_WIDTH, -HALF_DEPTH), (-HALF_WIDTH, -HALF_DEPTH), 14)


def roll_up_door(geo):
    """slats and frame; the yard outside shows under the open edge"""
    gap = 0.95
    inside, outside = HALF_DEPTH + 0.12, HALF_DEPTH + 0.16
    geo.tag = "@door"
    for j in range(3):
        foot, top = (gap + (DOOR_HEIGHT - gap) * k / 3 for k in (j, j + 1))
        wall(geo, (-HALF_DOOR, inside), (HALF_DOOR, inside), foot, top, "slats", (0.27, 0.28, 0.30), 5)
        wall(geo, (HALF_DOOR, outside), (-HALF_DOOR, outside), foot, top, "slats", (0.8, 0.5, 0.34), 2)
    geo.box(0, HALF_DEPTH + 0.08, gap - 0.12, 2 * HALF_DOOR, 0.12, 0.14, "hazard", (1, 1, 1), bottom=True)
    geo.tag = ""
    geo.box(0, HALF_DEPTH - 0.15, DOOR_HEIGHT, 2 * HALF_DOOR + 0.7, 0.5, 0.62, "steel", (0.045, 0.075, 0.085), 0.05, bottom=True)
    for side in (-1, 1):
        geo.box(side * (HALF_DOOR + 0.14), HALF_DEPTH - 0.06, 0, 0.28, 0.22, DOOR_HEIGHT, "steel", (0.045, 0.075, 0.085), 0.03)
        geo.box(side * (HALF_DOOR + 0.45), HALF_DEPTH - 0.35, 0, 0.22, 0.22, 1.1, "hazard", (1, 1, 1), 0.03)


def ceiling(geo, half_width, half_depth, height, strip, tint, u_step=0.0):
    """tiles of 4 m that face down"""
    for i in range(int(half_width // 2)):
        for j in range(int(half_depth // 2)):
            x, y = -half_width + i * 4, -half_depth + j * 4
            geo.level((x, x + 4), (y + 4, y), height, strip, tint, u0=i * u_step)


def garage_roof(geo):
    """ceiling, steel beams, crane, and strip lights: two rows over each place, the middle one brighter"""
    ceiling(geo, HALF_WIDTH, HALF_DEPTH, HEIGHT, "corrugated", (0.13, 0.14, 0.15), 0.5)
    for y in (-6.0, 0, 6.0):
        geo.box(0, y, HEIGHT - 0.46, 2 * HALF_WIDTH, 0.26, 0.42, "steel", (0.11, 0.115, 0.125), bottom=True, top="none")
        for x in (-HALF_WIDTH + 0.16, HALF_WIDTH - 0.16):
            geo.box(x, y, 0, 0.30, 0.30, HEIGHT - 0.46, "steel", (0.11, 0.115, 0.125), 0.03, top="none")
    geo.box(0, 2.2, HEIGHT - 0.86, 2 * HALF_WIDTH - 0.6, 0.30, 0.34, "hazard", (0.30, 0.28, 0.24), bottom=True, top="none")
    geo.box(11.2, 2.2, HEIGHT - 1.4, 0.8, 0.5, 0.5, "steel", YELLOW, 0.05, bottom=True)
    geo.cylinder((11.2, 2.2, HEIGHT - 1.4), (11.2, 2.2, 3.3), 0.022, segments=4, tint=GALVANISED, cap=False)
    geo.cylinder((11.2, 2.2, 3.3), (11.2, 2.2, 3.02), 0.10, 0.05, 8, tint=YELLOW)
    for x_place in (-7.6, 0, 7.6):
        colour, power = (COOL, 11.5) if x_place == 0 else (WARM, 5.5)
        for aside in (-1.75, 1.75):
            for y in (-4.4, -0.4, 3.6):
                strip_light(geo, x_place + aside, y, HEIGHT - 0.95, 3.3, colour, power)


def workshop(geo):
    """what stands along the back wall and in the corners: benches, tools, shelves, tyres, barrels"""
    geo.put(tool_chest, -5.6, HALF_DEPTH - 0.62)
    geo.put(tool_chest, -4.2, HALF_DEPTH - 0.62, 0, CHEST, 1.3, 6, 1.15)
    geo.put(bench, -8.6, HALF_DEPTH - 0.6)
    geo.put(pegboard, -8.6, HALF_DEPTH - 0.08, z=1.45)
    geo.put(shelf, -12.0, HALF_DEPTH - 0.65)
    geo.put(shelf, 12.0, HALF_DEPTH - 0.65, 0, 3.2, 2.9, 5)
    geo.put(bench, 8.3, HALF_DEPTH - 0.6, 0, 3.2)
    geo.put(pegboard, 8.3, HALF_DEPTH - 0.08, 0, 3.0, z=1.45)
    geo.put(tool_chest, 5.0, HALF_DEPTH - 0.62)
    for y, count in ((6.9, 4), (5.6, 3)):
        for i in range(count):
            tyre(geo, -12.9, y, 0.02 + i * 0.31)
    for z in (0.54, 1.72):
        for i in range(5):
            tyre(geo, HALF_WIDTH - 0.8, 6.6 - i * 0.42, z, (0, 1, 0))
    for y in (4.5, 7.1):
        for z in (0.02, 1.2):
            geo.box(HALF_WIDTH - 0.8, y, z, 0.9, 0.06, 0.10, "plain", (0.06, 0.18, 0.36))
    for x, y, colour in ((-13.3, 3.6, OIL), (-13.3, 2.9, CHEST), (-13.3, 2.2, OIL), (13.3, 1.5, OIL), (13.3, 0.85, CHEST)):
        geo.put(barrel, x, y, 0, colour)


def compressor(geo):
    """a lying tank with round ends on feet and wheels, motor and pump on top"""
    tank, middle = 0.33, 0.62
    outline = ((-0.86, 0.16), (-0.80, 0.26), (-0.70, tank), (0.70, tank), (0.80, 0.26), (0.86, 0.16))
    for (x0, radius0), (x1, radius1) in zip(outline, outline[1:]):
        geo.cylinder((x0, 0, middle), (x1, 0, middle), radius0, radius1, 14, tint=CHEST, cap=x1 == 0.86, foot=x0 == -0.86)
    for x in (-0.5, 0.5):  # weld seams
        geo.cylinder((x - 0.015, 0, middle), (x + 0.015, 0, middle), tank + 0.008, segments=14, tint=(0.13, 0.14, 0.16), cap=False, cast=0)
    geo.box(0, 0, middle + tank - 0.02, 1.05, 0.36, 0.05, "steel", DARK)
    geo.cylinder((-0.46, 0, 1.14), (-0.06, 0, 1.14), 0.15, segments=10, tint=(0.16, 0.17, 0.19), foot=True)
    geo.box(0.28, 0, 0.98, 0.30, 0.30, 0.34, "vents", (0.32, 0.33, 0.35), 0.03)
    geo.cylinder((0.06, -0.19, 1.14), (0.06, -0.15, 1.14), 0.19, segments=12, tint=DARK, foot=True)
    geo.cylinder((0.62, 0, 0.94), (0.62, 0, 1.08), 0.05, segments=8, tint=YELLOW)
    for x in (-0.55, 0.55):
        geo.box(x, 0, 0.1, 0.07, 0.46, 0.26, "plain", DARK)
    for y in (-0.28, 0.28):
        geo.cylinder(
            (-0.55, y - 0.04, 0.13), (-0.55, y + 0.04, 0.13), 0.13, segments=10, strip="rubber", tint=(0.10, 0.10, 0.11), foot=True
        )


def jack(geo):
    geo.box(0, 0, 0.06, 1.1, 0.34, 0.16, "steel", CHEST, 0.03)
    geo.cylinder((-0.4, 0, 0.16), (-1.1, 0, 0.95), 0.03, segments=5, tint=GALVANISED)
    for x in (-0.45, 0.45):
        geo.cylinder((x, -0.2, 0.07), (x, 0.2, 0.07), 0.07, segments=8, strip="rubber")


def work_lamp(geo):
    """a lamp on a tripod"""
    for spread in (0, 120, 240):
        foot = (0.42 * math.cos(math.radians(spread)), 0.42 * math.sin(math.radians(spread)), 0.02)
        geo.cylinder((0, 0, 0.5), foot, 0.02, segments=4, tint=YELLOW, cap=False)
    geo.cylinder((0, 0, 0.4), (0, 0, 1.9), 0.022, segments=5, tint=YELLOW)
    geo.box(0, 0, 1.85, 0.5, 0.12, 0.34, "plain", YELLOW, 0.02, bottom=True)
    geo.upright((-0.2, 0.2), -0.062, (1.89, 2.15), "plain", (1, 0.93, 0.80), emis=4, cast=0)
    geo.glow(0, -0.12, 2.02, 1.8, (0.55, 0.48, 0.36))
    geo.lamp(0, -0.25, 2.0, 7, (1, 0.88, 0.68), (0, -1, -0.25), 0.1, 12)


def tools_about(geo):
    """what was left standing between the trucks"""
    dice = random.Random(3)
    geo.put(compressor, 13.3, -1.0, 90)
    for x, y in ((-3.8, 6.6), (3.8, 7.2), (-13.2, -1.2)):
        geo.put(jack, x, y, dice.uniform(0, 180))
    for x in (-3.3, 3.3):  # extinguishers
        geo.cylinder((x, HALF_DEPTH - 0.14, 1.1), (x, HALF_DEPTH - 0.14, 1.62), 0.09, segments=8, tint=RED)
    geo.put(cone, -3.4, 8.6)
    geo.put(cone, 10.9, -7.4)
    geo.put(tool_chest, 3.9, 8.6, -8, CHEST, 1.1, 5, 0.9)
    geo.put(tool_chest, -3.6, 8.6, 8, CHEST, 1.0, 5, 0.85)
    geo.put(work_lamp, 10.6, 8.2, -35)  # in the corners, where they hide no truck
    geo.put(work_lamp, -11.6, -8.2, 125)
    # Round the places of the trucks an ellipse of 6 m to each side is kept free: there the camera goes.
    geo.put(bench, HALF_WIDTH - 0.45, 3.2, 90, 2.4)
    geo.put(pegboard, HALF_WIDTH - 0.06, 3.2, 90, 2.4, 1.1, z=1.5)


def garage_signs(geo):
    """painted boards and one neon frame"""
    board = lambda name, x, y, z, **options: geo.picture(SIGN[name], x, y, z, "signs", (0.20, 0.20, 0.20), cast=0, **options)
    board("banner2", (-12.6, -7.4), HALF_DEPTH - 0.03, (4.0, 5.3))
    board("banner4", (7.2, 12.4), HALF_DEPTH - 0.03, (4.0, 5.3))
    board("bill0", -HALF_WIDTH + 0.03, (0.3, 5.5), (2.3, 4.9))
    board("banner7", -HALF_WIDTH + 0.03, (-5.4, -0.8), (3.0, 4.15))
    board("banner0", HALF_WIDTH - 0.03, (5.0, 0.2), (3.2, 4.4))
    left, right = -2.85, 2.85
    for z, colour in ((5.42, (1, 0.66, 0.30)), (5.95, (1, 0.66, 0.30))):
        geo.upright((left, right), HALF_DEPTH - 0.45, (z, z + 0.04), "plain", colour, emis=2.2, cast=0)
        for t in (0.1, 0.3, 0.5, 0.7, 0.9):
            geo.glow(left + (right - left) * t, HALF_DEPTH - 0.5, z, 1.0, tuple(channel * 0.12 for channel in colour))
        for t in (0.2, 0.5, 0.8):
            geo.lamps.append(((left + (right - left) * t, HALF_DEPTH - 0.6, z), 1.6, colour, (0, -0.6, -0.4), 0.0, 6))
    board("banner3", (-2.2, 2.2), HALF_DEPTH - 0.42, (5.52, 5.92), emis=0.5)


def garage():
    geo = Geo()
    garage_walls(geo)
    roll_up_door(geo)
    yard(geo, HALF_DEPTH)
    for x in (-1.8, -0.6, 0.6, 1.8):  # the evening shines in under the door
        geo.lamps.append(((x, HALF_DEPTH + 0.35, 0.55), 4.2, (1, 0.58, 0.26), (0, -1, -0.12), 0.0, 12))
    garage_roof(geo)
    workshop(geo)
    tools_about(geo)
    front_wall(geo)
    garage_signs(geo)
    return geo


# ================================================================= store
def rim(geo, x, y, z, radius, colour):
    """wheel on the wall, towards +x"""
    place = lambda share, angle, out: (x + out, y + radius * share * math.cos(angle), z + radius * share * math.sin(angle))

    def disc(share, out, tint):
        geo.flat([place(share, 2 * math.pi * i / 16, out) for i in range(16)], tint, cast=0)

    disc(1.16, 0, (0.03, 0.03, 0.033))
    disc(1, 0.03, colour)
    disc(0.84, 0.04, (0.05, 0.05, 0.055))
    for k in range(6):  # spokes
        angle = k * math.pi / 3
        spoke = [
            place(0.2, angle - 0.5, 0.05),
            place(0.84, angle - 0.14, 0.06),
            place(0.84, angle + 0.14, 0.06),
            place(0.2, angle + 0.5, 0.05),
        ]
        geo.flat(spoke, colour, cast=0)
    disc(0.24, 0.07, (0.85, 0.3, 0.05))


HOUSES = [(0.36, 0.17, 0.11), (0.22, 0.24, 0.30), (0.42, 0.34, 0.24), (0.18, 0.26, 0.25), (0.34, 0.30, 0.32)]
SHOP_LIGHTS = [(1, 0.72, 0.40), (0.62, 0.88, 1), (1, 0.50, 0.62), (0.9, 0.95, 0.7), (1, 0.62, 0.3)]


def shop(geo, x, y, width, height, number, dice):
    """one house of the street, its front at the depth y: shop window, awning, neon sign, lit windows above"""
    middle = x + width / 2

    def pane(left, right, z, tint, emis, out=0.0):
        geo.flat(upright_corners((left, right), y - out, z), tint, emis=emis, cast=0)

    geo.upright((x, x + width), y, (0, height), "concrete", tuple(channel * 0.9 for channel in HOUSES[number % 5]), emis=0.46, cast=0)
    pane(x + 0.4, x + width - 0.4, (0.5, 2.9), SHOP_LIGHTS[number % 5], 0.62, 0.05)
    for j in range(1, 4):
        bar = x + 0.4 + (width - 0.8) * j / 4
        pane(bar - 0.05, bar + 0.05, (0.5, 2.9), (0.03, 0.03, 0.04), 0.5, 0.08)
    for j in range(5):
        left, right = (x + 0.2 + (width - 0.4) * k / 5 for k in (j, j + 1))
        geo.flat(
            [(left, y - 1.3, 2.9), (right, y - 1.3, 2.9), (right, y - 0.1, 3.5), (left, y - 0.1, 3.5)],
            HOUSES[(number + 2) % 5] if j % 2 else WHITE,
            emis=0.42,
            cast=0,
        )
    sign = SIGN["stall%d" % (number % 8)]
    geo.picture(sign, (middle - 1.5, middle + 1.5), y - 0.2, (3.7, 5.1), "signs", (1, 1, 1), emis=1.0, cast=0)
    neon = KF.NEON[number % 5]
    pane(middle - 1.6, middle + 1.6, (5.16, 5.26), neon, 3.0, 0.3)
    pane(middle - 1.6, middle + 1.6, (3.56, 3.66), neon, 3.0, 0.3)
    geo.glow(middle, y - 0.6, 4.4, 4.5, tuple(channel * 0.16 for channel in neon))
    for z in np.arange(5.9, height - 1.2, 2.5):
        for j in range(int(width // 1.9)):
            window = x + 0.6 + j * 1.85
            if dice.random() < 0.55:
                pane(window, window + 1.05, (z, z + 1.5), (1, 0.74, 0.42) if dice.random() < 0.75 else (0.7, 0.86, 1), 0.62, 0.05)
            else:
                pane(window, window + 1.05, (z, z + 1.5), (0.05, 0.06, 0.09), 0.5, 0.05)


def street_lamp(geo, x, y):
    geo.cylinder((x, y, 0), (x, y, 5.4), 0.07, segments=6, tint=(0.08, 0.08, 0.09), cap=False, emis=0.2)
    geo.cylinder((x, y, 5.4), (x, y, 5.9), 0.28, segments=8, strip="plain", tint=(1, 0.84, 0.56), emis=3.4)
    geo.glow(x, y, 5.7, 4.4, (0.62, 0.46, 0.24))
    geo.lamps.append(((x, y - 0.6, 4.6), 13, (1, 0.78, 0.5), (0, -0.3, -1), 0, 9))
    geo.lamps.append(((x * 0.9, y - 3.6, 5.2), 9, (1, 0.78, 0.5), (0, -0.8, -0.5), 0, 14))  # shines through the glass


def parked_car(geo, x, y, colour):
    geo.box(x, y, 0.4, 5.0, 1.8, 0.9, "plain", colour, 0.2, emis=0.28)
    geo.box(x - 0.2, y, 1.3, 3.0, 1.6, 0.75, "glass", (0.6, 0.6, 0.6), 0.2, emis=0.3)
    for axle in (x - 1.6, x + 1.6):
        geo.cylinder((axle, y - 1, 0.38), (axle, y - 0.8, 0.38), 0.38, segments=10, tint=(0.02, 0.02, 0.02), emis=0.2)
    geo.glow(x - 2.6, y - 0.8, 0.8, 1.5, (0.7, 0.08, 0.04))


def street(geo, half_depth, half_width):
    """night street behind the glass: shop fronts, lit windows, lamps, parked vans, wet road"""
    dice = random.Random(12)
    start, end = -half_width - 12, half_width + 12
    pavement, road = (0.34, 0.32, 0.34), (0.09, 0.09, 0.11)
    for i in range(6):
        x = tuple(start + k * (2 * half_width + 24) / 6 for k in (i, i + 1))
        for near_y, far_y, tint, emission in ((0.2, 3.4, pavement, 0.36), (3.4, 10.6, road, 0.5), (10.6, 13, pavement, 0.42)):
            geo.level(x, (half_depth + near_y, half_depth + far_y), 0, "concrete", tint, emis=emission, cast=0)
    x = start
    number = 0
    while x < end:
        width, height = dice.uniform(5.6, 8.6), dice.uniform(8.5, 14)
        shop(geo, x, half_depth + 13, width, height, number, dice)
        x += width
        number += 1
    for x in (-13, -4.5, 4.5, 13):
        street_lamp(geo, x, half_depth + 3)
    for x, count in ((-10, 2), (-6.4, 1), (-2.2, 3), (2.8, 2), (7.2, 1), (10.4, 2)):
        people(geo, x, half_depth + 1.9 + dice.random(), count, dice=dice, brightness=1.5)
    parked_car(geo, -9, half_depth + 9.2, (0.35, 0.06, 0.05))
    parked_car(geo, 7.5, half_depth + 9.2, (0.10, 0.22, 0.34))


def glass_front(geo, half_width, half_depth, height):
    """frames, sill and transom"""
    black = (0.06, 0.06, 0.07)
    for i in range(7):
        geo.box(-half_width + i * 4, half_depth, 0, 0.16, 0.22, height, "steel", black, cast=0.9)
    geo.box(0, half_depth, 0, 2 * half_width, 0.3, 0.34, "steel", black)
    geo.box(0, half_depth, 4.35, 2 * half_width, 0.14, 0.12, "steel", black, bottom=True)
    geo.box(0, half_depth, height - 0.5, 2 * half_width, 0.3, 0.5, "steel", black, bottom=True)


def side_wall(geo, x, side, half_depth, height, bare):
    """slats of oak under a cove of light; none over the bare range of y, where something hangs"""
    back, front = (-half_depth, half_depth) if side > 0 else (half_depth, -half_depth)
    wall(geo, (x, back), (x, front), 0, 0.4, "plain", (0.04, 0.04, 0.045), 10)
    wall(geo, (x, back), (x, front), 0.4, 3.9, "plain", PANEL, 12, 2)
    wall(geo, (x, back), (x, front), 3.9, height, "plain", (0.055, 0.06, 0.07), 10)
    for k in range(56):
        y = -half_depth + 0.3 + k * (2 * half_depth - 0.6) / 55
        if not bare[0] < y < bare[1]:
            faces = "XyY" if side > 0 else "xyY"
            geo.box(x + side * 0.06, y, 0.4, 0.10, 0.13, 3.5, "wood", (0.62, 0.46, 0.32), sides=faces, top="none", cast=0)
    inset = 0.2 * side
    geo.upright(x + side * 0.14, (front - inset, back + inset), (4.0, 4.1), "plain", (1, 0.80, 0.54), emis=3.2, cast=0)
    for y in np.arange(-half_depth + 1.2, half_depth, 2.2):
        geo.lamps.append(((x + side * 0.5, y, 4.2), 3.6, (1, 0.76, 0.48), (-side * 0.5, 0, -1), 0, 9))


def wares(geo, half_width):
    """rims on the left wall, a screen and a banner on the right one"""
    grey = (0.46, 0.47, 0.50)
    places = (-3.2, -1.1, 1.0, 3.1)
    for i, (y, colour) in enumerate(zip(places, (grey, (0.60, 0.38, 0.08), grey, (0.11, 0.11, 0.12)))):
        for z in (1.35, 3.0):
            rim(geo, -half_width + 0.09, y, z, 0.72, colour if (i + int(z)) % 2 else grey)
    for y in places:
        geo.lamps.append(((-half_width + 1.6, y, 4.6), 4.2, (1, 0.95, 0.88), (-0.5, 0, -1), 0.1, 10))
    geo.picture(SIGN["led0"], half_width - 0.10, (-6, 1.0), (0.9, 3.8), "signs", (1, 1, 1), emis=1.3, cast=0)
    geo.picture(SIGN["banner7"], half_width - 0.10, (1.4, 5.0), (1.9, 2.8), "signs", (1, 1, 1), emis=0.7, cast=0)
    for y in (-4, -1):
        geo.lamps.append(((half_width - 0.6, y, 2.4), 10, (1, 0.42, 0.52), (-1, 0, -0.2), 0, 13))


def ring_of_light(geo, radius, half_width, z, emission, power, ceiling_z):
    """a flat glowing ring that hangs from the ceiling"""
    pieces = 60
    on_ring = lambda distance, angle, height: (distance * math.cos(angle), distance * math.sin(angle) * 0.92, height)
    inner, outer = radius - half_width, radius + half_width
    for k in range(pieces):
        start, end = 2 * math.pi * k / pieces, 2 * math.pi * (k + 1) / pieces
        glowing = [on_ring(inner, end, z), on_ring(outer, end, z), on_ring(outer, start, z), on_ring(inner, start, z)]
        geo.flat(glowing, (1, 0.97, 0.93), emis=emission, cast=0)
        rim_of = lambda distance, a, b: (
            on_ring(distance, a, z),
            on_ring(distance, b, z),
            on_ring(distance, b, z + 0.22),
            on_ring(distance, a, z + 0.22),
        )
        geo.quad(*rim_of(outer, start, end), "plain", (0.04, 0.04, 0.045), cast=0)
        geo.quad(*rim_of(inner, end, start), "plain", (0.3, 0.3, 0.3), cast=0, emis=0.5)
        if k % 5 == 0:
            geo.lamps.append((on_ring(radius, start, z - 0.05), power, (1, 0.96, 0.91), (0, 0, -1), 0, 18))
        if k % 6 == 0:
            geo.glow(*on_ring(radius, start, z - 0.04), 1.3, (0.11, 0.105, 0.10))
    for angle in (0.5, 1.7, 2.9, 4.1, 5.3):
        x, y = radius * math.cos(angle), radius * 0.92 * math.sin(angle)
        geo.cylinder((x, y, z + 0.2), (x, y, ceiling_z), 0.015, segments=3, tint=DARK, cap=False, cast=0)


def spotlight(geo, x, y, ceiling_z):
    geo.cylinder((x, y, ceiling_z - 0.45), (x, y, ceiling_z), 0.12, segments=8, tint=(0.05, 0.05, 0.05))
    lens = [(x + 0.1 * math.cos(-angle), y + 0.1 * math.sin(-angle), ceiling_z - 0.46) for angle in np.linspace(0, 5.5, 8)]
    geo.flat(lens, (1, 0.93, 0.82), emis=4.5, cast=0)
    geo.lamps.append(((x, y, ceiling_z - 0.5), 20, (1, 0.90, 0.76), (0, 0, -1), 0.45, 12))


def turntable(geo, radius=5.9):
    """a dark disc with a golden line, over a cold light at the floor"""
    pieces = 48
    on_disc = lambda distance, angle, z: (distance * math.cos(angle), distance * math.sin(angle), z)
    for k in range(pieces):
        start, end = 2 * math.pi * k / pieces, 2 * math.pi * (k + 1) / pieces
        edge = lambda distance, z0, z1: (
            on_disc(distance, start, z0),
            on_disc(distance, end, z0),
            on_disc(distance, end, z1),
            on_disc(distance, start, z1),
        )
        geo.flat([on_disc(radius, start, 0.16), on_disc(radius, end, 0.16), (0, 0, 0.16)], (0.060, 0.062, 0.070), cast=0)
        line = [on_disc(radius - out, angle, 0.165) for out, angle in ((0.32, end), (0.32, start), (0.24, start), (0.24, end))]
        geo.flat(line, (0.86, 0.50, 0.14), cast=0)
        geo.quad(*edge(radius, 0.05, 0.16), "plain", (0.5, 0.5, 0.52))
        geo.quad(*edge(radius - 0.02, 0.0, 0.05), "plain", (0.55, 0.85, 1), emis=3.2, cast=0)
        if k % 4 == 0:
            outwards = (math.cos(start), math.sin(start), -0.3)
            geo.lamps.append((on_disc(radius + 0.15, start, 0.06), 0.5, (0.5, 0.8, 1), outwards, 0, 3))


def showroom_furniture(geo):
    """desk, sofas, plants, chrome stacks on plinths"""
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
        geo.card("yucca", x, y, 1.5, 1.35, 0.62, 30, True, (0.9, 1.0, 0.9))
    for x, y in ((-9.3, 6.2), (-9.3, -6.4)):
        geo.box(x, y, 0, 1.3, 1.3, 0.9, "plain", (0.75, 0.75, 0.74), 0.04)
        geo.box(x, y, 0.9, 0.9, 0.6, 0.5, "steel", (0.7, 0.16, 0.05), 0.08)
        for aside in (-0.3, -0.1, 0.1, 0.3):
            geo.cylinder((x + aside, y, 1.3), (x + aside * 1.5, y, 1.9), 0.07, 0.09, 8, tint=(0.82, 0.83, 0.85), cap=False)


def store():
    """showroom: turntable under a ring of light, glass front on a night street"""
    geo = Geo()
    half_width, half_depth, height = 12.0, 10.0, 6.2
    glass_front(geo, half_width, half_depth, height)
    street(geo, half_depth, half_width)
    side_wall(geo, -half_width, 1, half_depth, height, bare=(-4.35, 4.35))
    side_wall(geo, half_width, -1, half_depth, height, bare=(-6.2, 5.2))
    wares(geo, half_width)
    ceiling(geo, half_width, half_depth, height, "plain", (0.075, 0.08, 0.09))
    wall(geo, (half_width, -half_depth), (-half_width, -half_depth), 0, height, "plain", PANEL, 8, 2)
    ring_of_light(geo, 4.7, 0.16, 5.35, 4.6, 9, height)
    ring_of_light(geo, 2.9, 0.09, 5.7, 3.4, 5, height)
    for x in (-9, 9):
        for y in (-6, -2, 2, 6):
            spotlight(geo, x, y, height)
    turntable(geo)
    showroom_furniture(geo)
    return geo, half_width, half_depth


# ================================================================= podium
def digit(geo, number, x, y, z, height, colour):
    """number of neon tubes towards -y"""
    width = height * 0.5
    strokes = {
        1: [[(0, 0), (0, height)], [(0, height), (-width * 0.4, height * 0.78)]],
        2: [
            [(-width / 2, height), (width / 2, height)],
            [(width / 2, height), (width / 2, height * 0.55)],
            [(width / 2, height * 0.55), (-width / 2, height * 0.42)],
            [(-width / 2, height * 0.42), (-width / 2, 0)],
            [(-width / 2, 0), (width / 2, 0)],
        ],
        3: [
            [(-width / 2, height), (width / 2, height)],
            [(width / 2, height), (0, height * 0.56)],
            [(0, height * 0.56), (width / 2, height * 0.42)],
            [(width / 2, height * 0.42), (width / 2, 0)],
            [(width / 2, 0), (-width / 2, 0)],
        ],
    }[number]
    for (from_x, from_z), (to_x, to_z) in strokes:
        geo.cylinder((x + from_x, y, z + from_z), (x + to_x, y, z + to_z), 0.075, segments=6, strip="plain", tint=colour, emis=2.1, cast=0)
        geo.glow(x + (from_x + to_x) / 2, y - 0.1, z + (from_z + to_z) / 2, 1.1, tuple(v * 0.10 for v in colour))


STEP_FRONTS = (-6.4, -3.6, -3.6)  # where the steps of the first three end towards the camera


def winner_place(geo, place, x, height, metal, width):
    """a block for one truck, with its number, neon edges and beams of its metal's colour; the winner's comes forward"""
    front, back = STEP_FRONTS[place - 1], 7.2
    left, right = x - width / 2, x + width / 2
    geo.box(
        x, (front + back) / 2, 0, width, back - front, height, "steel", (0.10, 0.10, 0.125), 0.0, "steel", top_tint=(0.085, 0.08, 0.105)
    )
    for i in range(4):
        panel = (left + width * i / 4, left + width * (i + 1) / 4)
        geo.upright(panel, front - 0.02, (0.1, height - 0.12), "plain", (0.035, 0.03, 0.05), cast=0)
    for start, end in (((left, front), (right, front)), ((right, front), (right, back)), ((left, back), (left, front))):
        start, end = (*start, height - 0.05), (*end, height - 0.05)
        geo.cylinder(start, end, 0.055, segments=4, strip="plain", tint=metal, emis=2.1, cast=0, cap=False)
    if place == 1:
        digit(geo, place, x + 0.1, front - 0.10, 0.62, height * 0.54, metal)
    else:
        digit(geo, place, x, front - 0.10, 0.16, height * 0.66, metal)
    for aside in (-2, 0, 2):
        geo.lamps.append(((x + aside, front - 0.5, height * 0.6), 2.6, metal, (0, -1, -0.5), 0, 7))
        geo.glow(x + aside, front - 0.1, height - 0.05, 1.3, tuple(channel * 0.10 for channel in metal))
    for side in (-1, 1):
        beam_colour = tuple(channel * 0.13 for channel in metal)
        geo.beam(x + side * width * 0.42, back + 1, 0.4, (side * 0.12, 0.1, 1), 30, beam_colour, 4.5, 0.12)


def screen(geo, name, width, height, z):
    """a lit screen in a dark frame"""
    geo.sign(name, width, height, z, back=True, thickness=0.4, emis=1.35, tint=(1, 1, 1))
    geo.box(0.2, 0, z - 0.4, 0.6, width + 0.6, 0.4, "steel", DARK, bottom=True)
    geo.box(0.2, 0, z + height, 0.6, width + 0.6, 0.4, "steel", DARK, bottom=True)
    geo.box(0.2, -width / 2 - 0.2, z - 0.4, 0.6, 0.4, height + 0.8, "steel", DARK)
    geo.box(0.2, width / 2 + 0.2, z - 0.4, 0.6, 0.4, height + 0.8, "steel", DARK)


def stage_roof(geo):
    """trusses over the trucks, the finish sign, and lamps in the festival's colours"""
    for x in (-19.6, -8.2, 8.2, 19.6):
        geo.truss((x, 13.6, 0), (x, 13.6, 13.6), 0.9, (1, 0, 0))
    geo.truss((-22.4, 13.6, 13.2), (22.4, 13.6, 13.2), 0.9)
    geo.truss((-20, 4, 13.2), (20, 4, 13.2), 0.7)
    for x in (-19.6, 0, 19.6):
        geo.truss((x, 4, 13.2), (x, 13.6, 13.2), 0.7)
    for x in (-19.6, 19.6):
        geo.truss((x, 4, 0), (x, 4, 13.2), 0.7, (1, 0, 0))
    with geo.at(0, 2.9, 11.4, 90):
        geo.sign("finish", 12, 2.25, back=False, emis=1.1)
    for i, x in enumerate((-17, -13, -9, -5, -1.7, 1.7, 5, 9, 13, 17)):
        colour = KF.NEON[i % 4]
        geo.box(x, 3.6, 12.3, 0.5, 0.5, 0.6, "steel", DARK, 0.05, bottom=True)
        geo.beam(x, 3.6, 12.2, (-x * 0.016, -0.55, -1), 16, tuple(channel * 0.10 for channel in colour), 5, 0.18)
        geo.glow(x, 3.4, 12.2, 2.4, tuple(channel * 0.7 for channel in colour))
        geo.lamps.append(((x, 3.2, 12), 105, tuple(0.55 + 0.45 * channel for channel in colour), (-x * 0.02, -0.35, -1), 0.3, 26))
    for x, y, power in ((-10, -13, 330), (10, -13, 330), (0, -15, 220)):
        geo.lamps.append(((x, y, 13), power, (1, 0.95, 0.88), (-x * 0.06, 0.75, -0.7), 0.35, 46))


def loudspeakers(geo):
    """a hanging column that curves towards the crowd"""
    for k in range(9):
        geo.box(0, -0.03 * k * k, 11 - k * 0.55, 1.3, 0.8, 0.5, "vents", (0.2, 0.2, 0.22), 0.03, bottom=True)


def stands(geo):
    """stands and people close the place on three sides"""
    for side in (-1, 1):
        geo.put(grandstand, side * 20.5, -3, -90 if side > 0 else 90, 28, 9, True, 5 + side, True)
        geo.put(loudspeakers, side * 21.2, 13.4)
    geo.put(grandstand, 0, -16.5, 180, 36, 7, False, 9, True)
    for side in (-1, 1):
        geo.strip_card("railing", (side * 17, -12, 0), (side * 17, 11, 0), 1.1, segment_length=14.0, repeat_length=4.0, cast=0.2)
        for k in range(3):
            x = side * (17.8 + k * 0.85)
            geo.strip_card("crowd2", (x, -13, -0.05), (x, 10, -0.05), 1.95, 0.3 * k, (1, 0.95, 0.95), 12.0, cast=0.45, repeat_length=7.0)


def celebration(geo):
    """paper in the air, fountains of sparks, fireworks, smoke"""
    dice = random.Random(4)
    paper = [(1.6, 0.9, 0.12), (1.5, 0.16, 0.4), (0.2, 1.0, 1.4), (1.4, 1.4, 1.3), (0.5, 1.3, 0.25)]
    for i in range(420):
        x, y, z = dice.uniform(-15, 15), dice.uniform(-12, 10), dice.uniform(0, 13)
        geo.puff(x, y, z, dice.uniform(0.09, 0.17), dice.uniform(0.07, 0.12), dice.choice(paper), 1, 0, 1)
    for x in (-9.3, -3.1, 3.1, 9.3):
        for k in range(26):
            angle, out = dice.uniform(0, 6.28), dice.uniform(0.2, 1.3)
            flight = (out * math.cos(angle), out * math.sin(angle), dice.uniform(5, 9.5), dice.random())
            geo.glows.append(((x, 8.4, 0.5), 0.10, (1.0, 0.72, 0.30), 3, flight))
        geo.glow(x, 8.4, 0.8, 4, (0.6, 0.36, 0.12))
        geo.lamps.append(((x, 8, 2), 14, (1, 0.6, 0.25), (0, 0, 1), 0, 12))
    for i, (x, y, z) in enumerate(((-34, 66, 34), (6, 78, 42), (36, 60, 30))):
        geo.burst(x, y, z, 15, [(1, 0.62, 0.2), (1, 0.2, 0.5), (0.3, 0.8, 1)][i], 64, 0.78 + i * 0.04, i + 3, 0.6)
    for i in range(3):
        geo.puff(-12 + i * 12, 9.5, 0.2, 14, 3.6, (0.34, 0.22, 0.36), 0.34, 0.4)


def podium():
    """night of the winners: three truck places, screens, stands, paper in the air"""
    geo = Geo()
    gold, silver, bronze = (1, 0.46, 0.03), (0.34, 0.72, 1), (1, 0.17, 0.05)
    winner_place(geo, 1, 0, 1.7, gold, 5.4)
    winner_place(geo, 2, -6.2, 1.2, silver, 5.0)
    winner_place(geo, 3, 6.2, 0.85, bronze, 5.0)
    geo.put(screen, 0, 13.0, 90, "led0", 15.5, 7.75, 3.4)
    geo.put(screen, -13.6, 12.2, 90, "led1", 10.4, 5.2, 3.6)
    geo.put(screen, 13.6, 12.2, 90, "led1", 10.4, 5.2, 3.6)
    stage_roof(geo)
    stands(geo)
    celebration(geo)
    return geo, 22.0, 17.0


# ================================================================= photo corner
def backdrop(geo, half_width, half_depth, height):
    """back wall, left wall and the round corner between them as one sweep that runs into the floor without an edge"""
    radius = 4.2
    steps = 10
    uv = [(0, STRIP["plain"][0] + 0.012)] * 4
    quarter = lambda share: (math.sin(math.pi / 2 * share), math.cos(math.pi / 2 * share))
    ground_line = [
        (half_width - (2 * half_width - radius) * k / 24, half_depth - radius, 0.0, 1.0) for k in range(25)
    ]  # x, y, way to the wall
    for k in range(1, 9):
        sine, cosine = quarter(k / 8)
        ground_line.append((-half_width + radius, half_depth - radius, -sine, cosine))
    ground_line += [(-half_width + radius, half_depth - radius - (2 * half_depth - radius) * k / 24, -1.0, 0.0) for k in range(1, 25)]
    curve = []  # way to the wall, height, and the sine and cosine of the slope there
    for i in range(steps + 1):
        sine, cosine = quarter(i / steps)
        curve.append((radius * sine, radius - radius * cosine, sine, cosine))
    curve += [(radius, z, 1.0, 0.0) for z in (7.0, 10.5, height)]
    place = lambda line, bend: (line[0] + line[2] * bend[0], line[1] + line[3] * bend[0], bend[1])
    normal = lambda line, bend: (-line[2] * bend[2], -line[3] * bend[2], bend[3])
    for left, right in zip(ground_line, ground_line[1:]):
        for lower, upper in zip(curve, curve[1:]):
            corners = ((right, lower), (left, lower), (left, upper), (right, upper))
            geo.face([place(*corner) for corner in corners], uv, "trim", (0.40, 0.405, 0.415), [normal(*corner) for corner in corners])


def flags_and_strips(geo, half_width, half_depth):
    """black flags and light strips behind the camera draw the edges of chrome"""
    third = lambda half, k: -half + k * 2 * half / 3
    for k in range(3):
        is_lit = k % 2 == 1
        tint, emission, cast = ((1, 0.99, 0.97), 1.25, 0) if is_lit else ((0.03, 0.03, 0.035), 0, 1.0)
        x = (third(half_width, k + 1), third(half_width, k))
        y = (third(half_depth, k), third(half_depth, k + 1))
        geo.flat(upright_corners(x, -half_depth, (0, 11)), tint, emis=emission, cast=cast)
        geo.flat(upright_corners(half_width, y, (0, 11)), tint, emis=emission, cast=cast)


def soft_lamp(geo, x, y, z, width, length, power):
    """a glowing sheet over the truck, and nine lamps for its light"""
    for i in (-1, 0, 1):
        for j in (-1, 0, 1):
            direction = (-x * 0.05, 0.25 if y < -2 else 0, -1)
            geo.lamps.append(((x + i * width / 3, y + j * length / 3, z), power / 3.2, (1, 0.985, 0.96), direction, 0, 40))
    left, right, near, far = x - width / 2, x + width / 2, y - length / 2, y + length / 2
    geo.flat([(left, far, z), (right, far, z), (right, near, z), (left, near, z)], (1, 0.99, 0.97), emis=3.2, cast=0)


def photo():
    """two plain walls that run into the floor without an edge, big soft lamps out of sight"""
    geo = Geo()
    half_width, half_depth, height = 13.0, 12.0, 15.0
    backdrop(geo, half_width, half_depth, height)
    flags_and_strips(geo, half_width, half_depth)
    for i in range(4):
        for j in range(4):
            x, y = -half_width + i * half_width / 2, -half_depth + j * half_depth / 2
            geo.level((x, x + half_width / 2), (y + half_depth / 2, y), height, "plain", (1, 1, 1), emis=0.62, cast=0)
    soft_lamp(geo, 0, -1, 9.5, 5, 9, 46)
    soft_lamp(geo, 8, -8, 8.2, 3, 3, 30)
    soft_lamp(geo, -7, -8, 7.6, 3, 3, 15)
    return geo, half_width, half_depth


ROOMS = dict(  # floor map, mirror strength, light for the trucks, and where they differ from USUAL
    Garage=dict(
        make=lambda: (garage(), HALF_WIDTH, HALF_DEPTH),
        floor="floor_map",
        gloss=2.3,
        sun=((0.3, 1, 0.5), (0.80, 0.79, 0.77)),
        fog=[0.03, 0.035, 0.04, 0.002],
        exposure=1.0,
        lampBounce=0,
        behindDoor=0.1,
    ),
    Store=dict(
        make=store,
        floor="floor_store",
        gloss=2.3,
        sun=((0.35, 1, 0.6), (1.1, 1.07, 1.02)),
        fog=[0.03, 0.03, 0.04, 0.001],
        exposure=1.05,
        mirrorGain=1.7,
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
        make=photo,
        floor="floor_photo",
        gloss=0.10,
        sun=((0.35, 1, 0.55), (0.95, 0.94, 0.92)),
        fog=[0.5, 0.5, 0.5, 0.0],
        exposure=1.0,
        light=dict(DIM, ambient=[0.34, 0.34, 0.35]),
        lampBounce=0,
        floorAlbedo=0.40,
        floorLight=(0.34, 0.34, 0.35),
        mirrorGain=1.8,
    ),
)
USUAL = dict(
    theme=None,  # whose sky stands over the room
    light=DIM,
    lampBounce=0.8,  # share of the lamps' own light that every bounce keeps
    floorAlbedo=0.17,
    floorLight=(0.13, 0.135, 0.14),  # what a truck mirrors of the floor
    mirrorGain=1.0,
    behindDoor=0,  # metres that the floor runs on beyond the back wall
)


def nodes(name, glb, half_width, half_depth):
    """named places, y up; trucks look towards +z"""
    place = glb.empty
    if name == "Garage":
        for i, x in enumerate((-7.6, 0, 7.6)):
            place(f"GarageCarSpot_{i}", (x, 0, 0))
        place("StartPointPosition", (0, 0, -22))
        place("EndPointPosition", (0, 0, 0))
        place("GaragePreviewCarPath_0", (0, 0, -22))
        place("GaragePreviewCarPath_1", (0, 0, 0))
        place("EntranceDoor", (0, 0, -half_depth - 0.12), moves=["door/trim"], travel=3.75, openAt=0.95)
        place("DoorBottomPoint", (0, 0, -half_depth - 0.12))
        place("DoorEdgePoint", (0, 0.83, -half_depth - 0.12))
        place("CameraRig", (0, 1.6, 0), radius=9.5, height=[0.5, 4.5])
        place("NewCarPreviewCamera_0", (5.2, 1.2, -6), lookAt=[0, 1.6, -12])
        place("NewCarPreviewCamera_1", (6.4, 1.9, 8.4), lookAt=[0, 1.6, 0])
    elif name == "Store":
        place("StoreCarRoot", (0, 0.16, 2.6))
        place("Turntable", (0, 0.16, 0), radius=5.9)
        place("CameraRig", (0, 1.7, 0), radius=9.0, height=[0.6, 4.2])
        place("ReflectionCubemapData", (0, 2.5, 0), size=[2 * half_width, 6.2, 2 * half_depth])
    elif name == "TournamentFinished":
        for i, (x, height, z) in enumerate(
            ((0, 1.7, -STEP_FRONTS[0] - 1.8), (-6.2, 1.2, -STEP_FRONTS[1] - 1.6), (6.2, 0.85, -STEP_FRONTS[2] - 1.6))
        ):
            place(f"GarageCarSpot_{i}", (x, height, z))
            place(f"UiCarSpot_{i}", (x, height + 4.3, z))
        place("TournamentCamera_0", (9.5, 1.1, 12.5), lookAt=[0, 2.6, 1])
        place("TournamentCamera_1", (1.2, 2.3, 15.5), lookAt=[0, 3.3, 0])
        place("Confetti", (0, 13, 0), size=[30, 13, 22])
    else:
        place("CarPivot", (0, 0, 0))
        place("SnapShotCamera", (7.6, 2.4, 10.4), lookAt=[-0.5, 1.7, -0.6], fov=38, parent="CarPivot")
        place("ReflectionProbe", (0, 2, 0), size=[2 * half_width, 8, 2 * half_depth])
    direction, colour = ROOMS[name]["sun"]
    place("DirectionalLight", (0, 8, 0), direction=[-part for part in direction], color=list(colour))


def room_baker(room, geo, half_width, half_depth):
    """a baker that knows how much light every face of the room throws back"""
    sky_theme = room["theme"]
    pano = np.load(TMP + sky_theme + "_pano.npy") if sky_theme else None
    theme = dict(THEMES[sky_theme], sunColor=[0.05, 0.05, 0.09]) if sky_theme else room["light"]
    exported = len(geo.polygons)
    albedo = room["floorAlbedo"]
    for i in range(14):  # the floor takes part in the bounce as coarse tiles that are not exported
        for j in range(10):
            x = (-half_width + i * half_width / 7, -half_width + (i + 1) * half_width / 7)
            y = (-half_depth + j * half_depth / 5, -half_depth + (j + 1) * half_depth / 5)
            geo.level(x, y, 0, "plain", (albedo, albedo * 1.02, albedo * 1.05))
    baker = Baker(geo, theme, pano, 48, flat=True)
    colours = np.array([tint for corners, uv, mat, tint, *_ in baker.solid_faces]) * 0.92
    own_light = baker.bounce.copy() * room["lampBounce"]
    middles = [
        (tuple(sum(corners, Vector()) / len(corners) + normals[0] * 0.05), tuple(normals[0]), 0)
        for corners, uv, mat, tint, normals, *_ in baker.solid_faces
    ]
    for bounce in range(1 if sky_theme else 3):
        light, _ = baker.run(middles)
        baker.bounce = colours * light + own_light
    del geo.polygons[exported:]
    return baker


def write_parts(glb, polygons, samples, light, openness):
    """the hall, and each part that moves, as meshes of their own"""
    parts = {}
    for (corners, uv, mat, *rest), numbers in zip(polygons, samples):
        mat, _, part = mat.partition("@")
        faces, samples_of = parts.setdefault(part or "hall", ([], []))
        faces.append((corners, uv, mat, *rest))
        samples_of.append(numbers)
    for part, (faces, samples_of) in sorted(parts.items()):
        write_cell(glb, part, faces, samples_of, light, openness)


def write_floor(glb, half_width, half_depth, behind_door):
    """a grid of 7 x 5 quads; its light comes from the light map"""
    columns, rows = 8, 6
    xs = np.linspace(-half_width, half_width, columns)
    ys = np.linspace(-half_depth, half_depth + behind_door, rows)
    positions = np.array([(x, y, 0) for x in xs for y in ys])
    triangles = []
    for i in range(columns - 1):
        for j in range(rows - 1):
            corner = i * rows + j
            triangles += [corner, corner + rows, corner + rows + 1, corner, corner + rows + 1, corner + 1]
    normals = np.tile([0, 0, 1.0], (len(positions), 1))
    colours = np.tile([128, 128, 128, 255], (len(positions), 1)).astype(np.uint8)
    glb.node("hall/road", "road", positions, normals, positions[:, :2] / 8, colours, np.array(triangles))


def floor_light(name, baker, half_width, half_depth):
    """bakes the floor's light map and returns its mean"""
    width, height = 448, 320
    xs = -half_width + (np.arange(width) + 0.5) / width * 2 * half_width
    ys = half_depth - (np.arange(height) + 0.5) / height * 2 * half_depth
    baker.samples = 96
    light, _ = baker.run([((x, y, 0.03), (0, 0, 1), 3) for y in ys for x in xs])
    light = light.reshape(height, width, 3)
    for axis in (0, 1):
        light = np.roll(light, 1, axis) * 0.25 + light * 0.5 + np.roll(light, -1, axis) * 0.25
    image = np.sqrt(np.clip(light / 2, 0, 1))
    Image.fromarray((image * 255 + 0.5).astype(np.uint8)).save(os.path.join(TEXTURES_DIR, f"lm_{name}_hall.png"), optimize=True)
    return light.mean()


def room_info(name, room, geo, half_width, half_depth):
    """what the game needs besides the meshes: light, fog, textures"""
    direction, colour = room["sun"]
    look = dict(
        night=False,
        wet=True,
        wetGround=True,
        room=True,
        area=[-half_width, -half_depth, 2 * half_width, 2 * half_depth],
        env=f"env_{name}",
        road=room["floor"],
        detail="floor",
        ground="floor",
        groundTile=0.25,
        dust=[200, 200, 200, 0],
        gloss=[0, 0, 0, room["gloss"]],
    )
    if room["theme"]:
        look["sky"] = "sky_" + room["theme"]
    return dict(
        kind="room",
        range=RANGE,
        lmRange=2.0,
        cells=dict(hall=dict(glows=glow_rows(geo), puffs=puff_rows(geo, 3), points={}, lamps=[])),
        light=dict(
            sunDir=[float(part) for part in np.array(direction) / np.linalg.norm(direction)],
            sunColor=colour,
            fog=room["fog"],
            exposure=room["exposure"],
        ),
        look=look,
    )


def build(name):
    started = time.time()
    room = USUAL | ROOMS[name]
    geo, half_width, half_depth = room["make"]()
    baker = room_baker(room, geo, half_width, half_depth)
    baker.samples = 160
    samples, light, openness = baker.faces(geo.polygons)
    mirrored_floor = (room["floorLight"], room["floorLight"])
    env_disc(
        os.path.join(TEXTURES_DIR, f"env_{name}.png"),
        (0, -1.5, 2.2),
        geo.polygons,
        samples,
        light,
        baker,
        mirrored_floor,
        gain=room["mirrorGain"],
    )
    glb = Glb()
    write_parts(glb, geo.polygons, samples, light, openness)
    write_floor(glb, half_width, half_depth, room["behindDoor"])
    mean_light = floor_light(name, baker, half_width, half_depth)
    nodes(name, glb, half_width, half_depth)
    textures = dict(trim="trim", signs="signs", cutout="cutout", road=room["floor"])
    glb.save(os.path.join(SCENES_DIR, name + ".glb"), {use: f"../textures/{file}.png" for use, file in textures.items()})
    json.dump(room_info(name, room, geo, half_width, half_depth), open(os.path.join(SCENES_DIR, name + ".json"), "w"))
    triangles = glb.triangle_counts
    print(name, triangles, sum(triangles.values()), "triangles, mean floor light", mean_light, f"{time.time()-started:.0f} s")


if __name__ == "__main__":
    for n in sys.argv[sys.argv.index("--") + 1 :]:
        build(n)
