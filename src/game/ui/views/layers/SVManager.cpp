#include "game/ui/views/layers/SVManager.h"

#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/SceneManager.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

bool IsGoingOrGone(const SVView& view) { return view.ViewState >= SVState::BeforeHide; }

// A view that fails in a hook must not hold up those after it.
void Tell(SVView& view, const char* name, void (SVView::*hook)()) {
    view.GetWorld().Call(view, name, [&] { (view.*hook)(); });
}

}  // namespace

engine::Vec2 SVManager::GetSVDirection(SVPosition position) {
    switch (position) {
        case SVPosition::Left: return {-1, 0};
        case SVPosition::Right: return {1, 0};
        case SVPosition::Top: return {0, 1};
        case SVPosition::Bottom: return {0, -1};
        default: return {0, 0};
    }
}

SVView* SVManager::GetView(std::string_view name) const {
    const auto found = std::ranges::find_if(views, [&](const View& v) { return v && v->Owner().name == name; });
    return found == views.end() ? nullptr : found->Get();
}
int SVManager::GetViewQueueCount() const {
    const auto waiting = svview_queue.find(SceneManager::CurrentScene());
    return waiting == svview_queue.end() ? 0 : static_cast<int>(waiting->second.size());
}
void SVManager::DropQueue() {
    const std::vector<SVHistory> dropped = std::exchange(svview_queue[SceneManager::CurrentScene()], {});
    for (const SVHistory& request : dropped) request.answer.Complete(PopupAnswer::Refused);
}
bool SVManager::isTweening(const SVView& view) {
    return view.ViewState == SVState::Showing || view.ViewState == SVState::Hiding;
}
bool SVManager::Forget(std::string_view name) {
    const auto last = std::find_if(svview_stack.rbegin(), svview_stack.rend(),
                                   [&](const SVHistory& entry) { return entry.stateName == name; });
    if (last == svview_stack.rend()) return false;
    svview_stack.erase(std::next(last).base());
    return true;
}

void SVManager::LetGo(const SVView& view) {
    Forget(view.Owner().name);
    if (current_.Get() == &view) current_ = nullptr;
    if (cacheViewTo_.Get() == &view) cacheViewTo_ = nullptr;
    if (!current_ && !cacheViewTo_) Dim(false);  // a dimmer without a view would lock the screen
}

// ---------------------------------------------------------------- swapping
SVView* SVManager::UpdateView(const std::string& to, const engine::Any& data) {
    if (cacheViewTo_ && cacheViewTo_->Owner().name != to) Park(*std::exchange(cacheViewTo_, nullptr));
    if (std::exchange(inited_, true)) SkipTweenFirstTime = false;
    else Prepare(to);

    SVView* target = GetView(to);
    if (target && target->ViewState != SVState::Pause && !IsGoingOrGone(*target)) {
        const bool isComing = transitioning_ && target == cacheViewTo_.Get();
        if (isComing || target == current_.Get()) {
            target->isClosing = false;
            return nullptr;
        }
    }
    if (target) target->data = data;
    const bool hasToGo = current_ && current_.Get() != target && !IsGoingOrGone(*current_);
    StopCurrentTransition();
    StartStep(DoTransition(hasToGo ? current_ : nullptr, target));
    return target;
}

// Not the view that comes: it has its data already, and may have begun to work.
void SVManager::Prepare(const std::string& coming) {
    for (const View& view : views) {
        if (view && view->Owner().name != coming) view->Owner().SetActive(false);
    }
    if (!Fader) return;
    Fader->alpha = 0;
    Fader->Owner().SetActive(false);
}

// Hides at once a view whose motion has not ended. It is told as if it had come and gone.
void SVManager::Park(SVView& item) {
    item.ForceHide();
    item.Owner().SetActive(false);
    StartStep(Hide(item, std::nullopt));
}

void SVManager::HideTop() {
    if (current_ || cacheViewTo_) UpdateView("");
}
void SVManager::StopCurrentTransition() {
    transitioning_ = false;
    ++swap_;
    fading_.End();
}

SVPosition SVManager::WayOf(const SVView& view, bool isComing) const {
    if (!view.svAnimation) return isComing ? InFrom : OutTo;
    return isComing ? view.svAnimation->show : view.svAnimation->hide;
}

