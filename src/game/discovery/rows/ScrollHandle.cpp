#include "game/discovery/rows/ScrollHandle.h"

#include "engine/base/types/Type.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

using namespace engine;

void ScrollHandle::OnCreated() {
    handle->SetAlpha(0);
    view->moved += {this, &ScrollHandle::OnScrolled};
}

void ScrollHandle::OnScrolled(Vec2) {
    if (view->Room().y <= 0) return;
    const Vec2 at(0.5f, 1 - std::clamp(view->Part().y, 0.0f, 1.0f));
    handle->Box().SetAnchors(at, at);
    handle->Box().SetPivot(at);
    TheTweens().Kill(*handle);
    handle->SetAlpha(0.5f);
    FadeTo(*handle, 0, 1).SetDelay(1);
}

}  // namespace game
