"""Things to sit and lie on. At the origin, front towards -Y."""
import math

from . import trinkets
from .build import at, turn
from .grain import WEAVE
from .palette import P


def cushion(build, size, colour, place=at(), button=None):
    """A soft block: round edges, and the light does the rest."""
    build.box(size, colour, place, bevel=min(size) * .42, segments=3, vary=.04, grain=WEAVE)
    if button is not None:
        build.lathe([(.05, 0), (.035, .03), (0, .04)], button, place @ at(0, -size[1] / 2 + .005) @ turn(90, 'X'), sides=12)


def sofa(build, wide, deep, high, seat=.85, colour=P.berry):
    """The father's sofa: three flat cushions, worn in the middle, and one foot that has been a pile of books for years."""
    inner, back = wide - .56, deep / 2 - .24
    build.box((wide - .1, deep - .12, .34), colour * .7, at(0, 0, .36), bevel=.06, segments=2, grain=WEAVE)
    for i in (-1, 0, 1):
        size = (inner / 3 - .015, deep - .44, .34)
        cushion(build, size, colour * (1.08, 1.08, 1.12), at(i * inner / 3, -.18, seat - .17 - .02 * (i == 0)))
        cushion(build, (inner / 3 - .02, .34, high - seat + .1), colour, at(i * inner / 3, back, (high + seat) / 2 - .06) @ turn(-6, 'X'), P.gold)
    for side in (-1, 1):
        x = side * (wide / 2 - .15)
        build.box((.26, deep - .1, .86), colour * .92, at(x, 0, .62), bevel=.10, segments=2, grain=WEAVE)
        build.lathe([(.17, -deep / 2 + .06), (.18, deep / 2 - .06), (.14, deep / 2 - .01)], colour, at(x, 0, 1.06) @ turn(90, 'X'), sides=20,
                    grain=WEAVE)
        build.ball((.09, .03, .09), P.log_dark, at(x, -deep / 2 + .01, 1.06), sides=14)
        for y in (-1, 1):
            if (side, y) != (1, -1):
                build.lathe([(.05, 0), (.08, .2)], P.log_dark, at(x, y * (deep / 2 - .16)), sides=8)
    for i, tint in enumerate((P.blue, P.fir, P.gold * .8, P.plum)):
        build.box((.26, .34, .048), tint, at(wide / 2 - .18, -deep / 2 + .22, .026 + i * .05) @ turn(i * 17 - 20, 'Z'), bevel=.008)
    throw(build, at(-wide / 2 + .78, back, 0), seat, high)
    bolster(build, at(wide / 2 - .58, back - .34, seat + .3) @ turn(-24, 'Z') @ turn(-18, 'X'), P.mustard)


def bolster(build, place, colour, size=.6):
    """A square cushion that stands on its edge, with an embroidered star."""
    cushion(build, (size, .2, size), colour, place)
    trinkets.star(build, place @ at(0, -.082), size * .27, P.fur)


