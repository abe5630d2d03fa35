// Snow on the yard's paths. Vertex red is its thickness in metres; where the mask says so it sinks to the trodden ground.
uniform sampler2D _ClearMask, _IceMask;     // red: 1 full snow; 1 ice
uniform vec4 _MaskArea;                     // x and z of the masks' corner, 1 / size

// Soft over two pixels: blocks end in a slope, not in a step.
float soft(sampler2D mask, vec2 at) {
    vec2 size = vec2(textureSize(mask, 0)), p = (at - _MaskArea.xy) * _MaskArea.zw * size - .5, b = floor(p), f = p - b;
    vec2 q = (b + .5) / size, e = 1. / size;
    return mix(mix(textureLod(mask, q, 0.).r, textureLod(mask, q + vec2(e.x, 0), 0.).r, f.x),
        mix(textureLod(mask, q + vec2(0, e.y), 0.).r, textureLod(mask, q + e, 0.).r, f.x), f.y);
}

float fullness(vec2 at) { return soft(_ClearMask, at) * (1. - soft(_IceMask, at)); }

#ifdef VERTEX
void move(inout vec3 p, inout vec3 facing, vec4 tint) {
    const float trodden = .05, reach = .12;     // share of the thickness that stays; m
    float here = fullness(p.xz);
    vec2 rise = vec2(fullness(p.xz + vec2(reach, 0)) - fullness(p.xz - vec2(reach, 0)),
        fullness(p.xz + vec2(0, reach)) - fullness(p.xz - vec2(0, reach))) / (2. * reach);
    p.y -= tint.r * (1. - trodden) * (1. - here);
    facing = normalize(facing - vec3(rise.x, 0, rise.y) * tint.r);
}
#else
void surface(inout Surface s) {
    float full = soft(_ClearMask, place.xz), ice = soft(_IceMask, place.xz), cleared = 1. - full;
    float grain = hash(floor(place.xz * 9.)) * .5 + hash(floor(place.xz * 23. + 7.)) * .5;
    vec3 fresh = thing[0].rgb, hard = fresh * vec3(.56, .66, .86) * (.93 + .1 * grain);
    s.color = mix(mix(fresh, hard, smoothstep(.35, .8, cleared)), vec3(.30, .52, .70) * (.92 + .1 * grain), ice);
    s.color *= 1. - .22 * smoothstep(.1, .5, cleared) * smoothstep(.9, .5, cleared);      // the foot of the bank lies in its own shade
    s.snow = mix(1., .25, max(cleared, ice));
    s.gloss = max(s.gloss, ice);
}
#endif
