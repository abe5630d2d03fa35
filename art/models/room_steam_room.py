"""The steam room: logs black with a century of smoke, hot stones, and a pale bench that remembers three generations."""
import math

from kit import trinkets
from kit.build import GLOSS, at, turn
from kit.palette import P
from kit.rooms import Room, brickwork, embers, logs, openings, rails


def bench(build, wide, deep, high):
    for i in range(4):
        build.box((wide, deep / 4 * .86, .08), P.straw, at(0, (i - 1.5) * deep / 4, high - .02), bevel=.025, vary=.12)
    for i in range(5):
        x = (i - 2) * wide / 4.4
        build.box((.14, .14, high - .05), P.log_dark, at(x, -deep / 2 + .14, high / 2 - .03), bevel=.02)
        build.box((.14, .08, high + 1.1), P.log_dark, at(x, deep / 2 - .06, high / 2 + .55), bevel=.02)
        build.box((.10, deep - .1, .12), P.log_dark, at(x, 0, high - .13), bevel=.02)
    for i in range(3):
        build.box((wide, .06, .2), P.straw, at(0, deep / 2 - .13, high + .38 + i * .3), bevel=.02, vary=.12, seen=(0, -1, 0))
    basin = at(1.45, -.05, high + .02)
    trinkets.tub(build, basin, .85, P.white)
    for i in range(7):      # foam
        build.ball((.1, .1, .07), P.white, basin @ turn(i * 51, 'Z') @ at(.15 + .02 * (i % 3), 0, .35), sides=7)
    duck(build, basin @ at(0, 0, .36) @ turn(-50, 'Z'))
    for i, colour in enumerate((P.rose, P.mustard)):        # soap
        build.box((.22, .14, .08), colour, at(-1.5 - i * .3, -.1, high + .06) @ turn(20 - 50 * i, 'Z'), bevel=.03, segments=2)


def duck(build, place):
    """He says that it is the boy's."""
    build.ball((.12, .16, .1), P.gold * 1.1, place @ at(0, 0, .04))
    build.ball(.085, P.gold * 1.1, place @ at(0, -.09, .18))
    build.ball((.05, .06, .02), P.red, place @ at(0, -.19, .17), sides=6)
    for side in (-1, 1):
        build.ball(.014, P.ink, place @ at(side * .055, -.15, .21), sides=4)


def stove(build, wide, deep, high):
    """Half brick, half boiler. Two doors in front: fire above, ashes below."""
    front = -deep / 2
    brickwork(build, wide, deep, high, [(-.42, .42, .10, 1.02)])
    build.box((.86, .05, 1.0), P.ink, at(0, .45, .55), bevel=0)
    for z in (.08, .40, 1.04):
        build.box((.92, 1.45, .12), P.iron * .6, at(0, front + .72, z), bevel=0)
    for side in (-1, 1):
        build.box((.06, 1.45, 1), P.iron * .6, at(side * .45, front + .72, .55), bevel=0)
    build.box((.82, 1.3, .03), P.stone * .9, at(0, front + .67, .465), bevel=.01)     # ashes, so that the logs are seen to lie on something
    for name, z0, z1 in (('FireboxDoor', .46, 1.02), ('AshDoor', .10, .34)):
        door = build.part(name, -.42, front - .03, z0)
        door.box((.86, .05, z1 - z0 + .03), P.iron, at(0, front - .04, (z0 + z1) / 2), bevel=.015)
        door.box((.66, .02, (z1 - z0) * .6), P.iron * 1.7, at(0, front - .07, (z0 + z1) / 2), bevel=.01)
        door.lathe([(.018, 0), (.032, .06), (0, .08)], P.gold, at(.33, front - .06, (z0 + z1) / 2) @ turn(90, 'X'), sides=7)
        if name == 'FireboxDoor':
            embers(door, at(0, front - .085, (z0 + z1) / 2))
    build.box((wide + .08, deep + .06, .09), P.iron, at(0, 0, high), bevel=.02)
    for side in (-1, 1):
        build.box((.06, deep - .3, .26), P.iron, at(side * (wide / 2 - .12), -.05, high + .15), bevel=.01)
        build.box((wide - .2, .06, .26), P.iron, at(0, -.05 + side * (deep / 2 - .15), high + .15), bevel=.01)
    for i in range(30):
        spot = at(build.random.uniform(-.62, .62), build.random.uniform(-.75, .62), high + .16 + .07 * (i % 4)) @ turn(i * 50, 'Z') @ turn(i * 33, 'X')
        build.lathe([(0, -.11), (.12, -.06), (.15, .02), (.09, .10), (0, .12)], P.stone * .6, spot, sides=6, vary=.35)
    build.lathe([(.19, high), (.19, 4.9)], P.iron, at(.3, deep / 2 - .3), sides=18)
    boiler = at(.3, deep / 2 - .42, high + .75)
    build.lathe([(.2, 0), (.38, .08), (.40, .14), (.38, .2), (.38, .9), (.40, .96), (.38, 1.02), (.2, 1.12)], P.carrot * .7, boiler, sides=24, finish=GLOSS)
    build.rod([(boiler @ at(0, y, z)).translation for y, z in ((-.36, .25), (-.54, .25), (-.58, .12))], .035, P.gold)
    build.lathe([(.26, 4.62), (.26, 4.72)], P.steel * .5, at(.3, deep / 2 - .3), sides=18)


