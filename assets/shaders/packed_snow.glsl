// Snow that was just broken or pressed: lighter than what lies about, so that it shows against it.
#define FIGURE

void surface(inout Surface s) {
    float crumbs = noise(at * 9.) * .6 + noise(at * 31.) * .4;
    vec2 lumps = vec2(noise(at * 5.), noise(at * 5. + 17.)) - .5;
    s.color *= grain(at) * (.84 + .22 * crumbs);
    if (at != vec2(0)) s.normal = normalize(s.normal + vec3(lumps.x, 0, lumps.y) * .7);
    s.glow += s.color * dot(thing[4].rgb, vec3(.08));
    s.snow = 1.;
}
