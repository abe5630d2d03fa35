"""The seat of the outhouse freezes, tears loose and comes off him like a cork; and a find from below it hits something."""
from synth import *


def tinkle(d, count, seconds):
    return [(modes(click(.0003), bodies(GLASS, d.uniform(.8, 1.6), d)), d.uniform(.15, .4), d.uniform(0, seconds)) for _ in range(count)]


d = dice("ice grows")
save("pranks/ice_grows", mix(grains(.9, 110, d, (1500, 5000)), *tinkle(d, 7, .9)), "hand")

d = dice("ice tears")
wrench = modes(stick_slip(curve(.3, [(0, 45), (.3, 150)]), d), bodies(WOOD, .7, d))
snap = modes(click(.001), bodies(PLANK, .8, d))
save("foley/ice_tears", mix((wrench, .6), (snap, 1, .28), (grains(.35, 60, d, (1200, 5000)), .7, .26), *tinkle(d, 4, .6)), "hit")

d = dice("ice pops")
pop = tone(curve(.14, [(0, 240), (.14, 760)])) * decay(.14, .03, .002)
save("foley/ice_pops", mix(pop, (grains(.2, 30, d, (1200, 4500)), .4), *tinkle(d, 4, .35)), "hit")

for n in 1, 2, 3:
    d = dice(f"find {n}")
    smack = sweep(noise(.25, d), curve(.25, [(0, 1700), (.25, 380)])) * decay(.25, .045)
    blobs = [(wet(d.uniform(220, 380), d.uniform(500, 900), d, .07), d.uniform(.3, .6), d.uniform(.02, .25)) for _ in range(6)]
    save(f"pranks/find_splat_{n}", mix(smack, (modes(click(.003), bodies(PLANK, .9, d)), .5), *blobs), "hit")
