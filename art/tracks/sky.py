"""Panoramas with horizon layer, and light data.
   blender -b -P sky.py -- Arizona_Day Port_Night
Panorama: u = 0.5 - azimuth/360 (azimuth 0 = along the road), v from the bottom t = ((elev+2)/92)^(1/1.3); display colours."""
import bpy, math, os, sys, json, tempfile
from collections import namedtuple
import numpy as np
from mathutils import Vector
from PIL import Image, ImageDraw, ImageFilter

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
sys.path.insert(0, HERE)
from themes import THEMES
from paint import noise, smoothstep, lerp

os.makedirs(TMP, exist_ok=True)
W, H = 4096, 1024
ELEV = -2 + 92 * ((np.arange(H)[::-1] + 0.5) / H) ** 1.3  # degrees per row, top row first
AZ = (0.5 - (np.arange(W) + 0.5) / W) * 2 * np.pi


def tone(light):  # same curve as the lit shader
    light = np.maximum(light, 0)
    return np.sqrt(np.clip((light * (2.51 * light + 0.03)) / (light * (2.43 * light + 0.59) + 0.14), 0, 1))


def load(path):
    image = bpy.data.images.load(path)
    pixels = np.empty(len(image.pixels), np.float32)
    image.pixels.foreach_get(pixels)
    width, height = image.size
    return pixels.reshape(height, width, 4)[::-1].copy()


def sample(picture, x, y):
    height, width = picture.shape
    x = x % width
    y = y % height
    x0 = x.astype(np.int32)
    y0 = y.astype(np.int32)
    part_x = x - x0
    part_y = y - y0
    x1 = (x0 + 1) % width
    y1 = (y0 + 1) % height
    x0 %= width
    y0 %= height
    return (picture[y0, x0] * (1 - part_x) + picture[y0, x1] * part_x) * (1 - part_y) + (
        picture[y1, x0] * (1 - part_x) + picture[y1, x1] * part_x
    ) * part_y


def scene(width, height, lowest, highest, samples, transparent):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    stage = bpy.context.scene
    stage.render.engine = "CYCLES"
    stage.cycles.samples = samples
    stage.cycles.use_denoising = False
    stage.cycles.max_bounces = 3
    stage.view_settings.view_transform = "Raw"
    stage.render.film_transparent = transparent
    stage.render.image_settings.file_format = "OPEN_EXR"
    stage.render.image_settings.color_depth = "32"
    stage.render.image_settings.color_mode = "RGBA"
    stage.render.resolution_x = width
    stage.render.resolution_y = height
    camera = bpy.data.objects.new("c", bpy.data.cameras.new("c"))
    stage.collection.objects.link(camera)
    stage.camera = camera
    camera.data.type = "PANO"
    camera.data.cycles.panorama_type = "EQUIRECTANGULAR"
    camera.data.cycles.latitude_min = math.radians(lowest)
    camera.data.cycles.latitude_max = math.radians(highest)
    camera.location = (0, 0, 6)
    camera.rotation_euler = (math.pi / 2, 0, -math.pi / 2)
    camera.data.clip_end = 60000
    camera.data.clip_start = 1
    world = bpy.data.worlds.new("w")
    stage.world = world
    world.use_nodes = True
    return stage, world


def nishita(sun, path):
    stage, world = scene(720, 360, -90, 90, 4, False)
    node_tree = world.node_tree
    sky = node_tree.nodes.new("ShaderNodeTexSky")
    sky.sky_type = "NISHITA"
    sky.sun_disc = False
    sky.sun_elevation = math.asin(sun.z)
    sky.sun_rotation = math.atan2(sun.x, sun.y)
    sky.altitude = 600
    sky.air_density = 1.0
    sky.dust_density = 0.6
    sky.ozone_density = 1.6
    node_tree.links.new(sky.outputs[0], node_tree.nodes["Background"].inputs[0])
    stage.render.filepath = path
    bpy.ops.render.render(write_still=True)
    return load(path)[..., :3]


def ring_faces(rings, steps):
    """Quads between closed rings of points."""
    i, j = np.meshgrid(np.arange(rings - 1), np.arange(steps), indexing="ij")
    here = i * steps + j
    next_one = i * steps + (j + 1) % steps
    return np.stack([here, here + steps, next_one + steps, next_one], -1).reshape(-1, 4)


def colour_vertices(mesh, colours):
    layer = mesh.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    layer.data.foreach_set("color", np.concatenate([colours, np.ones((len(colours), 1))], 1).astype(np.float32).ravel())


def mesa_mesh(centre_x, centre_y, radius, height, seed, spire=False):
    """polar grid: flat top, fluted cliff with ledges, gullied talus apron; colour from rock strata"""
    dice = np.random.default_rng(seed)
    steps = 640
    angles = np.arange(steps) / steps * 2 * np.pi

    def wobble(first, last, falloff):
        total = np.zeros(steps)
        for frequency in range(first, last):
            total += frequency**-falloff * np.cos(frequency * angles + dice.uniform(0, 6.28)) * dice.normal()
        return total / (total.std() + 1e-6)

    out = radius * (1 + 0.20 * wobble(2, 9, 0.8) * (0.5 if spire else 1))
    flute = np.abs(wobble(18, 90, 0.45)) ** 0.8 * min(radius * 0.035, height * 0.09)
    gullies = np.abs(wobble(9, 60, 0.5))
    cliff_share = 0.48 if not spire else 0.60  # share of cliff in the height
    steepness = height / radius
    profile = [(1.01, 0.0, 0), (1.01, 0.55, 0), (1.0, 1 - 0.08 * steepness, 0), (0.985, 1.0, 0.3)]
    z = 0.985
    out_share = 1.0
    ledges = set(int(v) for v in dice.choice(13, 3, replace=False))
    for i in range(13):
        step = cliff_share / 13
        out_share += (0.007 + (0.07 if i in ledges else 0)) * steepness
        profile.append((z - step * 0.82, out_share, 1))
        out_share += 0.012 * steepness
        profile.append((z - step, out_share, 1))
        z -= step
    cliff_foot = out_share
    for i in range(1, 17):
        t = i / 16
        profile.append((z * (1 - t) ** 1.55 if i < 16 else -0.03, cliff_foot + (1.15 if not spire else 1.0) * steepness * t, 2))
    vertices = []
    colours = []
    red = np.array([0.36, 0.115, 0.05])
    orange = np.array([0.47, 0.185, 0.08])
    pale = np.array([0.56, 0.33, 0.19])
    dark = np.array([0.20, 0.07, 0.04])
    talus = np.array([0.38, 0.165, 0.08])
    bands = np.random.default_rng(4).random(64)
    for level, share, kind in profile:
        radii = out * share if kind < 2 else out * cliff_foot + (share - cliff_foot) * radius * (1 + 0.16 * wobble(3, 12, 0.6))
        if kind == 1:
            radii = radii + flute * (1.15 - level) * 1.4
        if kind == 2:
            radii = radii + (flute * 0.9 + gullies * height * 0.13) * min(1, (z - level) / z + 0.25)
        z_rim = (
            height * (level + (0.015 * wobble(2, 6, 1) if level < 0.97 and kind == 2 else 0))
            if level > 0
            else np.full(steps, -height * 0.03)
        )
        vertices.append(
            np.stack([centre_x + radii * np.cos(angles), centre_y + radii * np.sin(angles), np.broadcast_to(z_rim, (steps,))], 1)
        )
        band = bands[int(level * 44) % 64]
        colour = red * (1 - band) + orange * band if band < 0.82 else pale * 0.85
        if int(level * 44) % 9 == 0:
            colour = dark * 1.3
        if kind == 2:
            colour = talus * (0.84 + 0.3 * band)
        if kind == 0:
            colour = orange * 0.9
        colours.append(colour[None] * (1 - 0.34 * np.clip(wobble(20, 90, 0.4), 0, 2) * 0.4)[:, None])
    mesh = bpy.data.meshes.new("m")
    mesh.from_pydata(np.concatenate(vertices).tolist(), [], ring_faces(len(profile), steps).tolist())
    colour_vertices(mesh, np.concatenate(colours))
    return mesh


