"""The winter grandfather as a father plays him: the beard has slipped under the chin, and the moustache is his own."""
import numpy as np

from kit.cast import FATHER_GIRTH
from kit.clothes import bell
from kit.costume import Suit, figure_of, on_front, own_hair, save_costume
from kit.grain import FUR, WEAVE
from kit.palette import FANCY, P, shade
from kit.rig import smooth
from kit.sdf import beyond, block, ellipsoid, grow, join, keep, limb, lumpy, ring, shell, slab
from kit.sewing import UP, Sewing, around, girdle, snap
from kit.skeleton import FOREARM
from kit.winter_clothes import fleece

HEM, WAIST = .63, .9
CLOTH = FANCY.scarlet * .8


def snowflake(sew, place, size):
    (heart,), (facing,) = snap(sew.field, place)
    for a in np.radians((0, 60, 120)):
        ray = (np.cos(a) * UP + np.sin(a) * np.cross(UP, facing)) * size
        sew.stripe([heart - ray, heart + ray], .008, P.white, .003, size)
        for end in (heart - ray * .7, heart + ray * .7):
            sew.stripe([end - np.cross(facing, ray) * .25, end + np.cross(facing, ray) * .25], .006, P.white, .003, size)


def dress(person):
    body = join(.09, figure_of(person), bell(.87, HEM, FATHER_GIRTH['seat'] * 1.05, .11))
    suit = Suit(person, shade(CLOTH * .7, CLOTH, HEM, 1), body, hem=HEM, tris=1900)
    layer, bare = shell(body, .02, .02), grow(body, .004)
    hem = keep(.03, layer, slab((0, 0, HEM + .045), UP, .042), beyond((0, 0, HEM + .012), UP))
    fleece(person, 'Hem', hem, suit.part, 420, flow=-UP, length=.046, spacing=.031, bare=bare)
    fleece(person, 'Front', keep(.02, layer, block((0, -.3, .76), (.045, .2, .12), .01)), suit.part, 140, flow=-UP, length=.044, spacing=.028, bare=bare)
    fleece(person, 'Collar', ring((0, .005, 1.335), .145, .048, .25, .85, 1.14), suit.part, 320, flow=lambda p: p - (0, 0, 1.45), length=.046, spacing=.03,
           bare=join(.01, body, limb([(0, 0, 1.2), (0, 0, 1.5)], .125)))
    with suit.sew('Snowflakes', mirrored=True) as sew:
        for angle, z in ((32, .785), (68, .79), (106, .785), (142, .79), (46, 1.04), (130, 1.03), (162, 1.15)):
            snowflake(sew, around(body, angle, z), .05)
    with suit.sew('Sash') as sew:
        sew.strap(girdle(body, WAIST), .07, FANCY.cobalt * .8, .012, P.gold, spacing=.06)
        knot = around(body, 26, WAIST)
        sew.button(knot, FANCY.cobalt, .04, lift=.01)
        for angle, z in ((18, .74), (44, .77)):
            sew.strap([knot, around(body, angle, z)], .046, FANCY.cobalt, .015)
            sew.strap([around(body, angle, z + .005), around(body, angle, z - .03)], .05, P.gold, .017)
    beard(suit)

    wrist = person['LeftHand']
    suit.sleeves(CLOTH, .1, .083)
    cuff = keep(.025, limb([wrist - FOREARM * .09, wrist + FOREARM * .03], .09), slab(wrist - FOREARM * .036, FOREARM, .036))
    fleece(person, 'Cuffs', cuff, suit.arms, 300, mirrored=True, flow=lambda p: FOREARM + (p - wrist) * 4, length=.04, spacing=.028,
           bare=join(.01, suit.arm, limb([wrist - FOREARM * .1, wrist + FOREARM * .1], .05)))
    suit.trousers(P.navy * .55, end=.29, tris=700)
    suit.boots(P.fur, P.ink, CLOTH, height=.36, leg=.108)

    own_hair(person)
    cap = join(.04, keep(.03, ellipsoid((0, .015, .16), (.15, .158, .13)), beyond((0, 0, .165), (0, .2, 1))),
               limb([(0, .02, .22), (.05, .03, .315), (.15, .03, .32), (.215, .02, .24)], (.1, .062, .04, .022)))
    person.add('Hat', cap, CLOTH, .011, 600, 'Head', grain=WEAVE)
    fleece(person, 'Brim', ring((0, .015, .165), .142, .036, -.2, .8), 'Head', 320, flow=lambda p: p * (1, 1, 0) + UP * .2, length=.036, spacing=.025,
           bare=ellipsoid((0, .015, .12), (.145, .15, .14)))
    fleece(person, 'Pompom', ellipsoid((.228, .02, .2), .042), 'Head', 100, flow=-UP, length=.036, spacing=.022)


def beard(suit):
    """Cotton wool, on its elastic."""
    person = suit.person
    strands = [limb(np.array(on_front(suit.body, (x, 1.275), (x * 1.1, 1.19), (x * .6, 1.08), (x * .1, low))) - (0, .008, 0), (.036, .046, .036, .014))
               for x, low in ((-.095, 1.06), (-.045, 1.0), (0, .96), (.045, 1.0), (.095, 1.06))]
    wool = lumpy(join(.03, *strands), .004, 60)
    first = len(person.parts)
    suit.add('Beard', wool, P.white * .8, 600, .010, grain=FUR)
    with Sewing(person, 'Curls', wool, suit.part, grain=FUR) as sew:
        sew.fur(P.snow_shade * .8, P.white, -UP, length=.085, spacing=.026, bristle=.12, bare=grow(suit.body, .008))
    person.sway('Flaps', person.parts[first:], lambda p: smooth((1.25 - p[:, 2:]) / .3) * (0, -.07, .04))


save_costume('santa', dress, hem=HEM)
