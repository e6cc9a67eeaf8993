"""Paints a truck's sheet from its .glb: every texel knows its place on the truck, so art is drawn in metres on the side, top, front or back
and runs on over every edge. Needs python3-numpy and python3-pil; pngquant makes the files smaller if it is there."""
import json, math, os, subprocess, sys
import numpy as np
from PIL import Image, ImageDraw, ImageFont, ImageFilter
import glb
HERE = os.path.dirname(os.path.abspath(__file__)); FONT = '/usr/share/fonts/truetype/dejavu/DejaVuSansCondensed-BoldOblique.ttf'      # package fonts-dejavu-extra
VIEWS = np.array([(1, 0, 0), (-1, 0, 0), (0, 0, 1), (0, -1, 0), (0, 1, 0)], float)*np.array([[1.02], [1.02], [1], [1], [1]])
SIDES, TOP, FRONT, BACK, ALL = (0, 1), (2,), (3,), (4,), (0, 1, 2, 3, 4)

def rgb(h): h = int(h, 16) if isinstance(h, str) else h; return (h >> 16 & 255, h >> 8 & 255, h & 255)
def spline(p, n=14):
    p = np.asarray(p, float); p = np.vstack([2*p[0] - p[1], p, 2*p[-1] - p[-2]]); o = []
    for i in range(1, len(p) - 2):
        a, b, c, d = p[i - 1:i + 3]
        for k in range(n): t = k/n; o.append(.5*(2*b + (c - a)*t + (2*a - 5*b + 4*c - d)*t*t + (3*b - a - 3*c + d)*t**3))
    o.append(p[-2]); return np.array(o)
def noise(shape, cell, seed, octaves=4):
    r = np.random.RandomState(seed); o = np.zeros(shape, np.float32); w = 1.0; tot = 0
    for _ in range(octaves):
        h, k = max(2, int(shape[0]/cell) + 2), max(2, int(shape[1]/cell) + 2); im = Image.fromarray(r.rand(h, k).astype(np.float32)).resize((int(k*cell), int(h*cell)), Image.BICUBIC); o += w*np.asarray(im)[:shape[0], :shape[1]]; tot += w; w *= .5; cell = max(2, cell/2)
    return o/tot

