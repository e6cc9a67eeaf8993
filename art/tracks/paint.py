"""Paints every tiling texture, the trim sheet, the sign atlas and the glow sheet.
   python3 paint.py [names...]      (numpy + Pillow, no Blender needed)"""
import functools, glob, json, os, sys, shutil, subprocess, tempfile
import numpy as np
from PIL import Image, ImageDraw, ImageFont

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "tracks", "textures")
FONTS = dict(
    bebas="opentype/bebas-neue/BebasNeue-Bold.otf",
    spartan="opentype/league-spartan/LeagueSpartan-Bold.otf",
    lobster="*/lobster/lobster.?tf",
    roboto="truetype/roboto-fontface/roboto/Roboto-Black.ttf",
    cond="truetype/roboto-fontface/roboto-condensed/Roboto-Condensed-BoldItalic.ttf",
    seg="truetype/dseg/DSEG7Classic-Regular.ttf",
)


@functools.cache
def font(name, size):
    return ImageFont.truetype(glob.glob("/usr/share/fonts/" + FONTS[name])[0], size)


def noise(height, width, falloff=1.0, seed=0, stretch_x=1.0, stretch_y=1.0, coarsest=0, finest=1e9):
    """tiling spectral noise, 0..1, roughly normal around 0.5; stretch_x < 1 draws it out along x"""
    dice = np.random.default_rng(seed)
    spectrum = np.fft.rfft2(dice.standard_normal((height, width)))
    frequency_y = np.fft.fftfreq(height)[:, None] * height * stretch_y
    frequency_x = np.fft.rfftfreq(width)[None, :] * width * stretch_x
    k = np.sqrt(frequency_x * frequency_x + frequency_y * frequency_y)
    k[0, 0] = 1
    amplitude = k**-falloff
    amplitude[(k < coarsest) | (k > finest)] = 0
    amplitude[0, 0] = 0
    n = np.fft.irfft2(spectrum * amplitude, s=(height, width))
    n /= n.std() + 1e-9
    return np.clip(0.5 + n * 0.18, 0, 1)


def lerp(a, b, t):
    return a + (b - a) * t


