"""The snowman alive. He has no legs: he walks like somebody who moves a wardrobe."""
import numpy as np

from motion.body import turn_about
from motion.joints import JointClip
from motion.pose import X, Y, Z

BENCH = 18       # degrees by which the right stick hangs so that the boy sits on it


def _pose(body=(0, 0, 0), torso=(0, 0, 0), head=(0, 0, 0), arms=((0, 0), (0, 0)), place=(0, 0, 0)):
    """(bend forward, turn, tilt to his left) of each ball; (lift, forward) of each stick."""
    lean = lambda a: turn_about(Y, a[1]) @ turn_about(X, a[0]) @ turn_about(Z, -a[2])
    turns = {'Body': lean(body), 'Torso': lean(torso), 'Head': lean(head)}
    for (lift, forward), side, sign in zip(arms, ('LeftArm', 'RightArm'), (1, -1)):
        turns[side] = turn_about(Y, -sign * forward) @ turn_about(Z, sign * lift)
    return turns, np.array(place, float)


def idle(body):
    """He sways, looks round, and scratches the air with a twig."""
    def pose(time):
        wave = lambda rounds, shift=0: np.sin(2 * np.pi * (rounds * time / 6 + shift))
        look = np.tanh(2.5 * wave(1))
        scratch = max(0, wave(1, .62)) ** 6
        return _pose((0, 0, 1.2 * wave(1)), (1.5 * wave(2), 5 * look, 2 * wave(1, .1)), (4 * wave(2, .2), 26 * look, 6 * wave(1, .25)),
                     ((6 * wave(2), 4), (5 * wave(2, .3) + 34 * scratch, 14 * scratch * wave(12))))
    return JointClip('Idle', 6, pose)


def _shuffle(name, seconds, speed, rock, swing, hop):
    """Over to one side, round with the other, and back; the balls above follow one after the other. A ball that rocks stays on the snow."""
    def pose(time):
        w = 2 * np.pi * time / seconds
        side = np.sin(w)
        rise = abs(side)
        tilt = rock * side
        place = (.10 * np.sin(np.radians(tilt)), hop * max(0, np.sin(2 * w)) ** 2, 0)
        return _pose((4, swing * np.cos(w), -tilt), (3 + 2 * np.cos(2 * w), -.8 * swing * np.cos(w - .4), .9 * rock * np.sin(w - .35)),
                     (-4 + 4 * np.cos(2 * w - .6), .2 * swing * np.cos(w), .8 * rock * np.sin(w - .7)),
                     ((14 + 20 * rise, 26 * np.cos(w)), (14 + 20 * rise, -26 * np.cos(w))), place)
    return JointClip(name, seconds, pose, ground_speed=speed)


def walk(body):
    return _shuffle('Walk', 1.1, .65, 9, 16, 0)


def run(body):
    """The same with more conviction: he leaves the ground."""
    return _shuffle('Run', .56, 1.8, 12, 22, .08)


def _between(time, seconds, keys):
    """Values at shares of the clip, joined smoothly."""
    share = time / seconds
    for (a, first), (b, second) in zip(keys, keys[1:]):
        if share <= b:
            u = (share - a) / (b - a)
            return np.array(first, float) + (np.array(second, float) - np.array(first, float)) * u * u * (3 - 2 * u)
    return np.array(keys[-1][1], float)


def punch(body):
    """A twig as thin as a finger, with three balls of snow behind it: it lands at 52 %."""
    #                 body bend, turn | torso bend, turn | head turn | left lift, forward | right lift, forward | forward
    keys = [(0, (0, 0, 0, 0, 0, 0, 0, 0, 0, 0)), (.34, (-7, -12, -6, -38, 34, 20, 36, 20, -44, -.05)), (.52, (12, 12, 14, 40, -34, 16, -30, 4, 74, .12)),
            (.66, (9, 12, 10, 44, -30, 10, -20, 0, 76, .10)), (1, (0, 0, 0, 0, 0, 0, 0, 0, 0, 0))]

    def pose(time):
        b, bt, t, tt, h, ll, lf, rl, rf, z = _between(time, .85, keys)
        return _pose((b, bt, 0), (t, tt, 0), (0, h, 0), ((ll, lf), (rl, rf)), (0, 0, z))
    clip = JointClip('Punch', .85, pose, loops=False)
    clip.moment('fist lands', .52)
    return clip


def carry(body):
    """The walk with a boy on the right shoulder: the left stick waves, the right one is his bench."""
    clip = walk(body)
    step = clip.pose

    def pose(time):
        turns, place = step(time)
        turns['RightArm'] = turn_about(Y, 6) @ turn_about(Z, BENCH)
        turns['Head'] = turn_about(Z, -9) @ turns['Head']
        return turns, place
    clip.name, clip.pose = 'Carry', pose
    return clip


def throw(body):
    """Leans back until the bucket slips, then everything forward: gone at 62 %."""
    keys = [(0, (0, 0, 0, 0, BENCH, 6)), (.40, (-12, -22, -20, 14, BENCH, -20)), (.62, (14, 16, 18, -10, 10, 60)), (.78, (8, 10, 10, 0, -20, 70)), (1, (0, 0, 0, 0, 0, 0))]

    def pose(time):
        b, t, turn, h, lift, forward = _between(time, 1.6, keys)
        return _pose((b, 0, 0), (t, turn, 0), (h, 0, 0), ((20, forward * .6), (-lift, forward)))
    clip = JointClip('Throw', 1.6, pose, loops=False)
    clip.moment('released', .62)
    return clip
