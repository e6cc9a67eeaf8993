"""Models people, plants and crushed cars, renders them flat-lit with Cycles and packs the cut-out sheet.
   blender -b -P impostors.py        -> textures/cutout.png + cutout.json; wrecks.png for the sign sheet (run paint.py signs after it)"""
import bpy, bmesh, math, os, random, json, sys, tempfile
import numpy as np
from mathutils import Vector, Matrix

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
sys.path.insert(0, HERE)
os.makedirs(TMP, exist_ok=True)


def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    s = bpy.context.scene
    s.render.engine = "CYCLES"
    s.cycles.samples = 48
    s.cycles.use_denoising = False
    s.render.film_transparent = True
    s.view_settings.view_transform = "Standard"
    w = bpy.data.worlds.new("w")
    s.world = w
    w.use_nodes = True
    w.node_tree.nodes["Background"].inputs[0].default_value = (0.86, 0.93, 1, 1)
    w.node_tree.nodes["Background"].inputs[1].default_value = 0.75
    l = bpy.data.objects.new("sun", bpy.data.lights.new("sun", "SUN"))
    l.data.energy = 2.6
    l.data.angle = 0.05
    l.data.color = (1, 0.93, 0.82)
    l.rotation_euler = Vector((0.45, 0.75, -0.75)).to_track_quat("-Z", "Y").to_euler()
    s.collection.objects.link(l)
    return s


MATS = {}


def mat(c, rough=0.8):
    k = tuple(round(x, 3) for x in c)
    m = MATS.get(k)
    try:
        if m and m.name:
            return m
    except ReferenceError:
        pass
    m = bpy.data.materials.new("m")
    m.use_nodes = True
    b = m.node_tree.nodes["Principled BSDF"]
    b.inputs["Base Color"].default_value = (*c, 1)
    b.inputs["Roughness"].default_value = rough
    b.inputs["Specular"].default_value = 0.15
    MATS[k] = m
    return m


def mesh(name, v, f, m, smooth=True):
    me = bpy.data.meshes.new(name)
    me.from_pydata([tuple(p) for p in v], [], f)
    me.materials.append(m)
    if smooth:
        me.polygons.foreach_set("use_smooth", [True] * len(f))
    o = bpy.data.objects.new(name, me)
    bpy.context.scene.collection.objects.link(o)
    return o


def loft(path, m, n=14, rib=None, name="l"):
    """path: (point, rx, ry) rings, closed at both ends"""
    V = []
    Fc = []
    P = [Vector(p[0]) for p in path]
    for i, (p, rx, ry) in enumerate(path):
        t = (P[min(i + 1, len(P) - 1)] - P[max(i - 1, 0)]).normalized()
        a = Vector((1, 0, 0))
        a = a - t * a.dot(t)
        a = a.normalized() if a.length > 0.2 else (Vector((0, 0, 1)) - t * t.z).normalized()
        b = t.cross(a)
        for k in range(n):
            th = 2 * math.pi * k / n
            r = 1 if rib is None else 1 + rib[1] * math.cos(rib[0] * th)
            V.append(P[i] + a * (rx * r * math.cos(th)) + b * (ry * r * math.sin(th)))
    for i in range(len(P) - 1):
        for k in range(n):
            Fc.append((i * n + k, i * n + (k + 1) % n, (i + 1) * n + (k + 1) % n, (i + 1) * n + k))
    Fc.append(tuple(range(n))[::-1])
    Fc.append(tuple(range((len(P) - 1) * n, len(P) * n)))
    return mesh(name, V, Fc, m)


def ball(c, r, m, name="b"):
    return loft(
        [
            (Vector(c) + Vector((0, 0, r[2] * math.sin(a))), max(0.002, r[0] * math.cos(a)), max(0.002, r[1] * math.cos(a)))
            for a in np.linspace(-1.5, 1.5, 9)
        ],
        m,
        14,
    )


CLOTH = [
    (0.36, 0.035, 0.03),
    (0.025, 0.07, 0.16),
    (0.52, 0.51, 0.48),
    (0.50, 0.49, 0.46),
    (0.02, 0.02, 0.024),
    (0.022, 0.022, 0.026),
    (0.42, 0.20, 0.04),
    (0.03, 0.13, 0.11),
    (0.16, 0.165, 0.17),
    (0.10, 0.10, 0.11),
    (0.30, 0.24, 0.17),
    (0.20, 0.26, 0.34),
    (0.06, 0.10, 0.05),
    (0.17, 0.05, 0.10),
    (0.45, 0.36, 0.14),
]
PARTY = CLOTH[:4] + [
    (0.62, 0.06, 0.20),
    (0.05, 0.36, 0.42),
    (0.72, 0.46, 0.05),
    (0.55, 0.16, 0.03),
    (0.30, 0.08, 0.42),
    (0.62, 0.60, 0.55),
    (0.10, 0.42, 0.16),
]


def cloth(o, amt=0.020):  # folds
    m = o.modifiers.new("s", "SUBSURF")
    m.levels = m.render_levels = 2
    t = bpy.data.textures.new("f", "CLOUDS")
    t.noise_scale = 0.085
    t.noise_depth = 1
    d = o.modifiers.new("d", "DISPLACE")
    d.texture = t
    d.texture_coords = "GLOBAL"
    d.strength = amt
    d.mid_level = 0.55
    return o


def pattern(c, rnd):
    """plain, striped or checked cloth"""
    k = rnd.random()
    if k < 0.74:
        return mat(c)
    m = bpy.data.materials.new("p")
    m.use_nodes = True
    nt = m.node_tree
    b = nt.nodes["Principled BSDF"]
    b.inputs["Roughness"].default_value = 0.85
    b.inputs["Specular"].default_value = 0.1
    g = nt.nodes.new("ShaderNodeNewGeometry")
    x = nt.nodes.new("ShaderNodeMixRGB")
    c2 = rnd.choice([(0.55, 0.54, 0.50), (0.02, 0.02, 0.025), tuple(v * 0.35 for v in c)])
    x.inputs[1].default_value = (*c, 1)
    x.inputs[2].default_value = (*c2, 1)
    if k < 0.90:
        t = nt.nodes.new("ShaderNodeTexWave")
        t.bands_direction = "Z"
        t.inputs["Scale"].default_value = rnd.choice([5.5, 8.5])
        o = t.outputs["Fac"]
        r = nt.nodes.new("ShaderNodeMath")
        r.operation = "GREATER_THAN"
        r.inputs[1].default_value = 0.62
        nt.links.new(o, r.inputs[0])
        o = r.outputs[0]
    else:
        t = nt.nodes.new("ShaderNodeTexChecker")
        t.inputs["Scale"].default_value = 15
        o = t.outputs["Fac"]
    nt.links.new(g.outputs["Position"], t.inputs["Vector"])
    nt.links.new(o, x.inputs[0])
    nt.links.new(x.outputs[0], b.inputs["Base Color"])
    return m


