// The middle of a path. Its patches, and how ragged its edge is:
vec2 trodden() { return texture(waveMap, place.xz * 1.7 / WAVES).ba * vec2(1, .4) - vec2(0, .2); }

// A shallow trough between its banks. Bright snow hides a tint, so the low sun also reaches less of it.
void trample(inout Surface s, float aside, float patches, float ragged, float amount) {
    float lane = fall(.74, 1.02, aside + (patches - .5) * .2 + ragged * .4) * amount, foot = lane * smoothstep(.45, .85, aside);
    s.color *= mix(vec3(1), vec3(.51, .65, .92) * (.88 + .24 * patches), lane) * (1. - .3 * foot);
    s.normal -= vec3(sunTowards.x, 0, sunTowards.z) * .2 * lane;
}
