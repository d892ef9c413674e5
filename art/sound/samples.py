"""Samples in and out of files, and how loud they are."""
import subprocess
from functools import lru_cache

import numpy as np

RATE = 44100
SHORT = 10                                                        # seconds


def read(path):
    """Any file that sox can read, as an array of (samples, channels)."""
    raw = subprocess.run(["sox", str(path), "-t", "f32", "-r", str(RATE), "-"], check=True, capture_output=True).stdout
    channels = int(subprocess.run(["soxi", "-c", str(path)], check=True, capture_output=True).stdout)
    return np.frombuffer(raw, np.float32).astype(float).reshape(-1, channels)


def process(samples, *effects):
    """The samples after sox's effects."""
    if np.abs(samples).max() > 0.7:
        raise ValueError("sox would cut the peaks off")
    raw = ["-t", "f32", "-r", str(RATE), "-c", str(samples.shape[1]), "-"]
    done = subprocess.run(["sox", *raw, *raw, *effects], check=True, capture_output=True,
                          input=samples.astype(np.float32).tobytes())
    return np.frombuffer(done.stdout, np.float32).astype(float).reshape(samples.shape)


def write(path, samples, quality):
    """Writes Ogg Vorbis."""
    samples = samples.reshape(len(samples), -1)
    path.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(["sox", "-R", "-t", "f32", "-r", str(RATE), "-c", str(samples.shape[1]), "-",
                    "-C", str(quality), str(path)], check=True, input=samples.astype(np.float32).tobytes())


def loudness(samples):
    """In LUFS, as ITU-R BS.1770 defines it: weighted like an ear. Long pieces count as a whole, without their silences;
    a short sound is as loud as its loudest moment."""
    samples = samples.reshape(len(samples), -1)
    moment, hop = int(0.4 * RATE), int(0.1 * RATE)
    power = sum(convolve(side, ear())[:len(samples)] ** 2 for side in samples.T)
    sums = np.cumsum(np.pad(power, (1, moment)))
    power = (sums[moment::hop] - sums[:-moment:hop]) / moment + 1e-12
    if len(samples) > SHORT * RATE:
        power = power[power > 1e-7]
        power = power[power > power.mean() / 10].mean()
    return -0.691 + 10 * np.log10(power.max())


def convolve(wave, answer):
    """What the wave becomes if each of its samples is answered like this. Many short transforms take less time than a long one."""
    size = 1 << (2 * len(answer)).bit_length()
    hop, spectrum = size - len(answer), np.fft.rfft(answer, size)
    total = np.zeros(len(wave) + size)
    for start in range(0, len(wave), hop):
        piece = wave[start:start + hop]
        if np.abs(piece).max() > 1e-7:                             # most voices are silent half of the time
            total[start:start + size] += np.fft.irfft(np.fft.rfft(piece, size) * spectrum, size)
    return total[:len(wave) + len(answer)]


@lru_cache
def ear():
    """How it answers a click: a shelf for the head, a cut for the low end."""
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(1 << 14))
    shelf = biquad(z, *shelf_filter(1681.97, 3.99984, 0.70718))
    w = np.tan(np.pi * 38.135 / RATE)
    a0 = 1 + w / 0.50033 + w * w
    cut = biquad(z, (1, -2, 1), (1, 2 * (w * w - 1) / a0, (1 - w / 0.50033 + w * w) / a0))
    return np.fft.irfft(shelf * cut)


def shelf_filter(frequency, decibels, q):
    k, high = np.tan(np.pi * frequency / RATE), 10 ** (decibels / 20)
    band = high ** 0.49967
    a0 = 1 + k / q + k * k
    return ([(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0],
            [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0])


def biquad(z, b, a):
    return (b[0] + b[1] * z + b[2] * z * z) / (a[0] + a[1] * z + a[2] * z * z)
