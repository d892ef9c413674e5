// People arrive posed and in their places (see Crowd), with so many corners that these are lit rather than pixels. Light is wrapped a little
// further around, so that faces stay readable, and the sky gives them a bright rim.
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec4 vertexNormal;          // packed into bytes; the last is the mist
layout(location = 3) in vec4 vertexColor;
out vec4 keptPlace;

#ifdef SOFT                                         // a shadow: red runs from one of its sides to the other
out float across;
void main() {
    vec4 world = vec4(vertexPosition, 1);
    across = vertexColor.r * 2 - 1;
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
#else
uniform vec3 toEye;
out vec3 colour;
void main() {
    vec4 world = vec4(vertexPosition, 1);
    vec3 n = normalize(vertexNormal.xyz * 2 - 1), paint = vertexColor.rgb * vertexColor.rgb;
    float edge = 1 - clamp(dot(n, toEye), 0., 1.);
    vec3 light = mix(groundLight * 1.7, skyLight * 1.4, n.y * .5 + .5) + edge * edge * edge * max(n.y + .3, 0.) * .4;
    light += sunLight * clamp(dot(n, toSun) * .75 + .25, 0., 1.) * sunReachesPart((sunSpace * world).xyz * .5 + .5);
    colour = mix(grade(paint * light), fogColour, vertexNormal.w);
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
#endif
