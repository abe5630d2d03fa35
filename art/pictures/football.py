"""The match on television: an endless game in midfield, and a scene for each call.

A scene has the name of its call in sounds/FootballTV and keeps time with its words. Ours are red and attack to the right.

    /usr/bin/python3 pictures/football.py       writes assets/pictures/
"""
import math

from flipbook import BLUE, INK, RED, WHITE, YELLOW, Frame, ease, flip_book, share

SKY, GRASS, SKIN, NIGHT, WOOD = "#7fb2d8", "#4fa653", "#f0b48c", "#3c4a66", "#a8703f"
CLOSE = (160, 90)


def stadium(size=CLOSE, top=0, pan=0, cheer=0, t=0):
    frame = Frame(*size, SKY)
    for i in range(-4, 28):
        hop = 3 * cheer * ((i + int(t * 4)) % 2)
        frame.ball(i * 9 - pan * .4, top + 12 + i * 5 % 13 * .6 - hop, 5, (RED, YELLOW, "#f3ebdd", NIGHT)[i * 7 % 4])
    frame.box(0, top + 22, size[0], 6, NIGHT)
    frame.box(0, top + 28, *size, GRASS)
    for i in range(-1, 6):                                                  # mown stripes
        frame.box(i * 52 - pan % 52, top + 28, 26, size[1], "#57b05b")
    return frame


def player(frame, x, y, shirt, step=0, arms=0, tilt=0):
    """Feet at x, y. Arms 1 is up; tilted by 1 he lies with his head to the right."""
    up, sin, cos = abs(math.sin(step)) * (2 + 4 * arms), math.sin(tilt * math.pi / 2), math.cos(tilt * math.pi / 2)

    def at(aside, high):
        return x + aside * cos + high * sin, y - up - high * cos + aside * sin
    frame.ball(x + 11 * sin, y + 1, 6 + 6 * abs(sin), "#2c7a3c", .3)
    for side in (-1, 1):
        frame.line([at(0, 8), at(side * 4 * math.cos(step), 0)], 2.6, INK)
        frame.line([at(0, 15), at(side * 7, 11 + 14 * arms)], 2.2, SKIN)
    frame.line([at(0, 8), at(0, 18)], 8, shirt)
    frame.ball(*at(0, 23), 4, "#5b3220")
    frame.ball(*at(0, 21.5), 3.6, SKIN)


def goal(frame, x, side=1):
    """Its near post stands at x; the net hangs to this side."""
    for i in range(1, 6):
        frame.line([(x + side * i * 5, 32), (x + side * i * 6, 76)], .7, "#dfe8f5")
        frame.line([(x, 25 + i * 10), (x + side * (25 + i), 25 + i * 10)], .7, "#dfe8f5")
    frame.line([(x, 78), (x, 32), (x + side * 26, 30)], 2.5, WHITE)


def ball(frame, start, end=None, flown=0, arc=0):
    end = end or start
    x, y = (a + (b - a) * flown for a, b in zip(start, end))
    y -= arc * math.sin(math.pi * flown)
    frame.ball(x, y, 3.6, INK)
    frame.ball(x, y, 3, WHITE)


def midfield(t):
    """The game shows only a band of these pictures, 117 high, from 19 down."""
    turn = t / 10 * 2 * math.pi
    pan = 26 * math.sin(turn)
    frame = stadium((208, 156), top=24, pan=pan)
    frame.line([(104 - pan, 52), (104 - pan, 156)], 1.5, WHITE)
    frame.line([(104 - pan + 34 * math.cos(i * math.pi / 12), 96 + 15 * math.sin(i * math.pi / 12)) for i in range(25)], 1.5, WHITE)
    homes = [(44, 112, RED), (84, 78, RED), (128, 124, RED), (160, 88, BLUE), (112, 96, BLUE), (66, 128, BLUE), (184, 116, RED)]
    places = [(x + 14 * math.sin(2 * turn + i * 2) - pan * .4, y + 4 * math.cos(3 * turn + i)) for i, (x, y, _) in enumerate(homes)]
    for i in sorted(range(len(homes)), key=lambda i: homes[i][1]):
        player(frame, *places[i], homes[i][2], 15 * turn + i)
    passes = (0, 1, 2, 3, 4, 0)                                             # one in two seconds
    kicks, takes = (places[passes[int(t / 2) + i]] for i in (0, 1))
    ball(frame, (kicks[0] + 7, kicks[1] - 2), (takes[0] + 7, takes[1] - 2), share(t % 2, 1, 2), 14)
    frame.box(10, 24, 58, 12, INK)                                          # the score
    frame.box(12, 26, 14, 8, RED)
    frame.box(52, 26, 14, 8, BLUE)
    for x in (29, 33, 46):
        frame.box(x, 27, 2, 6, WHITE)
    return frame


