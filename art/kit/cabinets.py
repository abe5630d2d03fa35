"""Wooden furniture with drawers and doors. Pieces stand at the origin, front towards -Y; everything that opens is a part."""
import math

import bmesh

from . import trinkets
from .build import GLOSS, at, bridge, turn
from .palette import P

BOARD = .06
BACK = .08          # m: so thick is the back of shelves that rails and logs of the wall behind end inside it
OVER_LIDS = .15     # m: so much taller than in the plan are shelves whose upper row holds preserves
FRAMED = (0, 0), (.005, .020), (.030, .023), (.046, .004)      # a profile: a sunk panel in its frame


def carcass(build, wide, deep, high, colour, foot=.14, shelves=(), walls=(), top=True, lining=None):
    """An open box on feet. shelves: heights; walls: where upright boards divide it, as (x, low, high)."""
    inside = lining if lining is not None else colour * .75
    tall = high - foot - .02
    for side in (-1, 1):
        build.box((BOARD, deep, tall), colour, at(side * (wide - BOARD) / 2, 0, foot + tall / 2), bevel=.015)
        for y in (-1, 1):
            build.lathe([(.045, 0), (.07, foot)], colour, at(side * (wide / 2 - .12), y * (deep / 2 - .12)), sides=6, closed=False)
    build.box((wide - .02, .04, tall), inside, at(0, deep / 2 - .03, foot + tall / 2), bevel=0)
    for z in (foot + BOARD / 2, *shelves):
        build.box((wide - BOARD, deep - .04, BOARD), colour, at(0, 0, z), bevel=.01)
    for x, low, up in walls:
        build.box((BOARD, deep - .04, up - low), colour, at(x, 0, (low + up) / 2), bevel=.01)
    if top:
        build.box((wide + .08, deep + .06, BOARD), colour, at(0, -.01, high - BOARD / 2), bevel=.02)


