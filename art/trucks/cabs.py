"""Cabs and sleepers: sheets on a rounded wall, and what the windows show."""
import math
from types import SimpleNamespace
import numpy as np
from shapes import *


def lean(belt, rake, tumble, y0, y1):
    """The deformation that rakes a wall and leans it inwards above the belt line."""

    def deform(points):
        points = np.array(points, float)
        above = np.maximum(0, points[..., 2] - belt)
        forward = np.clip((y1 - points[..., 1]) / (y1 - y0), 0, 1)
        points[..., 1] += rake * above * forward
        points[..., 0] *= 1 - tumble * above
        return points

    return deform


def rivet(mesh, wall, u, v, radius=0.009):
    """One rivet on the wall at (u, v)."""
    centre, ex, ey, en = frame(wall.at(u, v), wall.normal_at(u, v))
    mesh.piece(
        [centre + ex * radius, centre + ey * radius, centre - ex * radius, centre - ey * radius, centre + en * 0.006],
        [[0, 1, 4], [1, 2, 4], [2, 3, 4], [3, 0, 4]],
        "Chrome",
        mirror=True,
        normals=[en] * 5,
    )


class SheetMetal:
    """The sheets of a cab or sleeper on its wall, and the panes in their windows. All outlines are in (u, v), as on the Wall."""

    GAP = 0.004  # what a sheet leaves free of a joint

    def __init__(self, truck, wall, mat, v_lines, corner_steps):
        self.truck, self.wall, self.mat, self.v_lines = truck, wall, mat, v_lines
        self.front_lines = wall.both_sides(wall.corners(corner_steps))
        self.rear_lines = wall.round_the_back(wall.rear(truck.by_detail(3, 1)))
        self.lip = truck.by_detail(0.010, 0.012)

    def between(self, u0, u1, z0, z1):
        """A rectangle that keeps clear of the joints at u0 and u1."""
        return rectangle(u0 + self.GAP, z0, u1 - self.GAP, z1)

    def sheet(self, outline, windows=(), u_lines=(), v_lines=None, mirror=False, deep=None):
        """A sheet with its windows, cut along the lines so that it follows the wall."""
        panel(
            self.truck.body,
            self.wall,
            outline,
            windows,
            self.mat,
            u_lines=u_lines,
            v_lines=self.v_lines if v_lines is None else v_lines,
            lip=self.lip,
            deep=self.truck.by_detail(0.03, 0) if deep is None else deep,
            mirror=mirror,
            seal="Trim",
            hole_depth=0.03,
        )

    def pane(self, outline, u_lines=(), mirror=False):
        """The glass of a window."""
        glass, outline = self.truck.glass, inset(outline, 0.002)
        panel(glass, self.wall, outline, [], "Glass", u_lines=u_lines, lip=0.004, deep=0, offset=-0.014, mirror=mirror)

    def back(self, u, z0, z_top, windows=()):
        """The sheet round the back, from u on the left side to the same place on the right."""
        self.sheet(self.between(u, 2 * self.wall.full - u, z0, z_top), windows, self.rear_lines)

    def grab_handle(self, u, v0, v1):
        start, end = self.wall.place(u, v0), self.wall.place(u, v1)
        off = V3(0.06, 0, 0)
        tube(self.truck.body, bend([start, start + off, end + off, end], 0.05, 3), 0.013, 6, "Chrome", mirror=True)


# ---------------------------------------------------------------- conventional truck
CAB = dict(  # besides half width, length, the belt line under the windows, and the roof's height
    r_corner=0.16,  # radius of the front corners
    r_roof=0.10,  # radius of the roof's edge
    rake=0.28,  # how far the windscreen leans back on each metre above the belt
    tumble=0.05,  # share of the width that the sides lose on each metre above the belt
    bow=0.05,  # how far the middle of the windscreen stands before its sides
    crown=0.05,  # how far the roof rises in the middle
    z_sill=0.98,  # lower edge of the doors
    dip=0.0,  # how far the door's window reaches down at the front
    split=False,  # a bar in the middle of the windscreen
    vent=False,  # a vent window in the door
    rear=True,  # a window in the back
    mat="Paint",
)


