"""Looks at every finished file, since ears tire: its length, level and size, and what a listener would stumble over."""
import numpy as np

import samples
from levels import level

LIMIT = 12_000_000                                                 # bytes for all sounds together


def report(folder):
    """Prints the table; returns how many faults there are."""
    total = faults = 0
    print(f"{'sound':<22}{'seconds':>8}{'LUFS':>7}{'peak dB':>8}{'kB':>6}")
    files = {path.relative_to(folder).with_suffix("").as_posix(): path for path in sorted(folder.rglob("*.ogg"))}
    pieces = {name.rpartition("/")[0] for name in files if name.startswith("music/")}
    for name in (*(name for name in files if not name.startswith("music/")), *sorted(pieces)):
        parts = [name] if name in files else [part for part in files if part.startswith(name + "/")]
        waves, size = [samples.read(files[part]) for part in parts], sum(files[part].stat().st_size for part in parts)
        wave, total = np.concatenate(waves), total + size
        loudness, peak = samples.loudness(wave), 20 * np.log10(np.abs(wave).max() + 1e-9)
        wrong = [*stumbles(name, loudness, peak), *(click for part in waves for click in clicks(name, part))]
        faults += len(wrong)
        print(f"{name:<22}{len(wave) / samples.RATE:8.2f}{loudness:7.1f}{peak:8.1f}{size / 1000:6.0f}  {', '.join(wrong)}")
    print(f"{total / 1e6:.2f} MB in all{', too much' if total > LIMIT else ''}")
    return faults + (total > LIMIT)


def stumbles(name, loudness, peak):
    if peak > -1:
        yield "nearly clips"
    if abs(loudness - level(name)) > 0.7:
        yield f"should be at {level(name)} LUFS"


def clicks(name, wave):
    if name.startswith("ambience"):
        if any(sharpness(np.r_[ear[-221:], ear[:222]]).max() > 2 * np.quantile(sharpness(ear), 0.999) for ear in wave.T):
            yield "clicks where the loop closes"
    elif max(np.abs(wave[0]).max(), np.abs(wave[-1]).max()) > 0.003:
        yield "begins or ends with a click"


def sharpness(wave):
    """How suddenly it moves, half a millisecond at a time."""
    jerks = np.diff(wave, 3)
    return np.sqrt((jerks[:len(jerks) // 22 * 22].reshape(-1, 22) ** 2).mean(1))