def haze_mat(fog, density, ground_colour=None):
    material = bpy.data.materials.new("h")
    material.use_nodes = True
    node_tree = material.node_tree
    node_tree.nodes.clear()
    add_node = node_tree.nodes.new
    link = node_tree.links.new
    output = add_node("ShaderNodeOutputMaterial")
    mix = add_node("ShaderNodeMixShader")
    surface = add_node("ShaderNodeBsdfDiffuse")
    haze = add_node("ShaderNodeEmission")
    haze.inputs[0].default_value = (*fog, 1)
    if ground_colour is None:
        vertex_colour = add_node("ShaderNodeAttribute")
        vertex_colour.attribute_name = "Col"
        link(vertex_colour.outputs["Color"], surface.inputs[0])
    else:  # scrub-dotted plain
        geometry = add_node("ShaderNodeNewGeometry")
        scrub = add_node("ShaderNodeTexNoise")
        scrub.inputs["Scale"].default_value = 0.028
        scrub.inputs["Detail"].default_value = 6
        link(geometry.outputs["Position"], scrub.inputs["Vector"])
        ramp = add_node("ShaderNodeValToRGB")
        ramp.color_ramp.elements[0].position = 0.45
        ramp.color_ramp.elements[0].color = (*ground_colour, 1)
        ramp.color_ramp.elements[1].position = 0.62
        ramp.color_ramp.elements[1].color = (ground_colour[0] * 0.42, ground_colour[1] * 0.52, ground_colour[2] * 0.42, 1)
        link(scrub.outputs["Fac"], ramp.inputs[0])
        link(ramp.outputs[0], surface.inputs[0])
    camera = add_node("ShaderNodeCameraData")
    thickness = add_node("ShaderNodeMath")
    thickness.operation = "MULTIPLY"
    thickness.inputs[1].default_value = -density
    clearness = add_node("ShaderNodeMath")
    clearness.operation = "EXPONENT"
    opacity = add_node("ShaderNodeMath")
    opacity.operation = "SUBTRACT"
    opacity.inputs[0].default_value = 1
    link(camera.outputs["View Distance"], thickness.inputs[0])
    link(thickness.outputs[0], clearness.inputs[0])
    link(clearness.outputs[0], opacity.inputs[1])
    link(opacity.outputs[0], mix.inputs[0])
    link(surface.outputs[0], mix.inputs[1])
    link(haze.outputs[0], mix.inputs[2])
    link(mix.outputs[0], output.inputs[0])
    return material


def sunlit_strip(theme, samples):
    """An empty scene under the theme's sun; its camera sees the strip from -2 to 15 degrees all round."""
    stage, world = scene(W, 340, -2, 15, samples, True)
    world.node_tree.nodes["Background"].inputs[0].default_value = (*theme["ambient"], 1)
    sun_lamp = bpy.data.objects.new("s", bpy.data.lights.new("s", "SUN"))
    sun_lamp.data.energy = math.pi
    sun_lamp.data.color = theme["sunColor"]
    sun_lamp.rotation_euler = (-Vector(theme["sun"]).normalized()).to_track_quat("-Z", "Y").to_euler()
    stage.collection.objects.link(sun_lamp)
    return stage


def render_strip(stage, path):
    """Returns colours and cover."""
    stage.render.filepath = path
    bpy.ops.render.render(write_still=True)
    picture = load(path)
    return picture[..., :3] / np.maximum(picture[..., 3:], 1e-3), picture[..., 3]


def mesa_places(theme, dice):
    """bearing, distance, radius, height, whether it is a spire: a few by hand before the player, the rest by chance"""
    places = [
        (17, 3300, 620, 300, False),
        (9.5, 4700, 260, 330, True),
        (-13, 4200, 900, 330, False),
        (-24, 2700, 210, 250, True),
        (31, 5600, 1500, 420, False),
        (-36, 6200, 1300, 380, False),
        (-2, 8600, 1500, 420, False),
    ]
    bearing = 44
    while bearing < 318:
        distance = dice.uniform(2400, 6800)
        is_big = dice.random() < 0.62
        radius = dice.uniform(500, 1300) if is_big else dice.uniform(140, 260)
        places.append((bearing, distance, radius, dice.uniform(190, 400) * (0.6 + distance / 9000), not is_big))
        bearing += dice.uniform(9, 19)
    return places


