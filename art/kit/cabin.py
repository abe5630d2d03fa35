"""The inside of the car: dashboard, pedals, seats and door cards, in life size. It faces +Y."""
import math

import numpy as np

from .build import GLOSS, at, turn
from .coachwork import HALF, ROOF
from .grain import PLAIN, WEAVE
from .palette import P

SEAT, SEAT_BACK, SEAT_LEAN = .37, -.40, 14      # from the middle; pushed back as far as they go; degrees
DASH = .54                                      # how far forward the face of the dashboard is
CLOTH = P.straw


def seats(part):
    """All but the driver's back, which leans."""
    for x in (-SEAT, SEAT):
        part.box((.62, .52, .10), CLOTH, at(x, -.10, .39), bevel=.04, grain=WEAVE)
    part.box((1.36, .42, .13), CLOTH, at(0, -.72, .41), bevel=.05, grain=WEAVE)
    part.box((1.36, .12, .56), CLOTH, at(0, -.93, .73), bevel=.05, grain=WEAVE)
    seat_back(part, SEAT)


def seat_back(part, x):
    part.box((.62, .10, .50), CLOTH, at(x, SEAT_BACK, .48) @ turn(SEAT_LEAN, 'X') @ at(0, 0, .21), bevel=.04, grain=WEAVE)


def facing_driver(x, z, y=DASH):
    """On the dashboard, with its own z looking into the cabin."""
    return at(x, y, z) @ turn(90, 'X')


def dial(part, x, z, radius, reading):
    """Lit, for the drive at dusk. reading: degrees from straight up."""
    place = facing_driver(x, z, DASH - .012)
    part.lathe([(radius + .009, 0), (radius + .007, .012), (radius, .012), (radius, .002)], P.steel, place, sides=18, closed=False)
    part.lathe([(radius, .003), (0, .004)], P.fur * .55, place, sides=18, closed=False, glow=True, vary=0)
    for angle in range(-120, 121, 30):
        part.box((.004, radius * .24, .002), P.ink, place @ turn(angle, 'Z') @ at(0, radius * .8, .005), bevel=0)
    part.box((.005, radius * .9, .002), P.red * .9, place @ turn(-reading, 'Z') @ at(0, radius * .33, .008), bevel=0)
    part.lathe([(.008, .008), (0, .013)], P.ink, place, sides=6, closed=False)


def dashboard(part):
    part.box((2 * HALF - .14, .20, .20), P.leather, at(0, DASH + .10, .82), bevel=.025, segments=2, grain=PLAIN)
    part.box((2 * HALF - .22, .012, .125), P.plank, at(0, DASH, .825), bevel=.004)
    for z in (.76, .89):
        part.box((2 * HALF - .21, .016, .008), P.steel, at(0, DASH, z), bevel=0)
    part.box((.36, .10, .165), P.ink, at(-SEAT, DASH + .04, .865), bevel=.008, segments=2)
    dial(part, -SEAT - .075, .875, .052, -100)
    dial(part, -SEAT + .075, .875, .052, 35)
    for i, colour in enumerate((P.red, P.gold, P.fir * 3)):
        part.box((.018, .006, .012), colour * .9, at(-SEAT + (i - 1) * .028, DASH - .012, .805), bevel=0, glow=True)
    part.lathe([(.022, 0), (.02, .016), (0, .016)], P.steel, facing_driver(-.165, .80), sides=10)        # the ignition lock
    part.box((.005, .004, .022), P.ink, at(-.165, DASH - .017, .80), bevel=0)
    for x in (-.08, 0, .08):
        part.lathe([(.008, 0), (.008, .012), (.014, .014), (.012, .026), (0, .028)], P.trim, facing_driver(x, .86), sides=8)
    part.box((.36, .016, .10), P.plank_dark, at(SEAT, DASH - .004, .825), bevel=.006)                   # the glove box
    part.box((.07, .014, .014), P.steel, at(SEAT, DASH - .014, .85), bevel=.004)
    for x in (-.655, .655):                                                                             # vents
        part.lathe([(.045, 0), (.042, .016), (.034, .016), (.034, .008)], P.steel, facing_driver(x, .825), sides=12, closed=False)
        part.lathe([(.034, .008), (0, .008)], P.ink, facing_driver(x, .825), sides=12, closed=False)
        for z in (-.016, 0, .016):
            part.box((.058, .006, .005), P.steel, at(x, DASH - .012, .825 + z), bevel=0)
    for x, y in ((.30, .62), (.375, .60), (.35, .665)):                                                 # mandarins for the road
        part.ball((.036, .036, .031), P.carrot, at(x, y, .948), sides=9)


