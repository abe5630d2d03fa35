"""Pictures in frames, and what is painted on them. place: where they hang; front towards -Y."""
import math

from mathutils import Matrix

from . import cabinets, trinkets
from .build import at, turn
from .grain import WEAVE
from .palette import P, mix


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
    trinkets.patch(build, place, P.white, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    trinkets.disc(build, place @ at(0, -.003), P.gold, .18, .12, .05)
    trinkets.patch(build, place @ at(0, -.003), P.blue, (-.22, -.15), (-.04, -.15), (-.04, -.02), (-.22, -.02))
    trinkets.patch(build, place @ at(0, -.003), P.red, (-.25, -.02), (-.01, -.02), (-.13, .08))
    trinkets.disc(build, place @ at(0, -.003), P.carrot, .10, .0, .055, 7)
    trinkets.patch(build, place @ at(0, -.003), P.berry, (.03, -.15), (.17, -.15), (.14, -.05), (.06, -.05))


def drawn_snowman(build, place):
    """By the boy: the biggest snowman of the street, taller than the fir."""
    trinkets.patch(build, place, P.sky, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    near, top = place @ at(0, -.003), place @ at(0, -.006)
    trinkets.patch(build, near, P.white, (-.26, -.19), (.26, -.19), (.26, -.12), (-.26, -.09))
    trinkets.patch(build, top, P.fir, (.09, -.11), (.23, -.11), (.16, .07))
    for z, radius in ((-.085, .075), (.02, .055), (.10, .04)):
        trinkets.disc(build, top, P.white, -.08, z, radius, 12)
    top = place @ at(0, -.009)
    trinkets.patch(build, top, P.red, (-.12, .13), (-.04, .13), (-.05, .18), (-.11, .18))
    trinkets.patch(build, top, P.carrot, (-.08, .09), (-.01, .095), (-.08, .108))
    for x, z in ((-.095, .118), (-.065, .118), (-.08, .035), (-.08, .005)):
        trinkets.disc(build, top, P.ink, x, z, .007, 6)
    for x, z in ((-.21, .12), (-.19, -.02), (.03, .14), (.06, .03), (.21, .13)):
        trinkets.disc(build, near, P.white, x, z, .012, 6)


def drawn_rocket(build, place):
    """By the boy: himself on the way to the moon."""
    trinkets.patch(build, place, P.navy, (-.26, -.19), (.26, -.19), (.26, .19), (-.26, .19))
    near, rocket = place @ at(0, -.003), place @ at(-.04, -.006, -.02) @ turn(38, 'Y')
    trinkets.disc(build, near, P.gold, .17, .10, .065, 14)
    for x, z in ((-.20, .13), (-.06, .15), (-.22, .01), (.06, -.13), (.20, -.07), (.13, -.01)):
        trinkets.disc(build, near, P.white, x, z, .010, 5)
    trinkets.patch(build, rocket, P.carrot, (0, -.19), (.035, -.10), (-.035, -.10))
    trinkets.patch(build, rocket, P.red, (-.08, -.12), (.08, -.12), (0, .02))
    trinkets.patch(build, rocket @ at(0, -.003), P.white, (-.04, -.11), (.04, -.11), (.04, .05), (-.04, .05))
    trinkets.patch(build, rocket @ at(0, -.003), P.red, (-.04, .05), (.04, .05), (0, .13))
    trinkets.disc(build, rocket @ at(0, -.006), P.blue, 0, 0, .022, 10)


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
