#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class RectBox;
}  // namespace engine

namespace game {

// The time that is left to answer an offer, shown as a moon that sinks. It stands still when it is hidden.
class ReviveCountdown : public engine::Component {
public:
    engine::Ref<engine::Image> ring;  // empties
    engine::Ref<engine::Label> seconds;
    engine::Ref<engine::RectBox> moon;
    float sinksBy = 0;
    bool ticks = true;  // can be heard

    engine::Event<float> changed;  // the part that is left
    engine::Event<> ranOut;

    void Reset(float length);   // full, and standing
    void Run(float delay = 0);  // from where it stands, after some real seconds
    void Stop();
    void Shorten(float by);  // it runs out with its next frame

    float Left() const { return left_; }
    float Part() const { return length_ > 0 ? left_ / length_ : 0; }

    DESCRIBED(ReviveCountdown, ring, seconds, moon, sinksBy, ticks)

private:
    void OnDisabled() override { Stop(); }
    engine::Routine CountDown(float delay);
    void SetLeft(float left);

    float length_ = 0, left_ = 0;  // seconds
    engine::Started running_;
};

}  // namespace game
