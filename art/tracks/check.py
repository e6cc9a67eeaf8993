"""Proves that every scene is whole:  python3 check.py     (numpy is not needed; ends with code 1 if something is wrong)
Nodes the game asks for, budgets, textures, lanes straight along +x and 4 m apart, road for 1609 m and the run-out, size of the folder."""
import json, os, struct, sys

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "tracks")
SC = os.path.join(ROOT, "scenes")
TEX = os.path.join(ROOT, "textures")
TRACKS = [
    f"{p}_{t}"
    for p, ts in dict(Arizona="Day Night", Farm="Day Night", Festival="Day Night", Port="Day Night", Scrapyard="Day SunLow").items()
    for t in ts.split()
]
MAX_TRIANGLES, MAX_CALLS, MAX_MB, MAX_PNG = 25000, 70, 110, 3.2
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
bad = []


def no(*a):
    bad.append(" ".join(str(v) for v in a))
    print("  WRONG:", *a)


def glb(f):
    b = open(f, "rb").read()
    m, v, n = struct.unpack("<III", b[:12])
    l, t = struct.unpack("<II", b[12:20])
    if m != 0x46546C67 or n != len(b):
        no(f, "is no whole glb")
    return json.loads(b[20 : 20 + l])


def png(n, who):
    f = os.path.join(TEX, n + ".png")
    if n.startswith("sky_") and os.path.exists(f[:-3] + "jpg"):
        return
    if not os.path.exists(f):
        return no(who, "misses texture", n)
    b = open(f, "rb").read(24)
    if b[:8] != b"\x89PNG\r\n\x1a\n":
        no(n, "is no PNG")
    if os.path.getsize(f) > MAX_PNG * 1e6:
        no(n, "is larger than", MAX_PNG, "MB")


def race(J, cells, dist):
    """the same layout as Scenery.LayOut"""
    run = J["run"]
    k = len(run)
    n = int((dist - 100) / 100)
    s = (dist - 100) / (n * 100)
    R = lambda i: run[(i % k * (1 + i // k % (k - 1)) + i // k) % k]
    L = (
        [(run[1], -200, 1), (run[0], -100, 1), ("start", 0, 1)]
        + [(R(i), 60 + i * 100 * s + 40 * s, s) for i in range(n)]
        + [("finish", dist, 1)]
        + [(R(i + n + 1), dist + 100 + 100 * i, 1) for i in range(5)]
    )
    return L, [("mark%d" % (i % J["marks"]), 210 + 300 * i, 1) for i in range(int((dist + 299) // 300) + 1)]


def view(J, parts, L, x, way):
    """triangles and calls of a camera on the road at x that looks along the road (way 1) or back (-1), as Scenery draws them"""
    # the sky
    t = 48 * 14 * 2
    c = 1
    for cell, p, s in L:
        a, b = p - 40, p + 60
        d = max(0, abs(p + 10 - x) - 50)
        if d >= 520 or not (a < x < b) and (way > 0 and b < x or way < 0 and a > x):
            continue
        for far, mid, n in parts.get(cell, []):
            q = far if d > 160 else mid if d > 46 else n
            t += q
            c += q > 0
    return t, c


def main():
    rooms = ["Garage", "Store", "TournamentFinished", "Icons_render"]
    for name in TRACKS + sorted({f[:-4] for f in os.listdir(SC) if f.endswith(".glb")} - {*TRACKS, *rooms}) + rooms:
        f = os.path.join(SC, name)
        if not os.path.exists(f + ".glb") or not os.path.exists(f + ".json"):
            no(name, "is missing")
            continue
        g = glb(f + ".glb")
        J = json.load(open(f + ".json"))
        N = {n["name"]: n for n in g["nodes"]}
        P = lambda n: N[n].get("translation", [0, 0, 0])
        track = J["kind"] == "track"
        for n in NEED["track" if track else name]:
            if n not in N:
                no(name, "misses node", n)
        for k in ("light", "look", "cells"):
            if k not in J:
                no(name + ".json", "misses", k)
        for k in ("sunDir", "sunColor", "fog", "exposure"):
            if k not in J["light"]:
                no(name + ".json", "misses light", k)
        l = J["look"]
        [png(l[k], name) for k in ("sky", "env", "detail", "ground") if k in l]
        [png(n, name) for n in ("trim", "signs", "cutout", "glow", "smoke")]
        for i in g.get("images", []):
            if not os.path.exists(os.path.join(SC, i["uri"])):
                no(name, "misses", i["uri"])
        parts = {}
        for n in g["nodes"]:
            if "mesh" in n:
                c = n["name"].split("/")[0]
                a = g["accessors"][g["meshes"][n["mesh"]]["primitives"][0]["indices"]]["count"] // 3
                e = n.get("extras", {})
                parts.setdefault(c, []).append((e.get("far", a), e.get("mid", a), a))
        if not track:
            png(l["road"], name)
            png(f"lm_{name}_hall", name)
            t = sum(a for p in parts.values() for _, _, a in p)
            print(f"{name:20} {t:6} triangles, {sum(len(p) for p in parts.values())} calls")
            if t > MAX_TRIANGLES:
                no(name, "has too many triangles")
            continue
        for c in ["start", *J["run"], "finish"]:
            png(f"lm_{name}_{c}", name)
        for k in ("start", "run", "finish"):
            png(f"{l['road']}_{k}", name)
        for a in ("LocalPlayer", "OtherPlayer"):  # lanes
            s, p, q = P(a + "SpawnPosition"), P(a + "CarPath_0"), P(a + "CarPath_1")
            if s[0] != -20 or p[2] != q[2] or p[1] != q[1] or s[2] != p[2]:
                no(name, a, "lane is not straight along +x")
            if q[0] < 1609 + 150:
                no(name, a, "path is too short")
        if abs(P("OtherPlayerSpawnPosition")[2] - P("LocalPlayerSpawnPosition")[2] - 4) > 1e-3:
            no(name, "lanes are not 4 m apart, the opponent at the larger z")
        worst = (0, 0, "")
        for dist in (201, 402, 804, 1609):
            L, M = race(J, parts, dist)
            x = -240
            for c, p, s in L:
                if abs(p - 40 * s - x) > 0.02 and c != "finish" and abs(p - 40 - x) > 0.02:
                    no(name, dist, "m: gap in the road at", x)
                x = p + 60 * s
            if x < dist + 200:
                no(name, dist, "m: road ends too early")
            if P(f"Finish_{dist}")[0] != dist:
                no(name, "finish is not at", dist)
            for x in range(-30, dist + 150, 20):
                for way in (1, -1):
                    t, c = view(J, parts, L + M, x, way)
                    worst = max(worst, (t, c, f'{dist} m race at x = {x}, looking {"ahead" if way > 0 else "back"}'))
        print(
            f'{name:20} {worst[0]:6} triangles, {worst[1]} calls at most ({worst[2]}); cells {min(sum(a for _, _, a in parts[c]) for c in J["run"])} to {max(sum(a for _, _, a in p) for p in parts.values())}'
        )
        if worst[0] > MAX_TRIANGLES:
            no(name, "too many triangles in view")
        if worst[1] > MAX_CALLS:
            no(name, "too many draw calls")
    s = sum(os.path.getsize(os.path.join(d, f)) for d, _, fs in os.walk(ROOT) for f in fs) / 1e6
    print(f"folder {s:.1f} MB")
    if s > MAX_MB:
        no("folder is larger than", MAX_MB, "MB")
    print("all right" if not bad else f"{len(bad)} things are wrong")
    return 1 if bad else 0


if __name__ == "__main__":
    sys.exit(main())
