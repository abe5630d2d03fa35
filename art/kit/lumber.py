"""What has been carried up to the attic over the years. Pieces stand at the origin, front towards -Y."""
import math

from mathutils import Matrix

from . import cabinets, furniture, ornaments, paintings, soft, textiles, trinkets
from .build import BRASS, at, turn
from .grain import PLAIN, WEAVE
from .palette import P
from .rooms import brickwork


def trunk(build, place, size, colour, labels=()):
    """Slats, brass corners, two straps and a lock. labels: colours of what hotels and railways have glued on its front."""
    (wide, deep, high), lid = size, .24
    joint, front = high * (1 - lid), -deep / 2
    build.box((wide, deep, joint - .006), colour, place @ at(0, 0, joint / 2), bevel=.015, vary=0)
    build.box((wide, deep, high - joint - .006), colour, place @ at(0, 0, (high + joint) / 2 + .003), bevel=.022, vary=0)
    wood, brass = P.log_dark * .8, P.gold * .5
    for z in (joint - .022, joint + .022):
        build.box((wide + .018, deep + .018, .030), brass * .9, place @ at(0, 0, z), bevel=.006, vary=0)
    for x in (-.5, 0, .5) if wide > 1.1 else (0,):      # slats, in front and over the top
        x *= wide * .72
        build.box((.075, .022, joint - .07), wood, place @ at(x, front - .006, joint / 2), bevel=.006)
        build.box((.075, deep - .06, .022), wood, place @ at(x, 0, high + .003), bevel=.006)
    for x in (-wide * .22, wide * .22):
        build.box((.060, deep + .036, high - .02), P.leather * 1.2, place @ at(x, 0, high / 2 + .012), bevel=.008, vary=0)
        buckle = place @ at(x, front - .026, joint - .09)
        cabinets.moulding(build, buckle, .10, .085, ((0, 0), (.002, .012), (.014, .012), (.016, 0)), brass, panel=False, vary=0, finish=BRASS)
        build.box((.008, .010, .055), brass, buckle @ at(0, -.008), bevel=0, vary=0, finish=BRASS)
    for side in (-1, 1):
        for z in (.045, high - .040):
            for y in (front + .045, -front - .045):
                build.box((.11, .11, .10), brass, place @ at(side * (wide / 2 - .046), y, z), bevel=.020, vary=0, grain=PLAIN)
        grip = [(0, -.13, .0), (.03, -.12, -.01), (.055, -.07, -.05), (.055, .07, -.05), (.03, .12, -.01), (0, .13, 0)]
        build.rod([(place @ at(side * (wide / 2 + x), y, joint * .68 + z)).translation for x, y, z in grip], .017, P.leather, sides=6)
    shield = [(-.055, .05), (.055, .05), (.055, -.03), (.03, -.075), (0, -.09), (-.03, -.075), (-.055, -.03)]
    build.outline(shield, .016, brass, place @ at(0, front - .026, joint - .02), bevel=.004, vary=0, finish=BRASS)
    build.box((.045, .022, .085), brass, place @ at(0, front - .036, joint + .015), bevel=.006, vary=0, finish=BRASS)
    ornaments.disc(build, place @ at(0, front - .035, 0), P.ink, 0, joint - .075, .009, 8)
    for i, tint in enumerate(labels):
        label = place @ at((-.36, .34, .10)[i] * wide, front - .003, joint * (.42, .56, .26)[i]) @ turn((-9, 7, 14)[i], 'Y')
        for size, off, shade in ((1, 0, P.fur * .8), (.84, -.001, tint)):
            oval = [(size * .105 * math.cos(a), size * .070 * math.sin(a)) for a in (math.pi * k / 7 for k in range(14))]
            ornaments.patch(build, label @ at(0, off), shade, *(oval if i % 2 else [(size * x, size * z) for x, z in ((-.10, -.07), (.10, -.07), (.10, .07), (-.10, .07))]))
        ornaments.patch(build, label @ at(0, -.002), P.fur * .8, (-.07, -.030), (.07, -.030), (.02, .035), (-.02, .005), (-.04, .025))


def trunks(build, wide, deep, high):
    for x, y, z, size, colour, labels in ((-.75, .05, 0, (1.35, 1.2, .75), P.log_dark * 1.3, ()), (.72, .1, 0, (1.3, 1.25, .62), P.blue * .8, (P.red, P.mustard)),
                                          (-.62, .15, .765, (1.0, .8, .48), P.berry * .8, (P.teal, P.mustard, P.navy))):
        trunk(build, at(x, y, z) @ turn(build.random.uniform(-5, 5), 'Z'), size, colour, labels)
    accordion(build, at(.75, -.05, .635) @ turn(24, 'Z'))


