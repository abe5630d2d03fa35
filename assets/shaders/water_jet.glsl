// A jet of water on a ribbon: round and clear, with white strands that run along it. It thins out at both ends, the far one in shreds.
#define UNLIT
uniform float _Swell;                       // 0 to 1: how much of its width the water fills

void surface(inout Surface s) {
    float across = at.y * 2. - 1., run = at.x * 3. - eye.w * 9.;
    float strands = noise(vec2(run, across * 3.)) * .6 + noise(vec2(run * 2.3, across * 9.)) * .4;
    float taper = smoothstep(-.12, .1, at.x) * (1. - .5 * smoothstep(.7, 1., at.x));
    float edge = abs(across) / max(_Swell * taper, .01) + (strands - .5) * (.15 + .8 * at.x * at.x);
    float rim = smoothstep(.35, .85, edge), white = max(smoothstep(.45, .62, strands), .8 * rim * rim);
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
    s.color = max(dot(light, vec3(.33)), .3) * mix(vec3(.75, 1.3, 1.65), vec3(2.2, 2.35, 2.45), white) + smoothstep(.74, .84, strands) * .8;
    s.alpha = fall(.72, .92, edge) * mix(.6, .95, white) * fall(.8 + .15 * strands, 1., at.x);
}
