// What a window shows from inside: the panorama taken before it (art/windows.sh), with flakes and frost.
#define UNLIT
uniform vec4 _Lens;             // where the panorama was taken
uniform vec4 _Span;             // radians that it covers across and upwards
uniform sampler2D _ClearMask;   // red: 1 full snow, 0 a cleared path
uniform vec4 _MaskArea;         // x and z of its corner, 1 / size; 0: no path is seen
const float FAR = 16.;          // metres: what is not ground is taken to stand this far off, so the view shifts with the viewer

// Where the view meets a plane that many metres outside: x along the wall, y upwards.
vec2 outside(vec3 d, vec3 outwards, float metres) {
    vec3 p = place + d * (metres / max(dot(d, outwards), .05));
    return vec2(dot(p.xz, vec2(outwards.z, -outwards.x)), p.y);
}

// When the panorama was taken, snow lay on all paths. The light that it shows on the snow of a cleared one now falls on bricks.
vec3 paving(vec2 at, vec3 photo) {
    vec2 wavered = at + sin(at.yx * vec2(1.9, 2.3)) * .2, brick = at / vec2(.45, .3);
    float cleared = fall(.3, .6, textureLod(_ClearMask, (wavered - _MaskArea.xy) * _MaskArea.zw, 0.).r);
    if (cleared == 0.) return vec3(1);
    float snow = smoothstep(.2, .33, photo.r) * smoothstep(.6, .75, photo.b / max(photo.r, .01));     // and no tree or post before the path
    brick.x += .5 * floor(brick.y);
    vec2 joint = smoothstep(.4, .5, abs(fract(brick) - .5));
    vec3 stone = mix(vec3(.78, .35, .27), vec3(.96, .46, .34), hash(floor(brick)));
    return mix(vec3(1), mix(stone, vec3(.94, .66, .6), max(joint.x, joint.y)), cleared * snow);
}

vec3 yard(vec3 d, vec3 outwards) {
    float toGround = place.y / max(-d.y, .001);
    vec3 seen = place + d * min(toGround, FAR) - _Lens.xyz, ground = seen * _Lens.y / max(-seen.y, .001);
    // Right below the lens the panorama ends. What it shows before that is drawn out, or its last row would run together in one point.
    seen = normalize(seen + outwards * max(abs(seen.y) / tan(_Span.y * .5) - dot(seen, outwards), 0.) * 1.4);
    vec2 angles = vec2(atan(dot(seen.xz, vec2(outwards.z, -outwards.x)), dot(seen, outwards)), asin(seen.y));
    vec4 photo = texture(picture, angles / _Span.xy + .5);
    vec3 light = untoned(min(photo.rgb, .97)) * paving(_Lens.xz + ground.xz, photo.rgb);
    return mix(fog.rgb, light, photo.a);       // no alpha while it is still being unpacked
}

float flakes(vec2 p, float cell) {
    p = (p + vec2(.25 * sin(eye.w * .6 + cell * 9.), eye.w * .55)) / cell;
    vec2 spot = vec2(hash(floor(p)), hash(floor(p) + 7.)) * .8 + .1;
    return fall(.008, .022, length(fract(p) - spot) * cell);
}

void surface(inout Surface s) {
    vec3 d = normalize(place - eye.xyz), outwards = s.normal * sign(dot(s.normal, d));
    vec3 c = yard(d, outwards) * vec3(.72, .78, .9);                  // from a lit room the dusk looks deeper
    c += .6 * (flakes(outside(d, outwards, 1.2), .7) + flakes(outside(d, outwards, 3.5), .9));

    // Frost creeps in from the corners.
    vec2 corner = .5 - abs(at - .5);
    float feathers = .7 + .5 * noise(vec2(atan(corner.y, corner.x) * 22., at.x + at.y));
    c = mix(c, vec3(.55, .62, .8), .6 * fall(.1, .24, length(corner) / feathers));
    s.color = vec3(0);
    s.glow = c;
}
