"""Cast iron for stoves: plain from afar, and made by somebody from arm's length."""
from . import cabinets, trinkets
from .build import at, turn
from .palette import P
from .rooms import embers

RAISED = (0, 0), (.012, .018), (.05, .018), (.062, .006)      # the edge of a door


def rivet(build, place):
    build.lathe([(.014, 0), (.011, .007), (0, .010)], P.iron * 1.6, place @ turn(90, 'X'), sides=8, closed=False, vary=0)


def frame(build, place, wide, high, border=.09):
    """Round an opening of the given size. place: its middle on the wall."""
    profile = (0, 0), (0, .018), (.012, .03), (border - .01, .03), (border, .02), (border, -.05)
    cabinets.moulding(build, place, wide + 2 * border, high + 2 * border, profile, P.iron * .8, panel=False, vary=0)
    for x in (-1, 1):
        for z in (-1, 1):
            rivet(build, place @ at(x * (wide + border) / 2, -.03, z * (high + border) / 2))


def door(build, name, hole, front, grate=None, star=None):
    """On two hinges at its left. hole: left, right, low, up; grate and star: how high in it they are."""
    left, right, low, up = hole
    middle, wide, high = (left + right) / 2, right - left, up - low
    face = front - .06
    leaf = build.part(name, left + .02, front - .03, low)
    leaf.box((wide, .03, high), P.iron * .7, at(middle, front - .047, low + high / 2), bevel=0)
    cabinets.moulding(leaf, at(middle, face, low + high / 2), wide, high, RAISED, P.iron, vary=0)
    back = at(middle, front - .032, low + high / 2) @ turn(180, 'Z')       # seen while it stands open
    cabinets.moulding(leaf, back, wide - .08, high - .06, ((0, 0), (.015, .014), (.05, .014), (.06, .008)), P.iron * 1.3, vary=0)
    for strap in (low + .1, up - .1) if high > .3 else (low + high / 2,):
        build.lathe([(.012, -.07), (.024, -.06), (.024, .06), (.012, .07)], P.iron * 1.3, at(left - .005, front - .05, strap), sides=10)
        iron = [(0, -.024), (.08, -.020), (.115, -.034), (.15, 0), (.115, .034), (.08, .020), (0, .024)]
        leaf.outline(iron, .014, P.iron * 1.3, at(left + .01, face - .022, strap), bevel=.004, back=False)
        rivet(leaf, at(left + .045, face - .028, strap))
    if grate:
        middle_of_grate = at(middle, face, low + grate)
        cabinets.moulding(leaf, middle_of_grate @ at(0, -.006), .62, .17, ((0, 0), (.012, .012), (.022, .012), (.028, .002)), P.iron * 1.2, vary=0)
        for i in range(5):
            leaf.box((.082, .004, .122), P.ink, middle_of_grate @ at((i - 2) * .125, -.009), bevel=0, vary=0)
        embers(leaf, middle_of_grate @ at(0, -.01))
    if star:
        trinkets.star(leaf, at(middle, face - .012, low + star), .10, P.iron * 1.7)
    latch = at(right - .1, face - .018, low + high * .58)
    leaf.lathe([(.045, 0), (.045, .012), (.02, .02), (.016, .05)], P.iron * 1.4, latch @ turn(90, 'X'), sides=14)
    leaf.lathe([(0, -.07), (.022, -.06), (.028, 0), (.022, .06), (0, .07)], P.log_dark, latch @ at(0, -.06), sides=12)
