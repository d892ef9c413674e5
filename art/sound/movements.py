"""What is heard of people: what they strike, swing, eat from and sweep. Heard often and from above, so all of it is soft and soon over."""
import numpy as np

from effects import wood
from synth import glide, lay, noise, ring, room, sound, swell, time


def air(seconds, low, high, chance):
    """Something goes through it: the pitch rises until the arm is out, and stops there."""
    t = time(seconds) / seconds
    dark, bright = noise(seconds, low, (low + high) / 2, chance, 3), noise(seconds, (low + high) / 2, high, chance, 3)
    return (dark * (1 - t) + bright * t) * np.sin(np.pi * t ** 1.8) ** 2


def thud(hertz, seconds=0.16):
    return glide(hertz * (1 + 0.8 * np.exp(-time(seconds) * 45))) * swell(seconds, 0.003, seconds)


@sound("fist", takes=3)
def fist(chance):
    """A sleeve snaps."""
    snap = noise(0.05, 900 * chance.uniform(0.8, 1.2), 4200 * chance.uniform(0.75, 1.1), chance, 3) * swell(0.05, 0.003, 0.035)
    return room(lay(0.3, (0, 0.3, air(0.14, 300, 1900, chance)), (0.12, 0.8, snap), (0.12, 0.4, thud(150, 0.08))), 0.25, 0.35, chance)


@sound("kick", takes=2)
def kick(chance):
    flap = noise(0.08, 500, 2600, chance, 3) * swell(0.08, 0.005, 0.05)
    return room(lay(0.35, (0, 0.4, air(0.2, 180, 1200, chance)), (0.17, 0.7, flap), (0.17, 0.5, thud(110, 0.1))), 0.25, 0.35, chance)


@sound("dummy", takes=4)
def dummy(chance):
    """An arm of old wood, and the post that holds it."""
    arm, rattles = wood(220 * chance.uniform(0.94, 1.06), 0.8), chance.uniform(0.045, 0.075)
    return room(lay(0.4, (0, 1, arm), (0.004, chance.uniform(0.3, 0.6), wood(330)), (0, 0.5, thud(95)), (rattles, 0.25, wood(247, 1.4))),
                0.3, 0.45, chance)


@sound("stamp", takes=2)
def stamp(chance):
    dust = noise(0.12, 300, 1800, chance, 4) * swell(0.12, 0.006, 0.09)
    return room(lay(0.35, (0, 1, thud(78, 0.2)), (0.004, 0.12, dust)), 0.25, 0.4, chance)


@sound("blade")
def blade(chance):
    """It sings a little after the cut."""
    steel = ring(0.7, (2870, 0.5, 0.6), (4310, 0.3, 0.45), (6120, 0.15, 0.3), attack=0.03)
    return room(lay(0.9, (0, 0.5, air(0.24, 700, 5200, chance)), (0.13, 0.07, steel)), 0.3, 0.5, chance)


@sound("shaft")
def shaft(chance):
    return room(lay(0.5, (0, 0.6, air(0.3, 160, 900, chance)), (0.24, 0.2, wood(294, 1.5))), 0.3, 0.45, chance)


@sound("bowl", takes=3)
def bowl(chance):
    """Chopsticks touch the rim."""
    rim = ring(0.3, (2217, 1, 0.22), (5480, 0.35, 0.1), (8900, 0.1, 0.05), attack=0.001)
    again = [(0.07 * i * chance.uniform(0.8, 1.3), 0.4, rim) for i in range(1, chance.integers(2, 4))]
    return lay(0.5, (0, 0.7, rim), *again, (0, 0.2, wood(1250, 2)))


@sound("pan")
def pan(chance):
    """Oil, and a ladle that goes round."""
    t = time(0.7) / 0.7
    oil = noise(0.7, 2500, 9000, chance, 2) * np.interp(t, np.linspace(0, 1, 90), chance.random(90) ** 2) * np.sin(np.pi * t) ** 0.7
    ladle = ring(0.25, (1490, 0.6, 0.16), (3720, 0.4, 0.1), attack=0.004)
    return room(lay(0.8, (0, 0.3, oil), (0.1, 0.22, ladle), (0.42, 0.14, ladle)), 0.2, 0.3, chance)


@sound("broom")
def broom(chance):
    """Straw over stone; it catches on the joints."""
    t = time(0.6) / 0.6
    joints = 0.7 + 0.3 * np.cos(2 * np.pi * 7 * t) ** 6
    return room(lay(0.7, (0, 1, noise(0.6, 900, 5200, chance, 4) * np.sin(np.pi * t) ** 1.4 * joints)), 0.2, 0.3, chance)


@sound("chess", takes=3)
def chess(chance):
    """A stone is put down by somebody who is sure."""
    board = chance.uniform(0.93, 1.07)                             # it sounds different in every corner
    return lay(0.25, (0, 1, wood(1046 * board, 1.4)), (0.001, 0.5, wood(523 * board, 1.2)), (0, 0.15, ring(0.1, (3900, 1, 0.05))))


@sound("pour")
def pour(chance):
    """The cup fills, so the stream sounds higher and higher."""
    drops = []
    for at in np.sort(chance.random(46)):
        seconds, hertz = chance.uniform(0.02, 0.05), 520 + 700 * at + chance.uniform(-90, 130)
        t = time(seconds)
        drops.append((at, chance.uniform(0.2, 0.7), glide(hertz * (1 + 0.5 * t / seconds)) * np.sin(np.pi * t / seconds)))
    return room(lay(1.2, (0, 0.02, noise(1.0, 900, 4000, chance, 3) * np.sin(np.pi * time(1.0))), *drops), 0.2, 0.3, chance)


@sound("board-breaks", takes=2)
def board_breaks(chance):
    splinters = [(0.01 + 0.25 * at ** 2, 0.4 * (1 - at), wood(chance.uniform(700, 1700), 2.5)) for at in np.sort(chance.random(12))]
    return room(lay(0.6, (0, 1, wood(392, 1.2)), (0, 0.8, noise(0.05, 500, 6000, chance, 2) * swell(0.05, 0.001, 0.03)), *splinters), 0.3, 0.5, chance)


@sound("whistle", takes=4)
def whistle(chance):
    """Three or four notes of a tune that nobody can name, a little flat."""
    steps, now, parts = (784, 880, 988, 1175, 1319), 0.0, []
    at = chance.integers(0, 5)
    for length in chance.choice((0.16, 0.24, 0.4), chance.integers(3, 5)):
        t = time(length)
        hertz = steps[at] * (0.985 - 0.04 * np.exp(-t * 40) + 0.006 * np.sin(2 * np.pi * 5.5 * t))
        parts.append((now, 1, (glide(hertz) + 0.05 * noise(length, 1500, 4000, chance)) * np.sin(np.pi * t / length) ** 0.6))
        now, at = now + length, (at + chance.choice((1, 2, 4))) % 5
    return room(lay(now + 0.1, *parts), 0.4, 0.6, chance)


@sound("clap", takes=3)
def clap(chance):
    """A few hands, not quite together."""
    hands = [(0.14 * i + chance.uniform(0, 0.05), chance.uniform(0.4, 1),
              noise(0.05, 700 * pitch, 2600 * pitch, chance, 2) * swell(0.05, 0.001, 0.03))
             for i in range(4) for pitch in chance.uniform(0.75, 1.35, 3)]
    return room(lay(0.8, *hands), 0.3, 0.45, chance)