def scores(t):
    """He runs, he falls, he gets up, he shoots."""
    joy = ease(t, 2.8, 3)
    frame = stadium(cheer=joy, t=t)
    goal(frame, 126)
    player(frame, 118, 66, YELLOW, tilt=-ease(t, 2.5, 2.9), arms=ease(t, 2.4, 2.6))
    x = 10 + 40 * share(t, 0, .9) + 14 * share(t, 1.9, 2.4)
    down = ease(t, .75, 1) - ease(t, 1.5, 1.85)
    player(frame, x, 78, RED, t * 9 * (down < .1), joy, down)
    ball(frame, (min(20 + 52 * t, 74), 76), (142, 46 + 26 * ease(t, 2.9, 3.4)), share(t, 2.4, 2.8), 8)
    if joy > .5:
        ring = [(47 + 8 * math.cos(i * math.pi / 8), 10 + 10 * math.sin(i * math.pi / 8)) for i in range(18)]
        score = [(9, 4), (16, 0), (16, 20)], [(28, 3), (28, 7)], [(28, 13), (28, 17)], ring      # 1:0 is read in every language
        for width, colour in ((7, INK), (4, (YELLOW, WHITE)[int(t * 4) % 2])):
            for strokes in score:
                frame.line([(30 + a, 14 + b) for a, b in strokes], width, colour)
    return frame


def misses(t):
    """Over the bar, and down among somebody's cabbages."""
    if t < 2:
        frame = stadium()
        goal(frame, 126)
        player(frame, 118, 66, YELLOW)
        player(frame, 52 + 10 * share(t, 0, .25), 78, RED, arms=ease(t, .7, 1))
        ball(frame, (70, 76), (150, -8), share(t, .2, .9), 8)
        return frame
    frame = Frame(*CLOSE, SKY)
    for i in range(16):
        frame.box(i * 10 + 1, 26 + i * 3 % 4, 8, 30, WOOD)
    frame.box(0, 52, 160, 38, "#6e4426")
    for i in range(10):
        x, y = 16 + i % 5 * 30 + i // 5 * 8, 60 + i // 5 * 18
        frame.ball(x, y, 10, "#3d8260", .6)
        frame.ball(x, y - 2, 6, "#a9d48a")
    fallen = share(t, 2.2, 4)
    ball(frame, (10 + 88 * fallen, 72 - 80 * (1 - fallen) ** 2 * abs(math.cos(fallen * 2.5 * math.pi))))
    return frame


def saves(t):
    leap, joy = ease(t, .8, 1.25), ease(t, 1.9, 2.1)
    frame = stadium(cheer=joy, t=t)
    goal(frame, 34, side=-1)
    y = 70 - 16 * math.sin(math.pi * share(t, .8, 1.8))
    tilt = .8 * (leap - ease(t, 2.2, 2.6))
    player(frame, 44, y, YELLOW, t * 7 * (t > 2.6), leap, tilt)
    player(frame, 140 - 26 * share(t, 0, .6), 78, BLUE, t * 9 * (t < .6), tilt=-ease(t, 2, 2.5))
    hands = (44 + 29 * math.sin(tilt * math.pi / 2), y - 29 * math.cos(tilt * math.pi / 2) - 6 * abs(math.sin(t * 7)) * (t > 2.6))
    ball(frame, (106, 76), hands, share(t, .6, 1.25), 10)
    return frame


def blunders(t):
    """At his own goal, and wide."""
    frame = stadium()
    goal(frame, 34, side=-1)
    player(frame, 42, 66, YELLOW, t * 12 * (t < 2), arms=ease(t, .3, .6), tilt=-ease(t, 2.9, 3.3))
    x = 150 - 56 * share(t, 0, 1.9)
    player(frame, x, 78, RED, t * 9 * (t < 1.9), ease(t, 2.4, 2.7))
    ball(frame, (x - 9, 76), (10, -8), share(t, 1.9, 2.6), 8)
    return frame


