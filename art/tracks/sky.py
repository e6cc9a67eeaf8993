"""Panoramas with horizon layer, and light data.
   blender -b -P sky.py -- Arizona_Day Port_Night
Panorama: u = 0.5 - azimuth/360 (azimuth 0 = along the road), v from the bottom t = ((elev+2)/92)^(1/1.3); display colours."""
import bpy, math, os, sys, json, tempfile
import numpy as np
from mathutils import Vector
from PIL import Image, ImageDraw, ImageFilter

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
sys.path.insert(0, HERE)
from themes import THEMES
from paint import noise, ss, lerp

os.makedirs(TMP, exist_ok=True)
W, H = 4096, 1024
ELEV = -2 + 92 * ((np.arange(H)[::-1] + 0.5) / H) ** 1.3  # degrees per row, top row first
AZ = (0.5 - (np.arange(W) + 0.5) / W) * 2 * np.pi


def tone(c):  # same curve as the lit shader
    c = np.maximum(c, 0)
    return np.sqrt(np.clip((c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14), 0, 1))


def load(path):
    im = bpy.data.images.load(path)
    a = np.empty(len(im.pixels), np.float32)
    im.pixels.foreach_get(a)
    w, h = im.size
    return a.reshape(h, w, 4)[::-1].copy()


def samp(N, x, y):
    h, w = N.shape
    x = x % w
    y = y % h
    x0 = x.astype(np.int32)
    y0 = y.astype(np.int32)
    fx = x - x0
    fy = y - y0
    x1 = (x0 + 1) % w
    y1 = (y0 + 1) % h
    x0 %= w
    y0 %= h
    return (N[y0, x0] * (1 - fx) + N[y0, x1] * fx) * (1 - fy) + (N[y1, x0] * (1 - fx) + N[y1, x1] * fx) * fy


def scene(w, h, lat0, lat1, spp, transparent):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    s = bpy.context.scene
    s.render.engine = "CYCLES"
    s.cycles.samples = spp
    s.cycles.use_denoising = False
    s.cycles.max_bounces = 3
    s.view_settings.view_transform = "Raw"
    s.render.film_transparent = transparent
    s.render.image_settings.file_format = "OPEN_EXR"
    s.render.image_settings.color_depth = "32"
    s.render.image_settings.color_mode = "RGBA"
    s.render.resolution_x = w
    s.render.resolution_y = h
    c = bpy.data.objects.new("c", bpy.data.cameras.new("c"))
    s.collection.objects.link(c)
    s.camera = c
    c.data.type = "PANO"
    c.data.cycles.panorama_type = "EQUIRECTANGULAR"
    c.data.cycles.latitude_min = math.radians(lat0)
    c.data.cycles.latitude_max = math.radians(lat1)
    c.location = (0, 0, 6)
    c.rotation_euler = (math.pi / 2, 0, -math.pi / 2)
    c.data.clip_end = 60000
    c.data.clip_start = 1
    wd = bpy.data.worlds.new("w")
    s.world = wd
    wd.use_nodes = True
    return s, wd


def nishita(sun, path):
    s, wd = scene(720, 360, -90, 90, 4, False)
    nt = wd.node_tree
    t = nt.nodes.new("ShaderNodeTexSky")
    t.sky_type = "NISHITA"
    t.sun_disc = False
    t.sun_elevation = math.asin(sun.z)
    t.sun_rotation = math.atan2(sun.x, sun.y)
    t.altitude = 600
    t.air_density = 1.0
    t.dust_density = 0.6
    t.ozone_density = 1.6
    nt.links.new(t.outputs[0], nt.nodes["Background"].inputs[0])
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)
    return load(path)[..., :3]


def mesa_mesh(cx, cy, R, Ht, seed, spire=False):
    """polar grid: flat top, fluted cliff with ledges, gullied talus apron; colour from rock strata"""
    r = np.random.default_rng(seed)
    K = 640
    th = np.arange(K) / K * 2 * np.pi

    def pn(f0, f1, b):
        s = np.zeros(K)
        for f in range(f0, f1):
            s += f**-b * np.cos(f * th + r.uniform(0, 6.28)) * r.normal()
        return s / (s.std() + 1e-6)

    out = R * (1 + 0.20 * pn(2, 9, 0.8) * (0.5 if spire else 1))
    flute = np.abs(pn(18, 90, 0.45)) ** 0.8 * min(R * 0.035, Ht * 0.09)
    gul = np.abs(pn(9, 60, 0.5))
    k = 0.48 if not spire else 0.60  # share of cliff in the height
    q = Ht / R
    prof = [(1.01, 0.0, 0), (1.01, 0.55, 0), (1.0, 1 - 0.08 * q, 0), (0.985, 1.0, 0.3)]
    z = 0.985
    off = 1.0
    led = set(int(v) for v in r.choice(13, 3, replace=False))
    for i in range(13):
        step = k / 13
        off += (0.007 + (0.07 if i in led else 0)) * q
        prof.append((z - step * 0.82, off, 1))
        off += 0.012 * q
        prof.append((z - step, off, 1))
        z -= step
    o0 = off
    for i in range(1, 17):
        t = i / 16
        prof.append((z * (1 - t) ** 1.55 if i < 16 else -0.03, o0 + (1.15 if not spire else 1.0) * q * t, 2))
    V = []
    C = []
    red = np.array([0.36, 0.115, 0.05])
    org = np.array([0.47, 0.185, 0.08])
    pale = np.array([0.56, 0.33, 0.19])
    dark = np.array([0.20, 0.07, 0.04])
    tal = np.array([0.38, 0.165, 0.08])
    bands = np.random.default_rng(4).random(64)
    for zz, ro, kd in prof:
        rr = out * ro if kd < 2 else out * o0 + (ro - o0) * R * (1 + 0.16 * pn(3, 12, 0.6))
        if kd == 1:
            rr = rr + flute * (1.15 - zz) * 1.4
        if kd == 2:
            rr = rr + (flute * 0.9 + gul * Ht * 0.13) * min(1, (z - zz) / z + 0.25)
        zc = Ht * (zz + (0.015 * pn(2, 6, 1) if zz < 0.97 and kd == 2 else 0)) if zz > 0 else np.full(K, -Ht * 0.03)
        V.append(np.stack([cx + rr * np.cos(th), cy + rr * np.sin(th), np.broadcast_to(zc, (K,))], 1))
        b = bands[int(zz * 44) % 64]
        c = red * (1 - b) + org * b if b < 0.82 else pale * 0.85
        if int(zz * 44) % 9 == 0:
            c = dark * 1.3
        if kd == 2:
            c = tal * (0.84 + 0.3 * b)
        if kd == 0:
            c = org * 0.9
        C.append(c[None] * (1 - 0.34 * np.clip(pn(20, 90, 0.4), 0, 2) * 0.4)[:, None])
    n = len(prof)
    F = []
    i, j = np.meshgrid(np.arange(n - 1), np.arange(K), indexing="ij")
    a = i * K + j
    b = i * K + (j + 1) % K
    F = np.stack([a, a + K, b + K, b], -1).reshape(-1, 4)
    me = bpy.data.meshes.new("m")
    me.from_pydata(np.concatenate(V).tolist(), [], F.tolist())
    at = me.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    cc = np.concatenate(C)
    at.data.foreach_set("color", np.concatenate([cc, np.ones((len(cc), 1))], 1).astype(np.float32).ravel())
    return me