def mesas(theme, path):
    """table mountains on a scrub-dotted plain"""
    stage = sunlit_strip(theme, 20)
    hazy = haze_mat(theme["fog"], theme["haze"])
    dice = np.random.default_rng(theme["seed"])

    def add(azimuth, distance, radius, height, seed, is_spire=False):
        mesh = mesa_mesh(distance * math.cos(azimuth), distance * math.sin(azimuth), radius, height, seed, is_spire)
        mesh.materials.append(hazy)
        stage.collection.objects.link(bpy.data.objects.new("m", mesh))

    for i, (bearing, distance, radius, height, is_spire) in enumerate(mesa_places(theme, dice)):
        add(math.radians(bearing), distance, radius, height, 100 + i, is_spire)
    for i in range(30):  # far low ridges close the horizon
        add(i / 30 * 6.283, 13000 + 1500 * math.sin(i * 2.3), 1900, 260 + 160 * dice.random(), 300 + i)
    plain = bpy.data.meshes.new("g")
    half = 30000
    plain.from_pydata([(-half, -half, 0), (half, -half, 0), (half, half, 0), (-half, half, 0)], [], [(0, 1, 2, 3)])
    plain.materials.append(haze_mat(theme["fog"], theme["haze"], theme["groundAlbedo"]))
    stage.collection.objects.link(bpy.data.objects.new("g", plain))
    return *render_strip(stage, path), np.zeros((340, W, 3))


def clouds(picture, theme):
    """a thin slab of cumulus marched in 9 slices, lit towards the sun, plus high cirrus"""
    seed = 71 + theme.get("clouds", 0)
    billows = noise(1024, 1024, 1.55, seed, finest=110)
    coarse_billows = noise(1024, 1024, 1.55, seed, finest=34)
    wisps = noise(1024, 1024, 1.25, seed + 1, finest=120)
    banks = noise(512, 512, 1.9, seed + 2)
    billows, coarse_billows, wisps, banks = (layer.astype(np.float32) for layer in (billows, coarse_billows, wisps, banks))
    sun = np.array(theme["sun"]) / np.linalg.norm(theme["sun"])
    rows = np.where(ELEV > 1.2)[0]
    elevation = np.radians(ELEV[rows])[:, None]
    azimuth = AZ[None]
    flat_distance = np.cos(elevation) / (np.sin(elevation) + 0.055)
    plane_x = (np.cos(azimuth) * flat_distance).astype(np.float32)
    plane_y = (np.sin(azimuth) * flat_distance).astype(np.float32)
    distance = np.sqrt(1 + flat_distance * flat_distance) * 1.5
    clear = np.ones_like(plane_x)
    light_sum = np.zeros(plane_x.shape + (3,))
    scale = 78.0
    # noise octaves finer than a row are faded out
    row_width = np.abs(np.gradient(flat_distance[:, 0]))[:, None] * 1.6 * scale
    billow_detail = smoothstep(2.6, 1.1, row_width)
    wisp_detail = smoothstep(2.6, 1.1, row_width * 2.9)
    sky = picture[rows]

    def density(x, y, height):
        return (
            np.clip(
                (
                    (
                        sample(billows, x * scale, y * scale) * billow_detail
                        + sample(coarse_billows, x * scale, y * scale) * (1 - billow_detail)
                    )
                    * 0.62
                    + (sample(wisps, x * scale * 2.9, y * scale * 2.9) * wisp_detail + 0.5 * (1 - wisp_detail)) * 0.26
                    + sample(banks, x * 14, y * 14) * 0.34
                    - theme["cloud"][0]
                )
                - 0.34 * abs(height - 0.22) ** 1.2,
                0,
                1,
            )
            * theme["cloud"][1]
        )

    fog = np.array(theme["horizon"])
    for k in range(9):
        height = k / 8
        reach = 1.5 + 0.20 * height
        x, y = plane_x * reach, plane_y * reach
        thickness = density(x, y, height)
        shade = density(x + sun[0] * 0.085, y + sun[1] * 0.085, height + 0.10) + 0.6 * density(
            x + sun[0] * 0.2, y + sun[1] * 0.2, height + 0.22
        )
        light = np.exp(-shade * 2.6) * (1.0) * (0.55 + 0.45 * height)
        cover = 1 - np.exp(-thickness * 1.15)
        colour = np.array(theme["cloudLit"]) * light[..., None] + np.array(theme["cloudDark"]) * (0.55 + 0.45 * height)
        haze = np.clip(1 - np.exp(-distance / 17.0), 0, 0.94)[..., None]
        colour = colour * (1 - haze) + (sky * 0.35 + fog * 0.65) * haze
        light_sum += colour * (clear * cover)[..., None]
        clear *= 1 - cover
    cirrus = (
        smoothstep(
            0.50,
            0.86,
            sample(noise(1024, 1024, 1.7, 75, stretch_x=0.30, finest=90), plane_x * 40 + plane_y * 9, plane_y * 40) * 0.8
            + 0.2 * sample(coarse_billows, plane_x * 60, plane_y * 60),
        )
        * 0.30
        * theme["cloud"][2]
        * np.exp(-distance / 22)
    )
    base = sky * (1 - cirrus[..., None]) + np.array(theme["cloudLit"]) * 0.95 * cirrus[..., None]
    picture[rows] = light_sum + base * clear[..., None]
    return picture


NIGHT_LAYERS = (  # houses, lowest and highest in degrees, narrowest and widest in pixels, colour, share of lit windows, their light
    (190, 0.7, 7.6, 36, 110, (34, 44, 66), 0.30, (255, 190, 118)),
    (150, 0.4, 3.2, 60, 200, (19, 25, 38), 0.22, (255, 214, 150)),
    (90, 0.2, 1.1, 80, 300, (8, 11, 17), 0.06, (255, 224, 180)),
)


