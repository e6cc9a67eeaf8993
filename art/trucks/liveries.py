"""liveries.py [NAME...]: one picture for each truck, 1024 x 1024. Where it is clear the player's paint shows."""
import os, sys
from paintbox import *
L = {}
def livery(*names):
    def f(g):
        for n in names: L[n] = g
        return g
    return f

# ---------------------------------------------------------------- things that many can use
def stripe(c, z, h, col, u0=-2.2, u1=9, a=255): c.box(u0, z, u1, z + h, col, a)
def slash(c, u, w, col, k=.9, a=255, z0=0, z1=4.4): c.poly([(u + z0*k, z0), (u + w + z0*k, z0), (u + w + z1*k, z1), (u + z1*k, z1)], col, a)
def checker(c, u0, z0, n, m, q, a, b=None):
    for i in range(n):
        for j in range(m):
            if (i + j) % 2 == 0: c.box(u0 + i*q, z0 + j*q, u0 + i*q + q, z0 + j*q + q, a)
            elif b is not None: c.box(u0 + i*q, z0 + j*q, u0 + i*q + q, z0 + j*q + q, b)
def flames(c, u, z, cols, n=7, span=.95, L0=1.9, seed=4, thick=.125, lift=.22, lead=.8):
    r = np.random.RandomState(seed); T = [(u, z - span/2 + span*i/(n - 1), L0*(.65 + .8*r.rand()), lift*(r.rand()*1.3 - .15)) for i in range(n)]
    for lay, (g, col) in enumerate(zip((1.20, 1.0, .56, .22), cols)):
        b = L0*(.30, .26, .08, -.22)[lay]; h = span/2*(1, .98, .82, .55)[lay] + thick*(g - .25); c.ribbon([(u - lead, z + h), (u + b*.5, z + h), (u + b, z + h*.85)], [(u - lead, z - h), (u + b*.5, z - h), (u + b, z - h*.85)], col)      # one body at the nose, tongues behind it
        for y, zz, l, up in T:
            h = thick*g; top = [(y - lead*.75, zz + h), (y + l*.18, zz + h*1.05), (y + l*.42, zz + h*.62 + up*.30), (y + l*.62, zz + h*.55 + up*.85), (y + l*.84, zz + h*.10 + up*.92), (y + l*(.93 + .07*g), zz + up*.80)]
            low = [(y - lead*.75, zz - h), (y + l*.18, zz - h*.85), (y + l*.42, zz - h*.30 + up*.12), (y + l*.62, zz - h*.12 + up*.55), (y + l*.84, zz - h*.16 + up*.80), (y + l*(.93 + .07*g), zz + up*.78)]; c.ribbon(top, low, col)
def scroll(c, u, v, s, col, w=.014, flip=1):
    """sign writer's flourish"""
    t = np.linspace(0, 1, 40); a = t*2.6*np.pi; r = s*.30*(1 - t)**.9 + .01; p = np.c_[u + flip*(s*.95 - r*np.cos(a)*1.0 - s*.1), v + r*np.sin(a)]; c.line(np.vstack([[(u - flip*s*1.3, v - s*.10), (u - flip*s*.4, v + s*.10)], p]), w, col, smooth=0, taper=True); c.line([(u - flip*s*.6, v + s*.02), (u, v - s*.16), (u + flip*s*.5, v - s*.34)], w*.9, col, taper=True)
def roundel(c, u, v, r, col, ink, t, edge=None): c.dot(u, v, r, edge or ink); c.dot(u, v, r*.90, col); c.text(t, u, v, r*1.05, ink)
def star(c, u, v, r, col, n=5, k=.42, a0=90, a=255): c.poly([(u + (r if i % 2 == 0 else r*k)*math.cos(math.radians(a0 + 180*i/n)), v + (r if i % 2 == 0 else r*k)*math.sin(math.radians(a0 + 180*i/n))) for i in range(2*n)], col, a)
def hills(c, z, h, col, seed, u0=-2.2, u1=9, step=.45, flat=False, a=255):
    r = np.random.RandomState(seed); p = [(u0, 0)]; u = u0
    while u < u1:
        k = h*r.rand()
        if flat: p += [(u, z + k*.25), (u + step*.22, z + k), (u + step*1.3, z + k*1.0), (u + step*1.55, z + k*.3)]; u += step*2.1
        else: p += [(u, z + k)]; u += step*(.5 + r.rand())
    c.poly(p + [(u1, z), (u1, 0)], col, a)
def pine(c, u, v, h, col, a=255):
    for i in range(5): k = i/5; w = h*.30*(1 - k*.78); c.poly([(u - w, v + h*k*.86), (u - w*.3, v + h*k*.86 + h*.05), (u, v + h*(k*.86 + .30)), (u + w*.3, v + h*k*.86 + h*.05), (u + w, v + h*k*.86)], col, a)
    c.box(u - h*.025, v - h*.10, u + h*.025, v + .02, col, a)
def cactus(c, u, v, h, col):
    w = h*.075
    def arm(p, ww): c.line(p, ww*2, col, smooth=8); c.dot(*p[-1], ww, col)
    arm([(u, v - .1), (u, v + h*.5), (u, v + h)], w); arm([(u, v + h*.35), (u + h*.22, v + h*.36), (u + h*.25, v + h*.50), (u + h*.25, v + h*.76)], w*.8); arm([(u, v + h*.46), (u - h*.18, v + h*.47), (u - h*.21, v + h*.58), (u - h*.21, v + h*.72)], w*.75)
def bat(c, u, v, s, col): c.poly([(u, v + .10*s), (u + .06*s, v + .20*s), (u + .09*s, v + .10*s), (u + .30*s, v + .24*s), (u + .62*s, v + .20*s), (u + .50*s, v + .02*s), (u + .38*s, v + .06*s), (u + .28*s, v - .08*s), (u + .14*s, v + .0*s), (u, v - .16*s), (u - .14*s, v + .0*s), (u - .28*s, v - .08*s), (u - .38*s, v + .06*s), (u - .50*s, v + .02*s), (u - .62*s, v + .20*s), (u - .30*s, v + .24*s), (u - .09*s, v + .10*s), (u - .06*s, v + .20*s)], col)
def two(D): return D.back - D.cab > .5                                       # has a sleeper
def room(D): return ((D.cab + D.back)/2 + .04, D.back - D.cab - .2) if two(D) else (D.door, .9)

# ---------------------------------------------------------------- tier 1: plain, honest, patched
@livery('T1_Fairhaul_C12')
def _(s):
    D = s.D
    def f(c): stripe(c, 1.30, .14, 0x1c4c94, D.cowl - .05); stripe(c, 1.25, .025, 0xc02c20, D.cowl - .05); c.text('DRAYMAN', D.door, 1.62, .125, 0x1c4c94); c.poly([(D.nose - .3, 1.44), (D.cowl, 1.44), (D.cowl, 1.30), (D.nose + .6, 1.30)], 0x1c4c94)
    s.side(f); s.back(lambda c: (stripe(c, 1.30, .14, 0x1c4c94), stripe(c, 1.25, .025, 0xc02c20)))
@livery('T1_Grendal_G63')
def _(s):
    D = s.D; u = D.door; sun = 0xf0b020
    def f(c):
        stripe(c, 1.13, .05, 0xf4ecd0); stripe(c, 1.20, .015, 0xf4ecd0); c.dot(u, 1.56, .20, 0xf4ecd0, ry=.24); c.dot(u, 1.54, .115, sun)
        for k in range(10): a = math.radians(36*k + 18); c.line([(u + .135*math.cos(a), 1.54 + .135*math.sin(a)), (u + .175*math.cos(a), 1.54 + .175*math.sin(a))], .022, sun, smooth=0)
    s.side(f); s.solid(lambda x, y, z: ((244, 236, 208), (z > D.roof - .16)*1.0)); s.top(lambda c: [c.box(k*.17 - .02, -2, k*.20 + .02, D.cowl, 0xf4ecd0) for k in (-1, 1)])
@livery('T1_Stannard_A_line')
def _(s):
    D = s.D; r = np.random.RandomState(8); cols = (0x8c3424, 0xb8a078, 0x4c6c74, 0xa8a8a0, 0x6c5440)
    def f(c):
        c.box(D.cowl + .03, D.sill, D.cowl + 1.12, D.belt + .9, 0x4c7480); c.box(D.nose - .2, .9, D.nose + .62, 1.78, 0xa88c5c); c.text('73', D.door, 1.58, .30, 0xe4dcc8)
        for i in range(11):                                                   # plates of other trucks, with rivets
            u, v, w, h = D.nose + (D.cab - D.nose)*r.rand(), 1.05 + 1.3*r.rand(), .14 + .26*r.rand(), .12 + .22*r.rand(); col = cols[i % 5]; t = .04*(r.rand() - .5); c.poly([(u, v + t), (u + w, v - t), (u + w - t, v + h), (u + t, v + h + t)], 0x30302c); c.poly([(u + .008, v + t + .008), (u + w - .008, v - t + .008), (u + w - t - .008, v + h - .008), (u + t + .008, v + h + t - .008)], col)
            for a in (.03, w - .03):
                for b in (.03, h - .03): c.dot(u + a, v + b, .009, 0x282826)
    s.side(f); n1 = noise((512, 1024), 60, 3); n2 = noise((512, 1024), 14, 5, 3)
    def rust(x, y, z): j, i = np.clip(z*120, 0, 511).astype(int), np.clip(y*110 + 250 + x*30, 0, 1023).astype(int); k = np.clip((n1[j, i]*.6 + n2[j, i]*.5 + np.clip(1.22 - z, -.4, .25)*.9 - .60)*9, 0, 1); return np.array([118, 62, 32]) + (n2[j, i][:, None] - .5)*[90, 60, 40], k*.92
    s.solid(rust); s.top(lambda c: (c.box(-.5, .1, .28, .62, 0x8c3424), c.box(.05, D.cowl + .8, .7, D.cowl + 1.2, 0xb8a078)))
