"""The faces of the makers. A maker keeps its shape of opening from the first tier to the last; only metal and number of bars change."""
import os
import numpy as np
from shapes import *
from truckgen import grille


def shell(hood, truck, top=0, bottom=0.80, grow=0.0):
    """outline of the nose: the hood section closed at the bottom"""
    section = hood.section(hood.y0 + hood.nose, hood.n, -grow)[::-1]
    outline = [(x, z + top) for x, z in section if z > bottom + 0.05]
    x0 = outline[0][0]
    outline = np.array([(outline[-1][0] * 1.0, bottom)] + [(x0, bottom)] + outline)
    return outline if np.sum(outline[:, 0] * np.roll(outline[:, 1], -1) - np.roll(outline[:, 0], -1) * outline[:, 1]) > 0 else outline[::-1]


def letters(text, height, depth):
    import bpy

    curve = bpy.data.curves.new("t", "FONT")
    curve.body = text
    curve.size = height * 1.4
    font = "/usr/share/fonts/truetype/dejavu/DejaVuSansCondensed-BoldOblique.ttf"
    if os.path.exists(font):
        curve.font = bpy.data.fonts.load(font, check_existing=True)
    curve.align_x = "CENTER"
    curve.align_y = "CENTER"
    curve.extrude = depth / 2
    curve.resolution_u = 1
    curve.space_character = 1.15
    text_object = bpy.data.objects.new("t", curve)
    bpy.context.scene.collection.objects.link(text_object)
    bpy.context.view_layer.update()
    mesh = text_object.to_mesh()
    vertices = np.array([vertex.co[:] for vertex in mesh.vertices])
    faces = [list(polygon.vertices) for polygon in mesh.polygons if not all(vertices[i][2] < 1e-5 for i in polygon.vertices)]
    bpy.data.objects.remove(text_object)
    return vertices, faces


def badge(truck, text, height, plane, mat="Chrome", depth=0.014, mesh=None):
    if truck.near:
        origin, ex, ey, en = plane
        vertices, faces = letters(text, height, depth)
        (mesh or truck.body).piece([origin + ex * vertex[0] + ey * vertex[1] + en * vertex[2] for vertex in vertices], faces, mat)


