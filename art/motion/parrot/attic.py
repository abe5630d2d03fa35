"""The macaw of the attic."""
import numpy as np

from motion.joints import JointClip
from motion.body import turn_about
from motion.pose import X, Y, Z


def flight(body):
    """Wings down fast and up slowly; the body answers, the head stays level."""
    def pose(time):
        w = 2 * np.pi * time / .4
        beat = 44 * np.sin(w + .35 * np.sin(w))
        late = 30 * np.sin(w - .9)
        turns = {'Body': turn_about(X, 62 + 5 * np.sin(w)), 'Head': turn_about(X, -58 - 5 * np.sin(w)), 'Tail': turn_about(X, 6 * np.sin(w - 1)),
                 'Beak': turn_about(X, 6)}
        for side, sign in (('Left', 1), ('Right', -1)):
            turns[side + 'Wing'] = turn_about(Z, sign * beat) @ turn_about(X, 22 - 14 * np.cos(w))
            turns[side + 'WingTip'] = turn_about(Z, sign * late)
        return turns, np.array([0, -.018 * np.sin(w + .6), 0])
    return JointClip('Flight', .4, pose)


def perched(body):
    """Head sideways, head the other way, a shake of the feathers, and an opinion that stays unspoken."""
    def pose(time):
        wave = lambda rounds, shift=0: np.sin(2 * np.pi * (rounds * time / 6 + shift))
        step = np.tanh(4 * wave(1)) * 24 + np.tanh(5 * wave(2, .2)) * 12      # birds look in jerks
        shake = max(0, wave(1, .55)) ** 12
        turns = {'Body': turn_about(X, 4 + 2 * wave(3)) @ turn_about(Y, 5 * wave(1) + 9 * shake * wave(48)), 'Beak': turn_about(X, 12 * max(0, wave(2, .4)) ** 8),
                 'Head': turn_about(Y, step) @ turn_about(Z, .5 * step) @ turn_about(X, 5 * wave(2)), 'Tail': turn_about(X, 5 * wave(1, .3) + 10 * shake * wave(36))}
        for side, sign in (('Left', 1), ('Right', -1)):
            turns[side + 'Wing'] = turn_about(X, -46 + 20 * shake) @ turn_about(Y, sign * (86 - 14 * shake * (1 + wave(48))))
            turns[side + 'WingTip'] = turn_about(Y, sign * 10)
        return turns, np.array([0, .003 * wave(3), 0])
    return JointClip('Perched', 6, pose)
