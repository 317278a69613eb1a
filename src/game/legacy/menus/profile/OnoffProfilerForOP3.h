#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// The block of the older social tab that asks the player to like the fan page, and once that is done to sign in.
class OnoffProfilerForOP3 final : public engine::Component {
public:
    static constexpr const char* LIKE_FANPAGE = "LIKE_FANPAGE";  // how often the page was opened; -1: never
    engine::Ref<engine::Entity> loginObj, loginObjWithFanpage;

    void LikeFanPage() const;
    DESCRIBED(OnoffProfilerForOP3, loginObj, loginObjWithFanpage, LikeFanPage)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void ResetUI() const;
    MessageSubscriptions messages_;
};

}  // namespace game
