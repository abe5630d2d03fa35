// Deep snow on the ground, pressed down where somebody walked.
void surface(inout Surface s) {
    s.snow = 1.;
#ifdef PRINTS
    vec2 q = place.xz * prints.x, away = abs(place.xz - prints.yz) * prints.x * 2.;
    float e = prints.w, here = texture(printMap, q).r;
    vec2 slope = vec2(texture(printMap, q + vec2(e, 0)).r, texture(printMap, q + vec2(0, e)).r) - here;
    float k = fall(.85, .98, max(away.x, away.y));
    s.normal = normalize(s.normal + vec3(slope.x, 0, slope.y) * 2.6 * k);
    s.color *= mix(vec3(1), vec3(.62, .72, .92), clamp(1. - 2. * here, 0., 1.) * k);
#endif
}
