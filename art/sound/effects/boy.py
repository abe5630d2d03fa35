"""What the boy's own body does: jumps and climbs."""
from synth import *
from throat import throat

for n in range(1, 4):
    d = dice(f"jump {n}")
    hop = throat(.16, [(0, 270), (.05, 390), (.16, 330)], [(0, "u"), (.06, "o"), (.16, "u")], [(0, 0), (.015, 1), (.1, .6), (.16, 0)], .5, .05, 1.24, d)
    puff = band(noise(.14, d), 900, 4800) * curve(.14, [(0, 0), (.02, 1), (.14, 0)])
    save(f"boy/jump_{n}", mix((cloth(d, .24, 1), .8), (hop, .5 if n < 3 else .2, .02), (puff, .3, .02)), "hand")

for n in range(1, 6):
    d = dice(f"ladder {n}")
    rate = d.uniform(60, 140)
    groan = creak([(0, rate), (.12, rate * .6), (.13, 0), (.18, 0), (.19, rate * 1.3), (.4, rate * .5), (.41, 0)], d, 1.4)
    fibres = [(timber(click(.0008), d, 500, .06, 4), d.uniform(.2, 1), .35 * d.random()) for _ in range(5)]
    save(f"ladder/creak_{n}", space(mix(thock(d, d.uniform(.8, 1), .003), (groan, .6, .05), (mix(*fibres), .3, .06)), "room"), "hand")
