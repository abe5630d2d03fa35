"""The father's plan of attack: a printed map on rollers, drawn over with a red pencil."""
import math

from mathutils import Vector

from . import ornaments
from .build import BRASS, at, turn
from .grain import PLAIN, PLASTER
from .palette import P, mix

WIDE, TALL = 2.1, 1.4
PAPER = P.fur * .74


def field_map(build, place):
    """place: its middle on the wall."""
    sheet = place @ at(0, -.03)
    build.box((WIDE, .012, TALL), PAPER, sheet, bevel=0, vary=0, grain=PLASTER)
    for end in (-1, 1):
        rod = sheet @ at(0, -.005, end * TALL / 2) @ turn(90, 'Y')
        build.lathe([(.028, -WIDE / 2 - .05), (.028, WIDE / 2 + .05)], P.log_dark, rod, sides=12)
        for side in (-1, 1):
            build.ball(.045, P.log_dark, rod @ at(0, 0, side * (WIDE / 2 + .07)), sides=12)
    cord = [(-WIDE / 2 + .1, TALL / 2 + .02), (0, TALL / 2 + .26), (WIDE / 2 - .1, TALL / 2 + .02)]
    build.rod([sheet @ Vector((x, -.005, z)) for x, z in cord], .009, P.red * .7, sides=5)
    build.ball(.026, P.gold * .6, sheet @ at(0, -.01, TALL / 2 + .27), sides=10, finish=BRASS)

    def ink(layer, colour, *points):
        build.paint(points, colour, sheet @ at(0, -.008 - .0012 * layer), grain=PLAIN)

    def line(layer, colour, wide, *points):
        for (x0, z0), (x1, z1) in zip(points, points[1:]):
            long = math.hypot(x1 - x0, z1 - z0)
            u, v = (z0 - z1) / long * wide / 2, (x1 - x0) / long * wide / 2
            ink(layer, colour, (x0 - u, z0 - v), (x1 - u, z1 - v), (x1 + u, z1 + v), (x0 + u, z0 + v))

    def shore(x, z, wide, high, seed, sides=18):
        """A round shape with bays."""
        for i in range(sides):
            a = 2 * math.pi * i / sides
            r = 1 + .13 * math.sin(2 * a + seed) + .08 * math.sin(5 * a + seed * 2)
            yield x + wide * r * math.cos(a), z + high * r * math.sin(a)

    printed = P.sheepskin_dark * .9
    for x, z, wide, high, seed in ((-.66, .32, .27, .22, 1), (.62, -.36, .30, .20, 4), (.12, .47, .20, .11, 2)):       # woods
        ink(1, mix(PAPER, P.sage, .75), *shore(x, z, wide, high, seed))
    for i in range(4):      # a hill
        ring = [*shore(.60, .27, .30 - .07 * i, .22 - .052 * i, 3)]
        ink(1 + i, mix(PAPER, P.straw_hair, .16 + .15 * i), *ring)
    lake = [*shore(-.12, -.12, .25, .15, 5.5)]
    line(2, P.blue * .62, .022, (-1.03, -.42), (-.80, -.33), (-.62, -.36), (-.45, -.24), (-.30, -.18))
    line(2, P.blue * .62, .022, (.06, -.02), (.22, .06), (.28, .20), (.27, .36), (.38, .52), (.40, .67))
    ink(3, P.blue * .62, *shore(-.12, -.12, .262, .162, 5.5))
    ink(4, P.sky * .72, *lake)
    fish = place @ at(-.12, -.047, -.12)
    build.paint([(-.09, 0), (-.03, .03), (.05, .012), (.09, .032), (.085, 0), (.09, -.032), (.05, -.012), (-.03, -.03)], P.blue * .5, fish, grain=PLAIN)
    for dash in range(9):       # a road
        x = -1.0 + dash * .235
        line(3, printed, .014, (x, -.56 + .05 * math.sin(x * 4)), (x + .17, -.56 + .05 * math.sin((x + .17) * 4)))
    for x, z in ((-.78, .25), (-.62, .42), (-.54, .24), (-.70, .12), (.50, -.40), (.66, -.28), (.78, -.42), (.08, .44), (.20, .47)):
        ink(5, P.fir * .8, (x - .035, z), (x + .035, z), (x, z + .10))
    for x, z in ((-.30, .30), (-.19, .36), (-.12, .27), (.26, -.42), (.16, -.36)):
        ink(5, printed, (x - .032, z), (x + .032, z), (x + .032, z + .04), (x - .032, z + .04))
        ink(5, P.brick * .8, (x - .045, z + .04), (x + .045, z + .04), (x, z + .085))
    for x in (-.7, -.35, 0, .35, .7):
        line(6, mix(PAPER, printed, .45), .004, (x, -.64), (x, .64))
    for z in (-.42, -.07, .28):
        line(6, mix(PAPER, printed, .45), .004, (-1, z), (1, z))
    for a, b in (((-1, -.65), (1, -.65)), ((1, -.65), (1, .65)), ((1, .65), (-1, .65)), ((-1, .65), (-1, -.65))):
        line(6, printed, .012, a, b)
    for i in range(8):      # the compass
        long = .10 if i % 2 == 0 else .055
        a = math.pi / 4 * i
        tip, left, right = ((.86 + r * math.sin(a + t), .50 + r * math.cos(a + t)) for r, t in ((long, 0), (.02, -.8), (.02, .8)))
        ink(7, P.red * .7 if i == 0 else printed, tip, left, (.86, .50), right)

    def arrow(colour, *way):
        """Bent, broad and confident."""
        line(8, colour, .036, *way)
        for x, z in way[1:-1]:
            ink(8, colour, *[(x + .018 * math.cos(a), z + .018 * math.sin(a)) for a in (math.pi * i / 4 for i in range(8))])
        (x0, z0), (x1, z1) = way[-2:]
        long = math.hypot(x1 - x0, z1 - z0)
        u, v = (x1 - x0) / long, (z1 - z0) / long
        ink(8, colour, (x1 + .11 * u, z1 + .11 * v), (x1 - .06 * v, z1 + .06 * u), (x1 + .06 * v, z1 - .06 * u))
    arrow(P.red * .8, *[(-.86 + .62 * t, -.12 + .36 * math.sin(t * 1.9) - .1 * t) for t in (i / 7 for i in range(8))])
    arrow(P.red * .8, *[(-.72 + 1.16 * t, -.50 + .16 * math.sin(t * 3) + .30 * t * t) for t in (i / 7 for i in range(8))])
    for i in range(3):      # the enemy's trenches
        line(8, P.blue * .5, .022, *[(.53 + .10 * i + .025 * (k % 2), -.12 + .05 * i + .055 * k) for k in range(5)])
    for x, z, colour in ((-.90, -.15, P.red), (-.76, -.52, P.red), (.62, .30, P.blue)):     # little flags on pins
        pin = sheet @ at(x, -.02, z)
        build.rod([pin @ Vector((0, .012, 0)), pin @ Vector((0, -.05, .13))], .005, P.steel * .6, sides=5)
        build.outline([(0, .06), (.10, .095), (0, .13)], .006, colour, pin @ at(0, -.036), bevel=0, vary=0, grain=PLAIN)
    ornaments.disc(build, sheet @ at(0, -.02), P.red, .60, -.02, .03, 12)
