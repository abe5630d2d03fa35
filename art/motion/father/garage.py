"""The father and his car. Under it, over it, in it."""
import numpy as np

from motion.clip import Clip, grip
from motion.curves import HIT, REST
from motion.father.falling import LYING, get_up
from motion.pose import Place, Swing
from motion.scenery import box

CAR = 1.7                      # the game's car is this much larger than life
SEAT = .46 * CAR - .12         # metres from his root to the cushion, once inside
FLOOR = .31                    # body units from there to the floor of the car
BONNET, ENGINE = 1.42, 1.25


def lie_down(body):
    """Down on one knee, on his seat, on his back: each stage has its own groan."""
    clip = Clip('GarageLieDown', 2.8)
    sitting = dict(hips=(0, -.72, .02), pelvis=(-14, 0, 0), chest=(28, 0, 0), feet=(.20, 0, .50, 0, 20), knees=28)
    clip.key(.14, hips=(0, -.10, -.02), chest=(26, 0, 0), pelvis=(16, 0, 0), head=(10, 0, 0), hands=Swing(36, 30, 36), face={'MouthOpen': .3})
    clip.key(.28, hips=(0, -.40, .02), pelvis=(24, 0, 0), chest=(34, 0, 0), hands=(Place('knee', .02, .05, .03), ((-.2, -.75, .6), (0, -.6, -.75))),
             feet=(.18, 0, .14, 0, 18), knees=22)
    clip.key(.36, hands=Swing(-30, 30, 40), fingers='flat')
    clip.key(.48, HIT, **sitting, hands=Swing(-44, 34, 50), head=(-6, 0, 0), shrug=8, face={'MouthOpen': .7})
    clip.key(.60, **{**sitting, 'pelvis': (-30, 0, 0)}, hands=Swing(-40, 36, 60), head=(12, 0, 0), shrug=0, level=.6, face={'MouthOpen': .2})
    clip.key(.80, **{**LYING, 'hands': Swing(-20, 50, 40)}).key(.86, HIT, pelvis=(-90, 0, 0), head=(-4, 0, 0), face={'MouthOpen': .4})
    return clip.key(1, **LYING, face={'MouthOpen': 0})


def rise(body):
    clip = get_up(body)
    clip.name = 'GarageGetUp'
    return clip


def under_repair(body):
    """On his back, both hands in the car's belly; something drips on his nose."""
    clip = Clip('GarageUnderRepair', 6, loops=True, start={**LYING, 'feet': (.20, 0, .52, 0, 18), 'knees': 16, 'hips': (0, -.70, 0)})
    clip.breath = .6
    up = lambda out, high, forward=0: (Place('chest', out, .02 + forward, high), ((-.15, .25, 1), 'in'))
    clip.key(0, hands=up(.10, .46), left_fingers='claw', right_fingers=grip(.03), elbows=0, head=(10, 0, 0))
    for i in range(6):
        clip.key(.06 + .08 * i, right_hand=up((.02, .14)[i % 2], .47, (.05, -.03)[i % 2]), chest=(5, (3, -5)[i % 2], 0))
    clip.key(.50, left_hand=up(.10, .46)).key(.58, REST, head=(2, 26, 10), left_hand=up(.12, .40), right_hand=up(.14, .36), face={'Surprised': .6})
    wipe = lambda out: (Place('mouth', out, .06, .07), ((-.75, .55, 0), 'back'))
    clip.key(.68, left_hand=wipe(.06), left_fingers='relaxed', head=(10, 6, 0)).key(.74, left_hand=wipe(-.04), head=(10, -8, 0), face={'Surprised': 0, 'Angry': .5})
    return clip.key(.88, left_hand=up(.10, .44), right_hand=up(.10, .44), head=(12, 0, 0), face={'Angry': 0})


def _bonnet(clip):
    clip.scenery = [box((0, .68, 1.15), (2.4, 1.36, .9), (.55, .12, .1))]
    clip.views = (-40, 90)


