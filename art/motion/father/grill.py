"""Meat from the fire: the skewer is always in the right hand."""
from motion.clip import Clip, grip
from motion.curves import HIT, REST
from motion.father.moving import idle, stroll, walk
from motion.pose import Place
from motion.scenery import box
from motion.seats import chair, seated, sit, stand

SEAT = .75        # metres: the bench of the gazebo
HANDLE = (-.3, 1.48, .84)  # where he grips a skewer that lies on the brazier


def tool(body, metres):
    """A point of the skewer that far from the hand: it comes out beside the thumb."""
    return 0, 0, -metres / body.unit


def upright(forward=.40, up=-.02):
    """Carried before the chest, meat above."""
    return Place('chest', .20, up, forward), ((-.2, -.15, .9), 'in')


def pick_up(body):
    """Blows on his fingers first: he has done this before."""
    clip = Clip('ShashlikPickup', 2.2, props={'skewer': HANDLE})
    clip.scenery = [box((0, .73, 1.4), (1.5, 1.46, .72), (.16, .15, .16))]
    clip.views = (-35, -90)
    reach = (Place('skewer'), ((-.3, -.85, .4), 'in'))
    clip.key(.16, right_hand=(Place('mouth', .02, -.03, .10), ((-.8, .5, .1), 'back')), right_elbow=20, head=(16, -6, 0), face={'MouthOpen': .2})
    clip.key(.26, right_hand=(Place('mouth', .02, -.04, .12), ((-.8, .5, .1), 'back')), head=(18, -8, 0))
    clip.key(.46, chest=(20, 0, 0), hips=(0, -.03, -.03), head=Place('skewer'), right_hand=reach, right_fingers='relaxed', face={'MouthOpen': 0})
    clip.key(.54, right_hand=reach, right_fingers=grip(.02))
    clip.moment('hand on the skewer', .50, touch=('Right', Place('skewer')))
    clip.key(.76, right_hand=upright(.34, .16), chest=(-2, 0, 0), head=(-6, -8, 0), hips=(0, 0, 0), face={'Smile': .9})
    return clip.key(1, right_hand=upright(), right_elbow=14, chest=(2, 0, 0), head=(8, -6, 0), face={'Smile': .5})


def grill_sit(body):
    clip = sit(body, 'ShashlikSit', seat=SEAT, busy=('right',))
    clip.hold('Right', upright(), grip(.02))
    clip.tools = {'Right': tool(body, .7)}
    return clip


def grill_stand(body):
    return stand(body, 'ShashlikStand', seat=SEAT)


def grill_rest(body):
    """A look round the garden: mine, mine, and that too."""
    clip = Clip('ShashlikRest', 7, loops=True, start=seated(body, SEAT))
    clip.scenery = [chair(SEAT)]
    clip.tools = {'Right': tool(body, .7)}
    clip.key(0, left_hand=seated(body, SEAT)['hands'], right_hand=upright(), right_fingers=grip(.02), right_elbow=14, chest=(8, 0, 0), head=(4, -30, 0))
    clip.key(.20, chest=(6, -6, 2), head=(0, -34, -3)).key(.45, chest=(6, 8, -2), head=(0, 36, 3)).key(.60, head=(2, 32, 0))
    return clip.key(.78, head=(10, -4, 0), chest=(14, -2, 0), right_hand=upright(.34, .08)).key(.90, right_hand=upright(.36, .04))


def _bite(body, piece):
    """Meat to the mouth, teeth in, the whole head tears, happy chewing. Every piece sits a little nearer to the hand."""
    clip = Clip(f'ShashlikBite{piece}', 3.1, start=seated(body, SEAT))
    clip.scenery = [chair(SEAT)]
    meat = tool(body, .816 - .126 * piece)
    clip.tools = {'Right': meat}
    thigh = seated(body, SEAT)['hands']
    rest = upright()
    flat = ((.05, .3, .95), (-.5, -.82, .28))
    near = lambda forward, up=0: (Place('mouth', 0, up, forward, meat), flat)
    clip.key(0, right_hand=rest, right_fingers=grip(.02), right_elbow=14, left_hand=thigh, head=(6, -8, 0), chest=(10, 0, 0))
    clip.key(.12, right_hand=(Place('mouth', 0, .02, .13, meat), flat), right_elbow=30, head=(4, 4 * piece, 0), face={'Smile': .8})
    clip.key(.27, right_hand=near(.06), head=(-2, 5 * piece, 0), chest=(16, 0, 0), face={'MouthOpen': .9, 'Smile': 0})
    clip.key(.38, right_hand=near(.02), head=(2, 5 * piece, 0), face={'MouthOpen': .3})
    side = 1 if piece % 2 else -1
    clip.key(.46, REST, right_hand=near(.03, -.01), head=(8, 5 * piece + 5 * side, 6 * side), chest=(18, 0, 0), shrug=6)
    clip.key(.53, HIT, right_hand=near(.07), head=(-7, 5 * piece - 8 * side, -8 * side), chest=(8, 0, 0), shrug=0, face={'MouthOpen': .1})
    clip.moment('meat at the lips', .40, touch=('Right', Place('mouth', 0, 0, .02, meat)))
    clip.moment('torn off', .53)
    for i in range(5):
        clip.key(.62 + .06 * i, head=((2, -5)[i % 2], 8 * side, 4 * side), face={'MouthOpen': (0, .16)[i % 2], 'Smile': 1})
    clip.key(.68, right_hand=upright(.40, .04), right_elbow=14, chest=(8, 0, 0))
    return clip.key(1, right_hand=rest, left_hand=thigh, head=(6, -8, 0), chest=(10, 0, 0), face={'Smile': 0, 'MouthOpen': 0})


def bite_0(body):
    return _bite(body, 0)


def bite_1(body):
    return _bite(body, 1)


def bite_2(body):
    return _bite(body, 2)


def bite_3(body):
    return _bite(body, 3)


def bite_4(body):
    return _bite(body, 4)


def discard(body):
    """The bare skewer goes over the shoulder. Nobody has seen it."""
    clip = Clip('ShashlikDiscard', 1.5, start=seated(body, SEAT))
    clip.scenery = [chair(SEAT)]
    thigh = seated(body, SEAT)['hands']
    clip.key(0, right_hand=upright(), right_fingers=grip(.02), right_elbow=14, left_hand=thigh, head=(6, -8, 0))
    clip.key(.20, head=(4, 34, 0), chest=(6, 6, 0), right_hand=upright(.34, .06)).key(.36, head=(4, -38, 0), chest=(6, -8, 0))
    clip.key(.54, REST, right_hand=(Place('chest', .36, .04, .38), ((.1, -.1, 1), 'in')), chest=(18, 6, 0), head=(8, -10, 0), right_elbow=10)
    clip.key(.74, HIT, right_hand=(Place('head', .42, .04, .08), ((.15, 1, .1), (-.9, .1, -.3))), chest=(-6, -16, 0), right_fingers=grip(.02), head=(0, 8, 0))
    clip.key(.78, right_fingers='flat', right_elbow=14)
    clip.moment('skewer gone', .74)
    return clip.key(1, **seated(body, SEAT), face={'Smile': .6})


def _with_skewer(clip, body):
    clip.name = 'ShashlikMotion/ShashlikCarry' + clip.name
    clip.hold('Right', upright(), grip(.02))
    clip.tools = {'Right': tool(body, .7)}
    return clip


def stand_with_skewer(body):
    return _with_skewer(idle(body), body)


def stroll_with_skewer(body):
    return _with_skewer(stroll(body), body)


def carry_skewer(body):
    return _with_skewer(walk(body), body)