def haze_mat(fog, dens, vcol=None):
    m = bpy.data.materials.new("h")
    m.use_nodes = True
    nt = m.node_tree
    nt.nodes.clear()
    N = nt.nodes.new
    L = nt.links.new
    o = N("ShaderNodeOutputMaterial")
    mx = N("ShaderNodeMixShader")
    d = N("ShaderNodeBsdfDiffuse")
    e = N("ShaderNodeEmission")
    e.inputs[0].default_value = (*fog, 1)
    if vcol is None:
        a = N("ShaderNodeAttribute")
        a.attribute_name = "Col"
        L(a.outputs["Color"], d.inputs[0])
    else:  # scrub-dotted plain
        tc = N("ShaderNodeNewGeometry")
        n1 = N("ShaderNodeTexNoise")
        n1.inputs["Scale"].default_value = 0.028
        n1.inputs["Detail"].default_value = 6
        L(tc.outputs["Position"], n1.inputs["Vector"])
        cr = N("ShaderNodeValToRGB")
        cr.color_ramp.elements[0].position = 0.45
        cr.color_ramp.elements[0].color = (*vcol, 1)
        cr.color_ramp.elements[1].position = 0.62
        cr.color_ramp.elements[1].color = (vcol[0] * 0.42, vcol[1] * 0.52, vcol[2] * 0.42, 1)
        L(n1.outputs["Fac"], cr.inputs[0])
        L(cr.outputs[0], d.inputs[0])
    cd = N("ShaderNodeCameraData")
    mu = N("ShaderNodeMath")
    mu.operation = "MULTIPLY"
    mu.inputs[1].default_value = -dens
    ex = N("ShaderNodeMath")
    ex.operation = "EXPONENT"
    sb = N("ShaderNodeMath")
    sb.operation = "SUBTRACT"
    sb.inputs[0].default_value = 1
    L(cd.outputs["View Distance"], mu.inputs[0])
    L(mu.outputs[0], ex.inputs[0])
    L(ex.outputs[0], sb.inputs[1])
    L(sb.outputs[0], mx.inputs[0])
    L(d.outputs[0], mx.inputs[1])
    L(e.outputs[0], mx.inputs[2])
    L(mx.outputs[0], o.inputs[0])
    return m


def mesas(T, path):
    s, wd = scene(W, 340, -2, 15, 20, True)
    sun = Vector(T["sun"]).normalized()
    bg = wd.node_tree.nodes["Background"]
    bg.inputs[0].default_value = (*T["ambient"], 1)
    bg.inputs[1].default_value = 1
    l = bpy.data.objects.new("s", bpy.data.lights.new("s", "SUN"))
    l.data.energy = math.pi
    l.data.color = [min(9, c) for c in T["sunColor"]]
    l.rotation_euler = (-sun).to_track_quat("-Z", "Y").to_euler()
    s.collection.objects.link(l)
    hm = haze_mat(T["fog"], T["haze"])
    r = np.random.default_rng(T["seed"])
    spots = [
        (17, 3300, 620, 300, 0),
        (9.5, 4700, 260, 330, 1),
        (-13, 4200, 900, 330, 0),
        (-24, 2700, 210, 250, 1),
        (31, 5600, 1500, 420, 0),
        (-36, 6200, 1300, 380, 0),
        (-2, 8600, 1500, 420, 0),
    ]
    a = 44
    while a < 318:
        d = r.uniform(2400, 6800)
        big = r.random() < 0.62
        spots.append((a, d, r.uniform(500, 1300) if big else r.uniform(140, 260), r.uniform(190, 400) * (0.6 + d / 9000), 0 if big else 1))
        a += r.uniform(9, 19)
    for i, (az, d, R, h, sp) in enumerate(spots):
        az = math.radians(az)
        me = mesa_mesh(d * math.cos(az), d * math.sin(az), R, h, 100 + i, bool(sp))
        me.materials.append(hm)
        o = bpy.data.objects.new("m", me)
        s.collection.objects.link(o)
    for i in range(30):  # far low ridges close the horizon
        az = i / 30 * 6.283
        d = 13000 + 1500 * math.sin(i * 2.3)
        me = mesa_mesh(d * math.cos(az), d * math.sin(az), 1900, 260 + 160 * r.random(), 300 + i)
        me.materials.append(hm)
        s.collection.objects.link(bpy.data.objects.new("m", me))
    me = bpy.data.meshes.new("g")
    q = 30000
    me.from_pydata([(-q, -q, 0), (q, -q, 0), (q, q, 0), (-q, q, 0)], [], [(0, 1, 2, 3)])
    me.materials.append(haze_mat(T["fog"], T["haze"], T["groundAlbedo"]))
    s.collection.objects.link(bpy.data.objects.new("g", me))
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)
    return load(path)


