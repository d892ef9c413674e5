"""The band. A score calls its voices by these names."""
from dataclasses import dataclass


@dataclass(frozen=True)
class Instrument:
    program: int | str      # in the soundfont, counted from 0; or one of our own sounds
    kind: str               # plucked rings on, blown breathes, struck is over at once, ours is synthesised
    level: float            # how loud it is in the mix, in decibels beside the melody
    octave: int = 0         # how far it sounds from what is written
    pan: int = 64           # 0 left, 127 right
    room: float = 0.35      # how much of the courtyard is heard with it: 0 at the ear, 1 far away
    lowest: int = 0         # what would be lower than this sounds an octave higher: small loudspeakers have no 50 Hz

    def reach(self, pitch):
        """The pitch that sounds for a written one."""
        pitch += 12 * self.octave
        return pitch if pitch >= self.lowest else pitch + 12


BAND = {
    "flute": Instrument(73, "blown", -2, pan=72, room=0.5),
    "pan pipes": Instrument(75, "blown", -4, pan=56, room=0.67),
    "bamboo": Instrument(77, "blown", -3, pan=70, room=0.57),              # shakuhachi
    "bassoon": Instrument(70, "blown", -2, octave=-1, pan=48, room=0.32),
    "cello": Instrument(42, "blown", -7, octave=-2, pan=56, room=0.4, lowest=36),
    "koto": Instrument(107, "plucked", -0.5, pan=46, room=0.32),
    "pipa": Instrument(106, "plucked", 0, pan=76, room=0.28),              # shamisen
    "sitar": Instrument(104, "plucked", -5, octave=-1, pan=40, room=0.35),
    "dulcimer": Instrument(15, "plucked", 0, pan=84, room=0.39),
    "harp": Instrument(46, "plucked", -1.5, pan=52, room=0.43),
    "celesta": Instrument(8, "plucked", -2.5, octave=1, pan=82, room=0.57),
    "kalimba": Instrument(108, "plucked", -10, pan=88, room=0.32),
    "pizzicato": Instrument(45, "plucked", -5, octave=-2, pan=60, room=0.28, lowest=36),
    "bell": Instrument("bell", "ours", -12, pan=90, room=0.71),
    "block": Instrument(115, "struck", -14, pan=96, room=0.32),
    "marimba": Instrument(12, "plucked", -2, octave=-1, pan=64, room=0.32),
    "drum": Instrument(116, "struck", -7, pan=58, room=0.39),
    "gong": Instrument("gong", "ours", -9, octave=-2, room=0.6),
}
