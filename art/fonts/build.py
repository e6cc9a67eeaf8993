#!/usr/bin/python3
"""Makes content/fonts/letters.png and letters.json: distance fields, measures and kerning of all fonts.

Each pixel holds how far it is from the edge of its letter, so letters stay sharp at every size and can have an outline, a
shadow and a glow. Run it after a change of a font file or of the letters below:

    apt install python3-fonttools python3-scipy python3-pil
    /usr/bin/python3 art/fonts/build.py
"""
import json
from pathlib import Path

import numpy as np
from fontTools.ttLib import TTFont
from PIL import Image, ImageDraw, ImageFont
from scipy.ndimage import distance_transform_edt

FOLDER = Path(__file__).resolve().parents[2] / "content" / "fonts"
WIDTH = 2048
FINER = 8  # The outline is measured on a picture this much larger.

# Name, file, pixels of an em, how far the field reaches outside and inside the edge in pixels, and the letters if not all.
FONTS = [
    ("countdown", "AlumniSans-BlackItalic.ttf", 256, 12, 6, " 0123456789.!GO"),
    ("black-italic", "AlumniSans-BlackItalic.ttf", 96, 21, 6, None),
    ("bold-italic", "AlumniSans-ExtraBoldItalic.ttf", 64, 14, 4, None),
    ("bold", "AlumniSans-ExtraBold.ttf", 72, 14, 4, None),
    ("text", "FiraSansCondensed-Medium.ttf", 64, 14, 4, None),
    ("text-bold", "FiraSansCondensed-Bold.ttf", 64, 14, 4, None),
]

LETTERS = (
    [chr(c) for c in range(0x20, 0x7F)]
    + [chr(c) for c in range(0xA0, 0x100)]
    + list("ĄąĆćĘęŁłŃńŚśŹźŻżŒœŸŠšŽžĞğİıŞşČčŘřĚěŮůŐőŰűÐð")
    + [chr(c) for c in range(0x410, 0x450)]
    + list("ЁёЄєІіЇїҐґЎў")
    + list("–—‘’‚“”„†•…‰‹›€№™−×≈≤≥←↑→↓□")
)


# What else a player's name may hold: see NicknameRules. The font of the sentences gets all of it, and every other font falls back
# on that one. The display fonts write capitals only, so they get the capitals that they have.
NAME_LETTERS = [
    chr(c)
    for first, last in [
        (0x100, 0x109), (0x10C, 0x113), (0x116, 0x11F), (0x122, 0x125), (0x12A, 0x12B), (0x12E, 0x12F), (0x134, 0x137), (0x139, 0x148),
        (0x14C, 0x14D), (0x150, 0x155), (0x158, 0x165), (0x168, 0x16B), (0x16E, 0x17E), (0x1CD, 0x1CE), (0x218, 0x21B), (0x2B9, 0x2B9),
        (0x301, 0x301), (0x308, 0x308), (0x370, 0x3E1), (0x3F0, 0x45F), (0x4EE, 0x4EF), (0x1E9E, 0x1E9E),
    ]
    for c in range(first, last + 1)
    if chr(c) not in LETTERS
]
NAME_CAPITALS = [letter for letter in NAME_LETTERS if letter.isupper()]
MORE_LETTERS = {"text": NAME_LETTERS, "black-italic": NAME_CAPITALS, "bold-italic": NAME_CAPITALS}

# The same face, with the letters that its main file lacks.
MORE_FILES = {"text": ["FiraSansCondensed-Medium-Greek.ttf"]}


def kerning(font, names):
    """Distances between pairs of letters, in font units, from the font's pair positioning."""
    pairs = {}
    if "GPOS" not in font:
        return pairs
    gpos = font["GPOS"].table
    wanted = {i for r in gpos.FeatureList.FeatureRecord if r.FeatureTag == "kern" for i in r.Feature.LookupListIndex}
    glyphs = {name for name in names.values()}
    for index in sorted(wanted):
        done = {}
        for sub in gpos.LookupList.Lookup[index].SubTable:
            if sub.LookupType == 9:
                sub = sub.ExtSubTable
            if sub.LookupType != 2:
                continue
            covered = [g for g in sub.Coverage.glyphs if g in glyphs]
            if sub.Format == 1:
                sets = dict(zip(sub.Coverage.glyphs, sub.PairSet))
                for left in covered:
                    for record in sets[left].PairValueRecord:
                        if record.SecondGlyph in glyphs and record.Value1:
                            done.setdefault((left, record.SecondGlyph), getattr(record.Value1, "XAdvance", 0) or 0)
            else:
                for left in covered:
                    row = sub.Class1Record[sub.ClassDef1.classDefs.get(left, 0)].Class2Record
                    for right in glyphs:
                        value = row[sub.ClassDef2.classDefs.get(right, 0)].Value1
                        done.setdefault((left, right), (getattr(value, "XAdvance", 0) or 0) if value else 0)
        for pair, value in done.items():
            pairs[pair] = pairs.get(pair, 0) + value
    return pairs