@livery('T1_Kesterwood_K20')
def _(s):
    D = s.D; m = (228, 214, 190)
    def brick(x, y, z):
        row = np.floor(z/.105); u = np.where(np.abs(x) > .55, y, x) + (row % 2)*.13; j = ((z/.105) % 1 < .12) | ((u/.26) % 1 < .05); return m, j*np.clip((1.34 + .10*np.floor(y*2.1 % 3) - z)*40, 0, 1)*.9
    s.solid(brick, (0, 1, 3, 4)); s.side(lambda c: (c.text('MASON', D.door, 1.78, .135, 0xf0e4cc), c.box(D.cowl + .22, 1.655, D.cowl + 1.02, 1.675, 0xf0e4cc)))
@livery('T1_Norvane_Drovere')
def _(s):
    D = s.D; b = 0x5a2408
    def f(c): c.box(-2, 1.46, 9, 1.70, b); c.box(-2, 1.40, 9, 1.43, b); c.text('BLUFF', D.back - .52, 1.58, .12, 0xf4c070); c.box(-2, D.roof - .13, 9, 4, 0xf4e4c0)
    s.side(f); s.front(lambda c: (c.box(-1.3, 1.46, -.78, 1.70, b), c.box(.78, 1.46, 1.3, 1.70, b), c.box(-1.3, 1.40, -.78, 1.43, b), c.box(.78, 1.40, 1.3, 1.43, b), c.box(-1.4, D.roof - .13, 1.4, 4, 0xf4e4c0))); s.back(lambda c: (c.box(-1.4, 1.46, 1.4, 1.70, b), c.box(-1.4, 1.40, 1.4, 1.43, b), c.box(-1.4, D.roof - .13, 1.4, 4, 0xf4e4c0))); s.solid(lambda x, y, z: ((244, 228, 192), (z > D.roof - .13)*1.0), TOP)
# ---------------------------------------------------------------- tier 2: night freight, clean and sharp
@livery('T2_Kesterwood_K61')
def _(s):
    D = s.D
    def f(c):
        for z, h, col, sd, st in ((1.75, 1.35, 0x8ca0b8, 21, .62), (1.45, 1.0, 0x4c6484, 9, .50), (1.20, .62, 0x1c2c44, 14, .42)): hills(c, z, h, col, sd, D.cowl - .2, 9, st)
        c.line([(D.nose, 1.38), (D.cowl - .4, 1.34), (D.cowl + .4, 1.26), (D.cab, 1.30), (D.back + .2, 1.62)], .05, 0xc01820); c.ribbon([(D.nose - .4, 1.24), (D.nose + 1, 1.30), (D.cowl, 1.26), (D.door, 1.20)], [(D.nose - .4, .8), (D.nose + 1, .8), (D.cowl, .8), (D.door, .8)], 0x1c2c44)
        u, w = room(D); p = [(u - .5, 2.55), (u - .22, 3.02), (u - .10, 2.86), (u + .12, 3.32), (u + .55, 2.55)]; c.poly(p, 0x4c6484); c.poly([(u + .12, 3.32), (u - .04, 3.01), (u + .04, 3.04), (u + .12, 2.94), (u + .20, 3.06), (u + .28, 3.0)], 0xf4f6fa); c.poly([(u - .22, 3.02), (u - .32, 2.86), (u - .24, 2.90), (u - .16, 2.93)], 0xf4f6fa)
    s.side(f); s.back(lambda c: (hills(c, 1.75, 1.35, 0x8ca0b8, 21, -2, 2, .62), hills(c, 1.45, 1.0, 0x4c6484, 9, -2, 2, .5), hills(c, 1.2, .62, 0x1c2c44, 14, -2, 2, .42)))
@livery('T2_Pellbrook_P38')
def _(s):
    D = s.D; g = 0xd8b040; u, w = room(D)
    def f(c):
        p = [(D.nose, 1.36), (D.nose + 1.0, 1.42), (D.cowl, 1.46), (D.cab - .3, 1.40), (D.cab + .2, 1.50), (D.back, 1.95)]
        for k, ww in ((0, .022), (-.045, .010)): c.line([(a, b + k) for a, b in p], ww, g, taper='start')
        c.dot(u, 2.26, .27, g); c.dot(u + .10, 2.33, .235, 0x0c1018)
        for a, b, r in ((.22, .20, .05), (.30, -.02, .035), (.14, -.16, .028), (-.34, .30, .035), (-.38, -.10, .025)): star(c, u + a, 2.26 + b, r, g, 4, .25)
    s.side(f); s.top(lambda c: [c.line([(k*.06, D.nose), (k*.14, D.nose + 1), (k*.30, D.cowl)], .014, g) for k in (-1, 1)])
@livery('T2_Fairhaul_D12')
def _(s):
    D = s.D
    def hz(x, y, z): k = ((np.where(np.abs(x) > .62, y, x) + z*1.0)/.30) % 1 < .5; return np.where(k[:, None], (24, 24, 26), (240, 236, 224)), (z < 1.16)*(z > .86)*1.0
    s.solid(hz, (0, 1, 3, 4)); s.side(lambda c: (c.box(-2, 1.18, 9, 1.215, 0x181818), c.text('LOWBED', D.door, 1.66, .15, 0x181818), c.text('60 t', D.door, 1.46, .11, 0x181818))); s.solid(lambda x, y, z: ((24, 24, 26), (np.abs(x) < .42)*(y < D.cowl)*1.0), TOP)
@livery('T2_West-Horn_W57')
def _(s):
    D = s.D; k = 0xe8dcc0
    def frame(c, u0, v0, u1, v1, r=.10):
        for d, w in ((0, .024), (.045, .010)): c.line([(u0 + d + r, v0 + d), (u1 - d - r, v0 + d), (u1 - d, v0 + d + r), (u1 - d, v1 - d - r), (u1 - d - r, v1 - d), (u0 + d + r, v1 - d), (u0 + d, v1 - d - r), (u0 + d, v0 + d + r), (u0 + d + r, v0 + d)], w, k, smooth=0)
    def f(c): frame(c, D.cowl + .12, 1.14, D.cowl + .98, D.belt - .12); frame(c, D.nose + .16, 1.12, D.cowl - .12, 1.54); frame(c, D.cab + .14, 1.9, D.back - .10, D.top - .24); c.text('6', (D.cowl + .55), 1.54, .40, k, 0xa01c1c, .018)
    s.side(f); s.back(lambda c: frame(c, -.8, 1.2, .8, D.top - .25, .15)); s.solid(lambda x, y, z: ((232, 220, 192), (np.abs(np.abs(x) - .36) < .012)*(y < D.cowl)*1.0), TOP)
@livery('T2_Grendal_G66')
def _(s):
    D = s.D; b = 0x161618
    def f(c): c.poly([(D.nose - .8, 0), (D.nose - .8, 1.30), (D.nose + .9, 1.30), (D.cowl + .9, 1.86), (D.cab + .3, 1.86), (D.cab + .3, 0)], b); c.line([(D.nose - .8, 1.34), (D.nose + .89, 1.34), (D.cowl + .885, 1.90), (D.cab + .4, 1.90)], .022, b, smooth=0); roundel(c, D.door, 1.42, .27, 0xf4f0e4, b, '60', 0xe8b820); c.box(-2, 0, 9, .0, b)
    s.side(f); s.back(lambda c: (c.box(-1.4, 0, 1.4, 1.86, b), c.box(-1.4, 1.89, 1.4, 1.912, b))); s.top(lambda c: (c.box(-.30, -2, -.05, 9, b), c.box(.05, -2, .30, 9, b)))
# ---------------------------------------------------------------- tier 3: dock nine, loud
@livery('T3_Grendal_G63')
def _(s):
    D = s.D; cr, o = 0xe8dfc8, 0xe07020
    def f(c):
        top = [(D.nose - .8, 1.50), (D.nose + .4, 1.49), (D.cowl - .3, 1.43), (D.cowl + .7, 1.55), (D.cab, 1.80), (D.back - .1, 2.35), (D.back + .9, 2.7)]; c.ribbon(top, [(a, 0) for a, _ in top], cr); c.line(top, .024, o); c.line([(a, b + .055) for a, b in top], .010, o)
    s.side(f); s.top(lambda c: [c.line([(k*.20, D.nose), (k*.27, D.cowl)], .012, o) for k in (-1, 1)]); s.back(lambda c: (c.box(-1.4, 0, 1.4, 2.36, cr), c.box(-1.4, 2.36, 1.4, 2.385, o)))
@livery('T3_Fairhaul_Meridian')
def _(s):
    D = s.D; u, w = room(D)
    def f(c):
        for i in range(9): k = i/8; R = 1.1 + i*.42; c.ring(u + .3, 1.3, R, .060*(1 - k*.55), (0x0c4c9c, 0x20a0d8)[i % 2], 255, 150, 330)
        for i in range(-3, 4): c.line([(u + .3 + i*.13, 2.98), (u + .3 + i*.34, 2.2), (u + .3 + i*.40, 1.3), (u + .3 + i*.34, .5)], .026, 0x0c4c9c)
        for i in range(46):
            for j in range(12): q = 1 - i/46; r = .030*q*(1 - j/14); (c.dot(D.nose - .2 + i*.075 + (j % 2)*.037, .55 + j*.065, r, 0x0c3c78) if r > .006 else None)
        c.text('MERIDIAN', D.door, 1.56, .10, 0x0c3c78)
    s.side(f)
@livery('T3_Stannard_A_line')
def _(s):
    D = s.D; n1 = noise((512, 1024), 90, 12); n2 = noise((512, 1024), 18, 7, 3)
    def old(x, y, z):
        j, i = np.clip(z*120, 0, 511).astype(int), np.clip(y*110 + 250 + x*40, 0, 1023).astype(int); a, b = n1[j, i], n2[j, i]; teal = np.array([72, 116, 112]) + (b[:, None] - .5)*50; k = np.clip((a*.7 + b*.4 - .54 + np.where(z > 1.9, .10, 0))*11, 0, 1); return teal, k*.95
    s.solid(old)
    def f(c):
        c.text('Iron Annie', D.door, 1.66, .14, 0xf0e4c8, 0x401408, .010, slant=.22); c.line([(D.cowl + .12, 1.50), (D.door, 1.46), (D.cowl + .96, 1.53)], .020, 0xf0e4c8, taper=True); u, v = D.door, 1.30; c.poly([(u, v - .14), (u - .13, v + .01), (u - .125, v + .08), (u - .06, v + .11), (u, v + .06), (u + .06, v + .11), (u + .125, v + .08), (u + .13, v + .01)], 0xb82818, smooth=5); flames(c, D.nose, 1.60, (0xe8d8b0, 0xb83418), 5, .42, 1.0, 9, .075, .10)
    s.side(f)
