/*
 * Lays copies of a card prefab in a row, one Pitch apart, and slides the row until the card at
 * m_currentIndex stands in the middle. Show fills the row; arrows, swipes and closing change the
 * index and restart lerpTimer, and OnFrame then eases position and scale towards it. The opening
 * and the closing are announced in pairs through the system's IsShowing flag, which Show sets and
 * OnDisabled clears.
 */
#include "game/liveops/popups/CarouselViewController.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/kit/bus/MessageBus.h"
#include "game/liveops/popups/CarouselIndicator.h"
#include "game/liveops/popups/CommunicationEventTracking.h"
#include "game/liveops/popups/IngamePopupItem.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* kTrackedAs = "ingamepopup";

constexpr float kEaseSeconds = 0.333f, kMiddleScale = 1.2f, kSideScale = 0.7f;

}  // namespace

void CarouselViewController::OnFirstFrame() {
    // Cards that Show added before the first frame keep the object active.
    if (ingamePopups.empty()) Owner().SetActive(false);
}

float CarouselViewController::Pitch() const { return view_window->Width() + image_gap; }

// A finger must travel more than a twelfth of the screen's width: 90 pixels on a screen 1080 wide.
void CarouselViewController::SetSwipeThrustHold() { swipeThrustHold = engine::TheScreen().width / 12; }

void CarouselViewController::Show(IngamePopups list) {
    IngamePopupSystem& system = IngamePopupSystem::Instance();
    Owner().SetActive(true);
    SetSwipeThrustHold();
    // Descending by priority; messages of equal priority keep the order in which they came. The
    // list is a copy, so the caller's order is untouched.
    std::ranges::stable_sort(list, std::greater(), [](const auto& popup) { return popup->priority; });
    for (const auto& popup : list) {
        IngamePopupItem& card = *engine::Copy(*ingamePopupPrefab, &view_window->Owner()).Get<IngamePopupItem>();
        card.Owner().name = popup->popupId;
        // True means that the card's button has started an action, and then the remaining cards go
        // as well.
        card.OnPopupClose +=
            {*this, [this](bool isExecuteAction) { isExecuteAction ? CloseAllPopups() : ClosePopup(); }};
        card.Initialize(popup);
        ingamePopups.emplace_back(card);
    }
    GoToIndex(0);
    indicator->Initialize(PopupsCount(), 0);
    system.HasShownThisSession = true;
    Start(CoLogFirstPopupShow());
    // A Show while cards are still up puts its cards behind them and does not announce the opening
    // again.
    if (std::exchange(system.IsShowing, true)) return;
    ScenePopupTracking::StoreCurrentPopup(kTrackedAs);
    MessageBus::Announce({MessageBusType::OnPopupOpen, {}});
    system.OnPopupShowAll();
}

void CarouselViewController::OnDisabled() {
    IngamePopupSystem* system = IngamePopupSystem::GetInstance(false);
    // Disabling without a Show before it, as OnFirstFrame can do, finds the flag false and
    // announces nothing.
    if (!system || !std::exchange(system->IsShowing, false)) return;
    MessageBus::Announce({MessageBusType::OnPopupClose, {}});
    ScenePopupTracking::RemoveCurrentPopup(kTrackedAs);
    system->OnPopupCloseAll();
}

// The first impression waits until no other popup or screen is open, so a covered card does not
// count as seen.
engine::Routine CarouselViewController::CoLogFirstPopupShow() {
    while (SV_Root::Instance().HavePopupOrScreen()) co_await engine::NextFrame();
    LogPopupShow();
}

void CarouselViewController::LogPopupShow() {
    if (ingamePopups.empty()) return;
    const std::string& id = ingamePopups[m_currentIndex]->popupId();
    // An id is logged once in the life of this component, so swiping back to a card adds no
    // impression.
    if (std::ranges::count(appearedPopupIds, id) > 0) return;
    appearedPopupIds.push_back(id);
    CommunicationEventTracking::LogIngamePopupImpression(id, "home");
}

