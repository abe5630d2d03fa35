"""The kitchen: a pot that simmers, a vegetable that drops into the dry pot, and the stove's iron door."""
from synth import *

length = 6.0
d = dice("simmer")
blubs = []
for at in d.uniform(0, length, 150):
    f = 230 * 4.5 ** d.random() ** 1.5
    blubs.append((wet(f, f * d.uniform(1.3, 2), d, d.uniform(.03, .07)), d.uniform(.2, 1) * (230 / f) ** .5, at))
fizz = band(noise(length, d), 1800, 5000) * wander(length, 3, d, .5, 1)
save("loops/simmer", wrap(mix(*blubs, (fizz, .08)), length), "machine", loops=True, louder=-2)


def iron(d, size, ring, blow):
    return modes(click(blow), [(f, s * ring, g) for f, s, g in bodies(IRON, size, d)])


d = dice("pot knock")
save("kitchen/pot_knock", mix(iron(d, 1.6, .4, .0012), (modes(click(.002), bodies(WOOD, .7, d)), .7), (iron(d, 1.6, .3, .0012), .35, .11)), "hand")

d = dice("firebox")
squeak = stick_slip(curve(.36, [(0, 170), (.2, 290), (.36, 230)], .04), d, .06) * np.hanning(samples(.36))
hinge = modes(squeak, [(f, s * .06, g) for f, s, g in bodies(IRON, 1.2, d)])
save("kitchen/firebox_open", mix(iron(d, 1.1, .15, .0008), (hinge, .6, .05)), "hand")
save("kitchen/firebox_close", mix(iron(d, 2.6, .25, .0015), (iron(d, 1.1, .15, .0008), .5, .06)), "hand")
