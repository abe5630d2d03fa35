"""A wooden railway with its train. A waggon stands at `place`, its wheels on the rails, and runs towards +Y."""
import math

from . import ornaments, trinkets
from .build import BRASS, at, turn
from .grain import PLAIN
from .palette import P

GOLD = P.gold * .6
GAUGE = .08         # m from the middle of the track to each rail
STEP = 19           # degrees of the ring from one waggon to the next


def railway(build, place, radius=1.5):
    """A ring of it, the train in the middle of a journey round the rug."""
    for rail in (-GAUGE, GAUGE):
        trinkets.hoop(build, place @ at(0, 0, .03), radius + rail, .013, P.iron, 40)
    for i in range(36):
        build.box((.28, .07, .02), P.log, place @ turn(i * 10 + i * 7 % 3 - 1, 'Z') @ at(radius, 0, .012), bevel=0, vary=.16, seen=(0, 0, 1))
    for i, make in enumerate((locomotive, tender, carriage, truck)):
        make(build, place @ turn(168 - i * STEP, 'Z') @ at(radius, 0, .043))


def wheel(build, axle, size, colour, spokes=0):
    """axle: its outer end, Z outwards."""
    build.lathe([(size * 1.12, -.026), (size * 1.12, -.016), (size, -.014), (size, 0), (size * .80, 0), (size * .76, -.006), (size * .3, -.006), (size * .26, .006), (0, .006)],
                colour, axle, sides=16, closed=False, vary=0, grain=PLAIN)
    for i in range(spokes):
        build.box((size * 1.5, size * .13, .008), colour * 1.5, axle @ at(0, 0, -.004) @ turn(i * 180 / spokes, 'Z'), bevel=0, vary=0, grain=PLAIN)


def chassis(build, place, wheels=(-.12, .12), size=.048):
    """With a coupling behind."""
    build.box((.13, .40, .028), P.ink * 1.6, place @ at(0, 0, .075), bevel=.006, grain=PLAIN)
    for side in (-1, 1):
        for y in wheels:
            wheel(build, place @ at(side * .094, y, size) @ turn(90 * side, 'Y'), size, P.red * .7)
    build.rod([(place @ at(x, y, z)).translation for x, y, z in ((0, -.20, .075), (0, -.235, .075), (.01, -.26, .092), (.02, -.285, .075))], .008, GOLD, sides=6, finish=BRASS)


def arched_roof(build, place, wide, long, colour):
    """place: the middle of its lower edge."""
    bow = [(wide / 2 * math.cos(a), .045 * math.sin(a)) for a in (math.pi * i / 8 for i in range(9))]
    build.outline([(wide / 2, -.010), *bow, (-wide / 2, -.010)], long, colour, place, bevel=.004, grain=PLAIN)


def windows(build, place, spots, wide, high, frame):
    """On both sides of a body. place: its middle; spots: (half the body's width, y, z)."""
    for x, y, z in spots:
        for side in (-1, 1):
            pane = place @ at(side * (x + .002), y, z) @ turn(90 * side, 'Z')
            for grow, off, colour in ((.010, 0, frame), (0, -.002, P.sky * .75)):
                half, tall = wide / 2 + grow, high / 2 + grow
                build.paint([(-half, -tall), (half, -tall), (half, tall * .7), (half * .6, tall), (-half * .6, tall), (-half, tall * .7)], colour, pane @ at(0, off), grain=PLAIN)


def locomotive(build, place):
    """Red and black, with more brass than a real one."""
    chassis(build, place, (), .05)
    for side in (-1, 1):
        for y in (-.13, .005):
            wheel(build, place @ at(side * .096, y, .062) @ turn(90 * side, 'Y'), .062, P.red * .8, spokes=4)
        wheel(build, place @ at(side * .094, .14, .042) @ turn(90 * side, 'Y'), .042, P.red * .8)
        build.box((.010, .20, .016), P.steel * .5, place @ at(side * .108, -.06, .045), bevel=.003, finish=BRASS)
        build.lathe([(.036, -.055), (.036, .045), (0, .05)], P.ink * 1.8, place @ at(side * .085, .135, .105) @ turn(-90, 'X'), sides=12, grain=PLAIN)
    for i in range(-3, 4):      # it clears lost socks from the line
        build.rod([(place @ at(i * x, y, z)).translation for x, y, z in ((.014, .20, .082), (.020, .255, .014))], .007, P.red, sides=4, grain=PLAIN)
    build.rod([(place @ at(x, .257, .014)).translation for x in (-.068, .068)], .008, P.red, sides=5, grain=PLAIN)
    boiler = place @ at(0, 0, .195) @ turn(-90, 'X')
    barrel = (.086, -.07), (.086, .115)
    build.lathe(barrel, P.fir * 1.2, boiler, sides=22, closed=False, vary=0, grain=PLAIN)
    build.lathe([(.089, .115), (.092, .12), (.092, .185), (.084, .20), (.05, .206), (0, .207)], P.ink * 1.8, boiler, sides=22, closed=False, vary=0, grain=PLAIN)
    for along in (-.045, .03, .105):
        build.lathe([(.086, along - .008), (.091, along - .006), (.091, along + .006), (.086, along + .008)], GOLD, boiler, sides=22, closed=False, vary=0, finish=BRASS)
    trinkets.star(build, place @ at(0, .212, .195) @ turn(180, 'Z'), .038, P.red, grain=PLAIN)
    chimney = [(.040, .25), (.026, .28), (.026, .33), (.034, .35), (.052, .385), (.054, .395), (.042, .392), (.024, .35), (0, .34)]
    build.lathe(chimney, P.ink * 1.8, place @ at(0, .15), sides=16, closed=False, vary=0, grain=PLAIN)
    build.lathe([(.0535, .384), (.058, .39), (.0535, .397)], GOLD, place @ at(0, .15), sides=16, closed=False, vary=0, finish=BRASS)
    build.lathe([(.044, .27), (.042, .295), (.030, .315), (.012, .323), (.010, .335), (0, .34)], GOLD, place @ at(0, .04), sides=16, closed=False, vary=0, finish=BRASS)
    build.lathe([(.026, 0), (.032, .03), (.026, .032), (0, .02)], GOLD, place @ at(0, .185, .292) @ turn(-90, 'X'), sides=12, vary=0, finish=BRASS)
    build.ball(.019, P.glow, place @ at(0, .208, .292), sides=8, vary=0, glow=True)
    build.box((.175, .145, .185), P.red, place @ at(0, -.14, .18), bevel=.008, vary=0, grain=PLAIN)
    windows(build, place, ((.0875, -.14, .215),), .075, .070, P.gold * .7)
    build.box((.18, .15, .012), P.gold * .7, place @ at(0, -.14, .135), bevel=.003, vary=0, grain=PLAIN)
    arched_roof(build, place @ at(0, -.14, .278), .215, .185, P.ink * 1.8)


