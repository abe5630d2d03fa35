// Vertex colour, colour and picture of the material.
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#endif
#ifdef GLOSS
    s.gloss = 1.;
    s.metal = max(metal, smoothstep(.45, .75, (s.color.r - s.color.b) / max(s.color.r, .01)) * smoothstep(.12, .3, s.color.g));     // gold
#endif
}
