"""The hall: coats, boots, an old clock, and the hole in the ceiling that leads to the attic."""
import math

from mathutils import Vector

from kit import cabinets, furniture, ornaments, paintings, soft, textiles, trinkets
from kit.build import BRASS, at, turn
from kit.house import garland
from kit.grain import FUR, PLAIN, PLASTER
from kit.palette import P
from kit.rooms import Room, hatch_lining, openings, rails, vines
from kit.site import HATCH


def boot_bench(build, wide, deep, high):
    build.box((wide, deep, .07), P.plank, at(0, 0, high - .04), bevel=.03)
    for side in (-1, 1):
        build.box((.07, deep - .08, high - .08), P.blue, at(side * (wide / 2 - .12), 0, high / 2 - .04), bevel=.02)
    build.box((wide - .2, deep - .1, .05), P.plank, at(0, 0, .16), bevel=.01)
    pairs = (P.felt, 1), (P.felt, .72), (P.red, .6), (P.fir, .85)
    for i, (colour, size) in enumerate(pairs):
        for foot in (-1, 1):
            boot = at(-wide / 2 + .34 + i * .43 + foot * .085, .02, .19) @ turn(foot * 6 - 4 * (i == 2), 'Z')
            trinkets.felt_boot(build, boot, colour, size * .8)
    soft.upholstery(build, at(.35, 0, high + .075), .62, .44, .075, P.mustard * .75, .03, P.red, seams=2)


def hall_chest(build, wide, deep, high):
    cabinets.chest(build, wide, deep, high, P.log_dark, framed=True)
    paintings.frame(build, at(-.35, .22, high + .32) @ turn(-8, 'X'), .48, .58, paintings.portrait)
    telephone(build, at(.40, .05, high) @ turn(8, 'Z'))
    trinkets.candle(build, at(-.75, -.05, high))


def telephone(build, place):
    """It rings for the father, and for nobody else."""
    paint = P.red * .55
    side = [(-.15, 0), (.13, 0), (.13, .17), (.03, .19), (-.15, .07)]      # a slope in front carries the dial
    build.outline(side, .36, paint, place @ turn(90, 'Z'), bevel=.02, vary=0)
    dial = place @ at(0, -.065, .137) @ turn(-56, 'X')
    build.lathe([(.092, 0), (.092, .012), (.082, .016)], P.fur * .7, dial @ turn(90, 'X'), sides=24, vary=0)
    for i in range(10):
        angle = math.radians(60 + 30 * i)
        ornaments.disc(build, dial @ at(0, -.018), P.ink, .063 * math.cos(angle), .063 * math.sin(angle), .013, 8)
    ornaments.disc(build, dial @ at(0, -.018), paint, 0, 0, .034, 14)
    for x in (-.1, .1):
        build.box((.04, .10, .06), paint, place @ at(x, .07, .21), bevel=.012, vary=0)
    handle = [(-.19, .245), (-.13, .275), (0, .29), (.13, .275), (.19, .245)]
    build.rod([(place @ at(x, .07, z)).translation for x, z in handle], .032, paint, sides=10)
    for x in (-.19, .19):
        build.lathe([(.045, 0), (.062, .01), (.055, .04), (.03, .075), (0, .08)], paint, place @ at(x, .07, .185), sides=14, vary=0)


