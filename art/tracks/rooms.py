"""The places beside the track: garage, store, podium and the photo corner.
   blender -b -P rooms.py -- Garage Store TournamentFinished Icons_render      (the podium needs the sky of Festival_Night)"""
import sys, os, json, math, random, time, tempfile
HERE = os.path.dirname(os.path.abspath(__file__)); sys.path.insert(0, HERE)
import numpy as np
from PIL import Image
from mathutils import Vector
from kit import *
from bake import Baker, Glb, write_cell, env_disc, RANGE
from themes import THEMES
import kit_festival as KF
TEXD = os.path.join(HERE, '..', '..', 'content', 'tracks', 'textures'); SC = os.path.join(HERE, '..', '..', 'content', 'tracks', 'scenes'); TMP = os.path.join(tempfile.gettempdir(), 'track_look', '')
W, D, H = 14., 10., 6.4                # garage: half width (x), half depth (y), height; trucks look towards -y
DIM = dict(sun=(0, 0, 1), sunColor=[0, 0, 0], ambient=[.02, .022, .026], groundLight=[.1, .1, .1])
WARM = (1, .90, .74); COOL = (.86, .94, 1.)

def wall(g, a, b, z0, z1, strip, tint, nx, nz=1, **k):
    a, b = Vector(a), Vector(b)
    for i in range(nx):
        for j in range(nz): p, q = a.lerp(b, i/nx), a.lerp(b, (i+1)/nx); u, v = z0+(z1-z0)*j/nz, z0+(z1-z0)*(j+1)/nz; g.quad((p.x, p.y, u), (q.x, q.y, u), (q.x, q.y, v), (p.x, p.y, v), strip, tint, u0=(p-a).length/8, v=(j/nz, (j+1)/nz), **k)

def tool_chest(g, col=RED, w=1.3, rows=5, h=.95):
    g.box(0, 0, .14, w, .58, h, 'plain', col, .03, 'rubber', ttint=(.7, .7, .7)); y = -.296
    for i in range(rows):
        z = .20+i*(h-.1)/rows; hh = (h-.1)/rows-.03; g.quad((-w/2+.05, y, z), (w/2-.05, y, z), (w/2-.05, y, z+hh), (-w/2+.05, y, z+hh), 'plain', tuple(c*.86 for c in col), cast=0); g.box(0, y-.015, z+hh*.72, w*.8, .03, .03, 'plain', (.8, .8, .8), cast=0)
    for x in (-w/2+.12, w/2-.12): g.cyl((x-.03, 0, .07), (x+.03, 0, .07), .07, n=8, strip='rubber')
def bench(g, L=3.6):
    g.box(0, 0, .86, L, .8, .07, 'wood', (.95, .95, .95), .015, bottom=True)
    for x in (-L/2+.1, L/2-.1, 0): g.box(x, 0, 0, .08, .7, .86, 'steel', (.10, .22, .25))
    g.box(0, 0, .22, L-.2, .66, .04, 'steel', (.3, .32, .34)); g.box(-L*.36, -.1, .93, .22, .30, .20, 'plain', (.07, .12, .20), .03); g.cyl((-L*.36, -.34, 1.08), (-L*.36, .16, 1.08), .04, n=6, tint=GALV); g.box(-L*.36, -.22, 1.0, .2, .07, .18, 'plain', (.10, .18, .28), .02)
    g.box(.3, .05, .93, .5, .28, .22, 'plain', RED, .02); g.box(.95, .1, .93, .24, .24, .30, 'plain', (.75, .75, .72), .02); g.cyl((1.3, .0, .93), (1.3, .0, 1.16), .07, n=8, tint=YEL); g.cyl((1.45, .1, .93), (1.45, .1, 1.12), .06, n=8, tint=BLUE)
    for i in range(3): g.box(-.5+i*.18, .05, .26, .16, .4, .26+.06*i, 'plain', (TEAL, YEL, (.3, .3, .32))[i], .01)
def pegboard(g, w=3.4, h=1.25):
    g.quad((-w/2, 0, 0), (w/2, 0, 0), (w/2, 0, h), (-w/2, 0, h), 'wood', (.60, .60, .60)); r = random.Random(4); x = -w/2+.15
    while x < w/2-.15:
        for row in (0, 1):
            L = r.uniform(.22, .48); z = h-.08-row*.60; c = r.choice([GALV, GALV, (.35, .36, .38), RED, YEL]); k = r.random()
            g.box(x, -.02, z-L, .035, .03, L, 'plain', c, cast=0)
            if k < .5: g.box(x, -.025, z-.07, .10, .035, .07, 'plain', c, cast=0)
            elif k < .8: g.box(x, -.025, z-L, .07, .045, L*.42, 'plain', r.choice([RED, YEL, BLUE, DARK]), cast=0)
        x += r.uniform(.12, .19)
def shelf(g, L=3.2, h=2.9, seed=1):
    r = random.Random(seed)
    for x in (-L/2, L/2):
        for y in (-.35, .35): g.box(x, y, 0, .07, .07, h, 'plain', (.06, .18, .36))
    for z in (.15, 1.0, 1.85, 2.7):
        g.box(0, 0, z, L, .74, .06, 'steel', (.76, .30, .05), bottom=True); x = -L/2+.1
        while x < L/2-.35 and z < 2.8:
            w = r.uniform(.28, .6); hh = r.uniform(.22, .62); k = r.random()
            if k < .62: g.box(x+w/2, r.uniform(-.05, .05), z+.06, w*.94, r.uniform(.4, .6), hh, 'plain', r.choice([(.46, .33, .20), (.50, .37, .24), (.40, .28, .17), (.30, .32, .34), RED, TEAL]), .012)
            elif k < .85: g.cyl((x+w/2, 0, z+.06), (x+w/2, 0, z+.06+min(hh, .42)), min(w/2, .20), n=10, tint=r.choice([BLUE, (.6, .6, .58), YEL, RED]))
            x += w+r.uniform(.02, .08)
def tyre(g, x, y, z, r=.52, w=.30, ax='z'):
    d = Vector((0, 0, 1)) if ax == 'z' else Vector((1, 0, 0)) if ax == 'x' else Vector((0, 1, 0)); p = Vector((x, y, z))
    g.cyl(p, p+d*w*.2, r*.90, r, 14, 'rubber', (.62, .62, .64), cap=False); g.cyl(p+d*w*.2, p+d*w*.8, r, r, 14, 'rubber', (.5, .5, .52), cap=False); g.cyl(p+d*w*.8, p+d*w, r, r*.9, 14, 'rubber', (.62, .62, .64), cap=False)
    y0 = STRIP['rubber'][0]+.012
    for q, s in ((p+d*w, 1), (p, -1)):
        a = Vector((1, 0, 0)) if abs(d.x) < .5 else Vector((0, 1, 0)); b = d.cross(a)
        for i in range(14):
            t0, t1 = 2*math.pi*i/14, 2*math.pi*(i+1)/14; e = lambda t, k: q+(a*math.cos(t)+b*math.sin(t))*r*k; F = [e(t0, .55), e(t0, .9), e(t1, .9), e(t1, .55)]; g.face(F if s < 0 else F[::-1], [(0, y0)]*4, 'trim', (.5, .5, .52)); F = [q-d*.04*s, e(t0, .55)-d*.04*s, e(t1, .55)-d*.04*s]; g.face(F if s < 0 else F[::-1], [(0, STRIP['plain'][0]+.012)]*3, 'trim', (.70, .71, .73) if i % 2 else (.42, .43, .45))
