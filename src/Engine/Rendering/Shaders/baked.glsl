// A room whose light lies in the vertex colours.
#define UNLIT
#define BAKED
void surface(inout Surface s) {
    s.color *= 2.4 * grain(at);
}
