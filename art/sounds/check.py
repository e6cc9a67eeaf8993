#!/usr/bin/env python3
"""Checks every clip as the game will hear it (decoded) and prints a table. Exit code 1 when something is wrong."""
import json
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

HOME = Path(__file__).resolve().parent.parent.parent / "content" / "sounds"
from catalogue import GROUPS
from dsp import SR, db, loudness, samples

SOUNDS = """Start 0 GearUp 2 GearDown 3 Click 4 WindowOpen 5 WindowClose 6 Nitro 7 PerfectGearUp 8 ClickBuy 9 ClickPaint 10
ClickUpgradeFit 11 RaceCountDownGo 12 RaceCountDown321 13 Firework_se_burst01 14 Firework_se_burst02 15 Firework_se_burst03 16
Firework_se_burst04 17 Firework_se_burst05 18 Firework_se_burst06 19 Firework_se_shot01 20 Firework_se_shot02 21
Firework_se_shot03 22 Firework_se_spark01 23 Firework_se_spark02 24 BadGearUp 25 UiSwipe 26 UseGas 27 RaceScoreAdd 28
RaceFinishWin 29 RaceFinishLose 30 UiSidePanelShow 31 UiSidePanelHide 32 UiWindowShowMan 33 UiWindowShowDialog 34
UiWindowShowChestCollect 35 UiWindowShowChest 36 UiWindowsShowNewRank 37 UiWindowsShowProgressToNewRank 38 TireHandbrake 41
TireSpin 42 PlayerTruckEngineFinish 43 UiWindowShowTeam 44 UiWindowShowTutorialMessage 45 UiWindowShowEnemyDefeated 46
MovingLoop 47 PartSetup 52 AmbientLoop 53 AmbientPortLoop 54 AmbientFarmLoop 55 AmbientPortNightLoop 56
AmbientFarmNightLoop 57 RaceFinishAnimation 58 Firework_Pyrotechic_Fountain_Audio 59 TypingMessage 60
UiWindowShowOfferJudgement 61 TurbineStart 62 TurbineLoop 63 TurbineShift 64 ChallengeShow 65 ChallengeHide 66
DefaultOfferWindowShow 67 OpenTruckBox 68 RouletteClick1 69 RouletteClick2 70 RouletteClick3 71 RouletteClick4 72
RouletteClickLast 73 ShowMark 74 ElevatorDoor 75 SnowMovingLoop 76 SnowTireSpin 77 SnowTireHandbrake 78 AmbientAlaskaLoop 79""".split()
IDS = dict(zip(SOUNDS[::2], map(int, SOUNDS[1::2])))
for first, family in ((1000, "T1"), (1020, "T2"), (1040, "T5")):
    IDS |= {f"{family}Rpm{i // 2 + 1}{('Load', 'Unload')[i % 2]}": first + i for i in range(8)}
MUSIC = {"Menu": 0, "Race": 1}

LENGTH = {   # seconds, where the game's rules ask for it
    "Menu": (300, 310), "Race": (90, 120), "TurbineShift": (0.3, 0.6), "TypingMessage": (0.01, 0.1), "Click": (0.02, 0.15),
    "RaceCountDown321": (0.2, 2.0), "RaceScoreAdd": (0.05, 0.35), "engine": (2, 4), "place": (20, 60),
}


def decode(path):
    probe = subprocess.run(["ffprobe", "-v", "error", "-show_entries", "stream=channels,sample_rate", "-of", "csv=p=0", str(path)],
                           capture_output=True, text=True, check=True).stdout.strip().split(",")
    rate, channels = int(probe[0]), int(probe[1])
    raw = subprocess.run(["ffmpeg", "-v", "error", "-i", str(path), "-f", "f32le", "-"], capture_output=True, check=True).stdout
    return rate, np.frombuffer(raw, "<f4").reshape(-1, channels).T.astype(float)


