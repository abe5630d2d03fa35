// Vertex colour, colour and picture of the material. On solid things vertex alpha tells what they are: 1 matte, 0 snow.
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#endif
#ifdef SOLID
    s.snow = clamp(1. - 2. * tint.a, 0., 1.);
#endif
#ifdef GLOSS
    s.gloss = 1.;
    s.metal = max(metal, smoothstep(.45, .75, (s.color.r - s.color.b) / max(s.color.r, .01)) * smoothstep(.12, .3, s.color.g));     // gold
#endif
}
