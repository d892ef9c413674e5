"""Short sounds, each made from what would make it in the yard."""
import numpy as np

from synth import glide, lay, noise, ring, room, sound, swell, time

BRASS = (1, 1.52, 2.41, 3.33, 4.62)                            # how the tones of a small brass disc lie


def wood(hertz, dryness=1.0):
    return ring(0.25, (hertz, 1, 0.11 / dryness), (hertz * 2.57, 0.45, 0.06 / dryness), (hertz * 4.9, 0.2, 0.03 / dryness))


def brass(hertz, seconds):
    """Each tone is a close pair: a hand-made coin is never quite round."""
    return ring(seconds, *((hertz * tone * side, 0.8 ** i, seconds / (1 + 0.5 * i))
                           for i, tone in enumerate(BRASS) for side in (0.9985, 1.0015)))


@sound("BtnClick")
def button(chance):
    return lay(0.3, (0, 1, wood(880)), (0, 0.4, wood(440)), (0.002, 0.035, brass(3136, 0.28)))


@sound("step", takes=4)
def step(chance):
    """A cloth shoe on stone: the heel, then a little of the sole."""
    heel = noise(0.12, 90, 620 * chance.uniform(0.8, 1.25), chance) * swell(0.12, 0.004, 0.07)
    sole = noise(0.12, 1400, 4200 * chance.uniform(0.8, 1.2), chance) * swell(0.12, 0.012, 0.09)
    return lay(0.16, (0, 1, heel), (chance.uniform(0.014, 0.028), 0.22, sole))


@sound("money", takes=3)
def money(chance):
    """A handful of coins into a cloth purse. It sounds often, so it is soft and soon over."""
    purse = noise(0.2, 150, 900, chance) * swell(0.2, 0.01, 0.12)
    coins = [(0.012 + 0.052 * i + chance.uniform(0, 0.012), 0.5 - 0.07 * i, brass(hertz, 0.2))
             for i, hertz in enumerate(np.roll((1976, 2349, 2637, 3136), chance.integers(0, 2)))]
    return lay(0.45, (0.03, 0.25, purse), *coins)


@sound("gong")
def gong(chance, hertz=98.0, seconds=6.0):
    """Struck softly: first the boss speaks, then the broad metal wakes, shimmers and goes to sleep again."""
    t = time(seconds)
    boss = ((1, 1, 6), (1.004, 0.7, 5.5), (2, 0.8, 5), (2.01, 0.5, 4.5), (2.76, 0.4, 4), (3.42, 0.3, 3.2), (4.1, 0.25, 2.8))
    metal = np.zeros(len(t))
    for tone in chance.uniform(0, 1, 70):
        height = 3 * 11 ** tone                                    # crowded low down, sparse towards the top
        wake, sleep = 0.05 + 0.4 * tone, seconds * (0.75 - 0.45 * tone)
        swelling = (1 - np.exp(-t / wake)) * np.exp(-6.9 * t / sleep)
        metal += (1 - 0.8 * tone) * swelling * np.sin(2 * np.pi * hertz * height * t + chance.uniform(0, 6))
    felt = noise(0.3, 200, 1400, chance) * swell(0.3, 0.008, 0.2)
    return lay(seconds, (0, 1, ring(seconds, *((hertz * tone, strength, decay) for tone, strength, decay in boss), attack=0.006)),
               (0, 0.13, metal), (0, 0.06, felt))


@sound("bell")
def bell(chance, hertz=587.3):
    """A bronze bowl on a cushion."""
    tones = ((1, 1, 3.2), (1.004, 0.6, 3.0), (2.71, 0.5, 1.8), (2.722, 0.3, 1.7), (5.13, 0.2, 0.9), (8.2, 0.08, 0.4))
    return ring(3.2, *((hertz * tone, strength, decay) for tone, strength, decay in tones), attack=0.002)


@sound("panel-open")
def panel_open(chance):
    """A lacquered drawer slides out and finds its stop."""
    return lay(0.45, (0, 0.16, slide(0.2, 500, 1500, chance)), (0.165, 1, wood(587)), (0.17, 0.02, brass(2637, 0.25)))


@sound("panel-close")
def panel_close(chance):
    return lay(0.4, (0, 0.16, slide(0.15, 1300, 450, chance)), (0.125, 1, wood(440)), (0.15, 0.3, wood(392)))