def hood_badge(truck, text, height, y, z, mat="Chrome", depth=0.016, lift=0.004):
    """maker's name on both sides of the hood, bent along its surface"""
    if not truck.near:
        return
    hood = truck.hood
    vertices, faces = letters(text, height, depth)
    sections = {}

    def x(y_here, z_here):
        key = round(y_here, 2)
        if key not in sections:
            section = hood.section(y_here, hood.n)
            section = section[len(section) // 2 :]
            sections[key] = section[::-1]
        return np.interp(z_here, sections[key][:, 1], sections[key][:, 0])

    for side in (1, -1):
        truck.body.piece(
            [
                (side * (x(y + side * vertex[0], z + vertex[1]) + vertex[2] + lift), y + side * vertex[0], z + vertex[1])
                for vertex in vertices
            ],
            faces,
            mat,
        )


def plate(truck, bottom=0.84, out=0.0, mat="Paint"):
    """painted front of the hood, for faces that do not fill it"""
    hood = truck.hood
    outline = shell(hood, truck, 0, bottom, 0.004)
    rings(
        truck.body,
        outline,
        truck.by_detail([(0, -0.06), (0, -0.006), (0.014, 0.012)], [(0, -0.06), (0.01, 0.012)]),
        FRONT(0, hood.y0 + hood.nose * 0.4 - out, 0),
        mat,
        cap=mat,
    )
    return outline, hood.y0 + hood.nose * 0.4 - out - 0.012


def top(outline):
    return outline[:, 1].max()


def grendal(truck, mat="Chrome", bars=17, bottom=0.80, spine=True):
    """tall radiator with cut shoulders, upright bars and one thick spine"""
    hood = truck.hood
    outline = shell(hood, truck, 0.02, bottom, 0.015)
    grille(truck, outline, hood.y0, "vertical", 0.065, mat, bars=bars)
    z_top = top(outline)
    if spine:
        chamfered_box(
            truck.body, (0, hood.y0 - 0.030, (bottom + z_top) / 2), (0.060, 0.030, z_top - bottom - 0.07), truck.by_detail(0.012, 0), mat
        )
    chamfered_box(truck.body, (0, hood.y0 - 0.020, z_top - 0.035), (0.24, 0.050, 0.085), truck.by_detail(0.014, 0), mat)


def fairhaul(truck, mat="Chrome", bars=4, bottom=0.84, name=True):
    """broad mouth, wider at the bottom, a few thick bars; the maker's name stands on the painted brow"""
    hood = truck.hood
    outline, y = plate(truck, bottom)
    z_top = top(outline)
    z_mouth = z_top - 0.20
    top_width, bottom_width = hood.half_front * 0.74, hood.half_front * 1.02
    mouth = round_corners(
        [(-bottom_width, bottom + 0.01), (bottom_width, bottom + 0.01), (top_width, z_mouth), (-top_width, z_mouth)],
        [0.06, 0.06, 0.13, 0.13],
        truck.by_detail(4, 1),
    )
    grille(truck, mouth, y - 0.004, "bold", 0.045, mat, bars=bars, deep=-0.006)
    badge(truck, "FAIRHAUL", 0.062, FRONT(0, y - 0.006, z_top - 0.115), mat)


def norvane(truck, mat="Chrome"):
    pass


def kesterwood(truck, mat="Chrome", bottom=0.80, wedge=True):
    """keystone: wide on top, narrow at the foot, fine slats, a wedge at the crown"""
    hood = truck.hood
    outline = shell(hood, truck, 0.0, bottom, 0.006)
    z_top = top(outline)
    grille(truck, outline, hood.y0 + 0.01, "louvre", 0.058, mat)
    if wedge:
        keystone = round_corners([(-0.065, -0.15), (0.065, -0.15), (0.105, 0.035), (-0.105, 0.035)], 0.012, truck.by_detail(2, 0))
        rings(truck.body, keystone, [(0, -0.02), (0, 0.030), (0.012, 0.042)], FRONT(0, hood.y0 - 0.018, z_top), mat, cap=mat)


def pellbrook(truck, mat="Chrome", bars=9, bottom=0.76, rib=True, side=None):
    """pointed arch with a few strong ribs, like a church window; side: where an apron covers the foot, the height from which it runs
    to a point at the bottom"""
    hood = truck.hood
    outline = shell(hood, truck, 0.0, bottom, 0.012)
    z_top = top(outline)
    if side:
        arch = [(x, z) for x, z in outline if z > side + 0.02]
        x_side = max(x for x, _ in arch)
        outline = np.array(arch + [(x_side * k, lerp(bottom, side, abs(k))) for k in np.linspace(-1, 1, truck.by_detail(9, 5))])
        grille(truck, outline, hood.y0 + 0.01, "fang", 0.05, mat, bars=bars, deep=-0.015, under=0.02)
    else:
        grille(truck, outline, hood.y0 + 0.01, "fang", 0.05, mat, bars=bars)
    if rib:
        tube(
            truck.body,
            [
                (0, hood.y0 - 0.022, bottom + 0.02),
                (0, hood.y0 - 0.045, lerp(bottom, z_top, 0.6)),
                (0, hood.y0 - 0.030, z_top - 0.01),
                (0, hood.y0 + 0.10, z_top + 0.028),
                (0, hood.y0 + 0.34, z_top + 0.035),
            ],
            [0.020, 0.024, 0.022, 0.016, 0.004],
            truck.by_detail(8, 4),
            mat,
        )


def stannard(truck, mat="Paint", bars=6, bottom=0.96, frame=None):
    """flat painted plate with two square nostrils"""
    hood = truck.hood
    outline, y = plate(truck, bottom, 0.01)
    z_top = top(outline)
    half_width = hood.half_front - 0.07
    z0, z1 = bottom + 0.09, z_top - 0.17
    for side in (-1, 1):
        nostril = round_corners(
            [(side * 0.045, z0), (side * half_width, z0), (side * half_width, z1), (side * 0.045, z1)][::side], 0.05, truck.by_detail(3, 1)
        )
        grille(truck, nostril, y - 0.004, "vertical", 0.036, frame or mat, bars=bars, deep=-0.006)
    badge(truck, "STANNARD", 0.060, FRONT(0, y - 0.004, z_top - 0.095), "Steel" if mat == "Paint" else "Chrome")


def westhorn(truck, mat="Chrome", bottom=0.78, horns=True):
    """two raised shoulders like horns, a dip between them, fine mesh and a chrome V"""
    hood = truck.hood
    outline = shell(hood, truck, 0.03, bottom, 0.02)
    grille(truck, outline, hood.y0, "cross", 0.060, mat)
    z_top = top(outline)
    half_width = hood.half_front * 0.80
    segments = truck.by_detail(8, 4)
    tube(
        truck.body,
        bend(
            [(half_width, hood.y0 - 0.028, z_top - 0.10), (0.05, hood.y0 - 0.045, bottom + 0.20), (0, hood.y0 - 0.045, bottom + 0.17)],
            0.05,
            2,
        ),
        0.020,
        segments,
        mat,
        mirror=True,
    )
    if horns:
        tube(
            truck.body,
            [
                (hood.half_front * 0.93, hood.y0 + 0.0, z_top - 0.055),
                (hood.half_front * 0.99, hood.y0 - 0.015, z_top + 0.02),
                (hood.half_front * 1.03, hood.y0 + 0.03, z_top + 0.115),
            ],
            [0.036, 0.028, 0.006],
            segments,
            mat,
            mirror=True,
        )


def macklin(truck, mat="Chrome", bars=4, bottom=0.76):
    """heavy jaw: a few massive bars right across, bolted at both ends"""
    hood = truck.hood
    outline = shell(hood, truck, 0, bottom, 0.01)
    opening = grille(truck, outline, hood.y0, "bold", 0.062, mat, bars=bars)
    low, high = opening.min(0), opening.max(0)
    for k in range(bars):
        z_bar = lerp(low[1], high[1], (k + 0.5) / bars)
        chamfered_box(
            truck.body, (hood.half_front * 0.99, hood.y0 - 0.012, z_bar), (0.085, 0.07, 0.085), truck.by_detail(0.014, 0), mat, mirror=True
        )


def valdern(truck, mat="Chrome", bottom=0.74, slots=2):
    """closed painted nose with thin wide slots"""
    hood = truck.hood
    outline, y = plate(truck, bottom)
    z_top = top(outline)
    spacing = (z_top - bottom) / (slots + 1.2)
    for k in range(slots):
        z_slot = bottom + 0.10 + (k + 0.5) * spacing
        half_width = hood.half_front - 0.045 - k * 0.03
        slot = round_corners(
            [
                (-half_width, z_slot - spacing * 0.33),
                (half_width, z_slot - spacing * 0.33),
                (half_width - 0.03, z_slot + spacing * 0.33),
                (-half_width + 0.03, z_slot + spacing * 0.33),
            ],
            spacing * 0.28,
            truck.by_detail(4, 1),
        )
        grille(truck, slot, y - 0.004, "vertical", 0.022, mat, bars=truck.by_detail(17, 9), deep=-0.006)
    badge(truck, "V", 0.085, FRONT(0, y - 0.004, z_top - 0.055), mat)


def oval(truck, mat="Chrome", bars=7, bottom=0.80, name=""):
    """rounded mouth of the small makers"""
    hood = truck.hood
    outline, y = plate(truck, bottom)
    z_top = top(outline)
    half_width = hood.half_front * 0.80
    mouth = round_corners(
        [(-half_width, bottom + 0.05), (half_width, bottom + 0.05), (half_width * 0.85, z_top - 0.14), (-half_width * 0.85, z_top - 0.14)],
        0.20,
        truck.by_detail(5, 2),
    )
    grille(truck, mouth, y - 0.004, "horizontal", 0.04, mat, bars=bars, deep=-0.006)
    if name:
        badge(truck, name, 0.055, FRONT(0, y - 0.004, z_top - 0.085), mat)


def army(truck, mat="Paint", bars=11, bottom=1.04):
    hood = truck.hood
    outline = shell(hood, truck, -0.04, bottom)
    grille(truck, outline, hood.y0 + 0.01, "vertical", 0.05, mat, bars=bars)


def face(truck):
    choice = truck.spec["face"]
    choice = dict(kind=choice) if isinstance(choice, str) else dict(choice)
    globals()[choice.pop("kind")](truck, **choice)
