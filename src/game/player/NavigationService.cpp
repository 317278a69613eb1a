#include "game/player/NavigationService.h"

#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"

namespace game {

void NavigationService::OnInstantiate() {
    Listen(MessageBusType::OnSceneLoaded, {this, &NavigationService::OnSceneLoaded});
}
void NavigationService::OnDispose() { StopListening(); }

// Until somebody has arrived there, every home screen is told anew.
void NavigationService::SetUpNavigateData(std::optional<NavigateData> data) {
    pending_ = std::move(data);
    if (!pending_) return;
    pending_->onSuccess = [told = std::move(pending_->onSuccess)] {
        Instance().pending_.reset();
        if (told) told();
    };
}

void NavigationService::OnSceneLoaded(const Message& message) {
    if (pending_ && message.data.Or(Scenes::Empty) == Scenes::MergeSceneUI_3) {
        MessageBus::Announce({MessageBusType::OnMergeSceneNavigate, *pending_});
    }
}

}  // namespace game
