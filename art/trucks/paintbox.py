"""Paints a truck's sheet from its .glb: every texel knows its place on the truck, so art is drawn in metres on the side, top, front or back
and runs on over every edge. Needs python3-numpy and python3-pil; pngquant makes the files smaller if it is there."""
import json, os, subprocess
import numpy as np
from PIL import Image, ImageDraw, ImageFont, ImageFilter
import glb

# package fonts-dejavu-extra
HERE = os.path.dirname(os.path.abspath(__file__))
FONT = "/usr/share/fonts/truetype/dejavu/DejaVuSansCondensed-BoldOblique.ttf"
VIEWS = np.array([(1, 0, 0), (-1, 0, 0), (0, 0, 1), (0, -1, 0), (0, 1, 0)], float) * np.array([[1.02], [1.02], [1], [1], [1]])
SIDES, TOP, FRONT, BACK, ALL = (0, 1), (2,), (3,), (4,), (0, 1, 2, 3, 4)


def rgb(colour):
    """(red, green, blue) of 0xRRGGBB or "RRGGBB"."""
    colour = int(colour, 16) if isinstance(colour, str) else colour
    return (colour >> 16 & 255, colour >> 8 & 255, colour & 255)


def spline(points, steps=14):
    """Catmull-Rom curve through the points, with so many steps between two."""
    points = np.asarray(points, float)
    points = np.vstack([2 * points[0] - points[1], points, 2 * points[-1] - points[-2]])
    samples = []
    for i in range(1, len(points) - 2):
        a, b, c, d = points[i - 1 : i + 3]
        for k in range(steps):
            t = k / steps
            samples.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t**3))
    samples.append(points[-2])
    return np.array(samples)


def noise(shape, cell, seed, octaves=4):
    """Cloudy noise in 0..1 whose largest blots are `cell` texels wide."""
    dice = np.random.RandomState(seed)
    total = np.zeros(shape, np.float32)
    weight = 1.0
    weights = 0
    for _ in range(octaves):
        height, width = max(2, int(shape[0] / cell) + 2), max(2, int(shape[1] / cell) + 2)
        image = Image.fromarray(dice.rand(height, width).astype(np.float32)).resize((int(width * cell), int(height * cell)), Image.BICUBIC)
        total += weight * np.asarray(image)[: shape[0], : shape[1]]
        weights += weight
        weight *= 0.5
        cell = max(2, cell / 2)
    return total / weights