def person(x, rnd, pose, party=False, child=None):
    """one visitor: build, clothes, face, hair, hat and what the hands hold"""
    skin = mat(
        rnd.choice(
            [(0.42, 0.22, 0.14), (0.34, 0.17, 0.10), (0.17, 0.08, 0.048), (0.48, 0.27, 0.18), (0.09, 0.042, 0.027), (0.28, 0.14, 0.085)]
        )
    )
    top = rnd.choice(PARTY if party else CLOTH)
    shirt = pattern(top, rnd)
    fem = rnd.random() < 0.45
    trou = mat(
        rnd.choice(
            [(0.022, 0.035, 0.075), (0.015, 0.015, 0.018), (0.17, 0.135, 0.09), (0.05, 0.07, 0.115), (0.07, 0.07, 0.07), (0.08, 0.11, 0.17)]
        )
    )
    hair = mat(
        rnd.choice(
            [(0.03, 0.02, 0.015), (0.10, 0.05, 0.025), (0.35, 0.22, 0.09), (0.02, 0.02, 0.02), (0.25, 0.25, 0.25), (0.18, 0.07, 0.03)]
        )
    )
    dark = mat((0.02, 0.015, 0.015))
    s = child[0] if child else rnd.uniform(0.86, 1.0 if fem else 1.06)
    z0 = child[1] if child else 0
    fat = rnd.uniform(0.88, 1.05 if fem else 1.28)
    dy = rnd.uniform(-0.12, 0.12)
    lean = rnd.uniform(-0.05, 0.05)
    hip = rnd.uniform(-0.035, 0.035)
    shorts = rnd.random() < (0.5 if party else 0.28)

    def P(a, b, c):
        return (x + (a + lean * c + hip * math.exp(-(((c - 0.95) / 0.25) ** 2))) * s, b + dy, z0 + c * s)

    for sd in (-1, 1):
        st = rnd.uniform(0.09, 0.19) * sd
        kn = -0.03 - rnd.random() * 0.05
        cloth(
            loft(
                [
                    (P(0.06 * sd, 0, 1.0), 0.085 * fat, 0.10 * fat),
                    (P(0.080 * sd, 0, 0.90), 0.092 * fat, 0.102 * fat),
                    (P(0.10 * sd, -0.01, 0.70), 0.076 * fat, 0.08 * fat),
                    (P((0.095 * sd + st) / 2, kn, 0.50), 0.064 if shorts else 0.058, 0.066),
                ]
                + ([] if shorts else [(P(st, 0.0, 0.28), 0.053, 0.056), (P(st, 0.01, 0.07), 0.050, 0.055)]),
                trou,
            ),
            0.014,
        )
        if shorts:
            loft(
                [
                    (P((0.095 * sd + st) / 2, kn, 0.52), 0.050, 0.052),
                    (P(st, 0.015, 0.32), 0.052, 0.056),
                    (P(st, 0.01, 0.14), 0.035, 0.038),
                    (P(st, 0.01, 0.07), 0.035, 0.040),
                ],
                skin,
            )
        ball(
            P(st, -0.05, 0.04),
            (0.047 * s, 0.125 * s, 0.042 * s),
            mat(rnd.choice([(0.08, 0.07, 0.07), (0.55, 0.54, 0.5), (0.03, 0.03, 0.035)])),
        )
    w = (0.128, 0.112, 0.150) if fem else (0.150, 0.138, 0.180)
    cloth(
        loft(
            [
                (P(0, 0, 0.93), 0.150 * fat, 0.112 * fat),
                (P(0, 0, 1.0), 0.150 * fat, 0.114 * fat),
                (P(0, -0.005, 1.12), w[1] * fat, 0.104 * fat),
                (P(0, -0.015 if fem else 0, 1.28), (w[0] + 0.02) * fat, 0.122 if fem else 0.118),
                (P(0, 0, 1.40), w[2], 0.10),
                (P(0, 0, 1.47), 0.12, 0.075),
                (P(0, 0, 1.50), 0.06, 0.055),
            ],
            shirt,
            18,
        )
    )
    if not party and rnd.random() < 0.35:  # open jacket: the shirt shows in front
        loft(
            [
                (P(0, -0.078, 0.98), 0.060, 0.045),
                (P(0, -0.083, 1.2), 0.070, 0.045),
                (P(0, -0.068, 1.40), 0.070, 0.04),
                (P(0, -0.05, 1.47), 0.05, 0.03),
            ],
            mat(rnd.choice([(0.5, 0.5, 0.48), (0.03, 0.03, 0.03), (0.4, 0.06, 0.05)])),
            10,
        )
    elif rnd.random() < 0.35:
        ball(
            P(0, -0.108, 1.27),
            (0.058, 0.022, 0.05),
            mat(rnd.choice([(0.6, 0.58, 0.5), (0.6, 0.12, 0.05), (0.05, 0.3, 0.34), (0.62, 0.4, 0.05)])),
        )  # print
    loft([(P(0, 0, 1.46), 0.052, 0.052), (P(0, -0.01, 1.56), 0.048, 0.05)], skin, 12)
    ball(P(0, -0.015, 1.655), (0.074 * s, 0.092 * s, 0.116 * s), skin)
    ball(P(0, -0.108, 1.645), (0.013 * s, 0.018 * s, 0.020 * s), skin)
    loft(
        [(P(-0.028, -0.097, 1.602), 0.003, 0.004), (P(0, -0.103, 1.598), 0.004, 0.007), (P(0.028, -0.097, 1.602), 0.003, 0.004)],
        mat((0.20, 0.05, 0.04)),
        6,
    )
    if rnd.random() < 0.45:
        loft(
            [(P(-0.068, -0.094, 1.672), 0.004, 0.016), (P(0, -0.112, 1.672), 0.02, 0.018), (P(0.068, -0.094, 1.672), 0.004, 0.016)],
            mat((0.01, 0.01, 0.012)),
            8,
        )
    else:
        for sd in (-1, 1):
            ball(P(0.030 * sd, -0.098, 1.668), (0.013, 0.008, 0.008), dark)
            ball(P(0.030 * sd, -0.098, 1.690), (0.018, 0.008, 0.004), hair)
    cloth(loft([(P(0, 0, 0.985), 0.152 * fat, 0.114 * fat), (P(0, 0, 1.02), 0.152 * fat, 0.114 * fat)], mat((0.03, 0.022, 0.016)), 18), 0)
    k = rnd.random()
    if k < 0.40:
        c = mat(rnd.choice([(0.62, 0.05, 0.04), (0.05, 0.05, 0.06), (0.75, 0.73, 0.68), (0.03, 0.16, 0.36), (0.70, 0.40, 0.05)]))
        ball(P(0, 0.0, 1.712), (0.082 * s, 0.100 * s, 0.072 * s), c)
        loft([(P(0, -0.10, 1.705), 0.070, 0.070), (P(0, -0.10, 1.713), 0.070, 0.070)], c, 14)
    elif k < 0.52:
        c = mat(rnd.choice([(0.55, 0.40, 0.22), (0.62, 0.56, 0.42)]))
        loft([(P(0, 0, 1.70), 0.19, 0.20), (P(0, 0, 1.715), 0.19, 0.20)], c, 18)
        ball(P(0, 0, 1.74), (0.092, 0.10, 0.085), c)
    else:
        ball(P(0, 0.022, 1.688), (0.084 * s, 0.096 * s, 0.104 * s), hair)
    if fem and rnd.random() < 0.8:
        loft(
            [
                (P(0, 0.05, 1.72), 0.08, 0.05),
                (P(0, 0.05, 1.58), 0.095, 0.05),
                (P(0, 0.055, 1.42), 0.085, 0.035),
                (P(0, 0.05, 1.34), 0.05, 0.02),
            ],
            hair,
        )
        for sd in (-1, 1):
            loft(
                [
                    (P(0.070 * sd, -0.01, 1.70), 0.022, 0.03),
                    (P(0.082 * sd, -0.02, 1.56), 0.022, 0.03),
                    (P(0.080 * sd, -0.035, 1.42), 0.012, 0.02),
                ],
                hair,
                8,
            )
    elif not fem and rnd.random() < 0.3:
        ball(P(0, -0.055, 1.588), (0.055 * s, 0.05 * s, 0.045 * s), hair)  # beard
    for sd in (-1, 1):
        sh = (w[2] * 1.02 * sd, 0, 1.40)
        pz = pose if isinstance(pose, str) else pose[0 if sd < 0 else 1]
        u = rnd.uniform(-0.05, 0.05)
        if pz == "down":
            el, ha = (0.235 * sd, 0.0, 1.13), (0.235 * sd, -0.07, 0.89)
        elif pz == "up":
            el, ha = (0.30 * sd, -0.03, 1.60 + u), (0.27 * sd + rnd.uniform(-0.08, 0.08), -0.05, 1.88 + u)
        elif pz == "clap":
            el, ha = (0.25 * sd, -0.08, 1.16 + u), (0.05 * sd, -0.28, 1.30 + u)
        elif pz == "phone":
            el, ha = (0.25 * sd, -0.12, 1.25 + u), (0.10 * sd, -0.20, 1.50 + u)
        elif pz == "hip":
            el, ha = (0.34 * sd, 0.04, 1.18), (0.17 * sd, -0.02, 1.02)
        elif pz == "cross":
            el, ha = (0.24 * sd, -0.06, 1.14), (-0.08 * sd, -0.17, 1.22)
        else:
            el, ha = (0.36 * sd, -0.04, 1.42), (0.48 * sd, -0.08, 1.66)
        mid = [(a + b) / 2 for a, b in zip(sh, el)]
        bare = rnd.random() < 0.75
        cloth(
            loft(
                [
                    (P(*sh), 0.050, 0.052),
                    (P(*mid), 0.050, 0.050),
                    (P(*[(a + 2 * b) / 3 for a, b in zip(mid, el)]) if bare else P(*el), 0.050, 0.050),
                ],
                shirt,
                10,
            ),
            0.012,
        )
        loft([(P(*mid), 0.040, 0.040), (P(*el), 0.037, 0.037), (P(*ha), 0.028, 0.028)], skin if bare else shirt, 10)
        ball(P(*ha), (0.034, 0.034, 0.048), skin)
        h = P(*ha)
        if pz == "phone" and rnd.random() < 0.6:
            loft([((h[0], h[1] - 0.03, h[2] - 0.02), 0.035, 0.008), ((h[0], h[1] - 0.03, h[2] + 0.13), 0.035, 0.008)], dark, 4)
        elif pz in ("up", "wave") and rnd.random() < (0.34 if party else 0.16):  # little flag
            c = mat(rnd.choice([(0.62, 0.05, 0.04), (0.75, 0.73, 0.68), (0.03, 0.22, 0.26), (0.80, 0.45, 0.03)]))
            loft([(h, 0.008, 0.008), ((h[0] + 0.03, h[1], min(h[2] + 0.22, 1.99)), 0.008, 0.008)], dark, 5)
            t = min(h[2] + 0.22, 1.99)
            mesh(
                "fl",
                [
                    (h[0] + 0.03, h[1], t),
                    (h[0] + 0.25 * sd, h[1], t - 0.02),
                    (h[0] + 0.24 * sd, h[1], t - 0.16),
                    (h[0] + 0.02, h[1], t - 0.15),
                ],
                [(0, 1, 2, 3)],
                c,
                False,
            )
        elif pz == "down" and rnd.random() < 0.3:
            loft(
                [((h[0], h[1] - 0.05, h[2] + 0.0), 0.034, 0.034), ((h[0], h[1] - 0.05, h[2] + 0.11), 0.040, 0.040)],
                mat(rnd.choice([(0.6, 0.58, 0.54), (0.6, 0.06, 0.05)])),
                9,
            )


