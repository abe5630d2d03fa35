// Snow that lies on the ground and must pass for it: drifts against walls, ruts.
#include ground_light

#ifdef VERTEX
void move(inout vec3 p, inout vec3 facing, vec4 tint) { findGroundLight(p); }
#else
void surface(inout Surface s) {
    s.color *= groundLight;
    s.normal = normalize(mix(s.normal, vec3(0, 1, 0), at.x));       // 1 where a drift runs out into level ground
    s.snow = 1.;
    tread(s);
}
#endif
