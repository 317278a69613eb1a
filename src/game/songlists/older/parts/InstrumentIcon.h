#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// The instrument that a song is for; hidden for one of none.
class InstrumentIcon : public engine::Component {
public:
    std::vector<engine::Ref<engine::Sprite>> instruments;  // piano, band, guitar
    engine::Color normalColor, premiumColor;

    void Show(int category, bool isPremium, bool isLocked);
    DESCRIBED(InstrumentIcon, instruments, normalColor, premiumColor)
};

}  // namespace game
