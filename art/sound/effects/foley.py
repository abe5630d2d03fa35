"""What the father's big body does to the things around it: ground, seats, laptop, newspaper. Everything a size too large."""
from synth import *


def thud(d, size=1.0):
    """His weight. The upper notes are for small loudspeakers."""
    return modes(click(.0025), bodies([(82, .16, .7), (150, .12, .9), (265, .09, 1), (430, .06, .8), (700, .04, .4)], size, d))


def creak(d, seconds, slow, quick, size=1.0):
    rate = curve(seconds, [(0, slow), (seconds * .5, quick), (seconds, slow * .8)], .04)
    force = curve(seconds, [(0, 0), (.04, 1), (seconds * .7, .6), (seconds, 0)], .02)
    return modes(stick_slip(rate, d, .07) * force, bodies([(340, .03, .8), (590, .035, 1), (1010, .025, .7), (1700, .015, .3)], size, d))


def cloth(d, seconds, strokes):
    """A thick coat: folds rub against each other."""
    rub = np.abs(np.sin(np.linspace(0, np.pi * strokes, samples(seconds)))) ** 2 * wander(seconds, 9, d, .5, 1)
    return mix(band(noise(seconds, d), 700, 3600) * rub, (band(noise(seconds, d, -3), 160, 700) * rub, .5))


def spring(d, hertz, seconds):
    """A sofa spring sings and wobbles."""
    wobble = 1 + .12 * np.sin(2 * np.pi * 11 * np.arange(samples(seconds)) / RATE) * decay(seconds, seconds / 3)
    return fm(hertz * d.uniform(.95, 1.05) * wobble, 2.76, .7 * decay(seconds, seconds / 5)) * decay(seconds, seconds / 6, .004)


def tap(d, size=1.0):
    """Plastic on plastic."""
    return modes(click(.0006), bodies([(520, .025, .6), (1250, .018, 1), (2300, .012, .8), (3900, .008, .4)], size, d, .1))


# ---- steps: deeper and slower than the boy's, so that one knows who is behind ----

for n in range(1, 7):
    d = dice(f"father snow {n}")
    length = d.uniform(.4, .48)
    press = [(0, .3), (.03, 1), (.16, .5), (length * .55, .6), (length * .85, .1), (length, 0)]
    crunch = grains(length, 520, d, (330, 2500), (.003, .012), press, fade=2)
    squeak = modes(stick_slip(curve(length, [(0, 80), (length, 150)]), d, .25) * curve(length, press, .02),
                   bodies([(560, .018, 1), (960, .014, .8), (1600, .01, .4)], d.uniform(.9, 1.15)))
    save(f"foley/snow_{n}", mix(crunch, (squeak, d.uniform(.3, .5)), (thud(d), .7)), "step", louder=7)

for n in range(1, 5):
    d = dice(f"father path {n}")
    grit = grains(.3, 130, d, (800, 4200), (.001, .007), [(0, 1), (.04, .6), (.1, .1), (.15, .6), (.3, 0)], fade=2.2)
    save(f"foley/path_{n}", mix((grit, .8), (thud(d, .9), 1)), "step", louder=7)

for n in range(1, 6):
    d = dice(f"father wood {n}")
    slipper = band(noise(.2, d), 500, 2600) * curve(.2, [(0, 0), (.008, 1), (.05, .15), (.13, .5), (.2, 0)])
    layers = [modes(click(.002), bodies(PLANK, d.uniform(1.1, 1.35), d, .06)), (thud(d), .6), (slipper, .35)]
    if n > 3:
        layers.append((creak(d, .3, 60, 110, 1.2), .35, .06))
    save(f"foley/wood_{n}", mix(*layers), "step", louder=7)

# ---- anger and falls ----

for n in range(1, 3):
    d = dice(f"stamp {n}")
    save(f"foley/stamp_{n}", drive(mix(thud(d, 1.1), (grains(.25, 90, d, (400, 2800), when=[(0, 1), (.25, 0)]), .5)), 2), "hit")

d = dice("skid")
sole = modes(stick_slip(curve(.45, [(0, 380), (.45, 900)]), d, .03) * np.hanning(samples(.45)), [(850, .015, 1), (1500, .012, .6)])
pipe = tone(curve(.5, [(0, 480), (.35, 1250), (.5, 1150)], .05)) * np.hanning(samples(.5))       # the slide whistle of every circus
save("foley/skid", mix((sole, .8), (pipe, .7, .05)), "hand")

