"""The prop kit. Blender axes (x along the road, y left, z up), metres. Every prop is a function on a Geo, placed with `with g.at(x, y, z, yaw):`.
Faces carry a texture strip (trim sheet), a sign rectangle or a cut-out rectangle, and a tint; bake.py turns tint x light into vertex colours."""
import json, math, os, random
from contextlib import contextmanager
from mathutils import Vector, Matrix, noise as MN
TEX = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'content', 'tracks', 'textures')
STRIP = {k: (a/1024, b/1024) for k, (a, b) in json.load(open(os.path.join(TEX, 'trim.json'))).items()}
sheet = lambda f: {k: (r[0]/1024, r[1]/2048, r[2]/1024, r[3]/2048) for k, r in json.load(open(os.path.join(TEX, f))).items()}        # both sheets are 1024 x 2048
SIGN = sheet('signs.json'); CUT = sheet('cutout.json')
E = 1.5/1024
WHITE = (.86, .86, .84); DARK = (.10, .105, .115); STEEL = (.50, .52, .55); GALV = (.62, .64, .66); RED = (.60, .07, .045); TEAL = (.05, .27, .30); YEL = (.82, .50, .05); BLUE = (.05, .16, .38); SAND = (.62, .46, .32); ORANGE = (.78, .27, .04); GREEN = (.07, .28, .14); BROWN = (.30, .17, .10)

