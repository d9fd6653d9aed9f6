#!/usr/bin/env python3
"""Synthesises the music, the interface sounds, the robot's voice and its dance tunes,
the sounds of the play room and the phone's shutter. Run it from the top folder."""

import math
import random
import struct
import wave
from pathlib import Path

FOLDER = Path("ui/sound")
VOICE_FOLDER = Path("robot3d/robot/voice")
ROOM_FOLDER = Path("playroom/decorations/sounds")
TOY_FOLDER = Path("playroom/toys")
PHONE_FOLDER = Path("engine/phone")
SEASON_FOLDER = Path("standin/packages/seasonality/seasonality/starlight")
DANCE_FOLDER = Path("standin/packages/tavlin/tavlin")

# When a sound ends, the player drops what still waits in the sound server: silence, so that nothing is cut.
REST = 0.2

# Timbres, as partials of (frequency ratio, level, how much faster it dies away).
MARIMBA = [(1, 1, 1), (4, 0.18, 4)]
MUSIC_BOX = [(1, 1, 1), (2, 0.22, 1.8), (3, 0.07, 3)]
FELT_PIANO = [(1, 1, 1), (2, 0.3, 1.5), (3, 0.1, 2.5)]


def pitch(note):
    semitone = "C.D.EF.G.A.B".index(note[0]) + ("#" in note) - ("b" in note)
    return 440 * 2 ** ((semitone - 9) / 12 + int(note[-1]) - 4)


def glide(values, progress):
    index, share = divmod(progress * (len(values) - 1), 1)
    return values[int(index)] + (values[math.ceil(index + share)] - values[int(index)]) * share * share * (3 - 2 * share)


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

    def call(self, at, length, pitches, vowels, breath=0.0, rasp=0.0):
        """One call of the puppy. It glides through the pitches, and through the resonances of its mouth (both in Hz)."""
        chance, phase, air = random.Random(at + length), 0, 0
        size = round(length * self.rate)
        for i in range(size):
            t, progress = i / self.rate, i / size
            frequency, vowel = glide(pitches, progress), glide(vowels, progress)
            phase += math.tau * frequency * (1 + 0.012 * math.sin(math.tau * 9 * t)) / self.rate
            tone = sum(math.sin(n * phase) * (0.5 / n**2 + math.exp(-(((n * frequency - vowel) / (0.45 * vowel)) ** 2)))
                       for n in range(1, 9) if n * frequency < self.rate / 2)
            air += (chance.uniform(-1, 1) - air) * min(1, math.tau * vowel / self.rate)
            swell = min(1, t / 0.015) * (1 - progress**2) ** 1.5 * (1 - rasp * math.sin(math.tau * 14 * t) ** 2)
            self.samples[round(at * self.rate) + i] += swell * ((1 - breath) * tone + 3 * breath * air)

    def save(self, name, peak, folder=FOLDER, rest=REST):
        gain = 32767 * peak / max(map(abs, self.samples))
        size, release = len(self.samples), 0.03 * self.rate
        values = [round(sample * gain * (1 if self.loop else min(1, (size - 1 - i) / release)))
                  for i, sample in enumerate(self.samples)]
        values += [0] * round(rest * self.rate)
        path = folder / f"{name}.wav"
        path.parent.mkdir(parents=True, exist_ok=True)
        with wave.open(str(path), "wb") as file:
            file.setparams((1, 2, self.rate, 0, "NONE", ""))
            file.writeframes(struct.pack(f"<{len(values)}h", *values))


def chime(name, notes, gap, ring, timbre=MARIMBA, peak=0.35, folder=FOLDER):
    notes = notes.split()
    tape = Tape(gap * (len(notes) - 1) + 4 * ring)
    for i, note in enumerate(notes):
        tape.strike(i * gap, pitch(note), timbre, 1, ring)
    tape.save(name, peak, folder)


