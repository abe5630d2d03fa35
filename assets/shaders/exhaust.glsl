// Fire, sparks and smoke behind a rocket. It starts right before the boy's face, so they thin out near the eye.
#define UNLIT
void surface(inout Surface s) {
    vec2 e = at * 2. - 1.;
    float ball = fall(0., 1., dot(e, e));
    s.alpha *= ball * ball * smoothstep(1.5, 6., length(eye.xyz - place));
}
