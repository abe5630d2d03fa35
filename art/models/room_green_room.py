"""The green room: the father's desk for important work, that is for tanks."""
from kit import cabinets, furniture, soft, textiles, trinkets
from kit.build import BRASS, at, turn
from kit.palette import P
from kit.rooms import Room, flowers, openings, rails


def work_desk(build, wide, deep, high):
    """The laptop's place in the middle stays free."""
    cabinets.desk(build, wide, deep, high, framed=True)
    build.box((1.0, .75, .012), P.fir, at(0, -.05, high + .004), bevel=0)
    lamp = at(-1.12, .42, high)
    build.lathe([(.17, 0), (.165, .02), (.12, .045), (.03, .06), (.022, .09), (.034, .12), (.02, .15), (.022, .52)], P.gold * .62, lamp, sides=18, vary=0, finish=BRASS)
    build.lathe([(.30, .44), (.28, .53), (.22, .61), (.10, .66), (0, .67)], P.fir * 1.5, lamp, sides=22, closed=False)
    build.lathe([(0, .40), (.07, .44), (.07, .54), (0, .58)], P.glow, lamp, sides=8, vary=0, glow=True)
    trinkets.books(build, at(.72, .50, high), .55, .36, .24, 2)
    furniture.cup(build, at(.78, -.15, high), P.fir, P.white)
    tank(build, at(-.70, -.38, high) @ turn(35, 'Z'))
    for i in range(4):     # sunflower seeds in newspaper, the rest beside it
        build.lathe([(0, -.02), (.016, 0), (0, .02)], P.ink, at(.55 + i * .07, -.45 + (i % 2) * .06, high + .012), sides=4)


def tank(build, place, size=.30, colour=P.khaki):
    build.box((size * .62, size, size * .22), colour, place @ at(0, 0, size * .2), bevel=.012)
    for side in (-1, 1):
        build.box((size * .16, size * 1.08, size * .22), P.ink, place @ at(side * size * .36, 0, size * .12), bevel=.02)
    build.lathe([(size * .24, 0), (size * .2, size * .18), (0, size * .2)], colour, place @ at(0, .02, size * .3), sides=9)
    build.lathe([(size * .035, 0), (size * .035, size * .6)], colour, place @ at(0, -.03, size * .4) @ turn(90, 'X'), sides=6)


def bookcase(build, wide, deep, high):
    levels = [.16 + i * .68 for i in range(5)]
    cabinets.shelves(build, wide, deep, high, (*levels, high), P.log_dark)
    for i, z in enumerate(levels):
        trinkets.books(build, at(-wide / 2 + .10, .08, z), wide * (.55 if i % 2 else .80), .46, .34, i * 3)
    tank(build, at(wide * .30, -.05, levels[1]), .34)
    trinkets.bowl(build, at(wide * .28, -.05, levels[3]), P.straw, P.blue, .16)
    build.lathe([(0, -.17), (.12, -.12), (.17, 0), (.12, .12), (0, .17)], P.sky, at(-.5, 0, high + .30), sides=18)      # the globe
    build.lathe([(.10, 0), (.02, .05), (.02, .13)], P.gold, at(-.5, 0, high), sides=8)
    trinkets.plant(build, at(.55, 0, high), .55, P.white, 11)


def drawers(build, wide, deep, high):
    front, top = -deep / 2, high - cabinets.BOARD
    cabinets.carcass(build, wide, deep, high, P.log, shelves=[.20 + .42 * i for i in range(1, 3)])
    cabinets.rail(build, 0, wide - 2 * cabinets.BOARD, top, front, P.log, .11)
    for i in range(2):
        cabinets.drawer(build, f'Drawer{i + 1}', 0, top - .05 - .42 * (i + 1), wide - .14, .38, deep, front, P.log, framed=True)
    cabinets.drawer(build, 'Drawer3', 0, .22, wide - .14, .38, deep, front, P.log, framed=True)
    cup = at(-.45, .05, high)     # second place in ice fishing
    build.lathe([(.12, 0), (.12, .07), (.03, .10), (.03, .18), (.09, .22), (.13, .28), (.15, .36), (.16, .46), (.13, .46), (0, .24)], P.gold * .62, cup, sides=28, vary=0, finish=BRASS)
    for side in (-1, 1):
        build.lathe([(.05, -.012), (.075, 0), (.05, .012)], P.gold * .62, cup @ at(side * .18, 0, .37) @ turn(90, 'X'), sides=14, closed=False, finish=BRASS)
    trinkets.frame(build, at(.10, .2, high + .28) @ turn(-8, 'X'), .42, .50, trinkets.cat_portrait)
    trinkets.cactus(build, at(.58, 0, high))


