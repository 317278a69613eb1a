#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// The top bar of the home screen: hides its two groups on tabs that bring a header of their own.
class TopBarController : public engine::Component {
public:
    struct TopBarState {
        bool userProfiler = true, kidModeProfiler = false, name = false, coin = true, diamond = true, currency = false,
             kidMode = false;
        DESCRIBED(TopBarState, userProfiler, kidModeProfiler, name, coin, diamond, currency, kidMode)
    };
    engine::Ref<engine::Entity> objUserProfiler, _objMetaContent, tools;

    void SetState(const TopBarState& state) const;
    void OpenSettings() const;
    DESCRIBED(TopBarController, objUserProfiler, _objMetaContent, tools, OpenSettings)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void RefreshIcon(const Message&);
    void OnSwitchSceneType(const Message& message);
    MessageSubscriptions messages_;
};

}  // namespace game
