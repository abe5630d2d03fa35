// The air of the steam room: mist that gathers under the ceiling, a plume over the stones, and a shimmer in all of it.
#define UNLIT
uniform float _Intensity, _SteamAge, _Pulse, _Density, _Distortion, _StoveBoost, _FlowTime, _Inside;
uniform vec4 _HeatSourceWS, _FogColor, _RoomLow, _RoomHigh;

const int STEPS = 4;

// 0 to 1; it rises and curls.
float billow(vec3 p) {
    p.y -= _FlowTime * 5.;
    return .6 * noise(p.xy * .9 + noise(p.zy * 1.1 + _FlowTime) * 1.4) + .4 * noise(p.zy * 1.7 - p.x * .8);
}

void surface(inout Surface s) {
    if (_Inside < .5 && !gl_FrontFacing) discard;
    vec3 way = normalize(place - eye.xyz);
    vec3 a = (_RoomLow.xyz - eye.xyz) / way, b = (_RoomHigh.xyz - eye.xyz) / way, first = min(a, b), last = max(a, b);
    float enter = max(max(first.x, first.y), max(first.z, 0.));
    float through = clamp(min(min(last.x, last.y), last.z) - enter, 0., 5.);

    float mist = 0.;
    for (int i = 0; i < STEPS; i++) {
        vec3 p = eye.xyz + way * (enter + through * (float(i) + .5) / float(STEPS));
        float high = (p.y - _RoomLow.y) / (_RoomHigh.y - _RoomLow.y);
        mist += smoothstep(.3, .85, billow(p)) * (.08 + high * high * 1.25);
    }
    mist *= through / float(STEPS) * _Density * mix(.35, 1., smoothstep(0., 6., _SteamAge));

    // Where the ray passes the upright line through the stones.
    float along = dot(_HeatSourceWS.xz - eye.xz, way.xz) / dot(way.xz, way.xz);
    vec3 near = eye.xyz + way * along;
    float above = near.y - _HeatSourceWS.y, wide = .55 + max(above, 0.) * (.25 + .5 * _Pulse);
    float plume = fall(0., wide * 1.5, length(near.xz - _HeatSourceWS.xz)) * smoothstep(-.15, .3, above) * step(0., along) * min(through, 1.);
    mist += plume * smoothstep(.25, .8, billow(near * 2.2 - vec3(0, _FlowTime * 22., 0))) * (.22 + 2.6 * _Pulse);

    vec2 ripple = vec2(atan(way.x, way.z) * 34., way.y * 26. - _FlowTime * 42.);
    vec2 shift = (vec2(noise(ripple), noise(ripple + 17.)) - .5) * 2. * _Distortion * (1. + _StoveBoost * plume) * min(through, 1.);
    vec3 lamplit = linear(_FogColor.rgb) * vec3(.85, .68, .52);
    s.color = mix(sceneBehind(shift * _Intensity), lamplit, (1. - exp(-mist)) * _Intensity);
    s.alpha = 1.;
}