def dives(t):
    """He lies beautifully; the referee looks at the clouds."""
    frame = stadium()
    frame.line([(20, 90), (44, 36), (160, 36)], 1.5, WHITE)
    player(frame, 128, 58, INK)
    player(frame, 26 + 14 * share(t, 0, .5), 66, BLUE, t * 9 * (t < .5), ease(t, .8, 1.1))
    player(frame, 46 + 24 * share(t, 0, .6), 76 - 10 * math.sin(math.pi * share(t, .1, .7)), RED,
           arms=.5 + .5 * math.sin(t * 6), tilt=ease(t, .1, .6))
    ball(frame, (58, 76), (146, 80), ease(t, -.6, 2))
    return frame


def flags(t):
    """The linesman, and the bird he may have seen."""
    frame = stadium()
    frame.line([(0, 80), (160, 80)], 1.5, WHITE)
    player(frame, 40, 56, RED, arms=ease(t, 1, 1.3))
    raised = ease(t, 0, .4)
    player(frame, 92, 84, INK, arms=raised)
    hand = 73 - 14 * raised
    frame.line([(99, hand), (99, hand - 20)], 1.5, WHITE)
    frame.line([(100 + i * 4, hand - 15 + 1.5 * math.sin(t * 12 + i)) for i in range(5)], 10, YELLOW)
    x, wing = 175 - 190 * share(t, 2.4, 5), 6 * math.sin(t * 14)
    frame.line([(x - 8, 38 + wing), (x, 40), (x + 8, 38 + wing)], 2.2, INK)
    frame.ball(x, 40, 3, INK)
    return frame


def wins(t):
    joy = ease(t, .6, 1)
    frame = stadium(cheer=joy, t=t)
    for i, (x, y) in enumerate(((16, 54), (112, 50), (122, 84))):
        player(frame, x, y, BLUE, tilt=ease(t, 3.4 + .5 * i, 3.9 + .5 * i))
    for i, (x, y) in enumerate(((62, 62), (92, 68), (40, 80), (74, 84))):
        player(frame, x, y, RED, (t * 6 + i) * joy, joy)
    for i in range(30 if joy > .5 else 0):
        frame.box(i * 37 % 160 + 3 * math.sin(t * 4 + i), (i * 23 + t * 22) % 90, 2.5, 2.5, (YELLOW, WHITE, RED)[i % 3])
    return frame


def runs(t):
    """Round a man and round a snowdrift, where the ball stays."""
    pan = 55 * min(t, 3.5)
    frame = stadium(pan=pan)
    frame.line([(0, 87), (160, 87)], 1.5, WHITE)
    swerve = math.sin(math.pi * share(t, 1.6, 2.6)) - math.sin(math.pi * share(t, 2.7, 3.6))
    x, drift = 50 + 66 * ease(t, 3.4, 4.5), 250 - pan
    player(frame, 178 - pan, 70, BLUE, arms=ease(t, 1.6, 1.9), tilt=ease(t, 2, 2.4))
    player(frame, x, 74 + 9 * swerve, RED, t * 9 * (t < 4.4), ease(t, 4.4, 4.7))
    for aside, size, colour in ((0, 1, "#a9bfdc"), (-3, .86, WHITE)):
        bow = [(i / 12 * math.pi, math.sin(i / 12 * math.pi) ** 1.3) for i in range(13)]
        frame.shape([(drift + aside - 27 * size * math.cos(turn), 84 - 22 * size * high) for turn, high in bow], colour)
    ball(frame, (min(x + 9, drift - 17), 72 + 9 * max(swerve, 0) + 6 * ease(t, 2.8, 3.1)))
    return frame


def loses(t):
    """Forty men look for the ball. It follows one of them."""
    frame = stadium()
    if t < 1.3:
        x = 40 + 90 * share(t, 0, 1.1)
        player(frame, x, 76, RED, t * 9 * (t < 1.1), ease(t, 1.1, 1.25))
        ball(frame, (min(x + 9, 78), 78))
        return frame
    for row, ahead in enumerate((1, -1)):
        for i in range(8):
            x = (i * 25 + row * 9 + ahead * 16 * t) % 200 - 20
            player(frame, x, 51 + row * 18, (RED, BLUE, BLUE, RED, INK)[(i + row) % 5], t * 6 + i, tilt=.2 * ahead)
    x = 146 - 30 * (t - 1.3)
    player(frame, x, 88, YELLOW, t * 6, tilt=-.2)
    ball(frame, (x + 17, 86))
    return frame


