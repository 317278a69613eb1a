#include "engine/draw/FrameChanges.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/Texture.h"
#include "engine/draw/gpu/TexturePlaces.h"

namespace engine {
namespace {

constexpr float kMuch = 0.4f;  // of the screen
constexpr int kMovingFrames = 10, kRestingFrames = 120;

}  // namespace

void FrameChanges::Begin() {
    std::swap(now_, before_);
    now_.Clear();
    isRecording_ = true;
}

std::optional<Rect> FrameChanges::Find(const Texture& screen, bool hasBefore) {
    const std::size_t places = TheGpu().Places().Changes();
    const bool havePicturesMoved = std::exchange(placesBefore_, places) != places;  // within the atlas
    const auto changed = hasBefore && !havePicturesMoved ? now_.ChangedSince(before_, &screen) : std::nullopt;
    const Vec2 size = screen.Size();
    const bool isMuch = !changed || changed->width * changed->height > kMuch * size.x * size.y;
    movingFrames_ = isMuch ? movingFrames_ + 1 : 0;
    if (movingFrames_ > kMovingFrames) {
        restingFrames_ = kRestingFrames;
        movingFrames_ = kMovingFrames - 2;
    }
    return changed;
}

}  // namespace engine
