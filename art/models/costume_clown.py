"""A clown: dotted halves, a millstone ruff, a rainbow wig and a hat for a much smaller man."""
import numpy as np

from kit.costume import Suit, ball, figure_of, leaf, outwards, save_costume
from kit.grain import FUR, PLAIN
from kit.palette import FANCY, P
from kit.rig import copy_weights
from kit.sdf import Bands, beyond, ellipsoid, front, join, keep, limb, lumpy
from kit.sewing import UP, Sewing, around
from kit.skeleton import ARM

RAINBOW = (FANCY.scarlet, FANCY.orange, FANCY.yellow, FANCY.lime, FANCY.cobalt)


def dress(person):
    body = join(.08, figure_of(person, .92), ellipsoid((0, -.02, .80), (.31, .28, .17)))
    suit = Suit(person, Bands(lambda p: p[:, 0], [0], [FANCY.cobalt, FANCY.scarlet]), body)
    with suit.sew('Dots') as sew:
        for row, z in enumerate((.75, .86, .97, 1.08, 1.18)):
            for angle in np.arange(22 + row % 2 * 15, 172, 30):
                sew.spot(around(body, angle, z), .036, P.white, sides=16)
                sew.spot(around(body, -angle, z), .036, FANCY.yellow, sides=16)
    for z, colour in ((1.10, FANCY.yellow), (.96, FANCY.lime), (.82, FANCY.orange)):
        pompom = suit.add('Pompom', lumpy(ellipsoid(front(body, 0, z) - (0, .012, 0), .048), .006, 110), colour, 220, .008, grain=FUR)
        pompom.vertex_groups.clear()
        copy_weights(pompom, suit.part, rigid=True)
    with suit.sew('Ruff') as sew:
        for layer, (reach, colour) in enumerate(((.30, FANCY.yellow), (.25, P.white))):
            angles = np.linspace(0, 2 * np.pi, 88, endpoint=False)
            out = np.column_stack([np.sin(angles), -np.cos(angles) * .92, -.05 - .17 * np.cos(angles)])
            wave = np.sin(angles * 22)[:, None] * UP
            middle = np.array([0, -.01, 1.335 + layer * .02])
            rings = [middle + out * .1 - UP * .03, middle + out * reach + wave * .02 - UP * .012, middle + out * reach + wave * .02, middle + out * .1 + UP * .02]
            shine = .85 + .15 * wave[:, 2:]
            sew.grid(np.array(rings), np.array([out - UP, out, out * .4 + UP, out * .2 + UP]), colour * shine, closed=True)

    shoulder = person['LeftArm']
    suit.sleeves(Bands(lambda p: (p - shoulder) @ ARM, np.arange(.03, .5, .065), [FANCY.yellow, FANCY.lime]), .105, .075, cuffs=P.white, tris=700)
    suit.trousers(Bands(lambda p: p[:, 2], np.arange(.24, .7, .075), [P.white, FANCY.scarlet]), .135, .09)
    with suit.boots(FANCY.scarlet, P.white, FANCY.yellow, height=.24, toe=ellipsoid((.165, -.17, .085), (.105, .125, .09))) as sew:
        ball(sew, (.16, -.14, .19), .034, FANCY.yellow)

    person.add('Nose', ellipsoid((0, -.198, -.022), .056), FANCY.scarlet, .006, 320, 'Head', grain=PLAIN)
    for i, angle in enumerate(np.linspace(82, 278, 7)):
        place = outwards(angle) * (.185, .135, 0) + (0, .02, .085)
        curls = join(.03, ellipsoid(place, .085), ellipsoid(place * (.75, .8, 1) + (0, .035, -.115), .068), ellipsoid(place * (.7, .7, 1) + UP * .075, .06))
        person.add('Wig', lumpy(curls, .011, 85), RAINBOW[abs(i - 3) * 4 // 3 if i % 6 else 0], .009, 520, 'Head', grain=FUR)
    cone = keep(.008, limb([(.02, -.01, .18), (.055, -.01, .345)], (.078, .012)), beyond((.02, 0, .185), (.2, 0, 1)))
    person.add('Hat', cone, Bands(lambda p: p[:, 2] + p[:, 0] * .5, np.arange(.23, .4, .04), [FANCY.cobalt, P.white]), .007, 300, 'Head')
    with Sewing(person, 'Daisy', cone, 'Head') as sew:
        ball(sew, (.058, -.01, .365), .03, FANCY.scarlet)
        heart = np.array([-.075, -.05, .31])
        sew.cord([(0, -.02, .22), (-.05, -.03, .25), heart], .005, FANCY.lime)
        ball(sew, heart - (0, .008, 0), .016, FANCY.yellow)
        for a in np.linspace(0, 2 * np.pi, 7, endpoint=False):
            leaf(sew, [heart, heart + np.array([np.sin(a), 0, np.cos(a)]) * .052], (.006, .015, .004), (0, -1, 0), P.white, thick=.003, rows=3)


save_costume('clown', dress)
