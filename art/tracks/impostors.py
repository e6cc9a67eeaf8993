"""Models people, plants and crushed cars, renders them flat-lit with Cycles and packs the cut-out sheet.
   blender -b -P impostors.py        -> textures/cutout.png + cutout.json; wrecks.png for the sign sheet (run paint.py signs after it)"""
import bpy, bmesh, math, os, random, json, sys, tempfile
import numpy as np
from mathutils import Vector, Matrix
HERE = os.path.dirname(os.path.abspath(__file__)); OUT = os.path.join(HERE, '..', '..', 'content', 'tracks', 'textures'); TMP = os.path.join(tempfile.gettempdir(), 'track_look', '')
sys.path.insert(0, HERE)
os.makedirs(TMP, exist_ok=True)

def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    s = bpy.context.scene; s.render.engine = 'CYCLES'; s.cycles.samples = 48; s.cycles.use_denoising = False
    s.render.film_transparent = True; s.view_settings.view_transform = 'Standard'
    w = bpy.data.worlds.new('w'); s.world = w; w.use_nodes = True; w.node_tree.nodes['Background'].inputs[0].default_value = (.86, .93, 1, 1); w.node_tree.nodes['Background'].inputs[1].default_value = .75
    l = bpy.data.objects.new('sun', bpy.data.lights.new('sun', 'SUN')); l.data.energy = 2.6; l.data.angle = .05; l.data.color = (1, .93, .82)
    l.rotation_euler = Vector((.45, .75, -.75)).to_track_quat('-Z', 'Y').to_euler(); s.collection.objects.link(l)
    return s
MATS = {}
def mat(c, rough=.8):
    k = tuple(round(x, 3) for x in c)
    m = MATS.get(k)
    try:
        if m and m.name: return m
    except ReferenceError: pass
    m = bpy.data.materials.new('m'); m.use_nodes = True; b = m.node_tree.nodes['Principled BSDF']; b.inputs['Base Color'].default_value = (*c, 1); b.inputs['Roughness'].default_value = rough; b.inputs['Specular'].default_value = .15
    MATS[k] = m; return m
def mesh(name, v, f, m, smooth=True):
    me = bpy.data.meshes.new(name); me.from_pydata([tuple(p) for p in v], [], f); me.materials.append(m)
    if smooth: me.polygons.foreach_set('use_smooth', [True]*len(f))
    o = bpy.data.objects.new(name, me); bpy.context.scene.collection.objects.link(o); return o
def loft(path, m, n=14, rib=None, name='l'):
    """path: (point, rx, ry) rings, closed at both ends"""
    V = []; Fc = []; P = [Vector(p[0]) for p in path]
    for i, (p, rx, ry) in enumerate(path):
        t = (P[min(i+1, len(P)-1)]-P[max(i-1, 0)]).normalized()
        a = Vector((1, 0, 0)); a = (a-t*a.dot(t)); a = a.normalized() if a.length > .2 else (Vector((0, 0, 1))-t*t.z).normalized(); b = t.cross(a)
        for k in range(n):
            th = 2*math.pi*k/n; r = 1 if rib is None else 1+rib[1]*math.cos(rib[0]*th)
            V.append(P[i]+a*(rx*r*math.cos(th))+b*(ry*r*math.sin(th)))
    for i in range(len(P)-1):
        for k in range(n): Fc.append((i*n+k, i*n+(k+1) % n, (i+1)*n+(k+1) % n, (i+1)*n+k))
    Fc.append(tuple(range(n))[::-1]); Fc.append(tuple(range((len(P)-1)*n, len(P)*n)))
    return mesh(name, V, Fc, m)
def ball(c, r, m, name='b'):
    return loft([(Vector(c)+Vector((0, 0, r[2]*math.sin(a))), max(.002, r[0]*math.cos(a)), max(.002, r[1]*math.cos(a))) for a in np.linspace(-1.5, 1.5, 9)], m, 14)

CLOTH = [(.36, .035, .03), (.025, .07, .16), (.52, .51, .48), (.50, .49, .46), (.02, .02, .024), (.022, .022, .026), (.42, .20, .04), (.03, .13, .11), (.16, .165, .17), (.10, .10, .11), (.30, .24, .17), (.20, .26, .34), (.06, .10, .05), (.17, .05, .10), (.45, .36, .14)]
PARTY = CLOTH[:4]+[(.62, .06, .20), (.05, .36, .42), (.72, .46, .05), (.55, .16, .03), (.30, .08, .42), (.62, .60, .55), (.10, .42, .16)]
def cloth(o, amt=.020):                       # folds
    m = o.modifiers.new('s', 'SUBSURF'); m.levels = m.render_levels = 2; t = bpy.data.textures.new('f', 'CLOUDS'); t.noise_scale = .085; t.noise_depth = 1; d = o.modifiers.new('d', 'DISPLACE'); d.texture = t; d.texture_coords = 'GLOBAL'; d.strength = amt; d.mid_level = .55; return o
def pattern(c, rnd):
    """plain, striped or checked cloth"""
    k = rnd.random()
    if k < .74: return mat(c)
    m = bpy.data.materials.new('p'); m.use_nodes = True; nt = m.node_tree; b = nt.nodes['Principled BSDF']; b.inputs['Roughness'].default_value = .85; b.inputs['Specular'].default_value = .1; g = nt.nodes.new('ShaderNodeNewGeometry'); x = nt.nodes.new('ShaderNodeMixRGB'); c2 = rnd.choice([(.55, .54, .50), (.02, .02, .025), tuple(v*.35 for v in c)]); x.inputs[1].default_value = (*c, 1); x.inputs[2].default_value = (*c2, 1)
    if k < .90: t = nt.nodes.new('ShaderNodeTexWave'); t.bands_direction = 'Z'; t.inputs['Scale'].default_value = rnd.choice([5.5, 8.5]); o = t.outputs['Fac']; r = nt.nodes.new('ShaderNodeMath'); r.operation = 'GREATER_THAN'; r.inputs[1].default_value = .62; nt.links.new(o, r.inputs[0]); o = r.outputs[0]
    else: t = nt.nodes.new('ShaderNodeTexChecker'); t.inputs['Scale'].default_value = 15; o = t.outputs['Fac']
    nt.links.new(g.outputs['Position'], t.inputs['Vector']); nt.links.new(o, x.inputs[0]); nt.links.new(x.outputs[0], b.inputs['Base Color']); return m
