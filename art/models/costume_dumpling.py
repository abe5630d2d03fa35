"""A dumpling on a dumpling, in a painted bowl, with sour cream and dill."""
import numpy as np

from kit.costume import SKULL, Suit, figure_of, hood, leaf, outwards, save_costume
from kit.grain import PLAIN, PLASTER
from kit.palette import FANCY, P, mix
from kit.sdf import Bands, Field, beyond, block, cut, ellipsoid, grow, join, keep, limb
from kit.sewing import UP, around, girdle

DOUGH, CREASE, GLAZE = FANCY.dough * (1, .93, .8), FANCY.bun * .9, FANCY.cobalt * .8
RIM = .88


def crimped(centre, radii, pinches):
    """The pinched edge of the dough: an upright disc whose rim waves."""
    disc = ellipsoid(centre, radii)

    def distance(p):
        x, z = p[..., 0] - centre[0], p[..., 2] - centre[2]
        wave = np.cos(np.arctan2(x, z) * pinches) * np.clip(np.hypot(x / radii[0], z / radii[2]) * 2.5 - 1.4, 0, 1)
        return disc(p + np.stack([0 * x, wave * .022, 0 * x], -1)) - .012 - .004 * wave
    return Field(distance, disc.low - .05, disc.high + .05)


def dress(person):
    body = join(.12, figure_of(person, .9), ellipsoid((0, -.01, .97), (.28, .28, .28)))
    suit = Suit(person, Bands(lambda p: p[:, 2], [RIM - .04], [GLAZE * .7, DOUGH]), body, grain=PLASTER)
    with suit.sew('Pleats') as sew:
        for angle in range(-165, 180, 30):
            way = [around(body, angle + 14, 1.32), around(body, angle + 6, 1.22), around(body, angle, 1.06)]
            sew.ribbon(way, [(-.04, .001, 0, 1), (-.012, .002, -.7, .55), (.004, .02, .1, 1.05), (.04, .001, .2, 1)], DOUGH, .04,
                       swell=lambda t: np.sin(np.pi * (.25 + .72 * t)))
        for angle, z in zip(sew.dice.uniform(-180, 180, 40), sew.dice.uniform(.94, 1.08, 40)):
            sew.spot(around(body, angle, z), .005, P.ink, sides=4)      # pepper

    china = keep(.012, grow(body, .014), beyond((0, 0, RIM), -UP))
    suit.add('Bowl', china, Bands(lambda p: p[:, 2], [.668, .69, .715], [GLAZE * .7, P.white, GLAZE, P.white]), 1100, grain=PLAIN)
    with suit.sew('Painting', field=china) as sew:
        round_it = 55 if person.name.endswith('hanging') else 180       # degrees; on its hook the rest would stand out behind the sleeves
        sew.cord(girdle(grow(body, .022), RIM, -round_it, round_it), .02, GLAZE, sides=6, spacing=.06)
        for angle in range(0, 360, 40):
            heart = around(china, angle, .795)
            sew.spot(heart, .013, FANCY.yellow)
            for a in np.linspace(0, 2 * np.pi, 6, endpoint=False):
                way = np.cos(a) * UP + np.sin(a) * outwards(angle + 90)
                sew.spot(heart + way * .033, .012, GLAZE, sides=6, oval=1.6, along=way)
            sew.spot(around(china, angle + 20, .795), .012, GLAZE, sides=4, oval=2.4)

    suit.sleeves(GLAZE * .7, .098, .078, cuffs=P.white)
    suit.trousers(GLAZE * .7, .12, .078, end=.24)
    suit.boots(P.white * .9, GLAZE, GLAZE)

    filling = join(.05, SKULL, ellipsoid((0, .035, .02), (.245, .185, .235)))
    edge = cut(.03, crimped((0, .04, .025), (.335, .022, .305), 19), beyond((0, 0, -.15), -UP))
    ears = limb([(.27, .035, -.11), (.19, -.04, -.17), (.06, -.1, -.235), (-.06, -.1, -.235), (-.19, -.04, -.17), (-.27, .035, -.11)], (.04, .042, .03, .03, .042, .04))

    def browned(p):
        far = np.hypot(p[:, 0] / .335, (p[:, 2] - .025) / .305)
        return mix(DOUGH, CREASE, np.clip(far * 5 - 3.9, 0, 1) * (.45 + .4 * np.cos(np.arctan2(p[:, 0], p[:, 2] - .025) * 19)))
    with hood(person, join(.025, filling, edge, ears), browned, DOUGH * .8, tris=3800, grain=PLASTER) as sew:
        for side in (1, -1):
            stalk = np.array([(side * .03, -.09, .27), (side * .08, -.115, .30), (side * .15, -.125, .31)])
            sew.cord(stalk, .005, FANCY.emerald)
            for at in np.linspace(.3, 1, 4):
                root = stalk[0] + (stalk[2] - stalk[0]) * at
                for up in (.045, -.035):
                    leaf(sew, [root, root + (side * .035, -.01, up)], (.004, .009, .002), (0, -1, 0), FANCY.lime * .7, thick=.003, rows=3)
    drips = [limb([(x, -.075, .235), (x * 1.25, -.112, z)], (.026, .018)) for x, z in ((-.07, .175), (0, .195), (.06, .168))]
    cream = join(.025, ellipsoid((0, -.045, .245), (.095, .07, .04)), ellipsoid((0, -.05, .285), (.058, .05, .03)), *drips)
    person.add('Cream', cream, P.white, .008, 600, 'Head', grain=PLAIN)
    person.add('Butter', block((0, -.055, .33), (.035, .03, .022), .007, [[.94, 0, .34], [0, 1, 0], [-.34, 0, .94]]), FANCY.yellow, .006, 120, 'Head', grain=PLAIN)


save_costume('dumpling', dress)
