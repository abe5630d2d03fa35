// Polished brass in a baked room. Wherever it stands, it mirrors a lamp above it, windows all round and a dark floor.
#define UNLIT
#define BAKED
const float ALL_ROUND = 5.;   // windows

void surface(inout Surface s) {
    vec3 r = reflect(normalize(place - eye.xyz), s.normal);
    vec3 e = mix(vec3(.20, .12, .10), vec3(1., .82, .66), smoothstep(-.35, .12, r.y));
    e = mix(e, vec3(.42, .30, .26), smoothstep(.3, .62, r.y));

    float across = abs(fract(atan(r.z, r.x) * ALL_ROUND / 6.2832 + .2) - .5), up = r.y - .16;
    float window = fall(.10, .14, across) * fall(.22, .30, abs(up)) * smoothstep(.008, .024, across) * smoothstep(.01, .05, abs(up - .06));
    float lamp = smoothstep(.80, .93, r.y);
    s.color = s.color * (1.5 * e + vec3(2.6, 2.8, 3.4) * window + 4. * lamp) + vec3(.16, .17, .22) * window + vec3(.5, .42, .3) * lamp;
}