def _hood(name, body, opens):
    """The front edge of the bonnet goes up and over between 20 and 80 %."""
    clip = Clip(name, 3.2)
    _bonnet(clip)

    def edge(share, out=.22):
        a = np.radians(58 * share * share * (3 - 2 * share))
        clip.props[f'edge {share}'] = (0, BONNET + .95 * np.sin(a), .72 + .55 * (1 - np.cos(a)))
        facing = ((-.1, .1 + .5 * share, 1), 'up') if opens else ((-.1, .3 + .5 * share, .9), (0, .6, -.7))
        return Place(f'edge {share}', out, -.02, 0), facing

    steps = [0, .25, .5, .75, 1] if opens else [1, .75, .5, .25, 0]
    clip.key(.08, chest=(14, 0, 0), hips=(0, -.08, -.05), head=Place('edge 0') if 'edge 0' in clip.props else (16, 0, 0), fingers='relaxed')
    for i, share in enumerate(steps):
        clip.key(.20 + .15 * i, hands=edge(share), elbows=16, chest=(16 - 22 * share, 0, 0), pelvis=(8 - 10 * share, 0, 0),
                 hips=(0, -.10 + .10 * share, -.04 + .06 * share), head=(14 - 24 * share, 0, 0), shrug=12 * share, knees=18 - 10 * share)
    clip.moment('hands on the bonnet', .20, touch=('Right', edge(steps[0])[0]))
    clip.moment('bonnet moved', .80, touch=('Right', edge(steps[-1])[0]))
    if opens:  # what he sees in there
        clip.key(.88, hands=Swing(10, 24, 40), head=(22, 0, 0), chest=(14, 0, 0), face={'Surprised': .5})
    else:      # one slap, so that it knows
        clip.key(.86, REST, right_hand=Swing(60, 20, 90), left_hand=Swing(6, 16, 26), chest=(2, -8, 0))
        clip.props['lid'] = (-.1, BONNET, .95)
        clip.key(.92, HIT, right_hand=(Place('lid', 0, .02, 0), ((-.1, -.1, 1), 'down')), chest=(20, 4, 0), right_fingers='flat')
    return clip.key(1, hands=Swing(4, 14, 22), elbows=0, fingers='relaxed', chest=(2, 0, 0), pelvis=(0, 0, 0), hips=(0, 0, 0), head=(0, 0, 0), shrug=0,
                    knees=8, face={'Surprised': 0})


def open_hood(body):
    return _hood('GarageHoodOpen', body, True)


def close_hood(body):
    return _hood('GarageHoodClose', body, False)


def engine(body):
    """Head in the engine, spanner in the right hand; he listens, and hits what he cannot turn."""
    clip = Clip('GarageEngineRepair', 6, loops=True, props={'nut': (-.14, 1.18, 1.06), 'hold': (.30, BONNET, .74)})
    _bonnet(clip)
    clip.tools = {'Right': (.02, 0, -.13)}
    hold = (Place('hold', 0, .02, 0), ((-.3, -.2, .9), 'down'))
    turn = lambda out, up=0, forward=0: Place('nut', out, .08 + up, forward)
    bent = dict(hips=(0, -.10, -.16), pelvis=(26, 0, 0), feet=(.18, 0, -.04, 0, 16), knees=16)
    clip.key(0, **bent, left_hand=hold, left_fingers='claw', right_hand=turn(.04), right_fingers=grip(.03), elbows=10, chest=(34, -4, 0), head=Place('nut'))
    for i in range(4):
        clip.key(.07 + .10 * i, right_hand=turn(-.05, -.02), chest=(38, -8, 0), shrug=4).key(.12 + .10 * i, right_hand=turn(.05, .03), chest=(34, 0, 0), shrug=0)
    clip.key(.54, head=(20, 40, 24), chest=(36, 4, 4), right_hand=turn(.06, .02)).key(.64, head=(20, 44, 26), chest=(37, 4, 4), right_hand=turn(.06, .03))
    for i in range(3):
        clip.key(.71 + .07 * i, REST, right_hand=turn(0, .20), chest=(30, -4, 0), head=Place('nut')).key(.745 + .07 * i, HIT, right_hand=turn(0, .01), chest=(38, 2, 0))
    return clip.key(.95, right_hand=turn(.04, .03), chest=(34, -2, 0), head=Place('nut'))


