"""The father at table: ladle, spoon, lips and teeth, and what he does to a soup that he does not like."""
from synth import *

CHINA = [(1180, .09, 1), (2050, .07, .8), (3150, .05, .5), (4700, .03, .25)]


def gurgle(d, seconds, count, bottom, top):
    """Thick soup has few, low bubbles."""
    return mix(*[(wet(f := bottom * (top / bottom) ** d.random(), f * d.uniform(1.3, 2), d, d.uniform(.03, .07)), d.uniform(.3, 1),
                  seconds * d.random()) for _ in range(count)])


def knock(d, body, size=1.0, ring=1.0, soft=.001):
    return modes(click(soft), [(f, t * ring, g) for f, t, g in bodies(body, size, d)])


def flow(d, seconds, bottom, top):
    swell = curve(seconds, [(0, 0), (.06, 1), (seconds * .7, .8), (seconds, 0)], .03)
    return sweep(noise(seconds, d), curve(seconds, [(0, bottom), (seconds, top)], .05), .4) * swell


d = dice("ladle dips")
save("foley/ladle_dip", mix((knock(d, TIN, .9), .5), (wet(210, 520, d, .12), 1, .08), (gurgle(d, .6, 22, 260, 900), .7, .15)), "hand")
d = dice("ladle pours")
save("foley/ladle_pour", mix(gurgle(d, .5, 46, 380, 1500), (flow(d, .55, 420, 1000), .6), (wet(700, 1500, d, .05), .6, .66)), "hand")

for n in range(1, 4):
    d = dice(f"bowl {n}")
    save(f"foley/bowl_{n}", mix(knock(d, CHINA, 1.25), (knock(d, WOOD, .8), .7), (knock(d, CHINA, 1.25), .3, .06)), "hand", louder=-3)
    d = dice(f"spoon {n}")
    save(f"foley/spoon_{n}", mix(knock(d, CHINA, d.uniform(.95, 1.1), .8), (knock(d, WOOD, .4), .5), (gurgle(d, .2, 5, 600, 1400), .45, .07)),
         "hand", louder=-9)
save("foley/spoon_laid", mix(knock(d, WOOD, .45), (knock(d, WOOD, .4), .5, .05)), "hand", louder=-6)

for n in range(1, 5):
    d = dice(f"slurp {n}")
    length = d.uniform(.42, .56)
    flutter = .55 + .45 * np.sin(2 * np.pi * np.cumsum(curve(length, [(0, 24), (length, d.uniform(42, 55))])) / RATE)
    air = flow(d, length, d.uniform(650, 800), d.uniform(2300, 3000)) * flutter
    save(f"foley/slurp_{n}", mix(air, (gurgle(d, length, 26, 700, 2200), .5), (wet(330, 150, d, .11), .9, length + .12)), "hand")

    d = dice(f"chew {n}")
    smack = lambda: mix(grains(.12, 26, d, (500, 2600), (.002, .008), [(0, 1), (.12, 0)]), (wet(d.uniform(300, 420), 800, d, .04), .7, .02))
    save(f"foley/chew_{n}", mix(*[(smack(), d.uniform(.6, 1), i * d.uniform(.25, .29)) for i in range(4)]), "hand", louder=-5)

for n in range(1, 4):
    d = dice(f"bite {n}")
    stretch = modes(stick_slip(curve(.3, [(0, 70), (.3, d.uniform(260, 340))]), d, .1) * np.hanning(samples(.3)), [(520, .02, 1), (1150, .015, .6)])
    crust = grains(.14, 60, d, (900, 4200), (.001, .006), [(0, 1), (.14, 0)])
    save(f"foley/bite_{n}", mix(crust, (stretch, .6, .14), (wet(260, 720, d, .08), 1, .42)), "hand")

d = dice("skewer")
scrape = band(noise(.3, d), 2400, 5200) * np.hanning(samples(.3))
save("foley/skewer", mix(knock(d, IRON, .6, .4), (scrape, .4, .04), (grains(.6, 120, d, (2500, 5500), when=[(0, 1), (.6, 0)]), .3)), "hand", louder=-3)

# ---- spoiled soup ----

d = dice("spit")
lips = .5 + .5 * np.sign(np.sin(2 * np.pi * np.cumsum(curve(.5, [(0, 46), (.5, 28)])) / RATE))
spray = band(noise(.5, d), 900, 5000) * decay(.5, .13, .008)
save("pranks/spit", mix(spray, (low(lips * decay(.5, .14, .005) * noise(.5, d, -3), 1100), .8), (gurgle(d, .3, 14, 900, 2400), .3, .35)), "hit", louder=-2)

d = dice("pot is poured")
splat = band(noise(.5, d), 400, 4200) * decay(.5, .09, .004)
save("pranks/soup_spill", space(mix((flow(d, .95, 520, 300), .7), (splat, 1, .2), (gurgle(d, 1, 90, 220, 1300), .9, .2)), "room"), "hit", louder=-2)

for n in range(1, 3):
    d = dice(f"pot falls {n}")
    rattle = np.cumsum(.17 * .74 ** np.arange(7))
    save(f"pranks/pot_falls_{n}", space(mix(knock(d, TIN, 1.15, 2.2), (knock(d, PLANK), .6),
                                           *[(knock(d, TIN, 1.15, 1.2), .5 * .8 ** i, at) for i, at in enumerate(rattle)]), "room"), "hit")

d = dice("belly")
growl = modes(stick_slip(curve(1.3, [(0, 28), (.4, 75), (.7, 36), (1, 110), (1.3, 50)], .08), d, .12) * np.hanning(samples(1.3)) ** .5,
              [(210, .04, 1), (390, .03, .9), (680, .02, .5)])
save("foley/belly", mix(growl, (gurgle(d, 1.2, 26, 180, 620), .7, .1)), "hit", louder=-3)