def person(x, rnd, pose, party=False, child=None):
    """one visitor: build, clothes, face, hair, hat and what the hands hold"""
    skin = mat(rnd.choice([(.42, .22, .14), (.34, .17, .10), (.17, .08, .048), (.48, .27, .18), (.09, .042, .027), (.28, .14, .085)])); top = rnd.choice(PARTY if party else CLOTH); shirt = pattern(top, rnd); fem = rnd.random() < .45
    trou = mat(rnd.choice([(.022, .035, .075), (.015, .015, .018), (.17, .135, .09), (.05, .07, .115), (.07, .07, .07), (.08, .11, .17)])); hair = mat(rnd.choice([(.03, .02, .015), (.10, .05, .025), (.35, .22, .09), (.02, .02, .02), (.25, .25, .25), (.18, .07, .03)])); dark = mat((.02, .015, .015))
    s = child[0] if child else rnd.uniform(.86, 1.0 if fem else 1.06); z0 = child[1] if child else 0; fat = rnd.uniform(.88, 1.05 if fem else 1.28); dy = rnd.uniform(-.12, .12); lean = rnd.uniform(-.05, .05); hip = rnd.uniform(-.035, .035); shorts = rnd.random() < (.5 if party else .28)
    def P(a, b, c): return (x+(a+lean*c+hip*math.exp(-((c-.95)/.25)**2))*s, b+dy, z0+c*s)
    for sd in (-1, 1):
        st = rnd.uniform(.09, .19)*sd; kn = -.03-rnd.random()*.05
        cloth(loft([(P(.06*sd, 0, 1.0), .085*fat, .10*fat), (P(.080*sd, 0, .90), .092*fat, .102*fat), (P(.10*sd, -.01, .70), .076*fat, .08*fat), (P((.095*sd+st)/2, kn, .50), .064 if shorts else .058, .066)]+([] if shorts else [(P(st, .0, .28), .053, .056), (P(st, .01, .07), .050, .055)]), trou), .014)
        if shorts: loft([(P((.095*sd+st)/2, kn, .52), .050, .052), (P(st, .015, .32), .052, .056), (P(st, .01, .14), .035, .038), (P(st, .01, .07), .035, .040)], skin)
        ball(P(st, -.05, .04), (.047*s, .125*s, .042*s), mat(rnd.choice([(.08, .07, .07), (.55, .54, .5), (.03, .03, .035)])))
    w = (.128, .112, .150) if fem else (.150, .138, .180)
    cloth(loft([(P(0, 0, .93), .150*fat, .112*fat), (P(0, 0, 1.0), .150*fat, .114*fat), (P(0, -.005, 1.12), w[1]*fat, .104*fat), (P(0, -.015 if fem else 0, 1.28), (w[0]+.02)*fat, .122 if fem else .118), (P(0, 0, 1.40), w[2], .10), (P(0, 0, 1.47), .12, .075), (P(0, 0, 1.50), .06, .055)], shirt, 18))
    if not party and rnd.random() < .35:       # open jacket: the shirt shows in front
        loft([(P(0, -.078, .98), .060, .045), (P(0, -.083, 1.2), .070, .045), (P(0, -.068, 1.40), .070, .04), (P(0, -.05, 1.47), .05, .03)], mat(rnd.choice([(.5, .5, .48), (.03, .03, .03), (.4, .06, .05)])), 10)
    elif rnd.random() < .35: ball(P(0, -.108, 1.27), (.058, .022, .05), mat(rnd.choice([(.6, .58, .5), (.6, .12, .05), (.05, .3, .34), (.62, .4, .05)])))      # print
    loft([(P(0, 0, 1.46), .052, .052), (P(0, -.01, 1.56), .048, .05)], skin, 12); ball(P(0, -.015, 1.655), (.074*s, .092*s, .116*s), skin); ball(P(0, -.108, 1.645), (.013*s, .018*s, .020*s), skin)
    loft([(P(-.028, -.097, 1.602), .003, .004), (P(0, -.103, 1.598), .004, .007), (P(.028, -.097, 1.602), .003, .004)], mat((.20, .05, .04)), 6)
    if rnd.random() < .45: loft([(P(-.068, -.094, 1.672), .004, .016), (P(0, -.112, 1.672), .02, .018), (P(.068, -.094, 1.672), .004, .016)], mat((.01, .01, .012)), 8)
    else:
        for sd in (-1, 1): ball(P(.030*sd, -.098, 1.668), (.013, .008, .008), dark); ball(P(.030*sd, -.098, 1.690), (.018, .008, .004), hair)
    cloth(loft([(P(0, 0, .985), .152*fat, .114*fat), (P(0, 0, 1.02), .152*fat, .114*fat)], mat((.03, .022, .016)), 18), 0)
    k = rnd.random()
    if k < .40:
        c = mat(rnd.choice([(.62, .05, .04), (.05, .05, .06), (.75, .73, .68), (.03, .16, .36), (.70, .40, .05)])); ball(P(0, .0, 1.712), (.082*s, .100*s, .072*s), c); loft([(P(0, -.10, 1.705), .070, .070), (P(0, -.10, 1.713), .070, .070)], c, 14)
    elif k < .52: c = mat(rnd.choice([(.55, .40, .22), (.62, .56, .42)])); loft([(P(0, 0, 1.70), .19, .20), (P(0, 0, 1.715), .19, .20)], c, 18); ball(P(0, 0, 1.74), (.092, .10, .085), c)
    else: ball(P(0, .022, 1.688), (.084*s, .096*s, .104*s), hair)
    if fem and rnd.random() < .8:
        loft([(P(0, .05, 1.72), .08, .05), (P(0, .05, 1.58), .095, .05), (P(0, .055, 1.42), .085, .035), (P(0, .05, 1.34), .05, .02)], hair)
        for sd in (-1, 1): loft([(P(.070*sd, -.01, 1.70), .022, .03), (P(.082*sd, -.02, 1.56), .022, .03), (P(.080*sd, -.035, 1.42), .012, .02)], hair, 8)
    elif not fem and rnd.random() < .3: ball(P(0, -.055, 1.588), (.055*s, .05*s, .045*s), hair)      # beard
    for sd in (-1, 1):
        sh = (w[2]*1.02*sd, 0, 1.40); pz = pose if isinstance(pose, str) else pose[0 if sd < 0 else 1]; u = rnd.uniform(-.05, .05)
        if pz == 'down': el, ha = (.235*sd, .0, 1.13), (.235*sd, -.07, .89)
        elif pz == 'up': el, ha = (.30*sd, -.03, 1.60+u), (.27*sd+rnd.uniform(-.08, .08), -.05, 1.88+u)
        elif pz == 'clap': el, ha = (.25*sd, -.08, 1.16+u), (.05*sd, -.28, 1.30+u)
        elif pz == 'phone': el, ha = (.25*sd, -.12, 1.25+u), (.10*sd, -.20, 1.50+u)
        elif pz == 'hip': el, ha = (.34*sd, .04, 1.18), (.17*sd, -.02, 1.02)
        elif pz == 'cross': el, ha = (.24*sd, -.06, 1.14), (-.08*sd, -.17, 1.22)
        else: el, ha = (.36*sd, -.04, 1.42), (.48*sd, -.08, 1.66)
        mid = [(a+b)/2 for a, b in zip(sh, el)]; bare = rnd.random() < .75
        cloth(loft([(P(*sh), .050, .052), (P(*mid), .050, .050), (P(*[(a+2*b)/3 for a, b in zip(mid, el)]) if bare else P(*el), .050, .050)], shirt, 10), .012)
        loft([(P(*mid), .040, .040), (P(*el), .037, .037), (P(*ha), .028, .028)], skin if bare else shirt, 10); ball(P(*ha), (.034, .034, .048), skin); h = P(*ha)
        if pz == 'phone' and rnd.random() < .6: loft([((h[0], h[1]-.03, h[2]-.02), .035, .008), ((h[0], h[1]-.03, h[2]+.13), .035, .008)], dark, 4)
        elif pz in ('up', 'wave') and rnd.random() < (.34 if party else .16):       # little flag
            c = mat(rnd.choice([(.62, .05, .04), (.75, .73, .68), (.03, .22, .26), (.80, .45, .03)])); loft([(h, .008, .008), ((h[0]+.03, h[1], min(h[2]+.22, 1.99)), .008, .008)], dark, 5); t = min(h[2]+.22, 1.99); mesh('fl', [(h[0]+.03, h[1], t), (h[0]+.25*sd, h[1], t-.02), (h[0]+.24*sd, h[1], t-.16), (h[0]+.02, h[1], t-.15)], [(0, 1, 2, 3)], c, False)
        elif pz == 'down' and rnd.random() < .3: loft([((h[0], h[1]-.05, h[2]+.0), .034, .034), ((h[0], h[1]-.05, h[2]+.11), .040, .040)], mat(rnd.choice([(.6, .58, .54), (.6, .06, .05)])), 9)

