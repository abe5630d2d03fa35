"""The father's belt: a buckle that jingles, and leather that cracks like a circus whip."""
from synth import *


def crack(d, seconds):
    return mix(band(noise(seconds, d), 900, 6500) * decay(seconds, seconds / 9), (modes(click(.001), bodies(WOOD, .45, d)), .5))


for n in 1, 2:
    d = dice(f"belt drawn {n}")
    slide = sweep(noise(.3, d), curve(.3, [(0, 900), (.3, 2600)])) * curve(.3, [(0, 0), (.2, 1), (.3, 0)], .02)
    jingle = [(modes(click(.0004), bodies(IRON, d.uniform(.3, .4), d)), .5, at) for at in (.02, .09, .31)]
    save(f"foley/belt_drawn_{n}", mix((slide, .7), *jingle, (crack(d, .12), .8, .28)), "hand")

d = dice("belt crack")
save("foley/belt_crack", space(mix(crack(d, .25), (modes(click(.0004), bodies(IRON, .35, d)), .25, .03)), "yard"), "hit")
