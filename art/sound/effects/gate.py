"""The back gate: its bell, and each obstacle under its tool. The sounds of work are played every 1.1 s."""
from synth import *


def iron(d, size, ring=1.0):
    return [(f, s * ring, g) for f, s, g in bodies(IRON, size, d)]


def swell(seconds):
    return np.hanning(samples(seconds))


def drops(d, seconds, count, bottom, top):
    pitches = bottom * (top / bottom) ** d.random(count)
    return mix(*[(wet(f, f * d.uniform(1.2, 1.7), d, 16 / f ** .9), d.uniform(.2, 1), d.uniform(0, seconds)) for f in pitches])


d = dice("gate bell")
brass = [(1180, .9, 1), (1187, .9, .6), (2390, .6, .8), (2840, .5, .5), (3560, .35, .45), (4790, .2, .3)]
save("gate/bell", mix(*[(modes(click(.0004), bodies(brass, 1, d, .002)), gain, at)
                        for at, gain in ((0, 1), (.17, .8), (.33, .9), (.52, .55), (.74, .3))]), "hit")

d = dice("gate rag")
rubs = [(sweep(noise(.4, d), curve(.4, [(0, top), (.4, 900)]), .7) * swell(.4), 1, at) for at, top in ((0, 2200), (.45, 1600))]
save("gate/rag", mix(*rubs, (modes(click(.003), bodies(TIN, .7, d)), .3, .38)), "hand")

d = dice("gate nail")
tugs = [(modes(stick_slip(curve(.6, [(0, low_rate), (.4, low_rate * 2.2), (.6, low_rate * 1.5)], .05), d, .06) * swell(.6),
               bodies(WOOD, .6, d) + iron(d, .9, .06)), .7 + .15 * i, .72 + .68 * i) for i, low_rate in enumerate((110, 170, 260))]
save("gate/nail_creak", mix((modes(click(.0008), iron(d, 1.2, .15)), .6, .66), *tugs), "hand")
save("gate/nail_out", mix(modes(click(.001), bodies(WOOD, .7, d)), (modes(click(.0004), iron(d, .45, .5)), .7, .02)), "hand")

d = dice("gate board")
save("gate/board_falls", mix((modes(stick_slip(curve(.25, [(0, 60), (.25, 30)]), d) * swell(.25), bodies(PLANK, .7, d)), .5),
                             (modes(click(.002), bodies(PLANK, .7, d)), 1, .58), (modes(click(.002), bodies(WOOD, 1, d)), .5, .69),
                             (grains(.25, 90, d, (700, 3500)), .5, .58)), "hit")

d = dice("gate wire")
save("gate/wire_bends", modes(stick_slip(curve(.7, [(0, 45), (.4, 130), (.7, 70)], .05), d, .3) * swell(.7), iron(d, .6, .08)), "hand")
save("gate/wire_snaps", mix(modes(click(.0004), iron(d, .5, .12)), (pluck(392, .7, d, .9), .7, .005)), "hit")

d = dice("gate oil")
save("gate/oil", mix(modes(click(.002), bodies(TIN, .8, d)), (wet(420, 900, d, .06), .7, .16),
                     (modes(click(.002), bodies(TIN, .68, d)), .7, .42)), "hand")
squeak = stick_slip(curve(.35, [(0, 620), (.35, 380)]), d, .03) * decay(.35, .09, .03)
save("gate/hinge_gives", mix(modes(squeak, iron(d, 1, .05)), (wet(700, 1500, d, .04), .6, .35)), "hand")

d = dice("gate ice")
hiss = band(noise(1.3, d), 2500, 7000) * swell(1.3) ** .5
save("gate/ice_melts", mix(drops(d, 1.2, 160, 500, 3000), (hiss, .35), (grains(1.2, 14, d, (2500, 6000), fade=0), .6)), "hand", louder=3)
splinters = [(modes(click(.0004), [(f, s * .15, g) for f, s, g in bodies(GLASS, d.uniform(.9, 1.6), d)]), d.uniform(.3, .8), at)
             for at in (0, .07, .19, .26, .41)]
save("gate/ice_falls", mix(*splinters, (modes(click(.001), iron(d, 1.4, .2)), 1, .3)), "hand")

d = dice("boiling bucket")
pail = modes(band(noise(4, d), 250, 1400) * wander(4, 9, d, .3, 1), bodies(TIN, 1, d))
save("loops/boiling", mix(wrap(drops(d, 4, 420, 260, 1500), 4), (wrap(pail, 4), .2)), "machine", loops=True)
