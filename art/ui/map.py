"""The race map: five regions in the colour of their tier, all lit. Writes the picture at half its size, tiles of the whole size
(6144 x 3456) for large windows, and for each tier a white mask of its region: drawn in black over the map it darkens a locked tier,
drawn in white it flashes one. Plain land and sea lie around the five, so that each of them can stand in the middle of a window.

Run:  /usr/bin/python3 art/ui/map.py        needs python3-numpy python3-opencv python3-pil, about two minutes
"""
import os
import cv2
import numpy as np
from PIL import Image

W0, H0 = 1920, 1080                     # the five regions, in the drawing's own units: all widths below are in these
AROUND = 480, 270                       # what lies around them
S = 4096 / W0
W, H = (int((size + 2 * rim) * S) for size, rim in zip((W0, H0), AROUND))
TILE, RIM = (512, 576), 8               # pixels; see race_map_tile_... in content/sprites/index.json
OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'content', 'sprites', 'map')
TIERS = {1: (.73, .06, .06), 2: (.8, .64, .03), 3: (.1, .6, .75), 4: (.27, .6, .03), 5: (.04, .66, .59)}
NO_TIER = (.21, .24, .29)
TOWNS = {1: [(190, 760), (60, 480)], 2: [(650, 470), (560, 760)], 3: [(1150, 260), (930, 150)], 4: [(1200, 820), (900, 960)], 5: [(1730, 380), (1700, 840)]}
OUTSIDE = [(-340, 520), (-330, 900), (150, 1350), (560, 1370), (930, 1440), (1300, 1410), (1750, 1420),
           (2330, 840), (2340, 380), (1760, -330), (1230, -350), (880, -340), (480, -260)]


