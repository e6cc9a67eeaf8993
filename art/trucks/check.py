"""check.py [MODELS [LIVERIES]]: proves every truck file. Needs python3-numpy (and python3-pil for the liveries). Ends with 1 if anything is wrong."""
import json, os, re, sys
import numpy as np
import glb

HERE = os.path.dirname(os.path.abspath(__file__))
M = sys.argv[1] if len(sys.argv) > 1 else os.path.join(HERE, "../../content/trucks/models")
L = sys.argv[2] if len(sys.argv) > 2 else os.path.join(HERE, "../../content/trucks/liveries")
NAMES = re.findall(r'^FLEET\["([^"]+)"\]', open(os.path.join(HERE, "fleet.py")).read(), re.M)
GROUPS = ("Bumper", "Lights", "Pipes", "Mirrors", "Cabin")
NEAR, RACE = 25000, 8000
bad = 0
rows = []
size = 0


def mat(n):
    m = np.eye(4)
    m[:3, 3] = n.get("translation", (0, 0, 0))
    x, y, z, w = n.get("rotation", (0, 0, 0, 1))
    m[:3, :3] = [
        [1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
        [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
        [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)],
    ]
    return m


def overlap(tris, n=2048):
    """share of the used texels that two triangles claim with more than half a texel of depth"""
    cnt = np.zeros((n, n), np.uint8)
    for u in tris:
        d = (u[1, 0] - u[0, 0]) * (u[2, 1] - u[0, 1]) - (u[2, 0] - u[0, 0]) * (u[1, 1] - u[0, 1])
        if abs(d) < 0.5:
            continue
        lo = np.floor(u.min(0)).astype(int)
        hi = np.ceil(u.max(0)).astype(int) + 1
        x, y = np.meshgrid(np.arange(lo[0], hi[0]) + 0.5, np.arange(lo[1], hi[1]) + 0.5)
        a = ((x - u[0, 0]) * (u[2, 1] - u[0, 1]) - (u[2, 0] - u[0, 0]) * (y - u[0, 1])) / d
        b = ((u[1, 0] - u[0, 0]) * (y - u[0, 1]) - (x - u[0, 0]) * (u[1, 1] - u[0, 1])) / d
        m = (a > 0) & (b > 0) & (a + b < 1)
        h = min(hi[1], n) - lo[1]
        w = min(hi[0], n) - lo[0]
        cnt[lo[1] : lo[1] + h, lo[0] : lo[0] + w] += m[:h, :w]
    return 100 * (cnt > 1).sum() / max(1, (cnt > 0).sum())


for name in NAMES:
    for race in (False, True):
        f = os.path.join(M, name + ("_race" if race else "") + ".glb")
        err = []
        if not os.path.exists(f):
            print("MISSING", f)
            bad += 1
            continue
        size += os.path.getsize(f)
        g, blob = glb.read(f)
        N = g["nodes"]
        by = {n["name"]: n for n in N}
        names = set(by)
        up = {c: i for i, q in enumerate(N) for c in q.get("children", [])}
        x = N[0]["extras"]
        tr = x["kind"] == "trailer"
        need = (
            {"Truck", "Body", "Point_Hitch", "Point_Taillight_L", "Point_Taillight_R"}
            | {f"Axle_R{k + 1}" for k in range(x["rearAxles"])}
            | {f"Wheel_R{k + 1}{s}" for k in range(x["rearAxles"]) for s in "LR"}
        )
        if not tr:
            need |= {"Glass", "Axle_F", "Wheel_FL", "Wheel_FR", "Point_Headlight_L", "Point_Headlight_R", "Point_Driver"}
        if need - names:
            err.append(f"nodes missing: {sorted(need - names)}")
        if len(by) != len(N):
            err.append("a node name stands twice")
        wheels = [n for n in names if n.startswith("Wheel_")]
        nv = {w: sum(1 for v in names if v.startswith("Variant_Wheels_") and v.endswith("_" + w[6:])) for w in wheels}
        if set(nv.values()) != {3}:
            err.append(f"wheel variants {nv}")
        for grp in () if tr else GROUPS:
            k = [n for n in names if n.startswith(f"Variant_{grp}_")]
            if len(k) < 3 or any("mesh" not in by[n] and not (grp in ("Cabin", "Pipes")) for n in k):
                err.append(f"{grp}: {len(k)} variants")
            if grp == "Pipes":
                for n in k:
                    if not any(p.startswith("Point_Exhaust_") and p.endswith("_" + n[-1]) for p in names):
                        err.append(f"no exhaust point for {n}")
        tris = 0
        uv = []
        lo, hi = np.full(3, 99.0), np.full(3, -99.0)
        ground = 99.0
        zero = nan = 0
        for i, n in enumerate(N):
            if "mesh" not in n:
                continue
            m = mat(n)
            j = i
            while j in up:
                j = up[j]
                m = mat(N[j]) @ m
            std = not n["name"].startswith("Variant_") or n["name"].split("_")[2] == "0"
            for p in g["meshes"][n["mesh"]]["primitives"]:
                a = p["attributes"]
                P = glb.fetch(g, blob, a["POSITION"])
                I = glb.fetch(g, blob, p["indices"]).ravel().astype(int)
                nan += int(np.isnan(P).any())
                zero += int((np.linalg.norm(glb.fetch(g, blob, a["NORMAL"]), axis=1) < 0.5).sum())
                if I.max() >= len(P):
                    err.append("index past the end")
                if std:
                    tris += len(I) // 3
                    Q = P @ m[:3, :3].T + m[:3, 3]
                    if n["name"][:15] != "Variant_Mirrors":
                        lo = np.minimum(lo, Q.min(0))
                        hi = np.maximum(hi, Q.max(0))
                    if n["name"].startswith("Variant_Wheels"):
                        ground = min(ground, Q[:, 1].min())
                if g["materials"][p["material"]]["name"] == "Paint" and "Wheel" not in n["name"]:
                    uv += list(glb.fetch(g, blob, a["TEXCOORD_1"])[I].reshape(-1, 3, 2) * 2048)
        w, h, l = hi - lo
        ov = overlap(uv)
        if tris > (RACE if race else NEAR):
            err.append(f"{tris} triangles")
        if zero or nan:
            err.append(f"{zero} empty normals, {nan} broken places")
        if abs(ground) > 0.015 or lo[1] < -0.02:
            err.append(f"wheels {ground:.3f} m above ground, lowest point {lo[1]:.3f}")
        if not 2.2 <= w <= 2.8:
            err.append(f"{w:.2f} m wide")
        if not (1.9 <= h <= 4.7 and 3.5 <= l <= 10.2):
            err.append(f"{l:.2f} m long, {h:.2f} m high")
        if ov > 0.5:
            err.append(f"paint layout overlaps by {ov:.2f} %")
        rows.append((name, race, tris, w, h, l, ov))
        bad += bool(err)
        print(
            f"{'BAD ' if err else 'ok  '}{os.path.basename(f):44}{tris:6} triangles  {l:5.2f} x {w:4.2f} x {h:4.2f} m  overlap {ov:4.2f} %  {os.path.getsize(f)//1024:4} KB",
            *err,
            sep="  ",
            flush=True,
        )
pics = 0
for n in NAMES:
    f = os.path.join(L, n + ".png")
    if not os.path.exists(f):
        print("MISSING", f)
        bad += 1
        continue
    pics += os.path.getsize(f)
    try:
        from PIL import Image

        if max(Image.open(f).size) > 1024:
            print("TOO LARGE", f)
            bad += 1
    except ImportError:
        pass
total = (size + pics) / 2**20
print(f"{len(NAMES)} trucks and trailers, {len(rows)} models {size/2**20:.1f} MB, liveries {pics/2**20:.1f} MB, {bad} with faults")
sys.exit(1 if bad or total > 90 else 0)
