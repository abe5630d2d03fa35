// A room whose light lies in the vertex colours.
#define UNLIT
#define BAKED
const float RINGS_SHARE = .35;      // boards are sawn far from the pith, where rings are wide; as close as in a log they are teeth along an edge

void surface(inout Surface s) {
    s.color *= 2.4 * grain(at * RINGS_SHARE);
}