def slide(seconds, start, end, chance):
    """Wood over wood, from one brightness to another."""
    t = time(seconds) / seconds
    dark, bright = noise(seconds, 250, 700, chance, 3), noise(seconds, 900, 2600, chance, 3)
    brightness = (start + (end - start) * t) / 1500
    return (dark * (1 - brightness * 0.7) + bright * brightness * 0.7) * np.sin(np.pi * t) ** 1.5


@sound("build-place")
def build_place(chance):
    """A beam is set down; dust."""
    ground = glide(58 + 60 * np.exp(-time(0.35) * 30)) * swell(0.35, 0.003, 0.3)
    dust = noise(0.4, 600, 3000, chance, 4) * swell(0.4, 0.03, 0.35)
    beam = lay(0.6, (0, 1, ground), (0.002, 0.8, wood(294, 0.7)), (0.09, 0.3, wood(330)), (0.01, 0.07, dust))
    return room(beam, 0.25, 0.5, chance)


@sound("build-lift")
def build_lift(chance):
    """Four people get a house off the ground: the beams creak, the earth lets go."""
    creak = [(0.04 + 0.07 * i, 0.5 - 0.1 * i, wood(hertz, 1.3)) for i, hertz in enumerate((247, 294, 392))]
    earth = noise(0.25, 200, 1200, chance, 4) * swell(0.25, 0.05, 0.15)
    return room(lay(0.5, (0, 0.12, earth), (0, 0.2, slide(0.28, 400, 1400, chance)), *creak), 0.2, 0.35, chance)


@sound("build-step")
def build_step(chance):
    """The house floats on by one step."""
    return lay(0.12, (0, 1, wood(587, 2)), (0, 0.3, wood(294, 2)))


@sound("build-turn")
def build_turn(chance):
    """Wood turns on wood and finds its notch."""
    return lay(0.4, (0, 0.2, slide(0.2, 500, 1300, chance)), (0.18, 0.8, wood(440)), (0.185, 0.3, wood(659)))


@sound("build-sell")
def build_sell(chance):
    """Planks come down one after the other, and somebody pays for them."""
    planks = [(0.045 * i + chance.uniform(0, 0.02), 0.8 - 0.07 * i, wood(chance.uniform(220, 420), 0.9)) for i in range(7)]
    dust = noise(0.5, 500, 2600, chance, 4) * swell(0.5, 0.06, 0.4)
    return room(lay(1.0, (0.02, 0.07, dust), *planks, (0.42, 0.55, money(chance))), 0.2, 0.4, chance)


@sound("land-open")
def land_open(chance):
    """Brambles give way, and the ground behind them rings."""
    t = time(0.7)
    twigs = np.interp(t, np.linspace(0, 0.7, 70), chance.random(70) ** 3) * noise(0.7, 900, 5200, chance, 3) * np.sin(np.pi * t / 0.7)
    chimes = [(0.45 + 0.11 * i, 0.5, ring(1.6, (hertz, 1, 1.5), (hertz * 2.71, 0.3, 0.7), (hertz * 5.13, 0.1, 0.3), attack=0.002))
              for i, hertz in enumerate((587, 659, 880, 1175))]
    return room(lay(2.4, (0, 0.5, twigs), *chimes), 0.3, 0.9, chance)


@sound("page")
def page(chance):
    """A sheet is lifted, bends and lies down."""
    t = time(0.38)
    crackle = np.interp(t, np.linspace(0, 0.38, 60), chance.random(60) ** 2)
    lift = noise(0.38, 1300, 6500, chance, 3) * (0.3 + crackle) * np.sin(np.pi * t / 0.38) ** 2 * (1 - t)
    lie_down = noise(0.1, 300, 1800, chance, 3) * swell(0.1, 0.012, 0.07)
    return lay(0.42, (0, 1, lift), (0.27, 0.35, lie_down))


