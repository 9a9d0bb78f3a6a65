/*
 * Acts on a balloon from outside, switching its message box on and off or deriving its number of
 * lines from the printed height.
 */
#include "app/social/chat/balloon_box.h"

#include <cmath>

Routine AniShow(Ref<ItemChatBalloon> balloon, float AniTime) {
    for (const bool shown : {false, true, false}) {
        co_await Seconds(AniTime / 3);
        balloon->m_objMessageBox->SetActive(shown);
    }
}

int GetTextLineSize(const ItemChatBalloon& balloon) {
    const Label& label = *balloon.m_lbMessage;
    const int line = label.FontSize() + label.LineSpacing();
    // With font size 22 and spacing 4, a height of 78 gives 3 lines. A line height of zero gives 0
    // instead of a division by zero.
    return line ? static_cast<int>(std::lround(label.PrintedSize().y / static_cast<float>(line))) : 0;
}
