// Vertex colour, colour and picture of the material.
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#endif
#ifdef GLOSS
    s.gloss = 1.;
    float most = max(max(s.color.r, s.color.g), s.color.b), least = min(min(s.color.r, s.color.g), s.color.b);
    float gold = smoothstep(.45, .75, (s.color.r - s.color.b) / max(s.color.r, .01)) * smoothstep(.12, .3, s.color.g);
    float steel = fall(.2, .3, 1. - least / max(most, .01)) * smoothstep(.2, .35, most) * fall(.75, .85, most);
    s.metal = max(metal, max(gold, steel));
#ifdef GRAIN
    if (isCloth()) s.gloss = 0.;            // a robe stays dull under its polished chain
#endif
#endif
    s.color *= grain(at);
}