@sound("scroll")
def scroll(chance, seconds=0.9):
    """Silk runs off a wooden rod, slowly, fast, slowly; at the end the rod hangs in its cord."""
    t = time(seconds) / seconds
    pace = np.sin(np.pi * t) ** 1.5
    silk = noise(seconds, 900, 3800, chance, 3) * pace * (0.75 + 0.25 * np.sin(2 * np.pi * 9 * (t - np.sin(2 * np.pi * t) / 7)))
    rod = [(seconds * (0.5 + np.arcsin(turned) / np.pi), 0.09, wood(chance.uniform(500, 560), 2)) for turned in np.linspace(-0.9, 0.9, 12)]
    return room(lay(1.2, (0, 0.13, silk), *rod, (seconds - 0.03, 0.45, wood(392)), (seconds + 0.05, 0.16, wood(440))), 0.2, 0.4, chance)


@sound("seal")
def seal(chance):
    """A block of stone comes down on silk, the table answers, and the red paste lets go of it again."""
    table = glide(84 + 70 * np.exp(-time(0.3) * 40)) * swell(0.3, 0.002, 0.24)
    stone = ring(0.2, (1240, 0.5, 0.04), (2010, 0.3, 0.03), (3170, 0.2, 0.02))
    paste = noise(0.09, 500, 2600, chance, 3) * swell(0.09, 0.05, 0.03)
    return room(lay(0.5, (0, 1, table), (0, 0.6, wood(196)), (0, 0.4, stone), (0.22, 0.07, paste)), 0.3, 0.5, chance)


@sound("judges-drum")
def judges_drum(chance, hertz=66.0):
    """The drum of the great hall, as wide as a man is tall: skin, body, the stick, and far walls."""
    t = time(1.6)
    skin = glide(hertz * (1 + 0.35 * np.exp(-t * 22))) * swell(1.6, 0.003, 1.3)
    tones = ring(1.0, *((hertz * tone, strength, decay) for tone, strength, decay in
                        ((1.59, 0.6, 0.7), (2.14, 0.45, 0.5), (2.65, 0.3, 0.4), (3.5, 0.25, 0.25), (4.9, 0.15, 0.15))), attack=0.002)
    stick = noise(0.08, 250, 1900, chance, 3) * swell(0.08, 0.002, 0.05)
    return room(lay(1.6, (0, 1, skin), (0, 0.9, tones), (0, 0.25, stick)), 0.5, 1.4, chance)


@sound("chest")
def chest(chance):
    """The lock gives way, the lid flies up against the wall, and it rains coins."""
    lid = glide(95 + 60 * np.exp(-time(0.3) * 30)) * swell(0.3, 0.003, 0.22)
    whoosh = noise(0.35, 400, 2400, chance, 3) * swell(0.35, 0.07, 0.22)
    rain = [(0.1 + 0.95 * at ** 1.6, 0.34 * (1 - 0.75 * at), brass(chance.choice((1568, 1760, 2093, 2349, 2637, 3136)), 0.3))
            for at in np.sort(chance.random(26))]
    box = lay(1.7, (0, 0.5, wood(587, 1.6)), (0.03, 0.1, whoosh), (0.05, 0.9, lid), (0.05, 0.7, wood(247, 0.8)))
    return room(box + lay(1.7, *rain), 0.3, 0.7, chance)


@sound("new-coin")
def new_coin(chance):
    """A coin nobody here has seen before: thrown up, it sings as it turns, and rings on the table like no copper does."""
    t = time(0.5)
    flight = ring(0.5, (1976, 1, 1.2), (1976 * 2.41, 0.4, 0.5)) * (0.55 + 0.45 * np.cos(2 * np.pi * 17 * t)) * (1 - t / 0.5) ** 0.5
    silver = ring(2.2, *((1568 * tone * side, 0.5 ** i, 2 / (1 + i)) for i, tone in enumerate((1, 2.41, 4.2)) for side in (0.9985, 1.0015)))
    gleam = [(0.62 + 0.09 * i, 0.22, ring(1.6, (hertz, 1, 1.5), (hertz * 2.71, 0.2, 0.5), attack=0.003))
             for i, hertz in enumerate((784, 1175, 1760))]
    return room(lay(2.8, (0, 0.3, flight), (0.5, 0.6, silver), (0.74, 0.3, silver), (0.86, 0.16, silver), *gleam), 0.35, 0.9, chance)