def seam(x):
    """Jump in value and in slope at the loop point, against the clip's own liveliest moments nearby, and the dip in dB."""
    jump = slope = 0.0
    for side in x:
        near = np.concatenate([side[-samples(0.25):], side[:samples(0.25)]])
        first, second = np.abs(np.diff(near)), np.abs(np.diff(near, 2))
        middle = samples(0.25)
        usual = np.delete(first, middle - 1), np.delete(second, [middle - 2, middle - 1])
        jump = max(jump, first[middle - 1] / usual[0].max())
        slope = max(slope, second[middle - 2:middle].max() / usual[1].max())
    width = samples(0.1)
    level = lambda part: 10 * np.log10(np.mean(part ** 2) + 1e-12)
    round_ = np.concatenate([x[:, -width // 2:], x[:, :width // 2]], axis=1)
    all_ = [level(x[:, i:i + width]) for i in range(0, x.shape[1] - width, width)]
    return jump, slope, level(round_) - np.percentile(all_, 5)


def check(clip):
    faults, path = [], HOME / clip["file"]
    if not path.exists():
        return clip, None, ["file is missing"]
    rate, x = decode(path)
    seconds, top, offset = x.shape[1] / rate, np.abs(x).max(), np.abs(x.mean(axis=1)).max()
    loud = loudness(x, clip["loop"])
    low, high = GROUPS[clip["group"]]
    numbers = MUSIC if clip["kind"] == "music" else IDS
    if numbers.get(clip["id"]) != clip["number"]:
        faults.append("unknown id or wrong number")
    if rate != SR:
        faults.append(f"{rate} Hz")
    if x.shape[0] != 2 and clip["group"] in ("music", "place"):
        faults.append("not stereo")
    if top > db(-0.3):
        faults.append("clips")
    if offset > 0.002:
        faults.append(f"offset {offset:.4f}")
    if not low - 0.5 <= loud <= high + 0.5 or abs(loud - clip["loudness"]) > 0.5:
        faults.append(f"loudness {loud:.1f}, group {low}..{high}")
    shortest, longest = LENGTH.get(clip["id"], LENGTH.get(clip["group"], (0.02, 60)))
    if not shortest <= seconds <= longest or abs(seconds - clip["seconds"]) > 0.0005:
        faults.append(f"length {seconds:.3f}")
    note = ""
    if clip["loop"]:
        jump, slope, dip = seam(x)
        note = f"{jump:5.2f} {slope:5.2f} {dip:+5.1f}"
        if jump > 1 or slope > 1:
            faults.append("jump at the seam")
        if dip < -1.5:
            faults.append("dip at the seam")
    else:
        heard = np.flatnonzero(np.abs(x).max(axis=0) > top * db(-50)) / rate
        before, after = heard[0], seconds - heard[-1]
        if before > 0.004 or after > 0.08:
            faults.append(f"silence {before:.3f} before, {after:.3f} after")
    return clip, (seconds, x.shape[0], 20 * np.log10(top), offset, loud, note), faults


def main():
    clips = json.loads((HOME / "clips.json").read_text())["clips"]
    with ThreadPoolExecutor(8) as workers:
        results = list(workers.map(check, clips))
    print(f"{'file':46s} {'s':>7s} ch  peak  offset   LUFS  seam: value slope dip")
    wrong = 0
    for clip, facts, faults in results:
        wrong += bool(faults)
        row = "" if facts is None else "{:7.2f} {:2d} {:5.1f}  {:.4f} {:6.1f}  {}".format(*facts)
        print(f"{clip['file'][6:]:46s} {row:60s} {'; '.join(faults) or 'ok'}")
    for kind, ids in (("sound", IDS), ("music", MUSIC)):
        for name in ids.keys() - {c["id"] for c in clips if c["kind"] == kind}:
            wrong += 1
            print(f"{name}: no clip")
    pairs = {c["id"]: c["seconds"] for c in clips}
    for name in [n for n in pairs if n.endswith("Unload")]:
        if pairs[name] != pairs.get(name.replace("Unload", "Load")):
            wrong += 1
            print(f"{name}: not as long as its loaded twin")
    size = sum(p.stat().st_size for p in (HOME / "clips").iterdir()) / 1e6
    print(f"\n{len(clips)} clips for {len(IDS)} sounds and {len(MUSIC)} pieces of music, {size:.1f} MB, {wrong} faults")
    return 1 if wrong else 0


if __name__ == "__main__":
    sys.exit(main())
