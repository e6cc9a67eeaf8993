"""Wheels, built around their own centre, outside towards +x."""
import math
import numpy as np
from shapes import *

FULL_RIM = 0.29  # the rim for which all measures below are given


class Disc:
    """The dished face of a wheel, which takes panels as a Wall does."""

    def __init__(self, profile):
        self.r, self.x = np.array(profile, float).T

    def at(self, u, v):
        u, v = np.asarray(u, float), np.asarray(v, float)
        return np.stack([np.interp(np.hypot(u, v), self.r, self.x), u, v], -1)

    def normal_at(self, u, v, step=0.008):
        n = np.cross(self.at(u + step, v) - self.at(u - step, v), self.at(u, v + step) - self.at(u, v - step))
        return n / np.linalg.norm(n, axis=-1, keepdims=True)


def tyre(mesh, radius, width, segments, near, x=0.0, rim=0.29, lug=0.011, white=False):
    """A tyre with its axle along x."""
    half = width / 2
    if near:
        profile = [
            (-half * 0.74, rim),
            (-half * 1.0, (radius + rim) / 2),
            (-half * 0.88, radius - 0.004),
            (half * 0.84, radius - 0.001),
            (half * 0.94, radius - 0.018),
            (half * 1.02, radius - 0.075),
            (half * 1.02, radius * 0.42 + rim * 0.58),
            (half * 0.93, rim + 0.020),
            (half * 0.74, rim - 0.004),
        ]
        tread = lambda i, k: -lug if i == 3 and k % 2 else -lug * 0.5 if i == 4 and k % 2 else 0
    else:
        profile = [
            (-half * 0.8, rim),
            (-half, (radius + rim) / 2),
            (-half * 0.85, radius),
            (half * 0.85, radius),
            (half * 1.02, radius - 0.07),
            (half * 0.95, rim + 0.03),
            (half * 0.76, rim),
        ]
        tread = None
    lathe(mesh, profile, (x, 0, 0), X, segments, "Tyre", wobble=tread if lug else None)
    if white:
        lathe(
            mesh,
            [(half * 1.03 + 0.002, radius * 0.74 + rim * 0.26), (half * 1.03 + 0.003, radius * 0.40 + rim * 0.60)],
            (x, 0, 0),
            X,
            segments,
            "Plate",
        )


def shaped(points, corner, steps):
    return lambda scale: round_corners(np.array(points) * scale, corner, steps)


# The holes of a rim: how many, and the outline of one for a rim of that scale.
HOLES = {
    "disc": (0, None),
    "moon": (0, None),
    "round": (10, lambda scale: circle(0.031 * scale, 7)),
    "oval": (6, lambda scale: np.c_[0.046 * scale * np.cos(np.arange(10) * 0.6283), 0.034 * scale * np.sin(np.arange(10) * 0.6283)]),
    "slot": (8, shaped([(-0.034, -0.026), (0.034, -0.026), (0.044, 0.030), (-0.044, 0.030)], 0.016, 1)),
    "star": (5, shaped([(-0.045, -0.045), (0.045, -0.045), (0.082, 0.036), (-0.082, 0.036)], 0.025, 3)),
    "turbine": (14, lambda scale: np.array([(-0.011, -0.042), (0.011, -0.042), (0.022, 0.036), (-0.014, 0.036)]) * scale),
    "blade": (12, lambda scale: np.array([(-0.030, -0.050), (-0.008, -0.054), (0.040, 0.036), (0.004, 0.040)]) * scale),
    "five": (
        5,
        shaped([(-0.030, -0.060), (0.030, -0.060), (0.105, 0.020), (0.085, 0.042), (-0.085, 0.042), (-0.105, 0.020)], 0.016, 2),
    ),
    "tri": (9, shaped([(0, -0.050), (0.044, 0.034), (-0.044, 0.034)], 0.016, 2)),
    "six": (6, shaped([(-0.046, -0.056), (0.046, -0.056), (0.080, 0.038), (-0.080, 0.038)], 0.012, 1)),
}
# (radius, place along the axle) of the disc: it bulges on front wheels and is dished on driven ones
FRONT_DISC = [(0, 0.135), (0.085, 0.135), (0.12, 0.115), (0.165, 0.112), (0.215, 0.085), (0.262, 0.045), (0.29, 0.03)]
REAR_DISC = [(0, 0.0), (0.085, 0.0), (0.12, -0.03), (0.165, -0.035), (0.215, -0.035), (0.262, -0.05), (0.29, -0.05)]


