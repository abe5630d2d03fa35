// Colours as they are painted: screens, signs, effects.
#define UNLIT
void surface(inout Surface s) {
#ifdef TEXTURED
    vec4 p = texture(picture, at * tiling.xy + tiling.zw);
    s.color *= linear(p.rgb);
    s.alpha *= p.a;
#endif
}
