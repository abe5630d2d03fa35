// What an old mirror shows: its room, photographed from where it hangs (art/windows.sh), the people in it, and a gleam on the glass.
#define UNLIT
uniform vec4 _Lens;             // where the panorama was taken
uniform vec4 _Facing;           // the way it looks
uniform vec4 _Span;             // radians that it covers across and upwards
uniform vec4 _Low, _High;       // two corners of the room: everything is taken to stand at its walls, so the view shifts with the viewer
const float BLUR = .0035;       // share of the panorama: the silver is no longer young
const float SOFT = .0015;       // share of the screen's height, likewise for people

vec3 photographed(vec2 spot) {
    vec4 photo = texture(picture, spot);
    return mix(vec3(.25), untoned(min(photo.rgb, .97)), photo.a);     // no alpha while it is still being unpacked
}

void surface(inout Surface s) {
    vec3 d = normalize(place - eye.xyz), r = reflect(d, s.normal);
    vec3 toWalls = max((_Low.xyz - place) / r, (_High.xyz - place) / r);
    vec3 end = place + r * min(toWalls.x, min(toWalls.y, toWalls.z)), seen = normalize(end - _Lens.xyz);
    vec2 spot = vec2(atan(dot(seen.xz, vec2(_Facing.z, -_Facing.x)), dot(seen, _Facing.xyz)), asin(seen.y)) / _Span.xy + .5;
    float atHisFeet = end.y < _Low.y + .01 ? fall(.1, .7, length(end.xz - eye.xz)) : 0.;
    vec2 size = vec2(textureSize(behind, 0));
    vec3 c = vec3(0);
    for (int i = 0; i < 5; i++) {
        vec2 aside = i == 4 ? vec2(0) : vec2(i % 2 * 2 - 1, i / 2 * 2 - 1), shift = round(SOFT * size.y) * aside / size;
        bool isPerson = texture(behind, gl_FragCoord.xy / size + shift).a > 0.;      // turned over, they lie behind the glass
        c += (i == 4 ? .4 : .15) * (isPerson ? sceneBehind(shift) : photographed(spot + BLUR * aside) * (1. - .75 * atHisFeet));
    }

    float slant = dot(place.xz, vec2(s.normal.z, -s.normal.x)) + .8 * place.y + .6 * dot(d.xz, vec2(s.normal.z, -s.normal.x));
    float gleam = fall(.05, .07, abs(fract(slant * .7) - .3)) + .6 * fall(.012, .03, abs(fract(slant * .7) - .42));
    s.color = vec3(0);
    s.glow = c * vec3(.84, .9, .94) + gleam * vec3(.05, .055, .06);
}
