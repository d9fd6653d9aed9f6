#!/usr/bin/env python3
"""Synthesises the music and the interface sounds into ui/sound/. Run it from the top folder."""

import math
import random
import struct
import wave
from pathlib import Path

FOLDER = Path("ui/sound")

# Timbres, as partials of (frequency ratio, level, how much faster it dies away).
MARIMBA = [(1, 1, 1), (4, 0.18, 4)]
MUSIC_BOX = [(1, 1, 1), (2, 0.22, 1.8), (3, 0.07, 3)]
FELT_PIANO = [(1, 1, 1), (2, 0.3, 1.5), (3, 0.1, 2.5)]


def pitch(note):
    semitone = "C.D.EF.G.A.B".index(note[0]) + ("#" in note) - ("b" in note)
    return 440 * 2 ** ((semitone - 9) / 12 + int(note[-1]) - 4)


class Tape:
    def __init__(self, seconds, rate=22050, loop=False):
        self.rate, self.loop = rate, loop
        self.samples = [0.0] * round(seconds * rate)

    def strike(self, at, frequency, timbre, level, ring, attack=0.004):
        """One struck note, which loses two thirds of its level every `ring` seconds. In a loop its tail wraps round."""
        first, size = round(at * self.rate), len(self.samples)
        length = round(6 * ring * self.rate)
        partials = [partial for partial in timbre if partial[0] * frequency < self.rate / 2]
        for i in range(length if self.loop else min(length, size - first)):
            t = i / self.rate
            tone = sum(part * math.exp(-t * speed / ring) * math.sin(math.tau * frequency * ratio * t)
                       for ratio, part, speed in partials)
            self.samples[(first + i) % size] += level * min(1, t / attack) * tone

    def save(self, name, peak):
        gain = 32767 * peak / max(map(abs, self.samples))
        size, release = len(self.samples), 0.03 * self.rate
        values = [round(sample * gain * (1 if self.loop else min(1, (size - 1 - i) / release)))
                  for i, sample in enumerate(self.samples)]
        path = FOLDER / f"{name}.wav"
        path.parent.mkdir(parents=True, exist_ok=True)
        with wave.open(str(path), "wb") as file:
            file.setparams((1, 2, self.rate, 0, "NONE", ""))
            file.writeframes(struct.pack(f"<{size}h", *values))


def chime(name, notes, gap, ring, timbre=MARIMBA, peak=0.35):
    notes = notes.split()
    tape = Tape(gap * (len(notes) - 1) + 4 * ring)
    for i, note in enumerate(notes):
        tape.strike(i * gap, pitch(note), timbre, 1, ring)
    tape.save(name, peak)


def kibble(name, shakes, pellets, lowest, ring):
    """Each shake is a cloud of tiny knocks."""
    chance = random.Random(name)
    tape = Tape(shakes[-1] + 0.25)
    for shake in shakes:
        for _ in range(pellets):
            tape.strike(shake + chance.triangular(0, 0.18, 0.04), chance.uniform(lowest, 3 * lowest), MARIMBA,
                        chance.uniform(0.2, 1), ring, attack=0.0004)
    tape.save(name, 0.35)


def tune(name, beat, timbre, ring, bars):
    """A bar is its bass line and its melody, each spread evenly over it; "-" is a rest."""
    tape = Tape(len(bars) * beat, rate=11025, loop=True)
    for number, bar in enumerate(bars):
        for line, voice, level, decay in zip(bar, (FELT_PIANO, timbre), (0.5, 1), (1.2 * ring, ring)):
            notes = line.split()
            for i, note in enumerate(notes):
                if note != "-":
                    accent = 1 if i == 0 else 0.8
                    tape.strike((number + i / len(notes)) * beat, pitch(note), voice, level * accent, decay, 0.008)
    tape.save(name, 0.2)


chime("se/a-OneShot_tap_yes", "G5 C6", 0.055, 0.05)
chime("se/a-OneShot_tap_no", "E5 C5", 0.06, 0.05)
chime("se/a-OneShot_tap_error", "A3 A3", 0.11, 0.05)
chime("se/OZLE_LogoSound", "C5 E5 G5 D6 C6", 0.13, 0.3, MUSIC_BOX)

kibble("furufuru/DryFood_01_1_ZakkuZakku_02", [0, 0.22], 90, 900, 0.002)
kibble("furufuru/DryFood_01_1_ZakkuZakku_03", [0, 0.19], 110, 800, 0.002)
kibble("furufuru/DryFood_01_3_KaraKara", [0, 0.2], 7, 1300, 0.007)

tune("bgm/a-loop_home_main", 2.2, MUSIC_BOX, 0.55, [
    ("C3 G3 E4", "E5 - G5 - C6 -"), ("A3 C4 E4", "A5 - - G5 E5 -"),
    ("F3 C4 A4", "F5 - A5 - G5 F5"), ("G3 D4 B3", "D5 - - - - -"),
    ("C3 G3 E4", "E5 - G5 - C6 D6"), ("F3 C4 A4", "C6 - - - A5 -"),
    ("G3 D4 F4", "G5 - F5 - D5 -"), ("C3 G3 E4", "C5 - - - - -"),
])
tune("bgm/a-loop_home_sub1", 2.6, FELT_PIANO, 0.75, [
    ("F3 C4 A4 C4", "A4 - C5 -"), ("D3 A3 F4 A3", "F5 - E5 D5"), ("Bb3 D4 F4 D4", "D5 - - F5"),
    ("A3 C4 F4 C4", "C5 - A4 -"), ("G3 D4 F4 D4", "Bb4 - D5 -"), ("C3 G3 E4 G3", "C5 - G4 -"),
])
tune("bgm/a-Loop_play", 1.8, MARIMBA, 0.2, [
    ("G3 D4 B3 D4", "G4 - B4 D5 - B4 D5 -"), ("C3 G3 E4 G3", "E5 - G5 E5 - C5 - -"),
    ("G3 D4 B3 D4", "D5 - B4 G4 - B4 D5 -"), ("D3 A3 F#4 A3", "A4 - - F#4 A4 - - -"),
    ("G3 D4 B3 D4", "G4 - B4 D5 - B4 G5 -"), ("C3 G3 E4 G3", "E5 - G5 A5 - G5 E5 -"),
    ("D3 A3 F#4 A3", "D5 - C5 A4 - F#4 A4 -"), ("G3 D4 B3 D4", "G4 - - - - - - -"),
])