def cab(truck):
    """Builds the cab behind a hood, with its doors and windows."""
    cab = truck.cab = SimpleNamespace(**CAB | truck.spec["cab"])
    by_detail = truck.by_detail
    cab.y1 = cab.y0 + cab.length
    deform = lean(cab.belt, cab.rake, cab.tumble, cab.y0, cab.y1 - 0.12)
    wall = truck.cab_wall = Wall(cab.half_width, cab.y0, cab.y1, cab.r_corner, 0.07, cab.bow, deform)
    sheets = SheetMetal(truck, wall, cab.mat, [cab.belt], by_detail(4, 2))
    y_door = wall.yc + 0.05
    u_door0, u_door1 = wall.u_on_side(y_door), wall.u_on_side(min(y_door + 1.02, cab.y1 - 0.16))
    z_top = cab.z_roof - cab.r_roof
    cab_front(truck, sheets, u_door0, z_top)
    cab_doors(truck, sheets, u_door0, u_door1, z_top)
    back_windows = []
    if cab.rear:
        outline = rectangle(wall.full - 0.55, cab.belt + 0.12, wall.full + 0.55, z_top - 0.055)
        back_windows.append(round_corners(outline, 0.07, by_detail(2, 1)))
    sheets.back(u_door1, cab.z_sill, z_top, back_windows)
    for window in back_windows:
        sheets.pane(window)
    places = around(wall, by_detail(4, 2), by_detail(4, 2), by_detail(4, 2))
    roof(truck.body, wall, cab.z_roof, cab.r_roof, cab.crown, places, cab.mat, by_detail(4, 2), by_detail(3, 2))
    cab_fittings(truck, sheets, u_door0, u_door1, z_top)
    interior(truck)


def cab_front(truck, sheets, u_door, z_top):
    """The sheet between the doors with the windscreen, in one pane or two."""
    cab, wall = truck.cab, sheets.wall
    z_sill, z_header = cab.belt + 0.02, z_top - 0.055
    steps = truck.by_detail(3, 1)
    if cab.split:
        u = lerp(wall.uc0, wall.uc1, 0.05)
        outline = [(0.028, z_sill), (u, z_sill), (u - 0.015, z_header), (0.028, z_header)]
        pane = round_corners(outline, [0.03, 0.07, 0.09, 0.03], steps)
        panes = [pane, pane * [-1, 1]]
    else:
        u = lerp(wall.uc0, wall.uc1, 0.30)
        panes = [round_corners(rectangle(-u, z_sill, u, z_header), 0.08, steps)]
    sheets.sheet(sheets.between(-u_door, u_door, cab.z_sill, z_top), panes, sheets.front_lines)
    for pane in panes:
        sheets.pane(np.array(pane), sheets.front_lines)


def side_window(truck, u_door0, u_door1, z_top):
    """Every maker has a side window of its own."""
    cab = truck.cab
    u0, u1, low, high = u_door0 + 0.075, u_door1 - 0.075, cab.belt, z_top - 0.05
    style = getattr(cab, "window", None) or ("dip" if cab.dip else "plain")
    outline = dict(
        plain=rectangle(u0, low, u1, high),
        round=rectangle(u0, low - 0.02, u1, high),
        kick=[
            (u0, low - 0.09),
            (lerp(u0, u1, 0.50), low - 0.09),
            (lerp(u0, u1, 0.74), low + 0.05),
            (u1, low + 0.07),
            (u1 - 0.05, high),
            (u0, high),
        ],
        arch=[(u0, low), (u1, low), (u1, high - 0.13), (lerp(u0, u1, 0.62), high), (u0, high - 0.03)],
        wedge=[(u0, low - 0.03), (u1, low + 0.10), (u1 - 0.13, high), (u0, high)],
        slit=[(u0, low + 0.07), (u1 - 0.10, low + 0.07), (u1, low + 0.18), (u1, high), (u0, high)],
        dip=[(u0, low - cab.dip), (u_door0 + 0.42, low - cab.dip * 0.9), (u_door0 + 0.52, low), (u1, low), (u1, high), (u0, high)],
    )[style]
    return round_corners(outline, *((0.17, truck.by_detail(4, 1)) if style == "round" else (0.055, truck.by_detail(3, 1))))