def attacks(t):
    """To the left, to the right, and to a passing bird."""
    lost = ease(t, 3.1, 3.4)
    frame = stadium()
    left, right, middle = (28, 60), (132, 60), (50 + 30 * share(t, 0, .9), 80)
    for (x, y), kicks in ((left, 1.85), (right, 2.75), (middle, 1)):
        player(frame, x, y, RED, t * 9 * (y == 80 and t < .9), lost, -.25 * math.sin(math.pi * share(t, kicks - .1, kicks + .25)))
    player(frame, 104, 74, BLUE, arms=lost)
    feet = [(x + 8, y - 2) for x, y in (middle, left, right)]
    bird = 200 * share(t, 2.7, 5) - 12
    if t < 1.85:
        ball(frame, feet[0], feet[1], share(t, 1, 1.5), 6)
    elif t < 2.75:
        ball(frame, feet[1], feet[2], share(t, 1.85, 2.45), 12)
    else:
        ball(frame, feet[2], (max(bird, 57), 40), share(t, 2.75, 3.5), 16 * (t < 3.5))
    wing = 6 * math.sin(t * 14)
    frame.line([(bird - 9, 30 + wing), (bird, 32), (bird + 9, 30 + wing)], 2.4, INK)
    frame.ball(bird, 32, 3.2, INK)
    return frame


def trembles(t):
    """One minute left: the clock, and those who can hardly look."""
    if t < 1.3:
        frame = Frame(*CLOSE, NIGHT)
        frame.ball(80, 45, 38, INK)
        frame.ball(80, 45, 35, WHITE)
        frame.shape([(80, 45), (76.5, 12), (80, 11), (83.5, 12)], RED)
        for i in range(12):
            sin, cos = math.sin(i * math.pi / 6), math.cos(i * math.pi / 6)
            frame.line([(80 + 28 * sin, 45 - 28 * cos), (80 + 32 * sin, 45 - 32 * cos)], 2.5, INK)
        tick = (int(t * 4) - 6) * math.pi / 30
        frame.line([(80, 45), (80 + 27 * math.sin(tick), 45 - 27 * math.cos(tick))], 3, INK)
        frame.ball(80, 45, 3.5, INK)
        return frame
    frame = Frame(*CLOSE, SKY)
    fear = ease(t, 2.5, 2.7)
    for row in range(3):
        frame.box(0, 34 + row * 28, 160, 90, NIGHT)
        risen = ease(t, 1.35 + row * .15, 1.7 + row * .15)
        for i in range(7):
            x = i * 27 + row % 2 * 13 - 8 + 1.8 * fear * (-1) ** (i + row + int(t * 8))
            y = 36 + row * 28 - 13 * risen
            shirt = (RED, YELLOW, "#f3ebdd", BLUE)[(i * 7 + row) % 4]
            frame.line([(x, y + 16), (x, 90)], 18, shirt)
            frame.ball(x, y, 10, "#5b3220")
            frame.ball(x, y + 2, 9, SKIN)
            for side in (-1, 1):
                frame.ball(x + side * 3.4, y + 1, 1.5, INK)
                hand = (x + side * (11 - 8 * fear), y + 24 - 17 * fear)
                frame.line([(x + side * 10, y + 18), hand], 4, shirt)
                frame.ball(*hand, 3.4, "#e09c74")
    return frame


def half_time(t):
    """Tea with lemon."""
    frame = Frame(*CLOSE, NIGHT)
    frame.ball(80, 76, 36, "#dfe8f5", .16)
    frame.line([(102 + 10 * math.cos(i * math.pi / 6), 56 + 10 * math.sin(i * math.pi / 6)) for i in range(13)], 4, WHITE)
    frame.ball(60, 38, 11, YELLOW)
    frame.ball(60, 38, 8, "#f8e08a")
    frame.box(58, 42, 44, 22, WHITE)
    frame.ball(80, 64, 22, WHITE, .55)
    frame.ball(80, 42, 22, "#8a4a22", .18)
    frame.box(58, 53, 44, 4, RED)
    for x in (74, 84, 94):
        frame.line([(x + 3 * math.sin(i * .9 - t * 5 + x), 34 - i * 3) for i in range(8)], 1.6, "#dfe8f5")
    return frame


flip_book("Football_Frames", 10, midfield)
for call, seconds, scene in (("Goal", 7, scores), ("Miss", 5, misses), ("Save", 5, saves), ("Blunder", 5, blunders),
                             ("Chance", 6, dives), ("Flag", 5, flags), ("Win", 7, wins), ("Break", 5, half_time),
                             ("Run", 5, runs), ("Loss", 5, loses), ("Attack", 5, attacks), ("Danger", 5, trembles)):
    flip_book("FootballTV/" + call, seconds, scene)
