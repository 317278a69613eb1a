#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class RectBox;
}  // namespace engine

namespace game {

struct Message;
struct Mood;

// A band of light around the perfect line, as high as a tile, in the colour of the mood.
class PerfectZone : public engine::Component {
public:
    engine::Ref<engine::RectBox> _rectTransform;
    std::vector<engine::Ref<engine::Image>> _moodChangeVisuals;

    void Setup(const std::vector<Mood>& moods);
    DESCRIBED(PerfectZone, _rectTransform, _moodChangeVisuals)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoodChange(const Message& message);
    void Tint(int mood) const;
    std::vector<engine::Color> _moodChangeColors;
};

}  // namespace game
