#pragma once
#include "engine/motion/tween.h"
#include "ui/view.h"

// The button that opens the pad with the chips. A balloon can explain it to new players.
class openBtn : public View {
public:
    explicit openBtn(Call onOpen) : onOpen_(std::move(onOpen)) {}

    void ActiveBtn(bool on);
    void SetGuideBallon();
    void HideGuideBalloon(bool bUseAlpha);
    void Build() override;

private:
    const Call onOpen_;
    Ref<Object> buttonTrans;
    Ref<Panel> balloon_;
    Tween seq, balloonAlpha;
};
