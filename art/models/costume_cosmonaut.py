"""A cosmonaut, rather over the launch weight. His air comes from two jars of pickles."""
import numpy as np

from kit.costume import SKULL, Suit, ball, figure_of, hood, save_costume, star
from kit.grain import PLAIN
from kit.palette import FANCY, P
from kit.sdf import Bands, beyond, block, both, ellipsoid, front, grow, join, keep, limb, lumpy, ring, shell, slab
from kit.sewing import UP, around, girdle, hoop
from kit.skeleton import ARM, FOREARM

CLOTH, ENAMEL = FANCY.orange * (1, .8, .6), P.white


def dress(person):
    body = join(.08, figure_of(person, .92), ellipsoid((0, -.01, .78), (.28, .25, .14)))
    suit = Suit(person, CLOTH, body)
    with suit.sew('Harness', mirrored=True) as sew:
        over = [around(body, 24, .7), around(body, 30, .9), around(body, 34, 1.1), around(body, 42, 1.22), (.18, -.04, 1.32), (.17, .08, 1.32), around(body, 150, 1.15)]
        sew.strap(over, .042, P.wolf * 1.6, .008)
        sew.strap(girdle(body, .79, 42, 76), .09, CLOTH * .75, .012, P.white)
    with suit.sew('Belt') as sew:
        sew.strap(girdle(body, .89), .055, P.navy, .013, spacing=.06)
        sew.disc(front(body, 0, .89), [(.046, .012, .5), (.042, .022, 1), (.02, .024, 1)], P.steel)
    suit.add('NeckRing', ring((0, -.005, 1.315), .175, .03, .28, 1, 1.1), P.steel * .8, 500, .009, grain=PLAIN)
    panel(suit)
    jars(suit)

    shoulder, elbow, wrist = person['LeftArm'], person['LeftForeArm'], person['LeftHand']
    with suit.sleeves(CLOTH, .102, .076, cuffs=P.navy) as sew:
        for along in (-.05, -.015, .02, .055):
            sew.cord(hoop(elbow + ARM * along, ARM, .087), .013, CLOTH * .7, spacing=.045)
        sew.strap(hoop(wrist - FOREARM * .085, FOREARM, .08), .02, ENAMEL, .006)
        badge = shoulder + ARM * .08 + np.cross(ARM, (0, 1, 0)) * .104
        sew.disc(badge, [(.052, .003, 1), (.02, .004, 1)], ENAMEL, sides=12)
        star(sew, badge + (.006, 0, .006), np.cross(ARM, (0, 1, 0)), .044, FANCY.scarlet)
    knee = person['LeftLeg']
    with suit.trousers(CLOTH, .135, .095, end=.25) as sew:
        for up in (-.045, -.005, .035):
            sew.cord(hoop(knee + UP * up, UP, .113), .014, CLOTH * .7, spacing=.05)
    with suit.boots(ENAMEL * .85, P.iron, P.navy, height=.32, leg=.116) as sew:
        for z in (.17, .22):
            sew.strap(hoop(person['LeftFoot'] * (1, 1, 0) + UP * z, UP, .11), .018, P.wolf, .007)

    globe = join(.02, SKULL, ellipsoid((0, .025, .03), (.245, .215, .26)))
    with hood(person, globe, ENAMEL, P.steel, tris=1700, grain=PLAIN, thick=.018) as sew:
        for side in (1, -1):
            sew.disc((side * .25, .02, 0), [(.075, 0, .5), (.07, .025, 1), (.045, .03, 1)], P.steel, sides=12)
            sew.disc((side * .25, .02, 0), [(.045, .03, .8), (.01, .04, 1)], FANCY.scarlet, sides=12)
        sew.cord([(.268, .02, .04), (.27, .02, .2), (.285, .03, .33)], .011, P.steel)
        ball(sew, (.287, .03, .345), .025, FANCY.scarlet)
        star(sew, np.array([0, -.128, .243]), (0, -1, .85), .055, FANCY.scarlet)
        sew.stripe([(0, .06, .29), (0, .22, .14), (0, .22, -.12)], .05, FANCY.scarlet, .004, .03)
    visor = keep(.008, shell(globe, .01, .018), slab((0, -.1, .225), (0, .62, 1), .05), beyond((0, .03, 0), (0, -1, 0)))
    person.add('Visor', visor, P.dusk * .5, .007, 700, 'Head', grain=PLAIN)


def panel(suit):
    outline = block((0, -.3, 1.08), (.125, .2, .09), .02)
    top = grow(suit.body, .028)
    suit.add('Panel', keep(.008, shell(suit.body, .02, .028), outline), ENAMEL * .85, 500, .008, grain=PLAIN)
    with suit.sew('Controls', field=top) as sew:
        for x, colour in zip((-.08, -.027, .027, .08), (FANCY.scarlet, FANCY.yellow, FANCY.lime, FANCY.cobalt)):
            sew.button(front(top, x, 1.03), colour, .019)
        sew.disc(front(top, -.058, 1.11), [(.042, .002, 1), (.038, .009, 1), (.033, .009, 1)], P.iron, sides=12)
        sew.disc(front(top, -.058, 1.11), [(.033, .009, 1), (.005, .009, 1)], P.fur, sides=12)
        sew.stripe([front(top, -.058, 1.11), front(top, -.032, 1.118)], .006, FANCY.scarlet, .012)      # the needle is far in the red
        for z in (1.09, 1.11, 1.13):
            sew.stripe([front(top, .015, z), front(top, .1, z)], .009, P.iron, .003)
        hose = [front(top, .11, 1.06), around(top, 40, .99), around(top, 75, .96), around(top, 120, .98), (.13, .25, .98)]
        sew.cord(hose, np.tile((.02, .014), 22), FANCY.cobalt, sides=6, spacing=.017)


def jars(suit):
    jar = block((.088, .225, 1.08), (.08, .07, .14), .055)
    suit.add('Jars', both(jar), Bands(lambda p: p[:, 2], [1.17], [FANCY.lime * .5, P.glass]), 600, .010, grain=PLAIN)
    suit.add('Lids', both(block((.088, .225, 1.225), (.058, .055, .016), .012)), P.gold, 240, .007, grain=PLAIN)
    pickles = [limb([(x, .283, z), (x + lean, .283, z + .075)], .017) for x, z, lean in ((.06, .99, .012), (.115, 1.0, -.008), (.085, 1.08, .025))]
    suit.add('Pickles', both(lumpy(join(.002, *pickles), .002, 200)), P.fir, 500, .006, grain=PLAIN)


save_costume('cosmonaut', dress, shines=True)