def strip_light(g, x, y, z, L=3.4, col=COOL, p=6.5, ax='y'):
    dx, dy = (L/2, .09) if ax == 'x' else (.09, L/2); g.box(x, y, z+.02, 2*dx+.08, 2*dy+.08, .09, 'steel', (.7, .7, .7), cast=0); g.quad((x-dx, y+dy, z), (x+dx, y+dy, z), (x+dx, y-dy, z), (x-dx, y-dy, z), 'plain', col, emis=4.2, cast=0)
    for k in (-.38, 0, .38): g.lamp(x+(L*k if ax == 'x' else 0), y+(L*k if ax == 'y' else 0), z-.04, p/3, col, (0, 0, -1), 0., 22)
    for k in (-.33, 0, .33): g.glow(x+(L*k if ax == 'x' else 0), y+(L*k if ax == 'y' else 0), z-.05, 1.5, tuple(c*.16 for c in col))

def yard(g, D, dw):
    """evening outside the roll-up door: apron under lamps, trailers, containers, a hall, a burning sky"""
    for i in range(7):
        for j in range(6): x, y = -21+i*6, D+j*4; g.quad((x, y, -.01), (x+6, y, -.01), (x+6, y+4, -.01), (x, y+4, -.01), 'concrete', (.34, .32, .30), cast=0)
    K = [(-1, (1.25, .62, .20)), (1.5, (1.2, .48, .16)), (4, (.95, .32, .18)), (7.5, (.52, .20, .24)), (12, (.22, .13, .27)), (20, (.07, .07, .18))]; n = 20
    def c(z): i = max(k for k in range(len(K)-1) if K[k][0] <= z); (z0, a), (z1, b) = K[i], K[i+1]; t = (z-z0)/(z1-z0); return tuple(p+(q-p)*t for p, q in zip(a, b))
    for i in range(n): z = -1+20.5*i/n; z1 = -1+20.5*(i+1)/n; [g.flat([(x, D+34, z), (x+24, D+34, z), (x+24, D+34, z1), (x, D+34, z1)], tuple(min(1, v*.8) for v in c((z+z1)/2)), emis=1.25, cast=0) for x in (-48, -24, 0, 24)]
    for x, w, h in ((-20, 9, 7), (-11.5, 5, 9.5), (-5, 8, 5.5), (3, 4, 12), (9, 10, 6), (18, 7, 8.5)): g.flat([(x-w/2, D+33, 0), (x+w/2, D+33, 0), (x+w/2, D+33, h), (x-w/2, D+33, h)], (.10, .045, .06), cast=0, emis=.5); [g.flat([(x-w*.4+q*w*.2, D+32.9, h*.35), (x-w*.4+q*w*.2+.7, D+32.9, h*.35), (x-w*.4+q*w*.2+.7, D+32.9, h*.35+.9), (x-w*.4+q*w*.2, D+32.9, h*.35+.9)], (1, .74, .42), cast=0, emis=1.2) for q in range(4) if (q+int(h)) % 2]
    for x, y, a, t in ((-7.5, D+15, 82, (.62, .60, .54)), (-11.5, D+16, 86, (.10, .22, .26))): g.put(trailer, x, y, a, t, RED)
    for x, y, z, t in ((6.5, D+17, 0, RED), (6.9, D+17, 2.6, BLUE), (6.5, D+20, 0, ORANGE), (11, D+15, 0, TEAL)): g.put(container, x, y, 12, 8, t, z=z)
    for x in (-4.6, 4.6): g.cyl((x, D+9.5, 0), (x, D+9.5, 6.6), .10, .07, 6, tint=(.2, .2, .22)); g.box(x, D+9.2, 6.5, .4, .8, .14, 'plain', (1, .72, .38), emis=4, bottom=True); g.glow(x, D+9.1, 6.4, 3.2, (.8, .5, .22)); g.lamps.append(((x, D+9, 6.3), 95, (1, .66, .34), (0, 0, -1), 0, 26))
    for x, y in ((3.1, D+3.4), (-3.2, D+5.2)): g.put(cone, x, y)

def front_wall(g):
    """what one sees behind a truck's tail: windows on the evening, lockers, a trophy shelf, more tools"""
    with g.at(0, -D, 0, 180):
        for x in (-9.6, -5.2, 5.2, 9.6):
            g.box(x, -.04, 3.3, 3.5, .1, 2.05, 'steel', (.08, .17, .20), bottom=True)
            for j, c in enumerate(((1, .50, .17), (.86, .30, .19), (.42, .20, .34))):
                for i in range(4): a, z = x-1.66+i*.84, 3.39+j*.64; g.flat([(a, -.1, z), (a+.78, -.1, z), (a+.78, -.1, z+.58), (a, -.1, z+.58)], c, emis=.85, cast=0)
            g.lamp(x, -.9, 4.1, 3.5, (1, .55, .30), (0, -1, -.7), 0., 10); g.glow(x, -.3, 3.9, 4.6, (.10, .045, .02))
        g.rect(SIGN['bill2'], (-2.6, -.03, 2.75), (2.6, -.03, 2.75), (2.6, -.03, 5.35), (-2.6, -.03, 5.35), 'signs', (.9, .9, .9), cast=0)
        for i in range(6):
            x = -7.4+i*.56; g.box(x, -.3, .08, .53, .5, 1.95, 'plain', (TEAL, (.07, .17, .36))[i % 3 == 1], .015); g.box(x, -.56, 1.62, .34, .02, .24, 'vents', (.5, .5, .5), cast=0); g.box(x+.18, -.57, .95, .035, .03, .2, 'plain', GALV, cast=0)
        g.box(0, -.2, 1.75, 3.8, .36, .05, 'wood', (.9, .9, .9), bottom=True)
        for i, (h, c) in enumerate(((.42, GALV), (.58, YEL), (.74, YEL), (.5, ORANGE), (.42, GALV))):
            x = -1.4+i*.7; g.box(x, -.2, 1.8, .2, .2, .09, 'plain', DARK); g.cyl((x, -.2, 1.89), (x, -.2, 1.8+h*.55), .06, .025, 6, 'plain', c, cap=False); g.cyl((x, -.2, 1.8+h*.55), (x, -.2, 1.8+h), .04, .15, 8, 'plain', c)
        with g.at(-1., -.45): tool_chest(g, RED, 1.6, 6, 1.05)
        with g.at(.9, -.45): tool_chest(g, (.10, .11, .12), 1.6, 6, 1.05)
        with g.at(5.6, -.5): bench(g)
        with g.at(5.6, -.08, 1.68): pegboard(g)
        with g.at(9.7, -.5): shelf(g, 3.2, 2.9, 8)
        for x, n in ((-9.2, 4), (-10.4, 5), (-11.6, 2)): [tyre(g, x, -.7, .02+i*.31) for i in range(n)]

