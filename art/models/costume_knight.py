"""A knight of the dinner table: plate let out at the belly, and a fork and a spoon for his arms."""
import numpy as np

from kit.clothes import bell
from kit.costume import SKULL, Suit, ball, figure_of, hood, leaf, outwards, save_costume
from kit.grain import KNIT, PLAIN, WEAVE
from kit.palette import FANCY, P
from kit.sdf import Bands, beyond, block, cut, ellipsoid, front, grow, join, keep, limb, ring, shell, slab
from kit.sewing import UP, around, girdle, hoop
from kit.skeleton import ARM, FOREARM

PLATE, MAIL = P.steel * .72, P.iron * 1.6


def dress(person):
    body = join(.09, figure_of(person), bell(.87, .66, .28, .1))
    suit = Suit(person, PLATE, body, grain=PLAIN)
    with suit.sew('Lames') as sew:
        for z in (.70, .77, .84):
            sew.ribbon(girdle(body, z), [(-.036, .001, 0, .5), (.028, .014, -.1, 1.1), (.034, .014, .6, 1.2), (.038, .001, 1.5, .15)], PLATE, .06)
            for angle in range(15, 360, 30):
                sew.button(around(body, angle, z - .012), P.gold, .009, lift=.011)
        sew.strap(girdle(body, .905), .05, P.leather, .012, spacing=.06)
        sew.disc(front(body, 0, .905), [(.04, .01, .5), (.036, .02, 1), (.02, .02, 1), (.018, .014, .2)], P.gold)
        for angle in (70, -70, 180):
            sew.strap([around(body, angle, z) for z in (.94, 1.1, 1.24)], .02, P.gold, .006)
    suit.add('Gorget', ring((0, -.005, 1.335), .135, .04, .25, .9, 1.12), MAIL, 500, grain=KNIT)
    blazon(suit)

    shoulder, elbow, wrist = person['LeftArm'], person['LeftForeArm'], person['LeftHand']
    armour = Bands(lambda p: (p - shoulder) @ ARM, [.2, .33], [PLATE, MAIL * .6])
    with suit.sleeves(armour, .092, .068, cuffs=P.gold) as sew:
        sew.disc(elbow + (0, .1, 0), [(.065, 0, .4), (.06, .012, 1), (.03, .03, 1), (.004, .05, 1.2)], PLATE)
        for back in (.1, .17):
            sew.strap(hoop(wrist - FOREARM * back, FOREARM, .08), .018, P.leather, .005)
    for along, size in ((.09, .112), (.045, .124), (-.005, .135)):
        plate = keep(.008, ellipsoid(shoulder + ARM * (along - .01) + UP * .012, size), beyond(shoulder + ARM * (along + .045), -ARM))
        edged = Bands(lambda p, end=along: (p - shoulder) @ ARM - end, [.028], [PLATE, P.gold])
        person.add('Pauldron', plate, edged, .010, 520, suit.arms, mirrored=True, grain=PLAIN)

    knee = person['LeftLeg']
    with suit.trousers(PLATE, .125, .09, end=.27) as sew:
        sew.disc(knee - (0, .12, 0), [(.072, 0, .4), (.068, .01, 1), (.058, .014, 1)], P.gold, sides=12)
        sew.disc(knee - (0, .12, 0), [(.058, .014, .8), (.035, .034, 1), (.005, .044, 1.1)], PLATE, sides=12)
    with suit.boots(PLATE, P.iron, P.gold, height=.3, toe=limb([(.148, -.14, .065), (.155, -.27, .05)], (.065, .014))) as sew:
        for y in (-.06, -.11, -.16):
            sew.stripe([(.05, y, .05), (.1, y, .16), (.19, y, .16), (.24, y, .05)], .008, P.iron, spacing=.025)
    helmet(person)


def blazon(suit):
    """Per pale, a fork and a spoon in saltire."""
    outline = keep(.02, block((0, -.3, 1.09), (.155, .2, .135), .02), limb([(0, -.3, 1.3), (0, -.3, 1.12)], .2))
    suit.add('Rim', keep(.004, shell(suit.body, .02, .007), grow(outline, .012)), P.gold, 400, .008)
    halves = Bands(lambda p: p[:, 0], [0], [FANCY.scarlet * .8, FANCY.cobalt * .8])
    suit.add('Shield', keep(.004, shell(suit.body, .02, .012), outline), halves, 400, .008, grain=WEAVE)
    with suit.sew('Cutlery', field=grow(suit.body, .012)) as sew:
        def at(x, z):
            return front(sew.field, x, z)
        sew.strap([at(-.075, .98), at(.045, 1.125)], .018, P.white, .004, spacing=.03)
        sew.disc(at(.068, 1.155), [(.032, .003, 1), (.026, .007, 1), (.008, .004, .7)], P.white, oval=1.45, along=(.6, .4, .7))
        sew.strap([at(.075, .98), at(-.04, 1.12)], .018, P.white, .007, spacing=.03)
        sew.strap([at(-.068, 1.102), at(-.016, 1.142)], .016, P.white, .007, spacing=.03)
        for tine in (-1, 0, 1):
            sew.strap([at(-.042 + tine * .022, 1.122 + tine * .017), at(-.088 + tine * .022, 1.175 + tine * .017)], .011, P.white, .006, spacing=.03)


def helmet(person):
    """The visor is up, and stays up."""
    pot = join(.04, SKULL, limb([(0, .025, .1), (0, .025, .24)], (.16, .035)))
    with hood(person, pot, PLATE, P.gold, grain=PLAIN) as sew:
        sew.strap([(0, -.1, .24), (0, .03, .3), (0, .2, .12), (0, .2, -.15)], .025, P.gold, .01, spacing=.03)
        for side in (1, -1):
            sew.button((side * .21, 0, .1), P.gold, .032, lift=.014)
        for i, angle in enumerate((180, 140, 220, 100, 260, 180)):
            out, reach = outwards(angle), .23 if i < 5 else .12
            root = np.array([0, .03, .27])
            plume = [root, root + out * reach * .25 + UP * .08, root + out * reach * .7 + UP * .09, root + out * reach + UP * (.02 if i < 5 else .08)]
            for facing in (UP, np.cross(out, UP)):
                leaf(sew, plume, (.01, .03, .034, .03, .005), facing + out * -.3, FANCY.scarlet, FANCY.orange, rows=7)
        ball(sew, (0, .03, .275), .03, P.gold)
    snout = join(.06, ellipsoid((0, .01, .11), (.222, .19, .17)), limb([(0, -.1, .18), (0, -.215, .235)], (.07, .012)))
    visor = keep(.008, snout, slab((0, -.13, .215), (0, .55, 1), .048), beyond((0, .02, 0), (0, -1, 0)))
    slits = [block((x, -.2, .235), (.007, .1, .03), .005) for x in (-.105, -.07, -.035, .035, .07, .105)]
    visor = cut(.004, visor, keep(.002, join(.001, *slits), shell(snout, .014, .1)))
    person.add('Visor', visor, lambda p: np.where(snout(p)[:, None] < -.007, P.ink, PLATE * 1.15), .005, 1500, 'Head', grain=PLAIN)


save_costume('knight', dress, shines=True)
