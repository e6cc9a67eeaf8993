"""Paints every tiling texture, the trim sheet, the sign atlas and the glow sheet.
   python3 paint.py [names...]      (numpy + Pillow, no Blender needed)"""
import os, sys, shutil, subprocess, tempfile
import numpy as np
from PIL import Image, ImageDraw, ImageFont, ImageFilter

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "tracks", "textures")
F = "/usr/share/fonts/"
FONT = dict(
    bebas=F + "opentype/bebas-neue/BebasNeue-Bold.otf",
    spartan=F + "opentype/league-spartan/LeagueSpartan-Bold.otf",
    lobster=F + "truetype/lobster/lobster.ttf",
    roboto=F + "truetype/roboto-fontface/roboto/Roboto-Black.ttf",
    cond=F + "truetype/roboto-fontface/roboto-condensed/Roboto-Condensed-BoldItalic.ttf",
    seg=F + "truetype/dseg/DSEG7Classic-Regular.ttf",
)
if not os.path.exists(FONT["lobster"]):
    for r, d, fs in os.walk("/usr/share/fonts"):
        for f in fs:
            if "obster" in f and f.endswith(("ttf", "otf")):
                FONT["lobster"] = os.path.join(r, f)


def font(n, s):
    return ImageFont.truetype(FONT[n], s)


def noise(h, w, beta=1.0, seed=0, ax=1.0, ay=1.0, lo=0, hi=1e9):
    """tiling spectral noise, 0..1, roughly normal around 0.5; ax>1 stretches along x"""
    r = np.random.default_rng(seed)
    f = np.fft.rfft2(r.standard_normal((h, w)))
    fy = np.fft.fftfreq(h)[:, None] * h * ay
    fx = np.fft.rfftfreq(w)[None, :] * w * ax
    k = np.sqrt(fx * fx + fy * fy)
    k[0, 0] = 1
    a = k**-beta
    a[(k < lo) | (k > hi)] = 0
    a[0, 0] = 0
    n = np.fft.irfft2(f * a, s=(h, w))
    n /= n.std() + 1e-9
    return np.clip(0.5 + n * 0.18, 0, 1)


def lerp(a, b, t):
    return a + (b - a) * t


