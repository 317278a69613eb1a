#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/Listening.h"

namespace game {

class SongSpinStateController;
struct SongSpinConfig;

struct SongSpinAutoOpenContext {
    engine::Delegate<void(bool isCalledFromHome)> RequestEnterEvent;
    engine::Delegate<void()> RequestShowBanner;
};

// A moment at which the jukebox may open by itself.
class ISongSpinAutoOpenTrigger {
public:
    virtual ~ISongSpinAutoOpenTrigger() = default;
    virtual void OnSceneLoaded(Scenes scene, const SongSpinAutoOpenContext& context) = 0;
    virtual void ResetSessionState() = 0;
};

// Home, once a run. A home that shows the result of a play leaves it to the result's card.
class HomeSceneAutoOpenTrigger : public ISongSpinAutoOpenTrigger {
public:
    void OnSceneLoaded(Scenes scene, const SongSpinAutoOpenContext& context) override;
    void ResetSessionState() override { _pendingShowOnHome = true; }

private:
    bool _pendingShowOnHome = true;
};

// Tells the triggers of each scene while the jukebox is ready.
class SongSpinAutoOpenCoordinator {
public:
    SongSpinAutoOpenCoordinator(SongSpinStateController& stateController, SongSpinAutoOpenContext context,
                                const SongSpinConfig& config);
    void Subscribe();
    void Dispose() { messages_.Clear(); }

private:
    void OnSceneLoaded(const Message& message);
    SongSpinStateController& _stateController;
    SongSpinAutoOpenContext _context;
    std::vector<std::unique_ptr<ISongSpinAutoOpenTrigger>> _sceneLoadedTriggers;
    MessageSubscriptions messages_;
};

// Opens the jukebox for a player who has tapped its notification: now, or as soon as it is ready.
class NotificationDeepLinkAutoOpenHandler : Listening {
public:
    NotificationDeepLinkAutoOpenHandler(SongSpinStateController& stateController,
                                        engine::Delegate<void(bool)> requestEnterEvent);
    void Dispose();
    void TryEnterFromNotification();

private:
    void TryConsumePending();
    SongSpinStateController& _stateController;
    engine::Delegate<void(bool)> _requestEnterEvent;
    bool _pendingOpen = false;
};

}  // namespace game
