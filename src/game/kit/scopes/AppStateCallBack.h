#pragma once
#include "engine/scene/Component.h"

namespace game {

// Tells services that are no components what becomes of the application.
class AppStateCallBack : public engine::Component {
public:
    static engine::Event<bool>& OnApplicationPauseEvent();  // true: paused
    static engine::Event<bool>& OnApplicationFocusEvent();
    static engine::Event<>& OnApplicationQuitEvent();
    static engine::Event<>& OnDestroyEvent();
    DESCRIBED(AppStateCallBack)

private:
    void OnAppPaused() override { OnApplicationPauseEvent()(true); }
    void OnAppResumed() override { OnApplicationPauseEvent()(false); }
    void OnAppFocused(bool focused) override { OnApplicationFocusEvent()(focused); }
    void OnAppQuit() override { OnApplicationQuitEvent()(); }
    void OnDestroyed() override { OnDestroyEvent()(); }
};

}  // namespace game