def cab_doors(truck, sheets, u_door0, u_door1, z_top):
    """Both doors with their windows, and the sill below."""
    cab = truck.cab
    top = z_top - 0.012
    window = side_window(truck, u_door0, u_door1, top)
    outline = sheets.between(u_door0, u_door1, cab.z_sill + 0.06, top)
    door = round_corners(outline, [0.12, 0.05, 0.05, 0.03], truck.by_detail(3, 1))
    sheets.sheet(door, [window], sheets.front_lines, mirror=True)
    sheets.pane(window, sheets.front_lines, mirror=True)
    gap = sheets.GAP
    sheets.sheet(rectangle(u_door0 - gap, cab.z_sill, u_door1 + gap, cab.z_sill + 0.052), v_lines=(), mirror=True)


def cab_fittings(truck, sheets, u_door0, u_door1, z_top):
    """Door handles, hinges, grab handles, quarter lights and wipers."""
    cab, wall, body = truck.cab, sheets.wall, truck.body
    chamfered_box(body, wall.place(u_door1 - 0.14, cab.belt - 0.13, 0.012), (0.03, 0.16, 0.035), 0.01, "Chrome", mirror=True)
    if truck.near:
        for v in (cab.z_sill + 0.22, cab.belt - 0.1):
            chamfered_box(body, wall.place(u_door0, v, 0.006), (0.024, 0.05, 0.07), 0.008, "Trim", mirror=True)
        sheets.grab_handle(u_door1 + 0.06, cab.z_sill + 0.12, cab.belt + 0.25)
    if cab.vent:
        post = [wall.place(u_door0 + 0.33, v, -0.005) for v in (cab.belt, z_top - 0.012 - 0.05)]
        tube(body, post, 0.010, 4, "Chrome", mirror=True)
    if truck.near:
        v = cab.belt + 0.02
        for x in (0.12, 0.62):
            arm = wall.place(wall.u_on_front(x), v - 0.01, 0.01), wall.place(wall.u_on_front(x + 0.30), v + 0.07, 0.016)
            u_end = min(wall.u_on_front(min(x + 0.5, cab.half_width - 0.2)), wall.uc1)
            blade = wall.place(wall.u_on_front(x - 0.02), v + 0.035, 0.012), wall.place(u_end, v + 0.055, 0.012)
            tube(body, arm, 0.006, 4, "Trim")
            tube(body, blade, 0.007, 4, "Trim")