def garage():
    g = Geo(); r = random.Random(3); low = (.055, .15, .17); up = (.40, .42, .43); ceil = (.13, .14, .15)
    # back wall (y = D) with the roll-up door in the middle, side walls, front wall behind the camera
    dw, dh, gap = 2.6, 4.7, .95
    for a, b, n in (((-W, D), (-dw, D), 8), ((dw, D), (W, D), 8)):
        wall(g, a, b, 0, 1.5, 'concrete', low, n); wall(g, a, b, 1.5, 1.62, 'plain', YEL, n); wall(g, a, b, 1.62, H, 'corrugated', up, n, 3)
    wall(g, (-dw, D), (dw, D), dh, H, 'corrugated', up, 4)
    for x0, x1, y0, y1, n in ((-W, -W, -D, D, 12), (W, W, D, -D, 12), (W, -W, -D, -D, 14)):
        wall(g, (x0, y0), (x1, y1), 0, 1.5, 'concrete', low, n); wall(g, (x0, y0), (x1, y1), 1.5, 1.62, 'plain', YEL, n); wall(g, (x0, y0), (x1, y1), 1.62, H, 'corrugated', up, n, 3)
    # door: slats, frame, the yard outside shows under the open edge
    g.tag = '@door'
    for j in range(3): wall(g, (-dw, D+.12), (dw, D+.12), gap+(dh-gap)*j/3, gap+(dh-gap)*(j+1)/3, 'slats', (.62, .64, .66), 5); wall(g, (dw, D+.16), (-dw, D+.16), gap+(dh-gap)*j/3, gap+(dh-gap)*(j+1)/3, 'slats', (.8, .5, .34), 2)
    g.box(0, D+.08, gap-.12, 2*dw, .12, .14, 'hazard', (1, 1, 1), bottom=True); g.tag = ''
    g.box(0, D-.15, dh, 2*dw+.7, .5, .62, 'steel', (.10, .22, .25), .05, bottom=True)
    for s in (-1, 1): g.box(s*(dw+.14), D-.06, 0, .28, .22, dh, 'steel', (.10, .22, .25), .03); g.box(s*(dw+.45), D-.35, 0, .22, .22, 1.1, 'hazard', (1, 1, 1), .03)
    yard(g, D, dw)
    for x in (-1.8, -.6, .6, 1.8): g.lamps.append(((x, D+.35, .55), 4.2, (1, .58, .26), (0, -1, -.12), .0, 12))
    # ceiling, steel beams, crane rail
    for i in range(7):
        for j in range(5): a, b, c, d = -W+i*4, -W+(i+1)*4, -D+j*4, -D+(j+1)*4; g.quad((a, d, H), (b, d, H), (b, c, H), (a, c, H), 'corrugated', ceil, u0=i*.5)
    for y in (-6., 0, 6.):
        g.box(0, y, H-.46, 2*W, .26, .42, 'steel', (.62, .25, .05), bottom=True, top='none')
        for x in (-W+.16, W-.16): g.box(x, y, 0, .30, .30, H-.46, 'steel', (.62, .25, .05), .03, top='none')
    g.box(0, 2.2, H-.86, 2*W-.6, .30, .34, 'hazard', (1, .95, .8), bottom=True, top='none'); g.box(11.2, 2.2, H-1.4, .8, .5, .5, 'steel', YEL, .05, bottom=True); g.cyl((11.2, 2.2, H-1.4), (11.2, 2.2, 3.3), .022, n=4, tint=GALV, cap=False); g.cyl((11.2, 2.2, 3.3), (11.2, 2.2, 3.02), .10, .05, 8, tint=YEL)
    # strip lights: two rows over each place, a bright frame over the middle one
    for c in (-7.6, 0, 7.6):
        for s in (-1.75, 1.75):
            for y in (-4.4, -.4, 3.6): strip_light(g, c+s, y, H-.95, 3.3, COOL if c == 0 else WARM, 11.5 if c == 0 else 5.5)
    # back wall furniture
    with g.at(-5.6, D-.62): tool_chest(g, RED); 
    with g.at(-4.2, D-.62): tool_chest(g, RED, 1.3, 6, 1.15)
    with g.at(-8.6, D-.6): bench(g)
    with g.at(-8.6, D-.08, 1.45): pegboard(g)
    with g.at(-12., D-.65): shelf(g)
    with g.at(12.0, D-.65): shelf(g, 3.2, 2.9, 5)
    with g.at(8.3, D-.6): bench(g, 3.2)
    with g.at(8.3, D-.08, 1.45): pegboard(g, 3.0)
    with g.at(5.0, D-.62): tool_chest(g, (.05, .17, .34))
    for i in range(4): tyre(g, -12.9, 6.9-i*0, .02+i*.31)
    for i in range(3): tyre(g, -12.9, 5.6, .02+i*.31)
    for i in range(5): tyre(g, W-.8, 6.6-i*.42, .54, ax='y')
    for i in range(5): tyre(g, W-.8, 6.6-i*.42, 1.72, ax='y')
    for y in (4.5, 7.1):
        for z in (.02, 1.2): g.box(W-.8, y, z, .9, .06, .10, 'plain', (.06, .18, .36))
    for x, y, c in ((-13.2, 3.6, BLUE), (-12.5, 3.75, RED), (-13.1, 2.9, BLUE), (13.2, 2.6, RED), (13.1, 1.9, YEL)):
        with g.at(x, y): barrel(g, c)
    # compressor, jacks, cones, extinguishers, hose reel
    with g.at(13.0, -.6, 0, 90): g.cyl((-.8, 0, .55), (.8, 0, .55), .34, n=12, tint=RED); g.box(-.2, 0, .88, .7, .4, .42, 'vents', (.5, .5, .5), .03); [g.box(x, 0, 0, .08, .5, .3, 'plain', DARK) for x in (-.6, .6)]
    for x, y in ((-3.7, 3.6), (4.4, 6.3), (-10.9, -2.6)):
        with g.at(x, y, 0, r.uniform(0, 180)): g.box(0, 0, .06, 1.1, .34, .16, 'steel', RED, .03); g.cyl((-.4, 0, .16), (-1.1, 0, .95), .03, n=5, tint=GALV); [g.cyl((q, -.2, .07), (q, .2, .07), .07, n=8, strip='rubber') for q in (-.45, .45)]
    for x in (-3.3, 3.3): g.cyl((x, D-.14, 1.1), (x, D-.14, 1.62), .09, n=8, tint=RED)
    for x, y in ((-3.4, 8.6), (10.9, -7.4)):
        with g.at(x, y): cone(g)
    with g.at(3.9, 8.3, 0, -18): tool_chest(g, RED, 1.1, 5, .9)
    with g.at(-3.6, 7.6, 0, 20): tool_chest(g, (.10, .11, .12), 1.0, 5, .85)
    for x, y, a in ((10.6, 8.2, -35), (-11.6, -8.2, 125)):          # in the corners, where they hide no truck
        with g.at(x, y, 0, a):
            for q in (0, 120, 240): g.cyl((0, 0, .5), (.42*math.cos(math.radians(q)), .42*math.sin(math.radians(q)), .02), .02, n=4, tint=YEL, cap=False)
            g.cyl((0, 0, .4), (0, 0, 1.9), .022, n=5, tint=YEL); g.box(0, 0, 1.85, .5, .12, .34, 'plain', YEL, .02, bottom=True)
            g.quad((-.2, -.062, 1.89), (.2, -.062, 1.89), (.2, -.062, 2.15), (-.2, -.062, 2.15), 'plain', (1, .93, .80), emis=4, cast=0); g.glow(0, -.12, 2.02, 1.8, (.55, .48, .36)); g.lamp(0, -.25, 2.0, 7, (1, .88, .68), (0, -1, -.25), .1, 12)
    with g.at(11.4, 3.4, 0, 90): bench(g, 2.6)
    with g.at(W-.06, 3.4, 1.5, 90): pegboard(g, 2.6, 1.1)
    front_wall(g)
    # signs: painted boards and one neon frame
    g.rect(SIGN['banner2'], (-12.6, D-.03, 4.0), (-7.4, D-.03, 4.0), (-7.4, D-.03, 5.3), (-12.6, D-.03, 5.3), 'signs', (.9, .9, .9), cast=0); g.rect(SIGN['banner4'], (7.2, D-.03, 4.0), (12.4, D-.03, 4.0), (12.4, D-.03, 5.3), (7.2, D-.03, 5.3), 'signs', (.9, .9, .9), cast=0)
    g.rect(SIGN['bill0'], (-W+.03, .3, 2.3), (-W+.03, 5.5, 2.3), (-W+.03, 5.5, 4.9), (-W+.03, .3, 4.9), 'signs', (.9, .9, .9), cast=0); g.rect(SIGN['banner7'], (-W+.03, -5.4, 3.0), (-W+.03, -.8, 3.0), (-W+.03, -.8, 4.15), (-W+.03, -5.4, 4.15), 'signs', (.9, .9, .9), cast=0)
    g.rect(SIGN['banner0'], (W-.03, 5., 3.2), (W-.03, .2, 3.2), (W-.03, .2, 4.4), (W-.03, 5., 4.4), 'signs', (.9, .9, .9), cast=0)
    for a, b, c in (((-2.85, 0, 5.42), (2.85, 0, 5.42), (.05, .85, .95)), ((-2.85, 0, 5.95), (2.85, 0, 5.95), (1, .30, .10))): g.quad((a[0], D-.45, a[2]), (b[0], D-.45, a[2]), (b[0], D-.45, a[2]+.05), (a[0], D-.45, a[2]+.05), 'plain', c, emis=3.6, cast=0); [g.glow(a[0]+(b[0]-a[0])*t, D-.5, a[2], 1.3, tuple(q*.25 for q in c)) for t in (.1, .3, .5, .7, .9)]; [g.lamps.append(((a[0]+(b[0]-a[0])*t, D-.6, a[2]), 1.6, c, (0, -.6, -.4), 0., 6)) for t in (.2, .5, .8)]
    g.rect(SIGN['banner3'], (-2.2, D-.42, 5.52), (2.2, D-.42, 5.52), (2.2, D-.42, 5.92), (-2.2, D-.42, 5.92), 'signs', (.9, .9, .9), cast=0, emis=.5)
    return g

