"""The patterns of the 13 paint types, 1 m wide and endless on all sides. Half grey leaves the colour of the paint as it is.

Run:  /usr/bin/python3 art/trucks/paints.py        needs python3-numpy python3-pil
"""
import os
import numpy as np
from PIL import Image

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "trucks", "paints")
N = 512
y, x = np.mgrid[0:N, 0:N] / N


def clouds(seed, slope, stretch=(1, 1), low=1):
    """endless noise, 0 to 1; a steeper slope gives larger shapes"""
    rng = np.random.default_rng(seed)
    spectrum = np.fft.fft2(rng.standard_normal((N, N)))
    frequency = np.hypot(np.fft.fftfreq(N)[:, None] * N * stretch[1], np.fft.fftfreq(N)[None, :] * N * stretch[0])
    cloud = np.real(np.fft.ifft2(spectrum / np.maximum(frequency, low) ** slope))
    rank = cloud.ravel().argsort().argsort().reshape(N, N)
    return rank / (N * N - 1)


def save(name, grey, levels=None):
    """grey around 1 leaves the paint as it is"""
    pixels = np.clip(np.asarray(grey, float) * 127.5, 0, 255)
    if levels:
        pixels = np.round(pixels / levels) * levels
    image = Image.fromarray(np.broadcast_to(pixels, (N, N)).astype(np.uint8), "L")
    image.save(os.path.join(OUT, f"paint_{name}.png"), optimize=True)


def weave(tows, dark, light):
    """twill: every thread passes over two others, one further in each row"""
    u, v = x * tows, y * tows
    over = (np.floor(u) + np.floor(v)) % 4 < 2
    across = np.where(over, u % 1, v % 1) - 0.5
    along = np.where(over, v % 1, u % 1)
    return np.where(over, light, dark) * (1 - 1.1 * across**2) * (0.92 + 0.16 * along)


os.makedirs(OUT, exist_ok=True)
plain = np.ones((N, N))
save("paint", plain)
save("pastel", plain)
save("satin", plain)
save("fluorescent", plain)
save("polarized", plain)
# silk: long soft folds
silk = 1 + 0.22 * (clouds(5, 1.6, (9, 1)) - 0.5) + 0.10 * (clouds(6, 1.2, (1, 24)) - 0.5)
save("atlas", silk, 2)
save("atlasgray", silk * 0.94, 2)
save("metallic", 1 + 0.16 * (clouds(11, 0.15) - 0.5), 4)
save("graymetallic", 1 + 0.22 * (clouds(12, 0.15) - 0.5), 4)
# camouflage: three layers of torn patches
camo = np.full((N, N), 1.0)
for seed, tone, share in ((21, 0.62, 0.36), (22, 1.34, 0.30), (23, 0.34, 0.17)):
    camo = np.where(clouds(seed, 2.1, (1, 1.7), 2) < share, tone, camo)
save("military", camo)
# brushed along the truck
save("steel", 1 + 0.42 * (clouds(31, 0.5, (0.04, 3)) - 0.5), 4)
save("carbon", weave(64, 0.55, 1.25), 4)
save("carbonvarnished", weave(64, 0.50, 1.35), 4)
