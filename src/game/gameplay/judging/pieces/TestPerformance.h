#pragma once
#include "engine/scene/Component.h"

namespace engine {
class TextField;
}

namespace game {

// Makes each frame longer, to see how the game fares on a slow phone: asks for the screen's size that often.
class TestPerformance : public engine::Component {
public:
    int count = 10000;
    engine::Ref<engine::TextField> input;
    void OnChangeCount(const std::string& val);  // throws when that is no whole number
    DESCRIBED(TestPerformance, count, input, OnChangeCount)

private:
    void OnFrame() override;
};

}  // namespace game
