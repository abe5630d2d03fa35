// Twisted rope on a ribbon: round, with slanting strands.
#define UNLIT
void surface(inout Surface s) {
    float across = at.y * 2. - 1., strand = abs(fract(at.x * 6. + across * .35) * 2. - 1.);
    vec3 light = (thing[2].rgb + thing[4].rgb * 2. + thing[5].rgb) * .25 + sunColor.rgb * .3;
    s.color *= light * (1. - .45 * across * across) * (1. - .5 * strand * strand * strand);
}
