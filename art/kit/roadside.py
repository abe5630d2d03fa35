"""What the village street and the country road share."""
from mathutils import Vector

from .build import at, turn
from .palette import P


def telegraph_line(build, spots, first_stands=True):
    """Crooked poles with three wires. Without first_stands the wires begin at a pole that is already there."""
    tops = []
    for i, place in enumerate(spots):
        foot = place @ turn(1.5 * (-1) ** (i if first_stands else i + 1), 'Y')
        insulators = [foot @ at(0, y, 7.9 if y == 0 else 7.3) for y in (-.7, 0, .7)]
        tops.append([(top @ at(0, 0, .06)).translation for top in insulators])
        if i == 0 and not first_stands:
            continue
        build.lathe([(.17, -.2), (.12, 7.8)], P.log_dark, foot, sides=7)
        build.box((.14, 1.7, .14), P.log_dark, foot @ at(0, 0, 7.1), bevel=.02)
        build.snow(.8, .8, .28, foot, grid=.3)
        build.snow(.24, 1.7, .12, foot @ at(0, 0, 7.16), grid=.3)
        for top in insulators:
            build.lathe([(.05, 0), (.07, .06), (.03, .12), (.05, .17), (0, .2)], P.white, top @ at(0, 0, -.1), sides=7)
    for left, right in zip(tops, tops[1:]):
        for a, b in zip(left, right):
            build.rod([a.lerp(b, t / 8) - Vector((0, 0, 4 * .9 * t / 8 * (1 - t / 8))) for t in range(9)], .035, P.iron, sides=3)
