#include "game/safemode/kit/SafeModeGlobalEventBootstrap.h"

#include "engine/base/Log.h"
#include "engine/host/App.h"
#include "engine/host/ScreenTurn.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/app/MainGame.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::safemode {
namespace {
engine::PerRun<engine::Ref<SafeModeGlobalEventBootstrap>> instance;
constexpr const char* kToasts = "templates/safemode/Toasts";
}  // namespace

SafeModeGlobalEventBootstrap* SafeModeGlobalEventBootstrap::Instance() { return instance->Get(); }

void SafeModeGlobalEventBootstrap::OnCreated() {
    Remove();
    engine::TheClock().scale = 1;                  // the scene before may have been left while it was paused
    engine::TheInput().multiTouchEnabled = false;  // as in all menus; a play has a MultiTouch
    engine::Copy(*engine::TheAssets().Load<engine::Template>(kToasts));
    if (Instance()) return engine::Destroy(Owner());
    *instance = this;
    engine::TheWorld().MakePersistent(Owner());
    Init();
}

void SafeModeGlobalEventBootstrap::Init() {
    SafeModeEventManager::Subscribe(SafeModeEventID::ClickQuitApp, {this, &SafeModeGlobalEventBootstrap::QuitApp});
    SafeModeEventManager::Subscribe(SafeModeEventID::ChangeScene, {this, &SafeModeGlobalEventBootstrap::OnSceneLoaded});
}

void SafeModeGlobalEventBootstrap::Remove() {
    engine::TheApp().frameRate = 60;
    MainGame::Leave();
}

// Turns the phone as the open scene wants it: other apps may have turned it meanwhile.
engine::Task<> SafeModeGlobalEventBootstrap::SetLandscape(float delay) {
    co_await engine::Seconds(delay);
    auto* turn = engine::TheWorld().FindAny<engine::ScreenTurn>();
    if (!turn) co_return;
    if (turn->orientation == engine::Orientation::Landscape) engine::Log("Set Landscape");
    turn->Turn();
}

void SafeModeGlobalEventBootstrap::OnSceneLoaded(const EventData& data) {
    if (const auto* scene = Payload<SafeModeSceneName>(data)) SafeModeSceneManager::LoadSceneAsyncRemote(*scene);
}

void SafeModeGlobalEventBootstrap::QuitApp(const EventData&) {
    engine::Log("Quit App");
    engine::TheApp().Quit();
}

}  // namespace game::safemode
