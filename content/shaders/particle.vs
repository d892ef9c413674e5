// Small things that fly: rectangles placed by Sparks.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexTexCoord;        // place within the form, its number, glow
layout(location = 3) in vec4 vertexColor;
out vec2 at;
flat out int form;
out float glow;
out vec4 colour, keptPlace;

void main() {
    at = vertexTexCoord.xy * 2 - 1;
    form = int(vertexTexCoord.z * 255 + .5);
#ifdef THINGS
    at = (vec2((form - 9) % 8, (form - 9) / 8) + .5 + at * vec2(.49, -.49)) / 8;
#endif
    glow = vertexTexCoord.w;
    colour = vertexColor;
    vec4 world = vec4(vertexPosition, 1);
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
