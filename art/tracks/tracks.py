"""Lays a kit out as 100 m cells, bakes the light and writes scenes/<scene>.glb, its .json and the light maps.
   blender -b -P tracks.py -- Arizona_Day [cells...]     (run sky.py for the scene first)
   blender -b -P tracks.py -- Arizona_Day info           only the .json: glow cards, points, light (no baking)"""
import sys, os, json, time, tempfile, importlib

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import numpy as np
from PIL import Image
from mathutils import Vector
from kit import *
from bake import Baker, Glb, write_cell, env_disc, glow_rows, puff_rows, y_up, RANGE
from themes import THEMES

TEXTURES_DIR = os.path.join(HERE, "..", "..", "content", "tracks", "textures")
SCENES_DIR = os.path.join(HERE, "..", "..", "content", "tracks", "scenes")
TMP = os.path.join(tempfile.gettempdir(), "track_look", "")
LIGHTMAP_HALF_WIDTH = 32  # metres to each side of the road that the light map covers
RUN = ["runA", "runB", "runC", "runD", "runE"]
MARKS = 5


def ground(glb, cell, theme, baker, kit):
    """road 12 m wide, verges out to 400 m; vertex colour = light relative to flat open ground"""
    xs = np.linspace(X0, X1, 8)
    sun_colour = np.array(theme["sunColor"])
    sun_height = max(0.22, baker.sun[2])

    def grid(name, mat, ys, height_at=None):
        positions = []
        normals = []
        colours = []
        indices = []
        n = len(ys)
        for x in xs:
            for y in ys:
                z = height_at(x, y) if height_at else 0
                normal = Vector((0, 0, 1))
                colour = np.ones(3)
                if height_at:
                    normal = Vector((height_at(x - 2, y) - height_at(x + 2, y), height_at(x, y - 2) - height_at(x, y + 2), 4)).normalized()
                    sunlight = max(0, float(np.array(normal) @ baker.sun))
                    colour = (
                        (sun_colour * sunlight + 0.55 * min(1, sun_colour.max()))
                        / (sun_colour * sun_height + 0.55 * min(1, sun_colour.max()))
                        * np.array(kit.soil(x, y))
                    )
                positions.append((x, y, z))
                normals.append(tuple(normal))
                colours.append((*np.clip(colour * 128, 0, 255), 255))
        for i in range(len(xs) - 1):
            for j in range(n - 1):
                first = i * n + j
                indices += [first, first + n, first + n + 1, first, first + n + 1, first + 1]
        positions = np.array(positions)
        glb.node(
            f"{cell}/{name}", mat, positions, np.array(normals), positions[:, :2] / 8, np.array(colours).astype(np.uint8), np.array(indices)
        )

    grid("road", "road", [-6, 6])
    quay = getattr(kit, "QUAY", None)
    if quay:
        # As far as the cells reach along the road: where they end, the haze before the town would begin in a hard line.
        grid("groundR", "ground", [-600, -250, -110, -32, -6])
        grid("groundL", "ground", [6, quay])
        grid("water", "water", [quay, 60, 130, 300, 600], lambda x, y: -1.2)
    else:
        ys = [6, 12, 18, 24, 34, 48, 66, 90, 125, 180, 260, 400]
        grid("groundL", "ground", ys, kit.relief)
        grid("groundR", "ground", [-y for y in ys][::-1], kit.relief)


def lightmap(cell, baker, name, width=640, height=512):
    """The light on the ground of one cell."""
    xs = X0 + (np.arange(width) + 0.5) / width * (X1 - X0)
    ys = LIGHTMAP_HALF_WIDTH - (np.arange(height) + 0.5) / height * 2 * LIGHTMAP_HALF_WIDTH
    relief = sys.modules["kit_" + baker.theme["kit"]].relief
    items = [((x, y, relief(x, y) + 0.03), (0, 0, 1), 3) for y in ys for x in xs]
    light, openness = baker.run(items)
    light = light.reshape(height, width, 3)
    weights = np.array([0.25, 0.5, 0.25])  # light blur against noise
    for axis in (0, 1):
        light = (
            sum(np.roll(light, step, axis) * weight for step, weight in zip((-1, 0, 1), weights))
            if axis
            else np.concatenate([light[:1], light[:-2] * 0.25 + light[1:-1] * 0.5 + light[2:] * 0.25, light[-1:]], 0)
        )
    open_light = (
        np.median(np.concatenate([light[:6].reshape(-1, 3), light[-6:].reshape(-1, 3)]), 0)
        if baker.theme["time"] != "night"
        else baker.open
    )
    edge = np.clip((np.abs(ys) - (LIGHTMAP_HALF_WIDTH - 5)) / 4.5, 0, 1)[:, None, None]
    light = light * (1 - edge) + open_light * edge
    return light


