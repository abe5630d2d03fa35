// The shade that is baked into the ground, for snow that lies on it. Like the ground, it is read at the corners.
#ifdef VERTEX
uniform float _UseGroundLighting, _ZumelTerrainLightmapEnabled;
uniform float _ZumelTerrainTileCount;       // 0: there is one tile only
uniform sampler2D _ZumelTerrainLightmap;
uniform vec4 _ZumelTerrainWorldToUV, _ZumelTerrainLightmapST;
uniform sampler2D _ZumelTerrainLightmaps;   // slices, one above the other
uniform float _ZumelTerrainSliceCount;
uniform vec4 _ZumelTerrainTileWorldToUV[32], _ZumelTerrainTileST[32], _ZumelTerrainTileInfo[32];
centroid out vec3 groundLight;

bool isOnTile(vec2 uv) { return uv == clamp(uv, 0., 1.); }

void findGroundLight(vec3 p) {
    groundLight = vec3(1);
    if (_UseGroundLighting * _ZumelTerrainLightmapEnabled == 0.) return;
    vec2 uv = p.xz * _ZumelTerrainWorldToUV.xy + _ZumelTerrainWorldToUV.zw;
    if (_ZumelTerrainTileCount == 0. && isOnTile(uv))
        groundLight = textureLod(_ZumelTerrainLightmap, uv * _ZumelTerrainLightmapST.xy + _ZumelTerrainLightmapST.zw, 0.).rgb;

    for (int i = 0; i < int(_ZumelTerrainTileCount); i++) {
        uv = p.xz * _ZumelTerrainTileWorldToUV[i].xy + _ZumelTerrainTileWorldToUV[i].zw;
        if (!isOnTile(uv)) continue;
        uv = uv * _ZumelTerrainTileST[i].xy + _ZumelTerrainTileST[i].zw;
        groundLight = textureLod(_ZumelTerrainLightmaps, vec2(uv.x, (uv.y + _ZumelTerrainTileInfo[i].x) / _ZumelTerrainSliceCount), 0.).rgb;
        return;
    }
}
#else
centroid in vec3 groundLight;
#endif
