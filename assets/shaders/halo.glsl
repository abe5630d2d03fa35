// The frosty air that glows round a lamp: a ball, brightest where one looks through most of it.
#define UNLIT
void surface(inout Surface s) {
    vec3 towards = eye.xyz - place;
    float through = max(dot(s.normal, normalize(towards)), 0.), rim = sqrt(1. - min(through * through, 1.));
    s.alpha *= pow(1. - rim, 2.5) * smoothstep(.2, 2., length(towards));
}
