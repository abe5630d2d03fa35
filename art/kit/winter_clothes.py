"""The father's coat, fur hat and felt boots: worn in `father_winter`, on the rack in `hanging_coat`."""
import numpy as np

from .cast import FATHER_GIRTH
from .clothes import Coat, boot, rigid
from .grain import FUR
from .palette import P, mix, shade
from .sdf import Bands, beyond, block, both, cut, ellipsoid, front, grow, join, keep, limb, shell, slab
from .sewing import Sewing, around, girdle, hoop, smoothed, snap
from .skeleton import ARM, FOREARM

HEM, WAIST = .66, .935
CLOTH, FURROW, THREAD = P.petrol, P.petrol * .25, P.straw * .75
FLEECE = dict(root=P.fur * (.56, .52, .50), tip=P.white)
WOLF = dict(root=P.wolf * (.16, .14, .14), tip=P.wolf * (1.15, 1.08, 1))


def greatcoat(person):
    """Double-breasted, with a shawl collar of fleece and a belt that has run out of holes.

    Returns the parts of its trunk, the cloth first, and those of its sleeves.
    """
    first = len(person.parts)
    coat = Coat(person, CLOTH, CLOTH * .7, hem=HEM, sleeve=.100, tris=1900, set_in=True, waist=WAIST, **FATHER_GIRTH)
    seams(coat)
    pockets(coat)
    belt(coat)
    collar(coat)
    hem = cut(.01, keep(.03, shell(coat.body, .02, .02), slab((0, 0, HEM + .028), (0, 0, 1), .040)), coat.hollow)
    fleece(person, 'Hem', hem, coat.part, 340, flow=(0, 0, -1), length=.046, spacing=.0305, bare=grow(coat.body, .004))
    trunk = [part for part in person.parts[first:] if part != coat.arms]
    first = len(person.parts)
    sleeves(coat)
    return trunk, [coat.arms, *person.parts[first:]]


def fleece(person, name, shape, garment, tris, mirrored=False, **how):
    person.add(name, shape, mix(FLEECE['root'], FLEECE['tip'], .35), .012, tris, garment, mirrored=mirrored, grain=FUR)
    with Sewing(person, name + 'Locks', shape, garment, mirrored, grain=FUR) as sew:
        sew.fur(**FLEECE, **how)


def seams(coat):
    def way(*places):
        return [around(coat.outside, angle, z) for angle, z in places]
    with Sewing(coat.person, 'Closure', coat.outside, coat.part) as sew:
        edge = way((2, 1.16), (-20, 1.11), (-25, 1.04), (-23, .93), (-24, .80), (-24, HEM + .05))
        sew.ribbon(edge, [(-.012, .001, 0, 1), (-.008, .009, .2, 1.5), (.003, .009, .6, 1.3), (.005, .002, 0, .15), (.016, .002, 0, .9)], coat.colour, .04)
        sew.stitches(edge, THREAD, aside=-.018)
        sew.stitches(way((180, 1.16), (180, .95), (180, HEM + .05)), THREAD)     # no furrow: between his shoulders it would gape as he reaches forward
        sew.seam(way((118, 1.22), (150, 1.185), (180, 1.16), (210, 1.185), (242, 1.22)), FURROW, THREAD)
    with Sewing(coat.person, 'Seams', coat.outside, coat.part, mirrored=True) as sew:
        for z in (1.075, 1.005):       # below the belt they would be slivers in a fold as he runs
            sew.button(around(coat.outside, 14, z), P.gold, .019, sides=13)
        sew.seam(way((56, 1.23), (42, 1.14), (38, 1.05), (38, WAIST)), FURROW, THREAD)
        sew.seam(way((92, 1.12), (92, .95), (92, HEM + .05)), FURROW)
        for angle, reach, lean in ((48, .11, 5), (63, .15, 9), (80, .10, 3), (112, .12, -4), (135, .16, -8), (160, .12, -3)):
            sew.fold(way((angle, WAIST + .02), (angle + lean / 3, WAIST + .02 + reach / 2), (angle + lean, WAIST + .03 + reach)), coat.colour)
        for angle, reach in ((80, .17), (108, .19), (132, .15), (157, .2)):
            sew.fold(way((angle, WAIST - .02), (angle + 1, WAIST - .02 - reach / 2), (angle + 3, WAIST - .03 - reach)), coat.colour, .03, .01)


def pockets(coat):
    with Sewing(coat.person, 'Pockets', coat.outside, coat.part, mirrored=True) as sew:
        sew.strap(girdle(coat.outside, .795, 36, 66), .105, CLOTH * 1.1, .007, THREAD)
        sew.strap(girdle(coat.outside, .852, 34, 68), .048, CLOTH * 1.45, .015)


