/*
 * Keeps one dot for each card and lights the dot of the card in the middle. Initialize rebuilds
 * the dots whenever the number of cards changes; SetCurrentDot only recolours those that exist.
 */
#include "game/liveops/popups/CarouselIndicator.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "game/liveops/popups/CarouselViewController.h"

namespace game {

void CarouselIndicator::Initialize(int numOfPopups, int currentIndex) {
    for (const auto& dot : std::exchange(dots, {})) engine::Destroy(dot->Owner());
    // With 0 or 1 cards the loop below makes no dots either.
    Owner().SetActive(numOfPopups >= 2);
    for (int i = 0; numOfPopups >= 2 && i < numOfPopups; ++i) {
        engine::Entity& dot = engine::Copy(dotPrefab->Owner(), dotPrefab->Owner().Parent());
        dot.SetActive(true);
        dots.emplace_back(dot.Get<engine::Image>());
    }
    SetCurrentDot(currentIndex);
}

void CarouselIndicator::SetCurrentDot(int index) const {
    for (int i = 0; i < std::ssize(dots); ++i) dots[i]->color = i == index ? currentColor : dimColor;
}

}  // namespace game
