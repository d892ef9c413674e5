#!/usr/bin/python3
"""Makes every sound of the game anew, or those named: art/sound/make.py [name or pattern ...]"""
import sys
import zlib
from concurrent.futures import ProcessPoolExecutor
from fnmatch import fnmatch
from pathlib import Path

import numpy as np

import ambience  # noqa: F401, its sounds register themselves
import check
import concert
import movements  # noqa: F401, and so do these
import samples
import score
import synth
from levels import level

HERE = Path(__file__).resolve().parent
CONTENT = HERE.parents[1] / "content" / "sounds"
SCORES = {path.relative_to(HERE / "scores").with_suffix("").as_posix(): path for path in HERE.glob("scores/**/*.txt")}


def make(name):
    chance = np.random.default_rng(zlib.crc32(name.encode()))          # the same sound every time
    if name.startswith("music/"):
        piece = score.read(SCORES[name])
        mix = concert.at_level(concert.master(concert.play(piece, chance)), level(name))
        for section, wave in concert.cut(piece, mix):
            samples.write(CONTENT / name / f"{section}.ogg", wave, quality=0)
        return
    if name.startswith("ambience"):
        wave = from_rest(around(synth.SOUNDS[name](chance), synth.SOUNDS[name](chance)))
    else:
        wave = concert.play(score.read(SCORES[name]), chance).mean(1) if name in SCORES else synth.SOUNDS[name](chance)
        wave = trim(wave, silence=-45, fade=0.05)
    samples.write(CONTENT / f"{name}.ogg", concert.at_level(wave, level(name)), quality=1)


def write_forms():
    """Tells the game in which orders it may play the sections of each piece."""
    lines = [f"{name.removeprefix('music/')} {' '.join(form)}".replace("'", "-again")
             for name, path in sorted(SCORES.items()) for form in score.read(path).forms]
    (CONTENT / "music" / "forms.txt").write_text("# made by art/sound: each piece, and an order in which its sections may follow each other\n"
                                                 + "\n".join(lines) + "\n", encoding="utf-8")


def around(left, right):
    """Air is on both sides of the head, and each ear has a little of the other's."""
    return np.stack([left + 0.35 * right, right + 0.35 * left], 1)


def from_rest(wave):
    """Turns a loop so that it begins where it is calmest: the packing does not know that it goes on, and smears both ends."""
    power = (wave ** 2).sum(1)
    calm = np.convolve(np.r_[power[-441:], power, power[:440]], np.ones(882), "valid")
    return np.roll(wave, -int(calm.argmin()), axis=0)


def trim(wave, silence, fade):
    """Cuts the silence around a sound and lets its end go softly."""
    wave = wave.reshape(len(wave), -1)
    heard = np.flatnonzero(np.abs(wave).max(1) > np.abs(wave).max() * 10 ** (silence / 20))
    wave = wave[max(heard[0] - 60, 0):heard[-1] + 1].copy()
    wave[:60] *= np.linspace(0, 1, 60)[:, None]
    fading = wave[-int(fade * samples.RATE):]
    fading *= np.linspace(1, 0, len(fading))[:, None] ** 2
    return np.pad(wave, ((128, 0), (0, 0)))                            # the packing smears a hard stroke forwards a little


if __name__ == "__main__":
    names = [name for name in (*SCORES, *synth.SOUNDS) if any(fnmatch(name, wanted) for wanted in sys.argv[1:] or "*")]
    with ProcessPoolExecutor() as pool:
        list(pool.map(make, names))
    write_forms()
    sys.exit(check.report(CONTENT))