def wheel(near, kind, front, radius, width, mat="Alloy", dual=True, slick=False, white=False, rim=0.555, thrift=0):
    """A tyre with its rim, as a buffer of its own; rim is its share of the radius."""
    mesh = MeshBuffer()
    by_detail = lambda near_value, race_value: near_value if near else race_value
    rim = radius * rim
    scale = rim / FULL_RIM
    twin = dual and not front
    offset = width * 0.56 if twin else 0
    tyre(mesh, radius, width, by_detail(26, 13) - by_detail(4, 2) * thrift, near, offset, rim, 0 if slick else 0.011, white)
    if twin:
        inner_tyre(mesh, near, radius, width, offset, rim)
    elif front:
        drum(mesh, near, width, rim)
    segments = by_detail(20, 11) - by_detail(3, 2) * thrift
    profile = [(r * scale, x + offset) for r, x in FRONT_DISC] if front else [(r * scale, x + offset + 0.02) for r, x in REAR_DISC]
    x_at = lambda r: np.interp(r * scale, *np.array(profile).T)
    well(mesh, near, width, offset, rim, scale, x_at(0.262), segments, mat)
    if kind == "moon":
        dome(mesh, near, x_at(0.262), scale, segments, mat)
        return mesh
    disc = Disc(profile)
    holes = rim_holes(kind, scale)
    if near:
        panel(mesh, disc, circle(0.262 * scale, segments), holes + [circle(0.088 * scale, 14)], mat, lip=0.006, deep=0)
        chamfered_box(mesh, (x_at(0.262) - 0.05, 0, 0), (0.01, 0.50 * scale, 0.50 * scale), 0, "Trim")
    else:
        lathe(mesh, [(x, r) for r, x in profile[:0:-2]] + [(profile[0][1], 0.08 * scale)], (0, 0, 0), X, segments, mat)
        for hole in holes if len(holes) <= 10 else holes[::2]:
            corners = hole[:: max(1, len(hole) // 5)] if len(hole) > 6 else hole
            mesh.piece(disc.at(corners[:, 0], corners[:, 1]) + V3(0.004, 0, 0), [list(range(len(corners)))], "Trim")
    hub_cap(mesh, near, front, x_at(0.088), scale)
    if near:
        for i in range(10):
            nut(mesh, disc, 0.135 * scale, 2 * math.pi * i / 10)
    return mesh


def inner_tyre(mesh, near, radius, width, offset, rim):
    """The second tyre of a driven wheel, of which only the outside is seen."""
    profile = [
        (offset - width * 1.5, rim),
        (offset - width * 1.62, radius * 0.8),
        (offset - width * 1.5, radius - 0.01),
        (offset - width * 0.76, radius - 0.01),
        (offset - width * 0.70, radius * 0.9),
        (offset - width * 0.72, rim),
    ]
    lathe(mesh, profile if near else profile[1:], (0, 0, 0), X, 12 if near else 7, "Tyre")


def drum(mesh, near, width, rim):
    """The brake behind a front wheel, which is seen from the other side of the truck."""
    profile = [(-width * 0.37, rim - 0.002), (-width * 0.20, rim * 0.72), (-width * 0.42, rim * 0.66), (-width * 0.42, 0)]
    lathe(mesh, profile if near else [profile[0], (profile[1][0], 0)], (0, 0, 0), X, 10 if near else 7, ["Frame", "Steel", "Frame"])


def well(mesh, near, width, offset, rim, scale, x_edge, segments, mat):
    """The rim from its outer lip to the edge of the disc."""
    x_lip = offset + width * 0.40
    if near:
        profile = [
            (offset + width * 0.37, rim + 0.004),
            (x_lip + 0.012, rim + 0.002),
            (x_lip + 0.012, rim - 0.016),
            (x_lip - 0.01, rim - 0.026),
            (x_edge, 0.262 * scale),
        ]
    else:
        profile = [(x_lip, rim + 0.004), (x_lip, rim - 0.02), (x_edge, 0.262 * scale)]
    lathe(mesh, profile, (0, 0, 0), X, segments, mat)


def dome(mesh, near, x_edge, scale, segments, mat):
    """A polished dome over the whole rim."""
    profile = (
        [(-0.005, 0.262), (0.035, 0.235), (0.075, 0.15), (0.092, 0.06), (0.095, 0)] if near else [(0, 0.262), (0.06, 0.18), (0.095, 0)]
    )
    lathe(mesh, [(x_edge + x, r * scale) for x, r in profile], (0, 0, 0), X, segments, mat)


def rim_holes(kind, scale):
    """The outlines of all holes, round the hub."""
    count, outline = HOLES[kind]
    distance = 0.205 * scale
    holes = []
    for i in range(count):
        angle = 2 * math.pi * (i + 0.5) / count - math.pi / 2
        cos, sin = math.cos(angle), math.sin(angle)
        holes.append(np.array([(cos * x - sin * (y + distance), sin * x + cos * (y + distance)) for x, y in outline(scale)]))
    return holes


def hub_cap(mesh, near, front, x_hub, scale):
    """A cap on the front wheels, the end of the axle on driven ones."""
    if front:
        profile = (
            [(-0.01, 0.088), (0.025, 0.08), (0.05, 0.065), (0.06, 0.04), (0.062, 0)] if near else [(-0.01, 0.088), (0.04, 0.07), (0.06, 0)]
        )
    elif near:
        profile = [(-0.01, 0.088), (0.03, 0.086), (0.035, 0.07), (0.12, 0.066), (0.14, 0.05), (0.142, 0)]
    else:
        profile = [(-0.01, 0.088), (0.12, 0.07), (0.14, 0)]
    lathe(mesh, [(x_hub + x, r * scale) for x, r in profile], (0, 0, 0), X, 12 if near else 7, "Chrome")


def nut(mesh, disc, distance, angle):
    """A wheel nut: a pyramid without its tip."""
    centre = disc.at(distance * math.cos(angle), distance * math.sin(angle))
    foot = [centre + V3(0, math.cos(t), math.sin(t)) * 0.0145 for t in np.arange(4) * math.pi * 0.5]
    top = [centre + (corner - centre) * 0.72 + V3(0.032, 0, 0) for corner in foot]
    mesh.piece(foot + top, [[j, (j + 1) % 4, 4 + (j + 1) % 4, 4 + j] for j in range(4)] + [[4, 5, 6, 7]], "Chrome")
