"""Proves that every scene is whole:  python3 check.py     (numpy is not needed; ends with code 1 if something is wrong)
Nodes the game asks for, budgets, textures, lanes straight along +x and 4 m apart, road for 1609 m and the run-out, size of the folder."""
import json, os, struct, sys

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "tracks")
SCENES = os.path.join(ROOT, "scenes")
TEXTURES = os.path.join(ROOT, "textures")
TRACKS = [
    f"{p}_{t}"
    for p, ts in dict(Arizona="Day Night", Farm="Day Night", Festival="Day Night", Port="Day Night", Scrapyard="Day SunLow").items()
    for t in ts.split()
]
MAX_TRIANGLES, MAX_CALLS, MAX_MB, MAX_PNG = 25000, 70, 110, 4
NEED = dict(
    track=[
        "LocalPlayerSpawnPosition",
        "OtherPlayerSpawnPosition",
        "LocalPlayerCarPath_0",
        "LocalPlayerCarPath_1",
        "OtherPlayerCarPath_0",
        "OtherPlayerCarPath_1",
        "LocalPlayerLane",
        "OtherPlayerLane",
        "StartRacePosition",
        "FinishMessage",
        "DirectionalLight",
        "FakeReflections",
        "Fireworks_L",
        "Fireworks_R",
        *[f"{n}_{d}" for n in ("Finish", "RunOutEnd") for d in (201, 402, 804, 1609)],
        *[
            f"{c}_{i}"
            for c, n in dict(PreviewGameCamera=4, StartGameCamera=2, InRaceGameCamera=2, FinishGameCamera=3).items()
            for i in range(n)
        ],
    ],
    Garage=[
        "GarageCarSpot_0",
        "GarageCarSpot_1",
        "GarageCarSpot_2",
        "StartPointPosition",
        "EndPointPosition",
        "GaragePreviewCarPath_0",
        "GaragePreviewCarPath_1",
        "EntranceDoor",
        "DoorBottomPoint",
        "DoorEdgePoint",
        "CameraRig",
        "NewCarPreviewCamera_0",
        "DirectionalLight",
        "door/trim",
    ],
    Store=["StoreCarRoot", "Turntable", "CameraRig", "ReflectionCubemapData", "DirectionalLight"],
    TournamentFinished=[f"{n}_{i}" for n in ("GarageCarSpot", "UiCarSpot") for i in range(3)]
    + ["TournamentCamera_0", "Confetti", "DirectionalLight"],
    Icons_render=["CarPivot", "SnapShotCamera", "ReflectionProbe", "DirectionalLight"],
)
ROOMS = ["Garage", "Store", "TournamentFinished", "Icons_render"]
DISTANCES = (201, 402, 804, 1609)
wrong = []


def report(*words):
    """Notes that something is wrong."""
    wrong.append(" ".join(str(word) for word in words))
    print("  WRONG:", *words)


def read_header(path):
    """The JSON part of a .glb."""
    data = open(path, "rb").read()
    magic, _, length = struct.unpack("<III", data[:12])
    header_length, _ = struct.unpack("<II", data[12:20])
    if magic != 0x46546C67 or length != len(data):
        report(path, "is no whole glb")
    return json.loads(data[20 : 20 + header_length])


def check_texture(name, scene):
    path = os.path.join(TEXTURES, name + ".png")
    if name.startswith("sky_") and os.path.exists(path[:-3] + "jpg"):
        return
    if not os.path.exists(path):
        return report(scene, "misses texture", name)
    if open(path, "rb").read(8) != b"\x89PNG\r\n\x1a\n":
        report(name, "is no PNG")
    if os.path.getsize(path) > MAX_PNG * 1e6:
        report(name, "is larger than", MAX_PNG, "MB")


