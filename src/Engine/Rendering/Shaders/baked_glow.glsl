// A lamp or a fire in a baked room.
#define UNLIT
void surface(inout Surface s) {
    s.color *= 1.6;
}