def clock(build, wide, deep, high):
    """A grandfather clock; its weights are two iron padlocks. Two brooms and a shovel keep it company."""
    x = -.22
    build.box((.78, .42, .5), P.log_dark, at(x, .06, .25), bevel=.03)
    build.box((.60, .34, 1.6), P.log_dark, at(x, .08, 1.25), bevel=.03)
    build.box((.36, .03, 1.15), P.ink, at(x, -.10, 1.25), bevel=0)
    cabinets.moulding(build, at(x, -.09, 1.25), .50, 1.30, ((0, 0), (.01, .03), (.05, .035), (.07, .012)), P.log_dark * 1.15, panel=False, vary=0)
    for way, long in ((5, .8), (0, .62), (0, .34)):
        hung = at(x + (.02, -.10, .10)[(way == 0) + (long < .5)], -.13, 1.76) @ turn(way, 'Y')
        build.lathe([(.009, -long), (.009, 0)], P.gold * .55, hung, sides=6, vary=0, finish=BRASS)
        if way:
            build.lathe([(0, -.012), (.10, -.012), (.115, 0), (.10, .012), (.05, .018), (0, .02)], P.gold * .62, hung @ at(0, -.012, -long) @ turn(90, 'X'), sides=28, vary=0, finish=BRASS)
        else:
            build.box((.11, .05, .12), P.iron * 1.2, hung @ at(0, 0, -long - .06), bevel=.02)
            build.rod([(hung @ at(u, 0, v - long)).translation for u, v in ((-.035, -.01), (-.035, .04), (0, .065), (.035, .04), (.035, -.01))], .011, P.steel * .5, sides=6)
    build.box((.80, .44, .82), P.log_dark, at(x, .06, 2.42), bevel=.03)
    build.outline([(-.48, 0), (.48, 0), (.40, .16), (.14, .20), (0, .36), (-.14, .20), (-.40, .16)], .40, P.log_dark, at(x, .06, 2.80))
    dial = at(x, -.165, 2.42)
    build.lathe([(.31, 0), (.31, .02)], P.fur * .85, dial @ turn(90, 'X'), sides=32, vary=0, grain=PLAIN)
    build.lathe([(.305, 0), (.335, .0), (.34, .025), (.325, .045), (.305, .03)], P.gold * .62, dial @ turn(90, 'X'), sides=36, closed=False, vary=0, finish=BRASS)
    ornaments.flower(build, dial @ at(0, -.021), .09, P.blue * .7, P.gold * .7)
    for i in range(60):
        if i % 5 == 0:
            for bar in range(2 if i % 15 == 0 else 1):
                build.paint([(-.011, -.032), (.011, -.032), (.008, .032), (-.008, .032)], P.ink, dial @ at(0, -.022) @ turn(i * 6, 'Y') @ at(.03 * (bar - .5) * (i % 15 == 0), 0, .235), grain=PLAIN)
        else:
            build.paint([(-.004, 0), (.004, 0), (0, .014)], P.ink, dial @ at(0, -.022) @ turn(i * 6, 'Y') @ at(0, 0, .268), grain=PLAIN)
    for length, lean, wide in ((.25, -6, .016), (.17, -32, .024)):
        hand = [(-wide * .4, -.04), (wide * .4, -.04), (wide * .5, length * .55), (wide * 1.3, length * .68), (0, length), (-wide * 1.3, length * .68), (-wide * .5, length * .55)]
        build.outline(hand, .008, P.ink, dial @ at(0, -.032 - .01 * (lean < -10)) @ turn(lean, 'Y'), bevel=0, grain=PLAIN)
    build.ball((.02, .012, .02), P.gold * .62, dial @ at(0, -.05), sides=10, vary=0, finish=BRASS)
    soft.rosette(build, at(x, -.15, 2.98), .10)
    trinkets.broom(build, at(.42, .04) @ turn(-3, 'X') @ turn(-4, 'Y'), 2.0)
    trinkets.broom(build, at(.66, .10) @ turn(-4, 'X') @ turn(3, 'Y'), 1.7)


