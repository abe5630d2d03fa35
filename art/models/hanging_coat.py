"""The father's winter clothes without the father, on his skeleton. The game hangs them on the rack and swings them onto him."""
import numpy as np
from mathutils import Vector

from kit.cast import FATHER
from kit.export import new_scene, save
from kit.hanging import take_off
from kit.palette import P
from kit.rig import Person
from kit.sewing import Sewing
from kit.winter_clothes import felt_boots, fur_hat, greatcoat

NOD = np.radians(32)        # by which the game turns the hat, so that it lies on its rim on the shelf
EMPTY = .76                 # of its size without a head in it
RIM = 0, .10, .07           # about which it shrinks, in head space
SINKS = .068                # m, until it stands on the shelf again


def over_the_edge(points):
    """The flaps of the hat hang straight down all the same."""
    to_head = np.array(person.head_space.inverted())
    _, y, z = (points @ to_head[:3, :3].T + to_head[:3, 3]).T
    below = z - .11
    return np.column_stack([0 * z, y * (np.cos(NOD) - 1) + below * np.sin(NOD), below * (np.cos(NOD) - 1) - y * np.sin(NOD)])


def slumped(points):
    """Without a head in it the hat falls in."""
    return (points - np.array(person.head_space @ Vector(RIM))) * (EMPTY - 1) - SINKS * np.array([0, np.sin(NOD), np.cos(NOD)])


def slumped_flaps(points):
    over = over_the_edge(points)
    return over + slumped(points + over)


new_scene()
person = Person('hanging_coat', FATHER, detail=.8)
trunk, sleeves = greatcoat(person)
with Sewing(person, 'Loop', None, trunk[0]) as sew:
    sew.cord([(.030, .16, 1.36), (.027, .175, 1.43), (.015, .18, 1.455), (-.015, .18, 1.455), (-.027, .175, 1.43), (-.030, .16, 1.36)], .006, P.leather * 1.3, spacing=.010)
trunk.append(sew.part)
take_off(person, trunk, sleeves, collar=.2)
felt_boots(person)
hat, flaps = fur_hat(person)
person.sway('Hung', [part for part in hat if part not in flaps], slumped)
person.sway('Hung', flaps, slumped_flaps)
save(person.name, person.finish(), budget=22000)
