"""The bath towel as it hangs between his hands: white terry with the red stripes of the folded one."""
from flipbook import RED, WHITE, Frame, write

towel = Frame(256, 128, WHITE)
for x in range(0, 256, 4):
    for y in range(0, 128, 4):
        towel.ball(x + y % 8 // 2, y, .9, "#e6e0d2")
for x in (18, 34, 212, 228):
    towel.box(x, 0, 10, 128, RED)
for y in range(4, 128, 12):
    for x in (58, 198):
        towel.shape([(x - 5, y), (x, y - 5), (x + 5, y), (x, y + 5)], RED)
write("Towel", towel.done())
