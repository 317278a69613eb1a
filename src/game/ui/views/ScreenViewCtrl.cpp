#include "game/ui/views/ScreenViewCtrl.h"

#include "engine/scene/World.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {
engine::PerRun<engine::Ref<ScreenViewCtrl>> api;
}

ScreenViewCtrl* ScreenViewCtrl::API() { return api->Get(); }
void ScreenViewCtrl::Close() {
    if (API()) API()->HideTop();
}
void ScreenViewCtrl::OnCreated() {
    if (API() && API() != this) {
        LogV2::LogError(Owner().name + " only one popup view system may exist");
        return engine::Destroy(*this);
    }
    *api = this;
    typeView = TypeView::SCREEN;
}

}  // namespace game
