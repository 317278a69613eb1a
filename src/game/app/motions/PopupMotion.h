#pragma once
#include "game/app/motions/MoveMotion.h"

namespace game {

// A popup's motion. It reports no time for coming, so the popup can be used at once.
class PopupMotion : public MoveMotion {
public:
    std::string animationShow = "popupIn", animationHide = "popupOut";
    float TimeHide() override { return Length(animationHide); }
    void PlayShow() override { Move(AnimType::SHOW); }
    void PlayHide() override { Move(AnimType::HIDE); }
    DESCRIBED(PopupMotion, animationShow, animationHide)

protected:
    std::string MoveFor(AnimType type) const override {
        return type == AnimType::SHOW ? animationShow : type == AnimType::HIDE ? animationHide : "";
    }
};

}  // namespace game