def clouds(img, T):
    """a thin slab of cumulus marched in 9 slices, lit towards the sun, plus high cirrus"""
    q = 71 + T.get("clouds", 0)
    N = noise(1024, 1024, 1.55, q, hi=110)
    N0 = noise(1024, 1024, 1.55, q, hi=34)
    M = noise(1024, 1024, 1.25, q + 1, hi=120)
    B = noise(512, 512, 1.9, q + 2)
    N, N0, M, B = (a.astype(np.float32) for a in (N, N0, M, B))
    sun = np.array(T["sun"]) / np.linalg.norm(T["sun"])
    rows = np.where(ELEV > 1.2)[0]
    e = np.radians(ELEV[rows])[:, None]
    az = AZ[None]
    c = np.cos(e) / (np.sin(e) + 0.055)
    cx = (np.cos(az) * c).astype(np.float32)
    cy = (np.sin(az) * c).astype(np.float32)
    dist = np.sqrt(1 + c * c) * 1.5
    tr = np.ones_like(cx)
    acc = np.zeros(cx.shape + (3,))
    sc = 78.0
    # noise octaves finer than a row are faded out
    fp = np.abs(np.gradient(c[:, 0]))[:, None] * 1.6 * sc
    kn = ss(2.6, 1.1, fp)
    km = ss(2.6, 1.1, fp * 2.9)
    sky = img[rows]

    def dens(x, y, h):
        return (
            np.clip(
                (
                    (samp(N, x * sc, y * sc) * kn + samp(N0, x * sc, y * sc) * (1 - kn)) * 0.62
                    + (samp(M, x * sc * 2.9, y * sc * 2.9) * km + 0.5 * (1 - km)) * 0.26
                    + samp(B, x * 14, y * 14) * 0.34
                    - T["cloud"][0]
                )
                - 0.34 * abs(h - 0.22) ** 1.2,
                0,
                1,
            )
            * T["cloud"][1]
        )

    fog = np.array(T["horizon"])
    for k in range(9):
        h = k / 8
        a = 1.5 + 0.20 * h
        x, y = cx * a, cy * a
        d = dens(x, y, h)
        m = d > 0
        l = dens(x + sun[0] * 0.085, y + sun[1] * 0.085, h + 0.10) + 0.6 * dens(x + sun[0] * 0.2, y + sun[1] * 0.2, h + 0.22)
        light = np.exp(-l * 2.6) * (1.0) * (0.55 + 0.45 * h)
        al = 1 - np.exp(-d * 1.15)
        col = np.array(T["cloudLit"]) * light[..., None] + np.array(T["cloudDark"]) * (0.55 + 0.45 * h)
        hz = np.clip(1 - np.exp(-dist / 17.0), 0, 0.94)[..., None]
        col = col * (1 - hz) + (sky * 0.35 + fog * 0.65) * hz
        acc += col * (tr * al)[..., None]
        tr *= 1 - al
    ci = (
        ss(0.50, 0.86, samp(noise(1024, 1024, 1.7, 75, ax=0.30, hi=90), cx * 40 + cy * 9, cy * 40) * 0.8 + 0.2 * samp(N0, cx * 60, cy * 60))
        * 0.30
        * T["cloud"][2]
        * np.exp(-dist / 22)
    )
    base = sky * (1 - ci[..., None]) + np.array(T["cloudLit"]) * 0.95 * ci[..., None]
    img[rows] = acc + base * tr[..., None]
    return img


