"""Pictures in frames, and what is painted on them. place: where they hang; front towards -Y."""
import math

from mathutils import Matrix

from . import cabinets, ornaments
from .build import at, turn
from .grain import PLAIN, WEAVE
from .palette import P, mix

# How figures are printed: the strokes of 0 to 9, and where each begins and ends, from the middle.
FIGURES = 'abcdef', 'bc', 'abged', 'abgcd', 'fgbc', 'afgcd', 'afgedc', 'abc', 'abcdefg', 'abcdfg'
STROKES = dict(a=(-1, 1, 1, 1), b=(1, 0, 1, 1), c=(1, -1, 1, 0), d=(-1, -1, 1, -1), e=(-1, -1, -1, 0), f=(-1, 0, -1, 1), g=(-1, 0, 1, 0))


def frame(build, place, wide=.7, high=.55, art=None, colour=P.log_dark * .8):
    """A picture in a moulded frame with a gilded edge, a little crooked. art(build, place) paints on it."""
    place = place @ turn(build.random.uniform(-3, 3), 'Y')
    back = .03      # the middle of the frame hangs so far before the wall
    profile = (0, -back), (0, .02), (.012, .038), (.028, .040), (.038, .024), (.056, .012), (.066, .014)
    cabinets.moulding(build, place, wide, high, profile, colour, panel=False, vary=0)
    cabinets.moulding(build, place, wide - .12, high - .12, ((0, .008), (.004, .022), (.012, .022), (.016, -.004)), P.gold * .5, panel=False, vary=0)
    build.box((wide - .13, .01, high - .13), P.fur * .8, place @ at(0, .004), bevel=0, seen=(0, -1, 0))
    if art:     # they are painted for a large frame
        across, up = (.40, .56) if high > wide else (.58, .42)
        fit = (wide - .145) / across, (high - .145) / up
        art(build, place @ at(0, -.002) @ Matrix.Diagonal((fit[0], 1, fit[1], 1)))