def reach_car_door(body):
    clip = Clip('GarageDoorReach', 1.5, props={'handle': (-.30, 1.40, .72)})
    clip.scenery = [box((0, .95, .95), (2.0, 1.6, .08), (.55, .12, .1))]
    clip.views = (-130, -90)
    reach = (Place('handle'), ((.1, -.1, 1), (-.8, -.5, 0)))
    clip.key(.26, chest=(10, -6, 0), head=Place('handle'), hips=(0, -.03, 0), right_hand=Swing(44, 20, 70), right_elbow=16)
    clip.key(.46, right_hand=reach, right_fingers='relaxed').key(.56, right_hand=reach, right_fingers='claw', chest=(12, -8, 0))
    clip.moment('hand on the handle', .50, touch=('Right', Place('handle')))
    clip.key(.74, right_hand=(Place('handle', .06, 0, -.14), ((.1, -.1, 1), (-.8, -.5, 0))), chest=(0, -16, 0), hips=(0, -.02, -.06))
    return clip.key(1, right_hand=Swing(4, 14, 22), right_elbow=0, right_fingers='relaxed', chest=(2, 0, 0), hips=(0, 0, 0), head=(0, 0, 0))


def at_wheel(body):
    """Slouched behind the wheel, to spare his hat: knees up, belly in the way. The game puts his root under the seat, near the ground."""
    return dict(hips=(0, body.sit(SEAT), .12), pelvis=(-42, 0, 0), chest=(20, 0, 0), head=(8, 0, 0), feet=(.15, FLOOR, .72, -30, 10), knees=14, level=1,
                hands=Swing(44, 16, 50), elbows=0, fingers='relaxed', shrug=4)


def _inside(clip):
    clip.scenery = [box((0, SEAT / 2, -.10), (.8, SEAT, .7), (.3, .2, .15)), box((0, SEAT + .35, -.50), (.8, .9, .14), (.3, .2, .15))]
    clip.slippery = True


def get_in(body):
    """Seat first, then the belly, then one leg after the other, with both hands. The roof gets its bump."""
    clip = Clip('GarageCarEnter', 3.6)
    clip.slippery = True
    end = at_wheel(body)
    low = end['hips'][1]
    clip.key(.12, chest=(20, -20, 0), head=(16, -24, 0), hips=(0, -.06, -.02), left_hand=Swing(50, 30, 50), left_fingers='claw')
    clip.key(.26, hips=(0, -.26, -.08), pelvis=(24, 0, 0), chest=(34, -10, -8), head=(24, 0, -10), hands=Swing(40, 34, 60), feet=(.16, 0, .04, 0, 12))
    clip.key(.34, HIT, head=(34, 0, -14), shrug=12, face={'Surprised': .8})   # the roof
    clip.key(.46, HIT, hips=(0, low, -.06), pelvis=(-2, 0, 0), chest=(46, 0, 0), head=(16, 0, 0), shrug=4, hands=Swing(20, 30, 50), face={'Surprised': 0, 'Angry': .5},
             feet=(.16, 0, .20, 0, 12), knees=16)
    lift = lambda: Swing(38, 18, 64)
    for at, side in ((.54, 'left'), (.70, 'right')):
        clip.key(at, **{side + '_hand': lift(), side + '_elbow': 26}, chest=(40, 0, 0))
        clip.key(at + .08, **{side + '_foot': (.15, FLOOR + .06, .50, -24, 10)}, chest=(24, 0, 0), pelvis=(-42, 0, 0))
        clip.key(at + .15, **{side + '_foot': end['feet'], side + '_hand': end['hands']})
    return clip.key(1, **end, face={'Angry': 0})