def tender(build, place):
    """Coal for the whole winter."""
    chassis(build, place)
    side = [(-.075, 0), (.075, 0), (.092, .12), (-.092, .12)]
    build.outline(side, .37, P.fir * 1.6, place @ at(0, 0, .092), bevel=.006, vary=0, grain=PLAIN)
    for y in (-.186, .186):
        build.box((.20, .012, .018), P.gold * .7, place @ at(0, y, .208), bevel=.003, vary=0, grain=PLAIN)
    for x in (-.093, .093):
        build.box((.012, .38, .018), P.gold * .7, place @ at(x, 0, .208), bevel=.003, vary=0, grain=PLAIN)
    for i in range(17):
        x, y = (i % 3 - 1) * .050, (i // 3 - 2.5) * .058
        lump = place @ at(x, y, .212 + .022 * (i % 3 == 1)) @ turn(i * 67, 'Z') @ turn(i * 41, 'X')
        build.ball((.036, .031, .026), P.ink * (1.2 + .5 * (i % 3)), lump, sides=6, grain=PLAIN)


def carriage(build, place):
    """Its passengers are painted on."""
    chassis(build, place)
    build.box((.175, .385, .165), P.mustard, place @ at(0, 0, .172), bevel=.008, vary=0, grain=PLAIN)
    build.box((.181, .391, .045), P.fir * 1.2, place @ at(0, 0, .115), bevel=.004, vary=0, grain=PLAIN)
    windows(build, place, [(.0875, y, .198) for y in (-.125, 0, .125)], .078, .070, P.white)
    for side in (-1, 1):
        for i, (hair, coat) in enumerate(((P.hair, P.red), (P.straw_hair, P.navy), (P.hair * .5, P.plum))):
            seat = place @ at(side * .0915, (i - 1) * .125, .185) @ turn(90 * side, 'Z')
            ornaments.disc(build, seat @ at(0, .0015), coat, 0, -.012, .022, 8)
            ornaments.disc(build, seat, hair, 0, .022, .021, 8)
            ornaments.disc(build, seat @ at(0, -.0015), P.skin, 0, .016, .016, 8)
    arched_roof(build, place @ at(0, 0, .262), .205, .41, P.red * .8)


def truck(build, place):
    """Loaded with mandarins, one of them for the driver."""
    chassis(build, place)
    build.box((.185, .385, .02), P.blue * .8, place @ at(0, 0, .10), bevel=.004, vary=0, grain=PLAIN)
    for z in (.128, .168):
        for x in (-.087, .087):
            build.box((.012, .385, .032), P.blue, place @ at(x, 0, z), bevel=.003, grain=PLAIN)
        for y in (-.187, .187):
            build.box((.165, .012, .032), P.blue, place @ at(0, y, z), bevel=.003, grain=PLAIN)
    for x in (-.092, .092):
        for y in (-.15, 0, .15):
            build.box((.012, .022, .085), P.blue * .6, place @ at(x, y, .145), bevel=.002, grain=PLAIN)
    for x, y, z in ((-.035, -.12, .165), (.032, -.03, .165), (-.03, .05, .165), (.03, .13, .165), (0, -.055, .222), (.004, .06, .220)):
        fruit = place @ at(x, y, z) @ turn(200 * x + 90 * y, 'X')
        build.ball((.052, .052, .044), P.carrot, fruit, sides=12, vary=.05, grain=PLAIN)
        build.lathe([(.011, .042), (.005, .050), (0, .052)], P.fir, fruit, sides=5, closed=False)
    leaf = [(0, 0), (.018, .02), (.014, .05), (0, .065), (-.014, .05), (-.018, .02)]
    for side in (-1, 1):
        build.paint(leaf, P.fir * 1.6, place @ at(.004, .06, .268) @ turn(90 + 90 * side, 'Z') @ turn(62, 'X'), grain=PLAIN)
