"""Lays a kit out as 100 m cells, bakes the light and writes scenes/<scene>.glb, its .json and the light maps.
   blender -b -P tracks.py -- Arizona_Day [cells...]     (run sky.py for the scene first)
   blender -b -P tracks.py -- Arizona_Day info           only the .json: glow cards, points, light (no baking)"""
import sys, os, json, math, time, tempfile, importlib
HERE = os.path.dirname(os.path.abspath(__file__)); sys.path.insert(0, HERE)
import numpy as np
from PIL import Image
from mathutils import Vector
from kit import *
from bake import Baker, Glb, write_cell, env_disc, RANGE
from themes import THEMES
TEXD = os.path.join(HERE, '..', '..', 'content', 'tracks', 'textures'); SC = os.path.join(HERE, '..', '..', 'content', 'tracks', 'scenes'); TMP = os.path.join(tempfile.gettempdir(), 'track_look', '')
X0, X1, LMY = -40, 60, 32            # a cell runs from -40 to 60; the light map covers 32 m to each side
RUN = ['runA', 'runB', 'runC', 'runD', 'runE']; MARKS = 5

def ground(glb, cell, T, B, K):
    """road 12 m wide, verges out to 400 m; vertex colour = light relative to flat open ground"""
    xs = np.linspace(X0, X1, 8); sc = np.array(T['sunColor']); sz = max(.22, B.sun[2])
    def grid(name, mat, ys, h=None):
        P = []; N = []; C = []; I = []; n = len(ys)
        for x in xs:
            for y in ys:
                z = h(x, y) if h else 0; nn = Vector((0, 0, 1)); c = np.ones(3)
                if h: nn = Vector((h(x-2, y)-h(x+2, y), h(x, y-2)-h(x, y+2), 4)).normalized(); nl = max(0, float(np.array(nn)@B.sun)); c = (sc*nl+.55*min(1, sc.max()))/(sc*sz+.55*min(1, sc.max()))*np.array(K.soil(x, y))
                P.append((x, y, z)); N.append(tuple(nn)); C.append((*np.clip(c*128, 0, 255), 255))
        for i in range(len(xs)-1):
            for j in range(n-1): a = i*n+j; I += [a, a+n, a+n+1, a, a+n+1, a+1]
        P = np.array(P); glb.node(f'{cell}/{name}', mat, P, np.array(N), P[:, :2]/8, np.array(C).astype(np.uint8), np.array(I))
    grid('road', 'road', [-6, 6]); q = getattr(K, 'QUAY', None)
    if q: grid('groundR', 'ground', [-160, -70, -32, -6]); grid('groundL', 'ground', [6, q]); grid('water', 'water', [q, 60, 130, 400], lambda x, y: -1.2)
    else: ys = [6, 12, 18, 24, 34, 48, 66, 90, 125, 180, 260, 400]; grid('groundL', 'ground', ys, K.relief); grid('groundR', 'ground', [-y for y in ys][::-1], K.relief)

def lightmap(cell, B, name, w=640, h=512):
    xs = X0+(np.arange(w)+.5)/w*(X1-X0); ys = LMY-(np.arange(h)+.5)/h*2*LMY; rel = sys.modules['kit_'+B.T['kit']].relief; items = [((x, y, rel(x, y)+.03), (0, 0, 1), 3) for y in ys for x in xs]; L, A = B.run(items); L = L.reshape(h, w, 3)
    k = np.array([.25, .5, .25])                                  # light blur against noise
    for ax in (0, 1): L = sum(np.roll(L, d, ax)*q for d, q in zip((-1, 0, 1), k)) if ax else np.concatenate([L[:1], L[:-2]*.25+L[1:-1]*.5+L[2:]*.25, L[-1:]], 0)
    op = np.median(np.concatenate([L[:6].reshape(-1, 3), L[-6:].reshape(-1, 3)]), 0) if B.T['time'] != 'night' else B.open; e = np.clip((np.abs(ys)-(LMY-5))/4.5, 0, 1)[:, None, None]; L = L*(1-e)+op*e
    return L
