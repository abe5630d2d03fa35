// A jet of water on a ribbon: strands that run along it and tear apart towards its end, with glints on them.
#define UNLIT
uniform float _Swell;                       // 0 to 1: how much of its width the water fills

void surface(inout Surface s) {
    float across = at.y * 2. - 1., run = at.x * 3. - eye.w * 9.;
    float strands = noise(vec2(run, across * 4.)) * .6 + noise(vec2(run * 2.3, across * 11.)) * .4;
    float edge = abs(across) / max(_Swell, .01) + (strands - .5) * (.3 + .9 * at.x);
    float glint = smoothstep(.68, .8, strands);
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
    s.color = dot(light, vec3(.33)) * mix(vec3(.05, .45, 1.1), vec3(.9, 1.7, 2.1), max(strands * strands, pow(min(abs(edge), 1.), 4.))) + glint * 1.4;
    s.alpha = fall(.7, .9, edge) * (.85 + .15 * glint) * fall(.85, 1., at.x);
}
