"""The faces of the makers. A maker keeps its shape of opening from the first tier to the last; only metal and number of bars change."""
import math, os
import numpy as np
from shapes import *
from truckgen import grille

def shell(H, T, top=0, bottom=.80, grow=.0):
    """outline of the nose: the hood section closed at the bottom"""
    s = H.sec(H.y0 + H.nose, H.n, -grow)[::-1]; o = [(x, z + top) for x, z in s if z > bottom + .05]; x0 = o[0][0]
    o = np.array([(o[-1][0]*1.0, bottom)] + [(x0, bottom)] + o); return o if np.sum(o[:, 0]*np.roll(o[:, 1], -1) - np.roll(o[:, 0], -1)*o[:, 1]) > 0 else o[::-1]
def letters(text, h, depth):
    import bpy
    c = bpy.data.curves.new('t', 'FONT'); c.body = text; c.size = h*1.4; p = '/usr/share/fonts/truetype/dejavu/DejaVuSansCondensed-BoldOblique.ttf'
    if os.path.exists(p): c.font = bpy.data.fonts.load(p, check_existing=True)
    c.align_x = 'CENTER'; c.align_y = 'CENTER'; c.extrude = depth/2; c.resolution_u = 1; c.space_character = 1.15
    o = bpy.data.objects.new('t', c); bpy.context.scene.collection.objects.link(o); bpy.context.view_layer.update(); me = o.to_mesh()
    V = np.array([v.co[:] for v in me.vertices]); F = [list(p.vertices) for p in me.polygons if not all(V[i][2] < 1e-5 for i in p.vertices)]; bpy.data.objects.remove(o); return V, F
def badge(T, text, h, fr, mat='Chrome', depth=.014, b=None):
    if T.near: q, ex, ey, en = fr; V, F = letters(text, h, depth); (b or T.body).piece([q + ex*v[0] + ey*v[1] + en*v[2] for v in V], F, mat)
