"""The boy in other hands: dragged, thrown, carried, driving."""
from motion.clip import Clip, grip
from motion.curves import HIT, REST
from motion.pose import Place, Swing
from motion.scenery import box

SLED, CAR = .30, .62    # metres from his feet to the seat


CLUTCH = Place('chest', .05, -.20, .21), ((-.9, .25, .2), 'in')      # his own scarf: on that side is his father's coat
LAP = Place('thigh', 0, .02, .10), None              # on that side is the snowman's neck


def dragged(body):
    """By the collar, heels first: he has stopped arguing and started waving."""
    clip = Clip('Dragged', 1.1, loops=True, start=dict(pelvis=(-34, 0, 0), chest=(4, 0, 0), head=(12, 0, 0), feet=(.13, .02, .42, -34, 12), knees=16, level=.8))
    clip.slippery = True
    clip.key(0, hips=(0, -.20, 0), left_hand=CLUTCH, right_hand=Swing(46, 30, 60), right_fingers='flat', left_fingers='fist', elbows=16, chest=(4, 6, 6), face={'MouthOpen': .7})
    clip.key(.25, hips=(.03, -.17, 0), left_foot=(.15, .07, .46, -40, 12), head=(8, 14, 6))
    clip.key(.5, hips=(0, -.20, 0), left_foot=(.13, .02, .42, -34, 12), right_hand=Swing(60, 26, 40), chest=(4, -6, -6), face={'MouthOpen': .3})
    return clip.key(.75, hips=(-.03, -.17, 0), right_foot=(.15, .07, .46, -40, 12), head=(8, -14, -6)).key(.97, right_foot=(.13, .02, .42, -34, 12))


def lifted(body):
    """Swung back, swung up and let go at 64 %."""
    clip = Clip('Lifted', 1.6, start=dict(hips=(0, -.20, 0), pelvis=(-34, 0, 0), chest=(4, 0, 0), head=(12, 0, 0), feet=(.13, .02, .42, -34, 12), level=.8,
                                          left_hand=CLUTCH, right_hand=Swing(46, 30, 60), right_fingers='flat', left_fingers='fist'))
    clip.slippery, clip.drift = True, .3
    clip.key(.34, REST, hips=(0, .05, -.10), pelvis=(-50, 0, 0), chest=(24, 0, 0), feet=(.13, .40, .34, -30, 10), hands=Swing(20, 50, 60), face={'Surprised': .6})
    clip.key(.64, HIT, hips=(0, .10, .10), pelvis=(20, 0, 0), chest=(-8, 0, 0), head=(-16, 0, 0), feet=(.14, .12, -.20, 44, 8), hands=Swing(110, 40, 30), face={'MouthOpen': 1})
    clip.moment('released', .64)
    return clip.key(1, **tucked(body))


def tucked(body):
    return dict(hips=(0, .10, 0), pelvis=(10, 0, 0), chest=(46, 0, 0), head=(30, 0, 0), level=.2, feet=(.12, .50, .18, 10, 6), knees=18,
                hands=Swing(58, 24, 96), fingers='fist', elbows=10)


def flight(body):
    """A parcel: the game turns him over."""
    clip = Clip('Flight', 1, start=tucked(body))
    clip.slippery = True
    clip.key(.3, head=(24, 10, 0), feet=(.14, .54, .16, 16, 6), face={'MouthOpen': 1})
    return clip.key(.7, head=(30, -10, 0)).key(1, **tucked(body))


def _landing(name, body, up, sits):
    """Seat first, legs after, then a look whether everything is still there."""
    clip = Clip(name, 1.4, start=tucked(body))
    clip.slippery = True
    low = up / body.unit - .9
    clip.key(.22, hips=(0, low + .22, 0), pelvis=(-20, 0, 0), chest=(20, 0, 0), feet=(.18, .30, .46, -20, 16), hands=Swing(70, 44, 30), fingers='flat')
    clip.key(.36, HIT, hips=(0, low, 0), pelvis=(-40 if sits else -70, 0, 0), chest=(24, 0, 0), head=(24, 0, 0), shrug=12, face={'MouthOpen': .8})
    rest = dict(hips=(0, low, 0), pelvis=(-46 if sits else -84, 0, 0), chest=(14 if sits else 2, 0, 0), level=.6 if sits else 0,
                feet=(.20, .30, .62, -30, 20) if sits else (.20, .26, .74, -58, 20), knees=22, hands=Swing(-20, 50, 40))
    clip.key(.52, HIT, **rest, head=(0, 0, 0), shrug=0)
    clip.key(.74, head=(8, 22, 0), face={'MouthOpen': .1})
    return clip.key(1, **rest, head=(8, -8, 0), face={'MouthOpen': 0, 'Smile': .4})