def get_out(body):
    """The same fight backwards, and a last tug at the belly."""
    clip = Clip('GarageCarExit', 3.6, start=at_wheel(body))
    clip.slippery = True
    low = at_wheel(body)['hips'][1]
    clip.key(.10, chest=(26, 12, 0), head=(6, 40, 0), pelvis=(-40, 0, 0))
    for at, side in ((.14, 'left'), (.28, 'right')):
        clip.key(at + .07, **{side + '_foot': (.16, FLOOR + .04, .50, -20, 12)}, chest=(20, 0, 0)).key(at + .14, HIT, **{side + '_foot': (.17, 0, .22, 0, 14)}, chest=(32, 0, 0))
    clip.key(.48, REST, pelvis=(-38, 0, 0), chest=(14, 0, 0), hips=(0, low, -.07), hands=Swing(20, 34, 60))
    clip.key(.60, hips=(0, -.30, .04), pelvis=(28, 0, 0), chest=(36, 0, 0), head=(22, 0, 0), hands=Swing(34, 34, 50), elbows=20, shrug=8, face={'MouthOpen': .6, 'Angry': .4})
    clip.key(.72, hips=(0, -.14, .06), pelvis=(18, 0, 0), chest=(26, 0, 0), head=(18, 0, 0), feet=(.16, 0, .10, 0, 12))
    clip.key(.82, hips=(0, 0, .02), pelvis=(-6, 0, 0), chest=(-10, 0, 0), head=(-10, 0, 0), shrug=0, hands=(Place('belly', .13, .02, .05), ((-.85, .1, .4), 'back')), elbows=30,
             face={'MouthOpen': .2, 'Angry': 0}, feet=(.14, 0, 0, 0, 9), knees=8)
    clip.key(.90, chest=(-12, 0, 0), hips=(0, 0, .03))
    return clip.key(1, hips=(0, 0, 0), pelvis=(0, 0, 0), chest=(2, 0, 0), head=(0, 0, 0), hands=Swing(4, 14, 22), elbows=0, face={'MouthOpen': 0})


def leaning(body):
    """Back as far as it goes, heels on the dashboard."""
    return {**at_wheel(body), 'pelvis': (-46, 0, 0), 'chest': (-2, 0, 0), 'head': (14, 0, 0), 'level': .6, 'hips': (0, body.sit(SEAT) + .02, .08),
            'feet': (.13, .46, .70, -52, 12), 'shrug': 0, 'hands': Swing(34, 20, 62)}


def recline(body):
    clip = Clip('GarageRecline', 1.6, start=at_wheel(body))
    _inside(clip)
    clip.key(.22, chest=(24, 0, 0), hands=Swing(48, 20, 60))
    clip.key(.58, pelvis=(-46, 0, 0), chest=(-6, 0, 0), head=(16, 0, 0), level=.6, left_foot=(.13, .50, .68, -50, 12), right_foot=(.15, FLOOR + .03, .70, -30, 10))
    clip.key(.76, HIT, left_foot=(.13, .46, .70, -52, 12)).key(.90, HIT, right_foot=(.13, .46, .70, -52, 12))
    return clip.key(1, **leaning(body), face={'Smile': .8})


def sit_forward(body):
    clip = Clip('GarageSitForward', 1.6, start=leaning(body))
    _inside(clip)
    clip.key(.26, left_foot=(.15, FLOOR + .10, .70, -36, 10), chest=(8, 0, 0), head=(10, 0, 0)).key(.44, HIT, left_foot=at_wheel(body)['feet'])
    clip.key(.46, hands=Swing(50, 20, 56))
    clip.key(.52, right_foot=(.15, FLOOR + .08, .70, -36, 10)).key(.66, HIT, right_foot=at_wheel(body)['feet'], pelvis=(-42, 0, 0), chest=(28, 0, 0), level=1,
                                                            hands=at_wheel(body)['hands'], face={'MouthOpen': .3})
    return clip.key(1, **at_wheel(body), face={'MouthOpen': 0})


def enjoy_music(body):
    """His song: one boot beats time, a finger conducts, the head sings along."""
    clip = Clip('GarageMusicRelax', 8, loops=True, start=leaning(body))
    _inside(clip)
    pose = leaning(body)
    beat = 1 / 16
    for i in range(16):
        clip.key(i * beat, right_foot=(.13, .46, .70, -52, 12)).key((i + .5) * beat, right_foot=(.13, .46, .70, -44, 26), head=(14, 7 * (-1) ** i, 6 * (-1) ** i))
    clip.key(0, left_hand=pose['hands'], right_hand=pose['hands'], face={'Smile': .9})
    clip.key(.44, right_hand=pose['hands'])
    for i in range(4):
        clip.key((8 + i) * beat, right_hand=Swing(66, 26, 92), right_fingers='point').key((8.5 + i) * beat, HIT, right_hand=Swing(50, 12 + 22 * (i % 2), 92))
    return clip.key(.84, right_hand=pose['hands'], right_fingers='relaxed')