class Canvas:
    """a flat drawing in metres: u to the back (or to the left on front views), v up"""

    def __init__(self, u0, u1, v0, v1, flip=False, pixels_per_metre=150, oversampling=2):
        self.u0, self.v1, self.scale, self.oversampling, self.flip = u0, v1, pixels_per_metre * oversampling, oversampling, flip
        self.size = (int((u1 - u0) * self.scale), int((v1 - v0) * self.scale))
        self.image = Image.new("RGBA", self.size, (0, 0, 0, 0))
        self.pen = ImageDraw.Draw(self.image)

    def P(self, points):
        return [((float(u) - self.u0) * self.scale, (self.v1 - float(v)) * self.scale) for u, v in points]

    def poly(self, points, colour, alpha=255, smooth=0):
        """A filled polygon."""
        if smooth:
            points = spline(list(points) + [points[0]], smooth)
        self.pen.polygon(self.P(points), fill=(*rgb(colour), alpha))

    def ribbon(self, top, low, colour, alpha=255, steps=14):
        """Fills the space between two curves."""
        upper, lower = spline(top, steps), spline(low, steps)
        self.pen.polygon(self.P(list(upper) + list(lower[::-1])), fill=(*rgb(colour), alpha))

    def line(self, points, width, colour, alpha=255, smooth=14, taper=False):
        """A stroke; taper is True for both ends, "start" or "end"."""
        path = spline(points, smooth) if smooth and len(points) > 2 else np.array(points, float)
        tangents = np.gradient(path, axis=0)
        tangents /= np.maximum(np.hypot(*tangents.T)[:, None], 1e-9)
        normals = np.c_[-tangents[:, 1], tangents[:, 0]]
        along = np.linspace(0, 1, len(path))[:, None]
        half_width = (
            width
            / 2
            * (
                np.sin(np.pi * np.clip(along * 0.96 + 0.02, 0, 1)) ** 0.7
                if taper is True
                else (1 - along) ** 0.8
                if taper == "end"
                else along**0.8
                if taper == "start"
                else np.ones_like(along)
            )
        )
        self.pen.polygon(self.P(list(path + normals * half_width) + list((path - normals * half_width)[::-1])), fill=(*rgb(colour), alpha))

    def dot(self, u, v, radius, colour, alpha=255, ry=None):
        """A disc, or with ry an ellipse."""
        ry = ry or radius
        ((x, y),) = self.P([(u, v)])
        self.pen.ellipse(
            (x - radius * self.scale, y - ry * self.scale, x + radius * self.scale, y + ry * self.scale), fill=(*rgb(colour), alpha)
        )

    def ring(self, u, v, radius, width, colour, alpha=255, first_angle=0, last_angle=360):
        """A circle's line, from a0 to a1 degrees."""
        ((x, y),) = self.P([(u, v)])
        pixels = radius * self.scale
        self.pen.arc(
            (x - pixels, y - pixels, x + pixels, y + pixels),
            first_angle,
            last_angle,
            fill=(*rgb(colour), alpha),
            width=max(1, int(width * self.scale)),
        )

    def box(self, u0, v0, u1, v1, colour, alpha=255):
        self.poly([(u0, v0), (u1, v0), (u1, v1), (u0, v1)], colour, alpha)

    def text(self, words, u, v, height, colour, edge=None, edge_width=0.0, alpha=255, slant=0, turn=0, wide=1.0):
        """Lettering with its middle at (u, v), readable on either side of the truck."""
        font = ImageFont.truetype(FONT, int(height * 1.38 * self.scale))
        stroke = int(edge_width * self.scale)
        bounds = font.getbbox(words, stroke_width=stroke)
        image = Image.new("RGBA", (bounds[2] - bounds[0] + 8, bounds[3] - bounds[1] + 8), (0, 0, 0, 0))
        ImageDraw.Draw(image).text(
            (4 - bounds[0], 4 - bounds[1]),
            words,
            font=font,
            fill=(*rgb(colour), alpha),
            stroke_width=stroke,
            stroke_fill=(*rgb(edge), alpha) if edge is not None else None,
        )
        if wide != 1:
            image = image.resize((int(image.width * wide), image.height), Image.BICUBIC)
        if slant:
            overhang = int(abs(slant) * image.height)
            big = Image.new("RGBA", (image.width + overhang, image.height), (0, 0, 0, 0))
            big.paste(image, (0, 0))
            image = big.transform(big.size, Image.AFFINE, (1, slant, -slant * image.height if slant > 0 else 0, 0, 1, 0), Image.BICUBIC)
        if turn:
            image = image.rotate(turn, Image.BICUBIC, expand=True)
        if self.flip:
            image = image.transpose(Image.FLIP_LEFT_RIGHT)
        ((x, y),) = self.P([(u, v)])
        if x - image.width / 2 > -image.width and y < self.size[1]:
            self.image.alpha_composite(image, (max(0, int(x - image.width / 2)), max(0, int(y - image.height / 2))))

    def blur(self, radius):
        self.image = self.image.filter(ImageFilter.GaussianBlur(radius * self.scale))
        self.pen = ImageDraw.Draw(self.image)

    def field(self, shade):
        """shade(u, v) gives colour and alpha arrays, which are laid over what is there."""
        width, height = self.size[0] // self.oversampling // 2, self.size[1] // self.oversampling // 2
        u, v = np.meshgrid(
            self.u0 + (np.arange(width) + 0.5) * 2 * self.oversampling / self.scale,
            self.v1 - (np.arange(height) + 0.5) * 2 * self.oversampling / self.scale,
        )
        colour, alpha = shade(u, v)
        image = Image.fromarray(np.dstack([np.clip(colour, 0, 255), np.clip(alpha, 0, 1) * 255]).astype(np.uint8), "RGBA").resize(
            self.size, Image.BICUBIC
        )
        self.image.alpha_composite(image)

    def done(self):
        """The pixels in 0..1, the upper left corner in metres, and the pixels to a metre."""
        image = self.image.resize(
            (self.size[0] // self.oversampling, self.size[1] // self.oversampling), Image.BOX if self.oversampling == 2 else Image.LANCZOS
        )
        return np.asarray(image).astype(np.float32) / 255, self.u0, self.v1, self.scale / self.oversampling


class Sheet:
    """A truck's paint texture, with the place and the view of every texel."""

    def __init__(self, path, size=2048):
        self.size = size
        places = np.zeros((size, size, 3), np.float32)
        views = np.full((size, size), -1, np.int8)
        race = path.replace(".glb", "_race.glb")
        # one picture for both; the near version has the last word
        if os.path.exists(race):
            self.put(places, views, race)
        self.extras = self.put(places, views, path)
        self.dims = type("D", (), json.loads(self.extras["dims"]))
        self.mask = views >= 0
        for _ in range(7):  # carry on a little past every edge
            for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0)):
                near_places, near_views = np.roll(places, (dy, dx), (0, 1)), np.roll(views, (dy, dx), (0, 1))
                fresh = (views < 0) & (near_views >= 0)
                places[fresh] = near_places[fresh]
                views[fresh] = near_views[fresh]
        self.live = np.nonzero(views >= 0)
        self.places = places[self.live]
        self.views = views[self.live]
        self.colour = np.zeros((len(self.views), 3), np.float32)
        self.alpha = np.zeros(len(self.views), np.float32)

    def put(self, places, views, path):
        """Enters the painted triangles of a model and returns its extras."""
        header, blob = glb.read(path)
        paint = [i for i, material in enumerate(header["materials"]) if material["name"] == "Paint"]
        up = {c: i for i, node in enumerate(header["nodes"]) for c in node.get("children", [])}
        n = self.size
        for i, node in enumerate(header["nodes"]):
            if "mesh" not in node or not (node["name"] == "Body" or header["nodes"][up[i]]["name"] == "Body"):
                continue
            for primitive in header["meshes"][node["mesh"]]["primitives"]:
                if primitive["material"] not in paint:
                    continue
                attributes = primitive["attributes"]
                positions = glb.fetch(header, blob, attributes["POSITION"])[:, [0, 2, 1]] * [1, -1, 1]
                uv = glb.fetch(header, blob, attributes["TEXCOORD_1"]) * n
                corners = glb.fetch(header, blob, primitive["indices"]).ravel().astype(int).reshape(-1, 3)
                for triangle in corners:
                    self.tri(places, views, positions[triangle], uv[triangle])
        return header["nodes"][0]["extras"]

    @staticmethod
    def tri(places, views, corners, uv):
        """Enters the texels of one triangle."""
        double_area = (uv[1, 0] - uv[0, 0]) * (uv[2, 1] - uv[0, 1]) - (uv[2, 0] - uv[0, 0]) * (uv[1, 1] - uv[0, 1])
        if abs(double_area) < 1e-3:
            return
        x0, y0 = np.floor(uv.min(0)).astype(int)
        x1, y1 = np.ceil(uv.max(0)).astype(int) + 1
        x0, y0 = max(x0, 0), max(y0, 0)
        x, y = np.meshgrid(np.arange(x0, min(x1, places.shape[1])) + 0.5, np.arange(y0, min(y1, places.shape[0])) + 0.5)
        a = ((x - uv[0, 0]) * (uv[2, 1] - uv[0, 1]) - (uv[2, 0] - uv[0, 0]) * (y - uv[0, 1])) / double_area
        b = ((uv[1, 0] - uv[0, 0]) * (y - uv[0, 1]) - (x - uv[0, 0]) * (uv[1, 1] - uv[0, 1])) / double_area
        inside = (a > -0.01) & (b > -0.01) & (a + b < 1.01)
        if not inside.any():
            return
        on_triangle = corners[0] + a[inside][:, None] * (corners[1] - corners[0]) + b[inside][:, None] * (corners[2] - corners[0])
        normal = np.cross(corners[1] - corners[0], corners[2] - corners[0])
        rows, columns = np.nonzero(inside)
        places[rows + y0, columns + x0] = on_triangle
        views[rows + y0, columns + x0] = int(np.argmax(VIEWS @ normal))

    # colours premultiplied
    def over(self, texels, colour, alpha):
        alpha = alpha * 1.0
        self.colour[texels] = self.colour[texels] * (1 - alpha[:, None]) + colour * alpha[:, None]
        self.alpha[texels] = self.alpha[texels] + alpha * (1 - self.alpha[texels])

    def lay(self, canvas, on, uv):
        """a finished canvas onto all texels that look one of these ways; uv = which two coordinates"""
        image, u0, v1, scale = canvas.done()
        texels = np.nonzero(np.isin(self.views, on))[0]
        places = self.places[texels]
        x = np.clip((places[:, uv[0]] - u0) * scale - 0.5, 0, image.shape[1] - 1.01)
        y = np.clip((v1 - places[:, uv[1]]) * scale - 0.5, 0, image.shape[0] - 1.01)
        i, j = x.astype(int), y.astype(int)
        part_x, part_y = (x - i)[:, None], (y - j)[:, None]
        premultiplied = image.copy()
        premultiplied[..., :3] *= image[..., 3:]
        colours = (premultiplied[j, i] * (1 - part_x) + premultiplied[j, i + 1] * part_x) * (1 - part_y) + (
            premultiplied[j + 1, i] * (1 - part_x) + premultiplied[j + 1, i + 1] * part_x
        ) * part_y
        alpha = colours[:, 3]
        self.colour[texels] = self.colour[texels] * (1 - alpha[:, None]) + colours[:, :3]
        self.alpha[texels] = self.alpha[texels] * (1 - alpha) + alpha

    def side(self, draw, all_round=False):
        """draw(canvas) for both sides; all_round: top, front and back take the colour of their height and length too."""
        for view, flip in ((0, False), (1, True)):
            canvas = Canvas(-2.2, max(7.5, self.dims.tail + 0.6), 0, 4.4, flip)
            draw(canvas)
            if all_round:
                half = self.places[:, 0] * (1 if view == 0 else -1) >= 0
                all_views = self.views.copy()
                self.views = np.where(half, 9, self.views)
                self.lay(canvas, (9,), (1, 2))
                self.views = all_views
            else:
                self.lay(canvas, (view,), (1, 2))

    def top(self, draw):
        canvas = Canvas(-1.5, 1.5, -2.2, max(7.5, self.dims.tail + 0.6))
        draw(canvas)
        self.lay(canvas, TOP, (0, 1))

    def front(self, draw):
        canvas = Canvas(-1.5, 1.5, 0, 4.4)
        draw(canvas)
        self.lay(canvas, FRONT, (0, 2))

    def back(self, draw):
        canvas = Canvas(-1.5, 1.5, 0, 4.4, flip=True)
        draw(canvas)
        self.lay(canvas, BACK, (0, 2))

    def solid(self, shade, on=ALL):
        """shade(x, y, z) gives colour (0..255) and alpha (0..1) for every point."""
        texels = np.nonzero(np.isin(self.views, on))[0]
        colour, alpha = shade(*self.places[texels].T)
        self.over(texels, np.clip(np.broadcast_to(colour, (len(texels), 3)), 0, 255) / 255, np.clip(alpha, 0, 1) * np.ones(len(texels)))

    def save(self, path, size=1024):
        """Writes the PNG and returns its size in bytes."""
        n, factor = self.size, self.size // size
        pixels = np.zeros((n, n, 4), np.float32)
        pixels[self.live] = np.c_[self.colour, self.alpha]
        # a little softer than one texel, or slanted lines show steps from near
        for axis in (0, 1):
            pixels = (np.roll(pixels, 1, axis) + 2 * pixels + np.roll(pixels, -1, axis)) / 4
        pixels = pixels.reshape(size, factor, size, factor, 4).mean((1, 3))
        alpha = pixels[..., 3:]
        colour = np.where(alpha > 1e-3, pixels[..., :3] / np.maximum(alpha, 1e-3), 0)
        known = alpha[..., 0] > 0.02  # colour runs on under clear texels, or edges would turn dark
        for _ in range(10):
            for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0)):
                near_colour, near_known = np.roll(colour, (dy, dx), (0, 1)), np.roll(known, (dy, dx), (0, 1))
                fresh = ~known & near_known
                colour[fresh] = near_colour[fresh]
                known = known | fresh
        Image.fromarray((np.clip(np.dstack([colour, alpha[..., 0]]), 0, 1) * 255 + 0.5).astype(np.uint8), "RGBA").save(path, optimize=True)
        try:
            subprocess.run(
                ["pngquant", "--force", "--skip-if-larger", "--speed", "2", "--quality", "40-92", "--output", path, path],
                capture_output=True,
            )
        except FileNotFoundError:
            pass
        return os.path.getsize(path)
