// Snow on the yard's paths. Vertex red is its thickness in metres, green how near the middle of the path is.
// Where the mask says so it sinks to the trodden ground.
uniform sampler2D _ClearMask, _IceMask;     // red: 1 full snow; 1 ice
uniform vec4 _MaskArea;                     // x and z of the masks' corner, 1 / size

// Soft over two pixels: blocks end in a slope, not in a step.
float soft(sampler2D mask, vec2 at) {
    vec2 size = vec2(textureSize(mask, 0)), p = (at - _MaskArea.xy) * _MaskArea.zw * size - .5, b = floor(p), f = p - b;
    vec2 q = (b + .5) / size, e = 1. / size;
    return mix(mix(textureLod(mask, q, 0.).r, textureLod(mask, q + vec2(e.x, 0), 0.).r, f.x),
        mix(textureLod(mask, q + vec2(0, e.y), 0.).r, textureLod(mask, q + e, 0.).r, f.x), f.y);
}

float fullness(vec2 at) { return soft(_ClearMask, at) * (1. - textureLod(_IceMask, (at - _MaskArea.xy) * _MaskArea.zw, 0.).r); }

#ifdef VERTEX
void move(inout vec3 p, inout vec3 facing, vec4 tint) {
    const float trodden = .05, reach = .12;     // share of the thickness that stays; m
    float here = fullness(p.xz);
    vec2 rise = (vec2(fullness(p.xz + vec2(reach, 0)), fullness(p.xz + vec2(0, reach))) - here) / reach;
    p.y -= tint.r * (1. - trodden) * (1. - here);
    facing = normalize(facing - vec3(rise.x, 0, rise.y) * tint.r);
}
#else
// Old footprints, half snowed over: one to a cell. xy: slope, z: depth.
vec3 footprint(vec2 at) {
    at = mat2(.92, .39, -.39, .92) * at;     // the cells must not lie along the paths
    at.x += .5 * floor(at.y / .44);
    vec2 cell = floor(at / .44), r = vec2(hash(cell), hash(cell + 31.)) - .5;
    float turn = r.x * 1.4 + 6.2832 * step(.5, hash(cell + 7.)) * .5, c = cos(turn), s = sin(turn);
    vec2 p = (fract(at / .44) - .5 - r * .3) * .44, q = vec2(c * p.x - s * p.y, s * p.x + c * p.y) / vec2(.075, .15);
    float d = length(q);
    vec2 out_ = d > 0. ? vec2(c * q.x + s * q.y, c * q.y - s * q.x) / d : vec2(0);
    return vec3(out_ * smoothstep(.2, .7, d) * fall(.8, 1.25, d), fall(.5, 1.15, d)) * step(.74, hash(cell + 3.));
}

void surface(inout Surface s) {
    float full = soft(_ClearMask, place.xz), ice = soft(_IceMask, place.xz), cleared = 1. - full;
    float grain = hash(floor(place.xz * 9.)) * .5 + hash(floor(place.xz * 23. + 7.)) * .5;
    vec3 fresh = thing[0].rgb, hard = fresh * vec3(.56, .66, .86) * (.93 + .1 * grain);
    s.color = mix(mix(fresh, hard, smoothstep(.35, .8, cleared)), vec3(.30, .52, .70) * (.92 + .1 * grain), ice);
    float trodden = smoothstep(.1, .55, tint.g) * full * (1. - ice);
    vec3 print = footprint(place.xz) * trodden;
    s.normal = normalize(s.normal - vec3(print.x, 0, print.y) * .55);
    s.color *= mix(vec3(1), vec3(.80, .86, .97), .55 * trodden + .35 * print.z);
    s.color *= 1. - .22 * smoothstep(.1, .5, cleared) * smoothstep(.9, .5, cleared);      // the foot of the bank lies in its own shade
    s.snow = mix(1., .25, max(cleared, ice));
    s.gloss = max(s.gloss, ice);
    if (ice < .5) tread(s);
}
#endif
