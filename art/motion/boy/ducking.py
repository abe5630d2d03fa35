"""A friend of the boy, at whom the father throws his boot."""
from motion.clip import Clip
from motion.curves import HIT, REST
from motion.pose import Swing

SECONDS = 6.6
BOOT_PASSES = 4.61


def duck(body):
    """He wags his mittens at his ears until it is almost too late, drops, looks after the boot, and cheers."""
    clip = Clip('Duck', SECONDS, start=dict(feet=(.16, 0, 0, 0, 14)))
    at = lambda seconds: seconds / SECONDS
    for i in range(9):
        way = (-1) ** i
        clip.key(at(.45 * i), hips=(.04 * way, -.04, 0), pelvis=(0, 0, 0), chest=(6, 8 * way, 7 * way), head=(-4, 0, 10 * way),
                 hands=Swing(104 + 10 * way, 52, 104), fingers='flat', elbows=30, knees=10, shrug=0)
    clip.key(at(4.15), REST, hips=(0, 0, 0), pelvis=(0, 0, 0), chest=(-10, 0, 0), head=(-24, 0, 0), hands=Swing(50, 50, 60), shrug=8, knees=10)
    low = dict(hips=(0, -.42, -.10), pelvis=(32, 0, 0), chest=(38, 0, 0), hands=Swing(150, 30, 100), knees=28, shrug=14)
    clip.key(at(4.45), HIT, **low, head=(22, 0, 0))
    clip.moment('ducked', at(BOOT_PASSES))
    clip.key(at(5), REST, **low, head=(18, 0, 0))
    clip.key(at(5.45), REST, hips=(0, -.16, -.04), pelvis=(10, -16, 0), chest=(10, -40, 0), head=(4, -58, 0), hands=Swing(40, 30, 70), knees=18, shrug=4)
    clip.key(at(5.75), REST, hips=(0, -.12, -.02), pelvis=(6, -16, 0), chest=(6, -42, 0), head=(8, -60, 0), hands=Swing(30, 28, 70), fingers='flat')
    clip.key(at(6.1), hips=(0, -.10, 0), pelvis=(4, 0, 0), chest=(10, 0, 0), head=(0, 0, 0), hands=Swing(70, 40, 110), fingers='fist')
    return clip.key(1, hips=(0, 0, 0), pelvis=(0, 0, 0), chest=(-6, 0, 4), head=(-10, 0, 6), hands=Swing(150, 46, 64), knees=8, shrug=0)
