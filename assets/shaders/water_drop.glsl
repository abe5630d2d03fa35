// A drop of water: a pale bead with a spark that comes and goes as it falls.
#define UNLIT
void surface(inout Surface s) {
    vec2 e = at * 2. - 1.;
    float r = length(e), spark = fall(.1, .38, length(e - vec2(-.3, .35)));
    float twinkle = step(.8, noise(place.xz * 9. + place.y * 7.));
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .4 * min(thing[1].x, 1.);
    s.color *= max(dot(light, vec3(.33)), .3) *         // in a dim room it would be gravel
        mix(vec3(2., 2.25, 2.35), vec3(.95, 1.5, 1.85), r) + spark * (.5 + 2.5 * twinkle);
    s.alpha = min(1., s.alpha * (1.4 + spark)) * fall(.5, .7, r) * smoothstep(.5, 1.1, distance(eye.xyz, place));
}
