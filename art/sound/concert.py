"""Has the band play a score and mixes it: each voice by itself first, so that it gets its own place in loudness."""
import numpy as np

import effects  # noqa: F401, its sounds register themselves
import harmony
import midi
from instruments import BAND
from performer import Clock, Player
from samples import RATE, loudness, process
from synth import SOUNDS, lay, room


LEAD, RINGING = 0.4, 3.0         # seconds before the first beat of a section, for grace notes, and after its last
FORGOTTEN = 0.8                  # the game does not hear the last samples of a long piece: they are silent
TONE = {90: -10, 180: -10.5, 350: -5.5, 700: -5.5, 1400: -8.5, 3200: -13}      # hertz: decibels that the octave around it has of the whole


def play(score, chance):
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


def master(mix):
    """Brings all pieces to one tone: what booms, hums or shrills gives most of it away, what is thin gets some more. Plucked strings that
    leap out of the rest are held back, or one turns the music off after an hour."""
    size = 1 << 15
    blocks = mix.mean(1)[:len(mix) // size * size].reshape(-1, size)
    power, hertz = (np.abs(np.fft.rfft(blocks)) ** 2).sum(0), np.fft.rfftfreq(size, 1 / RATE)
    equalizers = []
    for middle, wanted in TONE.items():
        octave = power[(hertz > middle / 2 ** 0.5) & (hertz < middle * 2 ** 0.5)].sum()
        change = 0.8 * (wanted - 10 * np.log10(octave / power.sum()))
        equalizers += ["equalizer", str(middle), "1o", f"{np.clip(change, -4, 4):.1f}"]
    return process(mix, "highpass", "35", *equalizers, "compand", "0.002,0.18", "6:-70,-70,-22,-22,0,-12", "0", "-90", "0.004")


def cut(score, mix):
    """The sections, each with its own ringing. The game lets the next one begin while the last still rings."""
    clock = Clock(score)
    for section in score.sections:
        wave = mix[round((clock(section.start) - LEAD) * RATE):round((clock(section.end) + RINGING) * RATE)].copy()
        fading = wave[-int(RINGING / 2 * RATE):]
        fading *= np.linspace(1, 0, len(fading))[:, None] ** 2
        wave[:200] *= np.linspace(0, 1, 200)[:, None]
        yield section.name.replace("'", "-again"), np.pad(wave, ((0, round(FORGOTTEN * RATE)), (0, 0)))


def stem(score, voice, chance):
    instrument = BAND[voice]
    if instrument.kind != "ours":
        return midi.render(Player(score, voice).perform())
    clock, strokes = Clock(score), []
    for note in score.voices[voice]:
        hertz = 440 * 2 ** ((instrument.reach(note.pitches[0]) - 69) / 12)
        strokes.append((clock(note.beat), 1, SOUNDS[instrument.program](chance, hertz)))
    return np.repeat(lay(clock(score.length) + 8, *strokes)[:, None], 2, axis=1)


def at_level(wave, lufs):
    return wave * 10 ** ((lufs - loudness(wave)) / 20)
