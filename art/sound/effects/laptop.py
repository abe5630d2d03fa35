"""The laptop in the boy's hands: its keys, its chimes, and the song of the pie from the game that he installs."""
from synth import *
from voice import say


def small_speaker(x):
    return drive(band(x, 380, 5200), 1.6)


def tune(notes, step, ring=.09):
    """One note after the other, in hertz; 0 is a rest."""
    return mix(*[(fm(h, 2, .6 * decay(.4, .08), .4) * decay(.4, ring, .002), 1, i * step) for i, h in enumerate(notes) if h])


for i in range(1, 5):                                       # a finger rubs over the cap, presses it down and lets it go
    d = dice(f"laptop key {i}")
    cap = lambda bottom, half: band(noise(.06, d, -3), bottom * d.uniform(.8, 1.25), 6500, 1) * decay(.06, half, .001)
    case = lambda bottom: timber(click(.0015), d, bottom * d.uniform(.85, 1.2), .07, 4)
    up = d.uniform(.085, .115)
    finger = surge(curve(.2, [(0, 0), (.012, 1), (.04, .3), (up - .01, .25), (up, .7), (.2, 0)], .005), 1400, d)
    save(f"laptop/key_{i}", space(mix((finger, .4), (cap(700, .0035), 1, .012), (case(160), .5, .012),
                                      (cap(1200, .0025), .5, up), (case(350), .25, up)), "room"), "step", louder=-6)

save("laptop/welcome", small_speaker(tune((392, 523, 587, 784), .12, .12)), "hand")
save("laptop/wrong", small_speaker(tune((466, 440), .16)), "hand")
save("laptop/done", small_speaker(tune((659, 988), .1)), "hand")

d = dice("pie")
fall = tone(curve(.5, [(0, 1700), (.5, 450)])) * decay(.5, .6, .03)
splat = band(noise(.3, d), 400, 2500) * decay(.3, .05, .002)
song = say("Пирож+ок! С пылу, с жару! Ням, ням!", "parrot", "talk", "pie")
polka = tune((523, 659, 784, 659, 698, 587, 494, 587, 523, 659, 784, 880, 784, 0, 1047), .25)
save("PeldugaPie", small_speaker(mix((fall, .6), (splat, 1, .5), (song[:samples(4.2)], 1, .9), (polka, .35, .9))), "talk")
