"""Cushions, rockets, fireworks, and a dog that has waited for its moment."""
from synth import *
from voice import throat


def raspberry(d, seconds, bottom, top):
    """Two rubber lips: pulses whose rate slides and stumbles."""
    rate = curve(seconds, [(0, top), (seconds * .3, bottom * 1.2), (seconds * .8, bottom), (seconds, top * .9)], .02) * (1 + .16 * wander(seconds, 21, d, -1, 1))
    flap = modes(stick_slip(rate, d, .2), [(210, .02, 1), (390, .018, .9), (720, .012, .5), (1500, .006, .25)])[:samples(seconds)]
    return drive(flap, 2) * curve(seconds, [(0, 0), (.02, 1), (seconds * .8, .8), (seconds, 0)], .01)


for n, (seconds, bottom, top) in enumerate(((.7, 55, 130), (1.1, 42, 95), (.45, 80, 210), (1.5, 38, 160)), 1):
    d = dice(f"cushion {n}")
    save(f"pranks/cushion_{n}", mix(raspberry(d, seconds, bottom, top), (band(noise(seconds, d), 400, 2500) * decay(seconds, seconds / 2, .02), .15)), "hit")

d = dice("fuse")
fizz = grains(1.3, 2400, d, (2500, 9000), (.0005, .002), [(0, 1), (.4, .7), (1.3, 0)], fade=1)
rush = sweep(noise(1.3, d), curve(1.3, [(0, 500), (.35, 2400), (1.3, 1200)]), .5) * curve(1.3, [(0, 0), (.05, 1), (.4, .8), (1.3, 0)])
save("pranks/rocket_ignition", mix(rush, (fizz, .6), (band(noise(.25, d, -3), 90, 900) * decay(.25, .05, .002), .7)), "hit")
d = dice("rocket flies")
whistle = tone(curve(5, [(0, 900), (1.2, 1500), (2.5, 1000), (3.8, 1600), (5, 900)], .1)) * .5
jet = band(noise(5, d), 250, 3800) * (.8 + .2 * wander(5, 9, d, -1, 1))
save("loops/rocket", loop(mix(jet, (whistle, .18)), .6), "machine", loops=True)
d = dice("crash")
heap = grains(1.6, 500, d, (300, 2600), (.003, .014), [(0, 1), (.2, .6), (1.6, 0)], fade=2)
tins = [(modes(click(.0012), bodies(TIN, d.uniform(.6, 1.2), d)), d.uniform(.2, .5), .15 + d.random() * .9) for _ in range(7)]
save("pranks/crash", mix((band(noise(.5, d, -3), 60, 500) * decay(.5, .09, .003), 1), (heap, .8), *tins), "big")
d = dice("salute")
bang = mix((band(noise(.9, d, -3), 55, 900) * decay(.9, .12, .002), 1), (modes(click(.004), [(70, .2, 1), (130, .14, .7)]), .8))
stars = grains(2.4, 700, d, (1800, 8000), (.0006, .003), [(0, 0), (.3, .4), (.8, 1), (2.4, 0)], fade=2)
save("pranks/salute", space(mix((bang, 1), (stars, .3, .15)), "yard"), "big")

d = dice("dog eats")
gulps = []
for i in range(9):
    smack = mix((wet(300, 900, d, .05), .6), (band(noise(.07, d), 900, 4200) * np.hanning(samples(.07)), .5), (grains(.09, 26, d, (1200, 5000), (.0008, .003)), .5))
    gulps.append((smack, d.uniform(.6, 1), i * d.uniform(.19, .23)))
save("dog/eats", mix(*gulps), "hand")
d = dice("chain cut")
links = [(modes(click(.0006), [(f, t * .25, g) for f, t, g in bodies(IRON, d.uniform(1.1, 1.7), d)]), d.uniform(.2, .5), .1 + i * .045 + d.random() * .02) for i in range(9)]
save("dog/chain_cut", mix((modes(click(.0008), bodies(IRON, 1.2, d)), 1), *links), "hit")
d = dice("pounce")
growl = throat(.6, [(0, 90), (.4, 150), (.6, 240)], [(0, "o"), (.6, "e")], [(0, .2), (.5, 1), (.6, .3)], .2, .6, .95, d)
save("dog/pounce", mix((growl, .8), (grains(.4, 260, d, (500, 3400), (.002, .008), [(0, 1), (.4, 0)]), .5, .05), (sweep(noise(.35, d), curve(.35, [(0, 400), (.35, 1500)]), .5) * np.hanning(samples(.35)), .4, .4)), "hit")