def hood_badge(T, text, h, y, z, mat='Chrome', depth=.016, lift=.004):
    """maker's name on both sides of the hood, bent along its surface"""
    if not T.near: return
    H = T.H; V, F = letters(text, h, depth); memo = {}
    def x(yy, zz):
        k = round(yy, 2)
        if k not in memo: s = H.sec(yy, H.n); s = s[len(s)//2:]; memo[k] = s[::-1]
        return np.interp(zz, memo[k][:, 1], memo[k][:, 0])
    for s in (1, -1): T.body.piece([(s*(x(y + s*v[0], z + v[1]) + v[2] + lift), y + s*v[0], z + v[1]) for v in V], F, mat)

def plate(T, bottom=.84, out=.0, mat='Paint'):
    """painted front of the hood, for faces that do not fill it"""
    H = T.H; o = shell(H, T, 0, bottom, .004); rings(T.body, o, T.q([(0, -.06), (0, -.006), (.014, .012)], [(0, -.06), (.01, .012)]), FRONT(0, H.y0 + H.nose*.4 - out, 0), mat, cap=mat); return o, H.y0 + H.nose*.4 - out - .012
def top(o): return o[:, 1].max()

def grendal(T, mat='Chrome', bars=17, bottom=.80, spine=True):
    """tall radiator with cut shoulders, upright bars and one thick spine"""
    H = T.H; o = shell(H, T, .02, bottom, .015); grille(T, o, H.y0, 'vertical', .065, mat, bars=bars); z = top(o)
    if spine: cbox(T.body, (0, H.y0 - .030, (bottom + z)/2), (.060, .030, z - bottom - .07), T.q(.012, 0), mat)
    cbox(T.body, (0, H.y0 - .020, z - .035), (.24, .050, .085), T.q(.014, 0), mat)
def fairhaul(T, mat='Chrome', bars=4, bottom=.84, name=True):
    """broad mouth, wider at the bottom, a few thick bars; the maker's name stands on the painted brow"""
    H = T.H; o, y = plate(T, bottom); z = top(o); zt = z - .20; w0, w1 = H.wf*.74, H.wf*1.02; g = soft([(-w1, bottom + .01), (w1, bottom + .01), (w0, zt), (-w0, zt)], [.06, .06, .13, .13], T.q(4, 1))
    grille(T, g, y - .004, 'bold', .045, mat, bars=bars, deep=-.006); badge(T, 'FAIRHAUL', .062, FRONT(0, y - .006, z - .115), mat)
def norvane(T, mat='Chrome'): pass
def kesterwood(T, mat='Chrome', bottom=.80, wedge=True):
    """keystone: wide on top, narrow at the foot, fine slats, a wedge at the crown"""
    H = T.H; o = shell(H, T, .0, bottom, .006); z = top(o); grille(T, o, H.y0 + .01, 'louvre', .058, mat)
    if wedge: k = soft([(-.065, -.15), (.065, -.15), (.105, .035), (-.105, .035)], .012, T.q(2, 0)); rings(T.body, k, [(0, -.02), (0, .030), (.012, .042)], FRONT(0, H.y0 - .018, z), mat, cap=mat)
def pellbrook(T, mat='Chrome', bars=9, bottom=.76, rib=True):
    """pointed arch with a few strong ribs, like a church window"""
    H = T.H; o = shell(H, T, .0, bottom, .012); z = top(o); grille(T, o, H.y0 + .01, 'fang', .05, mat, bars=bars)
    if rib:
        tube(T.body, [(0, H.y0 - .022, bottom + .02), (0, H.y0 - .045, lerp(bottom, z, .6)), (0, H.y0 - .030, z - .01), (0, H.y0 + .10, z + .028), (0, H.y0 + .34, z + .035)], [.020, .024, .022, .016, .004], T.q(8, 4), mat)
def stannard(T, mat='Paint', bars=6, bottom=.96, frame=None):
    """flat painted plate with two square nostrils"""
    H = T.H; o, y = plate(T, bottom, .01); z = top(o); w = H.wf - .07; z0, z1 = bottom + .09, z - .17
    for s in (-1, 1):
        g = soft([(s*.045, z0), (s*w, z0), (s*w, z1), (s*.045, z1)][::s], .05, T.q(3, 1)); grille(T, g, y - .004, 'vertical', .036, frame or mat, bars=bars, deep=-.006)
    badge(T, 'STANNARD', .060, FRONT(0, y - .004, z - .095), 'Steel' if mat == 'Paint' else 'Chrome')
def westhorn(T, mat='Chrome', bottom=.78, horns=True):
    """two raised shoulders like horns, a dip between them, fine mesh and a chrome V"""
    H = T.H; o = shell(H, T, .03, bottom, .02); grille(T, o, H.y0, 'cross', .060, mat); z = top(o); c = [v[1] for v in o if abs(v[0]) < .02]; zc = max(c) if c else z - .1; w = H.wf*.80
    k = T.q(8, 4); tube(T.body, bend([(w, H.y0 - .028, z - .10), (.05, H.y0 - .045, bottom + .20), (0, H.y0 - .045, bottom + .17)], .05, 2), .020, k, mat, mirror=True)
    if horns: tube(T.body, [(H.wf*.93, H.y0 + .0, z - .055), (H.wf*.99, H.y0 - .015, z + .02), (H.wf*1.03, H.y0 + .03, z + .115)], [.036, .028, .006], k, mat, mirror=True)
def macklin(T, mat='Chrome', bars=4, bottom=.76):
    """heavy jaw: a few massive bars right across, bolted at both ends"""
    H = T.H; o = shell(H, T, 0, bottom, .01); i = grille(T, o, H.y0, 'bold', .062, mat, bars=bars); z = top(o); lo, hi = i.min(0), i.max(0)
    for k in range(bars):
        zz = lerp(lo[1], hi[1], (k + .5)/bars); cbox(T.body, (H.wf*.99, H.y0 - .012, zz), (.085, .07, .085), T.q(.014, 0), mat, mirror=True)
def valdern(T, mat='Chrome', bottom=.74, slots=2):
    """closed painted nose with thin wide slots"""
    H = T.H; o, y = plate(T, bottom); z = top(o); h = (z - bottom)/ (slots + 1.2)
    for k in range(slots):
        zc = bottom + .10 + (k + .5)*h; w = H.wf - .045 - k*.03; g = soft([(-w, zc - h*.33), (w, zc - h*.33), (w - .03, zc + h*.33), (-w + .03, zc + h*.33)], h*.28, T.q(4, 1)); grille(T, g, y - .004, 'vertical', .022, mat, bars=T.q(17, 9), deep=-.006)
    badge(T, 'V', .085, FRONT(0, y - .004, z - .055), mat)
def oval(T, mat='Chrome', bars=7, bottom=.80, name=''):
    """rounded mouth of the small makers"""
    H = T.H; o, y = plate(T, bottom); z = top(o); w = H.wf*.80; g = soft([(-w, bottom + .05), (w, bottom + .05), (w*.85, z - .14), (-w*.85, z - .14)], .20, T.q(5, 2)); grille(T, g, y - .004, 'horizontal', .04, mat, bars=bars, deep=-.006)
    if name: badge(T, name, .055, FRONT(0, y - .004, z - .085), mat)
def army(T, mat='Paint', bars=11, bottom=1.04):
    H = T.H; o = shell(H, T, -.04, bottom); grille(T, o, H.y0 + .01, 'vertical', .05, mat, bars=bars)
def face(T):
    f = T.P['face']; f = dict(kind=f) if isinstance(f, str) else dict(f); globals()[f.pop('kind')](T, **f)
