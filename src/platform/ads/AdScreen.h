#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace platform {

// What is seen of an advertisement: it lies over everything and counts down.
class AdScreen : public engine::Component {
public:
    engine::Ref<engine::Image> ring;
    engine::Ref<engine::Label> seconds;
    engine::Ref<engine::Entity> promise;  // says that there will be a reward

    engine::Event<> tapped;

    void Tap() { tapped(); }
    void Begin(float length, bool isRewarded);
    void Close() { isClosed_ = true; }
    bool WasWatched() const { return left_ <= 0; }
    bool IsOver() const { return isClosed_ || WasWatched(); }

    DESCRIBED(AdScreen, ring, seconds, promise, Tap, Close)

private:
    void OnFrame() override;
    void ShowTimeLeft() const;

    float length_ = 0, left_ = 0;  // seconds
    bool isClosed_ = false;
};

}  // namespace platform
