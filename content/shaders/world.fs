in vec3 ambient, direct, sunPlace;
in float fog, sways;
in vec4 keptPlace;
uniform float opacity, through;      // through: how much of it is seen behind something
layout(location = 0) out vec4 pixel;
#ifdef WATER
in vec3 spot;
in float haze;
layout(location = 1) out vec4 sway;
#else
layout(location = 1) out float sway;                // for the picture: how far the wind moves this
#endif

void main() {
#ifdef LIVES
    float seen = isHidden(keptPlace) ? through : 1;
    if (seen == 0) discard;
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
#ifdef WATER
    // Thin paint: what hangs below shows through, except where a ripple catches the sky. Ripples lie across the view.
    vec2 at = vec2(spot.y - spot.x, spot.x + spot.y) * vec2(.3, 1.1);
    float row = floor(at.y), turn = fract(sin(row * 12.99) * 437.5);
    vec2 cell = vec2(at.x + 7 * turn, at.y);
    float here = fract(sin(dot(floor(cell), vec2(12.99, 78.23))) * 437.5);
    vec2 off = fract(cell) - .5;
    float bend = .12 * sin(off.x * 9 + here * 20) + .3 * here - .2;
    float ripple = step(.55, here) * smoothstep(.42, .2, abs(off.x)) * smoothstep(.11, .04, abs(off.y + bend));
    float cover = mix(.86, .7, smoothstep(0., .3, spot.z));
    pixel.rgb = mix(pixel.rgb * mix(vec3(1.08), vec3(.6, .84, .9), spot.z), vec3(1), ripple * .4);
    cover = max(cover, ripple * .8);
    pixel = vec4(mix(pixel.rgb, fogColour, haze), 1) * max(cover, haze);
    // In bands, so that what it mirrors trembles. Farther from the banks it mirrors nothing.
    sway = vec4((.35 + .35 * sin(at.y * 9 + at.x * 3)) * smoothstep(.4, .3, spot.z), 0, 0, 1);
#else
#ifdef MISTY
    pixel = mix(pixel, vec4(fogColour, 1), fog);
#endif
#ifdef LIVES
    pixel = vec4(pixel.rgb, 1) * opacity * seen;
#endif
    sway = sways * sways;
#endif
}
