"""The tank game, seen from above: two tanks that take aim for ever, and a scene for each sound in sounds/tanks, in time with it.

    /usr/bin/python3 pictures/tanks.py          writes assets/pictures/
"""
import math

from flipbook import INK, RED, WHITE, YELLOW, Frame, flip_book, share

OURS, THEIRS, WRECK = ("#5c6e4e", "#46563a"), ("#a8703f", "#6e4426"), ("#3a3638", INK)
LOOP = 4                                        # seconds


def places(t):
    turn = t / LOOP * 2 * math.pi
    return (50 + 8 * math.sin(turn), 78), (146 - 6 * math.sin(turn), 38)


def tank(frame, place, aim, paint):
    x, y = place
    gun = math.atan2(aim[1] - y, aim[0] - x)
    for side in (-8, 8):
        frame.line([(x - 11, y + side), (x + 11, y + side)], 5, INK)
    frame.line([(x - 9, y), (x + 9, y)], 12, paint[0])
    frame.line([place, (x + 17 * math.cos(gun), y + 17 * math.sin(gun))], 3, paint[1])
    frame.ball(x, y, 6, paint[1])


def meadow(t, ours=OURS, theirs=THEIRS, aim=None, health=.75):
    frame = Frame(192, 120, "#8fae62")
    for i in range(26):
        frame.ball(i * 53 % 192, i * 37 % 118, 3 + i % 3, "#7d9c53")
    for x, y in ((22, 26), (84, 18), (110, 98), (172, 88)):
        frame.ball(x, y, 8, "#2f6b4f")
        frame.ball(x - 3, y - 3, 5, "#3d8260")
    turn = t / LOOP * 2 * math.pi
    own, enemy = places(t)
    x, y = aim = aim or (enemy[0] + 14 * math.sin(2 * turn), enemy[1] + 20 * math.sin(turn))
    tank(frame, own, aim, ours)
    tank(frame, enemy, own, theirs)
    for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)):                       # his sights
        frame.line([(x + 5 * dx, y + 5 * dy), (x + 12 * dx, y + 12 * dy)], 1.4, RED)
    frame.box(6, 108, 60, 6, INK)
    frame.box(7, 109, 58 * health, 4, "#4fa653" if health > .5 else RED)
    return frame


def shell(frame, start, end, flown):
    if not 0 < flown < 1:
        return
    if flown < .3:
        frame.ball(*(a + (b - a) * .2 for a, b in zip(start, end)), 7, "#ffb04a")
    frame.ball(*(a + (b - a) * (.2 + .8 * flown) for a, b in zip(start, end)), 2.5, WHITE)


def burst(frame, place, grown, size=1):
    if not 0 < grown < 1:
        return
    for i in range(9):
        reach = size * (4 + 22 * grown)
        frame.ball(place[0] + reach * math.cos(i * .7), place[1] + reach * math.sin(i * .7), size * 11 * (1 - grown), ("#ff8a30", YELLOW, WHITE)[i % 3])


def smoke(frame, place, t):
    for i in range(4):
        risen = (t * .8 + i / 4) % 1
        frame.ball(place[0] + 10 * risen, place[1] - 28 * risen, 3 + 5 * math.sin(math.pi * risen), "#8d8c98")
    frame.ball(*place, 3 + int(t * 8) % 2, "#ff8a30")


def hit(t):
    own, enemy = places(0)
    frame = meadow(0, theirs=WRECK if t > .95 else THEIRS)
    shell(frame, own, enemy, share(t, .5, .95))
    if t > .95:
        smoke(frame, enemy, t)
    burst(frame, enemy, share(t, .95, 1.8))
    return frame


def miss(t):
    """A bush has to pay for it."""
    bush = (172, 88)
    own, enemy = places(0)
    frame = meadow(0, aim=tuple(a + (b - a) * share(t, .2, .5) for a, b in zip(enemy, bush)))
    shell(frame, own, bush, share(t, .5, 1.5))
    if t > 1.5:
        frame.ball(*bush, 9, WRECK[0])
        smoke(frame, bush, t)
    burst(frame, bush, share(t, 1.5, 2.1), .6)
    return frame


def lost(t):
    own, enemy = places(0)
    frame = meadow(0, ours=WRECK if t > .18 else OURS, health=.75 * (1 - share(t, .18, .8)))
    shell(frame, enemy, own, share(t, 0, .25))
    if t > .18:
        smoke(frame, own, t)
    burst(frame, own, share(t, .18, 1.1))
    return frame


flip_book("Tanks", LOOP, meadow)
for sound, scene in (("Hit", hit), ("Miss", miss), ("Lost", lost)):
    flip_book("TankGame/" + sound, 5, scene)