class NightCity:
    """Draws the harbour's skyline layer by layer, at twice the size of the strip from -2 to 15 degrees."""

    def __init__(self):
        self.dice = np.random.default_rng(5)
        self.width, self.height = W * 2, 680
        self.horizon = int(self.height * 15 / 17)
        self.picture = Image.new("RGBA", (self.width, self.height), (0, 0, 0, 0))

    def row(self, elevation):
        return self.horizon - elevation / 17 * self.height

    def windows(self, pen, x, width, top, floor_height, share, light):
        dice = self.dice
        light = (170, 210, 255) if dice.choice([0, 0, 0, 1]) else light
        for y in np.arange(top + 6, self.horizon - 4, floor_height):
            if dice.random() < 0.25:
                continue
            for window in np.arange(x + 4, x + width - 6, floor_height * 0.8):
                if dice.random() < share:
                    brightness = dice.uniform(0.35, 1)
                    colour = tuple(int(channel * brightness) for channel in light)
                    pen.rectangle((window, y, window + 3, y + 3), fill=(*colour, 255))

    def house(self, pen, layer, lowest, highest, narrowest, widest, colour, share, light):
        dice = self.dice
        x = dice.uniform(0, self.width)
        clusters = 0.45 + 0.75 * np.exp(-(((x / self.width - 0.36) / 0.10) ** 2)) + 0.5 * np.exp(-(((x / self.width - 0.70) / 0.07) ** 2))
        top = self.row(lowest + (highest - lowest) * dice.random() ** 2.2 * clusters)
        width = dice.uniform(narrowest, widest)
        pen.rectangle((x, top, x + width, self.horizon + 4), fill=(*colour, 255))
        if dice.random() < 0.3 and layer < 2:  # mast with a red lamp
            mast = x + width * 0.4
            pen.rectangle((mast, top - dice.uniform(6, 30), mast + 3, top), fill=(*colour, 255))
            pen.ellipse((mast - 3, top - 9, mast + 5, top - 1), fill=(255, 60, 40, 255))
        self.windows(pen, x, width, top, 8 if layer == 0 else 10, share, light)

    def crane(self, pen, x):
        """A ship-to-shore crane far off."""
        size = self.dice.uniform(0.8, 1.4) * 26
        ground, steel = self.horizon, (20, 27, 40, 255)
        jib = ground - 3.1 * size
        for leg in (0, 2.0):
            pen.line((x + leg * size, ground, x + leg * size, self.row(0) - 4.2 * size), fill=steel, width=7)
        pen.line((x - 3.6 * size, jib, x + 3.3 * size, jib), fill=steel, width=9)
        pen.line((x, ground - 5.2 * size, x - 3.4 * size, jib), fill=steel, width=4)
        pen.line((x, ground - 5.2 * size, x + 3.2 * size, jib), fill=steel, width=4)
        pen.line((x, ground - 4 * size, x, ground - 5.3 * size), fill=steel, width=7)
        for t in np.linspace(-3.4, 3.2, 9):
            pen.ellipse((x + t * size - 2, jib + 5, x + t * size + 3, jib + 10), fill=(255, 226, 170, 255))
        pen.ellipse((x - 4, ground - 5.5 * size, x + 4, ground - 5.5 * size + 8), fill=(255, 50, 35, 255))

    def cranes(self, pen):
        berths = ((0.02, 0.20, 4), (0.40, 0.46, 2), (0.58, 0.66, 3), (0.80, 0.98, 4))
        for x in np.concatenate([self.dice.uniform(start * self.width, end * self.width, count) for start, end, count in berths]):
            self.crane(pen, x)

    def street_lamps(self, pen, count):
        for i in range(count):
            x, y = self.dice.uniform(0, self.width), self.row(self.dice.uniform(0.1, 0.7))
            colour = [(255, 206, 130), (255, 240, 214), (150, 226, 255)][int(self.dice.choice([0, 0, 1, 2]))]
            size = self.dice.uniform(1.5, 3.6)
            pen.ellipse((x - size, y - size, x + size, y + size), fill=(*colour, 255))

    def draw(self):
        for layer, (houses, *looks) in enumerate(NIGHT_LAYERS):
            picture = Image.new("RGBA", self.picture.size, (0, 0, 0, 0))
            pen = ImageDraw.Draw(picture)
            for i in range(houses):
                self.house(pen, layer, *looks)
            if layer == 1:
                self.cranes(pen)
            self.street_lamps(pen, 70 if layer == 2 else 20)
            self.picture.alpha_composite(picture)
        return self.picture


def city(theme):
    """harbour horizon at night: three layers of silhouettes with lit windows, cranes, beacons, glow"""
    pixels = np.array(NightCity().draw().resize((W, 340), Image.LANCZOS)).astype(float) / 255
    light = pixels[..., :3] ** 2.2
    bright = np.clip(light - 0.12, 0, 1) * pixels[..., 3:]
    glow = np.array(Image.fromarray((np.clip(bright, 0, 1) * 255).astype(np.uint8)).filter(ImageFilter.GaussianBlur(7))).astype(float) / 255
    return light * 1.275 + np.array(theme["horizon"]) * 0.25, pixels[..., 3], glow * 2.2


Sunlight = namedtuple(
    "Sunlight", "front flank side"
)  # on walls that face the viewer, on their lit flank; the flank shows left (-1) or right (1)


def sunny(theme, azimuth):
    """The light on a house in this direction."""
    sun = np.array(theme["sun"]) / np.linalg.norm(theme["sun"])
    facing = max(0, -(np.cos(azimuth) * sun[0] + np.sin(azimuth) * sun[1]))
    return Sunlight(
        np.array(theme["ambient"]) * 0.8 + np.array(theme["sunColor"]) * facing * 0.8,
        np.array(theme["ambient"]) * 0.8 + np.array(theme["sunColor"]) * 0.75 * (1 - facing),
        1 if -np.sin(azimuth) * sun[0] + np.cos(azimuth) * sun[1] < 0 else -1,
    )


class Paper:
    """drawing sheet for the strip from -2 to 15 degrees; colours are light, hazed by distance"""

    def __init__(self, theme):
        self.theme = theme
        self.width, self.height = W * 2, 680
        self.image = Image.new("RGBA", (self.width, self.height), (0, 0, 0, 0))
        self.pen = ImageDraw.Draw(self.image)

    def hazed(self, colour, km):
        clear = math.exp(-km * 1000 * self.theme["haze"])
        colour = np.array(colour) * clear + np.array(self.theme["fog"]) * (1 - clear)
        return tuple(int(channel) for channel in np.sqrt(np.clip(colour / 3, 0, 1)) * 255) + (255,)

    def x(self, azimuth):
        return (0.5 - azimuth / (2 * math.pi)) % 1 * self.width

    def y(self, elevation):
        return self.height * 15 / 17 - elevation / 17 * self.height

    def poly(self, corners, colour):
        for wrap in (-self.width, 0, self.width):
            self.pen.polygon([(x + wrap, y) for x, y in corners], fill=colour)

    def box(self, x, width, top, colour, foot=-0.3):
        self.poly([(x, self.y(foot)), (x + width, self.y(foot)), (x + width, self.y(top)), (x, self.y(top))], colour)

    def light_and_cover(self):
        pixels = np.array(self.image.resize((W, 340), Image.LANCZOS)).astype(float) / 255
        return pixels[..., :3] ** 2 * 3, pixels[..., 3]


