// Blending does the work (see WorldPicture.DrawShadows); this is the blue of the sky that is left in the shade.
out vec4 pixel;
void main() { pixel = vec4(.06, .12, .3, 1); }
