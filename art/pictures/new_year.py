"""What the television shows at the New Year: fireworks over a village in the snow. It ends as it begins.

    /usr/bin/python3 pictures/new_year.py       writes assets/pictures/NewYear.png
"""
import math
import random

from PIL import ImageColor

from flipbook import BLUE, RED, WHITE, YELLOW, Frame, flip_book

SECONDS = 4
WIDTH, HEIGHT = 160, 90
NIGHT, DUSK, FOREST, SNOW, WALL = "#4a2458", "#e07a4e", "#3a2350", "#e8c8d8", "#8a3c34"
BLOOMS = (30, 24, 21, YELLOW, 0), (82, 30, 17, RED, .35), (128, 22, 23, "#ffd98a", .6), (60, 14, 14, BLUE, .8), (104, 12, 15, "#f08ab0", .15)     # place, size, colour, when


def mix(a, b, share):
    a, b = ImageColor.getrgb(a), ImageColor.getrgb(b)
    return "#%02x%02x%02x" % tuple(round(x + (y - x) * share) for x, y in zip(a, b))


def sky(y):
    return mix(NIGHT, DUSK, min(1, max(0, y / 66)) ** 1.4)


def bloom(frame, x, y, size, colour, age):
    """A firework: its sparks fly out, sink and go out."""
    out, left = size * (1 - (1 - age) ** 3), 1 - age ** 2
    for ring, count in ((1, 14), (.62, 9), (.3, 5)):
        for i in range(count):
            angle = 2 * math.pi * i / count + ring
            at = x + out * ring * math.cos(angle), y + out * ring * math.sin(angle) + 7 * age * age
            frame.ball(*at, 2.3 * left + .3, mix(sky(at[1]), colour, .5 * left))
            frame.ball(*at, 1.3 * left, mix(colour, WHITE, .5 * left))


def house(frame, x, y, wide):
    frame.box(x, y - wide * .5, wide, wide * .5, WALL)
    frame.shape([(x - 3, y - wide * .48), (x + wide / 2, y - wide * .95), (x + wide + 3, y - wide * .48)], SNOW)
    for i in (.2, .6):
        frame.box(x + wide * i, y - wide * .36, wide * .2, wide * .2, "#ffd070")


def village(t):
    frame = Frame(WIDTH, HEIGHT, NIGHT)
    for y in range(HEIGHT):
        frame.box(0, y, WIDTH, 1, sky(y))
    for x, y, size, colour, when in BLOOMS:
        bloom(frame, x, y, size, colour, (t / SECONDS * 2 + when) % 1)
    for i in range(17):
        x, tall = i * 10 - 2, 15 + i * 7 % 10
        frame.shape([(x - 6, 72), (x, 72 - tall), (x + 6, 72)], FOREST)
    frame.box(0, 71, WIDTH, HEIGHT, SNOW)
    frame.ball(80, 130, 140, SNOW, .45)
    for x, y, wide in ((14, 76, 24), (62, 73, 18), (112, 75, 26)):
        house(frame, x, y, wide)
    dice = random.Random(4)
    for _ in range(34):
        x, y, falls = dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT), dice.choice((1, 1, 2))
        frame.ball(x + 2 * math.sin(2 * math.pi * t / SECONDS + y), (y + falls * HEIGHT * t / SECONDS) % HEIGHT, .6 + .3 * falls, WHITE)
    return frame


flip_book("NewYear", SECONDS, village)