def tower(paper, dice, km, lowest, highest, narrowest, widest):
    """a house with a sunny and a shaded side, floors and a roof"""
    azimuth = dice.uniform(0, 6.283)
    u = azimuth / 6.283
    clusters = (
        0.35
        + 0.9 * np.exp(-(((u - 0.14) / 0.06) ** 2))
        + 0.8 * np.exp(-(((u - 0.86) / 0.05) ** 2))
        + 0.5 * np.exp(-(((u - 0.45) / 0.07) ** 2))
    )
    top = lowest + (highest - lowest) * dice.random() ** 2.4 * clusters
    width = dice.uniform(narrowest, widest)
    x = paper.x(azimuth)
    light = sunny(paper.theme, azimuth)
    walls = [[0.50, 0.46, 0.40], [0.42, 0.30, 0.23], [0.30, 0.38, 0.44], [0.58, 0.57, 0.54], [0.36, 0.37, 0.36]]
    albedo = np.array(walls[int(dice.integers(5))])
    flank = width * dice.uniform(0.2, 0.42)
    front_x, flank_x = (x, x + width - flank) if light.side > 0 else (x + flank, x)
    paper.box(front_x, width - flank, top, paper.hazed(albedo * light.front, km))
    paper.box(flank_x, flank, top, paper.hazed(albedo * light.flank, km))
    floor_height = 0.105 if km > 4 else 0.15
    for z in np.arange(0.2, top - 0.08, floor_height):
        paper.box(front_x + 3, width - flank - 6, z + floor_height * 0.45, paper.hazed(albedo * light.front * 0.62, km), z)
    if top > 1.5 and dice.random() < 0.5:
        paper.box(x + width * 0.3, width * 0.3, top + 0.13, paper.hazed(albedo * light.front * 0.8, km), top)
    if top > 3 and dice.random() < 0.5:
        paper.box(x + width * 0.5, 3, top + 0.7, paper.hazed(albedo * 0.4, km), top)


def towers(theme):
    """harbour town by day, behind the sea"""
    dice = np.random.default_rng(5)
    paper = Paper(theme)
    for km, count, *sizes in ((8, 130, 0.8, 7.6, 30, 80), (5, 140, 0.4, 4.2, 40, 100), (3, 120, 0.25, 1.3, 60, 190)):
        for i in range(count):
            tower(paper, dice, km, *sizes)
    for i in range(60):
        azimuth = i / 60 * 6.283
        sea = np.array([0.12, 0.19, 0.24]) * (0.6 + sunny(theme, azimuth).front * 0.4)
        paper.box(paper.x(azimuth) - 6, paper.width / 60 + 12, 0.03, paper.hazed(sea, 2.5), -2)
    colour, cover = paper.light_and_cover()
    return colour, cover, colour * 0


class Works(Paper):
    """The scrapyard's horizon: halls, chimneys, cooling towers, gasholders, pylons and heaps, one distance after the other."""

    def __init__(self, theme):
        super().__init__(theme)
        self.dice = np.random.default_rng(9)
        self.smoking = []  # x, top and size of what smokes

    def paint(self, colour):
        return self.hazed(colour, self.km)

    def hall(self, x, albedo, light):
        """with a roof like a saw"""
        width = self.dice.uniform(60, 190) * self.scale
        top = self.dice.uniform(0.35, 0.9) * self.scale
        self.box(x, width, top, self.paint(albedo * light.front))
        teeth = int(width / 26 / self.scale)
        for j in range(teeth):
            left, right = x + width * j / teeth, x + width * (j + 1) / teeth
            tooth = [(left, self.y(top)), (right, self.y(top)), (right, self.y(top + 0.22 * self.scale))]
            self.poly(tooth, self.paint(albedo * light.flank))

    def chimney(self, x, albedo, light):
        top = self.dice.uniform(2.2, 4.4) * self.scale
        width = 10 * self.scale
        foot, head = self.y(-0.2), self.y(top)
        lit = (0, 1) if light.side > 0 else (-1, 0)
        for (left, right), colour in (((-1, 1), albedo * light.front), (lit, albedo * light.flank)):
            sides = [(x + left * width, foot), (x + right * width, foot), (x + right * width * 0.55, head), (x + left * width * 0.55, head)]
            self.poly(sides, self.paint(colour))
        red = np.array([0.42, 0.08, 0.05]) * (light.front + light.flank) * 0.5
        for share in (0.93, 0.80):
            self.box(x - width * 0.6, width * 1.2, top * share, self.paint(red), top * (share - 0.05))
        self.smoking.append((x, top, self.dice.uniform(0.8, 1.4) * self.scale))

    def cooling_tower(self, x, albedo, light):
        top = 1.9 * self.scale * self.dice.uniform(0.9, 1.2)
        width = 50 * self.scale
        left = [(x - width * (0.62 + 0.38 * abs((share - 0.72) / 0.72) ** 1.7), self.y(top * share)) for share in np.linspace(0, 1, 12)]
        right = [(2 * x - left_x, y) for left_x, y in left][::-1]
        self.poly(left + right, self.paint(albedo * light.front * 1.3))
        edge_of_shade = [(x + light.side * 8 * self.scale, y) for _, y in left]
        self.poly(edge_of_shade + (right if light.side > 0 else left[::-1]), self.paint(albedo * light.flank * 1.25))
        self.smoking.append((x, top, 2.4 * self.scale))

    def gasholder(self, x, albedo, light):
        """in a frame of posts with a ring"""
        width, top = 46 * self.scale, 0.8 * self.scale
        frame = self.paint(albedo * 0.6 * light.front)
        self.box(x - width, 2 * width, top, self.paint(albedo * light.front * 1.2))
        for j in range(5):
            self.box(x - width + j * width * 0.5, 3 * self.scale, top * 1.55, frame)
        self.box(x - width, 2 * width + 3 * self.scale, top * 1.55, frame, top * 1.50)

    def pylon(self, x, albedo, light):
        top = 1.9 * self.scale
        colour = self.paint(np.array([0.10, 0.10, 0.11]))
        line = lambda x0, y0, x1, y1: self.pen.line((x0, self.y(y0), x1, self.y(y1)), fill=colour, width=max(2, int(3 * self.scale)))
        for side in (-1, 1):
            line(x + side * 13 * self.scale, 0, x + side * 2 * self.scale, top)
        for share, arm in ((0.94, 18), (0.80, 26), (0.66, 20)):
            line(x - arm * self.scale, top * share, x + arm * self.scale, top * share)

    def heap(self, x, albedo, light):
        width = self.dice.uniform(60, 130) * self.scale
        top = self.dice.uniform(0.5, 0.95) * self.scale
        ridge = [
            (x - width + 2 * width * share, self.y(top * (1 - abs(2 * share - 1) ** 1.4) * (1 + 0.12 * math.sin(share * 37 + self.number))))
            for share in np.linspace(0, 1, 22)
        ]
        rust = np.array([0.30, 0.16, 0.09]) * (light.front * 0.6 + light.flank * 0.5)
        self.poly([(x - width, self.y(-0.3)), *ridge, (x + width, self.y(-0.3))], self.paint(rust))

    def layer(self, km, count):
        """The ground and everything that stands at this distance; four chimneys come first."""
        self.km, self.scale = km, 6 / km
        for i in range(60):
            azimuth = i / 60 * 6.283
            top = self.dice.uniform(0.10, 0.26) * 6 / km
            soil = np.array([0.20, 0.15, 0.11]) * sunny(self.theme, azimuth).front * self.dice.uniform(0.8, 1.2)
            self.box(self.x(azimuth) - 6, self.width / 60 + 12, top, self.paint(soil), -2)
        far = [self.hall, self.hall, self.heap, self.chimney, self.heap, self.gasholder, self.pylon, self.heap, self.cooling_tower]
        near = [self.hall, self.heap, self.heap, self.pylon, self.heap, self.gasholder]
        kinds = far if km > 4 else near
        for self.number in range(count):
            azimuth = self.dice.uniform(0, 6.283)
            draw = kinds[self.dice.integers(len(kinds))] if self.number > 3 else self.chimney
            albedo = np.array([0.30, 0.25, 0.21]) * self.dice.uniform(0.7, 1.3)
            draw(self.x(azimuth), albedo, sunny(self.theme, azimuth))

    def smoke(self):
        """How much the plumes cover; they lean with the wind."""
        smoke = np.zeros((340, W))
        rows, columns = np.mgrid[0:340, 0:W]
        for x, top, scale in self.smoking:
            for share in np.linspace(0, 1, 26):
                centre_x = (x / 2 + 170 * scale * share**1.15) % W
                centre_y = (15 - top - 1.7 * scale * share**0.55) / 17 * 340
                size = (3 + 24 * share) * scale
                near = slice(int(max(0, centre_y - 3 * size)), int(min(340, centre_y + 3 * size)))
                aside = np.abs(columns[near] - centre_x)
                aside = np.minimum(aside, W - aside)
                smoke[near] += 0.30 * (1 - share) ** 0.7 * np.exp(-((aside / size) ** 2) - ((rows[near] - centre_y) / size * 1.2) ** 2)
        billows = noise(340, W, 1.3, 91, stretch_x=0.5, finest=260)
        return np.clip(smoke * (0.35 + 1.3 * billows), 0, 0.78)