@livery('T3_Kesterwood_K61')
def _(s):
    D = s.D; y, p = 0xf0c020, 0xe83c80
    def f(c):
        for off, col, k in ((.10, 0x28103c, 1.0), (0, y, .92), (-.07, p, .80)):
            n = 13; L0, L1 = D.nose - .3, D.back + .3; pts = []
            for i in range(n): u = L0 + (L1 - L0)*i/n; z = 1.30 + (i/n)**1.5*.85 + off; h = (.16 + .26*(i/n))*k; pts += [(u, z), (u + (L1 - L0)/n*.72, z + h)]
            low = [(L1, 1.30 + .85 + off - .32), (L0 + (L1 - L0)*.5, 1.30 + .85*.35 + off - .16), (L0, 1.24 + off)]; c.poly(pts + [(L1, 1.30 + .85 + off)] + low, col)
        c.text('RIDGEBACK', D.door, 1.26, .095, 0xf4f0f8)
    s.side(f); s.top(lambda c: [c.poly([(-.16 + .012*i, D.nose + .1 + i*.20), (0, D.nose - .10 + i*.20), (.16 - .012*i, D.nose + .1 + i*.20), (0, D.nose + .04 + i*.20)], y) for i in range(int((D.cowl - D.nose)/.20))])
@livery('T3_West_Horn_W48')
def _(s):
    D = s.D; w, lt = 0xf4f8fc, 0x60c0f0
    def curl(c, u, v, r, L, col, wd):
        a = np.linspace(-.5*np.pi, 1.35*np.pi, 26); q = r*(1 - .62*np.linspace(0, 1, 26)); p = [(u - L, v - r*.55), (u - L*.5, v - r*1.12)] + [(u + x, y) for x, y in zip(q*np.cos(a), v + q*np.sin(a))]; c.line(p, wd, col, smooth=3, taper=True)
    def f(c):
        for u, v, r, L, col, wd in ((D.cowl - .7, 1.50, .17, 1.5, w, .045), (D.cowl + .72, 1.56, .25, 2.0, lt, .055), (D.cowl + .75, 1.30, .12, 1.9, w, .035), (D.cab + .70, 2.15, .36, 1.5, w, .085), (D.cab + .95, 1.52, .22, 2.0, lt, .05), (D.back - .15, 2.62, .18, 1.0, lt, .04), (D.nose + .9, 1.22, .10, 1.1, lt, .03)): curl(c, u, v, r, L, col, wd*1.9)
        for a, b, r in ((D.cab + .25, 2.70, .085), (D.back - .22, 1.86, .06), (D.cowl - .2, 1.74, .05), (D.cowl + .35, 1.90, .04)):
            for k in range(3): t = math.radians(60*k); c.line([(a - r*math.cos(t), b - r*math.sin(t)), (a + r*math.cos(t), b + r*math.sin(t))], .024, w, smooth=0)
    s.side(f); s.top(lambda c: [curl(c, k*.2, D.nose + .9 + (k > 0)*.5, .12, .3, w, .03) for k in (-1, 1)])
# ---------------------------------------------------------------- tier 4: red mesa
@livery('T4_Norvane_Drover')
def _(s):
    D = s.D
    def f(c):
        for z, h, col, sd, st in ((1.55, 1.05, 0x48140c, 5, .62), (1.30, .62, 0x7c2414, 11, .50), (.98, .30, 0xb84a1c, 17, .44)): hills(c, z, h, col, sd, -2.2, 9, st, True)
        c.dot(D.back - .55, 2.62, .20, 0xf0a040); c.text('BLACK MESA', D.door + .06, 1.36, .10, 0xf0a040)
    s.side(f); s.front(lambda c: [hills(c, z, h, col, sd, -2, 2, st, True) for z, h, col, sd, st in ((1.36, .40, 0x7c2414, 11, .50), (.98, .22, 0xb84a1c, 17, .44))]); s.back(lambda c: [hills(c, z, h, col, sd, -2, 2, st, True) for z, h, col, sd, st in ((1.55, 1.05, 0x48140c, 5, .62), (1.30, .62, 0x7c2414, 11, .50), (.98, .30, 0xb84a1c, 17, .44))])
@livery('T4_Pellbrook_P38')
def _(s):
    D = s.D; b = 0x1c58b0
    def f(c):                                                                 # a weather map: isobars and a cold front
        for i in range(9): c.line([(D.nose - .6, .85 + i*.17), (D.nose + 1.2, .92 + i*.20), (D.cowl + .3, 1.02 + i*.235 + .06*math.sin(i)), (D.cab + .3, 1.0 + i*.30), (D.back + .4, 1.30 + i*.36)], .012, 0x6088b0, 190)
        P = spline([(D.nose + .1, 1.05), (D.nose + 1.3, 1.20), (D.cowl + .4, 1.42), (D.cab + .2, 1.75), (D.cab + .9, 2.35), (D.back + .3, 2.95)], 20); c.line(P, .055, b, smooth=0); acc = 0
        for a, q in zip(P[:-1], P[1:]):
            acc += np.hypot(*(q - a))
            if acc > .36: acc = 0; t = (q - a)/np.hypot(*(q - a)); n = np.array([-t[1], t[0]]); c.poly([a - t*.13, a + t*.13, a + n*.20], b)
        u, _ = room(D); c.text('L', u + .25, 1.50, .30, 0xc02830); c.text('H', u - .1, 2.62, .30, b); c.text('-40', D.door, 1.18, .12, b)
    s.side(f)
@livery('T4_Fairhaul_D12')
def _(s):
    D = s.D; o = 0xe85c10; r = np.random.RandomState(2)
    def f(c):
        for k in range(7): slash(c, D.cab + .10 + k*.26, .13, o, -.8, z1=2.8)
        c.box(D.cowl, .4, D.cab + .02, 1.0, o); u, v = D.door, 1.72                                        # cracked ice round a blow
        for i in range(13):
            a = 2*math.pi*i/13 + .2*r.rand(); p = [(u, v)]; q = .10
            while q < .75 + .5*r.rand(): a += .5*(r.rand() - .5); p.append((u + q*math.cos(a), v + q*math.sin(a)*.75)); q += .14
            c.line(p, .024, 0xd8e8f0, smooth=0, taper='end')
        c.dot(u, v, .05, 0xd8e8f0); c.text('SLEDGE', D.nose + 1.15, 1.66, .21, 0xf0f0ec, slant=.15)
    s.side(f); s.solid(lambda x, y, z: ((232, 92, 16), (np.abs(np.abs(x) - .40) < .07)*(y < D.cowl)*1.0), TOP)
@livery('T4_Kesterwood_K61')
def _(s):
    D = s.D; r = np.random.RandomState(5)
    def f(c):
        for k, (z, h, col, n) in enumerate(((2.0, 1.15, 0x7ca884, 15), (1.62, 1.05, 0x3c7450, 17), (1.22, .90, 0x0c2c1c, 19))):
            for i in range(n): u = D.cowl - .6 + (D.back - D.cowl + .9)*(i + r.rand()*.6)/n; fade = np.clip((u - D.cowl + .6)/1.6, .35, 1); pine(c, u, z - .10*r.rand() - .35*(1 - fade), h*fade*(.75 + .4*r.rand()), col)
            c.poly([(D.cowl - .6, 0), (D.cowl - .4, z - .42), (D.cowl + .8, z - .18), (D.cab, z - .02), (9, z + .02), (9, 0)], col)
        c.line([(D.nose, 1.30), (D.nose + 1, 1.30), (D.cowl - .3, 1.24)], .022, 0xd8c078, taper=True)
    s.side(f); s.back(lambda c: [(pine(c, -1.2 + 2.4*i/11, z, h, col), c.box(-1.4, 0, 1.4, z + .03, col)) for z, h, col in ((2.0, 1.0, 0x7ca884), (1.62, .95, 0x3c7450), (1.22, .85, 0x0c2c1c)) for i in range(12)])