d = dice("fall")
save("foley/fall", drive(mix(thud(d, 1.3), (grains(.5, 260, d, (400, 3000), when=[(0, 1), (.5, 0)]), .6), (spring(d, 190, .5), .35, .03),
                             (thud(d, .8), .45, .21), (thud(d, .75), .4, .3)), 2), "hit", louder=1)

d = dice("swish")
save("foley/swish", sweep(noise(.24, d), curve(.24, [(0, 420), (.17, 1900), (.24, 1100)])) * curve(.24, [(0, .05), (.17, 1), (.24, 0)], .02), "hand")

d = dice("cork")
save("foley/cork", mix(wet(240, 760, d, .09), (cloth(d, .2, 1), .25)), "hand")

for n in range(1, 4):
    d = dice(f"coat {n}")
    save(f"foley/cloth_{n}", cloth(d, d.uniform(.35, .5), 2), "step", louder=2)

d = dice("knee")
save("foley/knee", mix(band(noise(.08, d), 500, 2800) * decay(.08, .01), (thud(d, .6), .6)), "hand")

d = dice("clothes")
hook = modes(click(.0008), [(f, t * .15, g) for f, t, g in bodies(IRON, 1.5, d)])
save("foley/clothes", mix((hook, .4), (cloth(d, 1.3, 6), 1, .05), (wet(260, 620, d, .08), .5, .98)), "hand")    # out comes the head

# ---- seats ----

d = dice("sofa")
puff = band(noise(.4, d, -3), 200, 1400) * decay(.4, .07, .015)
save("foley/sofa_down", mix(thud(d, 1.2), (puff, .7), (spring(d, 230, .8), .7, .03), (spring(d, 345, .6), .4, .14), (creak(d, .5, 30, 70), .35, .1)), "hand")
save("foley/sofa_up", mix((creak(d, .45, 35, 80), .8), (spring(d, 420, .6), .7, .25), (cloth(d, .4, 1), .3)), "hand", louder=-2)

for n in range(1, 3):
    d = dice(f"seat {n}")
    save(f"foley/seat_down_{n}", mix(thud(d), (modes(click(.002), bodies(WOOD, 1.1, d)), .6), (creak(d, .65, 40, d.uniform(90, 130)), .8, .05)), "hand")
    save(f"foley/seat_up_{n}", creak(d, .4, 70, d.uniform(130, 170), .85), "hand", louder=-3)
    legs = stick_slip(curve(.75, [(0, 45), (.35, d.uniform(150, 190)), (.75, 55)], .08), d, .1) * np.hanning(samples(.75)) ** .5
    save(f"foley/chair_{n}", mix(modes(legs, bodies(WOOD, .85, d)), (band(noise(.75, d), 500, 2400) * np.hanning(samples(.75)), .25)), "hand")

# ---- laptop, television, newspaper ----

d = dice("lid")
chime = mix(*[(fm(hertz, 2, .4 * decay(.5, .1), .5) * decay(.5, .09, .004), 1, i * .12) for i, hertz in enumerate((587, 784, 1175))])
save("foley/lid_up", mix(tap(d), (creak(d, .5, 150, 260, .5), .3, .04), (chime, .6, .55)), "hand", louder=-3)
save("foley/lid_down", mix(tap(d, 1.6), (tap(d), .5, .025)), "hand", louder=-3)

for n in range(1, 6):
    d = dice(f"keys {n}")
    strokes = np.cumsum(d.uniform(.05, .14, 9))
    save(f"foley/keys_{n}", mix(*[(tap(d, d.uniform(.85, 1.2)), d.uniform(.4, 1), at - strokes[0]) for at in strokes]), "hand", louder=-7)

d = dice("television")
knob = modes(click(.001), bodies(WOOD, .45, d))
fizz = band(noise(.45, d), 900, 4500) * curve(.45, [(0, 0), (.03, 1), (.25, .6), (.45, 0)])
save("foley/screen_on", mix(knob, (fizz, .4, .05)), "hand", louder=-4)
save("foley/screen_off", mix(knob, (tone(curve(.3, [(0, 1500), (.3, 260)])) * decay(.3, .07, .005), .5, .03)), "hand", louder=-4)

for n in range(1, 4):
    d = dice(f"paper {n}")
    shake = [(0, .6), (.06, 1), (.18, .15), (.3, .9), (.55, 0)]
    save(f"foley/paper_{n}", mix(grains(.55, 260, d, (1200, 5000), (.002, .01), shake), (band(noise(.55, d), 300, 1100) * curve(.55, shake) ** 3, .5)), "hand", louder=-3)
