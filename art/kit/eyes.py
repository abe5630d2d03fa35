"""Living eyes: a ball that rolls, a lid that slides over it, and the rim of skin in which both sit.

All three are shells round the middle of the ball. Ball and lid hang on bones of their own (`LeftEye`, `LeftLid`), so nothing tears at any
stage of a blink. Measures in head space; the left eye is made, the right one is its mirror image.
"""
import numpy as np

from .palette import P
from .sewing import Sewing, snap, units

LID_OVER = .0052        # m from the ball to the outside of the lid
WALL = .0012            # m from the ball to the inside of the lid
TRAVEL = 84             # degrees that would turn every lid under the lower one; the game stops 5 before, so that the lashes are seen
OVERLAP = 1             # degrees by which it then lies on the lower lid


class Eye:
    def __init__(self, middle, radius, width, upper, lid, rim, line, bag=1, tuck=0, soft=0):
        """width: (outer, inner) reach of the opening; upper: that of the fold; lid: where the edge of the open lid is. All in degrees.

        rim: metres the skin round the eye stands over the ball; line: how bright its inner edge is; bag: how much of it is left further down;
        tuck: metres by which the ends of the lid sink in, where a thin rim would not hide them; soft: how far the lines are missing that age draws.
        """
        self.middle, self.radius, self.rim, self.line = np.array(middle, float), radius, rim, line
        self.bag, self.tuck, self.soft = bag, tuck, soft
        self.width, self.upper, self.lid, self.lower = width, upper, lid, TRAVEL - lid - OVERLAP

    # ------------------------------------------------------------ places on the shells
    def polar(self, off, around, over=0, cross=0):
        """off: degrees away from where the eye looks; around: 0 = outwards, 90 = up; cross: degrees the ball squints inwards."""
        off, around, squint = np.radians(off), np.radians(around), np.radians(cross)
        x, y, z = np.sin(off) * np.cos(around), -np.cos(off), np.sin(off) * np.sin(around)
        turned = np.stack(np.broadcast_arrays(x * np.cos(squint) + y * np.sin(squint), y * np.cos(squint) - x * np.sin(squint), z), -1)
        return self.middle + turned * (self.radius + np.asarray(over))[..., None]

    def opening(self, around):
        """How far the opening reaches in each direction, in degrees off the middle."""
        turn = np.radians(around)
        wide = np.where(np.cos(turn) > 0, *self.width)
        high = np.where(np.sin(turn) > 0, self.upper, self.lower)
        return 1 / np.sqrt((np.cos(turn) / wide) ** 2 + (np.sin(turn) / high) ** 2)

    def outward(self, points):
        return units(points - self.middle)


def ball(figure, eye, iris, pupil, colour, cross, sides, **how):
    """White, iris and pupil, with hard and round borders. iris, pupil: their size in degrees."""
    around = np.linspace(0, 360, sides, endpoint=False)
    with Sewing(figure, 'Eyes', None, 'Head', mirrored=True, body=True, **how) as sew:
        def rings(offs, colours):
            points = eye.polar(np.array(offs, float)[::-1, None], around[None], cross=cross)
            sew.grid(points, eye.outward(points), colours, closed=True)
        light = (1 - .42 * np.sin(np.radians(around)))[None, :, None]      # the light falls in from above and lands below
        rings((iris, 40, 58, 76, 94, 112), P.white)
        rings((pupil, iris * .62, iris - 3.5, iris), np.array([.22, .8, 1, .55])[:, None, None] * light * colour)
        rings((pupil * .4, pupil), P.ink * .25)
        sew.faces.append(list(range(len(sew.points) - sides, len(sew.points))))
        sew.surfaces.append(0)
    return sew.part


def glints(figure, eye, iris, cross, sides=9, **how):
    """The window's light: on the same side of both pupils, like one lamp seen twice; and a faint one opposite."""
    with Sewing(figure, 'Glints', None, 'Head', body=True, **how) as sew:
        for side in (1, -1):
            for off, around, size, light in ((iris * .60, 128, iris * .27, 1), (iris * .62, -50, iris * .13, .8)):
                middle = eye.polar(np.array(off), np.array(around if side > 0 else 180 - around), .0004, cross)
                outward = eye.outward(middle)
                right = units(np.cross((0, 0, 1), outward))
                turn = np.linspace(0, 2 * np.pi, sides, endpoint=False)[:, None]
                reach = np.tan(np.radians(size)) * eye.radius
                points = middle + reach * (np.cos(turn) * right + np.sin(turn) * np.cross(outward, right))
                points = eye.middle + eye.outward(points) * (eye.radius + .0011)
                points, normals = points * (side, 1, 1), eye.outward(points) * (side, 1, 1)
                sew.add(points, normals, P.white * 1.15 * light, [list(range(sides))[::side]])
    return sew.part


