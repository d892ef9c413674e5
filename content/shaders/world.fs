in vec3 ambient, direct, sunPlace;
in float fog, sways;
in vec4 keptPlace;
uniform float opacity;
layout(location = 0) out vec4 pixel;
layout(location = 1) out float sway;                // for the picture: how far the wind moves this

void main() {
#ifdef LIVES
    if (isHidden(keptPlace)) discard;
#endif
#ifdef QUICK
    vec3 light = ambient + direct * sunReachesPart(sunPlace);
#else
    vec3 light = ambient + direct * sunReaches(sunPlace);
#endif
    const vec3 eye = vec3(.3, .6, .1);
    // Alpha: how dark the pixel gets when something living steps into its sun. Shade stays as it is.
    float shaded = sqrt(dot(ambient, eye) / dot(light, eye));
    pixel = vec4(grade(light), shaded);
#ifdef MISTY
    pixel = mix(pixel, vec4(fogColour, 1), fog);
#endif
#ifdef LIVES
    pixel = vec4(pixel.rgb, 1) * opacity;
#endif
    sway = sways * sways;
}