def save_maps(name, maps, rng):
    """cells meet in any order: the last 9 m of each fade into the mean light of all their ends, so that no seam shows"""
    E = np.mean([np.concatenate([L[:, :4], L[:, -4:]], 1).mean(1) for L in maps.values()], 0)[:, None]; h, w = next(iter(maps.values())).shape[:2]; x = (np.arange(w)+.5)/w*(X1-X0); t = np.clip(1-np.minimum(x, X1-X0-x)/9, 0, 1); t = (t*t*(3-2*t))[None, :, None]
    for c, L in maps.items(): im = np.sqrt(np.clip((L*(1-t)+E*t)/rng, 0, 1))+(np.random.default_rng(3).random((h, w, 1))-.5)/255; Image.fromarray((np.clip(im, 0, 1)*255+.5).astype(np.uint8)).save(os.path.join(TEXD, f'lm_{name}_{c}.png'), optimize=True)

gl = lambda p: [round(p[0], 3), round(p[2], 3), round(-p[1], 3)]          # Blender axes to y up
def cell_info(g):
    return dict(glows=[[*gl(p), round(s, 2), *[round(v, 3) for v in col], k]+([*gl(e[0][:3]), round(e[0][3], 3)] if e else []) for p, s, col, k, *e in g.glows], puffs=[[*gl(p), round(w, 2), round(h, 2), *[round(v, 3) for v in c], round(a, 3), d, k] for p, w, h, c, a, d, k in g.puffs],
                points={k: gl(v) for k, v in g.points.items()}, lamps=[[*gl(p), pw, *col] for p, pw, col, d, cone, rad in g.lamps if pw >= 60 and X0 <= p[0] <= X1])
def scene_info(name, T, K):
    """what the game needs besides the meshes: light, fog, environment, textures"""
    L = json.load(open(TMP+f'light_{name}.json')); wet = bool(T.get('wet')); tex, tile = K.GROUND
    return dict(kind='track', light=L, run=RUN, marks=MARKS, range=RANGE, lmRange=T.get('lmRange', RANGE),
        look=dict(night=T['time'] == 'night', wet=wet, wetGround=wet and tex == 'slabs', room=False, sky=f'sky_{name}', env=f'env_{name}', road=f'road_{K.ROAD}', detail='asphalt', ground=tex, groundTile=tile, dust=T['dust'], gloss=[0, 0, 0, 1.9] if wet else [*T['fog'], .55]))
def nodes(glb, T):
    """named places for the game, y up, start line at 0; the lanes run along +x, 4 m apart, the opponent at the larger z"""
    e = glb.empty; dist = (201, 402, 804, 1609)
    for n, z in (('LocalPlayer', -2), ('OtherPlayer', 2)): e(n+'SpawnPosition', (-20, 0, z)); e(n+'CarPath_0', (-20, 0, z)); e(n+'CarPath_1', (1609+180, 0, z)); e(n+'Lane', (0, 0, z), width=4.)
    e('StartRacePosition', (0, 0, 0))
    for d in dist: e(f'Finish_{d}', (d, 0, 0)); e(f'RunOutEnd_{d}', (d+180, 0, 0))
    e('FinishMessage', (0, 7.5, 0), relativeTo='Finish'); e('Fireworks_L', (6, 0, 14), relativeTo='Finish'); e('Fireworks_R', (6, 0, -14), relativeTo='Finish')
    s = np.array(T['sun'], float)/np.linalg.norm(T['sun']); e('DirectionalLight', (0, 30, 0), direction=[round(-v, 4) for v in (s[0], s[2], -s[1])], color=T['sunColor'])
    e('FakeReflections', (0, 5, 0), size=[2400, 60, 400], env='look.env')
    cams = dict(PreviewGameCamera=[((26, 9, -6), (0, 3, 0)), ((14, 3, -6.4), (-3, 2, 0)), ((6.4, 1.2, -6.2), (-4, 2.1, 0)), ((5.5, 1.4, 6.2), (-4, 2.1, 0))], StartGameCamera=[((8.6, 1.15, -5.9), (-4.2, 2.25, .9)), ((-13, 3.4, 0), (10, 2.2, 0))],
        InRaceGameCamera=[((4.6, 1.4, 6.6), (-2, 1.8, 0)), ((-14, 3.0, 3.6), (12, 2.2, -.6))], FinishGameCamera=[((-26, 3.3, 4.6), (0, 4.1, -1.3)), ((13, 2.2, -6.4), (-4, 2.4, 0)), ((30, 6.5, 5.8), (4, 3, 0))])
    for n, ps in cams.items():
        rel = dict(InRaceGameCamera='truck', FinishGameCamera='Finish').get(n, 'StartRacePosition')
        for i, (p, t) in enumerate(ps): e(f'{n}_{i}', p, lookAt=t, fov=54, relativeTo=rel)