# ================================================================= store
def rim(g, x, y, z, r=.55, col=(.46, .47, .50)):
    """wheel on the wall, towards +x if y is None"""
    n = 16; p = lambda q, t, o: (x+o, y+q*math.cos(t), z+q*math.sin(t)); g.flat([p(r*1.16, 2*math.pi*i/n, 0) for i in range(n)], (.03, .03, .033), cast=0); g.flat([p(r, 2*math.pi*i/n, .03) for i in range(n)], col, cast=0); g.flat([p(r*.84, 2*math.pi*i/n, .04) for i in range(n)], (.05, .05, .055), cast=0)
    for k in range(6): t = k*math.pi/3; g.flat([p(r*.2, t-.5, .05), p(r*.84, t-.14, .06), p(r*.84, t+.14, .06), p(r*.2, t+.5, .05)], col, cast=0)
    g.flat([p(r*.24, 2*math.pi*i/n, .07) for i in range(n)], (.85, .3, .05), cast=0)
def street(g, D, W):
    """night street behind the glass: shop fronts, lit windows, lamps, parked vans, wet road"""
    r = random.Random(12); cols = [(.36, .17, .11), (.22, .24, .30), (.42, .34, .24), (.18, .26, .25), (.34, .30, .32)]
    for i in range(6): x0, x1 = -W-12+i*(2*W+24)/6, -W-12+(i+1)*(2*W+24)/6; [g.quad((x0, a, 0), (x1, a, 0), (x1, b, 0), (x0, b, 0), 'concrete', c, emis=e, cast=0) for a, b, c, e in ((D+.2, D+3.4, (.34, .32, .34), .36), (D+3.4, D+10.6, (.09, .09, .11), .5), (D+10.6, D+13, (.34, .32, .34), .42))]
    x = -W-12; k = 0
    while x < W+12:
        w = r.uniform(5.6, 8.6); h = r.uniform(8.5, 14); c = cols[k % 5]; y = D+13; q = lambda a, b, z0, z1, t, e, o=0, st=None: (g.quad((a, y-o, z0), (b, y-o, z0), (b, y-o, z1), (a, y-o, z1), st, t, emis=e, cast=0) if st else g.flat([(a, y-o, z0), (b, y-o, z0), (b, y-o, z1), (a, y-o, z1)], t, emis=e, cast=0))
        q(x, x+w, 0, h, tuple(v*.9 for v in c), .46, 0, 'concrete'); q(x+.4, x+w-.4, .5, 2.9, [(1, .72, .40), (.62, .88, 1), (1, .50, .62), (.9, .95, .7), (1, .62, .3)][k % 5], .62, .05); [q(x+.4+(w-.8)*j/4-.05, x+.4+(w-.8)*j/4+.05, .5, 2.9, (.03, .03, .04), .5, .08) for j in range(1, 4)]
        for j in range(5): a, b = x+.2+(w-.4)*j/5, x+.2+(w-.4)*(j+1)/5; g.flat([(a, y-1.3, 2.9), (b, y-1.3, 2.9), (b, y-.1, 3.5), (a, y-.1, 3.5)], (WHITE, cols[(k+2) % 5])[j % 2], emis=.42, cast=0)
        g.rect(SIGN['stall%d' % (k % 8)], (x+w/2-1.5, y-.2, 3.7), (x+w/2+1.5, y-.2, 3.7), (x+w/2+1.5, y-.2, 5.1), (x+w/2-1.5, y-.2, 5.1), 'signs', (1, 1, 1), emis=1.0, cast=0); nn = KF.NEON[k % 5]; q(x+w/2-1.6, x+w/2+1.6, 5.16, 5.26, nn, 3., .3); q(x+w/2-1.6, x+w/2+1.6, 3.56, 3.66, nn, 3., .3); g.glow(x+w/2, y-.6, 4.4, 4.5, tuple(v*.16 for v in nn))
        for z in np.arange(5.9, h-1.2, 2.5):
            for j in range(int(w//1.9)): on = r.random() < .55; a = x+.6+j*1.85; q(a, a+1.05, z, z+1.5, (1, .74, .42) if on and r.random() < .75 else (.7, .86, 1) if on else (.05, .06, .09), .62 if on else .5, .05)
        x += w; k += 1
    for x in (-13, -4.5, 4.5, 13): g.cyl((x, D+3.0, 0), (x, D+3.0, 5.4), .07, n=6, tint=(.08, .08, .09), cap=False, emis=.2); g.cyl((x, D+3, 5.4), (x, D+3, 5.9), .28, n=8, strip='plain', tint=(1, .84, .56), emis=3.4); g.glow(x, D+3, 5.7, 4.4, (.62, .46, .24)); g.lamps.append(((x, D+2.4, 4.6), 13, (1, .78, .5), (0, -.3, -1), 0, 9)); g.lamps.append(((x*.9, D-.6, 5.2), 9, (1, .78, .5), (0, -.8, -.5), 0, 14))
    for x, n in ((-10, 2), (-6.4, 1), (-2.2, 3), (2.8, 2), (7.2, 1), (10.4, 2)): people(g, x, D+1.9+r.random(), n, r=r, t=1.5)
    for x, c in ((-9, (.35, .06, .05)), (7.5, (.10, .22, .34))): g.box(x, D+9.2, .4, 5.0, 1.8, .9, 'plain', c, .2, emis=.28); g.box(x-.2, D+9.2, 1.3, 3.0, 1.6, .75, 'glass', (.6, .6, .6), .2, emis=.3); [g.cyl((x+q, D+8.2, .38), (x+q, D+8.4, .38), .38, n=10, tint=(.02, .02, .02), cap=True, emis=.2) for q in (-1.6, 1.6)]; g.glow(x-2.6, D+8.4, .8, 1.5, (.7, .08, .04))
def store():
    """showroom: turntable under a ring of light, glass front on a night street"""
    g = Geo(); W, D, H = 12., 10., 6.2; dark = (.040, .044, .054); n = 12
    for i in range(6):                                          # glass front: frames, sill, transom
        x0, x1 = -W+i*4, -W+(i+1)*4; g.box(x0, D, 0, .16, .22, H, 'steel', (.06, .06, .07), cast=.9)
    g.box(W, D, 0, .16, .22, H, 'steel', (.06, .06, .07), cast=.9); g.box(0, D, 0, 2*W, .3, .34, 'steel', (.06, .06, .07)); g.box(0, D, 4.35, 2*W, .14, .12, 'steel', (.06, .06, .07), bottom=True); g.box(0, D, H-.5, 2*W, .3, .5, 'steel', (.06, .06, .07), bottom=True); street(g, D, W)
    for x, s in ((-W, 1), (W, -1)):                              # side walls: slats of oak, light coves
        a, b = ((x, -D), (x, D)) if s > 0 else ((x, D), (x, -D)); wall(g, a, b, 0, .4, 'plain', (.04, .04, .045), 10); wall(g, a, b, .4, 3.9, 'plain', dark, 12, 2); wall(g, a, b, 3.9, H, 'plain', (.055, .06, .07), 10)
        for k in range(56):
            y = -D+.3+k*(2*D-.6)/55
            if s > 0 and -4.35 < y < 4.35 or s < 0 and -6.2 < y < 5.2: continue
            g.box(x+s*.06, y, .4, .10, .13, 3.5, 'wood', (.62, .46, .32), sides='XyY' if s > 0 else 'xyY', top='none', cast=0)
        g.quad(*([(x+.14, D-.2, 4.0), (x+.14, -D+.2, 4.0), (x+.14, -D+.2, 4.1), (x+.14, D-.2, 4.1)] if s > 0 else [(x-.14, -D+.2, 4.0), (x-.14, D-.2, 4.0), (x-.14, D-.2, 4.1), (x-.14, -D+.2, 4.1)]), 'plain', (1, .80, .54), emis=3.2, cast=0)
        for y in np.arange(-D+1.2, D, 2.2): g.lamps.append(((x+s*.5, y, 4.2), 3.6, (1, .76, .48), (-s*.5, 0, -1), 0, 9))
    for i, (y, c) in enumerate(((-3.2, (.46, .47, .50)), (-1.1, (.60, .38, .08)), (1.0, (.46, .47, .50)), (3.1, (.11, .11, .12)))): [rim(g, -W+.09, y, z, .72, c if (i+int(z)) % 2 else (.46, .47, .50)) for z in (1.35, 3.0)]
    for y in (-3.2, -1.1, 1.0, 3.1): g.lamps.append(((-W+1.6, y, 4.6), 4.2, (1, .95, .88), (-.5, 0, -1), .1, 10))
    g.rect(SIGN['led0'], (W-.10, -6, .9), (W-.10, 1.0, .9), (W-.10, 1.0, 3.8), (W-.10, -6, 3.8), 'signs', (1, 1, 1), emis=1.3, cast=0); g.rect(SIGN['banner7'], (W-.10, 1.4, 1.9), (W-.10, 5.0, 1.9), (W-.10, 5.0, 2.8), (W-.10, 1.4, 2.8), 'signs', (1, 1, 1), emis=.7, cast=0)
    for y in (-4, -1): g.lamps.append(((W-.6, y, 2.4), 10, (1, .42, .52), (-1, 0, -.2), 0, 13))
    for i in range(6):                                          # ceiling and back wall behind the camera
        for j in range(5): a, b, c, d = -W+i*4, -W+(i+1)*4, -D+j*4, -D+(j+1)*4; g.quad((a, d, H), (b, d, H), (b, c, H), (a, c, H), 'plain', (.075, .08, .09))
    wall(g, (W, -D), (-W, -D), 0, H, 'plain', dark, 8, 2)
    N = 60
    for R, w, z, e in ((4.7, .16, 5.35, 4.6), (2.9, .09, 5.7, 3.4)):       # rings of light
        for k in range(N): t0, t1 = 2*math.pi*k/N, 2*math.pi*(k+1)/N; f = lambda q, t, zz: (q*math.cos(t), q*math.sin(t)*.92, zz); g.flat([f(R-w, t1, z), f(R+w, t1, z), f(R+w, t0, z), f(R-w, t0, z)], (1, .97, .93), emis=e, cast=0); g.quad(f(R+w, t0, z), f(R+w, t1, z), f(R+w, t1, z+.22), f(R+w, t0, z+.22), 'plain', (.04, .04, .045), cast=0); g.quad(f(R-w, t1, z), f(R-w, t0, z), f(R-w, t0, z+.22), f(R-w, t1, z+.22), 'plain', (.3, .3, .3), cast=0, emis=.5); k % 5 == 0 and g.lamps.append((f(R, t0, z-.05), 9 if R > 4 else 5, (1, .96, .91), (0, 0, -1), 0, 18)); k % 6 == 0 and g.glow(*f(R, t0, z-.04), 1.3, (.11, .105, .10))
        [g.cyl((R*math.cos(t), R*.92*math.sin(t), z+.2), (R*math.cos(t), R*.92*math.sin(t), H), .015, n=3, tint=DARK, cap=False, cast=0) for t in (.5, 1.7, 2.9, 4.1, 5.3)]
    for x in (-9, 9):
        for y in (-6, -2, 2, 6): g.cyl((x, y, H-.45), (x, y, H), .12, n=8, tint=(.05, .05, .05)); g.flat([(x+.1*math.cos(-k), y+.1*math.sin(-k), H-.46) for k in np.linspace(0, 5.5, 8)], (1, .93, .82), emis=4.5, cast=0); g.lamps.append(((x, y, H-.5), 20, (1, .90, .76), (0, 0, -1), .45, 12))
    R = 5.9                                                      # turntable
    for k in range(48):
        t0, t1 = 2*math.pi*k/48, 2*math.pi*(k+1)/48; f = lambda q, t, z: (q*math.cos(t), q*math.sin(t), z); g.flat([f(R, t0, .16), f(R, t1, .16), (0, 0, .16)], (.060, .062, .070), cast=0); g.flat([f(R-.32, t1, .165), f(R-.32, t0, .165), f(R-.24, t0, .165), f(R-.24, t1, .165)], (.86, .50, .14), cast=0); g.quad(f(R, t0, .05), f(R, t1, .05), f(R, t1, .16), f(R, t0, .16), 'plain', (.5, .5, .52)); g.quad(f(R-.02, t0, .0), f(R-.02, t1, .0), f(R-.02, t1, .05), f(R-.02, t0, .05), 'plain', (.55, .85, 1), emis=3.2, cast=0); k % 4 == 0 and g.lamps.append((f(R+.15, t0, .06), .5, (.5, .8, 1), (math.cos(t0), math.sin(t0), -.3), 0, 3))
    # furniture: desk, sofas, plants, a chrome stack on a plinth
    g.box(9.3, -5.6, 0, 1.1, 3.8, 1.1, 'wood', (.60, .44, .30), .03, 'plain', ttint=(.08, .08, .09)); g.box(9.2, -6.3, 1.1, .06, .7, .42, 'plain', (.03, .03, .03)); g.box(9.3, -4.6, 1.1, .3, .3, .22, 'plain', RED, .05)
    for y in (3.4, 6.2): g.box(9.7, y, 0, 1.0, 2.1, .45, 'plain', (.30, .12, .06), .10); g.box(10.2, y, .3, .3, 2.1, .65, 'plain', (.26, .10, .05), .08)
    g.box(8.1, 4.8, .28, .8, 1.3, .07, 'wood', (.7, .5, .34), bottom=True); g.box(8.1, 4.8, 0, .5, .9, .28, 'plain', DARK)
    for x, y in ((-10.8, 8.6), (10.8, 8.6), (-10.9, -8), (10.9, 1.9)): g.cyl((x, y, 0), (x, y, .7), .30, .38, 10, 'concrete', (.6, .6, .58)); R2 = CUT['yucca']; g.card('yucca', x, y, 1.5, 1.35, .62, 30, True, (.9, 1.0, .9))
    for x, y in ((-9.3, 6.2), (-9.3, -6.4)): g.box(x, y, 0, 1.3, 1.3, .9, 'plain', (.75, .75, .74), .04); g.box(x, y, .9, .9, .6, .5, 'steel', (.7, .16, .05), .08); [g.cyl((x+q, y, 1.3), (x+q*1.5, y, 1.9), .07, .09, 8, tint=(.82, .83, .85), cap=False) for q in (-.3, -.1, .1, .3)]
    return g, W, D

# ================================================================= podium
def digit(g, n, x, y, z, h, col):
    """number of neon tubes towards -y"""
    w = h*.5; P = {1: [[(0, 0), (0, h)], [(0, h), (-w*.4, h*.78)]], 2: [[(-w/2, h), (w/2, h)], [(w/2, h), (w/2, h*.55)], [(w/2, h*.55), (-w/2, h*.42)], [(-w/2, h*.42), (-w/2, 0)], [(-w/2, 0), (w/2, 0)]], 3: [[(-w/2, h), (w/2, h)], [(w/2, h), (0, h*.56)], [(0, h*.56), (w/2, h*.42)], [(w/2, h*.42), (w/2, 0)], [(w/2, 0), (-w/2, 0)]]}[n]
    for (a, b), (c, d) in P: g.cyl((x+a, y, z+b), (x+c, y, z+d), .075, n=6, strip='plain', tint=col, emis=2.1, cast=0); g.glow(x+(a+c)/2, y-.1, z+(b+d)/2, 1.1, tuple(v*.10 for v in col))
def podium():
    """night of the winners: three truck places, screens, stands, paper in the air"""
    g = Geo(); W, D = 22., 17.; gold, silv, bron = (1, .46, .03), (.34, .72, 1), (1, .17, .05)
    for n, x, h, c, w in ((1, 0, 1.7, gold, 5.4), (2, -6.2, 1.2, silv, 5.0), (3, 6.2, .85, bron, 5.0)):
        y0, y1 = -4.4, 7.2; g.box(x, (y0+y1)/2, 0, w, y1-y0, h, 'steel', (.10, .10, .125), .0, 'steel', ttint=(.085, .08, .105))
        for i in range(4): g.quad((x-w/2+w*i/4, y0-.02, .1), (x-w/2+w*(i+1)/4, y0-.02, .1), (x-w/2+w*(i+1)/4, y0-.02, h-.12), (x-w/2+w*i/4, y0-.02, h-.12), 'plain', (.035, .03, .05), cast=0)
        for a, b in (((x-w/2, y0), (x+w/2, y0)), ((x+w/2, y0), (x+w/2, y1)), ((x-w/2, y1), (x-w/2, y0))): g.cyl((*a, h-.05), (*b, h-.05), .055, n=4, strip='plain', tint=c, emis=2.1, cast=0, cap=False)
        digit(g, n, x if n > 1 else x+.1, y0-.10, .16 if h > .6 else .08, h*.66 if n > 1 else h*.70, c)
        for q in (-2, 0, 2): g.lamps.append(((x+q, y0-.5, h*.6), 2.6, c, (0, -1, -.5), 0, 7)); g.glow(x+q, y0-.1, h-.05, 1.3, tuple(v*.10 for v in c))
        for q in (-1, 1): g.beam(x+q*w*.42, y1+1, .4, (q*.12, .1, 1), 30, tuple(v*.13 for v in c), 4.5, .12)
    for yaw, x, y, nm, w, h, z in ((-90, 0, 13.0, 'led0', 15.5, 7.75, 3.4), (-90, -13.6, 12.2, 'led1', 10.4, 5.2, 3.6), (-90, 13.6, 12.2, 'score', 10.4, 5.2, 3.6)):
        with g.at(x, y, 0, 90): g.sign(nm, w, h, z, back=True, th=.4, emis=1.35, tint=(1, 1, 1)); g.box(.2, 0, z-.4, .6, w+.6, .4, 'steel', DARK, bottom=True); g.box(.2, 0, z+h, .6, w+.6, .4, 'steel', DARK, bottom=True); g.box(.2, -w/2-.2, z-.4, .6, .4, h+.8, 'steel', DARK); g.box(.2, w/2+.2, z-.4, .6, .4, h+.8, 'steel', DARK)
    for x in (-19.6, -8.2, 8.2, 19.6): g.truss((x, 13.6, 0), (x, 13.6, 13.6), .9, (1, 0, 0))
    g.truss((-20, 13.6, 13.2), (20, 13.6, 13.2), .9); g.truss((-20, 4, 13.2), (20, 4, 13.2), .7); [g.truss((x, 4, 13.2), (x, 13.6, 13.2), .7) for x in (-19.6, 0, 19.6)]; [g.truss((x, 4, 0), (x, 4, 13.2), .7, (1, 0, 0)) for x in (-19.6, 19.6)]
    with g.at(0, 2.9, 11.4, 90): g.sign('finish', 12, 2.25, back=False, emis=1.1)
    for i, x in enumerate((-17, -13, -9, -5, -1.7, 1.7, 5, 9, 13, 17)): c = KF.NEON[i % 4]; g.box(x, 3.6, 12.3, .5, .5, .6, 'steel', DARK, .05, bottom=True); g.beam(x, 3.6, 12.2, (-x*.016, -.55, -1), 16, tuple(v*.10 for v in c), 5, .18); g.glow(x, 3.4, 12.2, 2.4, tuple(v*.7 for v in c)); g.lamps.append(((x, 3.2, 12), 105, tuple(.55+.45*v for v in c), (-x*.02, -.35, -1), .3, 26))
    for x, y, p in ((-10, -13, 330), (10, -13, 330), (0, -15, 220)): g.lamps.append(((x, y, 13), p, (1, .95, .88), (-x*.06, .75, -.7), .35, 46))
    for s in (-1, 1):                                            # stands close the place
        with g.at(s*20.5, -3, 0, -90 if s > 0 else 90): stand(g, 28, 9, True, 5+s, True)
        with g.at(s*18.6, 13.8): array_(g)
    with g.at(0, -16.5, 0, 180): stand(g, 36, 7, False, 9, True)
    for s in (-1, 1):
        g.strip_card('railing', (s*17, -12, 0), (s*17, 11, 0), 1.1, seg=14., rep=4., cast=.2); KF.relief
        for k in range(3): g.strip_card('crowd2', (s*(17.8+k*.85), -13, -.05), (s*(17.8+k*.85), 10, -.05), 1.95, .3*k, (1, .95, .95), 12., cast=.45, rep=6.)
    r = random.Random(4)
    for i in range(420): g.puff(r.uniform(-15, 15), r.uniform(-12, 10), r.uniform(0, 13), r.uniform(.09, .17), r.uniform(.07, .12), r.choice([(1.6, .9, .12), (1.5, .16, .4), (.2, 1.0, 1.4), (1.4, 1.4, 1.3), (.5, 1.3, .25)]), 1, 0, 1)
    for x in (-9.3, -3.1, 3.1, 9.3):                             # fountains of sparks
        for k in range(26): a = r.uniform(0, 6.28); q = r.uniform(.2, 1.3); g.glows.append(((x, 8.4, .5), .10, (1.0, .72, .30), 3, (q*math.cos(a), q*math.sin(a), r.uniform(5, 9.5), r.random())))
        g.glow(x, 8.4, .8, 4, (.6, .36, .12)); g.lamps.append(((x, 8, 2), 14, (1, .6, .25), (0, 0, 1), 0, 12))
    for i, (x, y, z) in enumerate(((-34, 66, 34), (6, 78, 42), (36, 60, 30))): g.burst(x, y, z, 15, [(1, .62, .2), (1, .2, .5), (.3, .8, 1)][i], 64, .78+i*.04, i+3, .6)
    for i in range(3): g.puff(-12+i*12, 9.5, .2, 14, 3.6, (.34, .22, .36), .34, .4)
    return g, W, D
def array_(g): [g.box(0, -.03*k*k, 11-k*.55, 1.3, .8, .5, 'vents', (.2, .2, .22), .03, bottom=True) for k in range(9)]

# ================================================================= photo corner
def photo():
    """two plain walls that run into the floor without an edge, big soft lamps out of sight"""
    g = Geo(); W, D, H, R = 13., 12., 15., 4.2; c = (.40, .405, .415); n = 10
    uv = [(0, STRIP['plain'][0]+.012)]*4                          # back wall, left wall and the round corner between them as one sweep: (x, y, direction to the wall)
    A = [(W-(2*W-R)*k/24, D-R, 0., 1.) for k in range(25)]+[(-W+R, D-R, -math.sin(math.pi/2*k/8), math.cos(math.pi/2*k/8)) for k in range(1, 9)]+[(-W+R, D-R-(2*D-R)*k/24, -1., 0.) for k in range(1, 25)]
    T = [(R*math.sin(math.pi/2*i/n), R-R*math.cos(math.pi/2*i/n), math.sin(math.pi/2*i/n), math.cos(math.pi/2*i/n)) for i in range(n+1)]+[(R, z, 1., 0.) for z in (7., 10.5, H)]
    for (x0, y0, u0, v0), (x1, y1, u1, v1) in zip(A, A[1:]):
        for (d0, z0, s0, c0), (d1, z1, s1, c1) in zip(T, T[1:]): f = lambda x, y, u, v, d, z: (x+u*d, y+v*d, z); g.face([f(x1, y1, u1, v1, d0, z0), f(x0, y0, u0, v0, d0, z0), f(x0, y0, u0, v0, d1, z1), f(x1, y1, u1, v1, d1, z1)], uv, 'trim', c, [(-u1*s0, -v1*s0, c0), (-u0*s0, -v0*s0, c0), (-u0*s1, -v0*s1, c1), (-u1*s1, -v1*s1, c1)])
    for k in range(3):                                           # black flags and light strips behind the camera draw the edges of chrome
        a, b = -W+k*2*W/3, -W+(k+1)*2*W/3; c, d = -D+k*2*D/3, -D+(k+1)*2*D/3; on = k % 2 == 1; t, e = ((1, .99, .97), 1.25) if on else ((.03, .03, .035), 0); g.flat([(b, -D, 0), (a, -D, 0), (a, -D, 11), (b, -D, 11)], t, emis=e, cast=1. if not on else 0); g.flat([(W, c, 0), (W, d, 0), (W, d, 11), (W, c, 11)], t, emis=e, cast=1. if not on else 0)
    for i in range(4):
        for j in range(4): x0, y0 = -W+i*W/2, -D+j*D/2; g.quad((x0, y0+D/2, H), (x0+W/2, y0+D/2, H), (x0+W/2, y0, H), (x0, y0, H), 'plain', (1, 1, 1), emis=.62, cast=0)
    for x, y, z, w, l, p in ((0, -1, 9.5, 5, 9, 46), (8, -8, 8.2, 3, 3, 30), (-7, -8, 7.6, 3, 3, 15)):
        for i in (-1, 0, 1):
            for j in (-1, 0, 1): g.lamps.append(((x+i*w/3, y+j*l/3, z), p/3.2, (1, .985, .96), (-x*.05, .25 if y < -2 else 0, -1), 0, 40))
        g.flat([(x-w/2, y+l/2, z), (x+w/2, y+l/2, z), (x+w/2, y-l/2, z), (x-w/2, y-l/2, z)], (1, .99, .97), emis=3.2, cast=0)
    return g, W, D

ROOMS = dict(   # floor map, mirror strength, light for the trucks
    Garage=dict(make=lambda: (garage(), W, D), floor='floor_map', gloss=2.3, sun=((.3, 1, .5), (.55, .56, .58)), fog=[.03, .035, .04, .002], exposure=1.0), Store=dict(make=store, floor='floor_store', gloss=2.3, sun=((.35, 1, .6), (1.1, 1.07, 1.02)), fog=[.03, .03, .04, .001], exposure=1.05),
    TournamentFinished=dict(make=podium, floor='floor_podium', gloss=2.1, sun=((.15, .75, .8), (1.15, 1.05, 1.0)), fog=[.07, .04, .095, .0022], exposure=1.0, theme='Festival_Night'), Icons_render=dict(make=photo, floor='floor_photo', gloss=.10, sun=((.35, 1, .55), (.95, .94, .92)), fog=[.5, .5, .5, .0], exposure=1.0))
def nodes(name, glb, W, D):
    """named places, y up; trucks look towards +z"""
    e = glb.empty
    if name == 'Garage':
        for i, x in enumerate((-7.6, 0, 7.6)): e(f'GarageCarSpot_{i}', (x, 0, 0))
        e('StartPointPosition', (0, 0, -22)); e('EndPointPosition', (0, 0, 0)); e('GaragePreviewCarPath_0', (0, 0, -22)); e('GaragePreviewCarPath_1', (0, 0, 0)); e('EntranceDoor', (0, 0, -D-.12), moves=['door/trim'], travel=3.75, openAt=.95); e('DoorBottomPoint', (0, 0, -D-.12)); e('DoorEdgePoint', (0, .83, -D-.12)); e('CameraRig', (0, 1.6, 0), radius=9.5, height=[.5, 4.5]); e('NewCarPreviewCamera_0', (5.2, 1.2, -6), lookAt=[0, 1.6, -12]); e('NewCarPreviewCamera_1', (6.4, 1.9, 8.4), lookAt=[0, 1.6, 0])
    elif name == 'Store': e('StoreCarRoot', (0, .16, 2.6)); e('Turntable', (0, .16, 0), radius=5.9); e('CameraRig', (0, 1.7, 0), radius=9., height=[.6, 4.2]); e('ReflectionCubemapData', (0, 2.5, 0), size=[2*W, 6.2, 2*D])
    elif name == 'TournamentFinished':
        for i, (x, h, z) in enumerate(((0, 1.7, 2.6), (-6.2, 1.2, 2.8), (6.2, .85, 2.8))): e(f'GarageCarSpot_{i}', (x, h, z)); e(f'UiCarSpot_{i}', (x, h+4.3, z))
        e('TournamentCamera_0', (9.5, 1.1, 12.5), lookAt=[0, 2.6, 1]); e('TournamentCamera_1', (1.2, 2.3, 15.5), lookAt=[0, 3.3, 0]); e('Confetti', (0, 13, 0), size=[30, 13, 22])
    else: e('CarPivot', (0, 0, 0)); e('SnapShotCamera', (7.6, 2.4, 10.4), lookAt=[-.5, 1.7, -.6], fov=38, parent='CarPivot'); e('ReflectionProbe', (0, 2, 0), size=[2*W, 8, 2*D])
    for n, x in (('DirectionalLight', 0),): e(n, (0, 8, 0), direction=[-v for v in ROOMS[name]['sun'][0]], color=list(ROOMS[name]['sun'][1]))

def build(name):
    t0 = time.time(); R = ROOMS[name]; g, W, D = R['make'](); n = len(g.F); th = R.get('theme'); pano = np.load(TMP+th+'_pano.npy') if th else None; T = dict(THEMES[th], sunColor=[.05, .05, .09]) if th else dict(DIM, ambient=[.34, .34, .35]) if name == 'Icons_render' else DIM; alb0 = .40 if name == 'Icons_render' else .17
    for i in range(14):                                        # the floor takes part in the bounce as coarse tiles that are not exported
        for j in range(10): a, b, c, d = -W+i*W/7, -W+(i+1)*W/7, -D+j*D/5, -D+(j+1)*D/5; g.quad((a, c, 0), (b, c, 0), (b, d, 0), (a, d, 0), 'plain', (alb0, alb0*1.02, alb0*1.05))
    B = Baker(g, T, pano, 48, flat=True); alb = np.array([f[3] for f in B.FE])*.92; glow = B.FR.copy()*(0 if name in ('Garage', 'Icons_render') else .8)
    for k in range(3 if not th else 1):                         # radiosity of every solid face at its centre
        it = [(tuple(sum(f[0], Vector())/len(f[0])+f[4][0]*.05), tuple(f[4][0]), 0) for f in B.FE]; L, A = B.run(it); B.FR = alb*L+glow
    g.F = g.F[:n]; B.K = 160; ref, L, A = B.faces(g.F); fl = (.13, .135, .14) if name != 'Icons_render' else (.34, .34, .35); env_disc(os.path.join(TEXD, f'env_{name}.png'), (0, -1.5, 2.2), g.F, ref, L, B, (fl, fl), gain=1.8 if name == 'Icons_render' else 1.7 if name == 'Store' else 1.); glb = Glb()
    part = lambda m: m.split('@')[1] if '@' in m else 'hall'
    for c in sorted({part(f[2]) for f in g.F}): ix = [i for i, f in enumerate(g.F) if part(f[2]) == c]; write_cell(glb, c, [(*g.F[i][:2], g.F[i][2].split('@')[0], *g.F[i][3:]) for i in ix], [ref[i] for i in ix], L, A)
    P = np.array([(x, y, 0) for x in np.linspace(-W, W, 8) for y in np.linspace(-D, D+.1*(name == 'Garage'), 6)]); I = []
    for i in range(7):
        for j in range(5): a = i*6+j; I += [a, a+6, a+7, a, a+7, a+1]
    glb.node('hall/road', 'road', P, np.tile([0, 0, 1.], (len(P), 1)), P[:, :2]/8, np.tile([128, 128, 128, 255], (len(P), 1)).astype(np.uint8), np.array(I))
    w, h = 448, 320; xs = -W+(np.arange(w)+.5)/w*2*W; ys = D-(np.arange(h)+.5)/h*2*D; B.K = 96; Lm, _ = B.run([((x, y, .03), (0, 0, 1), 3) for y in ys for x in xs]); Lm = Lm.reshape(h, w, 3)
    for ax in (0, 1): Lm = np.roll(Lm, 1, ax)*.25+Lm*.5+np.roll(Lm, -1, ax)*.25
    im = np.sqrt(np.clip(Lm/2, 0, 1)); Image.fromarray((im*255+.5).astype(np.uint8)).save(os.path.join(TEXD, f'lm_{name}_hall.png'), optimize=True); y = lambda p: [round(p[0], 3), round(p[2], 3), round(-p[1], 3)]
    cell = dict(glows=[[*y(p), round(s, 2), *[round(v, 3) for v in c], k]+([*y(e[0][:3]), round(e[0][3], 3)] if e else []) for p, s, c, k, *e in g.glows], puffs=[[*y(p), round(w, 3), round(h, 3), *[round(v, 3) for v in c], round(a, 3), d, k] for p, w, h, c, a, d, k in g.puffs], points={}, lamps=[])
    info = dict(kind='room', range=RANGE, lmRange=2., cells=dict(hall=cell), light=dict(sunDir=[float(v) for v in np.array(R['sun'][0])/np.linalg.norm(R['sun'][0])], sunColor=R['sun'][1], fog=R['fog'], exposure=R['exposure']),
        look=dict(night=False, wet=True, wetGround=True, room=True, area=[-W, -D, 2*W, 2*D], env=f'env_{name}', road=R['floor'], detail='floor', ground='floor', groundTile=.25, dust=[200, 200, 200, 0], gloss=[0, 0, 0, R['gloss']], **(dict(sky='sky_'+th) if th else {})))
    nodes(name, glb, W, D); glb.save(os.path.join(SC, name+'.glb'), dict(trim='../textures/trim.png', signs='../textures/signs.png', cutout='../textures/cutout.png', road=f"../textures/{R['floor']}.png")); json.dump(info, open(os.path.join(SC, name+'.json'), 'w')); print(name, glb.tri, sum(glb.tri.values()), 'triangles, mean floor light', Lm.mean(), f'{time.time()-t0:.0f} s')
if __name__ == '__main__':
    for n in sys.argv[sys.argv.index('--')+1:]: build(n)
