#pragma once
#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>
#include <vector>

// Settings by name, such as how long things take:
//     const TimeItemObj times{{{"SCALE_TIME", 0.2f}, {"MOVE_TIME", 0.5f}}};
// If several items have the same name, all but the first are renamed.
template <class Item, auto Value>
class ItemObj {
public:
    ItemObj() = default;
    ItemObj(std::vector<Item> entered) {
        int counter = 0;
        for (Item& item : entered) {
            while (Find(item.id)) item.id = "Dummy Data_" + std::to_string(++counter);
            list.push_back(std::move(item));
        }
    }
    const std::vector<Item>& List() const { return list; }
    const auto& GetValue(const std::string& id) const {
        if (const Item* item = Find(id)) return item->*Value;
        throw std::out_of_range("해당하는 id가 없습니다. id : " + id);
    }

private:
    const Item* Find(const std::string& id) const {
        const auto found = std::ranges::find(list, id, &Item::id);
        return found == list.end() ? nullptr : &*found;
    }
    std::vector<Item> list;
};

struct TimeItem {
    std::string id;
    float time;  // seconds, or a plain number
};
struct TextureItem {
    std::string id, texture;
};
struct StringItem {
    std::string id, data;
};
struct SkeletonData {
    std::string id, data;  // `data` is a figure's name
};
using TimeItemObj = ItemObj<TimeItem, &TimeItem::time>;
using TextureItemObj = ItemObj<TextureItem, &TextureItem::texture>;
using StringItemObj = ItemObj<StringItem, &StringItem::data>;
using SkeletonItemObj = ItemObj<SkeletonData, &SkeletonData::data>;

// All values are seconds.
struct PenaltyTimeItem {
    float scaleSpeed = 0.2f, effScaleSpeed = 0.2f, moveSpeed = 0.5f, alphaChangeSpeed = 0.5f, rollingSpeed = 0.25f,
          effSpeed = 0.4f, cardOpenSpeed = 0.2f, sortTime = 0.2f, moveDelayTime = 0.2f;
};
struct ScoreEffItem {
    float minScale = 1, maxScale = 4, scaleSpeed = 0.3f, alphaSpeed = 0.25f;
};

// A line from edge to edge through the middle of a rounded square. It turns once around the middle.
struct cRoundSquare {
    float fRadius = 66, fMaxWidth = 174, fStartZRotate = 90;

    // Returns the line's length after this share of the turn, 0..1.
    int Width(float passed) const {
        const float eighths = std::fmod(passed, 0.25f) * 8, lean = fRadius * std::min(eighths, 2 - eighths);
        return std::min(2 * static_cast<int>(std::hypot(fRadius, lean)), static_cast<int>(fMaxWidth));
    }
    float Angle(float passed) const { return fStartZRotate - 360 * passed; }
};
