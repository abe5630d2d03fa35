"""What the boy's own body does: jumps and climbs."""
from synth import *
from voice import throat


def cloth(d, seconds, count=3):
    """A thick coat: folds rub against each other in strokes."""
    strokes = [(0, 0)]
    for i in range(count):
        at = seconds * (i + .35) / count
        strokes += [(at, d.uniform(.6, 1)), (at + seconds * .4 / count, .12)]
    rub = curve(seconds, strokes + [(seconds, 0)], .015)
    return mix(band(noise(seconds, d), 700, 3600) * rub, (band(noise(seconds, d, -3), 160, 700) * rub, .5))


for n in range(1, 4):
    d = dice(f"jump {n}")
    hop = throat(.16, [(0, 270), (.05, 390), (.16, 330)], [(0, "u"), (.06, "o"), (.16, "u")], [(0, 0), (.015, 1), (.1, .6), (.16, 0)], .5, .05, 1.24, d)
    puff = band(noise(.14, d), 900, 4800) * curve(.14, [(0, 0), (.02, 1), (.14, 0)])
    save(f"boy/jump_{n}", mix((cloth(d, .24, 2), .8), (hop, .5 if n < 3 else .2, .02), (puff, .3, .02)), "hand")

for n in range(1, 6):
    d = dice(f"ladder {n}")
    length = d.uniform(.35, .6)
    groan = modes(stick_slip(curve(length, [(0, d.uniform(50, 80)), (length * .6, d.uniform(110, 170)), (length, 70)], .04), d, .08)
                  * curve(length, [(0, 0), (.05, 1), (length * .7, .7), (length, 0)], .02), bodies([(460, .03, 1), (790, .03, .8), (1300, .02, .5), (2100, .012, .25)], d.uniform(.85, 1.2), d))
    rung = modes(click(.003), bodies(PLANK, 1.2, d))
    save(f"ladder/creak_{n}", mix((rung, .7), (groan, .6, .05)), "hand")
