"""check.py [MODELS [LIVERIES]]: proves every truck file. Needs python3-numpy, python3-scipy and python3-pil. Ends with 1 if anything is wrong."""
import os, re, sys
from functools import partial
from multiprocessing import Pool
import numpy as np
from PIL import Image
import fit, glb

HERE = os.path.dirname(os.path.abspath(__file__))
CONTENT = os.path.join(HERE, "..", "..", "content", "trucks")
MODELS = sys.argv[1] if len(sys.argv) > 1 else os.path.join(CONTENT, "models")
LIVERIES = sys.argv[2] if len(sys.argv) > 2 else os.path.join(CONTENT, "liveries")
NAMES = re.findall(r'^FLEET\["([^"]+)"\]', open(os.path.join(HERE, "fleet.py")).read(), re.M)
PART_GROUPS = ("Bumper", "Lights", "Pipes", "Mirrors", "Cabin")
MAX_TRIANGLES = {False: 25000, True: 8000}  # near version, race version
MAX_MB = 90
SHEET = 2048


def transform(node):
    """The node's matrix."""
    matrix = np.eye(4)
    matrix[:3, 3] = node.get("translation", (0, 0, 0))
    x, y, z, w = node.get("rotation", (0, 0, 0, 1))
    matrix[:3, :3] = [
        [1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
        [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
        [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)],
    ]
    return matrix


def overlap(triangles):
    """The share of the used texels, in percent, that two triangles claim with more than half a texel of depth."""
    claims = np.zeros((SHEET, SHEET), np.uint8)
    for a, b, c in triangles:
        double_area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
        if abs(double_area) < 0.5:
            continue
        low = np.floor(np.min((a, b, c), 0)).astype(int)
        high = np.ceil(np.max((a, b, c), 0)).astype(int) + 1
        x, y = np.meshgrid(np.arange(low[0], high[0]) + 0.5, np.arange(low[1], high[1]) + 0.5)
        u = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / double_area
        v = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / double_area
        inside = (u > 0) & (v > 0) & (u + v < 1)
        height = min(high[1], SHEET) - low[1]
        width = min(high[0], SHEET) - low[0]
        claims[low[1] : low[1] + height, low[0] : low[0] + width] += inside[:height, :width]
    return 100 * (claims > 1).sum() / max(1, (claims > 0).sum())


class Model:
    """What is measured on one file: its nodes, and its size with the standard parts."""

    def __init__(self, path):
        self.header, self.blob = glb.read(path)
        self.nodes = self.header["nodes"]
        self.by_name = {node["name"]: node for node in self.nodes}
        self.truck = self.nodes[0]["extras"]
        self.is_trailer = self.truck["kind"] == "trailer"
        self.parents = {child: i for i, node in enumerate(self.nodes) for child in node.get("children", [])}
        self.triangles = self.empty_normals = self.broken_places = 0
        self.low, self.high, self.ground = np.full(3, 99.0), np.full(3, -99.0), 99.0
        self.painted = []
        self.index_faults = []
        for i, node in enumerate(self.nodes):
            if "mesh" in node:
                self.measure(i, node)
        self.overlap = overlap(self.painted)

    def place(self, i):
        """The matrix from the node to the truck."""
        matrix = transform(self.nodes[i])
        while i in self.parents:
            i = self.parents[i]
            matrix = transform(self.nodes[i]) @ matrix
        return matrix

    def measure(self, i, node):
        matrix, name = self.place(i), node["name"]
        for primitive in self.header["meshes"][node["mesh"]]["primitives"]:
            attributes = primitive["attributes"]
            fetch = lambda accessor: glb.fetch(self.header, self.blob, accessor)
            points = fetch(attributes["POSITION"])
            corners = fetch(primitive["indices"]).ravel().astype(int)
            self.broken_places += int(np.isnan(points).any())
            self.empty_normals += int((np.linalg.norm(fetch(attributes["NORMAL"]), axis=1) < 0.5).sum())
            if corners.max() >= len(points):
                self.index_faults.append("index past the end")
            if self.header["materials"][primitive["material"]]["name"] == "Paint" and "Wheel" not in name:
                self.painted += list(fetch(attributes["TEXCOORD_1"])[corners].reshape(-1, 3, 2) * SHEET)
            if name.startswith("Variant_") and name.split("_")[2] != "0":
                continue  # only one variant of each part is shown
            self.triangles += len(corners) // 3
            placed = points @ matrix[:3, :3].T + matrix[:3, 3]
            if not name.startswith("Variant_Mirrors"):
                self.low, self.high = np.minimum(self.low, placed.min(0)), np.maximum(self.high, placed.max(0))
            if name.startswith("Variant_Wheels"):
                self.ground = min(self.ground, placed[:, 1].min())

    def node_faults(self):
        """Nodes that the game asks for and does not find."""
        rear_axles = range(1, self.truck["rearAxles"] + 1)
        needed = {"Truck", "Body", "Point_Taillight_L", "Point_Taillight_R"}
        needed |= {f"Axle_R{k}" for k in rear_axles} | {f"Wheel_R{k}{side}" for k in rear_axles for side in "LR"}
        if not self.is_trailer:
            needed |= {"Glass", "Axle_F", "Wheel_FL", "Wheel_FR", "Point_Headlight_L", "Point_Headlight_R", "Point_Driver"}
        names = set(self.by_name)
        if len(names & {"Point_Hitch", "Point_Drawbar"}) != (2 if self.is_trailer else 1):
            yield "a truck has a hitch or a drawbar, a trailer has both"
        if needed - names:
            yield f"nodes missing: {sorted(needed - names)}"
        if len(names) != len(self.nodes):
            yield "a node name stands twice"
        wheels = {name[6:] for name in names if name.startswith("Wheel_")}
        variants = {wheel: sum(name.startswith("Variant_Wheels_") and name.endswith("_" + wheel) for name in names) for wheel in wheels}
        if set(variants.values()) != {3}:
            yield f"wheel variants {variants}"
        for group in () if self.is_trailer else PART_GROUPS:
            choices = [name for name in names if name.startswith(f"Variant_{group}_")]
            may_be_empty = group in ("Cabin", "Pipes")
            if len(choices) < 3 or not may_be_empty and any("mesh" not in self.by_name[name] for name in choices):
                yield f"{group}: {len(choices)} variants"
            for name in choices if group == "Pipes" else ():
                if not any(point.startswith("Point_Exhaust_") and point.endswith("_" + name[-1]) for point in names):
                    yield f"no exhaust point for {name}"

    def faults(self, is_race):
        """Everything that is wrong, in words."""
        yield from self.node_faults()
        yield from self.index_faults
        width, height, length = self.high - self.low
        if self.triangles > MAX_TRIANGLES[is_race]:
            yield f"{self.triangles} triangles"
        if self.empty_normals or self.broken_places:
            yield f"{self.empty_normals} empty normals, {self.broken_places} broken places"
        if abs(self.ground) > 0.015 or self.low[1] < -0.02:
            yield f"wheels {self.ground:.3f} m above ground, lowest point {self.low[1]:.3f}"
        if not 2.2 <= width <= 2.8:
            yield f"{width:.2f} m wide"
        if not (1.9 <= height <= 4.7 and 3.5 <= length <= 10.6):
            yield f"{length:.2f} m long, {height:.2f} m high"
        if self.overlap > 0.5:
            yield f"paint layout overlaps by {self.overlap:.2f} %"


def check_model(trailers, file):
    """Returns a line about a model, and whether it is sound. file: its path, and whether it is a race version."""
    path, is_race = file
    model = Model(path)
    faults = list(model.faults(is_race))
    if not is_race and not model.is_trailer:
        solids = fit.Solids(model)
        faults += [*fit.trailer_faults(solids, trailers), *fit.loose_pieces(solids), *fit.hidden_lamps(solids)]
    width, height, length = model.high - model.low
    line = (
        f"{'BAD ' if faults else 'ok  '}{os.path.basename(path):44}{model.triangles:6} triangles  "
        f"{length:5.2f} x {width:4.2f} x {height:4.2f} m  overlap {model.overlap:4.2f} %  {os.path.getsize(path)//1024:4} KB"
    )
    return "\n        ".join([line, *faults]), not faults


def main():
    bad = models = model_bytes = livery_bytes = 0
    trailers = {name: fit.Trailer(Model(os.path.join(MODELS, name + ".glb"))) for name in NAMES if "_trailer_" in name}
    files = []
    for path, is_race in ((os.path.join(MODELS, name + end), end != ".glb") for name in NAMES for end in (".glb", "_race.glb")):
        if not os.path.exists(path):
            print("MISSING", path)
            bad += 1
            continue
        models += 1
        model_bytes += os.path.getsize(path)
        files.append((path, is_race))
    with Pool() as pool:
        for line, is_sound in pool.imap(partial(check_model, trailers), files):
            print(line, flush=True)
            bad += not is_sound
    for path in (os.path.join(LIVERIES, name + ".png") for name in NAMES):
        if not os.path.exists(path):
            print("MISSING", path)
            bad += 1
            continue
        livery_bytes += os.path.getsize(path)
        if max(Image.open(path).size) > 1024:
            print("TOO LARGE", path)
            bad += 1
    print(
        f"{len(NAMES)} trucks and trailers, {models} models {model_bytes/2**20:.1f} MB, "
        f"liveries {livery_bytes/2**20:.1f} MB, {bad} with faults"
    )
    return 1 if bad or (model_bytes + livery_bytes) / 2**20 > MAX_MB else 0


if __name__ == "__main__":
    sys.exit(main())
