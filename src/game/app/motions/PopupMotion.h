#pragma once
#include "game/app/motions/MoveMotion.h"

namespace game {

// A popup's: it may be used while it still comes.
class PopupMotion : public MoveMotion {
public:
    std::string animationShow = "popupIn", animationHide = "popupOut";
    float TimeHide() override { return Length(animationHide); }
    void PlayShow() override { Run(AnimType::SHOW); }
    void PlayHide() override { Run(AnimType::HIDE); }
    DESCRIBED(PopupMotion, animationShow, animationHide)

protected:
    const std::string& MoveFor(AnimType type) const override {
        return type == AnimType::HIDE ? animationHide : animationShow;
    }
};

}  // namespace game