def ss(a, b, x):
    t = np.clip((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def rgb(*c):
    return np.array(c, float) / 255


def save(name, a, q=None):
    a = np.clip(a, 0, 1)
    im = Image.fromarray((a * 255 + 0.5).astype(np.uint8))
    if q:
        im = im.quantize(q, dither=Image.Dither.FLOYDSTEINBERG)
    im.save(os.path.join(OUT, name + ".png"), optimize=True)
    print(name, im.size, flush=True)


def small(name):
    """palette of 256 colours with alpha, if pngquant is there"""
    f = os.path.join(OUT, name + ".png")
    if shutil.which("pngquant"):
        subprocess.run(["pngquant", "--force", "--speed", "1", "--output", f, "256", f], check=False)


def pebbles(h, w, n, r0, r1, seed, depth=1.0):
    """random round stones (height 0..1 and an id field), tiling"""
    r = np.random.default_rng(seed)
    H = np.zeros((h, w))
    I = np.zeros((h, w))
    for _ in range(n):
        x, y = r.uniform(0, w), r.uniform(0, h)
        rad = r0 + (r1 - r0) * r.random() ** 3
        k = int(rad + 2)
        ys = np.arange(int(y) - k, int(y) + k + 1)
        xs = np.arange(int(x) - k, int(x) + k + 1)
        a = r.uniform(0, 3.14)
        e = r.uniform(0.6, 1)
        dx = xs[None, :] - x
        dy = ys[:, None] - y
        u = dx * np.cos(a) + dy * np.sin(a)
        v = (-dx * np.sin(a) + dy * np.cos(a)) / e
        d = 1 - (u * u + v * v) / rad**2
        m = np.sqrt(np.clip(d, 0, 1)) * depth
        yy = ys % h
        xx = xs % w
        cur = H[np.ix_(yy, xx)]
        up = m > cur
        H[np.ix_(yy, xx)] = np.where(up, m, cur)
        I[np.ix_(yy, xx)] = np.where(up, r.random(), I[np.ix_(yy, xx)])
    return H, I


def relief(H, s=1.0):  # light from the upper left, tiling
    return (np.roll(H, 1, 1) - np.roll(H, -1, 1) + np.roll(H, 1, 0) - np.roll(H, -1, 0)) * -s


# ---------------------------------------------------------------- ground
def asphalt():
    n = 1024
    H, I = pebbles(n, n, 26000, 1.5, 6.5, 3)
    fine = noise(n, n, 0.2, 5)
    big = noise(n, n, 1.6, 6)
    g = 0.44 + 0.20 * (I - 0.5) * (H > 0.3) + 0.13 * (H - 0.45) + relief(H, 0.10) + 0.16 * (fine - 0.5) + 0.10 * (big - 0.5)
    g += 0.12 * ((I > 0.975) & (H > 0.35))
    g = 0.5 + (g / g.mean() * 0.5 - 0.5) * 0.72
    save("asphalt", np.repeat(g[..., None], 3, 2) * np.array([1.0, 0.99, 0.97]), 64)


def sand():
    n = 1024
    H, I = pebbles(n, n, 2300, 1.2, 9, 11)
    d = noise(n, n, 1.35, 12)
    f = noise(n, n, 0.35, 13)
    m = noise(n, n, 1.9, 14)
    rip = noise(n, n, 1.0, 15, ax=3, ay=0.7)
    base = lerp(rgb(176, 128, 92)[None, None], rgb(206, 162, 120)[None, None], ss(0.3, 0.7, d)[..., None])
    base = base * (0.86 + 0.30 * (f - 0.5) + 0.28 * (rip - 0.5) + 0.25 * (m - 0.5) + 0.12)[..., None]
    base += relief(noise(n, n, 1.2, 12), 1.6)[..., None]
    st = lerp(rgb(120, 84, 66)[None, None], rgb(204, 176, 150)[None, None], I[..., None])
    a = (H > 0.12)[..., None] * 0.85
    sh = np.clip(np.roll(np.roll(H, 3, 0), 3, 1) - H, 0, 1)
    base = base * (1 - 0.45 * sh[..., None])
    base = lerp(base, st * (0.72 + 0.42 * H[..., None]) + relief(H, 0.12)[..., None], a)
    save("sand", base, 128)


def slabs():
    """port apron: concrete slabs, joints, patches, oil"""
    n = 1024
    f = noise(n, n, 0.3, 21)
    m = noise(n, n, 1.5, 22)
    s = noise(n, n, 1.9, 23)
    g = 0.37 + 0.11 * (f - 0.5) + 0.26 * (m - 0.5) + 0.18 * (s - 0.5)
    yy, xx = np.mgrid[0:n, 0:n]
    for i in range(2):
        for j in range(2):
            g[i * 512 : (i + 1) * 512, j * 512 : (j + 1) * 512] *= 0.93 + 0.14 * np.random.default_rng(i * 2 + j + 7).random()
    e = np.minimum(np.minimum(xx % 512, 512 - xx % 512), np.minimum(yy % 512, 512 - yy % 512))
    wob = noise(n, n, 1.0, 24) * 4
    g *= 1 - 0.62 * np.exp(-((e / (2.0 + wob * 0.7)) ** 2))
    g *= 1 - 0.16 * np.exp(-e / 22)
    cr = np.abs(noise(n, n, 1.7, 25) - 0.5)
    g *= 1 - 0.4 * np.exp(-((cr / 0.0035) ** 2)) * (noise(n, n, 2, 26) > 0.56)
    oil = ss(0.66, 0.86, noise(n, n, 1.5, 27))
    g *= 1 - 0.35 * oil
    save("slabs", g[..., None] * np.array([1.02, 1.0, 0.95]), 96)


def grass():
    """meadow: tufts at two sizes, dry blades, clover, bare spots"""
    n = 1024
    r = np.random.default_rng(31)
    f = noise(n, n, 0.55, 331)
    m = noise(n, n, 1.5, 332)
    d = noise(n, n, 1.9, 333)
    t = noise(n, n, 0.9, 334)
    g = lerp(rgb(74, 92, 34)[None, None], rgb(138, 140, 66)[None, None], ss(0.25, 0.78, m * 0.5 + t * 0.5)[..., None])
    g = lerp(g, rgb(170, 152, 88)[None, None], (ss(0.60, 0.82, d * 0.55 + f * 0.45) * 0.65)[..., None])
    im = Image.new("L", (n * 2, n * 2), 128)
    q = ImageDraw.Draw(im)
    for _ in range(30000):  # blades
        x, y = r.uniform(0, 2 * n, 2)
        a = r.normal(-1.57, 0.55)
        l = r.uniform(10, 34)
        v = int(r.choice([r.uniform(40, 90), r.uniform(165, 235)]))
        for ox in (0, -2 * n if x > 2 * n - 40 else 0):
            for oy in (0, 2 * n if y < 40 else 0):
                q.line((x + ox, y + oy, x + ox + np.cos(a) * l, y + oy + np.sin(a) * l), fill=v, width=int(r.integers(2, 5)))
    b = np.array(im.resize((n, n), Image.LANCZOS)).astype(float) / 255 - 0.5
    g = g * (1 + 0.85 * b + 0.25 * (f - 0.5))[..., None]
    soil = ss(0.70, 0.80, noise(n, n, 1.4, 336))
    g = lerp(g, rgb(112, 88, 60)[None, None] * (0.8 + 0.4 * f)[..., None], (soil * 0.55)[..., None])
    g = g * 0.93
    g = lerp(g, g.mean(-1, keepdims=True) * np.array([1, 1.02, 0.82]), 0.30) * np.array([0.84, 0.93, 0.95])
    save("grass", g, 128)


def dirt():
    """scrapyard ground: oily gravel, wheel ruts, rust dust, bits of metal and glass"""
    n = 1024
    H, I = pebbles(n, n, 5200, 1.2, 7, 41)
    f = noise(n, n, 0.4, 341)
    m = noise(n, n, 1.5, 342)
    w = noise(n, n, 1.7, 343)
    o = ss(0.66, 0.80, noise(n, n, 1.3, 344))
    g = lerp(rgb(104, 88, 72)[None, None], rgb(140, 116, 92)[None, None], ss(0.3, 0.7, m)[..., None]) * (1 + 0.35 * (f - 0.5))[..., None]
    g = lerp(g, rgb(144, 94, 58)[None, None], (ss(0.54, 0.84, w) * 0.36)[..., None])
    st = lerp(rgb(78, 72, 68)[None, None], rgb(168, 156, 140)[None, None], I[..., None])
    st = np.where((I > 0.93)[..., None], rgb(186, 96, 44), st)
    st = np.where(((I > 0.90) & (I < 0.93))[..., None], rgb(70, 120, 124), st)
    a = (H > 0.15)[..., None] * 0.85
    sh = np.clip(np.roll(np.roll(H, 3, 0), 3, 1) - H, 0, 1)
    g = g * (1 - 0.5 * sh[..., None])
    g = lerp(g, st * (0.7 + 0.45 * H[..., None]), a)
    g = g * (1 - 0.34 * o[..., None])
    save("dirt", g, 128)


# ---------------------------------------------------------------- road surface per 100 m cell (x 1024 = 100 m, y 512 = 12 m)
def road(kind, seed, theme):
    # m per pixel across
    h, w = 512, 1024
    r = np.random.default_rng(seed)
    m = 12 / h
    # local x from -40 to 60
    y = (np.arange(h) + 0.5) * m - 6
    X = np.arange(w) / w * 100 - 40
    t = noise(h, w, 1.2, seed + 1, ax=0.12, ay=1.5)
    u = noise(h, w, 0.8, seed + 2, ax=0.05, ay=1.0)
    wear = noise(h, w, 1.4, seed + 3, ax=0.6)
    fine = noise(h, w, 0.3, seed + 4)
    base = dict(port=rgb(66, 68, 73), farm=rgb(106, 104, 100), festival=rgb(60, 61, 70), scrap=rgb(112, 103, 93)).get(
        theme, rgb(112, 108, 103)
    )
    wetlike = theme in ("port", "festival")
    g = np.ones((h, w)) * (0.92 + 0.42 * (t - 0.5) + 0.34 * (wear - 0.5) + 0.10 * (fine - 0.5))
    col = base[None, None] * g[..., None]
    if kind == "start":  # launch pad: poured concrete up to 38 m
        pad = ss(-26, -25.8, X) * (1 - ss(38, 38.2, X))
        p = (pad[None] * (np.abs(y) < 5.6)[:, None])[..., None]
        c = rgb(158, 152, 142) if not wetlike else rgb(104, 106, 108)
        col = lerp(col, c * (0.90 + 0.40 * (wear - 0.5) + 0.2 * (t - 0.5))[..., None], p)
        for jx in np.arange(-26, 39, 8):
            col *= (1 - 0.35 * np.exp(-(((X - jx) / 0.09) ** 2)))[None, :, None]
    rub = np.zeros((h, w))
    for lane in (-2, 2):
        for o, wd in ((-0.92, 0.31), (0.92, 0.31)):
            k = np.exp(-((np.abs(y - lane - o) / wd) ** 3.0))[:, None]
            if kind == "start":
                amt = 0.30 * ss(-26, -12, X) * (1 - 0.6 * ss(6, 60, X)) + 0.16
            else:
                amt = 0.17 + 0 * X
            rub += k * amt[None] * (0.35 + 1.3 * u)
            for _ in range(46 if kind == "start" else 16):  # many single passes of the twin tyres, each a little off
                x0 = r.uniform(-30, 2) if kind == "start" and r.random() < 0.75 else r.uniform(-60, 50)
                ln = r.uniform(8, 55)
                o2 = r.normal(0, 0.17)
                dr = r.normal(0, 0.10)
                q = np.clip((X - x0) / ln, 0, 1)
                on = ((X > x0) & (X < x0 + ln)) * np.minimum(1, np.minimum(q * 9, (1 - q) * 2.2))
                a = r.uniform(0.05, 0.20) * (1.25 if kind == "start" else 0.8)
                c = lane + o + o2 + dr * q * q
                hw = r.uniform(0.10, 0.14)
                for tw in (-0.15, 0.15):
                    rub += np.clip((hw - np.abs(y[:, None] - c[None] - tw)) / 0.035, 0, 1) * on[None] * a * (0.55 + 0.9 * u)
        rub += np.exp(-((np.abs(y - lane) / 1.7) ** 4))[:, None] * 0.16 * (0.4 + 1.2 * t) * (1.5 if kind == "start" else 1)
        for _ in range(9 if kind == "start" else 5):  # single skids, drifting a little
            x0 = r.uniform(-40, 40) if kind != "start" else r.uniform(-24, 8)
            ln = r.uniform(10, 38)
            d = r.uniform(-0.35, 0.35)
            o = r.uniform(-0.2, 0.2)
            if x0 + ln > 58:
                ln = 58 - x0
            s = np.clip((X - x0) / ln, 0, 1)
            on = ((X > x0) & (X < x0 + ln)) * np.sin(np.pi * np.clip(s, 0, 1)) ** 0.4
            for q in (-0.93, 0.93):
                c = lane + o + q + d * s * s
                for dd in (-0.16, 0.0, 0.16):
                    rub += np.exp(-(((y[:, None] - c[None] - dd) / 0.055) ** 2)) * on[None] * r.uniform(0.2, 0.5)
    if wetlike:
        rub *= 0.62
    rub = np.clip(rub, 0, 0.86)
    col = lerp(col, rgb(30, 29, 30)[None, None] * (0.9 + 0.5 * (fine - 0.5))[..., None], rub[..., None])
    # tar seams and repairs
    for _ in range(4):
        yy0 = r.uniform(-5.4, 5.4)
        c = yy0 + 0.35 * (noise(4, w, 1.3, int(r.integers(1e6)))[0] - 0.5)
        on = ss(0.45, 0.5, noise(4, w, 1.5, int(r.integers(1e6)))[0])
        col *= (1 - 0.55 * np.exp(-(((y[:, None] - c[None]) / 0.035) ** 2)) * on[None])[..., None]
    if kind != "start":
        for _ in range(2):
            x0, y0 = r.uniform(-34, 40), r.uniform(-5, 3)
            a = ((X > x0) & (X < x0 + r.uniform(3, 9)))[None] * ((y > y0) & (y < y0 + r.uniform(1.2, 2.4)))[:, None]
            col *= (1 - 0.22 * a)[..., None]
    if theme == "farm":  # mud that tractors carry across, straw
        for _ in range(5):
            x0 = r.uniform(-36, 56)
            k = np.exp(-(((X[None] - x0 - 2.5 * np.sin(y[:, None] * 0.5 + x0)) / 1.1) ** 4)) * ss(
                0.36, 0.62, noise(h, w, 1.0, int(r.integers(1e6)))
            )
            col = lerp(col, rgb(112, 84, 54)[None, None] * (0.8 + 0.5 * (fine - 0.3))[..., None], (k * 0.62)[..., None])
        k = (noise(h, w, 0.12, seed + 31) > 0.93) * ss(0.5, 0.7, noise(h, w, 1.6, seed + 32))
        col = lerp(col, rgb(204, 176, 96)[None, None], (k * 0.75)[..., None])
    if theme == "scrap":  # rust that rain washed out, oil
        k = ss(0.50, 0.78, noise(h, w, 1.35, seed + 33, ax=0.5))
        col = lerp(col, rgb(140, 78, 42)[None, None] * (0.8 + 0.5 * (fine - 0.3))[..., None], (k * 0.36)[..., None])
        k = ss(0.70, 0.80, noise(h, w, 1.3, seed + 34))
        col *= (1 - 0.32 * k)[..., None]
    if theme == "festival" and kind != "start":  # painted shoulders
        sh = ((np.abs(y) > 4.75) & (np.abs(y) < 5.7))[:, None]
        d = (X[None] * 1.0 + np.abs(y)[:, None] * 1.0) % 8
        c1 = np.where((d < 4)[..., None], rgb(236, 44, 120), rgb(28, 190, 204))
        col = lerp(col, c1 * (0.72 + 0.5 * (fine - 0.3))[..., None], (sh * 0.85 * ss(0.2, 0.45, wear + 0.2 * fine))[..., None])
    # paint: edge lines, broken centre line
    worn = ss(0.22, 0.46, noise(h, w, 0.9, seed + 9, ax=0.3) + 0.16 * fine) * 0.72 + 0.22
    white = rgb(226, 222, 210)
    yel = rgb(232, 176, 40)

    def line(c, wd, colr, mask=1.0):
        nonlocal col
        a = np.clip((wd / 2 - np.abs(y - c)) / m + 0.5, 0, 1)[:, None] * worn * mask * (1 - 0.55 * np.clip(rub, 0, 1))
        col = lerp(col, colr[None, None], a[..., None])

    line(-4.35, 0.16, white)
    line(4.35, 0.16, white)
    cm = 1.0 if kind != "start" else (1 - ss(-27, -26, X) * (1 - ss(37, 38, X)))[None]
    line(-0.13, 0.11, yel, cm)
    line(0.13, 0.11, yel, cm)
    edge = ss(5.3, 6.0, np.abs(y)[:, None] + 0.5 * (noise(h, w, 1.2, seed + 12) - 0.5))
    verge = dict(arizona=(178, 136, 99), farm=(78, 90, 49), festival=(78, 90, 49), scrap=(109, 91, 73)).get(theme)
    if verge:
        col = lerp(col, rgb(*verge)[None, None] * (1.0 + 0.6 * (fine - 0.35))[..., None], (edge * 1.0)[..., None])
    # alpha: how glossy / wet (puddles at night, rubber by day)
    pud = ss(0.44, 0.60, noise(h, w, 1.7, seed + 20, ax=0.16) * 0.75 + 0.25 * noise(h, w, 1.1, seed + 21, ax=0.3)) if wetlike else 0
    al = (
        np.clip(0.34 + 0.30 * rub + 0.62 * pud, 0, 1) * (1 - 0.97 * ss(0.1, 0.8, edge) * (theme != "port"))
        if wetlike
        else np.clip(0.12 + 0.75 * rub, 0, 1)
    )
    if wetlike:
        col *= (1 - 0.35 * pud)[..., None]
    save(f"road_{theme}_{kind}", np.dstack([col, al]))
    small(f"road_{theme}_{kind}")


def floor():
    """garage floor 28 x 20 m: sealed concrete, bay lines and numbers, tyre marks, oil; alpha = polish"""
    w, h = 1024, 768
    m = noise(h, w, 1.5, 401)
    f = noise(h, w, 0.4, 402)
    s = noise(h, w, 1.9, 403)
    # Y up = back of the hall
    g = 0.235 + 0.11 * (m - 0.5) + 0.035 * (f - 0.5) + 0.08 * (s - 0.5)
    col = g[..., None] * np.array([0.96, 1.0, 1.05])
    X = (np.arange(w) + 0.5) / w * 28 - 14
    Y = 10 - (np.arange(h) + 0.5) / h * 20
    for j in np.arange(-14, 14.1, 4.6667):
        col *= (1 - 0.40 * np.exp(-(((X - j) / 0.022) ** 2)))[None, :, None]
    for j in np.arange(-10, 10.1, 5):
        col *= (1 - 0.40 * np.exp(-(((Y - j) / 0.022) ** 2)))[:, None, None]
    al = 0.62 + 0.25 * (m - 0.5) - 0.25 * ss(0.6, 0.8, s)
    im = Image.new("L", (w * 2, h * 2), 0)
    d = ImageDraw.Draw(im)
    px = lambda x, y: ((x + 14) / 28 * w * 2, (10 - y) / 20 * h * 2)

    def box(x0, y0, x1, y1, v=255):
        a, b = px(x0, y1), px(x1, y0)
        d.rectangle((*a, *b), fill=v)

    for c in (-7.6, 0, 7.6):
        for x in (c - 2.45, c + 2.45):
            box(x - 0.06, -5.6, x + 0.06, 5.4)
        box(c - 2.45, 5.3, c + 2.45, 5.42)
    p = np.array(im.resize((w, h), Image.LANCZOS)).astype(float) / 255
    wear = ss(0.30, 0.52, noise(h, w, 0.9, 405) + 0.12 * f) * 0.85 + 0.1
    col = lerp(col, rgb(236, 176, 30)[None, None], (p * wear)[..., None])
    im = Image.new("L", (w * 2, h * 2), 0)
    d = ImageDraw.Draw(im)
    for i, c in enumerate((-7.6, 0, 7.6)):
        q = px(c, -6.55)
        d.text(q, str(i + 1), font=font("bebas", 150), fill=255, anchor="mm")
    p = np.array(im.resize((w, h), Image.LANCZOS)).astype(float) / 255
    col = lerp(col, rgb(232, 232, 226)[None, None], (p * wear)[..., None])
    r = np.random.default_rng(9)
    rub = np.zeros((h, w))
    for c in (-7.6, 0, 7.6):
        for sd in (-1, 1):
            for _ in range(7):
                o = r.normal(0, 0.10)
                b = r.normal(0, 0.25)
                q = c + sd * 0.98 + o + b * ((Y + 6) / 12) ** 2
                rub += (np.exp(-(((X[None] - q[:, None]) / 0.13) ** 4)) * r.uniform(0.03, 0.13)) * (
                    (Y > r.uniform(-10, -4)) & (Y < r.uniform(1, 5))
                )[:, None]
        for _ in range(5):
            ox, oy, rr = c + r.normal(0, 0.6), r.uniform(-3, 4), r.uniform(0.15, 0.6)
            dd = np.hypot(X[None] - ox, (Y[:, None] - oy)) / rr + 0.8 * (m - 0.5) * 2
            k = ss(1.05, 0.75, dd)
            col *= (1 - 0.45 * k)[..., None]
            al = al + 0.25 * k
    col = lerp(col, rgb(34, 34, 36)[None, None], np.clip(rub, 0, 0.7)[..., None])
    save("floor_map", np.dstack([col, np.clip(al, 0.1, 1)]))
    n = 512
    H, I = pebbles(n, n, 2500, 0.8, 2.2, 411)
    g = 0.5 + 0.10 * (noise(n, n, 0.5, 412) - 0.5) + 0.10 * (noise(n, n, 1.2, 413) - 0.5) - 0.05 * H
    save("floor", np.repeat((g / g.mean() * 0.5)[..., None], 3, 2), 64)


def floors():
    """store: dark stone with brass lines; podium: black stage with a star; photo corner: plain"""
    w, h = 1024, 853
    m = noise(h, w, 1.4, 501)
    f = noise(h, w, 0.3, 502)
    v = np.abs(noise(h, w, 1.25, 503) - 0.5)
    g = 0.20 + 0.05 * (m - 0.5) + 0.03 * (f - 0.5) + 0.11 * np.exp(-((v / 0.010) ** 2)) * ss(0.42, 0.6, m)
    col = g[..., None] * np.array([0.96, 0.98, 1.06])
    X = (np.arange(w) + 0.5) / w * 24 - 12
    Y = 10 - (np.arange(h) + 0.5) / h * 20
    for j in np.arange(-12, 12.1, 3):
        col = lerp(col, rgb(150, 108, 52)[None, None], (np.exp(-(((X - j) / 0.018) ** 2))[None, :] * np.ones((h, 1)))[..., None] * 0.8)
    for j in np.arange(-10, 10.1, 3.3333):
        col = lerp(col, rgb(150, 108, 52)[None, None], (np.exp(-(((Y - j) / 0.018) ** 2))[:, None] * np.ones((1, w)))[..., None] * 0.8)
    save("floor_store", np.dstack([col, np.clip(0.80 + 0.2 * (m - 0.5), 0, 1)]))
    small("floor_store")
    w, h = 1024, 791
    m = noise(h, w, 1.4, 511)
    f = noise(h, w, 0.4, 512)
    X, Y = np.meshgrid((np.arange(w) + 0.5) / w * 44 - 22, 17 - (np.arange(h) + 0.5) / h * 34)
    r = np.hypot(X, Y + 1)
    a = np.arctan2(Y + 1, X)
    ray = ss(-0.04, 0.04, np.sin(a * 12)) * ss(6, 7, r) * (1 - ss(15, 21, r))
    col = (0.17 + 0.05 * (m - 0.5) + 0.05 * (f - 0.5))[..., None] * np.array([1, 0.96, 1.12])
    col = lerp(col, rgb(122, 34, 84)[None, None], (ray * 0.55 * (0.7 + 0.6 * (f - 0.3)))[..., None])
    for q in np.arange(-22, 22.1, 2):
        col = col * (1 - 0.35 * np.exp(-(((X - q) / 0.025) ** 2)))[..., None]
        col = col * (1 - 0.35 * np.exp(-(((Y - q) / 0.025) ** 2)))[..., None]
    save("floor_podium", np.dstack([col, np.clip(0.62 + 0.5 * (m - 0.5), 0.1, 1)]))
    small("floor_podium")
    save("floor_photo", np.dstack([np.ones((64, 64, 3)) * 0.600 * np.array([0.995, 1, 1.01]), np.ones((64, 64)) * 0.5]))


# ---------------------------------------------------------------- trim sheet: 8 m wide, 128 px/m, strips tile along u
STRIPS = {}  # name: (y0, y1) in pixels


def trim():
    w = 1024
    rows = []
    y = [0]

    def add(name, a):
        h = a.shape[0]
        if a.ndim == 2:
            a = np.repeat(a[..., None], 3, 2)
        STRIPS[name] = (y[0], y[0] + h)
        y[0] += h
        rows.append(a)

    X = np.arange(w)

    def dirt(h, seed, k=0.35):  # runs down from the top edge, gathers at the foot
        v = np.linspace(0, 1, h)[:, None]
        run = noise(h, w, 1.1, seed, ax=1.6, ay=0.12)
        spl = noise(h, w, 1.4, seed + 1)
        return 1 - k * (0.55 * ss(0.45, 0.8, run) + 0.8 * ss(0.72, 1.0, v + 0.35 * (spl - 0.5)) + 0.25 * (spl - 0.5))

    # container side 320 px = 2.5 m
    h = 320
    ph = (X / 1024 * 28) % 1
    p = ss(0.12, 0.26, ph) - ss(0.62, 0.76, ph)
    lightp = 0.80 + 0.10 * p + 0.34 * (np.exp(-(((ph - 0.69) / 0.06) ** 2))) - 0.34 * np.exp(-(((ph - 0.19) / 0.06) ** 2))
    a = np.tile(lightp, (h, 1)) * dirt(h, 31, 0.30)
    f = noise(h, w, 0.5, 33)
    a *= 0.95 + 0.12 * (f - 0.5)
    fr = np.ones(h)
    fr[:20] = 1.12
    fr[20:24] = 0.55
    fr[-26:] = 1.05
    fr[-30:-26] = 0.5
    flat = np.zeros(h, bool)
    flat[:20] = True
    flat[-26:] = True
    a = np.where(flat[:, None], 0.86 * dirt(h, 35, 0.3), a) * fr[:, None]
    c = np.repeat(a[..., None], 3, 2)
    ru = ss(0.70, 0.84, noise(h, w, 1.3, 36, ay=0.5) * 0.8 + 0.2 * f)
    c = lerp(c, rgb(128, 70, 42)[None, None] * (0.7 + 0.6 * f)[..., None], (ru * 0.75)[..., None])
    add("container", c)
    # corrugated roofing, 96 px
    h = 96
    a = 0.74 + 0.20 * np.sin(X / 1024 * 2 * np.pi * 64)
    a = np.tile(a, (h, 1)) * dirt(h, 41, 0.22) * (0.94 + 0.16 * (noise(h, w, 1.0, 42) - 0.3))
    c = np.repeat(a[..., None], 3, 2)
    ru = ss(0.74, 0.90, noise(h, w, 1.4, 43, ay=0.4))
    c = lerp(c, rgb(146, 100, 72)[None, None] * a[..., None], (ru * 0.5)[..., None])
    add("corrugated", c)
    # concrete, 128 px = 1 m with a joint every 4 m
    h = 128
    a = 0.70 + 0.22 * (noise(h, w, 1.2, 51) - 0.5) + 0.12 * (noise(h, w, 0.3, 52) - 0.5)
    a *= dirt(h, 53, 0.42)
    H, I = pebbles(h, w, 260, 0.8, 2.6, 54)
    a *= 1 - 0.38 * H
    j = np.minimum(X % 512, 512 - X % 512)
    a *= (1 - 0.6 * np.exp(-((j / 2.2) ** 2)))[None]
    a[:4] *= 1.18
    add("concrete", a[..., None] * np.array([1.02, 1.0, 0.95]))
    # painted steel plate with weld seams and bolts, 96 px
    h = 96
    a = 0.82 + 0.10 * (noise(h, w, 1.2, 61) - 0.5) + 0.05 * (noise(h, w, 0.3, 62) - 0.5)
    a *= dirt(h, 63, 0.22)
    j = X % 256
    a *= (1 - 0.45 * np.exp(-(((j - 128) / 1.6) ** 2)))[None]
    a[:3] *= 1.2
    a[-3:] *= 0.65
    for bx in range(0, w, 32):
        for by in (10, h - 11):
            a[by - 2 : by + 3, bx + 14 : bx + 19] *= 0.72
            a[by - 2 : by, bx + 14 : bx + 18] *= 1.75
    add("steel", a)
    # wood planks, 96 px = 4 planks
    h = 96
    gr = noise(h, w, 0.9, 71, ax=0.10, ay=1.2)
    a = 0.62 + 0.5 * (gr - 0.5) + 0.2 * (noise(h, w, 1.3, 72) - 0.5)
    for i in range(4):
        a[i * 24 : (i + 1) * 24] *= 0.85 + 0.3 * np.random.default_rng(i + 3).random()
        a[i * 24 : i * 24 + 2] *= 0.4
    add("wood", a[..., None] * rgb(214, 170, 122) * 1.25)
    # roll-door slats 96 px
    h = 96
    Y = np.arange(h) % 16
    s = np.array([0.45, 0.7, 0.95, 1.05, 1.05, 1.0, 0.98, 0.96, 0.94, 0.92, 0.9, 0.88, 0.85, 0.8, 0.7, 0.55])[Y]
    a = np.tile((s * 0.8)[:, None], (1, w)) * (0.94 + 0.24 * (noise(h, w, 1.2, 81, ax=0.4) - 0.5))
    add("slats", a)
    # glass / windows 64 px, lit window row 64 px (port, garage)
    h = 64
    a = np.zeros((h, w, 3)) + rgb(52, 66, 78)
    a *= np.linspace(1.5, 0.8, h)[:, None, None]
    j = X % 128
    a[:, (j < 5) | (j > 123)] = rgb(150, 150, 148)
    a[:4] = rgb(150, 150, 148)
    a[-4:] = rgb(130, 130, 128)
    add("glass", a)
    # grille / vents 32 px ; rubber 32 px ; plain white 32 px
    h = 32
    Y = np.arange(h) % 8
    add("vents", np.tile(np.where(Y < 3, 0.18, 0.62 + 0.05 * Y)[:, None], (1, w)) * 0.9)
    h = 32
    add("rubber", 0.22 + 0.12 * (noise(h, w, 0.6, 91) - 0.5) + 0.05 * (np.sin(X / 1024 * 2 * np.pi * 128) > 0)[None])
    h = 32
    add("plain", np.ones((h, w)) * (0.96 + 0.05 * (noise(h, w, 0.5, 92) - 0.5)))
    h = 32
    st = (X[None] + np.arange(h)[:, None]) % 64 < 32
    a = np.where(st[..., None], rgb(236, 178, 28), rgb(28, 27, 27))
    add("hazard", a * dirt(h, 95, 0.2)[..., None])
    im = np.concatenate(rows, 0)
    print("trim rows", im.shape, STRIPS)
    pad = np.ones((1024 - im.shape[0], w, 3)) * 0.9
    im = np.concatenate([im, pad], 0)
    save("trim", im)
    import json

    json.dump(STRIPS, open(os.path.join(OUT, "trim.json"), "w"))


# ---------------------------------------------------------------- signs (all brands invented)
def text(d, xy, s, f, size, fill, anchor="mm", maxw=None, **k):
    while maxw and d.textlength(s, font=font(f, size)) > maxw and size > 8:
        size -= 2
    d.text(xy, s, font=font(f, size), fill=fill, anchor=anchor, **k)


def banner(i):
    W, H = 512 * 2, 128 * 2
    im = Image.new("RGB", (W, H))
    d = ImageDraw.Draw(im)

    def bg(c):
        d.rectangle((0, 0, W, H), fill=c)

    if i == 0:
        bg("#c8281e")
        d.polygon([(0, 0), (190, 0), (90, H), (0, H)], fill="#f6efe2")
        d.polygon([(210, 0), (235, 0), (135, H), (110, H)], fill="#f6efe2")
        text(d, (590, 134), "BRAVANT TYRES", "bebas", 190, "#fff8ea", maxw=740)
    if i == 1:
        bg("#0e3d4d")
        d.ellipse((40, 28, 240, 228), fill="#f2a81d")
        d.polygon([(140, 50), (195, 160), (140, 205), (85, 160)], fill="#0e3d4d")
        text(d, (620, 134), "KELVO OIL", "spartan", 170, "#f2a81d", maxw=700)
    if i == 2:
        bg("#f2b21b")
        text(d, (512, 120), "Dunehawk", "lobster", 210, "#20252b", maxw=760)
        d.rectangle((0, 222, W, H), fill="#20252b")
        text(d, (512, 239), "OFF-HIGHWAY SUSPENSION", "roboto", 28, "#f2b21b")
    if i == 3:
        bg("#f1ede4")
        d.rectangle((0, 0, W, 34), fill="#1c5fa8")
        d.rectangle((0, H - 34, W, H), fill="#c8281e")
        text(d, (512, 134), "OXBOLT TOOLS", "roboto", 150, "#1d2733", maxw=880)
    if i == 4:
        bg("#17191d")
        d.polygon(
            [(40, 200), (120, 50), (160, 120), (200, 50), (280, 200), (220, 200), (190, 140), (160, 200), (130, 140), (100, 200)],
            fill="#27c0b1",
        )
        text(d, (640, 134), "VULKARI TURBO", "cond", 150, "#f3f3ee", maxw=680)
    if i == 5:
        bg("#1f7a4d")
        text(d, (512, 118), "PISTONFIZZ", "bebas", 220, "#f9f3d6", maxw=860, stroke_width=8, stroke_fill="#0c3b25")
        for x in range(30, W, 73):
            d.ellipse((x, 14 + (x * 37) % 200, x + 16, 30 + (x * 37) % 200), outline="#9be0ad", width=4)
    if i == 6:
        bg("#e8641b")
        d.rectangle((0, 0, 250, H), fill="#191b20")
        text(d, (125, 134), "GL", "cond", 170, "#e8641b")
        text(d, (635, 134), "GRITLINE BRAKES", "bebas", 170, "#191b20", maxw=730)
    if i == 7:
        bg("#23346b")
        text(d, (512, 134), "HALVERN DIESEL", "spartan", 140, "#ffffff", maxw=860)
        d.rectangle((0, 18, W, 28), fill="#e9c341")
        d.rectangle((0, H - 28, W, H - 18), fill="#e9c341")
    return im.resize((512, 128), Image.LANCZOS)


def led(i):
    """what the big screens of the festival show"""
    W, H = 1024, 512
    y, x = np.mgrid[0:H, 0:W]
    r = np.hypot(x - 512, (y - 330) * 1.0)
    a = np.arctan2(y - 330, x - 512)
    if i == 0:
        ray = 0.5 + 0.5 * np.sign(np.sin(a * 14))
        t = np.clip(r / 620, 0, 1)[..., None]
        g = lerp(rgb(255, 210, 70), rgb(240, 40, 120), ss(0, 0.55, t))
        g = lerp(g, rgb(60, 20, 120), ss(0.5, 1, t))
        g = g * (0.62 + 0.45 * ray[..., None])
        im = Image.fromarray((np.clip(g, 0, 1) * 255).astype(np.uint8))
        d = ImageDraw.Draw(im)
        d.ellipse((362, 180, 662, 480), fill="#fff3c0")
        k = "#1a0c2c"
        # front of a truck
        d.polygon([(352, 470), (352, 300), (392, 210), (632, 210), (672, 300), (672, 470)], fill=k)
        d.rectangle((410, 236, 614, 300), fill="#ff7a3a")
        d.rectangle((430, 330, 594, 440), fill="#ffd060")
        for q in range(446, 590, 22):
            d.rectangle((q, 330, q + 9, 440), fill=k)
        for q in (366, 620):
            d.rectangle((q, 372, q + 38, 402), fill="#ffffff")
        for q in (330, 676):
            d.rectangle((q, 120, q + 18, 420), fill=k)
        d.rectangle((320, 452, 704, 496), fill=k)
    else:
        g = np.ones((H, W, 3)) * rgb(14, 8, 34)
        im = Image.fromarray((g * 255).astype(np.uint8))
        d = ImageDraw.Draw(im)
        q = np.random.default_rng(5)
        for k in range(32):
            hh = int(60 + 240 * abs(np.sin(k * 0.41)) * q.uniform(0.5, 1))
            c = np.array([255, 60, 140]) * (1 - k / 31) + np.array([30, 220, 255]) * k / 31
            for z in range(0, hh, 18):
                d.rectangle((k * 32 + 4, H - z - 14, k * 32 + 27, H - z - 3), fill=tuple(int(v) for v in c))
        text(d, (512, 130), "THUNDERFIELD", "spartan", 150, "#ffffff", maxw=960, stroke_width=5, stroke_fill="#0e0822")
        text(d, (512, 236), "TRUCKS  ·  BASS  ·  FIRE", "bebas", 74, "#ffd34a")
    a = np.array(im.resize((512, 256), Image.LANCZOS)).astype(float)
    yy, xx = np.mgrid[0:256, 0:512]
    a *= (1 - 0.16 * ((xx % 4 == 0) | (yy % 4 == 0)))[..., None]
    return Image.fromarray(np.clip(a, 0, 255).astype(np.uint8))


def more_signs(put):
    # made by impostors.py; without it the old sheet's picture stays
    f = os.path.join(tempfile.gettempdir(), "track_look", "wrecks.png")
    old = Image.open(os.path.join(OUT, "signs.png")).convert("RGB") if os.path.exists(os.path.join(OUT, "signs.png")) else None
    if os.path.exists(f):
        put("wrecks", Image.open(f).convert("RGB").resize((1024, 384), Image.LANCZOS), 0, 1024)
    elif old and old.height > 1024:
        put("wrecks", old.crop((0, 1024, 1024, 1408)), 0, 1024)
    else:
        put("wrecks", Image.new("RGB", (1024, 384), "#7a5a44"), 0, 1024)
    put("led0", led(0), 0, 1408)
    put("led1", led(1), 512, 1408)
    W, H = 1024, 512
    b = Image.new("RGB", (W, H), "#f6e7b8")
    q = ImageDraw.Draw(b)
    q.rectangle((0, 300, W, H), fill="#d9a02c")
    for i in range(40):
        q.polygon(
            [(i * 28 - 40, H), (i * 28 - 12, H), (512 + (i - 20) * 6 + 3, 300), (512 + (i - 20) * 6, 300)],
            fill="#c07f1c" if i % 2 else "#e6b544",
        )
    q.polygon([(90, 310), (90, 190), (150, 120), (250, 120), (310, 190), (310, 310)], fill="#b0281c")
    q.rectangle((165, 220, 235, 310), fill="#fff4dd")
    q.line((165, 220, 235, 310), fill="#b0281c", width=8)
    q.line((235, 220, 165, 310), fill="#b0281c", width=8)
    q.rectangle((330, 130, 380, 310), fill="#9aa4a8")
    q.pieslice((330, 104, 380, 156), 180, 360, fill="#7c888c")
    text(q, (680, 120), "Harvest Mile", "lobster", 150, "#7a1a12", maxw=600)
    text(q, (680, 232), "TRUCK DRAGS & COUNTY FAIR", "bebas", 64, "#3d4a1c", maxw=580)
    q.rectangle((0, 430, W, H), fill="#7a1a12")
    text(q, (512, 472), "PIE  ·  TORQUE  ·  LIVESTOCK", "roboto", 50, "#ffe9b4")
    put("bill2", b.resize((512, 256), Image.LANCZOS), 0, 1664)
    g = np.ones((H, W, 3)) * rgb(196, 132, 30) * (0.75 + 0.5 * noise(H, W, 1.3, 77))[..., None]
    ru = ss(0.58, 0.72, noise(H, W, 1.5, 78))
    g = lerp(g, rgb(104, 52, 28)[None, None], ru[..., None] * 0.85)
    b = Image.fromarray((np.clip(g, 0, 1) * 255).astype(np.uint8))
    q = ImageDraw.Draw(b)
    for x in range(-60, W, 90):
        q.polygon([(x, H), (x + 45, H), (x + 105, H - 60), (x + 60, H - 60)], fill="#17161a")
    text(q, (512, 150), "RUSTLINE YARD", "bebas", 230, "#17161a", maxw=960)
    text(q, (512, 330), "WE CRUSH.  YOU RACE.", "cond", 110, "#f7ead0", maxw=940, stroke_width=4, stroke_fill="#17161a")
    put("bill3", b.resize((512, 256), Image.LANCZOS), 512, 1664)
    for i, (t, c, k) in enumerate(
        (
            ("BURGERS", "#c8281e", "#fff4dd"),
            ("NOODLES", "#0e3d4d", "#ffd34a"),
            ("LEMONADE", "#f2d21b", "#28501c"),
            ("ICE CREAM", "#f08ab4", "#ffffff"),
            ("TACOS", "#1f7a4d", "#ffe9b4"),
            ("PANCAKES", "#e8641b", "#fff4dd"),
            ("COFFEE", "#3a2418", "#f0d8b0"),
            ("FAN SHOP", "#17191d", "#35d6e8"),
        )
    ):
        b = Image.new("RGB", (256, 128), c)
        q = ImageDraw.Draw(b)
        q.rectangle((6, 6, 249, 121), outline=k, width=5)
        text(q, (128, 68), t, "bebas", 84, k, maxw=226)
        put("stall%d" % i, b.resize((128, 64), Image.LANCZOS), i * 128, 1920)
    for i, t in enumerate(("1/8 MILE", "1/4 MILE", "1/2 MILE", "3/4 MILE")):
        b = Image.new("RGB", (512, 128), "#f4c21c")
        q = ImageDraw.Draw(b)
        for x in (0, 448):
            for k in range(8):
                q.rectangle(
                    (x + (k % 4) * 16, (k // 4) * 64 + (k % 2) * 32, x + (k % 4) * 16 + 15, (k // 4) * 64 + (k % 2) * 32 + 31),
                    fill="#17181a",
                )
        text(q, (256, 68), t, "spartan", 92, "#17181a", maxw=370)
        put("gate%d" % i, b.resize((256, 64), Image.LANCZOS), i * 256, 1984)


def signs():
    S = Image.new("RGB", (1024, 2048), "#dddddd")
    d = ImageDraw.Draw(S)
    R = {}

    def put(n, im, x, y):
        S.paste(im, (x, y))
        R[n] = (x, y, x + im.width, y + im.height)

    for i in range(8):
        put(f"banner{i}", banner(i), 0, i * 128)
    # billboards 512x256
    W, H = 1024, 512
    g = np.linspace(0, 1, H)[:, None, None]
    sky = lerp(rgb(250, 170, 60), rgb(196, 52, 40), g) * np.ones((H, W, 1))
    b = Image.fromarray((sky * 255).astype(np.uint8))
    q = ImageDraw.Draw(b)
    q.ellipse((640, 90, 940, 390), fill="#ffe9b0")
    q.polygon(
        [
            (0, 400),
            (120, 330),
            (160, 240),
            (330, 240),
            (370, 330),
            (520, 380),
            (620, 300),
            (640, 220),
            (800, 215),
            (830, 300),
            (1024, 380),
            (1024, 512),
            (0, 512),
        ],
        fill="#5a1f28",
    )
    text(q, (420, 120), "Coyote Flats", "lobster", 170, "#fff6dd", maxw=760, stroke_width=6, stroke_fill="#5a1f28")
    text(q, (512, 446), "HEAVY TRUCK DRAGS  ·  ALL WEEKEND", "bebas", 74, "#ffd98a", maxw=960)
    put("bill0", b.resize((512, 256), Image.LANCZOS), 512, 0)
    b = Image.new("RGB", (W, H), "#0b2a4a")
    q = ImageDraw.Draw(b)
    for i in range(9):
        q.polygon([(0, 60 * i), (1024, 60 * i - 260), (1024, 60 * i - 232), (0, 60 * i + 28)], fill="#113a63")
    text(q, (512, 190), "SALTPORT", "spartan", 200, "#ffffff", maxw=900)
    text(q, (512, 340), "NIGHT HAUL SERIES", "cond", 110, "#35d6e8", maxw=900)
    q.rectangle((0, 440, W, H), fill="#e8641b")
    text(q, (512, 478), "DOCK 9  /  GATE OPENS 21:00", "bebas", 62, "#0b2a4a")
    put("bill1", b.resize((512, 256), Image.LANCZOS), 512, 256)
    # start / finish beam, 512x96 each
    for n, s, c1, c2, y in (("start", "START", "#15803c", "#ffffff", 512), ("finish", "FINISH", "#16181c", "#ffffff", 608)):
        b = Image.new("RGB", (1024, 192), c1)
        q = ImageDraw.Draw(b)
        for x in range(0, 1024, 48):
            for k in range(4):
                if not 250 < x < 760 and (x // 48 + k) % 2:
                    q.rectangle((x, k * 48, x + 47, k * 48 + 47), fill="#f2f2ee")
                elif not 250 < x < 760:
                    q.rectangle((x, k * 48, x + 47, k * 48 + 47), fill="#131416")
        text(q, (512, 102), s, "spartan", 150, c2)
        put(n, b.resize((512, 96), Image.LANCZOS), 512, y)
    # distance boards 128x128: 50 100 150 200 / 1/8 1/4 ...
    for i, s in enumerate(("100", "200", "300", "50")):
        b = Image.new("RGB", (256, 256), "#f4c21c")
        q = ImageDraw.Draw(b)
        q.rectangle((10, 10, 245, 245), outline="#17181a", width=8)
        text(q, (128, 116), s, "bebas", 170, "#17181a", maxw=210)
        text(q, (128, 212), "METRES", "roboto", 34, "#17181a")
        put("dist" + s, b.resize((128, 128), Image.LANCZOS), 512 + i * 128, 704)
    b = Image.new("RGB", (128, 128), "#f0efea")
    q = ImageDraw.Draw(b)
    for i in range(4):
        for j in range(4):
            if (i + j) % 2:
                q.rectangle((i * 32, j * 32, i * 32 + 31, j * 32 + 31), fill="#141517")
    put("check", b, 512, 832)
    # scoreboard, LED on black
    b = Image.new("RGB", (512, 256), "#0a0b0c")
    q = ImageDraw.Draw(b)
    text(q, (128, 34), "LEFT", "roboto", 34, "#d8d8d8")
    text(q, (384, 34), "RIGHT", "roboto", 34, "#d8d8d8")
    for x, a, c in ((128, "12.418", "158.2"), (384, "12.506", "154.9")):
        text(q, (x, 108), a, "seg", 58, "#ffb020")
        text(q, (x, 196), c, "seg", 50, "#ff4a2a")
    put("score", b.resize((256, 128), Image.LANCZOS), 640, 832)
    # flag / pennant colours
    b = Image.new("RGB", (128, 128), "#c8281e")
    q = ImageDraw.Draw(b)
    q.rectangle((0, 0, 42, 128), fill="#f4efe4")
    q.rectangle((43, 0, 85, 128), fill="#0e3d4d")
    put("stripes", b, 896, 832)
    # container marks on transparent-looking tint: light letters on mid grey are multiplied by the container colour
    for i, (s, f) in enumerate((("MERIDAWN", "spartan"), ("HARKLINE", "cond"))):
        b = Image.new("RGB", (512, 128), (190, 190, 190))
        q = ImageDraw.Draw(b)
        for x in range(0, 512, 18):
            q.rectangle((x, 0, x + 3, 128), fill=(150, 150, 150))
            q.rectangle((x + 4, 0, x + 6, 128), fill=(214, 214, 214))
        text(q, (256, 66), s, f, 96, (255, 255, 255), maxw=480)
        put("mark%d" % i, b.resize((256, 64), Image.LANCZOS), 512 + i * 256, 960)
    more_signs(put)
    S.save(os.path.join(OUT, "signs.png"), optimize=True)
    import json

    json.dump(R, open(os.path.join(OUT, "signs.json"), "w"))
    print("signs")


def glow():
    """additive cards, 512x256: [0] round glow, [1] light cone (top = lamp)"""
    n = 256
    y, x = np.mgrid[0:n, 0:n]
    r = np.hypot(x - 127.5, y - 127.5) / 127.5
    a = np.clip(1 - r, 0, 1) ** 2 * 0.35 + np.exp(-((r / 0.10) ** 2)) * 0.9 + np.exp(-((r / 0.30) ** 2)) * 0.22
    a *= ss(1, 0.8, r)
    v = (y + 0.5) / n
    half = 0.05 + 0.42 * v
    c = np.exp(-((np.abs(x / n - 0.5) / half * 1.35) ** 2.6)) * (1 - v) ** 1.3 * 0.55 * ss(0, 0.03, v)
    im = np.concatenate([a, c], 1)
    save("glow", np.repeat(np.clip(im, 0, 1)[..., None], 3, 2))


def smoke():
    """four dust puffs in a 512 sheet, white with alpha"""
    n = 256
    A = np.zeros((512, 512))
    y, x = np.mgrid[0:n, 0:n]
    r = np.hypot(x - 127.5, y - 127.5) / 127.5
    L = np.ones((512, 512))
    for i in range(4):
        f = noise(n, n, 1.5, 600 + i)
        d = np.clip(1 - (r + 0.55 * (f - 0.5)) * 1.12, 0, 1) ** 1.35 * (0.55 + 0.9 * (noise(n, n, 1.3, 620 + i) - 0.15))
        d *= ss(1, 0.82, r)
        q, p = divmod(i, 2)
        A[q * n : (q + 1) * n, p * n : (p + 1) * n] = np.clip(d, 0, 1)
        L[q * n : (q + 1) * n, p * n : (p + 1) * n] = 0.80 + 0.22 * (1 - y / n) + 0.25 * (f - 0.5)
    save("smoke", np.dstack([L, L, L, A]))


JOBS = dict(
    smoke=smoke,
    asphalt=asphalt,
    sand=sand,
    slabs=slabs,
    grass=grass,
    dirt=dirt,
    trim=trim,
    signs=signs,
    glow=glow,
    floor=floor,
    floors=floors,
)
for ti, th in enumerate(("arizona", "port", "farm", "festival", "scrap")):
    for i, k in enumerate(("start", "run", "finish")):
        JOBS[f"road_{th}_{k}"] = lambda k=k, i=i, th=th, ti=ti: road(k, 100 + i * 50 + 7 * ti, th)
if __name__ == "__main__":
    for n in sys.argv[1:] or JOBS:
        JOBS[n]()
