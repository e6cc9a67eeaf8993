"""Models people, plants and crushed cars, renders them flat-lit with Cycles and packs the cut-out sheet.
   blender -b -P impostors.py        -> textures/cutout.png + cutout.json; wrecks.png for the sign sheet (run paint.py signs after it)"""
import bpy, bmesh, math, os, random, json, sys, tempfile
import numpy as np
from mathutils import Vector, noise
from PIL import Image, ImageDraw

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
sys.path.insert(0, HERE)
os.makedirs(TMP, exist_ok=True)


def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    stage = bpy.context.scene
    stage.render.engine = "CYCLES"
    stage.cycles.samples = 48
    stage.cycles.use_denoising = False
    stage.render.film_transparent = True
    stage.view_settings.view_transform = "Standard"
    world = bpy.data.worlds.new("w")
    stage.world = world
    world.use_nodes = True
    world.node_tree.nodes["Background"].inputs[0].default_value = (0.86, 0.93, 1, 1)
    world.node_tree.nodes["Background"].inputs[1].default_value = 0.75
    sun_lamp = bpy.data.objects.new("sun", bpy.data.lights.new("sun", "SUN"))
    sun_lamp.data.energy = 2.6
    sun_lamp.data.angle = 0.05
    sun_lamp.data.color = (1, 0.93, 0.82)
    sun_lamp.rotation_euler = Vector((0.45, 0.75, -0.75)).to_track_quat("-Z", "Y").to_euler()
    stage.collection.objects.link(sun_lamp)
    return stage


MATS = {}
POSES = 3  # of every visitor; the shader of the cut-outs knows their number


def mat(colour, rough=0.8):
    key = tuple(round(x, 3) for x in colour)
    material = MATS.get(key)
    try:
        if material and material.name:
            return material
    except ReferenceError:
        pass
    material = bpy.data.materials.new("m")
    material.use_nodes = True
    surface = material.node_tree.nodes["Principled BSDF"]
    surface.inputs["Base Color"].default_value = (*colour, 1)
    surface.inputs["Roughness"].default_value = rough
    surface.inputs["Specular"].default_value = 0.15
    MATS[key] = material
    return material


def mesh(name, vertices, faces, material, smooth=True):
    data = bpy.data.meshes.new(name)
    data.from_pydata([tuple(point) for point in vertices], [], faces)
    data.materials.append(material)
    if smooth:
        data.polygons.foreach_set("use_smooth", [True] * len(faces))
    thing = bpy.data.objects.new(name, data)
    bpy.context.scene.collection.objects.link(thing)
    return thing


def loft(path, material, segments=14, rib=None, name="l"):
    """path: (point, rx, ry) rings, closed at both ends"""
    vertices = []
    faces = []
    centres = [Vector(centre[0]) for centre in path]
    for i, (centre, radius_x, radius_y) in enumerate(path):
        t = (centres[min(i + 1, len(centres) - 1)] - centres[max(i - 1, 0)]).normalized()
        right = Vector((1, 0, 0))
        right = right - t * right.dot(t)
        right = right.normalized() if right.length > 0.2 else (Vector((0, 0, 1)) - t * t.z).normalized()
        up = t.cross(right)
        for k in range(segments):
            angle = 2 * math.pi * k / segments
            r = 1 if rib is None else 1 + rib[1] * math.cos(rib[0] * angle)
            vertices.append(centres[i] + right * (radius_x * r * math.cos(angle)) + up * (radius_y * r * math.sin(angle)))
    for i in range(len(centres) - 1):
        for k in range(segments):
            faces.append(
                (i * segments + k, i * segments + (k + 1) % segments, (i + 1) * segments + (k + 1) % segments, (i + 1) * segments + k)
            )
    faces.append(tuple(range(segments))[::-1])
    faces.append(tuple(range((len(centres) - 1) * segments, len(centres) * segments)))
    return mesh(name, vertices, faces, material)