def city(T):
    """harbour horizon at night: three layers of silhouettes with lit windows, cranes, beacons, glow"""
    # canvas -2..15 deg, linear
    r = np.random.default_rng(5)
    S = 2
    w = W * S
    h = int(340 * S)
    z0 = int(h * 15 / 17)
    day = False
    hz = tone(np.array(T["fog"]) * T["exposure"]) * 255
    lay = []

    def Y(e):
        return z0 - e / 17 * h

    for L, (n, e0, e1, w0, w1, col, lit, wc) in enumerate(
        (
            (190, 0.7, 7.6, 36, 110, (34, 44, 66), 0.30, (255, 190, 118)),
            (150, 0.4, 3.2, 60, 200, (19, 25, 38), 0.22, (255, 214, 150)),
            (90, 0.2, 1.1, 80, 300, (8, 11, 17), 0.06, (255, 224, 180)),
        )
    ):
        im = Image.new("RGBA", (w, h), (0, 0, 0, 0))
        d = ImageDraw.Draw(im)
        if day:
            k = (0.74, 0.52, 0.30)[L]
            col = tuple(int(v) for v in hz * k + np.array((96, 100, 104)) * (1 - k))
            lit *= 2.2
            wc = tuple(int(v * 0.82) for v in col)
        for i in range(n):
            x = r.uniform(0, w)
            cl = 0.45 + 0.75 * np.exp(-(((x / w - 0.36) / 0.10) ** 2)) + 0.5 * np.exp(-(((x / w - 0.70) / 0.07) ** 2))
            e = e0 + (e1 - e0) * r.random() ** 2.2 * cl
            bw = r.uniform(w0, w1)
            top = Y(e)
            d.rectangle((x, top, x + bw, z0 + 4), fill=(*col, 255))
            if r.random() < 0.3 and L < 2 and not day:
                d.rectangle((x + bw * 0.4, top - r.uniform(6, 30), x + bw * 0.4 + 3, top), fill=(*col, 255))
                d.ellipse((x + bw * 0.4 - 3, top - 9, x + bw * 0.4 + 5, top - 1), fill=(255, 60, 40, 255))
            st = 8 if L == 0 else 10
            tint = r.choice([0, 0, 0, 1])
            for yy in np.arange(top + 6, z0 - 4, st):
                if r.random() < 0.25:
                    continue
                for xx in np.arange(x + 4, x + bw - 6, st * 0.8):
                    if r.random() < lit:
                        b = r.uniform(0.35, 1)
                        c = wc if not tint else (170, 210, 255)
                        d.rectangle((xx, yy, xx + 3, yy + 3), fill=tuple(int(q * b) for q in c) + (255,))
        if L == 1:  # ship-to-shore cranes far off
            for x in np.concatenate(
                [
                    r.uniform(0.02 * w, 0.20 * w, 4),
                    r.uniform(0.40 * w, 0.46 * w, 2),
                    r.uniform(0.58 * w, 0.66 * w, 3),
                    r.uniform(0.80 * w, 0.98 * w, 4),
                ]
            ):
                q = r.uniform(0.8, 1.4) * 26
                c = (20, 27, 40, 255) if not day else (86, 96, 108, 255)
                for dx in (0, 2.0):
                    d.line((x + dx * q, z0, x + dx * q, Y(0) - 4.2 * q), fill=c, width=7)
                d.line((x - 3.6 * q, z0 - 3.1 * q, x + 3.3 * q, z0 - 3.1 * q), fill=c, width=9)
                d.line((x, z0 - 5.2 * q, x - 3.4 * q, z0 - 3.1 * q), fill=c, width=4)
                d.line((x, z0 - 5.2 * q, x + 3.2 * q, z0 - 3.1 * q), fill=c, width=4)
                d.line((x, z0 - 4 * q, x, z0 - 5.3 * q), fill=c, width=7)
                for t in np.linspace(-3.4, 3.2, 9):
                    d.ellipse((x + t * q - 2, z0 - 3.1 * q + 5, x + t * q + 3, z0 - 3.1 * q + 10), fill=(255, 226, 170, 255))
                d.ellipse((x - 4, z0 - 5.5 * q, x + 4, z0 - 5.5 * q + 8), fill=(255, 50, 35, 255))
        for i in range(0 if day else 70 if L == 2 else 20):
            x = r.uniform(0, w)
            y = Y(r.uniform(0.1, 0.7))
            c = [(255, 206, 130), (255, 240, 214), (150, 226, 255)][int(r.choice([0, 0, 1, 2]))]
            q = r.uniform(1.5, 3.6)
            d.ellipse((x - q, y - q, x + q, y + q), fill=(*c, 255))
        lay.append(im)
    comp = Image.new("RGBA", (w, h), (0, 0, 0, 0))
    for im in lay:
        comp.alpha_composite(im)
    comp = comp.resize((W, 340), Image.LANCZOS)
    a = np.array(comp).astype(float) / 255
    lin = a[..., :3] ** 2.2
    bright = np.clip(lin - 0.12, 0, 1) * a[..., 3:]
    gl = np.array(Image.fromarray((np.clip(bright, 0, 1) * 255).astype(np.uint8)).filter(ImageFilter.GaussianBlur(7))).astype(float) / 255
    return lin * 1.275 + np.array(T["horizon"]) * 0.25, a[..., 3], gl * 2.2


def sunny(T, az):
    """light on walls that look at the viewer, and the side (-1 left, 1 right) on which a box shows its sunny flank"""
    s = np.array(T["sun"]) / np.linalg.norm(T["sun"])
    f = max(0, -(np.cos(az) * s[0] + np.sin(az) * s[1]))
    return (
        np.array(T["ambient"]) * 0.8 + np.array(T["sunColor"]) * f * 0.8,
        np.array(T["ambient"]) * 0.8 + np.array(T["sunColor"]) * 0.75 * (1 - f),
        1 if -np.sin(az) * s[0] + np.cos(az) * s[1] < 0 else -1,
    )


class Paper:
    """drawing sheet for the strip from -2 to 15 degrees; colours are light, hazed by distance"""

    def __init__(self, T):
        self.T = T
        self.S = 2
        self.w = W * 2
        self.h = 680
        self.z0 = self.h * 15 / 17
        self.im = Image.new("RGBA", (self.w, self.h), (0, 0, 0, 0))
        self.d = ImageDraw.Draw(self.im)

    def c(self, v, km):
        k = math.exp(-km * 1000 * self.T["haze"] * 1.0)
        v = np.array(v) * k + np.array(self.T["fog"]) * (1 - k)
        return tuple(int(q) for q in np.sqrt(np.clip(v / 3, 0, 1)) * 255) + (255,)

    def x(self, az):
        return (0.5 - az / (2 * math.pi)) % 1 * self.w

    def y(self, e):
        return self.z0 - e / 17 * self.h

    def poly(self, P, c):
        for o in (-self.w, 0, self.w):
            self.d.polygon([(x + o, y) for x, y in P], fill=c)

    def box(self, x, w, e, c, e0=-0.3):
        self.poly([(x, self.y(e0)), (x + w, self.y(e0)), (x + w, self.y(e)), (x, self.y(e))], c)

    def out(self):
        a = np.array(self.im.resize((W, 340), Image.LANCZOS)).astype(float) / 255
        return a[..., :3] ** 2 * 3, a[..., 3]


