"""Reads a score in plain text: numbered notation, as Chinese musicians write it. README.md explains the signs."""
import math
import re
from dataclasses import dataclass, field
from pathlib import Path

STEPS = {1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11}           # semitones above 1
LETTERS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
TONE = re.compile(r"(\d)([',]*)")
APART = 6                                                      # seconds at least between two sections: each rings out alone


@dataclass
class Note:
    beat: float
    length: float
    pitches: list
    ornament: str = ""


@dataclass
class Section:
    name: str
    start: int                                                 # beats
    end: int


@dataclass
class Score:
    title: str = ""
    key: int = 60                                              # the pitch of 1
    scale: list = field(default_factory=lambda: [1, 2, 3, 5, 6])
    beats: int = 4                                             # in a bar
    tempo: float = 72
    swing: float = 0.0                                         # how late the second half of a beat comes, in beats
    forms: list = field(default_factory=list)                  # each an order of sections: the game plays another one every time
    voices: dict = field(default_factory=dict)                 # name -> notes
    sections: list = field(default_factory=list)

    @property
    def length(self):
        return self.sections[-1].end

    def scale_pitches(self):
        """Every pitch of the mode, low to high."""
        return [p for p in range(12, 116) if (p - self.key) % 12 in {STEPS[s] for s in self.scale}]


def read(path):
    score, sections, section = Score(), {}, None
    for number, line in enumerate(Path(path).read_text(encoding="utf-8").splitlines(), 1):
        line = line.split("#")[0].strip()
        if not line:
            continue
        where = f"{Path(path).name}:{number}"
        if line.startswith("["):
            name, _, model = (part.strip() for part in line.strip("[]").partition("="))
            section = sections[name] = dict(sections[model]) if model else {}
        elif section is None:
            read_heading(score, line)
        else:
            voice, bars = line.split("|", 1)
            section[voice.strip()] = read_bars(score, bars, where)
    play(score, sections)
    return score


def read_heading(score, line):
    word, value = line.split(None, 1)
    if word == "key":
        score.key = LETTERS[value[0]] + 12 * (int(value[-1]) + 1) + ("#" in value) - ("b" in value)
    elif word == "scale":
        score.scale = [int(step) for step in value.split()]
    elif word == "form":
        score.forms.append(value.split())
    elif word == "title":
        score.title = value
    else:
        setattr(score, word, type(getattr(score, word))(value))


def read_bars(score, text, where):
    """A voice's bars, each a list of beats, each a list of (pitches or None for a held note, ornament)."""
    bars = []
    for bar in text.strip().strip("|").split("|"):
        beats = bar.split()
        if beats == ["%"]:
            bars.append(bars[-1])
            continue
        if beats == ["0"]:
            beats *= score.beats
        if len(beats) != score.beats:
            raise SystemExit(f"{where}: the bar '{bar.strip()}' has {len(beats)} beats, not {score.beats}")
        bars.append([read_beat(score, beat, where) for beat in beats])
    return bars


def read_beat(score, text, where):
    signs = re.findall(r"(\((?:\d[',]*)+\)|\d[',]*|-)([~^/?]*)", text)
    if "".join(sign + ornament for sign, ornament in signs) != text:
        raise SystemExit(f"{where}: '{text}' is no beat")
    return [(None if sign == "-" else pitches(score, sign), ornament) for sign, ornament in signs]


def pitches(score, sign):
    return [score.key + STEPS[int(step)] + 12 * (marks.count("'") - marks.count(","))
            for step, marks in TONE.findall(sign) if step != "0"]


def play(score, sections):
    """Lays the sections one after the other, each once."""
    start = 0
    for name, section in sections.items():
        longest = max(len(bars) for bars in section.values())
        for voice, bars in section.items():
            notes = score.voices.setdefault(voice, [])
            for b, bar in enumerate(bars):
                for i, beat in enumerate(bar):
                    for j, (tones, ornament) in enumerate(beat):
                        at, length = start + b * score.beats + i + j / len(beat), 1 / len(beat)
                        if tones is None:
                            if notes:
                                notes[-1].length += length
                        else:
                            notes.append(Note(at, length, tones, ornament))
        score.sections.append(Section(name, start, start + longest * score.beats))
        start += (longest + math.ceil(APART * score.tempo / 60 / score.beats)) * score.beats
    for voice, notes in score.voices.items():
        score.voices[voice] = [note for note in notes if note.pitches]     # rests have done their work
