"""The game's name in both alphabets: fat golden letters under snow, in the father's hat, on the boy's shovel.

    /usr/bin/python3 pictures/logo.py          writes assets/pictures/logo_latin.png and logo_cyrillic.png

Every shape is a map of distances to its edge, negative inside: outlines, bevels and the snow all follow from that.
"""
import os

import numpy as np
from PIL import Image, ImageColor
from scipy import interpolate, ndimage

WIDTH, HEIGHT = 1060, 480
PEN = 29                    # half the thickness of a stroke
BASELINE = 345
Y, X = np.mgrid[:HEIGHT, :WIDTH].astype(float)
NIGHT, TEAL, CREAM = "#14233f", "#2f86ad", "#fff3d6"

# Strokes through points, y upwards from the baseline. Three points or more make a curve.
BOWL = [(104, 60), (86, 112), (46, 124), (8, 98), (0, 56), (14, 12), (52, 0), (90, 18), (104, 60)]
SMALL_A = [BOWL, [(108, 122), (112, 0)]]
LATIN = [
    (118, [[(0, 0), (0, 196)], [(-6, 198), (70, 192), (128, 140), (134, 66), (84, 8), (-6, 0)]]),
    (322, SMALL_A),
    (506, [[(0, 0), (0, 122)], [(2, 60), (26, 108), (76, 120)]]),
    (652, [[(0, 122), (0, 52), (18, 8), (58, 4), (96, 44)], [(98, 122), (102, 0)]]),
    (828, [[(0, 122), (104, 124)], [(104, 124), (0, 0)], [(0, 0), (112, 2)]]),
]
CYRILLIC = [
    (104, [[(46, 196), (40, 90), (10, 8)], [(46, 196), (134, 196)], [(134, 196), (134, 8)], [(-14, 4), (156, 4)],
           [(-14, 4), (-14, -22)], [(156, 4), (156, -22)]]),
    (326, SMALL_A),
    (508, [[(0, 122), (0, -52)], [(x + 4, y) for x, y in BOWL]]),
    (684, [[(0, 122), (52, 16)], [(104, 122), (62, 10), (36, -40), (0, -50)]]),
    (858, [[(0, 118), (44, 134), (84, 110), (72, 74), (40, 64)], [(40, 64), (80, 52), (92, 14), (48, -10), (0, 6)]]),
]


def stroke(points, radius):
    points = np.array(points, float)
    if len(points) > 2:
        spline, _ = interpolate.splprep(points.T, s=0, k=min(3, len(points) - 1))
        points = np.array(interpolate.splev(np.linspace(0, 1, 30), spline)).T
    nearest = np.inf
    for (ax, ay), (dx, dy) in zip(points, np.diff(points, axis=0)):
        share = np.clip(((X - ax) * dx + (Y - ay) * dy) / (dx * dx + dy * dy), 0, 1)
        nearest = np.minimum(nearest, np.hypot(X - ax - share * dx, Y - ay - share * dy))
    return nearest - radius


def box(x, y, half_width, half_height, corner, degrees):
    cos, sin = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
    across = np.abs((X - x) * cos + (Y - y) * sin) - half_width + corner
    down = np.abs((Y - y) * cos - (X - x) * sin) - half_height + corner
    return np.hypot(np.maximum(across, 0), np.maximum(down, 0)) + np.minimum(np.maximum(across, down), 0) - corner


def union(*shapes):
    return np.minimum.reduce(shapes)


def lowered(shape, by):
    return ndimage.shift(shape, (by, 0), order=1, mode="nearest")


def rounded(inside, radius):
    """The shape of a mask of pixels, its corners worn off."""
    distance = ndimage.distance_transform_edt(~inside) - ndimage.distance_transform_edt(inside)
    return ndimage.gaussian_filter(distance, radius)


def rgb(colour):
    return np.array(ImageColor.getrgb(colour)) / 255 if isinstance(colour, str) else colour


def blend(first, second, share):
    share = np.clip(share, 0, 1)[..., None]
    return rgb(first) * (1 - share) + rgb(second) * share


def bevelled(shape, colour, shade, light, width):
    """Lit from the upper left, as if it were a cushion."""
    height = ndimage.gaussian_filter(np.sqrt(np.clip(-shape / width, 0, 1)), 1.5) * width
    down, across = np.gradient(height)
    lit = .85 * down + .4 * across
    return blend(blend(colour, shade, -lit * .9), light, lit * .8)


def paint(picture, shape, colour, opacity=1, blur=1):
    cover = (np.clip(.5 - shape / blur, 0, 1) * opacity)[..., None]
    picture[..., :3] += (rgb(colour) - picture[..., :3]) * cover
    picture[..., 3:] += (1 - picture[..., 3:]) * cover