room = Room('steamRoom', seed=15)
shell, walls = room.shell, room.walls
room.lay_floor(P.weathered * .8, wide=.36)
room.lay_ceiling(P.smoked, wide=.4)
logs(shell, *walls.values(), colour=P.smoked)
for wall in walls.values():
    openings(shell, wall, P.straw)
    rails(shell, wall, .13, colour=P.plank_dark, size=.26)
for i in range(9):      # duckboards
    shell.box((.17, 3.2, .03), P.straw * .9, room.on_floor(-40 + i * .23, 7.9, up=.015), bevel=.01, vary=.15, seen=(0, 0, 1))
thermometer = room.on_wall('west', 9.2, 3.0, .16)
shell.box((.30, .05, .80), P.fur, thermometer, bevel=.02)
shell.ball(.045, P.red, thermometer @ at(0, -.04, -.28), sides=6)
foot = thermometer @ at(0, -.04, -.26)
shell.part('Mercury', *foot.translation).lathe([(.018, 0), (.018, .56)], P.red, foot, sides=5)
for i in range(9):
    shell.box((.07 if i % 2 else .12, .01, .012), P.ink, thermometer @ at(.07, -.03, -.20 + i * .06), bevel=0)
shelf = room.on_wall('north', -40.6, 2.3, .3)
trinkets.wall_shelf(shell, shelf @ at(0, 0, .03), 1.1, .36, P.straw)
for i, colour in enumerate((P.fir, P.mustard, P.rose)):
    shell.lathe([(.06, 0), (.07, .16), (.03, .22), (.03, .27), (0, .28)], colour, shelf @ at(-.3 + i * .2, 0, .03), sides=8)
tub = room.on_floor(-37.5, 10.2)
trinkets.tub(shell, tub, 1.1, lid=True)
trinkets.tub(shell, tub @ at(.7, -.35), .75, lid=True)
for i in range(3):
    hook = room.on_wall('east', 9.5 + i * .5, 2.6, .16)
    shell.lathe([(.02, 0), (.03, .1), (0, .11)], P.log, hook @ turn(90, 'X'), sides=6)
    if i < 2:
        trinkets.whisk(shell, hook @ at(0, -.08), .75)
    else:       # a felt hat against the heat
        shell.lathe([(.20, -.34), (.19, -.20), (.12, -.05), (0, 0)], P.fur, hook @ at(0, -.14), sides=10)
        trinkets.star(shell, hook @ at(0, -.33, -.18), .06, P.red)
line = [room.on_wall('west', 4.6 + i * .5, 4.1 - .3 * math.sin(i * math.pi / 8), .34) for i in range(9)]
shell.rod([nail.translation for nail in line], .012, P.straw, sides=3)
for i, nail in enumerate(line[1:-1]):
    trinkets.whisk(shell, nail @ turn(40 * i, 'Z'), .85 + .15 * (i % 2))
for side, along, watts in (('south', -40.4, 34), ('north', -38.2, 22)):
    bracket = room.on_wall(side, along, 2.9, .34)
    trinkets.wall_shelf(shell, bracket, .6)
    trinkets.oil_lamp(shell, bracket)
    room.light(bracket @ at(0, -.3, .35), 'FFC888', watts, .06)

room.furnish('Bath bench', bench)
room.furnish('BathStove', stove)
above = room.on_floor(-38.4, 8.2, up=4.2)
room.light(above, 'FFDCB0', 190, .2, cone=110)
room.mark_lamp(above)
room.light(room.on_floor(-37.9, 7.2, up=1.2), 'FFC888', 12, .3)
room.finish(((-37.1, 10.7, 2.6), (-40.2, 5.6, 1.2)), ((-40.9, 4.6, 2.6), (-37.6, 8.6, 1.4)), daylight=160, edge=.42, level=.22)