def save_maps(name, maps, light_range):
    """cells meet in any order: the last 9 m of each fade into the mean light of all their ends, so that no seam shows"""
    mean_end = np.mean([np.concatenate([light[:, :4], light[:, -4:]], 1).mean(1) for light in maps.values()], 0)[:, None]
    height, width = next(iter(maps.values())).shape[:2]
    x = (np.arange(width) + 0.5) / width * (X1 - X0)
    towards_end = np.clip(1 - np.minimum(x, X1 - X0 - x) / 9, 0, 1)
    towards_end = (towards_end * towards_end * (3 - 2 * towards_end))[None, :, None]
    for cell, light in maps.items():
        image = (
            np.sqrt(np.clip((light * (1 - towards_end) + mean_end * towards_end) / light_range, 0, 1))
            + (np.random.default_rng(3).random((height, width, 1)) - 0.5) / 255
        )
        Image.fromarray((np.clip(image, 0, 1) * 255 + 0.5).astype(np.uint8)).save(
            os.path.join(TEXTURES_DIR, f"lm_{name}_{cell}.png"), optimize=True
        )


def cell_info(geo):
    """The glows, puffs, points and strong lamps of a cell, y up."""
    return dict(
        glows=glow_rows(geo),
        puffs=puff_rows(geo),
        points={name: y_up(place) for name, place in geo.points.items()},
        lamps=[[*y_up(place), power, *colour] for place, power, colour, *_ in geo.lamps if power >= 60 and X0 <= place[0] <= X1],
    )


def scene_info(name, theme, kit):
    """what the game needs besides the meshes: light, fog, environment, textures"""
    light = json.load(open(TMP + f"light_{name}.json"))
    wet = bool(theme.get("wet"))
    ground_texture, ground_tile = kit.GROUND
    return dict(
        kind="track",
        light=light,
        run=RUN,
        marks=MARKS,
        range=RANGE,
        lmRange=theme.get("lmRange", RANGE),
        look=dict(
            night=theme["time"] == "night",
            wet=wet,
            wetGround=wet and ground_texture == "slabs",
            room=False,
            sky=f"sky_{name}",
            env=f"env_{name}",
            road=f"road_{kit.ROAD}",
            detail="asphalt",
            ground=ground_texture,
            groundTile=ground_tile,
            dust=theme["dust"],
            gloss=[0, 0, 0, 1.9] if wet else [*theme["fog"], 0.55],
        ),
    )


def nodes(glb, theme):
    """named places for the game, y up, start line at 0; the lanes run along +x, 4 m apart, the opponent at the larger z"""
    place = glb.empty
    distances = (201, 402, 804, 1609)
    for name, z in (("LocalPlayer", -2), ("OtherPlayer", 2)):
        place(name + "SpawnPosition", (-20, 0, z))
        place(name + "CarPath_0", (-20, 0, z))
        place(name + "CarPath_1", (1609 + 180, 0, z))
        place(name + "Lane", (0, 0, z), width=4.0)
    place("StartRacePosition", (0, 0, 0))
    for distance in distances:
        place(f"Finish_{distance}", (distance, 0, 0))
        place(f"RunOutEnd_{distance}", (distance + 180, 0, 0))
    place("FinishMessage", (0, 7.5, 0), relativeTo="Finish")
    place("Fireworks_L", (6, 0, 14), relativeTo="Finish")
    place("Fireworks_R", (6, 0, -14), relativeTo="Finish")
    sun = np.array(theme["sun"], float) / np.linalg.norm(theme["sun"])
    place("DirectionalLight", (0, 30, 0), direction=[round(-v, 4) for v in (sun[0], sun[2], -sun[1])], color=theme["sunColor"])
    place("FakeReflections", (0, 5, 0), size=[2400, 60, 400], env="look.env")
    cameras = dict(
        PreviewGameCamera=[
            ((26, 9, -6), (0, 3, 0)),
            ((14, 3, -6.4), (-3, 2, 0)),
            ((6.4, 1.2, -6.2), (-4, 2.1, 0)),
            ((5.5, 1.4, 6.2), (-4, 2.1, 0)),
        ],
        StartGameCamera=[((8.6, 1.15, -5.9), (-4.2, 2.25, 0.9)), ((-13, 3.4, 0), (10, 2.2, 0))],
        InRaceGameCamera=[((4.6, 1.4, 6.6), (-2, 1.8, 0)), ((-14, 3.0, 3.6), (12, 2.2, -0.6))],
        FinishGameCamera=[((-26, 3.3, 4.6), (0, 4.1, -1.3)), ((13, 2.2, -6.4), (-4, 2.4, 0)), ((30, 6.5, 5.8), (4, 3, 0))],
    )
    for name, shots in cameras.items():
        relative_to = dict(InRaceGameCamera="truck", FinishGameCamera="Finish").get(name, "StartRacePosition")
        for i, (position, target) in enumerate(shots):
            place(f"{name}_{i}", position, lookAt=target, fov=54, relativeTo=relative_to)


