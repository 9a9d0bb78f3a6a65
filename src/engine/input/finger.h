#pragma once

// Turns the events of the main pointer into events of colliders and scrollers.
class Finger {
public:
    static void Move();
    static void Press();
    static void Release();
    static void Turn(float steps);
    static void Clear();
};
