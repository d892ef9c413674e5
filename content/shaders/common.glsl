// Stands at the head of every shader: the light of the season, the same for stones, people and petals.
#extension GL_ARB_texture_gather : enable
uniform mat4 viewProj, sunSpace;
uniform vec3 toSun, sunLight, skyLight, groundLight, fogColour;
uniform vec4 land, closed[16];      // rectangles: centre, half size
uniform int closedCount;
uniform float clouds;               // how deep they lie below the land, 0 where there is ground all around
uniform sampler2D sunMap;

// Soft patches without a visible grid, 0..1.
float patches(vec2 p) { return .5 + .5 * sin(p.x + 2 * sin(p.y * .7)) * sin(p.y * 1.1 + 1.5 * sin(p.x * .6)); }

// Thicker with the distance and deep below the land, low and drifting over closed plots.
float mist(vec3 at) {
    float bank = patches(at.xz * .37);
    float outside = length(max(abs(at.xz - land.xy) - land.zw, 0));
    float thick = .9 * smoothstep(8., 95., outside);
    if (clouds > 0) thick = max(thick, .8 * smoothstep(.35, 1.25, -at.y / clouds));
    for (int i = 0; i < closedCount; i++) {
        vec2 inside = closed[i].zw - abs(at.xz - closed[i].xy);
        thick = max(thick, smoothstep(0., 7., min(inside.x, inside.y)) * (.4 + .6 * bank) * (1 - .7 * smoothstep(0., 3.5, at.y)));
    }
    return thick;
}

// The four texels around a place, clockwise from the upper left. Few drivers do not know how.
#ifdef GL_ARB_texture_gather
#define gather textureGather
#else
vec4 gather(sampler2D map, vec2 place) {
    ivec2 most = textureSize(map, 0) - 1, at = ivec2(floor(place * vec2(most + 1) - .5));
    ivec2 low = clamp(at, ivec2(0), most), high = clamp(at + 1, ivec2(0), most);
    return vec4(texelFetch(map, ivec2(low.x, high.y), 0).r, texelFetch(map, high, 0).r,
                texelFetch(map, ivec2(high.x, low.y), 0).r, texelFetch(map, low, 0).r);
}
#endif

// 4 x 4 texels in four gathers, the outer ones weighted by where the pixel lies between them: no visible steps.
float sunReaches(vec3 place) {
    vec2 texel = 1. / vec2(textureSize(sunMap, 0));
    vec2 at = place.xy / texel - .5, p = fract(at), q = 1 - p;
    vec2 corner = floor(at) * texel;
    vec4 near = vec4(place.z - .0012);
    return (dot(step(near, gather(sunMap, corner)), vec4(q.x, 1, q.y, q.x * q.y))
          + dot(step(near, gather(sunMap, corner + vec2(2, 0) * texel)), vec4(1, p.x, p.x * q.y, q.y))
          + dot(step(near, gather(sunMap, corner + vec2(0, 2) * texel)), vec4(q.x * p.y, p.y, 1, q.x))
          + dot(step(near, gather(sunMap, corner + vec2(2, 2) * texel)), vec4(p.y, p.x * p.y, p.x, 1))) / 9;
}

// Enough for small things: the four texels around the place.
float sunReachesPart(vec3 place) {
    vec2 at = fract(place.xy * vec2(textureSize(sunMap, 0)) - .5);
    vec4 open = step(vec4(place.z - .0012), gather(sunMap, place.xy));
    return mix(mix(open.w, open.z, at.x), mix(open.x, open.y, at.x), at.y);
}

vec3 grade(vec3 colour) {
    colour = sqrt(colour * (1 + colour * .12) / (1 + colour * .5));                 // soft shoulder, then gamma 2
    float light = dot(colour, vec3(.3, .6, .1));
    return mix(vec3(light), colour, 1.1) + (light - .5) * vec3(.04, .01, -.05);     // warm lights, cool shadows
}

// The picture of the still world knows its depth; living things ask it whether something stands before them.
uniform mat4 kept;
uniform sampler2D keptDepth;

float distanceAt(sampler2D depths, vec2 place) { return 1 / mix(1. / 10, 1. / 300, texture(depths, place).r); }    // clip distances: see Eye

bool isHidden(vec4 place) {
    vec3 p = place.xyz / place.w * .5 + .5;
    return texture(keptDepth, p.xy).r < p.z;
}
