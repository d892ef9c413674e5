// Leaves the blue of the sky where the sun was; what was in the shade already stays as it is.
in vec4 keptPlace;
uniform sampler2D keptColour;
out vec4 pixel;
#ifdef SOFT
in float across;
#endif
void main() {
    vec3 p = keptPlace.xyz / keptPlace.w * .5 + .5;
    if (texture(keptDepth, p.xy).r < p.z - .0002) discard;          // mats and kerbs may stand a little higher than the floor
    float dark = 1 - texture(keptColour, p.xy).a;
#ifdef SOFT
    dark *= 1 - smoothstep(.35, 1., abs(across));
#endif
    pixel = vec4(vec3(.06, .12, .3) * dark, dark);
}
