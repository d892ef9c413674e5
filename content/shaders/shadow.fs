// Blending does the work (see WorldPicture.DrawShadows); this is the blue of the sky that is left in the shade.
in vec4 keptPlace;
out vec4 pixel;
void main() {
    if (isHidden(keptPlace)) discard;
    pixel = vec4(.06, .12, .3, 1);
}
