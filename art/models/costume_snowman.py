"""A snowman: three balls, twigs for arms, a bucket, and a carrot on a piece of elastic."""
import numpy as np

from kit.clothes import bell
from kit.costume import SKULL, Suit, figure_of, hood, save_costume, set_askew
from kit.grain import KNIT, PLAIN, PLASTER
from kit.palette import FANCY, P, shade
from kit.sdf import Bands, ellipsoid, front, grow, join, limb, lumpy, ring
from kit.sewing import UP, Sewing, hoop
from kit.skeleton import ARM

SNOW = P.white * (.94, .97, 1.04)
TWIG = P.bark * .8


def dress(person):
    balls = join(.012, ellipsoid((0, -.035, .875), (.31, .31, .265)), ellipsoid((0, -.02, 1.17), (.25, .255, .19)))
    body = join(.01, balls, grow(figure_of(person, .85), -.035))
    suit = Suit(person, shade(P.snow_shade, SNOW, .6, .85), lumpy(body, .004, 30), hem=.62, tris=2800, grain=PLASTER)
    for z, size in ((1.17, .03), (.98, .036), (.87, .036), (.76, .033)):
        suit.add('Coal', lumpy(ellipsoid(front(body, 0, z), (size, size * .6, size)), .005, 120), P.ink, 90, .007, grain=PLAIN)
    stripes = [FANCY.emerald, FANCY.scarlet]
    suit.add('Scarf', lumpy(ring((0, -.015, 1.325), .17, .05, .25, .85, 1.1), .004, 60), Bands(lambda p: p[:, 0], np.arange(-.21, .25, .06), stripes), 900, grain=KNIT)
    end = [front(body, .11 + drop * .14, 1.28 - drop) - (0, .004, 0) for drop in (0, .1, .2, .3)]
    tail = join(.03, *[limb(np.array(end) + (x, x * .5, 0), .022) for x in (-.03, 0, .03)])
    suit.add('ScarfEnd', tail, Bands(lambda p: p[:, 2], np.arange(.98, 1.3, .055), stripes), 500, .009, grain=KNIT)
    with suit.sew('Fringe') as sew:
        for x in np.linspace(-.04, .04, 6):
            sew.cord([end[-1] + (x, x * .5, 0), end[-1] + (x, x * .5 - .025, -.075)], (.009, .006), FANCY.yellow, sides=4)

    shoulder, over = person['LeftArm'], np.cross(ARM, (0, 1, 0))
    with suit.sleeves(TWIG, .09, .07, cuffs=FANCY.scarlet) as sew:
        for along, aside in ((.13, -.4), (.21, .8), (.38, .1)):
            out = over + (0, aside, 0)
            root = shoulder + ARM * along + out * .06
            sew.cord([root, root + out * .05 + ARM * .02, root + out * .1 + ARM * .07], (.022, .014, .01, .002), TWIG)
            sew.cord([root + out * .05 + ARM * .02, root + out * .11 - ARM * .01], (.011, .008, .002), TWIG)
    suit.trousers(P.snow_shade, .125, .088)
    suit.boots(SNOW, P.snow_shade, SNOW, leg=.115)

    hood(person, lumpy(join(.02, SKULL, ellipsoid((0, .025, -.01), (.24, .205, .235))), .003, 36), SNOW, P.snow_shade, grain=PLASTER)
    carrot = limb([(0, -.195, -.024), (0, -.28, -.012), (0, -.375, -.018)], (.053, .033, .007))
    person.add('Carrot', carrot, Bands(lambda p: p[:, 1], [-.32, -.315, -.28, -.274, -.24, -.234], [FANCY.orange, FANCY.orange * .5]), .005, 300, 'Head', grain=PLAIN)
    with Sewing(person, 'Elastic', None, 'Head', mirrored=True) as sew:
        sew.cord([(.045, -.18, -.02), (.11, -.148, -.025), (.165, -.085, -.02)], .0028, P.white, sides=4)
    bucket(person)


def bucket(person):
    first = len(person.parts)
    pail = bell(.365, .175, .115, .25, oval=1)
    person.add('Bucket', pail, Bands(lambda p: p[:, 2], [.29, .305], [FANCY.scarlet, P.white]), .008, 600, 'Head', grain=PLAIN)
    with Sewing(person, 'Handle', pail, 'Head') as sew:
        sew.cord(hoop(np.array([0, -.012, .188]), UP, .162), .011, P.steel, spacing=.04)
        sew.cord([(.165, 0, .2), (.19, .12, .13), (0, .235, .06), (-.19, .12, .13), (-.165, 0, .2)], .006, P.steel, spacing=.04)
    set_askew(person, person.parts[first:], -.2, (.02, .03, 0))


save_costume('snowman', dress)
