#pragma once
#include "games/table/room/packet_handlers.h"
#include "protocol/room/jackpot.h"
#include "ui/view.h"

// Shows the jackpot. This table's server sends no durations for it.
class JackpotFlow_39 : public View {
public:
    explicit JackpotFlow_39(PacketHandlers& handlers);

protected:
    void Build() override;

private:
    void PosJackPot(const R_JACKPOTPOS<97>& pos);
    void JackPotOpen(const R_JACKPOTOPEN<97>& open);
    void Keep(const R_RESULTJACKPOT<97>& result) { result_ = result; }
    void JackPotResult();

    std::optional<R_RESULTJACKPOT<97>> result_;
};
