#pragma once
#include "engine/input/Touch.h"
#include "engine/scene/Entity.h"
#include "game/liveops/popups/IngamePopupSystem.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

class CarouselIndicator;
class IngamePopupItem;

// The cards of in-game messages side by side over the home screen, the most important first. A swipe or an arrow
// brings the next to the middle; a card that starts an action closes them all.
class CarouselViewController : public engine::Component {
public:
    engine::Ref<engine::Entity> ingamePopupPrefab;
    engine::Ref<engine::RectBox> view_window;
    engine::Ref<CarouselIndicator> indicator;
    float image_gap = 30;

    void Show(IngamePopups list);
    void ClosePopup(bool isClosingAll = false);  // closes the card in the middle, or all
    void CloseAllPopups();
    void OnKeyBack();
    int CurrentIndex() const { return m_currentIndex; }
    int PopupsCount() const { return static_cast<int>(ingamePopups.size()); }
    void GoToIndex(int index);
    void GoToIndexSmooth(int index);
    void Turn(int by);  // at an end it springs back
    void SetSwipeThrustHold();

    DESCRIBED(CarouselViewController, ingamePopupPrefab, view_window, indicator, image_gap, Turn)

private:
    void OnCreated() override { IngamePopupSystem::Instance().carousel = *this; }
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void FollowFinger();
    void PlaceCards() const;
    void LogPopupShow();
    engine::Routine CoLogFirstPopupShow();
    float Pitch() const;

    std::vector<engine::Ref<IngamePopupItem>> ingamePopups;
    std::vector<std::string> appearedPopupIds;
    std::optional<engine::Touch> swipe_;  // the last finger as it came down, until it has turned a card
    float lerpTimer = 0, screenPosition = 0;
    int swipeThrustHold = 30;  // pixels of the screen
    int m_currentIndex = 0;
};

}  // namespace game
