"""The woodshed: open to the east, full of yellow logs, and a good place to read the newspaper."""
from kit import house, trinkets
from kit.build import GLOSS, at, turn
from kit.palette import P
from kit.places import save_place
from kit.rooms import boards, planks
from kit.site import Wall, entry, sides, spot

LOT = entry('places', 'woodshed')['lots'][0]
ROOM = entry('rooms', 'shed')['rect']
X0, Z0, X1, Z1 = LOT
MIDDLE = (Z0 + Z1) / 2
FLOOR, TOP, RISE = .24, 4.6, 2.0


def whole(build):
    outer = sides(LOT, FLOOR, TOP - FLOOR)
    for wall in outer:
        boards(build, wall, P.plank, P.log_dark * 1.15, P.plank * .92, wide=.44, thick=.08, vary=.14)
        for x in (.10, wall.length - .10):
            build.box((.24, .28, wall.height), P.log_dark, wall.place @ at(x, -.03, wall.height / 2), bevel=.03)
        build.box((wall.length + .1, .36, .5), P.stone, wall.place @ at(wall.length / 2, .08, -.16), bevel=.07)
    x0, z0, x1, z1 = ROOM
    for a, b in (((x0, z1), (X1, z1)), ((X1, z0), (x0, z0)), ((x0, z0), (x0, z1))):
        boards(build, Wall(a, b, FLOOR, TOP - FLOOR), P.log, P.plank, wide=.5, thick=.05, vary=.12)
    planks(build, (x0, z0, X1, z1), FLOOR, P.plank_dark * 1.3, wide=.5)
    planks(build, (x0, z0, X1, z1), TOP + .05, P.log_end, wide=.6)
    front = outer[3]
    o = front.doors[0]
    build.box((o.width + .5, .30, .32), P.log_dark, front.place @ at(o.x, -.02, o.height + .16), bevel=.05)
    for side in (-1, 1):
        build.box((.28, .32, o.height), P.log_dark, front.place @ at(o.x + side * (o.width / 2 + .1), -.02, o.height / 2), bevel=.05)
        build.box((.9, .16, .18), P.log_dark, front.place @ at(o.x + side * (o.width / 2 - .3), -.04, o.height - .28) @ turn(side * 45, 'Y'),
                  bevel=.03)
    for x, yaw in ((X0, 270), (X1, 90)):
        house.gable(build, spot(x, MIDDLE, TOP, yaw) @ at(0, -.04), Z1 - Z0, RISE)
    house.roof(build, spot(X0, MIDDLE, TOP, 270), Z1 - Z0, X1 - X0, RISE, eaves=.8, front=.8, snow=.55, icicles=14, both=True, grid=1)
    for i in range(3):      # tools on their nails
        nail = spot(-37.2 - i * .75, z0 + .12, 3.1, 0)
        if i == 1:
            trinkets.whisk(build, nail @ at(0, 0, 1.15), .8)     # above everybody's head
        else:
            build.lathe([(.025, -1.5), (.022, 0)], P.log_end, nail @ turn(3 * i, 'Y'), sides=6)
            build.box((.50, .05, .10), P.iron, nail @ turn(3 * i, 'Y') @ at(0, 0, -1.5), bevel=.01)
            for j in range(6 * (i == 2)):
                build.box((.025, .04, .14), P.iron, nail @ turn(3 * i, 'Y') @ at(-.21 + j * .084, 0, -1.6), bevel=0)
    wall = ROOM[3] - .10
    trinkets.spoked_wheel(build, spot(-38.9, wall, 2.75, 180), .62, .09, P.weathered, P.stone)
    trinkets.skis(build, spot(-37.4, wall, 1.5, 180), 2.4, P.blue)
    build.box((1.5, .3, .06), P.log_end, spot(-36.2, wall - .08, 2.55, 180), bevel=.015)
    for x, colour in ((-36.65, P.fir), (-36.3, P.red), (-35.95, P.gold)):
        trinkets.tin(build, spot(x, wall - .08, 2.58, 180), colour, .15, GLOSS)
    ledge = spot(-35.1, ROOM[3] - .14, 1.24, 180)     # where the newspaper lives, and other paper
    build.box((.9, .30, .05), P.log_end, ledge @ at(0, 0, -.03), bevel=.012)
    horn = spot(X1 + .14, MIDDLE, TOP + 1.0, 90)
    trinkets.star(build, horn, .30, P.gold)


save_place('woodshed', whole, 20000, ((-3, -13, 2.6), (0, 0, 2.4)), ((4, -9, 2.4), (-1, 2, 1.8)))