def belt(coat):
    with Sewing(coat.person, 'Belt', coat.body, coat.part) as sew:
        sew.strap(girdle(coat.body, WAIST), .066, P.leather, .012, spacing=.06)
        sew.strap(girdle(coat.body, WAIST, 4, 30), .052, P.leather * 1.5, .019)
        for angle in (15, 20, 25):
            sew.disc(around(coat.body, angle, WAIST), [(.005, .021, 1), (.002, .021, 1)], P.ink, sides=5)
        for angle in (-140, -75, -36, 36, 75, 140):
            sew.strap([around(coat.body, angle, WAIST + up) for up in (-.042, .042)], .018, CLOTH * 1.3, .017)
        x, y, z = front(coat.body, 0, WAIST) - (0, .020, 0)
        sew.cord([(x - .045, y - .004, z), (x + .012, y - .008, z)], .0055, P.gold)
    frame = cut(.005, block((x, y + .004, z), (.056, .012, .047), .011), block((x, y, z), (.038, .05, .029), .008))
    rigid(coat.person, 'Buckle', frame, P.gold, .005, 200, coat.part, shines=True)


def collar(coat):
    """It stands behind his neck and lies on his chest, over a red scarf."""
    person = coat.person
    way = snap(coat.body, smoothed([(.165, -.03, 1.31), (.15, -.15, 1.25), (.095, -.22, 1.19), (.015, -.27, 1.125)], .04))[0]
    lapel = keep(.025, limb(way, np.interp(np.linspace(0, 1, len(way)), (0, .3, 1), (.045, .066, .038))), grow(coat.body, .034))
    # Low and thin before his shoulder: as he lifts that arm, it would cover the tip of his moustache.
    roll = limb(smoothed([(0, .145, 1.385), (.11, .115, 1.38), (.17, .03, 1.34), (.175, -.04, 1.29)], .06), (.042, .042, .042, .038, .032, .024))
    shape = both(join(.03, roll, lapel))
    fleece(person, 'Collar', shape, coat.part, 400, flow=lambda p: (p - (0, -.06, 1.42)) * (1, 1, .8), length=.044, spacing=.022,
           bare=join(.01, coat.body, limb([(0, 0, 1.2), (0, 0, 1.5)], .125)))
    with Sewing(person, 'Scarf', coat.body, coat.part) as sew:
        for side, lift in ((1, .008), (-1, .016)):
            for out, shine in ((0, .55), (.030, .8), (.060, .6), (.090, .85)):
                wrap = [(side * (.095 + out), -.01, 1.365), front(coat.body, side * (.045 + out * .9), 1.32 - out * .35),
                        front(coat.body, -side * .01 + side * out * .5, 1.275 - out * .9), front(coat.body, -side * (.09 - out * .5), 1.245 - out)]
                rib = [(-.019, lift - .008, -1, .35), (-.009, lift + .002, -.4, 1), (.009, lift + .002, .4, 1), (.019, lift - .008, 1, .35)]
                sew.ribbon(wrap, rib, P.red * shine, .04)


def sleeves(coat):
    person, shape = coat.person, coat.sleeve_shape
    shoulder, elbow, wrist = person['LeftArm'], person['LeftForeArm'], person['LeftHand']
    with Sewing(person, 'SleeveSeams', shape, coat.arms, mirrored=True) as sew:
        sew.seam(hoop(shoulder + ARM * .035, ARM, .1), FURROW, THREAD)
        for along, start, end, slant in ((-.055, -70, 60, .02), (-.005, -85, 75, -.008), (.045, -55, 70, -.022)):
            sew.fold(hoop(elbow + ARM * along, ARM, .1, start, end, slant), CLOTH, .02, .009)
        for along, start, end, slant in ((.10, -150, -20, .014), (.125, 10, 150, -.014)):
            sew.fold(hoop(wrist - FOREARM * along, FOREARM, .1, start, end, slant), CLOTH, .018)
        patch = elbow + (0, .1, 0)
        sew.disc(patch, [(.056, 0, .3), (.052, .006, 1), (.028, .007, 1.1), (.008, .007, 1.1)], P.leather, sides=12, oval=1.35, along=ARM)
    cuff = keep(.025, limb([wrist - FOREARM * .09, wrist + FOREARM * .03], .090), slab(wrist - FOREARM * .036, FOREARM, .033))
    # Fine, and combed away from his hand: as he holds the boy by the scarf, one of them is a hand's breadth before his eye.
    fleece(person, 'Cuffs', cuff, coat.arms, 170, mirrored=True, flow=lambda p: (p - wrist) * 9 - FOREARM, length=.034, spacing=.0148, bristle=.16, slim=.58, tousled=.12,
           bare=join(.01, shape, limb([wrist - FOREARM * .1, wrist + FOREARM * .1], .05)))


