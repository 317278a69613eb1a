#include "game/songlists/suggestions/QuickPlayBottomBarButtonAdapter.h"

#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/bars/HomeTabButton.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/suggestions/HomeQuickPlayButton.h"

namespace game {

using namespace engine;

void QuickPlayBottomBarButtonAdapter::OnCreated() {
    const bool on = Singleton::FeatureConfig().QuickPlayButton.IsEnabled();
    const std::string name = _originalHomeTabButton->Owner().name;
    (on ? _quickPlayHomeTabButton : _originalHomeTabButton)->Owner().SetActive(true);
    Destroy((on ? _originalHomeTabButton : _quickPlayHomeTabButton)->Owner());
    if (!on) return SetEnabled(false);
    // So that tours, which look for the home button by its name, find this one.
    _quickPlayHomeTabButton->Owner().name = name;
}

void QuickPlayBottomBarButtonAdapter::OnEnabled() {
    messages_.Add(MessageBusType::OnChangeSceneType,
                  {*this, [this](const Message& message) { ShowFor(message.data.Or(MergeSceneType::HOME)); }});
}

// By now the other buttons have their places, and nothing has been drawn yet.
void QuickPlayBottomBarButtonAdapter::OnFirstFrame() {
    Entity& tab = _quickPlayHomeTabButton->Owner();
    std::vector<Entity*> others = tab.Parent()->Children();
    std::erase_if(others, [&](const Entity* one) { return one == &tab || !one->OwnActive(); });
    tab.SetSiblingIndex(tab.Parent()->ChildCount());
    if (const std::size_t middle = others.size() / 2; middle < others.size())
        tab.SetSiblingIndex(others[middle]->SiblingIndex());
    const MergeSceneType shown = ConfigManager::Instance().CurrentSceneType();
    ShowFor(shown == MergeSceneType::NONE ? MergeSceneType::HOME : shown);
}

void QuickPlayBottomBarButtonAdapter::ShowFor(MergeSceneType tab) {
    const bool isHome = tab == MergeSceneType::HOME;
    if (signalBus_) signalBus_->Fire(QuickPlayButtonVisibilityChangeSignal{isHome});
    _quickPlayHomeTabButton->SetVisiblity(!isHome);
    _quickPlayHomeTabButton->SetActive(false);
    if (isHome)
        _quickPlayHomeTabButton->SetPreferredWidth(_quickPlayButton->ButtonWidth() + _quickPlayButtonAddonWidth);
}

}  // namespace game