def pike(build, place):
    """The fish of all the portraits. It grows with every telling."""
    build.box((1.7, .05, .56), P.log_dark, place, bevel=.02)
    build.ball((.72, .09, .17), P.khaki * 1.6, place @ at(.05, -.07), sides=18)
    build.outline([(-.55, 0), (-.92, .2), (-.82, 0), (-.92, -.2)], .04, P.brick, place @ at(0, -.07), bevel=0)
    build.outline([(-.35, .1), (-.05, .12), (-.32, .3)], .03, P.brick, place @ at(0, -.07), bevel=0)
    for colour, radius, off in ((P.white, .055, -.15), (P.ink, .028, -.156)):
        trinkets.disc(build, place @ at(0, off), colour, .52, .04, radius, 8)


room = Room('greenRoom', seed=9)
shell, walls, paper = room.shell, room.walls, room.wallpaper()
room.lay_floor(P.plank_dark * 1.5)
room.lay_ceiling(P.trim, wide=.6, vary=.04)
for wall in walls.values():
    room.clad(wall, P.trim, low=0, high=1.2, wide=.34, vary=.04)
    room.clad(wall, P.sage * .62, P.sage * .70, low=1.2, wide=(.42, .16), bevel=0, vary=0)
    flowers(paper, wall, P.fur, 1.35, wall.height - .3)
    rails(shell, wall, .11, 1.22, wall.height - .08, colour=P.log_dark)
    openings(shell, wall)
    for o in wall.windows:
        furniture.curtains(shell, wall.place @ at(o.x, 0, o.z), o.width, o.height, P.fir * 1.3)
room.lay_carpet(3.7, -16.1, 4.4, 3, 90, yarns=(P.fir * .9, P.plank_dark * .6, P.fur, P.brick), field=textiles.stars)
textiles.carpet(shell, room.on_wall('east', -18.75, 2.45, .07), 3, 1.9, (P.red * .55, P.navy * .7, P.fur, P.mustard))
pike(shell, room.on_wall('east', -18.75, 3.95, .1))
trinkets.frame(shell, room.on_wall('west', -16.7, 3.1, .08), .8, .58, trinkets.sea)
chart = room.on_wall('north', 3.9, 2.9, .08)     # the plan of attack
shell.box((2.0, .03, 1.3), P.fur, chart, bevel=0)
for i in range(5):
    trinkets.patch(shell, chart @ at(-.7 + i * .33, -.02, .25 * (-1) ** i), P.sage, (-.2, -.1), (.1, -.16), (.2, .08), (-.05, .15))
for i, (x, z) in enumerate(((-.6, -.3), (-.2, .1), (.2, -.1), (.6, .35))):
    trinkets.disc(shell, chart @ at(0, -.025), P.red, x, z, .045, 6)
trinkets.patch(shell, chart @ at(0, -.022), P.red, (-.6, -.32), (-.2, .07), (.2, -.13), (.6, .32), (.2, -.08), (-.2, .13))
room.hang_lamp(3.9, -16.4, 110, cord=.5, colour=P.mustard)

desk = room.furnish('WorkDesk', work_desk)
room.furnish('Bookcase', bookcase)
room.furnish('Chest of drawers', drawers)
room.furnish('Day bed', soft.bed, frame=P.log_dark, patches=(P.berry, P.fur, P.mustard, P.fir * 1.3, P.navy), pillows=3, head=1)

room.light(desk @ at(-1.0, .28, 1.68), 'FFD090', 12, .05)
room.light(desk @ at(-1.1, .1, 2.3), 'C8FFB0', 10, .2)
room.finish(((1.4, -13.5, 2.6), (4.8, -19.6, 1.4)), ((6.6, -13.4, 2.6), (1.4, -18.6, 1.6)))
