"""What is heard of the father's reading hour. A brass section of one: round, rubbery, never rude."""
from synth import *


def toot(seconds, bottom, top, d, flutter):
    """Cheeks and a tuba: pulses whose pitch wobbles."""
    pitch = curve(seconds, [(0, top), (seconds * .3, bottom), (seconds * .8, bottom * 1.15), (seconds, top * .8)], .03)
    pitch = pitch * (1 + flutter * wander(seconds, 17, d, -1, 1))
    return low(drive(fm(pitch, 1, 5 * decay(seconds, seconds)), 2), 1700) * decay(seconds, seconds * .6, .02)


for n, (seconds, bottom, top) in enumerate([(1.1, 72, 110), (1.5, 60, 84), (1.3, 95, 170), (2.0, 66, 130)], 1):
    d = dice(f"outhouse {n}")
    parts = [(toot(seconds, bottom, top, d, .12), 1)]
    if n % 2 == 0: parts.append((toot(.25, top, top * 1.6, d, .2), .6, seconds + .12))
    plank = modes(click(.002), bodies(WOOD, 1.4, d))
    save(f"toilet/burst_{n}", space(mix(*parts, (plank, .35, .05)), "barrel"), "hand", louder=6)      # heard through planks, across the yard
