// Gives light and takes none: lamps, embers, lit windows.
#define UNLIT
void surface(inout Surface s) {
    s.color *= 2. * snow.w;
}
