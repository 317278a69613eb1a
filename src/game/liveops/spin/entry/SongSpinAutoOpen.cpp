#include "game/liveops/spin/entry/SongSpinAutoOpen.h"

#include "game/app/SceneManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/liveops/spin/SongSpinStateController.h"

namespace game {

void HomeSceneAutoOpenTrigger::OnSceneLoaded(Scenes scene, const SongSpinAutoOpenContext& context) {
    if (scene != Scenes::MergeSceneUI_3 || !_pendingShowOnHome) return;
    const Scenes before = SceneManager::Instance().BeforeScene;
    const bool followsPlay = before == Scenes::GamePlay || before == Scenes::GamePlayOnline;
    if (followsPlay && Singleton::FeatureConfig().SongResult.Config().ResultCardLocation == ResultCardLocation::Home)
        return;
    _pendingShowOnHome = false;
    context.RequestShowBanner();
    context.RequestEnterEvent(true);
}

SongSpinAutoOpenCoordinator::SongSpinAutoOpenCoordinator(SongSpinStateController& stateController,
                                                         SongSpinAutoOpenContext context, const SongSpinConfig& config)
    : _stateController(stateController), _context(std::move(context)) {
    if (config.IsEnablePopupHome) _sceneLoadedTriggers.push_back(std::make_unique<HomeSceneAutoOpenTrigger>());
}

void SongSpinAutoOpenCoordinator::Subscribe() {
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &SongSpinAutoOpenCoordinator::OnSceneLoaded});
}

void SongSpinAutoOpenCoordinator::OnSceneLoaded(const Message& message) {
    const auto* scene = message.data.Find<Scenes>();
    if (!scene || _stateController.CurrentState() != SongSpinState::Active) return;
    for (const auto& trigger : _sceneLoadedTriggers) trigger->OnSceneLoaded(*scene, _context);
}

NotificationDeepLinkAutoOpenHandler::NotificationDeepLinkAutoOpenHandler(SongSpinStateController& stateController,
                                                                         engine::Delegate<void(bool)> requestEnterEvent)
    : _stateController(stateController), _requestEnterEvent(std::move(requestEnterEvent)) {
    Listen(_stateController.OnDataUpdated, {this, &NotificationDeepLinkAutoOpenHandler::TryConsumePending});
}

void NotificationDeepLinkAutoOpenHandler::Dispose() { StopListening(); }

void NotificationDeepLinkAutoOpenHandler::TryEnterFromNotification() {
    _pendingOpen = true;
    TryConsumePending();
}

void NotificationDeepLinkAutoOpenHandler::TryConsumePending() {
    if (!_pendingOpen || _stateController.CurrentState() != SongSpinState::Active) return;
    _pendingOpen = false;
    _requestEnterEvent(false);
}

}  // namespace game
