"""The yard dog at home: everything he does while nobody is looking."""
import numpy as np

from motion.fourlegs import DogClip

STRAW = .11     # m above the floor on which the kennel's straw lies
PAWS = ('foot.L', 'foot.R', 'front_foot.L', 'front_foot.R')


def _still(**pose):
    base = dict(hips=(0, 0, 0), pelvis=(0, 0, 0), chest=(0, 0, 0), neck=(0, 0, 0), head=(0, 0, 0), jaw=4, tail=(0, 0),
                paws={paw: (0, 0, 0, 0, 0) for paw in PAWS})
    paws = {**base['paws'], **pose.pop('paws', {})}
    return {**base, **pose, 'paws': paws}


def _waves(seconds):
    """Slow and quick waves that close with the clip."""
    return lambda time, rounds, shift=0: np.sin(2 * np.pi * (rounds * time / seconds + shift))


def idle(body):
    """Nose in the wind, an ear for the gate, the tail for everybody."""
    wave = _waves(5)

    def pose(time):
        sniff = max(0, wave(time, 1)) ** 2
        return _still(hips=(.008 * wave(time, 1), -.008 + .004 * wave(time, 3), 0), chest=(0, 3 * wave(time, 1), 0), neck=(-10 * sniff, 22 * wave(time, 1, .1), 0),
                      head=(4 - 12 * sniff + 2 * sniff * wave(time, 12), 10 * wave(time, 2), 6 * wave(time, 1)), jaw=6 + 5 * wave(time, 9), tail=(10, 24 * wave(time, 10)))
    return DogClip('Idle', 5, 0, pose)


def sit(body):
    """Seat in the snow, chest out: the very picture of a good dog."""
    wave = _waves(5)

    def pose(time):
        return _still(hips=(0, -.405 + .003 * wave(time, 3), 0), pelvis=(-48, 0, 2 * wave(time, 1)), chest=(14, 3 * wave(time, 1), 0), neck=(25, 16 * wave(time, 1, .2), 0),
                      head=(10 + 4 * wave(time, 1), 14 * wave(time, 2), 9 * wave(time, 1)), jaw=9 + 5 * wave(time, 10), tail=(-12, 24 * wave(time, 8)),
                      knees=.6, paws={'foot.L': (.055, 0, .105, 0, 14), 'foot.R': (.055, 0, .105, 0, 14),
                                      'front_foot.L': (-.015, 0, -.02, 0, 0), 'front_foot.R': (-.015, 0, -.03, 0, 0)})
    return DogClip('Sit', 5, 0, pose)


def lie(body):
    """Flat on the straw, both forepaws before him; one eye is on the bowl."""
    wave = _waves(6)

    def pose(time):
        sigh = max(0, wave(time, 1)) ** 4
        return _still(hips=(0, STRAW - .245 + .006 * wave(time, 2), 0), pelvis=(1, 0, 4), chest=(2 + 2 * wave(time, 2), 0, -3), neck=(24 - 12 * sigh, 6 * wave(time, 1), 0),
                      head=(-12 + 4 * sigh, 8 * wave(time, 1), 5), jaw=2 + 8 * sigh, tail=(20, 14 * wave(time, 6) * sigh),
                      paws={'foot.L': (.10, STRAW, .14, 0, 0), 'foot.R': (.10, STRAW, .14, 0, 0),
                            'front_foot.L': (.02, STRAW, .32, 0, 0), 'front_foot.R': (.02, STRAW, .29, 0, 0)})
    return DogClip('Lie', 6, 0, pose)


def eat(body):
    """He does not eat, he pumps."""
    wave = _waves(1.2)

    def pose(time):
        bite = .5 + .5 * wave(time, 3)
        return _still(hips=(0, -.01, .01 * wave(time, 3)), pelvis=(5, 0, 0), chest=(12 + 2 * bite, 2 * wave(time, 1), 0), neck=(46 + 7 * bite, 4 * wave(time, 1), 0),
                      head=(16 - 10 * bite, 6 * wave(time, 1), 0), jaw=4 + 20 * bite, tail=(-6, 34 * wave(time, 2)),
                      paws={'front_foot.L': (.04, 0, .05, 0, 0), 'front_foot.R': (.04, 0, -.02, 0, 0)})
    return DogClip('EatFromBowl', 1.2, 0, pose)


def stand(body):
    """What a walk fades into: as long as one round of it, so that the steps keep their pace."""
    return DogClip('Stand', .64, 0, lambda time: _still(tail=(8, 20 * np.sin(2 * np.pi * time / .64))))
