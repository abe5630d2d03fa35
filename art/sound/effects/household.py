"""House, bath and garage at work: hatches, drawers, stove doors, logs, the car's tin."""
from synth import *


def creak(d, seconds, low_rate, high_rate, size=1.0):
    rate = curve(seconds, [(0, low_rate), (seconds * .55, high_rate), (seconds, low_rate)], .05)
    return modes(stick_slip(rate, d, .06) * curve(seconds, [(0, 0), (seconds * .12, 1), (seconds * .8, .6), (seconds, 0)], .03),
                 bodies([(390, .03, .7), (640, .035, 1), (1080, .03, .8), (1750, .02, .4)], size, d))


d = dice("hatch")
plank = modes(click(.002), bodies(PLANK, .7, d))
save("doors/hatch_open", mix((creak(d, .9, 22, 52, .8), .6), (modes(click(.001), bodies(WOOD, .9, d)), .6, .02), (plank, .8, .86)), "hand")
save("doors/hatch_close", mix((plank, 1), (band(noise(.2, d), 120, 900) * decay(.2, .03, .002), .5)), "hand")
save("doors/hatch_creak", creak(d, 1.6, 16, 44, .8), "hand")

for name, slide in (("open", [(0, 0), (.05, 1), (.3, .8), (.38, 0)]), ("close", [(0, .2), (.2, 1), (.3, .9), (.33, 0)])):
    d = dice("drawer " + name)
    rub = band(noise(.4, d), 260, 1900) * curve(.4, slide + [(.4, 0)], .01)
    stop = modes(click(.0015), bodies(WOOD, 1.1, d))
    spoons = modes(click(.0006), [(f, t * .2, g) for f, t, g in bodies(IRON, 2, d)])
    save(f"house/drawer_{name}", mix((rub, .8), (stop, .8, .33), (spoons, .2, .35), (spoons, .12, .39)), "hand")

d = dice("cupboard")
catch = modes(click(.001), bodies(WOOD, .7, d))
save("house/cupboard_open", mix((catch, .7), (creak(d, .42, 45, 110, .6), .7, .04)), "hand")
save("house/cupboard_close", mix((creak(d, .34, 60, 95, .6), .4), (modes(click(.0015), bodies(WOOD, 1.2, d)), 1, .38), (catch, .4, .41)), "hand")

d = dice("board")
knock = modes(click(.0015), bodies(PLANK, .6, d))
save("house/board", mix(knock, (knock, .45, .08)), "hand")

d = dice("stove door")
save("bath/stove_door", creak(d, .9, 60, 120, 1.6), "hand")
for n in range(1, 4):
    d = dice(f"log {n}")
    fall = modes(click(.002), bodies(WOOD, d.uniform(.6, .85), d))
    sparks = grains(.9, 40, d, (1600, 6000), (.0006, .002), [(0, .2), (.15, 1), (.9, 0)])
    save(f"bath/add_log_{n}", mix(fall, (fall, .4, .09), (sparks, .3, .05), (band(noise(.3, d, -3), 90, 500) * decay(.3, .05, .01), .4)), "hand")

tin = bodies(TIN, .75, dice("panel"))
for name, size, latch in (("door_open", 1.1, .02), ("door_close", .9, .0), ("bonnet_open", .8, .05), ("bonnet_close", .6, .0)):
    d = dice("car " + name)
    blow = mix(modes(click(.0015), bodies([(f, t * .5, g) for f, t, g in tin], size, d)), (modes(click(.003), [(95, .08, 1), (180, .06, .7)]), .8))
    hinge = modes(stick_slip(curve(.5, [(0, 70), (.5, 130)]), d) * np.hanning(samples(.5)), [(900, .02, 1), (1600, .015, .6)])
    parts = [(blow, .5, latch), (hinge, .25, .08)] if "open" in name else [(hinge, .15), (blow, 1, .4), (modes(click(.0007), [(2100, .02, 1), (3300, .015, .6)]), .3, .43)]
    save("car/" + name, mix(*parts), "hand")

for n in range(1, 4):
    d = dice(f"spanner {n}")
    clicks = [(modes(click(.0005), [(f, t * .1, g) for f, t, g in bodies(IRON, 1.6, d)]), d.uniform(.5, 1), i * d.uniform(.045, .06)) for i in range(7)]
    save(f"work/ratchet_{n}", mix(*clicks), "hand")
for name, hertz in (("drill", 210), ("file", 0), ("screwdriver", 0)):
    d = dice(name)
    if name == "drill":
        turn = fm(curve(1.6, [(0, 60), (.2, hertz), (.9, hertz * .8), (1.4, hertz), (1.6, 70)], .05), 3, 1.6) * curve(1.6, [(0, 0), (.1, 1), (1.5, 1), (1.6, 0)])
        sound = mix(drive(turn, 2), (grains(1.6, 300, d, (1500, 6000), (.0006, .002), [(0, 0), (.3, 1), (1.5, 1), (1.6, 0)]), .3))
    elif name == "file":
        sound = mix(*[(band(noise(.3, d), 1700, 6500) * curve(.3, [(0, 0), (.05, 1), (.26, .7), (.3, 0)]) * (.7 + .3 * np.sin(2 * np.pi * 140 * np.arange(samples(.3)) / RATE)), 1, i * .42) for i in range(4)])
    else:
        sound = mix(*[(modes(stick_slip(curve(.22, [(0, 90), (.22, 180)]), d) * np.hanning(samples(.22)), [(1300, .012, 1), (2400, .01, .7)]), 1, i * .34) for i in range(4)])
    save(f"work/{name}", sound, "hand")
