"""blender -b -P build.py -- NAME[,NAME...]|all [near] [draft]      writes content/trucks/models; near: only the near version; draft: without baked light"""
import sys, os, traceback

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import fleet, finish, paint_layout

OUT = os.path.join(HERE, "..", "..", "content", "trucks", "models")


def build(name, options):
    """Writes the near version of a truck and, unless it is left out, the race version. Both share one paint layout."""
    near = fleet.build(name, True)
    race = None if "near" in options else fleet.build(name, False)
    paint_layout.layout(near, race)
    finish.export(near, os.path.join(OUT, name + ".glb"), "draft" in options)
    if race:
        finish.export(race, os.path.join(OUT, name + "_race.glb"), "draft" in options)


wanted, *options = sys.argv[sys.argv.index("--") + 1 :]
for name in fleet.FLEET if wanted == "all" else wanted.split(","):
    try:
        build(name, options)
    except Exception:
        print("Error in", name)
        traceback.print_exc(file=sys.stdout)
