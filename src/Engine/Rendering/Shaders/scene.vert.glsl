// Everything made of triangles: one thing or many alike, each with its own place.
layout(location = 0) in vec3 point;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv;
layout(location = 6) in vec4 toWorldX;      // rows of the matrix to the world
layout(location = 7) in vec4 toWorldY;
layout(location = 8) in vec4 toWorldZ;
#ifdef SKINNED
layout(location = 4) in uvec4 joints;
layout(location = 5) in vec4 weights;
layout(std140) uniform Bones { vec4 bones[3 * MOST_BONES]; };
uniform float bonesEach;                    // the strongest come first
#elif defined(WIDE_WIRES)
layout(location = 4) in uvec4 along;        // of a twig or wire
layout(location = 5) in vec4 slender;       // the way out from its middle; w: how far, 0 for all else
#endif

#ifdef DEPTH
uniform mat4 view;
#else
out vec3 place;
out vec4 between;                           // see `fogBefore`
out vec3 inFarShadow, inNearShadow;         // its place in those maps, -1 to 1
centroid out vec3 facing;
centroid out vec4 tint;
#ifdef SKINNED
out vec3 overShoulder;
#endif
#if defined(PANE) || defined(BLENDED)
out vec2 at;
#else
centroid out vec2 at;
#endif
#endif

#ifdef MOVES
void move(inout vec3 place, inout vec3 facing, vec4 tint);
#endif

#ifdef SWAYS
// How far the wind bends a tree there. Neighbours follow each other; the tips of the branches nod.
vec3 bend(vec3 w, vec3 foot) {
    vec3 q = w - foot;
    float t = eye.w - dot(foot.xz, vec2(.21, .13)), high = max(q.y, 0.);
    vec2 lean = vec2(sin(t * .9) + .4 * sin(t * 2.1), .6 * sin(t * .7 + 1.));
    return vec3(lean * high * high * .0016, .018 * length(q.xz) * sin(t * 1.9 + dot(q, vec3(1.3, .8, 1.7)))).xzy;
}

// Twigs give way to a face, so that none goes through the eye.
vec3 giveWay(vec3 w) {
    vec3 away = w - eye.xyz;
    float distance = max(length(away), .001);
    return away * max(.5 / distance - 1., 0.);
}
#endif

void main() {
    vec4 p = vec4(point, 1.), x = toWorldX, y = toWorldY, z = toWorldZ;
#ifdef SKINNED
    ivec4 j = ivec4(joints) * 3;
    vec2 pull = bonesEach > 2. ? weights.xy : weights.xy / (weights.x + weights.y);
    x = bones[j.x] * pull.x + bones[j.y] * pull.y;
    y = bones[j.x + 1] * pull.x + bones[j.y + 1] * pull.y;
    z = bones[j.x + 2] * pull.x + bones[j.y + 2] * pull.y;
    if (bonesEach > 2.) {
        x += bones[j.z] * weights.z + bones[j.w] * weights.w;
        y += bones[j.z + 1] * weights.z + bones[j.w + 1] * weights.w;
        z += bones[j.z + 2] * weights.z + bones[j.w + 2] * weights.w;
    }
#endif
    vec3 w = vec3(dot(x, p), dot(y, p), dot(z, p));
#ifdef DEPTH
#ifdef MOVES
    vec3 n = vec3(0, 1, 0);
    move(w, n, color);
#endif
    gl_Position = view * vec4(w, 1.);
#else
    vec3 n = normal;
#ifdef STRETCHED
    // Uneven scales turn normals the other way: divide by them twice.
    n /= vec3(dot(vec3(x.x, y.x, z.x), vec3(x.x, y.x, z.x)), dot(vec3(x.y, y.y, z.y), vec3(x.y, y.y, z.y)), dot(vec3(x.z, y.z, z.z), vec3(x.z, y.z, z.z)));
#endif
    n = vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n));
#ifdef MOVES
    move(w, n, color);
#endif
    place = w;
    facing = n;
    tint = color;
    at = uv;
    passGrain(point, normal, uv);
#ifdef SHADOWS
    vec3 off = normalize(n);                    // or a surface would shade itself
    inFarShadow = (farShadow * vec4(w + off * sunColor.w, 1.)).xyz;
    inNearShadow = (nearShadow * vec4(w + off * sunTowards.w, 1.)).xyz;
#endif
#ifdef SWAYS
    w += bend(w, vec3(x.w, y.w, z.w));      // light falls on it as it stands at rest, for so the shadow maps know it
    w += giveWay(w);
#endif
    vec3 towardsEye = eye.xyz - w;
    float far = length(towardsEye);
    between = fogBefore(towardsEye / far, far);
#ifdef SKINNED
    vec3 v = towardsEye / far;
    overShoulder = normalize(v + .9 * (vec3(0, 1, 0) + normalize(vec3(v.z + 1e-5, 0, -v.x))));
#endif
#if defined(WIDE_WIRES) && !defined(SKINNED)
    // What is thinner than a pixel would break into dots: it is drawn as wide as one, and paler.
    if (slender.w > 0.) {
        vec3 away = (slender.xyz * 2. - 1.) * slender.w * slender.w * .6, way = vec3(along.xyz) / 127.5 - 1.;
        away = vec3(dot(x.xyz, away), dot(y.xyz, away), dot(z.xyz, away));
        vec3 across = cross(vec3(dot(x.xyz, way), dot(y.xyz, way), dot(z.xyz, way)), towardsEye);
        across /= max(length(across), 1e-4);
        float least = hazeGlow.w * far, side = dot(away, across);
        if (abs(side) < least) w += across * ((side < 0. ? -least : least) - side);
        between.w -= log(clamp(length(away) / least, .4, 1.)) / max(far, 30.);      // in a room the colour of the fog would be a stranger
    }
#endif
    gl_Position = clip * vec4(w, 1.);
#endif
}
