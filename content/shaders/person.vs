// People arrive posed and in their places (see Crowd); only the light is left to do.
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec4 vertexNormal;          // packed into bytes; the last is the mist
layout(location = 3) in vec4 vertexColor;
out vec3 normal, colour, sunPlace;
out float fog;
out vec4 keptPlace;

void main() {
    vec4 world = vec4(vertexPosition, 1);
    normal = vertexNormal.xyz * 2 - 1;
    colour = vertexColor.rgb;
    fog = vertexNormal.w;
    sunPlace = (sunSpace * world).xyz * .5 + .5;
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
