"""Plays a score as people would: nobody is quite on time, phrases rise and fall, and the end of a section takes its time."""
import random

from instruments import find

PICKED = 0.085                      # seconds between the strokes of a tremolo
RINGING = 3.0                       # a plucked string sounds on unless it is plucked again
IN_TUNE, TONE_BELOW = 8192, 0          # of the pitch wheel


class Clock:
    """Turns beats into seconds."""

    def __init__(self, score):
        self.seconds, self.swing = [0.0], score.swing
        for beat in range(int(score.length) + 8):
            ending = next((joint for joint in score.joints if joint > beat), score.length)
            left = ending - beat
            slower = 1 if left > 3 else 1 + (0.09 if ending < score.length else 0.3) * (4 - left) / 3
            self.seconds.append(self.seconds[-1] + slower * 60 / score.tempo)

    def __call__(self, beat):
        whole, part = int(beat), beat % 1
        part += self.swing * (1 - abs(2 * part - 1))               # the middle of the beat comes late, its ends stay
        return 0.5 + self.seconds[whole] + part * (self.seconds[whole + 1] - self.seconds[whole])


def perform(score, voice):
    """The voice's part as (seconds, midi bytes)."""
    instrument, clock = find(voice), Clock(score)
    chance = random.Random(f"{score.title} {voice}")
    events = [(0, (0xC0, instrument.program)), (0, (0xB0, 10, instrument.pan))]
    notes = score.voices[voice]
    middle = sum(max(note.pitches) for note in notes) / len(notes)
    play = {"plucked": pluck, "blown": blow, "struck": strike}[instrument.kind]
    for note in notes:
        start = clock(note.beat) + chance.gauss(0.006, 0.007)
        length = clock(note.beat + note.length) - clock(note.beat)
        pitches = [pitch + 12 * instrument.octave for pitch in note.pitches]
        rise = 0.1 if instrument.kind == "blown" else 0.7          # a flute is loud enough up there
        force = 70 + accent(score, note.beat) + rise * (max(note.pitches) - middle) + chance.gauss(0, 4)
        play(events, score, note, pitches, start, length, force, chance)
    return events


def accent(score, beat):
    if beat % 1:
        return -7
    return {0: 8, score.beats / 2: 4}.get(beat % score.beats, 0)


def sound(events, pitch, start, length, force):
    events.append((start, (0x90, pitch, round(min(max(force, 12), 120)))))
    events.append((start + length, (0x80, pitch, 0)))


def pluck(events, score, note, pitches, start, length, force, chance):
    if "/" in note.ornament:                                       # a hand runs over the strings up to the note
        run = [p for p in score.scale_pitches() if p < pitches[-1]][-6:]
        for i, pitch in enumerate(run):
            sound(events, pitch, start - 0.055 * (len(run) - i), 0.8, force - 24 + 3 * i)
    if "^" in note.ornament:
        above = next(p for p in score.scale_pitches() if p > pitches[-1])
        sound(events, above, start - 0.07, 0.07, force - 14)
    if "~" in note.ornament:                                       # the fingers roll: soft, louder, soft
        strokes = max(int(length * 0.92 / PICKED), 2)
        for i in range(strokes):
            swell = -24 + 18 * (1 - abs(2 * i / strokes - 0.8))
            sound(events, pitches[i % len(pitches)], start + i * PICKED + chance.gauss(0, 0.004), PICKED * 1.5,
                  force + (swell if i else -6) + chance.gauss(0, 3))
        return
    if "?" in note.ornament:                                       # the string is pressed a moment late
        slide(events, start, wait=0.13)
    force -= 5 * (len(pitches) - 1)
    for i, pitch in enumerate(pitches):
        sound(events, pitch, start + 0.028 * i, max(length, min(RINGING, length * 2.5)), force)


def blow(events, score, note, pitches, start, length, force, chance):
    pitch = pitches[0]
    if "^" in note.ornament:
        above = next(p for p in score.scale_pitches() if p > pitch)
        sound(events, above, start - 0.03, 0.08, force - 8)
        start += 0.05
        length -= 0.05
    if "/" in note.ornament:                                       # slides up into the note
        slide(events, start)
    swell(events, start, length)
    sound(events, pitch, start, length * 0.96 - 0.02, force)


def swell(events, start, length):
    """A long breath opens, trembles a little and thins out; a short one is simply there."""
    steps = int(length / 0.05)
    for i in range(steps):
        t = i / steps
        breath = 104 + 20 * min(t * 3, 1) - 46 * max(t - 0.55, 0) if length > 0.7 else 112
        events.append((start + 0.05 * i, (0xB0, 11, round(breath))))
        events.append((start + 0.05 * i, (0xB0, 1, round(min(max(0.05 * i - 0.45, 0) * 50, 34)))))


def slide(events, start, wait=0.0):
    """From the tone below up into the note."""
    for i in range(9):
        wheel = round(TONE_BELOW + (IN_TUNE - TONE_BELOW) * (i / 8) ** 0.5)
        events.append((start - 0.001 + (wait + 0.016 * i if i else 0), (0xE0, wheel & 127, wheel >> 7)))


def strike(events, score, note, pitches, start, length, force, chance):
    if "~" in note.ornament:                                       # a stick that bounces until it lies still
        gap, at = 0.19, 0.0
        while gap > 0.035 and at < length:
            sound(events, pitches[0], start + at, 0.1, force)
            at, gap, force = at + gap, gap * 0.8, force - 5
        return
    for pitch in pitches:
        sound(events, pitch, start, 0.4, force)
