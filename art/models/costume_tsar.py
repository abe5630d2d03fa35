"""The tsar of the house: a robe trimmed with ermine, a jewelled collar, an order, and a crown that sits askew."""
import numpy as np

from kit.cast import FATHER_GIRTH
from kit.clothes import bell
from kit.costume import Suit, ball, figure_of, on_front, outwards, own_hair, save_costume, set_askew, star
from kit.grain import FUR, PLAIN
from kit.palette import FANCY, P, shade
from kit.sdf import beyond, block, cut, ellipsoid, front, grow, join, keep, limb, lumpy, ring, shell, slab
from kit.sewing import UP, Sewing, around, hoop, snap
from kit.skeleton import FOREARM

HEM = .63
VELVET = P.plum * (.9, .35, 1.1)
JEWELS = (FANCY.scarlet, FANCY.emerald, FANCY.cobalt)


def ermine(suit, name, area, tails, tris):
    fur = keep(.025, shell(suit.body, .02, .024), *area)
    suit.add(name, lumpy(fur, .004), P.white, tris, grain=FUR)
    with suit.sew(name + 'Tails', field=grow(suit.body, .028)) as sew:
        for place in tails:
            sew.spot(place, .009, P.ink, sides=5, oval=2.2)


def dress(person):
    body = join(.09, figure_of(person), bell(.87, HEM, FATHER_GIRTH['seat'] * 1.05, .11))
    suit = Suit(person, shade(VELVET * .7, VELVET, HEM, 1), body, hem=HEM)
    ermine(suit, 'Hem', [slab((0, 0, HEM + .04), UP, .045), beyond((0, 0, HEM + .01), UP)], [around(body, a, HEM + .055) for a in range(0, 360, 18)], 1000)
    ermine(suit, 'Front', [block((0, -.3, .91), (.06, .2, .26), .01)], on_front(body, *[(.022 * (-1) ** i, .74 + i * .05) for i in range(8)]), 500)
    with suit.sew('Brocade', mirrored=True) as sew:
        for row, z in enumerate((.77, .87, .97, 1.07)):
            for angle in np.arange(26 + row % 2 * 13, 175, 26):
                (place,), (facing,) = snap(body, around(body, angle, z))
                star(sew, place + facing * .004, facing, .03, P.gold, rays=4)

    collar = keep(.008, shell(body, .02, .02), ellipsoid((0, -.02, 1.36), (.27, .36, .245)))
    suit.add('Collar', cut(.008, collar, suit.mouth), P.gold, 1100, .010, grain=PLAIN)
    suit.add('Neck', lumpy(ring((0, 0, 1.345), .128, .042, .25, .8, 1.12), .004), P.white, 600, grain=FUR)
    with suit.sew('Jewels', field=grow(body, .02)) as sew:
        for i, angle in enumerate(range(0, 360, 30)):
            place = snap(sew.field, outwards(angle) * (.2, .24, 0) + UP * (1.34 - .115 * abs(np.cos(np.radians(angle)))))[0][0]
            sew.disc(place, [(.027, .001, .5), (.02, .014, 1), (.008, .02, 1.5)], JEWELS[i % 3], sides=6)
        order = front(body, 0, 1.09) - (0, .04, 0)
        star(sew, order, (0, -1, .35), .075, P.gold, rays=8)
        ball(sew, order - (0, .014, -.005), .022, FANCY.scarlet)

    wrist = person['LeftHand']
    with suit.sleeves(VELVET, .1, .084) as sew:
        for back in (.11, .3):
            sew.strap(hoop(wrist - FOREARM * back, FOREARM, .1), .035, P.gold, .006)
    cuff = keep(.025, limb([wrist - FOREARM * .1, wrist + FOREARM * .03], .098), slab(wrist - FOREARM * .04, FOREARM, .04))
    person.add('Cuffs', lumpy(cuff, .004), P.white, .011, 500, suit.arms, mirrored=True, grain=FUR)
    suit.trousers(FANCY.emerald * .5, end=.29)
    with suit.boots(FANCY.scarlet * .8, P.gold, P.gold, height=.36, toe=limb([(.15, -.17, .07), (.155, -.25, .1), (.155, -.26, .16)], (.06, .035, .014))) as sew:
        ball(sew, (.155, -.258, .18), .02, P.gold)

    own_hair(person)
    crown(person)


def crown(person):
    first = len(person.parts)
    person.add('Cap', ellipsoid((0, .01, .21), (.135, .135, .115)), FANCY.scarlet * .7, .011, 360, 'Head', grain=FUR)
    person.add('Brim', lumpy(ring((0, .012, .165), .138, .034, -.12, .9), .003), P.white, .009, 700, 'Head', grain=FUR)
    cone = bell(.36, .17, .185, -.25, oval=1)
    # Forged by hand: were all teeth alike, each machine would break the ties between their corners in its own way.
    notches = [ellipsoid(outwards(angle + np.sin(angle)) * .19 + (0, -.012, .37 + .003 * np.cos(angle)), (.064, .064, .125))
               for angle in np.arange(22.5, 360, 45)]
    band = cut(.006, keep(.004, shell(cone, .016, 0), slab((0, 0, .26), UP, .075)), *notches)
    person.add('Crown', band, P.gold, .0055, 1500, 'Head', grain=PLAIN)
    with Sewing(person, 'CrownJewels', cone, 'Head') as sew:
        for i, angle in enumerate(range(0, 360, 45)):
            ball(sew, outwards(angle) * .172 + (0, -.012, .34), .019, P.white, sides=6)
            sew.disc(around(cone, angle, .235), [(.021, .001, .5), (.015, .011, 1), (.006, .015, 1.5)], JEWELS[i % 3], sides=6, oval=1.3)
        ball(sew, (0, .01, .345), .03, P.gold)
    set_askew(person, person.parts[first:], .11)


save_costume('tsar', dress, shines=True, hem=HEM)