# ---------------------------------------------------------------- cabover
def flat_cab(truck):
    """Builds the cab of a cabover: doors high above the wheel, which it covers. Returns its sheets."""
    cab, body, by_detail = truck.cab, truck.body, truck.by_detail
    deform = lean(cab.belt, cab.rake, cab.tumble, cab.y0, cab.y1 - 0.1)
    wall = truck.cab_wall = Wall(cab.half_width, cab.y0, cab.y1, cab.r_corner, 0.08, cab.bow, deform)
    sheets = SheetMetal(truck, wall, "Paint", [cab.belt], by_detail(4, 2))
    z_top = cab.z_roof - cab.r_roof
    u_door0, u_door1 = wall.u_on_side(wall.yc + 0.04), wall.u_on_side(min(wall.yc + 1.02, cab.y1 - 0.20))
    z_sill = flat_front(truck, sheets, u_door0, z_top)
    flat_doors(truck, sheets, u_door0, u_door1, z_top)
    window = flat_rear_window(truck, sheets, u_door1, z_top)
    windows = [] if window is None else [window, (window - [2 * wall.full, 0]) * [-1, 1]]
    sheets.back(u_door1, cab.z_sill, z_top, windows)
    if windows:
        sheets.pane(window, sheets.front_lines, mirror=True)
        places = wall.at(window[:, 0], window[:, 1])
        cab.hole = (places[:, 1].min(), places[:, 2].min(), places[:, 1].max(), places[:, 2].max())
    places = around(wall, by_detail(4, 2), by_detail(4, 2), by_detail(4, 2))
    roof(body, wall, cab.z_roof, cab.r_roof, cab.crown, places, "Paint", by_detail(4, 2), by_detail(3, 2))
    interior(truck)
    chamfered_box(body, wall.place(u_door1 - 0.14, cab.belt - 0.16, 0.012), (0.03, 0.16, 0.035), 0.01, "Chrome", mirror=True)
    if truck.near:
        sheets.grab_handle(u_door1 + 0.07, cab.z_sill + 0.10, cab.belt + 0.30)
        for x in (0.25, 0.80):  # wipers
            low, high = wall.place(wall.u_on_front(x), z_sill - 0.03, 0.012), wall.place(wall.u_on_front(x - 0.12), z_sill + 0.44, 0.016)
            tube(body, [low, high], 0.007, 4, "Trim")
        if cab.rivets:
            for u in (u_door1 + 0.04, wall.u_on_side(cab.y1 - 0.12)):
                for v in np.arange(cab.z_sill + 0.08, z_top - 0.03, 0.085):
                    rivet(body, wall, u, v)
    return sheets


def flat_front(truck, sheets, u_door, z_top):
    """The flat front with its windscreen. Returns the height of the sill."""
    cab, wall, by_detail = truck.cab, sheets.wall, truck.by_detail
    u = lerp(wall.uc0, wall.uc1, 0.34)
    z_sill, z_header = cab.belt + getattr(cab, "sill", 0.06), z_top - getattr(cab, "header", 0.06)
    if cab.screen == "split":
        pane = round_corners(rectangle(0.03, z_sill, u, z_header), [0.04, 0.09, 0.09, 0.04], by_detail(3, 1))
        panes = [pane, pane * [-1, 1]]
    else:
        panes = [round_corners(rectangle(-u, z_sill, u, z_header), 0.10, by_detail(4, 1))]
    sheets.sheet(sheets.between(-u_door, u_door, cab.low, z_top), panes, sheets.front_lines)
    for pane in panes:
        sheets.pane(pane, sheets.front_lines)
    return z_sill


def flat_doors(truck, sheets, u_door0, u_door1, z_top):
    """Both doors; their windows reach lower in front, so that the driver sees the kerb."""
    cab, steps = truck.cab, truck.by_detail(3, 1)
    window = round_corners(
        [
            (u_door0 + 0.08, cab.belt - 0.10),
            (u_door0 + 0.40, cab.belt - 0.10),
            (u_door0 + 0.50, cab.belt + 0.02),
            (u_door1 - 0.08, cab.belt + 0.02),
            (u_door1 - 0.08, z_top - 0.07),
            (u_door0 + 0.08, z_top - 0.07),
        ],
        getattr(cab, "win_r", 0.06),
        steps,
    )
    sheets.sheet(round_corners(sheets.between(u_door0, u_door1, cab.z_sill, z_top - 0.01), 0.05, steps), [window], mirror=True)
    sheets.pane(window, sheets.front_lines, mirror=True)


