/*
 * Runs queued actions one after another, each after its own delay and once nothing covers the
 * screen. A highlight is such an action: it calls FocusAt, which lays the hole over the control
 * and the tooltip beside it. The open panel itself holds up the queue, since IsBusy stays true
 * until a click handler hides it.
 */
#include "game/tutorial/older/OnboardingManager.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using namespace engine;

OnboardingManager& OnboardingManager::Instance() {
    static PerRun<Ref<OnboardingManager>> one;
    if (!*one) {
        Entity& made = Copy(*TheAssets().Load<Template>("templates/tutorials/Highlights"), nullptr);
        TheWorld().MakePersistent(made);
        *one = made.Get<OnboardingManager>();
    }
    return **one;
}

// --- the queue

void OnboardingManager::Append(Action action, float delay) {
    if (!CanShowOnboarding || !action) return;
    tasks_.emplace_back(std::move(action), delay);
    // Only the push that makes the queue one long starts the routine. A task stays at the front
    // while it runs, so what it appends itself starts no second routine.
    if (tasks_.size() == 1) running_ = Start(RunTasks());
}

void OnboardingManager::Append(Highlight highlight) {
    // Runs at once, while onShow waits until the highlight's turn has come.
    if (CanShowOnboarding && highlight.onAppend) highlight.onAppend();
    Append([this, highlight] { FocusAt(highlight); }, highlight.delay);
}

void OnboardingManager::Introduce(HomeButton button, RectBox& rect) {
    constexpr std::pair<const char*, const char*> kTextsAndEvents[] = {
        {"new.onboarding.home.cosmetic_shop", "event_tutorial_shop_button_shown"},
        {"new.onboarding.home.mission", "event_tutorial_mission_button_shown"},
        {"new.onboarding.home.battle", "event_tutorial_battle_button_shown"},
        {"new.onboarding.home.discovery", "event_tutorial_discover_button_shown"}};
    const bool isSeen = rect.Owner().Active(),
               needsSight = button == HomeButton::CosmeticShop || button == HomeButton::Mission;
    if (needsSight && !isSeen) return;
    // The enum's value is the index, so the rows must keep the order of HomeButton.
    const auto& words = kTextsAndEvents[static_cast<int>(button)];
    const auto onShow = [button, event = words.second] {
        AnalyticsHelper::LogWithAccumulatedCount(event);
        if (button != HomeButton::Discover) return;
        ThePreferences().SetInt("PREF_ONBOARDING_HOME", 1);
        ThePreferences().Save();
    };
    // The shop and the mission wait 0.25 seconds, the battle only when its button is hidden, and
    // Discover not at all.
    const bool waits = needsSight || (button == HomeButton::Battle && !isSeen);
    Append({.rect = &rect,
            .text = LocalizationData::Get(words.first),
            .delay = waits ? 0.25f : 0,
            .dontNotifyHighlightCallback = true,
            .onShow = onShow});
}

void OnboardingManager::ClearAll() {
    running_.End();
    tasks_.clear();
    // The routine may have been ended in the middle of its delay, with the lock still held;
    // without this, input would stay locked.
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

bool OnboardingManager::IsBusy() const {
    return panel->OwnActive() || GlobalService::Instance().isInRewardScreen ||
           IsCoveredBy({Cover::Screen, Cover::OpenPopup}, "RewardTutorialSong");
}

Routine OnboardingManager::RunTasks() {
    while (!tasks_.empty()) {
        co_await EndOfFrame();
        // A copy, because the task may clear the queue while it is running.
        const auto [task, delay] = tasks_.front();
        EventSystemController::Instance().AddEventSystemLocker(*this);
        co_await Seconds(delay);
        // Input must be free before the wait below, as it may take a tap to close the panel that
        // makes it busy.
        EventSystemController::Instance().RemoveEventSystemLocker(*this);
        while (IsBusy()) co_await Seconds(std::max(delay, 0.01f));
        try {
            task();
        } catch (const std::exception& error) { LogV2::LogException(error); }
        // The task may have called ClearAll, and popping from an empty deque is undefined.
        if (!tasks_.empty()) tasks_.pop_front();
    }
}

// --- a highlight

void OnboardingManager::FocusAt(const Highlight& highlight) {
    if (!highlight.rect || !Canvas::Of(highlight.rect->Owner())) return;  // its screen has gone meanwhile
    if (highlight.onShow) highlight.onShow();
    shown_ = highlight;
    panel->SetActive(true);
    exitBtn->SetActive(highlight.haveExit);
    const auto middleOf = [this](const RectBox& box) {
        return Canvas::PointOn(*panel, Canvas::Of(box.Owner())->ToScreen(box.WorldCenter()));
    };
    for (RectBox* box : {&RectBox::Need(unmask->Owner()), hole.Get()}) {
        box->SetSize(highlight.rect->Size() * highlight.unmaskScale);
        box->SetAnchoredPosition(middleOf(*highlight.rect));
        box->Owner().SetRotation(highlight.rect->Owner().Rotation());
    }
    if (const Image* shape = highlight.rect->Owner().GetBelow<Image>()) {
        unmask->sprite = shape->sprite, unmask->mode = shape->mode;
        unmask->keepsAspect = shape->keepsAspect, unmask->rounds = shape->rounds;
    }

    tooltipText->text = highlight.text;
    tooltipText->size = highlight.fontSize;
    LayoutNow(tooltip->Owner());
    const RectBox& beside = highlight.targetTooltip ? *highlight.targetTooltip : *highlight.rect;
    // Each axis gives 1, -1 or 0 from the bits: TOP gives (0, 1), LEFT | BOTTOM gives (-1, -1),
    // and opposite bits cancel out.
    const auto side = [&](int more, int less) {
        return static_cast<float>(((highlight.pos & more) != 0) - ((highlight.pos & less) != 0));
    };
    // Half of both sizes plus the offset: a tooltip 100 high over a control 60 high stands 24 + 80
    // = 104 from its middle, which leaves a gap of 24.
    const Vec2 away =
        Vec2(side(RIGHT, LEFT), side(TOP, BOTTOM)) * (Vec2(tooltipOffset) + (tooltip->Size() + beside.Size()) / 2.0f);
    // How far the tooltip may go from the middle: 1000 of panel and 300 of tooltip give 350 - 24 =
    // 326. The lower bound of 0 keeps the clamp's range valid when the tooltip is larger than the
    // panel.
    const Vec2 room = glm::max((RectBox::Need(*panel).Size() - tooltip->Size()) / 2.0f - tooltipOffset, Vec2(0));
    tooltip->SetAnchoredPosition(glm::clamp(middleOf(beside) + away, -room, room));
}

void OnboardingManager::SetMaskRaycastTarget(bool isEnabled) const {
    panel->Get<Image>()->takesTouches = hole->Owner().Get<Image>()->takesTouches = isEnabled;
}

void OnboardingManager::Highlight_OnClick() {
    // Hidden before the callbacks, so this highlight no longer holds up the queue.
    panel->SetActive(false);
    if (shown_.dontNotifyHighlightCallback) return;
    if (shown_.onHighlightClick) shown_.onHighlightClick();
    if (Button* button = shown_.rect ? shown_.rect->Owner().GetBelow<Button>() : nullptr) button->Click();
}

void OnboardingManager::Panel_OnClick() const {
    if (!shown_.lockBackgroundTouch) panel->SetActive(false);
}

void OnboardingManager::ButtonExit_OnClick() {
    // ClearAll leaves the panel open, hence the next line.
    ClearAll();
    panel->SetActive(false);
}

}  // namespace game
