#include "game/liveops/events/CarouselPageIndicator.h"

#include "engine/ui/Image.h"

namespace game {

void CarouselPageIndicator::Build(int count) {
    if (!_dotTemplate) return;
    _dotTemplate->Owner().SetActive(false);
    while (std::ssize(_dots) < count) {
        _dots.emplace_back(
            engine::Copy(_dotTemplate->Owner(), _dotContainer ? _dotContainer.Get() : &Owner()).Get<engine::Image>());
    }
    for (int i = 0; i < std::ssize(_dots); ++i) _dots[i]->Owner().SetActive(i < count);
    Owner().SetActive(count > 1);
    SetActiveIndex(0);
}

void CarouselPageIndicator::SetActiveIndex(int index) {
    for (int i = 0; i < std::ssize(_dots); ++i) _dots[i]->color = i == index ? _activeColor : _inactiveColor;
}

}  // namespace game
