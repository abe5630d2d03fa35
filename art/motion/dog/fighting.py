"""The romp with the father. The game moves and rolls the dog; here is what its body does meanwhile. It has the time of its life."""
import numpy as np

from motion.fourlegs import DogClip

LUNGE = 1.25  # seconds; the father's effort in DogObjects.cs keeps the same beat
FRONT, HIND = ('front_foot.L', 'front_foot.R'), ('foot.L', 'foot.R')

# `front` and `hind`: where the paws are, (left, up, forward) from their rest places, and their heel; for both alike, or left and right.
STAND = dict(hips=(0, 0, 0), pelvis=(0, 0, 0), chest=(0, 0, 0), neck=(0, 0, 0), head=(0, 0, 0), jaw=8, tail=(10, 0),
             front=(0, 0, 0, 0), hind=(0, 0, 0, 0), knees=0, loose=0)
CROUCH = dict(STAND, hips=(0, -.13, -.04), pelvis=(4, 0, 0), chest=(-4, 0, 0), neck=(12, 0, 0), head=(-22, 0, 0), jaw=14, tail=(-10, 0))
LEAP = dict(STAND, hips=(0, .03, .08), pelvis=(-34, 0, 0), chest=(-4, 0, 0), neck=(20, 0, 0), head=(4, 0, 0), jaw=26, tail=(-16, 0),
            front=(0, .56, .34, 10), hind=(0, .16, -.12, 50))
REAR = dict(STAND, hips=(0, -.13, .02), knees=1, pelvis=(-52, 0, 0), chest=(-20, 0, 0), neck=(42, 0, 0), head=(24, 0, 0), jaw=16, tail=(-60, 0),
            front=(0, .66, .24, -35), hind=((.07, 0, -.10, 10), (-.07, 0, -.18, 20)))
FLY = dict(STAND, hips=(0, -.04, -.10), pelvis=(-50, 0, 0), chest=(-12, 0, 0), neck=(18, 0, 0), head=(24, 0, 0), jaw=26, tail=(20, 0),
           front=(.03, .56, .20, -10), hind=(.03, .10, .10, 10))
# The game rolls it onto its right side. It rolls on, onto its back, and looks up at him: the whole back lies in the snow, all paws are in the air.
BACK = dict(STAND, hips=(0, -.04, 0), pelvis=(-6, 0, -80), chest=(6, 0, 0), neck=(16, 0, 40), head=(0, 0, 44), jaw=20, tail=(40, 0), loose=1, knees=.5,
            front=((.03, .05, .08, 60), (-.03, .02, .12, 50)), hind=((.09, .06, -.02, 40), (-.07, .10, .04, 60)))
BELLY = dict(STAND, hips=(0, -.22, 0), neck=(6, 0, 0), head=(-10, 0, 0), jaw=16, loose=1, front=(.04, .31, .24, 0), hind=(.08, .31, .10, 0), knees=1)
SHAKE = dict(STAND, hips=(0, -.05, 0), pelvis=(-3, 0, 0), chest=(4, 0, 0), neck=(6, 0, 0), head=(-10, 0, 0), jaw=16, front=(.035, 0, .04, 0), hind=(.03, 0, .02, 0))


def _between(share, *keys):
    """The pose at a share of the clip, from (share, pose) in their order."""
    for (begin, before), (end, after) in zip(keys, keys[1:]):
        if share <= end:
            break
    way = np.clip((share - begin) / (end - begin), 0, 1)
    way = way * way * (3 - 2 * way)
    return {part: np.array(before[part], float) * (1 - way) + np.array(after[part], float) * way for part in before}


def _alive(pose, time, paddles=0):
    """The tail never stops; paws in the air run on."""
    paws = {}
    for pair, names in (('front', FRONT), ('hind', HIND)):
        for name, side, (left, up, forward, heel) in zip(names, (1, -1), np.broadcast_to(pose[pair], (2, 4))):
            round_ = 2 * np.pi * 3.6 * time + side * np.pi / 2 + (pair == 'hind')
            paws[name] = (left * side, up + paddles * .04 * np.cos(round_), forward + paddles * .08 * np.sin(round_), heel, 0)
    return {**pose, 'paws': paws, 'tail': (pose['tail'][0], 34 * np.sin(2 * np.pi * 4 * time))}


def _once(name, seconds, *keys, paddles=lambda share: 0):
    return DogClip(name, seconds, 0, lambda time: _alive(_between(time / seconds, *keys), time, paddles(time / seconds)), loops=False)


def pounce(body):
    """It gathers itself, flies at him, and comes down on its hind legs."""
    return _once('Pounce', .8, (0, STAND), (.2, CROUCH), (.45, LEAP), (.75, dict(REAR, hind=(0, .03, .10, 0))), (1, REAR))


def struggle(body):
    """Eight lunges for his moustache, left and right in turn, the whole dog wagging."""
    def pose(time):
        lunge = np.sin(np.pi * time / LUNGE) ** 2
        side = np.sin(np.pi * time / LUNGE)
        shake = lunge * np.sin(2 * np.pi * 4 * time)
        now = _between(0, (0, REAR), (1, REAR))
        now['hips'] += (.025 * np.sin(2 * np.pi * 2 * time), .025 * lunge, .02 * lunge)
        now['pelvis'] += (3 * lunge, 0, 4 * side)
        now['chest'] += (0, 10 * side, 0)
        now['neck'] += (-9 * lunge, 10 * side, 0)
        now['head'] += (-8 * lunge + 3 * shake, 8 * side, 9 * shake)
        now['jaw'] += 10 * lunge * np.sin(2 * np.pi * 3.2 * time)
        return _alive(now, time)
    return DogClip('Struggle', 8 * LUNGE, 0, pose, loops=False)


def airborne(body):
    """Away it goes, still running."""
    return _once('Airborne', .56, (0, REAR), (.5, FLY), (1, BACK), paddles=lambda share: np.sin(np.pi * share))


def landing(body):
    """On its back in the soft snow, paws up, asking for more."""
    return _once('Landing', .55, (0, BACK), (.25, dict(BACK, neck=(24, 0, 36), jaw=30)), (1, BACK), paddles=lambda share: .4 * np.sin(np.pi * share))


def recovery(body):
    """It rolls onto its belly, gets up, shakes the snow from its ears, and is itself again."""
    shaken = [(.60 + .07 * i, dict(SHAKE, head=(-10, 0, 26 * (-1) ** i), neck=(6, 0, 10 * (-1) ** i))) for i in range(3)]
    return _once('Recovery', 1.15, (0, BACK), (.15, BACK), (.40, BELLY), *shaken, (.82, SHAKE), (1, STAND))
