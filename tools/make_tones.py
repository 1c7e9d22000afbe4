#!/usr/bin/env python3
"""Writes the sample sounds under content/Audios: plain tones, so that every sound of the game can be told apart."""
import math
import pathlib
import struct
import wave

RATE = 22050
FOLDER = pathlib.Path(__file__).resolve().parent.parent / "content" / "Audios"

# name: notes as (hertz, seconds)
SOUNDS = {
    "click": [(880, 0.05)],
    "coin": [(988, 0.06), (1319, 0.14)],
    "hurt": [(220, 0.08), (165, 0.17)],
    "jump": [(330, 0.05), (440, 0.05), (587, 0.08)],
    "boom": [(110, 0.15), (82, 0.25)],
    "win": [(523, 0.12), (659, 0.12), (784, 0.3)],
    "fail": [(392, 0.15), (311, 0.15), (262, 0.3)],
    "menu": [(262, 0.5), (330, 0.5), (392, 0.5), (330, 0.5)],
    "run": [(196, 0.25), (247, 0.25), (294, 0.25), (392, 0.25)] * 2,
}


def samples(notes):
    for hertz, seconds in notes:
        count = round(seconds * RATE)
        for i in range(count):
            edge = min(1, i / 100, (count - i) / 100)  # no clicks between the notes
            yield round(9000 * edge * math.sin(2 * math.pi * hertz * i / RATE))


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    for name, notes in SOUNDS.items():
        with wave.open(str(FOLDER / f"{name}.wav"), "wb") as out:
            out.setnchannels(1)
            out.setsampwidth(2)
            out.setframerate(RATE)
            out.writeframes(b"".join(struct.pack("<h", s) for s in samples(notes)))


if __name__ == "__main__":
    main()
