"""What should not have fallen: jars, bowls, boards, nails, ice."""
from synth import *


def shards(d, body, count, seconds, size):
    """Pieces that jump about after the blow, fewer and fewer."""
    parts = []
    for _ in range(count):
        at = seconds * d.random() ** 1.8
        parts.append((modes(click(.0005), bodies(body, size * d.uniform(.6, 1.5), d)), d.uniform(.1, .5) * (1 - .7 * at / seconds), at))
    return mix(*parts)


d = dice("glass breaks")
burst = band(noise(.12, d), 2200, 9000) * decay(.12, .02, .0008)
ring = [(f, t * .3, g) for f, t, g in GLASS]
save("breaking/glass", mix((modes(click(.0006), ring), 1), (burst, .8), (shards(d, ring, 26, .8, 1.1), .9, .03)), "hit")

d = dice("bowl breaks")
clay = [(780, .05, 1), (1340, .04, .9), (2250, .03, .7), (3600, .015, .4)]
save("breaking/bowl", mix((modes(click(.001), bodies(clay, .7)), 1), (band(noise(.1, d), 900, 5000) * decay(.1, .015, .001), .6),
                          (shards(d, clay, 16, .7, 1), .8, .04)), "hit")

d = dice("nail")
pull = 1.3
whine = modes(stick_slip(curve(pull, [(0, 60), (.5, 130), (.9, 90), (pull, 240)], .05), d, .05) * curve(pull, [(0, 0), (.08, .8), (1.2, 1), (pull, 0)], .03),
              [(620, .03, .7), (1180, .035, 1), (1960, .03, .8), (3100, .02, .5)])
pop = modes(click(.001), bodies(WOOD, 1.2, d))
save("work/nail_pulled", mix((whine, .8), (pop, 1, pull - .04)), "hand")
for n in range(1, 4):
    d = dice(f"pry {n}")
    crack = grains(.5, 50, d, (500, 3200), (.001, .006), [(0, .2), (.3, 1), (.5, 0)])
    save(f"work/pry_{n}", mix((modes(stick_slip(curve(.5, [(0, 40), (.5, 110)]), d) * np.hanning(samples(.5)), bodies(WOOD, .8, d)), 1), (crack, .5)), "hand")

for n in range(1, 4):
    d = dice(f"ice {n}")
    snap = modes(click(.0007), bodies([(940, .05, 1), (1720, .05, .9), (2900, .03, .7), (4700, .02, .4)], d.uniform(.8, 1.1), d))
    run = grains(.4, 120, d, (1800, 7000), (.0006, .003), [(0, 1), (.12, .3), (.4, 0)], fade=2)
    save(f"snow/ice_cracks_{n}", mix(snap, (run, .5, .01), (tone(curve(.18, [(0, 900), (.18, 300)])) * decay(.18, .03, .002), .3)), "hit")
for n in range(1, 4):
    d = dice(f"block {n}")
    thump = band(noise(.2, d, -3), 70, 400) * decay(.2, .04, .004)
    save(f"snow/block_breaks_{n}", mix((grains(.5, 420, d, (400, 2800), (.002, .01), [(0, 1), (.1, .6), (.5, 0)], fade=2), 1), (thump, .7)), "hand")
