// Snow that was just broken or pressed: lighter than what lies about, so that it shows against it.
#define FIGURE

void surface(inout Surface s) {
    float crumbs = noise(at * 9.) * .6 + noise(at * 31.) * .4;
    s.color *= .88 + .16 * crumbs;
    s.glow += s.color * dot(thing[4].rgb, vec3(.08));
    s.snow = 1.;
}
