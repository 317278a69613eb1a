#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

struct Message;

// A caption, and how many of today's videos for diamonds are left.
class LableLimitVideo : public engine::Component {
public:
    engine::Ref<engine::Label> lblLimitVideo;
    std::string localizeID;
    DESCRIBED(LableLimitVideo, lblLimitVideo, localizeID)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Refresh(const Message& = {});
    MessageSubscriptions messages_;
};

}  // namespace game
