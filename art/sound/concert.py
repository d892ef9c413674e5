"""Has the band play a score and mixes it: each voice by itself first, so that it gets its own place in loudness."""
import numpy as np

import effects  # noqa: F401, its sounds register themselves
import harmony
import midi
import score as scores
from instruments import BAND
from performer import Clock, Player
from samples import RATE, loudness
from synth import SOUNDS, lay, room


def play(path, chance):
    score = scores.read(path)
    if faults := list(harmony.faults(score)):
        raise SystemExit("\n".join(faults))
    seconds = Clock(score)(score.length) + 10
    mix = np.zeros((int(seconds * RATE), 2))
    for voice in score.voices:
        part = at_level(stem(score, voice, chance), BAND[voice].level - 30)
        for side in (0, 1):
            wave = room(part[:, side], BAND[voice].room, 2.2, chance)[:len(mix)]
            mix[:len(wave), side] += wave
    return mix


def stem(score, voice, chance):
    instrument = BAND[voice]
    if instrument.kind != "ours":
        return midi.render(Player(score, voice).perform())
    clock, strokes = Clock(score), []
    for note in score.voices[voice]:
        hertz = 440 * 2 ** ((note.pitches[0] + 12 * instrument.octave - 69) / 12)
        strokes.append((clock(note.beat), 1, SOUNDS[instrument.program](chance, hertz)))
    return np.repeat(lay(clock(score.length) + 8, *strokes)[:, None], 2, axis=1)


def at_level(wave, lufs):
    return wave * 10 ** ((lufs - loudness(wave)) / 20)