def cam(s, cx, cz, w, h, px, py, path):
    c = bpy.data.objects.new("cam", bpy.data.cameras.new("cam"))
    s.collection.objects.link(c)
    c.data.type = "ORTHO"
    c.data.ortho_scale = max(w, h)
    c.location = (cx, -20, cz)
    c.rotation_euler = (math.pi / 2, 0, 0)
    s.camera = c
    c.data.clip_end = 100
    s.render.resolution_x = px
    s.render.resolution_y = py
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)


def crowd(seed, path, party=False):
    s = reset()
    MATS.clear()
    rnd = random.Random(seed)
    poses = [
        "down",
        "up",
        "clap",
        "phone",
        ("up", "down"),
        ("wave", "hip"),
        ("phone", "down"),
        "hip",
        ("down", "up"),
        "cross",
        "clap",
        ("hip", "down"),
        "down",
        "cross",
    ]
    if party:
        poses = ["up", "up", ("up", "wave"), ("wave", "up"), "wave", ("up", "phone"), "clap", ("down", "up"), ("up", "down")]
    for i in range(16):
        person(-3.75 + i * 0.5 + rnd.uniform(-0.06, 0.06), rnd, rnd.choice(poses), party)
    cam(s, 0, 1.0, 8, 2, 2048, 512, path)


def leaves(c, n, R, size, cols, rnd, flat=0.75, up=0.3):
    """a shrub: twigs with small leaf blades"""
    groups = {}
    for i in range(n):
        d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), abs(rnd.gauss(0, 0.9)))).normalized()
        r = R * (0.35 + 0.65 * rnd.random() ** 0.5) * (1 + 0.22 * math.sin(5 * d.x + 3 * d.z + c[0] * 9))
        p = Vector(c) + Vector((d.x * r, d.y * r, d.z * r * flat + 0.02))
        t = (d + Vector((rnd.uniform(-0.6, 0.6), rnd.uniform(-0.6, 0.6), up + rnd.uniform(-0.3, 0.6)))).normalized()
        q = t.cross(Vector((rnd.uniform(-1, 1), rnd.uniform(-1, 1), 0.2))).normalized()
        L = size * rnd.uniform(0.7, 1.5)
        wd = size * 0.22
        k = rnd.randrange(len(cols))
        V, Fc = groups.setdefault(k, ([], []))
        b = len(V)
        V += [p - q * wd, p + q * wd, p + t * L * 0.6 + q * wd * 0.8, p + t * L, p + t * L * 0.6 - q * wd * 0.8]
        Fc.append((b, b + 1, b + 2, b + 3, b + 4))
    for k, (V, Fc) in groups.items():
        mesh("lv", V, Fc, mat(cols[k]), False)
    for i in range(26):
        d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), abs(rnd.gauss(0, 0.8)) + 0.25)).normalized()
        e = Vector(c) + Vector((d.x, d.y, d.z * flat)) * R * 0.9
        loft(
            [(Vector(c), 0.014, 0.014), ((Vector(c) + e) / 2 + Vector((0, 0, 0.03)), 0.009, 0.009), (e, 0.004, 0.004)],
            mat((0.18, 0.12, 0.08)),
            5,
        )


