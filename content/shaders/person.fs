// The light of the world, wrapped a little further around so that faces stay readable, and a bright rim from the sky.
in vec3 normal, colour, sunPlace;
in float fog;
in vec4 keptPlace;
uniform vec3 toEye;
out vec4 pixel;

void main() {
    if (isHidden(keptPlace)) discard;
    vec3 n = normalize(normal);
    float sun = clamp(dot(n, toSun) * .75 + .25, 0., 1.) * sunReachesPart(sunPlace);
    float edge = 1 - clamp(dot(n, toEye), 0., 1.);           // unclamped, rounding turns some pixels black
    float rim = edge * edge * edge * max(n.y + .3, 0.) * .4;
    vec3 light = mix(groundLight * 1.7, skyLight * 1.4, n.y * .5 + .5) + sunLight * sun + rim;
    pixel = vec4(mix(grade(colour * colour * light), fogColour, fog), 1);
}
