// Snow on roofs, trees and sills. Its crumbs go with the thing.
const vec3 eave = vec3(.70, .67, .87), ridge = vec3(.87, .78, .65);     // the low sun warms what lies high up
void surface(inout Surface s) {
    s.snow = 1.;
#ifdef DIRECT
    const float afar = 1.3;
#else
    const float afar = .4;
#endif
    float strength = mix(2.6, afar, smoothstep(5., 20., distance(eye.xyz, place)));   // from afar only lumps are left, and they repeat
    s.color *= mix(vec3(.72, .8, .97), vec3(1.08, 1.06, 1.03), clamp(.78 + strength * grain(snowMap, .62), 0., 1.));
    s.color *= mix(vec3(1), mix(eave, ridge, smoothstep(4.5, 10., place.y)), smoothstep(2.6, 3.6, place.y));
}
