// Lays a thing flat on the floor it stands on, away from the sun.
layout(location = 0) in vec3 vertexPosition;
layout(location = 10) in mat4 copy;
out vec4 keptPlace;
void main() {
    vec3 world = (copy * vec4(vertexPosition, 1)).xyz;
    vec4 flat_ = vec4(world - toSun * ((world.y - copy[3].y) / toSun.y) + vec3(0, .05, 0), 1);
    keptPlace = kept * flat_;
    gl_Position = viewProj * flat_;
}