class Geo:
    def __init__(s, night=True): s.F = []; s.M = [Matrix.Identity(4)]; s.lamps = []; s.glows = []; s.puffs = []; s.points = {}; s.tag = ''; s.turns = {}; s.night = night; s.signal = False
    @contextmanager
    def at(s, x=0, y=0, z=0, yaw=0, sc=1):
        s.M.append(s.M[-1] @ Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(yaw), 4, 'Z') @ Matrix.Scale(sc, 4)); yield s; s.M.pop()
    @contextmanager
    def near(s):                       # small things, dropped beyond ~150 m
        o = s.tag; s.tag = '_near'; yield s; s.tag = o
    @contextmanager
    def keep(s):                       # drawn at any distance, however small its faces
        o = s.tag; s.tag = '_keep'; yield s; s.tag = o
    @contextmanager
    def turning(s, hub, axis, rate):   # a mesh of its own that the game turns round the axis through the hub, in turns a minute
        m = s.M[-1]; o = s.tag; name = '@%d' % len(s.turns); s.turns[name] = (tuple(m @ Vector(hub)), tuple((m.to_3x3() @ Vector(axis)).normalized()), rate); s.tag = o+name; yield s; s.tag = o
    def face(s, P, uv, mat='trim', tint=WHITE, N=None, emis=0, cast=1., kind=0):
        m = s.M[-1]; r = m.to_3x3(); P = [m @ Vector(p) for p in P]
        if not s.night and not s.signal and emis > .3: emis = min(emis, .9)      # lamps are off by day
        if N is None:
            n = (P[1]-P[0]).cross(P[2]-P[0])
            if n.length < 1e-9 and len(P) > 3: n = (P[2]-P[0]).cross(P[3]-P[0])
            n = n.normalized(); N = [n]*len(P)
        else: N = [(r @ Vector(n)).normalized() for n in N]
        s.F.append((P, uv, mat+s.tag, tint, N, emis, cast, kind))
    # ---- flat pieces
    def quad(s, a, b, c, d, strip='plain', tint=WHITE, ul=None, u0=0., v=(0, 1), **k):
        """a-b is the lower edge; the strip lies upright on it, u in metres / 8"""
        a, b, c, d = map(Vector, (a, b, c, d)); y0, y1 = STRIP[strip]; h = y1-y0-2*E; L = ((b-a).length if ul is None else ul)/8
        lo = y1-E-h*v[0]; hi = y1-E-h*v[1]; s.face([a, b, c, d], [(u0, lo), (u0+L, lo), (u0+L, hi), (u0, hi)], 'trim', tint, **k)
    def rect(s, R, a, b, c, d, mat, tint=(1, 1, 1), **k): s.face([a, b, c, d], [(R[0]+E, R[3]-E), (R[2]-E, R[3]-E), (R[2]-E, R[1]+E), (R[0]+E, R[1]+E)], mat, tint, **k)
    def sign(s, name, w, h, z=0, back=True, tint=(.92, .92, .92), emis=0, th=.04, **k):
        """upright board facing -x, foot at z"""
        s.rect(SIGN[name], (0, w/2, z), (0, -w/2, z), (0, -w/2, z+h), (0, w/2, z+h), 'signs', tint, emis=emis, **k)
        if back: s.quad((th, -w/2, z), (th, w/2, z), (th, w/2, z+h), (th, -w/2, z+h), 'steel', STEEL, cast=0)
    def box(s, x, y, z, sx, sy, sz, strip='plain', tint=WHITE, bev=0., top=None, bottom=False, sides='xXyY', emis=0, fit=True, ttint=None, cast=1.):
        """foot centre at x, y, z"""
        x0, x1, y0, y1, z0, z1 = x-sx/2, x+sx/2, y-sy/2, y+sy/2, z, z+sz; b = min(bev, sx/3, sy/3, sz/2); k = dict(emis=emis, cast=cast); top = top or strip; tt = ttint or tint
        q = lambda a, b_, c, d, st=strip, t=tint: s.quad(a, b_, c, d, st, t, **k)
        if 'x' in sides: q((x0, y1-b, z0), (x0, y0+b, z0), (x0, y0+b, z1-b), (x0, y1-b, z1-b))
        if 'X' in sides: q((x1, y0+b, z0), (x1, y1-b, z0), (x1, y1-b, z1-b), (x1, y0+b, z1-b))
        if 'y' in sides: q((x0+b, y0, z0), (x1-b, y0, z0), (x1-b, y0, z1-b), (x0+b, y0, z1-b))
        if 'Y' in sides: q((x1-b, y1, z0), (x0+b, y1, z0), (x0+b, y1, z1-b), (x1-b, y1, z1-b))
        if top != 'none': q((x0+b, y0+b, z1), (x1-b, y0+b, z1), (x1-b, y1-b, z1), (x0+b, y1-b, z1), top, tt)
        if bottom: q((x0, y1, z0), (x1, y1, z0), (x1, y0, z0), (x0, y0, z0))
        if b > 0:
            e = tuple(min(1, c*1.12+.02) for c in tint)
            for (ax, ay), (bx, by) in (((x0, y0+b), (x0+b, y0)), ((x1-b, y0), (x1, y0+b)), ((x1, y1-b), (x1-b, y1)), ((x0+b, y1), (x0, y1-b))):
                s.quad((ax, ay, z0), (bx, by, z0), (bx, by, z1-b), (ax, ay, z1-b), 'plain', e, **k)
                mx = (x0+b) if max(ax, bx) <= x0+b+1e-6 else x1-b; my = (y0+b) if max(ay, by) <= y0+b+1e-6 else y1-b
                s.face([(ax, ay, z1-b), (bx, by, z1-b), (mx, my, z1)], [(0, STRIP['plain'][0]+.01)]*3, 'trim', e, **k)
            for a, c, d, f in (((x0, y1-b, z1-b), (x0, y0+b, z1-b), (x0+b, y0+b, z1), (x0+b, y1-b, z1)), ((x1, y0+b, z1-b), (x1, y1-b, z1-b), (x1-b, y1-b, z1), (x1-b, y0+b, z1)),
                               ((x0+b, y0, z1-b), (x1-b, y0, z1-b), (x1-b, y0+b, z1), (x0+b, y0+b, z1)), ((x1-b, y1, z1-b), (x0+b, y1, z1-b), (x0+b, y1-b, z1), (x1-b, y1-b, z1))): s.quad(a, c, d, f, 'plain', e, **k)
    def cyl(s, a, b, r0, r1=None, n=8, strip='plain', tint=STEEL, cap=True, emis=0, cast=1.):
        a, b = Vector(a), Vector(b); r1 = r0 if r1 is None else r1; t = (b-a).normalized(); q = Vector((1, 0, 0)) if abs(t.x) < .8 else Vector((0, 1, 0)); q = (q-t*q.dot(t)).normalized(); w = t.cross(q); y0, y1 = STRIP[strip]; C = 2*math.pi*max(r0, r1)/8
        R = [q*math.cos(2*math.pi*i/n)+w*math.sin(2*math.pi*i/n) for i in range(n+1)]
        for i in range(n): s.face([a+R[i]*r0, a+R[i+1]*r0, b+R[i+1]*r1, b+R[i]*r1], [(C*i/n, y1-E), (C*(i+1)/n, y1-E), (C*(i+1)/n, y0+E), (C*i/n, y0+E)], 'trim', tint, [R[i], R[i+1], R[i+1], R[i]], emis, cast)
        if cap and r1 > .01:
            for i in range(1, n-1): s.face([b+R[0]*r1, b+R[i]*r1, b+R[i+1]*r1], [(0, STRIP['plain'][0]+.01)]*3, 'trim', tint, None, emis, cast)
    def extrude(s, prof, x0, x1, step=5., strip='concrete', tint=WHITE, tints=None, cast=1.):
        """profile [(y, z)...] run along x; the strip covers the whole profile"""
        n = max(1, round((x1-x0)/step)); y0, y1 = STRIP[strip]; L = [0]
        for (a, b), (c, d) in zip(prof, prof[1:]): L.append(L[-1]+math.hypot(c-a, d-b))
        V = [y1-E-(y1-y0-2*E)*l/L[-1] for l in L]
        for i in range(n):
            a, b = x0+(x1-x0)*i/n, x0+(x1-x0)*(i+1)/n
            for j in range(len(prof)-1):
                p, q = prof[j], prof[j+1]; s.face([(a, *p), (b, *p), (b, *q), (a, *q)], [(a/8, V[j]), (b/8, V[j]), (b/8, V[j+1]), (a/8, V[j+1])], 'trim', tints[j] if tints else tint, cast=cast)
    def truss(s, a, b, w=.5, up=(0, 0, 1), tint=(.78, .79, .8), sides=4):
        """see-through box truss: one textured quad a side"""
        a, b = Vector(a), Vector(b); t = (b-a).normalized(); u = Vector(up); u = (u-t*u.dot(t)).normalized(); v = t.cross(u); h = w/2; R = CUT['truss']; L = (b-a).length/8*(.5/w)
        for n1, n2 in ((u, v), (v, -u), (-u, -v), (-v, u))[:sides]:
            o = n1*h; s.face([a+o-n2*h, b+o-n2*h, b+o+n2*h, a+o+n2*h], [(0, R[3]-E), (L, R[3]-E), (L, R[1]+E), (0, R[1]+E)], 'cutout', tint, [n1]*4, 0, .35, 2)
    def card(s, name, x, y, w, h, z=0, yaw=0, cross=False, tint=(1, 1, 1), flip=False, cast=.8):
        R = CUT[name]; R = (R[2], R[1], R[0], R[3]) if flip else R; e = E if not flip else -E
        for k in ((0, 90) if cross else (0,)):
            c = math.cos(math.radians(yaw+k))*w/2; d = math.sin(math.radians(yaw+k))*w/2
            s.face([(x-c, y-d, z), (x+c, y+d, z), (x+c, y+d, z+h), (x-c, y-d, z+h)], [(R[0]+e, R[3]-E), (R[2]-e, R[3]-E), (R[2]-e, R[1]+E), (R[0]+e, R[1]+E)], 'cutout', tint, [(0, 0, 1)]*4, 0, cast, 1)
    def flat(s, P, tint, both=False, **k):
        """one plain polygon of any shape"""
        uv = [(0, STRIP['plain'][0]+.012)]*len(P); s.face(P, uv, 'trim', tint, **k)
        if both: s.face(P[::-1], uv, 'trim', tint, cast=0, **{a: b for a, b in k.items() if a != 'cast'})
    def loft(s, path, n=8, strip='plain', tint=WHITE, tints=None, caps=True, cast=1.):
        """rounded body through rings [(point, half width, half height)]; tints(i, k) colours single faces"""
        P = [Vector(p[0]) for p in path]; R = []; y0, y1 = STRIP[strip]; ln = 0
        for i, (p, w, h) in enumerate(path):
            t = (P[min(i+1, len(P)-1)]-P[max(i-1, 0)]).normalized(); q = t.cross(Vector((0, 0, 1))); q = q.normalized() if q.length > .05 else Vector((0, 1, 0)); v = q.cross(t); R.append([(P[i]+q*w*math.cos(2*math.pi*k/n)+v*h*math.sin(2*math.pi*k/n), (q*math.cos(2*math.pi*k/n)/max(w, .01)+v*math.sin(2*math.pi*k/n)/max(h, .01)).normalized()) for k in range(n+1)])
        for i in range(len(R)-1):
            L = (P[i+1]-P[i]).length
            for k in range(n): a, b, c, d = R[i][k], R[i][k+1], R[i+1][k+1], R[i+1][k]; s.face([a[0], d[0], c[0], b[0]], [(ln/8, y1-E-(y1-y0-2*E)*k/n), ((ln+L)/8, y1-E-(y1-y0-2*E)*k/n), ((ln+L)/8, y1-E-(y1-y0-2*E)*(k+1)/n), (ln/8, y1-E-(y1-y0-2*E)*(k+1)/n)], 'trim', tints(i, k) if tints else tint, [a[1], d[1], c[1], b[1]], 0, cast)
            ln += L
        if caps: s.flat([R[0][k][0] for k in range(n)], tint, cast=0); s.flat([R[-1][k][0] for k in range(n)][::-1], tint, cast=0)
    def wheel(s, x, y, r, w, rim=(.6, .6, .58), n=12, out=1):
        """wheel with its axle along y; out = side of the rim"""
        s.cyl((x, y-w/2, r), (x, y+w/2, r), r, n=n, strip='rubber', tint=(.6, .6, .6), cap=False); c = lambda q, yy: [(x+q*math.cos(2*math.pi*i/n), yy, r+q*math.sin(2*math.pi*i/n)) for i in range(n)]
        for sd in (-1, 1): P = c(r, y+sd*w/2); s.flat(P if sd < 0 else P[::-1], (.045, .045, .05), cast=0); P = c(r*.52, y+sd*(w/2+.02)); sd == out and s.flat(P if sd < 0 else P[::-1], rim, cast=0)
    def strip_card(s, name, a, b, h, u0=0., tint=(1, 1, 1), seg=4., hh=1., cast=.7, kind=1, rep=8., emis=0):
        """cut-out strip (crowd, fence, pennants) stood on the line a-b"""
        a, b = Vector(a), Vector(b); n = max(1, round((b-a).length/seg)); R = CUT[name]; L = (b-a).length/rep
        for i in range(n):
            p, q = a.lerp(b, i/n), a.lerp(b, (i+1)/n); u, v = u0+L*i/n, u0+L*(i+1)/n; lo = R[3]-E-(R[3]-R[1])*(1-hh)
            s.face([p, q, q+Vector((0, 0, h)), p+Vector((0, 0, h))], [(u, lo), (v, lo), (v, R[1]+E), (u, R[1]+E)], 'cutout', tint, [(0, 0, 1)]*4, emis, cast, kind)
    def glow(s, x, y, z, size, col, kind=0):
        if not s.night and not s.signal: return
        p = s.M[-1] @ Vector((x, y, z)); s.glows.append((tuple(p), size*s.M[-1].to_scale().x, tuple(col), kind))
    def beam(s, x, y, z, d, L, col, w=2.2, swing=.35):
        """light beam in the air from a lamp; the shader swings it"""
        if not s.night: return
        m = s.M[-1]; v = (m.to_3x3() @ Vector(d)).normalized()*L; s.glows.append((tuple(m @ Vector((x, y, z))), w, tuple(col), 2, (*v, swing)))
    def burst(s, x, y, z, R, col, n=46, phase=0., seed=1, size=.34):
        """firework: n sparks that the shader throws out again and again"""
        if not s.night: return
        r = random.Random(seed); c = s.M[-1] @ Vector((x, y, z))
        for i in range(n): u = r.uniform(-1, 1); a = r.uniform(0, 6.283); q = math.sqrt(1-u*u); k = R*r.uniform(.86, 1.04); s.glows.append((tuple(c), size, tuple(v*r.uniform(.7, 1.2) for v in col), 3, (k*q*math.cos(a), k*q*math.sin(a), k*u, phase)))
    def puff(s, x, y, z, w, h, col, a, drift=0., kind=0):
        """soft card of mist, smoke or dust, foot at z; colour is light like everywhere; kind 1 = falling paper"""
        s.puffs.append((tuple(s.M[-1] @ Vector((x, y, z))), w, h, tuple(col), a, drift, kind))
    def lamp(s, x, y, z, power, col=(1, .82, .58), d=(0, 0, -1), cone=.25, rad=45.):
        if not s.night: return
        m = s.M[-1]; s.lamps.append((tuple(m @ Vector((x, y, z))), power, tuple(col), tuple((m.to_3x3() @ Vector(d)).normalized()), cone, rad))
    def put(s, f, x, y, yaw=0, *a, z=0, **k):
        with s.at(x, y, z, yaw): f(s, *a, **k)
    def point(s, name, x, y, z): s.points[name] = tuple(s.M[-1] @ Vector((x, y, z)))