@livery('T4_West_Horn_W48')
def _(s):
    D = s.D; g = 0xe8b848
    def f(c):
        flames(c, D.nose + .1, 1.30, (0x2c0406, g, 0xf8e4a0), 8, .90, 2.6, 11, .095, .20); u, v = D.door, 1.52
        c.text('GAVEL', u, 1.30, .17, g, 0x2c0406, .014, slant=.18)
        for k, col in ((.02, 0x2c0406), (0, g)): R = np.array([[math.cos(.5), -math.sin(.5)], [math.sin(.5), math.cos(.5)]]); q = lambda p: [tuple(np.array((u, v + .10)) + R @ np.array(t)) for t in p]; c.poly(q([(-.17 - k, -.065 - k), (.17 + k, -.065 - k), (.17 + k, .065 + k), (-.17 - k, .065 + k)]), col); c.poly(q([(-.022 - k, -.34 - k), (.022 + k, -.34 - k), (.022 + k, 0), (-.022 - k, 0)]), col)
        checker(c, D.back - .42, .95, 4, 9, .10, 0xf0e8d8, 0x1c0808)
    s.side(f); s.top(lambda c: flames(type('R', (), dict(ribbon=lambda _, t, l, col: c.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(), D.nose, 0, (0x2c0406, g, 0xf8e4a0), 6, .9, 1.6, 3, .08, .05))
# ---------------------------------------------------------------- tier 5: chrome court
@livery('T5_Macklin_M71')
def _(s):
    D = s.D; n = noise((400, 900), 75, 31, 2)
    def camo(x, y, z): j, i = np.clip(z*85 + x*12, 0, 399).astype(int), np.clip(y*90 + 220 + z*20, 0, 899).astype(int); v = np.round(n[j, i]*26)/26; c = np.where((v > .56)[:, None], (142, 132, 96), np.where((v < .44)[:, None], (38, 44, 34), (88, 62, 40))); return c, ((v > .56) | (v < .44) | ((v > .485) & (v < .515)))*1.0
    s.solid(camo)
    def f(c):
        c.text('71', D.door, 1.56, .40, 0xf0ece0, 0x20241c, .016); u = (D.cab + D.back)/2 + .05; r = np.random.RandomState(1)
        c.poly([(u - .34, 1.95), (u + .40, 1.95), (u + .33, 1.86), (u + .14, 1.80), (u + .10, 1.68), (u + .24, 1.60), (u - .18, 1.60), (u - .04, 1.68), (u - .06, 1.78), (u - .34, 1.86)], 0xf0ece0)
        for i in range(9): a = math.radians(20 + i*17); c.line([(u + .12*math.cos(a), 2.02 + .08*math.sin(a)), (u + (.30 + .12*r.rand())*math.cos(a), 2.02 + (.28 + .12*r.rand())*math.sin(a))], .030, 0xf08018, smooth=0, taper='end')
    s.side(f)
@livery('T5_Pellbrook_P56')
def _(s):
    D = s.D; cols = [0xd83040, 0x2858c8, 0xf0b020, 0x28a060, 0x9040c0, 0x20a8c8, 0xe87020]; r = np.random.RandomState(6)
    def window(c, u, v, w, h, seed=0):
        """pointed arch of coloured glass"""
        a = np.linspace(0, 1.047, 9); arch = [(u - w/2, v), (u + w/2, v), (u + w/2, v + h)] + [(u - w/2 + w*math.cos(t), v + h + w*math.sin(t)) for t in a[1:]] + [(u + w/2 - w*math.cos(t), v + h + w*math.sin(t)) for t in a[::-1][1:]]; inside = lambda x, z: abs(x - u) < w/2 and (z < v + h or np.hypot(abs(x - u) + w/2, z - v - h) < w)
        c.poly(arch, 0x140818); top = v + h + w*.866; n, m = max(3, int(w/.085)), int((top - v)/.10); a_, b_ = w/n, (top - v)/m; g = .007
        for i in range(n):
            for j in range(m):
                x0, z0 = u - w/2 + a_*i, v + b_*j; x1, z1 = x0 + a_, z0 + b_; t = [(x0 + g, z0 + g), (x1 - g, z0 + g), (x1 - g, z1 - g), (x0 + g, z1 - g)]
                for q, e in ((t[:3], 0), ([t[0], t[2], t[3]], 2)):
                    if inside(*np.mean(q, 0)): c.poly(q, cols[(i*3 + j*5 + seed + e) % 7])
        c.line(arch + [arch[0]], .045, 0xe8c060, smooth=0); c.line([(u - w/2 - .03, v), (u + w/2 + .03, v)], .05, 0xe8c060, smooth=0)
    def f(c):
        u = (D.cab + D.back)/2 + .04; window(c, u, 1.12, .56, .62, 1); window(c, D.door, 1.14, .46, .26, 3)
        for k in range(4): window(c, D.nose + .60 + k*.50, 1.14, .32, .14 + k*.03, k)
        for k in (0, .035): c.line([(D.nose, 1.08 - k), (D.back + .3, 1.06 - k)], .012, 0xe8c060)
    s.side(f); s.top(lambda c: [c.line([(0, D.nose + .2), (k*.16, D.nose + .8), (0, D.nose + 1.4), (-k*.12, D.nose + 1.9), (0, D.cowl - .1)], .018, 0xe8c060) for k in (-1, 1)]); s.back(lambda c: (window(c, 0, 1.2, .8, .6), window(c, -.72, 1.2, .34, .4, 2), window(c, .72, 1.2, .34, .4, 4)))
@livery('T5_Macklin_Colossus')
def _(s):
    D = s.D
    def f(c):
        flames(c, D.nose + .35, 1.16, (0x8c1010, 0xf06010, 0xffc828, 0xfff0b0), 8, .80, 2.7, 4, .115, .26); m = [(D.nose - .5, .98), (D.nose + .1, 1.02), (D.nose + .55, 1.12), (D.nose + .95, 1.30)]
        c.text('WARHEAD', D.cab - .35, .60, .20, 0xffc828, 0x8c1010, .012, slant=.2)
        for k in range(9): slash(c, D.cab + .85 + k*.20, .09, 0xffc828, .6, z0=.3, z1=1.0)
        c.ring(D.door, 1.28, .20, .030, 0xf4f0e4); c.text('1', D.door, 1.28, .24, 0xf4f0e4)
    s.side(f); s.top(lambda c: flames(type('R', (), dict(ribbon=lambda _, t, l, col: c.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(), D.nose + .15, 0, (0x8c1010, 0xf06010, 0xffc828, 0xfff0b0), 7, 1.0, 1.9, 6, .09, .05))
@livery('T5_Valdern_V9')
def _(s):
    D = s.D; t, k = 0x04343c, 0xa04c18
    def f(c):
        for z0, z1, w, col in ((.98, 1.30, .10, t), (.86, 1.10, .05, k), (1.10, 1.48, .045, t), (1.19, 1.62, .025, k), (.74, .92, .03, t)): c.line([(D.nose - .3, z0), (D.nose + 1.3, z0 + .06), (D.cowl, lerp_(z0, z1, .55)), (D.cab + .1, z1), (D.back + 1.4, z1 + .10)], w, col, taper='start')
        c.ribbon([(D.cowl + .9, 1.56), (D.cab, 1.66), (D.cab + .30, 2.2), (D.cab + .8, 3.0)], [(D.cowl + .9, 1.54), (D.cab, 1.50), (D.cab + .45, 1.52), (D.cab + .9, 1.6)], t); c.text('V9', D.door, 1.06, .17, t, slant=.35)
    s.side(f); s.top(lambda c: [c.line([(q*.03, D.nose), (q*.06, D.nose + 1), (q*.22, D.cowl)], w, col) for q in (-1, 1) for q, w, col in ((q, .03, t), (q*1.9, .014, k))])
def lerp_(a, b, t): return a + (b - a)*t
@livery('T5_Hotrod_Red')
def _(s):
    D = s.D; g = 0xf8c030
    def f(c): flames(c, D.cowl + .06, 1.22, (0x500404, g, 0xfff0b0), 6, .66, 1.30, 5, .075, .14, .16); scroll(c, D.cab - .25, 1.62, .20, 0xfff0b0, .012)
    s.side(f); s.top(lambda c: (c.line([(0, D.nose), (0, 9)], .012, g), [scroll(c, 0, D.cowl + .75, .22, g, .012, k) for k in (-1, 1)])); s.back(lambda c: [scroll(c, k*.35, 1.2, .22, g, .014, k) for k in (-1, 1)])
# ---------------------------------------------------------------- bosses
@livery('T1_West_Horn_Sport')
def _(s):
    D = s.D; r_, b = 0xc81820, 0x14306c
    def f(c):
        for u, w, col in ((D.nose + .15, .62, b), (D.nose + .86, .20, r_), (D.nose + 1.14, .09, b)): slash(c, u - .9, w, col, .9)
        slash(c, D.cowl + .75, 2.2, b, .9); slash(c, D.door, .10, r_, .9); roundel(c, D.door, 1.46, .33, 0xf8f8f4, 0x101014, '7', r_); checker(c, D.cab - .50, .98, 5, 3, .085, 0xf8f8f4, 0x14306c); c.text('SUNDAY BEST', D.cowl + .95, .60, .14, 0xc81820, 0xf8f8f4, .02, slant=.2)
        pass
    s.side(f); s.top(lambda c: (c.box(-.34, -2, -.06, 9, b), c.box(.06, -2, .34, 9, b), c.box(-.02, -2, .02, 9, r_), c.text('7', 0, D.cowl + .75, .7, 0xf8f8f4)))
@livery('T1_West-Horn_W57_Urban')
def _(s):
    D = s.D; r = np.random.RandomState(12); P = (0xf02c80, 0x18c8d8, 0xf8e020, 0x60d830, 0xf87018, 0x8c40e8)
    def f(c):
        for i in range(16):                                                   # clouds of spray
            u, v, q = D.nose + (D.back - D.nose)*r.rand(), .7 + 2.0*r.rand(), .25 + .40*r.rand(); c.dot(u, v, q, P[i % 6], 120, q*.8)
        c.blur(.045)
        def tag(t, u, v, h, a, b):
            w = h*.80
            for k, ch in enumerate(t):
                x = u + (k - (len(t) - 1)/2)*w*(1 if not c.flip else -1); z = v + h*.10*(-1)**k; c.text(ch, x + .025, z - .035, h, 0x08080c, 0x08080c, h*.16, turn=8*(-1)**k); c.text(ch, x, z, h, a, 0xfcfcfc, h*.13, turn=8*(-1)**k)
            for k, ch in enumerate(t): x = u + (k - (len(t) - 1)/2)*w*(1 if not c.flip else -1); z = v + h*.10*(-1)**k; c.text(ch, x, z, h, b if k % 2 else a, 0x181020, h*.045, turn=8*(-1)**k)
        tag('KERB', (D.cab + D.back)/2 + .02, 2.32, .255, 0xf02c80, 0xf8e020); tag('SIDE', (D.cab + D.back)/2 + .02, 1.72, .255, 0x18c8d8, 0x60d830); tag('RUN', D.door, 1.48, .30, 0xf87018, 0xf8e020); tag('57', D.nose + .70, 1.46, .34, 0x60d830, 0x18c8d8)
        for i in range(26): u, v, q = D.nose + (D.back - D.nose)*r.rand(), 1.0 + 1.9*r.rand(), .05 + .30*r.rand(); c.line([(u, v), (u, v - q)], .016, P[i % 6], smooth=0); c.dot(u, v - q, .014, P[i % 6]); c.dot(u + .1*r.rand(), v + .1*r.rand(), .006 + .02*r.rand(), P[(i + 2) % 6])
        for u, v, k in ((D.cowl + .2, 1.16, 1), (D.back - .3, 1.22, 1)): c.poly([(u, v - .04), (u + .22, v - .04), (u + .22, v - .10), (u + .38, v + .02), (u + .22, v + .14), (u + .22, v + .08), (u, v + .08)], 0xfcfcfc)
    s.side(f); s.back(lambda c: (c.dot(-.3, 2.2, .6, 0xf02c80, 150), c.dot(.4, 1.7, .6, 0x18c8d8, 150), c.blur(.06), c.text('LATE', 0, 2.2, .55, 0xf8e020, 0x181020, .05, turn=8), c.text('AGAIN', 0, 1.55, .45, 0xfcfcfc, 0x181020, .05, turn=-5))); s.top(lambda c: (c.dot(0, D.nose + .6, .4, 0x8c40e8, 160), c.blur(.06), c.text('!', 0, D.nose + .8, .6, 0xf8e020, 0x181020, .04)))
@livery('T2_Fairhaul_A9_Schemes')
def _(s):
    D = s.D; w = 0xe8f2fc
    def paper(x, y, z):
        u = np.where(np.abs(x) > .62, y, x); g = lambda q, w_: (np.abs((z/q) % 1 - .5) > .5 - w_/q) | (np.abs((u/q) % 1 - .5) > .5 - w_/q); a = np.where(g(.5, .006), .55, np.where(g(.1, .003), .24, 0)); return np.broadcast_to((210, 228, 248), (len(x), 3)), a
    s.solid(lambda x, y, z: ((24, 68, 140), np.ones(len(x)))); s.solid(paper)
    def dim(c, u0, u1, v, t):
        c.line([(u0, v), (u1, v)], .010, w, smooth=0); [(c.line([(u, v - .05), (u, v + .05)], .008, w, smooth=0), c.poly([(u, v), (u + k*.07, v + .020), (u + k*.07, v - .020)], w)) for u, k in ((u0, 1), (u1, -1))]; c.text(t, (u0 + u1)/2, v + .055, .065, w)
    def gear(c, u, v, r, n):
        p = []; 
        for i in range(n):
            for a, q in ((-.30, r*.86), (-.18, r), (.18, r), (.30, r*.86)): t = 2*math.pi*(i + a)/n; p.append((u + q*math.cos(t), v + q*math.sin(t)))
        c.line(p + [p[0]], .013, w, smooth=0); c.ring(u, v, r*.62, .009, w); c.ring(u, v, r*.22, .013, w); c.line([(u - r*1.25, v), (u + r*1.25, v)], .005, w, smooth=0); c.line([(u, v - r*1.25), (u, v + r*1.25)], .005, w, smooth=0)
        for k in range(5): t = 2*math.pi*k/5; c.ring(u + r*.42*math.cos(t), v + r*.42*math.sin(t), r*.12, .008, w)
    def f(c):
        dim(c, D.cowl + .10, D.cab - .12, 1.12, '1580'); dim(c, D.cab + .14, D.back - .12, 1.20, '1550'); dim(c, D.nose + .3, D.cowl - .1, 1.26, '1780'); u = (D.cab + D.back)/2 + .04; gear(c, u - .16, 2.62, .40, 18); gear(c, u + .38, 2.14, .21, 11); c.text('SECTION A-A', u, 1.78, .085, w)
        for k in range(4):                                                    # piston and rod on the door
            x = D.cowl + .28 + k*.20; z = 1.62 + (.08, -.05, .10, -.02)[k]; c.line([(x - .07, z), (x + .07, z), (x + .07, z + .13), (x - .07, z + .13), (x - .07, z)], .010, w, smooth=0); c.line([(x - .07, z + .09), (x + .07, z + .09)], .006, w, smooth=0); c.line([(x, z), (x + .03*(-1)**k, 1.38)], .016, w, smooth=0); c.ring(x + .03*(-1)**k, 1.37, .035, .010, w)
        c.line([(D.nose - .1, 1.44), (D.nose + .5, 1.60), (D.cowl - .1, 1.80)], .010, w); c.text('R 2400', D.nose + .95, 1.56, .07, w, turn=0)
    s.side(f); s.back(lambda c: (gear(c, 0, 2.2, .62, 24), dim(c, -.9, .9, 1.4, '2340'), c.text('SHEET 9 OF 9', 0, 1.2, .10, w))); s.top(lambda c: (gear(c, 0, D.nose + 1.0, .30, 16),))

# dragons: one drawing, three natures
def dragon(c, D, body, belly, line, wing, eye, breath, low=0):
    """a great head on the sleeper, breathing over door and hood; neck and tail coil below it"""
    W = D.back - D.cab; s_ = min(1.62, W*.86); hx, hz = D.cab + .02 + s_*.97, min(2.42, D.top - .62) + low*.3; q = lambda p: [(hx + a*s_, hz + b*s_) for a, b in p]; n0 = D.nose
    root = (D.back - .05, hz - .55)                                             # wing behind the head
    tips = [(D.cab - .1, D.top + .25), (D.cab + W*.35, D.top + .55), (D.cab + W*.72, D.top + .45), (D.back + .3, D.top + .1)]; P = [root]
    for a, b in zip(tips, tips[1:]): P += [a, ((a[0] + b[0])/2*.85 + root[0]*.15, (a[1] + b[1])/2*.85 + root[1]*.15)]
    c.poly(P + [tips[-1]], wing); [c.line([root, ((root[0] + t[0])/2 + .04, (root[1] + t[1])/2 + .05), t], .055, line, taper='end') for t in tips]
    sp = spline([(D.cowl - .55, 1.02 + low), (D.cowl + .3, 1.16 + low), (D.cab - .2, 1.02 + low), (D.cab + W*.38, 1.16 + low), (D.back - W*.20, 1.32 + low), (D.back - .17, hz - .62), (D.back - .22, hz - .16), (hx + .10*s_, hz + .02)], 24); N = len(sp); t = np.gradient(sp, axis=0); t /= np.hypot(*t.T)[:, None]; nn = np.c_[-t[:, 1], t[:, 0]]; k = np.linspace(0, 1, N); w = s_*(.012 + .165*np.clip(k*1.35, 0, 1)**.9)
    def spike(i): a = sp[i] - nn[i]*w[i]*.8; e = sp[i] - nn[i]*(w[i] + .10*s_*min(1, k[i] + .25)) - t[i]*.07*s_; c.poly([a - t[i]*.07*s_, a + t[i]*.07*s_, e], line); c.poly([a - t[i]*.045*s_, a + t[i]*.045*s_, e*.82 + a*.18], belly)
    for i in range(10, N - 8, 7): spike(i)
    V = w[:, None]; c.poly(list(sp + nn*(V + .022)) + list((sp - nn*(V + .022))[::-1]), line); c.poly(list(sp + nn*V) + list((sp - nn*V)[::-1]), body); c.poly(list(sp + nn*V*.96) + list((sp + nn*V*.40)[::-1]), belly)
    for i in range(4, N - 2, 4): c.line([sp[i] + nn[i]*w[i]*.40, sp[i] + nn[i]*w[i]*.96 + t[i]*.02], .012, line, smooth=0)
    for i in range(12, N - 3, 4):                                                # scales
        for v in (-.72, -.36, .0): p = sp[i + (2 if v == -.36 else 0)] + nn[i]*w[i]*v if i + 2 < N else sp[i]; z = w[i]*.24; c.poly([p - t[i]*z*1.1, p + nn[i]*z*.8, p + t[i]*z*1.2, p - nn[i]*z*.8], tuple_dark(body, .55), smooth=3); c.poly([p - t[i]*z*.7, p + nn[i]*z*.5, p + t[i]*z*.9, p - nn[i]*z*.5], tuple_dark(body, 1.15), smooth=3)
    breath(c, hx - .66*s_, hz - .10*s_, D, low)
    jaw = [(.05, -.08), (-.14, -.10), (-.32, -.14), (-.50, -.25), (-.66, -.33), (-.78, -.31), (-.83, -.37), (-.74, -.45), (-.54, -.44), (-.34, -.35), (-.14, -.27), (.06, -.22)]; up = [(.06, .20), (-.10, .28), (-.26, .26), (-.38, .21), (-.52, .14), (-.70, .15), (-.84, .17), (-.95, .09), (-.97, -.01), (-.85, -.03), (-.66, -.01), (-.46, -.02), (-.30, -.07), (-.12, -.13), (.06, -.15)]
    for i in range(6): a, b = .02 - i*.015, .16 - i*.075; c.poly(q([(a - .05, b), (a + .20 + .05*(i % 2), b + .07 - i*.045), (a - .03, b - .09)]), line); c.poly(q([(a - .05, b - .012), (a + .17 + .05*(i % 2), b + .058 - i*.045), (a - .03, b - .075)]), belly)
    for hn in ([(-.22, .21), (-.06, .36), (.14, .46), (.40, .47), (.18, .38), (.04, .28), (-.02, .18)], [(-.14, .10), (.06, .20), (.30, .25), (.12, .12), (.0, .04)]): c.poly(q([(a*1.04 - .006, b*1.05) for a, b in hn]), line, smooth=5); c.poly(q(hn), belly, smooth=5); [c.line(q([(a, b), (a + .03, b - .07)]), .010*s_, line, smooth=0) for a, b in ((.02, .36), (.10, .41), (.18, .44))]
    c.poly(q([(-.28, -.06), (-.62, -.03), (-.84, -.06), (-.76, -.32), (-.50, -.30), (-.18, -.14)]), 0x3c0808); c.line(q([(-.26, -.16), (-.46, -.20), (-.62, -.24), (-.74, -.19)]), .075*s_, 0xc03030, taper='end')
    for P, col in ((jaw, tuple_dark(body, .80)), (up, body)): c.poly(q([(a*1.02 - .004, b + (.016 if b > -.1 else -.016)) for a, b in P]), line, smooth=4); c.poly(q(P), col, smooth=4)
    for i in range(8): a = -.88 + i*.078; L_ = .15 if i in (0, 1) else .085; c.poly(q([(a - .026, -.02), (a + .026, -.02), (a - .006, -.02 - L_)]), 0xfcf8ec); c.poly(q([(a + .05, -.335 + .020*i), (a + .095, -.335 + .022*i), (a + .066, -.335 + .020*i + L_*.85)]), 0xfcf8ec)
    for a, b, z in ((-.62, .09, .030), (-.54, .07, .028), (-.70, .075, .028), (-.20, .05, .045), (-.10, .14, .045), (-.10, .0, .045), (-.22, .17, .035), (-.30, .02, .035)): c.poly(q([(a - z, b), (a, b + z*.7), (a + z, b), (a, b - z*.7)]), tuple_dark(body, .62), smooth=3); c.poly(q([(a - z*.6, b), (a, b + z*.4), (a + z*.7, b), (a, b - z*.4)]), tuple_dark(body, 1.2), smooth=3)
    c.poly(q([(-.54, .12), (-.41, .18), (-.27, .13), (-.38, .06)]), 0x100404, smooth=4); c.poly(q([(-.50, .118), (-.41, .158), (-.31, .126), (-.39, .080)]), eye, smooth=4); c.poly(q([(-.42, .155), (-.395, .155), (-.39, .084), (-.41, .084)]), 0x100404); c.dot(*q([(-.435, .137)])[0], .012*s_, 0xffffff); c.line(q([(-.60, .16), (-.43, .225), (-.22, .20)]), .050*s_, tuple_dark(body, .45), taper=True); c.poly(q([(-.92, .09), (-.87, .125), (-.85, .085)]), 0x100404, smooth=3)
def stream(c, u, v, D, low, cols, n=9, seed=1, thick=.11):
    """breath from the mouth down over door and hood to the nose"""
    r = np.random.RandomState(seed); T = [((i - (n - 1)/2)/(n - 1)*2, r.rand(), r.rand()) for i in range(n)]; zm = 1.45 + low
    for g, col in cols:
        for a, e, b in T:
            end = D.nose - .3 + 1.5*e*e; mid = [(u + .08, v), (u - .25, v + a*.05), (D.cab - .25, lerp_(v, zm, .62) + a*.14), (D.cowl + .35, zm + .10 + a*.23 + .05*(b - .5)), (lerp_(D.cowl, end, .5), zm + a*.31 + .10*(b - .5)), (end, zm + a*.38 + .16*(b - .3))]; h = [.05, .07, .10, .12, .09, .0]; c.ribbon([(x, z + k*g*thick/.11) for (x, z), k in zip(mid, h)], [(x, z - k*g*thick/.11) for (x, z), k in zip(mid, h)], col)
def tuple_dark(c, k): r, g, b = rgb(c); return int(min(255, r*k)) << 16 | int(min(255, g*k)) << 8 | int(min(255, b*k))
def fade(s, z0, z1, low, high, grain=0):
    lo, hi = np.array(rgb(low), float), np.array(rgb(high), float); s.solid(lambda x, y, z: (lo + (hi - lo)*np.clip((z - z0)/(z1 - z0), 0, 1)[:, None]**.9, np.ones(len(z))))
@livery('T3_Kesterwood_K61_RedDragon')
def _(s):
    D = s.D; fade(s, .6, 3.4, 0x120204, 0x5c0c0c)
    fire = lambda c, u, v, D, low: stream(c, u, v, D, low, ((1.25, 0x9c1808), (.92, 0xe85010), (.46, 0xffb020), (.17, 0xfff0a8)), thick=.095)
    def f(c): dragon(c, D, 0xd82414, 0xf8c048, 0x140204, 0x7c140c, 0xffe840, fire)
    s.side(f); s.top(lambda c: [flames(type('R', (), dict(ribbon=lambda _, t, l, col: c.ribbon([(b, a) for a, b in t], [(b, a) for a, b in l], col)))(), D.nose, 0, (0xc02808, 0xf07010, 0xffc828), 6, .9, 1.5, 3, .09, .05)]); s.back(lambda c: (c.dot(0, 2.3, .72, 0xf8c048), c.dot(0, 2.3, .66, 0x1c0404), c.text('R', 0, 2.3, .8, 0xd82818, 0xf8c048, .02)))
@livery('T4_Grendal_G66_Dragon_blue')
def _(s):
    D = s.D; fade(s, .5, 3.0, 0x020818, 0x0c3474)
    def bolt(c, u, v, D, low):
        stream(c, u, v, D, low, ((1.2, 0x0c4ca0), (.6, 0x1c80d8)), 7, 3); r = np.random.RandomState(4)
        for i in range(9):
            a = (i - 4)/4; p = [(u + .05, v)]; n = 13
            for k in range(1, n): q = k/(n - 1); x = lerp_(u, D.nose - .2 + .9*r.rand()*q, q); p.append((x, lerp_(v, 1.45 + a*.40, min(1, q*1.7)**.8) + .11*(r.rand() - .5)*min(1, q*3)))
            c.line(p, .060, 0x58d0fc, smooth=0, taper='end'); c.line(p, .024, 0xf8feff, smooth=0, taper='end')
    def f(c):
        r = np.random.RandomState(9)
        for i in range(34): star(c, D.nose + (D.back - D.nose)*r.rand(), 1.0 + 2.1*r.rand(), .015 + .045*r.rand(), 0xb8e8ff, 4, .2, 90, 190)
        dragon(c, D, 0x1c84dc, 0xc8f0fc, 0x020818, 0x10407c, 0xf8ffb0, bolt)
    s.side(f); s.top(lambda c: [c.line([(k*.1, D.nose), (k*.3, D.nose + .5), (k*.12, D.nose + .9), (k*.36, D.cowl)], .03, 0x60d0fc, smooth=0, taper='end') for k in (-1, 1)]); s.back(lambda c: (c.dot(0, 2.1, .66, 0xc8f0fc), c.dot(0, 2.1, .60, 0x040c28), c.text('B', 0, 2.1, .72, 0x2890e0, 0xc8f0fc, .02)))
@livery('T4_Grendal_G66_Dragon_brown')
def _(s):
    D = s.D; fade(s, .8, 3.0, 0x1c1008, 0x60442c); n1 = noise((512, 1024), 46, 23, 3); n2 = noise((512, 1024), 9, 2, 2)
    def spit(c, u, v, D, low):
        stream(c, u, v, D, low, ((1.2, 0x38220f), (.80, 0x6c4626), (.30, 0x98683c)), 7, 5); r = np.random.RandomState(4)
        for i in range(110): k = r.rand(); a = (r.rand() - .5)*1.2; c.dot(lerp_(u, D.nose - .2, k), lerp_(v, 1.48 + low, min(1, k*1.8)) + a*(k + .1)**.6*.9, .014 + .055*r.rand()**2, (0x5c3c20, 0x98683c, 0x38220f)[i % 3])
    def f(c): dragon(c, D, 0xa06c38, 0xecd8a4, 0x140c06, 0x4c3018, 0xa8f040, spit, .16)
    s.side(f)
    def mud(x, y, z): j, i = np.clip(z*120, 0, 511).astype(int), np.clip(y*110 + 250 + x*40, 0, 1023).astype(int); k = np.clip((n1[j, i]*.9 + n2[j, i]*.25 + (1.30 - z)*.95 - .62)*7, 0, 1); return np.array([74, 50, 28]) + (n2[j, i][:, None] - .5)*60, k*.96
    s.solid(mud)
@livery('T4_West-Horn_W57_Sentinel')
def _(s):
    D = s.D; g = 0x38e0a0; u = (D.cab + D.back)/2 + .04; fade(s, .8, 3.3, 0x0c1418, 0x2c4448)
    def hexes(x, y, z):
        a = np.where(np.abs(x) > .62, y, x)/.11; b = z/.11; q = np.stack([a, a*.5 + b*.866, -a*.5 + b*.866]); w = np.abs(((q + .5) % 1) - .5).max(0); return (64, 110, 108), np.clip((w - .44)*30, 0, 1)*.35
    s.solid(hexes)
    def f(c):
        for k in range(1, 8): c.ring(u, 2.42, k*.36, .012, g, 200 - k*20)
        for k in range(24): a = math.radians(150 + k*1.6); R = 2.9; c.poly([(u, 2.42), (u + R*math.cos(a), 2.42 + R*math.sin(a)*1.0), (u + R*math.cos(a + .03), 2.42 + R*math.sin(a + .03))], g, int(6 + k*4.5))
        p = [(u - .62, 2.42), (u - .30, 2.70), (u, 2.78), (u + .30, 2.70), (u + .62, 2.42), (u + .30, 2.16), (u, 2.08), (u - .30, 2.16)]; c.poly([(u + (a - u)*1.07, 2.42 + (b - 2.42)*1.12) for a, b in p], g, smooth=8); c.poly(p, 0xf0f8f0, smooth=8); c.dot(u, 2.42, .29, 0x0c6c58); c.dot(u, 2.42, .25, 0x18a888); c.dot(u, 2.42, .13, 0x04100c); c.dot(u - .08, 2.51, .055, 0xffffff)
        for k in range(12): a = 2*math.pi*k/12; c.line([(u + .15*math.cos(a), 2.42 + .15*math.sin(a)), (u + .24*math.cos(a), 2.42 + .24*math.sin(a))], .014, 0x0c6c58, smooth=0)
        for x, z in ((D.nose + .9, 1.52), (D.door, 1.42), (D.cowl - .3, 1.30), (D.cab + .2, 1.40), (D.nose + 1.5, 1.70)): c.dot(x, z, .030, 0xf04830); c.ring(x, z, .07, .010, 0xf04830)
        c.text('LOOKOUT', D.door, 1.70, .125, g); c.text('04', D.nose + .6, 1.30, .14, g)
    s.side(f); s.back(lambda c: [c.ring(0, 2.2, k*.2, .02, g, 230 - k*30) for k in range(1, 6)])
@livery('T4_Kesterwood_K20_DesertSunset')
def _(s):
    D = s.D; stops = np.array([(0, 92, 28, 60), (1.15, 190, 52, 60), (1.75, 244, 120, 40), (2.25, 252, 190, 70), (2.75, 246, 140, 90), (3.2, 120, 60, 130)], float); cx = (D.cab + D.back)/2 + .05
    s.solid(lambda x, y, z: (np.stack([np.interp(z, stops[:, 0], stops[:, i]) for i in (1, 2, 3)], 1), np.ones(len(z))))
    def f(c):
        for r_, col, a in ((.95, 0xffd870, 70), (.80, 0xffe088, 110), (.66, 0xfff0b0, 255)): c.dot(cx, 2.05, r_, col, a)
        for k in range(5): z = 1.62 + k*.10; c.box(cx - .7, z, cx + .7, z + .036 - k*.005, 0xf8a040, 255)
        for z, u0, w in ((2.75, cx - .5, 1.1), (2.62, cx + .5, .9), (2.90, cx + .2, .7), (2.48, cx - 1.1, .8)): c.line([(u0 - w/2, z), (u0, z + .03), (u0 + w/2, z)], .055, 0xd85870, taper=True)
        hills(c, 1.52, .42, 0x9c3038, 12, -2.2, 9, .36, True); hills(c, 1.28, .36, 0x5c1c34, 4, -2.2, 9, .44, True); hills(c, 1.06, .10, 0x24101c, 8, -2.2, 9, .5)
        for u, h in ((D.cab + .32, .92), (D.back - .25, .62), (D.cowl + .40, .50), (D.nose + .80, .46), (D.cowl - .30, .34), (D.cab - .35, .38)): cactus(c, u, 1.06, h, 0x24101c)
        for u, v, q in ((cx + .35, 2.62, .10), (cx + .50, 2.70, .07), (cx + .18, 2.72, .06)): c.line([(u - q, v + q*.35), (u - q*.4, v + q*.5), (u, v)], .016, 0x3c1428, taper='start'); c.line([(u + q, v + q*.35), (u + q*.4, v + q*.5), (u, v)], .016, 0x3c1428, taper='start')
    s.side(f); s.back(lambda c: (c.dot(0, 2.05, .62, 0xfff0b0), hills(c, 1.52, .42, 0x9c3038, 12, -2, 2, .36, True), hills(c, 1.28, .36, 0x5c1c34, 4, -2, 2, .44, True), cactus(c, -.7, 1.1, .8, 0x24101c), hills(c, 1.06, .10, 0x24101c, 8, -2, 2, .5)))
@livery('T5_Pellbrook_P36_Night_Defender')
def _(s):
    D = s.D; cx = (D.cab + D.back)/2 + .05; o = 0xf88818; fade(s, .7, 3.0, 0x0c0618, 0x44246c)
    def f(c):
        r = np.random.RandomState(3)
        for i in range(50): c.dot(D.cowl + (D.back - D.cowl)*r.rand(), 1.5 + 1.5*r.rand(), .005 + .009*r.rand(), 0xe8e0ff)
        for q, a in ((.62, 40), (.54, 70), (.46, 255)): c.dot(cx, 2.26, q, 0xffe8a0, a)
        for a, b, q in ((-.15, .12, .08), (.17, -.08, .10), (.04, .24, .05), (-.2, -.2, .06)): c.dot(cx + a, 2.26 + b, q, 0xe8c878)
        for u, v, q in ((cx - .10, 2.34, .62), (cx + .46, 2.68, .30), (cx - .50, 2.70, .26), (D.cowl + .6, 1.78, .42), (D.cowl - .35, 1.70, .36), (D.cowl - .95, 1.60, .28)): bat(c, u, v, q, 0x0c0414)
        for i in range(40):                                                   # iron fence round the whole truck
            u = D.nose - .1 + i*.165; c.box(u - .012, .7, u + .012, 1.36, 0x0c0414); c.poly([(u - .035, 1.36), (u, 1.47), (u + .035, 1.36), (u, 1.33)], 0x0c0414)
        for z in (1.04, 1.26): c.box(-2, z, 9, z + .022, 0x0c0414)
        for u, v, q in ((D.nose + 1.05, 1.24, .20), (D.door, 1.26, .19)):                   # lanterns with a grin
            c.dot(u, v, q*1.10, 0x2c0c04, ry=q*.92); c.dot(u, v, q, o, ry=q*.82); [c.ring(u, v, q*k, .008, 0xc85c08, 255, 0, 360) for k in (.45,)]; c.box(u - .02, v + q*.76, u + .03, v + q*1.08, 0x3c6c28)
            for k in (-1, 1): c.poly([(u + k*q*.52, v + q*.12), (u + k*q*.14, v + q*.16), (u + k*q*.36, v + q*.48)], 0xfff4a0)
            c.poly([(u - q*.62, v - q*.10), (u - q*.36, v - q*.22), (u - q*.24, v - q*.10), (u - q*.08, v - q*.26), (u + q*.08, v - q*.12), (u + q*.24, v - q*.26), (u + q*.38, v - q*.12), (u + q*.62, v - q*.08), (u + q*.34, v - q*.52), (u, v - q*.60), (u - q*.34, v - q*.52)], 0xfff4a0)
    s.side(f); s.back(lambda c: (c.dot(0, 2.2, .5, 0xffe8a0), bat(c, 0, 2.2, .9, 0x0c0414), [c.box(x - .012, .8, x + .012, 1.4, 0x0c0414) for x in np.arange(-1.1, 1.2, .16)])); s.top(lambda c: (bat(c, 0, D.nose + 1.2, .8, o), bat(c, 0, D.cowl + .8, .9, o)))
# ---------------------------------------------------------------- from chests
@livery('T2_Stannard_A_line')
def _(s):
    D = s.D; w = 0xf0e4c8; o = 0xe86c30
    def f(c):
        for i, (z, L0, wd, col) in enumerate(((1.30, .2, .07, w), (1.46, .7, .05, w), (1.62, .1, .035, o), (1.76, 1.0, .045, w), (2.10, 2.7, .06, w), (2.36, 2.9, .045, o), (2.62, 2.8, .06, w), (2.86, 3.1, .04, w))): c.line([(D.nose + L0 - .4, z - .02), (D.nose + L0 + .7, z + .03), (D.nose + L0 + 1.5, z - .03), (D.nose + L0 + 2.3, z + .05), (D.back + .6, z + .12)], wd, col, taper=True)
        c.text('Second Wind', D.nose + .78, 1.54, .125, w, 0x1c5450, .012, slant=.2)
    s.side(f); s.solid(lambda x, y, z: ((240, 228, 200), (z > D.roof - .10)*(y < D.cab + .02)*1.0), TOP)
@livery('T3_Fairhaul_C12')
def _(s):
    D = s.D; u = (D.cab + D.back)/2 + .05; o, w = 0xf08020, 0xf0ece0
    def f(c):
        c.dot(u, 2.34, .37, o); c.dot(u, 2.34, .335, w); [c.line([(u + .26*math.cos(a), 2.34 + .26*math.sin(a)), (u + .31*math.cos(a), 2.34 + .31*math.sin(a))], .026 if k % 3 == 0 else .014, 0x202428, smooth=0) for k in range(12) for a in (math.radians(30*k),)]; c.line([(u, 2.34), (u - .10, 2.50)], .034, 0x202428, smooth=0); c.line([(u, 2.34), (u + .02, 2.62)], .024, 0x202428, smooth=0); c.line([(u, 2.34), (u + .20, 2.22)], .010, 0xd02020, smooth=0); c.dot(u, 2.34, .026, 0x202428)
        for i in range(23): x = D.nose + .55 + (i//5)*.34 + (i % 5)*.055; (c.line([(x, 1.28), (x + .01, 1.46)], .018, w, smooth=0) if i % 5 < 4 else c.line([(x - .24, 1.30), (x - .02, 1.44)], .018, o, smooth=0))
        c.line([(D.nose - .3, 1.20), (D.cowl, 1.20), (D.cab, 1.20), (D.back + .3, 1.20)], .045, o, smooth=0); c.text('OVERTIME', D.door, 1.56, .12, w)
    s.side(f); s.back(lambda c: c.box(-1.4, 1.18, 1.4, 1.222, o))
@livery('T4_Grendal_G63')
def _(s):
    D = s.D; u = (D.cab + D.back)/2 + .02
    def f(c):                                                                 # a wave that dies away
        x = np.linspace(D.nose, D.back + .2, 420); k = (x - D.nose)/(D.back - D.nose); amp = .20*np.clip(1 - k*1.25, 0, 1)**1.6*np.clip(k*9, 0, 1); c.line(np.c_[x, 1.46 + amp*np.sin(x*17 + np.sin(x*5)*1.5)], .016, 0xf8f8f8, smooth=0); c.text('big quiet', u + .55, 1.58, .085, 0xf8f8f8)
    s.side(f)
@livery('T5_Kesterwood_K80')
def _(s):
    D = s.D; b, g = 0x14100c, 0xf8ecc0; cx, cz = D.door, .62
    def arch(x, y, z):                                                        # stones of an arch over the door
        d = np.hypot(y - cx, z - cz); a = np.arctan2(z - cz, y - cx); ring = np.floor((d - .62)/.30); st = np.floor(a*(7 + ring*2.0)/np.pi*1.0 + .5); joint = (np.abs(((d - .62)/.30) % 1 - .5) > .465) | (np.abs((a*(7 + ring*2)/np.pi + .5) % 1 - .5) > .5 - .010/np.maximum(d, .2)*(7 + ring*2)/np.pi); dark = ((st + ring) % 2 == 0); m = (d > .62) & (z > .6)
        return np.where(joint[:, None], rgb(g), np.where(dark[:, None], rgb(b), (110, 84, 40))), m*np.where(joint, 1.0, np.where(dark, 1.0, 0))
    s.solid(arch, SIDES); s.side(lambda c: (c.poly([(cx - .10, 1.22), (cx + .10, 1.22), (cx + .17, 1.56), (cx - .17, 1.56)], g), c.poly([(cx - .08, 1.24), (cx + .08, 1.24), (cx + .14, 1.54), (cx - .14, 1.54)], b), c.text('K', cx, 1.39, .19, g))); s.top(lambda c: (c.box(-.42, -2, -.20, 9, b), c.box(.20, -2, .42, 9, b), c.box(-.47, -2, -.45, 9, g), c.box(.45, -2, .47, 9, g)))
# ---------------------------------------------------------------- festival pairs
@livery('T1_Bulwark')
def _(s):
    D = s.D; n = noise((400, 900), 90, 17, 2)
    def camo(x, y, z): j, i = np.clip(z*85 + x*15, 0, 399).astype(int), np.clip(y*90 + 220, 0, 899).astype(int); v = n[j, i]; return np.where((v > .56)[:, None], (98, 82, 54), (34, 38, 28)), ((v > .56) | (v < .43))*1.0
    s.solid(camo); s.side(lambda c: (c.text('B 17', D.door, 1.60, .17, 0xe4dfc8), None)); s.front(lambda c: c.text('17', .0, 1.0, .10, 0xe4dfc8))
@livery('T1_Marshal_Police')
def _(s):
    D = s.D; w, g = 0xf0f0ec, 0xe0b030
    def f(c):
        c.poly([(D.cowl - .1, 0), (D.cowl + .10, 2.4), (D.cab + .9, 2.4), (D.cab + .55, 0)], w); c.poly([(D.cab + .66, 0), (D.cab + 1.01, 2.4), (D.cab + 1.08, 2.4), (D.cab + .73, 0)], g); u = D.cowl + .62; star(c, u, 1.56, .27, 0x101c34, 7, .62); star(c, u, 1.56, .24, g, 7, .62); c.dot(u, 1.56, .12, 0x101c34); c.text('M', u, 1.56, .15, g)
        c.text('MARSHAL', D.back - .84, 1.66, .185, w); c.box(D.back - 1.30, 1.48, D.back - .38, 1.505, g); checker(c, D.nose - .5, 1.30, 16, 2, .10, w)
    s.side(f); s.back(lambda c: (c.text('MARSHAL', 0, 2.0, .30, w), checker(c, -1.2, 1.2, 20, 2, .12, w))); s.top(lambda c: c.text('12', 0, D.cab + 1.1, .9, w))
@livery('T1_Pellbrook_1949')
def _(s):
    D = s.D; cr, g = (228, 220, 192), (200, 160, 64)
    s.solid(lambda x, y, z: (np.where((z > 1.925)[:, None], cr, g), (z > 1.905)*(y > D.cowl - .06)*1.0)); s.side(lambda c: (c.line([(D.nose + .3, 1.30), (D.cowl, 1.24), (D.cab - .1, 1.24)], .012, 0xc8a040), [scroll(c, D.door, 1.52, .17, 0xc8a040, .010, k) for k in (1, -1)]))
@livery('T1_Cardale_1948')
def _(s):
    D = s.D; g = 0xf0d080
    def f(c): c.text('Grandad', D.door, 1.56, .145, g, 0x2c0c08, .010); c.text('& SONS', D.door, 1.38, .075, g); [scroll(c, D.door, 1.24, .13, g, .010, k) for k in (1, -1)]; c.line([(D.nose + .2, 1.36), (D.nose + .9, 1.40), (D.cowl - .06, 1.44)], .012, g, taper=True)
    s.side(f); s.solid(lambda x, y, z: ((36, 28, 24), (z < 1.16)*(y < D.back + .4)*(np.abs(x) > .66)*1.0)); s.solid(lambda x, y, z: ((36, 28, 24), (z > D.roof - .30)*1.0))
@livery('T1_Talvik_Cab')
def _(s):
    D = s.D; cr = (244, 234, 208)
    s.solid(lambda x, y, z: (cr, (z > 1.74 + .16*np.clip((-.6 - y)/.7, 0, 1)**2*(np.abs(x) > .05)*np.clip(np.abs(x), 0, 1))*1.0))
    s.side(lambda c: (c.line([(D.nose - .1, 1.715), (D.back + .2, 1.715)], .016, 0xd84830, smooth=0), c.text('Lunchbox', D.nose + 1.02, 1.49, .115, 0xf4ead0, slant=.18), checker(c, D.nose - .2, 1.16, 40, 2, .05, 0xf4ead0))); s.back(lambda c: (checker(c, -1.2, 1.16, 48, 2, .05, 0xf4ead0), c.box(-1.3, 1.707, 1.3, 1.723, 0xd84830)))
@livery('T1_Fenwick_F-Cab_2018')
def _(s):
    D = s.D; r = np.random.RandomState(7); cols = (0xf05820, 0xf88c20, 0xfcb838, 0x283038)
    def f(c, full=False):
        q = .17; r = np.random.RandomState(7)
        for i in range(22):
            for j in range(20):
                u, v = (-1.45 if full else D.nose - .2) + i*q, .2 + j*q*.95; k = .62 if full else (i*q + (3.9 - v)*-.35 + .9)/2.4
                for t in (0, 1):
                    if r.rand() < k*1.15 - .35: col = cols[int(r.rand()*4) if r.rand() > .3 else 0]; c.poly([(u, v), (u + q, v), (u, v + q*.95)] if t == 0 else [(u + q, v + q*.95), (u + q, v), (u, v + q*.95)], col)
    s.side(f); s.back(lambda c: f(c, True))
@livery('T1_Pumper_Fire')
def _(s):
    D = s.D; w, g = 0xf4f0e4, 0xf0c020
    s.solid(lambda x, y, z: ((244, 240, 228), (z > D.roof - .30)*(y < D.back + .02)*1.0))
    def f(c): c.box(-2, 1.14, 9, 1.32, w); c.box(-2, 1.10, 9, 1.122, g); c.box(-2, 1.338, 9, 1.36, g); c.text('PUMPER', D.nose + .95, 1.54, .15, g, 0x500804, .012); c.text('4', D.back - .62, 1.56, .26, g, 0x500804, .014); [scroll(c, D.back - .62, 1.80, .12, g, .010, k) for k in (1, -1)]
    s.side(f); s.front(lambda c: (c.box(-1.3, 1.14, -.56, 1.32, w), c.box(.56, 1.14, 1.3, 1.32, w)))
    s.solid(lambda x, y, z: (np.where(((((np.abs(x) + z)/.28) % 1) < .5)[:, None], (240, 192, 32), (184, 20, 16)), (y > D.tail - .25)*(z < 2.6)*1.0), BACK)
@livery('T1_Ladder_II_Fire')
def _(s):
    D = s.D; y_ = 0xe8e020
    def f(c): checker(c, -2.1, 1.20, 48, 2, .17, y_, 0x183c8c); c.text('LADDER 2', D.door, 1.63, .085, 0xf8f8f0); c.box(-2, D.roof - .16, 9, 4, 0xf4f4ec)
    s.side(f); s.solid(lambda x, y, z: ((244, 244, 236), (z > D.roof - .16)*(y < D.back + .05)*1.0)); s.front(lambda c: [checker(c, -1.36 if k < 0 else .68, 1.20, 4, 2, .17, y_, 0x183c8c) for k in (-1, 1)]); s.solid(lambda x, y, z: (np.where(((((np.abs(x) + z)/.28) % 1) < .5)[:, None], (232, 224, 32), (200, 32, 16)), (y > D.tail - .3)*1.0), BACK)
# ---------------------------------------------------------------- trailers
@livery('T1_trailer_box')
def _(s):
    D = s.D; a, b = D.nose, D.tail; m = (a + b)/2
    def f(c):
        c.ribbon([(a, 1.9), (a + 2.2, 1.75), (m + .4, 2.2), (b - 1.8, 3.1), (b + .4, 3.5)], [(a, 1.0), (a + 2.2, 1.0), (m + .4, 1.0), (b - 1.8, 1.0), (b + .4, 1.0)], 0x1c4c94); c.ribbon([(a, 2.02), (a + 2.2, 1.88), (m + .4, 2.34), (b - 1.8, 3.26), (b + .4, 3.66)], [(a, 1.94), (a + 2.2, 1.79), (m + .4, 2.24), (b - 1.8, 3.14), (b + .4, 3.54)], 0xe0581c)
        c.text('FAIR & FAST', m - 1.3, 2.92, .42, 0x1c4c94, slant=.15); c.text('we carry what you forgot', m - 1.35, 2.52, .13, 0xe0581c); u = b - 1.55; c.poly([(u - .55, 1.5), (u + .55, 1.5), (u + .55, 2.35), (u - .55, 2.35)], 0xf0e8d4); [c.box(u - .55, z, u + .55, z + .04, 0xb88c50) for z in (1.70, 1.92, 2.13)]; c.poly([(u - .1, 1.60), (u + .1, 1.60), (u + .1, 1.92), (u + .24, 1.92), (u, 2.22), (u - .24, 1.92), (u - .1, 1.92)], 0xe0581c)
    s.side(f); s.back(lambda c: (c.box(-1.3, 1.2, 1.3, 1.9, 0x1c4c94), c.box(-1.3, 1.93, 1.3, 1.99, 0xe0581c), c.text('FAIR', .58, 2.6, .30, 0x1c4c94), c.text('& FAST', -.58, 2.6, .24, 0x1c4c94)))
@livery('T2_trailer_open_wood')
def _(s): s.solid(lambda x, y, z: (np.where(((((np.abs(x) + z)/.30) % 1) < .5)[:, None], (240, 190, 40), (28, 28, 28)), ((z > 2.5) & (z < 2.62))*1.0), (0, 1, 3, 4)); s.front(lambda c: (pine(c, -.5, 1.5, .9, 0xe8dcb8), pine(c, 0, 1.4, 1.1, 0xe8dcb8), pine(c, .5, 1.5, .9, 0xe8dcb8)))

if __name__ == '__main__':
    trucks = os.path.join(HERE, '..', '..', 'content', 'trucks'); m, out = os.path.join(trucks, 'models'), os.path.join(trucks, 'liveries')
    for n in sys.argv[1:] or L:
        try: s = Sheet(os.path.join(m, n + '.glb')); L[n](s); print(n, s.save(os.path.join(out, n + '.png'))//1024, 'KB', flush=True)
        except Exception: import traceback; print('Error in', n); traceback.print_exc()
