"""The air of the four seasons and of two places. Its loops come round without a seam and have nothing in them that one would know again;
whatever calls out of it is a sound of its own, which the game plays now and then."""
import numpy as np

from samples import RATE
from synth import glide, lay, noise, ring, room, scatter, sound, swell, time

SECONDS = 20


def breath(chance, turns, calm=0.5):
    """A slow rise and fall that ends where it began; turns are whole numbers of waves in the loop."""
    t = time(SECONDS) / SECONDS
    wave = sum(np.sin(2 * np.pi * (turn * t + chance.random())) for turn in turns) / len(turns)
    return calm + (1 - calm) * (0.5 + 0.5 * wave)


def whistle(seconds, start, end):
    t = time(seconds) / seconds
    return glide(start + (end - start) * t + 60 * np.sin(2 * np.pi * 28 * t * seconds)) * np.sin(np.pi * t) ** 1.3


@sound("ambience-spring")
def spring(chance):
    """A breath of air in young leaves."""
    leaves = noise(SECONDS, 1200, 4200, chance, 5) * breath(chance, (2, 3, 5), 0) ** 2
    return noise(SECONDS, 250, 1500, chance, 5) * breath(chance, (1, 2, 3)) + 0.25 * leaves


@sound("call-spring", takes=4)
def bird(chance):
    """One of two small birds: falling whistles, or a quick trill with a question at its end."""
    high = chance.uniform(0.92, 1.06)
    if chance.random() < 0.5:
        pace = chance.uniform(0.17, 0.26)
        notes = [(pace * i, 1 - 0.1 * i, whistle(pace * 0.7, (3300 - 170 * i) * high, (2750 - 150 * i) * high)) for i in range(chance.integers(2, 6))]
    else:
        notes = [(0.08 * i, 0.4 + 0.06 * i, whistle(0.055, 3300 * high, (3800 - 60 * i) * high)) for i in range(chance.integers(4, 10))]
        notes.append((notes[-1][0] + 0.14, 0.8, whistle(0.2, 2500 * high, 3100 * high)))
    return room(lay(1.8, *notes), 0.22, 0.9, chance)


@sound("ambience-summer")
def summer(chance):
    """Cicadas in two trees, never quite together."""
    t = time(SECONDS)
    total = 0.006 * noise(SECONDS, 200, 900, chance, 5)
    for low, high, pulses, loud, turns in ((3100, 4800, 1160, 0.035, (2, 5)), (3900, 5600, 1420, 0.02, (3, 4))):
        rasp = (0.5 + 0.5 * np.sin(2 * np.pi * pulses * t / SECONDS)) ** 2
        total = total + loud * noise(SECONDS, low, high, chance) * rasp * breath(chance, turns, 0.1) ** 2
    return total


@sound("call-summer", takes=3)
def cricket(chance):
    """It begins, and forgets what it was going to say."""
    high, now, chirps = chance.uniform(3500, 4100), 0.0, []
    for _ in range(chance.integers(2, 6)):
        chirps += [(now + 0.055 * i, 0.5 + 0.25 * i, whistle(0.035, high, high - 60)) for i in range(3)]
        now += chance.uniform(0.3, 0.5)
    return room(lay(now + 0.2, *chirps), 0.2, 0.5, chance)


@sound("ambience-autumn")
def autumn(chance):
    """Wind in gusts."""
    gust = breath(chance, (1, 2, 5), 0.15)
    return noise(SECONDS, 120, 500, chance, 4) * gust + 0.35 * noise(SECONDS, 500, 1500, chance, 4) * gust ** 2


@sound("call-autumn", takes=4)
def leaves(chance):
    """Dry leaves run over the stones, and stop when somebody looks."""
    seconds, rustles = chance.uniform(1.2, 2.4), []
    for at in chance.beta(2, 2.5, 70):
        long = chance.uniform(0.01, 0.04)
        rustles.append((at * seconds, chance.uniform(0.1, 0.6), noise(long, 1600, 4800, chance) * np.sin(np.pi * time(long) / long) ** 2))
    return room(lay(seconds + 0.1, *rustles), 0.3, 0.5, chance)


