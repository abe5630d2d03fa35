// Snow on the yard's paths: trodden between two banks. Vertex red is its thickness in metres, green the distance from the
// path's line in widths of a path. Where the mask says so it sinks to the paving.
uniform sampler2D _ClearMask, _IceMask;     // red: 1 full snow; 1 ice
uniform vec4 _MaskArea;                     // x and z of the masks' corner, 1 / size
#include ground_light

float soft(sampler2D mask, vec2 at) { return textureLod(mask, (at - _MaskArea.xy) * _MaskArea.zw, 0.).r; }

#ifdef VERTEX
// The banks stay as they are, so the sides of a cleared path run smoothly whichever way it crosses the mask's pixels.
float gone(vec2 at, float aside) { return max(1. - soft(_ClearMask, at), .8 * soft(_IceMask, at)) * fall(.9, 1.12, aside); }

void move(inout vec3 p, inout vec3 facing, vec4 tint) {
    const float stays = .06, reach = .12;       // share of the thickness; m
    float aside = tint.g * 2., here = gone(p.xz, aside);
    vec2 sink = (vec2(gone(p.xz + vec2(reach, 0), aside), gone(p.xz + vec2(0, reach), aside)) - here) / reach;
    p.y -= tint.r * (1. - stays) * here;
    facing = normalize(facing + vec3(sink.x, 0, sink.y) * tint.r);
    findGroundLight(p);
}
#else
// A shallow trough between its banks. Bright snow hides a tint, so the low sun also reaches less of it.
void trample(inout Surface s, float aside, float patches, float amount) {
    float lane = fall(.74, 1.02, aside + (patches - .5) * .16) * amount, foot = lane * smoothstep(.45, .85, aside);
    s.color *= mix(vec3(1), vec3(.51, .65, .92) * (.88 + .24 * patches), lane) * (1. - .3 * foot);
    s.normal = normalize(s.normal - vec3(sunTowards.x, 0, sunTowards.z) * .2 * lane);
}

// Rounded bricks in rows, with snow in the joints and what the shovel left on them.
void pave(inout Surface s, float aside, float patches, float amount) {
    vec2 p = place.xz / vec2(.45, .3);
    p.x += .5 * floor(p.y) + .3 * hash(vec2(floor(p.y), 1));
    vec2 brick = floor(p), q = (fract(p) - .5) * vec2(.56, .37), corner = max(abs(q) - vec2(.19, .095), 0.);
    float edge = length(corner), far = smoothstep(.01, .09, fwidth(place.x) + fwidth(place.z)), kind = hash(brick);
    vec3 stone = mix(mix(vec3(.50, .20, .11), vec3(.60, .36, .19), kind), vec3(.33, .25, .24), step(.78, hash(brick + 9.)));
    float left = smoothstep(.6, 1., patches * .75 + noise(place.xz * 7.) * .2 + smoothstep(.7, 1., aside) * .8);
    float bare = mix(fall(.062, .082, edge + left * .08), .74, far) * (1. - left) * amount;
    s.color = mix(s.color * mix(1., .82, amount), stone * (1.05 - 3. * edge * (1. - far)), bare);
    s.normal = normalize(s.normal + vec3(corner * sign(q), 0).xzy * 5. * bare * (1. - far));
    s.snow = 1. - amount * (1. - left);
}

// Poured water: dark where it is deep, with frost in streaks, and the sky in it.
void glaze(inout Surface s, float patches, float amount) {
    vec3 towards = normalize(place - eye.xyz);
    float frost = fall(0., .035, abs(noise(place.xz * 1.1 + 5.) - .5)) * .35 + patches * .25;
    s.color = mix(s.color, mix(vec3(.16, .46, .62), vec3(.75, .9, .97), frost), amount);
    s.glow += amount * skyColor(reflect(towards, normalize(vec3(patches * .1, 1, 0)))) * (.06 + .7 * pow(max(1. + towards.y, 0.), 4.));
    s.snow *= 1. - amount;
}

// Where the shovel stopped: a steep face with the scores of its blade, a bright lip above and a shadow at its foot.
void cut(inout Surface s, float aside, float ragged) {
    const float reach = .1;     // m
    float open = (1. - soft(_ClearMask, place.xz)) * fall(.9, 1.12, aside);
    vec2 rise = vec2(soft(_ClearMask, place.xz + vec2(reach, 0)) - soft(_ClearMask, place.xz - vec2(reach, 0)),
        soft(_ClearMask, place.xz + vec2(0, reach)) - soft(_ClearMask, place.xz - vec2(0, reach)));
    float level = open + ragged * .3;
    float face = smoothstep(.2, .24, level) * fall(.74, .8, level), lip = smoothstep(.02, .16, open) * fall(.2, .24, level);
    float scores = noise(place.xz * 19.) * .6 + .4 * noise(vec2(level * 14., 3));
    s.color = mix(s.color, thing[0].rgb * mix(vec3(.5, .66, .98), vec3(.24, .36, .72), level) * (.8 + .4 * scores), face);
    s.color = mix(s.color, thing[0].rgb * 1.15, lip);
    s.color *= 1. - .35 * smoothstep(.74, .8, level) * fall(.8, 1., open);
    s.normal = normalize(s.normal - vec3(rise.x, 0, rise.y) * face);
}

void wear(inout Surface s, float aside) {
    float patches = noise(place.xz * 1.7), ragged = (noise(place.xz * 4.) - .5) * .4, inside = fall(.9, 1., aside + ragged * .1);
    float cleared = smoothstep(.6, .85, 1. - soft(_ClearMask, place.xz) + ragged * .5);
    vec2 wander = sin(place.zx * vec2(1.9, 2.3) + 1.3 * sin(place.xz * 1.1)) * .28;      // m: the blocks are square, what froze is not
    float ice = smoothstep(.35, .65, soft(_IceMask, place.xz + wander) + ragged * .3) * inside;
    if (cleared < 1.) trample(s, aside, patches, (1. - cleared) * (1. - ice));
    if (cleared * inside > 0.) pave(s, aside, patches, cleared * inside);
    if (soft(_ClearMask, place.xz) < 1.) cut(s, aside, ragged);
    if (ice > 0.) glaze(s, patches, ice);
}

void surface(inout Surface s) {
    float aside = tint.g * 2.;
    s.color = thing[0].rgb * groundLight;
    s.snow = 1.;
    if (aside < 1.15) wear(s, aside);
    if (s.snow > .5) tread(s);
}
#endif
