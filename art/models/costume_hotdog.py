"""A hot dog with everything. He is the sausage."""
import numpy as np

from kit.costume import SKULL, Suit, figure_of, hood, leaf, on_front, save_costume
from kit.grain import PLAIN, PLASTER
from kit.palette import FANCY, P, mix
from kit.rig import blend_into, smooth
from kit.sdf import beyond, cut, ellipsoid, grow, join, keep, limb
from kit.sewing import Sewing, smoothed, snap

MEAT, CRUST, CRUMB = FANCY.sausage, FANCY.bun * (1, .85, .7), FANCY.dough
SLIT = .135             # half the gap between the halves of the bun


def dress(person):
    body = join(.08, figure_of(person, .82), limb([(0, -.06, .74), (0, -.08, 1.0), (0, .03, 1.22)], (.175, .23, .18)))
    suit = Suit(person, MEAT, body, hem=.58, tris=1800, grain=PLAIN)
    half = join(.1, grow(figure_of(person, .82), .022), limb([(.16, 0, .79), (.13, 0, 1.0), (.18, .1, 1.3), (.235, .14, 1.47)], (.15, .17, .125, .1)))
    gap = join(.05, keep(.01, beyond((SLIT, 0, 0), (-1, 0, 0)), beyond((0, .12, 0), (0, -1, 0))), ellipsoid((0, -.04, 1.55), (.225, .36, .3)))
    bun = cut(.04, keep(.03, half, beyond((.008, 0, 0), (1, 0, 0))), gap)
    halves = person.add('Bun', bun, lambda p: mix(CRUMB, CRUST, (gap(p) - .012) / .05), .012, 3000, 'Spine2', mirrored=True, grain=PLASTER)
    blend_into(halves, suit.part, lambda p: smooth((1.6 - p[:, 2]) / .45))       # their ends stand still when he shrugs
    with Sewing(person, 'Sesame', bun, halves, mirrored=True) as sew:
        for angle, z in zip(np.radians(sew.dice.uniform(45, 165, 46)), sew.dice.uniform(.72, 1.5, 46)):
            sew.spot((np.sin(angle) * .42, -np.cos(angle) * .4, z), .007, P.white, sides=5, oval=2, along=sew.dice.normal(0, 1, 3))
    with suit.sew('Lettuce', mirrored=True) as sew:
        for i, root in enumerate(smoothed(on_front(body, *[(SLIT - .005, z) for z in (.7, .85, 1, 1.15, 1.25)]), .05)):
            tip = root + (.045 * (-1) ** i, -.045, .01)
            leaf(sew, [root + (0, .01, 0), tip], (.035, .045, .04, .015), (1, .3 * (-1) ** i, .4 * (-1) ** i), FANCY.lime * .5, FANCY.lime * 1.2, thick=.004, rows=4)
    with suit.sew('Sauces') as sew:
        for colour, side, thick, lift in ((FANCY.scarlet, -1, .012, .002), (FANCY.yellow, 1, .021, .008)):
            zigzag = on_front(body, *[(side * .075 * (-1) ** i, z) for i, z in enumerate(np.linspace(.66, 1.25, 9))])
            points, normals = snap(body, smoothed(zigzag, .02))
            sew.cord(points + normals * lift, (.002, *[thick] * 20, .002), colour, sides=6, spacing=.022)

    suit.sleeves(FANCY.scarlet * .6, .1, .078, cuffs=FANCY.yellow)
    suit.trousers(FANCY.scarlet * .6, .115, .075)
    suit.boots(FANCY.yellow, FANCY.scarlet, P.white)

    sausage = join(.03, SKULL, limb([(0, .025, -.1), (0, .025, .175)], (.185, .18)))
    with hood(person, sausage, MEAT, MEAT * .6, grain=PLAIN) as sew:
        sew.cord([(0, .025, .34), (0, .025, .4)], (.03, .014, .02, .034, .002), MEAT * .7, sides=7, spacing=.012)
        sew.cord([(np.sin(a) * .019, .025 + np.cos(a) * .019, .366) for a in np.linspace(0, 2 * np.pi, 9)], .006, P.white, spacing=.012)
        zigzag = [(-.07, -.16, .19), (.07, -.15, .225), (-.06, -.13, .265), (.05, -.1, .305), (-.02, -.06, .335)]
        sew.cord(snap(grow(sausage, .005), smoothed(zigzag, .015))[0], (.002, *[.016] * 12, .002), FANCY.yellow, sides=6, spacing=.018)
        for z in (-.05, .07, .19):
            sew.stripe([(-.1, .2, z - .03), (0, .21, z), (.1, .2, z + .03)], .022, MEAT * .3, .003, .03)       # from the grill


save_costume('hotdog', dress)
