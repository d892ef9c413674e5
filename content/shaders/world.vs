// Lights every corner; the pixels only put the two halves together (world.fs).
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;           // palette slot, sky seen, shade, sway or snow
layout(location = 10) in mat4 copy;                 // its last row is the colour of the copy

uniform vec4 palette[80];                           // linear colour, glow
uniform float snowy[80];                            // how readily snow lies on the slot
uniform float snow;

out vec3 ambient, direct, sunPlace;
out float fog, sways;
out vec4 keptPlace;
#ifdef WATER
out vec3 spot;                                      // where on the lake, and how deep it is there
out float haze;                                     // the morning's mist, in wide banks far from the shore
#endif

void main() {
    mat4 place = copy;
    vec3 tint = vec3(copy[0].w, copy[1].w, copy[2].w);
    place[0].w = place[1].w = place[2].w = 0;
    place[3].w = 1;
    vec4 world = place * vec4(vertexPosition, 1);

    vec3 normal = normalize(mat3(place) * vertexNormal);
    int slot = int(vertexColor.r * 255 + .5);
    float sky = vertexColor.g;
#ifdef WATER
    spot = vec3(world.xz, sky);
    sky = 1;
#endif
    vec4 paint = palette[slot];
    vec3 colour = paint.rgb * (vertexColor.b * 2);

    // Snow lies where a face looks up and sees the sky, in uneven patches, and thickly on ridges.
    float drift = vertexColor.a * 8.5, rests = snowy[slot] * smoothstep(.4, .75, sky + .25 * patches(world.xz * 1.7));
    float lies = snow * max(rests * smoothstep(.4, .75, normal.y), drift > 1.01 ? 0 : drift * smoothstep(.2, .5, normal.y));
    colour = mix(colour, vec3(.8, .87, .97), lies) * tint;

    // Where the sky does not reach, warm light from the things around does: never simply black.
    vec3 around = mix(groundLight, skyLight, normal.y * .5 + .5);
    ambient = colour * (around * sky + groundLight * .4 * (1 - sky)) + paint.rgb * tint * paint.a;
    direct = colour * sunLight * max(dot(normal, toSun), 0) * mix(.6, 1, sky);
    sunPlace = (sunSpace * world).xyz * .5 + .5;
#ifdef MISTY
    fog = mist(world.xyz);
#endif
#ifdef WATER
    haze = max(fog, .5 * smoothstep(.55, 1., patches(world.xz * .13 + 2)) * smoothstep(.5, 1., spot.z));
#endif
    sways = drift > 1.01 ? vertexColor.a : 0;
    keptPlace = kept * world;
#ifdef MIRROR
    world.y = -1 - max(world.y, -.5);               // below Ground.WaterLevel as high as it stands above
#endif
    gl_Position = viewProj * world;
}
