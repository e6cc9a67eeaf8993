"""Takes the pictures behind the loading bar from the game itself: the title, and one for each kind of place.
   /usr/bin/python3 art/ui/loading.py [title port ...]          calm to the left, where the words stand"""
import os, subprocess, sys, tempfile
from PIL import Image

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..")
SPRITES = os.path.join(ROOT, "content", "sprites")
FRONT = "98:-0.75:12:40:-1:2.0:-1.5"  # both trucks from the front: yaw, height, distance, lens, target
PICTURES = dict(  # file, place, metres driven, trucks of the near and the far lane
    title=("map/background_loading", "Port_Night", 155, "T3_Grendal_G63", "T3_Kesterwood_K61_RedDragon"),
    arizona=("map/loading_Arizona", "Arizona_Day", 130, "T4_Kesterwood_K20_DesertSunset", "T2_Fairhaul_D12"),
    farm=("map/loading_Farm", "Farm_Day", 120, "T4_Pellbrook_P38", "T1_Pellbrook_1949"),
    festival=("map/loading_Festival", "Festival_Night", 60, "T5_Pellbrook_P56", "T4_Grendal_G66_Dragon_blue"),
    port=("map/loading_Port", "Port_Night", 285, "T2_Fairhaul_A9_Schemes", "T1_Fenwick_F-Cab_2018"),
    scrapyard=("map/loading_Scrapyard", "Scrapyard_SunLow", 150, "T4_Grendal_G66_Dragon_brown", "T2_Stannard_A_line"),
)


def take(file, place, driven, truck, other):
    """Twice as large as it will be, then down: clean edges."""
    with tempfile.TemporaryDirectory() as folder:
        large = os.path.join(folder, "large.png")
        wish = f"{place},{truck},beside:{other},view:{driven}:{FRONT}"
        subprocess.check_call([os.path.join(ROOT, "play"), "--show", wish, "--size", "3840x2160", "--picture", large])
        picture = Image.open(large).convert("RGB").resize((1920, 1080), Image.LANCZOS)
    path = os.path.join(SPRITES, file + ".jpg")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    picture.save(path, quality=86, optimize=True, progressive=False)
    print(f"{file}: {os.path.getsize(path) // 1024} KB")


if __name__ == "__main__":
    for name in sys.argv[1:] or PICTURES:
        take(*PICTURES[name])
