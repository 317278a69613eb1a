/*
 * Lays copies of one dot along a long tile and reuses them whenever the length is set again.
 */
#include "game/themes/tiles/TileLongAnime.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kDotEvery = 3;  // units

}  // namespace

void TileLongAnime::SetLengthSpriteLong(float length) {
    TileLongDefault::SetLengthSpriteLong(length);
    // A shorter length needs fewer dots than the pool may hold, so all are hidden before the
    // needed ones are shown.
    for (const auto& dot : _noteLongDotList) dot->SetActive(false);
    if (!_noteLongDot) return;
    std::size_t dots = 0;
    // With the circle at 1 and a length of 10, dots stand at 4 and 7; the next, at 10, is no
    // longer below the length.
    for (float y = (spriteCircle ? spriteCircle->Owner().LocalPosition().y : 0) + kDotEvery; y < length;
         y += kDotEvery) {
        engine::Entity& dot = GetPoolDot(dots++);
        dot.SetLocalPosition({0, y, 0});
        dot.SetActive(true);
    }
}

engine::Entity& TileLongAnime::GetPoolDot(std::size_t index) {
    // Adds one dot at most, so indexes must be asked for in order from 0.
    if (index == _noteLongDotList.size()) _noteLongDotList.emplace_back(engine::Copy(*_noteLongDot, &Owner()));
    return *_noteLongDotList[index];
}

}  // namespace game