def accordion(build, place):
    """For weddings. Half drawn out, as he put it down in the middle of a song."""
    for i in range(13):
        fold = (i - 6) * .034
        build.box((.034, .32 - .045 * (i % 2), .38 - .045 * (i % 2)), (P.red, P.berry * .6)[i % 2], place @ at(fold, 0, .21) @ turn(fold * 22, 'Y'), bevel=0, vary=0, grain=PLAIN)
    for side in (-1, 1):
        end = place @ at(side * .30, 0, .20 - .02) @ turn(side * 5, 'Y')
        build.box((.15, .35, .43), P.red * .75, end @ at(0, 0, .02), bevel=.030, segments=2, vary=0, grain=PLAIN)
        for y in (-.10, -.04, .02, .08):
            build.box((.006, .034, .30), P.gold * .55, end @ at(side * .076, y, .03), bevel=0, vary=0, finish=BRASS)
        cabinets.moulding(build, end @ at(0, -.176, .02), .13, .40, ((0, 0), (.004, .006), (.010, .006), (.012, 0)), P.gold * .55, panel=False, vary=0, finish=BRASS)
    keys = place @ at(.30, -.185, .205) @ turn(5, 'Y')
    build.box((.105, .030, .37), P.fur * .9, keys, bevel=.006, vary=0, grain=PLAIN)
    for i in range(10):
        build.box((.104, .004, .003), P.ink, keys @ at(0, -.0155, -.166 + i * .037), bevel=0, vary=0, grain=PLAIN)
        if i % 7 not in (2, 6):
            build.box((.060, .016, .017), P.ink, keys @ at(.022, -.020, -.166 + i * .037), bevel=.003, vary=0, grain=PLAIN)
    for i in range(15):
        button = place @ at(-.335 + .035 * (i % 3), -.176, .07 + .055 * (i // 3)) @ turn(-5, 'Y') @ turn(90, 'X')
        build.lathe([(.011, 0), (.009, .010), (0, .012)], P.fur, button, sides=7, closed=False, vary=0)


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
    for x in (-.36, .36):       # round its rim, too
        build.outline([(-long / 2 + (y + long / 2) * 1.03, z * 1.06 - .004) for y, z in arch], .09, P.iron, lid @ at(x * wide) @ turn(90, 'Z'), bevel=0)
    build.box((wide - .14, long - .14, .012), P.straw * .8, lid @ at(0, -long / 2, -.007), bevel=0)
    for x, lean, art in ((-.56, -7, paintings.sea), (.03, 4, paintings.cat_portrait), (.58, -3, paintings.landscape)):
        card = lid @ at(x, -long / 2, -.018) @ turn(90, 'X') @ turn(lean, 'Y')
        size = (.27, .33) if art is paintings.cat_portrait else (.32, .24)
        ornaments.patch(build, card @ at(0, .003), P.fur * .8, *[(i * size[0] * .5 * 1.5, j * size[1] * .5 * 1.5) for i, j in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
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
    trinkets.touring_skis(build, at(.62, .47, .015) @ turn(-7, 'X') @ turn(-8, 'Y'), 1.7, P.sky * .8, poles=False)      # behind the runner, against the gable


def cage_stand(build, wide, deep, high):
    """His trunk, under a cloth that takes the husks."""
    trunk(build, at(), (wide - .16, deep - .16, .965), P.log_dark * 1.2, (P.teal, P.red, P.mustard))
    build.box((wide, deep, .022), P.berry, at(0, 0, .986), bevel=.008, grain=WEAVE)
    for i, (long, far) in enumerate(((wide, deep), (deep, wide)) * 2):
        edge = turn(90 * i, 'Z') @ at(0, -far / 2 - .012, .990)
        build.box((long + .02, .012, .07), P.berry * .85, edge @ at(0, .008, -.038), bevel=0, grain=WEAVE)
        textiles.fringe(build, edge @ at(0, .012, -.072) @ turn(90, 'Y'), long, P.mustard * 1.5)
    for i in range(24):      # sunflower husks: he has been here for a while
        angle, far = i * 2.4, .50 + .05 * (i % 3)
        build.lathe([(0, -.018), (.013, 0), (0, .018)], P.straw if i % 3 else P.ink, at(far * math.cos(angle), far * math.sin(angle), 1.006) @ turn(i * 50, 'Z') @ turn(80, 'X'), sides=4)


def chimney(build, wide, deep, high):
    brickwork(build, wide, deep, high)
    build.box((.44, .05, .36), P.iron, at(0, -deep / 2 - .02, 1.5))


def rocking_horse(build, wide, deep, high):
    """A dapple grey. It has carried three generations, and none of them far."""
    grey, dark = P.white * .9, P.stone * .55
    for side in (-1, 1):
        right = (0, 0), (.45, .035), (.80, .135), (.92, .26), (.86, .30), (.74, .215), (.42, .125), (0, .09)
        build.outline([*right, *[(-x, z) for x, z in right[-2:0:-1]]], .07, P.red, at(0, side * .24), bevel=.012)
        for x in (-1, 1):
            leg = at(x * .48, side * .22, .1) @ turn(-x * 14, 'Y') @ turn(side * 9, 'X')
            build.lathe([(.062, 0), (.058, .06), (.046, .08), (.044, .26), (.056, .36), (.10, .65)], grey, leg, sides=10)
            build.lathe([(.066, -.005), (.061, .065)], dark, leg, sides=10, closed=False)
        build.ball(.026, P.ink, at(.695, side * .112, 1.36), sides=8, vary=0)
        build.lathe([(.045, 0), (.036, .07), (0, .15)], grey, at(.57, side * .07, 1.42) @ turn(-8, 'Y'), sides=7)
        for i in range(9):      # dapples on its flanks
            x, z = -.40 + .095 * i, .80 + .07 * (i * 5 % 3 - 1)
            build.ball((.042, .012, .036), P.stone * 1.15, at(x, side * .222 * math.sqrt(max(.05, 1 - (x / .53) ** 2 - ((z - .78) / .25) ** 2)), z), sides=8, vary=0)
        rein = [(.90, .07, 1.22), (.80, .125, 1.26), (.45, .16, 1.17), (.20, .17, 1.05), (.06, .14, 1.04)]
        build.rod([(x, side * y, z) for x, y, z in rein], .013, P.red, sides=5)
        build.rod([(.0, side * y, z) for y, z in ((.235, .90), (.262, .78), (.265, .66))], .014, P.leather, sides=5)      # stirrups
        build.rod([(x, side * .268, z) for x, z in ((0, .66), (-.055, .60), (-.05, .54), (.05, .54), (.055, .60), (0, .66))], .011, P.gold * .6, sides=5, finish=BRASS)
    build.lathe([(.04, -.30), (.04, .30)], P.log_dark, at(.72, 0, .19) @ turn(90, 'X'), sides=8)
    build.lathe([(.04, -.30), (.04, .30)], P.log_dark, at(-.72, 0, .19) @ turn(90, 'X'), sides=8)
    build.ball((.53, .225, .245), grey, at(0, 0, .78), sides=18, vary=0)
    build.lathe([(.20, 0), (.16, .25), (.12, .55)], grey, at(.30, 0, .82) @ turn(26, 'Y'), sides=14, vary=0)
    build.ball((.20, .125, .15), grey, at(.62, 0, 1.33) @ turn(24, 'Y'), sides=14, vary=0)
    build.ball((.20, .092, .105), grey, at(.80, 0, 1.23) @ turn(34, 'Y'), sides=12, vary=0)
    for z in (-.02, .13):       # bridle
        trinkets.hoop(build, at(.745 - .14 * (z > 0), 0, 1.265 + .06 * (z > 0)) @ turn(90 + 32, 'Y'), .118 + .026 * (z > 0), .013, P.red, 12)
    for i in range(12):
        lock = at(.12 + .036 * i, .015 * (-1) ** i, 1.0 + .047 * i) @ turn(-36, 'Y') @ turn(24 * (-1) ** i, 'X')
        build.lathe([(0, -.12), (.045, -.05), (.050, .03), (0, .10)], P.mustard * (.8 + .1 * (i % 3)), lock, sides=7, vary=0)
    for i in range(5):
        tail = at(-.49, .03 * (i - 2), .90) @ turn(24 + 5 * (i % 3), 'Y') @ turn(6 * (i - 2), 'X')
        build.lathe([(0, -.52), (.045, -.36), (.050, -.14), (.02, 0)], P.mustard * (.8 + .1 * (i % 3)), tail, sides=7, vary=0)
    build.ball((.23, .245, .155), P.berry, at(-.05, 0, .905), sides=16, vary=0)
    build.ball((.10, .15, .10), P.berry * .8, at(-.25, 0, 1.03), sides=12, vary=0)


def den(build, wide, deep, high):
    """The boy's headquarters, from the days when the ladder was whole. The lamp stands at (0.5, 0.1)."""
    half, ridge, columns, rows, fine = wide / 2 - .1, high - .25, 14, 6, 3

    def blanket(u, v, stuffed=0):
        """It sags from its pole, bulges over the air below, and lies on the floor in folds."""
        across = 2 * u - 1
        down = abs(across)
        bulge = .05 * math.sin(math.pi * down) * math.sin(2 * math.pi * v * 2.5 + across)
        folds = .07 * max(0, down - .55) * math.sin(v * 31 + across * 2) / .45
        out = math.copysign(stuffed * .8 + bulge + folds, across) if down else 0
        sag = .10 * math.sin(math.pi * v) * (1 - down)
        ends = .05 * math.sin(across * 13) * (2 * v - 1)        # its front and back edges wave
        return half * across + out, (v - .5) * (deep - .3) + ends * down, ridge * (1 - down) ** 1.2 - sag + stuffed * .6 + .012

    def quilted(u, v):
        """Every patch is stuffed by itself."""
        i, j = round(u * columns * fine), round(v * rows * fine)
        return blanket(u, v, .040 * (i % fine > 0 and j % fine > 0))
    tints = P.teal, P.fur * .85, P.red, P.mustard, P.navy * 1.6

    def patch(i, j):
        i, j = i // fine, j // fine
        return tints[(2 * i + 3 * j + (i + 2 * j) // 4) % 5] * (1, .86, .94)[(i + 2 * j) % 3]
    build.sheet(columns * fine, rows * fine, quilted, patch)
    inside = soft.patchwork(P.fur, P.rose, P.mustard)
    build.sheet(28, 12, lambda u, v: blanket(1 - u, v), lambda i, j: inside(i // 2, j // 2), at(0, 0, -.07))
    for v in (0, 1):        # a woven tape holds its edges
        build.rod([quilted(i / 42, v) for i in range(43)], .022, P.berry * .8, sides=6, grain=WEAVE)
    build.outline([(-half * .8, 0), (half * .8, 0), (0, high - .5)], .02, P.berry, at(0, deep / 2 - .2), bevel=0)
    build.rod([(0, -deep / 2 - .04, ridge), (0, deep / 2, ridge)], .035, P.log_end, sides=8)
    build.lathe([(.03, 0), (.025, high + .6)], P.log_end, at(0, deep / 2 - .1), sides=7)
    build.outline([(0, 0), (.55, .16), (0, .34)], .02, P.red, at(0, deep / 2 - .1, high + .25), bevel=0)
    for side in (-1, 1):
        build.rod([(side * half * .85, -deep / 2 + .1, 0), (-side * .14, -deep / 2 + .1, high)], .03, P.log_end, sides=8)
    for i in range(5):      # a rope where the poles cross
        trinkets.hoop(build, at(0, -deep / 2 + .10, high - .30 + i * .024) @ turn(8 * (-1) ** i, 'Y'), .062, .012, P.straw, 10)
    door = -deep / 2 + .145
    for i in range(6):      # paper flags over the entrance
        u = (i + .5) / 6
        x, z = (u - .5) * 1.06, 1.16 - .10 * math.sin(math.pi * u)
        build.outline([(-.075, 0), (.075, 0), (0, -.17)], .006, (P.red, P.mustard, P.teal, P.fur)[i % 4], at(x, door - .03, z) @ turn((u - .5) * -24, 'Y'), bevel=0, vary=0)
    build.rod([((k / 8 - .5) * 1.12, door - .03, 1.165 - .10 * math.sin(math.pi * k / 8)) for k in range(9)], .007, P.straw, sides=4)
    soft.cushion(build, (1, 1.7, .18), P.blue, at(-.35, .1, .09))
    soft.bolster(build, at(-.3, .75, .45) @ turn(-20, 'X'), P.red)
    trinkets.oil_lamp(build, at(.5, .1))
    for i in range(3):
        trinkets.book(build, at(.6, -.7, .045 + i * .075) @ turn(i * 21, 'Z') @ turn(90, 'Y'), (.07, .36, .46), trinkets.SPINES[i + 1], i, lying=True)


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
    for i in range(3):      # records, leaning on a leg of the table
        build.box((.6, .03, .6), trinkets.SPINES[i * 2], stand @ at(.60 + i * .055, -.33 + .03 * i, .006) @ turn(90, 'Z') @ turn(-14 - i, 'X') @ at(0, 0, .30), bevel=0)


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
        cabinets.crate(build, 1, .8, .46, slats=3, place=crate)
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
