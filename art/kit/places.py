"""Buildings and fixed things of the yard: built where the plan puts them, saved with the origin that the game gives them."""
from mathutils import Vector

from .bake import occlusion
from .build import Build
from .export import new_scene, preview_views, save
from .site import root


def save_place(name, make, budget, *views, in_place=False, edge=1.8, reach=2):
    """make(build) builds at the spots of the plan. views: (eye, target) of the preview, seen from its origin.

    in_place: its origin is that of the whole plan.
    """
    new_scene()
    build = Build(name, seed=6)
    make(build)
    if not in_place:
        settle(build, root(name))
    obj = build.finish(longest_edge=edge)
    objects = [obj, *obj.children_recursive]
    occlusion([o for o in objects if o.type == 'MESH'], reach)
    save(file_name(name), objects, budget)
    preview_views(name, *views)


def settle(build, place):
    """Move all that stands on the plan to its own origin, parts and marks with their points as well."""
    home = place.inverted()
    build.move(home)
    for i, (part, point) in enumerate(build.parts):
        settle(part, place)
        build.parts[i] = part, tuple(home @ Vector(point))
    build.marks = [(name, tuple(home @ Vector(point))) for name, point in build.marks]


def file_name(name):
    """As the game writes it: "Boy's bed" is boys_bed, greenRoom is green_room."""
    words = ''.join('_' + c if c.isupper() and i and name[i - 1].islower() else c for i, c in enumerate(name))
    return words.lower().replace(' ', '_').replace("'", '')
