// Polished brass in a baked room. Wherever it stands, it mirrors a lamp above it, windows all round and a dark floor.
#define UNLIT
#define BAKED
const float ALL_ROUND = 5.;   // windows

void surface(inout Surface s) {
    vec3 r = reflect(normalize(place - eye.xyz), s.normal);
    vec3 e = mix(vec3(.20, .12, .10), vec3(1., .82, .66), smoothstep(-.35, .12, r.y));
    e = mix(e, vec3(.42, .30, .26), smoothstep(.3, .62, r.y));

    float across = abs(fract(atan(r.z, r.x) * ALL_ROUND / 6.2832 + .2) - .5), up = r.y - .16;
    float window = fall(.02, .20, across) * fall(.14, .34, abs(up));      // brushed, not a mirror: without hard edges
    float lamp = smoothstep(.80, .93, r.y);
    s.color = s.color * (1.5 * e + vec3(1.7, 1.8, 2.1) * window + 4. * lamp) + vec3(.10, .11, .14) * window + vec3(.5, .42, .3) * lamp;
}
