#!/usr/bin/env python3
"""Measures what the game's mixer has recorded, and draws a page to look at:

    dotnet run -c Release --project bench/Drayline.Bench -- record race.wav T3_Stannard_A_line
    /usr/bin/python3 art/sounds/listen.py race.wav         # writes race.png; exit code 1 when something is out of bounds

Several recordings give a page each."""
import json
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFont
from scipy import signal
from scipy.io import wavfile

import engines
from dsp import SR, loudness, momentary, samples, true_peak

LOUDNESS = (-18, -16)       # LUFS of a whole race
PEAK, LIMITER = -1, 2       # dBTP; dB that the limiter may take away
WANDER = 5                  # dB by which an engine's firing tone may come and go while the revs are steady

WIDTH, HEIGHT, LEFT = 1500, 1060, 70
INK, PALE, GOOD, BAD = (40, 44, 52), (200, 204, 210), (30, 130, 80), (200, 50, 40)


def read(path):
    rate, x = wavfile.read(path)
    assert rate == SR
    return x.T / 32768.0


def engine_of(truck):
    return {"1": engines.SIX, "2": engines.SIX, "3": engines.EIGHT, "4": engines.EIGHT}.get(truck[1], engines.RACE)


def firing_tone(x, hz):
    """The level of one tone in dB, every 0.05 s. No single stroke of an idling engine counts, only what comes and goes."""
    turned = x * np.exp(-2j * np.pi * hz * np.arange(len(x)) / SR)
    window = np.hanning(samples(0.3))
    level = np.abs(signal.fftconvolve(turned, window / window.sum(), "same"))[::samples(0.05)]
    return 20 * np.log10(2 * level + 1e-9)


def steady_revs(x, notes):
    """For each stand: revs from 0 to 1, the tone's curve, and by how much it comes and goes."""
    engine, stands = engine_of(notes["Truck"]), []
    length = samples(notes["Standing"])
    for i, revs in enumerate(notes["Revs"]):
        place = revs * (engine.steps - 1)
        step = min(int(place), engine.steps - 2)
        rpm = engine.idle * engine.ratio ** step * (1 + (engine.ratio - 1) * (place - step))
        tone = firing_tone(x[:, i * length:(i + 1) * length].mean(axis=0), rpm / 120 * engine.beat)[8:-4]
        stands.append((revs, tone, tone.max() - tone.min()))
    return stands


def measure(path):
    notes = json.loads(path.with_suffix(".json").read_text())
    race, alone = read(path), read(path.with_suffix(".revs.wav"))
    hisses = {who: sum("Handbrake" in clip for _, w, clip in notes["Sounds"] if w == who) for who in ("player", "rival")}
    stands = steady_revs(alone, notes)
    wander = max(w for _, _, w in stands)
    limiter = max(step for _, step in notes["Limiter"])
    lufs, peak = loudness(race, True), true_peak(race)
    results = [("loudness", f"{lufs:.1f} LUFS", LOUDNESS[0] <= lufs <= LOUDNESS[1]), ("peak", f"{peak:.1f} dBTP", peak <= PEAK),
               ("limiter", f"{limiter:.1f} dB", limiter <= LIMITER),
               ("brake hisses", " and ".join(map(str, hisses.values())), set(hisses.values()) == {1}),
               ("firing tone wanders", f"{wander:.1f} dB", wander <= WANDER)]
    return notes, race, stands, results


class Chart:
    """A box of the page with seconds from left to right and a scale from bottom to top."""

    def __init__(self, page, top, height, seconds, low, high, title):
        self.draw, self.box, self.seconds, self.low, self.high = page, (LEFT, top, WIDTH - 20, top + height), seconds, low, high
        page.text((LEFT, top - 18), title, INK, FONT)
        page.rectangle(self.box, outline=PALE)

    def at(self, second, value):
        left, top, right, bottom = self.box
        share = np.clip((value - self.low) / (self.high - self.low), 0, 1)
        return left + (right - left) * second / self.seconds, bottom - (bottom - top) * share

    def mark(self, value, colour=PALE):
        _, y = self.at(0, value)
        self.draw.line((self.box[0], y, self.box[2], y), colour)
        self.draw.text((12, y - 7), f"{value:g}", INK, FONT)

    def curve(self, times, values, colour, width=2):
        self.draw.line([self.at(t, v) for t, v in zip(times, values)], colour, width)


