"""The father at his car: a ratchet, blows on iron, his back on the floor, and springs that bear him."""
from synth import *

for n in range(1, 4):
    d = dice(f"ratchet {n}")
    teeth = np.cumsum(d.uniform(.028, .04, 8))
    tooth = lambda: modes(click(.0005), bodies([(1150, .014, .7), (2050, .012, 1), (3300, .008, .5)], d.uniform(.92, 1.08), d))
    save(f"foley/ratchet_{n}", mix(*[(tooth(), d.uniform(.6, 1), at - teeth[0]) for at in teeth]), "hand", louder=-3)

    d = dice(f"clank {n}")
    iron = modes(click(.0007), [(f, t * .45, g) for f, t, g in bodies(IRON, d.uniform(.75, 1), d)])
    save(f"foley/clank_{n}", mix(iron, (modes(click(.0015), bodies(TIN, 1.2, d)), .5)), "hand")

    d = dice(f"crawl {n}")
    drag = curve(.5, [(0, 0), (.1, 1), (.35, .7), (.5, 0)], .03)
    grit = grains(.5, 150, d, (700, 3400), (.001, .005), [(0, 0), (.1, 1), (.5, 0)])
    save(f"foley/crawl_{n}", mix(band(noise(.5, d, -3), 250, 2200) * drag, (grit, .5)), "step", louder=2)

d = dice("drip")
save("foley/drip", mix(wet(620, 1300, d, .07), (wet(700, 1500, d, .06), .6, .55)), "hand", louder=-4)

d = dice("bonk")
roof = modes(click(.003), bodies([(210, .22, 1), (345, .16, .8), (560, .1, .6), (910, .05, .3)], 1, d))
save("foley/bonk", mix(roof, (tone(curve(.3, [(0, 520), (.3, 330)])) * decay(.3, .08, .004), .5)), "hand", louder=1)

d = dice("springs")
strain = curve(1.6, [(0, 0), (.3, .2), (.6, 1), (.9, .4), (1.2, .9), (1.6, 0)], .05)
leaves = stick_slip(curve(1.6, [(0, 35), (.6, 110), (.9, 50), (1.3, 150), (1.6, 60)], .08), d, .06) * strain
save("car/springs", modes(leaves, [(310, .05, .7), (640, .05, 1), (1130, .04, .8), (1900, .02, .4)]), "hand")
