"""The prop kit. Blender axes (x along the road, y left, z up), metres. Every prop is a function on a Geo, placed with `with geo.at(x, y, z, yaw):`.
Faces carry a texture strip (trim sheet), a sign rectangle or a cut-out rectangle, and a tint; bake.py turns tint x light into vertex colours."""
import json, math, os, random
from contextlib import contextmanager
from mathutils import Vector, Matrix, noise as MN

TEXTURES = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "tracks", "textures")
STRIP = {k: (a / 1024, b / 1024) for k, (a, b) in json.load(open(os.path.join(TEXTURES, "trim.json"))).items()}


def sheet(file, height):
    """Where the pictures of a sheet lie, in shares of its 1024 pixels of width and of its height."""
    regions = json.load(open(os.path.join(TEXTURES, file)))
    return {name: (x0 / 1024, y0 / height, x1 / 1024, y1 / height) for name, (x0, y0, x1, y1) in regions.items()}


SIGN = sheet("signs.json", 2048)
CUTOUT = sheet("cutout.json", 3584)
INSET = 1.5 / 1024
X0, X1 = -40, 60  # where a cell begins and ends along the road
WHITE = (0.86, 0.86, 0.84)
DARK = (0.10, 0.105, 0.115)
STEEL = (0.50, 0.52, 0.55)
GALVANISED = (0.62, 0.64, 0.66)
RED = (0.60, 0.07, 0.045)
TEAL = (0.05, 0.27, 0.30)
YELLOW = (0.82, 0.50, 0.05)
BLUE = (0.05, 0.16, 0.38)
SAND = (0.62, 0.46, 0.32)
ORANGE = (0.78, 0.27, 0.04)
GREEN = (0.07, 0.28, 0.14)
BROWN = (0.30, 0.17, 0.10)


def upright_corners(x, y, z):
    """Corners of an upright quad, the lower edge first; x and y are places or ranges."""
    x0, x1 = x if isinstance(x, tuple) else (x, x)
    y0, y1 = y if isinstance(y, tuple) else (y, y)
    foot, top = z
    return (x0, y0, foot), (x1, y1, foot), (x1, y1, top), (x0, y0, top)


def turned_round(corners):
    """The same quad seen from behind; its lower edge stays the first one."""
    a, b, c, d = corners
    return [b, a, d, c]