def saguaro(x, h, arms, rnd):
    g = mat((0.13, 0.20, 0.08))
    r = 0.23
    loft(
        [
            ((x, 0, z * h), r * w, r * w)
            for z, w in ((0, 0.80), (0.1, 0.92), (0.4, 1.06), (0.75, 1.0), (0.90, 0.86), (0.96, 0.62), (0.99, 0.34), (1, 0.08))
        ],
        g,
        120,
        (15, 0.085),
    )
    for sd, z0, up in arms:
        e = 0.62 * abs(sd)
        s = 1 if sd > 0 else -1
        q = 0.62
        pts = [
            (x + s * 0.12, 0, z0),
            (x + s * e * 0.6, 0, z0 + 0.02),
            (x + s * e * 0.92, 0, z0 + 0.16),
            (x + s * e, 0, z0 + 0.42),
            (x + s * e, 0, z0 + up * 0.8),
            (x + s * e, 0, z0 + up * 0.95),
            (x + s * e, 0, z0 + up),
        ]
        loft([(p, r * q * w, r * q * w) for p, w in zip(pts, (0.8, 0.9, 1.0, 1.02, 1.0, 0.72, 0.1))], g, 84, (12, 0.09))


def grass(c, n, H, rnd, cols):
    for k in range(len(cols)):
        V = []
        Fc = []
        for i in range(n // len(cols)):
            a = rnd.uniform(0, 6.28)
            p = Vector(c) + Vector((rnd.gauss(0, 0.09), rnd.gauss(0, 0.09), 0))
            d = Vector((math.cos(a), math.sin(a), 0))
            l = H * rnd.uniform(0.5, 1.1)
            bend = rnd.uniform(0.15, 0.7) * l
            q = Vector((-d.y, d.x, 0)) * 0.007
            b = len(V)
            m = p + Vector((0, 0, l * 0.55)) + d * bend * 0.3
            t = p + Vector((0, 0, l)) + d * bend
            V += [p - q, p + q, m + q, t, m - q]
            Fc.append((b, b + 1, b + 2, b + 3, b + 4))
        mesh("g", V, Fc, mat(cols[k]), False)


def plants(path):
    # canvas: 8 m x 4 m on 2048x1024 -> 128 px/m after halving (saguaros are drawn at half size)
    s = reset()
    MATS.clear()
    rnd = random.Random(5)
    saguaro(-3.35, 3.5, [(-1, 1.35, 1.25), (0.9, 1.05, 1.55)], rnd)
    saguaro(-2.0, 3.2, [(0.9, 1.3, 1.0)], rnd)
    sage = [(0.26, 0.30, 0.20), (0.34, 0.36, 0.25), (0.20, 0.24, 0.15), (0.40, 0.38, 0.26)]
    creo = [(0.18, 0.24, 0.07), (0.27, 0.30, 0.10), (0.12, 0.17, 0.05)]
    dry = [(0.50, 0.38, 0.19), (0.60, 0.48, 0.27), (0.40, 0.29, 0.14)]
    leaves((-0.55, 0, 0.0), 5200, 0.72, 0.085, sage, rnd, 0.95)
    leaves((1.15, 0, 0.0), 4200, 0.68, 0.10, creo, rnd, 1.35, 0.8)
    leaves((2.75, 0, 0.0), 3800, 0.62, 0.075, dry, rnd, 0.85)
    grass((3.65, 0, 0), 420, 0.72, rnd, dry)
    for i in range(260):  # a yucca above the shrubs
        a = rnd.uniform(0, 6.28)
        el = rnd.uniform(-0.2, 1.45)
        d = Vector((math.cos(a) * math.cos(el), math.sin(a) * math.cos(el), math.sin(el)))
        p = Vector((-0.5, 0, 2.35))
        q = d.cross(Vector((0, 0, 1))).normalized() * 0.016
        mesh(
            "y",
            [p + d * 0.06 - q, p + d * 0.06 + q, p + d * 0.62],
            [(0, 1, 2)],
            mat(rnd.choice([(0.22, 0.27, 0.12), (0.32, 0.34, 0.17), (0.16, 0.2, 0.09)])),
            False,
        )
    loft([((-0.5, 0, 1.75), 0.085, 0.085), ((-0.5, 0, 2.35), 0.07, 0.07)], mat((0.26, 0.18, 0.11)), 9)
    for cx, cz, sc in ((1.2, 2.25, 0.62), (2.9, 2.25, 0.48)):  # two boulders
        bm = bmesh.new()
        bmesh.ops.create_icosphere(bm, subdivisions=5, radius=1)
        from mathutils import noise as N

        for v in bm.verts:
            p = v.co.copy()
            f = 1 + 0.32 * N.noise(p * 1.1 + Vector((cx, 0, 0))) + 0.12 * N.noise(p * 3.1)
            c = N.cell_vector(p * 1.3 + Vector((cx * 7, 1, 2)))
            v.co = Vector((p.x * 1.25, p.y, p.z * 0.72)) * f * sc * (1 + 0.06 * (c.x - 0.5)) + Vector((cx, 0, cz))
        me = bpy.data.meshes.new("r")
        bm.to_mesh(me)
        me.materials.append(mat((0.42, 0.25, 0.16)))
        o = bpy.data.objects.new("r", me)
        s.collection.objects.link(o)
    cam(s, 0, 2, 8, 4, 2048, 1024, path)


def blades(V, name, cols, rnd):
    """a heap of leaf polygons, one mesh a colour"""
    G = {}
    for P in V:
        k = rnd.randrange(len(cols))
        v, f = G.setdefault(k, ([], []))
        f.append(tuple(range(len(v), len(v) + len(P))))
        v.extend(P)
    for k, (v, f) in G.items():
        mesh(name, v, f, mat(cols[k]), False)


def crown(blobs, n, size, cols, rnd):
    """leaves on the shells of a few ellipsoids; a dark core keeps the sky out"""
    L = []
    tot = sum(b[1] * b[2] for b in blobs)
    for c, rx, rz in blobs:
        c = Vector(c)
        ball(c, (rx * 0.80, rx * 0.80, rz * 0.80), mat(tuple(v * 0.30 for v in cols[0])))
        for i in range(int(n * rx * rz / tot)):
            d = Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized()
            q = rnd.uniform(0.80, 1.10) * (1 + 0.12 * math.sin(d.x * 9 + c.x * 5) * math.sin(d.z * 8 + c.z * 3))
            p = c + Vector((d.x * rx * q, d.y * rx * q, d.z * rz * q))
            u = d.cross(Vector((rnd.uniform(-1, 1), rnd.uniform(-1, 1), rnd.uniform(-1, 1)))).normalized()
            t = (d * rnd.uniform(-0.2, 0.9) + u + Vector((0, 0, -0.2))).normalized()
            w = t.cross(d + Vector((0.01, 0, 0.3))).normalized()
            z = size * rnd.uniform(0.6, 1.4)
            L.append([p, p + t * z * 0.5 + w * z * 0.32, p + t * z, p + t * z * 0.5 - w * z * 0.32])
    blades(L, "cr", cols, rnd)


def trees(path):
    """canvas 34 m x 11 m: oak, poplar, lime, pine, dead tree"""
    s = reset()
    MATS.clear()
    rnd = random.Random(12)
    bark = mat((0.17, 0.12, 0.08))
    gr = [(0.10, 0.17, 0.035), (0.15, 0.23, 0.05), (0.075, 0.13, 0.03), (0.21, 0.27, 0.07)]
    loft([((-12, 0, 0), 0.42, 0.42), ((-12, 0, 1.2), 0.30, 0.30), ((-11.9, 0, 3.6), 0.26, 0.26)], bark, 10)
    for dx, z in ((-2.2, 5.5), (2.2, 5.8), (0.3, 7.0)):
        loft([((-11.95, 0, 3.0), 0.2, 0.2), ((-12 + dx * 0.5, 0, 4.3), 0.14, 0.14), ((-12 + dx, 0, z), 0.07, 0.07)], bark, 7)
    crown(
        [
            ((-12 + a, b, z), r, r * 0.74)
            for a, b, z, r in (
                (-3.0, 0, 5.3, 1.75),
                (-1.4, -0.5, 7.1, 1.9),
                (0.6, 0.2, 8.3, 1.8),
                (2.4, -0.3, 6.9, 1.9),
                (3.3, 0.2, 5.1, 1.55),
                (0, -1, 5.4, 2.1),
                (-2.1, 0.5, 6.3, 1.5),
                (1.5, -0.9, 4.9, 1.7),
            )
        ],
        26000,
        0.24,
        gr,
        rnd,
    )
    loft([((-5, 0, 0), 0.24, 0.24), ((-5, 0, 3), 0.16, 0.16), ((-5, 0, 9), 0.06, 0.06)], bark, 8)
    crown(
        [((-5 + 0.25 * math.sin(i * 2.1), 0, 1.9 + i * 1.03), 1.12 * math.sin((i + 1.3) / 10.2 * 3.1) ** 0.6, 1.05) for i in range(9)],
        11000,
        0.20,
        [(0.12, 0.20, 0.04), (0.17, 0.26, 0.06), (0.09, 0.15, 0.035)],
        rnd,
    )
    loft([((1, 0, 0), 0.27, 0.27), ((1, 0, 3.5), 0.2, 0.2)], bark, 9)
    crown(
        [
            ((1 + a, b, z), r, r * 0.95)
            for a, b, z, r in (
                (-1.2, 0, 4.1, 1.5),
                (1.2, 0, 4.2, 1.5),
                (0, -0.6, 5.4, 1.9),
                (-0.7, 0.2, 6.9, 1.5),
                (0.8, 0.1, 6.7, 1.4),
                (0, 0, 8.0, 1.05),
            )
        ],
        16000,
        0.21,
        [(0.17, 0.23, 0.04), (0.23, 0.29, 0.06), (0.12, 0.18, 0.035), (0.30, 0.32, 0.08)],
        rnd,
    )
    loft([((6.6, 0, 0), 0.22, 0.22), ((6.6, 0, 9.8), 0.04, 0.04)], bark, 8)
    L = []
    for i in range(21000):
        z = 1.3 + 8.9 * rnd.random() ** 1.25
        r = (10.3 - z) * 0.26 * (0.55 + 0.45 * abs(math.sin(z * 3.3))) * rnd.random() ** 0.4
        a = rnd.uniform(0, 6.28)
        p = Vector((6.6 + r * math.cos(a), r * math.sin(a), z - 0.22 * r))
        t = Vector((math.cos(a), math.sin(a), -0.35)).normalized()
        w = Vector((-t.y, t.x, 0)) * 0.045
        L.append([p - w, p + t * 0.30, p + w])
    blades(L, "pi", [(0.035, 0.085, 0.035), (0.05, 0.11, 0.045), (0.025, 0.06, 0.028)], rnd)

    def branch(p, d, l, r, k):
        e = p + d * l
        loft(
            [(p, r, r), (p.lerp(e, 0.5) + Vector((rnd.uniform(-0.06, 0.06) * l, 0, 0)), r * 0.8, r * 0.8), (e, r * 0.55, r * 0.55)],
            mat((0.20, 0.165, 0.13)),
            7,
        )
        if k:
            [
                branch(
                    e if q else p.lerp(e, 0.7),
                    (d + Vector((rnd.uniform(-0.8, 0.8), rnd.uniform(-0.5, 0.5), rnd.uniform(-0.1, 0.5)))).normalized(),
                    l * rnd.uniform(0.55, 0.8),
                    r * 0.55,
                    k - 1,
                )
                for q in (0, 1, 1)
            ]

    branch(Vector((13, 0, 0)), Vector((0.05, 0, 1)), 3.1, 0.26, 5)
    cam(s, 0, 5.5, 34, 11, 2176, 704, path)


def field(kind, W, H, px, py, path):
    """a tiling row of crops, W metres long"""
    s = reset()
    MATS.clear()
    rnd = random.Random(len(kind))
    L = []
    G = []
    E = []
    cols = dict(
        corn=[(0.10, 0.19, 0.03), (0.16, 0.26, 0.05), (0.22, 0.30, 0.08), (0.30, 0.30, 0.11)],
        sunflower=[(0.08, 0.16, 0.03), (0.12, 0.21, 0.045), (0.17, 0.25, 0.07)],
        wheat=[(0.52, 0.36, 0.11), (0.62, 0.44, 0.15), (0.42, 0.28, 0.09), (0.70, 0.52, 0.22)],
        weeds=[(0.13, 0.19, 0.04), (0.20, 0.25, 0.07), (0.36, 0.32, 0.12), (0.10, 0.15, 0.04)],
    )[kind]

    def put(A, P):
        for dx in (0, -W, W):
            A.append([Vector((p[0] + dx, p[1], p[2])) for p in P]) if abs(P[0][0] + dx) < W / 2 + 1 else None

    def leaf(p, a, l, w, up, droop, A=L):  # arching blade in 3 pieces
        d = Vector((math.cos(a), math.sin(a), 0))
        q = Vector((-d.y, d.x, 0.5)).normalized() * w
        c = [
            p,
            p + d * l * 0.35 + Vector((0, 0, up)),
            p + d * l * 0.75 + Vector((0, 0, up * 0.8)),
            p + d * l + Vector((0, 0, up * 0.8 - droop)),
        ]
        ww = (0.6, 1, 0.75, 0.05)
        for i in range(3):
            put(A, [c[i] - q * ww[i], c[i] + q * ww[i], c[i + 1] + q * ww[i + 1], c[i + 1] - q * ww[i + 1]])

    if kind in ("corn", "sunflower"):
        n = int(W / (0.17 if kind == "corn" else 0.30))
        for row in range(3 if kind == "corn" else 2):
            for i in range(n):
                x = -W / 2 + W * (i + rnd.uniform(0.2, 0.8)) / n
                y = row * 0.35
                h = H * (rnd.uniform(0.74, 0.88) if kind == "corn" else rnd.uniform(0.62, 0.82))
                w = 0.016
                put(L, [(x - w, y, 0), (x + w, y, 0), (x + w * 0.6, y, h), (x - w * 0.6, y, h)])
                for k in range(10 if kind == "corn" else 7):
                    z = h * (0.10 + 0.80 * k / 9)
                    leaf(
                        Vector((x, y, z)),
                        rnd.uniform(0, 6.28),
                        rnd.uniform(0.34, 0.62) if kind == "corn" else rnd.uniform(0.16, 0.27),
                        0.038 if kind == "corn" else 0.085,
                        rnd.uniform(0.08, 0.24),
                        rnd.uniform(0.05, 0.32),
                    )
                if kind == "corn":
                    [leaf(Vector((x, y, h)), rnd.uniform(0, 6.28), 0.13, 0.012, 0.17, 0.05, G) for _ in range(6)]
                else:
                    r = rnd.uniform(0.13, 0.19)
                    c = Vector((x, y - 0.08, h))
                    T = rnd.uniform(-0.5, 0.5)
                    u = Vector((math.cos(T), math.sin(T), 0))
                    v = Vector((0, -0.25, 1)).normalized()
                    put(
                        E,
                        [c + (u * math.cos(t) + v * math.sin(t)) * r * 0.52 + Vector((0, -0.02, 0)) for t in np.linspace(0, 6.28, 10)[:-1]],
                    )
                    for t in np.linspace(0, 6.28, 17)[:-1]:
                        put(
                            G,
                            [
                                c + (u * math.cos(t + a) + v * math.sin(t + a)) * r * q
                                for a, q in ((-0.17, 0.45), (0.17, 0.45), (0.10, 0.85), (0, 1.06), (-0.10, 0.85))
                            ],
                        )
    else:
        n = int(W * (95 if kind == "wheat" else 70))
        for i in range(n):
            x = rnd.uniform(-W / 2, W / 2)
            y = rnd.uniform(0, 0.8)
            h = H * (
                rnd.uniform(0.66, 0.92)
                if kind == "wheat"
                else rnd.uniform(0.25, 0.85) * (0.65 + 0.35 * math.sin(x * 2 * math.pi / W * 5 + 1))
            )
            b = rnd.gauss(0, 0.10 if kind == "wheat" else 0.14)
            w = 0.007 if kind == "wheat" else 0.010
            put(L, [(x - w, y, 0), (x + w, y, 0), (x + b * 0.5 + w, y, h * 0.6), (x + b, y, h), (x + b * 0.5 - w, y, h * 0.6)])
            if kind == "wheat":
                put(
                    G,
                    [
                        (x + b - 0.004, y, h - 0.02),
                        (x + b + 0.016, y, h),
                        (x + b * 1.5 + 0.012, y, h + 0.085),
                        (x + b * 1.5, y, h + 0.11),
                        (x + b * 1.5 - 0.016, y, h + 0.07),
                    ],
                )
            elif rnd.random() < 0.05:
                r = rnd.uniform(0.02, 0.035)
                put(rnd.choice([G, E]), [(x + b + r * math.cos(t), y - 0.02, h + r * math.sin(t)) for t in np.linspace(0, 6.28, 8)[:-1]])
    blades(L, "l", cols, rnd)
    blades(
        G,
        "g",
        dict(
            corn=[(0.52, 0.40, 0.18), (0.42, 0.30, 0.12)],
            sunflower=[(0.86, 0.50, 0.02), (0.80, 0.40, 0.01)],
            wheat=[(0.72, 0.52, 0.20), (0.60, 0.42, 0.15)],
            weeds=[(0.75, 0.72, 0.66), (0.75, 0.55, 0.06)],
        )[kind],
        rnd,
    )
    if E:
        blades(
            E,
            "e",
            dict(sunflower=[(0.075, 0.035, 0.014)], weeds=[(0.50, 0.07, 0.05), (0.25, 0.14, 0.45)]).get(kind, [(0.1, 0.1, 0.1)]),
            rnd,
        )
    if kind != "weeds":
        mesh(
            "bk",
            [
                (-W, 0.95, 0),
                (W, 0.95, 0),
                (W, 0.95, H * (0.52 if kind != "wheat" else 0.66)),
                (-W, 0.95, H * (0.52 if kind != "wheat" else 0.66)),
            ],
            [(0, 1, 2, 3)],
            mat(tuple(v * 0.42 for v in cols[0])),
            False,
        )
    cam(s, 0, H / 2, W, H, px, py, path)


def rusty(c, rnd):
    m = bpy.data.materials.new("r")
    m.use_nodes = True
    nt = m.node_tree
    b = nt.nodes["Principled BSDF"]
    b.inputs["Roughness"].default_value = 0.62
    N = nt.nodes.new
    g = N("ShaderNodeNewGeometry")
    t = N("ShaderNodeTexNoise")
    t.inputs["Scale"].default_value = rnd.uniform(2.2, 4.5)
    t.inputs["Detail"].default_value = 9
    r = N("ShaderNodeValToRGB")
    k = rnd.uniform(0.36, 0.52)
    r.color_ramp.elements[0].position = k
    r.color_ramp.elements[1].position = k + 0.24
    x = N("ShaderNodeMixRGB")
    x.inputs[1].default_value = (*c, 1)
    n2 = N("ShaderNodeTexNoise")
    n2.inputs["Scale"].default_value = 14
    r2 = N("ShaderNodeValToRGB")
    r2.color_ramp.elements[0].color = (0.10, 0.035, 0.016, 1)
    r2.color_ramp.elements[1].color = (0.36, 0.15, 0.055, 1)
    for a, q in (
        (g.outputs["Position"], t.inputs["Vector"]),
        (g.outputs["Position"], n2.inputs["Vector"]),
        (t.outputs["Fac"], r.inputs[0]),
        (n2.outputs["Fac"], r2.inputs[0]),
        (r2.outputs[0], x.inputs[2]),
        (r.outputs[0], x.inputs[0]),
        (x.outputs[0], b.inputs["Base Color"]),
    ):
        nt.links.new(a, q)
    return m


def crushed(x, z, L, H, front, rnd):
    """a flattened car seen from the side or from an end"""
    from mathutils import noise as N

    sil = (
        [
            (-0.5, 0.10),
            (-0.5, 0.46),
            (-0.47, 0.56),
            (-0.30, 0.62),
            (-0.22, 0.66),
            (-0.12, 0.97),
            (0.18, 1.0),
            (0.30, 0.66),
            (0.44, 0.58),
            (0.5, 0.44),
            (0.5, 0.10),
        ]
        if not front
        else [(-0.5, 0.12), (-0.5, 0.55), (-0.47, 0.64), (-0.38, 0.98), (0.38, 0.98), (0.47, 0.64), (0.5, 0.55), (0.5, 0.12)]
    )
    fl = rnd.random() < 0.5
    c = rnd.choice(
        [
            (0.24, 0.05, 0.035),
            (0.07, 0.12, 0.17),
            (0.27, 0.26, 0.24),
            (0.09, 0.17, 0.155),
            (0.32, 0.21, 0.07),
            (0.09, 0.09, 0.10),
            (0.30, 0.285, 0.255),
            (0.13, 0.16, 0.09),
            (0.30, 0.11, 0.05),
            (0.16, 0.17, 0.18),
        ]
    )
    W = 1.7
    o = Vector((rnd.uniform(0, 99), 0, 0))
    bm = bmesh.new()
    vs = [bm.verts.new(((-a if fl else a) * L, 0, b * H)) for a, b in sil]
    f = bm.faces.new(vs)
    e = bmesh.ops.extrude_face_region(bm, geom=[f])
    bmesh.ops.translate(bm, vec=(0, W, 0), verts=[v for v in e["geom"] if isinstance(v, bmesh.types.BMVert)])
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    bmesh.ops.triangulate(bm, faces=bm.faces)
    bmesh.ops.subdivide_edges(bm, edges=bm.edges, cuts=8, use_grid_fill=True)
    for v in bm.verts:
        q = v.co * 1.6 + o
        v.co += Vector(
            (
                N.noise(q) * 0.16,
                N.noise(q * 1.3 + Vector((7, 0, 0))) * 0.30 + N.noise(q * 4.1) * 0.085 + N.noise(q * 9) * 0.03,
                (N.noise(q * 1.1 + Vector((0, 9, 0))) * 0.16 + N.noise(q * 3.7 + Vector((0, 9, 0))) * 0.06) * min(1, v.co.z / H + 0.2),
            )
        )
        v.co += Vector((x, 0, z))
    me = bpy.data.meshes.new("c")
    bm.to_mesh(me)
    bm.free()
    me.materials.append(rusty(c, rnd))
    me.polygons.foreach_set("use_smooth", [True] * len(me.polygons))
    me.use_auto_smooth = True
    me.auto_smooth_angle = 0.6
    bpy.context.scene.collection.objects.link(bpy.data.objects.new("c", me))
    dk = mat((0.012, 0.012, 0.014))
    ch = mat((0.42, 0.42, 0.43), 0.35)
    m = -1 if fl else 1

    def slab(a0, a1, b0, b1, mt, y=-0.16):
        mesh(
            "w",
            [
                (x + m * a0 * L, y, z + b0 * H),
                (x + m * a1 * L, y - 0.02, z + b0 * H),
                (x + m * a1 * L * 0.94, y + 0.02, z + b1 * H),
                (x + m * a0 * L * 0.94, y, z + b1 * H),
            ],
            [(0, 1, 2, 3)],
            mt,
            False,
        )

    if front:
        slab(-0.36, 0.36, 0.66, 0.92, dk)
        slab(-0.46, 0.46, 0.20, 0.30, ch)
        slab(-0.26, 0.26, 0.34, 0.50, dk)
        for q in (-0.38, 0.38):
            ball((x + q * L, -0.12, z + 0.43 * H), (0.10, 0.06, 0.10 * H), mat((0.5, 0.48, 0.42), 0.3) if rnd.random() < 0.6 else dk)
    else:
        slab(-0.10, 0.03, 0.68, 0.90, dk)
        slab(0.06, 0.22, 0.68, 0.90, dk)
        slab(-0.5, -0.46, 0.2, 0.3, ch)
        slab(0.03, 0.04, 0.2, 0.9, dk, -0.17)
        for q in (-0.31, 0.31):
            w = Vector((x + m * q * L, 0, z + 0.17 * H))
            g = rnd.random()
            loft(
                [(w + Vector((0, -0.13, 0)), 0.27, 0.17 * H + 0.06), (w + Vector((0, 0.2, 0)), 0.27, 0.17 * H + 0.06)],
                mat((0.012, 0.011, 0.011)),
                16,
            )
            g < 0.45 and loft(
                [(w + Vector((0, -0.17, 0)), 0.14, 0.08 * H + 0.04), (w, 0.14, 0.08 * H + 0.04)],
                mat((0.16, 0.13, 0.11)) if g < 0.3 else ch,
                12,
            )


def wrecks(path):
    """a wall of flattened cars, 12 m x 4.5 m, tiling sideways"""
    s = reset()
    MATS.clear()
    rnd = random.Random(4)
    z = -0.1
    while z < 4.6:
        H = rnd.uniform(0.62, 0.86)
        x = -6 + rnd.uniform(0, 1.5)
        x0 = x
        while x < x0 + 12 - 0.9:
            fr = rnd.random() < 0.3
            L = min(rnd.uniform(1.7, 1.9) if fr else rnd.uniform(3.7, 4.6), x0 + 12 - x)
            st = rnd.getstate()
            for dx in (0, -12, 12):
                rnd.setstate(st)
                -8.6 < x + L / 2 + dx < 8.6 and crushed(x + L / 2 + dx, z, L, H, fr, rnd)
            rnd.setstate(st)
            [rnd.random() for _ in range(23)]
            x += L * 0.96
        z += H * 0.74
    mesh("bk", [(-9, 1.9, -1), (9, 1.9, -1), (9, 1.9, 6), (-9, 1.9, 6)], [(0, 1, 2, 3)], mat((0.02, 0.014, 0.01)), False)
    cam(s, 0, 2.25, 12, 4.5, 1024, 384, path)


def pack():
    from PIL import Image, ImageDraw

    A = np.zeros((2048, 1024, 4), np.uint8)
    R = {}

    def put(n, im, x, y):
        A[y : y + im.height, x : x + im.width] = np.array(im)
        R[n] = (x, y, x + im.width, y + im.height)

    for i in (0, 1):
        put("crowd%d" % i, Image.open(TMP + "crowd%d.png" % i).convert("RGBA").resize((1024, 256), Image.LANCZOS), 0, i * 256)
    P = Image.open(TMP + "plants.png").convert("RGBA")

    def crop(n, x0, x1, z0, z1, w, h, x, y):
        b = (int((x0 + 4) * 256), int((4 - z1) * 256), int((x1 + 4) * 256), int((4 - z0) * 256))
        put(n, P.crop(b).resize((w, h), Image.LANCZOS), x, y)

    crop("saguaro0", -4, -2.65, 0, 3.6, 96, 256, 0, 512)
    crop("saguaro1", -2.5, -1.25, 0, 3.6, 88, 256, 96, 512)
    crop("sage", -1.4, 0.3, 0, 1.0, 218, 128, 184, 512)
    crop("creosote", 0.35, 1.95, 0, 1.25, 164, 128, 402, 512)
    crop("drybush", 2.0, 3.3, 0, 0.85, 196, 128, 566, 512)
    crop("grass", 3.2, 4, 0, 0.9, 114, 128, 762, 512)
    crop("yucca", -1.2, 0.2, 1.75, 3.05, 138, 128, 184, 640)
    crop("rock0", 0.35, 2.05, 1.7, 2.8, 198, 128, 322, 640)
    crop("rock1", 2.2, 3.6, 1.85, 2.7, 211, 128, 520, 640)

    # truss face 8 m x 0.5 m (64 px), chain-link fence 8 m x 2 m at half scale (128 px), pennants, railing
    def canvas(h):
        im = Image.new("RGBA", (4096, h * 4), (0, 0, 0, 0))
        return im, ImageDraw.Draw(im)

    im, d = canvas(64)
    c = (196, 200, 204, 255)
    dk = (120, 124, 130, 255)
    for x in range(0, 4096, 256):
        d.line((x, 18, x + 128, 238), fill=dk, width=20)
        d.line((x + 128, 238, x + 256, 18), fill=dk, width=20)
        d.line((x + 4, 18, x + 132, 238), fill=c, width=9)
        d.line((x + 124, 238, x + 252, 18), fill=c, width=9)
    for y in (18, 238):
        d.rectangle((0, y - 17, 4096, y + 17), fill=dk)
        d.rectangle((0, y - 13, 4096, y + 3), fill=(226, 229, 232, 255))
    put("truss", im.resize((1024, 64), Image.LANCZOS), 0, 768)
    im, d = canvas(128)
    g = (150, 154, 156, 235)
    for x in range(-512, 4096 + 512, 44):
        d.line((x, 0, x + 512, 512), fill=g, width=5)
        d.line((x + 512, 0, x, 512), fill=g, width=5)
    for x in range(0, 4096, 1024):
        d.rectangle((x + 2, 0, x + 26, 512), fill=(120, 124, 128, 255))
        d.rectangle((x + 6, 0, x + 12, 512), fill=(205, 208, 210, 255))
    d.rectangle((0, 0, 4096, 18), fill=(170, 174, 178, 255))
    d.rectangle((0, 494, 4096, 512), fill=(120, 120, 120, 255))
    put("fence", im.resize((1024, 128), Image.LANCZOS), 0, 832)
    im, d = canvas(32)
    cols = [(200, 40, 30, 255), (242, 239, 228, 255), (14, 61, 77, 255), (242, 178, 27, 255)]
    d.line((0, 5, 4096, 5), fill=(235, 235, 235, 255), width=9)
    for i, x in enumerate(range(0, 4096, 128)):
        d.polygon([(x + 12, 8), (x + 108, 8), (x + 60, 126)], fill=cols[i % 4])
    put("pennant", im.resize((1024, 32), Image.LANCZOS), 0, 960)
    im, d = canvas(32)
    g = (205, 208, 212, 255)
    for y in (4, 62, 120):
        d.rectangle((0, y - 5, 4096, y + 5), fill=g)
    for x in range(0, 4096, 512):
        d.rectangle((x, 0, x + 14, 128), fill=g)
    put("railing", im.resize((1024, 32), Image.LANCZOS), 0, 992)
    put("crowd2", Image.open(TMP + "crowd2.png").convert("RGBA").resize((1024, 256), Image.LANCZOS), 0, 1024)
    T = Image.open(TMP + "trees.png").convert("RGBA")
    x = 0
    for n, c, w in (("oak", -12, 10.4), ("poplar", -5, 3.4), ("lime", 1, 6.6), ("pine", 6.6, 5.4), ("deadtree", 13, 7.0)):
        m = T.crop((int((c - w / 2 + 17) * 64), 0, int((c + w / 2 + 17) * 64), 704))
        k = int(w * 320 / 11)
        put(n, m.resize((k, 320), Image.LANCZOS), x, 1280)
        x += k + 8
    for n, y, h in (("corn", 1600, 128), ("wheat", 1728, 64), ("sunflower", 1792, 128), ("weeds", 1920, 64)):
        put(n, Image.open(TMP + n + ".png").convert("RGBA").resize((1024, h), Image.LANCZOS), 0, y)
    im, d = canvas(64)
    q = [(255, 214, 130, 255), (255, 96, 84, 255), (110, 226, 255, 255), (255, 230, 170, 255), (150, 255, 150, 255)]
    for i in range(32):
        x = i * 128
        f = lambda t: 40 + 110 * 4 * (t % 1) * (1 - t % 1)
        y = f(x / 1024)
        d.line([(a, f(a / 1024)) for a in range(x, x + 129, 16)], fill=(30, 30, 34, 255), width=10)
        d.rectangle((x + 54, f((x + 64) / 1024), x + 74, f((x + 64) / 1024) + 26), fill=(34, 34, 38, 255))
        d.ellipse((x + 40, f((x + 64) / 1024) + 20, x + 88, f((x + 64) / 1024) + 72), fill=q[i % 5])
    put("bulbs", im.resize((1024, 64), Image.LANCZOS), 0, 1984)
    # heap of tyres, closed surface
    r = random.Random(6)
    im = Image.new("RGBA", (1024, 512), (14, 13, 13, 255))
    d = ImageDraw.Draw(im)
    for i in range(330):
        x, y = r.uniform(-40, 1064), r.uniform(-40, 552)
        a = r.uniform(46, 60)
        e = r.uniform(0.38, 1.0)
        k = r.uniform(0.7, 1.25)
        T = Image.new("RGBA", (150, 150), (0, 0, 0, 0))
        q = ImageDraw.Draw(T)
        E = lambda s, c, dy=0: q.ellipse(
            (75 - a * s, 75 - a * s * e + dy, 75 + a * s, 75 + a * s * e + dy), fill=tuple(int(v * k) for v in c) + (255,)
        )
        E(1.0, (22, 21, 21), 9 * (1.4 - e))
        E(1.0, (66, 63, 61))
        E(0.93, (48, 46, 45))
        E(0.80, (84, 80, 76))
        E(0.76, (44, 42, 41))
        E(0.56, (92, 88, 84))
        E(0.52, (9, 9, 9))
        T = T.rotate(r.uniform(0, 180), resample=Image.BICUBIC)
        im.alpha_composite(T, (int(min(max(x - 75, 0), 873)), int(min(max(y - 75, 0), 361))))
    put("tyrepile", im.crop((34, 30, 990, 482)).resize((256, 128), Image.LANCZOS), 740, 640)
    # bleed colour into transparent pixels so that mip levels keep no dark rim
    f = A.astype(float)
    rgb = f[..., :3] * f[..., 3:] / 255
    a = f[..., 3] / 255
    cs, ws = rgb.copy(), a.copy()
    for k in (1, 2, 4, 8, 16):
        for ax in (0, 1):
            cs = cs + np.roll(cs, k, ax) * 0.5 + np.roll(cs, -k, ax) * 0.5
            ws = ws + np.roll(ws, k, ax) * 0.5 + np.roll(ws, -k, ax) * 0.5
    fill = cs / np.maximum(ws, 1e-6)[..., None]
    out = A.copy()
    m = a < 0.02
    out[..., :3][m] = np.clip(fill, 0, 255)[m].astype(np.uint8)
    Image.fromarray(out).save(os.path.join(OUT, "cutout.png"), optimize=True)
    json.dump(R, open(os.path.join(OUT, "cutout.json"), "w"))
    print("cutout done")


if __name__ == "__main__":
    a = sys.argv[sys.argv.index("--") + 1 :] if "--" in sys.argv else ["crowd", "plants", "crops", "wrecks", "pack"]
    if "crowd" in a:
        crowd(3, TMP + "crowd0.png")
        crowd(8, TMP + "crowd1.png")
        crowd(15, TMP + "crowd2.png", True)
    if "plants" in a:
        plants(TMP + "plants.png")
    if "crops" in a:
        trees(TMP + "trees.png")
        for k, W, H, h in (("corn", 19.2, 2.4, 256), ("wheat", 15.2, 0.95, 128), ("sunflower", 16.0, 2.0, 256), ("weeds", 8.0, 0.5, 128)):
            field(k, W, H, 2048, h, TMP + k + ".png")
    if "wrecks" in a:
        wrecks(TMP + "wrecks.png")
    if "pack" in a:
        pack()
