"""Has the band play a score and mixes it: each voice by itself first, so that it gets its own place in loudness."""
import numpy as np

import effects
import harmony
import midi
import score as scores
from instruments import find
from performer import Clock, perform
from samples import RATE, loudness
from synth import mix as mix_at
from synth import room


def play(path, chance):
    score = scores.read(path)
    if faults := list(harmony.faults(score)):
        raise SystemExit("\n".join(faults))
    seconds = Clock(score)(score.length) + 10
    mix = np.zeros((int(seconds * RATE), 2))
    for voice in score.voices:
        part = at_level(stem(score, voice, chance), find(voice).level - 30)
        for side in (0, 1):
            wave = room(part[:, side], find(voice).room, 2.2, chance)[:len(mix)]
            mix[:len(wave), side] += wave
    return mix


def stem(score, voice, chance):
    if find(voice).kind != "gong":
        return midi.render(perform(score, voice))
    clock = Clock(score)
    strokes = [(clock(note.beat), 1, effects.gong(chance, 440 * 2 ** ((note.pitches[0] + 12 * find(voice).octave - 69) / 12)))
               for note in score.voices[voice]]
    return np.repeat(mix_at(clock(score.length) + 8, *strokes)[:, None], 2, axis=1)


def at_level(wave, lufs):
    return wave * 10 ** ((lufs - loudness(wave)) / 20)