engine::Routine SVManager::DoTransition(View from, View to) {
    const int swap = swap_;
    cacheViewTo_ = to;
    transitioning_ = true;
    Dim(to && !to->ignoreFade);
    // Forward, both views move the way that views come; back, the way that they go.
    const bool isForward = to && (!from || to->transitionIndex >= from->transitionIndex);
    const engine::Started hiding = from ? StartStep(Hide(from, WayOf(*from, isForward))) : engine::Started();
    if (to) co_await Show(to, WayOf(*to, isForward));
    while (!hiding.Done()) co_await engine::NextFrame();
    if (swap != swap_) co_return;
    transitioning_ = false;
    current_ = to;
    cacheViewTo_ = nullptr;
}

engine::Routine SVManager::Show(View item, SVPosition position) {
    const auto goesOn = [&, swap = swap_] { return swap == swap_ && item && item->ViewState != SVState::Pause; };
    if (item->ViewState == SVState::Idle) {
        Tell(*item, "Init", &SVView::InternalInit);
        item->ViewState = SVState::Init;
    }
    const SVState state = item->ViewState;
    item->isClosing = false;
    item->Owner().SetActive(true);
    if (state == SVState::Pause) item->CacheState = state;  // it goes on from where it stands
    else item->ForceHide();
    if (item->useAinmation) item->ForceShow();
    if (state == SVState::Init || state == SVState::BeforeShow || state == SVState::Hidden) {
        const engine::Started before = item->StartRoutine(item->OnBeforeShow());
        while (!before.Done()) co_await engine::NextFrame();
        if (!goesOn()) co_return;
    }
    item->ViewState = SVState::Showing;
    if (std::exchange(SkipTweenFirstTime, false)) {
        item->ForceShow();
    } else {
        const engine::Started coming = item->StartRoutine(item->Show(position));
        while (!coming.Done()) co_await engine::NextFrame();
        if (!goesOn()) co_return;
    }
    item->ViewState = SVState::AfterShow;
    Tell(*item, "OnAfterShow", &SVView::OnAfterShow);
    if (goesOn()) item->ViewState = SVState::Ready;
}

engine::Routine SVManager::Hide(View item, std::optional<SVPosition> position) {
    if (item->ViewState != SVState::BeforeShow) {  // a view that nobody has seen needs no motion, and is told nothing
        item->isClosing = true;
        Tell(*item, "OnBeforeHide", &SVView::OnBeforeHide);
        item->ViewState = SVState::Hiding;
        item->StopCurrentTransition();
        if (position) item->Owner().SetActive(true);
        const engine::Started going = position ? item->StartRoutine(item->Hide(*position)) : engine::Started();
        do co_await engine::NextFrame();  // at least one: what it opens once it is gone finds the swap begun
        while (!going.Done());
        if (!item || item->ViewState != SVState::Hiding) co_return;  // paused, or called back
        item->ViewState = SVState::AfterHide;
        Tell(*item, "OnAfterHide", &SVView::OnAfterHide);
        if (!item) co_return;
    }
    item->ViewState = SVState::Hidden;
    item->isClosing = false;
    item->Owner().SetActive(false);
    if (item->removeOnClose) DestroyView(*item);
}

void SVManager::DestroyView(SVView& item) {
    std::erase(views, View(item));
    Singleton::AddressablesLoader().Release(item.Owner().name);
    engine::Destroy(item.Owner());
}

// ---------------------------------------------------------------- the dimmer
void SVManager::Dim(bool isDimmed) {
    if (!Fader) return;
    if (isDimmed) Fader->Owner().SetActive(true);
    fading_.End();
    fading_ = StartStep(TweenFader(isDimmed ? 1.0f : 0.0f));
}

// It takes touches until it is gone: the second one of a double tap that closed a popup is for nothing below. So it
// goes also while the game's time stands still.
engine::Routine SVManager::TweenFader(float value) {
    constexpr float kNear = 0.05f;
    constexpr double kSecondTap = 0.1;  // seconds, after the last of it was seen
    const float delta = value - Fader->alpha, sign = delta >= 0 ? 1.0f : -1.0f;
    while (std::abs(delta) > kNear && Fader) {
        Fader->alpha += sign * speed * engine::TheClock().unscaledDelta;
        if ((value - Fader->alpha) * sign <= 0) break;
        co_await engine::NextFrame();
    }
    if (!Fader) co_return;
    Fader->alpha = value;
    if (value != 0) co_return;
    co_await engine::UnscaledSeconds(kSecondTap);
    if (Fader) Fader->Owner().SetActive(false);
}

}  // namespace game
