"""A ripe banana with a greengrocer's sticker."""
import numpy as np

from kit.costume import SKULL, Suit, figure_of, hood, save_costume, star
from kit.palette import FANCY, P, mix
from kit.sdf import front, join, limb
from kit.sewing import around

PEEL, RIDGE, BRUISE = FANCY.yellow, FANCY.yellow * (.72, .55, .3), P.bark * .7
UNRIPE = mix(FANCY.yellow, FANCY.lime, .6)


def dress(person):
    tip = limb([(0, -.03, .85), (0, -.06, .7), (0, -.1, .585)], (.22, .15, .05))
    body = join(.10, figure_of(person, .8), tip, limb([(0, -.01, 1.1), (0, .045, 1.33)], (.21, .19)))
    suit = Suit(person, lambda p: mix(mix(PEEL, UNRIPE, (.76 - p[:, 2]) / .14), BRUISE, (.62 - p[:, 2]) / .02), body, hem=.58)
    with suit.sew('Ridges', mirrored=True) as sew:
        for angle in (34, 98, 156):
            sew.ribbon([around(body, angle, z) for z in (.66, .75, .95, 1.15, 1.3)],
                       [(-.02, .001, 0, 1.25), (0, .010, 0, .8), (.02, .001, 0, 1.25)], RIDGE, .05,
                       swell=lambda t: np.sin(np.pi * (.04 + .92 * t)) ** .6)
    with suit.sew('Spots') as sew:
        for angle, z in zip(sew.dice.uniform(-180, 180, 34), sew.dice.uniform(.68, 1.15, 34)):
            sew.spot(around(body, angle, z), sew.dice.uniform(.006, .017), BRUISE, sides=6, oval=1.6)
        sticker = front(body, 0, .9)
        sew.disc(sticker, [(.105, .004, 1), (.09, .005, 1)], P.white, sides=16, oval=.72)
        sew.disc(sticker, [(.092, .008, 1), (.05, .008, 1), (.01, .008, 1)], FANCY.cobalt, sides=16, oval=.7)
        star(sew, sticker - (0, .012, 0), (0, -1, -.1), .05, PEEL)

    suit.sleeves(P.bark * .35, .094, .072, cuffs=PEEL)
    suit.trousers(P.bark * .35, .115, .07)
    suit.boots(PEEL, BRUISE, UNRIPE)

    fruit = join(.09, SKULL, limb([(0, .04, .06), (.015, .035, .17), (.055, .02, .25), (.115, 0, .305)], (.175, .14, .09, .04)))
    with hood(person, fruit, lambda p: mix(PEEL, UNRIPE, (p[:, 2] - .24) / .12), RIDGE) as sew:
        for x, y in ((.2, -.02), (-.2, -.02), (.09, .2), (-.09, .2)):
            sew.stripe([(x, y, -.12), (x, y, .1), (.05 + x * .5, y * .5, .27), (.12 + x * .1, y * .15, .33)], .012, RIDGE, .003, .03)
        sew.cord([(.11, 0, .3), (.165, -.01, .345), (.245, -.02, .365)], (.04, .03, .028, .029, .037, .037, .001), BRUISE, sides=6, spacing=.01)


save_costume('banana', dress)
