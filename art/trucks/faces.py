"""The faces of the makers. A maker keeps its shape of opening from the first tier to the last; only metal and number of bars change."""
import math, os
import numpy as np
from shapes import *
from truckgen import grille


def shell(H, truck, top=0, bottom=0.80, grow=0.0):
    """outline of the nose: the hood section closed at the bottom"""
    s = H.section(H.y0 + H.nose, H.n, -grow)[::-1]
    o = [(x, z + top) for x, z in s if z > bottom + 0.05]
    x0 = o[0][0]
    o = np.array([(o[-1][0] * 1.0, bottom)] + [(x0, bottom)] + o)
    return o if np.sum(o[:, 0] * np.roll(o[:, 1], -1) - np.roll(o[:, 0], -1) * o[:, 1]) > 0 else o[::-1]


def letters(text, h, depth):
    import bpy

    c = bpy.data.curves.new("t", "FONT")
    c.body = text
    c.size = h * 1.4
    p = "/usr/share/fonts/truetype/dejavu/DejaVuSansCondensed-BoldOblique.ttf"
    if os.path.exists(p):
        c.font = bpy.data.fonts.load(p, check_existing=True)
    c.align_x = "CENTER"
    c.align_y = "CENTER"
    c.extrude = depth / 2
    c.resolution_u = 1
    c.space_character = 1.15
    o = bpy.data.objects.new("t", c)
    bpy.context.scene.collection.objects.link(o)
    bpy.context.view_layer.update()
    me = o.to_mesh()
    V = np.array([v.co[:] for v in me.vertices])
    F = [list(p.vertices) for p in me.polygons if not all(V[i][2] < 1e-5 for i in p.vertices)]
    bpy.data.objects.remove(o)
    return V, F


def badge(truck, text, h, fr, mat="Chrome", depth=0.014, b=None):
    if truck.near:
        q, ex, ey, en = fr
        V, F = letters(text, h, depth)
        (b or truck.body).piece([q + ex * v[0] + ey * v[1] + en * v[2] for v in V], F, mat)