def moulding(build, place, wide, high, profile, colour, panel=True, **how):
    """A raised panel, or without it its frame only, mitred at the corners. profile: (how far in from the edge, how far before the wall)."""
    part = bmesh.new()
    rings = [[part.verts.new((x * (wide / 2 - inside), -out, z * (high / 2 - inside))) for x, z in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
             for inside, out in profile]
    bridge(part, rings)
    if panel:
        part.faces.new(rings[-1])

    def along(middle):
        """Each lath of the frame has its own fibres."""
        beside, over = wide / 2 - abs(middle.x), high / 2 - abs(middle.z)
        upright = high > wide if min(beside, over) > profile[-1][0] else beside < over
        return (0, 0, 1) if upright else (1, 0, 0)
    build.add(part, colour, place, along=along, board=True, **how)


def panelled_side(build, x, deep, low, high, colour, fields=1):
    """A frame with its panels on the outside of a cheek. x: how far out that is, to the left or to the right; fields: how many, one over the other."""
    tall = (high - low) / fields
    for i in range(fields):
        panel = at(x, 0, low + (i + .5) * tall) @ turn(math.copysign(90, x), 'Z')
        moulding(build, panel, deep - .16, tall - .10, FRAMED, colour * 1.1, vary=0)


def knob(build, place, size=.05):
    round_head = [(size * .4, 0), (size * .5, size * .35), (size, size * .8), (size * .95, size * 1.2), (size * .6, size * 1.55), (0, size * 1.7)]
    build.lathe(round_head, P.gold * .5, place @ turn(90, 'X'), sides=14, vary=0, finish=GLOSS)


def drawer(build, name, x, z, wide, high, deep, front, colour, framed=False):
    """A tray with a board in front. x, z: the middle of its lower edge; a note can lie 4 cm below its origin."""
    tray = build.part(name, x, front + .10, z + .065)
    tray.box((wide, .05, high), colour, at(x, front - .025, z + high / 2), bevel=.02)
    if framed:
        moulding(tray, at(x, front - .05, z + high / 2), wide - .05, high - .05, FRAMED, colour * 1.15, vary=0)
    else:
        tray.box((wide * .8, .02, high * .6), colour * 1.15, at(x, front - .055, z + high / 2), bevel=.015)
    tray.box((wide - .08, deep - .14, .025), P.plank, at(x, front + deep / 2 - .06, z + .013), bevel=0)
    for side in (-1, 1):
        tray.box((.025, deep - .14, high - .08), P.plank, at(x + side * (wide / 2 - .05), front + deep / 2 - .06, z + high / 2 - .04), bevel=0)
    tray.box((wide - .08, .025, high - .08), P.plank, at(x, front + deep - .14, z + high / 2 - .04), bevel=0)
    for shift in ((-.28, .28) if wide > 1 else (0,)):
        knob(tray, at(x + shift * wide, front - (.053 if framed else .06), z + high / 2))


def rail(build, x, wide, top, front, colour, high=.06):
    """Over the highest drawer: without it one looks from above into a drawer that is shut."""
    build.box((wide, .04, high), colour, at(x, front + .025, top - high / 2), bevel=0)


def leaf(build, name, x0, x1, z0, z1, front, colour, hinge, panel=None, glass=False, framed=False):
    """A cupboard door between two places; hinge: -1 left, 1 right."""
    x, z, wide, high = (x0 + x1) / 2, (z0 + z1) / 2, x1 - x0 - .015, z1 - z0 - .015
    door = build.part(name, x0 if hinge < 0 else x1, front, z0)
    if glass:
        for side in (-1, 1):
            door.box((.09, .05, high), colour, at(x + side * (wide / 2 - .045), front - .025, z), bevel=.015)
            door.box((wide, .05, .09), colour, at(x, front - .025, z + side * (high / 2 - .045)), bevel=.015)
        door.box((.035, .03, high), colour, at(x, front - .025, z), bevel=0)
    else:
        door.box((wide, .05, high), colour, at(x, front - .025, z), bevel=.018)
        panel = colour * 1.2 if panel is None else panel
        if framed:
            moulding(door, at(x, front - .05, z), wide - .2, high - .1, FRAMED, panel, vary=0)
        else:
            door.box((wide * .7, .025, high * .76), panel, at(x, front - .055, z), bevel=.02)
    knob(door, at(x - hinge * (wide / 2 - .07), front - .05, z + high * .02), .035)


def chest(build, wide, deep, high, colour=P.log_dark, drawers=2, doors=True, framed=False):
    """A chest with two drawers side by side above doors, or drawers all the way down."""
    front, top = -deep / 2, high - BOARD
    row = .30
    carcass(build, wide, deep, high, colour, shelves=[top - row - .04])
    rail(build, 0, wide - 2 * BOARD, top, front, colour)
    half = (wide - 2 * BOARD) / drawers
    for i in range(drawers):
        drawer(build, f'Drawer{i + 1}', (i + .5 - drawers / 2) * half, top - row, half - .02, row - .02, deep, front, colour, framed)
    if doors:
        for side in (-1, 1):
            a, b = sorted((0, side * (wide / 2 - BOARD)))
            leaf(build, 'LeftDoor' if side < 0 else 'RightDoor', a, b, .20, top - row - .08, front, colour, side, framed=framed)


def desk(build, wide, deep, high, colour=P.log_dark, drawers=1, framed=False):
    """Legs on one side, drawers on the other."""
    for y in (-1, 1):
        build.lathe([(.05, 0), (.07, .2), (.05, .4), (.08, high - .2), (.08, high - .08)], colour, at(-wide / 2 + .14, y * (deep / 2 - .14)), sides=14, closed=False)
    build.box((wide, deep, .08), colour, at(0, 0, high - .04), bevel=.03)
    box, front = min(.9, wide * .36), -deep / 2 + .06
    x = wide / 2 - box / 2 - .05
    for side in (-1, 1):
        build.box((BOARD, deep - .12, high - .08), colour, at(x + side * (box - BOARD) / 2, 0, high / 2 - .04), bevel=.012)
    panelled_side(build, x + box / 2, deep - .12, .06, high - .10, colour)
    build.box((box, .04, high - .1), colour, at(x, deep / 2 - .08, high / 2), bevel=0)
    row = (high - .16) / (3 if drawers < 2 else drawers + 1)
    rail(build, x, box - 2 * BOARD, high - .08, front, colour)
    for i in range(drawers):
        drawer(build, f'Drawer{i + 1}', x, high - .10 - row * (i + 1), box - .13, row - .03, deep - .1, front, colour * 1.1, framed)
    build.box((box - .1, deep - .2, .05), colour, at(x, 0, high - .13 - row * drawers), bevel=0)
    build.box((box - .1, deep - .2, .05), colour, at(x, 0, .12), bevel=0)
    build.box((wide - box, .05, .2), colour, at(-box / 2, deep / 2 - .15, high - .2), bevel=.01)


def shelves(build, wide, deep, high, levels, colour=P.plank):
    """Open shelves between two boards; levels: the upper side of each."""
    for side in (-1, 1):
        build.box((BOARD, deep, high), colour, at(side * (wide - BOARD) / 2, 0, high / 2), bevel=.015)
    build.box((wide - BOARD, BACK, high - .02), colour * .7, at(0, (deep - BACK) / 2, high / 2), bevel=0)      # its edges end inside the others
    for z in levels:
        build.box((wide - BOARD, deep, BOARD), colour, at(0, 0, z - BOARD / 2), bevel=.015)      # as round as the sides, or both lie in one plane where they meet


def crate(build, wide, deep, high, colour=P.plank, slats=4, place=at()):
    """A box of slats, open above."""
    for side in (-1, 1):
        for i in range(slats):
            z = (i + .5) * high / slats
            build.box((wide, .04, high / slats * .86), colour, place @ at(0, side * (deep / 2 - .02), z), bevel=.012, vary=.14)
            build.box((.04, deep - .08, high / slats * .86), colour, place @ at(side * (wide / 2 - .02), 0, z), bevel=.012, vary=.14)
        for end in (-1, 1):
            build.box((.08, .08, high), colour * .8, place @ at(side * (wide / 2 - .07), end * (deep / 2 - .07), high / 2), bevel=.01)
    build.box((wide - .06, deep - .06, .05), colour * .7, place @ at(0, 0, .05), bevel=0)


def coat_rack(build, wide, deep, high):
    """Hooks under a shelf for hats. What hangs there comes and goes."""
    back = deep / 2 - .06     # before the logs
    build.box((wide, .06, 1.15), P.log_dark, at(0, back - .03, high - .62), bevel=.03)
    for z in (high - .75, high - .30):
        build.box((wide + .04, .05, .12), P.blue, at(0, back - .08, z), bevel=.02)
    build.box((wide + .08, deep + .06, .06), P.log_dark, at(0, -.03, high - .08), bevel=.02)
    for side in (-1, 1):
        build.outline([(0, 0), (.26, .26), (0, .26)], .06, P.log_dark, at(side * (wide / 2 - .2), back - .04, high - .36) @ turn(-90, 'Z'))
    for i in range(6):
        hook = at((i - 2.5) * wide / 6.4, back - .10, high - .75)
        build.lathe([(.04, 0), (.036, .012), (0, .016)], P.gold * .45, hook @ turn(90, 'X'), sides=10, finish=GLOSS)
        for bow in (((0, 0), (-.06, -.01), (-.10, .0), (-.12, .05)), ((0, -.02), (-.03, -.07), (-.06, -.08), (-.08, -.05))):
            build.rod([(hook @ at(0, y, z)).translation for y, z in bow], .013, P.gold * .45, sides=6, finish=GLOSS)
        build.ball(.026, P.gold * .45, hook @ at(0, -.12, .06), sides=8, finish=GLOSS)
    trinkets.knitted_hat(build, at(-.85, -.02, high - .05), P.red)
    trinkets.straw_hat(build, at(.85, -.02, high - .05))