def towers(T):
    """harbour town by day: boxes with a sunny and a shaded side, floors, roofs; cranes, a bridge"""
    r = np.random.default_rng(5)
    P = Paper(T)
    for km, n, e0, e1, w0, w1 in ((8, 130, 0.8, 7.6, 30, 80), (5, 140, 0.4, 4.2, 40, 100), (3, 120, 0.25, 1.3, 60, 190)):
        for i in range(n):
            az = r.uniform(0, 6.283)
            u = az / 6.283
            cl = (
                0.35
                + 0.9 * np.exp(-(((u - 0.14) / 0.06) ** 2))
                + 0.8 * np.exp(-(((u - 0.86) / 0.05) ** 2))
                + 0.5 * np.exp(-(((u - 0.45) / 0.07) ** 2))
            )
            e = e0 + (e1 - e0) * r.random() ** 2.4 * cl
            w = r.uniform(w0, w1)
            x = P.x(az)
            f, sd, q = sunny(T, az)
            al = np.array(
                [[0.50, 0.46, 0.40], [0.42, 0.30, 0.23], [0.30, 0.38, 0.44], [0.58, 0.57, 0.54], [0.36, 0.37, 0.36]][int(r.integers(5))]
            )
            k = w * r.uniform(0.2, 0.42)
            P.box(x, w - k, e, P.c(al * f, km)) if q > 0 else P.box(x + k, w - k, e, P.c(al * f, km))
            P.box(x + w - k if q > 0 else x, k, e, P.c(al * sd, km))
            st = 0.105 if km > 4 else 0.15
            a, b = (x, x + w - k) if q > 0 else (x + k, x + w)
            for z in np.arange(0.2, e - 0.08, st):
                P.box(a + 3, b - a - 6, z + st * 0.45, P.c(al * f * 0.62, km), z)
            if e > 1.5 and r.random() < 0.5:
                P.box(x + w * 0.3, w * 0.3, e + 0.13, P.c(al * f * 0.8, km), e)
            if e > 3 and r.random() < 0.5:
                P.box(x + w * 0.5, 3, e + 0.7, P.c(al * 0.4, km), e)
        if km == 5.5:
            for az in (2.35, 2.55, 2.8, -2.5, -2.3, 1.05, -1.2, -0.95):  # cranes
                x = P.x(az)
                q = r.uniform(0.8, 1.25)
                c = P.c(np.array([0.10, 0.16, 0.26]) * 1.6 if r.random() < 0.6 else np.array([0.5, 0.2, 0.08]) * 1.4, 4)
                Y = P.y
                for dx in (0, 44 * q):
                    P.box(x + dx, 7, 2.1 * q, c)
                P.box(x - 70 * q, 190 * q, 2.1 * q, c, 1.9 * q)
                P.poly([(x + 18 * q, Y(3.3 * q)), (x + 24 * q, Y(3.3 * q)), (x + 118 * q, Y(2.1 * q)), (x + 110 * q, Y(2.1 * q))], c)
                P.poly([(x + 18 * q, Y(3.3 * q)), (x + 24 * q, Y(3.3 * q)), (x - 60 * q, Y(2.1 * q)), (x - 68 * q, Y(2.1 * q))], c)
                P.box(x + 18 * q, 7, 3.3 * q, c, 1.9 * q)
    # sea
    for i in range(60):
        az = i / 60 * 6.283
        f, sd, q = sunny(T, az)
        P.box(P.x(az) - 6, P.w / 60 + 12, 0.03, P.c(np.array([0.12, 0.19, 0.24]) * (0.6 + f * 0.4), 2.5), -2)
    c, a = P.out()
    return c, a, c * 0


