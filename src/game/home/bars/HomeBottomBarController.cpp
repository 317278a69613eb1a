#include "game/home/bars/HomeBottomBarController.h"

#include "game/config/features/FeatureConfig.h"
#include "game/home/HomeHelpers.h"
#include "game/home/bars/HomeTabButton.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void HomeBottomBarController::OnCreated() {
    for (HomeTabButton* button : Owner().GetAllBelow<HomeTabButton>()) _botBtnItems.emplace_back(button);
    if (ContentSceneController::IsSongListBare()) Owner().SetActive(false);  // other tabs let it slide in
    if (_signalBus)
        signals_.Add(_signalBus->Subscribe<SetupBottomBarSignal>({this, &HomeBottomBarController::SetupBottomBar}));
}

void HomeBottomBarController::SetupBottomBar(const SetupBottomBarSignal& signal) {
    for (const auto& button : _botBtnItems) {
        if (button) ShowIfSet(button, std::ranges::count(signal.botItems, button->SceneType()) > 0);
    }
    if (Singleton::FeatureConfig().QuickPlayButton.IsEnabled()) ShareRoom(signal.botItems);
}

// Home's disc keeps the middle, however many tabs stand on either side.
void HomeBottomBarController::ShareRoom(const std::vector<MergeSceneType>& tabs) const {
    constexpr float kMiddle = 216, kSide = 432;  // of 1080
    const auto left = std::ranges::find(tabs, MergeSceneType::HOME) - tabs.begin();
    const auto right = std::ssize(tabs) - left - 1;
    if (left <= 0 || right <= 0) return;
    for (const auto& button : _botBtnItems) {
        if (!button) continue;
        const auto place = std::ranges::find(tabs, button->SceneType()) - tabs.begin();
        const auto neighbours = static_cast<float>(place < left ? left : right);
        button->SetRoom(place == left ? kMiddle : kSide / neighbours);
    }
}

}  // namespace game