class Geo:
    """The faces, lamps, glows and named points of one cell, added under a stack of transforms."""

    def __init__(self, night=True):
        self.polygons = []
        self.transforms = [Matrix.Identity(4)]
        self.lamps = []
        self.glows = []
        self.puffs = []
        self.points = {}
        self.tag = ""
        self.turns = {}
        self.night = night
        self.signal = False

    @contextmanager
    def at(self, x=0, y=0, z=0, yaw=0, scale=1):
        """What is built inside is moved, turned by yaw degrees and scaled."""
        self.transforms.append(
            self.transforms[-1] @ Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(yaw), 4, "Z") @ Matrix.Scale(scale, 4)
        )
        yield self
        self.transforms.pop()

    @contextmanager
    def near(self):
        """What is built inside is small, and dropped beyond about 150 m."""
        outer = self.tag
        self.tag = outer + "_near"
        yield self
        self.tag = outer

    @contextmanager
    def keep(self):
        """What is built inside is drawn at any distance, however small its faces."""
        outer = self.tag
        self.tag = outer + "_keep"
        yield self
        self.tag = outer

    @contextmanager
    def turning(self, hub, axis, rate):
        """What is built inside is a mesh of its own that the game turns round the axis through the hub, in turns a minute."""
        transform = self.transforms[-1]
        outer = self.tag
        name = "@%d" % len(self.turns)
        self.turns[name] = (tuple(transform @ Vector(hub)), tuple((transform.to_3x3() @ Vector(axis)).normalized()), rate)
        self.tag = outer + name
        yield self
        self.tag = outer

    def face(self, corners, uv, mat="trim", tint=WHITE, N=None, emis=0, cast=1.0, kind=0):
        """One polygon. emis: its own light; cast: how much shadow it throws; kind: 0 solid, 1 card, 2 truss."""
        transform = self.transforms[-1]
        rotation = transform.to_3x3()
        corners = [transform @ Vector(corner) for corner in corners]
        if not self.night and not self.signal and emis > 0.3:
            emis = min(emis, 0.9)  # lamps are off by day
        if N is None:
            n = (corners[1] - corners[0]).cross(corners[2] - corners[0])
            if n.length < 1e-9 and len(corners) > 3:
                n = (corners[2] - corners[0]).cross(corners[3] - corners[0])
            n = n.normalized()
            N = [n] * len(corners)
        else:
            N = [(rotation @ Vector(n)).normalized() for n in N]
        self.polygons.append((corners, uv, mat + self.tag, tint, N, emis, cast, kind))

    def bake_only(self, first, is_chosen=lambda normal: True):
        """Of the faces since the first one, those whose normal is chosen still throw shadows, but are not drawn."""
        for i, (corners, uv, mat, tint, normals, *rest) in enumerate(self.polygons[first:], first):
            if is_chosen(normals[0]):
                self.polygons[i] = (corners, uv, "bakeonly", tint, normals, *rest)

    # ---- flat pieces
    def quad(self, a, b, c, d, strip="plain", tint=WHITE, u_length=None, u0=0.0, v=(0, 1), **options):
        """a-b is the lower edge; the strip lies upright on it, u in metres / 8"""
        a, b, c, d = map(Vector, (a, b, c, d))
        y0, y1 = STRIP[strip]
        height = y1 - y0 - 2 * INSET
        length = ((b - a).length if u_length is None else u_length) / 8
        low = y1 - INSET - height * v[0]
        high = y1 - INSET - height * v[1]
        self.face([a, b, c, d], [(u0, low), (u0 + length, low), (u0 + length, high), (u0, high)], "trim", tint, **options)

    def upright(self, x, y, z, strip="plain", tint=WHITE, **options):
        """A quad that stands upright; x and y are places or ranges, z is the range from foot to top. It faces right of its way from start to end."""
        self.quad(*upright_corners(x, y, z), strip, tint, **options)

    def level(self, x, y, z, strip="plain", tint=WHITE, **options):
        """A level quad over the ranges x and y. It faces up if both run the same way."""
        (x0, x1), (y0, y1) = x, y
        self.quad((x0, y0, z), (x1, y0, z), (x1, y1, z), (x0, y1, z), strip, tint, **options)

    def picture(self, region, x, y, z, mat, tint=(1, 1, 1), **options):
        """A region of a sheet on an upright quad."""
        self.rect(region, *upright_corners(x, y, z), mat, tint, **options)

    def rect(self, region, a, b, c, d, mat, tint=(1, 1, 1), **options):
        """A quad that shows a region of a sheet; a-b is its lower edge."""
        self.face(
            [a, b, c, d],
            [
                (region[0] + INSET, region[3] - INSET),
                (region[2] - INSET, region[3] - INSET),
                (region[2] - INSET, region[1] + INSET),
                (region[0] + INSET, region[1] + INSET),
            ],
            mat,
            tint,
            **options,
        )

    def sign(self, name, width, height, z=0, back=True, tint=(0.92, 0.92, 0.92), emis=0, thickness=0.04, **options):
        """upright board facing -x, foot at z"""
        self.picture(SIGN[name], 0, (width / 2, -width / 2), (z, z + height), "signs", tint, emis=emis, **options)
        if back:
            self.upright(thickness, (-width / 2, width / 2), (z, z + height), "steel", STEEL, cast=0)

    def box(
        self,
        x,
        y,
        z,
        size_x,
        size_y,
        size_z,
        strip="plain",
        tint=WHITE,
        bevel=0.0,
        top=None,
        bottom=False,
        sides="xXyY",
        emis=0,
        fit=True,
        top_tint=None,
        cast=1.0,
    ):
        """A box with the middle of its foot at x, y, z; `sides` names the walls to build, x for -x and X for +x."""
        x0, x1, y0, y1, z0, z1 = x - size_x / 2, x + size_x / 2, y - size_y / 2, y + size_y / 2, z, z + size_z
        edge = min(bevel, size_x / 3, size_y / 3, size_z / 2)
        options = dict(emis=emis, cast=cast)
        top = top or strip
        lid_tint = top_tint or tint
        side = lambda a, b, c, d, strip_name=strip, t=tint: self.quad(a, b, c, d, strip_name, t, **options)
        if "x" in sides:
            side((x0, y1 - edge, z0), (x0, y0 + edge, z0), (x0, y0 + edge, z1 - edge), (x0, y1 - edge, z1 - edge))
        if "X" in sides:
            side((x1, y0 + edge, z0), (x1, y1 - edge, z0), (x1, y1 - edge, z1 - edge), (x1, y0 + edge, z1 - edge))
        if "y" in sides:
            side((x0 + edge, y0, z0), (x1 - edge, y0, z0), (x1 - edge, y0, z1 - edge), (x0 + edge, y0, z1 - edge))
        if "Y" in sides:
            side((x1 - edge, y1, z0), (x0 + edge, y1, z0), (x0 + edge, y1, z1 - edge), (x1 - edge, y1, z1 - edge))
        if top != "none":
            side(
                (x0 + edge, y0 + edge, z1),
                (x1 - edge, y0 + edge, z1),
                (x1 - edge, y1 - edge, z1),
                (x0 + edge, y1 - edge, z1),
                top,
                lid_tint,
            )
        if bottom:
            side((x0, y1, z0), (x1, y1, z0), (x1, y0, z0), (x0, y0, z0))
        if edge > 0:
            edge_tint = tuple(min(1, part * 1.12 + 0.02) for part in tint)
            for (ax, ay), (bx, by) in (
                ((x0, y0 + edge), (x0 + edge, y0)),
                ((x1 - edge, y0), (x1, y0 + edge)),
                ((x1, y1 - edge), (x1 - edge, y1)),
                ((x0 + edge, y1), (x0, y1 - edge)),
            ):
                self.upright((ax, bx), (ay, by), (z0, z1 - edge), "plain", edge_tint, **options)
                mx = (x0 + edge) if max(ax, bx) <= x0 + edge + 1e-6 else x1 - edge
                my = (y0 + edge) if max(ay, by) <= y0 + edge + 1e-6 else y1 - edge
                self.face(
                    [(ax, ay, z1 - edge), (bx, by, z1 - edge), (mx, my, z1)],
                    [(0, STRIP["plain"][0] + 0.01)] * 3,
                    "trim",
                    edge_tint,
                    **options,
                )
            for corner_a, corner_b, corner_c, corner_d in (
                ((x0, y1 - edge, z1 - edge), (x0, y0 + edge, z1 - edge), (x0 + edge, y0 + edge, z1), (x0 + edge, y1 - edge, z1)),
                ((x1, y0 + edge, z1 - edge), (x1, y1 - edge, z1 - edge), (x1 - edge, y1 - edge, z1), (x1 - edge, y0 + edge, z1)),
                ((x0 + edge, y0, z1 - edge), (x1 - edge, y0, z1 - edge), (x1 - edge, y0 + edge, z1), (x0 + edge, y0 + edge, z1)),
                ((x1 - edge, y1, z1 - edge), (x0 + edge, y1, z1 - edge), (x0 + edge, y1 - edge, z1), (x1 - edge, y1 - edge, z1)),
            ):
                self.quad(corner_a, corner_b, corner_c, corner_d, "plain", edge_tint, **options)

    def cylinder(
        self, start, end, start_radius, end_radius=None, segments=8, strip="plain", tint=STEEL, cap=True, emis=0, cast=1.0, foot=False
    ):
        """A cylinder or cone; cap closes its end, and foot its start."""
        start, end = Vector(start), Vector(end)
        end_radius = start_radius if end_radius is None else end_radius
        axis = (end - start).normalized()
        right = Vector((1, 0, 0)) if abs(axis.x) < 0.8 else Vector((0, 1, 0))
        right = (right - axis * right.dot(axis)).normalized()
        up = axis.cross(right)
        y0, y1 = STRIP[strip]
        girth = 2 * math.pi * max(start_radius, end_radius) / 8
        spokes = [right * math.cos(2 * math.pi * i / segments) + up * math.sin(2 * math.pi * i / segments) for i in range(segments + 1)]
        for i in range(segments):
            self.face(
                [
                    start + spokes[i] * start_radius,
                    start + spokes[i + 1] * start_radius,
                    end + spokes[i + 1] * end_radius,
                    end + spokes[i] * end_radius,
                ],
                [
                    (girth * i / segments, y1 - INSET),
                    (girth * (i + 1) / segments, y1 - INSET),
                    (girth * (i + 1) / segments, y0 + INSET),
                    (girth * i / segments, y0 + INSET),
                ],
                "trim",
                tint,
                [spokes[i], spokes[i + 1], spokes[i + 1], spokes[i]],
                emis,
                cast,
            )
        for middle, radius, is_closed, rim in ((end, end_radius, cap, spokes), (start, start_radius, foot, spokes[::-1])):
            if is_closed and radius > 0.01:
                for i in range(1, segments - 1):
                    corners = [middle + rim[k] * radius for k in (0, i, i + 1)]
                    self.face(corners, [(0, STRIP["plain"][0] + 0.01)] * 3, "trim", tint, None, emis, cast)

    def extrude(self, profile, x0, x1, step=5.0, strip="concrete", tint=WHITE, tints=None, cast=1.0):
        """profile [(y, z)...] run along x; the strip covers the whole profile"""
        n = max(1, round((x1 - x0) / step))
        y0, y1 = STRIP[strip]
        lengths = [0]
        for (a, b), (c, d) in zip(profile, profile[1:]):
            lengths.append(lengths[-1] + math.hypot(c - a, d - b))
        v_at = [y1 - INSET - (y1 - y0 - 2 * INSET) * length / lengths[-1] for length in lengths]
        for i in range(n):
            start, end = x0 + (x1 - x0) * i / n, x0 + (x1 - x0) * (i + 1) / n
            for j in range(len(profile) - 1):
                lower, upper = profile[j], profile[j + 1]
                self.face(
                    [(start, *lower), (end, *lower), (end, *upper), (start, *upper)],
                    [(start / 8, v_at[j]), (end / 8, v_at[j]), (end / 8, v_at[j + 1]), (start / 8, v_at[j + 1])],
                    "trim",
                    tints[j] if tints else tint,
                    cast=cast,
                )

    def truss(self, start, end, width=0.5, up=(0, 0, 1), tint=(0.78, 0.79, 0.8), sides=4):
        """see-through box truss: one textured quad a side"""
        start, end = Vector(start), Vector(end)
        axis = (end - start).normalized()
        u = Vector(up)
        u = (u - axis * u.dot(axis)).normalized()
        v = axis.cross(u)
        half = width / 2
        region = CUTOUT["truss"]
        length = (end - start).length / 8 * (0.5 / width)
        for n1, n2 in ((u, v), (v, -u), (-u, -v), (-v, u))[:sides]:
            out = n1 * half
            self.face(
                [start + out - n2 * half, end + out - n2 * half, end + out + n2 * half, start + out + n2 * half],
                [(0, region[3] - INSET), (length, region[3] - INSET), (length, region[1] + INSET), (0, region[1] + INSET)],
                "cutout",
                tint,
                [n1] * 4,
                0,
                0.35,
                2,
            )

    def card(self, name, x, y, width, height, z=0, yaw=0, cross=False, tint=(1, 1, 1), flip=False, cast=0.8):
        """An upright cut-out picture; cross adds a second at right angles."""
        region = CUTOUT[name]
        region = (region[2], region[1], region[0], region[3]) if flip else region
        inset_u = INSET if not flip else -INSET
        for k in (0, 90) if cross else (0,):
            dx = math.cos(math.radians(yaw + k)) * width / 2
            dy = math.sin(math.radians(yaw + k)) * width / 2
            self.face(
                [(x - dx, y - dy, z), (x + dx, y + dy, z), (x + dx, y + dy, z + height), (x - dx, y - dy, z + height)],
                [
                    (region[0] + inset_u, region[3] - INSET),
                    (region[2] - inset_u, region[3] - INSET),
                    (region[2] - inset_u, region[1] + INSET),
                    (region[0] + inset_u, region[1] + INSET),
                ],
                "cutout",
                tint,
                [(0, 0, 1)] * 4,
                0,
                cast,
                1,
            )

    def flat(self, corners, tint, both=False, **options):
        """One plain convex polygon."""
        uv = [(0, STRIP["plain"][0] + 0.012)] * len(corners)
        self.face(corners, uv, "trim", tint, **options)
        if both:
            self.face(corners[::-1], uv, "trim", tint, cast=0, **{key: value for key, value in options.items() if key != "cast"})

    def loft(self, path, segments=8, strip="plain", tint=WHITE, tints=None, caps=True, cast=1.0):
        """rounded body through rings [(point, half width, half height)]; tints(i, k) colours single faces"""
        centres = [Vector(centre[0]) for centre in path]
        rings = []
        y0, y1 = STRIP[strip]
        travelled = 0
        for i, (centre, half_width, half_height) in enumerate(path):
            ahead = (centres[min(i + 1, len(centres) - 1)] - centres[max(i - 1, 0)]).normalized()
            right = ahead.cross(Vector((0, 0, 1)))
            right = right.normalized() if right.length > 0.05 else Vector((0, 1, 0))
            up = right.cross(ahead)
            rings.append(
                [
                    (
                        centres[i]
                        + right * half_width * math.cos(2 * math.pi * k / segments)
                        + up * half_height * math.sin(2 * math.pi * k / segments),
                        (
                            right * math.cos(2 * math.pi * k / segments) / max(half_width, 0.01)
                            + up * math.sin(2 * math.pi * k / segments) / max(half_height, 0.01)
                        ).normalized(),
                    )
                    for k in range(segments + 1)
                ]
            )
        for i in range(len(rings) - 1):
            length = (centres[i + 1] - centres[i]).length
            for k in range(segments):
                a, b, c, d = rings[i][k], rings[i][k + 1], rings[i + 1][k + 1], rings[i + 1][k]
                self.face(
                    [a[0], d[0], c[0], b[0]],
                    [
                        (travelled / 8, y1 - INSET - (y1 - y0 - 2 * INSET) * k / segments),
                        ((travelled + length) / 8, y1 - INSET - (y1 - y0 - 2 * INSET) * k / segments),
                        ((travelled + length) / 8, y1 - INSET - (y1 - y0 - 2 * INSET) * (k + 1) / segments),
                        (travelled / 8, y1 - INSET - (y1 - y0 - 2 * INSET) * (k + 1) / segments),
                    ],
                    "trim",
                    tints(i, k) if tints else tint,
                    [a[1], d[1], c[1], b[1]],
                    0,
                    cast,
                )
            travelled += length
        if caps:
            self.flat([rings[0][k][0] for k in range(segments)], tint, cast=0)
            self.flat([rings[-1][k][0] for k in range(segments)][::-1], tint, cast=0)

    def wheel(self, x, y, radius, width, rim=(0.6, 0.6, 0.58), segments=12, out=1):
        """wheel with its axle along y; out = side of the rim"""
        self.cylinder(
            (x, y - width / 2, radius),
            (x, y + width / 2, radius),
            radius,
            segments=segments,
            strip="rubber",
            tint=(0.6, 0.6, 0.6),
            cap=False,
        )
        ring = lambda ring_radius, ring_y: [
            (x + ring_radius * math.cos(2 * math.pi * i / segments), ring_y, radius + ring_radius * math.sin(2 * math.pi * i / segments))
            for i in range(segments)
        ]
        for side in (-1, 1):
            points = ring(radius, y + side * width / 2)
            self.flat(points if side < 0 else points[::-1], (0.045, 0.045, 0.05), cast=0)
            points = ring(radius * 0.52, y + side * (width / 2 + 0.02))
            if side == out:
                self.flat(points if side < 0 else points[::-1], rim, cast=0)

    def strip_card(
        self,
        name,
        start,
        end,
        height,
        u0=0.0,
        tint=(1, 1, 1),
        segment_length=4.0,
        height_share=1.0,
        cast=0.7,
        kind=1,
        repeat_length=8.0,
        emis=0,
    ):
        """cut-out strip (crowd, fence, pennants) stood on the line a-b"""
        start, end = Vector(start), Vector(end)
        n = max(1, round((end - start).length / segment_length))
        region = CUTOUT[name]
        repeats = (end - start).length / repeat_length
        for i in range(n):
            left, right = start.lerp(end, i / n), start.lerp(end, (i + 1) / n)
            u_left, u_right = u0 + repeats * i / n, u0 + repeats * (i + 1) / n
            low = region[3] - INSET - (region[3] - region[1]) * (1 - height_share)
            self.face(
                [left, right, right + Vector((0, 0, height)), left + Vector((0, 0, height))],
                [(u_left, low), (u_right, low), (u_right, region[1] + INSET), (u_left, region[1] + INSET)],
                "cutout",
                tint,
                [(0, 0, 1)] * 4,
                emis,
                cast,
                kind,
            )

    def glow(self, x, y, z, size, colour, kind=0):
        """A halo round a lamp; by day only signals have one."""
        if not self.night and not self.signal:
            return
        place = self.transforms[-1] @ Vector((x, y, z))
        self.glows.append((tuple(place), size * self.transforms[-1].to_scale().x, tuple(colour), kind))

    def beam(self, x, y, z, direction, length, colour, width=2.2, swing=0.35):
        """light beam in the air from a lamp; the shader swings it"""
        if not self.night:
            return
        transform = self.transforms[-1]
        reach = (transform.to_3x3() @ Vector(direction)).normalized() * length
        self.glows.append((tuple(transform @ Vector((x, y, z))), width, tuple(colour), 2, (*reach, swing)))

    def burst(self, x, y, z, radius, colour, sparks=46, phase=0.0, seed=1, size=0.34):
        """Firework: sparks that the shader throws out again and again."""
        if not self.night:
            return
        dice = random.Random(seed)
        centre = self.transforms[-1] @ Vector((x, y, z))
        for i in range(sparks):
            up = dice.uniform(-1, 1)
            angle = dice.uniform(0, 6.283)
            flat = math.sqrt(1 - up * up)
            distance = radius * dice.uniform(0.86, 1.04)
            self.glows.append(
                (
                    tuple(centre),
                    size,
                    tuple(v * dice.uniform(0.7, 1.2) for v in colour),
                    3,
                    (distance * flat * math.cos(angle), distance * flat * math.sin(angle), distance * up, phase),
                )
            )

    def puff(self, x, y, z, width, height, colour, alpha, drift=0.0, kind=0):
        """soft card of mist, smoke or dust, foot at z; colour is light like everywhere; kind 1 = falling paper"""
        self.puffs.append((tuple(self.transforms[-1] @ Vector((x, y, z))), width, height, tuple(colour), alpha, drift, kind))

    def lamp(self, x, y, z, power, colour=(1, 0.82, 0.58), direction=(0, 0, -1), cone=0.25, reach=45.0):
        """A light for the baker, at night only."""
        if not self.night:
            return
        transform = self.transforms[-1]
        self.lamps.append(
            (
                tuple(transform @ Vector((x, y, z))),
                power,
                tuple(colour),
                tuple((transform.to_3x3() @ Vector(direction)).normalized()),
                cone,
                reach,
            )
        )

    def put(self, prop, x, y, yaw=0, *args, z=0, **options):
        """Builds a prop at x, y, turned by yaw degrees."""
        with self.at(x, y, z, yaw):
            prop(self, *args, **options)

    def point(self, name, x, y, z):
        """A named place that the game can look up."""
        self.points[name] = tuple(self.transforms[-1] @ Vector((x, y, z)))


