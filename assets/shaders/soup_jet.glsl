// Thick soup on its way down, on a ribbon: round, with a gleam along it, and in lumps towards its end.
#define UNLIT
void surface(inout Surface s) {
    float across = at.y * 2. - 1., run = at.x * 3.5 - eye.w * 7.;
    float lumps = noise(vec2(run, across * 1.6)) * .7 + noise(vec2(run * 2.7, across * 4.)) * .3;
    float edge = abs(across) + (lumps - .5) * (.25 + .5 * at.x);
    float bulge = sqrt(max(0., 1. - across * across));
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
    float gleam = fall(.0, .16, abs(across + .38 + .3 * (lumps - .5))) * smoothstep(.35, .6, lumps);
    s.color = s.color * dot(light, vec3(.33)) * mix(1.3, 3.8, bulge) * (.7 + .6 * lumps) + gleam * .35 * dot(light, vec3(.33));
    s.alpha = fall(.78, .9, edge);
}