FONT, LARGE, TITLE = (ImageFont.truetype("DejaVuSans.ttf", size) for size in (12, 15, 22))


def spectrogram(race, size):
    """Loud is dark; 30 Hz to 16 kHz, each octave as high as the others."""
    hz, _, power = signal.spectrogram(race.mean(axis=0), SR, nperseg=8192, noverlap=6144)
    rows = np.geomspace(16000, 30, size[1])
    level = 10 * np.log10(power[np.searchsorted(hz, rows).clip(0, len(hz) - 1)] * rows[:, None] + 1e-12)
    shade = 255 - np.clip((level - level.max() + 60) / 60, 0, 1) * 225
    return Image.fromarray(shade.astype(np.uint8)).resize(size).convert("RGB")


def draw(path, notes, race, stands, results):
    image = Image.new("RGB", (WIDTH, HEIGHT), "white")
    page, seconds = ImageDraw.Draw(image), race.shape[1] / SR
    page.text((LEFT, 12), notes["Truck"], INK, TITLE)
    for i, (name, value, is_good) in enumerate(results):
        page.text((LEFT + 290 * i, 48), f"{name}: {value}", GOOD if is_good else BAD, LARGE)

    chart = Chart(page, 110, 200, seconds, -50, 0, "loudness, LUFS in 0.4 s (dark); left side less the right one, dB from the line (blue); limiter (red)")
    for value in (-40, -18, -16, 0):
        chart.mark(value)
    blocks = momentary(race)
    chart.curve(0.2 + 0.1 * np.arange(len(blocks)), blocks, INK)
    power = signal.fftconvolve(race ** 2, np.ones((1, samples(0.4))), "same", axes=1)[:, ::samples(0.1)]
    balance = 10 * np.log10((power[0] + 1e-9) / (power[1] + 1e-9))
    chart.curve(0.1 * np.arange(len(balance)), balance - 40, (60, 110, 200), 1)

    chart.curve(*np.transpose([(at, -step) for at, step in notes["Limiter"]]), BAD, 1)

    chart = Chart(page, 345, 330, seconds, 0, 1, "30 Hz to 16 kHz")
    left, top, right, bottom = chart.box
    image.paste(spectrogram(race, (right - left - 1, bottom - top - 1)), (left + 1, top + 1))
    for name, start in notes["Phases"].items():
        x, _ = chart.at(start, 0)
        page.line((x, 110, x, bottom), BAD)
        page.text((x + 4, top + 2), name, BAD, FONT)
    for start, who, clip in notes["Sounds"]:
        x, _ = chart.at(start, 0)
        page.text((x, bottom - (32 if who == "player" else 17)), clip.split("_")[0], GOOD if who == "player" else BAD, FONT)

    count = len(stands)
    chart = Chart(page, 720, 300, count, -50, -5, "firing tone of the engine alone, dB: it stands at each revs for a while, from idle to the red line and back")
    for value in (-40, -30, -20, -10):
        chart.mark(value)
    for i, (revs, tone, wander) in enumerate(stands):
        chart.curve(i + np.linspace(0.04, 0.96, len(tone)), tone, GOOD if wander <= WANDER else BAD)
        page.text((chart.at(i, 0)[0] + 3, 1024), f"{revs:.0%}", INK, FONT)
        page.text((chart.at(i, 0)[0] + 3, 1004), f"{wander:.1f}", INK, FONT)
    image.save(path.with_suffix(".png"))


def main(paths):
    wrong = 0
    for path in map(Path, paths):
        notes, race, stands, results = measure(path)
        draw(path, notes, race, stands, results)
        print(notes["Truck"])
        for name, value, is_good in results:
            wrong += not is_good
            print(f"  {name:20s} {value:14s} {'ok' if is_good else 'out of bounds'}")
    return 1 if wrong else 0


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:]))
