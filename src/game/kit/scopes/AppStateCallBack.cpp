#include "game/kit/scopes/AppStateCallBack.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

struct AppEvents {
    engine::Event<bool> pause, focus;
    engine::Event<> quit, destroy;
};
engine::PerRun<AppEvents> events;

}  // namespace

engine::Event<bool>& AppStateCallBack::OnApplicationPauseEvent() { return events->pause; }
engine::Event<bool>& AppStateCallBack::OnApplicationFocusEvent() { return events->focus; }
engine::Event<>& AppStateCallBack::OnApplicationQuitEvent() { return events->quit; }
engine::Event<>& AppStateCallBack::OnDestroyEvent() { return events->destroy; }

}  // namespace game
