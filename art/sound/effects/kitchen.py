"""The kitchen: soup that simmers, a bucket that boils, and a vegetable that drops into the dry pot."""
from synth import *

fizz = lambda d, length: wrap(bubbles(length, 1500 * length, d, (500, 7000), fade=6), length)
steam = lambda d, length: band(noise(length, d, -3), 300, 8000, 1)

d = dice("simmer")
blubs = wrap(bubbles(6, 1200, d, (150, 2500), fade=4, rise=.2), 6)      # no two alike: in rows they coo like a dove
save("loops/simmer", mix(blubs, (fizz(d, 6), .2), (steam(d, 6), .05)), "machine", loops=True, louder=-2)

d = dice("boiling bucket")
chains = []                                                 # each from its own spot on the hot bottom
for _ in range(200):
    seconds = d.uniform(.15, .9)
    hertz = d.uniform(150, 1000)
    chain = bubbles(seconds, 2 + int(seconds * 18), d, (hertz, hertz * 1.25), [(0, 0), (seconds * .3, 1), (seconds, 0)], fade=.7, rise=.8)
    chains.append((chain, d.uniform(.2, 1), d.uniform(0, 4)))
save("loops/boiling", mix(wrap(mix(*chains), 4), (fizz(d, 4), .3), (steam(d, 4), .4)), "machine", loops=True)

d = dice("pot knock")
wall = dense(d, 900, 9000, 100, .25, -1.5)
knock = lambda: mix(modes(click(.0003), elsewhere(wall, d)), (modes(click(.0015), dense(d, 150, 1200, 60, .1)), 1.5))  # mostly its bottom answers
save("kitchen/pot_knock", mix(knock(), (knock(), .4, .09), (knock(), .2, .15)), "hand")