def build(name, cells=None):
    """Bakes and writes a scene, or only the named cells into the temporary folder."""
    theme = THEMES[name]
    kit = importlib.import_module("kit_" + theme["kit"])
    pano = np.load(TMP + name + "_pano.npy")
    started = time.time()
    info_path = os.path.join(SCENES_DIR, name + ".json")
    part = cells and cells != ["info"]
    night = theme["time"] == "night"
    info = dict(scene_info(name, theme, kit), cells={})
    make_cell = lambda cell: kit.marks(int(cell[4:]), theme) if cell.startswith("mark") else kit.cell(cell, theme)
    names = ["start", *RUN, "finish", *["mark%d" % i for i in range(MARKS)]]
    if cells == ["info"]:
        info["cells"] = {cell: cell_info(make_cell(cell)) for cell in names}
        old = json.load(open(info_path))
        info["cells"].update({cell: v for cell, v in old["cells"].items() if cell.startswith("prop")})
        json.dump(info, open(info_path, "w"))
        return
    glb = Glb()
    maps = {}
    for cell in cells or names:
        geo = make_cell(cell)
        baker = Baker(geo, dict(theme, sunColor=theme.get("moonlight", theme["sunColor"])), pano)
        baker.open = (
            baker.sky(np.array([[0, 0, 1.0], [0.5, 0, 0.85], [-0.5, 0, 0.85], [0, 0.6, 0.8], [0, -0.6, 0.8]])).mean(0)
            + baker.sun_colour * baker.sun[2]
        )
        samples, light, openness = baker.faces(geo.polygons)
        write_cell(glb, cell, geo.polygons, samples, light, openness, (0.22, 3.2) if cell[0] != "m" else (0.05, 0.7), geo.turns)
        if cell == "start":
            env_disc(
                os.path.join(TEXTURES_DIR, f"env_{name}.png"),
                (-3, 0, 2.2),
                geo.polygons,
                samples,
                light,
                baker,
                (np.array(theme["roadLight"]), np.array(theme["groundLight"]) * 0.8),
            )
        if not cell.startswith("mark"):
            ground(glb, cell, theme, baker, kit)
            maps[cell] = lightmap(cell, baker, name)
        info["cells"][cell] = cell_info(geo)
        triangles = {k.split("/")[1]: v for k, v in glb.triangle_counts.items() if k.startswith(cell + "/")}
        print(f"{name} {cell}: {sum(triangles.values())} triangles {triangles}  {time.time()-started:.0f} s", flush=True)
    if not part:
        save_maps(name, maps, theme.get("lmRange", RANGE))
    for prop_name in ["dist50", "dist100", "dist200", "dist300", "gate0", "gate1", "gate2", "gate3"]:
        geo = Geo(night)
        if prop_name[0] == "d":
            distance_board(geo, prop_name, night)
        else:
            mile_gate(geo, int(prop_name[4]), night)
        if night:
            geo.lamps.append(((-4, 0, 10), 120.0, (1, 0.74, 0.44), (0.3, 0, -1), 0.2, 40))
        baker = Baker(geo, theme, pano)
        samples, light, openness = baker.faces(geo.polygons)
        write_cell(glb, "prop_" + prop_name, geo.polygons, samples, light, openness)
        info["cells"]["prop_" + prop_name] = dict(cell_info(geo), lamps=[])
    nodes(glb, theme)
    textures = dict(trim="trim", signs="signs", cutout="cutout", ground=info["look"]["ground"], road="asphalt", water="slabs")
    out = os.path.join(SCENES_DIR, name) if not part else TMP + name
    glb.save(out + ".glb", {k: f"../textures/{v}.png" for k, v in textures.items()})
    json.dump(info, open(out + ".json", "w"))


if __name__ == "__main__":
    a = sys.argv[sys.argv.index("--") + 1 :]
    build(a[0], a[1:] or None)