def impact(body):
    return _landing('Impact', body, .45, False)


def landing(body):
    return _landing('Landing', body, .55, True)


def carried(body):
    """On a shoulder of snow: cold seat, fine view."""
    clip = Clip('Carried', 1.6, loops=True, start=dict(hips=(0, -.34, 0), pelvis=(-6, 0, 0), chest=(8, 0, 0), feet=(.12, .03, .34, 12, 8), knees=14))
    clip.slippery = True
    for i in range(2):
        way = (1, -1)[i]
        clip.key(i / 2, hips=(.01 * way, -.35, 0), chest=(10, 4 * way, 5 * way), head=(-2, 18 * way, 5 * way), left_hand=LAP, right_hand=Swing(40, 26, 60), elbows=14,
                 left_foot=(.12, .03, .34 + .05 * way, 12, 8), right_foot=(.12, .03, .34 - .05 * way, 12, 8))
        clip.key(i / 2 + .25, hips=(0, -.32, 0), chest=(4, 0, 0), head=(-8, 6 * way, 0), right_hand=Swing(48, 32, 50))
    return clip.key(0, face={'Smile': .8})


def launched(body):
    """From the shoulder into the air at 62 %."""
    clip = Clip('Launched', 1.6, start=dict(hips=(0, -.34, 0), pelvis=(-6, 0, 0), chest=(8, 0, 0), feet=(.12, .03, .34, 12, 8), knees=14, left_hand=LAP, right_hand=Swing(40, 26, 60)))
    clip.slippery = True
    clip.key(.36, REST, hips=(0, -.38, -.06), pelvis=(-30, 0, 0), chest=(26, 0, 0), head=(10, 0, 0), hands=Swing(70, 30, 70), face={'Surprised': .8})
    clip.key(.62, HIT, hips=(0, .08, .10), pelvis=(14, 0, 0), chest=(-6, 0, 0), head=(-14, 0, 0), feet=(.14, .30, -.10, 40, 8), hands=Swing(120, 36, 20), face={'MouthOpen': 1})
    clip.moment('released', .62)
    return clip.key(1, **tucked(body))


def sit_on_sled(body):
    """Both hands on the rope, heels on the runners, wind in the teeth."""
    clip = Clip('SledSeat', 2, loops=True, props={'rope': (0, .62, .56)}, start=dict(hips=(0, body.sit(SLED), 0), pelvis=(-18, 0, 0), feet=(.12, .04, .46, -20, 6), knees=16))
    clip.scenery = [box((0, SLED / 2, .1), (.5, SLED, 1.2))]
    clip.slippery = True
    hold = (Place('rope', .05, 0, 0), ((-.3, -.2, .9), 'in'))
    clip.key(0, hands=hold, fingers=grip(.02), elbows=14, chest=(14, 5, 5), head=(-8, 6, 4), face={'Smile': 1})
    return clip.key(.25, chest=(10, 0, 0), head=(-12, 0, 0)).key(.5, chest=(14, -5, -5), head=(-8, -6, -4)).key(.75, chest=(10, 0, 0), face={'MouthOpen': .3}).key(
        .95, face={'MouthOpen': 0})


def drive(body):
    """Chin over the wheel: small corrections, great importance."""
    clip = Clip('Driving', 2, loops=True, props={'wheel': (0, 1.42, .62)}, start=dict(hips=(0, body.sit(CAR), 0), pelvis=(-10, 0, 0), feet=(.12, .10, .50, -10, 6), knees=12))
    clip.scenery = [box((0, CAR / 2, -.05), (.7, CAR, .6), (.3, .2, .15)), box((0, 1.42, .66), (.5, .5, .04), (.1, .1, .1))]
    clip.slippery = True
    for i in range(2):
        way = (1, -1)[i]
        rim = lambda side, sign: (Place('wheel', .15, .03 * way * sign, 0), ((-.2, .5, .8), 'in'))
        clip.key(i / 2, left_hand=rim('left', 1), right_hand=rim('right', -1), chest=(12, 4 * way, 5 * way), head=(-6, 8 * way, 0), fingers=grip(.03))
    return clip.key(0, face={'Smile': .7})
