// Lights every corner; the pixels only put the two halves together (world.fs).
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;           // palette slot, sky seen, shade, sway
layout(location = 10) in mat4 copy;                 // its last row is the colour of the copy

uniform vec4 palette[64];                           // linear colour, glow
uniform float snowy[64];                            // how readily snow lies on the slot
uniform float snow;

out vec3 ambient, direct, sunPlace;
out float fog, sways;
out vec4 keptPlace;

void main() {
    mat4 place = copy;
    vec3 tint = vec3(copy[0].w, copy[1].w, copy[2].w);
    place[0].w = place[1].w = place[2].w = 0;
    place[3].w = 1;
    vec4 world = place * vec4(vertexPosition, 1);

    vec3 normal = normalize(mat3(place) * vertexNormal);
    int slot = int(vertexColor.r * 255 + .5);
    float sky = vertexColor.g;
    vec4 paint = palette[slot];
    vec3 colour = paint.rgb * (vertexColor.b * 2);

    // Snow lies where a face looks up and sees the sky, in uneven patches.
    float lies = snow * snowy[slot] * smoothstep(.4, .75, normal.y) * smoothstep(.4, .75, sky + .25 * patches(world.xz * 1.7));
    colour = mix(colour, vec3(.8, .87, .97), lies) * tint;

    // Where the sky does not reach, warm light from the things around does: never simply black.
    vec3 around = mix(groundLight, skyLight, normal.y * .5 + .5);
    ambient = colour * (around * sky + groundLight * .4 * (1 - sky)) + paint.rgb * tint * paint.a;
    direct = colour * sunLight * max(dot(normal, toSun), 0) * mix(.6, 1, sky);
    sunPlace = (sunSpace * world).xyz * .5 + .5;
#ifdef MISTY
    fog = mist(world.xyz);
#endif
    sways = vertexColor.a;
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