def people(g, x, y, n, u=None, yaw=0, r=random, z=0, t=1., party=False):
    """n people standing in a row"""
    for i in range(n):
        k = r.randrange(16); R = CUT['crowd%d' % (2 if party else r.randrange(2))]; c = math.cos(math.radians(yaw)); s = math.sin(math.radians(yaw)); px, py = x+i*.62*c+r.uniform(-.1, .1), y+i*.62*s+r.uniform(-.25, .25); a, b = k/16, (k+1)/16; h = 1.92; q = math.radians(yaw+r.uniform(-48, 48)); c = math.cos(q); s = math.sin(q)
        g.face([(px-.25*c, py-.25*s, z), (px+.25*c, py+.25*s, z), (px+.25*c, py+.25*s, z+h), (px-.25*c, py-.25*s, z+h)], [(a, R[3]-E), (b, R[3]-E), (b, R[1]+E), (a, R[1]+E)], 'cutout', (t, t, t), [(0, 0, 1)]*4, 0, .8, 1)
def crowd_field(g, side, x0, x1, y0, rows, rise, r, step=1.15, kinds=(2, 2, 0, 1), gap=.04, yard=None):
    """a standing crowd in rows, thousands of people for a few hundred triangles; rise(y) = ground"""
    for k in range(rows):
        y = y0+k*step; x = x0+r.uniform(0, 2)
        def row():
            nonlocal x
            while x < x1-2:
                w = min(r.choice([9., 12., 15.]), x1-x); t = r.uniform(.74, 1.05)
                if r.random() > gap: g.strip_card('crowd%d' % r.choice(kinds), (x, side*y, rise(y)), (x+w, side*(y+r.uniform(-.2, .2)), rise(y)), 1.95, r.randrange(16)/16, (t, t*r.uniform(.93, 1), t*r.uniform(.9, 1)), 16., cast=.45, rep=6.)
                x += w+r.choice([0, 0, .4, 1.2])
        if k % 2:
            with g.near(): row()
        else: row()
    x = x0+2                                                   # rows across, so that the crowd stays full when one looks along the road
    with g.near():
        while x < x1-1: y1 = y0+rows*step; g.strip_card('crowd%d' % r.choice(kinds), (x, side*(y0-.2), rise(y0)), (x+r.uniform(-.6, .6), side*y1, rise(y1)), 1.95, r.randrange(16)/16, (.92, .9, .88), 8., cast=0, rep=6.); x += r.uniform(3.4, 5.2)
def string_lights(g, a, b, n=1, h=.7, emis=2.2):
    """a sagging cable with coloured bulbs from a to b"""
    a, b = Vector(a), Vector(b); L = (b-a).length; k = max(1, round(L/8)); R = CUT['bulbs']
    for i in range(k): p, q = a.lerp(b, i/k), a.lerp(b, (i+1)/k); z = Vector((0, 0, h)); P = [p-z, q-z, q, p]; g.face(P, [(0, R[3]-E), (1, R[3]-E), (1, R[1]+E), (0, R[1]+E)], 'cutout', (1, 1, 1), [(0, 0, 1)]*4, emis if g.night else 0, 0, 1); c = (p+q)/2; g.glow(c.x, c.y, c.z-.4, 2.4, (.34, .25, .12))
def tufts(g, name='weeds', h=.30, tint=(.9, .95, .85), r=random, sides=(1, -1)):
    """grass that grows over the edge of the road"""
    for sd in sides: g.strip_card(name, (-40, sd*5.95, -.02), (60, sd*5.95, -.02), h, r.random(), tint, 20., cast=0, hh=.9)
def checker_flag(g, h=5.2): g.cyl((0, 0, 0), (0, 0, h), .04, .02, 5, tint=GALV, cap=False); g.rect(SIGN['check'], (0, 0, h-1.3), (1.7, .25, h-1.38), (1.7, .25, h-.12), (0, 0, h), 'signs', (.9, .9, .9), cast=.5); g.rect(SIGN['check'], (1.7, .25, h-1.38), (0, 0, h-1.3), (0, 0, h), (1.7, .25, h-.12), 'signs', (.9, .9, .9), cast=0)
def mile_gate(g, i, night=False):
    """light truss arch with the part of a mile on it"""
    for sd in (-1, 1): g.box(0, sd*9, 0, 1.3, 1.3, .5, 'hazard', (1, 1, 1), .05); g.truss((0, sd*9, .4), (0, sd*9, 6.6), .55, (1, 0, 0))
    g.truss((0, -9.3, 6.4), (0, 9.3, 6.4), .55)
    for a, yaw in ((-.36, 0), (.36, 180)):
        with g.at(a, 0, 5.6, yaw): g.sign('gate%d' % i, 6.8, 1.7, back=False, emis=1. if night else 0)
    for y in (-6, -4.4, 4.4, 6): g.box(-.4, y, 5.75, .26, .36, .22, 'steel', DARK); g.quad((-.54, y+.14, 5.78), (-.54, y-.14, 5.78), (-.54, y-.14, 5.94), (-.54, y+.14, 5.94), 'plain', (1, .95, .82), emis=3.5 if night else 1.2, cast=0); night and g.glow(-.6, y, 5.86, 1.3, (.7, .62, .46))

FL = [RED, TEAL, YEL, WHITE]

def start_paint(g, finish=False):
    z = .013; q = lambda x0, x1, y0, y1, c=WHITE: g.quad((x0, y0, z), (x1, y0, z), (x1, y1, z), (x0, y1, z), 'concrete', c, cast=0)
    if finish:
        for i in range(4):
            for j in range(17):
                if (i+j) % 2 == 0: q(-1+i*.5, -.5+i*.5, -4.25+j*.5, -3.75+j*.5, (.95, .95, .93))
                else: q(-1+i*.5, -.5+i*.5, -4.25+j*.5, -3.75+j*.5, (.05, .05, .055))
    else:
        for s in (-1, 1):
            q(-.15, .15, s*2-1.95, s*2+1.95, (1, 1, .97)); q(-1.35, -1.23, s*2-1.7, s*2+1.7, YEL); q(-9.1, -8.95, s*2-1.7, s*2+1.7, (.9, .9, .9))
            for x in (-1.29, 0): g.box(x, s*4.62, 0, .20, .30, .17, 'steel', DARK, .03); g.box(x, s*4.62, .17, .10, .12, .07, 'plain', RED); g.box(x, s*.16, 0, .16, .16, .15, 'steel', DARK, .02)

# ================================================================= props
def barrier(g, side, x0=-40, x1=60, banners=(), step=5., pad=True, tint=(.74, .71, .66), stripe=True):
    """bevelled concrete safety wall at y = side*7.3, sponsor boards on the road face"""
    y = 7.3*side; k = -side
    prof = [(y, 0), (y, .08), (y+side*.16, .30), (y+side*.23, .92), (y+side*.27, .97), (y+side*.40, .97), (y+side*.44, .92), (y+side*.50, 0)]
    if side < 0: prof = prof[::-1]
    g.extrude(prof, x0, x1, step if g.night else 2*step, 'concrete', tint)
    if pad:                                  # only seen by the baker, so that shadows run on across the joint
        for a, b in ((x0-14, x0), (x1, x1+14)): g.box((a+b)/2, y+side*.25, 0, b-a, .42, .95, cast=1.); 
        for _ in range(10): g.F[-1-_] = (*g.F[-1-_][:2], 'bakeonly', *g.F[-1-_][3:])
    for i, (x, nm) in enumerate(banners):
        yy = y+side*.145; R = SIGN[nm]; a, b = (x-1.95, yy, .27), (x+1.95, yy, .27); c, d = (x+1.95, yy+side*.05, .90), (x-1.95, yy+side*.05, .90)
        if side < 0: a, b, c, d = b, a, d, c
        g.rect(R, a, b, c, d, 'signs', (.92, .92, .92), cast=0)

