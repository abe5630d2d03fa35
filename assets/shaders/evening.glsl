// What a window shows from inside: the panorama taken before it (art/windows.sh), with flakes and frost.
#define UNLIT
uniform vec4 _Lens;             // where the panorama was taken
uniform vec4 _Span;             // radians that it covers across and upwards
uniform sampler2D _ClearMask;   // red: 1 full snow, 0 a cleared path; green: how much has fallen on it since
uniform vec4 _MaskArea;         // x and z of its corner, 1 / size; 0: no path is seen
uniform vec4 _Low, _High;       // two corners of the porch west of the window; 0: there is none
const float LOGS = .5, POST = .18, EAVES = .83, RAIL = 1.13;    // metres from its edges that logs, post, garland and rail reach
const float FAR = 16.;          // metres: what is not ground is taken to stand this far off, so the view shifts with the viewer

// Where the view meets a plane that many metres outside: x along the wall, y upwards.
vec2 outside(vec3 d, vec3 outwards, float metres) {
    vec3 p = place + d * (metres / max(dot(d, outwards), .05));
    return vec2(dot(p.xz, vec2(outwards.z, -outwards.x)), p.y);
}

// When the panorama was taken, snow lay on all paths. The light that it shows on the snow of a cleared one now falls on bricks.
vec3 paving(vec2 at, vec3 photo) {
    vec2 wavered = at + sin(at.yx * vec2(1.9, 2.3)) * .2, brick = at / vec2(.45, .3);
    vec2 cover = textureLod(_ClearMask, (wavered - _MaskArea.xy) * _MaskArea.zw, 0.).rg;
    float cleared = fall(.3, .6, cover.r) * (1. - .9 * cover.g);
    if (cleared == 0.) return vec3(1);
    float snow = smoothstep(.2, .33, photo.r) * smoothstep(.6, .75, photo.b / max(photo.r, .01));     // and no tree or post before the path
    brick.x += .5 * floor(brick.y);
    vec2 joint = smoothstep(.4, .5, abs(fract(brick) - .5));
    vec3 stone = mix(vec3(.78, .35, .27), vec3(.96, .46, .34), hash(floor(brick)));
    return mix(vec3(1), mix(stone, vec3(.94, .66, .6), max(joint.x, joint.y)), cleared * snow);
}

// Where the view meets the yard, or floor, roof or a side of the porch. w: 2 for its wood, 1 over its rail, else 0.
vec4 endOfView(vec3 d) {
    float toGround = place.y / max(-d.y, .001);
    vec3 far = place + d * min(toGround, FAR);
    if (_High.y == 0.) return vec4(far, 0);

    vec3 toSides = max((_Low.xyz - place) / d, (_High.xyz - place) / d);
    vec3 p = place + d * min(toSides.x, min(toSides.y, toSides.z));
    bool isYard = all(greaterThan(p.yz, _Low.yz + vec2(.01, LOGS))) && all(lessThan(p.yz, _High.yz - vec2(EAVES, POST)));
    if (isYard) {
        // Where logs, post and garland hid the yard from the lens, it is mirrored, or they would show again behind themselves.
        vec3 ofLens = far - _Lens.xyz, hidden = max(vec3(-ofLens.z, ofLens.zy) + ofLens.x * vec3(.72, .92, .54), 0.);
        ofLens += 2. * vec3(0, -hidden.z, hidden.x - hidden.y);
        float toGarland = fall(EAVES, EAVES + .25, _High.y - p.y);        // without a seam in the sky
        return vec4(_Lens.xyz + mix(normalize(ofLens), normalize(p - _Lens.xyz), toGarland), 0);
    }
    bool isOverRail = all(greaterThan(p, vec3(_Low.x + POST, _Low.y + RAIL, _High.z - .01)));
    p.x = mix(_Low.x, p.x, .8);     // the panorama does not reach back to the wall
    return vec4(p, isOverRail ? 1 : 2);
}

vec3 yard(vec4 end, vec3 outwards) {
    vec3 seen = end.xyz - _Lens.xyz, ground = seen * _Lens.y / max(-seen.y, .001);
    // Right below the lens the panorama ends. What it shows before that is drawn out, or its last row would run together in one point.
    float ahead = dot(seen, outwards), beside = dot(seen.xz, vec2(outwards.z, -outwards.x)), least = abs(seen.y) / tan(_Span.y * .5);
    bool isCeiling = end.y > _High.y - .01;     // its boards run along the wall, those of the floor outwards
    if (end.w > 0. && !isCeiling) least = sqrt(max(least * least - beside * beside, 0.));
    seen = normalize(seen + outwards * max(least - ahead, 0.) * (end.w > 0. ? 1. : 1.4));
    vec2 angles = vec2(atan(dot(seen.xz, vec2(outwards.z, -outwards.x)), dot(seen, outwards)), asin(seen.y));
    vec2 spot = angles / _Span.xy + .5, right = clamp(dFdx(spot), -.003, .003), up = clamp(dFdy(spot), -.003, .003);
    vec4 photo = textureGrad(picture, spot, right, up);     // between porch and yard the spot leaps, which would blur the rim
    vec3 light = untoned(min(photo.rgb, .97)) * (end.w == 2. ? vec3(1) : paving(_Lens.xz + ground.xz, photo.rgb));
    return mix(fog.rgb, light, photo.a);       // no alpha while it is still being unpacked
}

float flakes(vec2 p, float cell) {
    p = (p + vec2(.25 * sin(eye.w * .6 + cell * 9.), eye.w * .55)) / cell;
    vec2 spot = vec2(hash(floor(p)), hash(floor(p) + 7.)) * .8 + .1;
    return fall(.008, .022, length(fract(p) - spot) * cell);
}

void surface(inout Surface s) {
    vec3 d = normalize(place - eye.xyz), outwards = s.normal * sign(dot(s.normal, d));
    vec4 end = endOfView(d);
    vec3 c = yard(end, outwards) * vec3(.72, .78, .9);        // from a lit room the dusk looks deeper
    if (end.w < 2.) c += .6 * (flakes(outside(d, outwards, 1.2), .7) + flakes(outside(d, outwards, 3.5), .9));

    // Frost creeps in from the corners.
    vec2 corner = .5 - abs(at - .5);
    float feathers = .7 + .5 * noise(vec2(atan(corner.y, corner.x) * 22., at.x + at.y));
    c = mix(c, vec3(.55, .62, .8), .6 * fall(.1, .24, length(corner) / feathers));
    s.color = vec3(0);
    s.glow = c;
}
