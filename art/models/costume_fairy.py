"""A fairy of nineteen stone: tutu, wings and plaits, hairy arms, and felt boots because it is winter."""
import numpy as np

from kit.costume import Suit, ball, figure_of, his_own, leaf, on_front, outwards, save_costume, star
from kit.grain import FUR, PLAIN
from kit.palette import FANCY, P, mix
from kit.rig import smooth
from kit.sdf import Bands, beyond, cut, ellipsoid, join, keep, limb, lumpy
from kit.sewing import UP, Sewing, around, girdle, hoop, snap
from kit.skeleton import ARM, FOREARM

PINK, PALE, FLAX = FANCY.pink, mix(FANCY.pink, P.white, .55), mix(FANCY.yellow, P.straw_hair, .35)
WAIST = .87
NECKLINE = ellipsoid((0, -.05, 1.39), (.17, .3, .205))


def curls(sew, places):
    for point, normal in zip(*snap(sew.field, places)):
        way = np.cross(normal, sew.dice.normal(0, 1, 3))
        way *= .013 / np.linalg.norm(way)
        sew.cord([point - way, point + normal * .008 + np.cross(normal, way) * .7, point + way + normal * .004], (.002, .003, .001), P.hair, sides=3, spacing=.012)


def dress(person):
    body = figure_of(person, .87)
    suit = Suit(person, Bands(NECKLINE, [0], [P.skin, PINK]), body, tris=1700, grain=PLAIN)
    with suit.sew('Bodice') as sew:
        rim = [outwards(a) * (.16, .22, 0) + UP * 1.27 for a in np.linspace(0, 360, 22, endpoint=False)]
        for _ in range(6):
            rim = snap(body, snap(NECKLINE, rim)[0])[0]
        for bead in rim:
            ball(sew, bead, .021, P.white, sides=6)
        for z in (.92, .98, 1.04, 1.10):
            for side in (1, -1):
                sew.strap(on_front(body, (side * .055, z), (-side * .055, z + .06)), .011, P.white, .005 + side * .001, spacing=.03)
        sew.strap(girdle(body, WAIST + .015), .05, FANCY.lilac * .8, .012, spacing=.06)
        for angle, z in zip(sew.dice.uniform(22, 338, 18), sew.dice.uniform(.95, 1.17, 18)):
            (place,), (facing,) = snap(body, around(body, angle, z))
            star(sew, place + facing * .004, facing, .02, FANCY.yellow)
    with suit.sew('Chest hair') as sew:
        curls(sew, on_front(body, *zip(sew.dice.uniform(-.07, .07, 14), sew.dice.uniform(1.225, 1.29, 14))))
    his_own(sew.part)
    tutu(suit)
    wings(suit)

    shoulder, wrist = person['LeftArm'], person['LeftHand']
    with suit.sleeves(P.skin, .09, .056) as sew:
        sides = sew.dice.normal(0, 1, (30, 3)) * .05
        curls(sew, wrist - np.outer(sew.dice.uniform(.08, .26, 30), FOREARM) + sides - np.outer(sides @ FOREARM, FOREARM))
        # As thick as a cuff: in the woodshed they fill the rope.
        sew.strap(hoop(wrist - FOREARM * .045, FOREARM, .05), .045, FANCY.lilac, .024, spacing=.03)
    person.add('Puffs', lumpy(ellipsoid(shoulder + ARM * .015, .12), .008, 48), PALE, .011, 700, suit.arms, mirrored=True, grain=PLAIN)
    his_own(suit.arms, sew.part)
    suit.trousers(Bands(lambda p: p[:, 2], np.arange(.24, .7, .06), [P.white, FANCY.lilac]), .122, .082)
    with suit.boots(P.wolf * .7, P.ink, PINK, height=.35, leg=.108) as sew:
        for side in (1, -1):
            leaf(sew, [(.14, -.115, .2), (.14 + side * .075, -.115, .215)], (.008, .03, .034, .01), (0, -1, .3), PINK, thick=.012, rows=4)
        ball(sew, (.14, -.122, .2), .017, PALE)
    wig(person)


