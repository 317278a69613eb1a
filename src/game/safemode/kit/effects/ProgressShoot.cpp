/*
 * Fits a bar to the screen's width and sends a copy of the bullet along it for each prepared note.
 * The proportions measured at creation give the bar's height when the first frame sizes it. The
 * same sizing puts the target at the left end and the spawn point at the right, and the shots fly
 * from one to the other.
 */
#include "game/safemode/kit/effects/ProgressShoot.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "game/safemode/kit/effects/LaneShooterNotes.h"

namespace game::safemode {

void ProgressShoot::OnCreated() {
    if (!_spriteRenderer) return;
    const engine::Vec2 size = _spriteRenderer->Size();
    // Without a height the ratio stays 1, which avoids a division by zero.
    if (size.y > 0) _aspectRatio = size.x / size.y;
}
void ProgressShoot::OnFirstFrame() { UpdateSize(TheLaneShooterNotes().screenSize.x); }
void ProgressShoot::OnEnabled() { Listen(TheLaneShooterNotes().notePrepare, {this, &ProgressShoot::OnNotePrepare}); }

void ProgressShoot::UpdateSize(float screenWidth) {
    if (!_spriteRenderer) return;
    const float width = std::max(screenWidth - margin, 0.0f);
    const float y = Owner().Position().y;
    _spriteRenderer->mode = engine::SpriteMode::Sliced;
    // With a screen 9 wide, margin 1 and ratio 4, the bar is 8 by 2 and shots start at x = 4.
    _spriteRenderer->size = {width, width / _aspectRatio};
    if (target) target->SetPosition({offsetTarget.x - width / 2, y + offsetTarget.y, offsetTarget.z});
    spawnPosition = {width / 2, y, 0};
}

void ProgressShoot::OnNotePrepare(const SafeModeNoteData&) {
    if (!bullet || !target) return;
    constexpr double kSeconds = 2;
    engine::Entity& shot = engine::Copy(*bullet);
    shot.SetPosition(spawnPosition);
    shot.SetActive(true);
    engine::MoveLocalXTo(shot, target->Position().x, kSeconds)
        .SetEase(engine::Ease::Linear)
        .OnComplete({shot, [&shot] { shot.SetActive(false); }});
}

}  // namespace game::safemode
