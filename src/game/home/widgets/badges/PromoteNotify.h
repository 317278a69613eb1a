#pragma once
#include "game/kit/bus/MessageBus.h"

namespace game {

// Counts the songs of owned packs that were never played.
class PromoteNotify : public engine::Component {
public:
    engine::Event<int> OnChanged;

    virtual void UpdateState();
    DESCRIBED(PromoteNotify)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    engine::Routine UpdateSoon();
    MessageSubscriptions messages_;
};

}  // namespace game
