#!/usr/bin/env python3
"""Builds the clips:  build.py            all of them (several minutes)
                      build.py Click Race  only these ids
Needs numpy, scipy and ffmpeg."""
import json
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

from catalogue import CLIPS, truck_sound_sets
from dsp import SR, db, dice, eq, high_pass, limit, loudness, samples
from engines import in_step

HOME = Path(__file__).resolve().parent.parent.parent / "content" / "sounds"
CEILING = -1.5              # dB of full scale
LOW_CEILING = -5.5          # what sounds together with engines and music leaves room for them


def trim(x, clip):
    """Take away silence and let the ends touch zero."""
    loud = np.max(np.abs(np.atleast_2d(x)), axis=0)
    level = loud.max()
    heard = np.flatnonzero(loud > level * db(-47))
    first = max(0, heard[0] - 20)
    x = x[..., first:heard[-1] + 1]
    n, rise, fall = x.shape[-1], 12, min(samples(0.012), x.shape[-1] // 4)
    x = x.copy()
    x[..., :rise] *= np.linspace(0, 1, rise)
    if not clip.ends_loud:
        x[..., n - fall:] *= np.cos(np.linspace(0, np.pi / 2, fall)) ** 2
    return x


def finish(x, clip):
    """No offset, the right loudness, no peak above the ceiling."""
    if clip.loop:
        x = eq(x, [(2, -80), (14, -12), (24, 0), (20000, 0)], True)
        x = x - x.mean(axis=-1, keepdims=True)
        x = in_step(x, clip.waves) if clip.waves else x
    else:
        x = trim(high_pass(x, 24, 1), clip)
    ceiling = db(LOW_CEILING if clip.group in ("truck", "turbo", "race") else CEILING)
    for _ in range(4):
        x = x * db(clip.loudness - loudness(x, clip.loop))
        x = limit(x, ceiling, ring=clip.loop)
    return x


def save(x, path, quality):
    data = np.atleast_2d(x).T.astype("<f4")
    page = 1 if len(data) < 2 * SR else 1000000          # some decoders lose the end of files with a single page
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "f32le", "-ar", str(SR), "-ac", str(data.shape[1]), "-i", "-",
                    "-c:a", "libvorbis", "-q:a", str(quality), "-page_duration", str(page), "-map_metadata", "-1", str(path)],
                   input=data.tobytes(), check=True)


def make(index, take):
    clip = CLIPS[index]
    x = finish(clip.build(dice(clip.id, take)), clip)
    file = f"clips/{clip.id}_{take}.ogg"
    save(x, HOME / file, 6 if clip.group in ("music", "place") else 7)
    facts = {"id": clip.id, "number": clip.number, "kind": clip.kind, "group": clip.group, "file": file,
             "seconds": round(x.shape[-1] / SR, 4), "channels": int(np.atleast_2d(x).shape[0]), "loop": clip.loop,
             "loudness": round(loudness(x, clip.loop), 1), "volume": 0.2 if clip.group == "fireworks" else 1.0}
    if clip.turns:
        facts["turns"] = clip.turns
    return [facts | ({"start": round(start, 4)} if start else {}) for start in clip.starts]


def main(wanted):
    listing = HOME / "clips.json"
    (HOME / "clips").mkdir(exist_ok=True)
    jobs = [(i, take) for i, clip in enumerate(CLIPS) if not wanted or clip.id in wanted for take in range(1, clip.takes + 1)]
    built = []
    with ProcessPoolExecutor() as workers:
        for entries in workers.map(make, *zip(*jobs)):
            built += entries
            print(f"{entries[0]['file']:52s} {entries[0]['seconds']:8.2f} s  {entries[0]['loudness']:6.1f} LUFS", flush=True)
    known = json.loads(listing.read_text())["clips"] if wanted and listing.exists() else []
    clips = [c for c in known if c["id"] not in wanted] + built
    order = {(c.kind, c.number): i for i, c in enumerate(sorted(CLIPS, key=lambda c: (c.kind == "music", c.number)))}
    clips.sort(key=lambda c: (order[c["kind"], c["number"]], c["file"], c.get("start", 0)))
    lines = ",\n".join("    " + json.dumps(c) for c in clips)
    sets = ",\n".join(f"    {json.dumps(name)}: {json.dumps(values)}" for name, values in truck_sound_sets())
    listing.write_text(f'{{\n  "clips": [\n{lines}\n  ],\n  "truckSoundSets": {{\n{sets}\n  }}\n}}\n')


if __name__ == "__main__":
    main(set(sys.argv[1:]))
