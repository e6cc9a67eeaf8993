"""Photographs of the game's own trucks on its roads: what introduces the series and the festival. The game itself draws them, four times
as large as they are kept.

Run:  /usr/bin/python3 art/photos/photos.py [NAME ...]        needs python3-pil, about a minute each
"""
import os
import subprocess
import sys
import tempfile
from PIL import Image

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..')
OUT = os.path.join(ROOT, 'content', 'sprites', 'photos')

SLANT = .2126                           # of a slanted image, see Image.SlantTangent
WEDGE = 960, 1080                       # the leaning side of the windows before a race
CARD = 820, 680
NEARER = 1.45                           # on a card the truck fills the picture

# Truck, place, size, and whether the picture is shown slanted.
PHOTOS = {
    'series_rookie': ('T1_Kesterwood_K20', 'Farm_Day', WEDGE, True),
    'series_amateur': ('T3_Stannard_A_line', 'Scrapyard_SunLow', WEDGE, True),
    'series_pro': ('T5_Pellbrook_P56', 'Arizona_Night', WEDGE, True),
    'festival': ('T1_Cardale_1948', 'Festival_Night', WEDGE, True),
    'retro': ('T1_Pellbrook_1949', 'Festival_Day', CARD, False),
    'cabover': ('T1_Fenwick_F-Cab_2018', 'Festival_Day', CARD, False),
    'firetruck': ('T1_Ladder_II_Fire', 'Festival_Day', CARD, False),
    'military': ('T1_Bulwark', 'Festival_Day', CARD, False),
}


def take(truck, place, width, height):
    with tempfile.TemporaryDirectory() as folder:
        file = os.path.join(folder, 'photo.png')
        subprocess.run([os.path.join(ROOT, 'play'), '--show', f'{truck},{place},portrait', '--size', f'{2 * width}x{2 * height}', '--picture', file],
                       check=True, env={**os.environ, 'DRAYLINE_HOME': folder}, stdout=subprocess.DEVNULL)
        return Image.open(file).convert('RGB').resize((width, height), Image.LANCZOS)


os.makedirs(OUT, exist_ok=True)
for name in sys.argv[1:] or PHOTOS:
    truck, place, (width, height), is_slanted = PHOTOS[name]
    if not is_slanted:
        photo = take(truck, place, int(width * NEARER), int(height * NEARER))
        left, top = int((photo.width - width) * .6), int((photo.height - height) * .45)
        photo = photo.crop((left, top, left + width, top + height))
    else:
        lean = int(SLANT * height)
        photo = take(truck, place, width + lean, height)
        # The window leans the picture to the right, so here it leans as much to the left.
        photo = photo.transform((width, height), Image.AFFINE, (1, -SLANT, lean, 0, 1, 0), Image.BICUBIC)
    photo.save(os.path.join(OUT, name + '.jpg'), quality=88, optimize=True)
