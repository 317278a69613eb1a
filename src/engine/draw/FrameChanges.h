#pragma once
#include "engine/draw/FrameRecord.h"

namespace engine {

// Finds the part of the screen that the next frame has to draw anew. While much of the screen changes that costs more
// than it saves, so it then rests for some frames.
class FrameChanges {
public:
    void CountFrame() { restingFrames_ = std::max(0, restingFrames_ - 1); }
    bool IsResting() const { return restingFrames_ > 0; }

    // Only what is added between these two is kept, to be compared with the next frame.
    void Begin();
    void End() { isRecording_ = false; }
    void Add(const FrameRecord::View& view, const DrawList& list) {
        if (isRecording_) now_.Add(view, list);
    }
    // In pixels of the screen; none: all of it. `hasBefore` says that it still shows the frame before.
    std::optional<Rect> Find(const Texture& screen, bool hasBefore);

private:
    FrameRecord now_, before_;
    bool isRecording_ = false;
    std::size_t placesBefore_ = 0;
    int movingFrames_ = 0, restingFrames_ = 0;
};

}  // namespace engine