def calendar(build, place, art, wide=.62, today=30):
    """Leaves for every month on a nail, each day struck out in the evening. place: the nail; art(build, place): the month's picture."""
    high, sheet = wide * 1.5, place @ at(0, -.012, -.07)
    build.rod([(place @ at(x, -.012, z)).translation for x, z in ((-wide * .3, -.07), (0, 0), (wide * .3, -.07))], .005, P.red, sides=4)
    build.lathe([(.011, 0), (.011, .03), (.020, .034), (.018, .042), (0, .045)], P.steel * .5, place @ turn(90, 'X'), sides=8)
    for i, lean in enumerate((1.6, -.9, 0)):        # the months to come look out below
        build.box((wide, .006, high), P.fur * (.62, .72, .85)[i], sheet @ turn(lean, 'Y') @ at(0, -.007 * i, -high / 2), bevel=0, vary=0, grain=PLAIN)
    leaf = sheet @ at(0, -.020)
    build.box((wide + .02, .022, .045), P.brick * .7, leaf @ at(0, .004, -.012), bevel=.006, vary=0, grain=PLAIN)
    fit = (wide - .06) / .58
    art(build, leaf @ at(0, 0, -.05 - .21 * fit) @ Matrix.Diagonal((fit, 1, fit, 1)))
    top, cell = -.05 - .42 * fit, (wide - .08) / 7
    ornaments.patch(build, leaf, P.red * .8, (-wide * .24, top - .055), (wide * .24, top - .055), (wide * .24, top - .022), (-wide * .24, top - .022))
    step = (high + top - .10) / 5
    for day in range(1, 32):
        column, row = (day + 1) % 7, (day + 1) // 7
        spot = leaf @ at((column - 3) * cell, 0, top - .075 - (row + .5) * step)
        ink, size = P.red * .8 if column > 4 else P.navy * .8, cell * .16
        for x, figure in zip((-1, 1) if day > 9 else (0,), str(day)):
            for stroke in FIGURES[int(figure)]:
                x0, z0, x1, z1 = STROKES[stroke]
                x0, x1 = (size * (x * 1.15 + .6 * side + thick) for side, thick in ((x0, -.2), (x1, .2)))
                z0, z1 = (size * (1.3 * side + thick) for side, thick in ((z0, -.2), (z1, .2)))
                ornaments.patch(build, spot, ink, (x0, z0), (x1, z0), (x1, z1), (x0, z1))
        if day < today:
            ornaments.patch(build, spot @ at(0, -.001) @ turn(day * 13 % 17 - 8, 'Y'), P.stone, *[(u * cell * .36, v * .0035 + u * step * .26) for u, v in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
        elif day == 31:
            ring = [(cell * .44 * math.cos(a), step * .46 * math.sin(a)) for a in (math.pi * k / 7 for k in range(15))]
            build.rod([(spot @ at(x, -.004, z)).translation for x, z in ring], .004, P.red, sides=3)


def brush(build, place, colour, *points):
    """A stroke on canvas."""
    build.paint(points, colour, place @ at(0, -.002), grain=WEAVE)


def dab(build, place, colour, x, z, wide, high=None, sides=14):
    """A round one; high: when it is an oval."""
    high = high or wide
    brush(build, place, colour, *[(x + wide * math.cos(a), z + high * math.sin(a)) for a in (2 * math.pi * i / sides for i in range(sides))])


def wash(build, place, wide, low, high, *colours, steps=9):
    """Colours that run into each other from the lower edge to the upper."""
    for i in range(steps):
        share = i / (steps - 1) * (len(colours) - 1)
        first = min(int(share), len(colours) - 2)
        a, b = (low + (high - low) * k / steps for k in (i, i + 1))
        brush(build, place, mix(colours[first], colours[first + 1], share - first), (-wide / 2, a), (wide / 2, a), (wide / 2, b), (-wide / 2, b))


def landscape(build, place):
    """The house on a winter evening, before the garage was built."""
    wash(build, place, .58, -.06, .21, P.carrot * .8, P.rose * .75, P.dusk * .8, P.navy)
    dab(build, place @ at(0, -.001), P.fur, .17, .12, .034)
    far = place @ at(0, -.002)
    brush(build, far, P.dusk * .55, (-.29, -.07), (.29, -.07), (.29, .02), (.20, .045), (.08, .0), (-.05, .035), (-.17, .0), (-.29, .05))
    near = place @ at(0, -.003)
    brush(build, near, P.snow_shade * .72, (-.29, -.21), (.29, -.21), (.29, -.06), (.12, -.035), (-.06, -.07), (-.29, -.03))
    brush(build, near @ at(0, -.001), P.snow_shade * .95, (-.29, -.21), (.29, -.21), (.29, -.15), (.05, -.10), (-.29, -.14))
    for x, z, tall in ((-.24, -.06, .15), (-.19, -.09, .20), (.21, -.07, .17), (.26, -.10, .22)):
        for i in range(3):
            half, foot = .05 - .012 * i, z + tall * .27 * i
            brush(build, place @ at(0, -.005 - .0004 * i), P.fir_dark, (x - half, foot), (x + half, foot), (x, foot + tall * .46))
            brush(build, place @ at(0, -.0055 - .0004 * i), P.snow_shade, (x - half * .1, foot + tall * .26), (x + half * .45, foot + tall * .2), (x, foot + tall * .46))
    house = place @ at(0, -.006)
    brush(build, house, P.log_dark * .7, (-.07, -.11), (.09, -.11), (.09, -.015), (-.07, -.015))
    brush(build, house @ at(0, -.001), P.snow_shade, (-.10, -.02), (.12, -.02), (.06, .055), (-.04, .055))
    for x in (-.035, .035):
        brush(build, house @ at(0, -.002), P.glow, (x - .016, -.075), (x + .016, -.075), (x + .016, -.04), (x - .016, -.04))
        brush(build, house @ at(0, -.002), P.glow * .45, (x - .02, -.125), (x + .02, -.125), (x + .014, -.113), (x - .014, -.113))
    for i in range(4):
        dab(build, house, P.rose * (.7 - .08 * i), .055 + .02 * i, .075 + .026 * i, .012 + .005 * i, sides=8)


def portrait(build, place):
    """The father in his best years, with the fish."""
    wash(build, place, .40, -.28, .28, P.sheepskin_dark * .7, P.khaki * .8, P.sage * .62, P.khaki * .9)
    body, head, face = (place @ at(0, -.002 * i) for i in (1, 2, 3))
    brush(build, body, P.navy * .8, (-.19, -.28), (.19, -.28), (.175, -.14), (.11, -.065), (-.11, -.065), (-.175, -.14))
    brush(build, head, P.fur * .8, (-.05, -.14), (0, -.20), (.05, -.14), (.05, -.05), (-.05, -.05))
    brush(build, body @ at(0, -.001), P.red * .8, (-.028, -.28), (.028, -.28), (.014, -.13), (-.014, -.13))
    dab(build, head, P.skin_dark * .85, 0, .055, .108, .125)
    dab(build, head @ at(0, -.001), P.skin * .95, -.012, .06, .092, .112)
    for side in (-1, 1):
        dab(build, head, P.skin_dark, side * .108, .055, .02, .03, 8)
        dab(build, face @ at(0, -.001), P.white * .9, side * .038, .082, .021, .018, 10)
        dab(build, face @ at(0, -.002), P.ink, side * .034, .080, .009, sides=8)
        brush(build, face @ at(0, -.002), P.hair, *[(side * x, z) for x, z in ((.012, .108), (.068, .116), (.064, .128), (.014, .122))][::side])
        dab(build, face, P.rose * .85, side * .062, .035, .02, .015, 8)
        brush(build, face @ at(0, -.003), P.hair, *[(side * x, z) for x, z in ((0, .022), (.05, .03), (.105, .012), (.13, .04), (.115, -.012), (.06, -.022), (0, -.004))][::side])
    dab(build, face @ at(0, -.004), P.skin_dark, 0, .045, .027, .022, 10)
    brush(build, face, P.hat_fur * .9, (-.125, .12), (.125, .12), (.135, .17), (.10, .235), (0, .25), (-.10, .235), (-.135, .17))
    brush(build, face @ at(0, -.001), P.hat_fur * 1.4, (-.128, .12), (.128, .12), (.132, .165), (-.132, .165))
    fish = place @ at(0, -.010)
    brush(build, fish, P.steel * .55, (-.17, -.17), (-.12, -.135), (-.02, -.125), (.09, -.15), (.135, -.165), (.18, -.13), (.17, -.17), (.18, -.215), (.135, -.18), (.05, -.205), (-.08, -.21))
    brush(build, fish @ at(0, -.001), P.steel * .85, (-.15, -.185), (.05, -.185), (.03, -.2), (-.08, -.203))
    dab(build, fish @ at(0, -.002), P.ink, -.135, -.163, .007, sides=7)
    for x in (-.09, .07):
        dab(build, fish @ at(0, -.002), P.skin * .9, x, -.205, .034, .022, 9)


def drawing(build, place):
    """By the boy: his father, the house and the sun."""
    ornaments.patch(build, place, P.white, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    ornaments.disc(build, place @ at(0, -.003), P.gold, .18, .12, .05)
    ornaments.patch(build, place @ at(0, -.003), P.blue, (-.22, -.15), (-.04, -.15), (-.04, -.02), (-.22, -.02))
    ornaments.patch(build, place @ at(0, -.003), P.red, (-.25, -.02), (-.01, -.02), (-.13, .08))
    ornaments.disc(build, place @ at(0, -.003), P.carrot, .10, .0, .055, 7)
    ornaments.patch(build, place @ at(0, -.003), P.berry, (.03, -.15), (.17, -.15), (.14, -.05), (.06, -.05))


def drawn_snowman(build, place):
    """By the boy: the biggest snowman of the street, taller than the fir."""
    ornaments.patch(build, place, P.sky, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    near, top = place @ at(0, -.003), place @ at(0, -.006)
    ornaments.patch(build, near, P.white, (-.26, -.19), (.26, -.19), (.26, -.12), (-.26, -.09))
    ornaments.patch(build, top, P.fir, (.09, -.11), (.23, -.11), (.16, .07))
    for z, radius in ((-.085, .075), (.02, .055), (.10, .04)):
        ornaments.disc(build, top, P.white, -.08, z, radius, 12)
    top = place @ at(0, -.009)
    ornaments.patch(build, top, P.red, (-.12, .13), (-.04, .13), (-.05, .18), (-.11, .18))
    ornaments.patch(build, top, P.carrot, (-.08, .09), (-.01, .095), (-.08, .108))
    for x, z in ((-.095, .118), (-.065, .118), (-.08, .035), (-.08, .005)):
        ornaments.disc(build, top, P.ink, x, z, .007, 6)
    for x, z in ((-.21, .12), (-.19, -.02), (.03, .14), (.06, .03), (.21, .13)):
        ornaments.disc(build, near, P.white, x, z, .012, 6)


def drawn_rocket(build, place):
    """By the boy: himself on the way to the moon."""
    ornaments.patch(build, place, P.navy, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    near, rocket = place @ at(0, -.003), place @ at(-.04, -.006, -.02) @ turn(38, 'Y')
    ornaments.disc(build, near, P.gold, .17, .10, .065, 14)
    for x, z in ((-.20, .13), (-.06, .15), (-.22, .01), (.06, -.13), (.20, -.07), (.13, -.01)):
        ornaments.disc(build, near, P.white, x, z, .010, 5)
    ornaments.patch(build, rocket, P.carrot, (0, -.19), (.035, -.10), (-.035, -.10))
    ornaments.patch(build, rocket, P.red, (-.08, -.12), (.08, -.12), (0, .02))
    ornaments.patch(build, rocket @ at(0, -.003), P.white, (-.04, -.11), (.04, -.11), (.04, .05), (-.04, .05))
    ornaments.patch(build, rocket @ at(0, -.003), P.red, (-.04, .05), (.04, .05), (0, .13))
    ornaments.disc(build, rocket @ at(0, -.006), P.blue, 0, 0, .022, 10)


def still_life(build, place):
    """Breakfast, painted by an uncle who had not had any."""
    wash(build, place, .58, -.21, .21, P.plum * .35, P.plum * .75, P.berry * .5)
    brush(build, place @ at(0, -.001), P.fur * .8, (-.29, -.21), (.29, -.21), (.29, -.08), (.02, -.055), (-.29, -.065))
    brush(build, place @ at(0, -.002), P.sky * .6, (-.29, -.21), (.0, -.21), (.08, -.13), (-.06, -.10), (-.29, -.12))
    bottle = [(-.19, -.12), (-.09, -.12), (-.085, .03), (-.12, .08), (-.12, .16), (-.16, .16), (-.16, .08), (-.195, .03)]
    brush(build, place @ at(0, -.004), P.fir * .8, *bottle)
    brush(build, place @ at(0, -.005), P.fir * 2, (-.178, -.10), (-.165, -.10), (-.165, .03), (-.178, .02))
    brush(build, place @ at(0, -.005), P.fur * .8, (-.165, -.07), (-.10, -.07), (-.10, 0), (-.165, 0))
    for i, (x, z, radius, colour) in enumerate(((.20, -.055, .052, P.carrot), (.10, -.085, .058, P.gold), (.005, -.06, .062, P.red))):
        fruit = place @ at(0, -.004 - .003 * i)
        dab(build, fruit, P.plum * .4, x + .03, z - radius * .9, radius * 1.1, radius * .25, 10)
        dab(build, fruit @ at(0, -.001), colour * .62, x, z, radius)
        dab(build, fruit @ at(0, -.0015), colour * .95, x - radius * .16, z + radius * .14, radius * .78)
        dab(build, fruit @ at(0, -.002), mix(colour, P.white, .6), x - radius * .4, z + radius * .42, radius * .16, sides=7)


def cat_portrait(build, place):
    """The one who was there before the dog."""
    wash(build, place, .40, -.28, .28, P.petrol, P.teal * .7, P.teal * .5)
    body, head, face = (place @ at(0, -.003 * i) for i in (1, 2, 3))
    brush(build, body, P.carrot * .62, (-.16, -.28), (.16, -.28), (.14, -.12), (.09, -.02), (-.09, -.02), (-.14, -.12))
    dab(build, body @ at(0, -.001), P.fur * .85, 0, -.17, .07, .11)
    for side in (-1, 1):
        for colour, shrink, off in ((P.carrot * .7, 0, 0), (P.rose * .8, .018, .001)):
            ear = (.115 - shrink, .07), (.112 - shrink, .20 - 1.4 * shrink), (.025 + shrink, .14)
            brush(build, head @ at(0, -off), colour, *[(side * x, z) for x, z in ear][::side])
    dab(build, head @ at(0, -.002), P.carrot * .85, 0, .045, .128, .108)
    dab(build, face, P.fur * .9, 0, -.002, .062, .042)
    for side in (-1, 1):
        dab(build, face, P.gold, side * .052, .062, .03, .026)
        dab(build, face @ at(0, -.001), P.ink, side * .050, .062, .009, .022, 8)
        dab(build, face @ at(0, -.002), P.white, side * .046, .070, .005, sides=6)
        for i in range(3):
            brush(build, face @ at(0, -.001), P.fur, *[(side * x, z) for x, z in ((.05, .004 - .012 * i), (.16, .022 - .028 * i), (.05, .009 - .012 * i))][::side])
            brush(build, face, P.sheepskin_dark, *[(side * x, z) for x, z in ((.105 - .01 * i, .085 + .02 * i - .05), (.126 - .012 * i, .09 + .02 * i - .05), (.105 - .01 * i, .095 + .02 * i - .05))][::side])
    for x in (-.03, 0, .03):
        brush(build, face, P.sheepskin_dark, (x - .007, .145), (x, .10), (x + .007, .145))
    brush(build, face @ at(0, -.002), P.berry, (-.016, .022), (0, .004), (.016, .022))
    brush(build, body @ at(0, -.002), P.red * .8, (-.095, -.055), (0, -.075), (.095, -.055), (.09, -.03), (0, -.05), (-.09, -.03))


def sea(build, place):
    """Nobody in the family has seen it."""
    wash(build, place, .58, 0, .21, P.glow * .9, P.carrot * .7, P.berry * .7)
    dab(build, place @ at(0, -.001), P.gold, -.12, .03, .062)
    wash(build, place @ at(0, -.002), .58, -.21, .01, P.petrol, P.blue * .6, P.teal * .8, steps=6)
    for i in range(13):     # the sun on the waves, and their foam
        z, wide = -.015 - .015 * i, .06 - .02 * math.sin(i * 2.3)
        x = -.12 + .018 * math.sin(i * 1.9)
        brush(build, place @ at(0, -.003), mix(P.glow, P.blue, i / 15), (x - wide, z), (x, z - .004), (x + wide, z), (x, z + .004))
        x = .27 * math.sin(i * 2.6)
        brush(build, place @ at(0, -.003), P.sky * .7, (x - .03, z), (x, z + .002), (x + .03, z), (x, z + .006))
    ship = place @ at(0, -.005)
    brush(build, ship, P.plank_dark * .8, (.03, -.055), (.06, -.105), (.19, -.105), (.235, -.05))
    brush(build, ship @ at(0, -.001), P.red * .7, (.035, -.06), (.04, -.07), (.223, -.067), (.23, -.057))
    brush(build, ship, P.plank_dark, (.125, -.06), (.131, -.06), (.131, .15), (.125, .15))
    for sail, light in ((((.135, -.045), (.225, -.04), (.185, .04), (.135, .14)), .9), (((.12, -.045), (.045, -.045), (.12, .12)), .7)):
        brush(build, ship, P.fur * light, *sail)


def cockerel(build, place, size=1, way=1):
    """place: its middle; it is as tall as `size` is. way: 1 when it looks to the right, -1 to the left."""
    place = place @ Matrix.Diagonal((size * way, 1, size, 1))
    for i, colour in enumerate((P.petrol, P.fir * 1.2, P.blue * .7, P.plum)):
        feather = place @ at(-.10, -.0005 * i, -.02) @ turn(-172 + 24 * i, 'Y')
        brush(build, feather, colour, (0, -.05), (.22, -.09), (.40, -.05), (.47, .05), (.34, .03), (.20, .04), (0, .05))
    bird, head = place @ at(0, -.003), place @ at(0, -.005)
    for x in (-.03, .05):
        brush(build, bird, P.gold * .7, (x, -.16), (x + .02, -.16), (x + .025, -.33), (x + .08, -.35), (x - .02, -.35), (x + .005, -.33))
    brush(build, bird @ at(0, -.001), P.carrot * .75, (-.24, .04), (-.17, -.13), (0, -.20), (.13, -.14), (.20, 0), (.25, .24), (.14, .26), (.05, .08), (-.08, .03))
    brush(build, head, P.gold * .8, (.03, .04), (.19, -.02), (.26, .24), (.20, .32), (.13, .26))
    brush(build, head, P.brick * .7, (-.15, .0), (-.04, -.12), (.07, -.10), (.09, -.01), (-.02, .02))
    brush(build, head @ at(0, -.001), P.red * .9, (.13, .30), (.10, .38), (.16, .36), (.18, .43), (.22, .37), (.28, .39), (.25, .30))
    brush(build, head @ at(0, -.001), P.red * .9, (.22, .22), (.26, .22), (.25, .13), (.21, .15))
    brush(build, head @ at(0, -.001), P.straw, (.24, .30), (.34, .25), (.24, .23))
    dab(build, head @ at(0, -.002), P.ink, .205, .275, .014, sides=7)


def rooster(build, place):
    """He woke the whole village for nine years."""
    wash(build, place, .40, -.28, .28, P.sky * .6, P.straw * .8, P.glow * .8, steps=6)
    brush(build, place @ at(0, -.001), P.fir * 1.3, (-.20, -.28), (.20, -.28), (.20, -.14), (.06, -.12), (-.20, -.155))
    cockerel(build, place @ at(-.005, -.002, .01), .46)


def grove(build, place):
    """Birches in October."""
    wash(build, place, .58, -.06, .21, P.straw * .9, P.sky * .8, P.sky * .6, steps=6)
    brush(build, place @ at(0, -.001), P.brick * .7, (-.29, -.09), (.29, -.09), (.29, .02), (.18, .05), (.05, .01), (-.10, .055), (-.22, .015), (-.29, .04))
    brush(build, place @ at(0, -.002), P.mustard * .7, (-.29, -.21), (.29, -.21), (.29, -.07), (.08, -.095), (-.12, -.06), (-.29, -.08))
    brush(build, place @ at(0, -.003), P.straw * .8, (-.03, -.21), (.10, -.21), (.045, -.13), (.07, -.09), (.05, -.09), (.015, -.13))
    for i, (x, foot, thick) in enumerate(((-.13, -.09, .009), (.17, -.10, .010), (-.23, -.14, .015), (.24, -.16, .017), (-.06, -.15, .014))):
        tree = place @ at(0, -.004 - .001 * i)
        brush(build, tree, P.fur * (.8 if i > 1 else .65), (x - thick, foot), (x + thick, foot), (x + thick * .6 + .01, .21), (x - thick * .4 + .01, .21))
        for k in range(4):
            z = foot + .05 + .065 * k
            side = 1 if k % 2 else -1
            brush(build, tree @ at(0, -.0005), P.ink, (x + side * thick * .9, z), (x, z + .006), (x + side * thick * .9, z + .010))
        for k in range(4):
            dab(build, tree @ at(0, -.0007), (P.gold, P.mustard, P.carrot)[(i + k) % 3] * .8, x + .045 * (k % 3 - 1) + .01, .10 + .032 * k, .045, .022, 8)


def bullfinches(build, place):
    """Two of them on a rowan, as every December."""
    wash(build, place, .58, -.21, .21, P.snow_shade * .9, P.sky * .85, P.dusk * 1.1, steps=6)
    for x, z, size in ((-.20, .12, .05), (.21, -.14, .06), (.02, -.16, .04)):
        dab(build, place @ at(0, -.001), P.snow_shade, x, z, size, size * .8, 9)
    twig = place @ at(0, -.003)
    brush(build, twig, P.plank_dark, (-.29, -.10), (-.05, -.045), (.29, .035), (.29, .052), (-.05, -.028), (-.29, -.075))
    brush(build, twig, P.plank_dark, (.08, -.01), (.16, -.09), (.17, -.085), (.10, .0))
    brush(build, twig @ at(0, -.001), P.snow_shade * 1.05, (-.27, -.076), (-.05, -.03), (.28, .05), (.20, .052), (-.06, -.012), (-.2, -.048))
    for x, z in ((.155, -.10), (.18, -.115), (.135, -.12), (.165, -.14), (-.26, -.13), (-.235, -.12), (-.25, -.155)):
        dab(build, twig @ at(0, -.002), P.red * .85, x, z, .016, sides=8)
    for x, z, side in ((-.11, .045, 1), (.13, .09, -1)):
        bird = place @ at(x, -.006, z) @ Matrix.Diagonal((side, 1, 1, 1))
        brush(build, bird, P.ink, (-.055, -.035), (-.125, -.10), (-.095, -.11), (-.03, -.06))
        dab(build, bird @ at(0, -.001), P.steel * .5, -.012, 0, .062, .068, 12)
        dab(build, bird @ at(0, -.002), P.red * .95, .014, -.008, .050, .060, 12)
        brush(build, bird @ at(0, -.003), P.ink, (-.070, .02), (-.02, .01), (-.045, -.06), (-.085, -.055))
        brush(build, bird @ at(0, -.0035), P.fur, (-.068, -.012), (-.036, -.018), (-.040, -.030), (-.072, -.025))
        dab(build, bird @ at(0, -.003), P.ink, .012, .060, .036, .030, 10)
        brush(build, bird @ at(0, -.004), P.iron * .7, (.040, .068), (.066, .052), (.038, .046))
        dab(build, bird @ at(0, -.005), P.white, .022, .066, .006, sides=6)


def locomotive(build, place):
    """The evening train. It is never late in the picture."""
    wash(build, place, .58, -.09, .21, P.carrot * .8, P.rose * .7, P.plum * .7, steps=6)
    brush(build, place @ at(0, -.001), P.dusk * .5, (-.29, -.10), (.29, -.10), (.29, .0), (.15, -.03), (.0, .01), (-.12, -.03), (-.29, .015))
    brush(build, place @ at(0, -.002), P.snow_shade * .8, (-.29, -.21), (.29, -.21), (.29, -.10), (-.29, -.10))
    brush(build, place @ at(0, -.003), P.plank_dark * .6, (-.29, -.165), (.29, -.165), (.29, -.155), (-.29, -.155))
    engine, wheels = place @ at(0, -.005), place @ at(0, -.008)
    for i in range(5):
        dab(build, place @ at(0, -.003 - .0003 * i), P.fur * (.8 - .09 * i), .14 - .085 * i, .115 + .014 * i, .030 + .009 * i, .022 + .006 * i, 9)
    brush(build, engine, P.ink, (-.10, -.10), (.19, -.10), (.19, .0), (-.10, .0))
    brush(build, engine @ at(0, -.001), P.fir * .9, (-.09, -.075), (.18, -.075), (.18, -.012), (-.09, -.012))
    for x, wide, top in ((.15, .018, .075), (.07, .016, .03), (.0, .016, .03)):
        brush(build, engine, P.ink, (x - wide, -.005), (x + wide, -.005), (x + wide * 1.25, top), (x - wide * 1.25, top))
    brush(build, engine, P.fir * .7, (-.20, -.10), (-.09, -.10), (-.09, .055), (-.20, .055))
    brush(build, engine @ at(0, -.001), P.ink, (-.215, .05), (-.075, .05), (-.085, .068), (-.205, .068))
    brush(build, engine @ at(0, -.001), P.glow, (-.18, -.01), (-.115, -.01), (-.115, .035), (-.18, .035))
    brush(build, engine, P.red * .7, (.17, -.14), (.23, -.14), (.19, -.095), (.17, -.095))
    brush(build, engine @ at(0, -.002), P.red * .8, (-.20, -.112), (.19, -.112), (.19, -.098), (-.20, -.098))
    dab(build, engine @ at(0, -.002), P.glow * 1.4, .195, -.03, .016, sides=9)
    for x in (-.15, -.06, .02, .10):
        dab(build, wheels, P.red * .75, x, -.126, .032, sides=12)
        dab(build, wheels @ at(0, -.001), P.fur * .7, x, -.126, .010, sides=7)
    brush(build, wheels @ at(0, -.002), P.steel * .7, (-.15, -.130), (.10, -.130), (.10, -.122), (-.15, -.122))


def lake(build, place):
    """Five in the morning. It was this big, he says."""
    wash(build, place, .58, .0, .21, P.glow * .9, P.rose * .8, P.sky * .8, steps=5)
    dab(build, place @ at(0, -.001), P.glow * 1.3, .13, .035, .034, sides=12)
    brush(build, place @ at(0, -.002), P.fir_dark, (-.29, -.01), (.29, -.01), (.29, .07), (.22, .04), (.17, .03), (.05, .012), (-.06, .03), (-.13, .075), (-.18, .05), (-.23, .095), (-.29, .08))
    wash(build, place @ at(0, -.003), .58, -.21, .0, P.petrol, P.teal * .8, P.straw * .8, steps=5)
    for i in range(5):
        wide = .05 - .006 * i
        brush(build, place @ at(0, -.004), P.glow, (.13 - wide, -.02 - .026 * i), (.13, -.024 - .026 * i), (.13 + wide, -.02 - .026 * i), (.13, -.015 - .026 * i))
    boat = place @ at(-.08, -.006, -.06)
    brush(build, boat, P.plank_dark * .7, (-.12, .02), (-.08, -.03), (.08, -.03), (.13, .025))
    brush(build, boat @ at(0, -.001), P.red * .7, (-.12, .02), (.13, .025), (.125, .014), (-.115, .010))
    man = boat @ at(-.02, .001)
    brush(build, man, P.navy, (-.05, .01), (.045, .01), (.038, .075), (.015, .095), (-.02, .095), (-.045, .07))
    dab(build, man @ at(0, -.001), P.skin_dark, -.002, .115, .024, sides=10)
    brush(build, man @ at(0, -.002), P.hat_fur, (-.03, .122), (.03, .122), (.022, .150), (-.022, .150))
    brush(build, man @ at(0, -.002), P.hair, (0, .108), (.036, .100), (0, .098), (-.026, .100))
    brush(build, man @ at(0, -.002), P.ink, (.03, .055), (.21, .135), (.212, .132), (.032, .050))
    brush(build, man @ at(0, -.002), P.ink, (.210, .134), (.2125, .134), (.2125, -.04), (.210, -.04))
    brush(build, place @ at(0, -.008), P.fir * 1.2, (-.29, -.21), (-.19, -.21), (-.20, -.12), (-.215, -.19), (-.235, -.06), (-.25, -.18), (-.27, -.09), (-.28, -.17), (-.29, -.14))


def perch(build, place, size=1):
    """A fish that looks to the left. place: its middle; size: how long it is."""
    place = place @ Matrix.Diagonal((size, 1, size, 1))
    for points in ([(.24, 0), (.50, .17), (.44, 0), (.50, -.17)], [(-.12, .12), (-.02, .25), (.16, .20), (.20, .06)], [(-.04, -.12), (.06, -.24), (.14, -.10)]):
        brush(build, place, P.red * .8, *points)
    body = (-.48, -.01), (-.36, .10), (-.16, .165), (.06, .13), (.28, .035), (.28, -.03), (.06, -.13), (-.16, -.15), (-.36, -.10)
    brush(build, place @ at(0, -.001), P.teal * .7, *body)
    brush(build, place @ at(0, -.002), P.fur * .85, (-.46, -.02), (-.16, -.03), (.27, -.02), (.06, -.12), (-.16, -.14), (-.35, -.09))
    for x in (-.14, -.02, .10):
        brush(build, place @ at(0, -.003), P.petrol, (x - .02, .13), (x + .03, .12), (x + .01, -.05))
    dab(build, place @ at(0, -.003), P.white, -.34, .03, .035, sides=9)
    dab(build, place @ at(0, -.004), P.ink, -.345, .03, .017, sides=7)
