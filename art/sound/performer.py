"""Plays a score as people would: nobody is quite on time, long notes breathe, and the end of a section takes its time."""
import random
from collections import defaultdict

from instruments import BAND

ROLL = 0.085                        # seconds between the strokes of a tremolo
RINGING = 3.0                       # a plucked string sounds on, but not for ever
IN_TUNE, TONE_BELOW = 8192, 0       # of the pitch wheel
WHEEL, CONTROL, PROGRAM, ON, OFF = 0xE0, 0xB0, 0xC0, 0x90, 0x80
VIBRATO, PAN, BREATH = 1, 10, 11    # controls


class Clock:
    """Turns beats into seconds."""

    def __init__(self, score):
        self.seconds, self.swing = [0.0], score.swing
        for beat in range(int(score.length) + 8):
            ending = next((section.end for section in score.sections if section.end > beat), score.length)
            slowing = 0.09 if ending < score.length else 0.3
            late = max(4 - (ending - beat), 0) / 3                 # over the last three beats
            self.seconds.append(self.seconds[-1] + (1 + slowing * late) * 60 / score.tempo)

    def __call__(self, beat):
        whole, part = int(beat), beat % 1
        part += self.swing * (1 - abs(2 * part - 1))               # the middle of the beat comes late, its ends stay
        return 0.5 + self.seconds[whole] + part * (self.seconds[whole + 1] - self.seconds[whole])


class Player:
    """One voice. Its ways to play are named like the kinds of instruments."""

    def __init__(self, score, voice):
        self.score, self.instrument, self.notes = score, BAND[voice], score.voices[voice]
        self.chance = random.Random(f"{score.title} {voice}")
        self.sounds = defaultdict(list)                            # pitch -> (start, end, force)
        self.events = [(0, (PROGRAM, self.instrument.program)), (0, (CONTROL, PAN, self.instrument.pan))]

    def perform(self):
        """The part as (seconds, midi bytes)."""
        clock, play = Clock(self.score), getattr(self, self.instrument.kind)
        middle = sum(max(note.pitches) for note in self.notes) / len(self.notes)
        rise = 0.1 if self.instrument.kind == "blown" else 0.7     # a flute is loud enough up there
        for note in self.notes:
            start = clock(note.beat) + self.chance.gauss(0.006, 0.007)
            length = clock(note.beat + note.length) - clock(note.beat)
            force = 70 + self.accent(note.beat) + rise * (max(note.pitches) - middle) + self.chance.gauss(0, 4)
            if len(self.score.sections) > 1 and note.beat >= self.score.length - self.score.beats:
                force -= 14                                        # a piece takes its leave softly
            play(note.ornament, [self.instrument.reach(pitch) for pitch in note.pitches], start, length, force)
        return self.events + list(self.strokes())

    def accent(self, beat):
        if beat % 1:
            return -7
        return {0: 8, self.score.beats / 2: 4}.get(beat % self.score.beats, 0)

    def sound(self, pitch, start, length, force):
        self.sounds[pitch].append((start, start + length, round(min(max(force, 12), 120))))

    def strokes(self):
        """A string that is struck again ends its first note there, not the second."""
        for pitch, sounds in self.sounds.items():
            sounds.sort()
            for (start, end, force), (again, *_) in zip(sounds, sounds[1:] + [(float("inf"),)]):
                yield start, (ON, pitch, force)
                yield min(end, again - 0.002), (OFF, pitch, 0)

    def above(self, pitch):
        return next(p for p in self.score.scale_pitches() if p > pitch)

    def plucked(self, ornament, pitches, start, length, force):
        if "/" in ornament:                                        # a hand runs over the strings up to the note
            run = [p for p in self.score.scale_pitches() if p < pitches[-1]][-6:]
            for i, pitch in enumerate(run):
                self.sound(pitch, start - 0.055 * (len(run) - i), 0.8, force - 24 + 3 * i)
        if "^" in ornament:
            self.sound(self.above(pitches[-1]), start - 0.07, 0.07, force - 14)
        if "?" in ornament:                                        # the string is pressed a moment late
            self.slide(start, wait=0.13)
        if "~" in ornament:                                        # the fingers roll: soft, louder, soft
            strokes = max(int(length * 0.92 / ROLL), 2)
            for i in range(strokes):
                swell = -24 + 18 * (1 - abs(2 * i / strokes - 0.8)) if i else -6
                self.sound(pitches[i % len(pitches)], start + i * ROLL + self.chance.gauss(0, 0.004), ROLL * 3,
                           force + swell + self.chance.gauss(0, 3))
            return
        for i, pitch in enumerate(pitches):
            self.sound(pitch, start + 0.028 * i, max(length, min(RINGING, length * 2.5)), force - 5 * (len(pitches) - 1))

    def blown(self, ornament, pitches, start, length, force):
        if "^" in ornament:
            self.sound(self.above(pitches[0]), start - 0.03, 0.08, force - 8)
            start, length = start + 0.05, length - 0.05
        if "/" in ornament:
            self.slide(start)
        elif "?" in ornament:
            self.slide(start, wait=0.13)
        self.breathe(start, length)
        self.sound(pitches[0], start, length * 0.96 - 0.02, force)

    def breathe(self, start, length):
        """A long breath opens, trembles a little and thins out; a short one is simply there."""
        for i in range(int(length / 0.05)):
            now, t = 0.05 * i, 0.05 * i / length
            breath = 104 + 20 * min(t * 3, 1) - 46 * max(t - 0.55, 0) if length > 0.7 else 112
            self.events.append((start + now, (CONTROL, BREATH, round(breath))))
            self.events.append((start + now, (CONTROL, VIBRATO, round(min(max(now - 0.45, 0) * 50, 34)))))

    def slide(self, start, wait=0.0):
        """From the tone below up into the note."""
        for i in range(9):
            wheel = round(TONE_BELOW + (IN_TUNE - TONE_BELOW) * (i / 8) ** 0.5)
            self.events.append((start - 0.001 + (wait + 0.016 * i if i else 0), (WHEEL, wheel & 127, wheel >> 7)))

    def struck(self, ornament, pitches, start, length, force):
        gap, end = 0.19, start + length
        self.sound(pitches[0], start, 0.1, force)
        while "~" in ornament and gap > 0.035 and start + gap < end:   # a stick that bounces until it lies still
            start, gap, force = start + gap, gap * 0.8, force - 5
            self.sound(pitches[0], start, 0.1, force)
