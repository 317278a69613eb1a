#include "game/liveops/lavaquest/widgets/FitWorldSpaceRectToScreen.h"

#include "engine/draw/Camera.h"
#include "engine/ui/RectBox.h"

namespace game {

void FitWorldSpaceRectToScreen::UpdateSize() const {
    const engine::Camera* camera = engine::Camera::Main();
    engine::RectBox* box = engine::RectBox::Of(Owner());
    if (!camera || !box) return;
    const float height = 2 * camera->orthographicSize;
    box->SetSize({height * camera->Aspect(), height});
    Owner().SetPosition({engine::Vec2(camera->Owner().Position()), Owner().Position().z});
}

}  // namespace game