def smoothstep(a, b, x):
    t = np.clip((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def rgb(*c):
    return np.array(c, float) / 255


def save(name, pixels, colours=None):
    pixels = np.clip(pixels, 0, 1)
    image = Image.fromarray((pixels * 255 + 0.5).astype(np.uint8))
    if colours:
        image = image.quantize(colours, dither=Image.Dither.FLOYDSTEINBERG)
    image.save(os.path.join(OUT, name + ".png"), optimize=True)
    print(name, image.size, flush=True)


def small(name):
    """palette of 256 colours with alpha, if pngquant is there"""
    path = os.path.join(OUT, name + ".png")
    if shutil.which("pngquant"):
        subprocess.run(["pngquant", "--force", "--speed", "1", "--output", path, "256", path], check=False)


def pebbles(height, width, count, smallest, largest, seed, depth=1.0):
    """random round stones (height 0..1 and an id field), tiling"""
    dice = np.random.default_rng(seed)
    heights = np.zeros((height, width))
    tones = np.zeros((height, width))
    for _ in range(count):
        x, y = dice.uniform(0, width), dice.uniform(0, height)
        radius = smallest + (largest - smallest) * dice.random() ** 3
        k = int(radius + 2)
        near_rows = np.arange(int(y) - k, int(y) + k + 1)
        near_columns = np.arange(int(x) - k, int(x) + k + 1)
        turn = dice.uniform(0, 3.14)
        flatness = dice.uniform(0.6, 1)
        from_x = near_columns[None, :] - x
        from_y = near_rows[:, None] - y
        u = from_x * np.cos(turn) + from_y * np.sin(turn)
        v = (-from_x * np.sin(turn) + from_y * np.cos(turn)) / flatness
        inside = 1 - (u * u + v * v) / radius**2
        dome = np.sqrt(np.clip(inside, 0, 1)) * depth
        rows = near_rows % height
        columns = near_columns % width
        present = heights[np.ix_(rows, columns)]
        higher = dome > present
        heights[np.ix_(rows, columns)] = np.where(higher, dome, present)
        tones[np.ix_(rows, columns)] = np.where(higher, dice.random(), tones[np.ix_(rows, columns)])
    return heights, tones


def relief(heights, strength=1.0):  # light from the upper left, tiling
    return (np.roll(heights, 1, 1) - np.roll(heights, -1, 1) + np.roll(heights, 1, 0) - np.roll(heights, -1, 0)) * -strength


# ---------------------------------------------------------------- ground
def asphalt():
    n = 1024
    heights, tones = pebbles(n, n, 26000, 1.5, 6.5, 3)
    fine = noise(n, n, 0.2, 5)
    big = noise(n, n, 1.6, 6)
    grey = (
        0.44
        + 0.20 * (tones - 0.5) * (heights > 0.3)
        + 0.13 * (heights - 0.45)
        + relief(heights, 0.10)
        + 0.16 * (fine - 0.5)
        + 0.10 * (big - 0.5)
    )
    grey += 0.12 * ((tones > 0.975) & (heights > 0.35))
    grey = 0.5 + (grey / grey.mean() * 0.5 - 0.5) * 0.72
    save("asphalt", np.repeat(grey[..., None], 3, 2) * np.array([1.0, 0.99, 0.97]), 64)


def sand():
    n = 1024
    heights, tones = pebbles(n, n, 2300, 1.2, 9, 11)
    dunes = noise(n, n, 1.35, 12)
    fine = noise(n, n, 0.35, 13)
    medium = noise(n, n, 1.9, 14)
    ripples = noise(n, n, 1.0, 15, stretch_x=3, stretch_y=0.7)
    base = lerp(rgb(176, 128, 92)[None, None], rgb(206, 162, 120)[None, None], smoothstep(0.3, 0.7, dunes)[..., None])
    base = base * (0.86 + 0.30 * (fine - 0.5) + 0.28 * (ripples - 0.5) + 0.25 * (medium - 0.5) + 0.12)[..., None]
    base += relief(noise(n, n, 1.2, 12), 1.6)[..., None]
    stones = lerp(rgb(120, 84, 66)[None, None], rgb(204, 176, 150)[None, None], tones[..., None])
    cover = (heights > 0.12)[..., None] * 0.85
    shadow = np.clip(np.roll(np.roll(heights, 3, 0), 3, 1) - heights, 0, 1)
    base = base * (1 - 0.45 * shadow[..., None])
    base = lerp(base, stones * (0.72 + 0.42 * heights[..., None]) + relief(heights, 0.12)[..., None], cover)
    save("sand", base, 128)


def slabs():
    """port apron: concrete slabs, joints, patches, oil"""
    n = 1024
    fine = noise(n, n, 0.3, 21)
    medium = noise(n, n, 1.5, 22)
    stains = noise(n, n, 1.9, 23)
    grey = 0.37 + 0.11 * (fine - 0.5) + 0.26 * (medium - 0.5) + 0.18 * (stains - 0.5)
    rows, columns = np.mgrid[0:n, 0:n]
    for i in range(2):
        for j in range(2):
            grey[i * 512 : (i + 1) * 512, j * 512 : (j + 1) * 512] *= 0.93 + 0.14 * np.random.default_rng(i * 2 + j + 7).random()
    to_joint = np.minimum(np.minimum(columns % 512, 512 - columns % 512), np.minimum(rows % 512, 512 - rows % 512))
    wobble = noise(n, n, 1.0, 24) * 4
    grey *= 1 - 0.62 * np.exp(-((to_joint / (2.0 + wobble * 0.7)) ** 2))
    grey *= 1 - 0.16 * np.exp(-to_joint / 22)
    cracks = np.abs(noise(n, n, 1.7, 25) - 0.5)
    grey *= 1 - 0.4 * np.exp(-((cracks / 0.0035) ** 2)) * (noise(n, n, 2, 26) > 0.56)
    oil = smoothstep(0.66, 0.86, noise(n, n, 1.5, 27))
    grey *= 1 - 0.35 * oil
    save("slabs", grey[..., None] * np.array([1.02, 1.0, 0.95]), 96)


def grass():
    """meadow: tufts at two sizes, dry blades, clover, bare spots"""
    n = 1024
    dice = np.random.default_rng(31)
    fine = noise(n, n, 0.55, 331)
    medium = noise(n, n, 1.5, 332)
    dry = noise(n, n, 1.9, 333)
    t = noise(n, n, 0.9, 334)
    ground = lerp(rgb(74, 92, 34)[None, None], rgb(138, 140, 66)[None, None], smoothstep(0.25, 0.78, medium * 0.5 + t * 0.5)[..., None])
    ground = lerp(ground, rgb(170, 152, 88)[None, None], (smoothstep(0.60, 0.82, dry * 0.55 + fine * 0.45) * 0.65)[..., None])
    image = Image.new("L", (n * 2, n * 2), 128)
    pen = ImageDraw.Draw(image)
    for _ in range(30000):  # blades
        x, y = dice.uniform(0, 2 * n, 2)
        lean = dice.normal(-1.57, 0.55)
        length = dice.uniform(10, 34)
        v = int(dice.choice([dice.uniform(40, 90), dice.uniform(165, 235)]))
        for wrap_x in (0, -2 * n if x > 2 * n - 40 else 0):
            for wrap_y in (0, 2 * n if y < 40 else 0):
                pen.line(
                    (x + wrap_x, y + wrap_y, x + wrap_x + np.cos(lean) * length, y + wrap_y + np.sin(lean) * length),
                    fill=v,
                    width=int(dice.integers(2, 5)),
                )
    blades = np.array(image.resize((n, n), Image.LANCZOS)).astype(float) / 255 - 0.5
    ground = ground * (1 + 0.85 * blades + 0.25 * (fine - 0.5))[..., None]
    soil = smoothstep(0.70, 0.80, noise(n, n, 1.4, 336))
    ground = lerp(ground, rgb(112, 88, 60)[None, None] * (0.8 + 0.4 * fine)[..., None], (soil * 0.55)[..., None])
    ground = ground * 0.93
    ground = lerp(ground, ground.mean(-1, keepdims=True) * np.array([1, 1.02, 0.82]), 0.30) * np.array([0.84, 0.93, 0.95])
    save("grass", ground, 128)


def dirt():
    """scrapyard ground: oily gravel, wheel ruts, rust dust, bits of metal and glass"""
    n = 1024
    heights, tones = pebbles(n, n, 5200, 1.2, 7, 41)
    fine = noise(n, n, 0.4, 341)
    medium = noise(n, n, 1.5, 342)
    wet = noise(n, n, 1.7, 343)
    oil = smoothstep(0.66, 0.80, noise(n, n, 1.3, 344))
    ground = (
        lerp(rgb(104, 88, 72)[None, None], rgb(140, 116, 92)[None, None], smoothstep(0.3, 0.7, medium)[..., None])
        * (1 + 0.35 * (fine - 0.5))[..., None]
    )
    ground = lerp(ground, rgb(144, 94, 58)[None, None], (smoothstep(0.54, 0.84, wet) * 0.36)[..., None])
    stones = lerp(rgb(78, 72, 68)[None, None], rgb(168, 156, 140)[None, None], tones[..., None])
    stones = np.where((tones > 0.93)[..., None], rgb(186, 96, 44), stones)
    stones = np.where(((tones > 0.90) & (tones < 0.93))[..., None], rgb(70, 120, 124), stones)
    cover = (heights > 0.15)[..., None] * 0.85
    shadow = np.clip(np.roll(np.roll(heights, 3, 0), 3, 1) - heights, 0, 1)
    ground = ground * (1 - 0.5 * shadow[..., None])
    ground = lerp(ground, stones * (0.7 + 0.45 * heights[..., None]), cover)
    ground = ground * (1 - 0.34 * oil[..., None])
    save("dirt", ground, 128)


# ---------------------------------------------------------------- road surface
class Road:
    """The road surface of a 100 m cell: 1024 pixels from -40 to 60 m, 512 across its 12 m. Two lanes lie 2 m beside the middle."""

    BASE = dict(port=(66, 68, 73), farm=(106, 104, 100), festival=(60, 61, 70), scrap=(112, 103, 93), arizona=(112, 108, 103))
    VERGE = dict(arizona=(178, 136, 99), farm=(78, 90, 49), festival=(78, 90, 49), scrap=(109, 91, 73))

    def __init__(self, kind, seed, theme):
        self.kind = kind
        self.seed = seed
        self.theme = theme
        self.is_start = kind == "start"
        self.is_wet = theme in ("port", "festival")
        self.dice = np.random.default_rng(seed)
        self.height, self.width = 512, 1024
        self.row_height = 12 / self.height
        self.along = np.arange(self.width) / self.width * 100 - 40  # metres
        self.across = (np.arange(self.height) + 0.5) * self.row_height - 6
        self.streaks = self.noise(1.2, 1, stretch_x=0.12, stretch_y=1.5)
        self.fine_streaks = self.noise(0.8, 2, stretch_x=0.05, stretch_y=1.0)
        self.wear = self.noise(1.4, 3, stretch_x=0.6)
        self.grain = self.noise(0.3, 4)
        grey = np.ones((self.height, self.width)) * (
            0.92 + 0.42 * (self.streaks - 0.5) + 0.34 * (self.wear - 0.5) + 0.10 * (self.grain - 0.5)
        )
        self.colour = rgb(*self.BASE[theme]) * grey[..., None]
        self.rubber = np.zeros((self.height, self.width))

    def noise(self, falloff, seed, **options):
        return noise(self.height, self.width, falloff, self.seed + seed, **options)

    def paint(self, colour, cover):
        """Lays a colour over the road; cover is its share at every pixel."""
        self.colour = lerp(self.colour, colour, cover[..., None])

    def darken(self, share):
        self.colour = self.colour * (1 - share)[..., None]

    def grainy(self, colour, brightness=0.8):
        return colour * (brightness + 0.5 * (self.grain - 0.3))[..., None]

    def launch_pad(self):
        """Poured concrete from -26 to 38 m, with a joint every 8 m."""
        pad = smoothstep(-26, -25.8, self.along) * (1 - smoothstep(38, 38.2, self.along))
        concrete = rgb(104, 106, 108) if self.is_wet else rgb(158, 152, 142)
        tone = 0.90 + 0.40 * (self.wear - 0.5) + 0.2 * (self.streaks - 0.5)
        self.paint(concrete * tone[..., None], pad[None] * (np.abs(self.across) < 5.6)[:, None])
        for joint in np.arange(-26, 39, 8):
            self.darken(0.35 * np.exp(-(((self.along - joint) / 0.09) ** 2))[None])

    def wheel_track(self, lane, aside):
        """The dark band under one side's wheels, laid by many single passes of the twin tyres, each a little off."""
        dice = self.dice
        amount = 0.17 + 0 * self.along
        if self.is_start:
            amount = 0.30 * smoothstep(-26, -12, self.along) * (1 - 0.6 * smoothstep(6, 60, self.along)) + 0.16
        band = np.exp(-((np.abs(self.across - lane - aside) / 0.31) ** 3.0))[:, None]
        self.rubber += band * amount[None] * (0.35 + 1.3 * self.fine_streaks)
        for _ in range(46 if self.is_start else 16):
            start = dice.uniform(-30, 2) if self.is_start and dice.random() < 0.75 else dice.uniform(-60, 50)
            length = dice.uniform(8, 55)
            offset = dice.normal(0, 0.17)
            drift = dice.normal(0, 0.10)
            progress = np.clip((self.along - start) / length, 0, 1)
            is_there = (self.along > start) & (self.along < start + length)
            laid = is_there * np.minimum(1, np.minimum(progress * 9, (1 - progress) * 2.2))
            strength = dice.uniform(0.05, 0.20) * (1.25 if self.is_start else 0.8)
            centre = lane + aside + offset + drift * progress * progress
            half_width = dice.uniform(0.10, 0.14)
            for twin in (-0.15, 0.15):
                tread = np.clip((half_width - np.abs(self.across[:, None] - centre[None] - twin)) / 0.035, 0, 1)
                self.rubber += tread * laid[None] * strength * (0.55 + 0.9 * self.fine_streaks)

    def skids(self, lane):
        """Single black marks of both wheels, drifting a little."""
        dice = self.dice
        for _ in range(9 if self.is_start else 5):
            start = dice.uniform(-24, 8) if self.is_start else dice.uniform(-40, 40)
            length = min(dice.uniform(10, 38), 58 - start)
            drift = dice.uniform(-0.35, 0.35)
            offset = dice.uniform(-0.2, 0.2)
            progress = np.clip((self.along - start) / length, 0, 1)
            laid = ((self.along > start) & (self.along < start + length)) * np.sin(np.pi * np.clip(progress, 0, 1)) ** 0.4
            for wheel in (-0.93, 0.93):
                centre = lane + offset + wheel + drift * progress * progress
                for tread in (-0.16, 0.0, 0.16):
                    mark = np.exp(-(((self.across[:, None] - centre[None] - tread) / 0.055) ** 2))
                    self.rubber += mark * laid[None] * dice.uniform(0.2, 0.5)

    def lay_rubber(self):
        for lane in (-2, 2):
            self.wheel_track(lane, -0.92)
            self.wheel_track(lane, 0.92)
            haze = np.exp(-((np.abs(self.across - lane) / 1.7) ** 4))[:, None]
            self.rubber += haze * 0.16 * (0.4 + 1.2 * self.streaks) * (1.5 if self.is_start else 1)
            self.skids(lane)
        if self.is_wet:
            self.rubber *= 0.62
        self.rubber = np.clip(self.rubber, 0, 0.86)
        self.paint(rgb(30, 29, 30) * (0.9 + 0.5 * (self.grain - 0.5))[..., None], self.rubber)

    def repairs(self):
        """Tar seams along the road, and patches."""
        dice = self.dice
        for _ in range(4):
            y = dice.uniform(-5.4, 5.4)
            centre = y + 0.35 * (noise(4, self.width, 1.3, int(dice.integers(1e6)))[0] - 0.5)
            laid = smoothstep(0.45, 0.5, noise(4, self.width, 1.5, int(dice.integers(1e6)))[0])
            self.darken(0.55 * np.exp(-(((self.across[:, None] - centre[None]) / 0.035) ** 2)) * laid[None])
        if not self.is_start:
            for _ in range(2):
                x, y = dice.uniform(-34, 40), dice.uniform(-5, 3)
                columns = (self.along > x) & (self.along < x + dice.uniform(3, 9))
                rows = (self.across > y) & (self.across < y + dice.uniform(1.2, 2.4))
                self.darken(0.22 * (columns[None] * rows[:, None]))

    def mud_and_straw(self):
        """What tractors carry across the farm's road."""
        for _ in range(5):
            x = self.dice.uniform(-36, 56)
            band = np.exp(-(((self.along[None] - x - 2.5 * np.sin(self.across[:, None] * 0.5 + x)) / 1.1) ** 4))
            clods = smoothstep(0.36, 0.62, noise(self.height, self.width, 1.0, int(self.dice.integers(1e6))))
            self.paint(self.grainy(rgb(112, 84, 54)), band * clods * 0.62)
        straw = (self.noise(0.12, 31) > 0.93) * smoothstep(0.5, 0.7, self.noise(1.6, 32))
        self.paint(rgb(204, 176, 96), straw * 0.75)

    def rust_and_oil(self):
        """Rust that rain washed out of the scrapyard, and oil."""
        rust = smoothstep(0.50, 0.78, self.noise(1.35, 33, stretch_x=0.5))
        self.paint(self.grainy(rgb(140, 78, 42)), rust * 0.36)
        self.darken(0.32 * smoothstep(0.70, 0.80, self.noise(1.3, 34)))

    def painted_shoulders(self):
        """The festival's stripes in two colours."""
        shoulder = ((np.abs(self.across) > 4.75) & (np.abs(self.across) < 5.7))[:, None]
        diagonal = (self.along[None] + np.abs(self.across)[:, None]) % 8
        stripes = np.where((diagonal < 4)[..., None], rgb(236, 44, 120), rgb(28, 190, 204))
        self.paint(self.grainy(stripes, 0.72), shoulder * 0.85 * smoothstep(0.2, 0.45, self.wear + 0.2 * self.grain))

    def lines(self):
        """White edge lines and a yellow double line, which the launch pad interrupts."""
        worn = smoothstep(0.22, 0.46, self.noise(0.9, 9, stretch_x=0.3) + 0.16 * self.grain) * 0.72 + 0.22
        white, yellow = rgb(226, 222, 210), rgb(232, 176, 40)
        beside_pad = 1.0
        if self.is_start:
            beside_pad = (1 - smoothstep(-27, -26, self.along) * (1 - smoothstep(37, 38, self.along)))[None]
        for y, width, colour, mask in (
            (-4.35, 0.16, white, 1.0),
            (4.35, 0.16, white, 1.0),
            (-0.13, 0.11, yellow, beside_pad),
            (0.13, 0.11, yellow, beside_pad),
        ):
            line = np.clip((width / 2 - np.abs(self.across - y)) / self.row_height + 0.5, 0, 1)[:, None]
            self.paint(colour, line * worn * mask * (1 - 0.55 * np.clip(self.rubber, 0, 1)))

    def save(self):
        """Adds the verge, and in alpha how glossy the road is: puddles at night, rubber by day."""
        edge = smoothstep(5.3, 6.0, np.abs(self.across)[:, None] + 0.5 * (self.noise(1.2, 12) - 0.5))
        if self.theme in self.VERGE:
            self.paint(rgb(*self.VERGE[self.theme]) * (1.0 + 0.6 * (self.grain - 0.35))[..., None], edge)
        if self.is_wet:
            depth = self.noise(1.7, 20, stretch_x=0.16) * 0.75 + 0.25 * self.noise(1.1, 21, stretch_x=0.3)
            puddles = smoothstep(0.44, 0.60, depth)
            on_road = 1 - 0.97 * smoothstep(0.1, 0.8, edge) * (self.theme != "port")
            gloss = np.clip(0.34 + 0.30 * self.rubber + 0.62 * puddles, 0, 1) * on_road
            self.darken(0.35 * puddles)
        else:
            gloss = np.clip(0.12 + 0.75 * self.rubber, 0, 1)
        name = f"road_{self.theme}_{self.kind}"
        save(name, np.dstack([self.colour, gloss]))
        small(name)


def road(kind, seed, theme):
    surface = Road(kind, seed, theme)
    if kind == "start":
        surface.launch_pad()
    surface.lay_rubber()
    surface.repairs()
    if theme == "farm":
        surface.mud_and_straw()
    if theme == "scrap":
        surface.rust_and_oil()
    if theme == "festival" and kind != "start":
        surface.painted_shoulders()
    surface.lines()
    surface.save()


def metres(width, height, half_width, half_depth):
    """Where the columns and rows of a floor lie, from its middle; y points to the back of the hall."""
    return (np.arange(width) + 0.5) / width * 2 * half_width - half_width, half_depth - (np.arange(height) + 0.5) / height * 2 * half_depth


def drawn(width, height, draw):
    """What draw(pen) leaves on a canvas of twice the size, as shares of 0..1."""
    image = Image.new("L", (width * 2, height * 2), 0)
    draw(ImageDraw.Draw(image))
    return np.array(image.resize((width, height), Image.LANCZOS)).astype(float) / 255


def garage_floor():
    """28 x 20 m: sealed concrete, bay lines and numbers, tyre marks, oil; alpha = polish"""
    width, height = 1024, 768
    bays = (-7.6, 0, 7.6)
    medium = noise(height, width, 1.5, 401)
    fine = noise(height, width, 0.4, 402)
    stains = noise(height, width, 1.9, 403)
    grey = 0.235 + 0.11 * (medium - 0.5) + 0.035 * (fine - 0.5) + 0.08 * (stains - 0.5)
    colour = grey[..., None] * np.array([0.96, 1.0, 1.05])
    x, y = metres(width, height, 14, 10)
    for joint in np.arange(-14, 14.1, 4.6667):
        colour *= (1 - 0.40 * np.exp(-(((x - joint) / 0.022) ** 2)))[None, :, None]
    for joint in np.arange(-10, 10.1, 5):
        colour *= (1 - 0.40 * np.exp(-(((y - joint) / 0.022) ** 2)))[:, None, None]
    gloss = 0.62 + 0.25 * (medium - 0.5) - 0.25 * smoothstep(0.6, 0.8, stains)
    to_pixels = lambda x, y: ((x + 14) / 28 * width * 2, (10 - y) / 20 * height * 2)

    def bay_lines(pen):
        line = lambda x0, y0, x1, y1: pen.rectangle((*to_pixels(x0, y1), *to_pixels(x1, y0)), fill=255)
        for bay in bays:
            for edge in (bay - 2.45, bay + 2.45):
                line(edge - 0.06, -5.6, edge + 0.06, 5.4)
            line(bay - 2.45, 5.3, bay + 2.45, 5.42)

    def bay_numbers(pen):
        for i, bay in enumerate(bays):
            pen.text(to_pixels(bay, -6.55), str(i + 1), font=font("bebas", 150), fill=255, anchor="mm")

    wear = smoothstep(0.30, 0.52, noise(height, width, 0.9, 405) + 0.12 * fine) * 0.85 + 0.1
    colour = lerp(colour, rgb(236, 176, 30), (drawn(width, height, bay_lines) * wear)[..., None])
    colour = lerp(colour, rgb(232, 232, 226), (drawn(width, height, bay_numbers) * wear)[..., None])
    dice = np.random.default_rng(9)
    rubber = np.zeros((height, width))
    for bay in bays:
        for side in (-1, 1):
            for _ in range(7):
                offset = dice.normal(0, 0.10)
                bend = dice.normal(0, 0.25)
                wheel = bay + side * 0.98 + offset + bend * ((y + 6) / 12) ** 2
                mark = np.exp(-(((x[None] - wheel[:, None]) / 0.13) ** 4)) * dice.uniform(0.03, 0.13)
                rubber += mark * ((y > dice.uniform(-10, -4)) & (y < dice.uniform(1, 5)))[:, None]
        for _ in range(5):
            oil_x, oil_y, radius = bay + dice.normal(0, 0.6), dice.uniform(-3, 4), dice.uniform(0.15, 0.6)
            distance = np.hypot(x[None] - oil_x, (y[:, None] - oil_y)) / radius + 0.8 * (medium - 0.5) * 2
            oil = smoothstep(1.05, 0.75, distance)
            colour *= (1 - 0.45 * oil)[..., None]
            gloss = gloss + 0.25 * oil
    colour = lerp(colour, rgb(34, 34, 36), np.clip(rubber, 0, 0.7)[..., None])
    save("floor_map", np.dstack([colour, np.clip(gloss, 0.1, 1)]))


def floor_grain():
    """the fine grain that tiles over every floor"""
    n = 512
    stones, _ = pebbles(n, n, 2500, 0.8, 2.2, 411)
    grey = 0.5 + 0.10 * (noise(n, n, 0.5, 412) - 0.5) + 0.10 * (noise(n, n, 1.2, 413) - 0.5) - 0.05 * stones
    save("floor", np.repeat((grey / grey.mean() * 0.5)[..., None], 3, 2), 64)


def store_floor():
    """dark stone with brass lines"""
    width, height = 1024, 853
    medium = noise(height, width, 1.4, 501)
    fine = noise(height, width, 0.3, 502)
    to_vein = np.abs(noise(height, width, 1.25, 503) - 0.5)
    veins = np.exp(-((to_vein / 0.010) ** 2)) * smoothstep(0.42, 0.6, medium)
    grey = 0.20 + 0.05 * (medium - 0.5) + 0.03 * (fine - 0.5) + 0.11 * veins
    colour = grey[..., None] * np.array([0.96, 0.98, 1.06])
    x, y = metres(width, height, 12, 10)
    for line in np.arange(-12, 12.1, 3):
        colour = lerp(colour, rgb(150, 108, 52), np.exp(-(((x - line) / 0.018) ** 2))[None, :, None] * 0.8)
    for line in np.arange(-10, 10.1, 3.3333):
        colour = lerp(colour, rgb(150, 108, 52), np.exp(-(((y - line) / 0.018) ** 2))[:, None, None] * 0.8)
    save("floor_store", np.dstack([colour, np.clip(0.80 + 0.2 * (medium - 0.5), 0, 1)]))
    small("floor_store")


def podium_floor():
    """black stage with a star"""
    width, height = 1024, 791
    medium = noise(height, width, 1.4, 511)
    fine = noise(height, width, 0.4, 512)
    x, y = np.meshgrid(*metres(width, height, 22, 17))
    r = np.hypot(x, y + 1)
    rays = smoothstep(-0.04, 0.04, np.sin(np.arctan2(y + 1, x) * 12)) * smoothstep(6, 7, r) * (1 - smoothstep(15, 21, r))
    colour = (0.17 + 0.05 * (medium - 0.5) + 0.05 * (fine - 0.5))[..., None] * np.array([1, 0.96, 1.12])
    colour = lerp(colour, rgb(122, 34, 84), (rays * 0.55 * (0.7 + 0.6 * (fine - 0.3)))[..., None])
    for joint in np.arange(-22, 22.1, 2):
        colour = colour * (1 - 0.35 * np.exp(-(((x - joint) / 0.025) ** 2)))[..., None]
        colour = colour * (1 - 0.35 * np.exp(-(((y - joint) / 0.025) ** 2)))[..., None]
    save("floor_podium", np.dstack([colour, np.clip(0.62 + 0.5 * (medium - 0.5), 0.1, 1)]))
    small("floor_podium")


def photo_floor():
    save("floor_photo", np.dstack([np.ones((64, 64, 3)) * 0.600 * np.array([0.995, 1, 1.01]), np.ones((64, 64)) * 0.5]))


# ---------------------------------------------------------------- trim sheet: 8 m wide, 128 px/m, strips tile along u
TRIM_WIDTH = 1024
TRIM_COLUMNS = np.arange(TRIM_WIDTH)


def grime(height, seed, strength=0.35):
    """runs down from the top edge, gathers at the foot"""
    down = np.linspace(0, 1, height)[:, None]
    runs = noise(height, TRIM_WIDTH, 1.1, seed, stretch_x=1.6, stretch_y=0.12)
    splashes = noise(height, TRIM_WIDTH, 1.4, seed + 1) - 0.5
    return 1 - strength * (0.55 * smoothstep(0.45, 0.8, runs) + 0.8 * smoothstep(0.72, 1.0, down + 0.35 * splashes) + 0.25 * splashes)


def container_side(height):
    """a ribbed side 2.5 m high between two flat rails"""
    phase = (TRIM_COLUMNS / 1024 * 28) % 1
    rib = smoothstep(0.12, 0.26, phase) - smoothstep(0.62, 0.76, phase)
    light = 0.80 + 0.10 * rib + 0.34 * (np.exp(-(((phase - 0.69) / 0.06) ** 2))) - 0.34 * np.exp(-(((phase - 0.19) / 0.06) ** 2))
    fine = noise(height, TRIM_WIDTH, 0.5, 33)
    grey = np.tile(light, (height, 1)) * grime(height, 31, 0.30)
    grey *= 0.95 + 0.12 * (fine - 0.5)
    frame = np.ones(height)
    frame[:20] = 1.12
    frame[20:24] = 0.55
    frame[-26:] = 1.05
    frame[-30:-26] = 0.5
    is_rail = np.zeros(height, bool)
    is_rail[:20] = True
    is_rail[-26:] = True
    grey = np.where(is_rail[:, None], 0.86 * grime(height, 35, 0.3), grey) * frame[:, None]
    rust = smoothstep(0.70, 0.84, noise(height, TRIM_WIDTH, 1.3, 36, stretch_y=0.5) * 0.8 + 0.2 * fine)
    return lerp(np.repeat(grey[..., None], 3, 2), rgb(128, 70, 42) * (0.7 + 0.6 * fine)[..., None], (rust * 0.75)[..., None])


def corrugated_sheet(height):
    grey = 0.74 + 0.20 * np.sin(TRIM_COLUMNS / 1024 * 2 * np.pi * 64)
    grey = np.tile(grey, (height, 1)) * grime(height, 41, 0.22) * (0.94 + 0.16 * (noise(height, TRIM_WIDTH, 1.0, 42) - 0.3))
    rust = smoothstep(0.74, 0.90, noise(height, TRIM_WIDTH, 1.4, 43, stretch_y=0.4))
    return lerp(np.repeat(grey[..., None], 3, 2), rgb(146, 100, 72) * grey[..., None], (rust * 0.5)[..., None])


def concrete_wall(height):
    """1 m high, with a joint every 4 m"""
    grey = 0.70 + 0.22 * (noise(height, TRIM_WIDTH, 1.2, 51) - 0.5) + 0.12 * (noise(height, TRIM_WIDTH, 0.3, 52) - 0.5)
    grey *= grime(height, 53, 0.42)
    stones, _ = pebbles(height, TRIM_WIDTH, 260, 0.8, 2.6, 54)
    grey *= 1 - 0.38 * stones
    to_joint = np.minimum(TRIM_COLUMNS % 512, 512 - TRIM_COLUMNS % 512)
    grey *= (1 - 0.6 * np.exp(-((to_joint / 2.2) ** 2)))[None]
    grey[:4] *= 1.18
    return grey[..., None] * np.array([1.02, 1.0, 0.95])


def steel_plate(height):
    """painted plate with weld seams and bolts"""
    grey = 0.82 + 0.10 * (noise(height, TRIM_WIDTH, 1.2, 61) - 0.5) + 0.05 * (noise(height, TRIM_WIDTH, 0.3, 62) - 0.5)
    grey *= grime(height, 63, 0.22)
    grey *= (1 - 0.45 * np.exp(-(((TRIM_COLUMNS % 256 - 128) / 1.6) ** 2)))[None]
    grey[:3] *= 1.2
    grey[-3:] *= 0.65
    for x in range(0, TRIM_WIDTH, 32):
        for y in (10, height - 11):
            grey[y - 2 : y + 3, x + 14 : x + 19] *= 0.72
            grey[y - 2 : y, x + 14 : x + 18] *= 1.75
    return grey


def wood_planks(height):
    """four planks"""
    grain = noise(height, TRIM_WIDTH, 0.9, 71, stretch_x=0.10, stretch_y=1.2)
    grey = 0.62 + 0.5 * (grain - 0.5) + 0.2 * (noise(height, TRIM_WIDTH, 1.3, 72) - 0.5)
    for i in range(4):
        grey[i * 24 : (i + 1) * 24] *= 0.85 + 0.3 * np.random.default_rng(i + 3).random()
        grey[i * 24 : i * 24 + 2] *= 0.4
    return grey[..., None] * rgb(214, 170, 122) * 1.25


def door_slats(height):
    slat = np.array([0.45, 0.7, 0.95, 1.05, 1.05, 1.0, 0.98, 0.96, 0.94, 0.92, 0.9, 0.88, 0.85, 0.8, 0.7, 0.55])
    light = np.tile((slat[np.arange(height) % 16] * 0.8)[:, None], (1, TRIM_WIDTH))
    return light * (0.94 + 0.24 * (noise(height, TRIM_WIDTH, 1.2, 81, stretch_x=0.4) - 0.5))


def window_row(height):
    """glass in light frames"""
    glass = np.zeros((height, TRIM_WIDTH, 3)) + rgb(52, 66, 78)
    glass *= np.linspace(1.5, 0.8, height)[:, None, None]
    in_pane = TRIM_COLUMNS % 128
    glass[:, (in_pane < 5) | (in_pane > 123)] = rgb(150, 150, 148)
    glass[:4] = rgb(150, 150, 148)
    glass[-4:] = rgb(130, 130, 128)
    return glass


def vent_grille(height):
    row = np.arange(height) % 8
    return np.tile(np.where(row < 3, 0.18, 0.62 + 0.05 * row)[:, None], (1, TRIM_WIDTH)) * 0.9


def rubber_strip(height):
    ribs = np.sin(TRIM_COLUMNS / 1024 * 2 * np.pi * 128) > 0
    return 0.22 + 0.12 * (noise(height, TRIM_WIDTH, 0.6, 91) - 0.5) + 0.05 * ribs[None]


def plain_strip(height):
    return np.ones((height, TRIM_WIDTH)) * (0.96 + 0.05 * (noise(height, TRIM_WIDTH, 0.5, 92) - 0.5))


def hazard_stripes(height):
    is_yellow = (TRIM_COLUMNS[None] + np.arange(height)[:, None]) % 64 < 32
    return np.where(is_yellow[..., None], rgb(236, 178, 28), rgb(28, 27, 27)) * grime(height, 95, 0.2)[..., None]


TRIM = dict(  # the strips from top to bottom: painter, height in pixels
    container=(container_side, 320),
    corrugated=(corrugated_sheet, 96),
    concrete=(concrete_wall, 128),
    steel=(steel_plate, 96),
    wood=(wood_planks, 96),
    slats=(door_slats, 96),
    glass=(window_row, 64),
    vents=(vent_grille, 32),
    rubber=(rubber_strip, 32),
    plain=(plain_strip, 32),
    hazard=(hazard_stripes, 32),
)


def trim():
    sheet = np.ones((1024, TRIM_WIDTH, 3)) * 0.9
    rows = {}  # name: first and last row
    y = 0
    for name, (paint, height) in TRIM.items():
        pixels = paint(height)
        sheet[y : y + height] = pixels if pixels.ndim == 3 else pixels[..., None]
        rows[name] = (y, y + height)
        y += height
    save("trim", sheet)
    json.dump(rows, open(os.path.join(OUT, "trim.json"), "w"))


# ---------------------------------------------------------------- signs (all brands invented)
def text(pen, place, words, font_name, size, fill, anchor="mm", widest=None, **options):
    while widest and pen.textlength(words, font=font(font_name, size)) > widest and size > 8:
        size -= 2
    pen.text(place, words, font=font(font_name, size), fill=fill, anchor=anchor, **options)


def banner(i):
    width, height = 512 * 2, 128 * 2
    image = Image.new("RGB", (width, height))
    pen = ImageDraw.Draw(image)

    def bg(colour):
        pen.rectangle((0, 0, width, height), fill=colour)

    if i == 0:
        bg("#c8281e")
        pen.polygon([(0, 0), (190, 0), (90, height), (0, height)], fill="#f6efe2")
        pen.polygon([(210, 0), (235, 0), (135, height), (110, height)], fill="#f6efe2")
        text(pen, (590, 134), "BRAVANT TYRES", "bebas", 190, "#fff8ea", widest=740)
    if i == 1:
        bg("#0e3d4d")
        pen.ellipse((40, 28, 240, 228), fill="#f2a81d")
        pen.polygon([(140, 50), (195, 160), (140, 205), (85, 160)], fill="#0e3d4d")
        text(pen, (620, 134), "KELVO OIL", "spartan", 170, "#f2a81d", widest=700)
    if i == 2:
        bg("#f2b21b")
        text(pen, (512, 120), "Dunehawk", "lobster", 210, "#20252b", widest=760)
        pen.rectangle((0, 222, width, height), fill="#20252b")
        text(pen, (512, 239), "OFF-HIGHWAY SUSPENSION", "roboto", 28, "#f2b21b")
    if i == 3:
        bg("#f1ede4")
        pen.rectangle((0, 0, width, 34), fill="#1c5fa8")
        pen.rectangle((0, height - 34, width, height), fill="#c8281e")
        text(pen, (512, 134), "OXBOLT TOOLS", "roboto", 150, "#1d2733", widest=880)
    if i == 4:
        bg("#17191d")
        pen.polygon(
            [(40, 200), (120, 50), (160, 120), (200, 50), (280, 200), (220, 200), (190, 140), (160, 200), (130, 140), (100, 200)],
            fill="#27c0b1",
        )
        text(pen, (640, 134), "VULKARI TURBO", "cond", 150, "#f3f3ee", widest=680)
    if i == 5:
        bg("#1f7a4d")
        text(pen, (512, 118), "PISTONFIZZ", "bebas", 220, "#f9f3d6", widest=860, stroke_width=8, stroke_fill="#0c3b25")
        for x in range(30, width, 73):
            pen.ellipse((x, 14 + (x * 37) % 200, x + 16, 30 + (x * 37) % 200), outline="#9be0ad", width=4)
    if i == 6:
        bg("#e8641b")
        pen.rectangle((0, 0, 250, height), fill="#191b20")
        text(pen, (125, 134), "GL", "cond", 170, "#e8641b")
        text(pen, (635, 134), "GRITLINE BRAKES", "bebas", 170, "#191b20", widest=730)
    if i == 7:
        bg("#23346b")
        text(pen, (512, 134), "HALVERN DIESEL", "spartan", 140, "#ffffff", widest=860)
        pen.rectangle((0, 18, width, 28), fill="#e9c341")
        pen.rectangle((0, height - 28, width, height - 18), fill="#e9c341")
    return image.resize((512, 128), Image.LANCZOS)


def new_board(width, height, ground):
    """An empty sign and a pen for it."""
    board = Image.new("RGB", (width, height), ground)
    return board, ImageDraw.Draw(board)


def truck_in_the_sun():
    width, height = 1024, 512
    y, x = np.mgrid[0:height, 0:width]
    rays = 0.5 + 0.5 * np.sign(np.sin(np.arctan2(y - 330, x - 512) * 14))
    t = np.clip(np.hypot(x - 512, (y - 330) * 1.0) / 620, 0, 1)[..., None]
    glow = lerp(rgb(255, 210, 70), rgb(240, 40, 120), smoothstep(0, 0.55, t))
    glow = lerp(glow, rgb(60, 20, 120), smoothstep(0.5, 1, t)) * (0.62 + 0.45 * rays[..., None])
    image = Image.fromarray((np.clip(glow, 0, 1) * 255).astype(np.uint8))
    pen = ImageDraw.Draw(image)
    pen.ellipse((362, 180, 662, 480), fill="#fff3c0")
    black = "#1a0c2c"
    pen.polygon([(352, 470), (352, 300), (392, 210), (632, 210), (672, 300), (672, 470)], fill=black)  # front of a truck
    pen.rectangle((410, 236, 614, 300), fill="#ff7a3a")
    pen.rectangle((430, 330, 594, 440), fill="#ffd060")
    for bar in range(446, 590, 22):
        pen.rectangle((bar, 330, bar + 9, 440), fill=black)
    for lamp in (366, 620):
        pen.rectangle((lamp, 372, lamp + 38, 402), fill="#ffffff")
    for pipe in (330, 676):
        pen.rectangle((pipe, 120, pipe + 18, 420), fill=black)
    pen.rectangle((320, 452, 704, 496), fill=black)
    return image


def title_over_bars():
    height = 512
    image, pen = new_board(1024, height, (14, 8, 34))
    dice = np.random.default_rng(5)
    for k in range(32):
        bar_height = int(60 + 240 * abs(np.sin(k * 0.41)) * dice.uniform(0.5, 1))
        colour = np.array([255, 60, 140]) * (1 - k / 31) + np.array([30, 220, 255]) * k / 31
        for z in range(0, bar_height, 18):
            pen.rectangle((k * 32 + 4, height - z - 14, k * 32 + 27, height - z - 3), fill=tuple(int(channel) for channel in colour))
    text(pen, (512, 130), "THUNDERFIELD", "spartan", 150, "#ffffff", widest=960, stroke_width=5, stroke_fill="#0e0822")
    text(pen, (512, 236), "TRUCKS  ·  BASS  ·  FIRE", "bebas", 74, "#ffd34a")
    return image


def led(i):
    """what the big screens of the festival show, as rows of lamps"""
    image = (truck_in_the_sun, title_over_bars)[i]()
    lamps = np.array(image.resize((512, 256), Image.LANCZOS)).astype(float)
    rows, columns = np.mgrid[0:256, 0:512]
    lamps *= (1 - 0.16 * ((columns % 4 == 0) | (rows % 4 == 0)))[..., None]
    return Image.fromarray(np.clip(lamps, 0, 255).astype(np.uint8))


def sunset_billboard():
    gradient = np.linspace(0, 1, 512)[:, None, None]
    sky = lerp(rgb(250, 170, 60), rgb(196, 52, 40), gradient) * np.ones((512, 1024, 1))
    board = Image.fromarray((sky * 255).astype(np.uint8))
    pen = ImageDraw.Draw(board)
    pen.ellipse((640, 90, 940, 390), fill="#ffe9b0")
    mesas = [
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
    ]
    pen.polygon([*mesas, (1024, 512), (0, 512)], fill="#5a1f28")
    text(pen, (420, 120), "Coyote Flats", "lobster", 170, "#fff6dd", widest=760, stroke_width=6, stroke_fill="#5a1f28")
    text(pen, (512, 446), "HEAVY TRUCK DRAGS  ·  ALL WEEKEND", "bebas", 74, "#ffd98a", widest=960)
    return board


def port_billboard():
    board, pen = new_board(1024, 512, "#0b2a4a")
    for i in range(9):
        pen.polygon([(0, 60 * i), (1024, 60 * i - 260), (1024, 60 * i - 232), (0, 60 * i + 28)], fill="#113a63")
    text(pen, (512, 190), "SALTPORT", "spartan", 200, "#ffffff", widest=900)
    text(pen, (512, 340), "NIGHT HAUL SERIES", "cond", 110, "#35d6e8", widest=900)
    pen.rectangle((0, 440, 1024, 512), fill="#e8641b")
    text(pen, (512, 478), "DOCK 9  /  GATE OPENS 21:00", "bebas", 62, "#0b2a4a")
    return board


def farm_billboard():
    board, pen = new_board(1024, 512, "#f6e7b8")
    pen.rectangle((0, 300, 1024, 512), fill="#d9a02c")
    for i in range(40):  # furrows
        far = 512 + (i - 20) * 6
        furrow = [(i * 28 - 40, 512), (i * 28 - 12, 512), (far + 3, 300), (far, 300)]
        pen.polygon(furrow, fill="#c07f1c" if i % 2 else "#e6b544")
    pen.polygon([(90, 310), (90, 190), (150, 120), (250, 120), (310, 190), (310, 310)], fill="#b0281c")
    pen.rectangle((165, 220, 235, 310), fill="#fff4dd")
    pen.line((165, 220, 235, 310), fill="#b0281c", width=8)
    pen.line((235, 220, 165, 310), fill="#b0281c", width=8)
    pen.rectangle((330, 130, 380, 310), fill="#9aa4a8")
    pen.pieslice((330, 104, 380, 156), 180, 360, fill="#7c888c")
    text(pen, (680, 120), "Harvest Mile", "lobster", 150, "#7a1a12", widest=600)
    text(pen, (680, 232), "TRUCK DRAGS & COUNTY FAIR", "bebas", 64, "#3d4a1c", widest=580)
    pen.rectangle((0, 430, 1024, 512), fill="#7a1a12")
    text(pen, (512, 472), "PIE  ·  TORQUE  ·  LIVESTOCK", "roboto", 50, "#ffe9b4")
    return board


def scrap_billboard():
    width, height = 1024, 512
    metal = np.ones((height, width, 3)) * rgb(196, 132, 30) * (0.75 + 0.5 * noise(height, width, 1.3, 77))[..., None]
    rust = smoothstep(0.58, 0.72, noise(height, width, 1.5, 78))
    metal = lerp(metal, rgb(104, 52, 28), rust[..., None] * 0.85)
    board = Image.fromarray((np.clip(metal, 0, 1) * 255).astype(np.uint8))
    pen = ImageDraw.Draw(board)
    for x in range(-60, width, 90):
        pen.polygon([(x, height), (x + 45, height), (x + 105, height - 60), (x + 60, height - 60)], fill="#17161a")
    text(pen, (512, 150), "RUSTLINE YARD", "bebas", 230, "#17161a", widest=960)
    text(pen, (512, 330), "WE CRUSH.  YOU RACE.", "cond", 110, "#f7ead0", widest=940, stroke_width=4, stroke_fill="#17161a")
    return board


def beam(words, ground):
    """start or finish, between two chequered ends"""
    board, pen = new_board(1024, 192, ground)
    for x in range(0, 1024, 48):
        if not 250 < x < 760:
            for k in range(4):
                pen.rectangle((x, k * 48, x + 47, k * 48 + 47), fill="#f2f2ee" if (x // 48 + k) % 2 else "#131416")
    text(pen, (512, 102), words, "spartan", 150, "#ffffff")
    return board


def distance_sign(words):
    board, pen = new_board(256, 256, "#f4c21c")
    pen.rectangle((10, 10, 245, 245), outline="#17181a", width=8)
    text(pen, (128, 116), words, "bebas", 170, "#17181a", widest=210)
    text(pen, (128, 212), "METRES", "roboto", 34, "#17181a")
    return board


def chequers():
    board, pen = new_board(128, 128, "#f0efea")
    for i in range(4):
        for j in range(4):
            if (i + j) % 2:
                pen.rectangle((i * 32, j * 32, i * 32 + 31, j * 32 + 31), fill="#141517")
    return board


def scoreboard():
    """LED on black"""
    board, pen = new_board(512, 256, "#0a0b0c")
    for x, lane, seconds, speed in ((128, "LEFT", "12.418", "158.2"), (384, "RIGHT", "12.506", "154.9")):
        text(pen, (x, 34), lane, "roboto", 34, "#d8d8d8")
        text(pen, (x, 108), seconds, "seg", 58, "#ffb020")
        text(pen, (x, 196), speed, "seg", 50, "#ff4a2a")
    return board


def flag_stripes():
    board, pen = new_board(128, 128, "#c8281e")
    pen.rectangle((0, 0, 42, 128), fill="#f4efe4")
    pen.rectangle((43, 0, 85, 128), fill="#0e3d4d")
    return board


def container_mark(words, font_name):
    """light letters on mid grey; the container's colour multiplies them"""
    board, pen = new_board(512, 128, (190, 190, 190))
    for x in range(0, 512, 18):
        pen.rectangle((x, 0, x + 3, 128), fill=(150, 150, 150))
        pen.rectangle((x + 4, 0, x + 6, 128), fill=(214, 214, 214))
    text(pen, (256, 66), words, font_name, 96, (255, 255, 255), widest=480)
    return board


def stall(words, ground, ink):
    board, pen = new_board(256, 128, ground)
    pen.rectangle((6, 6, 249, 121), outline=ink, width=5)
    text(pen, (128, 68), words, "bebas", 84, ink, widest=226)
    return board


def mile_sign(words):
    """a share of the mile between chequered ends"""
    board, pen = new_board(512, 128, "#f4c21c")
    for end in (0, 448):
        for k in range(8):
            x, y = end + (k % 4) * 16, (k // 4) * 64 + (k % 2) * 32
            pen.rectangle((x, y, x + 15, y + 31), fill="#17181a")
    text(pen, (256, 68), words, "spartan", 92, "#17181a", widest=370)
    return board


def wall_of_wrecks():
    """impostors.py renders it; without its picture the old sheet's stays"""
    rendered = os.path.join(tempfile.gettempdir(), "track_look", "wrecks.png")
    sheet = os.path.join(OUT, "signs.png")
    if os.path.exists(rendered):
        return Image.open(rendered).convert("RGB")
    if os.path.exists(sheet) and Image.open(sheet).height > 1024:
        return Image.open(sheet).convert("RGB").crop((0, 1024, 1024, 1408))
    return Image.new("RGB", (1024, 384), "#7a5a44")


STALLS = [  # words, ground, ink
    ("BURGERS", "#c8281e", "#fff4dd"),
    ("NOODLES", "#0e3d4d", "#ffd34a"),
    ("LEMONADE", "#f2d21b", "#28501c"),
    ("ICE CREAM", "#f08ab4", "#ffffff"),
    ("TACOS", "#1f7a4d", "#ffe9b4"),
    ("PANCAKES", "#e8641b", "#fff4dd"),
    ("COFFEE", "#3a2418", "#f0d8b0"),
    ("FAN SHOP", "#17191d", "#35d6e8"),
]


def signs():
    sheet = Image.new("RGB", (1024, 2048), "#dddddd")
    regions = {}

    def put(name, image, x, y, width, height):
        sheet.paste(image.resize((width, height), Image.LANCZOS), (x, y))
        regions[name] = (x, y, x + width, y + height)

    for i in range(8):
        put(f"banner{i}", banner(i), 0, i * 128, 512, 128)
    put("bill0", sunset_billboard(), 512, 0, 512, 256)
    put("bill1", port_billboard(), 512, 256, 512, 256)
    put("start", beam("START", "#15803c"), 512, 512, 512, 96)
    put("finish", beam("FINISH", "#16181c"), 512, 608, 512, 96)
    for i, words in enumerate(("100", "200", "300", "50")):
        put("dist" + words, distance_sign(words), 512 + i * 128, 704, 128, 128)
    put("check", chequers(), 512, 832, 128, 128)
    put("score", scoreboard(), 640, 832, 256, 128)
    put("stripes", flag_stripes(), 896, 832, 128, 128)
    put("mark0", container_mark("MERIDAWN", "spartan"), 512, 960, 256, 64)
    put("mark1", container_mark("HARKLINE", "cond"), 768, 960, 256, 64)
    put("wrecks", wall_of_wrecks(), 0, 1024, 1024, 384)
    put("led0", led(0), 0, 1408, 512, 256)
    put("led1", led(1), 512, 1408, 512, 256)
    put("bill2", farm_billboard(), 0, 1664, 512, 256)
    put("bill3", scrap_billboard(), 512, 1664, 512, 256)
    for i, look in enumerate(STALLS):
        put(f"stall{i}", stall(*look), i * 128, 1920, 128, 64)
    for i, words in enumerate(("1/8 MILE", "1/4 MILE", "1/2 MILE", "3/4 MILE")):
        put(f"gate{i}", mile_sign(words), i * 256, 1984, 256, 64)
    sheet.save(os.path.join(OUT, "signs.png"), optimize=True)
    json.dump(regions, open(os.path.join(OUT, "signs.json"), "w"))
    print("signs")


def glow():
    """additive cards, 512x256: [0] round glow, [1] light cone (top = lamp)"""
    n = 256
    y, x = np.mgrid[0:n, 0:n]
    r = np.hypot(x - 127.5, y - 127.5) / 127.5
    halo = np.clip(1 - r, 0, 1) ** 2 * 0.35 + np.exp(-((r / 0.10) ** 2)) * 0.9 + np.exp(-((r / 0.30) ** 2)) * 0.22
    halo *= smoothstep(1, 0.8, r)
    v = (y + 0.5) / n
    half = 0.05 + 0.42 * v
    cone = np.exp(-((np.abs(x / n - 0.5) / half * 1.35) ** 2.6)) * (1 - v) ** 1.3 * 0.55 * smoothstep(0, 0.03, v)
    image = np.concatenate([halo, cone], 1)
    save("glow", np.repeat(np.clip(image, 0, 1)[..., None], 3, 2))


def smoke():
    """four dust puffs in a 512 sheet, white with alpha"""
    n = 256
    alpha = np.zeros((512, 512))
    y, x = np.mgrid[0:n, 0:n]
    r = np.hypot(x - 127.5, y - 127.5) / 127.5
    light = np.ones((512, 512))
    for i in range(4):
        fine = noise(n, n, 1.5, 600 + i)
        density = np.clip(1 - (r + 0.55 * (fine - 0.5)) * 1.12, 0, 1) ** 1.35 * (0.55 + 0.9 * (noise(n, n, 1.3, 620 + i) - 0.15))
        density *= smoothstep(1, 0.82, r)
        row, column = divmod(i, 2)
        alpha[row * n : (row + 1) * n, column * n : (column + 1) * n] = np.clip(density, 0, 1)
        light[row * n : (row + 1) * n, column * n : (column + 1) * n] = 0.80 + 0.22 * (1 - y / n) + 0.25 * (fine - 0.5)
    save("smoke", np.dstack([light, light, light, alpha]))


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
    floor_map=garage_floor,
    floor=floor_grain,
    floor_store=store_floor,
    floor_podium=podium_floor,
    floor_photo=photo_floor,
)
for theme_number, theme in enumerate(("arizona", "port", "farm", "festival", "scrap")):
    for kind_number, kind in enumerate(("start", "run", "finish")):
        JOBS[f"road_{theme}_{kind}"] = functools.partial(road, kind, 100 + kind_number * 50 + 7 * theme_number, theme)
if __name__ == "__main__":
    for name in sys.argv[1:] or JOBS:
        JOBS[name]()
