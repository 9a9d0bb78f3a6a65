#pragma once

// Turns what the main pointer does into what happens to colliders and scrollers.
class Finger {
public:
    static void Move();
    static void Press();
    static void Release();
    static void Turn(float steps);
    static void Clear();
};
