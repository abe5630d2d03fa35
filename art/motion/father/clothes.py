"""The father at the coat rack."""
from motion.clip import Clip
from motion.curves import HIT, REST
from motion.pose import Place, Swing
from motion.scenery import box

HOOK = (0, 2.35, .70)


def change_clothes(body):
    """Both hands to the hook, a fight inside the cloth, and out he comes: a new man at 72 %."""
    clip = Clip('ChangeClothes', 2.2, props={'hook': HOOK})
    clip.scenery = [box((0, 2.3, .95), (1.6, .25, .08))]
    hook = lambda out, up=0: (Place('hook', out, up, -.03), ((-.1, .7, .7), 'in'))
    clip.key(.08, chest=(6, 0, 0), hips=(0, -.04, 0), head=Place('hook'))
    clip.key(.22, hands=hook(.13), fingers='relaxed', elbows=12, chest=(-6, 0, 0), hips=(0, 0, .03), head=Place('hook'), shrug=8)
    clip.key(.28, fingers='fist', hands=hook(.13))
    clip.key(.34, HIT, hands=(Place('chest', .20, .12, .34), ((-.2, .5, .8), 'in')), chest=(10, 0, 0), head=(16, 0, 0), hips=(0, -.05, -.03), shrug=0)
    over = lambda up, forward: (Place('head', .23, up - .10, forward + .06), ((-.3, .9, .2), 'in'))
    clip.key(.46, hands=over(.14, .04), chest=(20, 0, 0), head=(26, 0, 0), elbows=0, shrug=14, hips=(0, -.10, -.04))
    for i in range(3):  # the head does not find its hole
        way = (1, -1, 1)[i]
        clip.key(.50 + .05 * i, chest=(20, 8 * way, 7 * way), hips=(.04 * way, -.09, -.04))
    clip.key(.61, hands=over(.14, .04))
    clip.key(.72, HIT, hands=(Place('chest', .19, -.03, .25), ((-.3, -.9, .3), 'in')), chest=(-8, 0, 0), head=(-16, 0, 0), hips=(0, 0, .02), shrug=0,
             elbows=20, face={'Surprised': .5})
    clip.moment('dressed', .72)
    tug = lambda up: (Place('belly', .17, up, .02), ((-.4, -.85, .3), 'in'))
    clip.key(.80, REST, hands=tug(.10), chest=(8, 0, 0), head=(14, 0, 0)).key(.86, HIT, hands=tug(-.07), chest=(-2, 0, 0), face={'Surprised': 0, 'Smile': .7})
    return clip.key(1, hands=Swing(4, 14, 22), elbows=0, fingers='relaxed', chest=(2, 0, 0), head=(0, 0, 0), hips=(0, 0, 0), face={'Smile': 0})