def tutu(suit):
    with suit.sew('Tutu') as sew:
        for layer, (colour, reach, drop) in enumerate(((PINK * .8, .07, .16), (PALE, .1, .125), (PINK, .095, .055))):
            for angle in np.arange(layer * 9, 360, 18):
                out, root = outwards(angle), around(suit.body, angle, WAIST - .01 - (2 - layer) * .02)
                far = reach * (.62 + .38 * abs(out[0])) * sew.dice.uniform(.9, 1.1)
                leaf(sew, [root - out * .01, root + out * far * .65 - UP * drop * .35, root + out * far - UP * drop], (.05, .068, .066, .024), out + UP,
                     colour, P.white, thick=.004, rows=4)
    suit.person.sway('Flaps', [sew.part], lambda p: (p * (.12, .12, 0) + UP * .06) * smooth((WAIST - p[:, 2:]) / .15))


def wings(suit):
    with Sewing(suit.person, 'Wings', None, 'Spine2', mirrored=True) as sew:
        root = np.array([.015, .215, 1.13])
        for tip, half in (((.35, .26, 1.78), .135), ((.37, .26, .93), .095)):
            way = np.array([root, (root + tip) / 2 + (0, .03, 0), tip])
            outline = np.array([.12, .4, .7, .92, 1, .95, .72, .08])
            leaf(sew, way, outline * half, (0, 1, 0), mix(P.ice, P.white, .2), P.ice * (.7, .9, 1), FANCY.lilac * .7, rows=12)
            inner = root + (way - root) * .8
            leaf(sew, inner, outline * half * .5, (0, 1, 0), FANCY.lilac, PINK, thick=.018, rows=8)
    suit.person.sway('Flaps', [sew.part], lambda p: np.abs(p[:, :1]) * (0, .4, 0) - p * (.12, 0, 0))


def wig(person):
    cap = keep(.03, ellipsoid((0, .025, .045), (.176, .178, .19)), beyond((0, -.05, 0), (0, 1, .62)), beyond((0, 0, -.11), (0, .2, 1)))
    cap = cut(.02, cap, ellipsoid((0, -.14, .06), (.13, .09, .1)))
    person.add('Wig', cap, FLAX * .75, .010, 600, 'Head', grain=FUR)
    with Sewing(person, 'Locks', cap, 'Head', mirrored=True, grain=FUR) as sew:
        sew.fur(FLAX * .6, FLAX * 1.1, (1, .2, -.7), length=.085, spacing=.03, bristle=.1, bare=ellipsoid((0, .015, .03), (.15, .158, .18)))
        knot = np.array([.285, .03, .085])
        for side in (1, -1):
            leaf(sew, [knot, knot + (side * .02, -.02, side * .075)], (.008, .028, .034, .01), (0, -1, 0), PINK, thick=.012, rows=4)
        sew.cord([(.05, -.03, .22), (.075, -.04, .29), (.12, -.04, .335)], .005, P.gold)
        star(sew, np.array([.13, -.04, .35]), (0, -1, 0), .048, FANCY.yellow)
        sew.cord([(0, -.108, .2), (.07, -.092, .19), (.135, -.04, .165)], .009, P.white)
        for x, y, z in ((0, -.11, .235), (.05, -.1, .218), (.095, -.078, .2)):
            star(sew, np.array([x, y, z]), (x * 4, -1, .2), .036 - x * .13, FANCY.lilac)
    plait = join(.012, *[ellipsoid((x, .03, z), size) for x, z, size in ((.18, .05, .045), (.225, .052, .042), (.265, .07, .035))],
                 limb([(.295, .03, .1), (.32, .03, .14), (.325, .03, .195)], (.02, .036, .008)))
    person.add('Plaits', plait, FLAX, .008, 700, 'Head', mirrored=True, grain=FUR)


save_costume('fairy', dress, neckline=NECKLINE)