def flat_rear_window(truck, sheets, u_door, z_top):
    """The window behind the door, or that of a crew cab's second door. None on a short cab."""
    cab, wall, steps = truck.cab, sheets.wall, truck.by_detail(3, 1)
    if cab.side == "crew":
        u0, u1 = u_door + 0.30, min(u_door + 1.22, wall.u_on_side(cab.y1 - 0.14))
        for u in (u0, u1):  # the joints of that door
            foot, top = wall.at(np.array([u, u]), np.array([cab.z_sill + 0.04, z_top - 0.02])) + V3(0.001, 0, 0)
            chamfered_box(truck.body, (foot + top) / 2, (0.008, 0.012, np.linalg.norm(top - foot)), 0, "Trim", mirror=True)
        return round_corners(rectangle(u0 + 0.07, cab.belt + 0.02, u1 - 0.07, z_top - 0.07), 0.06, steps)
    if cab.side and cab.y1 - (wall.yc + 1.02) > 0.55:
        u_end = min(u_door + 0.74, wall.u_on_side(cab.y1 - 0.2))
        return round_corners(rectangle(u_door + 0.20, cab.belt + 0.16, u_end, cab.belt + 0.54), 0.07, steps)
    return None


# ---------------------------------------------------------------- what the windows show
SEAT_X = 0.46


def interior(truck):
    """Floor, dashboard with lit dials, seats, wheel, curtains."""
    cab, body = truck.cab, truck.body
    x, y0, y1, z1 = cab.half_width - 0.08, cab.y0 + 0.16, cab.y1 - 0.05, cab.belt - 0.06
    body.piece(
        [(*corner, z) for z in (cab.z_sill, z1) for corner in rectangle(-x, y0, x, y1)],
        [[0, 1, 2, 3], [0, 4, 5, 1], [1, 5, 6, 2], [2, 6, 7, 3], [3, 7, 4, 0]],
        "Interior",
    )
    chamfered_box(body, (0, cab.y0 + 0.36, cab.belt - 0.12), (2 * x, 0.34, 0.20), truck.by_detail(0.05, 0), "Interior")
    lining(truck)
    for side in (-1, 1):
        seat(truck, side * SEAT_X)
    steering_wheel(truck)
    if truck.near:
        dashboard(truck)
        curtains(truck)


def lining(truck):
    """Ceiling, back wall and the piece behind the door, so that nobody looks through the sheet from inside."""
    cab, wall = truck.cab, truck.cab_wall
    on_wall = lambda *point: wall.deform(np.array(point, float))
    middle = on_wall(0, (cab.y0 + cab.y1) / 2, cab.belt + 0.3)

    def sheet(corner, u, v, window=None):
        """A sheet corner + a*u + b*v with a, b in 0..1, open where the window (a0, b0, a1, b1) is."""
        at = lambda a, b: on_wall(*(corner + u * a + v * b))
        vertices, faces = [at(*place) for place in rectangle(0, 0, 1, 1)], [[0, 1, 2, 3]]
        if window:
            vertices += [at(*place) for place in rectangle(*window)]
            faces = [[i, (i + 1) % 4, 4 + (i + 1) % 4, 4 + i] for i in range(4)]
        truck.body.piece(vertices, faces, "Interior", inside=middle, inward=True)

    x, low = cab.half_width - 0.07, cab.belt - 0.07
    z_ceiling = cab.z_roof - cab.r_roof * 0.55
    height = z_ceiling - cab.belt + 0.07
    y_back = cab.y1 - 0.06
    bow = 0.10 + cab.r_corner * 0.5
    sheet(V3(-x, cab.y0 + bow, z_ceiling), V3(2 * x, 0, 0), V3(0, y_back - cab.y0 - bow, 0))
    half = 0.55 / x / 2
    back_window = (0.5 - half, 0.19 / height, 0.5 + half, (cab.z_roof - cab.r_roof - 0.055 - cab.belt + 0.07) / height)
    sheet(V3(-x, y_back, low), V3(2 * x, 0, 0), V3(0, 0, height), back_window if getattr(cab, "rear", False) else None)
    y_door = min(wall.yc + 1.05, y_back - 0.02)
    length = y_back - y_door
    side_window = None
    if hasattr(cab, "hole"):
        hole_y0, hole_z0, hole_y1, hole_z1 = cab.hole
        z_share = lambda z: (z - cab.belt + 0.07) / height
        side_window = ((hole_y0 - y_door) / length, z_share(hole_z0), (hole_y1 - y_door) / length, z_share(hole_z1))
    for side in (-1, 1):
        sheet(V3(side * x, y_door, low), V3(0, length, 0), V3(0, 0, height), side_window)