def people(geo, x, y, count, yaw=0, dice=random, z=0, brightness=1.0, party=False):
    """People standing in a row."""
    row = math.radians(yaw)
    for i in range(count):
        figure = dice.randrange(16)
        _, top, _, foot = CUTOUT["crowd%d" % (2 if party else dice.randrange(2))]
        middle_x = x + i * 0.62 * math.cos(row) + dice.uniform(-0.1, 0.1)
        middle_y = y + i * 0.62 * math.sin(row) + dice.uniform(-0.25, 0.25)
        facing = math.radians(yaw + dice.uniform(-48, 48))
        half_x, half_y = 0.3 * math.cos(facing), 0.3 * math.sin(facing)
        corners = upright_corners((middle_x - half_x, middle_x + half_x), (middle_y - half_y, middle_y + half_y), (z, z + 1.92))
        left, right = figure / 16, (figure + 1) / 16
        uv = [(left, foot - INSET), (right, foot - INSET), (right, top + INSET), (left, top + INSET)]
        geo.face(corners, uv, "cutout", (brightness, brightness, brightness), [(0, 0, 1)] * 4, cast=0.8, kind=1)


def crowd_field(geo, side, x0, x1, y0, rows, rise, dice, step=1.15, kinds=(2, 2, 0, 1), gap=0.04, yard=None):
    """a standing crowd in rows, thousands of people for a few hundred triangles; rise(y) = ground"""
    for k in range(rows):
        y = y0 + k * step
        x = x0 + dice.uniform(0, 2)

        def row():
            nonlocal x
            while x < x1 - 2:
                width = min(dice.choice([9.0, 12.0, 15.0]), x1 - x)
                shade = dice.uniform(0.74, 1.05)
                if dice.random() > gap:
                    geo.strip_card(
                        "crowd%d" % dice.choice(kinds),
                        (x, side * y, rise(y)),
                        (x + width, side * (y + dice.uniform(-0.2, 0.2)), rise(y)),
                        1.95,
                        dice.randrange(16) / 16,
                        (shade, shade * dice.uniform(0.93, 1), shade * dice.uniform(0.9, 1)),
                        16.0,
                        cast=0.45,
                        repeat_length=7.0,
                    )
                x += width + dice.choice([0, 0, 0.4, 1.2])

        if k % 2:
            with geo.near():
                row()
        else:
            row()
    x = x0 + 2  # rows across, so that the crowd stays full when one looks along the road
    with geo.near():
        while x < x1 - 1:
            y1 = y0 + rows * step
            geo.strip_card(
                "crowd%d" % dice.choice(kinds),
                (x, side * (y0 - 0.2), rise(y0)),
                (x + dice.uniform(-0.6, 0.6), side * y1, rise(y1)),
                1.95,
                dice.randrange(16) / 16,
                (0.92, 0.9, 0.88),
                8.0,
                cast=0,
                repeat_length=7.0,
            )
            x += dice.uniform(3.4, 5.2)


def string_lights(geo, start, end, n=1, height=0.7, emis=2.2):
    """A sagging cable with coloured bulbs."""
    start, end = Vector(start), Vector(end)
    length = (end - start).length
    pieces = max(1, round(length / 8))
    region = CUTOUT["bulbs"]
    for i in range(pieces):
        left, right = start.lerp(end, i / pieces), start.lerp(end, (i + 1) / pieces)
        drop = Vector((0, 0, height))
        corners = [left - drop, right - drop, right, left]
        geo.face(
            corners,
            [(0, region[3] - INSET), (1, region[3] - INSET), (1, region[1] + INSET), (0, region[1] + INSET)],
            "cutout",
            (1, 1, 1),
            [(0, 0, 1)] * 4,
            emis if geo.night else 0,
            0,
            1,
        )
        middle = (left + right) / 2
        geo.glow(middle.x, middle.y, middle.z - 0.4, 2.4, (0.34, 0.25, 0.12))


def tufts(geo, name="weeds", height=0.30, tint=(0.9, 0.95, 0.85), dice=random, sides=(1, -1)):
    """grass that grows over the edge of the road"""
    for side in sides:
        geo.strip_card(
            name, (-40, side * 5.95, -0.02), (60, side * 5.95, -0.02), height, dice.random(), tint, 20.0, cast=0, height_share=0.9
        )


def checker_flag(geo, height=5.2):
    """A chequered flag on its pole."""
    geo.cylinder((0, 0, 0), (0, 0, height), 0.04, 0.02, 5, tint=GALVANISED, cap=False)
    geo.rect(
        SIGN["check"],
        (0, 0, height - 1.3),
        (1.7, 0.25, height - 1.38),
        (1.7, 0.25, height - 0.12),
        (0, 0, height),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0.5,
    )
    geo.rect(
        SIGN["check"],
        (1.7, 0.25, height - 1.38),
        (0, 0, height - 1.3),
        (0, 0, height),
        (1.7, 0.25, height - 0.12),
        "signs",
        (0.9, 0.9, 0.9),
        cast=0,
    )


def mile_gate(geo, index, night=False):
    """light truss arch with the part of a mile on it"""
    for side in (-1, 1):
        geo.box(0, side * 9, 0, 1.3, 1.3, 0.5, "hazard", (1, 1, 1), 0.05)
        geo.truss((0, side * 9, 0.4), (0, side * 9, 6.6), 0.55, (1, 0, 0))
    geo.truss((0, -9.3, 6.4), (0, 9.3, 6.4), 0.55)
    for x, yaw in ((-0.36, 0), (0.36, 180)):
        with geo.at(x, 0, 5.6, yaw):
            geo.sign("gate%d" % index, 6.8, 1.7, back=False, emis=1.0 if night else 0)
    for y in (-6, -4.4, 4.4, 6):
        geo.box(-0.4, y, 5.75, 0.26, 0.36, 0.22, "steel", DARK)
        geo.upright(-0.54, (y + 0.14, y - 0.14), (5.78, 5.94), "plain", (1, 0.95, 0.82), emis=3.5 if night else 1.2, cast=0)
        if night:
            geo.glow(-0.6, y, 5.86, 1.3, (0.7, 0.62, 0.46))


def start_paint(geo, finish=False):
    """The paint of the start line with its sensors, or the chequered finish line."""
    z = 0.013
    paint = lambda x0, x1, y0, y1, tint=WHITE: geo.level((x0, x1), (y0, y1), z, "concrete", tint, cast=0)
    if finish:
        for i in range(4):
            for j in range(17):
                if (i + j) % 2 == 0:
                    paint(-1 + i * 0.5, -0.5 + i * 0.5, -4.25 + j * 0.5, -3.75 + j * 0.5, (0.95, 0.95, 0.93))
                else:
                    paint(-1 + i * 0.5, -0.5 + i * 0.5, -4.25 + j * 0.5, -3.75 + j * 0.5, (0.05, 0.05, 0.055))
    else:
        for side in (-1, 1):
            paint(-0.15, 0.15, side * 2 - 1.95, side * 2 + 1.95, (1, 1, 0.97))
            paint(-1.35, -1.23, side * 2 - 1.7, side * 2 + 1.7, YELLOW)
            paint(-9.1, -8.95, side * 2 - 1.7, side * 2 + 1.7, (0.9, 0.9, 0.9))
            for x in (-1.29, 0):
                geo.box(x, side * 4.62, 0, 0.20, 0.30, 0.17, "steel", DARK, 0.03)
                geo.box(x, side * 4.62, 0.17, 0.10, 0.12, 0.07, "plain", RED)
                geo.box(x, side * 0.16, 0, 0.16, 0.16, 0.15, "steel", DARK, 0.02)


