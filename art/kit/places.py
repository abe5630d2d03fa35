"""Buildings and fixed things of the yard: built where the plan puts them, saved with the origin that the game gives them."""
from mathutils import Vector

from .bake import occlusion
from .build import Build
from .export import new_scene, preview_views, save
from .site import root


def save_place(name, make, budget, *views, far=None, edge=1.8, reach=2):
    """make(build) builds at the spots of the plan. far: the same for a distant eye. views: (eye, target) of the preview, seen from its origin."""
    for file, how, most in ((name + '_far', far, 1200), (name, make, budget)):
        if not how:
            continue
        new_scene()
        build = Build(file, seed=6)
        how(build)
        settle(build, root(name))
        obj = build.finish(longest_edge=edge if how is make else 8)
        objects = [obj, *obj.children_recursive]
        occlusion([o for o in objects if o.type == 'MESH'], reach)
        save(file_name(file), objects, most)
    preview_views(name, *views)


def settle(build, place):
    """Move all that stands on the plan to its own origin, parts and marks with their points as well."""
    home = place.inverted()
    build.bm.transform(home)
    for i, (part, point) in enumerate(build.parts):
        settle(part, place)
        build.parts[i] = part, tuple(home @ Vector(point))
    build.marks = [(name, tuple(home @ Vector(point))) for name, point in build.marks]


def file_name(name):
    """As the game writes it: "Boy's bed" is boys_bed, greenRoom is green_room."""
    words = ''.join('_' + c if c.isupper() and i and name[i - 1].islower() else c for i, c in enumerate(name))
    return words.lower().replace(' ', '_').replace("'", '')
