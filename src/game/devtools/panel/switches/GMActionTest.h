#pragma once

namespace engine {
class TextField;
}  // namespace engine

namespace game {

// Runs a typed action: {"type": "NAVIGATE", "param": {"path": "HOME"}}
class GMActionTest : public engine::Component {
public:
    engine::Ref<engine::TextField> input;
    void OnRun() const;
    DESCRIBED(GMActionTest, input, OnRun)
};

}  // namespace game
