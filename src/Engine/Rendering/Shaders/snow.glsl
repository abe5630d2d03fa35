// Snow on roofs, trees and sills. Its crumbs go with the thing.
const vec3 eave = vec3(.70, .67, .87), ridge = vec3(.87, .78, .65);     // the low sun warms what lies high up
const vec3 needles = vec3(.03, .12, .11);
void surface(inout Surface s) {
    s.snow = 1.;
#ifdef DIRECT
    const float afar = 1.3;
#else
    const float afar = .4;
#endif
    float strength = mix(2.6, afar, smoothstep(5., 20., distance(eye.xyz, place)));   // from afar only lumps are left, and they repeat
    float crumbs = grain(snowMap, .62);
    s.color *= mix(vec3(.67, .76, .96), vec3(1.13, 1.1, 1.04), clamp(.72 + strength * crumbs, 0., 1.));
    s.color *= mix(vec3(1), mix(eave, ridge, smoothstep(4.5, 10., place.y)), smoothstep(2.6, 3.6, place.y));

#ifdef CUT_OUT
    // How thinly it lies on branches is told by a texture coordinate: see trees.py. Far versions have too few corners for that.
    float thin = -at.x * (1. + 2.2 * crumbs) * fall(12., 50., distance(eye.xyz, place));
    s.color = mix(s.color, needles, .7 * smoothstep(.25, .5, thin));
    s.alpha = step(thin, .5);
#endif
}
