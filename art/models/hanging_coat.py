"""The father's winter clothes without the father, on his skeleton. The game hangs them on the rack and swings them onto him."""
from kit.cast import FATHER
from kit.export import new_scene, save
from kit.hanging import take_off
from kit.rig import Person
from kit.winter_clothes import felt_boots, fur_hat, greatcoat

new_scene()
person = Person('hanging_coat', FATHER, detail=.8)
take_off(person, *greatcoat(person), fold_depth=.026, limp=1)
felt_boots(person)
fur_hat(person)
save(person.name, person.finish(), budget=22000)
