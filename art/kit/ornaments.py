"""What is painted flat on things: dots, flowers and leaves."""
import math

from .build import at, turn
from .palette import P


def patch(build, place, colour, *points):
    build.paint(points, colour, place @ at(0, -.003))


def disc(build, place, colour, x, z, radius, sides=10):
    patch(build, place, colour, *[(x + radius * math.cos(a), z + radius * math.sin(a)) for a in (2 * math.pi * i / sides for i in range(sides))])


def flower(build, place, size=.12, petals=P.red, heart=P.gold):
    """A painted flower, flat on a door or a chest."""
    right = [(.08, -.46), (.20, -.27), (.32, -.02), (.355, .15), (.31, .31), (.17, .41)]
    petal = [(size * x, size * z) for x, z in right + [(0, .38)] + [(-x, z) for x, z in right[::-1]]]
    for i in range(5):
        middle = place @ turn(i * 72, 'Y') @ at(0, -.006, size * .55)
        build.paint(petal, petals, middle)
        build.paint([(size * x, size * z) for x, z in ((0, -.4), (.045, -.1), (0, .16), (-.045, -.1))], petals * .62, middle @ at(0, -.003))
    build.paint([(size * .2 * math.cos(a), size * .2 * math.sin(a)) for a in (i * math.pi / 6 for i in range(12))], heart, place @ at(0, -.012))


def sprig(build, place, size=.3):
    """A flower between two leaves."""
    for side in (-1, 1):
        bow = [(0, 0), (.25, .09), (.5, .13), (.72, .10), (.95, .02), (.72, -.06), (.5, -.11), (.25, -.09)]
        build.paint([(side * size * x, size * z) for x, z in bow], P.fir, place @ at(0, -.005))
    flower(build, place @ at(0, -.004), size * .8)


def berry_branch(build, place, tall, leaves=P.fir, berries=P.red):
    """A painted stalk with pairs of leaves, and berries on both sides and on top. place: its middle."""
    foot = place @ at(0, -.004, -tall / 2)
    build.paint([(-.009, 0), (.009, 0), (.005, tall * .88), (-.005, tall * .88)], leaves, foot)
    pairs = max(2, round(tall / .26))
    for i in range(pairs):
        up, size = tall * (.08 + .76 * i / pairs), 1 - .45 * i / pairs
        for side in (-1, 1):
            leaf = (0, 0), (.07, .075), (.17, .105), (.25, .07), (.16, .02), (.07, -.005)
            build.paint([(side * size * x, up + size * z) for x, z in leaf], leaves * (1 if i % 2 else 1.35), foot)
            stalk = (.01, .10), (.10, .175), (.105, .165), (.015, .085)
            build.paint([(side * size * x, up + size * z) for x, z in stalk], leaves, foot @ at(0, .001))
            disc(build, foot, berries, side * size * .12, up + size * .185, .034 * size, 9)
    for x, z in ((-.035, .93), (.035, .93), (0, .985)):
        disc(build, foot, berries, x, tall * z, .032, 9)
