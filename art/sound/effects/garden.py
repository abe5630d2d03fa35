"""The garden: seeds shaken from a packet and patted in, a root pulled out, and what is taken from the kitchen's stores."""
from synth import *


def paper(d, seconds):
    return grains(seconds, 90, d, (1800, 6500), (.001, .006), [(0, .3), (seconds * .3, 1), (seconds, 0)])


def pat(d):
    """A mitten on loose earth."""
    return mix(band(noise(.15, d), 150, 700) * decay(.15, .018, .004), (grains(.12, 25, d, (700, 2800)), .4))


d = dice("sow")
seeds = grains(.3, 45, d, (2500, 7000), (.0006, .002), [(0, 1), (.1, .2), (.16, 1), (.3, 0)])
save("garden/sow", mix((paper(d, .16), .7), (seeds, .7, .1), (pat(d), 1, .42), (pat(d), .8, .58)), "hand")

for i in range(1, 5):
    d = dice(f"pull {i}")
    tear = grains(.16, 70, d, (500, 3000), when=[(0, .2), (.12, 1), (.16, .3)])
    note = d.uniform(.85, 1.2)
    crumbs = grains(.3, 22, d, (900, 3500), when=[(0, 1), (.3, 0)])
    save(f"garden/pull_{i}", mix((tear, .6), (wet(260 * note, 720 * note, d, .06), 1, .13), (crumbs, .3, .2)), "hand")

d = dice("vegetable")
knocks = [(modes(click(.004), bodies(PLANK, d.uniform(.6, .9), d)), gain, at) for gain, at in ((1, 0), (.6, .07), (.4, .16))]
save("garden/take_vegetable", mix(*knocks, (grains(.2, 20, d, (700, 2500)), .25)), "hand", louder=-3)

d = dice("packet")
save("garden/take_seeds", mix(paper(d, .22), (grains(.15, 25, d, (3000, 7000), (.0006, .002)), .5, .1)), "hand", louder=-3)
