#include "game/ui/views/SVManager.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"

#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/SceneManager.h"
#include "game/ui/views/SVView.h"

namespace game {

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
bool SVManager::Forget(std::string_view name) {
    const auto last = std::find_if(svview_stack.rbegin(), svview_stack.rend(),
                                   [&](const SVHistory& entry) { return entry.stateName == name; });
    if (last == svview_stack.rend()) return false;
    svview_stack.erase(std::next(last).base());
    return true;
}

SVView* SVManager::UpdateView(const std::string& to, const engine::Any& data) {
    if (cacheViewTo_ && cacheViewTo_->Owner().name != to) {
        cacheViewTo_->ForceHide();
        cacheViewTo_->Owner().SetActive(false);
        cacheViewTo_ = nullptr;
        StopCurrentTransition();
    }
    if (!std::exchange(inited_, true)) {
        for (const View& view : views) {
            if (view) view->Owner().SetActive(false);
        }
        if (Fader) {
            Fader->alpha = 0;
            Fader->Owner().SetActive(false);
        }
    } else {
        SkipTweenFirstTime = false;
    }
    SVView* target = GetView(to);
    if (target && target == current_.Get() && target->ViewState != SVState::Pause) return nullptr;
    if (target) target->data = data;
    Begin(current_, target);
    return target;
}

void SVManager::HideTop() {
    if (current_) Begin(current_, nullptr);
}
void SVManager::StopCurrentTransition() {
    transitioning_ = false;
    transition_.End();
    for (const engine::Started& part : std::exchange(parts_, {})) part.End();
}
void SVManager::Begin(View from, View to) {
    StopCurrentTransition();
    transition_ = StartStep(DoTransition(from, to));
}

engine::Routine SVManager::DoTransition(View from, View to) {
    cacheViewTo_ = to;
    transitioning_ = true;
    if (Fader) {
        const bool dims = to && !to->ignoreFade;
        if (dims) Fader->Owner().SetActive(true);
        Fader->blocksTouches = dims;
        parts_.push_back(StartStep(TweenFader(dims ? 1.0f : 0.0f)));
    }
    const auto way = [this](const View& view, bool in) {
        if (!view || !view->svAnimation) return in ? InFrom : OutTo;
        return in ? view->svAnimation->show : view->svAnimation->hide;
    };
    if (from && to && from != to) {
        const bool forward = to->transitionIndex >= from->transitionIndex;
        const engine::Started hiding = StartStep(Hide(from, way(from, forward)));
        const engine::Started showing = StartStep(Show(to, way(to, forward)));
        parts_.insert(parts_.end(), {hiding, showing});
        while (!hiding.Done() || !showing.Done()) co_await engine::NextFrame();
    } else if (to) {
        co_await Show(to, way(to, true));
    } else {
        co_await Hide(from, way(from, false));
    }
    transitioning_ = false;
    current_ = to;
    cacheViewTo_ = nullptr;
}

engine::Routine SVManager::Show(View item, SVPosition position) {
    if (!item) co_return;
    if (item->ViewState == SVState::Idle) {
        item->InternalInit();
        item->ViewState = SVState::Init;
    }
    item->isClosing = false;
    item->Owner().SetActive(true);
    item->ForceHide();
    if (item->useAinmation) item->ForceShow();
    const SVState state = item->ViewState;
    if (state == SVState::Init || state == SVState::BeforeShow || state == SVState::Hidden) {
        const engine::Started before = item->StartRoutine(item->OnBeforeShow());
        while (!before.Done()) co_await engine::NextFrame();
    }
    if (!item) co_return;
    item->ViewState = SVState::Showing;
    if (std::exchange(SkipTweenFirstTime, false)) {
        item->ForceShow();
    } else {
        const engine::Started coming = item->StartRoutine(item->Show(position));
        while (!coming.Done()) co_await engine::NextFrame();
    }
    if (!item) co_return;
    item->ViewState = SVState::AfterShow;
    item->OnAfterShow();
    item->ViewState = SVState::Ready;
}

engine::Routine SVManager::Hide(View item, SVPosition position) {
    if (!item) co_return;
    if (item->ViewState != SVState::BeforeShow) {  // otherwise nobody has seen it
        item->OnBeforeHide();
        item->ViewState = SVState::Hiding;
        item->Owner().SetActive(true);
        const engine::Started going = item->StartRoutine(item->Hide(position));
        while (!going.Done()) co_await engine::NextFrame();
        if (!item) co_return;
        item->ViewState = SVState::AfterHide;
        item->OnAfterHide();
    }
    item->ViewState = SVState::Hidden;
    item->Owner().SetActive(false);
    if (item->removeOnClose) DestroyView(*item);
}

void SVManager::DestroyView(SVView& item) {
    std::erase(views, View(item));
    if (auto* loader = Singleton::Service<AddressablesLoader>()) loader->Release(item.Owner().name);
    engine::Destroy(item.Owner());
}

engine::Routine SVManager::TweenFader(float value) {
    constexpr float kNear = 0.05f;
    const float delta = value - Fader->alpha, sign = delta >= 0 ? 1.0f : -1.0f;
    while (std::abs(delta) > kNear && Fader && (value - Fader->alpha) * sign > 0) {
        Fader->alpha += sign * speed * engine::TheClock().delta;
        co_await engine::NextFrame();
    }
    if (!Fader) co_return;
    Fader->alpha = value;
    if (value == 0) Fader->Owner().SetActive(false);
}

}  // namespace game