def kibble(name, shakes, pellets, lowest, ring):
    """Each shake is a cloud of tiny knocks."""
    chance = random.Random(name)
    tape = Tape(shakes[-1] + 0.25)
    for shake in shakes:
        for _ in range(pellets):
            tape.strike(shake + chance.triangular(0, 0.18, 0.04), chance.uniform(lowest, 3 * lowest), MARIMBA,
                        chance.uniform(0.2, 1), ring, attack=0.0004)
    tape.save(name, 0.35)


def tune(name, beat, timbre, ring, bars, rate=11025, loop=True, peak=0.2, folder=FOLDER):
    """A bar is its bass line and its melody, each spread evenly over it; "-" is a rest."""
    tape = Tape(len(bars) * beat, rate, loop)
    for number, bar in enumerate(bars):
        for line, voice, level, decay in zip(bar, (FELT_PIANO, timbre), (0.5, 1), (1.2 * ring, ring)):
            notes = line.split()
            for i, note in enumerate(notes):
                if note != "-":
                    accent = 1 if i == 0 else 0.8
                    tape.strike((number + i / len(notes)) * beat, pitch(note), voice, level * accent, decay, 0.008)
    tape.save(name, peak, folder, rest=0)  # A dance is as long as its music.


def dance(name, timbre, ring, bars):
    """Eight bars at 120 beats a minute, in the key of home's music, over which they are heard."""
    tune(f"dance_{name}/music_{name}", 2, timbre, ring, bars, 8000, False, 0.45, DANCE_FOLDER)


def voice(name, peak, *calls):
    tape = Tape(calls[-1][0] + calls[-1][1] + 0.04)
    for call in calls:
        tape.call(*call)
    tape.save(name + "_usual", peak, VOICE_FOLDER)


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

dance("sway", FELT_PIANO, 0.3, [
    ("C3 G3 E3 G3", "E5 - G5 - E5 D5 C5 -"), ("A3 E4 C4 E4", "A4 - C5 - E5 - - -"),
    ("F3 C4 G3 D4", "F4 A4 C5 F5 G5 F5 D5 B4"), ("C3 G3 E3 G3", "E5 - G5 - E5 D5 C5 -"),
    ("A3 E4 C4 E4", "A4 - C5 - A5 - - -"), ("F3 C4 G3 D4", "A5 F5 C5 A4 G4 B4 D5 F5"),
    ("F3 A3 G3 B3", "A5 - G5 - F5 - D5 -"), ("C3 G3 C3 -", "E5 D5 C5 - - - - -"),
])
dance("bounce", MARIMBA, 0.13, [
    ("C3 E4 G3 E4 C3 E4 G3 E4", "G4 - G5 - G4 - E5 -"), ("G3 F4 D3 F4 G3 F4 D3 F4", "G4 - F5 - G4 - D5 -"),
    ("C3 E4 G3 E4 C3 E4 G3 E4", "E5 D5 E5 D5 E5 G5 C5 -"), ("F3 A3 C4 A3 G3 B3 D4 B3", "A5 G5 A5 G5 F5 E5 D5 -"),
    ("C3 E4 G3 E4 C3 E4 G3 E4", "C5 C5 E5 E5 G5 G5 E5 -"), ("F3 A3 C4 A3 F3 A3 C4 A3", "F5 F5 A5 A5 F5 F5 C5 -"),
    ("G3 B3 D4 B3 G3 B3 D4 B3", "G4 A4 B4 C5 D5 E5 F5 G5"), ("C3 G3 C3 -", "E5 G5 - - C5 - - -"),
])
dance("twirl", MUSIC_BOX, 0.4, [
    ("C4 E4 G4 E4", "G5 - - E5 C6 - G5 -"), ("B3 D4 G4 D4", "D5 - - F5 B5 - G5 -"),
    ("A3 C4 E4 C4", "C5 E5 A5 C6 E6 - C6 -"), ("F3 A3 C4 A3", "D6 - C6 - A5 - F5 -"),
    ("C4 E4 G4 E4", "G5 C6 E6 C6 G5 C6 E6 C6"), ("F3 A3 C4 A3", "A5 C6 F6 C6 A5 C6 F6 C6"),
    ("G3 D4 G3 -", "D6 - B5 - G5 - - -"), ("C3 G3 - -", "C6 - E6 - - - - -"),
])

