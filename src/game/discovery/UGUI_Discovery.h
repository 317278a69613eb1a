#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

class UGUI_DiscoveryTab;
class UGUI_Search;

// The discovery tab of the home screen: it fades between browsing and search.
class UGUI_Discovery : public engine::Component, public IDiscoveryContent {
public:
    engine::Ref<UGUI_DiscoveryTab> _discoveryTab;
    engine::Ref<UGUI_Search> _discoverySearch;

    bool Navigate(const std::vector<std::string>& paths, bool) override;  // else it stays at its start
    void PressedBackKey() override;
    void ShowLayoutDiscovery(bool skipAnim);
    void ShowLayoutSearch(bool skipAnim);
    DESCRIBED(UGUI_Discovery, _discoveryTab, _discoverySearch)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    engine::Routine Begin();

    MessageSubscriptions messages_;
    bool isShowSearch_ = false;
};

}  // namespace game
