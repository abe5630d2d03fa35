// What the boy holds gets the light of a figure: it is never a dark shape against the snow.
#define FIGURE

void surface(inout Surface s) {
    s.color *= grain(at);
    s.glow += s.color * dot(thing[4].rgb, vec3(.07));
}
