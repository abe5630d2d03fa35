"""What else the laptop shows: its wallpaper and icons, the error where the tanks were, and the game that the boy installs.

In that game Pelduga, a dumpling in felt boots, runs through six blizzards after pies. No picture has a word in it.

    /usr/bin/python3 pictures/laptop.py         writes assets/pictures/
"""
import math

from flipbook import BLUE, INK, RED, WHITE, YELLOW, Frame, ease, flip_book, share, write

DOUGH, PLEAT, CRUST, BAKED, FELT = "#f8ecd0", "#dcc79c", "#e0953a", "#a85c22", "#6d6670"
KHAKI, DARK_KHAKI, NIGHT, SNOW = "#5c6e4e", "#46563a", "#34407a", "#e8eefc"
GROUND = 98                                     # pixels from the top of the game
BIG_PIE = 4.5                                   # second at which it falls, with its song


def pie(frame, x, y, size=1):
    frame.ball(x, y + size, 7.5 * size, BAKED, .55)
    frame.ball(x, y, 7 * size, CRUST, .55)
    for i in (-3, 0, 3):
        frame.line([(x + (i - 1) * size, y + size), (x + (i + 1) * size, y - 2 * size)], .9 * size, BAKED)


def pelduga(frame, x, feet, size=1, stride=0, mouth=.3, flat=.85):
    """He stands on `feet`; `mouth` from 0 to 1."""
    y = feet - (6 + 13 * flat) * size
    for side in (-1, 1):
        foot = x + side * (4 + 4 * stride) * size
        frame.line([(x + side * 4 * size, y + 8 * size), (foot, feet - 2 * size)], 4.5 * size, FELT)
        frame.ball(foot + 1.5 * size, feet - 2 * size, 4.2 * size, FELT, .55)
    for i in range(9):
        a = math.pi * (i + .5) / 9
        frame.ball(x + 14 * size * math.cos(a), y - 13 * size * flat * math.sin(a), 3.4 * size, PLEAT)
    frame.ball(x, y, 14 * size, DOUGH, flat)
    frame.line([(x - 11 * size, y + 7 * size * flat), (x, y + 10 * size * flat), (x + 11 * size, y + 7 * size * flat)], 3 * size, RED)
    frame.line([(x - 10 * size, y + 7 * size * flat), (x - 20 * size, y + (4 + 3 * stride) * size)], 3 * size, RED)
    for eye, r in ((0, 3.6), (7.5, 2.8)):
        frame.ball(x + eye * size, y - 4 * size * flat, r * size, "#ffffff")
        frame.ball(x + (eye + 1) * size, y - 4 * size * flat, 1.4 * size, INK)
    frame.ball(x - 6 * size, y + size, 2.2 * size, "#f0a9a0")
    frame.ball(x + 4.5 * size, y + 3 * size * flat, (2.2 + 2 * mouth) * size, "#7a2a28", .3 + .6 * mouth)


def village(t, run):
    frame = Frame(192, 120, NIGHT)
    frame.ball(160, 28, 11, "#fbf0c0")
    for i in range(4):
        x = (i * 64 - run * 64 / 3) % 256 - 40
        frame.box(x, 70, 30, 30, "#5a3f3a")
        frame.shape([(x - 5, 72), (x + 15, 52), (x + 35, 72)], "#c3cdf0")
        frame.box(x + 10, 78, 9, 9, YELLOW)
    for i in range(9):
        frame.ball((i * 32 - run * 64) % 288 - 40, GROUND + 10, 24, SNOW, .55)
    frame.box(0, GROUND + 2, 192, 30, SNOW)
    return frame


def blizzard(frame, t):
    for i in range(34):
        x, y = (i * 47 - t * 96 * (1 + i % 2)) % 192, (i * i * 29 + t * 30) % 120
        frame.line([(x, y), (x + 2 + 3 * (i % 2), y - 1)], 1.3, WHITE)
    for i in range(6):                          # the six blizzards: those behind him are golden
        for a in (0, 1.05, 2.1):
            dx, dy = 4.5 * math.sin(a), 4.5 * math.cos(a)
            frame.line([(10 + 12 * i - dx, 10 - dy), (10 + 12 * i + dx, 10 + dy)], 1.5, YELLOW if t > 2 * i + 1.5 else "#7f89bd")


