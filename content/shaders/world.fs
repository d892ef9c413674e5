in vec3 ambient, direct, sunPlace;
in float fog, sways;
uniform float opacity;                              // below 0: opaque
layout(location = 0) out vec4 pixel;
layout(location = 1) out float sway;                // for the picture: how far the wind moves this

void main() {
    vec3 light = ambient + direct * sunReaches(sunPlace);
    const vec3 eye = vec3(.3, .6, .1);
    // Alpha: how dark the pixel gets when something living steps into its sun. Shade stays as it is.
    float shaded = sqrt(dot(ambient, eye) / dot(light, eye));
    pixel = mix(vec4(grade(light), shaded), vec4(fogColour, 1), fog);
    if (opacity >= 0) pixel.a = opacity;
    sway = sways;
}
