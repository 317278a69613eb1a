#pragma once
#include "game/liveops/popups/CarouselViewController.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// The dots and arrows below the cards; hidden for a single one.
class CarouselIndicator : public engine::Component {
public:
    engine::Ref<engine::Image> dotPrefab;  // its copies stand beside it
    engine::Ref<CarouselViewController> carouselViewController;
    engine::Color dimColor{1, 1, 1, 50 / 255.f}, currentColor{1, 1, 1, 1};

    void Initialize(int numOfPopups, int currentIndex);
    void SetCurrentDot(int index) const;
    void ButtonArrowLeft_OnClick() const { carouselViewController->Turn(-1); }
    void ButtonArrowRight_OnClick() const { carouselViewController->Turn(1); }
    DESCRIBED(CarouselIndicator, dotPrefab, carouselViewController, dimColor, currentColor, ButtonArrowLeft_OnClick,
              ButtonArrowRight_OnClick)

private:
    std::vector<engine::Ref<engine::Image>> dots;
};

}  // namespace game