# ================================================================= props
def barrier(geo, side, x0=-40, x1=60, banners=(), step=5.0, pad=True, tint=(0.74, 0.71, 0.66), stripe=True):
    """bevelled concrete safety wall at y = side*7.3, sponsor boards on the road face"""
    y = 7.3 * side
    profile = [
        (y, 0),
        (y, 0.08),
        (y + side * 0.16, 0.30),
        (y + side * 0.23, 0.92),
        (y + side * 0.27, 0.97),
        (y + side * 0.40, 0.97),
        (y + side * 0.44, 0.92),
        (y + side * 0.50, 0),
    ]
    if side < 0:
        profile = profile[::-1]
    geo.extrude(profile, x0, x1, step if geo.night else 2 * step, "concrete", tint)
    if pad:  # so that shadows run on across the joint
        first = len(geo.polygons)
        for a, b in ((x0 - 14, x0), (x1, x1 + 14)):
            geo.box((a + b) / 2, y + side * 0.25, 0, b - a, 0.42, 0.95, cast=1.0)
        geo.bake_only(first)
    for i, (x, name) in enumerate(banners):
        y_banner = y + side * 0.145
        region = SIGN[name]
        a, b = (x - 1.95, y_banner, 0.27), (x + 1.95, y_banner, 0.27)
        c, d = (x + 1.95, y_banner + side * 0.05, 0.90), (x - 1.95, y_banner + side * 0.05, 0.90)
        if side < 0:
            a, b, c, d = b, a, d, c
        geo.rect(region, a, b, c, d, "signs", (0.92, 0.92, 0.92), cast=0)


def banners(places, first=0):
    """Sponsor banners for a barrier, one at each x."""
    return [(x, "banner%d" % ((i * 3 + first) % 8)) for i, x in enumerate(places)]


def fence(geo, side, x0, x1, y=8.3, z=0.9, height=2.0):
    """A wire fence along the road."""
    geo.strip_card("fence", (x0, side * y, z), (x1, side * y, z), height, segment_length=10.0, cast=0.25, kind=1, tint=(0.8, 0.82, 0.84))


def light_tree(geo, lit=()):
    """The start tree, whose lamps shine by day too."""
    geo.signal = True
    _tree(geo, lit)
    geo.signal = False


def _tree(geo, lit):
    """the start tree between the lanes; lamps face the drivers (-x). Point_Tree_<L|R>_<0..5> mark the bulbs"""
    geo.box(0, 0, 0, 1.15, 0.80, 0.26, "hazard", (1, 1, 1), 0.05, "steel", top_tint=DARK)
    geo.box(0, 0, 0.26, 0.34, 0.34, 0.50, "steel", DARK, 0.03)
    geo.box(0.0, 0, 0.76, 0.30, 0.66, 2.62, "steel", (0.055, 0.058, 0.066), 0.05)
    geo.box(0.02, 0, 3.38, 0.26, 1.0, 0.40, "steel", (0.055, 0.058, 0.066), 0.05)
    geo.picture(SIGN["check"], 0.162, (-0.47, 0.47), (3.42, 3.74), "signs", (0.9, 0.9, 0.9), cast=0)
    geo.upright(0.157, (-0.27, 0.27), (0.95, 3.2), "plain", (0.62, 0.06, 0.04), cast=0)
    region = SIGN["banner4"]
    angle, b, colour, d = (0.162, 0.20, 1.1), (0.162, 0.20, 3.05), (0.162, -0.20, 3.05), (0.162, -0.20, 1.1)
    geo.rect(region, angle, b, colour, d, "signs", (0.9, 0.9, 0.9), cast=0)
    geo.picture(SIGN["check"], -0.122, (0.47, -0.47), (3.42, 3.74), "signs", (0.9, 0.9, 0.9), cast=0)
    rows = [
        ("stage", 3.16, 0.07, (1, 0.92, 0.62)),
        ("amber", 2.78, 0.115, (1, 0.48, 0.03)),
        ("amber", 2.42, 0.115, (1, 0.48, 0.03)),
        ("amber", 2.06, 0.115, (1, 0.48, 0.03)),
        ("green", 1.66, 0.125, (0.06, 1, 0.26)),
        ("red", 1.25, 0.125, (1, 0.05, 0.03)),
    ]
    for i, (name, z, r, colour) in enumerate(rows):
        for side, letter in ((1, "L"), (-1, "R")):
            y = 0.175 * side
            shines = name in lit
            x = -0.155
            geo.cylinder((x + 0.01, y, z), (x - 0.03, y, z), r * 1.25, r * 1.25, 12, "plain", (0.12, 0.12, 0.13), cap=True)
            segments = 12
            geo.cylinder(
                (x - 0.02, y, z),
                (x - 0.075, y, z),
                r,
                r * 0.55,
                segments,
                "plain",
                tuple(min(1, v) for v in colour),
                cap=True,
                emis=(4.5 if shines else 0.10),
            )
            for k in range(5):  # hood over each lamp
                a0, a1 = math.radians(20 + 28 * k), math.radians(20 + 28 * (k + 1))
                hood_radius = r * 1.28
                front = [(x, y + hood_radius * math.cos(angle), z + hood_radius * math.sin(angle)) for angle in (a0, a1)]
                back = [(x - 0.17, y + hood_radius * math.cos(angle), z + hood_radius * math.sin(angle)) for angle in (a1, a0)]
                geo.face(front + back, [(0, STRIP["plain"][0] + 0.01)] * 4, "trim", (0.05, 0.05, 0.055), cast=0)
                geo.face((front + back)[::-1], [(0, STRIP["plain"][0] + 0.01)] * 4, "trim", (0.03, 0.03, 0.035), cast=0)
            geo.point(f"Tree_{letter}_{i}", x - 0.1, y, z)
            if shines:
                geo.glow(x - 0.16, y, z, r * 7.5, tuple(v * 0.55 for v in colour))
    for side in (1, -1):
        geo.cylinder((-0.05, side * 0.5, 0.05), (-0.05, side * 1.6, 0.05), 0.05, 0.05, 6, tint=DARK)


def gantry(geo, text, width=19.5, height=7.4, night=False, board=True):
    """truss gate over the road with a sign towards -x and one towards +x"""
    for side in (-1, 1):
        y = side * width / 2
        geo.box(0, y, 0, 1.7, 1.7, 0.55, "concrete", (0.72, 0.70, 0.66), 0.08)
        geo.truss((0, y, 0.5), (0, y, height + 1.2), 0.75, (1, 0, 0))
        geo.box(0, y, height + 1.15, 0.95, 0.95, 0.10, "steel", DARK, 0.03)
        for k in range(2):
            geo.upright(-0.40, (y + 0.36, y - 0.36), (1.2 + k * 2.1, 3.1 + k * 2.1), "plain", (RED, TEAL)[k], cast=0)
    geo.truss((0, -width / 2, height), (0, width / 2, height), 0.75)
    geo.truss((0, -width / 2, height + 1.05), (0, width / 2, height + 1.05), 0.5)
    with geo.at(-0.46, 0, height - 0.62):
        geo.sign(text, 11.2, 2.1, back=False, emis=1.1 if night else 0)
    with geo.at(0.46, 0, height - 0.62, 180):
        geo.sign(text, 11.2, 2.1, back=False, emis=1.1 if night else 0)
    for k, y_sign in enumerate((-7.5, 7.5)):
        with geo.at(-0.45, y_sign, height - 0.40):
            geo.sign("banner%d" % (2 + k), 3.4, 0.85, back=False, emis=0.8 if night else 0)
    for y_lamp in (-8, -5.4, -2.7, 2.7, 5.4, 8):
        geo.box(-0.55, y_lamp, height - 0.95, 0.34, 0.42, 0.26, "steel", DARK)
        geo.upright(
            -0.73,
            (y_lamp + 0.17, y_lamp - 0.17),
            (height - 0.92, height - 0.74),
            "plain",
            (1, 0.95, 0.82),
            emis=3.5 if night else 1.2,
            cast=0,
        )
        if night:
            geo.glow(-0.8, y_lamp, height - 0.85, 1.5, (0.75, 0.68, 0.52))
            geo.lamp(-0.8, y_lamp, height - 1.0, 42, (1, 0.90, 0.74), (-0.5, 0, -1), 0.3, 30)


def stand_rows(geo, length, rows, row_depth, row_height, dice):
    """steps with groups of visitors and a few gaps, and rows across, so that the stand stays full when one looks along it"""
    left, right = -length / 2, length / 2
    for k in range(rows):
        y, z = k * row_depth, 1.25 + k * row_height
        geo.level((left, right), (y, y + row_depth), z, "steel", (0.42, 0.45, 0.48), cast=1.0)
        geo.upright((left, right), y + row_depth, (z, z + row_height), "steel", (0.34, 0.37, 0.40), cast=1.0)
        x = left + dice.uniform(0.2, 0.8)
        while x < right - 1.2:
            width = min(dice.choice([4.0, 6.0, 8.0, 10.0]), right - x - 0.2)
            if width > 1:
                shade = dice.uniform(0.72, 1.0)
                picture = "crowd%d" % dice.randrange(2)
                start, end = (x, y + 0.42 + dice.uniform(-0.08, 0.08), z), (x + width, y + 0.42, z)
                first_person = dice.randrange(16) / 16
                tint = (shade, shade * dice.uniform(0.94, 1), shade * dice.uniform(0.9, 1))
                geo.strip_card(picture, start, end, 1.98, first_person, tint, 6.0, cast=0.5, repeat_length=9.0)
            x += width + dice.choice([0, 0, 0.5, 1.0, 1.5])
    top = (rows * row_depth - 0.2, 1.25 + rows * row_height - row_height * 0.7)
    x = left + 1.4
    with geo.near():
        while x < right - 1:
            picture = "crowd%d" % dice.randrange(2)
            end = (x + dice.uniform(-0.3, 0.3), *top)
            first_person = dice.randrange(16) / 16
            geo.strip_card(picture, (x, 0.25, 1.25), end, 1.95, first_person, (0.92, 0.9, 0.88), 9.0, cast=0, repeat_length=7.0)
            x += dice.uniform(2.6, 3.8)


