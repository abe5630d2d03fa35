"""Where the king goes on foot. The game plays these in place of the clips of the bench."""
from motion.clip import Clip, grip
from motion.curves import HIT, REST
from motion.pose import Place, Swing
from motion.scenery import box
from motion.seats import chair, seated, sit, stand

SEAT = .80
WIDE = .48  # metres from the middle of the newspaper to a hand


def _paper(body, up=0, forward=0):
    return Place('chest', WIDE / body.unit, .10 + up, .44 + forward), ((-.25, .75, .5), (-.9, -.1, .2))


def toilet_sit(body):
    clip = sit(body, 'ToiletVisit/Sit', away=.8, seat=SEAT)
    return clip.key(.86, head=(-16, 0, 0), face={'Smile': .6}).key(1, face={'Smile': 0})


def toilet_stand(body):
    return stand(body, 'ToiletVisit/Stand', away=.8, seat=SEAT)


def read(body):
    """The news is outrageous: eyes along the lines, a shake of the paper, a look over its edge."""
    clip = Clip('ToiletVisit/Read', 8, loops=True, start=seated(body, SEAT), props={'page': (0, 2.0, 1.1)})
    clip.scenery = [chair(SEAT)]
    clip.key(0, hands=_paper(body), fingers=grip(.01), elbows=16, chest=(12, 0, 0), head=Place('page', .2, .1))
    for i in range(3):
        clip.key(.08 + .10 * i, head=Place('page', -.2, .08 - .05 * i)).key(.12 + .10 * i, head=Place('page', .2, .04 - .05 * i))
    clip.key(.42, REST, hands=_paper(body, .02, -.04), chest=(6, 0, 0), head=Place('page', .1, -.1))
    clip.key(.46, HIT, hands=_paper(body, -.03, .05), chest=(14, 0, 0), shrug=6).key(.50, hands=_paper(body, .02, 0)).key(.54, hands=_paper(body))
    clip.key(.62, shrug=0, head=Place('page', .15, .05)).key(.72, hands=_paper(body, -.07, .02), head=(-6, 10, 0), chest=(16, 0, 0))
    return clip.key(.84, hands=_paper(body, -.07, .02), head=(-6, -14, 0)).key(.92, hands=_paper(body), head=Place('page', .2, .1))


def reach_for_door(body):
    """A hurried hand to the handle, knees already together."""
    clip = Clip('ToiletVisit/DoorReach', 2.2, props={'handle': (-.28, 1.65, .78)})
    clip.scenery = [box((0, 1.75, .95), (1.5, 3.5, .06))]
    clip.views = (-130, -90)
    reach = (Place('handle'), ((.1, 0, 1), (-.9, -.2, 0)))
    clip.key(.09, left_hand=Swing(32, 28, 56))
    clip.key(.12, right_hand=reach, right_fingers='relaxed', right_elbow=20).key(.16, right_hand=reach, right_fingers=grip(.03))
    clip.key(.20, hips=(0, -.05, -.03), knees=-8, chest=(2, 0, 0), feet=(.12, 0, 0, 0, 0), left_hand=(Place('belly', .08, -.06, .04), ((-.9, -.2, .2), 'back')),
             left_elbow=20, head=(2, 0, 0))
    clip.key(.36, hips=(.03, -.08, -.03), head=(0, 34, 0)).key(.52, hips=(-.02, -.04, -.03), head=(0, -12, 0), right_hand=reach)      # has anybody seen him?
    clip.moment('hand on the handle', .50, touch=('Right', Place('handle')))
    clip.key(.70, right_hand=(Place('handle', 0, 0, -.10), ((.1, 0, 1), (-.9, -.2, 0))), chest=(4, -10, 0), hips=(0, -.04, -.05),
             left_hand=Swing(34, 28, 60))
    return clip.key(1, hips=(0, 0, 0), knees=8, chest=(2, 0, 0), feet=(.14, 0, 0, 0, 9), hands=Swing(4, 14, 22), elbows=0, fingers='relaxed', head=(0, 0, 0))