def fence(g, side, x0, x1, y=8.3, z=.9, h=2.0): g.strip_card('fence', (x0, side*y, z), (x1, side*y, z), h, seg=10., cast=.25, kind=1, tint=(.8, .82, .84))

def light_tree(g, lit=()):
    g.signal = True; _tree(g, lit); g.signal = False
def _tree(g, lit):
    """the start tree between the lanes; lamps face the drivers (-x). Point_Tree_<L|R>_<0..5> mark the bulbs"""
    g.box(0, 0, 0, 1.15, .80, .26, 'hazard', (1, 1, 1), .05, 'steel', ttint=DARK); g.box(0, 0, .26, .34, .34, .50, 'steel', DARK, .03)
    g.box(.0, 0, .76, .30, .66, 2.62, 'steel', (.055, .058, .066), .05); g.box(.02, 0, 3.38, .26, 1.0, .40, 'steel', (.055, .058, .066), .05)
    g.rect(SIGN['check'], (.162, -.47, 3.42), (.162, .47, 3.42), (.162, .47, 3.74), (.162, -.47, 3.74), 'signs', (.9, .9, .9), cast=0); g.quad((.157, -.27, .95), (.157, .27, .95), (.157, .27, 3.2), (.157, -.27, 3.2), 'plain', (.62, .06, .04), cast=0); R = SIGN['banner4']; a, b, c, d = (.162, .20, 1.1), (.162, .20, 3.05), (.162, -.20, 3.05), (.162, -.20, 1.1); g.rect(R, a, b, c, d, 'signs', (.9, .9, .9), cast=0)
    g.rect(SIGN['check'], (-.122, .47, 3.42), (-.122, -.47, 3.42), (-.122, -.47, 3.74), (-.122, .47, 3.74), 'signs', (.9, .9, .9), cast=0)
    rows = [('stage', 3.16, .07, (1, .92, .62)), ('amber', 2.78, .115, (1, .48, .03)), ('amber', 2.42, .115, (1, .48, .03)), ('amber', 2.06, .115, (1, .48, .03)), ('green', 1.66, .125, (.06, 1, .26)), ('red', 1.25, .125, (1, .05, .03))]
    for i, (nm, z, r, c) in enumerate(rows):
        for sd, L in ((1, 'L'), (-1, 'R')):
            y = .175*sd; on = nm in lit; x = -.155
            g.cyl((x+.01, y, z), (x-.03, y, z), r*1.25, r*1.25, 12, 'plain', (.12, .12, .13), cap=True)
            col = tuple(v*(5 if on else .16) for v in c); N = 12
            g.cyl((x-.02, y, z), (x-.075, y, z), r, r*.55, N, 'plain', tuple(min(1, v) for v in c), cap=True, emis=(4.5 if on else .10))
            for k in range(5):                       # hood over each lamp
                a0, a1 = math.radians(20+28*k), math.radians(20+28*(k+1)); q = r*1.28; P = [(x, y+q*math.cos(a), z+q*math.sin(a)) for a in (a0, a1)]; B = [(x-.17, y+q*math.cos(a), z+q*math.sin(a)) for a in (a1, a0)]; g.face(P+B, [(0, STRIP['plain'][0]+.01)]*4, 'trim', (.05, .05, .055), cast=0); g.face((P+B)[::-1], [(0, STRIP['plain'][0]+.01)]*4, 'trim', (.03, .03, .035), cast=0)
            g.point(f'Tree_{L}_{i}', x-.1, y, z)
            if on: g.glow(x-.16, y, z, r*7.5, tuple(v*.55 for v in c))
    for sd in (1, -1): g.cyl((-.05, sd*.5, .05), (-.05, sd*1.6, .05), .05, .05, 6, tint=DARK)

def gantry(g, text, w=19.5, h=7.4, night=False, board=True):
    """truss gate over the road with a sign towards -x and one towards +x"""
    for sd in (-1, 1):
        y = sd*w/2; g.box(0, y, 0, 1.7, 1.7, .55, 'concrete', (.72, .70, .66), .08); g.truss((0, y, .5), (0, y, h+1.2), .75, (1, 0, 0))
        g.box(0, y, h+1.15, .95, .95, .10, 'steel', DARK, .03)
        for k in range(2): g.quad((-.40, y+.36, 1.2+k*2.1), (-.40, y-.36, 1.2+k*2.1), (-.40, y-.36, 3.1+k*2.1), (-.40, y+.36, 3.1+k*2.1), 'plain', (RED, TEAL)[k], cast=0)
    g.truss((0, -w/2, h), (0, w/2, h), .75)
    g.truss((0, -w/2, h+1.05), (0, w/2, h+1.05), .5)
    with g.at(-.46, 0, h-.62): g.sign(text, 11.2, 2.1, back=False, emis=1.1 if night else 0)
    with g.at(.46, 0, h-.62, 180): g.sign(text, 11.2, 2.1, back=False, emis=1.1 if night else 0)
    for k, yy in enumerate((-7.5, 7.5)):
        with g.at(-.45, yy, h-.40): g.sign('banner%d' % (2+k), 3.4, .85, back=False, emis=.8 if night else 0)
    for yy in (-8, -5.4, -2.7, 2.7, 5.4, 8):
        g.box(-.55, yy, h-.95, .34, .42, .26, 'steel', DARK); g.quad((-.73, yy+.17, h-.92), (-.73, yy-.17, h-.92), (-.73, yy-.17, h-.74), (-.73, yy+.17, h-.74), 'plain', (1, .95, .82), emis=3.5 if night else 1.2, cast=0)
        if night: g.glow(-.8, yy, h-.85, 1.5, (.75, .68, .52)); g.lamp(-.8, yy, h-1.0, 42, (1, .90, .74), (-.5, 0, -1), .3, 30)

