#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A caption, and how many of today's videos for diamonds are left.
class LableLimitVideo : public Listener {
public:
    engine::Ref<engine::Label> lblLimitVideo;
    std::string localizeID;
    DESCRIBED(LableLimitVideo, lblLimitVideo, localizeID)

private:
    void OnEnabled() override;
    void Refresh();
};

}  // namespace game