def seat(truck, x):
    body, by_detail, z = truck.body, truck.by_detail, truck.cab.z_sill
    y = min(truck.cab.y0 + 1.24, truck.cab.y1 - 0.22)
    chamfered_box(body, (x, y - 0.25, z + 0.47), (0.50, 0.50, 0.15), by_detail(0.04, 0), "Seat")
    chamfered_box(body, (x, y, z + 0.87), (0.46, 0.13, 0.76), by_detail(0.05, 0), "Seat")
    chamfered_box(body, (x, y + 0.01, z + 1.34), (0.28, 0.09, 0.18), by_detail(0.03, 0), "Seat")
    if truck.near:
        for side in (-1, 1):
            chamfered_box(body, (x + side * 0.22, y - 0.05, z + 0.80), (0.07, 0.17, 0.54), 0.02, "Seat")
            chamfered_box(body, (x + side * 0.22, y - 0.26, z + 0.55), (0.07, 0.44, 0.07), 0.02, "Seat")
        chamfered_box(body, (x, y - 0.25, z + 0.22), (0.34, 0.36, 0.36), 0, "Trim")
        chamfered_box(body, (x, y - 0.066, z + 0.88), (0.26, 0.012, 0.56), 0, "Cloth")
        chamfered_box(body, (x, y - 0.28, z + 0.546), (0.28, 0.34, 0.012), 0, "Cloth")


def steering_wheel(truck):
    cab, body = truck.cab, truck.body
    hub, ex, ey, en = frame((SEAT_X, cab.y0 + 0.70, cab.belt + 0.02), V3(0, 0.62, 0.78))
    angles = np.linspace(0, 2 * math.pi, truck.by_detail(16, 8) + 1)
    rim = [hub + (ex * math.cos(angle) + ey * math.sin(angle)) * 0.225 for angle in angles]
    tube(body, rim, 0.017, truck.by_detail(5, 4), "Trim")
    chamfered_box(body, hub, (0.42, 0.05, 0.03), 0, "Trim")
    if truck.near:
        tube(body, [hub, hub + ey * -0.2], 0.014, 4, "Alloy")
        tube(body, [hub - en * 0.02, hub - en * 0.30], 0.03, 5, "Trim")
        lathe(body, [(0, 0.05), (0.02, 0.04), (0.025, 0)], hub, en, 8, "Alloy")


def dashboard(truck):
    """Six dials that glow before the driver, with red needles; a lit strip of switches in the middle; the gear stick."""
    body, y, z, belt = truck.body, truck.cab.y0, truck.cab.z_sill, truck.cab.belt
    plane = binnacle, ex, ey, en = frame((SEAT_X, y + 0.50, belt + 0.055), V3(0, 0.80, 0.60))
    rings(body, rounded_rect(0.56, 0.17, 0.05, 2), [(0, -0.12), (0, 0.0), (0.010, 0.012)], plane, "Interior", cap="Trim")
    for u, v, radius, angle in (
        (-0.075, 0.008, 0.058, 2.4),
        (0.075, 0.008, 0.058, 0.9),
        (-0.185, 0.035, 0.028, 1.2),
        (-0.185, -0.040, 0.028, 2.0),
        (0.185, 0.035, 0.028, 1.9),
        (0.185, -0.040, 0.028, 0.6),
    ):
        dial(body, (binnacle + ex * u + ey * v, ex, ey, en), radius, angle)
    chamfered_box(body, (-0.02, y + 0.545, belt - 0.07), (0.34, 0.03, 0.14), 0.01, "Trim")
    for i, mat in enumerate(("Dial", "LampAmber", "Dial", "Dial", "LampRed")):
        chamfered_box(body, (-0.14 + i * 0.06, y + 0.562, belt - 0.045), (0.036, 0.006, 0.022), 0, mat)
    chamfered_box(body, (-0.02, y + 0.562, belt - 0.095), (0.26, 0.006, 0.030), 0, "Dial")
    tube(body, bend([(0.05, y + 0.92, z), (0.05, y + 0.92, z + 0.45), (0.08, y + 0.86, z + 0.72)], 0.1, 2), 0.012, 4, "Chrome")
    lathe(body, [(0, 0), (0.015, 0.028), (0.045, 0.028), (0.06, 0)], (0.08, y + 0.86, z + 0.70), Z, 8, "HoseA")