def carved_mirror(build, place, half=.42, low=-.62, high=.42):
    """Great-grandfather's work: an arch of lime wood with leaves, a flower on top, and a ledge for combs."""
    def arch(grow, steps=12):
        bow = [(half + grow) * math.cos(math.pi * i / steps) for i in range(steps + 1)]
        return [(half + grow, low - grow), *[(x, high + (.62 * math.sqrt(max(0, (half + grow) ** 2 - x * x)))) for x in bow], (-half - grow, low - grow)]
    build.outline(arch(.14), .05, P.log_dark, place, bevel=.02, back=False)
    furniture.mirror(build, place @ at(0, -.034), arch(0))
    for grow, off, thick, colour in ((.115, -.035, .03, P.log_dark), (.07, -.038, .022, P.log), (.012, -.036, .018, P.gold * .5)):
        path = arch(grow)
        build.rod([place @ Vector((x, off, z)) for x, z in (*path, path[0])], thick, colour, sides=7)
    leaf = [(0, 0), (.05, .035), (.12, .045), (.19, .01), (.12, -.02), (.05, -.025)]
    for side in (-1, 1):
        for x, z, lean in ((.06, .30, 6), (.22, .245, 24), (.36, .13, 48)):
            build.outline([(side * u, v) for u, v in leaf], .03, P.log, place @ at(side * x, -.055, high + z) @ turn(side * lean, 'Y'), bevel=.01)
        soft.rosette(build, place @ at(side * (half + .07), -.03, low - .07), .085)
        for i in range(4):
            build.outline([(side * u * .8, v * .8) for u, v in leaf], .03, P.log, place @ at(side * (half + .07), -.055, low + .10 + .2 * i) @ turn(-90 * side + 24 * (-1) ** i, 'Y'), bevel=.01)
    soft.rosette(build, place @ at(0, -.04, high + .34), .115)
    build.box((2 * half + .34, .15, .045), P.log_dark, place @ at(0, -.06, low - .19), bevel=.015)
    build.box((.20, .035, .03), P.berry, place @ at(-.2, -.07, low - .15) @ turn(12, 'Z'), bevel=.01)


room = Room('hall', seed=7)
shell, walls, paper = room.shell, room.walls, room.wallpaper()
room.lay_floor(P.plank * .7)
room.lay_ceiling(P.log_end, wide=.5, hole=HATCH)
for side, wall in walls.items():
    room.clad(wall, P.teal * 1.1, P.teal * 1.25, low=0, high=1.35, wide=.30)
    room.clad(wall, P.straw, P.straw * .86, low=1.35, wide=(.5, .12), bevel=0, vary=0, grain=PLASTER)
    vines(paper, wall, P.straw * (.62, .66, .5), P.brick * .9, 1.46, wall.height - .17)
    rails(shell, wall, .065, 1.38, wall.height - .1, colour=P.trim)       # the lowest passes below the chest, between its feet
    openings(shell, wall)
    for o in wall.windows:
        furniture.curtains(shell, wall.place @ at(o.x, 0, o.z), o.width, o.height, P.berry, over=.4)    # clear of the chest
top = room.floor + room.height
hatch_lining(shell, top - .1, top + .1)
for x in (-5.2, -2.8):
    shell.box((.30, 7.7, .32), P.log_dark, room.on_floor(x, -16.8, up=room.height - .12), bevel=.05)

room.lay_carpet(-3.6, -16.7, 5.2, 2.3, 90, yarns=(P.berry * .7, P.navy * .7, P.fur, P.mustard), field=textiles.waves)
textiles.runner(shell, room.on_floor(-6, -13.75) @ turn(-90, 'X'), 1.5, 1, (P.navy, P.straw))
paintings.frame(shell, room.on_wall('south', -.9, 2.9, .08), .9, .62, paintings.bullfinches)
antlers = room.on_wall('west', -19.65, 3.3, .08)
shield = [(0, -.34), (.12, -.22), (.19, -.04), (.17, .14), (.09, .13), (0, .2), (-.09, .13), (-.17, .14), (-.19, -.04), (-.12, -.22)]
for size, off, colour in ((1.12, 0, P.log_dark * .8), (.9, -.03, P.log_dark)):
    shell.outline([(size * x, size * z) for x, z in shield], .06, colour, antlers @ at(0, off), bevel=.02, back=False)
for side in (-1, 1):
    beam = (0, -.07, 0), (.10, -.13, .07), (.22, -.17, .20), (.28, -.17, .36), (.25, -.14, .52)
    for (a, low), (b, up) in zip(zip(beam, (.036, .034, .030, .025)), zip(beam[1:], (.034, .030, .025, .008))):
        way = Vector(b) - Vector(a)
        bone = antlers @ at(side * a[0], *a[1:]) @ Vector((side * way.x, way.y, way.z)).to_track_quat('Z', 'Y').to_matrix().to_4x4()
        shell.lathe([(low, 0), (up, way.length + .006)], P.fur * .55, bone, sides=8, closed=False, vary=0)
    for (x, y, z), lean, long in (((.09, -.13, .07), 5, .16), ((.21, -.17, .19), 68, .20), ((.28, -.17, .34), -25, .17)):
        shell.lathe([(.026, 0), (.020, long * .6), (0, long)], P.fur * .62, antlers @ at(side * x, y, z) @ turn(side * lean, 'Y') @ turn(12, 'X'), sides=7, vary=0)
