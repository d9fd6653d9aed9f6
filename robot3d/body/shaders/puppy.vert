// Bends a mesh by the pose and lights it. The light goes with the camera, as in a photographer's studio: the puppy
// looks its best in every room, and from every side.
VARYING vec3 normal;
VARYING vec3 halfway;
VARYING vec3 light;
VARYING vec4 markings;
VARYING float pink;
VARYING vec2 place;
VARYING float grin;

vec4 turnOf(float bone) { return texelFetch(pose, ivec2(4 + 2 * int(bone + 0.5), 0), 0); }
vec3 shiftOf(float bone) { return texelFetch(pose, ivec2(5 + 2 * int(bone + 0.5), 0), 0).xyz; }
vec3 turned(vec4 q, vec3 v) { return v + 2.0 * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

void MAIN()
{
    vec4 first = turnOf(TANGENT.x);
    vec4 second = turnOf(TANGENT.y);
    vec4 point = vec4(mix(turned(first, VERTEX) + shiftOf(TANGENT.x), turned(second, VERTEX) + shiftOf(TANGENT.y),
                          TANGENT.z), 1.0);
    point.y = max(point.y, 0.3 + 0.03 * point.y); // an ear lies on the floor, not in it
    POSITION = MODELVIEWPROJECTION_MATRIX * point;
    normal = normalize(mat3(MODEL_MATRIX) * mix(turned(first, NORMAL), turned(second, NORMAL), TANGENT.z));

    const vec3 up = vec3(0.0, 1.0, 0.0);
    vec3 toCamera = normalize(CAMERA_POSITION - (MODEL_MATRIX * point).xyz);
    vec3 toLamp = normalize(0.8 * up + 0.7 * toCamera + 0.45 * cross(toCamera, up));
    halfway = normalize(toLamp + toCamera);

    float exposure = UV0.y;
    float lamp = smoothstep(-0.45, 1.0, dot(normal, toLamp));
    float rim = pow(1.0 - max(dot(normal, toCamera), 0.0), 3.0) * (0.55 + 0.45 * normal.y);
    vec3 room = mix(vec3(0.55, 0.47, 0.43), vec3(0.56, 0.56, 0.61), 0.5 + 0.5 * normal.y);
    light = room + vec3(0.48, 0.47, 0.42) * lamp + 0.2 * rim;
    light *= mix(vec3(0.50, 0.42, 0.39), vec3(1.0), exposure) * tint.rgb;

    markings = COLOR;
    pink = UV0.x;
    place = UV1;
    grin = texelFetch(pose, ivec2(1, 0), 0).w;
}