def dial(mesh, plane, radius, angle):
    """A round instrument whose needle points at the angle."""
    centre, ex, ey, en = plane
    rings(mesh, circle(radius, 10), [(-0.005, 0.010), (-0.002, 0.020), (0.004, 0.018)], plane, "Alloy", cap="Dial")
    along = ex * math.cos(angle) + ey * math.sin(angle)
    aside = -ex * math.sin(angle) + ey * math.cos(angle)
    foot = centre + en * 0.022
    tip = foot + along * radius * 0.8
    needle = [foot - aside * 0.005, foot + aside * 0.005, tip + aside * 0.002, tip - aside * 0.002]
    mesh.piece(needle, [[0, 3, 2, 1]], "LampRed", normals=[en] * 4)


def curtains(truck):
    """Drawn curtains at the back, bundled at both sides."""
    cab = truck.cab
    y = cab.y1 - 0.11
    z_rail, z_hem = cab.z_roof - cab.r_roof - 0.04 - 0.02, cab.belt - 0.30
    folds = np.linspace(cab.half_width * 0.50, cab.half_width * 0.90 - 0.03, 11)
    rows = [
        [(x + (cab.half_width * 0.84 - x) * (1 - width), y + 0.028 * (-1) ** i, z) for i, x in enumerate(folds)]
        for z, width in ((z_rail, 1.0), (lerp(z_rail, z_hem, 0.55), 0.62), (z_hem, 0.82))
    ]
    grid(truck.body, np.array(rows), "Cloth", inside=V3(cab.half_width * 0.7, y + 1, cab.belt), mirror=True)
    tube(truck.body, [(-cab.half_width * 0.90, y, z_rail + 0.01), (cab.half_width * 0.90, y, z_rail + 0.01)], 0.010, 4, "Alloy")


# ---------------------------------------------------------------- the back, which whoever follows looks at
def back_of_cab(truck):
    """Two work lamps under the roof, and a small dark window where the sheet has none."""
    rear, by_detail = getattr(truck, "sleeper", None) or truck.cab, truck.by_detail
    wall = getattr(truck, "back_wall", truck.cab_wall)
    top = rear.z_roof - rear.r_roof
    on_back = lambda x, z: frame(wall.at(wall.back(x), z), Y)
    for x in (0.62, -0.62):
        origin, ex, ey, en = on_back(x, top - 0.075)
        outline = rounded_rect(0.15, 0.10, 0.02, 0)
        rings(
            truck.body,
            outline,
            by_detail([(0.03, -0.01), (0.015, 0.05), (0, 0.06), (0, 0.085), (0.010, 0.088)], [(0, -0.01), (0, 0.08)]),
            (origin, ex, ey, en),
            "Trim",
            cap="Lens",
        )
    if not getattr(rear, "rear", False):
        steps = by_detail([(0, -0.01), (0.004, 0.016), (0.022, 0.016), (0.026, 0.004)], [(0, -0.01), (0.02, 0.010)])
        rings(truck.body, rounded_rect(0.70, 0.24, 0.07, by_detail(2, 1)), steps, on_back(0, top - 0.33), "Trim", cap="Glass")