shell.lathe([(0, -.06), (.05, 0), (0, .06)], P.red, antlers @ at(0, -.1, .02), sides=6, glow=True)     # a bulb for a nose
trinkets.touring_skis(shell, room.on_wall('east', -19.5, 0, .23) @ turn(-3, 'X'))
carved_mirror(shell, room.on_wall('west', -18.5, 2.42, .08))
nail = room.on_wall('east', -16.1, 2.0, .16)      # the boy's skates, waiting for better days; so small a thing throws no shade
for side in (-1, 1):
    skate = nail @ at(side * .23, 0, .3 + .07 * side) @ turn(side * 12, 'Y')
    boot = [(-.1, 0), (.09, 0), (.085, -.12), (.11, -.21), (.22, -.27), (.33, -.30), (.37, -.36), (.36, -.42), (-.12, -.42), (-.125, -.30), (-.10, -.18)]
    paper.outline([(side * x, z) for x, z in boot], .15, P.sheepskin * .85, skate, bevel=.045, grain=PLAIN)
    paper.outline([(side * x, z) for x, z in ((-.14, -.41), (.38, -.41), (.38, -.45), (.12, -.45), (.10, -.48), (-.14, -.48))], .14, P.log_dark * .5, skate, bevel=.01)
    paper.ball((.125, .095, .05), P.fur * .7, skate @ at(side * -.005), sides=12, grain=FUR)
    for i in range(5):      # laces
        x, z = ((.092, -.07), (.09, -.12), (.105, -.18), (.15, -.232), (.215, -.262))[i]
        paper.rod([(skate @ at(side * (x + u), v, z + w)).translation for u, v, w in ((-.05, -.08, -.02), (-.005, -.05, .008), (.006, 0, .01))], .007, P.red, sides=4)
    blade = [(-.17, -.50), (-.15, -.54), (.36, -.54), (.44, -.50), (.47, -.43), (.44, -.42), (.40, -.48), (.33, -.50), (.30, -.45), (.25, -.45), (.22, -.50), (-.02, -.50), (-.05, -.47), (-.1, -.47), (-.12, -.50)]
    paper.outline([(side * x, z) for x, z in blade], .018, P.steel * .45, skate, bevel=0, finish=BRASS)
    paper.rod([skate.translation, (nail @ at(0, .06, .8)).translation], .012, P.red, sides=3)
paper.lathe([(.013, -.06), (.013, .03), (.036, .03), (.036, .042), (0, .052)], P.iron, nail @ at(0, .06, .8) @ turn(90, 'X'), sides=10)
rack = room.on_wall('west', -16.4, 2.35, .25)
textiles.scarf(shell, rack @ at(-1.016), .80, .98, lambda stripe: (P.red, P.fur)[stripe % 2])
textiles.scarf(shell, rack @ at(1.016), .72, .55, lambda stripe: (P.mustard, P.mustard, P.navy)[stripe % 3])
garland(shell, [room.on_floor(x, -13.15, up=4.3).translation for x in (-6.9, -4.9, -2.6, .4)], sag=.25, step=.4, sides=9)
room.hang_lamp(-4, -16.4, 190, cord=.55, colour=P.teal)

room.furnish('WallCoatRackHouse', cabinets.coat_rack)
room.furnish('Hall chest', hall_chest)
room.furnish('Boot bench', boot_bench)
room.furnish('Old clock and brooms', clock)

room.light(room.on_floor(-.4, -17.6, up=5.6), 'FFE0B0', 22, .3)
room.light(room.on_floor(-1.6, -15, up=3.6), 'FFC890', 20, .4)
room.light(room.on_floor(-3.2, -20, up=1.95), 'FFB060', 8, .05)
room.finish(((-.2, -13.6, 2.6), (-6, -18.6, 1.6)), ((-6.5, -19.8, 2.6), (-.6, -14.6, 1.9)))