voice("bark", 0.5, (0, 0.19, [480, 760, 620, 400], [700, 1500, 1200, 700], 0.12))
voice("yelp", 0.4, (0, 0.16, [900, 1350, 950], [1500, 2100, 1500], 0.04))
voice("happy", 0.38, (0, 0.12, [620, 880], [900, 1500]), (0.15, 0.24, [720, 1120, 1040], [1000, 1800, 1300]))
voice("whine", 0.28, (0, 0.25, [980, 1120, 1000], [1000]), (0.3, 0.5, [1050, 1180, 900, 760], [1100, 800]))
voice("growl", 0.35, (0, 0.75, [150, 185, 170, 140], [420, 640, 460], 0.15, 0.7))
voice("meow", 0.33, (0, 0.6, [620, 860, 800, 560], [700, 2400, 1600, 700]))
voice("yawn", 0.28, (0, 1.0, [420, 720, 640, 330], [600, 1400, 1200, 500], 0.2))
voice("snort", 0.25, (0, 0.2, [220, 150], [900, 400], 0.8))
voice("sniff", 0.16, *[(0.14 * n, 0.08, [400], [1800, 3000], 1) for n in range(3)])
voice("dig", 0.22, *[(0.17 * n, 0.12, [200], [1500, 500], 1, 0.4) for n in range(4)])
voice("eat", 0.24, *[(0.22 * n, 0.09, [260, 170], [2400, 600], 0.7) for n in range(3)])
voice("drink", 0.22, *[(0.2 * n, 0.07, [380, 980], [500, 1100], 0.08) for n in range(3)])

chime("room_chime", "C5 G5 E5 C6", 0.22, 0.25, MUSIC_BOX, 0.3, ROOM_FOLDER)
chime("toy_clack", "A5 E5", 0.05, 0.012, MARIMBA, 0.25, TOY_FOLDER)
chime("step_bell", "E7 B6", 0.03, 0.05, MUSIC_BOX, 0.12, SEASON_FOLDER)
chime("twinkle", "C6 E6 G6 C7", 0.08, 0.15, MUSIC_BOX, 0.25, SEASON_FOLDER)
tune("room_melody_1", 1.4, MUSIC_BOX, 0.4, [
    ("C4 G4", "E5 G5 C6 G5"), ("F4 A4", "A5 C6 A5 F5"), ("G4 B4", "G5 D6 B5 G5"), ("C4 -", "C6 - - -"),
], 8000, False, 0.35, ROOM_FOLDER)
tune("room_melody_2", 1.4, MUSIC_BOX, 0.4, [
    ("A3 E4", "C6 B5 A5 E5"), ("F4 C5", "F5 A5 C6 -"), ("G4 D5", "D6 C6 B5 D6"), ("C4 -", "C6 - - -"),
], 8000, False, 0.35, ROOM_FOLDER)

squeak = Tape(0.22)
squeak.call(0, 0.18, [1300, 1900, 1500], [2600, 3200])
squeak.save("toy_squeak", 0.25, TOY_FOLDER)
bang = Tape(0.8, 8000)
bang.call(0, 0.75, [70, 45], [500, 120], 0.85)
bang.save("room_firework", 0.4, ROOM_FOLDER)
shutter = Tape(0.17)
shutter.call(0, 0.035, [300], [3600, 2000], 1)
shutter.call(0.08, 0.05, [300], [2600, 1200], 1)
shutter.save("camera_shutter", 0.35, PHONE_FOLDER)
