#include "game/safemode/vellotap/widgets/BackgroundFitter.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"

namespace game::vellotap {

void BackgroundFitter::FitToScreen() {
    const auto* shown = Owner().Get<engine::SpriteRenderer>();
    const engine::Camera* camera = engine::Camera::Main();
    if (!shown || !shown->sprite || !camera) return;
    const float height = 2 * camera->orthographicSize, width = height * camera->Aspect();
    const engine::Vec2 size = shown->sprite->Size();
    const float scale = width / size.x * _scaleX;
    Owner().SetLocalScale({scale, height / size.y, 1});
    Owner().SetPosition({scale * _offsetX, 0, 0});
}

}  // namespace game::vellotap