def works(theme):
    """scrapyard horizon; smoke drifts off"""
    skyline = Works(theme)
    for km, count in ((10, 46), (6, 70), (3, 74)):
        skyline.layer(km, count)
    colour, cover = skyline.light_and_cover()
    smoke = skyline.smoke()[..., None]
    cover = cover[..., None]
    smoke_colour = np.array(theme["fog"]) * 0.75 + np.array(theme["sunColor"]) * 0.10 + 0.06
    colour = (colour * cover * (1 - smoke) + smoke_colour * smoke) / np.maximum(cover * (1 - smoke) + smoke, 1e-4)
    return colour, (cover * (1 - smoke) + smoke)[..., 0], colour * 0


class Land:
    """A ring of ground round the track: r, x and y of its points, and noises to shape it."""

    def __init__(self, theme):
        is_alpine = theme["far"] == "alps"
        self.steps = 3000
        self.rings = np.concatenate([np.geomspace(8, 620, 12), np.geomspace(700, 26000 if is_alpine else 15000, 158)])
        self.r, angle = np.meshgrid(self.rings, np.arange(self.steps) / self.steps * 2 * np.pi, indexing="ij")
        self.x, self.y = self.r * np.cos(angle), self.r * np.sin(angle)
        kinds = ((1.9, 60), (1.5, 17 if is_alpine else 60), (1.1, 60 if is_alpine else 130), (0.6, 400))  # falloff, finest
        self.noises = [noise(1024, 1024, falloff, theme["seed"] * 10 + i, finest=finest) for i, (falloff, finest) in enumerate(kinds)]

    def noise(self, kind, size, shift=0):
        """One of the four noises, coarse to fine, that repeats after `size` metres."""
        return sample(self.noises[kind], self.x / size * 1024 + shift, self.y / size * 1024 + shift * 0.7)

    def slope(self, height):
        out = np.gradient(height, axis=0) / np.gradient(self.r, axis=0)
        around = np.gradient(height, axis=1) / (self.r * 2 * np.pi / self.steps)
        return np.sqrt(out**2 + around**2)


