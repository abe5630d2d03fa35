"""What has been carried up to the attic over the years. Pieces stand at the origin, front towards -Y."""
import math

from mathutils import Matrix

from . import cabinets, furniture, paintings, soft, trinkets
from .build import BRASS, at, turn
from .grain import PLAIN, WEAVE
from .palette import P
from .rooms import brickwork


def trunks(build, wide, deep, high):
    for x, y, z, size, colour in ((-.75, .05, 0, (1.35, 1.2, .75), P.log_dark), (.72, .1, 0, (1.3, 1.25, .62), P.blue),
                                  (-.62, .15, .78, (1.0, .8, .5), P.berry)):
        place = at(x, y, z) @ turn(build.random.uniform(-5, 5), 'Z')
        build.box(size, colour, place @ at(0, 0, size[2] / 2), bevel=.03)
        build.box((size[0] + .03, size[1] + .03, .07), colour * .7, place @ at(0, 0, size[2] * .74), bevel=.015)
        for side in (-1, 1):
            build.box((.07, size[1] + .02, size[2] + .02), P.iron, place @ at(side * size[0] * .33, 0, size[2] / 2), bevel=.01)
        build.box((.12, .04, .14), P.gold, place @ at(0, -size[1] / 2 - .02, size[2] * .68), bevel=.01)
    accordion = at(.75, -.05, .70) @ turn(24, 'Z')
    for i in range(9):
        build.box((.055, .34 - .05 * (i % 2), .40 - .05 * (i % 2)), (P.red, P.ink)[i % 2], accordion @ at((i - 4) * .055, 0, .2), bevel=0)
    for side in (-1, 1):
        build.box((.16, .36, .44), P.berry, accordion @ at(side * .32, 0, .22), bevel=.03)
        for i in range(4):
            build.box((.02, .05, .05), P.white, accordion @ at(side * .405, -.12 + i * .08, .22), bevel=0)