def noise(beta, seed):
    """Clouds of noise, which go on without a seam around the regions. The coarse part comes from the small drawing, so the coast stays in
    place whatever the size of the picture."""
    w, h = int(W0 * S), int(H0 * S)

    def spectrum(w, h, seed):
        f = np.fft.fft2(np.random.default_rng(seed).standard_normal((h, w)))
        return f, np.fft.fftfreq(h)[:, None] * h, np.fft.fftfreq(w)[None, :] * w
    small, _, _ = spectrum(W0, H0, seed)
    big, fy, fx = spectrum(w, h, seed + 1000)
    big *= S                            # same strength a wave as in the small one, which has fewer pixels
    small *= S * S
    y, x = H0 // 2, W0 // 2
    for a, b in ((slice(0, y), slice(0, y)), (slice(-y + 1, None), slice(-y + 1, None))):
        for c, d in ((slice(0, x), slice(0, x)), (slice(-x + 1, None), slice(-x + 1, None))):
            big[a, c] = small[b, d]
    k = np.hypot(fy * 1000 / H0, fx * 1000 / W0) + 1.2
    n = np.real(np.fft.ifft2(big / k ** (beta / 2)))
    n -= n.mean()
    rims = [((size - inner) // 2,) * 2 for size, inner in ((H, h), (W, w))]
    return np.pad((n / n.std()).astype(np.float32), rims, mode='wrap')


def blur(a, sigma):
    return cv2.GaussianBlur(a.astype(np.float32), (0, 0), sigma * S)


y, x = np.mgrid[0:H, 0:W].astype(np.float32) / S
x, y = x - AROUND[0], y - AROUND[1]
ridge1 = np.clip(1 - np.abs(noise(4.6, 21)) / 1.1, 0, 1)
ridge2 = np.clip(1 - np.abs(noise(4.2, 22)) / 1.1, 0, 1)
mountains = np.clip(noise(5, 23) * .6 + .35, 0, 1)

# Regions: every point belongs to the nearest town, measured on a crumpled sheet.
wx, wy = x + 52 * noise(4.4, 31), y + 52 * noise(4.4, 32)
away = np.stack([np.min([np.hypot(wx - a, (wy - b) * 1.1) for a, b in towns], 0) for towns in [OUTSIDE, *TOWNS.values()]])
region = away.argmin(0)
nearest = np.partition(away, 1, 0)
edge = nearest[1] - nearest[0]

sea = (x * .55 + y < 300 + 60 * noise(4.2, 3)) | ((W0 - x) * .5 + (H0 - y) < 170 + 50 * noise(4.2, 4))
water = sea | (noise(4.6, 77) > 2.2) & (region > 0)
land = blur(~water, 7)

height = (mountains * (ridge1 ** 2.2 * 1.5 + ridge1 * ridge2 ** 2 * 1.1) + .05 * noise(3.4, 8) + .35 * noise(5, 3)) * land
height = blur(height, 1.1)
slope = 11 * S
gx, gy = cv2.Sobel(height, cv2.CV_32F, 1, 0, ksize=3) * slope, cv2.Sobel(height, cv2.CV_32F, 0, 1, ksize=3) * slope
up = 1 / np.sqrt(gx ** 2 + gy ** 2 + 1)
light = np.clip((gx * .55 + gy * .62 + .56) * up, 0, 1)

tint = np.zeros((H, W, 3), np.float32)
for k, colour in {0: NO_TIER, **TIERS}.items():
    tint += blur(region == k, 2.2)[..., None] * np.array(colour, np.float32)
picture = (np.array([.115, .125, .145], np.float32) * .34 + tint * .175) * (.10 + 1.75 * light[..., None] ** 1.5)
picture *= .75 + .5 * blur(light, 24)[..., None]

# Borders glow in the colour of the tier.
border = np.exp(-(edge / 5) ** 2)[..., None]
picture = picture * (1 - .75 * border) + tint * np.exp(-edge / 46)[..., None] * .17
picture += tint * np.exp(-((edge - 9) / 2.6) ** 2)[..., None] * .55

wet = blur(water, 1)[..., None]
shore = cv2.distanceTransform(water.astype(np.uint8), cv2.DIST_L2, 5)[..., None] / S
sea_colour = np.array([.012, .022, .034], np.float32) + np.array([.03, .075, .10], np.float32) * np.exp(-shore / 16)
sea_colour = sea_colour + np.array([.10, .20, .25], np.float32) * np.exp(-((shore - 2) / 1.6) ** 2) * .8
picture = picture * (1 - wet) + sea_colour * wet

os.makedirs(OUT, exist_ok=True)
picture = np.clip(picture, 0, 1) ** (1 / 1.55)
picture = picture[..., ::-1] * 255
half = cv2.resize(picture, (2784, 1566), interpolation=cv2.INTER_AREA)
# Colours at full resolution: the borders are thin here.
Image.fromarray(half[..., ::-1].astype(np.uint8)).save(os.path.join(OUT, 'race_map.jpg'), quality=88, subsampling=0, optimize=True)
# A tile reaches over its edges, so that no seam shows between two.
rim = cv2.copyMakeBorder(picture.astype(np.uint8), RIM, RIM, RIM, RIM, cv2.BORDER_REPLICATE)
os.makedirs(os.path.join(OUT, 'tiles'), exist_ok=True)
for row in range(H // TILE[1]):
    for column in range(W // TILE[0]):
        left, top = column * TILE[0], row * TILE[1]
        tile = rim[top:top + TILE[1] + 2 * RIM, left:left + TILE[0] + 2 * RIM]
        cv2.imwrite(os.path.join(OUT, 'tiles', f'{column}_{row}.jpg'), tile, [cv2.IMWRITE_JPEG_QUALITY, 86])
for k in TIERS:
    mask = cv2.resize(blur((region == k) & ~water, 1.5), (768, 432), interpolation=cv2.INTER_AREA)
    white = np.full((432, 768, 4), 255, np.uint8)
    white[..., 3] = (np.clip(mask, 0, 1) * 15 + .5).astype(np.uint8) * 17          # sixteen steps keep the file small
    cv2.imwrite(os.path.join(OUT, f'race_map_tier_{k}.png'), white, [cv2.IMWRITE_PNG_COMPRESSION, 9])
