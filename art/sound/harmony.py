"""Listens for what would sound wrong: notes outside the mode, and rubbing seconds where the bar leans."""
from instruments import BAND

ROUGH = {1, 2, 6, 10, 11}                                          # semitones, octaves aside
NEAR_G = {0, 2, 7}                                                 # C, D and G: fanfares are in G, and sound over every piece


def faults(score):
    if score.key % 12 not in NEAR_G:
        yield f"{score.title}: its key must be C, D or G, or fanfares rub against it"
    tonal = {voice: notes for voice, notes in score.voices.items() if BAND[voice].kind in ("plucked", "blown")}
    mode = set(score.scale_pitches())
    for voice, notes in tonal.items():
        for note in notes:
            if not mode.issuperset(note.pitches):
                yield f"{place(score, note.beat)}: {voice} leaves the mode"
    for beat in range(0, int(score.length), max(score.beats // 2, 1)):
        heard = [(voice, pitch) for voice, notes in tonal.items() for note in notes
                 if note.beat <= beat < note.beat + note.length for pitch in note.pitches]
        for i, (voice, pitch) in enumerate(heard):
            for other, second in heard[:i]:
                if abs(pitch - second) % 12 in ROUGH:
                    yield f"{place(score, beat)}: {other} and {voice} are {abs(pitch - second)} semitones apart"


def place(score, beat):
    section = next(section for section in reversed(score.sections) if section.start <= beat)
    return f"{score.title}, section {section.name}, bar {int(beat - section.start) // score.beats + 1}, beat {int(beat) % score.beats + 1}"
