VARYING vec2 place;
VARYING float strength;

void MAIN()
{
    float depth = max(1.0 - dot(place, place), 0.0);
    float alpha = strength * depth * depth;
    FRAGCOLOR = vec4(vec3(0.17, 0.11, 0.08) * alpha, alpha);
}
