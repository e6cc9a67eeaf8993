"""blender -b -P build.py -- NAME[,NAME...]|all [near] [draft]      writes content/trucks/models; near: only the near version; draft: without baked light"""
import sys, os, traceback

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import fleet, finish

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "trucks", "models")
a = sys.argv[sys.argv.index("--") + 1 :]
names = list(fleet.FLEET) if a[0] == "all" else a[0].split(",")
for n in names:
    try:
        T = fleet.build(n, True)
        R = None if "near" in a else fleet.build(n, False)
        finish.layout(T, R)
        finish.export(T, os.path.join(OUT, n + ".glb"), "draft" in a)
        if R:
            finish.export(R, os.path.join(OUT, n + "_race.glb"), "draft" in a)
    except Exception:
        print("Error in", n)
        traceback.print_exc(file=sys.stdout)