class Canvas:
    """a flat drawing in metres: u to the back (or to the left on front views), v up"""
    def __init__(s, u0, u1, v0, v1, flip=False, px=150, ss=2):
        s.u0, s.v1, s.k, s.ss, s.flip = u0, v1, px*ss, ss, flip; s.size = (int((u1 - u0)*s.k), int((v1 - v0)*s.k)); s.im = Image.new('RGBA', s.size, (0, 0, 0, 0)); s.d = ImageDraw.Draw(s.im)
    def P(s, pts): return [((float(u) - s.u0)*s.k, (s.v1 - float(v))*s.k) for u, v in pts]
    def poly(s, pts, c, a=255, smooth=0):
        if smooth: pts = spline(list(pts) + [pts[0]], smooth)
        s.d.polygon(s.P(pts), fill=(*rgb(c), a))
    def ribbon(s, top, low, c, a=255, n=14): t, l = spline(top, n), spline(low, n); s.d.polygon(s.P(list(t) + list(l[::-1])), fill=(*rgb(c), a))
    def line(s, pts, w, c, a=255, smooth=14, taper=False):
        p = spline(pts, smooth) if smooth and len(pts) > 2 else np.array(pts, float); t = np.gradient(p, axis=0); t /= np.maximum(np.hypot(*t.T)[:, None], 1e-9); n = np.c_[-t[:, 1], t[:, 0]]; L = np.linspace(0, 1, len(p))[:, None]
        h = w/2*(np.sin(np.pi*np.clip(L*.96 + .02, 0, 1))**.7 if taper is True else (1 - L)**.8 if taper == 'end' else L**.8 if taper == 'start' else np.ones_like(L)); s.d.polygon(s.P(list(p + n*h) + list((p - n*h)[::-1])), fill=(*rgb(c), a))
    def dot(s, u, v, r, c, a=255, ry=None): ry = ry or r; (x, y), = s.P([(u, v)]); s.d.ellipse((x - r*s.k, y - ry*s.k, x + r*s.k, y + ry*s.k), fill=(*rgb(c), a))
    def ring(s, u, v, r, w, c, a=255, a0=0, a1=360): (x, y), = s.P([(u, v)]); R = r*s.k; s.d.arc((x - R, y - R, x + R, y + R), a0, a1, fill=(*rgb(c), a), width=max(1, int(w*s.k)))
    def box(s, u0, v0, u1, v1, c, a=255): s.poly([(u0, v0), (u1, v0), (u1, v1), (u0, v1)], c, a)
    def text(s, t, u, v, h, c, edge=None, ew=.0, a=255, slant=0, turn=0, wide=1.0):
        f = ImageFont.truetype(FONT, int(h*1.38*s.k)); w = int(ew*s.k); b = f.getbbox(t, stroke_width=w); im = Image.new('RGBA', (b[2] - b[0] + 8, b[3] - b[1] + 8), (0, 0, 0, 0)); ImageDraw.Draw(im).text((4 - b[0], 4 - b[1]), t, font=f, fill=(*rgb(c), a), stroke_width=w, stroke_fill=(*rgb(edge), a) if edge is not None else None)
        if wide != 1: im = im.resize((int(im.width*wide), im.height), Image.BICUBIC)
        if slant: k = int(abs(slant)*im.height); big = Image.new('RGBA', (im.width + k, im.height), (0, 0, 0, 0)); big.paste(im, (0, 0)); im = big.transform(big.size, Image.AFFINE, (1, slant, -slant*im.height if slant > 0 else 0, 0, 1, 0), Image.BICUBIC)
        if turn: im = im.rotate(turn, Image.BICUBIC, expand=True)
        if s.flip: im = im.transpose(Image.FLIP_LEFT_RIGHT)
        (x, y), = s.P([(u, v)]); s.im.alpha_composite(im, (max(0, int(x - im.width/2)), max(0, int(y - im.height/2)))) if x - im.width/2 > -im.width and y < s.size[1] else None
    def blur(s, r): s.im = s.im.filter(ImageFilter.GaussianBlur(r*s.k)); s.d = ImageDraw.Draw(s.im)
    def field(s, f):
        """f(u, v) gives colour and alpha arrays; laid over what is there"""
        w, h = s.size[0]//s.ss//2, s.size[1]//s.ss//2; u, v = np.meshgrid(s.u0 + (np.arange(w) + .5)*2*s.ss/s.k, s.v1 - (np.arange(h) + .5)*2*s.ss/s.k); c, a = f(u, v); im = Image.fromarray(np.dstack([np.clip(c, 0, 255), np.clip(a, 0, 1)*255]).astype(np.uint8), 'RGBA').resize(s.size, Image.BICUBIC); s.im.alpha_composite(im)
    def done(s): im = s.im.resize((s.size[0]//s.ss, s.size[1]//s.ss), Image.BOX if s.ss == 2 else Image.LANCZOS); return np.asarray(im).astype(np.float32)/255, s.u0, s.v1, s.k/s.ss

class Sheet:
    def __init__(s, path, n=2048):
        s.n = n; P = np.zeros((n, n, 3), np.float32); V = np.full((n, n), -1, np.int8); race = path.replace('.glb', '_race.glb')
        if os.path.exists(race): s.put(P, V, race)                            # one picture for both; the near version has the last word
        s.x = s.put(P, V, path); s.D = type('D', (), json.loads(s.x['dims']))
        s.mask = V >= 0
        for _ in range(7):                                                    # carry on a little past every edge
            for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0)): Q, W = np.roll(P, (dy, dx), (0, 1)), np.roll(V, (dy, dx), (0, 1)); e = (V < 0) & (W >= 0); P[e] = Q[e]; V[e] = W[e]
        s.live = np.nonzero(V >= 0); s.P = P[s.live]; s.V = V[s.live]; s.c = np.zeros((len(s.V), 3), np.float32); s.a = np.zeros(len(s.V), np.float32)
    def put(s, P, V, path):
        g, blob = glb.read(path); paint = [i for i, m in enumerate(g['materials']) if m['name'] == 'Paint']; up = {c: i for i, q in enumerate(g['nodes']) for c in q.get('children', [])}; n = s.n
        for i, q in enumerate(g['nodes']):
            if 'mesh' not in q or not (q['name'] == 'Body' or g['nodes'][up[i]]['name'] == 'Body'): continue
            for p in g['meshes'][q['mesh']]['primitives']:
                if p['material'] not in paint: continue
                a = p['attributes']; pos = glb.fetch(g, blob, a['POSITION'])[:, [0, 2, 1]]*[1, -1, 1]; uv = glb.fetch(g, blob, a['TEXCOORD_1'])*n; idx = glb.fetch(g, blob, p['indices']).ravel().astype(int).reshape(-1, 3)
                for t in idx: s.tri(P, V, pos[t], uv[t])
        return g['nodes'][0]['extras']
    @staticmethod
    def tri(P, V, p, u):
        d = (u[1, 0] - u[0, 0])*(u[2, 1] - u[0, 1]) - (u[2, 0] - u[0, 0])*(u[1, 1] - u[0, 1])
        if abs(d) < 1e-3: return
        x0, y0 = np.floor(u.min(0)).astype(int); x1, y1 = np.ceil(u.max(0)).astype(int) + 1; x0, y0 = max(x0, 0), max(y0, 0); x, y = np.meshgrid(np.arange(x0, min(x1, P.shape[1])) + .5, np.arange(y0, min(y1, P.shape[0])) + .5)
        a = ((x - u[0, 0])*(u[2, 1] - u[0, 1]) - (u[2, 0] - u[0, 0])*(y - u[0, 1]))/d; b = ((u[1, 0] - u[0, 0])*(y - u[0, 1]) - (x - u[0, 0])*(u[1, 1] - u[0, 1]))/d; m = (a > -.01) & (b > -.01) & (a + b < 1.01)
        if not m.any(): return
        q = p[0] + a[m][:, None]*(p[1] - p[0]) + b[m][:, None]*(p[2] - p[0]); n = np.cross(p[1] - p[0], p[2] - p[0]); yy, xx = np.nonzero(m); P[yy + y0, xx + x0] = q; V[yy + y0, xx + x0] = int(np.argmax(VIEWS @ n))
    def over(s, m, c, a): a = a*1.0; s.c[m] = s.c[m]*(1 - a[:, None]) + c*a[:, None]; s.a[m] = s.a[m] + a*(1 - s.a[m])        # colours premultiplied
    def lay(s, cv, on, uv):
        """a finished canvas onto all texels that look one of these ways; uv = which two coordinates"""
        im, u0, v1, k = cv.done(); m = np.nonzero(np.isin(s.V, on))[0]; q = s.P[m]; x = np.clip((q[:, uv[0]] - u0)*k - .5, 0, im.shape[1] - 1.01); y = np.clip((v1 - q[:, uv[1]])*k - .5, 0, im.shape[0] - 1.01); i, j = x.astype(int), y.astype(int); fx, fy = (x - i)[:, None], (y - j)[:, None]
        pm = im.copy(); pm[..., :3] *= im[..., 3:]; t = (pm[j, i]*(1 - fx) + pm[j, i + 1]*fx)*(1 - fy) + (pm[j + 1, i]*(1 - fx) + pm[j + 1, i + 1]*fx)*fy; a = t[:, 3]; s.c[m] = s.c[m]*(1 - a[:, None]) + t[:, :3]; s.a[m] = s.a[m]*(1 - a) + a
    def side(s, f, all_round=False):
        """f(canvas) drawn for both sides; all_round: top, front and back take the colour of their height and length too"""
        for v, flip in ((0, False), (1, True)):
            c = Canvas(-2.2, max(7.5, s.D.tail + .6), 0, 4.4, flip); f(c)
            if all_round:
                mid = s.P[:, 0]*(1 if v == 0 else -1) >= 0; keep = s.V.copy(); s.V = np.where(mid, 9, s.V); s.lay(c, (9,), (1, 2)); s.V = keep
            else: s.lay(c, (v,), (1, 2))
    def top(s, f): c = Canvas(-1.5, 1.5, -2.2, max(7.5, s.D.tail + .6)); f(c); s.lay(c, TOP, (0, 1))
    def front(s, f): c = Canvas(-1.5, 1.5, 0, 4.4); f(c); s.lay(c, FRONT, (0, 2))
    def back(s, f): c = Canvas(-1.5, 1.5, 0, 4.4, flip=True); f(c); s.lay(c, BACK, (0, 2))
    def solid(s, f, on=ALL):
        """f(x, y, z) gives colour (0..255) and alpha (0..1) for every point"""
        m = np.nonzero(np.isin(s.V, on))[0]; c, a = f(*s.P[m].T); s.over(m, np.clip(np.broadcast_to(c, (len(m), 3)), 0, 255)/255, np.clip(a, 0, 1)*np.ones(len(m)))
    def save(s, path, size=1024):
        n, k = s.n, s.n//size; o = np.zeros((n, n, 4), np.float32); o[s.live] = np.c_[s.c, s.a]
        for ax in (0, 1): o = (np.roll(o, 1, ax) + 2*o + np.roll(o, -1, ax))/4                                # a little softer than one texel, or slanted lines show steps from near
        o = o.reshape(size, k, size, k, 4).mean((1, 3)); a = o[..., 3:]; c = np.where(a > 1e-3, o[..., :3]/np.maximum(a, 1e-3), 0)
        w = (a[..., 0] > .02)                                                 # colour runs on under clear texels, or edges would turn dark
        for _ in range(10):
            for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0)): q, v = np.roll(c, (dy, dx), (0, 1)), np.roll(w, (dy, dx), (0, 1)); e = ~w & v; c[e] = q[e]; w = w | e
        Image.fromarray((np.clip(np.dstack([c, a[..., 0]]), 0, 1)*255 + .5).astype(np.uint8), 'RGBA').save(path, optimize=True)
        try: subprocess.run(['pngquant', '--force', '--skip-if-larger', '--speed', '2', '--quality', '40-92', '--output', path, path], capture_output=True)
        except FileNotFoundError: pass
        return os.path.getsize(path)