def lids(figure, eye, skin, sides, **how):
    """The upper lids: half shells with a thick edge, which turn about the line through both corners of the eye."""
    across = np.radians(np.linspace(-88, 88, sides))[None, :, None]
    # behind the edge in degrees, over the ball, brightness: the lashes, the lid, its crease, and what hides under the fold while it is open
    back = np.linspace(84, eye.upper - eye.lid + TRAVEL + 6, 2)      # shut, it still reaches under the fold
    profile = np.array([(2, -.002, .08), (-.5, WALL, .08), (-1.5, .0034, .08), (-.6, LID_OVER + .0006, .10), (2.2, LID_OVER + .0013, .16), (3.8, LID_OVER + .0012, .92),
                        (14, LID_OVER, 1), (42, LID_OVER, 1), (58, LID_OVER + .0004, 1), (62, LID_OVER - .0014 * (1 - eye.soft), .55 + .45 * eye.soft), (66, LID_OVER + .0002, 1),
                        *((angle, LID_OVER, .98) for angle in back)])
    up = np.radians(eye.lid + profile[:, 0])[:, None, None]
    outward = np.concatenate(np.broadcast_arrays(np.sin(across), -np.cos(across) * np.cos(up), np.cos(across) * np.sin(up)), -1)
    ends = np.clip((np.abs(across) - np.radians(71)) / np.radians(9), 0, 1)
    points = eye.middle + outward * (eye.radius + profile[:, 1][:, None, None] - eye.tuck * ends)
    along = np.concatenate(np.broadcast_arrays(np.zeros_like(across * up), np.sin(up) + 0 * across, np.cos(up) + 0 * across), -1)
    lean = np.array([-1, -1.5, -1, -.6, -.1, .1, 0, 0, -.2, 0, .2, *np.zeros(len(back))])[:, None, None]
    with Sewing(figure, 'Lids', None, 'Head', mirrored=True, body=True, **how) as sew:
        sew.grid(points, outward + along * lean, skin * profile[:, 2][:, None, None])
    return sew.part


def evened(ring):
    """A closed row of points without jumps."""
    for _ in range(4):
        ring = (np.roll(ring, 1, 0) + 2 * ring + np.roll(ring, -1, 0)) / 4
    return ring


def rims(figure, eye, head, skin, sides, **how):
    """The lower lid, the corners and the fold under the brow in one piece, which runs out into the head."""
    around = np.linspace(0, 360, sides, endpoint=False)
    reach = eye.opening(around)
    upper = np.clip(np.sin(np.radians(around)) * 2, 0, 1)
    # beyond the opening in degrees, over the ball below and above, brightness: the lid comes to lie on the lower edge, and slides under the upper one
    profile = [(-1, -.002, -.002, .10), (-.5, .0020, .0020, .16), (1, .0040, eye.rim + .0008, eye.line), (6, eye.rim * .8, eye.rim + .0018, 1), (13, max(eye.rim * eye.bag, .003), eye.rim + .0018, 1)]
    rows = [eye.polar(reach + beyond, around, below + (above - below) * upper) for beyond, below, above, _ in profile]
    ankle, leaning = snap(head, evened(snap(head, eye.polar(np.minimum(reach + 30, 106), around, .006))[0]))
    foot, facing = snap(head, evened(snap(head, eye.polar(np.minimum(reach + 40, 116), around, .006))[0]))
    between = (rows[-1] + ankle) / 2 + .10 * (rows[-1] - rows[-2])
    off = np.linalg.norm(between - eye.middle, axis=1, keepdims=True)
    between = eye.middle + eye.outward(between) * np.maximum(off, eye.radius + .003)       # or the white of the ball shows through
    rows += [between, ankle + leaning * .0016, foot - facing * .004]
    points = np.array(rows)
    slopes = np.gradient(points, axis=0)
    turns = np.roll(points, -1, 1) - np.roll(points, 1, 1)
    normals = units(np.cross(turns, slopes))
    normals *= np.sign((normals * eye.outward(points)).sum(-1).mean())
    normals[-2:] = leaning, facing
    light = np.array([light for *_, light in profile] + [1, 1, 1])[:, None, None]
    light = light + (1 - light) * eye.soft * (1 - upper[:, None])        # no dark line under a young eye
    with Sewing(figure, 'Rims', None, 'Head', mirrored=True, body=True, **how) as sew:
        order = slice(None, None, -1)
        tint = skin(points.reshape(-1, 3)).reshape(points.shape)
        sew.grid(points[order], normals[order], (tint * light)[order], closed=True)
    return sew.part