def stand_roof(geo, length, depth, back_height, night):
    """posts, rafters, sheets and a coloured edge; lamps at night"""
    z = back_height + 2.9
    fields = int(length // 7)
    places = [-length / 2 + length * i / fields for i in range(fields + 1)]
    for x in places:
        geo.cylinder((x, depth, back_height), (x, depth, z), 0.10, segments=6, tint=GALVANISED, cap=False)
        geo.cylinder((x, depth, z - 0.05), (x, 0.2, z + 0.75), 0.08, segments=4, tint=GALVANISED, cap=False)
        geo.cylinder((x, depth - 0.1, back_height + 1.0), (x, depth * 0.45, z + 0.35), 0.05, segments=4, tint=GALVANISED, cap=False)
    for i, (left, right) in enumerate(zip(places, places[1:])):
        front, back = -0.6, depth + 0.4
        top = ((left, front, z + 1.0), (right, front, z + 1.0), (right, back, z + 0.10), (left, back, z + 0.10))
        below = ((right, front, z + 0.93), (left, front, z + 0.93), (left, back, z + 0.03), (right, back, z + 0.03))
        geo.quad(*top, "corrugated", (0.80, 0.80, 0.78), u0=left / 8)
        geo.quad(*below, "corrugated", (0.45, 0.47, 0.50), cast=0)
        geo.upright((left, right), -0.62, (z + 0.58, z + 1.02), "steel", (RED, WHITE, TEAL, YELLOW)[i % 4], cast=0)
        if night:
            middle = (left + right) / 2
            geo.box(middle, 0.6, z + 0.62, 1.6, 0.16, 0.09, "plain", (1, 0.95, 0.84), emis=3.2, cast=0)
            geo.glow(middle, 0.5, z + 0.6, 1.7, (0.5, 0.46, 0.36))
            geo.lamp(middle, 0.8, z + 0.5, 16, (1, 0.92, 0.78), (0, 0.3, -1), 0.0, 14)


def grandstand(geo, length=28.0, rows=8, roof=True, seed=0, night=False):
    """covered grandstand, its front edge on y=0, rising towards +y"""
    row_depth, row_height = 0.85, 0.46
    depth, height = rows * row_depth, 1.25 + rows * row_height
    left, right = -length / 2, length / 2
    geo.upright((left, right), 0, (0, 1.25), "steel", (0.16, 0.20, 0.25))
    for i in range(int(length // 4)):
        x = left + 2 + i * 4
        region = SIGN["banner%d" % ((i * 3 + seed) % 8)]
        geo.picture(region, (x - 1.95, x + 1.95), -0.03, (0.18, 1.12), "signs", (0.9, 0.9, 0.9), cast=0)
    geo.strip_card("railing", (left, -0.02, 1.25), (right, -0.02, 1.25), 0.95, cast=0.2, segment_length=14.0, repeat_length=4.0)
    stand_rows(geo, length, rows, row_depth, row_height, random.Random(seed))
    sheet_top, sheet_foot = STRIP["corrugated"]
    uv = [
        (0, sheet_foot - INSET),
        (depth / 8, sheet_foot - INSET),
        (depth / 8, sheet_top + INSET),
        (0, sheet_foot * 0.75 + sheet_top * 0.25),
    ]
    for x, order in ((left, -1), (right, 1)):
        side = [(x, 0, 0), (x, depth, 0), (x, depth, height), (x, 0, 1.25)]
        geo.face(side[::order], uv[::order], "trim", (0.52, 0.58, 0.64))
    geo.upright((right, left), depth, (0, height + 1.0), "corrugated", (0.52, 0.58, 0.64))
    if roof:
        stand_roof(geo, length, depth, height, night)


def feather_flag(geo, number=0, height=4.6):
    """A tall, narrow flag in the wind with a sponsor's banner, which reads upwards from both sides."""
    x0, y0, x1, y1 = SIGN["banner%d" % (number * 3 % 8)]
    foot, wind = 0.95, 52 + number * 37 % 23  # all blow one way, a little apart
    outline = [
        (0, 0.66),
        (0.16, 0.80),
        (0.36, 0.90),
        (0.56, 0.88),
        (0.74, 0.76),
        (0.88, 0.54),
        (0.96, 0.30),
        (1, 0.06),
    ]  # share of the height, width
    with geo.at(0, 0, 0, wind):
        geo.cylinder((0, 0, 0), (0, 0, height), 0.035, 0.015, 3, tint=GALVANISED, cap=False)

        def place(level, share):
            rise, width = outline[level]
            out = width * share
            wave = 0.13 * math.sin(3.4 * out + 5.2 * rise + number) * share
            return out + 0.02, wave, foot + (height - foot) * rise - 0.10 * share * (1 - rise)

        def print_at(level, share, is_back):
            rise, width = outline[level]
            across = width * share / 0.9
            return x0 + INSET + (x1 - x0 - 2 * INSET) * min(1, rise * 1.12), y0 + INSET + (y1 - y0 - 2 * INSET) * (
                1 - across if is_back else across
            )

        for level in range(len(outline) - 1):
            for inner, outer in ((0, 0.5), (0.5, 1)):
                field = [(level, inner), (level, outer), (level + 1, outer), (level + 1, inner)]
                for is_back in (False, True):
                    order = field[::-1] if is_back else field
                    uv = [print_at(*corner, is_back) for corner in order]
                    geo.face([place(*corner) for corner in order], uv, "signs", (0.9, 0.9, 0.9), cast=0 if is_back else 0.9)


def billboard(geo, name, width=11.0, height=5.5, z=3.2, night=False, back=None):
    """A sign on posts, lit from below at night."""
    for y in (-width * 0.32, width * 0.32):
        geo.box(0.35, y, 0, 0.34, 0.34, z + height * 0.92, "steel", (0.36, 0.30, 0.26), 0.04)
        geo.cylinder((0.5, y, z - 0.2 if back else z + height * 0.6), (2.6, y, 0), 0.09, segments=5, tint=(0.36, 0.30, 0.26), cap=False)
    geo.box(0.14, 0, z - 0.14, 0.22, width + 0.3, 0.16, "steel", (0.30, 0.32, 0.35))
    geo.box(0.14, 0, z + height, 0.22, width + 0.3, 0.14, "steel", (0.30, 0.32, 0.35))
    geo.sign(name, width, height, z, back=not back, thickness=0.2)
    if back:
        with geo.at(0.62, 0, 0, 180):
            geo.sign(back, width, height, z, back=False)
    geo.box(-0.75, 0, z - 0.5, 0.75, width, 0.06, "wood", (0.7, 0.7, 0.7))
    for y in (-width * 0.33, 0, width * 0.33):
        geo.cylinder((0, y, z - 0.2), (-1.3, y, z - 0.35), 0.03, segments=4, tint=DARK, cap=False)
        geo.box(-1.35, y, z - 0.42, 0.22, 0.5, 0.14, "steel", DARK)
        if night:
            geo.lamp(-1.35, y, z - 0.2, 30, (1, 0.93, 0.8), (0.55, 0, 1), 0.1, 12)
            geo.glow(-1.35, y, z - 0.25, 0.9, (0.5, 0.45, 0.35))


def distance_board(geo, name, night=False):
    """A small distance sign on two posts."""
    for y in (-0.5, 0.5):
        geo.cylinder((0.06, y, 0), (0.06, y, 2.9), 0.045, segments=6, tint=GALVANISED)
    geo.sign(name, 1.5, 1.5, 1.35, emis=0.45 if night else 0)
    geo.box(0.06, 0, 0, 0.5, 1.5, 0.12, "hazard", (1, 1, 1))


def pole_line(geo, places, y, height=10.5):
    """Utility poles along the road. The wires end at the last one, as the next cell may have none."""
    for x, next_x in zip(places, [*places[1:], places[-1]]):
        with geo.at(x, y):
            pole(geo, height, next_x - x)


def pole(geo, height=10.5, span=0):
    """utility pole with cross-arm; the wires run to the next pole `span` metres on"""
    geo.cylinder((0, 0, 0), (0, 0, height), 0.17, 0.11, 7, "wood", (0.42, 0.34, 0.28))
    geo.box(0, 0, height - 1.05, 0.13, 2.5, 0.14, "wood", (0.42, 0.34, 0.28))
    geo.box(0, 0, height - 1.9, 0.12, 1.7, 0.12, "wood", (0.42, 0.34, 0.28))
    for y in (-1.1, -0.4, 0.4, 1.1):
        geo.cylinder((0, y, height - 0.92), (0, y, height - 0.72), 0.05, 0.035, 5, tint=(0.40, 0.55, 0.58))
    geo.cylinder((0.28, 0.1, height - 3.1), (0.28, 0.1, height - 2.1), 0.23, segments=8, tint=(0.48, 0.50, 0.50))
    if span:
        for y in (-1.1, -0.4, 0.4, 1.1):
            n = 6
            wire = lambda t: (span * t, y, height - 0.72 - 1.5 * 4 * t * (1 - t))
            for i in range(n):
                start, end = Vector(wire(i / n)), Vector(wire((i + 1) / n))
                thickness = Vector((0, 0, 0.035))
                geo.face(
                    [start - thickness, end - thickness, end + thickness, start + thickness],
                    [(0, STRIP["rubber"][0] + 0.01)] * 4,
                    "trim",
                    (0.14, 0.14, 0.15),
                    cast=0,
                )


def tyres(geo, count=4, colour=None):
    """A stack of tyres, every other one painted."""
    for i in range(count):
        tint = (0.55, 0.55, 0.55) if i % 2 or not colour else colour
        strip = "rubber" if tint == (0.55, 0.55, 0.55) else "plain"
        geo.cylinder((0, 0, i * 0.30), (0, 0, i * 0.30 + 0.15), 0.46, 0.53, 7, strip, tint, cap=False)
        geo.cylinder((0, 0, i * 0.30 + 0.15), (0, 0, i * 0.30 + 0.30), 0.53, 0.46, 7, strip, tint, cap=i == count - 1)


def barrel(geo, colour=BLUE):
    geo.cylinder((0, 0, 0), (0, 0, 0.88), 0.29, segments=10, strip="steel", tint=colour)


def cone(geo):
    geo.box(0, 0, 0, 0.38, 0.38, 0.04, "rubber", (0.6, 0.6, 0.6))
    geo.cylinder((0, 0, 0.04), (0, 0, 0.38), 0.14, 0.08, 8, tint=ORANGE, cap=False)
    geo.cylinder((0, 0, 0.38), (0, 0, 0.52), 0.08, 0.05, 8, tint=WHITE, cap=False)
    geo.cylinder((0, 0, 0.52), (0, 0, 0.70), 0.05, 0.025, 8, tint=ORANGE)


def rock(geo, radius, seed, tint=(0.52, 0.30, 0.19)):
    """faceted boulder, 60 triangles"""
    import bmesh

    mesh = bmesh.new()
    bmesh.ops.create_icosphere(mesh, subdivisions=2, radius=1)
    offset = Vector((seed * 3.7, seed, 0))
    for vertex in mesh.verts:
        bulge = 1 + 0.42 * MN.noise(vertex.co * 1.2 + offset) + 0.18 * MN.noise(vertex.co * 2.9 + offset)
        vertex.co = Vector((vertex.co.x * 1.25, vertex.co.y, vertex.co.z * 0.8 - 0.12)) * bulge * radius
    mesh.normal_update()
    for face in mesh.faces:
        if max(vertex.co.z for vertex in face.verts) > 0:
            y0, y1 = STRIP["concrete"]
            geo.face(
                [vertex.co.copy() for vertex in face.verts],
                [
                    (vertex.co.x / 5 + vertex.co.y / 7, y0 + 0.02 + (y1 - y0 - 0.04) * min(1, max(0, 1 - vertex.co.z / radius / 1.1)))
                    for vertex in face.verts
                ],
                "trim",
                tint,
                [(vertex.normal * 0.55 + face.normal * 0.45) for vertex in face.verts],
            )
    mesh.free()


def canopy(geo, colour, width=3.6):
    """A square tent roof on four poles."""
    for x in (-width / 2, width / 2):
        for y in (-width / 2, width / 2):
            geo.cylinder((x, y, 0), (x, y, 2.3), 0.03, segments=4, tint=GALVANISED, cap=False)
    half = width / 2 + 0.08
    corners = [(-half, -half, 2.3), (half, -half, 2.3), (half, half, 2.3), (-half, half, 2.3)]
    tip = (0, 0, 3.4)
    for i in range(4):
        a, b = Vector(corners[i]), Vector(corners[(i + 1) % 4])
        halfway = lambda corner: corner.lerp(Vector(tip), 0.5) - Vector((0, 0, 0.10))
        uv = [(0, STRIP["plain"][0] + 0.012)] * 4
        geo.face([a, b, halfway(b), halfway(a)], uv, "trim", colour if i % 2 else WHITE)
        geo.face([halfway(a), halfway(b), Vector(tip)], uv[:3], "trim", colour if i % 2 else WHITE)
        geo.quad(a - Vector((0, 0, 0.32)), b - Vector((0, 0, 0.32)), b, a, "plain", colour if i % 2 else WHITE)


def trailer(geo, colour=WHITE, stripe_colour=RED, length=11.0):
    """race transporter trailer: bevelled box, skirt, wheels, awning"""
    geo.box(0, 0, 1.05, length, 2.5, 2.85, "steel", colour, 0.10, "plain", bottom=True)
    for y, facing in ((-1.262, 1), (1.262, -1)):
        lower_stripe = [(-length / 2 + 0.2, y, 1.35), (length / 2 - 0.2, y, 1.35), (length / 2 - 0.2, y, 1.75), (-length / 2 + 0.2, y, 2.2)]
        upper_stripe = [(-length / 2 + 0.2, y, 2.3), (length / 2 - 0.2, y, 1.85), (length / 2 - 0.2, y, 2.0), (-length / 2 + 0.2, y, 2.55)]
        for stripe, stripe_tint in ((lower_stripe, stripe_colour), (upper_stripe, DARK)):
            geo.face(stripe if facing > 0 else stripe[::-1], [(0, STRIP["plain"][0] + 0.012)] * 4, "trim", stripe_tint, cast=0)
        region = SIGN["banner5" if facing > 0 else "banner7"]
        geo.picture(region, (-2.2 * facing, 2.6 * facing), y * 1.004, (2.65, 3.65), "signs", (0.9, 0.9, 0.9), cast=0)
    for x in (length * 0.22, length * 0.32):
        for y in (-1.05, 1.05):
            geo.cylinder((x, y - 0.16, 0.5), (x, y + 0.16, 0.5), 0.5, segments=12, strip="rubber", tint=(0.6, 0.6, 0.6))
            geo.cylinder(
                (x, y + 0.16 * (1 if y > 0 else -1), 0.5), (x, y + 0.18 * (1 if y > 0 else -1), 0.5), 0.26, segments=8, tint=GALVANISED
            )
    geo.box(0, 0, 0.75, length * 0.9, 1.0, 0.3, "steel", DARK)
    geo.box(-length * 0.36, 0, 0, 0.16, 1.8, 1.0, "steel", DARK)


def camper(geo, colour=(0.78, 0.74, 0.66), stripe_colour=TEAL):
    """A camper van, its nose towards -x."""
    geo.box(0, 0, 0.55, 6.8, 2.3, 2.45, "steel", colour, 0.16, bottom=True)
    geo.box(-3.9, 0, 0.55, 1.4, 2.1, 1.5, "steel", colour, 0.18)
    for y, facing in ((-1.156, 1), (1.156, -1)):
        for x, window_width in ((-2.0, 1.2), (0.2, 1.6), (2.2, 1.0)):
            corners = [
                (x - window_width / 2, y, 1.75),
                (x + window_width / 2, y, 1.75),
                (x + window_width / 2, y, 2.45),
                (x - window_width / 2, y, 2.45),
            ]
            geo.quad(*(corners if facing > 0 else turned_round(corners)), "glass", (0.9, 0.9, 0.9), cast=0)
        corners = [(-3.2, y, 1.15), (3.2, y, 1.15), (3.2, y, 1.42), (-3.2, y, 1.42)]
        geo.quad(*(corners if facing > 0 else turned_round(corners)), "plain", stripe_colour, cast=0)
        for x in (-2.9, 2.0):
            geo.cylinder((x, y * 0.8, 0.42), (x, y * 1.0, 0.42), 0.42, segments=10, strip="rubber", tint=(0.6, 0.6, 0.6))
            geo.cylinder((x, y, 0.42), (x, y * 1.02, 0.42), 0.2, segments=8, tint=GALVANISED)
    geo.quad((-4.605, 0.9, 1.35), (-4.605, -0.9, 1.35), (-4.3, -0.9, 1.95), (-4.3, 0.9, 1.95), "glass", (0.9, 0.9, 0.9), cast=0)


def shed(geo, length=14.0, width=8.0, height=4.2, tint=(0.70, 0.56, 0.46), doors=True, roof=(0.62, 0.48, 0.40), night=False):
    """tin-roofed building, gable towards -x; long side faces y-"""
    ridge = height + width * 0.26
    for a, b in (((-length / 2, -width / 2), (length / 2, -width / 2)), ((length / 2, width / 2), (-length / 2, width / 2))):
        for i in range(3):
            left = Vector((*a, 0)).lerp(Vector((*b, 0)), i / 3)
            right = Vector((*a, 0)).lerp(Vector((*b, 0)), (i + 1) / 3)
            geo.quad(left, right, right + Vector((0, 0, height)), left + Vector((0, 0, height)), "corrugated", tint, u0=i * 0.6)
    for x, side in ((-length / 2, 1), (length / 2, -1)):
        y0, y1 = STRIP["corrugated"]
        shoulder = y0 + (y1 - y0) * 0.2
        corners = [
            (x, width / 2 * side, 0),
            (x, -width / 2 * side, 0),
            (x, -width / 2 * side, height),
            (x, 0, ridge),
            (x, width / 2 * side, height),
        ]
        geo.face(
            corners,
            [(0, y1 - INSET), (width / 8, y1 - INSET), (width / 8, shoulder), (width / 16, y0 + INSET), (0, shoulder)],
            "trim",
            tint,
        )
    for side in (1, -1):
        corners = [
            (-length / 2 - 0.4, -side * (width / 2 + 0.5), height - 0.16),
            (length / 2 + 0.4, -side * (width / 2 + 0.5), height - 0.16),
            (length / 2 + 0.4, 0, ridge + 0.08),
            (-length / 2 - 0.4, 0, ridge + 0.08),
        ]
        corners = corners if side > 0 else turned_round(corners)
        geo.quad(*corners, "corrugated", roof)
        a, b = corners[0], corners[1]
        geo.quad((a[0], a[1], a[2] - 0.16), (b[0], b[1], b[2] - 0.16), b, a, "wood", (0.8, 0.8, 0.8), cast=0)
    if doors:
        for x, door_width in ((-length * 0.28, 3.4), (length * 0.18, 3.4)):
            geo.upright((x - door_width / 2, x + door_width / 2), -width / 2 - 0.04, (0, 3.0), "slats", TEAL, cast=0)
        geo.upright((-1.3, 0.5), -width / 2 - 0.04, (1.3, 2.3), "glass", (1, 1, 1), cast=0, emis=1.4 if night else 0)


def water_tower(geo, height=13.0, tint=(0.66, 0.62, 0.56)):
    """A tank on four legs."""
    for i in range(4):
        angle = math.radians(45 + 90 * i)
        next_angle = math.radians(135 + 90 * i)
        place = lambda turned, z, radius: (math.cos(turned) * radius, math.sin(turned) * radius, z)
        geo.cylinder(place(angle, 0, 3.1), place(angle, height, 2.0), 0.14, segments=5, tint=BROWN, cap=False)
        geo.cylinder(place(angle, height * 0.1, 3.0), place(next_angle, height * 0.52, 2.6), 0.04, segments=3, tint=BROWN, cap=False)
        geo.cylinder(place(next_angle, height * 0.1, 3.0), place(angle, height * 0.52, 2.6), 0.04, segments=3, tint=BROWN, cap=False)
        geo.cylinder(place(angle, height * 0.52, 2.55), place(next_angle, height * 0.52, 2.55), 0.05, segments=3, tint=BROWN, cap=False)
    geo.cylinder((0, 0, height), (0, 0, height + 0.2), 3.2, segments=16, strip="wood", tint=BROWN)
    geo.cylinder((0, 0, height + 0.01), (0, 0, height), 3.2, segments=16, strip="wood", tint=BROWN)
    geo.cylinder((0, 0, height + 0.2), (0, 0, height + 4.4), 2.7, segments=16, strip="steel", tint=tint, cap=False)
    geo.cylinder((0, 0, height + 4.3), (0, 0, height + 5.7), 2.9, 0.2, 16, "corrugated", (0.60, 0.34, 0.24), cap=False)


def windpump(geo, height=10.0):
    """A wind pump whose wheel turns in the game."""
    for i in range(4):
        angle = math.radians(45 + 90 * i)
        geo.cylinder(
            (math.cos(angle) * 1.2, math.sin(angle) * 1.2, 0),
            (math.cos(angle) * 0.15, math.sin(angle) * 0.15, height),
            0.05,
            segments=4,
            tint=GALVANISED,
            cap=False,
        )
    for z in (2.5, 5.0, 7.2):
        half_width = 1.2 - 1.05 * z / height
        for i in range(4):
            geo.cylinder(
                (math.cos(math.radians(45 + 90 * i)) * half_width, math.sin(math.radians(45 + 90 * i)) * half_width, z),
                (math.cos(math.radians(135 + 90 * i)) * half_width, math.sin(math.radians(135 + 90 * i)) * half_width, z),
                0.03,
                segments=3,
                tint=GALVANISED,
                cap=False,
            )
    with geo.keep(), geo.turning((0, 0, height + 0.4), (1, 0, 0), 22):
        for i in range(14):
            a0, a1 = 2 * math.pi * i / 14, 2 * math.pi * (i + 0.62) / 14
            place = lambda angle, r, x: (-0.5 + x, math.cos(angle) * r, height + 0.4 + math.sin(angle) * r)
            geo.face(
                [place(a0, 0.45, 0), place(a0, 1.75, 0), place(a1, 1.75, 0.18), place(a1, 0.45, 0.06)],
                [(0, STRIP["plain"][0] + 0.012)] * 4,
                "trim",
                (0.72, 0.73, 0.72),
                cast=0.7,
            )
            geo.face(
                [place(a1, 0.45, 0.06), place(a1, 1.75, 0.18), place(a0, 1.75, 0), place(a0, 0.45, 0)],
                [(0, STRIP["plain"][0] + 0.012)] * 4,
                "trim",
                (0.55, 0.56, 0.56),
                cast=0,
            )
    geo.quad((0.6, 0, height + 0.1), (2.2, 0, height + 0.1), (2.2, 0, height + 0.9), (0.6, 0, height + 0.7), "plain", RED)
    geo.quad((2.2, 0, height + 0.1), (0.6, 0, height + 0.1), (0.6, 0, height + 0.7), (2.2, 0, height + 0.9), "plain", RED, cast=0)
    geo.cylinder((-0.4, 0, height + 0.4), (0.7, 0, height + 0.4), 0.06, segments=5, tint=GALVANISED)


def tower(geo, height=9.0, night=False, speakers=True):
    """truss tower with lamps and a speaker column, facing -y"""
    geo.box(0, 0, 0, 1.5, 1.5, 0.5, "concrete", (0.7, 0.7, 0.68), 0.06)
    geo.truss((0, 0, 0.4), (0, 0, height), 0.6, (1, 0, 0))
    if speakers:
        for k in range(4):
            geo.box(
                0, -0.62 - 0.05 * k * k * 0.3, height - 1.2 - k * 0.62, 0.95, 0.60, 0.56, "vents", (0.22, 0.22, 0.24), 0.04, bottom=True
            )
    geo.box(0, -0.2, height, 2.7, 0.16, 0.16, "steel", DARK)
    for x in (-1.1, -0.37, 0.37, 1.1):
        geo.box(x, -0.3, height + 0.14, 0.58, 0.26, 0.44, "steel", (0.2, 0.21, 0.22), 0.03, bottom=True)
        geo.upright(
            (x - 0.24, x + 0.24), -0.44, (height + 0.18, height + 0.54), "plain", (1, 0.96, 0.88), emis=4.0 if night else 0.9, cast=0
        )
        if night:
            geo.glow(x, -0.55, height + 0.36, 1.9, (0.62, 0.60, 0.54))
    if night:
        geo.lamp(0, -0.7, height + 0.2, 260, (1, 0.95, 0.86), (0, -0.75, -0.65), 0.35, 48)


# ---------------------------------------------------------------- port
CONTAINER_COLOURS = [
    (0.42, 0.05, 0.035),
    (0.04, 0.13, 0.30),
    (0.05, 0.24, 0.22),
    (0.55, 0.24, 0.04),
    (0.36, 0.37, 0.38),
    (0.10, 0.26, 0.10),
    (0.60, 0.52, 0.40),
    (0.20, 0.04, 0.08),
    (0.03, 0.20, 0.36),
]


def container(geo, length=12.2, colour=RED, detail=True, mark=None, faces="xXyYt"):
    """corrugated box with corner posts and door bars (doors at -x); only the faces named are built"""
    width, height = 2.44, 2.59
    for y, facing, face_name in ((-width / 2, 1, "y"), (width / 2, -1, "Y")):
        if face_name not in faces:
            continue
        corners = [(-length / 2, y, 0), (length / 2, y, 0), (length / 2, y, height), (-length / 2, y, height)]
        corners = corners if facing > 0 else turned_round(corners)
        geo.quad(*corners, "container", colour)
        if mark is not None:
            with geo.near():
                region = SIGN["mark%d" % mark]
                y_mark = y * 1.012
                mark_corners = [
                    (-length * 0.30, y_mark, 1.55),
                    (length * 0.10, y_mark, 1.55),
                    (length * 0.10, y_mark, 2.15),
                    (-length * 0.30, y_mark, 2.15),
                ]
                mark_corners = (
                    mark_corners
                    if facing > 0
                    else [
                        (length * 0.30, y_mark, 1.55),
                        (-length * 0.10, y_mark, 1.55),
                        (-length * 0.10, y_mark, 2.15),
                        (length * 0.30, y_mark, 2.15),
                    ]
                )
                geo.rect(region, *mark_corners, "signs", tuple(min(1, part * 1.25 + 0.02) for part in colour), cast=0)
        if detail:
            with geo.near():
                edge_tint = tuple(min(1, part * 1.3 + 0.02) for part in colour)
                for x in (-length / 2 + 0.09, length / 2 - 0.09):
                    geo.box(x, y, 0, 0.2, 0.06, height, "steel", edge_tint, sides="xXy" if facing > 0 else "xXY", top="none", cast=0)
    if "X" in faces:
        geo.upright(length / 2, (-width / 2, width / 2), (0, height), "container", colour)
    if "x" in faces:
        geo.upright(-length / 2, (width / 2, -width / 2), (0, height), "steel", colour)
        if detail:
            with geo.near():
                for y in (-0.85, -0.35, 0.35, 0.85):
                    geo.box(-length / 2 - 0.04, y, 0.1, 0.05, 0.06, height - 0.2, "plain", GALVANISED, sides="xyY", top="none", cast=0)
                geo.upright(-length / 2 - 0.012, (0.02, -0.02), (0.08, height - 0.08), "rubber", (0.3, 0.3, 0.3), cast=0)
    if "t" in faces:
        geo.level((-length / 2, length / 2), (-width / 2, width / 2), height, "corrugated", tuple(part * 0.9 + 0.03 for part in colour))


def stack(geo, count, rows, levels, seed, length=12.2, detail=True, gap=0.35):
    """Containers, count long, rows deep and levels high, ragged on top; hidden faces are left out."""
    dice = random.Random(seed)
    heights = [[max(1, levels - dice.choice([0, 0, 0, 1, 1, 2])) for j in range(rows)] for i in range(count)]
    at = lambda i, j: heights[i][j] if 0 <= i < count and 0 <= j < rows else 0
    for i in range(count):
        for j in range(rows):
            for k in range(heights[i][j]):
                visible = (
                    ("x" if at(i - 1, j) <= k else "")
                    + ("X" if at(i + 1, j) <= k else "")
                    + ("y" if at(i, j - 1) <= k else "")
                    + ("Y" if at(i, j + 1) <= k else "")
                    + ("t" if k == heights[i][j] - 1 else "")
                )
                colour = dice.choice(CONTAINER_COLOURS)
                mark = dice.choice([None, 0, 1, None])
                if visible:
                    with geo.at(
                        (i - (count - 1) / 2) * (length + gap) + dice.uniform(-0.05, 0.05), j * 2.62 + dice.uniform(-0.04, 0.04), k * 2.60
                    ):
                        container(geo, length, colour, detail and j == 0 and k < 3, mark if j == 0 else None, visible)


def lamp_mast(geo, height=13.0, colour=(1, 0.74, 0.44), arm=3.2, power=300.0, cone_card=True):
    """road lamp leaning over the track towards -y"""
    geo.box(0, 0, 0, 0.9, 0.9, 0.5, "concrete", (0.6, 0.6, 0.58), 0.06)
    geo.cylinder((0, 0, 0.4), (0, 0, height), 0.15, 0.08, 8, tint=(0.40, 0.42, 0.45))
    geo.cylinder((0, 0, height - 0.1), (0, -arm, height + 0.45), 0.07, 0.05, 6, tint=(0.40, 0.42, 0.45))
    geo.box(0, -arm - 0.3, height + 0.35, 0.36, 0.95, 0.14, "steel", (0.3, 0.31, 0.33))
    geo.quad(
        (-0.15, -arm - 0.7, height + 0.345),
        (-0.15, -arm + 0.1, height + 0.345),
        (0.15, -arm + 0.1, height + 0.345),
        (0.15, -arm - 0.7, height + 0.345),
        "plain",
        colour,
        emis=5.0,
        cast=0,
    )
    geo.lamp(0, -arm - 0.3, height + 0.2, power, colour, (0, -0.1, -1), 0.34, 46)
    geo.glow(0, -arm - 0.3, height + 0.22, 3.6, tuple(c * 0.85 for c in colour))
    if cone_card:
        geo.glow(0, -arm - 0.3, height + 0.2, height * 0.98, tuple(c * 0.11 for c in colour), 1)


def quay_crane(geo, s=1.0, colour=(0.05, 0.20, 0.40), night=True):
    """ship-to-shore crane, legs astride the road (gauge 24 m), boom along y"""
    height, half_gauge, half_base = 32.0, 12.5, 8.0
    for y in (-half_gauge, half_gauge):
        for x in (-half_base, half_base):
            geo.box(x, y, 1.5, 1.25, 1.35, height - 1.5, "steel", colour, top="none")
            geo.box(x, y, 0, 4.6, 1.1, 1.3, "hazard", (1, 1, 1), 0.1)
        geo.box(0, y, 10.5, 2 * half_base, 0.95, 1.35, "steel", colour, 0.08, bottom=True)
        geo.cylinder((-half_base, y, 11.5), (0, y, height - 2), 0.32, segments=6, tint=colour, cap=False)
        geo.cylinder((half_base, y, 11.5), (0, y, height - 2), 0.32, segments=6, tint=colour, cap=False)
        geo.box(0, y, height - 2, 2 * half_base + 1, 1.2, 1.5, "steel", colour, 0.1, bottom=True)
    for x in (-3.2, 3.2):
        geo.box(x, 8, height - 0.4, 1.15, 78, 1.9, "steel", colour, 0.1, bottom=True)
    for y in range(-28, 47, 9):
        geo.box(0, y, height + 0.3, 5.4, 0.5, 0.5, "steel", colour)
    for x in (-3.2, 3.2):
        geo.cylinder((x, half_gauge, height), (x * 0.5, half_gauge - 2, height + 17), 0.42, segments=6, tint=colour, cap=False)
        geo.cylinder((x, -half_gauge, height), (x * 0.5, half_gauge - 2, height + 17), 0.30, segments=6, tint=colour, cap=False)
        geo.cylinder((x * 0.5, half_gauge - 2, height + 17), (x, 43, height + 1), 0.12, segments=4, tint=colour, cap=False)
        geo.cylinder((x * 0.5, half_gauge - 2, height + 17), (x, 27, height + 1), 0.12, segments=4, tint=colour, cap=False)
        geo.cylinder((x * 0.5, half_gauge - 2, height + 17), (x, -28, height + 1), 0.12, segments=4, tint=colour, cap=False)
    geo.box(0, -19, height + 1.3, 6.4, 8, 4.2, "corrugated", (0.7, 0.7, 0.68), 0.15)
    geo.box(0, 20, height - 3.6, 2.2, 2.4, 2.3, "glass", (1, 1, 1), 0.05, emis=1.3 if night else 0, bottom=True)
    if night:
        for y in range(-26, 46, 8):
            geo.quad(
                (-2.6, y - 0.3, height - 0.45),
                (-2.6, y + 0.3, height - 0.45),
                (-1.9, y + 0.3, height - 0.45),
                (-1.9, y - 0.3, height - 0.45),
                "plain",
                (1, 0.95, 0.82),
                emis=4,
                cast=0,
            )
            geo.glow(-2.4, y, height - 0.7, 2.4, (0.62, 0.56, 0.42))
        for x, y, z in (
            (0, half_gauge - 2, height + 17.3),
            (0, 46.5, height + 2),
            (0, -30, height + 2),
            (-8, 12, height),
            (-8, -12, height),
        ):
            geo.box(x, y, z, 0.4, 0.4, 0.4, "plain", (1, 0.1, 0.05), emis=4, cast=0)
            geo.glow(x, y, z + 0.2, 3.2, (0.9, 0.06, 0.03))
        for x in (-half_base - 0.8, half_base + 0.8):
            for y in (-half_gauge, half_gauge):
                geo.glow(x, y, 9.6, 2.0, (0.8, 0.5, 0.2))
                geo.box(x, y, 9.5, 0.3, 0.5, 0.2, "plain", (1, 0.75, 0.4), emis=4, cast=0)


def ship(geo, length=96.0, colour=(0.34, 0.060, 0.045), night=True):
    """moored container ship: hull flank towards y-, deck load, lit bridge"""
    n = 16
    y0, y1 = STRIP["steel"]
    profile = [(0, -1.5), (0.0, 3.2), (0.0, 9.5), (-0.5, 11.0)]

    def bow(x):
        t = max(0, (x - length * 0.32) / (length * 0.18))
        return 9.0 * t * t

    for i in range(n):
        x0, x1 = -length / 2 + length * i / n, -length / 2 + length * (i + 1) / n
        for (y_lower, z_lower), (y_upper, z_upper), band_colour in zip(
            profile, profile[1:], ((0.09, 0.10, 0.11), colour, tuple(band_colour * 0.9 for band_colour in colour))
        ):
            flare = lambda x, z_lower: bow(x) * (1 - 0.45 * z_lower / 11)
            geo.face(
                [
                    (x0 + 0.8 * z_lower * (x0 > length * 0.3) * 0.4, y_lower + flare(x0, z_lower), z_lower),
                    (x1 + 0.8 * z_lower * (x1 > length * 0.3) * 0.4, y_lower + flare(x1, z_lower), z_lower),
                    (x1 + 0.8 * z_upper * (x1 > length * 0.3) * 0.4, y_upper + flare(x1, z_upper), z_upper),
                    (x0 + 0.8 * z_upper * (x0 > length * 0.3) * 0.4, y_upper + flare(x0, z_upper), z_upper),
                ],
                [(x0 / 8, y1 - INSET), (x1 / 8, y1 - INSET), (x1 / 8, y0 + INSET), (x0 / 8, y0 + INSET)],
                "trim",
                band_colour,
            )
    geo.level((-length / 2, length * 0.36), (0, 14), 11, "steel", (0.16, 0.10, 0.08))
    with geo.at(6, 1.4, 11.1):
        stack(geo, 4, 2, 4, 77, detail=False)
    with geo.at(-length * 0.40, 7.2, 11):  # accommodation block, bridge with wings, funnel
        for k in range(5):
            geo.box(0, 0, k * 2.8, 9, 13.4, 2.8, "steel", (0.78, 0.78, 0.74))
            window_light = 2.0 if night else 0
            for i in range(6):
                if (i * 7 + k * 3) % 5 == 0:
                    continue
                y = -5.6 + i * 2.0
                geo.upright(4.54, (y, y + 1.3), (k * 2.8 + 1.0, k * 2.8 + 1.95), "glass", (1, 0.84, 0.56), emis=window_light, cast=0)
                geo.upright(-4.54, (y + 1.3, y), (k * 2.8 + 1.0, k * 2.8 + 1.95), "glass", (1, 0.84, 0.56), emis=window_light, cast=0)
            for i in range(4):
                x = -3.8 + i * 2.1
                geo.upright((x, x + 1.2), -6.74, (k * 2.8 + 1.0, k * 2.8 + 1.95), "glass", (1, 0.84, 0.56), emis=window_light, cast=0)
            if night:
                geo.glow(5, -6.9, k * 2.8 + 2.5, 1.7, (0.6, 0.5, 0.32))
                geo.glow(-5, -6.9, k * 2.8 + 2.5, 1.7, (0.6, 0.5, 0.32))
        geo.box(0, 0, 14, 7, 21, 2.6, "steel", (0.82, 0.82, 0.78))
        geo.upright(3.54, (-10, 10), (14.9, 16.1), "glass", (0.8, 0.95, 1), emis=0.5 if night else 0, cast=0)
        geo.upright(-3.54, (10, -10), (14.9, 16.1), "glass", (0.8, 0.95, 1), emis=0.5 if night else 0, cast=0)
        geo.cylinder((1, 0, 16.6), (1, 0, 23), 0.3, 0.1, 6, tint=WHITE)
        geo.box(-2.4, 2, 16.6, 3.4, 4, 4.2, "steel", RED, 0.2)
        geo.box(-2.4, 2, 18.2, 3.45, 4.05, 0.9, "plain", WHITE, cast=0)
        if night:
            geo.glow(1, 0, 23, 3, (0.9, 0.07, 0.04))
            for x in (-6, 7):
                geo.lamp(x, -9, 17, 260, (1, 0.88, 0.66), (0, 0.25, -1), 0.0, 46)
                geo.glow(x, -8.6, 16.8, 3.0, (0.7, 0.62, 0.46))
    if night:
        for x in (-10, 14, 34):
            geo.lamp(x, -6, 15, 190, (1, 0.80, 0.52), (0, 0.6, -0.8), 0.0, 34)
            geo.box(x, -1.2, 11, 0.2, 0.2, 4.4, "steel", GALVANISED)
            geo.glow(x, -1.6, 15.3, 3.0, (0.8, 0.62, 0.38))


def warehouse(geo, length=44.0, width=16.0, height=8.5, night=True):
    """long hall with roll doors towards y-"""
    n = int(length // 5.5)
    for i in range(n):
        x0, x1 = -length / 2 + length * i / n, -length / 2 + length * (i + 1) / n
        middle = (x0 + x1) / 2
        geo.upright((x0, x1), -width / 2, (0, height * 0.62), "concrete", (0.62, 0.60, 0.56))
        geo.upright((x0, x1), -width / 2, (height * 0.62, height), "corrugated", (0.26, 0.40, 0.46))
        is_open = i % 3 == 1
        geo.upright(
            (middle - 1.9, middle + 1.9),
            -width / 2 - 0.05,
            (0, 4.1),
            "slats" if not is_open else "plain",
            (0.58, 0.30, 0.08) if not is_open else (1, 0.78, 0.48),
            emis=0.9 if is_open and night else 0,
            cast=0,
        )
        geo.box(middle, -width / 2 - 0.35, 4.5, 0.5, 0.5, 0.2, "steel", DARK, bottom=True)
        if night and i % 2 == 0:
            geo.glow(middle, -width / 2 - 0.5, 4.45, 2.2, (0.8, 0.6, 0.32))
            geo.lamp(middle, -width / 2 - 0.8, 4.4, 40, (1, 0.78, 0.46), (0, -0.5, -1), 0.0, 18)
        geo.upright(
            (middle - 2, middle + 2),
            -width / 2 - 0.05,
            (height * 0.70, height * 0.86),
            "glass",
            (1, 0.86, 0.6),
            emis=1.0 if night and i % 4 != 2 else 0,
            cast=0,
        )
    for x, side in ((-length / 2, 1), (length / 2, -1)):
        corners = [(x, width / 2 * side, 0), (x, -width / 2 * side, 0), (x, -width / 2 * side, height), (x, width / 2 * side, height)]
        geo.quad(*corners, "corrugated", (0.26, 0.40, 0.46))
    geo.quad(
        (-length / 2 - 0.3, -width / 2 - 0.5, height),
        (length / 2 + 0.3, -width / 2 - 0.5, height),
        (length / 2 + 0.3, width / 2, height + 1.4),
        (-length / 2 - 0.3, width / 2, height + 1.4),
        "corrugated",
        (0.40, 0.42, 0.45),
    )
    geo.upright((-length / 2 - 0.3, length / 2 + 0.3), -width / 2 - 0.5, (height - 0.35, height), "steel", YELLOW, cast=0)


def bollard(geo):
    geo.cylinder((0, 0, 0), (0, 0, 0.5), 0.24, 0.2, 8, tint=(0.10, 0.10, 0.10))
    geo.cylinder((0, 0, 0.5), (0, 0, 0.68), 0.34, 0.26, 8, tint=YELLOW)


# ---------------------------------------------------------------- cells
class Section:
    """A cell of 100 m while it is built: first `common`, then the method of its name, then `surroundings`."""

    SEEDS = {}  # one for each cell, so that a change in one leaves the others as they are

    def __init__(self, name, theme):
        self.name, self.theme, self.night = name, theme, theme["time"] == "night"
        self.geo = Geo(self.night)
        self.dice = random.Random(self.SEEDS[name])
        self.keep_clear = []  # (from x, to x, from y, to y) where nothing may be scattered, on both sides of the road

    def build(self):
        self.common()
        getattr(self, self.name)()
        self.surroundings()
        return self.geo

    def common(self):
        """What stands in every cell."""

    def surroundings(self):
        """What is scattered round the rest."""
