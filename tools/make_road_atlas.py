#!/usr/bin/env python3
"""Paints the road's textures under content/Road: Atlas.png, which all parts of the road share, and Water.png; and the
view all round it, content/Textures/Sky.png.

Every part of the atlas tells at a glance when it is mirrored, smeared or torn: floors and strips have a yellow edge on
their left and a white one on their right, and their squares are one unit wide. The rectangles are those of
content/Road/TrackMaterials.xml.
"""
import math
import pathlib
import struct
import zlib

CONTENT = pathlib.Path(__file__).resolve().parent.parent / "content"
FOLDER = CONTENT / "Road"


def noise(x, y, seed=0):
    n = (x * 374761393 + y * 668265263 + seed * 974634777) & 0xFFFFFFFF
    n = ((n ^ (n >> 13)) * 1274126177) & 0xFFFFFFFF
    return ((n ^ (n >> 16)) & 0xFFFF) / 0xFFFF


def shade(colour, light):
    return tuple(max(0, min(255, round(c * light))) for c in colour)


def near(value, line, width):
    return abs(value - line) < width / 2


# Each painter is given the place within its rectangle, from 0 to 1 from the left and from the top, and the pixel.
def floor(u, v, x, y):  # 12 units across, 16 along
    across, along = u * 12, v * 16
    light = 0.93 + 0.1 * noise(x // 3, y // 3)
    if near(across, 0.75, 0.22):
        return shade((240, 190, 40), light)
    if near(across, 11.25, 0.22):
        return shade((235, 238, 245), light)
    if near(across, 4.5, 0.14) or near(across, 7.5, 0.14):  # between the lanes
        return shade((200, 205, 215) if along % 4 < 2 else (118, 124, 138), light)
    tile = 1.0 if (int(across) + int(along)) % 2 else 0.94
    joint = 0.8 if min(across % 1, 1 - across % 1) < 0.03 or min(along % 1, 1 - along % 1) < 0.03 else 1.0
    return shade((126, 132, 148), light * tile * joint)


def kerb(u, v, x, y):  # 1 unit across, 16 along
    light = 0.92 + 0.12 * noise(x // 2, y // 2, 1)
    return shade((205, 70, 55) if int(v * 8) % 2 else (236, 232, 224), light * (0.8 if u < 0.06 or u > 0.94 else 1))


def grass(u, v, x, y):  # 8 units across, 16 along
    light = 0.75 + 0.3 * noise(x // 3, y // 3, 2) + 0.1 * noise(x // 24, y // 24, 3)
    if noise(x // 4, y // 4, 4) > 0.992:
        return 250, 235, 130
    return shade((96, 158, 72), light)


def roof(u, v, x, y):
    light = 0.9 + 0.1 * noise(x // 2, y // 2, 5)
    return shade((72, 96, 140), light * (0.75 if v * 16 % 1 < 0.1 or u * 4 % 1 < 0.06 else 1))


def wall(u, v, x, y):  # 128 along the road, 200 down
    row = int(v * 20)
    brick = (u * 16 + 0.5 * (row % 2)) % 1
    light = (0.8 + 0.25 * noise(int(u * 16 + 0.5 * (row % 2)), row, 6)) * (1 - 0.5 * v)
    if v * 20 % 1 < 0.1 or brick < 0.05:
        return shade((96, 82, 76), light)
    return shade((188, 124, 92) if v > 0.03 else (236, 232, 224), light)


def cave(u, v, x, y):  # left wall, roof, right wall; 32 along
    light = 0.72 + 0.3 * noise(x // 6, y // 6, 7) + 0.1 * noise(x // 30, y // 30, 8)
    if near(u, 0.25, 0.012):
        return 240, 190, 40
    if near(u, 0.75, 0.012):
        return 235, 238, 245
    beam = v * 4 % 1 < 0.1
    return shade((110, 84, 60) if beam else (128, 112, 130), light)


def hill(u, v, x, y):  # its left column lies at the road
    light = 0.8 + 0.25 * noise(x // 4, y // 4, 9) + 0.1 * noise(x // 32, y // 32, 10)
    snow = u + 0.1 * math.sin(v * 2 * math.pi * 3) > 0.8
    return shade((238, 242, 248) if snow else (110, 150, 80) if u < 0.45 else (142, 128, 108), light)


def cavern(u, v, x, y):
    light = 0.7 + 0.3 * noise(x // 8, y // 8, 11)
    return shade((90, 84, 120), light * (1.4 if noise(x // 3, y // 3, 12) > 0.995 else 1))


ATLAS = [  # x, y, width, height in pixels from the upper left corner
    (4, 4, 504, 504, floor),
    (516, 4, 56, 504, kerb),
    (580, 4, 248, 504, grass),
    (836, 4, 184, 504, roof),
    (4, 516, 504, 248, wall),
    (516, 516, 504, 248, cave),
    (4, 772, 504, 248, hill),
    (516, 772, 504, 248, cavern),
]


def atlas_pixel(x, y):
    for left, top, width, height, paint in ATLAS:
        if left - 4 <= x < left + width + 4 and top - 4 <= y < top + height + 4:
            px, py = min(max(x, left), left + width - 1), min(max(y, top), top + height - 1)
            return paint((px - left + 0.5) / width, (py - top + 0.5) / height, px, py)
    return 255, 0, 255


def water_pixel(x, y):  # goes on at its edges
    a, b = x / 256 * 2 * math.pi, y / 256 * 2 * math.pi
    wave = math.sin(3 * a + 2 * math.sin(2 * b)) + math.sin(4 * b + 1.5 * math.sin(3 * a)) + math.sin(2 * a - 3 * b)
    crest = max(0, wave - 1.7) * 90
    return shade((60 + crest, 140 + crest, 190 + crest), 1 + 0.07 * wave)


def mix(one, other, share):
    share = max(0, min(1, share))
    return tuple(a + (b - a) * share for a, b in zip(one, other))


def apart(x, other):  # the picture goes on at its sides
    return (x - other + 512) % 1024 - 512


def ridge(x, peaks, height, seed):  # of hills along the horizon, in pixels
    hills = ((noise(i, 0, seed), (i + 0.8 * noise(i, 1, seed)) * 1024 / peaks) for i in range(peaks))
    rough = 2 * math.sin(x * math.pi / 32) + math.sin(x * math.pi / 16 * 1.5)
    return rough + max(height * (0.5 + 0.5 * tall) - 0.45 * abs(apart(x, at)) for tall, at in hills)


PUFFS = [  # of the clouds: each is a heap of balls, flat below
    (x + (n - 2) * size * 0.75, y, size * (0.45 + 0.5 * noise(n, i, 21) + (0.25 if n == 2 else 0)), y)
    for i, (x, y, size) in enumerate(((90, 98, 15), (330, 128, 20), (470, 82, 11), (640, 140, 24), (800, 92, 14),
                                      (960, 150, 20), (200, 215, 30), (540, 240, 34), (860, 260, 32)))
    for n in range(5)
]


def cloud(x, up):  # how thick, and how bright
    thick, bright = 0, 0
    for at, height, size, base in PUFFS:
        if abs(up - height) > size:
            continue
        inside = size - math.hypot(apart(x, at), up - height)
        thick = max(thick, min(inside / 2, (up - base) / 1.5 + 0.5))
        bright = max(bright, min(1, (up - base) / size))
    return max(0, min(1, thick)), bright


HAZE = 184, 204, 230  # the colour of the fog


def sky_pixel(x, y):  # the middle row is the horizon; it stands three times around the road
    up = 511.5 - y
    if up < ridge(x, 9, 22, 31):  # near hills, and the valleys below them
        colour = mix((158, 188, 184), (100, 150, 92), 0.1 - up / 170)
    elif up < ridge(x, 11, 62, 33):
        colour = mix((178, 199, 222), (134, 164, 198), up / 60)
    else:
        colour = mix(mix(HAZE, (104, 170, 232), up / 160), (52, 116, 206), up / 350 - 0.3)
        thick, bright = cloud(x, up)
        colour = mix(colour, mix((214, 226, 240), (255, 255, 255), bright * 2), thick * 0.92)
    return tuple(round(c) for c in colour)


def write_png(path, size, pixel):
    rows = b"".join(b"\0" + bytes(c for x in range(size) for c in pixel(x, y)) for y in range(size))

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    header = struct.pack(">IIBBBBB", size, size, 8, 2, 0, 0, 0)
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


FOLDER.mkdir(parents=True, exist_ok=True)
write_png(FOLDER / "Atlas.png", 1024, atlas_pixel)
write_png(FOLDER / "Water.png", 256, water_pixel)
write_png(CONTENT / "Textures" / "Sky.png", 1024, sky_pixel)
