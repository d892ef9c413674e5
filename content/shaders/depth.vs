// Place only, for the sun's map.
layout(location = 0) in vec3 vertexPosition;
layout(location = 10) in mat4 copy;
void main() { gl_Position = viewProj * vec4((copy * vec4(vertexPosition, 1)).xyz, 1); }
