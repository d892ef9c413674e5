// People arrive posed and in their places (see Crowd), with so many corners that these are lit rather than pixels: once as if the sun
// reached them, and once in the shade. Light is wrapped a little further around, so that faces stay readable, and the sky gives a bright rim.
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec4 vertexNormal;          // packed into bytes; the last is the mist
layout(location = 3) in vec4 vertexColor;
uniform vec3 toEye;
out vec3 bright, dark, sunPlace;
out vec4 keptPlace;

void main() {
    vec4 world = vec4(vertexPosition, 1);
    vec3 n = normalize(vertexNormal.xyz * 2 - 1), colour = vertexColor.rgb * vertexColor.rgb;
    float edge = 1 - clamp(dot(n, toEye), 0., 1.);
    vec3 light = mix(groundLight * 1.7, skyLight * 1.4, n.y * .5 + .5) + edge * edge * edge * max(n.y + .3, 0.) * .4;
    float sun = clamp(dot(n, toSun) * .75 + .25, 0., 1.);
    dark = mix(grade(colour * light), fogColour, vertexNormal.w);
    bright = mix(grade(colour * (light + sunLight * sun)), fogColour, vertexNormal.w);
    sunPlace = (sunSpace * world).xyz * .5 + .5;
    keptPlace = kept * world;
    gl_Position = viewProj * world;
}