# ---------------------------------------------------------------- sleeper
SLEEPER = dict(r_corner=0.10, r_roof=0.12, crown=0.04, tumble=0.03, z_sill=0.98, slope=0.0, window=True, mat="Paint", rivets=False)


def sleeper(truck):
    """Builds the sleeper behind the cab."""
    cab, body, by_detail = truck.cab, truck.body, truck.by_detail
    sleeper = truck.sleeper = SimpleNamespace(**SLEEPER | dict(half_width=cab.half_width + 0.02) | truck.spec["sleeper"])
    sleeper.y0 = cab.y1 + 0.03
    sleeper.y1 = sleeper.y0 + sleeper.length
    z_cab = cab.z_roof - 0.05
    lean_inwards = lean(cab.belt, 0, sleeper.tumble, 0, 1)

    def deform(points):
        """Above the cab the front of the sleeper slopes back."""
        points = lean_inwards(points)
        above = np.maximum(0, points[..., 2] - z_cab)
        forward = np.clip((sleeper.y1 - 0.1 - points[..., 1]) / (sleeper.y1 - 0.1 - sleeper.y0), 0, 1)
        points[..., 1] += sleeper.slope * above * forward
        return points

    wall = truck.back_wall = Wall(sleeper.half_width, sleeper.y0, sleeper.y1, sleeper.r_corner, 0.08, 0, deform)
    sheets = SheetMetal(truck, wall, sleeper.mat, [cab.belt, z_cab] if sleeper.slope else [cab.belt], by_detail(3, 1))
    z_top = sleeper.z_roof - sleeper.r_roof
    u_front, u_back = wall.u_on_side(wall.yc + 0.04), wall.u_on_side(sleeper.y1 - 0.13)
    sheets.sheet(sheets.between(-u_front, u_front, sleeper.z_sill, z_top), u_lines=sheets.front_lines)
    windows = []
    if sleeper.window:
        u = (u_front + u_back) / 2
        windows.append(round_corners(rectangle(u - 0.24, cab.belt + 0.12, u + 0.24, cab.belt + 0.50), 0.07, by_detail(3, 1)))
    hatch = round_corners(rectangle(u_front + 0.08, sleeper.z_sill + 0.10, u_back - 0.08, sleeper.z_sill + 0.62), 0.05, by_detail(3, 1))
    sheets.sheet(sheets.between(u_front, u_back, sleeper.z_sill, z_top), windows + [hatch], mirror=True)
    sheets.sheet(inset(hatch, 0.005), v_lines=(), mirror=True)
    for window in windows:
        sheets.pane(window, mirror=True)
    sheets.back(u_back, sleeper.z_sill, z_top)
    places = around(wall, by_detail(4, 2), by_detail(3, 2), by_detail(3, 2))
    roof(body, wall, sleeper.z_roof, sleeper.r_roof, sleeper.crown, places, sleeper.mat, by_detail(4, 2), by_detail(3, 2))
    chamfered_box(  # bellows between cab and sleeper
        body,
        (0, (cab.y1 + sleeper.y0) / 2 - 0.01, (sleeper.z_sill + cab.z_roof) / 2 - 0.03),
        (2 * cab.half_width - 0.12, 0.10, cab.z_roof - sleeper.z_sill - 0.16),
        0,
        "Trim",
    )
    if truck.near:
        for u in (u_front + 0.2, u_back - 0.2):  # latches of the hatch
            chamfered_box(body, wall.at(u, sleeper.z_sill + 0.56) + V3(0.008, 0, 0), (0.02, 0.06, 0.03), 0.006, "Chrome", mirror=True)
        if sleeper.rivets:
            for u in (u_front + 0.025, u_back - 0.025):
                for v in np.arange(sleeper.z_sill + 0.08, z_top - 0.03, 0.20):
                    rivet(body, wall, u, v)
            for v in (z_top - 0.035, cab.belt - 0.02):
                for u in np.arange(u_front + 0.09, u_back - 0.06, 0.20):
                    rivet(body, wall, u, v)