def works(T):
    """scrapyard horizon: chimneys, cooling towers, gasholders, pylons, heaps; smoke drifts off"""
    r = np.random.default_rng(9)
    P = Paper(T)
    Y = P.y
    sm = []
    night = False
    for km, n in ((10, 46), (6, 70), (3, 74)):
        for i in range(60):
            az = i / 60 * 6.283
            f, sd, q = sunny(T, az)
            P.box(
                P.x(az) - 6,
                P.w / 60 + 12,
                r.uniform(0.10, 0.26) * 6 / km,
                P.c(np.array([0.20, 0.15, 0.11]) * f * r.uniform(0.8, 1.2), km),
                -2,
            )
        for i in range(n):
            az = r.uniform(0, 6.283)
            x = P.x(az)
            f, sd, q = sunny(T, az)
            k = (
                r.choice(
                    ["hall", "hall", "heap", "stack", "heap", "gas", "pylon", "heap", "cool"]
                    if km > 4
                    else ["hall", "heap", "heap", "pylon", "heap", "gas"]
                )
                if i > 3
                else "stack"
            )
            al = np.array([0.30, 0.25, 0.21]) * r.uniform(0.7, 1.3)
            m = 6 / km
            if k == "hall":
                w = r.uniform(60, 190) * m
                e = r.uniform(0.35, 0.9) * m
                P.box(x, w, e, P.c(al * f, km))
                t = int(w / 26 / m)
                for j in range(t):
                    P.poly([(x + w * j / t, Y(e)), (x + w * (j + 1) / t, Y(e)), (x + w * (j + 1) / t, Y(e + 0.22 * m))], P.c(al * sd, km))
            elif k == "stack":
                e = r.uniform(2.2, 4.4) * m
                w = 10 * m
                P.poly([(x - w, Y(-0.2)), (x + w, Y(-0.2)), (x + w * 0.55, Y(e)), (x - w * 0.55, Y(e))], P.c(al * f, km))
                P.poly(
                    [
                        (x + (0 if q > 0 else -w), Y(-0.2)),
                        (x + (w if q > 0 else 0), Y(-0.2)),
                        (x + (w * 0.55 if q > 0 else 0), Y(e)),
                        (x + (0 if q > 0 else -w * 0.55), Y(e)),
                    ],
                    P.c(al * sd, km),
                )
                for z in (0.93, 0.80):
                    P.box(x - w * 0.6, w * 1.2, e * z, P.c(np.array([0.42, 0.08, 0.05]) * (f + sd) * 0.5, km), e * (z - 0.05))
                sm.append((x, e, km, r.uniform(0.8, 1.4) * m))
            elif k == "cool":
                e = 1.9 * m * r.uniform(0.9, 1.2)
                w = 50 * m
                L = [(x - w * (0.62 + 0.38 * abs((t - 0.72) / 0.72) ** 1.7), Y(e * t)) for t in np.linspace(0, 1, 12)]
                R = [(2 * x - a, b) for a, b in L][::-1]
                P.poly(L + R, P.c(al * f * 1.3, km))
                M = [(x + q * 8 * m + 0 * a, b) for a, b in L]
                P.poly(M + (R if q > 0 else L[::-1]), P.c(al * sd * 1.25, km))
                sm.append((x, e, km, 2.4 * m))
            elif k == "gas":
                w = 46 * m
                e = 0.8 * m
                P.box(x - w, 2 * w, e, P.c(al * f * 1.2, km))
                [P.box(x - w + j * w * 0.5, 3 * m, e * 1.55, P.c(al * 0.6 * f, km)) for j in range(5)]
                P.box(x - w, 2 * w + 3 * m, e * 1.55, P.c(al * 0.6 * f, km), e * 1.50)
            elif k == "pylon":
                e = 1.9 * m
                c = P.c(np.array([0.10, 0.10, 0.11]), km)
                for j in (-1, 1):
                    P.d.line((x + j * 13 * m, Y(0), x + j * 2 * m, Y(e)), fill=c, width=max(2, int(3 * m)))
                for z, w in ((0.94, 18), (0.80, 26), (0.66, 20)):
                    P.d.line((x - w * m, Y(e * z), x + w * m, Y(e * z)), fill=c, width=max(2, int(3 * m)))
            else:
                w = r.uniform(60, 130) * m
                e = r.uniform(0.5, 0.95) * m
                Q = [
                    (x - w + 2 * w * t, Y(e * (1 - abs(2 * t - 1) ** 1.4) * (1 + 0.12 * math.sin(t * 37 + i))))
                    for t in np.linspace(0, 1, 22)
                ]
                P.poly([(x - w, Y(-0.3))] + Q + [(x + w, Y(-0.3))], P.c(np.array([0.30, 0.16, 0.09]) * (f * 0.6 + sd * 0.5), km))
    # plumes lean with the wind
    c, a = P.out()
    S = np.zeros((340, W))
    yy, xx = np.mgrid[0:340, 0:W]
    for x, e, km, m in sm:
        for t in np.linspace(0, 1, 26):
            cx = (x / 2 + 170 * m * t**1.15) % W
            cy = (15 - e - 1.7 * m * t**0.55) / 17 * 340
            q = (3 + 24 * t) * m
            i0, i1 = int(max(0, cy - 3 * q)), int(min(340, cy + 3 * q))
            dx = np.abs(xx[i0:i1] - cx)
            dx = np.minimum(dx, W - dx)
            S[i0:i1] += 0.30 * (1 - t) ** 0.7 * np.exp(-((dx / q) ** 2) - ((yy[i0:i1] - cy) / q * 1.2) ** 2)
    n = noise(340, W, 1.3, 91, ax=0.5, hi=260)
    S = np.clip(S * (0.35 + 1.3 * n), 0, 0.78)[..., None]
    g = np.array(T["fog"]) * 0.75 + np.array(T["sunColor"]) * 0.10 + 0.06
    c = (c * a[..., None] * (1 - S) + g * S) / np.maximum(a[..., None] * (1 - S) + S, 1e-4)
    a = a * (1 - S[..., 0]) + S[..., 0]
    return c, a, c * 0


