"""The father at the coat rack. The game flies the clothes, and lays his right hand on the collar while it swings."""
from motion.clip import Clip
from motion.curves import HIT, REST
from motion.pose import Place, Swing
from motion.scenery import box

HOOK = (.1, 2.35, .85)
STANDING = (.14, 0, 0, 0, 9)
AT_EASE = dict(hands=Swing(4, 14, 22), elbows=0, fingers='relaxed', chest=(2, 0, 0), head=(0, 0, 0), hips=(0, 0, 0), pelvis=(0, 0, 0), shrug=0)
WINGS = dict(hands=Swing(0, 62, 22), chest=(-9, 0, 0), head=(-8, 0, 0), pelvis=(0, 0, 0), hips=(0, 0, 0), elbows=0, fingers='flat')


def _at_the_rack(name):
    clip = Clip(name, 2.2, props={'hook': HOOK})
    clip.scenery = [box((0, 2.3, 1.2), (1.6, .25, .08))]
    return clip


def _kick(clip, side, at, span):
    """One foot goes forward and up, and is stamped down again."""
    foot, lean = side + '_foot', -.04 if side == 'left' else .04
    clip.key(at, **{foot: STANDING})
    clip.key(at + span * .55, **{foot: (.15, .15, .17, -10, 9)}, hips=(lean, -.02, -.02))
    clip.key(at + span, **{foot: STANDING})


def _belly(up):
    return Place('belly', .17, up, .05), ((-.5, -.7, .3), 'in')


def change_clothes(body):
    """Into the boots, the coat off the hook and round his shoulders like a bullfighter: a new man at 72 %."""
    clip = _at_the_rack('ChangeClothes')
    _kick(clip, 'right', .01, .14)
    _kick(clip, 'left', .14, .14)
    clip.key(.08, chest=(10, 0, 0), head=(22, 0, 0), hands=Swing(14, 32, 40))
    clip.key(.20, right_hand=Swing(70, 20, 60), right_fingers='claw')
    clip.key(.30, REST, right_hand=Swing(118, -6, 24), right_fingers='fist', left_hand=Swing(-14, 30, 30), chest=(12, 18, 0), hips=(0, -.03, .05),
             pelvis=(4, 4, 0), head=Place('hook'))
    clip.key(.48, right_hand=Swing(130, 52, 36), left_hand=Swing(30, 36, 50), chest=(2, -24, 10), pelvis=(0, -10, 0), hips=(.04, -.08, 0),
             head=(-6, -40, 0), face={'Smug': .8})
    clip.key(.59, right_hand=Swing(40, 74, 50), left_hand=Swing(-10, 52, 30), chest=(12, -8, 2), hips=(0, -.10, 0), head=(10, -10, 0), shrug=0)
    clip.key(.72, HIT, **WINGS, shrug=10, face={'Surprised': .5, 'Smug': 0})
    clip.moment('dressed', .72)
    clip.key(.78, hands=Swing(44, 40, 70), hips=(0, -.05, 0), shrug=0)
    clip.key(.84, hands=_belly(.08), chest=(8, 0, 0), head=(14, 0, 0), elbows=20, fingers='fist')
    clip.key(.90, HIT, hands=_belly(-.04), chest=(-3, 0, 0), face={'Surprised': 0, 'Smile': .7})
    return clip.key(1, **AT_EASE, face={'Smile': 0})


def take_off_coat(body):
    """The other way, in the same time: he stamps off the snow and unbuttons, and at 72 % flings everything at the rack."""
    clip = _at_the_rack('TakeOffCoat')
    _kick(clip, 'right', .02, .15)
    _kick(clip, 'left', .17, .15)
    clip.key(.12, chest=(10, 0, 0), head=(22, 0, 0), hands=Swing(10, 30, 40))
    clip.key(.26, hands=Swing(58, 26, 70), fingers='relaxed')
    for i, up in enumerate((.03, .05, .08, .13, .15)):
        clip.key(.35 + .055 * i, hands=(Place('belly', .09 + .03 * (i % 2), up, .08), ((-.8, 0, .5), (-.5, 0, -.8))), fingers='pinch', elbows=24,
                 chest=(6, 0, 0), head=(24, 0, 3 * (-1) ** i), hips=(0, -.01, 0))
    clip.key(.64, hands=Swing(56, 36, 90), hips=(0, -.06, 0), chest=(10, 0, 0), face={'Smile': 0})
    clip.key(.72, HIT, **WINGS, face={'Smile': .8})
    clip.key(.83, right_hand=Swing(110, 56, 36), left_hand=Swing(10, 36, 40), chest=(0, -14, 6), head=(-4, -20, 0), right_fingers='fist')
    _kick(clip, 'right', .73, .13)
    _kick(clip, 'left', .85, .14)
    clip.key(.92, right_hand=Swing(84, 12, 30), chest=(8, 10, 0), head=(0, 0, 0))
    return clip.key(1, **{**AT_EASE, 'hands': Swing(24, 14, 30)}, face={'Smile': .3})