def alps(land):
    """Height and colour of a valley below snowy mountains."""
    r, noise_at = land.r, land.noise
    mountains = smoothstep(3600, 9800, r) * (1 - 0.4 * smoothstep(18000, 26000, r))
    ridges = 1 - np.abs(2 * noise_at(1, 26000) - 1) * 2.4
    fine = 1 - np.abs(2 * noise_at(1, 11000, 300) - 1) * 2.2
    peaks = (
        560
        + 1250 * np.clip(ridges, 0, 1) ** 1.5 * (0.5 + 0.8 * noise_at(0, 40000, 99))
        + 330 * (fine - 0.5) * np.clip(ridges + 0.25, 0, 1)
        + 190 * (noise_at(2, 9000) - 0.5)
    )
    foothills = smoothstep(500, 2600, r) * 130 * noise_at(0, 6000, 50)
    height = mountains * peaks + foothills + smoothstep(1500, 4000, r) * 120 * noise_at(1, 4000, 70)
    snow = smoothstep(620, 900, height + 260 * (noise_at(2, 1500) - 0.5) - 260 * np.clip(land.slope(height) - 0.5, 0, 1))
    below_trees_end = 1 - smoothstep(480, 640, height + 200 * (noise_at(2, 900) - 0.5))
    wood = smoothstep(0.42, 0.52, noise_at(1, 2600, 11) + 0.25 * (r > 2200) - 0.5 * (r < 1200)) * below_trees_end
    height = height + wood * 15 * (0.5 + noise_at(3, 1600)) * smoothstep(1100, 1500, r)
    meadow = lerp(np.array([0.14, 0.22, 0.045]), np.array([0.24, 0.30, 0.08]), noise_at(2, 900)[..., None])
    rock = np.array([0.22, 0.205, 0.195]) * (0.6 + 0.8 * noise_at(2, 1300))[..., None]
    firs = np.array([0.030, 0.062, 0.028]) * (0.6 + 0.8 * noise_at(3, 400))[..., None]
    colour = lerp(meadow, rock, smoothstep(430, 620, height)[..., None])
    colour = lerp(colour, firs, wood[..., None])
    return height, lerp(colour, np.array([0.86, 0.88, 0.92]), snow[..., None])


def downs(land):
    """Height and colour of farmland with fields, hedges and woods."""
    r, noise_at = land.r, land.noise
    height = smoothstep(500, 2600, r) * (95 * noise_at(0, 7000) + 70 * noise_at(1, 4200, 40) + r * 0.0042)
    parcels = noise_at(1, 5200, 7) * 34
    crop = (np.sin(np.floor(parcels) * 12.99) * 43758.5) % 1
    is_hedge = np.abs(parcels % 1 - 0.5) > 0.455
    colour = np.select(
        [(crop < share)[..., None] for share in (0.22, 0.42, 0.56, 0.7)],
        [np.array([0.62, 0.44, 0.15]), np.array([0.11, 0.17, 0.035]), np.array([0.30, 0.20, 0.11]), np.array([0.50, 0.42, 0.16])],
        np.array([0.17, 0.24, 0.055]),
    )
    colour = colour * (0.9 + 0.2 * noise_at(2, 700))[..., None]
    colour = np.where((r < 980)[..., None], np.array([0.19, 0.25, 0.065]), colour)
    wood = np.maximum(smoothstep(0.58, 0.62, noise_at(1, 5600, 90)), is_hedge * smoothstep(0.35, 0.5, noise_at(2, 1300, 5)))
    trees = wood * smoothstep(1000, 1350, r)
    height = height + trees * (8 + 8 * noise_at(3, 1500))
    leaves = np.array([0.045, 0.080, 0.022]) * (0.55 + 0.9 * noise_at(3, 300))[..., None]
    return height, lerp(colour, leaves, trees[..., None])


def land_mesh(land, height, colour):
    vertices = np.stack([land.x, land.y, height], -1).reshape(-1, 3)
    faces = ring_faces(len(land.rings), land.steps)
    mesh = bpy.data.meshes.new("land")
    mesh.vertices.add(len(vertices))
    mesh.vertices.foreach_set("co", vertices.astype(np.float32).ravel())
    mesh.loops.add(faces.size)
    mesh.loops.foreach_set("vertex_index", faces.ravel().astype(np.int32))
    mesh.polygons.add(len(faces))
    mesh.polygons.foreach_set("loop_start", np.arange(0, faces.size, 4, dtype=np.int32))
    mesh.polygons.foreach_set("loop_total", np.full(len(faces), 4, np.int32))
    mesh.update()
    colour_vertices(mesh, colour.reshape(-1, 3))
    return mesh


def light_windows(colours, cover):
    """Puts lit windows into the valley and returns their glow."""
    dice = np.random.default_rng(6)
    glow = np.zeros((340, W, 3))
    top = 15 - np.argmax(cover > 0.5, 0) / 20
    for _ in range(150):
        column = int(dice.integers(3, W - 3))
        row = int((15 - min(0.10 + dice.random() ** 2 * 1.5, top[column] * 0.8)) * 20)
        brightness = dice.uniform(0.5, 1.6)
        colours[row : row + 2, column : column + 2] = np.array([1.1, 0.66, 0.28]) * brightness
        glow[row : row + 2, column : column + 2] += np.array([1.1, 0.62, 0.26]) * brightness
    channels = [Image.fromarray((np.clip(glow[..., k] / 2, 0, 1) * 255).astype(np.uint8)) for k in range(3)]
    blurred = [np.array(channel.filter(ImageFilter.GaussianBlur(2.2))).astype(float) / 255 for channel in channels]
    return np.stack(blurred, -1) * 1.5


def hills(theme, path):
    """land around the track as one ring of ground, rendered: farm = downs with fields, hedges and woods; festival = a valley below snowy mountains"""
    land = Land(theme)
    stage = sunlit_strip(theme, 12)
    mesh = land_mesh(land, *(alps(land) if theme["far"] == "alps" else downs(land)))
    mesh.materials.append(haze_mat(theme["fog"], theme["haze"]))
    stage.collection.objects.link(bpy.data.objects.new("land", mesh))
    colours, cover = render_strip(stage, path)
    glow = light_windows(colours, cover) if theme["time"] == "night" else np.zeros((340, W, 3))
    return colours, cover, glow


def horizon(theme, path):
    """colour, cover and glow of the far strip"""
    far = theme["far"]
    if far == "mesas":
        return mesas(theme, path)
    if far == "works":
        return works(theme)
    if far in ("hills", "alps"):
        return hills(theme, path)
    return city(theme) if theme["time"] == "night" else towers(theme)


def strip_rows(strip):
    """Resamples a linear strip from -2 to 15 degrees to rows of the panorama; returns their numbers and the pixels."""
    height = strip.shape[0]
    rows = np.where(ELEV < 14.9)[0]
    from_row = (15 - ELEV[rows]) / 17 * height - 0.5
    upper = np.clip(np.floor(from_row).astype(int), 0, height - 1)
    lower = np.clip(upper + 1, 0, height - 1)
    part = (from_row - upper)[:, None, None]
    return rows, strip[upper] * (1 - part) + strip[lower] * part


def add_horizon(picture, strip, cover):
    rows, pixels = strip_rows(np.dstack([strip, cover]))
    alpha = pixels[..., 3:]
    picture[rows] = picture[rows] * (1 - alpha) + pixels[..., :3] * alpha


