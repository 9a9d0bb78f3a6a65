/*
 * Gives the guide its four pages; the last one depends on the kind of table.
 */
#include "games/zivized/ui/guide_panel.h"

#include "games/zivized/flow/table_messages.h"
#include "games/zivized/layers.h"

Panel_Guide_01::Panel_Guide_01()
    : GuidePanel({"GUIDE_41_0", "GUIDE_41_1", "GUIDE_41_2", IsFourSeatTable() ? "GUIDE_41_3" : "GUIDE_40_3"},
                 TableLayer::kGuide) {}