def stand(g, L=28., rows=8, roof=True, seed=0, night=False, facing=-1):
    """covered grandstand, its front edge on y=0, rising towards +y"""
    r = random.Random(seed); d, s = .85, .46; D = rows*d; H = 1.25+rows*s
    g.quad((-L/2, 0, 0), (L/2, 0, 0), (L/2, 0, 1.25), (-L/2, 0, 1.25), 'steel', (.16, .20, .25))
    for i in range(int(L//4)):
        x = -L/2+2+i*4; R = SIGN['banner%d' % ((i*3+seed) % 8)]; g.rect(R, (x-1.95, -.03, .18), (x+1.95, -.03, .18), (x+1.95, -.03, 1.12), (x-1.95, -.03, 1.12), 'signs', (.9, .9, .9), cast=0)
    g.strip_card('railing', (-L/2, -.02, 1.25), (L/2, -.02, 1.25), .95, cast=.2, seg=14., rep=4.)
    for k in range(rows):
        y, z = k*d, 1.25+k*s
        g.quad((-L/2, y, z), (L/2, y, z), (L/2, y+d, z), (-L/2, y+d, z), 'steel', (.42, .45, .48), cast=1.)
        g.quad((-L/2, y+d, z), (L/2, y+d, z), (L/2, y+d, z+s), (-L/2, y+d, z+s), 'steel', (.34, .37, .40), cast=1.)
        x = -L/2+r.uniform(.2, .8)
        while x < L/2-1.2:                                  # groups with a few gaps
            w = min(r.choice([4., 6., 8., 10.]), L/2-x-.2)
            if w > 1: t = r.uniform(.72, 1.); g.strip_card('crowd%d' % r.randrange(2), (x, y+.42+r.uniform(-.08, .08), z), (x+w, y+.42, z), 1.98, r.randrange(16)/16, (t, t*r.uniform(.94, 1), t*r.uniform(.9, 1)), 6., cast=.5)
            x += w+r.choice([0, 0, .5, 1., 1.5])
    x = -L/2+1.4                                                # rows across, so that the stand stays full when one looks along it
    with g.near():
        while x < L/2-1: g.strip_card('crowd%d' % r.randrange(2), (x, .25, 1.25), (x+r.uniform(-.3, .3), D-.2, H-s*.7), 1.95, r.randrange(16)/16, (.92, .9, .88), 9., cast=0, rep=6.); x += r.uniform(2.6, 3.8)
    for sd in (-1, 1):
        x = sd*L/2; P = [(x, 0, 0), (x, D, 0), (x, D, H), (x, 0, 1.25)]; uv = [(0, STRIP['corrugated'][1]-E), (D/8, STRIP['corrugated'][1]-E), (D/8, STRIP['corrugated'][0]+E), (0, (STRIP['corrugated'][1]*.75+STRIP['corrugated'][0]*.25))]
        g.face(P if sd > 0 else P[::-1], uv if sd > 0 else uv[::-1], 'trim', (.52, .58, .64))
    g.quad((L/2, D, 0), (-L/2, D, 0), (-L/2, D, H+1.), (L/2, D, H+1.), 'corrugated', (.52, .58, .64))
    if roof:
        h = H+2.9; n = int(L//7)
        for i in range(n+1):
            x = -L/2+L*i/n; g.cyl((x, D, H), (x, D, h), .10, n=6, tint=GALV, cap=False); g.cyl((x, D, h-.05), (x, .2, h+.75), .08, n=4, tint=GALV, cap=False); g.cyl((x, D-.1, H+1.), (x, D*.45, h+.35), .05, n=4, tint=GALV, cap=False)
        for i in range(n):
            a, b = -L/2+L*i/n, -L/2+L*(i+1)/n
            g.quad((a, -.6, h+1.), (b, -.6, h+1.), (b, D+.4, h+.10), (a, D+.4, h+.10), 'corrugated', (.80, .80, .78), u0=a/8); g.quad((b, -.6, h+.93), (a, -.6, h+.93), (a, D+.4, h+.03), (b, D+.4, h+.03), 'corrugated', (.45, .47, .50), cast=0)
            g.quad((a, -.62, h+.58), (b, -.62, h+.58), (b, -.62, h+1.02), (a, -.62, h+1.02), 'steel', (RED, WHITE, TEAL, YEL)[i % 4], cast=0)
            if night:
                xm = (a+b)/2; g.box(xm, .6, h+.62, 1.6, .16, .09, 'plain', (1, .95, .84), emis=3.2, cast=0); g.glow(xm, .5, h+.6, 1.7, (.5, .46, .36)); g.lamp(xm, .8, h+.5, 16, (1, .92, .78), (0, .3, -1), 0., 14)

def feather_flag(g, col, h=4.6, lean=.25):
    g.cyl((0, 0, 0), (0, 0, h), .035, .015, 5, tint=GALV, cap=False); c = [(0, 1.0), (.80, 1.25), (.92, 2.6), (.80, 3.7), (.38, 4.4), (.04, h)]
    for (a, b), (x1, z1) in zip(c, c[1:]):
        z0 = b if a else 1.0; P = [(.02, 0, z0), (a+.02, lean*a, z0), (x1+.02, lean*x1, z1), (.02, 0, z1)]; uv = [(0, STRIP['plain'][0]+.012)]*4
        if a == 0: P = P[1:]; uv = uv[1:]
        g.face(P, uv, 'trim', col, cast=.9); g.face(P[::-1], uv, 'trim', col, cast=0)

def billboard(g, nm, w=11., h=5.5, z=3.2, night=False, back=None):
    for y in (-w*.32, w*.32): g.box(.35, y, 0, .34, .34, z+h*.92, 'steel', (.36, .30, .26), .04); g.cyl((.5, y, z-.2 if back else z+h*.6), (2.6, y, 0), .09, n=5, tint=(.36, .30, .26), cap=False)
    g.box(.14, 0, z-.14, .22, w+.3, .16, 'steel', (.30, .32, .35)); g.box(.14, 0, z+h, .22, w+.3, .14, 'steel', (.30, .32, .35))
    g.sign(nm, w, h, z, back=not back, th=.2)
    if back:
        with g.at(.62, 0, 0, 180): g.sign(back, w, h, z, back=False)
    g.box(-.75, 0, z-.5, .75, w, .06, 'wood', (.7, .7, .7))
    for y in (-w*.33, 0, w*.33):
        g.cyl((0, y, z-.2), (-1.3, y, z-.35), .03, n=4, tint=DARK, cap=False); g.box(-1.35, y, z-.42, .22, .5, .14, 'steel', DARK)
        if night: g.lamp(-1.35, y, z-.2, 30, (1, .93, .8), (.55, 0, 1), .1, 12); g.glow(-1.35, y, z-.25, .9, (.5, .45, .35))

def dist_board(g, nm, night=False):
    for y in (-.5, .5): g.cyl((.06, y, 0), (.06, y, 2.9), .045, n=6, tint=GALV)
    g.sign(nm, 1.5, 1.5, 1.35, emis=.45 if night else 0); g.box(.06, 0, 0, .5, 1.5, .12, 'hazard', (1, 1, 1))

def pole(g, h=10.5, span=0, wires=True):
    """utility pole with cross-arm; the wires run to the next pole `span` metres on"""
    g.cyl((0, 0, 0), (0, 0, h), .17, .11, 7, 'wood', (.42, .34, .28)); g.box(0, 0, h-1.05, .13, 2.5, .14, 'wood', (.42, .34, .28)); g.box(0, 0, h-1.9, .12, 1.7, .12, 'wood', (.42, .34, .28))
    for y in (-1.1, -.4, .4, 1.1): g.cyl((0, y, h-.92), (0, y, h-.72), .05, .035, 5, tint=(.40, .55, .58))
    g.cyl((.28, .1, h-3.1), (.28, .1, h-2.1), .23, n=8, tint=(.48, .50, .50))
    if span:
        for y in (-1.1, -.4, .4, 1.1):
            n = 6; f = lambda t: (span*t, y, h-.72-1.5*4*t*(1-t))
            for i in range(n):
                a, b = Vector(f(i/n)), Vector(f((i+1)/n)); q = Vector((0, 0, .018)); g.face([a-q, b-q, b+q, a+q], [(0, STRIP['rubber'][0]+.01)]*4, 'trim', (.14, .14, .15), cast=0)

def tyres(g, n=4, col=None):
    for i in range(n):
        t = (.55, .55, .55) if i % 2 or not col else col; k = 'rubber' if t == (.55, .55, .55) else 'plain'; g.cyl((0, 0, i*.30), (0, 0, i*.30+.15), .46, .53, 7, k, t, cap=False); g.cyl((0, 0, i*.30+.15), (0, 0, i*.30+.30), .53, .46, 7, k, t, cap=i == n-1)
def barrel(g, col=BLUE): g.cyl((0, 0, 0), (0, 0, .88), .29, n=10, strip='steel', tint=col)
def cone(g): g.box(0, 0, 0, .38, .38, .04, 'rubber', (.6, .6, .6)); g.cyl((0, 0, .04), (0, 0, .38), .14, .08, 8, tint=ORANGE, cap=False); g.cyl((0, 0, .38), (0, 0, .52), .08, .05, 8, tint=WHITE, cap=False); g.cyl((0, 0, .52), (0, 0, .70), .05, .025, 8, tint=ORANGE)
def rock(g, r, seed, tint=(.52, .30, .19)):
    """faceted boulder, 60 triangles"""
    import bmesh
    bm = bmesh.new(); bmesh.ops.create_icosphere(bm, subdivisions=2, radius=1); o = Vector((seed*3.7, seed, 0))
    for v in bm.verts: f = 1+.42*MN.noise(v.co*1.2+o)+.18*MN.noise(v.co*2.9+o); v.co = Vector((v.co.x*1.25, v.co.y, v.co.z*.8-.12))*f*r
    bm.normal_update()
    for f in bm.faces:
        if max(v.co.z for v in f.verts) > 0:
            y0, y1 = STRIP['concrete']; g.face([v.co.copy() for v in f.verts], [(v.co.x/5+v.co.y/7, y0+.02+(y1-y0-.04)*min(1, max(0, 1-v.co.z/r/1.1))) for v in f.verts], 'trim', tint, [(v.normal*.55+f.normal*.45) for v in f.verts])
    bm.free()
def canopy(g, col, w=3.6):
    for x in (-w/2, w/2):
        for y in (-w/2, w/2): g.cyl((x, y, 0), (x, y, 2.3), .03, n=4, tint=GALV, cap=False)
    h = w/2+.08; P = [(-h, -h, 2.3), (h, -h, 2.3), (h, h, 2.3), (-h, h, 2.3)]; T = (0, 0, 3.4)
    for i in range(4):
        a, b = Vector(P[i]), Vector(P[(i+1) % 4]); m = lambda p: p.lerp(Vector(T), .5)-Vector((0, 0, .10)); uv = [(0, STRIP['plain'][0]+.012)]*4
        g.face([a, b, m(b), m(a)], uv, 'trim', col if i % 2 else WHITE); g.face([m(a), m(b), Vector(T)], uv[:3], 'trim', col if i % 2 else WHITE); g.quad(a-Vector((0, 0, .32)), b-Vector((0, 0, .32)), b, a, 'plain', col if i % 2 else WHITE)
def trailer(g, col=WHITE, col2=RED, L=11.):
    """race transporter trailer: bevelled box, skirt, wheels, awning"""
    g.box(0, 0, 1.05, L, 2.5, 2.85, 'steel', col, .10, 'plain', bottom=True); 
    for y, a in ((-1.262, 1), (1.262, -1)):
        p = [(-L/2+.2, y, 1.35), (L/2-.2, y, 1.35), (L/2-.2, y, 1.75), (-L/2+.2, y, 2.2)]; p2 = [(-L/2+.2, y, 2.3), (L/2-.2, y, 1.85), (L/2-.2, y, 2.0), (-L/2+.2, y, 2.55)]
        for q, c in ((p, col2), (p2, DARK)): g.face(q if a > 0 else q[::-1], [(0, STRIP['plain'][0]+.012)]*4, 'trim', c, cast=0)
        g.rect(SIGN['banner5' if a > 0 else 'banner7'], *([(-2.2, y*1.004, 2.65), (2.6, y*1.004, 2.65), (2.6, y*1.004, 3.65), (-2.2, y*1.004, 3.65)] if a > 0 else [(2.2, y*1.004, 2.65), (-2.6, y*1.004, 2.65), (-2.6, y*1.004, 3.65), (2.2, y*1.004, 3.65)]), 'signs', (.9, .9, .9), cast=0)
    for x in (L*.22, L*.32):
        for y in (-1.05, 1.05): g.cyl((x, y-.16, .5), (x, y+.16, .5), .5, n=12, strip='rubber', tint=(.6, .6, .6)); g.cyl((x, y+.16*(1 if y > 0 else -1), .5), (x, y+.18*(1 if y > 0 else -1), .5), .26, n=8, tint=GALV)
    g.box(0, 0, .75, L*.9, 1.0, .3, 'steel', DARK); g.box(-L*.36, 0, 0, .16, 1.8, 1.0, 'steel', DARK)
def camper(g, col=(.78, .74, .66), s2=TEAL):
    g.box(0, 0, .55, 6.8, 2.3, 2.45, 'steel', col, .16, bottom=True); g.box(-3.9, 0, .55, 1.4, 2.1, 1.5, 'steel', col, .18)
    for y, a in ((-1.156, 1), (1.156, -1)):
        for x, w in ((-2., 1.2), (.2, 1.6), (2.2, 1.0)): P = [(x-w/2, y, 1.75), (x+w/2, y, 1.75), (x+w/2, y, 2.45), (x-w/2, y, 2.45)]; g.quad(*(P if a > 0 else [P[1], P[0], P[3], P[2]]), 'glass', (.9, .9, .9), cast=0)
        P = [(-3.2, y, 1.15), (3.2, y, 1.15), (3.2, y, 1.42), (-3.2, y, 1.42)]; g.quad(*(P if a > 0 else [P[1], P[0], P[3], P[2]]), 'plain', s2, cast=0)
        for x in (-2.9, 2.0): g.cyl((x, y*.8, .42), (x, y*1.0, .42), .42, n=10, strip='rubber', tint=(.6, .6, .6)); g.cyl((x, y, .42), (x, y*1.02, .42), .2, n=8, tint=GALV)
    g.quad((-4.605, .9, 1.35), (-4.605, -.9, 1.35), (-4.3, -.9, 1.95), (-4.3, .9, 1.95), 'glass', (.9, .9, .9), cast=0)
def shed(g, L=14., W=8., h=4.2, tint=(.70, .56, .46), doors=True, roof=(.62, .48, .40), night=False):
    """tin-roofed building, gable towards -x; long side faces y-"""
    r = h+W*.26
    for a, b in (((-L/2, -W/2), (L/2, -W/2)), ((L/2, W/2), (-L/2, W/2))):
        for i in range(3): p = Vector((*a, 0)).lerp(Vector((*b, 0)), i/3); q = Vector((*a, 0)).lerp(Vector((*b, 0)), (i+1)/3); g.quad(p, q, q+Vector((0, 0, h)), p+Vector((0, 0, h)), 'corrugated', tint, u0=i*.6)
    for x, s in ((-L/2, 1), (L/2, -1)):
        y0, y1 = STRIP['corrugated']; m = y0+(y1-y0)*.2; P = [(x, W/2*s, 0), (x, -W/2*s, 0), (x, -W/2*s, h), (x, 0, r), (x, W/2*s, h)]; g.face(P, [(0, y1-E), (W/8, y1-E), (W/8, m), (W/16, y0+E), (0, m)], 'trim', tint)
    for s in (1, -1):
        P = [(-L/2-.4, -s*(W/2+.5), h-.16), (L/2+.4, -s*(W/2+.5), h-.16), (L/2+.4, 0, r+.08), (-L/2-.4, 0, r+.08)]; P = P if s > 0 else [P[1], P[0], P[3], P[2]]; g.quad(*P, 'corrugated', roof)
        a, b = P[0], P[1]; g.quad((a[0], a[1], a[2]-.16), (b[0], b[1], b[2]-.16), b, a, 'wood', (.8, .8, .8), cast=0)
    if doors:
        for x, w in ((-L*.28, 3.4), (L*.18, 3.4)): g.quad((x-w/2, -W/2-.04, 0), (x+w/2, -W/2-.04, 0), (x+w/2, -W/2-.04, 3.), (x-w/2, -W/2-.04, 3.), 'slats', TEAL, cast=0)
        g.quad((-1.3, -W/2-.04, 1.3), (.5, -W/2-.04, 1.3), (.5, -W/2-.04, 2.3), (-1.3, -W/2-.04, 2.3), 'glass', (1, 1, 1), cast=0, emis=1.4 if night else 0)
def water_tower(g, h=13., tint=(.66, .62, .56)):
    for i in range(4):
        a = math.radians(45+90*i); b = math.radians(135+90*i); p = lambda q, z, w: (math.cos(q)*w, math.sin(q)*w, z); g.cyl(p(a, 0, 3.1), p(a, h, 2.0), .14, n=5, tint=BROWN, cap=False); g.cyl(p(a, h*.1, 3.0), p(b, h*.52, 2.6), .04, n=3, tint=BROWN, cap=False); g.cyl(p(b, h*.1, 3.0), p(a, h*.52, 2.6), .04, n=3, tint=BROWN, cap=False); g.cyl(p(a, h*.52, 2.55), p(b, h*.52, 2.55), .05, n=3, tint=BROWN, cap=False)
    g.cyl((0, 0, h), (0, 0, h+.2), 3.2, n=16, strip='wood', tint=BROWN); g.cyl((0, 0, h+.2), (0, 0, h+4.4), 2.7, n=16, strip='steel', tint=tint, cap=False); g.cyl((0, 0, h+4.3), (0, 0, h+5.7), 2.9, .2, 16, 'corrugated', (.60, .34, .24), cap=False)
def windpump(g, h=10.):
    for i in range(4): a = math.radians(45+90*i); g.cyl((math.cos(a)*1.2, math.sin(a)*1.2, 0), (math.cos(a)*.15, math.sin(a)*.15, h), .05, n=4, tint=GALV, cap=False)
    for z in (2.5, 5., 7.2): w = 1.2-1.05*z/h; [g.cyl((math.cos(math.radians(45+90*i))*w, math.sin(math.radians(45+90*i))*w, z), (math.cos(math.radians(135+90*i))*w, math.sin(math.radians(135+90*i))*w, z), .03, n=3, tint=GALV, cap=False) for i in range(4)]
    with g.keep(), g.turning((0, 0, h+.4), (1, 0, 0), 22):
        for i in range(14): a0, a1 = 2*math.pi*i/14, 2*math.pi*(i+.62)/14; c = lambda a, r, x: (-.5+x, math.cos(a)*r, h+.4+math.sin(a)*r); g.face([c(a0, .45, 0), c(a0, 1.75, 0), c(a1, 1.75, .18), c(a1, .45, .06)], [(0, STRIP['plain'][0]+.012)]*4, 'trim', (.72, .73, .72), cast=.7); g.face([c(a1, .45, .06), c(a1, 1.75, .18), c(a0, 1.75, 0), c(a0, .45, 0)], [(0, STRIP['plain'][0]+.012)]*4, 'trim', (.55, .56, .56), cast=0)
    g.quad((.6, 0, h+.1), (2.2, 0, h+.1), (2.2, 0, h+.9), (.6, 0, h+.7), 'plain', RED); g.quad((2.2, 0, h+.1), (.6, 0, h+.1), (.6, 0, h+.7), (2.2, 0, h+.9), 'plain', RED, cast=0); g.cyl((-.4, 0, h+.4), (.7, 0, h+.4), .06, n=5, tint=GALV)
def tower(g, h=9., night=False, speakers=True):
    """truss tower with lamps and a speaker column, facing -y"""
    g.box(0, 0, 0, 1.5, 1.5, .5, 'concrete', (.7, .7, .68), .06); g.truss((0, 0, .4), (0, 0, h), .6, (1, 0, 0))
    if speakers:
        for k in range(4): g.box(0, -.62-.05*k*k*.3, h-1.2-k*.62, .95, .60, .56, 'vents', (.22, .22, .24), .04, bottom=True)
    g.box(0, -.2, h, 2.7, .16, .16, 'steel', DARK)
    for x in (-1.1, -.37, .37, 1.1):
        g.box(x, -.3, h+.14, .58, .26, .44, 'steel', (.2, .21, .22), .03, bottom=True); g.quad((x-.24, -.44, h+.18), (x+.24, -.44, h+.18), (x+.24, -.44, h+.54), (x-.24, -.44, h+.54), 'plain', (1, .96, .88), emis=4. if night else .9, cast=0)
        if night: g.glow(x, -.55, h+.36, 1.9, (.62, .60, .54))
    if night: g.lamp(0, -.7, h+.2, 260, (1, .95, .86), (0, -.75, -.65), .35, 48)

# ---------------------------------------------------------------- port
CCOL = [(.42, .05, .035), (.04, .13, .30), (.05, .24, .22), (.55, .24, .04), (.36, .37, .38), (.10, .26, .10), (.60, .52, .40), (.20, .04, .08), (.03, .20, .36)]
def container(g, L=12.2, col=RED, detail=True, mark=None, faces='xXyYt'):
    """corrugated box with corner posts and door bars (doors at -x); only the faces named are built"""
    w, h = 2.44, 2.59
    for y, a, f in ((-w/2, 1, 'y'), (w/2, -1, 'Y')):
        if f not in faces: continue
        P = [(-L/2, y, 0), (L/2, y, 0), (L/2, y, h), (-L/2, y, h)]; P = P if a > 0 else [P[1], P[0], P[3], P[2]]; g.quad(*P, 'container', col)
        if mark is not None:
            with g.near(): R = SIGN['mark%d' % mark]; yy = y*1.012; Q = [(-L*.30, yy, 1.55), (L*.10, yy, 1.55), (L*.10, yy, 2.15), (-L*.30, yy, 2.15)]; Q = Q if a > 0 else [(L*.30, yy, 1.55), (-L*.10, yy, 1.55), (-L*.10, yy, 2.15), (L*.30, yy, 2.15)]; g.rect(R, *Q, 'signs', tuple(min(1, c*1.25+.02) for c in col), cast=0)
        if detail:
            with g.near():
                e = tuple(min(1, c*1.3+.02) for c in col)
                for x in (-L/2+.09, L/2-.09): g.box(x, y, 0, .2, .06, h, 'steel', e, sides='xXy' if a > 0 else 'xXY', top='none', cast=0)
    if 'X' in faces: g.quad((L/2, -w/2, 0), (L/2, w/2, 0), (L/2, w/2, h), (L/2, -w/2, h), 'container', col)
    if 'x' in faces:
        g.quad((-L/2, w/2, 0), (-L/2, -w/2, 0), (-L/2, -w/2, h), (-L/2, w/2, h), 'steel', col)
        if detail:
            with g.near():
                for y in (-.85, -.35, .35, .85): g.box(-L/2-.04, y, .1, .05, .06, h-.2, 'plain', GALV, sides='xyY', top='none', cast=0)
                g.quad((-L/2-.012, .02, .08), (-L/2-.012, -.02, .08), (-L/2-.012, -.02, h-.08), (-L/2-.012, .02, h-.08), 'rubber', (.3, .3, .3), cast=0)
    if 't' in faces: g.quad((-L/2, -w/2, h), (L/2, -w/2, h), (L/2, w/2, h), (-L/2, w/2, h), 'corrugated', tuple(c*.9+.03 for c in col))
def stack(g, n, rows, levels, seed, L=12.2, detail=True, gap=.35):
    """n long x rows deep x levels high, ragged on top; hidden faces are left out"""
    r = random.Random(seed); H = [[max(1, levels-r.choice([0, 0, 0, 1, 1, 2])) for j in range(rows)] for i in range(n)]; at = lambda i, j: H[i][j] if 0 <= i < n and 0 <= j < rows else 0
    for i in range(n):
        for j in range(rows):
            for k in range(H[i][j]):
                f = ('x' if at(i-1, j) <= k else '')+('X' if at(i+1, j) <= k else '')+('y' if at(i, j-1) <= k else '')+('Y' if at(i, j+1) <= k and j == rows-1 else '')+('t' if k == H[i][j]-1 else ''); c = r.choice(CCOL); m = r.choice([None, 0, 1, None])
                if f:
                    with g.at((i-(n-1)/2)*(L+gap)+r.uniform(-.05, .05), j*2.62+r.uniform(-.04, .04), k*2.60): container(g, L, c, detail and j == 0 and k < 3, m if j == 0 else None, f)
def lamp_mast(g, h=13., col=(1, .74, .44), arm=3.2, power=300., cone_card=True):
    """road lamp leaning over the track towards -y"""
    g.box(0, 0, 0, .9, .9, .5, 'concrete', (.6, .6, .58), .06); g.cyl((0, 0, .4), (0, 0, h), .15, .08, 8, tint=(.40, .42, .45)); g.cyl((0, 0, h-.1), (0, -arm, h+.45), .07, .05, 6, tint=(.40, .42, .45))
    g.box(0, -arm-.3, h+.35, .36, .95, .14, 'steel', (.3, .31, .33)); g.quad((-.15, -arm-.7, h+.345), (-.15, -arm+.1, h+.345), (.15, -arm+.1, h+.345), (.15, -arm-.7, h+.345), 'plain', col, emis=5., cast=0)
    g.lamp(0, -arm-.3, h+.2, power, col, (0, -.1, -1), .34, 46); g.glow(0, -arm-.3, h+.22, 3.6, tuple(c*.85 for c in col))
    if cone_card: g.glow(0, -arm-.3, h+.2, h*.98, tuple(c*.11 for c in col), 1)
def sts_crane(g, s=1., col=(.05, .20, .40), night=True):
    """ship-to-shore crane, legs astride the road (gauge 24 m), boom along y"""
    h, gw, bw = 32., 12.5, 8.
    for y in (-gw, gw):
        for x in (-bw, bw): g.box(x, y, 1.5, 1.25, 1.35, h-1.5, 'steel', col, top='none'); g.box(x, y, 0, 4.6, 1.1, 1.3, 'hazard', (1, 1, 1), .1); None
        g.box(0, y, 10.5, 2*bw, .95, 1.35, 'steel', col, .08, bottom=True); g.cyl((-bw, y, 11.5), (0, y, h-2), .32, n=6, tint=col, cap=False); g.cyl((bw, y, 11.5), (0, y, h-2), .32, n=6, tint=col, cap=False); g.box(0, y, h-2, 2*bw+1, 1.2, 1.5, 'steel', col, .1, bottom=True)
    for x in (-3.2, 3.2): g.box(x, 8, h-.4, 1.15, 78, 1.9, 'steel', col, .1, bottom=True)
    for y in range(-28, 47, 9): g.box(0, y, h+.3, 5.4, .5, .5, 'steel', col)
    for x in (-3.2, 3.2):
        g.cyl((x, gw, h), (x*.5, gw-2, h+17), .42, n=6, tint=col, cap=False); g.cyl((x, -gw, h), (x*.5, gw-2, h+17), .30, n=6, tint=col, cap=False); g.cyl((x*.5, gw-2, h+17), (x, 43, h+1), .12, n=4, tint=col, cap=False); g.cyl((x*.5, gw-2, h+17), (x, 27, h+1), .12, n=4, tint=col, cap=False); g.cyl((x*.5, gw-2, h+17), (x, -28, h+1), .12, n=4, tint=col, cap=False)
    g.box(0, -19, h+1.3, 6.4, 8, 4.2, 'corrugated', (.7, .7, .68), .15); g.box(0, 20, h-3.6, 2.2, 2.4, 2.3, 'glass', (1, 1, 1), .05, emis=1.3 if night else 0, bottom=True)
    if night:
        for y in range(-26, 46, 8): g.quad((-2.6, y-.3, h-.45), (-2.6, y+.3, h-.45), (-1.9, y+.3, h-.45), (-1.9, y-.3, h-.45), 'plain', (1, .95, .82), emis=4, cast=0); g.glow(-2.4, y, h-.7, 2.4, (.62, .56, .42))
        for x, y, z in ((0, gw-2, h+17.3), (0, 46.5, h+2), (0, -30, h+2), (-8, 12, h), (-8, -12, h)): g.box(x, y, z, .4, .4, .4, 'plain', (1, .1, .05), emis=4, cast=0); g.glow(x, y, z+.2, 3.2, (.9, .06, .03))
        for x in (-bw-.8, bw+.8):
            for y in (-gw, gw): g.glow(x, y, 9.6, 2.0, (.8, .5, .2)); g.box(x, y, 9.5, .3, .5, .2, 'plain', (1, .75, .4), emis=4, cast=0)
def ship(g, L=96., col=(.34, .060, .045), night=True):
    """moored container ship: hull flank towards y-, deck load, lit bridge"""
    n = 16; y0, y1 = STRIP['steel']; prof = [(0, -1.5), (.0, 3.2), (.0, 9.5), (-.5, 11.)]
    def bow(x): t = max(0, (x-L*.32)/(L*.18)); return 9.*t*t
    for i in range(n):
        a, b = -L/2+L*i/n, -L/2+L*(i+1)/n
        for (p, z), (q, z2), c in zip(prof, prof[1:], ((.09, .10, .11), col, tuple(c*.9 for c in col))): f = lambda x, z: bow(x)*(1-.45*z/11); g.face([(a+.8*z*(a > L*.3)*.4, p+f(a, z), z), (b+.8*z*(b > L*.3)*.4, p+f(b, z), z), (b+.8*z2*(b > L*.3)*.4, q+f(b, z2), z2), (a+.8*z2*(a > L*.3)*.4, q+f(a, z2), z2)], [(a/8, y1-E), (b/8, y1-E), (b/8, y0+E), (a/8, y0+E)], 'trim', c)
    g.quad((-L/2, 0, 11), (L*.36, 0, 11), (L*.36, 14, 11), (-L/2, 14, 11), 'steel', (.16, .10, .08))
    with g.at(6, 1.4, 11.1): stack(g, 4, 2, 4, 77, detail=False)
    with g.at(-L*.40, 7.2, 11):                       # accommodation block, bridge with wings, funnel
        for k in range(5):
            g.box(0, 0, k*2.8, 9, 13.4, 2.8, 'steel', (.78, .78, .74)); e = 2.0 if night else 0
            for i in range(6):
                if (i*7+k*3) % 5 == 0: continue
                y = -5.6+i*2.0; g.quad((4.54, y, k*2.8+1.), (4.54, y+1.3, k*2.8+1.), (4.54, y+1.3, k*2.8+1.95), (4.54, y, k*2.8+1.95), 'glass', (1, .84, .56), emis=e, cast=0); g.quad((-4.54, y+1.3, k*2.8+1.), (-4.54, y, k*2.8+1.), (-4.54, y, k*2.8+1.95), (-4.54, y+1.3, k*2.8+1.95), 'glass', (1, .84, .56), emis=e, cast=0)
            for i in range(4): x = -3.8+i*2.1; g.quad((x, -6.74, k*2.8+1.), (x+1.2, -6.74, k*2.8+1.), (x+1.2, -6.74, k*2.8+1.95), (x, -6.74, k*2.8+1.95), 'glass', (1, .84, .56), emis=e, cast=0)
            if night: g.glow(5, -6.9, k*2.8+2.5, 1.7, (.6, .5, .32)); g.glow(-5, -6.9, k*2.8+2.5, 1.7, (.6, .5, .32))
        g.box(0, 0, 14, 7, 21, 2.6, 'steel', (.82, .82, .78)); g.quad((3.54, -10, 14.9), (3.54, 10, 14.9), (3.54, 10, 16.1), (3.54, -10, 16.1), 'glass', (.8, .95, 1), emis=.5 if night else 0, cast=0); g.quad((-3.54, 10, 14.9), (-3.54, -10, 14.9), (-3.54, -10, 16.1), (-3.54, 10, 16.1), 'glass', (.8, .95, 1), emis=.5 if night else 0, cast=0)
        g.cyl((1, 0, 16.6), (1, 0, 23), .3, .1, 6, tint=WHITE); g.box(-2.4, 2, 16.6, 3.4, 4, 4.2, 'steel', RED, .2); g.box(-2.4, 2, 18.2, 3.45, 4.05, .9, 'plain', WHITE, cast=0)
        if night:
            g.glow(1, 0, 23, 3, (.9, .07, .04))
            for x in (-6, 7): g.lamp(x, -9, 17, 260, (1, .88, .66), (0, .25, -1), .0, 46); g.glow(x, -8.6, 16.8, 3.0, (.7, .62, .46))
    if night:
        for x in (-10, 14, 34): g.lamp(x, -6, 15, 190, (1, .80, .52), (0, .6, -.8), .0, 34); g.box(x, -1.2, 11, .2, .2, 4.4, 'steel', GALV); g.glow(x, -1.6, 15.3, 3.0, (.8, .62, .38))
def warehouse(g, L=44., W=16., h=8.5, night=True):
    """long hall with roll doors towards y-"""
    n = int(L//5.5)
    for i in range(n):
        a, b = -L/2+L*i/n, -L/2+L*(i+1)/n; m = (a+b)/2; g.quad((a, -W/2, 0), (b, -W/2, 0), (b, -W/2, h*.62), (a, -W/2, h*.62), 'concrete', (.62, .60, .56)); g.quad((a, -W/2, h*.62), (b, -W/2, h*.62), (b, -W/2, h), (a, -W/2, h), 'corrugated', (.26, .40, .46))
        op = i % 3 == 1; g.quad((m-1.9, -W/2-.05, 0), (m+1.9, -W/2-.05, 0), (m+1.9, -W/2-.05, 4.1), (m-1.9, -W/2-.05, 4.1), 'slats' if not op else 'plain', (.58, .30, .08) if not op else (1, .78, .48), emis=.9 if op and night else 0, cast=0)
        g.box(m, -W/2-.35, 4.5, .5, .5, .2, 'steel', DARK, bottom=True)
        if night and i % 2 == 0: g.glow(m, -W/2-.5, 4.45, 2.2, (.8, .6, .32)); g.lamp(m, -W/2-.8, 4.4, 40, (1, .78, .46), (0, -.5, -1), .0, 18)
        g.quad((m-2, -W/2-.05, h*.70), (m+2, -W/2-.05, h*.70), (m+2, -W/2-.05, h*.86), (m-2, -W/2-.05, h*.86), 'glass', (1, .86, .6), emis=1.0 if night and i % 4 != 2 else 0, cast=0)
    for x, s in ((-L/2, 1), (L/2, -1)): P = [(x, W/2*s, 0), (x, -W/2*s, 0), (x, -W/2*s, h), (x, W/2*s, h)]; g.quad(*P, 'corrugated', (.26, .40, .46))
    g.quad((-L/2-.3, -W/2-.5, h), (L/2+.3, -W/2-.5, h), (L/2+.3, W/2, h+1.4), (-L/2-.3, W/2, h+1.4), 'corrugated', (.40, .42, .45)); g.quad((-L/2-.3, -W/2-.5, h-.35), (L/2+.3, -W/2-.5, h-.35), (L/2+.3, -W/2-.5, h), (-L/2-.3, -W/2-.5, h), 'steel', YEL, cast=0)
def bollard(g): g.cyl((0, 0, 0), (0, 0, .5), .24, .2, 8, tint=(.10, .10, .10)); g.cyl((0, 0, .5), (0, 0, .68), .34, .26, 8, tint=YEL)