def cam(s, cx, cz, w, h, px, py, path):
    c = bpy.data.objects.new('cam', bpy.data.cameras.new('cam')); s.collection.objects.link(c); c.data.type = 'ORTHO'; c.data.ortho_scale = max(w, h)
    c.location = (cx, -20, cz); c.rotation_euler = (math.pi/2, 0, 0); s.camera = c; c.data.clip_end = 100
    s.render.resolution_x = px; s.render.resolution_y = py; s.render.filepath = path; bpy.ops.render.render(write_still=True)

def crowd(seed, path, party=False):
    s = reset(); MATS.clear(); rnd = random.Random(seed)
    poses = ['down', 'up', 'clap', 'phone', ('up', 'down'), ('wave', 'hip'), ('phone', 'down'), 'hip', ('down', 'up'), 'cross', 'clap', ('hip', 'down'), 'down', 'cross']
    if party: poses = ['up', 'up', ('up', 'wave'), ('wave', 'up'), 'wave', ('up', 'phone'), 'clap', ('down', 'up'), ('up', 'down')]
    for i in range(16): person(-3.75+i*.5+rnd.uniform(-.06, .06), rnd, rnd.choice(poses), party)
    cam(s, 0, 1.0, 8, 2, 2048, 512, path)

def leaves(c, n, R, size, cols, rnd, flat=.75, up=.3):
    """a shrub: twigs with small leaf blades"""
    groups = {}
    for i in range(n):
        d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), abs(rnd.gauss(0, .9)))).normalized(); r = R*(.35+.65*rnd.random()**.5)*(1+.22*math.sin(5*d.x+3*d.z+c[0]*9))
        p = Vector(c)+Vector((d.x*r, d.y*r, d.z*r*flat+.02)); t = (d+Vector((rnd.uniform(-.6, .6), rnd.uniform(-.6, .6), up+rnd.uniform(-.3, .6)))).normalized(); q = t.cross(Vector((rnd.uniform(-1, 1), rnd.uniform(-1, 1), .2))).normalized()
        L = size*rnd.uniform(.7, 1.5); wd = size*.22; k = rnd.randrange(len(cols)); V, Fc = groups.setdefault(k, ([], [])); b = len(V)
        V += [p-q*wd, p+q*wd, p+t*L*.6+q*wd*.8, p+t*L, p+t*L*.6-q*wd*.8]; Fc.append((b, b+1, b+2, b+3, b+4))
    for k, (V, Fc) in groups.items(): mesh('lv', V, Fc, mat(cols[k]), False)
    for i in range(26):
        d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), abs(rnd.gauss(0, .8))+.25)).normalized(); e = Vector(c)+Vector((d.x, d.y, d.z*flat))*R*.9
        loft([(Vector(c), .014, .014), ((Vector(c)+e)/2+Vector((0, 0, .03)), .009, .009), (e, .004, .004)], mat((.18, .12, .08)), 5)