def hood_badge(truck, text, h, y, z, mat="Chrome", depth=0.016, lift=0.004):
    """maker's name on both sides of the hood, bent along its surface"""
    if not truck.near:
        return
    H = truck.hood
    V, F = letters(text, h, depth)
    memo = {}

    def x(yy, zz):
        k = round(yy, 2)
        if k not in memo:
            s = H.section(yy, H.n)
            s = s[len(s) // 2 :]
            memo[k] = s[::-1]
        return np.interp(zz, memo[k][:, 1], memo[k][:, 0])

    for s in (1, -1):
        truck.body.piece([(s * (x(y + s * v[0], z + v[1]) + v[2] + lift), y + s * v[0], z + v[1]) for v in V], F, mat)


def plate(truck, bottom=0.84, out=0.0, mat="Paint"):
    """painted front of the hood, for faces that do not fill it"""
    H = truck.hood
    o = shell(H, truck, 0, bottom, 0.004)
    rings(
        truck.body,
        o,
        truck.by_detail([(0, -0.06), (0, -0.006), (0.014, 0.012)], [(0, -0.06), (0.01, 0.012)]),
        FRONT(0, H.y0 + H.nose * 0.4 - out, 0),
        mat,
        cap=mat,
    )
    return o, H.y0 + H.nose * 0.4 - out - 0.012


def top(o):
    return o[:, 1].max()


def grendal(truck, mat="Chrome", bars=17, bottom=0.80, spine=True):
    """tall radiator with cut shoulders, upright bars and one thick spine"""
    H = truck.hood
    o = shell(H, truck, 0.02, bottom, 0.015)
    grille(truck, o, H.y0, "vertical", 0.065, mat, bars=bars)
    z = top(o)
    if spine:
        chamfered_box(truck.body, (0, H.y0 - 0.030, (bottom + z) / 2), (0.060, 0.030, z - bottom - 0.07), truck.by_detail(0.012, 0), mat)
    chamfered_box(truck.body, (0, H.y0 - 0.020, z - 0.035), (0.24, 0.050, 0.085), truck.by_detail(0.014, 0), mat)


def fairhaul(truck, mat="Chrome", bars=4, bottom=0.84, name=True):
    """broad mouth, wider at the bottom, a few thick bars; the maker's name stands on the painted brow"""
    H = truck.hood
    o, y = plate(truck, bottom)
    z = top(o)
    zt = z - 0.20
    w0, w1 = H.wf * 0.74, H.wf * 1.02
    g = round_corners([(-w1, bottom + 0.01), (w1, bottom + 0.01), (w0, zt), (-w0, zt)], [0.06, 0.06, 0.13, 0.13], truck.by_detail(4, 1))
    grille(truck, g, y - 0.004, "bold", 0.045, mat, bars=bars, deep=-0.006)
    badge(truck, "FAIRHAUL", 0.062, FRONT(0, y - 0.006, z - 0.115), mat)


def norvane(truck, mat="Chrome"):
    pass


def kesterwood(truck, mat="Chrome", bottom=0.80, wedge=True):
    """keystone: wide on top, narrow at the foot, fine slats, a wedge at the crown"""
    H = truck.hood
    o = shell(H, truck, 0.0, bottom, 0.006)
    z = top(o)
    grille(truck, o, H.y0 + 0.01, "louvre", 0.058, mat)
    if wedge:
        k = round_corners([(-0.065, -0.15), (0.065, -0.15), (0.105, 0.035), (-0.105, 0.035)], 0.012, truck.by_detail(2, 0))
        rings(truck.body, k, [(0, -0.02), (0, 0.030), (0.012, 0.042)], FRONT(0, H.y0 - 0.018, z), mat, cap=mat)


def pellbrook(truck, mat="Chrome", bars=9, bottom=0.76, rib=True):
    """pointed arch with a few strong ribs, like a church window"""
    H = truck.hood
    o = shell(H, truck, 0.0, bottom, 0.012)
    z = top(o)
    grille(truck, o, H.y0 + 0.01, "fang", 0.05, mat, bars=bars)
    if rib:
        tube(
            truck.body,
            [
                (0, H.y0 - 0.022, bottom + 0.02),
                (0, H.y0 - 0.045, lerp(bottom, z, 0.6)),
                (0, H.y0 - 0.030, z - 0.01),
                (0, H.y0 + 0.10, z + 0.028),
                (0, H.y0 + 0.34, z + 0.035),
            ],
            [0.020, 0.024, 0.022, 0.016, 0.004],
            truck.by_detail(8, 4),
            mat,
        )


def stannard(truck, mat="Paint", bars=6, bottom=0.96, frame=None):
    """flat painted plate with two square nostrils"""
    H = truck.hood
    o, y = plate(truck, bottom, 0.01)
    z = top(o)
    w = H.wf - 0.07
    z0, z1 = bottom + 0.09, z - 0.17
    for s in (-1, 1):
        g = round_corners([(s * 0.045, z0), (s * w, z0), (s * w, z1), (s * 0.045, z1)][::s], 0.05, truck.by_detail(3, 1))
        grille(truck, g, y - 0.004, "vertical", 0.036, frame or mat, bars=bars, deep=-0.006)
    badge(truck, "STANNARD", 0.060, FRONT(0, y - 0.004, z - 0.095), "Steel" if mat == "Paint" else "Chrome")


def westhorn(truck, mat="Chrome", bottom=0.78, horns=True):
    """two raised shoulders like horns, a dip between them, fine mesh and a chrome V"""
    H = truck.hood
    o = shell(H, truck, 0.03, bottom, 0.02)
    grille(truck, o, H.y0, "cross", 0.060, mat)
    z = top(o)
    c = [v[1] for v in o if abs(v[0]) < 0.02]
    zc = max(c) if c else z - 0.1
    w = H.wf * 0.80
    k = truck.by_detail(8, 4)
    tube(
        truck.body,
        bend([(w, H.y0 - 0.028, z - 0.10), (0.05, H.y0 - 0.045, bottom + 0.20), (0, H.y0 - 0.045, bottom + 0.17)], 0.05, 2),
        0.020,
        k,
        mat,
        mirror=True,
    )
    if horns:
        tube(
            truck.body,
            [(H.wf * 0.93, H.y0 + 0.0, z - 0.055), (H.wf * 0.99, H.y0 - 0.015, z + 0.02), (H.wf * 1.03, H.y0 + 0.03, z + 0.115)],
            [0.036, 0.028, 0.006],
            k,
            mat,
            mirror=True,
        )


def macklin(truck, mat="Chrome", bars=4, bottom=0.76):
    """heavy jaw: a few massive bars right across, bolted at both ends"""
    H = truck.hood
    o = shell(H, truck, 0, bottom, 0.01)
    i = grille(truck, o, H.y0, "bold", 0.062, mat, bars=bars)
    z = top(o)
    lo, hi = i.min(0), i.max(0)
    for k in range(bars):
        zz = lerp(lo[1], hi[1], (k + 0.5) / bars)
        chamfered_box(truck.body, (H.wf * 0.99, H.y0 - 0.012, zz), (0.085, 0.07, 0.085), truck.by_detail(0.014, 0), mat, mirror=True)


def valdern(truck, mat="Chrome", bottom=0.74, slots=2):
    """closed painted nose with thin wide slots"""
    H = truck.hood
    o, y = plate(truck, bottom)
    z = top(o)
    h = (z - bottom) / (slots + 1.2)
    for k in range(slots):
        zc = bottom + 0.10 + (k + 0.5) * h
        w = H.wf - 0.045 - k * 0.03
        g = round_corners(
            [(-w, zc - h * 0.33), (w, zc - h * 0.33), (w - 0.03, zc + h * 0.33), (-w + 0.03, zc + h * 0.33)],
            h * 0.28,
            truck.by_detail(4, 1),
        )
        grille(truck, g, y - 0.004, "vertical", 0.022, mat, bars=truck.by_detail(17, 9), deep=-0.006)
    badge(truck, "V", 0.085, FRONT(0, y - 0.004, z - 0.055), mat)


def oval(truck, mat="Chrome", bars=7, bottom=0.80, name=""):
    """rounded mouth of the small makers"""
    H = truck.hood
    o, y = plate(truck, bottom)
    z = top(o)
    w = H.wf * 0.80
    g = round_corners([(-w, bottom + 0.05), (w, bottom + 0.05), (w * 0.85, z - 0.14), (-w * 0.85, z - 0.14)], 0.20, truck.by_detail(5, 2))
    grille(truck, g, y - 0.004, "horizontal", 0.04, mat, bars=bars, deep=-0.006)
    if name:
        badge(truck, name, 0.055, FRONT(0, y - 0.004, z - 0.085), mat)


def army(truck, mat="Paint", bars=11, bottom=1.04):
    H = truck.hood
    o = shell(H, truck, -0.04, bottom)
    grille(truck, o, H.y0 + 0.01, "vertical", 0.05, mat, bars=bars)


def face(truck):
    f = truck.spec["face"]
    f = dict(kind=f) if isinstance(f, str) else dict(f)
    globals()[f.pop("kind")](truck, **f)
