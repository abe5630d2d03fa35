// A soft ball of smoke or snow dust in the light of its surroundings. Additive ones are sparks and shine by themselves.
#define UNLIT
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#else
    vec2 e = at * 2. - 1.;
    s.alpha *= fall(.1, 1., dot(e, e));
#endif
#ifndef ADDITIVE
    s.color *= (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
#endif
}