def hills(T, path):
    """land around the track as one ring of ground, rendered: farm = downs with fields, hedges and woods; festival = a valley below snowy mountains"""
    alp = T["far"] == "alps"
    nt = T["time"] == "night"
    K, RN = 3000, 170
    th = np.arange(K) / K * 2 * np.pi
    R = np.concatenate([np.geomspace(8, 620, 12), np.geomspace(700, 26000 if alp else 15000, RN - 12)])
    r, t = np.meshgrid(R, th, indexing="ij")
    x, y = r * np.cos(t), r * np.sin(t)
    S = T["seed"]
    N = [
        noise(1024, 1024, b, S * 10 + i, hi=h)
        for i, (b, h) in enumerate(((1.9, 60), (1.5, 17 if alp else 60), (1.1, 60 if alp else 130), (0.6, 400)))
    ]
    f = lambda i, sc, ox=0: samp(N[i], x / sc * 1024 + ox, y / sc * 1024 + ox * 0.7)
    far = ss(500, 2600, r)
    if alp:
        m = ss(3600, 9800, r) * (1 - 0.4 * ss(18000, 26000, r))
        rid = 1 - np.abs(2 * f(1, 26000) - 1) * 2.4
        fine = 1 - np.abs(2 * f(1, 11000, 300) - 1) * 2.2
        h = (
            m
            * (
                560
                + 1250 * np.clip(rid, 0, 1) ** 1.5 * (0.5 + 0.8 * f(0, 40000, 99))
                + 330 * (fine - 0.5) * np.clip(rid + 0.25, 0, 1)
                + 190 * (f(2, 9000) - 0.5)
            )
            + far * 130 * f(0, 6000, 50)
            + ss(1500, 4000, r) * 120 * f(1, 4000, 70)
        )
        gr = np.gradient(h, axis=0) / np.gradient(r, axis=0)
        ga = np.gradient(h, axis=1) / (r * 2 * np.pi / K)
        sl = np.sqrt(gr**2 + ga**2)
        snow = ss(620, 900, h + 260 * (f(2, 1500) - 0.5) - 260 * np.clip(sl - 0.5, 0, 1))
        wood = ss(0.42, 0.52, f(1, 2600, 11) + 0.25 * (r > 2200) - 0.5 * (r < 1200)) * (1 - ss(480, 640, h + 200 * (f(2, 900) - 0.5)))
        h = h + wood * 15 * (0.5 + f(3, 1600)) * ss(1100, 1500, r)
        mead = lerp(np.array([0.14, 0.22, 0.045]), np.array([0.24, 0.30, 0.08]), f(2, 900)[..., None])
        rock = np.array([0.22, 0.205, 0.195]) * (0.6 + 0.8 * f(2, 1300))[..., None]
        c = lerp(mead, rock, ss(430, 620, h)[..., None])
        c = lerp(c, np.array([0.030, 0.062, 0.028]) * (0.6 + 0.8 * f(3, 400))[..., None], wood[..., None])
        c = lerp(c, np.array([0.86, 0.88, 0.92]), snow[..., None])
    else:
        h = far * (95 * f(0, 7000) + 70 * f(1, 4200, 40) + r * 0.0042)
        q = np.floor(f(1, 5200, 7) * 34)
        k = (np.sin(q * 12.99) * 43758.5) % 1
        edge = np.abs((f(1, 5200, 7) * 34) % 1 - 0.5) > 0.455
        furrow = 0.9 + 0.2 * f(2, 700)
        c = (
            np.select(
                [(k < 0.22)[..., None], (k < 0.42)[..., None], (k < 0.56)[..., None], (k < 0.7)[..., None]],
                [np.array([0.62, 0.44, 0.15]), np.array([0.11, 0.17, 0.035]), np.array([0.30, 0.20, 0.11]), np.array([0.50, 0.42, 0.16])],
                np.array([0.17, 0.24, 0.055]),
            )
            * furrow[..., None]
        )
        wood = np.maximum(ss(0.58, 0.62, f(1, 5600, 90)), edge * ss(0.35, 0.5, f(2, 1300, 5)))
        c = np.where((r < 980)[..., None], np.array([0.19, 0.25, 0.065]), c)
        tr = wood * ss(1000, 1350, r)
        h = h + tr * (8 + 8 * f(3, 1500))
        c = lerp(c, np.array([0.045, 0.080, 0.022]) * (0.55 + 0.9 * f(3, 300))[..., None], tr[..., None])
    s, wd = scene(W, 340, -2, 15, 12, True)
    sun = Vector(T["sun"]).normalized()
    bg = wd.node_tree.nodes["Background"]
    bg.inputs[0].default_value = (*T["ambient"], 1)
    l = bpy.data.objects.new("s", bpy.data.lights.new("s", "SUN"))
    l.data.energy = math.pi
    l.data.color = T["sunColor"]
    l.rotation_euler = (-sun).to_track_quat("-Z", "Y").to_euler()
    s.collection.objects.link(l)
    i, j = np.meshgrid(np.arange(len(R) - 1), np.arange(K), indexing="ij")
    a = i * K + j
    b = i * K + (j + 1) % K
    F = np.stack([a, a + K, b + K, b], -1).reshape(-1, 4)
    V = np.stack([x, y, h], -1).reshape(-1, 3)
    me = bpy.data.meshes.new("land")
    me.vertices.add(len(V))
    me.vertices.foreach_set("co", V.astype(np.float32).ravel())
    me.loops.add(F.size)
    me.loops.foreach_set("vertex_index", F.ravel().astype(np.int32))
    me.polygons.add(len(F))
    me.polygons.foreach_set("loop_start", np.arange(0, F.size, 4, dtype=np.int32))
    me.polygons.foreach_set("loop_total", np.full(len(F), 4, np.int32))
    me.update()
    at = me.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    at.data.foreach_set("color", np.concatenate([c.reshape(-1, 3), np.ones((len(V), 1))], 1).astype(np.float32).ravel())
    me.materials.append(haze_mat(T["fog"], T["haze"]))
    s.collection.objects.link(bpy.data.objects.new("land", me))
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)
    P = load(path)
    A = P[..., 3]
    C = P[..., :3] / np.maximum(P[..., 3:], 1e-3)
    gl = np.zeros((340, W, 3))
    if nt:  # lit windows in the valley
        q = np.random.default_rng(6)
        top = 15 - np.argmax(A > 0.5, 0) / 20
        for _ in range(150):
            u = int(q.integers(3, W - 3))
            z = int((15 - min(0.10 + q.random() ** 2 * 1.5, top[u] * 0.8)) * 20)
            e = q.uniform(0.5, 1.6)
            C[z : z + 2, u : u + 2] = np.array([1.1, 0.66, 0.28]) * e
            gl[z : z + 2, u : u + 2] += np.array([1.1, 0.62, 0.26]) * e
        gl = (
            np.stack(
                [
                    np.array(
                        Image.fromarray((np.clip(gl[..., k] / 2, 0, 1) * 255).astype(np.uint8)).filter(ImageFilter.GaussianBlur(2.2))
                    ).astype(float)
                    / 255
                    for k in range(3)
                ],
                -1,
            )
            * 1.5
        )
    return C, A, gl


def horizon(T, path):
    """colour, cover and glow of the far strip"""
    if T["far"] == "mesas":
        m = mesas(T, path)
        return m[..., :3] / np.maximum(m[..., 3:], 1e-3), m[..., 3], np.zeros((340, W, 3))
    return (
        works(T)
        if T["far"] == "works"
        else hills(T, path)
        if T["far"] in ("hills", "alps")
        else city(T)
        if T["time"] == "night"
        else towers(T)
    )


def strip_rows(S):  # resample a linear -2..15 degree strip to the panorama rows
    h = S.shape[0]
    rows = np.where(ELEV < 14.9)[0]
    f = (15 - ELEV[rows]) / 17 * h - 0.5
    i0 = np.clip(np.floor(f).astype(int), 0, h - 1)
    i1 = np.clip(i0 + 1, 0, h - 1)
    t = (f - i0)[:, None, None]
    return rows, S[i0] * (1 - t) + S[i1] * t


