#pragma once
#include <SDL_rect.h>

#include <vector>

// The parts of a picture that have to be painted again: a few boxes of whole pixels.
class Patches {
public:
    void Add(const SDL_Rect& box);
    void Clear() { boxes_.clear(); }
    const std::vector<SDL_Rect>& Boxes() const { return boxes_; }

private:
    std::vector<SDL_Rect> boxes_;
};
