"""A ripe banana with a greengrocer's sticker."""
import numpy as np

from kit.costume import SKULL, Suit, figure_of, hood, save_costume, star
from kit.palette import FANCY, P, mix
from kit.sdf import ellipsoid, front, join, limb
from kit.sewing import around

PEEL, RIDGE, BRUISE = FANCY.yellow, FANCY.yellow * (.72, .55, .3), P.bark * .7
UNRIPE = mix(FANCY.yellow, FANCY.lime, .6)


def dress(person):
    body = join(.10, figure_of(person), ellipsoid((0, -.02, .80), (.26, .26, .23)), limb([(0, .03, 1.15), (0, .04, 1.28)], (.2, .19)))
    suit = Suit(person, lambda p: mix(mix(PEEL, UNRIPE, (.76 - p[:, 2]) / .14), BRUISE, (.61 - p[:, 2]) / .03), body, hem=.58)
    with suit.sew('Ridges', mirrored=True) as sew:
        for angle in (34, 98, 156):
            sew.ribbon([around(body, angle, z) for z in (.6, .75, .95, 1.15, 1.3)],
                       [(-.02, .001, 0, 1.25), (0, .010, 0, .8), (.02, .001, 0, 1.25)], RIDGE, .05)
    with suit.sew('Spots') as sew:
        for angle, z in zip(sew.dice.uniform(-180, 180, 34), sew.dice.uniform(.68, 1.15, 34)):
            sew.spot(around(body, angle, z), sew.dice.uniform(.006, .017), BRUISE, sides=6, oval=1.6)
        sticker = front(body, 0, .9)
        sew.disc(sticker, [(.105, .004, 1), (.09, .005, 1)], P.white, sides=16, oval=.72)
        sew.disc(sticker, [(.092, .008, 1), (.05, .008, 1), (.01, .008, 1)], FANCY.cobalt, sides=16, oval=.7)
        star(sew, sticker - (0, .012, 0), (0, -1, -.1), .05, PEEL)

    suit.sleeves(P.bark * .35, .08, .058, cuffs=PEEL)
    suit.trousers(P.bark * .35, .115, .07)
    suit.boots(PEEL, BRUISE, UNRIPE)

    fruit = join(.09, SKULL, limb([(0, .04, .06), (0, .035, .19), (0, -.005, .27), (0, -.06, .32)], (.17, .135, .085, .036)))
    with hood(person, fruit, lambda p: mix(PEEL, UNRIPE, (p[:, 2] - .24) / .12), RIDGE) as sew:
        for side in (1, -1):
            for way in ([(.2, 0, -.12), (.2, -.02, .1), (.1, -.06, .26), (.03, -.08, .33)], [(.09, .2, -.15), (.09, .2, .1), (.05, .1, .3), (.02, -.04, .35)]):
                sew.stripe(np.array(way) * (side, 1, 1), .012, RIDGE, .003, .03)
        sew.cord([(0, -.05, .315), (0, -.095, .36), (0, -.15, .378), (0, -.153, .379)], (.036, .027, .026, .032, .001), BRUISE, sides=6, spacing=.012)


save_costume('banana', dress)