def fur_hat(person):
    """In head space. The peak is tied up, the flaps hang, and their strings have never been tied.

    Returns all its parts, and those of the flaps.
    """
    first = len(person.parts)
    crown = keep(.03, ellipsoid((0, .020, .165), (.158, .165, .112)), beyond((0, 0, .155), (0, 0, 1)))
    person.add('Hat', crown, CLOTH, .013, 220, 'Head')
    with Sewing(person, 'HatSeams', crown, 'Head') as sew:
        for x in (.11, -.11):
            sew.seam([(x, .13, .23), (0, .02, .28), (-x, -.09, .23)], FURROW)
        sew.button((0, .02, .28), P.leather, .018)

    head = join(.01, grow(crown, -.002), ellipsoid((0, .01, 0), (.148, .15, .21)))
    wall = cut(.02, ellipsoid((0, .012, .17), (.192, .198, .55)), ellipsoid((0, .012, .17), (.11, .105, .6)))
    peak = keep(.04, wall, slab((0, 0, .204), (0, 0, 1), .066), both(beyond((0, 0, 0), (-.55, -1, 0))))
    band = keep(.04, wall, beyond((0, -.088, 0), (0, 1, 0)), beyond((0, 0, .222), (0, -.08, -1)), beyond((0, 0, .060), (0, .66, 1)))
    flap = ellipsoid((.196, -.005, .020), (.030, .074, .128), turn=[[.98, 0, -.2], [0, 1, 0], [.2, 0, .98]])
    pelt(person, 'HatPeak', peak, 260, lambda p: p * (2, 0, 0) + (0, -.3, 1), .019, head)
    pelt(person, 'HatBand', band, 250, (0, .15, -1), .0285, join(.01, head, peak, both(flap)))
    flaps = len(person.parts)
    pelt(person, 'HatFlaps', flap, 260, (.15, -.1, -1), .021, join(.01, head, grow(band, -.006)), mirrored=True)
    with Sewing(person, 'HatStrings', flap, 'Head', mirrored=True) as sew:
        sew.cord([(.216, -.01, -.09), (.228, -.03, -.125), (.224, -.06, -.15), (.230, -.08, -.175)], .0045, P.red, sides=4)
        sew.cord([(.228, -.077, -.168), (.232, -.083, -.185), (.234, -.087, -.207)], (.003, .012, .009, .001), P.red, spacing=.012)

    return person.parts[first:], person.parts[flaps:]


def sway_hat(person, hat, flaps):
    """It jumps off his forehead, and its flaps fly up like a dog's ears."""
    to_head = np.array(person.head_space.inverted())

    def in_head(points):
        return points @ to_head[:3, :3].T + to_head[:3, 3]

    def flying(points):
        x, _, z = in_head(points).T
        drop = np.maximum(.11 - z, 0)
        return np.column_stack([np.sign(x) * drop * .72, drop * .2, drop * .5 + drop ** 2 * .8])
    person.sway('Hat', hat, lambda points: np.outer(.04 - .12 * in_head(points)[:, 1], (0, .2, 1)))
    person.sway('Flaps', flaps, flying)


def pelt(person, name, shape, tris, flow, spacing, bare, mirrored=False):
    person.add(name, shape, mix(WOLF['root'], WOLF['tip'], .3), .010, tris, 'Head', mirrored=mirrored, grain=FUR)
    with Sewing(person, name + 'Locks', shape, 'Head', mirrored, grain=FUR) as sew:
        sew.fur(**WOLF, flow=flow, length=.044, spacing=spacing, bare=bare)


def felt_boots(person):
    """Grey felt, turned down at the top, in rubber galoshes. Returns all their parts."""
    first = len(person.parts)
    shape, top = boot(person, .36, .108)
    follow = ('Leg', 'Foot', 'ToeBase')
    felt = person.add('Boots', shape, shade(P.wolf * .4, P.wolf * .7, .1, .36), .013, 620, follow, mirrored=True)
    rubber = keep(.008, grow(shape, .008), beyond((0, 0, .105), (0, -.16, -1)), beyond((0, 0, -.004), (0, 0, 1)))
    person.add('Galoshes', rubber, Bands(lambda p: p[:, 2], [.022], [P.red * .45, P.ink]), .009, 520, felt, mirrored=True)
    with Sewing(person, 'BootTops', shape, felt, mirrored=True) as sew:
        rim = hoop(top - (0, 0, .045), np.array([0, 0, 1.]), .11)
        sew.strap(rim, .062, P.wolf * 1.1, .010)
        sew.disc(top, [(.085, .003, 1), (.04, .003, .3)], P.ink, along=(0, 1, 0))     # the hole, for when he is not in them
        sew.stitches(rim, P.red, lift=.013, spacing=.036)
    return person.parts[first:]


def boot_off(person, parts):
    """The shape in which the right boot is off: it is drawn in until it looks like a sock, in which its soles and trims vanish."""
    for part in parts:
        person.sway('BootOff', [part], drawn_in(person, .70 if part.name.startswith('Boots') else .45))


def drawn_in(person, share):
    """For `Person.sway`: to this share of its girth."""
    ankle, knee, ball = person['RightFoot'], person['RightLeg'], person['RightToeBase']
    bones = [(ankle, knee), ((ankle[0], ankle[1] + .01, .075), (ball[0], ball[1] - .03, .07))]

    def offsets(points):
        to_bones = []
        for start, end in bones:
            start, way = np.array(start), np.subtract(end, start)
            along = np.clip((points - start) @ way / (way @ way), 0, 1)
            to_bones.append(start + along[:, None] * way - points)
        leg, foot = to_bones
        nearest = np.where((np.linalg.norm(leg, axis=1) < np.linalg.norm(foot, axis=1))[:, None], leg, foot)
        return nearest * (1 - share) * (points[:, :1] < 0)
    return offsets