@sound("ambience-winter")
def winter(chance):
    """A thin wind around the corner of a roof."""
    gust = breath(chance, (1, 3, 4), 0.2)
    wind = noise(SECONDS, 110, 420, chance, 4) * gust ** 1.5
    return wind + 0.3 * sum(noise(SECONDS, hertz, hertz * 1.08, chance) * breath(chance, (2, 3, 5), 0) ** 3 for hertz in (540, 610, 680))


@sound("call-winter", takes=4)
def chimes(chance):
    """The wind has found them under the eaves. They hang in tones that every piece of music knows: D, E and A."""
    strokes, now = [], 0.0
    for hertz in chance.choice((1175, 1319, 1760), chance.integers(2, 5)):
        chime = ring(2.5, (hertz, 1, 2.4), (hertz * 2.76, 0.2, 0.9), (hertz * 1.002, 0.5, 2.2), attack=0.004)
        strokes.append((now, chance.uniform(0.4, 1), chime))
        now += chance.uniform(0.2, 0.9)
    return room(lay(now + 2.4, *strokes), 0.9, 1.8, chance)


@sound("ambience-HeronLanding")
def river(chance):
    """Water against the posts of a landing stage, small waves that run out."""
    lapping = np.zeros(SECONDS * RATE)
    for start in np.arange(0, SECONDS, 1.6) + chance.uniform(0, 1.2, 13):
        seconds = chance.uniform(0.7, 1.3)
        t = time(seconds) / seconds
        scatter(lapping, start, chance.uniform(0.3, 0.6) * noise(seconds, 220, 1300, chance, 4) * np.sin(np.pi * t ** 0.6) ** 2)
    return 0.12 * noise(SECONDS, 150, 800, chance, 5) * breath(chance, (1, 3), 0.7) + room(lapping, 0.4, 0.8, chance, loop=True)


@sound("call-HeronLanding", takes=4)
def river_life(chance):
    """Drops between the posts; once in a while a heron has something to say."""
    parts, now = [], 0.0
    for _ in range(chance.integers(3, 8)):
        long, hertz = chance.uniform(0.03, 0.09), chance.uniform(330, 900)
        t = time(long)
        parts.append((now, chance.uniform(0.3, 1), glide(hertz * (1 + 0.7 * t / long)) * np.sin(np.pi * t / long)))
        now += chance.uniform(0.05, 0.35)
    if len(parts) == 3:
        t = time(0.32)
        parts = [(0, 0.5, noise(0.32, 450, 1900, chance, 3) * (0.5 + 0.5 * np.sin(2 * np.pi * 62 * t)) ** 4 * np.sin(np.pi * t / 0.32))]
    return room(lay(now + 0.4, *parts), 0.25, 0.8, chance)


@sound("ambience-CranePeak")
def peak(chance):
    """Wind that has come a long way."""
    gust = breath(chance, (1, 2, 3), 0.3)
    return noise(SECONDS, 90, 380, chance, 4) * gust + 0.2 * noise(SECONDS, 500, 900, chance) * gust ** 4


@sound("call-CranePeak", takes=3)
def far_away(chance):
    """A bell in another valley, or the ropes of the bridge."""
    if chance.random() < 0.6:
        hertz = chance.choice((293.7, 329.6, 440))
        return room(ring(4, (hertz, 1, 3.6), (hertz * 1.004, 0.6, 3.4), (hertz * 2.71, 0.2, 1.6), attack=0.02), 1.2, 2.5, chance)
    creak = noise(0.6, 260, 700, chance) * (0.5 + 0.5 * np.sin(2 * np.pi * 31 * time(0.6))) * swell(0.6, 0.2, 0.6)
    return room(lay(1.4, (0, 1, creak), (chance.uniform(0.6, 0.8), 0.6, creak)), 0.8, 1.5, chance)
