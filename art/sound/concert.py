"""Has the band play a score and mixes it: each voice by itself first, so that it gets its own place in loudness."""
import numpy as np

import effects
import harmony
import midi
import score as scores
from instruments import find
from performer import Clock, perform
from samples import loudness


def play(path, chance):
    score = scores.read(path)
    if faults := list(harmony.faults(score)):
        raise SystemExit("\n".join(faults))
    stems = [at_level(stem(score, voice, chance), find(voice).level - 24) for voice in score.voices]
    mix = np.zeros((max(map(len, stems)), 2))
    for part in stems:
        mix[:len(part)] += part
    return mix


def stem(score, voice, chance):
    if find(voice).kind != "gong":
        return midi.render(perform(score, voice))
    clock, strokes = Clock(score), score.voices[voice]
    total = np.zeros((int((clock(score.length) + 8) * midi.samples.RATE), 1))
    for note in strokes:
        hertz = 440 * 2 ** ((note.pitches[0] + 12 * find(voice).octave - 69) / 12)
        wave, at = effects.gong(chance, hertz), int(clock(note.beat) * midi.samples.RATE)
        total[at:at + len(wave), 0] += wave
    return total


def at_level(wave, lufs):
    return wave * 10 ** ((lufs - loudness(wave)) / 20)
