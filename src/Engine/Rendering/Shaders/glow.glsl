// Gives light and takes none: lamps, embers, lit windows.
#define UNLIT
void surface(inout Surface s) {
    s.color *= mix(1.6, 2. * snow.w, min(thing[1].x, 1.));      // steady in rooms, outside as the hour has it
}
