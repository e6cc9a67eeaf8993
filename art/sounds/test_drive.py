#!/usr/bin/env python3
"""Mixes a set as the game does and writes a race to the ear:  test_drive.py Set1 out.wav
Revs up on the line, four gears with shifts, then the throttle closes. Prints the loudness of every half second."""
import json
import subprocess
import sys
from pathlib import Path

import numpy as np
from scipy.io import wavfile

from dsp import SR, loudness, momentary, samples

HOME = Path(__file__).resolve().parent.parent.parent / "content" / "sounds"
STEP = 0.02


def clip(name):
    raw = subprocess.run(["ffmpeg", "-v", "error", "-i", str(HOME / "clips" / f"{name}_1.ogg"), "-f", "f32le", "-"],
                         capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<f4").astype(float)


class Loop:
    """One channel: a clip that runs round and round at any pitch."""

    def __init__(self):
        self.name, self.sound, self.at, self.level = None, None, 0.0, 0.0

    def play(self, name, volume, pitch, n):
        if name != self.name:
            self.name, self.sound, self.at = name, clip(name), 0.0
        at = (self.at + pitch * np.arange(n)) % len(self.sound)
        self.at = (self.at + pitch * n) % len(self.sound)
        level = np.linspace(self.level, volume, n)
        self.level = volume
        return level * np.interp(at, np.arange(len(self.sound) + 1), np.append(self.sound, self.sound[0]))


def mix(sounds, revs, load):
    """revs and load from 0 to 1, one value per physics step."""
    curve = lambda key, x: np.interp(x, *np.array(sounds[key]).T)
    steps, n = len(sounds["LoadSounds"]), samples(STEP)
    channels = {(source, kind): Loop() for source in (0, 1) for kind in ("LoadSounds", "UnloadSounds")}
    out = []
    for r, l in zip(revs, load):
        sector = min(int(r * (steps - 1)), steps - 2)
        t = np.clip(r * (steps - 1) - sector, 0, 1)
        part = np.zeros(n)
        for higher in (0, 1):
            side = "High" if higher else "Low"
            volume, pitch = curve(f"Engine{side}Volume", t), curve(f"Engine{side}Pitch", t)
            for kind, weight in (("LoadSounds", curve("EngineHighVolume", l)), ("UnloadSounds", curve("EngineLowVolume", l))):
                part += channels[(sector + higher) % 2, kind].play(sounds[kind][sector + higher], volume * weight, pitch, n)
        out.append(part)
    return np.concatenate(out)


def main(name, path):
    sounds = json.loads((HOME / "clips.json").read_text())["truckSoundSets"][name]
    points = [(0, 0), (1, 0), (1.8, 0.75), (2.4, 0.3), (3.2, 0.8), (4, 0.7), (5.2, 1), (5.4, 0.6), (7.2, 1), (7.4, 0.68), (10, 1),
              (10.2, 0.74), (13, 1), (16, 0)]
    gas = [(0, 0), (1, 0), (1.05, 1), (1.8, 1), (1.9, 0), (2.4, 0), (2.5, 1), (5.2, 1), (5.22, 0), (5.4, 1), (7.2, 1), (7.22, 0),
           (7.4, 1), (10, 1), (10.02, 0), (10.2, 1), (13, 1), (13.2, 0), (16, 0)]
    count = int(16 / STEP)
    time = np.arange(count) * STEP
    race = mix(sounds, np.interp(time, *np.array(points).T), np.interp(time, *np.array(gas).T))
    wavfile.write(path, SR, np.clip(race, -1, 1).astype("<f4"))
    print(f"{name}: {loudness(race, True):.1f} LUFS, peak {np.abs(race).max():.2f}")
    print(" ".join(f"{v:.0f}" for v in momentary(race)[::5]))


if __name__ == "__main__":
    main(*sys.argv[1:3])