def field(drawer, letter, outside, inside):
    """The distance field of a letter, with the place of its upper left corner from the start of the baseline."""
    left, top, right, bottom = drawer.getbbox(letter, anchor="ls")
    if right <= left or bottom <= top:
        return None
    x0, y0 = int(np.floor(left / FINER)) - outside, int(np.floor(top / FINER)) - outside
    x1, y1 = int(np.ceil(right / FINER)) + outside, int(np.ceil(bottom / FINER)) + outside
    picture = Image.new("L", ((x1 - x0) * FINER, (y1 - y0) * FINER))
    ImageDraw.Draw(picture).text((-x0 * FINER, -y0 * FINER), letter, font=drawer, fill=255, anchor="ls")
    solid = np.asarray(picture) > 127
    distance = distance_transform_edt(solid) - distance_transform_edt(~solid)
    # The middle of a pixel lies between four of the finer ones.
    middle = FINER // 2
    rows = distance.reshape(y1 - y0, FINER, x1 - x0, FINER)
    sample = rows[:, middle - 1 : middle + 1, :, middle - 1 : middle + 1].mean(axis=(1, 3)) / FINER
    return x0, y0, np.clip((sample + outside) / (outside + inside) * 255 + 0.5, 0, 255).astype(np.uint8)


def draw_letters(file, letters, em, outside, inside):
    """Those of the letters that the file has, each as its measures with its picture, or with None if it has no ink."""
    font = TTFont(FOLDER / file)
    drawer = ImageFont.truetype(str(FOLDER / file), em * FINER, layout_engine=ImageFont.Layout.BASIC)
    cmap = font.getBestCmap()
    for letter in letters:
        if ord(letter) not in cmap:
            continue
        entry = {"letter": letter, "advance": round(font["hmtx"][cmap[ord(letter)]][0] / font["head"].unitsPerEm, 4)}
        x0, y0, picture = field(drawer, letter, outside, inside) or (0, 0, None)
        if picture is not None:
            entry.update(x=x0, y=y0, w=picture.shape[1], h=picture.shape[0])
        yield entry, picture


def main():
    fonts, pieces = [], []
    for name, file, em, outside, inside, only in FONTS:
        font = TTFont(FOLDER / file)
        units = font["head"].unitsPerEm
        cmap = font.getBestCmap()
        names = {letter: cmap[ord(letter)] for letter in only or LETTERS if ord(letter) in cmap}
        glyphs = []
        wanted = list(only or LETTERS) + MORE_LETTERS.get(name, [])
        for source in [file] + MORE_FILES.get(name, []):
            for entry, picture in draw_letters(source, wanted, em, outside, inside):
                glyphs.append(entry)
                if picture is not None:
                    pieces.append((entry, picture))
            wanted = [letter for letter in wanted if all(glyph["letter"] != letter for glyph in glyphs)]
        pairs = kerning(font, names)
        letters_of = {}
        for letter, glyph in names.items():
            letters_of.setdefault(glyph, []).append(letter)
        kern = {}
        for (left, right), value in pairs.items():
            amount = round(value / units * 1000)
            if abs(amount) < 4:
                continue
            for a in letters_of[left]:
                for b in letters_of[right]:
                    kern.setdefault(amount, []).append(a + b)
        os2, hhea = font["OS/2"], font["hhea"]
        fonts.append({
            "name": name, "em": em, "outside": outside, "inside": inside,
            "ascent": hhea.ascent / units, "descent": -hhea.descent / units,
            "capital": getattr(os2, "sCapHeight", 700) / units,
            "glyphs": glyphs, "kerning": {str(k): "".join(v) for k, v in sorted(kern.items())},
        })
        print(name, len(glyphs), "letters,", sum(len(v) for v in kern.values()), "pairs")

    x = y = shelf = 0
    places = []
    for entry, picture in sorted(pieces, key=lambda p: -p[1].shape[0]):
        h, w = picture.shape
        if x + w > WIDTH:
            x, y, shelf = 0, y + shelf, 0
        shelf = max(shelf, h)
        entry.update(u=x, v=y)
        places.append((x, y, picture))
        x += w
    height = (y + shelf + 63) // 64 * 64
    sheet = np.zeros((height, WIDTH), np.uint8)
    for x, y, picture in places:
        sheet[y : y + picture.shape[0], x : x + picture.shape[1]] = picture
    Image.fromarray(sheet).save(FOLDER / "letters.png", optimize=True)

    for font in fonts:
        font["glyphs"] = [
            [g["letter"], g["advance"]] + [g[k] for k in ("u", "v", "w", "h", "x", "y") if k in g] for g in font["glyphs"]
        ]
    text = json.dumps({"picture": [WIDTH, height], "fonts": fonts}, ensure_ascii=False, separators=(",", ":"))
    (FOLDER / "letters.json").write_text(text.replace('{"name"', '\n{"name"') + "\n", encoding="utf-8")
    print(f"{WIDTH} x {height}, {len(pieces)} pictures")


main()