def game(t):
    """He snaps up three pies, is flattened by a huge one, eats his way out, and rolls off twice his size."""
    run = min(t, BIG_PIE) + max(t - 9, 0)
    frame = village(t, run)
    if t < BIG_PIE + .5:
        hop = abs(math.sin(math.pi * t / 1.4)) if t < 4.2 else 0
        for caught in (.7, 2.1, 3.5):
            if t < caught:
                pie(frame, 72 + 80 * (caught - t), 50)
            elif t < caught + .4:
                for i in range(6):
                    frame.ball(72 + 40 * (t - caught) * math.cos(i), 50 + 40 * (t - caught) * math.sin(i), 1.6, YELLOW)
        frame.ball(64, GROUND, 8 + 34 * share(t, 4, 5), "#b9c4e6", .16)
        pelduga(frame, 64, GROUND - 32 * hop, stride=math.sin(t * 15) * (t < 4.2), mouth=hop if t < 4.2 else 1)
        pie(frame, 64, -30 + 108 * share(t, BIG_PIE, BIG_PIE + .5) ** 2, 5.5)
    elif t < 6.2:
        for side in (-1, 1):                    # only his boots stick out
            frame.line([(64 + side * 34, GROUND - 3), (64 + side * 47, GROUND - 6 - 3 * math.sin(t * 22 + side))], 5, FELT)
        pie(frame, 64, 78, 5.5)
    elif t < 9:
        eaten = share(t, 6.2, 8.6)
        size = 1 + .9 * eaten
        pelduga(frame, 64 - 12 * eaten, GROUND, size, mouth=int(t * 10) % 2 if eaten < 1 else 0, flat=.35 + .5 * ease(t, 6.2, 6.6))
        if eaten < 1:
            left = 5.5 * (1 - int(eaten * 6) / 6)
            pie(frame, 82 + 6 * left, GROUND - 4 * left, left)
            for i in range(5):
                frame.ball(84 + 9 * math.sin(t * 31 + i * 2), 66 + 14 * math.cos(t * 23 + i), 1.4, CRUST)
    else:
        bounce = abs(math.sin(math.pi * (t - 9) / .75))
        pelduga(frame, 52 + 190 * share(t, 9.6, 12) ** 2, GROUND - 12 * bounce, 1.9, math.sin(t * 15), .5, .72 + .2 * bounce)
        for i in range(7):
            frame.ball(30 + 22 * i, 60 - 70 * ((t * .6 + i * .37) % 1), 2.5, (RED, YELLOW, "#7fd08a")[i % 3])
    blizzard(frame, t)
    return frame


def tank(frame, x, y, size, hull=KHAKI, turret=DARK_KHAKI, tracks=INK):
    """From the side, standing on (x, y)."""
    def at(*points):
        return [(x + dx * size, y - dy * size) for dx, dy in points]
    frame.line(at((0, 21), (27, 25)), 3.4 * size, turret)
    frame.ball(x - 2 * size, y - 18 * size, 11 * size, turret, .72)
    frame.shape(at((-21, 8), (-17, 17), (16, 17), (23, 8)), hull)
    frame.line(at((-17, 5), (18, 5)), 10 * size, tracks)
    for i in range(-2, 3):
        frame.ball(x + (8.75 * i + .5) * size, y - 5 * size, 5 * size, tracks)
    for i in range(-2, 3):
        frame.ball(x + (8.5 * i + .5) * size, y - 5 * size, 3.2 * size, hull)


def daisy(frame, x, y, r):
    for i in range(7):
        frame.ball(x + r * math.cos(i * .9), y + r * math.sin(i * .9), r * .55, WHITE)
    frame.ball(x, y, r * .6, YELLOW)


def wallpaper():
    """His favourite, out to grass by a pond at sunset."""
    frame = Frame(768, 480, "#2c5486")
    for row in range(48):
        glow = (row / 34) ** 2
        frame.box(0, row * 10, 768, 11, tuple(int(a + (b - a) * min(glow, 1)) for a, b in ((38, 240), (74, 170), (128, 112))))
    frame.ball(660, 318, 52, "#ffe0a0")
    for i in range(27):
        x, high = i * 30, 44 + i * 37 % 34
        frame.shape([(x - 22, 350), (x, 345 - high), (x + 22, 350)], "#2c4a4c")
    frame.box(0, 345, 768, 135, "#4f7a48")
    frame.ball(170, 410, 150, "#7fa6c0", .2)
    tank(frame, 580, 428, 3.6)
    daisy(frame, 684, 337, 10)
    for i in range(16):
        daisy(frame, 350 + i * 97 % 410, 432 + i * 13 % 26, 3.5)
    return frame


def error():
    """A window with the ghost of a tank in it."""
    frame = wallpaper()
    frame.box(152, 92, 480, 310, "#1d2f45")
    frame.box(142, 82, 480, 310, "#f0efe4")
    frame.box(142, 82, 480, 42, RED)
    frame.line([(588, 93), (608, 113)], 4, WHITE)
    frame.line([(608, 93), (588, 113)], 4, WHITE)
    frame.ball(226, 226, 50, RED)
    frame.line([(204, 204), (248, 248)], 13, WHITE)
    frame.line([(248, 204), (204, 248)], 13, WHITE)
    tank(frame, 420, 296, 4.4, "#dddcd2", "#d2d1c8", "#c6c5bd")
    hook = [(548 + 20 * math.cos(a), 166 + 20 * math.sin(a)) for a in (math.radians(d) for d in range(-190, 71, 20))]
    frame.line([*hook, (548, 192), (548, 204)], 10, BLUE)
    frame.ball(548, 222, 7, BLUE)
    frame.box(322, 328, 120, 42, "#8b8f96")
    frame.box(324, 330, 116, 38, "#dcdde0")
    for x in (370, 394):                        # the only button is sorry
        frame.ball(x, 341, 3, INK)
    frame.line([(382 + 15 * math.cos(a), 364 - 12 * math.sin(a)) for a in (math.radians(d) for d in range(20, 161, 20))], 3, INK)
    return frame


def icon(ground, draw):
    frame = Frame(192, 192, ground)
    draw(frame)
    return frame.done()


flip_book("Pelduga", 12, game, rate=10)
write("TanksDeletedError", error().done())
write("laptop/Wallpaper", wallpaper().done())
write("laptop/Tanks", icon("#8fae62", lambda frame: tank(frame, 86, 146, 3.5)))
write("laptop/Pelduga", icon(NIGHT, lambda frame: pelduga(frame, 102, 172, 4.3, .4, .6)))