def patchwork(*tints):
    return lambda i, j: tints[(i * 2 + j * 3 + i * j // 3) % len(tints)]


def throw(build, place, seat, high):
    """A crocheted blanket of squares over the back of a sofa. place: on the floor below the middle of that back."""
    way = [(-.33, seat), (-.235, seat + .05), (-.215, seat + .28), (-.19, high - .3), (-.165, high - .08), (-.08, high + .06), (.14, high + .05)]
    build.sheet(4, len(way) - 1, lambda u, v: ((u - .5) * .84, *way[round(v * (len(way) - 1))]), patchwork(P.mustard, P.berry, P.fur, P.red, P.plum), place)


def armchair(build, place, colour, wide=1.5, deep=1.3):
    build.box((wide - .1, deep - .1, .36), colour * .7, place @ at(0, 0, .38), bevel=.06, grain=WEAVE)
    cushion(build, (wide - .5, deep - .25, .3), colour * 1.15, place @ at(0, -.12, .68))
    cushion(build, (wide - .3, .34, 1.35), colour, place @ at(0, deep / 2 - .25, 1.25) @ turn(-7, 'X'), P.gold)
    back = place @ at(0, deep / 2 - .25, 1.25) @ turn(-7, 'X')
    over = (-.183, .40), (-.183, .53), (-.15, .63), (-.06, .687), (.10, .687)
    build.sheet(1, len(over) - 1, lambda u, v: ((u - .5) * .74, *over[round(v * (len(over) - 1))]), P.fur * .8, back)
    trinkets.lace(build, back @ at(0, -.183, .40), .74, .13, 5)
    for side in (-1, 1):
        cushion(build, (.3, deep - .1, .72), colour, place @ at(side * (wide / 2 - .15), 0, .78))
        for y in (-1, 1):
            build.lathe([(.04, 0), (.08, .22)], P.log_dark, place @ at(side * (wide / 2 - .18), y * (deep / 2 - .18)), sides=6, closed=False)


def bedstead(build, place, wide, tall, low, colour):
    """Turned posts with spindles between them, in the XZ plane."""
    for side in (-1, 1):
        post = place @ at(side * (wide / 2 - .07))
        build.lathe([(.05, 0), (.07, low), (.06, tall), (.03, tall + .04)], colour, post, sides=8)
        build.ball(.085, P.gold, post @ at(0, 0, tall + .1))
    build.box((wide - .14, .06, .2), colour, place @ at(0, 0, low))
    half = wide / 2 - .07
    build.outline([(-half, -.14), (0, -.08), (half, -.14), (half, -.03), (half / 2, .07), (0, .12), (-half / 2, .07), (-half, -.03)], .07, colour,
                  place @ at(0, 0, tall - .05))
    for i in range(5):
        spindle = [(.02, low), (.04, low + (tall - low) * .4), (.02, tall - .1)]
        build.lathe(spindle, colour * 1.2, place @ at((i - 2) * wide / 6.6), sides=6, closed=False)


def bed(build, wide, deep, high, frame, patches, pillows=1, head=-1):
    """The long side along X; head: at which end of it."""
    for side, tall in ((head, high + .85), (-head, high + .35)):
        bedstead(build, at(side * (wide / 2 - .07)) @ turn(90, 'Z'), deep, tall, high - .36, frame)
    for y in (-1, 1):
        build.box((wide - .2, .07, .22), frame, at(0, y * (deep / 2 - .1), high - .42), bevel=.02)
    cushion(build, (wide - .25, deep - .16, .36), P.white, at(0, 0, high - .22))
    edge = deep / 2
    across = [(-edge - .02, -.56), (-edge - .01, -.30), (-edge + .04, -.05), *[(edge * k, .025) for k in (-.6, -.2, .2, .6)], (edge - .04, -.05)]

    def quilt(u, v):
        y, z = across[round(v * (len(across) - 1))]
        return wide * (.72 * (u - .5) - .1 * head), y + .1 * min(0, z) * math.sin(u * 17), high + z
    build.sheet(9, len(across) - 1, quilt, patchwork(*patches))
    cushion(build, (.34, deep - .02, .11), P.white, at(head * wide * .25, 0, high + .01))
    for i in range(pillows):
        cushion(build, (.62 - .1 * i, 1.0 - .22 * i, .26), (P.white, P.rose, P.white)[i], at(head * (wide / 2 - .5), 0, high + .08 + .23 * i) @ turn(6 * i, 'Z'))


def cat(build, place, colour=P.straw_hair, belly=P.white):
    """Asleep, as always."""
    body = [(0, -.34), (.09, -.325), (.165, -.27), (.205, -.17), (.22, -.05), (.215, .06), (.195, .17), (.15, .26), (.08, .315), (0, .33)]
    build.lathe(body, colour, place @ at(0, 0, .15) @ turn(90, 'Y'), sides=18, vary=0)
    build.ball((.155, .15, .145), colour, place @ at(.31, -.10, .165), sides=16, vary=0)
    build.ball((.075, .06, .055), belly, place @ at(.36, -.215, .125), sides=12, vary=0)
    for x in (.24, .38):
        build.lathe([(.05, 0), (.03, .06), (0, .10)], colour, place @ at(x, -.09, .28), sides=8)
        build.box((.05, .01, .012), P.ink, place @ at(x + .03, -.255, .175), bevel=0)
    for i in range(7):      # the tail, ringed
        angle = math.radians(150 + i * 22)
        build.ball((.075, .05, .05), colour * (.8 if i % 2 else 1),
                   place @ at(.05 + .30 * math.cos(angle), -.02 + .30 * math.sin(angle), .06) @ turn(math.degrees(angle) + 90, 'Z'), sides=9, vary=0)