@sound("splash")
def splash(chance):
    """A carp turns over; bubbles."""
    parts = [(0, 0.5, noise(0.5, 350, 3500, chance, 4) * swell(0.5, 0.02, 0.35))]
    for _ in range(9):
        seconds, hertz = chance.uniform(0.03, 0.08), chance.uniform(420, 1300)
        t = time(seconds)
        drop = glide(hertz * (1 + 0.7 * t / seconds)) * np.sin(np.pi * t / seconds) * np.exp(-t / seconds)
        parts.append((chance.uniform(0.04, 0.5), chance.uniform(0.3, 1), drop))
    return room(lay(0.7, *parts), 0.25, 0.3, chance)


@sound("gather")
def gather(chance, hertz=784.0):
    """One coin taken up. The game plays it higher for each that follows, so it is low, round and soon over."""
    return lay(0.42, (0, 1, ring(0.4, (hertz, 1, 0.34), (hertz * 2.004, 0.32, 0.2), (hertz * 3.01, 0.16, 0.1), (hertz * 5.4, 0.1, 0.05))),
               (0, 0.16, brass(hertz * 2, 0.16)), (0, 0.2, wood(hertz)))


@sound("gathered")
def gathered(chance):
    """The purse closes over all of them."""
    purse = noise(0.22, 180, 1100, chance) * swell(0.22, 0.008, 0.14)
    return lay(0.5, (0, 0.5, purse), (0.02, 0.4, brass(1568, 0.3)), (0.06, 0.25, brass(2093, 0.22)))


@sound("drop", takes=4)
def drop(chance):
    """A coin strikes the stones, hops twice and rattles. Very soft: it happens all day."""
    leap, metal = chance.uniform(0.2, 0.34), chance.uniform(0.96, 1.05)
    hops = [(at, 0.8 ** i * 0.7, brass(1760 * metal * chance.uniform(0.98, 1.03), 0.16))
            for i, at in enumerate((0, leap, leap * 1.4, leap * 1.6)[:chance.integers(2, 5)])]
    rattle = [(hops[-1][0] + 0.05 + 0.028 * i - 0.0006 * i * i, 0.22 * 0.86 ** i, brass(1860 * metal, 0.05))
              for i in range(chance.integers(0, 10))]
    return lay(1.0, *hops, *rattle)


@sound("lucky")
def lucky(chance):
    """Two firecrackers, and a little run upwards on the chimes."""
    cracks = [(at, 0.9, noise(0.09, 500, 5000, chance, 3) * swell(0.09, 0.001, 0.05)) for at in (0, 0.07)]
    chimes = [(0.09 + 0.06 * i, 0.5, ring(1.1, (hertz, 1, 0.9), (hertz * 2.71, 0.25, 0.4), attack=0.002))
              for i, hertz in enumerate((784, 988, 1175, 1568))]
    return room(lay(1.5, *cracks, *chimes), 0.25, 0.5, chance)


@sound("house-grows")
def house_grows(chance):
    """The beams stretch, the house sits down again, and a bell under the roof has noticed."""
    creak = [(0.03 * i, 0.35, wood(hertz, 1.2)) for i, hertz in enumerate((294, 330, 392, 440, 494, 587))]
    ground = glide(62 + 50 * np.exp(-time(0.3) * 30)) * swell(0.3, 0.003, 0.25)
    bells = [(0.42 + 0.09 * i, 0.4, ring(1.3, (hertz, 1, 1.1), (hertz * 2.71, 0.25, 0.5), attack=0.002)) for i, hertz in enumerate((587, 880))]
    return room(lay(1.9, *creak, (0.4, 0.8, ground), *bells), 0.3, 0.5, chance)


@sound("star-up")
def star_up(chance):
    """A star comes down, and its lantern takes light: a run down the chimes, a warm chord, a gong far away."""
    fall = [(0.05 * i, 0.16 + 0.03 * i, ring(0.5, (hertz, 1, 0.4), (hertz * 2.71, 0.2, 0.2), attack=0.002))
            for i, hertz in enumerate((2349, 1976, 1760, 1568, 1319, 1175, 988, 880))]
    chord = [(0.55 + 0.035 * i, 0.55, ring(2.4, (hertz, 1, 2.2), (hertz * 1.004, 0.5, 2), (hertz * 2.71, 0.25, 1), attack=0.002))
             for i, hertz in enumerate((392, 587, 784, 988, 1175))]
    return room(lay(3.4, *fall, *chord, (0.55, 0.35, gong(chance, 98, 2.6))), 0.35, 0.9, chance)