def travelling_trunk(build, wide, deep, high):
    """Great-grandmother's, with which she came to the house. Its lid leans back, lined with postcards."""
    body, long, front = high * .5, deep * .68, -deep / 2
    middle, hinge = front + long / 2, front + long
    for y in (front + .03, hinge - .03):
        build.box((wide, .06, body), P.fir * 1.3, at(0, y, body / 2), bevel=.015)
    for side in (-1, 1):
        build.box((.06, long - .12, body), P.fir * 1.3, at(side * (wide / 2 - .03), middle, body / 2), bevel=.01)
        build.rod([(side * (wide / 2 + x), middle + y, body * .6 - z) for x, y, z in ((0, -.17, 0), (.05, -.15, .05), (.05, .15, .05), (0, .17, 0))], .022, P.leather, sides=6)
    build.box((wide - .12, long - .12, .04), P.log_dark * .6, at(0, middle, body * .5), bevel=0)
    for z in (.05, body - .05):
        build.box((wide + .03, .03, .09), P.log_dark, at(0, front - .005, z), bevel=.01)
    for x in (-.36, .36):
        build.box((.09, .03, body - .2), P.iron, at(x * wide, front - .002, body / 2), bevel=.008)
    build.box((.17, .03, .20), P.gold * .6, at(0, front - .022, body - .13), bevel=.012, finish=BRASS)

    lid = at(0, hinge, body) @ turn(-98, 'X')
    arch = [(-long, 0), *[(-long / 2 - long / 2 * math.cos(a), .10 + .17 * math.sin(a)) for a in (math.pi * i / 8 for i in range(9))], (0, 0)]
    build.outline(arch, wide, P.fir * 1.3, lid @ turn(90, 'Z'), bevel=.015)
    for x in (-.36, .36):
        build.outline([(-long / 2 + (y + long / 2) * 1.03, z * 1.06) for y, z in arch], .09, P.iron, lid @ at(x * wide) @ turn(90, 'Z'), bevel=0)
    build.box((wide - .14, long - .14, .012), P.straw * .8, lid @ at(0, -long / 2, -.007), bevel=0)
    for x, lean, art in ((-.56, -7, paintings.sea), (.03, 4, paintings.cat_portrait), (.58, -3, paintings.landscape)):
        card = lid @ at(x, -long / 2, -.018) @ turn(90, 'X') @ turn(lean, 'Y')
        size = (.27, .33) if art is paintings.cat_portrait else (.32, .24)
        trinkets.patch(build, card @ at(0, .003), P.fur * .8, *[(i * size[0] * .5 * 1.5, j * size[1] * .5 * 1.5) for i, j in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
        art(build, card @ at(0, -.004) @ Matrix.Diagonal((.72, 1, .72, 1)))

    for x, y, z, size, colour in ((-.55, .02, .60, (.62, .56, .20), P.berry), (-.52, .0, .76, (.56, .50, .16), P.mustard), (.12, .04, .62, (.60, .58, .22), P.teal),
                                  (.64, .0, .60, (.42, .60, .22), P.rose)):
        soft.cushion(build, size, colour, at(x, middle + y, body * z + .12) @ turn(x * 9, 'Z'))
    trinkets.straw_hat(build, at(.60, middle, body * .6 + .24) @ turn(10, 'X'), .25)
    way = [(middle + .20, body * .62 + .22), (middle, body * .62 + .25), (front + .10, body + .03), (front - .01, body + .03), (front - .05, body - .03), (front - .06, body * .32)]
    soft.throw(build, at(.10), way, .62)


def jar_shelf(build, wide, deep, high):
    """Two places are kept for the preserves that are carried off."""
    high += cabinets.OVER_LIDS
    cabinets.shelves(build, wide, deep, high, (.45, .95, 1.5, high), P.log_dark)
    trinkets.books(build, at(-1.35, 0, .45), 1.2, .40, .3, 5)
    for i in range(4):
        trinkets.tin(build, at(.15 + i * .33, 0, .45), (P.plum, P.teal, P.straw, P.berry)[i], .14)
    for i in range(3):     # New Year's toys in their boxes
        build.box((.42, .36, .16), (P.mustard, P.teal, P.fur)[i], at(-1.1 + i * .5, 0, 1.03), bevel=.012)
        for j in range(4):
            build.lathe([(0, -.06), (.06, 0), (0, .06)], (P.red, P.gold, P.blue, P.fir)[(i + j) % 4], at(-1.22 + i * .5 + j * .08, -.05, 1.15),
                        sides=7)
    build.lathe([(.10, 0), (.15, .08), (.16, .17), (.12, .26), (.05, .32), (.06, .38)], P.sky * .8, at(.9, 0, .95), sides=16, grain=PLAIN)
    build.lathe([(.24, 0), (.20, .05), (.19, .10), (.12, .16), (0, .18)], P.iron, at(-.9, 0, high), sides=18)


def sledge(build, wide, deep, high):
    """Broken by the father himself, on the first run."""
    for side in (-1, 1):
        x = side * .36
        build.box((1.5, .06, .09), P.red, at(.05, x, .08), bevel=.02)
        build.box((.40, .06, .08), P.red, at(-.80, x, .20) @ turn(42, 'Y'), bevel=.02)
        for y in (-.4, .5):
            build.box((.07, .06, .34), P.red, at(y, x, .26) @ turn(side * 5, 'Y'), bevel=.015)
    for i in range(4):
        slat = at(.02, -.30 + i * .2, .46) @ turn(0 if i else 14, 'Z') @ turn(-10 * (i == 3), 'Y')
        build.box((1.3 if i != 2 else .7, .15, .045), P.mustard, slat @ at(-.3 * (i == 2)), bevel=.012)
    trinkets.skis(build, at(.62, .47, .015) @ turn(-7, 'X') @ turn(-8, 'Y'), 1.9, P.sky)      # behind the runner, against the gable


def cage_stand(build, wide, deep, high):
    build.box((wide - .1, deep - .1, .92), P.log_dark, at(0, 0, .46), bevel=.04)
    for z in (.18, .76):
        build.box((wide - .06, deep - .06, .08), P.iron, at(0, 0, z), bevel=.015)
    build.box((wide, deep, .08), P.berry, at(0, 0, .95), bevel=.02)
    for i in range(12):      # sunflower husks: he has been here for a while
        angle = i * 2.4
        build.lathe([(0, -.02), (.018, 0), (0, .02)], P.straw if i % 3 else P.ink, at(.52 * math.cos(angle), .52 * math.sin(angle), 1.0), sides=4)


def chimney(build, wide, deep, high):
    brickwork(build, wide, deep, high)
    build.box((.44, .05, .36), P.iron, at(0, -deep / 2 - .02, 1.5))


def rocking_horse(build, wide, deep, high):
    for side in (-1, 1):
        rocker = [(-.85, .18), (-.4, .02), (.4, .02), (.85, .18), (.8, .25), (.4, .11), (-.4, .11), (-.8, .25)]
        build.outline(rocker, .07, P.red, at(0, side * .24))
        for x in (-1, 1):
            build.lathe([(.05, 0), (.09, .65)], P.white, at(x * .48, side * .22, .1) @ turn(-x * 14, 'Y') @ turn(side * 9, 'X'), sides=7)
        build.ball(.03, P.ink, at(.68, side * .115, 1.36), sides=5)
        build.lathe([(.045, 0), (0, .16)], P.white, at(.56, side * .07, 1.44), sides=4)
    build.ball((.52, .22, .24), P.white, at(0, 0, .78), sides=16)
    build.lathe([(.18, 0), (.12, .55)], P.white, at(.32, 0, .82) @ turn(26, 'Y'), sides=14)
    build.ball((.27, .12, .14), P.white, at(.72, 0, 1.28) @ turn(28, 'Y'), sides=14)
    for i in range(7):
        build.ball((.1, .05, .09), P.mustard, at(.17 + .055 * i, 0, 1.0 + .08 * i), sides=8)
    build.ball((.09, .07, .3), P.mustard, at(-.6, 0, .66) @ turn(24, 'Y'), sides=6)
    build.ball((.22, .245, .16), P.berry, at(-.05, 0, .9), sides=14)


def den(build, wide, deep, high):
    """The boy's headquarters, from the days when the ladder was whole. The lamp stands at (0.5, 0.1)."""
    half = wide / 2 - .1

    def blanket(u, v):
        across = 2 * u - 1
        return half * across, (v - .5) * (deep - .3), (high - .25) * (1 - abs(across)) ** 1.25 - .1 * math.sin(math.pi * v) * (1 - abs(across))
    build.sheet(14, 6, blanket, soft.patchwork(P.teal, P.fur, P.red, P.mustard, P.navy * 1.6))
    build.sheet(14, 6, lambda u, v: blanket(1 - u, v), soft.patchwork(P.fur, P.rose, P.mustard), at(0, 0, -.03))
    build.outline([(-half * .8, 0), (half * .8, 0), (0, high - .5)], .02, P.berry, at(0, deep / 2 - .2), bevel=0)
    build.rod([(0, -deep / 2, high - .25), (0, deep / 2, high - .25)], .035, P.log_end)
    build.lathe([(.03, 0), (.025, high + .6)], P.log_end, at(0, deep / 2 - .1), sides=5)
    build.outline([(0, 0), (.55, .16), (0, .34)], .02, P.red, at(0, deep / 2 - .1, high + .25), bevel=0)
    for side in (-1, 1):
        build.rod([(side * half * .85, -deep / 2 + .1, 0), (-side * .14, -deep / 2 + .1, high)], .03, P.log_end)
    soft.cushion(build, (1, 1.7, .18), P.blue, at(-.35, .1, .09))
    soft.bolster(build, at(-.3, .75, .45) @ turn(-20, 'X'), P.red)
    trinkets.oil_lamp(build, at(.5, .1))
    for i in range(3):
        build.box((.36, .46, .08), trinkets.SPINES[i + 1], at(.6, -.7, .04 + i * .08) @ turn(i * 21, 'Z'), bevel=.01)


def gramophone_corner(build, wide, deep, high):
    """The lamp stands at (-1.7, 0.2)."""
    seat = at(-.55, 0) @ turn(14, 'Z')
    soft.armchair(build, seat, P.fir * 1.4)
    spring = [seat @ at(.09 * math.cos(i / 2), .09 * math.sin(i / 2) - .2, .80 + i * .0065) for i in range(46)]
    build.rod([spot.translation for spot in spring], .014, P.steel * .5, sides=5)
    furniture.floor_lamp(build, at(-1.7, .2), P.berry)
    stand = at(1.1, 0)
    furniture.table(build, stand, 1.2, 1.1, 1)
    build.box((.7, .7, .26), P.roof, stand @ at(0, 0, 1.13), bevel=.03)
    build.lathe([(.3, 1.26), (.3, 1.28)], P.ink, stand, sides=24)
    build.rod([(stand @ at(0, y, z)).translation for y, z in ((.1, 1.3), (.26, 1.31), (.34, 1.36), (.37, 1.47), (.36, 1.6), (.26, 1.75))], .04, P.gold * .62, sides=10, finish=BRASS)
    horn = [(.04, 0), (.1, .35), (.15, .5), (.22, .62), (.36, .74), (.52, .82), (.5, .84), (.34, .76), (.18, .62), (0, .3)]
    build.lathe(horn, P.gold * .62, stand @ at(0, .28, 1.72) @ turn(-25, 'Z') @ turn(62, 'X'), sides=32, vary=0, finish=BRASS)
    for i in range(3):
        build.box((.6, .03, .6), trinkets.SPINES[i * 2], at(1.9, -.1 - i * .1, .29) @ turn(-30, 'Z') @ turn(-14, 'X'), bevel=0)


def dummy_and_mirror(build, wide, deep, high):
    """The father's parade coat, from when he had a waist."""
    dummy = at(.85, -.1)
    build.lathe([(.34, 0), (.06, .12), (.04, 1.1)], P.log_dark, dummy, sides=8)
    coat = [(.44, 1.0), (.37, 1.25), (.305, 1.5), (.31, 1.62), (.38, 1.85), (.42, 2.05), (.40, 2.17), (.30, 2.27), (.1, 2.34), (.09, 2.5)]
    build.lathe(coat, P.navy * 1.5, dummy, sides=18)
    build.lathe([(.325, 1.5), (.325, 1.62)], P.red, dummy, sides=18, closed=False)
    build.lathe([(.3, 2.48), (.19, 2.52), (.2, 2.62), (.3, 2.7), (0, 2.74)], P.khaki, dummy @ turn(3, 'Y'), sides=18)
    for i in range(3):
        build.ball(.035, P.gold, dummy @ at(0, -.345 - .035 * i, 1.72 + .15 * i), sides=9)
    for side in (-1, 1):
        build.ball((.16, .12, .05), P.gold, dummy @ at(side * .36, 0, 2.24), sides=7)
    mirror = at(-.55, .2, 1.35) @ turn(12, 'Z') @ turn(-9, 'X')

    def oval(size):
        return [((.50 + size) * math.cos(a), (1.14 + size) * math.sin(a)) for a in (i * math.pi / 15 for i in range(30))]
    build.outline(oval(.11), .05, P.log_dark * .8, mirror, bevel=.02)
    furniture.mirror(build, mirror @ at(0, -.034), oval(0))
    for grow, thick, colour in ((.085, .035, P.log_dark), (.045, .022, P.log), (.008, .014, P.gold * .5)):
        ring = oval(grow)
        build.rod([(mirror @ at(x, -.035, z)).translation for x, z in (*ring, ring[0])], thick, colour, sides=6)
    for up in (-1, 1):
        soft.rosette(build, mirror @ at(0, -.05, up * 1.2), .12)
    trinkets.carton(build, at(-1.1, -.35) @ turn(20, 'Z'), (.6, .5, .4))


def harvest(build, wide, deep, high):
    """Apples in crates, sacks, and the pumpkin that won."""
    for x, y, z, colour in ((-1.5, .2, 0, P.red), (-1.45, .25, .5, P.red), (-.4, -.1, 0, P.red)):
        crate = at(x, y, z) @ turn(x * 6 + z * 14, 'Z')
        build.box((1, .8, .44), P.plank, crate @ at(0, 0, .22), bevel=.02, vary=.2)
        build.box((.3, .81, .07), P.ink, crate @ at(0, 0, .32), bevel=0)
        for i in range(12 * (x > -1.5)):
            apple = crate @ at((i % 4 - 1.5) * .23, (i // 4 - 1) * .24, .48)
            build.ball(.115, colour, apple, sides=9, vary=.3)
            build.lathe([(.012, .1), (.01, .17)], P.log_dark, apple @ turn(14, 'Y'), sides=3)
            build.paint([(0, 0), (.04, .035), (.1, 0), (.04, -.03)], P.fir * 2, apple @ at(0, 0, .135) @ turn(i * 70, 'Z') @ turn(-70, 'X'))
    for x, tall in ((1.0, 1.4), (1.7, 1.15)):
        sack = [(.34, 0), (.42, .08), (.45, .25), (.43, tall * .5), (.35, tall * .68), (.2, tall * .79), (.1, tall * .86),
                (.15, tall * .93), (.2, tall), (0, tall * .92)]
        build.lathe(sack, P.straw * .7, at(x, .25) @ turn(x * 8 - 12, 'Y'), sides=16, vary=.2, grain=WEAVE)
        build.lathe([(.115, tall * .845), (.115, tall * .875)], P.red, at(x, .25) @ turn(x * 8 - 12, 'Y'), sides=12)
    for x, y, size in ((.55, -.35, .42), (1.45, -.45, .26)):
        for i in range(4):
            build.ball((size, size * .55, size * .72), P.carrot, at(x, y, size * .7) @ turn(i * 45, 'Z'), sides=14, vary=0)
        build.lathe([(.05, 0), (.03, .16)], P.fir, at(x, y, size * 1.36) @ turn(15, 'Y'), sides=5)


def telescope(build, wide, deep, high):
    """For the stars, and for what the neighbours are having."""
    for i in range(3):
        build.rod([(.58 * math.cos(i * 2.1), .58 * math.sin(i * 2.1), 0), (0, 0, 1.85)], .04, P.log_end)
    tube = at(0, 0, 2) @ turn(68, 'X')
    build.lathe([(.06, -.85), (.065, -.80), (.045, -.78), (.05, -.55), (.09, -.5), (.10, -.1)], P.gold * .3, tube, sides=18)
    build.lathe([(.13, -.1), (.15, .7), (.18, .7), (.18, .85)], P.red * .35, tube, sides=18)
    for along in (-.12, .30):
        build.lathe([(.16, along), (.16, along + .05)], P.gold * .3, tube, sides=18)
    build.lathe([(0, -.853), (.042, -.852)], P.ink, tube, sides=14)


def spinning_wheel(build, wide, deep, high):
    build.box((1.5, .4, .1), P.log, at(0, 0, .6) @ turn(8, 'Y'))
    for x, y in ((-.6, -.2), (-.6, .2), (.6, 0)):
        build.lathe([(.035, 0), (.06, .3), (.04, .62)], P.log, at(x, y), sides=6)
    trinkets.spoked_wheel(build, at(-.3, 0, 1.35), .6, .055, P.red, P.log_end)
    build.lathe([(.04, .6), (.04, 1.4)], P.log, at(-.3, .1), sides=6)
    build.lathe([(.03, .55), (.02, 1.9)], P.log, at(.6), sides=6)
    build.ball((.16, .16, .3), P.white, at(.6, 0, 1.65))
    trinkets.tub(build, at(.7, -.5), .8)
    for i, colour in enumerate((P.berry, P.teal, P.mustard)):
        build.ball(.13, colour, at(.7 + .12 * math.cos(i * 2.1), -.5 + .12 * math.sin(i * 2.1), .42))
