"""Sounds in place of recorded calls: two voices that take turns, as 16-bit WAV files."""
import io
import math
import struct
import wave

RATE = 8000


def recording(seconds):
    samples = bytearray()
    for i in range(int(seconds * RATE)):
        turn, place = divmod(i / RATE, 0.8)
        pitch = (300, 380)[int(turn) % 2] * (1 + 0.04 * math.sin(place * 9))
        loudness = 9000 * max(0, math.sin(place / 0.8 * math.pi)) * (0.6 + 0.4 * math.sin(place * 40))
        samples += struct.pack("<h", int(loudness * math.sin(2 * math.pi * pitch * i / RATE)))
    file = io.BytesIO()
    with wave.open(file, "wb") as sound:
        sound.setnchannels(1)
        sound.setsampwidth(2)
        sound.setframerate(RATE)
        sound.writeframes(bytes(samples))
    return file.getvalue()