def build(name):
    T = THEMES[name]
    sun = Vector(T["sun"]).normalized()
    el = ELEV[:, None]
    if T["time"] != "night":
        N = nishita(sun, TMP + name + "_n.exr")
        yy = (90 - ELEV) / 180 * N.shape[0] - 0.5
        xx = (np.arange(W) + 0.5) / W * N.shape[1] - 0.5
        Y, X = np.meshgrid(np.clip(yy, 0, N.shape[0] - 2), xx, indexing="ij")
        img = np.stack([samp(N[..., c], X, Y) for c in range(3)], -1)
        lo = img[np.argmin(np.abs(ELEV - 2.0))].mean(0)
        img[ELEV < 2.0] = img[np.argmin(np.abs(ELEV - 2.0))][None]
        img *= T["skyGain"] / img[np.argmin(np.abs(ELEV - 35))].mean()
        img *= np.array(T.get("skyTint", (1, 1, 1)))
        k = np.exp(-np.maximum(el, 0) / 7.0)[..., None] * 0.55
        img = img * (1 - k) + np.array(T["horizon"]) * k
        az = AZ[None]
        e = np.radians(el)
        dt = np.cos(e) * np.cos(az) * sun.x + np.cos(e) * np.sin(az) * sun.y + np.sin(e) * sun.z
        ang = np.degrees(np.arccos(np.clip(dt, -1, 1)))
        low = ss(0.45, 0.12, sun.z)
        sc = np.array(T["sunColor"]) / max(T["sunColor"])
        img += (np.exp(-ang / (5 + 9 * low)) * (0.25 + 1.0 * low) + np.exp(-ang / 2.0) * 0.8)[..., None] * sc
        img = clouds(img, T)
        S, A, gl = horizon(T, TMP + name + "_m.exr")
        rows, S2 = strip_rows(np.dstack([S, A]))
        a = S2[..., 3:]
        img[rows] = img[rows] * (1 - a) + S2[..., :3] * a
        if low > 0.1:
            img += (low * 0.55 * np.exp(-ang / 4.0))[..., None] * sc  # the low sun shines over the horizon
    else:
        t = np.clip(el / 90, 0, 1)
        img = (
            np.array(T["horizon"]) * np.exp(-np.maximum(el, 0) / 9.0)[..., None] + np.array(T["zenith"]) * (1 - 0.5 * t)[..., None]
        ) * np.ones((1, W, 1))
        az = AZ[None]
        img *= (1 + 0.55 * np.exp(-np.maximum(el, 0) / 12) * (np.cos(az - 0.9) * 0.5 + 0.5 * np.cos(az + 1.2) ** 2))[..., None]
        r = np.random.default_rng(2)
        st = np.zeros((H, W, 3))
        n = 2600
        ys = np.searchsorted(-ELEV, -np.degrees(np.arcsin(r.uniform(0.08, 1, n))))
        xs = r.integers(0, W, n)
        b = r.random(n) ** 6 * 0.9 + 0.05
        np.add.at(st, (np.clip(ys, 0, H - 1), xs), (b[:, None] * np.array([[0.9, 0.95, 1.1]])))
        img += st * ss(5, 25, el)[..., None]
        m = np.array(T["moon"]) / np.linalg.norm(T["moon"])
        e = np.radians(el)
        dt = np.clip(m[0] * np.cos(e) * np.cos(az) + m[1] * np.cos(e) * np.sin(az) + m[2] * np.sin(e), -1, 1)
        ang = np.degrees(np.arccos(dt))
        img += (np.exp(-((ang / 9) ** 1)) * 0.05 + np.exp(-(ang / 2.4)) * 0.16)[..., None] * np.array([0.8, 0.9, 1.1])
        disc = ss(0.95, 0.82, ang)
        img = (
            img * (1 - disc[..., None])
            + disc[..., None] * np.array([2.2, 2.15, 1.95]) * (0.72 + 0.5 * samp(noise(256, 256, 1.3, 8), az * 900, e * 900))[..., None]
        )
        img = clouds(img, T)
        S, A, gl = horizon(T, TMP + name + "_m.exr")
        rows, S2 = strip_rows(np.dstack([S, A]))
        a = S2[..., 3:]
        img[rows] = img[rows] * (1 - a) + S2[..., :3] * a
        rows, G = strip_rows(gl)
        img[rows] += G
        below = ELEV < (0 if T["far"] == "town" else -3)
        img[below] = img[np.argmin(np.abs(ELEV - 0.05))][None] * 0.0 + np.array(T["fog"])
    np.save(TMP + name + "_pano.npy", img[::4, ::8].astype(np.float32))
    if T["time"] != "night":
        disc = ss(0.75, 0.45, ang)[..., None] * (1 - np.clip(np.interp(ELEV, [-1, 0], [1, 0]), 0, 1))[:, None, None]
        shown = img * (1 - disc) + disc * 40 * sc
    else:
        shown = img
    d = tone(shown * T["exposure"]) + (np.random.default_rng(1).random((H, W, 1)) - 0.5) * (
        1.6 / 255 if T["time"] == "night" else 0.8 / 255
    )
    Image.fromarray((np.clip(d, 0, 1) * 255 + 0.5).astype(np.uint8)).save(
        os.path.join(OUT, f"sky_{name}.jpg"), quality=92, subsampling=0, optimize=True
    )
    light(name, T)
    print(name, "sky done")


def light(name, T):
    """what tracks.py hands on to the game"""

    def rl(v):
        v = np.array(v, float)
        v /= np.linalg.norm(v)
        return [float(v[0]), float(v[2]), float(-v[1])]

    json.dump(
        dict(sunDir=rl(T["sun"]), sunColor=T["sunColor"], fog=list(T["fog"]) + [T["fogDensity"]], exposure=T["exposure"]),
        open(TMP + f"light_{name}.json", "w"),
    )


if __name__ == "__main__":
    for n in sys.argv[sys.argv.index("--") + 1 :]:
        build(n)
