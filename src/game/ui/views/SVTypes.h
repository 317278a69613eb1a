#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Any.h"
#include "engine/time/Task.h"
#include "game/ui/views/PopupAnswer.h"
#include "game/ui/views/PopupID.h"

namespace game {

// The life of a view.
enum class SVState : int {
    Idle = 0,
    Init = 1,
    BeforeShow = 2,
    Showing = 3,
    AfterShow = 4,
    Ready = 5,
    Pause = 6,
    BeforeHide = 7,
    Hiding = 8,
    AfterHide = 9,
    Hidden = 10,
};
enum class TypeView : int { SCREEN = 0, POPUP = 1, LOADINGSCREEN = 2, SYSTEMPOPUP = 3, OVERLAY = 4 };
DESCRIBED_ENUM(TypeView, SCREEN, POPUP, LOADINGSCREEN, SYSTEMPOPUP, OVERLAY)

// From which side a view comes, or how.
enum class SVPosition : int { Left = 0, Right, Top, Bottom, ZoomIn, ZoomOut, FadeIn, FadeOut };
DESCRIBED_ENUM(SVPosition, Left, Right, Top, Bottom, ZoomIn, ZoomOut, FadeIn, FadeOut)
enum class TweenType : int { EaseIn = 0, EaseOut = 1, BackEaseInOut = 2, Linear = 3 };
DESCRIBED_ENUM(TweenType, EaseIn, EaseOut, BackEaseInOut, Linear)

// The anchors of a view at its own place.
struct SVRect {
    engine::Vec2 anchorMin{0}, anchorMax{1};
};

struct SVAnimation {
    float time = 0.2f;
    SVPosition show = SVPosition::FadeIn, hide = SVPosition::FadeOut;
    TweenType showEase = TweenType::EaseOut, hideEase = TweenType::EaseIn;
    DESCRIBED(SVAnimation, time, show, hide, showEase, hideEase)
};

// A view that is shown, or waits.
struct SVHistory {
    std::string stateName;
    engine::Any data;
    int priority = 0;
    engine::TaskSource<PopupAnswer> answer{};  // of one that waits
};

struct PopupRequest {
    PopupID popupId;
    engine::Any data;
    int priority = 0;
};

// Popups to be shown one after the other: SV_Root::EnqueuePopupFlow. Unused in the game.
//
//     PopupFlowBuilder().Add(PopupID::LevelUpPopup, level, 2).Add(PopupID::ShopPopup).Build()
class PopupFlowBuilder {
public:
    PopupFlowBuilder& Add(PopupID id, engine::Any data = {}, int priority = 0) {
        requests_.push_back({id, std::move(data), priority});
        return *this;
    }
    std::vector<PopupRequest> Build() const {  // the highest priority first
        std::vector<PopupRequest> sorted = requests_;
        std::ranges::stable_sort(sorted, std::greater(), &PopupRequest::priority);
        return sorted;
    }

private:
    std::vector<PopupRequest> requests_;
};

struct CloseAllPopupSignal {};

}  // namespace game