void CarouselViewController::GoToIndexSmooth(int index) {
    // An index beyond an end stays on the end card. The inner max keeps the upper bound at 0 when
    // there are no cards, since clamp needs bounds in order.
    m_currentIndex = std::clamp(index, 0, std::max(PopupsCount() - 1, 0));
    lerpTimer = 0;
    indicator->SetCurrentDot(m_currentIndex);
}

void CarouselViewController::GoToIndex(int index) {
    GoToIndexSmooth(index);
    // Puts the row at its target at once, so OnFrame has nothing left to ease. With a pitch of
    // 630, index 2 gives -1260, and PlaceCards sets card 2 at -1260 + 1260 = 0, the middle.
    screenPosition = -Pitch() * static_cast<float>(m_currentIndex);
    PlaceCards();
}

void CarouselViewController::Turn(int by) {
    GoToIndexSmooth(m_currentIndex + by);
    LogPopupShow();
}

void CarouselViewController::OnFrame() {
    const float delta = engine::TheClock().delta;
    lerpTimer += delta;
    // Each frame starts from the position reached so far while the share grows with the timer: 0.3
    // after 0.1 seconds, 1 after 0.333, when the row lands exactly on its target.
    screenPosition = std::lerp(screenPosition, -Pitch() * static_cast<float>(m_currentIndex),
                               std::min(lerpTimer / kEaseSeconds, 1.f));
    FollowFinger();
    PlaceCards();
    for (int i = 0; i < PopupsCount(); ++i) {
        engine::Entity& card = ingamePopups[i]->Owner();
        // At 60 frames a second each frame covers a twelfth of the scale that is left. The cap at
        // 1 prevents overshooting in a frame longer than 0.2 seconds.
        card.SetLocalScale(glm::mix(card.LocalScale(), engine::Vec3(i == m_currentIndex ? kMiddleScale : kSideScale),
                                    std::min(5 * delta, 1.f)));
    }
}

void CarouselViewController::FollowFinger() {
    // Whatever opens above the cards cancels a swipe that has begun.
    if (SV_Root::Instance().HavePopupOrScreen()) return swipe_.reset();
    for (const engine::Touch& finger : engine::TheInput().Touches()) {
        // A later finger takes over from an earlier one; the press then picks out its movements
        // among the other touches.
        if (finger.phase == engine::TouchPhase::Began) swipe_ = finger;
        if (!swipe_ || finger.press != swipe_->press) continue;
        const float dragAmount = finger.position.x - swipe_->position.x;
        if (std::abs(dragAmount) <= static_cast<float>(swipeThrustHold)) continue;
        // Forgetting the finger before turning lets one press turn one card at most, however far
        // it goes on. A drag to the right brings the previous card.
        swipe_.reset();
        Turn(dragAmount > 0 ? -1 : 1);
    }
}

void CarouselViewController::PlaceCards() const {
    for (int i = 0; i < PopupsCount(); ++i) {
        engine::RectBox::Need(ingamePopups[i]->Owner())
            .SetAnchoredPosition({screenPosition + Pitch() * static_cast<float>(i), 0});
    }
}

void CarouselViewController::ClosePopup(bool isClosingAll) {
    if (ingamePopups.empty()) return;
    engine::Destroy(ingamePopups[m_currentIndex]->Owner());
    ingamePopups.erase(ingamePopups.begin() + m_currentIndex);
    // Switching the object off leads to OnDisabled, which announces the closing.
    if (ingamePopups.empty()) return Owner().SetActive(false);
    // After the erase the same index holds the next card. If the last one was closed, the row
    // returns to the first: closing index 2 of 3 leaves two cards and goes to 0.
    GoToIndexSmooth(m_currentIndex < PopupsCount() ? m_currentIndex : 0);
    indicator->Initialize(PopupsCount(), m_currentIndex);
    // While all are closing, the card that moves up is removed at once and must not count as seen.
    if (!isClosingAll) LogPopupShow();
}

void CarouselViewController::CloseAllPopups() {
    while (!ingamePopups.empty()) ClosePopup(true);
}

void CarouselViewController::OnKeyBack() {
    // Goes through the card's own button, so the closing is logged and its action runs as with a
    // tap.
    if (!ingamePopups.empty()) ingamePopups[m_currentIndex]->ButtonClose_OnClick();
}

}  // namespace game
