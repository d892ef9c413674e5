"""The band. A score calls its voices by these names; 'flute 2' is a second flute."""
from dataclasses import dataclass


@dataclass(frozen=True)
class Instrument:
    program: int            # in the soundfont, counted from 0
    kind: str               # plucked rings on, blown breathes, struck is over at once, gong is ours
    level: float            # how loud it is in the mix, in decibels beside the melody
    octave: int = 0         # how far it sounds from what is written
    pan: int = 64           # 0 left, 127 right
    room: int = 50          # how far back in the courtyard it stands, 0 to 127


BAND = {
    "flute": Instrument(73, "blown", 0, octave=1, pan=72, room=70),
    "pan pipes": Instrument(75, "blown", -1, octave=1, pan=56, room=95),
    "bamboo": Instrument(77, "blown", 0, pan=70, room=80),               # shakuhachi
    "bassoon": Instrument(70, "blown", -1, octave=-1, pan=48, room=45),
    "cello": Instrument(42, "blown", -6, octave=-1, pan=44, room=70),
    "koto": Instrument(107, "plucked", -3, pan=46, room=45),
    "pipa": Instrument(106, "plucked", -1, pan=76, room=40),             # shamisen
    "sitar": Instrument(104, "plucked", -5, octave=-1, pan=40, room=50),
    "dulcimer": Instrument(15, "plucked", -3, pan=84, room=55),
    "harp": Instrument(46, "plucked", -4, pan=52, room=60),
    "celesta": Instrument(8, "plucked", -4, octave=1, pan=82, room=80),
    "kalimba": Instrument(108, "plucked", -5, pan=88, room=45),
    "pizzicato": Instrument(45, "plucked", -5, octave=-1, pan=60, room=40),
    "bass": Instrument(32, "plucked", -6, octave=-2, pan=64, room=25),
    "bell": Instrument(14, "plucked", -8, pan=90, room=100),
    "block": Instrument(115, "struck", -9, pan=96, room=45),
    "marimba": Instrument(12, "plucked", -2, octave=-1, pan=64, room=45),
    "drum": Instrument(116, "struck", -7, octave=-1, pan=58, room=55),
    "gong": Instrument(0, "gong", -9, octave=-2),
}


def find(voice):
    return BAND[voice.rstrip(" 23")]
