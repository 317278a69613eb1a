#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A countdown in whole seconds: "3s".
class UITimer : public engine::Component {
public:
    engine::Ref<engine::Label> countText;
    engine::Event<> OnStart, OnComplete;

    void Init(float time, bool run);
    void Run();
    DESCRIBED(UITimer, countText, OnStart, OnComplete, countdownTime, Init, Run)

private:
    void OnFrame() override;
    void Show() const;
    float timer = 0, countdownTime = 0;
    bool shouldStart = false;
};

}  // namespace game