def saguaro(x, h, arms, rnd):
    g = mat((.13, .20, .08)); r = .23
    loft([((x, 0, z*h), r*w, r*w) for z, w in ((0, .80), (.1, .92), (.4, 1.06), (.75, 1.0), (.90, .86), (.96, .62), (.99, .34), (1, .08))], g, 120, (15, .085))
    for sd, z0, up in arms:
        e = .62*abs(sd); s = 1 if sd > 0 else -1; q = .62
        pts = [(x+s*.12, 0, z0), (x+s*e*.6, 0, z0+.02), (x+s*e*.92, 0, z0+.16), (x+s*e, 0, z0+.42), (x+s*e, 0, z0+up*.8), (x+s*e, 0, z0+up*.95), (x+s*e, 0, z0+up)]
        loft([(p, r*q*w, r*q*w) for p, w in zip(pts, (.8, .9, 1., 1.02, 1., .72, .1))], g, 84, (12, .09))
def grass(c, n, H, rnd, cols):
    for k in range(len(cols)):
        V = []; Fc = []
        for i in range(n//len(cols)):
            a = rnd.uniform(0, 6.28); p = Vector(c)+Vector((rnd.gauss(0, .09), rnd.gauss(0, .09), 0)); d = Vector((math.cos(a), math.sin(a), 0)); l = H*rnd.uniform(.5, 1.1); bend = rnd.uniform(.15, .7)*l; q = Vector((-d.y, d.x, 0))*.007; b = len(V)
            m = p+Vector((0, 0, l*.55))+d*bend*.3; t = p+Vector((0, 0, l))+d*bend; V += [p-q, p+q, m+q, t, m-q]; Fc.append((b, b+1, b+2, b+3, b+4))
        mesh('g', V, Fc, mat(cols[k]), False)
def plants(path):
    s = reset(); MATS.clear(); rnd = random.Random(5)     # canvas: 8 m x 4 m on 2048x1024 -> 128 px/m after halving (saguaros are drawn at half size)
    saguaro(-3.35, 3.5, [(-1, 1.35, 1.25), (.9, 1.05, 1.55)], rnd); saguaro(-2.0, 3.2, [(.9, 1.3, 1.0)], rnd)
    sage = [(.26, .30, .20), (.34, .36, .25), (.20, .24, .15), (.40, .38, .26)]; creo = [(.18, .24, .07), (.27, .30, .10), (.12, .17, .05)]; dry = [(.50, .38, .19), (.60, .48, .27), (.40, .29, .14)]
    leaves((-.55, 0, .0), 5200, .72, .085, sage, rnd, .95); leaves((1.15, 0, .0), 4200, .68, .10, creo, rnd, 1.35, .8)
    leaves((2.75, 0, .0), 3800, .62, .075, dry, rnd, .85)
    grass((3.65, 0, 0), 420, .72, rnd, dry)
    for i in range(260):                                   # a yucca above the shrubs
        a = rnd.uniform(0, 6.28); el = rnd.uniform(-.2, 1.45); d = Vector((math.cos(a)*math.cos(el), math.sin(a)*math.cos(el), math.sin(el))); p = Vector((-.5, 0, 2.35)); q = d.cross(Vector((0, 0, 1))).normalized()*.016
        mesh('y', [p+d*.06-q, p+d*.06+q, p+d*.62], [(0, 1, 2)], mat(rnd.choice([(.22, .27, .12), (.32, .34, .17), (.16, .2, .09)])), False)
    loft([((-.5, 0, 1.75), .085, .085), ((-.5, 0, 2.35), .07, .07)], mat((.26, .18, .11)), 9)
    for cx, cz, sc in ((1.2, 2.25, .62), (2.9, 2.25, .48)):   # two boulders
        bm = bmesh.new(); bmesh.ops.create_icosphere(bm, subdivisions=5, radius=1)
        from mathutils import noise as N
        for v in bm.verts:
            p = v.co.copy(); f = 1+.32*N.noise(p*1.1+Vector((cx, 0, 0)))+.12*N.noise(p*3.1); c = N.cell_vector(p*1.3+Vector((cx*7, 1, 2))); v.co = Vector((p.x*1.25, p.y, p.z*.72))*f*sc*(1+.06*(c.x-.5))+Vector((cx, 0, cz))
        me = bpy.data.meshes.new('r'); bm.to_mesh(me); me.materials.append(mat((.42, .25, .16))); o = bpy.data.objects.new('r', me); s.collection.objects.link(o)
    cam(s, 0, 2, 8, 4, 2048, 1024, path)

def blades(V, name, cols, rnd):
    """a heap of leaf polygons, one mesh a colour"""
    G = {}
    for P in V: k = rnd.randrange(len(cols)); v, f = G.setdefault(k, ([], [])); f.append(tuple(range(len(v), len(v)+len(P)))); v.extend(P)
    for k, (v, f) in G.items(): mesh(name, v, f, mat(cols[k]), False)
def crown(blobs, n, size, cols, rnd):
    """leaves on the shells of a few ellipsoids; a dark core keeps the sky out"""
    L = []; tot = sum(b[1]*b[2] for b in blobs)
    for c, rx, rz in blobs:
        c = Vector(c); ball(c, (rx*.80, rx*.80, rz*.80), mat(tuple(v*.30 for v in cols[0])))
        for i in range(int(n*rx*rz/tot)):
            d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized(); q = rnd.uniform(.80, 1.10)*(1+.12*math.sin(d.x*9+c.x*5)*math.sin(d.z*8+c.z*3)); p = c+Vector((d.x*rx*q, d.y*rx*q, d.z*rz*q)); u = d.cross(Vector((rnd.uniform(-1, 1), rnd.uniform(-1, 1), rnd.uniform(-1, 1)))).normalized(); t = (d*rnd.uniform(-.2, .9)+u+Vector((0, 0, -.2))).normalized(); w = t.cross(d+Vector((.01, 0, .3))).normalized(); z = size*rnd.uniform(.6, 1.4)
            L.append([p, p+t*z*.5+w*z*.32, p+t*z, p+t*z*.5-w*z*.32])
    blades(L, 'cr', cols, rnd)
def trees(path):
    """canvas 34 m x 11 m: oak, poplar, lime, pine, dead tree"""
    s = reset(); MATS.clear(); rnd = random.Random(12); bark = mat((.17, .12, .08)); gr = [(.10, .17, .035), (.15, .23, .05), (.075, .13, .03), (.21, .27, .07)]
    loft([((-12, 0, 0), .42, .42), ((-12, 0, 1.2), .30, .30), ((-11.9, 0, 3.6), .26, .26)], bark, 10)
    for dx, z in ((-2.2, 5.5), (2.2, 5.8), (.3, 7.)): loft([((-11.95, 0, 3.0), .2, .2), ((-12+dx*.5, 0, 4.3), .14, .14), ((-12+dx, 0, z), .07, .07)], bark, 7)
    crown([((-12+a, b, z), r, r*.74) for a, b, z, r in ((-3., 0, 5.3, 1.75), (-1.4, -.5, 7.1, 1.9), (.6, .2, 8.3, 1.8), (2.4, -.3, 6.9, 1.9), (3.3, .2, 5.1, 1.55), (0, -1, 5.4, 2.1), (-2.1, .5, 6.3, 1.5), (1.5, -.9, 4.9, 1.7))], 26000, .24, gr, rnd)
    loft([((-5, 0, 0), .24, .24), ((-5, 0, 3), .16, .16), ((-5, 0, 9), .06, .06)], bark, 8); crown([((-5+.25*math.sin(i*2.1), 0, 1.9+i*1.03), 1.12*math.sin((i+1.3)/10.2*3.1)**.6, 1.05) for i in range(9)], 11000, .20, [(.12, .20, .04), (.17, .26, .06), (.09, .15, .035)], rnd)
    loft([((1, 0, 0), .27, .27), ((1, 0, 3.5), .2, .2)], bark, 9); crown([((1+a, b, z), r, r*.95) for a, b, z, r in ((-1.2, 0, 4.1, 1.5), (1.2, 0, 4.2, 1.5), (0, -.6, 5.4, 1.9), (-.7, .2, 6.9, 1.5), (.8, .1, 6.7, 1.4), (0, 0, 8.0, 1.05))], 16000, .21, [(.17, .23, .04), (.23, .29, .06), (.12, .18, .035), (.30, .32, .08)], rnd)
    loft([((6.6, 0, 0), .22, .22), ((6.6, 0, 9.8), .04, .04)], bark, 8); L = []
    for i in range(21000):
        z = 1.3+8.9*rnd.random()**1.25; r = (10.3-z)*.26*(.55+.45*abs(math.sin(z*3.3)))*rnd.random()**.4; a = rnd.uniform(0, 6.28); p = Vector((6.6+r*math.cos(a), r*math.sin(a), z-.22*r)); t = Vector((math.cos(a), math.sin(a), -.35)).normalized(); w = Vector((-t.y, t.x, 0))*.045; L.append([p-w, p+t*.30, p+w])
    blades(L, 'pi', [(.035, .085, .035), (.05, .11, .045), (.025, .06, .028)], rnd)
    def branch(p, d, l, r, k):
        e = p+d*l; loft([(p, r, r), (p.lerp(e, .5)+Vector((rnd.uniform(-.06, .06)*l, 0, 0)), r*.8, r*.8), (e, r*.55, r*.55)], mat((.20, .165, .13)), 7)
        if k: [branch(e if q else p.lerp(e, .7), (d+Vector((rnd.uniform(-.8, .8), rnd.uniform(-.5, .5), rnd.uniform(-.1, .5)))).normalized(), l*rnd.uniform(.55, .8), r*.55, k-1) for q in (0, 1, 1)]
    branch(Vector((13, 0, 0)), Vector((.05, 0, 1)), 3.1, .26, 5); cam(s, 0, 5.5, 34, 11, 2176, 704, path)
def field(kind, W, H, px, py, path):
    """a tiling row of crops, W metres long"""
    s = reset(); MATS.clear(); rnd = random.Random(len(kind)); L = []; G = []; E = []; cols = dict(corn=[(.10, .19, .03), (.16, .26, .05), (.22, .30, .08), (.30, .30, .11)], sunflower=[(.08, .16, .03), (.12, .21, .045), (.17, .25, .07)], wheat=[(.52, .36, .11), (.62, .44, .15), (.42, .28, .09), (.70, .52, .22)], weeds=[(.13, .19, .04), (.20, .25, .07), (.36, .32, .12), (.10, .15, .04)])[kind]
    def put(A, P):
        for dx in (0, -W, W): A.append([Vector((p[0]+dx, p[1], p[2])) for p in P]) if abs(P[0][0]+dx) < W/2+1 else None
    def leaf(p, a, l, w, up, droop, A=L):          # arching blade in 3 pieces
        d = Vector((math.cos(a), math.sin(a), 0)); q = Vector((-d.y, d.x, .5)).normalized()*w; c = [p, p+d*l*.35+Vector((0, 0, up)), p+d*l*.75+Vector((0, 0, up*.8)), p+d*l+Vector((0, 0, up*.8-droop))]; ww = (.6, 1, .75, .05)
        for i in range(3): put(A, [c[i]-q*ww[i], c[i]+q*ww[i], c[i+1]+q*ww[i+1], c[i+1]-q*ww[i+1]])
    if kind in ('corn', 'sunflower'):
        n = int(W/(.17 if kind == 'corn' else .30))
        for row in range(3 if kind == 'corn' else 2):
            for i in range(n):
                x = -W/2+W*(i+rnd.uniform(.2, .8))/n; y = row*.35; h = H*(rnd.uniform(.74, .88) if kind == 'corn' else rnd.uniform(.62, .82)); w = .016; put(L, [(x-w, y, 0), (x+w, y, 0), (x+w*.6, y, h), (x-w*.6, y, h)])
                for k in range(10 if kind == 'corn' else 7): z = h*(.10+.80*k/9); leaf(Vector((x, y, z)), rnd.uniform(0, 6.28), rnd.uniform(.34, .62) if kind == 'corn' else rnd.uniform(.16, .27), .038 if kind == 'corn' else .085, rnd.uniform(.08, .24), rnd.uniform(.05, .32))
                if kind == 'corn': [leaf(Vector((x, y, h)), rnd.uniform(0, 6.28), .13, .012, .17, .05, G) for _ in range(6)]
                else:
                    r = rnd.uniform(.13, .19); c = Vector((x, y-.08, h)); T = rnd.uniform(-.5, .5); u = Vector((math.cos(T), math.sin(T), 0)); v = Vector((0, -.25, 1)).normalized(); put(E, [c+(u*math.cos(t)+v*math.sin(t))*r*.52+Vector((0, -.02, 0)) for t in np.linspace(0, 6.28, 10)[:-1]])
                    for t in np.linspace(0, 6.28, 17)[:-1]: put(G, [c+(u*math.cos(t+a)+v*math.sin(t+a))*r*q for a, q in ((-.17, .45), (.17, .45), (.10, .85), (0, 1.06), (-.10, .85))])
    else:
        n = int(W*(95 if kind == 'wheat' else 70))
        for i in range(n):
            x = rnd.uniform(-W/2, W/2); y = rnd.uniform(0, .8); h = H*(rnd.uniform(.66, .92) if kind == 'wheat' else rnd.uniform(.25, .85)*(.65+.35*math.sin(x*2*math.pi/W*5+1))); b = rnd.gauss(0, .10 if kind == 'wheat' else .14); w = .007 if kind == 'wheat' else .010; put(L, [(x-w, y, 0), (x+w, y, 0), (x+b*.5+w, y, h*.6), (x+b, y, h), (x+b*.5-w, y, h*.6)])
            if kind == 'wheat': put(G, [(x+b-.004, y, h-.02), (x+b+.016, y, h), (x+b*1.5+.012, y, h+.085), (x+b*1.5, y, h+.11), (x+b*1.5-.016, y, h+.07)])
            elif rnd.random() < .05: r = rnd.uniform(.02, .035); put(rnd.choice([G, E]), [(x+b+r*math.cos(t), y-.02, h+r*math.sin(t)) for t in np.linspace(0, 6.28, 8)[:-1]])
    blades(L, 'l', cols, rnd); blades(G, 'g', dict(corn=[(.52, .40, .18), (.42, .30, .12)], sunflower=[(.86, .50, .02), (.80, .40, .01)], wheat=[(.72, .52, .20), (.60, .42, .15)], weeds=[(.75, .72, .66), (.75, .55, .06)])[kind], rnd)
    if E: blades(E, 'e', dict(sunflower=[(.075, .035, .014)], weeds=[(.50, .07, .05), (.25, .14, .45)]).get(kind, [(.1, .1, .1)]), rnd)
    if kind != 'weeds': mesh('bk', [(-W, .95, 0), (W, .95, 0), (W, .95, H*(.52 if kind != 'wheat' else .66)), (-W, .95, H*(.52 if kind != 'wheat' else .66))], [(0, 1, 2, 3)], mat(tuple(v*.42 for v in cols[0])), False)
    cam(s, 0, H/2, W, H, px, py, path)

def rusty(c, rnd):
    m = bpy.data.materials.new('r'); m.use_nodes = True; nt = m.node_tree; b = nt.nodes['Principled BSDF']; b.inputs['Roughness'].default_value = .62; N = nt.nodes.new; g = N('ShaderNodeNewGeometry'); t = N('ShaderNodeTexNoise'); t.inputs['Scale'].default_value = rnd.uniform(2.2, 4.5); t.inputs['Detail'].default_value = 9; r = N('ShaderNodeValToRGB'); k = rnd.uniform(.36, .52); r.color_ramp.elements[0].position = k; r.color_ramp.elements[1].position = k+.24; x = N('ShaderNodeMixRGB'); x.inputs[1].default_value = (*c, 1)
    n2 = N('ShaderNodeTexNoise'); n2.inputs['Scale'].default_value = 14; r2 = N('ShaderNodeValToRGB'); r2.color_ramp.elements[0].color = (.10, .035, .016, 1); r2.color_ramp.elements[1].color = (.36, .15, .055, 1)
    for a, q in ((g.outputs['Position'], t.inputs['Vector']), (g.outputs['Position'], n2.inputs['Vector']), (t.outputs['Fac'], r.inputs[0]), (n2.outputs['Fac'], r2.inputs[0]), (r2.outputs[0], x.inputs[2]), (r.outputs[0], x.inputs[0]), (x.outputs[0], b.inputs['Base Color'])): nt.links.new(a, q)
    return m
def crushed(x, z, L, H, front, rnd):
    """a flattened car seen from the side or from an end"""
    from mathutils import noise as N
    sil = [(-.5, .10), (-.5, .46), (-.47, .56), (-.30, .62), (-.22, .66), (-.12, .97), (.18, 1.0), (.30, .66), (.44, .58), (.5, .44), (.5, .10)] if not front else [(-.5, .12), (-.5, .55), (-.47, .64), (-.38, .98), (.38, .98), (.47, .64), (.5, .55), (.5, .12)]
    fl = rnd.random() < .5; c = rnd.choice([(.24, .05, .035), (.07, .12, .17), (.27, .26, .24), (.09, .17, .155), (.32, .21, .07), (.09, .09, .10), (.30, .285, .255), (.13, .16, .09), (.30, .11, .05), (.16, .17, .18)]); W = 1.7; o = Vector((rnd.uniform(0, 99), 0, 0)); bm = bmesh.new()
    vs = [bm.verts.new(((-a if fl else a)*L, 0, b*H)) for a, b in sil]; f = bm.faces.new(vs); e = bmesh.ops.extrude_face_region(bm, geom=[f]); bmesh.ops.translate(bm, vec=(0, W, 0), verts=[v for v in e['geom'] if isinstance(v, bmesh.types.BMVert)]); bmesh.ops.recalc_face_normals(bm, faces=bm.faces); bmesh.ops.triangulate(bm, faces=bm.faces); bmesh.ops.subdivide_edges(bm, edges=bm.edges, cuts=8, use_grid_fill=True)
    for v in bm.verts: q = v.co*1.6+o; v.co += Vector((N.noise(q)*.16, N.noise(q*1.3+Vector((7, 0, 0)))*.30+N.noise(q*4.1)*.085+N.noise(q*9)*.03, (N.noise(q*1.1+Vector((0, 9, 0)))*.16+N.noise(q*3.7+Vector((0, 9, 0)))*.06)*min(1, v.co.z/H+.2))); v.co += Vector((x, 0, z))
    me = bpy.data.meshes.new('c'); bm.to_mesh(me); bm.free(); me.materials.append(rusty(c, rnd)); me.polygons.foreach_set('use_smooth', [True]*len(me.polygons)); me.use_auto_smooth = True; me.auto_smooth_angle = .6; bpy.context.scene.collection.objects.link(bpy.data.objects.new('c', me)); dk = mat((.012, .012, .014)); ch = mat((.42, .42, .43), .35); m = -1 if fl else 1
    def slab(a0, a1, b0, b1, mt, y=-.16): mesh('w', [(x+m*a0*L, y, z+b0*H), (x+m*a1*L, y-.02, z+b0*H), (x+m*a1*L*.94, y+.02, z+b1*H), (x+m*a0*L*.94, y, z+b1*H)], [(0, 1, 2, 3)], mt, False)
    if front:
        slab(-.36, .36, .66, .92, dk); slab(-.46, .46, .20, .30, ch); slab(-.26, .26, .34, .50, dk)
        for q in (-.38, .38): ball((x+q*L, -.12, z+.43*H), (.10, .06, .10*H), mat((.5, .48, .42), .3) if rnd.random() < .6 else dk)
    else:
        slab(-.10, .03, .68, .90, dk); slab(.06, .22, .68, .90, dk); slab(-.5, -.46, .2, .3, ch); slab(.03, .04, .2, .9, dk, -.17)
        for q in (-.31, .31): w = Vector((x+m*q*L, 0, z+.17*H)); g = rnd.random(); loft([(w+Vector((0, -.13, 0)), .27, .17*H+.06), (w+Vector((0, .2, 0)), .27, .17*H+.06)], mat((.012, .011, .011)), 16); g < .45 and loft([(w+Vector((0, -.17, 0)), .14, .08*H+.04), (w, .14, .08*H+.04)], mat((.16, .13, .11)) if g < .3 else ch, 12)
def wrecks(path):
    """a wall of flattened cars, 12 m x 4.5 m, tiling sideways"""
    s = reset(); MATS.clear(); rnd = random.Random(4); z = -.1
    while z < 4.6:
        H = rnd.uniform(.62, .86); x = -6+rnd.uniform(0, 1.5); x0 = x
        while x < x0+12-.9:
            fr = rnd.random() < .3; L = min(rnd.uniform(1.7, 1.9) if fr else rnd.uniform(3.7, 4.6), x0+12-x)
            st = rnd.getstate()
            for dx in (0, -12, 12): rnd.setstate(st); -8.6 < x+L/2+dx < 8.6 and crushed(x+L/2+dx, z, L, H, fr, rnd)
            rnd.setstate(st); [rnd.random() for _ in range(23)]; x += L*.96
        z += H*.74
    mesh('bk', [(-9, 1.9, -1), (9, 1.9, -1), (9, 1.9, 6), (-9, 1.9, 6)], [(0, 1, 2, 3)], mat((.02, .014, .01)), False); cam(s, 0, 2.25, 12, 4.5, 1024, 384, path)

def pack():
    from PIL import Image, ImageDraw
    A = np.zeros((2048, 1024, 4), np.uint8); R = {}
    def put(n, im, x, y): A[y:y+im.height, x:x+im.width] = np.array(im); R[n] = (x, y, x+im.width, y+im.height)
    for i in (0, 1): put('crowd%d' % i, Image.open(TMP+'crowd%d.png' % i).convert('RGBA').resize((1024, 256), Image.LANCZOS), 0, i*256)
    P = Image.open(TMP+'plants.png').convert('RGBA')
    def crop(n, x0, x1, z0, z1, w, h, x, y):
        b = (int((x0+4)*256), int((4-z1)*256), int((x1+4)*256), int((4-z0)*256)); put(n, P.crop(b).resize((w, h), Image.LANCZOS), x, y)
    crop('saguaro0', -4, -2.65, 0, 3.6, 96, 256, 0, 512); crop('saguaro1', -2.5, -1.25, 0, 3.6, 88, 256, 96, 512)
    crop('sage', -1.4, .3, 0, 1.0, 218, 128, 184, 512); crop('creosote', .35, 1.95, 0, 1.25, 164, 128, 402, 512); crop('drybush', 2.0, 3.3, 0, .85, 196, 128, 566, 512); crop('grass', 3.2, 4, 0, .9, 114, 128, 762, 512)
    crop('yucca', -1.2, .2, 1.75, 3.05, 138, 128, 184, 640); crop('rock0', .35, 2.05, 1.7, 2.8, 198, 128, 322, 640); crop('rock1', 2.2, 3.6, 1.85, 2.7, 211, 128, 520, 640)
    # truss face 8 m x 0.5 m (64 px), chain-link fence 8 m x 2 m at half scale (128 px), pennants, railing
    def canvas(h): im = Image.new('RGBA', (4096, h*4), (0, 0, 0, 0)); return im, ImageDraw.Draw(im)
    im, d = canvas(64); c = (196, 200, 204, 255); dk = (120, 124, 130, 255)
    for x in range(0, 4096, 256):
        d.line((x, 18, x+128, 238), fill=dk, width=20); d.line((x+128, 238, x+256, 18), fill=dk, width=20); d.line((x+4, 18, x+132, 238), fill=c, width=9); d.line((x+124, 238, x+252, 18), fill=c, width=9)
    for y in (18, 238): d.rectangle((0, y-17, 4096, y+17), fill=dk); d.rectangle((0, y-13, 4096, y+3), fill=(226, 229, 232, 255))
    put('truss', im.resize((1024, 64), Image.LANCZOS), 0, 768)
    im, d = canvas(128); g = (150, 154, 156, 235)
    for x in range(-512, 4096+512, 44): d.line((x, 0, x+512, 512), fill=g, width=5); d.line((x+512, 0, x, 512), fill=g, width=5)
    for x in range(0, 4096, 1024): d.rectangle((x+2, 0, x+26, 512), fill=(120, 124, 128, 255)); d.rectangle((x+6, 0, x+12, 512), fill=(205, 208, 210, 255))
    d.rectangle((0, 0, 4096, 18), fill=(170, 174, 178, 255)); d.rectangle((0, 494, 4096, 512), fill=(120, 120, 120, 255))
    put('fence', im.resize((1024, 128), Image.LANCZOS), 0, 832)
    im, d = canvas(32); cols = [(200, 40, 30, 255), (242, 239, 228, 255), (14, 61, 77, 255), (242, 178, 27, 255)]
    d.line((0, 5, 4096, 5), fill=(235, 235, 235, 255), width=9)
    for i, x in enumerate(range(0, 4096, 128)): d.polygon([(x+12, 8), (x+108, 8), (x+60, 126)], fill=cols[i % 4])
    put('pennant', im.resize((1024, 32), Image.LANCZOS), 0, 960)
    im, d = canvas(32); g = (205, 208, 212, 255)
    for y in (4, 62, 120): d.rectangle((0, y-5, 4096, y+5), fill=g)
    for x in range(0, 4096, 512): d.rectangle((x, 0, x+14, 128), fill=g)
    put('railing', im.resize((1024, 32), Image.LANCZOS), 0, 992)
    put('crowd2', Image.open(TMP+'crowd2.png').convert('RGBA').resize((1024, 256), Image.LANCZOS), 0, 1024); T = Image.open(TMP+'trees.png').convert('RGBA'); x = 0
    for n, c, w in (('oak', -12, 10.4), ('poplar', -5, 3.4), ('lime', 1, 6.6), ('pine', 6.6, 5.4), ('deadtree', 13, 7.)):
        m = T.crop((int((c-w/2+17)*64), 0, int((c+w/2+17)*64), 704)); k = int(w*320/11); put(n, m.resize((k, 320), Image.LANCZOS), x, 1280); x += k+8
    for n, y, h in (('corn', 1600, 128), ('wheat', 1728, 64), ('sunflower', 1792, 128), ('weeds', 1920, 64)): put(n, Image.open(TMP+n+'.png').convert('RGBA').resize((1024, h), Image.LANCZOS), 0, y)
    im, d = canvas(64); q = [(255, 214, 130, 255), (255, 96, 84, 255), (110, 226, 255, 255), (255, 230, 170, 255), (150, 255, 150, 255)]
    for i in range(32):
        x = i*128; f = lambda t: 40+110*4*(t % 1)*(1-t % 1); y = f(x/1024); d.line([(a, f(a/1024)) for a in range(x, x+129, 16)], fill=(30, 30, 34, 255), width=10); d.rectangle((x+54, f((x+64)/1024), x+74, f((x+64)/1024)+26), fill=(34, 34, 38, 255)); d.ellipse((x+40, f((x+64)/1024)+20, x+88, f((x+64)/1024)+72), fill=q[i % 5])
    put('bulbs', im.resize((1024, 64), Image.LANCZOS), 0, 1984)
    r = random.Random(6); im = Image.new('RGBA', (1024, 512), (14, 13, 13, 255)); d = ImageDraw.Draw(im)         # heap of tyres, closed surface
    for i in range(330):
        x, y = r.uniform(-40, 1064), r.uniform(-40, 552); a = r.uniform(46, 60); e = r.uniform(.38, 1.); k = r.uniform(.7, 1.25); T = Image.new('RGBA', (150, 150), (0, 0, 0, 0)); q = ImageDraw.Draw(T); E = lambda s, c, dy=0: q.ellipse((75-a*s, 75-a*s*e+dy, 75+a*s, 75+a*s*e+dy), fill=tuple(int(v*k) for v in c)+(255,))
        E(1.0, (22, 21, 21), 9*(1.4-e)); E(1.0, (66, 63, 61)); E(.93, (48, 46, 45)); E(.80, (84, 80, 76)); E(.76, (44, 42, 41)); E(.56, (92, 88, 84)); E(.52, (9, 9, 9)); T = T.rotate(r.uniform(0, 180), resample=Image.BICUBIC); im.alpha_composite(T, (int(min(max(x-75, 0), 873)), int(min(max(y-75, 0), 361))))
    put('tyrepile', im.crop((34, 30, 990, 482)).resize((256, 128), Image.LANCZOS), 740, 640)
    # bleed colour into transparent pixels so that mip levels keep no dark rim
    f = A.astype(float); rgb = f[..., :3]*f[..., 3:]/255; a = f[..., 3]/255
    cs, ws = rgb.copy(), a.copy()
    for k in (1, 2, 4, 8, 16):
        for ax in (0, 1):
            cs = cs+np.roll(cs, k, ax)*.5+np.roll(cs, -k, ax)*.5; ws = ws+np.roll(ws, k, ax)*.5+np.roll(ws, -k, ax)*.5
    fill = cs/np.maximum(ws, 1e-6)[..., None]; out = A.copy(); m = a < .02; out[..., :3][m] = np.clip(fill, 0, 255)[m].astype(np.uint8)
    Image.fromarray(out).save(os.path.join(OUT, 'cutout.png'), optimize=True); json.dump(R, open(os.path.join(OUT, 'cutout.json'), 'w')); print('cutout done')
if __name__ == '__main__':
    a = sys.argv[sys.argv.index('--')+1:] if '--' in sys.argv else ['crowd', 'plants', 'crops', 'wrecks', 'pack']
    if 'crowd' in a: crowd(3, TMP+'crowd0.png'); crowd(8, TMP+'crowd1.png'); crowd(15, TMP+'crowd2.png', True)
    if 'plants' in a: plants(TMP+'plants.png')
    if 'crops' in a:
        trees(TMP+'trees.png')
        for k, W, H, h in (('corn', 19.2, 2.4, 256), ('wheat', 15.2, .95, 128), ('sunflower', 16., 2., 256), ('weeds', 8., .5, 128)): field(k, W, H, 2048, h, TMP+k+'.png')
    if 'wrecks' in a: wrecks(TMP+'wrecks.png')
    if 'pack' in a: pack()
