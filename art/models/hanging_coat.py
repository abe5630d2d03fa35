"""The father's winter clothes without the father, on his skeleton. The game hangs them on the rack and swings them onto him."""
import numpy as np

from kit.cast import FATHER
from kit.export import new_scene, save
from kit.hanging import take_off
from kit.rig import Person
from kit.winter_clothes import felt_boots, fur_hat, greatcoat

NOD = np.radians(32)        # by which the game turns the hat, so that it lies on its rim on the shelf


def over_the_edge(points):
    """The flaps of the hat hang straight down all the same."""
    to_head = np.array(person.head_space.inverted())
    _, y, z = (points @ to_head[:3, :3].T + to_head[:3, 3]).T
    below = z - .11
    return np.column_stack([0 * z, y * (np.cos(NOD) - 1) + below * np.sin(NOD), below * (np.cos(NOD) - 1) - y * np.sin(NOD)])


new_scene()
person = Person('hanging_coat', FATHER, detail=.8)
take_off(person, *greatcoat(person), fold_depth=.026, limp=1)
felt_boots(person)
person.sway('Hung', fur_hat(person)[1], over_the_edge)
save(person.name, person.finish(), budget=22000)