def ball(centre, radius, material, name="b"):
    return loft(
        [
            (
                Vector(centre) + Vector((0, 0, radius[2] * math.sin(latitude))),
                max(0.002, radius[0] * math.cos(latitude)),
                max(0.002, radius[1] * math.cos(latitude)),
            )
            for latitude in np.linspace(-1.5, 1.5, 9)
        ],
        material,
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


def cloth(garment, amount=0.020):  # folds
    smoothing = garment.modifiers.new("s", "SUBSURF")
    smoothing.levels = smoothing.render_levels = 2
    t = bpy.data.textures.new("f", "CLOUDS")
    t.noise_scale = 0.085
    t.noise_depth = 1
    folds = garment.modifiers.new("d", "DISPLACE")
    folds.texture = t
    folds.texture_coords = "GLOBAL"
    folds.strength = amount
    folds.mid_level = 0.55
    return garment


def pattern(colour, dice):
    """plain, striped or checked cloth"""
    luck = dice.random()
    if luck < 0.74:
        return mat(colour)
    material = bpy.data.materials.new("p")
    material.use_nodes = True
    node_tree = material.node_tree
    surface = node_tree.nodes["Principled BSDF"]
    surface.inputs["Roughness"].default_value = 0.85
    surface.inputs["Specular"].default_value = 0.1
    geometry = node_tree.nodes.new("ShaderNodeNewGeometry")
    mix = node_tree.nodes.new("ShaderNodeMixRGB")
    second_colour = dice.choice([(0.55, 0.54, 0.50), (0.02, 0.02, 0.025), tuple(v * 0.35 for v in colour)])
    mix.inputs[1].default_value = (*colour, 1)
    mix.inputs[2].default_value = (*second_colour, 1)
    if luck < 0.90:
        texture = node_tree.nodes.new("ShaderNodeTexWave")
        texture.bands_direction = "Z"
        texture.inputs["Scale"].default_value = dice.choice([5.5, 8.5])
        mask = texture.outputs["Fac"]
        threshold = node_tree.nodes.new("ShaderNodeMath")
        threshold.operation = "GREATER_THAN"
        threshold.inputs[1].default_value = 0.62
        node_tree.links.new(mask, threshold.inputs[0])
        mask = threshold.outputs[0]
    else:
        texture = node_tree.nodes.new("ShaderNodeTexChecker")
        texture.inputs["Scale"].default_value = 15
        mask = texture.outputs["Fac"]
    node_tree.links.new(geometry.outputs["Position"], texture.inputs["Vector"])
    node_tree.links.new(mask, mix.inputs[0])
    node_tree.links.new(mix.outputs[0], surface.inputs["Base Color"])
    return material


SKIN = [(0.42, 0.22, 0.14), (0.34, 0.17, 0.10), (0.17, 0.08, 0.048), (0.48, 0.27, 0.18), (0.09, 0.042, 0.027), (0.28, 0.14, 0.085)]
TROUSERS = [(0.022, 0.035, 0.075), (0.015, 0.015, 0.018), (0.17, 0.135, 0.09), (0.05, 0.07, 0.115), (0.07, 0.07, 0.07), (0.08, 0.11, 0.17)]
HAIR = [(0.03, 0.02, 0.015), (0.10, 0.05, 0.025), (0.35, 0.22, 0.09), (0.02, 0.02, 0.02), (0.25, 0.25, 0.25), (0.18, 0.07, 0.03)]


class Person:
    """One visitor: build, clothes, face, hair, hat and what the hands hold. Each part draws from the same dice, so their order matters."""

    def __init__(self, x, dice, party=False):
        self.x = x
        self.dice = dice
        self.party = party
        self.skin = mat(dice.choice(SKIN))
        self.shirt = pattern(dice.choice(PARTY if party else CLOTH), dice)
        self.is_woman = dice.random() < 0.45
        self.trousers = mat(dice.choice(TROUSERS))
        self.hair = mat(dice.choice(HAIR))
        self.dark = mat((0.02, 0.015, 0.015))
        self.size = dice.uniform(0.86, 1.0 if self.is_woman else 1.06)
        self.girth = dice.uniform(0.88, 1.05 if self.is_woman else 1.28)
        self.forward = dice.uniform(-0.12, 0.12)
        self.lean = dice.uniform(-0.025, 0.025)
        self.hip = dice.uniform(-0.035, 0.035)
        self.has_bare_arms = dice.random() < 0.75
        self.in_shorts = dice.random() < (0.5 if party else 0.28)
        self.waist, self.chest, self.shoulders = (0.112, 0.148, 0.150) if self.is_woman else (0.138, 0.170, 0.180)

    def at(self, aside, back, up):
        """A place on the body, in metres of somebody of middle height."""
        sway = self.lean * up + self.hip * math.exp(-(((up - 0.95) / 0.25) ** 2))
        return (self.x + (aside + sway) * self.size, back + self.forward, up * self.size)

    def limb(self, rings, material, segments=14):
        """A closed tube through rings of (place on the body, half width, half depth)."""
        return loft([(self.at(*place), half_width, half_depth) for place, half_width, half_depth in rings], material, segments)

    def lump(self, place, radius, material):
        """A ball that grows with the body."""
        ball(self.at(*place), tuple(part * self.size for part in radius), material)

    def choose(self, *colours):
        return mat(self.dice.choice(colours))

    def leg(self, side):
        stance = self.dice.uniform(0.09, 0.19) * side
        knee_back = -0.03 - self.dice.random() * 0.05
        knee = (0.095 * side + stance) / 2
        girth = self.girth
        trouser_leg = [
            ((0.06 * side, 0, 1.0), 0.085 * girth, 0.10 * girth),
            ((0.080 * side, 0, 0.90), 0.092 * girth, 0.102 * girth),
            ((0.10 * side, -0.01, 0.70), 0.076 * girth, 0.08 * girth),
            ((knee, knee_back, 0.50), 0.064 if self.in_shorts else 0.058, 0.066),
        ]
        if not self.in_shorts:
            trouser_leg += [((stance, 0.0, 0.28), 0.053, 0.056), ((stance, 0.01, 0.07), 0.050, 0.055)]
        cloth(self.limb(trouser_leg, self.trousers), 0.014)
        if self.in_shorts:
            calf = [
                ((knee, knee_back, 0.52), 0.050, 0.052),
                ((stance, 0.015, 0.32), 0.052, 0.056),
                ((stance, 0.01, 0.14), 0.035, 0.038),
                ((stance, 0.01, 0.07), 0.035, 0.040),
            ]
            self.limb(calf, self.skin)
        self.lump((stance, -0.05, 0.04), (0.047, 0.125, 0.042), self.choose((0.08, 0.07, 0.07), (0.55, 0.54, 0.5), (0.03, 0.03, 0.035)))

    def torso(self):
        girth = self.girth
        shirt = [
            ((0, 0, 0.93), 0.150 * girth, 0.112 * girth),
            ((0, 0, 1.0), 0.150 * girth, 0.114 * girth),
            ((0, -0.005, 1.12), self.waist * girth, 0.104 * girth),
            ((0, -0.015 if self.is_woman else 0, 1.28), self.chest * girth, 0.122 if self.is_woman else 0.118),
            ((0, 0, 1.40), self.shoulders, 0.10),
            ((0, 0, 1.47), 0.12, 0.075),
            ((0, 0, 1.50), 0.06, 0.055),
        ]
        cloth(self.limb(shirt, self.shirt, 18))
        if not self.party and self.dice.random() < 0.35:  # open jacket: the shirt shows in front
            opening = [
                ((0, -0.078, 0.98), 0.060, 0.045),
                ((0, -0.083, 1.2), 0.070, 0.045),
                ((0, -0.068, 1.40), 0.070, 0.04),
                ((0, -0.05, 1.47), 0.05, 0.03),
            ]
            self.limb(opening, self.choose((0.5, 0.5, 0.48), (0.03, 0.03, 0.03), (0.4, 0.06, 0.05)), 10)
        elif self.dice.random() < 0.35:  # print
            colour = self.choose((0.6, 0.58, 0.5), (0.6, 0.12, 0.05), (0.05, 0.3, 0.34), (0.62, 0.4, 0.05))
            ball(self.at(0, -0.108, 1.27), (0.058, 0.022, 0.05), colour)

    def head(self):
        self.limb([((0, 0, 1.46), 0.052, 0.052), ((0, -0.01, 1.56), 0.048, 0.05)], self.skin, 12)
        self.lump((0, -0.015, 1.655), (0.074, 0.092, 0.116), self.skin)
        self.lump((0, -0.108, 1.645), (0.013, 0.018, 0.020), self.skin)
        mouth = [((-0.028, -0.097, 1.602), 0.003, 0.004), ((0, -0.103, 1.598), 0.004, 0.007), ((0.028, -0.097, 1.602), 0.003, 0.004)]
        self.limb(mouth, mat((0.20, 0.05, 0.04)), 6)
        if self.dice.random() < 0.45:
            glasses = [((-0.068, -0.094, 1.672), 0.004, 0.016), ((0, -0.112, 1.672), 0.02, 0.018), ((0.068, -0.094, 1.672), 0.004, 0.016)]
            self.limb(glasses, mat((0.01, 0.01, 0.012)), 8)
        else:
            for side in (-1, 1):
                ball(self.at(0.030 * side, -0.098, 1.668), (0.013, 0.008, 0.008), self.dark)
                ball(self.at(0.030 * side, -0.098, 1.690), (0.018, 0.008, 0.004), self.hair)

    def belt(self):
        rings = [((0, 0, up), 0.152 * self.girth, 0.114 * self.girth) for up in (0.985, 1.02)]
        cloth(self.limb(rings, mat((0.03, 0.022, 0.016)), 18), 0)

    def hat_or_hair(self):
        luck = self.dice.random()
        if luck < 0.40:  # cap
            colour = self.choose((0.62, 0.05, 0.04), (0.05, 0.05, 0.06), (0.75, 0.73, 0.68), (0.03, 0.16, 0.36), (0.70, 0.40, 0.05))
            self.lump((0, 0.0, 1.712), (0.082, 0.100, 0.072), colour)
            self.limb([((0, -0.10, 1.705), 0.070, 0.070), ((0, -0.10, 1.713), 0.070, 0.070)], colour, 14)
        elif luck < 0.52:  # straw hat
            colour = self.choose((0.55, 0.40, 0.22), (0.62, 0.56, 0.42))
            self.limb([((0, 0, 1.70), 0.19, 0.20), ((0, 0, 1.715), 0.19, 0.20)], colour, 18)
            ball(self.at(0, 0, 1.74), (0.092, 0.10, 0.085), colour)
        else:
            self.lump((0, 0.022, 1.688), (0.084, 0.096, 0.104), self.hair)

    def long_hair_or_beard(self):
        if self.is_woman and self.dice.random() < 0.8:
            back = [
                ((0, 0.05, 1.72), 0.08, 0.05),
                ((0, 0.05, 1.58), 0.095, 0.05),
                ((0, 0.055, 1.42), 0.085, 0.035),
                ((0, 0.05, 1.34), 0.05, 0.02),
            ]
            self.limb(back, self.hair)
            for side in (-1, 1):
                strand = [
                    ((0.070 * side, -0.01, 1.70), 0.022, 0.03),
                    ((0.082 * side, -0.02, 1.56), 0.022, 0.03),
                    ((0.080 * side, -0.035, 1.42), 0.012, 0.02),
                ]
                self.limb(strand, self.hair, 8)
        elif not self.is_woman and self.dice.random() < 0.3:
            self.lump((0, -0.055, 1.588), (0.055, 0.05, 0.045), self.hair)

    def elbow_and_hand(self, pose, side):
        """Nobody reaches further than 0.29 m aside: each has a field of the picture, whose pose changes without the neighbours."""
        up = self.dice.uniform(-0.05, 0.05)
        if pose == "up":
            return (0.235 * side, -0.05, 1.60 + up), (0.20 * side + self.dice.uniform(-0.05, 0.02) * side, -0.08, 1.87 + up)
        return dict(
            down=((0.215 * side, 0.0, 1.13), (0.215 * side, -0.07, 0.89)),
            clap=((0.225 * side, -0.08, 1.16 + up), (0.05 * side, -0.28, 1.30 + up)),
            phone=((0.225 * side, -0.12, 1.25 + up), (0.10 * side, -0.20, 1.50 + up)),
            hip=((0.245 * side, 0.08, 1.18), (0.17 * side, -0.02, 1.02)),
            cross=((0.22 * side, -0.06, 1.14), (-0.08 * side, -0.17, 1.22)),
            wave=((0.245 * side, -0.10, 1.36), (0.235 * side, -0.16, 1.70 + up)),
        )[pose]

    def arm(self, side, pose):
        shoulder = (self.shoulders * 1.02 * side, 0, 1.40)
        elbow, hand = self.elbow_and_hand(pose, side)
        middle = [(a + b) / 2 for a, b in zip(shoulder, elbow)]
        sleeve_end = [(a + 2 * b) / 3 for a, b in zip(middle, elbow)] if self.has_bare_arms else elbow
        cloth(self.limb([(shoulder, 0.050, 0.052), (middle, 0.050, 0.050), (sleeve_end, 0.050, 0.050)], self.shirt, 10), 0.012)
        self.limb(
            [(middle, 0.040, 0.040), (elbow, 0.037, 0.037), (hand, 0.028, 0.028)], self.skin if self.has_bare_arms else self.shirt, 10
        )
        ball(self.at(*hand), (0.034, 0.034, 0.048), self.skin)
        self.hold(pose, side, *self.at(*hand))

    def hold(self, pose, side, x, y, z):
        """What the hand at x, y, z holds: a phone, a little flag or a cup."""
        if pose == "phone" and self.dice.random() < 0.6:
            loft([((x, y - 0.03, z - 0.02), 0.035, 0.008), ((x, y - 0.03, z + 0.13), 0.035, 0.008)], self.dark, 4)
        elif pose in ("up", "wave") and self.dice.random() < (0.34 if self.party else 0.16):
            colour = self.choose((0.62, 0.05, 0.04), (0.75, 0.73, 0.68), (0.03, 0.22, 0.26), (0.80, 0.45, 0.03))
            top = min(z + 0.22, 1.99)  # the picture ends at 2 m
            loft([((x, y, z), 0.008, 0.008), ((x + 0.03, y, top), 0.008, 0.008)], self.dark, 5)
            flag = [(x + 0.03, y, top), (x - 0.22 * side, y, top - 0.02), (x - 0.21 * side, y, top - 0.16), (x + 0.02, y, top - 0.15)]
            mesh("fl", flag, [(0, 1, 2, 3)], colour, False)
        elif pose == "down" and self.dice.random() < 0.3:
            colour = self.choose((0.6, 0.58, 0.54), (0.6, 0.06, 0.05))
            loft([((x, y - 0.05, z), 0.034, 0.034), ((x, y - 0.05, z + 0.11), 0.040, 0.040)], colour, 9)

    def build(self, pose, dice):
        """pose: how both arms are held, or one name for each; dice: for the arms alone, so that the rest is the same in every pose."""
        left, right = (pose, pose) if isinstance(pose, str) else pose
        self.leg(-1)
        self.leg(1)
        self.torso()
        self.head()
        self.belt()
        self.hat_or_hair()
        self.long_hair_or_beard()
        self.dice = dice
        self.arm(-1, left)
        self.arm(1, right)


def cam(stage, centre_x, centre_z, width, height, pixels_x, pixels_y, path):
    camera = bpy.data.objects.new("cam", bpy.data.cameras.new("cam"))
    stage.collection.objects.link(camera)
    camera.data.type = "ORTHO"
    camera.data.ortho_scale = max(width, height)
    camera.location = (centre_x, -20, centre_z)
    camera.rotation_euler = (math.pi / 2, 0, 0)
    stage.camera = camera
    camera.data.clip_end = 100
    stage.render.resolution_x = pixels_x
    stage.render.resolution_y = pixels_y
    stage.render.filepath = path
    bpy.ops.render.render(write_still=True)


CHEERING = ["up", "up", ("up", "wave"), ("wave", "up"), "wave", ("down", "up"), ("up", "down")]
WATCHING = ["down", "clap", "clap", ("phone", "down"), "phone", "hip", "cross", ("hip", "down")]


def crowd(seed, path, party=False):
    """Sixteen people, each in a field of 0.6 m, in as many pictures as they have poses."""
    usual = [*CHEERING, ("up", "phone"), "clap"] if party else [*WATCHING, "up", ("wave", "hip")]
    for number, poses in enumerate((usual, CHEERING, WATCHING)[:POSES]):
        stage = reset()
        MATS.clear()
        for i in range(16):
            body, arms = random.Random(f"{seed} {i}"), random.Random(f"{seed} {i} {number}")
            x = -4.5 + i * 0.6 + body.uniform(-0.015, 0.015)
            Person(x, body, party).build(arms.choice(poses), arms)
        cam(stage, 0, 1.0, 9.6, 2, 2048, 427, f"{path}_{number}.png")


def leaves(centre, count, radius, size, colours, dice, flat=0.75, up=0.3):
    """a shrub: twigs with small leaf blades"""
    groups = {}
    for i in range(count):
        direction = Vector((dice.gauss(0, 1), dice.gauss(0, 1), abs(dice.gauss(0, 0.9)))).normalized()
        r = radius * (0.35 + 0.65 * dice.random() ** 0.5) * (1 + 0.22 * math.sin(5 * direction.x + 3 * direction.z + centre[0] * 9))
        leaf_foot = Vector(centre) + Vector((direction.x * r, direction.y * r, direction.z * r * flat + 0.02))
        t = (direction + Vector((dice.uniform(-0.6, 0.6), dice.uniform(-0.6, 0.6), up + dice.uniform(-0.3, 0.6)))).normalized()
        across = t.cross(Vector((dice.uniform(-1, 1), dice.uniform(-1, 1), 0.2))).normalized()
        length = size * dice.uniform(0.7, 1.5)
        width = size * 0.22
        colour = dice.randrange(len(colours))
        vertices, faces = groups.setdefault(colour, ([], []))
        first = len(vertices)
        vertices += [
            leaf_foot - across * width,
            leaf_foot + across * width,
            leaf_foot + t * length * 0.6 + across * width * 0.8,
            leaf_foot + t * length,
            leaf_foot + t * length * 0.6 - across * width * 0.8,
        ]
        faces.append((first, first + 1, first + 2, first + 3, first + 4))
    for colour, (vertices, faces) in groups.items():
        mesh("lv", vertices, faces, mat(colours[colour]), False)
    for i in range(26):
        direction = Vector((dice.gauss(0, 1), dice.gauss(0, 1), abs(dice.gauss(0, 0.8)) + 0.25)).normalized()
        tip = Vector(centre) + Vector((direction.x, direction.y, direction.z * flat)) * radius * 0.9
        loft(
            [(Vector(centre), 0.014, 0.014), ((Vector(centre) + tip) / 2 + Vector((0, 0, 0.03)), 0.009, 0.009), (tip, 0.004, 0.004)],
            mat((0.18, 0.12, 0.08)),
            5,
        )


def saguaro(x, height, arms, dice):
    green = mat((0.13, 0.20, 0.08))
    r = 0.23
    loft(
        [
            ((x, 0, z * height), r * waist, r * waist)
            for z, waist in ((0, 0.80), (0.1, 0.92), (0.4, 1.06), (0.75, 1.0), (0.90, 0.86), (0.96, 0.62), (0.99, 0.34), (1, 0.08))
        ],
        green,
        120,
        (15, 0.085),
    )
    for side, arm_foot, arm_rise in arms:
        elbow_radius = 0.62 * abs(side)
        sign = 1 if side > 0 else -1
        thinner = 0.62
        points = [
            (x + sign * 0.12, 0, arm_foot),
            (x + sign * elbow_radius * 0.6, 0, arm_foot + 0.02),
            (x + sign * elbow_radius * 0.92, 0, arm_foot + 0.16),
            (x + sign * elbow_radius, 0, arm_foot + 0.42),
            (x + sign * elbow_radius, 0, arm_foot + arm_rise * 0.8),
            (x + sign * elbow_radius, 0, arm_foot + arm_rise * 0.95),
            (x + sign * elbow_radius, 0, arm_foot + arm_rise),
        ]
        loft(
            [(p, r * thinner * waist, r * thinner * waist) for p, waist in zip(points, (0.8, 0.9, 1.0, 1.02, 1.0, 0.72, 0.1))],
            green,
            84,
            (12, 0.09),
        )


def grass(centre, count, height, dice, colours):
    for k in range(len(colours)):
        vertices = []
        faces = []
        for i in range(count // len(colours)):
            angle = dice.uniform(0, 6.28)
            foot = Vector(centre) + Vector((dice.gauss(0, 0.09), dice.gauss(0, 0.09), 0))
            direction = Vector((math.cos(angle), math.sin(angle), 0))
            length = height * dice.uniform(0.5, 1.1)
            bend = dice.uniform(0.15, 0.7) * length
            across = Vector((-direction.y, direction.x, 0)) * 0.007
            first = len(vertices)
            middle = foot + Vector((0, 0, length * 0.55)) + direction * bend * 0.3
            t = foot + Vector((0, 0, length)) + direction * bend
            vertices += [foot - across, foot + across, middle + across, t, middle - across]
            faces.append((first, first + 1, first + 2, first + 3, first + 4))
        mesh("g", vertices, faces, mat(colours[k]), False)


def plants(path):
    # canvas: 8 m x 4 m on 2048x1024 -> 128 px/m after halving (saguaros are drawn at half size)
    stage = reset()
    MATS.clear()
    dice = random.Random(5)
    saguaro(-3.35, 3.5, [(-1, 1.35, 1.25), (0.9, 1.05, 1.55)], dice)
    saguaro(-2.0, 3.2, [(0.9, 1.3, 1.0)], dice)
    sage = [(0.26, 0.30, 0.20), (0.34, 0.36, 0.25), (0.20, 0.24, 0.15), (0.40, 0.38, 0.26)]
    creo = [(0.18, 0.24, 0.07), (0.27, 0.30, 0.10), (0.12, 0.17, 0.05)]
    dry = [(0.50, 0.38, 0.19), (0.60, 0.48, 0.27), (0.40, 0.29, 0.14)]
    leaves((-0.55, 0, 0.0), 5200, 0.72, 0.085, sage, dice, 0.95)
    leaves((1.15, 0, 0.0), 4200, 0.68, 0.10, creo, dice, 1.35, 0.8)
    leaves((2.75, 0, 0.0), 3800, 0.62, 0.075, dry, dice, 0.85)
    grass((3.65, 0, 0), 420, 0.72, dice, dry)
    for i in range(260):  # a yucca above the shrubs
        angle = dice.uniform(0, 6.28)
        elevation = dice.uniform(-0.2, 1.45)
        direction = Vector((math.cos(angle) * math.cos(elevation), math.sin(angle) * math.cos(elevation), math.sin(elevation)))
        heart = Vector((-0.5, 0, 2.35))
        across = direction.cross(Vector((0, 0, 1))).normalized() * 0.016
        mesh(
            "y",
            [heart + direction * 0.06 - across, heart + direction * 0.06 + across, heart + direction * 0.62],
            [(0, 1, 2)],
            mat(dice.choice([(0.22, 0.27, 0.12), (0.32, 0.34, 0.17), (0.16, 0.2, 0.09)])),
            False,
        )
    loft([((-0.5, 0, 1.75), 0.085, 0.085), ((-0.5, 0, 2.35), 0.07, 0.07)], mat((0.26, 0.18, 0.11)), 9)
    for boulder_x, boulder_z, scale in ((1.2, 2.25, 0.62), (2.9, 2.25, 0.48)):  # two boulders
        boulder = bmesh.new()
        bmesh.ops.create_icosphere(boulder, subdivisions=5, radius=1)
        for v in boulder.verts:
            place = v.co.copy()
            bulge = 1 + 0.32 * noise.noise(place * 1.1 + Vector((boulder_x, 0, 0))) + 0.12 * noise.noise(place * 3.1)
            shade = noise.cell_vector(place * 1.3 + Vector((boulder_x * 7, 1, 2)))
            v.co = Vector((place.x * 1.25, place.y, place.z * 0.72)) * bulge * scale * (1 + 0.06 * (shade.x - 0.5)) + Vector(
                (boulder_x, 0, boulder_z)
            )
        data = bpy.data.meshes.new("r")
        boulder.to_mesh(data)
        data.materials.append(mat((0.42, 0.25, 0.16)))
        thing = bpy.data.objects.new("r", data)
        stage.collection.objects.link(thing)
    cam(stage, 0, 2, 8, 4, 2048, 1024, path)


def blades(blade_list, name, colours, dice):
    """a heap of leaf polygons, one mesh a colour"""
    groups = {}
    for blade in blade_list:
        k = dice.randrange(len(colours))
        vertices, faces = groups.setdefault(k, ([], []))
        faces.append(tuple(range(len(vertices), len(vertices) + len(blade))))
        vertices.extend(blade)
    for k, (vertices, faces) in groups.items():
        mesh(name, vertices, faces, mat(colours[k]), False)


def crown(blobs, count, size, colours, dice):
    """leaves on the shells of a few ellipsoids; a dark core keeps the sky out"""
    leaf_quads = []
    total = sum(blob[1] * blob[2] for blob in blobs)
    for centre, radius_x, radius_z in blobs:
        centre = Vector(centre)
        ball(centre, (radius_x * 0.80, radius_x * 0.80, radius_z * 0.80), mat(tuple(v * 0.30 for v in colours[0])))
        for i in range(int(count * radius_x * radius_z / total)):
            direction = Vector((dice.gauss(0, 1), dice.gauss(0, 1), dice.gauss(0, 1))).normalized()
            out = dice.uniform(0.80, 1.10) * (
                1 + 0.12 * math.sin(direction.x * 9 + centre.x * 5) * math.sin(direction.z * 8 + centre.z * 3)
            )
            place = centre + Vector((direction.x * radius_x * out, direction.y * radius_x * out, direction.z * radius_z * out))
            u = direction.cross(Vector((dice.uniform(-1, 1), dice.uniform(-1, 1), dice.uniform(-1, 1)))).normalized()
            t = (direction * dice.uniform(-0.2, 0.9) + u + Vector((0, 0, -0.2))).normalized()
            across = t.cross(direction + Vector((0.01, 0, 0.3))).normalized()
            z = size * dice.uniform(0.6, 1.4)
            leaf_quads.append([place, place + t * z * 0.5 + across * z * 0.32, place + t * z, place + t * z * 0.5 - across * z * 0.32])
    blades(leaf_quads, "cr", colours, dice)


def oak(dice, bark):
    x = -12
    greens = [(0.10, 0.17, 0.035), (0.15, 0.23, 0.05), (0.075, 0.13, 0.03), (0.21, 0.27, 0.07)]
    loft([((x, 0, 0), 0.42, 0.42), ((x, 0, 1.2), 0.30, 0.30), ((-11.9, 0, 3.6), 0.26, 0.26)], bark, 10)
    for aside, z in ((-2.2, 5.5), (2.2, 5.8), (0.3, 7.0)):
        loft([((-11.95, 0, 3.0), 0.2, 0.2), ((x + aside * 0.5, 0, 4.3), 0.14, 0.14), ((x + aside, 0, z), 0.07, 0.07)], bark, 7)
    blobs = (
        (-3.0, 0, 5.3, 1.75),
        (-1.4, -0.5, 7.1, 1.9),
        (0.6, 0.2, 8.3, 1.8),
        (2.4, -0.3, 6.9, 1.9),
        (3.3, 0.2, 5.1, 1.55),
        (0, -1, 5.4, 2.1),
        (-2.1, 0.5, 6.3, 1.5),
        (1.5, -0.9, 4.9, 1.7),
    )
    crown([((x + aside, y, z), r, r * 0.74) for aside, y, z, r in blobs], 26000, 0.24, greens, dice)


def poplar(dice, bark):
    x = -5
    greens = [(0.12, 0.20, 0.04), (0.17, 0.26, 0.06), (0.09, 0.15, 0.035)]
    loft([((x, 0, 0), 0.24, 0.24), ((x, 0, 3), 0.16, 0.16), ((x, 0, 9), 0.06, 0.06)], bark, 8)
    blobs = [((x + 0.25 * math.sin(i * 2.1), 0, 1.9 + i * 1.03), 1.12 * math.sin((i + 1.3) / 10.2 * 3.1) ** 0.6, 1.05) for i in range(9)]
    crown(blobs, 11000, 0.20, greens, dice)


def lime(dice, bark):
    x = 1
    greens = [(0.17, 0.23, 0.04), (0.23, 0.29, 0.06), (0.12, 0.18, 0.035), (0.30, 0.32, 0.08)]
    loft([((x, 0, 0), 0.27, 0.27), ((x, 0, 3.5), 0.2, 0.2)], bark, 9)
    blobs = (
        (-1.2, 0, 4.1, 1.5),
        (1.2, 0, 4.2, 1.5),
        (0, -0.6, 5.4, 1.9),
        (-0.7, 0.2, 6.9, 1.5),
        (0.8, 0.1, 6.7, 1.4),
        (0, 0, 8.0, 1.05),
    )
    crown([((x + aside, y, z), r, r * 0.95) for aside, y, z, r in blobs], 16000, 0.21, greens, dice)


def pine(dice, bark):
    x = 6.6
    loft([((x, 0, 0), 0.22, 0.22), ((x, 0, 9.8), 0.04, 0.04)], bark, 8)
    needles = []
    for i in range(21000):
        z = 1.3 + 8.9 * dice.random() ** 1.25
        r = (10.3 - z) * 0.26 * (0.55 + 0.45 * abs(math.sin(z * 3.3))) * dice.random() ** 0.4
        angle = dice.uniform(0, 6.28)
        place = Vector((x + r * math.cos(angle), r * math.sin(angle), z - 0.22 * r))
        outwards = Vector((math.cos(angle), math.sin(angle), -0.35)).normalized()
        across = Vector((-outwards.y, outwards.x, 0)) * 0.045
        needles.append([place - across, place + outwards * 0.30, place + across])
    blades(needles, "pi", [(0.035, 0.085, 0.035), (0.05, 0.11, 0.045), (0.025, 0.06, 0.028)], dice)


def bare_branch(dice, start, direction, length, radius, level):
    """A branch of the dead tree with its twigs; level counts how often it still forks."""
    end = start + direction * length
    middle = start.lerp(end, 0.5) + Vector((dice.uniform(-0.06, 0.06) * length, 0, 0))
    rings = [(start, radius, radius), (middle, radius * 0.8, radius * 0.8), (end, radius * 0.55, radius * 0.55)]
    loft(rings, mat((0.20, 0.165, 0.13)), 7)
    if level:
        for foot in (start.lerp(end, 0.7), end, end):
            turn = Vector((dice.uniform(-0.8, 0.8), dice.uniform(-0.5, 0.5), dice.uniform(-0.1, 0.5)))
            bare_branch(dice, foot, (direction + turn).normalized(), length * dice.uniform(0.55, 0.8), radius * 0.55, level - 1)


def trees(path):
    """canvas 34 m x 11 m: oak, poplar, lime, pine, dead tree"""
    stage = reset()
    MATS.clear()
    dice = random.Random(12)
    bark = mat((0.17, 0.12, 0.08))
    oak(dice, bark)
    poplar(dice, bark)
    lime(dice, bark)
    pine(dice, bark)
    bare_branch(dice, Vector((13, 0, 0)), Vector((0.05, 0, 1)), 3.1, 0.26, 5)
    cam(stage, 0, 5.5, 34, 11, 2176, 704, path)


class Field:
    """The blades of a tiling row of crops: leaves, grain (or petals), and what else grows there."""

    def __init__(self, kind, width, height):
        self.kind = kind
        self.width = width
        self.height = height
        self.dice = random.Random(len(kind))
        self.leaves = []
        self.grain = []
        self.extras = []

    def put(self, blades, corners):
        """Adds a blade, and again across each seam that it touches."""
        for wrap in (0, -self.width, self.width):
            if abs(corners[0][0] + wrap) < self.width / 2 + 1:
                blades.append([Vector((x + wrap, y, z)) for x, y, z in corners])

    def leaf(self, blades, foot, angle, length, half_width, rise, droop):
        """An arching blade in three pieces."""
        direction = Vector((math.cos(angle), math.sin(angle), 0))
        across = Vector((-direction.y, direction.x, 0.5)).normalized() * half_width
        spine = [
            foot,
            foot + direction * length * 0.35 + Vector((0, 0, rise)),
            foot + direction * length * 0.75 + Vector((0, 0, rise * 0.8)),
            foot + direction * length + Vector((0, 0, rise * 0.8 - droop)),
        ]
        sides = [(middle - across * share, middle + across * share) for middle, share in zip(spine, (0.6, 1, 0.75, 0.05))]
        for (left, right), (next_left, next_right) in zip(sides, sides[1:]):
            self.put(blades, [left, right, next_right, next_left])

    def tall_plants(self, rows, spacing, heights, leaf_count, leaf_lengths, leaf_half_width, top):
        """Rows of stems with leaves all the way up; top(x, y, z) adds the head."""
        dice = self.dice
        count = int(self.width / spacing)
        for row in range(rows):
            for i in range(count):
                x = -self.width / 2 + self.width * (i + dice.uniform(0.2, 0.8)) / count
                y = row * 0.35
                top_z = self.height * dice.uniform(*heights)
                half = 0.016
                self.put(self.leaves, [(x - half, y, 0), (x + half, y, 0), (x + half * 0.6, y, top_z), (x - half * 0.6, y, top_z)])
                for k in range(leaf_count):
                    foot = Vector((x, y, top_z * (0.10 + 0.80 * k / 9)))
                    angle, length = dice.uniform(0, 6.28), dice.uniform(*leaf_lengths)
                    self.leaf(self.leaves, foot, angle, length, leaf_half_width, dice.uniform(0.08, 0.24), dice.uniform(0.05, 0.32))
                top(x, y, top_z)

    def tassel(self, x, y, z):
        for _ in range(6):
            self.leaf(self.grain, Vector((x, y, z)), self.dice.uniform(0, 6.28), 0.13, 0.012, 0.17, 0.05)

    def sunflower(self, x, y, z):
        radius = self.dice.uniform(0.13, 0.19)
        turn = self.dice.uniform(-0.5, 0.5)
        heart = Vector((x, y - 0.08, z))
        right = Vector((math.cos(turn), math.sin(turn), 0))
        up = Vector((0, -0.25, 1)).normalized()
        place = lambda angle, share: heart + (right * math.cos(angle) + up * math.sin(angle)) * radius * share
        self.put(self.extras, [place(angle, 0.52) + Vector((0, -0.02, 0)) for angle in np.linspace(0, 6.28, 10)[:-1]])
        petal = ((-0.17, 0.45), (0.17, 0.45), (0.10, 0.85), (0, 1.06), (-0.10, 0.85))
        for angle in np.linspace(0, 6.28, 17)[:-1]:
            self.put(self.grain, [place(angle + aside, share) for aside, share in petal])

    def stalk(self, x, y, top_z, bend, half_width):
        """A thin stem that leans over to x + bend."""
        middle = (x + bend * 0.5, top_z * 0.6)
        self.put(
            self.leaves,
            [
                (x - half_width, y, 0),
                (x + half_width, y, 0),
                (middle[0] + half_width, y, middle[1]),
                (x + bend, y, top_z),
                (middle[0] - half_width, y, middle[1]),
            ],
        )

    def wheat(self):
        dice = self.dice
        for i in range(int(self.width * 95)):
            x, y = dice.uniform(-self.width / 2, self.width / 2), dice.uniform(0, 0.8)
            top_z = self.height * dice.uniform(0.66, 0.92)
            bend = dice.gauss(0, 0.10)
            self.stalk(x, y, top_z, bend, 0.007)
            ear = [
                (x + bend - 0.004, y, top_z - 0.02),
                (x + bend + 0.016, y, top_z),
                (x + bend * 1.5 + 0.012, y, top_z + 0.085),
                (x + bend * 1.5, y, top_z + 0.11),
                (x + bend * 1.5 - 0.016, y, top_z + 0.07),
            ]
            self.put(self.grain, ear)

    def weeds(self):
        dice = self.dice
        for i in range(int(self.width * 70)):
            x, y = dice.uniform(-self.width / 2, self.width / 2), dice.uniform(0, 0.8)
            tufts = 0.65 + 0.35 * math.sin(x * 2 * math.pi / self.width * 5 + 1)
            top_z = self.height * (dice.uniform(0.25, 0.85) * tufts)
            bend = dice.gauss(0, 0.14)
            self.stalk(x, y, top_z, bend, 0.010)
            if dice.random() < 0.05:  # a flower in one of two colours
                radius = dice.uniform(0.02, 0.035)
                angles = np.linspace(0, 6.28, 8)[:-1]
                flower = [(x + bend + radius * math.cos(angle), y - 0.02, top_z + radius * math.sin(angle)) for angle in angles]
                self.put(dice.choice([self.grain, self.extras]), flower)

    def grow(self):
        if self.kind == "corn":
            self.tall_plants(3, 0.17, (0.74, 0.88), 10, (0.34, 0.62), 0.038, self.tassel)
        elif self.kind == "sunflower":
            self.tall_plants(2, 0.30, (0.62, 0.82), 7, (0.16, 0.27), 0.085, self.sunflower)
        elif self.kind == "wheat":
            self.wheat()
        else:
            self.weeds()


CROP_COLOURS = dict(  # of leaves, of grain or petals, of the rest
    corn=(
        [(0.10, 0.19, 0.03), (0.16, 0.26, 0.05), (0.22, 0.30, 0.08), (0.30, 0.30, 0.11)],
        [(0.52, 0.40, 0.18), (0.42, 0.30, 0.12)],
        [],
    ),
    sunflower=(
        [(0.08, 0.16, 0.03), (0.12, 0.21, 0.045), (0.17, 0.25, 0.07)],
        [(0.86, 0.50, 0.02), (0.80, 0.40, 0.01)],
        [(0.075, 0.035, 0.014)],
    ),
    wheat=(
        [(0.52, 0.36, 0.11), (0.62, 0.44, 0.15), (0.42, 0.28, 0.09), (0.70, 0.52, 0.22)],
        [(0.72, 0.52, 0.20), (0.60, 0.42, 0.15)],
        [],
    ),
    weeds=(
        [(0.13, 0.19, 0.04), (0.20, 0.25, 0.07), (0.36, 0.32, 0.12), (0.10, 0.15, 0.04)],
        [(0.75, 0.72, 0.66), (0.75, 0.55, 0.06)],
        [(0.50, 0.07, 0.05), (0.25, 0.14, 0.45)],
    ),
)


def field(kind, width, height, pixels_x, pixels_y, path):
    """a tiling row of crops, `width` metres long"""
    stage = reset()
    MATS.clear()
    crops = Field(kind, width, height)
    crops.grow()
    leaf_colours, grain_colours, extra_colours = CROP_COLOURS[kind]
    blades(crops.leaves, "l", leaf_colours, crops.dice)
    blades(crops.grain, "g", grain_colours, crops.dice)
    blades(crops.extras, "e", extra_colours, crops.dice)
    if kind != "weeds":  # a dark wall closes the field behind the last row
        top = height * (0.52 if kind != "wheat" else 0.66)
        wall = [(-width, 0.95, 0), (width, 0.95, 0), (width, 0.95, top), (-width, 0.95, top)]
        mesh("bk", wall, [(0, 1, 2, 3)], mat(tuple(channel * 0.42 for channel in leaf_colours[0])), False)
    cam(stage, 0, height / 2, width, height, pixels_x, pixels_y, path)


def rusty(colour, dice):
    """paint that rust shows through in patches"""
    material = bpy.data.materials.new("r")
    material.use_nodes = True
    tree = material.node_tree
    surface = tree.nodes["Principled BSDF"]
    surface.inputs["Roughness"].default_value = 0.62
    geometry = tree.nodes.new("ShaderNodeNewGeometry")
    patches = tree.nodes.new("ShaderNodeTexNoise")
    patches.inputs["Scale"].default_value = dice.uniform(2.2, 4.5)
    patches.inputs["Detail"].default_value = 9
    patch_edge = tree.nodes.new("ShaderNodeValToRGB")
    start = dice.uniform(0.36, 0.52)
    patch_edge.color_ramp.elements[0].position = start
    patch_edge.color_ramp.elements[1].position = start + 0.24
    paint_or_rust = tree.nodes.new("ShaderNodeMixRGB")
    paint_or_rust.inputs[1].default_value = (*colour, 1)
    grain = tree.nodes.new("ShaderNodeTexNoise")
    grain.inputs["Scale"].default_value = 14
    rust = tree.nodes.new("ShaderNodeValToRGB")
    rust.color_ramp.elements[0].color = (0.10, 0.035, 0.016, 1)
    rust.color_ramp.elements[1].color = (0.36, 0.15, 0.055, 1)
    for source, target in (
        (geometry.outputs["Position"], patches.inputs["Vector"]),
        (geometry.outputs["Position"], grain.inputs["Vector"]),
        (patches.outputs["Fac"], patch_edge.inputs[0]),
        (grain.outputs["Fac"], rust.inputs[0]),
        (rust.outputs[0], paint_or_rust.inputs[2]),
        (patch_edge.outputs[0], paint_or_rust.inputs[0]),
        (paint_or_rust.outputs[0], surface.inputs["Base Color"]),
    ):
        tree.links.new(source, target)
    return material


CAR_SIDE = [  # outlines in shares of length and height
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
CAR_END = [(-0.5, 0.12), (-0.5, 0.55), (-0.47, 0.64), (-0.38, 0.98), (0.38, 0.98), (0.47, 0.64), (0.5, 0.55), (0.5, 0.12)]
CAR_PAINT = [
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


class CrushedCar:
    """A flattened car on the wall of wrecks, seen from the side or from an end."""

    def __init__(self, x, z, length, height, dice):
        self.x, self.z = x, z
        self.length, self.height = length, height
        self.dice = dice
        self.mirror = -1 if dice.random() < 0.5 else 1
        self.dark = mat((0.012, 0.012, 0.014))
        self.chrome = mat((0.42, 0.42, 0.43), 0.35)

    def body(self, outline):
        """The outline pulled back into a block, and crumpled by noise."""
        paint = self.dice.choice(CAR_PAINT)
        pattern_at = Vector((self.dice.uniform(0, 99), 0, 0))
        body = bmesh.new()
        face = body.faces.new([body.verts.new((self.mirror * x * self.length, 0, z * self.height)) for x, z in outline])
        extruded = bmesh.ops.extrude_face_region(body, geom=[face])
        bmesh.ops.translate(body, vec=(0, 1.7, 0), verts=[part for part in extruded["geom"] if isinstance(part, bmesh.types.BMVert)])
        bmesh.ops.recalc_face_normals(body, faces=body.faces)
        bmesh.ops.triangulate(body, faces=body.faces)
        bmesh.ops.subdivide_edges(body, edges=body.edges, cuts=8, use_grid_fill=True)
        for vertex in body.verts:
            vertex.co += self.dent(vertex.co * 1.6 + pattern_at, vertex.co.z)
            vertex.co += Vector((self.x, 0, self.z))
        data = bpy.data.meshes.new("c")
        body.to_mesh(data)
        body.free()
        data.materials.append(rusty(paint, self.dice))
        data.polygons.foreach_set("use_smooth", [True] * len(data.polygons))
        data.use_auto_smooth = True
        data.auto_smooth_angle = 0.6
        bpy.context.scene.collection.objects.link(bpy.data.objects.new("c", data))

    def dent(self, place, z):
        """How far the press has pushed the sheet metal; less near the foot."""
        sideways = noise.noise(place) * 0.16
        backwards = noise.noise(place * 1.3 + Vector((7, 0, 0))) * 0.30 + noise.noise(place * 4.1) * 0.085 + noise.noise(place * 9) * 0.03
        upwards = noise.noise(place * 1.1 + Vector((0, 9, 0))) * 0.16 + noise.noise(place * 3.7 + Vector((0, 9, 0))) * 0.06
        return Vector((sideways, backwards, upwards * min(1, z / self.height + 0.2)))

    def slab(self, x, z, material, y=-0.16):
        """A slanting plate before the body; x and z are ranges in shares of length and height."""
        left, right = (self.mirror * share * self.length for share in x)
        foot, top = (self.z + share * self.height for share in z)
        corners = [
            (self.x + left, y, foot),
            (self.x + right, y - 0.02, foot),
            (self.x + right * 0.94, y + 0.02, top),
            (self.x + left * 0.94, y, top),
        ]
        mesh("w", corners, [(0, 1, 2, 3)], material, False)

    def end(self):
        self.body(CAR_END)
        self.slab((-0.36, 0.36), (0.66, 0.92), self.dark)
        self.slab((-0.46, 0.46), (0.20, 0.30), self.chrome)
        self.slab((-0.26, 0.26), (0.34, 0.50), self.dark)
        for share in (-0.38, 0.38):  # lamps, some broken
            glass = mat((0.5, 0.48, 0.42), 0.3) if self.dice.random() < 0.6 else self.dark
            ball((self.x + share * self.length, -0.12, self.z + 0.43 * self.height), (0.10, 0.06, 0.10 * self.height), glass)

    def side(self):
        self.body(CAR_SIDE)
        self.slab((-0.10, 0.03), (0.68, 0.90), self.dark)
        self.slab((0.06, 0.22), (0.68, 0.90), self.dark)
        self.slab((-0.5, -0.46), (0.2, 0.3), self.chrome)
        self.slab((0.03, 0.04), (0.2, 0.9), self.dark, -0.17)
        for share in (-0.31, 0.31):
            self.wheel(Vector((self.x + self.mirror * share * self.length, 0, self.z + 0.17 * self.height)))

    def wheel(self, centre):
        """A squashed tyre; some have lost their rim."""
        luck = self.dice.random()
        tyre = (0.27, 0.17 * self.height + 0.06)
        loft([(centre + Vector((0, y, 0)), *tyre) for y in (-0.13, 0.2)], mat((0.012, 0.011, 0.011)), 16)
        if luck < 0.45:
            rim = (0.14, 0.08 * self.height + 0.04)
            loft([(centre + Vector((0, y, 0)), *rim) for y in (-0.17, 0)], mat((0.16, 0.13, 0.11)) if luck < 0.3 else self.chrome, 12)


def wrecks(path):
    """a wall of flattened cars, 12 m x 4.5 m, tiling sideways"""
    stage = reset()
    MATS.clear()
    dice = random.Random(4)
    z = -0.1
    while z < 4.6:
        height = dice.uniform(0.62, 0.86)
        x = -6 + dice.uniform(0, 1.5)
        row_start = x
        while x < row_start + 12 - 0.9:
            is_end = dice.random() < 0.3
            length = min(dice.uniform(1.7, 1.9) if is_end else dice.uniform(3.7, 4.6), row_start + 12 - x)
            dice_state = dice.getstate()
            for wrap in (0, -12, 12):
                dice.setstate(dice_state)
                middle = x + length / 2 + wrap
                if -8.6 < middle < 8.6:
                    car = CrushedCar(middle, z, length, height, dice)
                    if is_end:
                        car.end()
                    else:
                        car.side()
            dice.setstate(dice_state)
            for _ in range(23):
                dice.random()
            x += length * 0.96
        z += height * 0.74
    mesh("bk", [(-9, 1.9, -1), (9, 1.9, -1), (9, 1.9, 6), (-9, 1.9, 6)], [(0, 1, 2, 3)], mat((0.02, 0.014, 0.01)), False)
    cam(stage, 0, 2.25, 12, 4.5, 1024, 384, path)


def strip_canvas(height):
    """A strip of the sheet at four times its size, and a pen for it."""
    image = Image.new("RGBA", (4096, height * 4), (0, 0, 0, 0))
    return image, ImageDraw.Draw(image)


def truss_strip():
    """8 m x 0.5 m"""
    image, pen = strip_canvas(64)
    steel, dark_steel = (196, 200, 204, 255), (120, 124, 130, 255)
    for x in range(0, 4096, 256):
        pen.line((x, 18, x + 128, 238), fill=dark_steel, width=20)
        pen.line((x + 128, 238, x + 256, 18), fill=dark_steel, width=20)
        pen.line((x + 4, 18, x + 132, 238), fill=steel, width=9)
        pen.line((x + 124, 238, x + 252, 18), fill=steel, width=9)
    for y in (18, 238):
        pen.rectangle((0, y - 17, 4096, y + 17), fill=dark_steel)
        pen.rectangle((0, y - 13, 4096, y + 3), fill=(226, 229, 232, 255))
    return image


def fence_strip():
    """chain link, 8 m x 2 m at half scale"""
    image, pen = strip_canvas(128)
    wire = (150, 154, 156, 235)
    for x in range(-512, 4096 + 512, 44):
        pen.line((x, 0, x + 512, 512), fill=wire, width=5)
        pen.line((x + 512, 0, x, 512), fill=wire, width=5)
    for x in range(0, 4096, 1024):
        pen.rectangle((x + 2, 0, x + 26, 512), fill=(120, 124, 128, 255))
        pen.rectangle((x + 6, 0, x + 12, 512), fill=(205, 208, 210, 255))
    pen.rectangle((0, 0, 4096, 18), fill=(170, 174, 178, 255))
    pen.rectangle((0, 494, 4096, 512), fill=(120, 120, 120, 255))
    return image


def pennant_strip():
    image, pen = strip_canvas(32)
    colours = [(200, 40, 30, 255), (242, 239, 228, 255), (14, 61, 77, 255), (242, 178, 27, 255)]
    pen.line((0, 5, 4096, 5), fill=(235, 235, 235, 255), width=9)
    for i, x in enumerate(range(0, 4096, 128)):
        pen.polygon([(x + 12, 8), (x + 108, 8), (x + 60, 126)], fill=colours[i % 4])
    return image


def railing_strip():
    image, pen = strip_canvas(32)
    steel = (205, 208, 212, 255)
    for y in (4, 62, 120):
        pen.rectangle((0, y - 5, 4096, y + 5), fill=steel)
    for x in range(0, 4096, 512):
        pen.rectangle((x, 0, x + 14, 128), fill=steel)
    return image


def bulb_strip():
    """coloured bulbs on a cable that sags between its poles"""
    image, pen = strip_canvas(64)
    colours = [(255, 214, 130, 255), (255, 96, 84, 255), (110, 226, 255, 255), (255, 230, 170, 255), (150, 255, 150, 255)]

    def cable_y(x):
        t = x / 1024 % 1
        return 40 + 110 * 4 * t * (1 - t)

    for i in range(32):
        x = i * 128
        pen.line([(column, cable_y(column)) for column in range(x, x + 129, 16)], fill=(30, 30, 34, 255), width=10)
        y = cable_y(x + 64)
        pen.rectangle((x + 54, y, x + 74, y + 26), fill=(34, 34, 38, 255))
        pen.ellipse((x + 40, y + 20, x + 88, y + 72), fill=colours[i % 5])
    return image


def tyre_pile():
    """heap of tyres, closed surface"""
    dice = random.Random(6)
    pile = Image.new("RGBA", (1024, 512), (14, 13, 13, 255))
    for i in range(330):
        x, y = dice.uniform(-40, 1064), dice.uniform(-40, 552)
        radius = dice.uniform(46, 60)
        flatness = dice.uniform(0.38, 1.0)
        brightness = dice.uniform(0.7, 1.25)
        tyre = Image.new("RGBA", (150, 150), (0, 0, 0, 0))
        pen = ImageDraw.Draw(tyre)

        def ring(share, colour, down=0):
            half_width, half_height = radius * share, radius * share * flatness
            paint = tuple(int(channel * brightness) for channel in colour) + (255,)
            pen.ellipse((75 - half_width, 75 - half_height + down, 75 + half_width, 75 + half_height + down), fill=paint)

        ring(1.0, (22, 21, 21), 9 * (1.4 - flatness))
        ring(1.0, (66, 63, 61))
        ring(0.93, (48, 46, 45))
        ring(0.80, (84, 80, 76))
        ring(0.76, (44, 42, 41))
        ring(0.56, (92, 88, 84))
        ring(0.52, (9, 9, 9))
        tyre = tyre.rotate(dice.uniform(0, 180), resample=Image.BICUBIC)
        pile.alpha_composite(tyre, (int(min(max(x - 75, 0), 873)), int(min(max(y - 75, 0), 361))))
    return pile.crop((34, 30, 990, 482))


def bleed(sheet):
    """Spreads the colours into transparent pixels, so that mip levels keep no dark rim."""
    pixels = sheet.astype(float)
    alpha = pixels[..., 3] / 255
    colour_sums, weight_sums = pixels[..., :3] * pixels[..., 3:] / 255, alpha.copy()
    for k in (1, 2, 4, 8, 16):
        for axis in (0, 1):
            colour_sums = colour_sums + np.roll(colour_sums, k, axis) * 0.5 + np.roll(colour_sums, -k, axis) * 0.5
            weight_sums = weight_sums + np.roll(weight_sums, k, axis) * 0.5 + np.roll(weight_sums, -k, axis) * 0.5
    fill = colour_sums / np.maximum(weight_sums, 1e-6)[..., None]
    clear = alpha < 0.02
    sheet[..., :3][clear] = (np.clip(fill, 0, 255)[clear] / 16).astype(np.uint8) * 16 + 8  # in few steps, which pack well


SHEET_HEIGHT = 3584


def pack():
    """Puts the rendered pictures and some drawn strips onto the cut-out sheet and writes where each one lies."""
    sheet = np.zeros((SHEET_HEIGHT, 1024, 4), np.uint8)
    regions = {}
    rendered = lambda name: Image.open(TMP + name + ".png").convert("RGBA")

    def put(name, image, x, y, width, height):
        pixels = np.array(image.resize((width, height), Image.LANCZOS))
        if name.startswith(("crowd", "pose")):  # nobody sees the finest steps of cloth, but they fill half of the file
            pixels[..., :3] = pixels[..., :3] // 4 * 4 + 2
        sheet[y : y + height, x : x + width] = pixels
        regions[name] = (x, y, x + width, y + height)

    for pose in range(POSES):  # the rows of the same people lie three rows apart
        for row in range(3):
            put(f"crowd{row}" if pose == 0 else f"pose{pose}_{row}", rendered(f"crowd{row}_{pose}"), 0, (3 * pose + row) * 256, 1024, 256)
    plant_picture = rendered("plants")
    for name, x0, x1, z0, z1, *place in (  # metres on the picture; place and size on the sheet
        ("saguaro0", -4, -2.65, 0, 3.6, 0, 2304, 96, 256),
        ("saguaro1", -2.5, -1.25, 0, 3.6, 96, 2304, 88, 256),
        ("sage", -1.4, 0.3, 0, 1.0, 184, 2304, 218, 128),
        ("creosote", 0.35, 1.95, 0, 1.25, 402, 2304, 164, 128),
        ("drybush", 2.0, 3.3, 0, 0.85, 566, 2304, 196, 128),
        ("grass", 3.2, 4, 0, 0.9, 762, 2304, 114, 128),
        ("yucca", -1.2, 0.2, 1.75, 3.05, 184, 2432, 138, 128),
        ("rock0", 0.35, 2.05, 1.7, 2.8, 322, 2432, 198, 128),
        ("rock1", 2.2, 3.6, 1.85, 2.7, 520, 2432, 211, 128),
    ):
        box = (int((x0 + 4) * 256), int((4 - z1) * 256), int((x1 + 4) * 256), int((4 - z0) * 256))
        put(name, plant_picture.crop(box), *place)
    put("truss", truss_strip(), 0, 2560, 1024, 64)
    put("fence", fence_strip(), 0, 2624, 1024, 128)
    put("pennant", pennant_strip(), 0, 2752, 1024, 32)
    put("railing", railing_strip(), 0, 2784, 1024, 32)
    tree_picture = rendered("trees")
    x = 0
    for name, middle, metres_wide in (("oak", -12, 10.4), ("poplar", -5, 3.4), ("lime", 1, 6.6), ("pine", 6.6, 5.4), ("deadtree", 13, 7.0)):
        left, right = (int((middle + half + 17) * 64) for half in (-metres_wide / 2, metres_wide / 2))
        width = int(metres_wide * 320 / 11)
        put(name, tree_picture.crop((left, 0, right, 704)), x, 2816, width, 320)
        x += width + 8
    for name, y, height in (("corn", 3136, 128), ("wheat", 3264, 64), ("sunflower", 3328, 128), ("weeds", 3456, 64)):
        put(name, rendered(name), 0, y, 1024, height)
    put("bulbs", bulb_strip(), 0, 3520, 1024, 64)
    put("tyrepile", tyre_pile(), 740, 2432, 256, 128)
    bleed(sheet)
    Image.fromarray(sheet).save(os.path.join(OUT, "cutout.png"), optimize=True)
    json.dump(regions, open(os.path.join(OUT, "cutout.json"), "w"))
    print("cutout done")


if __name__ == "__main__":
    wanted = sys.argv[sys.argv.index("--") + 1 :] if "--" in sys.argv else ["crowd", "plants", "crops", "wrecks", "pack"]
    if "crowd" in wanted:
        crowd(3, TMP + "crowd0")
        crowd(8, TMP + "crowd1")
        crowd(15, TMP + "crowd2", True)
    if "plants" in wanted:
        plants(TMP + "plants.png")
    if "crops" in wanted:
        trees(TMP + "trees.png")
        for crop, field_width, field_height, pixels_high in (
            ("corn", 19.2, 2.4, 256),
            ("wheat", 15.2, 0.95, 128),
            ("sunflower", 16.0, 2.0, 256),
            ("weeds", 8.0, 0.5, 128),
        ):
            field(crop, field_width, field_height, 2048, pixels_high, TMP + crop + ".png")
    if "wrecks" in wanted:
        wrecks(TMP + "wrecks.png")
    if "pack" in wanted:
        pack()
