"""The air of the four seasons, as loops: everything in them comes round without a seam."""
import numpy as np

from samples import RATE
from synth import glide, noise, ring, room, scatter, sound, time

SECONDS = 20


def breath(chance, turns, calm=0.5):
    """A slow rise and fall that ends where it began; turns are whole numbers of waves in the loop."""
    t = time(SECONDS) / SECONDS
    wave = sum(np.sin(2 * np.pi * (turn * t + chance.random())) for turn in turns) / len(turns)
    return calm + (1 - calm) * (0.5 + 0.5 * wave)


@sound("ambience-spring")
def spring(chance):
    """Two small birds talk, a third is further off; a breath of air in young leaves."""
    air = 0.05 * noise(SECONDS, 250, 1500, chance, 5) * breath(chance, (1, 2, 3))
    birds = np.zeros(len(air))
    for start in (1.2, 3.9, 9.3, 15.1):                         # a call of falling whistles, never quite the same
        high, pace = chance.uniform(0.94, 1.05), chance.uniform(0.19, 0.26)
        for i in range(chance.integers(2, 6)):
            call = whistle(pace * 0.7, (3500 - 170 * i) * high, (2900 - 150 * i) * high)
            scatter(birds, start + pace * i, chance.uniform(0.3, 0.5) * call)
    for start in (2.6, 6.7, 12.2, 17.6):                        # the answer: a quick trill
        high = chance.uniform(3900, 4300)
        for i in range(chance.integers(4, 12)):
            scatter(birds, start + 0.075 * i, (0.12 + 0.02 * i) * whistle(0.05, high, high + 600 - 60 * i))
    for start in (5.2, 10.9, 18.8):                             # far away, two notes
        scatter(birds, start, 0.16 * whistle(0.3, 2150, 2100))
        scatter(birds, start + chance.uniform(0.38, 0.5), 0.16 * whistle(0.4, 1720, 1690))
    return air + room(birds, 0.5, 1.0, chance, loop=True)


def whistle(seconds, start, end):
    t = time(seconds) / seconds
    return glide(start + (end - start) * t + 60 * np.sin(2 * np.pi * 28 * t * seconds)) * np.sin(np.pi * t) ** 1.3


@sound("ambience-summer")
def summer(chance):
    """Cicadas in two trees, never quite together, and a cricket below."""
    t = time(SECONDS)
    total = 0.006 * noise(SECONDS, 200, 900, chance, 5)
    for low, high, pulses, loud, turns in ((3300, 5200, 1160, 0.05, (2, 5)), (4300, 6300, 1420, 0.03, (3, 4))):
        rasp = (0.5 + 0.5 * np.sin(2 * np.pi * pulses * t / SECONDS)) ** 2
        total = total + loud * noise(SECONDS, low, high, chance) * rasp * breath(chance, turns, 0.1) ** 2
    for start in np.arange(0, SECONDS, 1.25)[chance.random(16) < 0.7]:       # the cricket forgets itself now and then
        start += chance.uniform(0, 0.2)
        for i in range(3):
            scatter(total, start + 0.055 * i, 0.02 * whistle(0.035, 4350, 4300))
    return room(total, 0.4, 0.6, chance, loop=True)


@sound("ambience-autumn")
def autumn(chance):
    """Wind in gusts; dry leaves run over the stones when it blows."""
    gust = breath(chance, (1, 2, 5), 0.15)
    wind = noise(SECONDS, 120, 500, chance, 4) * gust + 0.35 * noise(SECONDS, 500, 1500, chance, 4) * gust ** 2
    leaves = np.zeros(len(wind))
    for start in chance.uniform(0, SECONDS, 420):
        if chance.random() < gust[int(start * RATE)] ** 3 * 1.4:
            seconds = chance.uniform(0.01, 0.04)
            rustle = noise(seconds, 1800, 5500, chance) * np.sin(np.pi * time(seconds) / seconds) ** 2
            scatter(leaves, start, chance.uniform(0.06, 0.35) * rustle)
    return wind + room(leaves, 0.3, 0.4, chance, loop=True)


@sound("ambience-winter")
def winter(chance):
    """A thin wind around the corner of a roof, and a far chime that it touches now and then."""
    t = time(SECONDS) / SECONDS
    gust = breath(chance, (1, 3, 4), 0.2)
    wind = noise(SECONDS, 110, 420, chance, 4) * gust ** 1.5
    whistling = sum(noise(SECONDS, hertz, hertz * 1.08, chance) * breath(chance, (2, 3, 5), 0) ** 3 for hertz in (540, 610, 680))
    chimes = np.zeros(len(t))
    for start, hertz in ((3.1, 1175), (3.5, 1568), (4.4, 1047), (11.8, 1568), (12.1, 1175), (16.9, 1760), (17.3, 1175)):
        chime = ring(2.5, (hertz, 1, 2.4), (hertz * 2.76, 0.3, 0.9), (hertz * 1.002, 0.5, 2.2), attack=0.004)
        scatter(chimes, start, chance.uniform(0.12, 0.3) * chime)
    return wind + 0.3 * whistling + room(chimes, 1.5, 2.5, chance, loop=True)


@sound("ambience-HeronLanding")
def river(chance):
    """Water against the posts of a landing stage, small waves that run out, and once a heron has something to say."""
    lapping = np.zeros(SECONDS * RATE)
    for start in np.arange(0, SECONDS, 1.6) + chance.uniform(0, 0.5, 13):
        seconds = chance.uniform(0.7, 1.3)
        t = time(seconds) / seconds
        scatter(lapping, start, chance.uniform(0.3, 0.6) * noise(seconds, 220, 1300, chance, 4) * np.sin(np.pi * t ** 0.6) ** 2)
        for _ in range(chance.integers(2, 6)):                  # what the wave leaves between the posts
            long, hertz = chance.uniform(0.03, 0.09), chance.uniform(330, 900)
            drop = time(long)
            scatter(lapping, start + seconds * chance.uniform(0.3, 1), chance.uniform(0.1, 0.3)
                    * glide(hertz * (1 + 0.7 * drop / long)) * np.sin(np.pi * drop / long))
    t = time(0.32)
    croak = noise(0.32, 450, 1900, chance, 3) * (0.5 + 0.5 * np.sin(2 * np.pi * 62 * t)) ** 2 * np.sin(np.pi * t / 0.32)
    scatter(lapping, 13.4, 0.16 * croak)
    flow = 0.12 * noise(SECONDS, 150, 800, chance, 5) * breath(chance, (1, 3), 0.7)
    return flow + room(lapping, 0.4, 0.8, chance, loop=True)


@sound("ambience-CranePeak")
def peak(chance):
    """Wind that has come a long way, the ropes of a bridge, a bell in another valley."""
    gust = breath(chance, (1, 2, 3), 0.3)
    wind = noise(SECONDS, 90, 380, chance, 4) * gust + 0.2 * noise(SECONDS, 500, 900, chance) * gust ** 4
    far = np.zeros(len(wind))
    for start in (4.0, 14.0):
        scatter(far, start, 0.5 * ring(5, (311, 1, 4.5), (311 * 1.004, 0.6, 4.2), (311 * 2.71, 0.3, 2), attack=0.02))
    for start in (1.1, 8.7, 9.9, 17.3):
        scatter(far, start, 0.05 * noise(0.5, 260, 700, chance) * (0.5 + 0.5 * np.sin(2 * np.pi * 31 * time(0.5))) * np.sin(np.pi * time(0.5) / 0.5))
    return wind + room(far, 1.5, 3, chance, loop=True)
