"""Writes a MIDI file and has it played into an array of samples."""
import struct
import subprocess
import tempfile
from pathlib import Path

import samples

SOUNDFONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
TICKS = 1000                                                    # a second


def render(events):
    """events: (seconds, midi bytes). Returns stereo samples, as dry as in a studio."""
    with tempfile.TemporaryDirectory() as folder:
        piece, sound = Path(folder, "piece.mid"), Path(folder, "piece.wav")
        piece.write_bytes(file(events))
        subprocess.run(["fluidsynth", "-niq", "-g", "0.5", "-r", str(samples.RATE), "-O", "float", "-T", "wav",
                        "-o", "synth.dynamic-sample-loading=1", "-o", "synth.chorus.active=0", "-o", "synth.reverb.active=0",
                        "-F", str(sound), SOUNDFONT, str(piece)], check=True, stdout=subprocess.DEVNULL)
        return samples.read(sound)


def file(events):
    track, now = bytearray(), 0
    for seconds, message in sorted(events):
        tick = max(round(seconds * TICKS), 0)
        track += variable_length(tick - now) + bytes(message)
        now = tick
    track += variable_length(4 * TICKS) + b"\xff\x2f\x00"        # room for the last note to die away
    tempo = b"\x00\xff\x51\x03" + (1_000_000).to_bytes(3, "big")
    return (b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS)
            + b"MTrk" + struct.pack(">I", len(tempo) + len(track)) + tempo + track)


def variable_length(value):
    digits = [value & 127]
    while value := value >> 7:
        digits.append(value & 127 | 128)
    return bytes(reversed(digits))
