// Needles and bark.
void surface(inout Surface s) {
    s.color *= grain(treeMap, at);
#ifdef DIRECT
    s.alpha = 1.;
#else
    // A sprig tells how far aside from its twig a place is, and how far along. Its edges are combs of needles.
    vec2 q = vec2(abs(at.x + 2.), at.y);
    float notch = abs(2. * fract((q.y - .4 * q.x) * 9.) - 1.) * (1. - q.y) * .66 * fall(5., 15., distance(eye.xyz, place));
    s.alpha = at.x < -.9 ? step(notch, 1. - q.y - q.x) : 1.;
#endif
}
