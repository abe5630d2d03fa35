// What a window shows from inside: the sky, firs beyond a fence, and somebody else's lamp.
#define UNLIT
void surface(inout Surface s) {
    vec3 d = normalize(place - eye.xyz);
    float around = atan(d.x, d.z);
    vec3 horizon = skyColor(normalize(vec3(d.x, .02, d.z)));
    vec3 c = skyColor(d) * fall(-.1, .9, d.y);

    float far = .05 + .02 * sin(around * 5. + 1.), near = .02 + .03 * sin(around * 4. + 4.);
    c = mix(c, mix(fog.rgb, horizon, .25), firs(vec2(around * 42., (d.y - far) * 24.), 3., .05) * .9);
    c = mix(c, fog.rgb * vec3(.30, .34, .42), firs(vec2(around * 15., (d.y - near) * 8.5), 9., .02));

    // Lamps of the neighbours, between the trees.
    vec2 house = vec2(around * 5., 0), p = vec2((fract(house.x) - .5) / 5., d.y - .022);
    float lit = step(.62, hash(floor(house))) * step(abs(p.x), .011) * step(abs(p.y), .013) * step(.0015, abs(p.x)) * step(.0015, abs(p.y - .004));
    c = mix(c, vec3(1.5, .75, .22), lit);

    vec3 ground = mix(ambientUp.rgb * vec3(.8, .78, .92), horizon, .35 * exp(d.y * 14.));
    c = mix(c, ground, fall(-.004, .004, d.y));
    s.color = vec3(0);
    s.glow = c;
}
