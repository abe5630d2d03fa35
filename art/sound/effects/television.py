"""The match on television: a stadium far away, and the murmur of the room it plays in."""
from synth import *

d = dice("stadium")
crowd = band(noise(14, d, -3), 220, 1400) * (0.75 + 0.25 * wander(14, 0.5, d, -1, 1))
high_voices = band(noise(14, d), 900, 2600) * wander(14, 1.3, d, 0, 1) ** 2
horn = fm(curve(1.1, [(0, 311), (1.1, 305)]), 1.0, 1.2 * decay(1.1, 0.5, 0.06)) * decay(1.1, 0.35, 0.05)
save("FootballTV/Stands", loop(mix(crowd, (high_voices, .35), (horn, .16, 4.2), (horn, .1, 9.1)), 2), "machine", loops=True, louder=4)      # the set plays them softly

d = dice("murmur")
murmur = band(noise(10, d, -3), 120, 700) * (0.7 + 0.3 * wander(10, 2.2, d, -1, 1))
buzz = band(noise(10, d), 300, 900) * wander(10, 6, d, 0, 1) ** 3
save("FootballTV/Room", loop(mix(murmur, (buzz, .5)), 2), "machine", loops=True, louder=4)