def steering_wheel(part, middle):
    """About its middle: it turns, and the boy's mittens lie on it."""
    wheel = at(*middle) @ turn(66, 'X')
    rim = [(.137 + .015 * math.cos(a), .014 * math.sin(a)) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 7)]
    part.lathe(rim, P.trim, wheel, sides=26, closed=False, vary=0, grain=PLAIN)
    for angle in (100, 260):
        part.box((.018, .125, .008), P.steel, wheel @ turn(angle, 'Z') @ at(0, .068, 0), bevel=.003)
    part.lathe([(.014, -.16), (.014, -.01), (.03, 0), (.028, .012)], P.steel, wheel, sides=12)
    part.lathe([(.022, .012), (.016, .02), (0, .022)], P.red, wheel, sides=12, closed=False, finish=GLOSS)


def controls(part):
    part.box((.16, 1.0, .10), P.felt, at(0, .24, .39), bevel=.04)                                        # the tunnel and the gear lever
    part.lathe([(.055, 0), (.035, .03), (.012, .06)], P.ink, at(0, .30, .44), sides=8)
    part.rod([(0, .30, .46), (0, .29, .56), (0, .23, .66)], .008, P.steel)
    part.ball(.028, P.glow, at(0, .225, .675))
    for x in (-.12, 0, .12):
        part.box((.065, .015, .085), P.stone, at(-SEAT + x, .66, .46) @ turn(-30, 'X'), bevel=.006)
    for x in (-SEAT, SEAT):
        part.box((.48, .50, .012), P.berry, at(x, .44, .37), bevel=0)


def lining(part):
    part.box((2 * HALF - .16, 1.22, .02), P.trim, at(0, -.33, ROOF - .04), bevel=0, grain=WEAVE)
    part.box((2 * HALF - .14, .30, .02), P.felt, at(0, -1.13, .925), bevel=0)                           # the shelf behind the seats
    part.box((.24, .13, .08), P.white, at(.3, -1.10, .975) @ turn(12, 'Z'), bevel=.012)
    for size in ((.06, .134, .018), (.018, .134, .06)):
        part.box(size, P.red * .9, at(.3, -1.10, .975) @ turn(12, 'Z'), bevel=0)
    part.rod([(0, .31, ROOF - .03), (0, .36, ROOF - .09)], .007, P.steel)                               # the mirror, with a little fir on it
    part.box((.24, .024, .07), P.steel, at(0, .36, ROOF - .11), bevel=.011)
    part.box((.215, .004, .048), P.sky, at(0, .347, ROOF - .11), bevel=0, vary=0, grain=PLAIN)
    part.rod([(0, .36, ROOF - .14), (0, .36, ROOF - .18)], .002, P.white, sides=3)
    fir = [(0, 0), (.028, -.05), (.014, -.05), (.04, -.095), (.008, -.095), (.008, -.11)]
    part.outline(fir + [(-x, z) for x, z in fir[:0:-1]], .006, P.fir * 2, at(0, .36, ROOF - .175) @ turn(20, 'Z'), bevel=0)


def door_card(door, side, start, end):
    """The inside of a door: padding, an armrest, the latch and the window's crank."""
    x, middle = side * (HALF - .05), (start + end) / 2
    door.box((.02, start - end - .06, .38), CLOTH, at(x, middle, .65), bevel=.008, grain=WEAVE)
    door.box((.024, start - end - .06, .06), P.leather, at(x, middle, .865), bevel=.008, grain=PLAIN)
    door.box((.05, .26, .04), P.leather, at(x - side * .02, end + .24, .64), bevel=.015, grain=PLAIN)
    door.box((.02, .09, .02), P.steel, at(x - side * .016, end + .16, .77), bevel=.006)
    door.rod([(x, middle + .12, .74), (x - side * .025, middle + .12, .74), (x - side * .025, middle + .18, .70)], .007, P.steel, sides=4)
    door.ball(.015, P.ink, at(x - side * .035, middle + .18, .70), sides=6)
