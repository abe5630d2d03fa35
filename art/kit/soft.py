"""Things to sit and lie on. At the origin, front towards -Y."""
import math

from .build import at, turn
from .palette import P


def cushion(build, size, colour, place=at(), button=None):
    """A soft block: round edges, and the light does the rest."""
    build.box(size, colour, place, bevel=min(size) * .42, segments=3, vary=.04)
    if button is not None:
        build.lathe([(.05, 0), (.035, .03), (0, .04)], button, place @ at(0, -size[1] / 2 + .005) @ turn(90, 'X'), sides=6)


def pillow(build, place, size=.62, colour=P.white, stripe=None):
    """A plump pillow lying flat."""
    rounds = [(0, -.5), (.42, -.42), (.50, 0), (.42, .42), (0, .5)]
    build.lathe([(r * size * 1.3, z * size * .34) for r, z in rounds], colour, place @ turn(45, 'Z'), sides=4, vary=0)
    if stripe is not None:
        build.lathe([(r * size * 1.31, z * size * .345) for r, z in ((.36, .33), (.44, .36), (.18, .47))], stripe, place @ turn(45, 'Z'), sides=4,
                    closed=False)


def sofa(build, wide, deep, high, seat=.85, colour=P.berry):
    """The father's sofa: three flat cushions, worn in the middle, and one foot that has been a pile of books for years."""
    inner, back = wide - .56, deep / 2 - .24
    build.box((wide - .1, deep - .12, .34), colour * .7, at(0, 0, .36), bevel=.06, segments=2)
    for i in (-1, 0, 1):
        size = (inner / 3 - .015, deep - .44, .34)
        cushion(build, size, colour * (1.08, 1.08, 1.12), at(i * inner / 3, -.18, seat - .17 - .02 * (i == 0)))
        cushion(build, (inner / 3 - .02, .34, high - seat + .1), colour, at(i * inner / 3, back, (high + seat) / 2 - .06) @ turn(-6, 'X'), P.gold)
    for side in (-1, 1):
        x = side * (wide / 2 - .15)
        build.box((.26, deep - .1, .86), colour * .92, at(x, 0, .62), bevel=.10, segments=2)
        build.lathe([(.17, -deep / 2 + .04), (.17, deep / 2 - .06)], colour, at(x, 0, 1.06) @ turn(90, 'X'), sides=12)
        build.lathe([(.0, 0), (.10, .02), (.10, .03)], P.log_dark, at(x, -deep / 2 + .03, 1.06) @ turn(90, 'X'), sides=10, closed=False)
        for y in (-1, 1):
            if (side, y) != (1, -1):
                build.lathe([(.05, 0), (.08, .2)], P.log_dark, at(x, y * (deep / 2 - .16)), sides=8)
    for i, tint in enumerate((P.blue, P.fir, P.gold * .8, P.plum)):
        build.box((.26, .34, .048), tint, at(wide / 2 - .18, -deep / 2 + .22, .026 + i * .05) @ turn(i * 17 - 20, 'Z'), bevel=.008)
    throw(build, at(-wide / 2 + .62, .10, 0), seat, high)


def throw(build, place, seat, high):
    """A crocheted blanket of squares over back and seat."""
    tints = P.mustard, P.teal, P.fur, P.red, P.plum
    for i in range(4):
        for j in range(6):
            spot = place @ at((i - 1.5) * .22, 0)
            on_back = j < 3
            tile = spot @ at(0, .30 - (high - seat - .22 * j) * .06, high + .02 - .22 * (j + .5)) @ turn(84, 'X') if on_back else \
                spot @ at(0, .07 - .22 * (j - 3 + .5), seat + .005)
            build.box((.215, .215, .03), tints[(i * 2 + j) % 5], tile, bevel=.012, vary=.1)


def bed(build, wide, deep, high, frame=P.log_dark, blanket=P.blue, cover=P.white):
    """The long side along X. The head is on the left, as seen from the front."""
    for side in (-1, 1):
        tall = high + (.75 if side < 0 else .35)
        head = [(-deep / 2, 0), (deep / 2, 0), (deep / 2, tall - .2), (deep * .25, tall - .04), (0, tall), (-deep * .25, tall - .04),
                (-deep / 2, tall - .2)]
        build.outline(head, .09, frame, at(side * (wide / 2 - .05)) @ turn(90, 'Z'), bevel=.02)
    for y in (-1, 1):
        build.box((wide - .1, .07, .26), frame, at(0, y * (deep / 2 - .04), high - .36), bevel=.02)
    cushion(build, (wide - .2, deep - .1, .36), cover, at(0, 0, high - .22))
    cushion(build, (wide * .70, deep + .03, .22), blanket, at(wide * .13, 0, high - .08))
    build.box((wide * .07, deep + .05, .05), cover, at(-wide * .20, 0, high + .035), bevel=.02)
    for i in range(int(deep / .34)):    # patches
        for j in range(int(wide * .62 / .34)):
            if (i * 3 + j * 5 + i * j) % 4 == 0:
                tint = (P.red, P.mustard, P.white, P.teal)[(i + 2 * j) % 4]
                build.box((.32, .32, .02), tint, at(-wide * .12 + j * .34, -deep / 2 + .24 + i * .34, high + .03), bevel=.008)
    pillow(build, at(-wide / 2 + .48, 0, high + .09), .66, cover)


def cat(build, place, colour=P.straw_hair, belly=P.white):
    """Asleep, as always."""
    body = [(0, -.34), (.17, -.27), (.22, -.05), (.20, .16), (.10, .30), (0, .33)]
    build.lathe(body, colour, place @ at(0, 0, .15) @ turn(90, 'Y'), sides=10, vary=0)
    build.lathe([(0, -.15), (.13, -.08), (.16, .02), (.11, .12), (0, .15)], colour, place @ at(.31, -.10, .16), sides=9, vary=0)
    build.lathe([(0, -.07), (.08, 0), (0, .06)], belly, place @ at(.36, -.21, .12), sides=7, vary=0)
    for x in (.24, .38):
        build.lathe([(.05, 0), (0, .10)], colour, place @ at(x, -.09, .28), sides=4)
        build.box((.05, .01, .012), P.ink, place @ at(x + .03, -.255, .175), bevel=0)
    for i in range(7):
        angle = math.radians(150 + i * 22)
        build.lathe([(.05, -.06), (.05, .06)], colour * (.8 if i % 2 else 1),
                    place @ at(.05 + .30 * math.cos(angle), -.02 + .30 * math.sin(angle), .06)
                    @ turn(math.degrees(angle) + 90, 'Z') @ turn(90, 'Y'), sides=6, vary=0)
