// Bright light spreads: first down through ever smaller pictures, then up again.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec4 step_;                         // one texel of the source; threshold, 0: none; strength
#ifdef DOWN
vec3 bright(vec2 at) {
    vec3 c = texture(picture, at).rgb;
    if (step_.z <= 0.) return c;
    c = min(c, vec3(12));
    float most = max(c.r, max(c.g, c.b)), k = clamp(most - step_.z + .3, 0., .6);
    return c * (max(k * k / 1.2, most - step_.z) / max(most, 1e-4));
}
void main() {
    vec2 h = step_.xy;
    result = vec4((bright(uv + h) + bright(uv - h) + bright(uv + vec2(h.x, -h.y)) + bright(uv + vec2(-h.x, h.y))) * .25, 1.);
}
#else
vec3 at(float x, float y) { return texture(picture, uv + vec2(x, y) * step_.xy).rgb; }
void main() {
    vec3 c = at(0., 0.) * 4. + (at(1., 0.) + at(-1., 0.) + at(0., 1.) + at(0., -1.)) * 2. + at(1., 1.) + at(-1., -1.) + at(1., -1.) + at(-1., 1.);
    result = vec4(c * (step_.w / 16.), 1.);
}
#endif
