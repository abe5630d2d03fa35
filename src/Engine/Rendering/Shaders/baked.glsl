// A room whose light lies in the vertex colours.
#define UNLIT
#define BAKED

void surface(inout Surface s) {
    s.color *= grain(vec2(.15 * grainPlace.x, grainPlace.y - 1.));      // boards are sawn far above the pith: their rings are nearly level, and no teeth along an edge
    // Fluff catches light where one looks along cloth, in its own colour.
    vec3 v = eye.xyz - place;
    float along = isCloth() ? 1. - abs(dot(s.normal, v)) * inversesqrt(dot(v, v)) : 0., most = max(s.color.r, max(s.color.g, s.color.b));
    s.color *= (2.4 + 1.44 * along * along * along) * inversesqrt(1. + (isCloth() ? 4. : 1.7) * most * most);       // what no lamp polished stays below the white of a bulb
}
