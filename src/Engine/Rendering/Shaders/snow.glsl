// Snow on roofs, trees and sills. Its crumbs go with the thing.
void surface(inout Surface s) {
    s.snow = 1.;
    s.color *= mix(vec3(.72, .8, .97), vec3(1.08, 1.06, 1.03), clamp(.78 + 2.6 * grain(snowMap, .62), 0., 1.));
}
