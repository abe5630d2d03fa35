// A soft ball of smoke or snow dust in the light of its surroundings. Additive ones are sparks and shine by themselves.
#define UNLIT
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#else
    // Large ones are ragged, or a cloud of them would look like soap bubbles.
    vec2 e = at * 2. - 1.;
    float r2 = dot(e, e), lumps = noise(vec2(place.x + place.z, place.y) * 6.);
    s.alpha *= fall(0., 1., r2) * smoothstep(.1, .8, lumps + .45 * (1. - r2));
#ifndef ADDITIVE
    // It thins out towards what it surrounds, which would cut it off. What lies well before it only shares the pixel.
    vec4 pixel = vec4(dFdx(at), dFdy(at));                      // both, for a streak has a width but no length
    float radius = .707 * length(dFdx(place)) * inversesqrt(dot(pixel, pixel));
    s.alpha *= clamp(1.5 * abs(spaceBehind()) / radius - r2, 0., 1.);
#endif
#endif
#ifndef ADDITIVE
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
#ifdef DIRECT
    light = onSnow(light, sunTowards.xyz, min(thing[1].x, 1.));         // rose flakes would be dirt on white snow
#endif
    s.color *= light;
#endif
}
