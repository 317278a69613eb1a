#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// A dot for each page of a carousel; none for a single one.
class CarouselPageIndicator : public engine::Component {
public:
    engine::Ref<engine::Entity> _dotContainer;  // none: its own object
    engine::Ref<engine::Image> _dotTemplate;
    engine::Color _activeColor{1, 1, 1, 1}, _inactiveColor{1, 1, 1, 0.196f};

    void Build(int count);
    void SetActiveIndex(int index);
    DESCRIBED(CarouselPageIndicator, _dotContainer, _dotTemplate, _activeColor, _inactiveColor)

private:
    std::vector<engine::Ref<engine::Image>> _dots;
};

}  // namespace game
