// The frosty air that glows round a lamp: a ball, brightest where one looks through most of it.
#define UNLIT
uniform float _Radius;      // m

#ifdef VERTEX
// Pressed flat just before the lantern, or it would show on a gate that stands in front of it.
void move(inout vec3 p, inout vec3 facing, vec4 tint) {
    const float before = .3;        // m
    vec3 lamp = p - normalize(facing) * _Radius, towards = normalize(eye.xyz - lamp);
    p -= towards * (dot(p - lamp, towards) - before);
}
#else
void surface(inout Surface s) {
    vec3 towards = eye.xyz - place;
    float through = max(dot(s.normal, normalize(towards)), 0.), rim = sqrt(1. - min(through * through, 1.));
    s.alpha *= pow(1. - rim, 2.5) * smoothstep(.2, 2., length(towards));
}
#endif
