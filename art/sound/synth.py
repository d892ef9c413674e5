"""What the synthesised sounds are built from: ringing bodies, shaped noise, a room to stand in."""
import numpy as np

from samples import RATE, convolve

SOUNDS = {}                                                        # every synthesised sound by name


def sound(name, takes=1):
    """What is heard all day has several takes, made with other luck: "step", "step-2" and so on. The game plays them in turn."""
    def keep(make):
        SOUNDS.update({name if take == 1 else f"{name}-{take}": make for take in range(1, takes + 1)})
        return make
    return keep


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def ring(seconds, *modes, attack=0.0005):
    """A struck body. Each mode is (hertz, strength, seconds until it is a thousandth)."""
    t = time(seconds)
    body = sum(strength * np.sin(2 * np.pi * hertz * t) * np.exp(-6.9 * t / decay) for hertz, strength, decay in modes)
    return body * np.minimum(t / attack, 1)


def noise(seconds, low, high, chance, slope=0.0):
    """Noise between two frequencies, with soft edges, that falls by slope decibels an octave. It loops without a seam."""
    length = int(seconds * RATE)
    hertz = np.maximum(np.fft.rfftfreq(length, 1 / RATE), 1)
    shape = 1 / (1 + (low / hertz) ** 6) / (1 + (hertz / high) ** 6) * (hertz / low) ** (-slope / 6.02)
    spectrum = shape * np.exp(2j * np.pi * chance.random(len(hertz)))
    spectrum[0] = 0
    wave = np.fft.irfft(spectrum, length)
    return wave / wave.std()


def swell(seconds, rise, fall):
    """Up within rise seconds, then down to a thousandth within fall seconds."""
    t = time(seconds)
    return np.minimum(t / rise, 1) ** 2 * np.exp(-6.9 * np.maximum(t - rise, 0) / fall)


def glide(hertz):
    """A sine whose pitch follows the given curve."""
    return np.sin(2 * np.pi * np.cumsum(hertz) / RATE)


def lay(seconds, *parts):
    """Lays (start in seconds, strength, wave) over one another."""
    total = np.zeros(int(seconds * RATE))
    for start, strength, wave in parts:
        at = int(start * RATE)
        wave = wave[:len(total) - at]
        total[at:at + len(wave)] += strength * wave
    return total


def scatter(loop, start, wave):
    """Adds a sound to a loop; what runs over the end goes on at the beginning."""
    np.add.at(loop, (int(start * RATE) + np.arange(len(wave))) % len(loop), wave)


def room(wave, wet, seconds, chance, loop=False):
    """Walls and roofs around a sound: an echo that loses its brightness first. At wet 1 it is as strong as the sound."""
    t = time(seconds)
    echo = noise(seconds, 160, 900, chance, 2) * np.exp(-6.9 * t / seconds)
    echo += 0.8 * noise(seconds, 900, 4500, chance, 2) * np.exp(-6.9 * t / (0.55 * seconds))
    echo *= np.minimum(t / 0.02, 1) ** 2
    reflected = convolve(wave, echo)
    if loop:
        reflected[:len(echo)] += reflected[len(wave):]
        reflected = reflected[:len(wave)]
    reflected *= np.sqrt((wave ** 2).sum() / ((reflected ** 2).sum() + 1e-12))
    return np.pad(wave, (0, len(reflected) - len(wave))) + wet * reflected