def letter(index, left, strokes):
    """They dance a little: every second one hops and leans the other way."""
    lean, hop = ((-.05, 0), (.05, 4), (-.04, -5), (.045, 5), (-.05, -3))[index]
    placed = [[(left + x - lean * (60 - y), BASELINE - 26 + hop - y + lean * (x - 50)) for x, y in points] for points in strokes]
    return union(*[stroke(points, PEN + (4 if index == 0 else 0)) for points in placed])


def snow_on(shape):
    """A cap on whatever is open to the sky, with tongues that hang down."""
    inside = shape < 0
    top = np.where(inside.any(axis=0), inside.argmax(axis=0), 2 * HEIGHT)
    is_level = (np.abs(np.gradient(top)) < 1.3) & (top < BASELINE - 130)
    hang = 15 + 7 * np.sin(X / 8.5) + 4 * np.sin(X / 21)
    return rounded(is_level & (Y > top - 11) & (Y < top + hang), 3.5) - 2


def shovel(picture):
    shaft, grip = stroke([(66, 420), (860, 402)], 11), stroke([(60, 396), (62, 444)], 13)
    blade, edge = box(936, 400, 84, 46, 16, -1.5), box(1012, 398, 12, 50, 6, -1.5)
    socket = stroke([(826, 403), (905, 401)], 15)
    whole = union(shaft, grip, blade, edge, socket)
    paint(picture, lowered(whole, 5) - 8, NIGHT)
    paint(picture, whole - 8, NIGHT)
    for shape, colours in ((shaft, ("#d9964e", "#8a5226", "#ffdba0")), (grip, ("#d8402f", "#8c1f1c", "#ff9a7a")),
                           (blade, ("#d8402f", "#8c1f1c", "#ff9a7a")), (edge, ("#b9c6d8", "#67748f", "#ffffff")),
                           (socket, ("#8794ab", "#454f68", "#e3ebf7"))):
        paint(picture, shape, bevelled(shape, *colours, 9))


def hat(picture, x, y):
    """With one flap up, as he wears it."""
    tufts = ndimage.gaussian_filter(np.random.default_rng(3).normal(size=X.shape), (3.5, 1.8)) * 15
    crown = box(x + 2, y - 32, 66, 40, 36, -12)
    furs = [stroke([(x - 74, y + 22), (x - 94, y + 84)], 23), stroke([(x + 76, y - 12), (x + 128, y - 40)], 22), box(x, y, 86, 26, 22, -12)]
    tie = stroke([(x - 96, y + 100), (x - 104, y + 128), (x - 96, y + 152)], 3)
    paint(picture, union(crown, tie, *furs) - 8, NIGHT)
    paint(picture, tie, CREAM)
    paint(picture, crown, bevelled(crown, "#77738a", "#454257", "#c9c6d6", 14))
    for fur in furs:
        paint(picture, fur + tufts - 3, "#33303c", .7)
        paint(picture, fur + tufts, bevelled(fur, blend("#8b8792", "#bdb8c0", .5 + tufts * .22), "#504c5c", "#f2eff2", 14))


def logo(name, letters):
    picture = np.zeros((HEIGHT, WIDTH, 4))
    shapes = [letter(i, left, strokes) for i, (left, strokes) in enumerate(letters)]
    word = union(*shapes)
    deep = union(*[lowered(word, by) for by in range(0, 18, 3)])
    snow = snow_on(union(*shapes[1:]))
    shovel(picture)
    paint(picture, union(deep - 19, snow - 9), NIGHT)
    paint(picture, deep - 11, blend(TEAL, "#1d5578", (Y - 180) / 190))
    paint(picture, deep - 2, "#8f3a17")
    gold = blend("#fff0b0", "#ffa630", (Y - 150) / 190)
    for shape in shapes:
        paint(picture, shape - 2.5, "#8f3a17")
        paint(picture, shape, bevelled(shape, gold, "#e06a1c", "#fffbe8", 13))
    paint(picture, np.maximum(lowered(snow, 5), word), "#b4531c", .55, 4)
    paint(picture, snow, bevelled(snow, "#ffffff", "#9db9e6", "#ffffff", 9))
    hat(picture, letters[0][0] + (52 if letters is LATIN else 84), 96)

    picture[..., :3] = np.where(picture[..., 3:] > 0, picture[..., :3] / np.maximum(picture[..., 3:], 1e-6), rgb(NIGHT))
    path = os.path.join(os.path.dirname(__file__), "..", "..", "assets", "pictures", name + ".png")
    Image.fromarray((np.clip(picture, 0, 1) * 255).astype(np.uint8)).save(path, optimize=True)


logo("logo_latin", LATIN)
logo("logo_cyrillic", CYRILLIC)
