/*
 * Holds a list of types at compile time; Each calls f once per type, in the order listed, with the
 * type as its template argument, so f must be a templated callable without parameters.
 */
#pragma once
template <class... T>
struct Types {
    static void Each(auto&& f) { (f.template operator()<T>(), ...); }
};