def build(name, cells=None):
    T = THEMES[name]; K = importlib.import_module('kit_'+T['kit']); pano = np.load(TMP+name+'_pano.npy'); t0 = time.time(); f = os.path.join(SC, name+'.json'); part = cells and cells != ['info']; nt = T['time'] == 'night'
    info = dict(scene_info(name, T, K), cells={})
    make = lambda c: K.marks(int(c[4:]), T) if c.startswith('mark') else K.cell(c, T); names = ['start', *RUN, 'finish', *['mark%d' % i for i in range(MARKS)]]
    if cells == ['info']:
        info['cells'] = {c: cell_info(make(c)) for c in names}; old = json.load(open(f)); info['cells'].update({c: v for c, v in old['cells'].items() if c.startswith('prop')}); json.dump(info, open(f, 'w')); return
    glb = Glb(); maps = {}
    for c in cells or names:
        g = make(c); B = Baker(g, T, pano); B.open = B.sky(np.array([[0, 0, 1.], [.5, 0, .85], [-.5, 0, .85], [0, .6, .8], [0, -.6, .8]])).mean(0)+B.sc*B.sun[2]; ref, L, A = B.faces(g.F); write_cell(glb, c, g.F, ref, L, A, (.22, 3.2) if c[0] != 'm' else (.05, .7), g.turns)
        if c == 'start': env_disc(os.path.join(TEXD, f'env_{name}.png'), (-3, 0, 2.2), g.F, ref, L, B, (np.array(T['roadLight']), np.array(T['groundLight'])*.8))
        if not c.startswith('mark'): ground(glb, c, T, B, K); maps[c] = lightmap(c, B, name)
        info['cells'][c] = cell_info(g); tr = {k.split('/')[1]: v for k, v in glb.tri.items() if k.startswith(c+'/')}; print(f'{name} {c}: {sum(tr.values())} triangles {tr}  {time.time()-t0:.0f} s', flush=True)
    if not part: save_maps(name, maps, T.get('lmRange', RANGE))
    for p in ['dist50', 'dist100', 'dist200', 'dist300', 'gate0', 'gate1', 'gate2', 'gate3']:
        g = Geo(nt); dist_board(g, p, nt) if p[0] == 'd' else mile_gate(g, int(p[4]), nt)
        if nt: g.lamps.append(((-4, 0, 10), 120., (1, .74, .44), (.3, 0, -1), .2, 40))
        B = Baker(g, T, pano); ref, L, A = B.faces(g.F); write_cell(glb, 'prop_'+p, g.F, ref, L, A); info['cells']['prop_'+p] = dict(cell_info(g), lamps=[])
    nodes(glb, T); tex = dict(trim='trim', signs='signs', cutout='cutout', ground=info['look']['ground'], road='asphalt', water='slabs'); out = os.path.join(SC, name) if not part else TMP+name
    glb.save(out+'.glb', {k: f'../textures/{v}.png' for k, v in tex.items()}); json.dump(info, open(out+'.json', 'w'))
if __name__ == '__main__':
    a = sys.argv[sys.argv.index('--')+1:]; build(a[0], a[1:] or None)
