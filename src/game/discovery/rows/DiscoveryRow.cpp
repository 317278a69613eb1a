#include "game/discovery/rows/DiscoveryRow.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/base/types/Type.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/container/Container.h"
#include "game/player/GlobalService.h"
#include "game/player/TimeManager.h"

namespace game {

using namespace engine;

void DressForSeason(const Entity& card) {
    if (Entity* snow = card.Find("XmasSnow")) snow->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasHat2);
}

void HorizontalSlideIcon::UpdateProgress(float progress) {
    const std::size_t place = progress <= 0.15f ? 0 : progress < 0.85f ? 1 : 2;
    if (_slideIcon->SiblingIndex() != place) _slideIcon->SetSiblingIndex(place);
}

// ---------------------------------------------------------------- rows

void BaseSearchScrollview::OnCreated() {
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { SetModel(model_); }});
    if (!_horizontalSlideIcon) return;
    loopList->View().moved +=
        {*this, [this](Vec2) { _horizontalSlideIcon->UpdateProgress(loopList->View().Part().x); }};
}

void BaseSearchScrollview::SetModel(DiscoveryCategory model) {
    model_ = std::move(model);
    if (_title) _title->text = model_.Title();
    if (seeAllBtn) seeAllBtn->SetActive(static_cast<bool>(onSeeAll));
}

Entity& BaseSearchScrollview::TakeCard() {
    if (loopList->made.Count() == 0) {
        loopList->made += {*this, [this](ListCell& cell) {
                               if (resolver_) resolver_->Inject(cell.Owner());
                           }};
    }
    return loopList->Take().Owner();
}

void BaseSearchScrollview::Page(int by) {
    if (loopList->Shown().size() > 1) loopList->JumpTo(loopList->FirstSeen() + by, {.seconds = 0.25});
}

void BaseSearchScrollview::OnSeeAllClicked() {
    ScenePopupTracking::StoreCurrentPopup("see_all " + model_.name);
    GlobalService::Instance().discoverySeeAllClicked = true;
    model_.Enter();
    const int count = AnalyticsHelper::GetAccumulatedCount("see_all_click") + 1;
    AnalyticsHelper::SetAccummulatedCount("see_all_click", count);
    AnalyticsHelper::LogAnalyticDic(
        "see_all_click", {{"location", ToLower(TypeOf<E_DISCOVERY>().Name(model_.id))}, {"accumulated_count", count}});
    if (onSeeAll) onSeeAll();
}

void FY_SOTDScrollView::OnFrame() {
    constexpr float VIBRATE_CLOCK_SPEED = 20, VIBRATE_CLOCK_FACTOR = 5;
    if (_sotdTimer) {
        const TimeSpan left = GlobalService::Instance().endOfSOTD() - TimeManager::Instance().GameTime();
        _sotdTimer->text = left.ticks > 0 ? left.ToText(R"(hh\:mm\:ss)") : (-left).ToText("ss");
    }
    if (!_clockIconTrans) return;
    _clockIconTrans->SetLocalAngles({0, 0, std::sin(vibrateClockTime_) * VIBRATE_CLOCK_FACTOR});
    vibrateClockTime_ += TheClock().delta * VIBRATE_CLOCK_SPEED;
}

void FY_AlbumScrollview::OnCreated() {
    BaseSearchScrollview::OnCreated();
    messages_.Add(MessageBusType::OnPartyStatusChange,
                  {*this, [this](const Message&) { Refresh(); }});  // it may dress albums
}

void FY_AlbumScrollview::OnSeeAllClicked() {
    BaseSearchScrollview::OnSeeAllClicked();
    AnalyticsHelper::LogBottomClickWithAccum("discover.album.seeall");
}

// ---------------------------------------------------------------- fades

void UGUI_Util::ShowAnim(CanvasGroup& group, bool skipAnim) {
    TheTweens().Kill(group);
    group.interactable = group.blocksTouches = true;
    group.Owner().SetActive(true);
    if (skipAnim) group.alpha = 1;
    else FadeTo(group, 1, animTime).SetEase(Ease::InQuad);
}

void UGUI_Util::HideAnim(CanvasGroup& group, bool skipAnim) {
    TheTweens().Kill(group);
    group.interactable = group.blocksTouches = false;
    const auto hide = [&group] {
        group.alpha = 0;
        group.Owner().SetActive(false);
    };
    if (skipAnim) hide();
    else FadeTo(group, 0, animTime).SetEase(Ease::OutQuad).OnComplete({group, hide});
}

void ScrollHandle::OnCreated() {
    handle->SetAlpha(0);
    view->moved += {this, &ScrollHandle::OnScrolled};
}

void ScrollHandle::OnScrolled(Vec2) {
    if (view->Room().y <= 0) return;
    const Vec2 at(0.5f, 1 - std::clamp(view->Part().y, 0.0f, 1.0f));
    handle->Box().SetAnchors(at, at);
    handle->Box().SetPivot(at);
    TheTweens().Kill(*handle);
    handle->SetAlpha(0.5f);
    FadeTo(*handle, 0, 1).SetDelay(1);
}

}  // namespace game
