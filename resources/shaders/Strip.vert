// For what is cut level at a height of the screen.
uniform mat4 toClip;
uniform mat4 toObject;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;    // across the strip and along it
out float rise;    // in the strip's own units
out float height;  // on the screen, from -1 to 1
out vec4 tint;

void main() {
    place = uv;
    tint = color;
    rise = (toObject * vec4(at, 1.0)).y;
    gl_Position = toClip * vec4(at, 1.0);
    height = gl_Position.y / gl_Position.w;
}