def lay_out(info, distance):
    """Cells and marks of a race, as (name, place of its start line, stretch): the same layout as Scenery.LayOut."""
    run = info["run"]
    count = int((distance - 100) / 100)
    stretch = (distance - 100) / (count * 100)
    next_run = lambda i: run[(i % len(run) * (1 + i // len(run) % (len(run) - 1)) + i // len(run)) % len(run)]
    cells = [(run[1], -200, 1), (run[0], -100, 1), ("start", 0, 1)]
    cells += [(next_run(i), 60 + i * 100 * stretch + 40 * stretch, stretch) for i in range(count)]
    cells += [("finish", distance, 1)]
    cells += [(next_run(i + count + 1), distance + 100 + 100 * i, 1) for i in range(5)]
    marks = [("mark%d" % (i % info["marks"]), 210 + 300 * i, 1) for i in range(int((distance + 299) // 300) + 1)]
    return cells, marks


def in_view(parts, cells, x, way):
    """triangles and calls of a camera on the road at x that looks along the road (way 1) or back (-1), as Scenery draws them"""
    triangles, calls = 48 * 14 * 2, 1  # the sky
    for cell, place, _ in cells:
        start, end = place - 40, place + 60
        distance = max(0, abs(place + 10 - x) - 50)
        behind = not start < x < end and (end < x if way > 0 else start > x)
        if distance >= 520 or behind:
            continue
        for far, mid, near in parts.get(cell, []):
            shown = far if distance > 160 else mid if distance > 46 else near
            triangles += shown
            calls += shown > 0
    return triangles, calls


def mesh_parts(header):
    """For each cell the triangles of its meshes: far away, at middle distance, near."""
    parts = {}
    for node in header["nodes"]:
        if "mesh" in node:
            primitive = header["meshes"][node["mesh"]]["primitives"][0]
            count = header["accessors"][primitive["indices"]]["count"] // 3
            extras = node.get("extras", {})
            parts.setdefault(node["name"].split("/")[0], []).append((extras.get("far", count), extras.get("mid", count), count))
    return parts


def check_files(name, header, info):
    """Nodes, light and textures that every scene needs."""
    nodes = {node["name"] for node in header["nodes"]}
    for node in NEED["track" if info["kind"] == "track" else name]:
        if node not in nodes:
            report(name, "misses node", node)
    for key in ("light", "look", "cells"):
        if key not in info:
            report(name + ".json", "misses", key)
    for key in ("sunDir", "sunColor", "fog", "exposure"):
        if key not in info["light"]:
            report(name + ".json", "misses light", key)
    for key in ("sky", "env", "detail", "ground"):
        if key in info["look"]:
            check_texture(info["look"][key], name)
    for texture in ("trim", "signs", "cutout", "glow", "smoke"):
        check_texture(texture, name)
    for image in header.get("images", []):
        if not os.path.exists(os.path.join(SCENES, image["uri"])):
            report(name, "misses", image["uri"])


def check_room(name, info, parts):
    check_texture(info["look"]["road"], name)
    check_texture(f"lm_{name}_hall", name)
    triangles = sum(count for meshes in parts.values() for _, _, count in meshes)
    print(f"{name:20} {triangles:6} triangles, {sum(len(meshes) for meshes in parts.values())} calls")
    if triangles > MAX_TRIANGLES:
        report(name, "has too many triangles")


def check_lanes(name, position):
    for lane in ("LocalPlayer", "OtherPlayer"):
        spawn, start, end = position(lane + "SpawnPosition"), position(lane + "CarPath_0"), position(lane + "CarPath_1")
        if spawn[0] != -20 or start[1:] != end[1:] or spawn[2] != start[2]:
            report(name, lane, "lane is not straight along +x")
        if end[0] < 1609 + 150:
            report(name, lane, "path is too short")
    if abs(position("OtherPlayerSpawnPosition")[2] - position("LocalPlayerSpawnPosition")[2] - 4) > 1e-3:
        report(name, "lanes are not 4 m apart, the opponent at the larger z")


def check_race(name, distance, cells, position):
    """The road has no gap and reaches past the finish."""
    road_end = -240
    for cell, place, stretch in cells:
        if abs(place - 40 * stretch - road_end) > 0.02 and cell != "finish" and abs(place - 40 - road_end) > 0.02:
            report(name, distance, "m: gap in the road at", road_end)
        road_end = place + 60 * stretch
    if road_end < distance + 200:
        report(name, distance, "m: road ends too early")
    if position(f"Finish_{distance}")[0] != distance:
        report(name, "finish is not at", distance)


def check_track(name, header, info, parts):
    for cell in ["start", *info["run"], "finish"]:
        check_texture(f"lm_{name}_{cell}", name)
    for kind in ("start", "run", "finish"):
        check_texture(f"{info['look']['road']}_{kind}", name)
    positions = {node["name"]: node.get("translation", [0, 0, 0]) for node in header["nodes"]}
    check_lanes(name, positions.get)
    worst = (0, 0, "")
    for distance in DISTANCES:
        cells, marks = lay_out(info, distance)
        check_race(name, distance, cells, positions.get)
        for x in range(-30, distance + 150, 20):
            for way, words in ((1, "ahead"), (-1, "back")):
                worst = max(worst, (*in_view(parts, cells + marks, x, way), f"{distance} m race at x = {x}, looking {words}"))
    triangles, calls, where = worst
    size = lambda cell: sum(count for _, _, count in parts[cell])
    smallest, largest = min(size(cell) for cell in info["run"]), max(size(cell) for cell in parts)
    print(f"{name:20} {triangles:6} triangles, {calls} calls at most ({where}); cells {smallest} to {largest}")
    if triangles > MAX_TRIANGLES:
        report(name, "too many triangles in view")
    if calls > MAX_CALLS:
        report(name, "too many draw calls")


def main():
    others = {file[:-4] for file in os.listdir(SCENES) if file.endswith(".glb")} - {*TRACKS, *ROOMS}
    for name in TRACKS + sorted(others) + ROOMS:
        path = os.path.join(SCENES, name)
        if not os.path.exists(path + ".glb") or not os.path.exists(path + ".json"):
            report(name, "is missing")
            continue
        header, info = read_header(path + ".glb"), json.load(open(path + ".json"))
        parts = mesh_parts(header)
        check_files(name, header, info)
        if info["kind"] == "track":
            check_track(name, header, info, parts)
        else:
            check_room(name, info, parts)
    megabytes = sum(os.path.getsize(os.path.join(folder, file)) for folder, _, files in os.walk(ROOT) for file in files) / 1e6
    print(f"folder {megabytes:.1f} MB")
    if megabytes > MAX_MB:
        report("folder is larger than", MAX_MB, "MB")
    print("all right" if not wrong else f"{len(wrong)} things are wrong")
    return 1 if wrong else 0


if __name__ == "__main__":
    sys.exit(main())