def angle_to(direction):
    """Degrees between every pixel and a direction."""
    elevation = np.radians(ELEV[:, None])
    flat = np.cos(elevation)
    towards = direction[0] * flat * np.cos(AZ[None]) + direction[1] * flat * np.sin(AZ[None]) + direction[2] * np.sin(elevation)
    return np.degrees(np.arccos(np.clip(towards, -1, 1)))


def row_at(elevation):
    return np.argmin(np.abs(ELEV - elevation))


def day_sky(name, theme):
    """Returns the panorama, and a sharper one with the sun's disc for the eye."""
    sun = Vector(theme["sun"]).normalized()
    clear_sky = nishita(sun, TMP + name + "_n.exr")
    rows = np.clip((90 - ELEV) / 180 * clear_sky.shape[0] - 0.5, 0, clear_sky.shape[0] - 2)
    columns = (np.arange(W) + 0.5) / W * clear_sky.shape[1] - 0.5
    row_grid, column_grid = np.meshgrid(rows, columns, indexing="ij")
    picture = np.stack([sample(clear_sky[..., channel], column_grid, row_grid) for channel in range(3)], -1)
    picture[ELEV < 2.0] = picture[row_at(2.0)][None]
    picture *= theme["skyGain"] / picture[row_at(35)].mean()
    picture *= np.array(theme.get("skyTint", (1, 1, 1)))
    haze = np.exp(-np.maximum(ELEV[:, None], 0) / 7.0)[..., None] * 0.55
    picture = picture * (1 - haze) + np.array(theme["horizon"]) * haze
    angle = angle_to(sun)
    sun_is_low = smoothstep(0.45, 0.12, sun.z)
    sun_tint = np.array(theme["sunColor"]) / max(theme["sunColor"])
    picture += (np.exp(-angle / (5 + 9 * sun_is_low)) * (0.25 + 1.0 * sun_is_low) + np.exp(-angle / 2.0) * 0.8)[..., None] * sun_tint
    picture = clouds(picture, theme)
    strip, cover, _ = horizon(theme, TMP + name + "_m.exr")
    add_horizon(picture, strip, cover)
    if sun_is_low > 0.1:
        picture += (sun_is_low * 0.55 * np.exp(-angle / 4.0))[..., None] * sun_tint  # the low sun shines over the horizon
    disc = smoothstep(0.75, 0.45, angle)[..., None] * (1 - np.clip(np.interp(ELEV, [-1, 0], [1, 0]), 0, 1))[:, None, None]
    return picture, picture * (1 - disc) + disc * 40 * sun_tint


def stars():
    dice = np.random.default_rng(2)
    count = 2600
    sky = np.zeros((H, W, 3))
    rows = np.searchsorted(-ELEV, -np.degrees(np.arcsin(dice.uniform(0.08, 1, count))))
    columns = dice.integers(0, W, count)
    brightness = dice.random(count) ** 6 * 0.9 + 0.05
    np.add.at(sky, (np.clip(rows, 0, H - 1), columns), (brightness[:, None] * np.array([[0.9, 0.95, 1.1]])))
    return sky * smoothstep(5, 25, ELEV[:, None])[..., None]


def add_moon(picture, theme):
    """The moon's disc with its spots, in a wide halo."""
    angle = angle_to(np.array(theme["moon"]) / np.linalg.norm(theme["moon"]))
    picture += (np.exp(-(angle / 9)) * 0.05 + np.exp(-(angle / 2.4)) * 0.16)[..., None] * np.array([0.8, 0.9, 1.1])
    disc = smoothstep(0.95, 0.82, angle)[..., None]
    spots = 0.72 + 0.5 * sample(noise(256, 256, 1.3, 8), AZ[None] * 900, np.radians(ELEV[:, None]) * 900)
    return picture * (1 - disc) + disc * np.array([2.2, 2.15, 1.95]) * spots[..., None]


def night_sky(name, theme):
    elevation, azimuth = ELEV[:, None], AZ[None]
    near_ground = np.array(theme["horizon"]) * np.exp(-np.maximum(elevation, 0) / 9.0)[..., None]
    overhead = np.array(theme["zenith"]) * (1 - 0.5 * np.clip(elevation / 90, 0, 1))[..., None]
    picture = (near_ground + overhead) * np.ones((1, W, 1))
    town_glow = np.cos(azimuth - 0.9) * 0.5 + 0.5 * np.cos(azimuth + 1.2) ** 2
    picture *= (1 + 0.55 * np.exp(-np.maximum(elevation, 0) / 12) * town_glow)[..., None]
    picture += stars()
    picture = clouds(add_moon(picture, theme), theme)
    strip, cover, glow = horizon(theme, TMP + name + "_m.exr")
    add_horizon(picture, strip, cover)
    rows, glow_here = strip_rows(glow)
    picture[rows] += glow_here
    picture[ELEV < (0 if theme["far"] == "town" else -3)] = np.array(theme["fog"])
    return picture


def build(name):
    theme = THEMES[name]
    if theme["time"] == "night":
        picture = shown = night_sky(name, theme)
        grain = 1.6 / 255
    else:
        picture, shown = day_sky(name, theme)
        grain = 0.8 / 255
    np.save(TMP + name + "_pano.npy", picture[::4, ::8].astype(np.float32))
    display = tone(shown * theme["exposure"]) + (np.random.default_rng(1).random((H, W, 1)) - 0.5) * grain
    image = Image.fromarray((np.clip(display, 0, 1) * 255 + 0.5).astype(np.uint8))
    image.save(os.path.join(OUT, f"sky_{name}.jpg"), quality=92, subsampling=0, optimize=True)
    light(name, theme)
    print(name, "sky done")


def light(name, theme):
    """what tracks.py hands on to the game"""

    def direction(v):
        v = np.array(v, float)
        v /= np.linalg.norm(v)
        return [float(v[0]), float(v[2]), float(-v[1])]

    json.dump(
        dict(
            sunDir=direction(theme["sun"]),
            sunColor=theme["sunColor"],
            fog=list(theme["fog"]) + [theme["fogDensity"]],
            exposure=theme["exposure"],
        ),
        open(TMP + f"light_{name}.json", "w"),
    )


if __name__ == "__main__":
    for n in sys.argv[sys.argv.index("--") + 1 :]:
        build(n)
