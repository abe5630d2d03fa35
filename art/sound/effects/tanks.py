"""The father's tank game, out of the small speaker of his laptop: everything a little too cute for a war."""
from synth import *


def laptop(x):
    return drive(band(x, 380, 5200), 1.6)


def shot(d):
    thump = tone(curve(.3, [(0, 240), (.3, 70)])) * decay(.3, .05, .002)
    return mix(thump, (band(noise(.35, d), 500, 4000) * decay(.35, .05, .001), .7))


def rattle(seconds, d):
    """Tracks and engine, as a toy would have them."""
    return band(noise(seconds, d), 500, 2400) * (0.5 + 0.5 * np.sign(np.sin(2 * np.pi * 13 * np.arange(samples(seconds)) / RATE)))


d = dice("tank hit")
win = mix(*[(fm(h, 2, .6 * decay(.3, .08), .3) * decay(.3, .09, .002), 1, i * .11) for i, h in enumerate((523, 659, 784, 1047))])
save("tanks/Hit", laptop(mix((rattle(.7, d), .3), (shot(d), 1, .5), (shot(d), .8, .95), (win, .7, 1.25))), "hand")

d = dice("tank miss")
whistle = tone(curve(.8, [(0, 1900), (.8, 500)])) * decay(.8, .4, .05)
save("tanks/Miss", laptop(mix((rattle(.6, d), .3), (shot(d), 1, .5), (whistle, .35, .65), (shot(d), .25, 1.5))), "hand")

d = dice("tank lost")
lose = mix(*[(fm(h, 2, .6 * decay(.5, .12), .5) * decay(.5, .14, .002), 1, i * .22) for i, h in enumerate((392, 370, 349, 262))])
save("tanks/Lost", laptop(mix((shot(d), 1), (shot(d), 1, .18), (grains(.9, 60, d, (600, 3000)), .5, .25), (lose, .8, .8))), "hand")
