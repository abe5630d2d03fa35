"""The father against dogs and rockets."""
from motion.clip import Clip
from motion.curves import HIT
from motion.father.bath import sit_in_snow
from motion.father.falling import get_up
from motion.pose import Place, Swing
from motion.scenery import box


def dog_fall(body):
    """A dog in the chest: he goes down backwards on his seat and stays there, arms up. Down at half of it."""
    clip = Clip('DogFallStraight', 1.5)
    clip.drift, clip.slippery = .4, True
    clip.key(.08, chest=(-4, 0, 0), head=(-8, 0, 0), hands=Swing(50, 24, 70), fingers='flat', face={'Surprised': 1})
    clip.key(.20, hips=(0, -.06, -.08), pelvis=(-16, 0, 0), chest=(4, 0, 0), hands=Swing(84, 30, 50), shrug=12, left_foot=(.16, .12, .10, -20, 12), face={'MouthOpen': 1})
    clip.key(.36, hips=(0, -.42, -.14), pelvis=(-34, 0, 0), chest=(18, 0, 0), head=(14, 0, 0), left_foot=(.20, .26, .42, -36, 18), right_foot=(.20, .16, .40, -28, 18), level=.7)
    clip.key(.50, HIT, hips=(0, -.73, -.08), pelvis=(-46, 0, 0), chest=(26, 0, 0), head=(22, 0, 0), hands=Swing(60, 40, 70))
    clip.key(.60, HIT, feet=(.22, .01, .56, -24, 22), knees=28, hips=(0, -.72, -.04), shrug=4)
    clip.moment('seat in the snow', .50)
    return clip.key(1, **{**sit_in_snow(body), 'hips': (0, -.72, -.02)}, shrug=0, face={'MouthOpen': .5})


def dog_fight(body):
    """He holds a wet muzzle away from his moustache, left, right, and kicks the air."""
    clip = Clip('DogFightLoop', 2.4, loops=True, start=sit_in_snow(body))
    clip.slippery = True
    push = lambda out, up, far: Place('chest', out, up, far)
    for i in range(4):
        way, at = (1, -1)[i % 2], i / 4
        clip.key(at, hands=push(.10, .10, .44), fingers='claw', elbows=10, pelvis=(-40, 8 * way, 0), chest=(22, 14 * way, 8 * way), head=(14, 34 * way, 14 * way),
                 hips=(.02 * way, -.72, -.02), face={'MouthOpen': 1, 'Angry': .3})
        clip.key(at + .125, hands=push(.08, .16, .36), chest=(12, 4 * way, 0), head=(2, 20 * way, 8 * way), face={'MouthOpen': .4})
        leg = ('left', 'right')[i % 2]
        clip.key(at + .06, **{leg + '_foot': (.24, .20, .58, -34, 24)}).key(at + .19, **{leg + '_foot': (.20, .01, .62, -30, 22)})
    return clip


def dog_get_up(body):
    return get_up(body, 'DogGetUpNew', sit_in_snow(body))


def ride_rocket(body):
    """Astride, hugging the thing with everything he has."""
    clip = Clip('RocketRide', 1.6, loops=True, props={'neck': (0, .98, .86)})
    clip.scenery = [box((0, .62, .35), (.5, .5, 2.6), (.8, .1, .1))]
    clip.slippery, clip.breath = True, 2
    low = body.sit(.87)
    hug = (Place('neck', .15, 0, 0), ((-.35, -.6, .7), 'in'))
    legs = dict(feet=(.34, .16, -.06, 24, 30), knees=58)
    clip.key(0, hips=(0, low, 0), pelvis=(24, 0, 0), chest=(42, 0, 0), head=(-20, 0, 0), hands=hug, elbows=20, fingers='claw', **legs, face={'MouthOpen': 1, 'Surprised': 1})
    for i in range(4):
        way = (1, -1)[i % 2]
        clip.key(.12 + i / 4, hips=(.015 * way, low + .02, 0), chest=(38, 4 * way, 4 * way), head=(-24, 10 * way, 6 * way), shrug=8,
                 feet=(.36, .19, -.10, 30 + 8 * way, 30))
        clip.key(.25 + i / 4 - .005, hips=(0, low, 0), chest=(42, 0, 0), head=(-18, 0, 0), shrug=2, feet=(.33, .15, -.04, 22, 30))
    return clip
