"""What the rivals have done to their trucks: one row a driver. A team keeps to its colour, a boss has the dearest paint and parts."""
import functools, json, pathlib, struct

CONTENT = pathlib.Path(__file__).parents[2] / 'content'
PARTS = ['Bumper', 'Lights', 'Tubes', 'Mirrors', 'Cabine', 'Wheels']

# Paint type, its colour (a name of PAINTS in make.py, or RRGGBB where the type has a free one), the variant of each of PARTS, the decal on the doors.
LOOKS = {
    'Ivan':    ('Paint', 'Red', '101100', 'word_lunch'),
    'Peggy':   ('Pastel', 'Rose', '010011', 'mascot_rooster'),
    'Lonnie':  ('Satin', 'Cinnabar', '001200', 'round_13'),
    'Mateo':   ('Atlas', 'e0683c', '110012', 'star_1'),
    'Hank':    ('Metallic', 'Ruby', '222121', 'mascot_bull'),
    'Anna':    ('Fluorescent', 'f4e02e', '011010', 'round_07'),
    'Tucker':  ('Pastel', 'Honey', '100120', 'mascot_raccoon'),
    'Marlene': ('Atlas', 'Yellow', '020111', 'mascot_cat'),
    'Ossie':   ('GrayMetallic', 'Brass', '101202', 'bat'),
    'Roscoe':  ('CarbonVarnished', 'Merigold', '222122', 'skull_wings'),
    'Priya':   ('Atlas', '2a8fd0', '011121', 'sign_arrows'),
    'Bruno':   ('Atlas', 'Blue_Navy', '202010', 'word_mum'),
    'Wilma':   ('Paint', 'Cobalt', '120220', 'mascot_octopus'),
    'Cato':    ('Fluorescent', 'Topaz', '012122', 'word_loud'),
    'Salome':  ('Polarized', 'Azurite', '222221', 'mascot_shark'),
    'Jonah':   ('Satin', 'Olivine', '110120', 'sign_hill'),
    'Dakota':  ('Metallic', 'Malachite', '021011', 'eagle'),
    'Greta':   ('Pastel', 'Serpentine', '221200', 'mascot_wolf'),
    'Thabo':   ('Metallic', '5aa028', '102112', 'stag'),
    'Viggo':   ('CarbonVarnished', 'Jade', '222122', 'scorpion'),
    'Elias':   ('Steel', 'Steel', '111111', 'star_3'),
    'Noor':    ('Satin', '0c6a68', '022012', 'star_5'),
    'Rafael':  ('Metallic', '18b0a8', '202121', 'wing_wheel'),
    'Birdie':  ('Pastel', 'Apatite', '110202', 'hornet'),
    'Regina':  ('Steel', 'Gold', '222222', 'mascot_lion'),

    'Diesel Dan':     ('AtlasGray', 'Jet', '102010', 'skull_wrenches'),
    'Tarmac Tess':    ('Fluorescent', 'Merigold', '120121', 'sign_bends'),
    'Gravel Kid':     ('Military', 'Desert', '210002', 'sign_rocks'),
    'Flatbed Fay':    ('Satin', 'Royal', '011211', 'word_wide'),
    'Big Walt':       ('Atlas', 'Jade', '202120', 'sign_soup'),
    'Clutch Clara':   ('Fluorescent', 'Punch', '021012', 'flag_crossed'),
    'Oily Olga':      ('Polarized', 'Rutile', '112100', 'spider'),
    'Mudflap Mo':     ('Military', 'Special_Forces', '220210', 'word_mud'),
    'Rusty Ron':      ('Atlas', 'Ochre', '001100', 'skull_1'),
    'Torque Tina':    ('Metallic', 'Sapphire', '212022', 'mascot_ram'),
    'Sunday Sven':    ('Paint', 'Quartz', '010101', 'sign_limit'),
    'Nine Gear Nell': ('Fluorescent', 'Lime', '122212', 'number_9'),
}

WITH_WRITING = 'word_', 'round_', 'number_', 'sign_limit'


@functools.cache
def measures(key):
    """What the truck's model says about its cab, in metres."""
    with open(CONTENT / f'trucks/models/{key}_race.glb', 'rb') as file:
        length, = struct.unpack('<12xI4x', file.read(20))
        return json.loads(json.loads(file.read(length))['nodes'][0]['extras']['dims'])


@functools.cache
def width_by_height(decal):
    sprites = json.loads((CONTENT / 'sprites/index.json').read_text(encoding='utf-8'))
    *_, width, height = next(sprite['rect'] for name, sprite in sprites.items() if name.startswith('Textures/Decals/') and name.endswith('/' + decal))
    return width / height


def on_doors(decal, key):
    """Thrown from 101 m away, between sill and window: from the right and mirrored, or what can be read from both sides."""
    cab, ratio = measures(key), width_by_height(decal)
    height = min(cab['belt'] - cab['sill'] - .2, .8, .95 / ratio)

    def from_side(side, mirrored):
        pose = [0, 0, side * height * ratio, 0, 0, height, 0, 0, side * -500, 0, 0, 0, side * 101, (cab['belt'] + cab['sill']) / 2, -cab['door'], 1]
        return {'DecalTextureId': decal, 'Matrix4x4': [round(number, 2) for number in pose], 'Mirrored': mirrored, 'LayerMask': 1}

    return [from_side(1, False), from_side(-1, False)] if decal.startswith(WITH_WRITING) else [from_side(1, True)]


def of(racer, key, paints):
    """The fields of a truck's record that make it that driver's."""
    kind, colour, parts, decal = LOOKS[racer]
    names = [entry.split()[0] for entry in paints[kind][1].split(', ')]
    is_free = colour not in names
    # An opaque colour is stored as 0xFFRRGGBB in 32 bits with a sign.
    return {'PaintType': kind, 'PaintIndex': names.index('Custom' if is_free else colour), 'PaintColor': int(colour, 16) - (1 << 24) if is_free else 0,
            'Customizations': {part: int(variant) for part, variant in zip(PARTS, parts) if variant != '0'}, 'Decals': on_doors(decal, key)}
