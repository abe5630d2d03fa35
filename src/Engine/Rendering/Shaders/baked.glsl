// A room whose light lies in the vertex colours.
#define UNLIT
#define BAKED

void surface(inout Surface s) {
    s.color *= 2.4;
#ifdef GRAIN
    s.color *= grain(vec2(.15 * grainPlace.x, grainPlace.y - 1.));      // boards are sawn far above the pith: their rings are nearly level, and no teeth along an edge
#endif
}
