#include "game/themes/decor/SpectrumController.h"

#include "engine/base/math/Math.h"
#include "engine/base/math/Random.h"
#include "game/themes/decor/SpectrumContent.h"

namespace game {
namespace {

using engine::TheRandom;

using engine::Vec3;

constexpr int kSpectrumColumns = 16;

}  // namespace

void SpectrumController::OnFirstFrame() {
    if (listContent.empty() && Owner().ChildCount() == 1) InitContent();
}

void SpectrumController::InitContent() {
    const engine::Entity& first = Owner().Child(0);
    for (int i = 1; i < kSpectrumColumns; ++i) {
        engine::Entity& column = engine::Copy(first, &Owner());
        column.name = first.name + std::to_string(i);
        column.SetLocalPosition(first.LocalPosition() + Vec3(size * static_cast<float>(i), 0, 0));
    }
    const auto columns = Owner().GetAllBelow<SpectrumContent>();
    listContent.assign(columns.begin(), columns.end());
}

void SpectrumController::OnFrame() {
    float columnAngle = angle;
    for (const auto& column : listContent) {
        column->Show(std::sin(glm::radians(columnAngle)), isHit ? 5 : 3, mode, mode2_delay);
        columnAngle += step;
    }
    angle += speed * engine::TheClock().delta;
    changeModeElaspedTime += engine::TheClock().delta;
    if (changeModeElaspedTime < changeModeDuration) return;
    changeModeElaspedTime = 0;
    ChangeMode();
}

void SpectrumController::ChangeMode() {
    if (shouldRandomMode) mode = TheRandom().Int(0, 3);
}

void SpectrumController::NoteTouch(bool touchOn, bool forceEnd) {
    if (!forceEnd && touchOn == isHit) return;
    const double now = engine::TheClock().time;
    const bool isTooSoon = now - std::exchange(cacheTime, now) < hitDuration;
    if (forceEnd || touchOn || !isTooSoon) isHit = touchOn;
}

}  // namespace game
