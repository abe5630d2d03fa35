// Snow on the yard's paths: trodden between two banks. Vertex red is its thickness in metres, green the distance from the
// path's line in widths of a path, blue how much it was trodden.
#include ground_light

#ifdef VERTEX
void move(inout vec3 p, inout vec3 facing, vec4 tint) { findGroundLight(p); }
#else
#include trodden

void surface(inout Surface s) {
    vec2 hills = trodden();
    s.color = thing[0].rgb * groundLight;
    s.snow = 1.;
    trample(s, tint.g * 2., hills.x, hills.y, tint.b);
    tread(s);
}
#endif
