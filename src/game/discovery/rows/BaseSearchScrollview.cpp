#include "game/discovery/rows/BaseSearchScrollview.h"

#include "engine/base/text/Text.h"
#include "engine/base/types/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/ListCell.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/discovery/rows/HorizontalSlideIcon.h"
#include "game/kit/container/Container.h"
#include "game/player/GlobalService.h"

namespace game {

using namespace engine;

void BaseSearchScrollview::OnCreated() {
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) {
                                                        SetModel(model_);
                                                        ShowNames();
                                                    }});
    if (!_horizontalSlideIcon) return;
    loopList->View().moved +=
        {*this, [this](Vec2) { _horizontalSlideIcon->UpdateProgress(loopList->View().Part().x); }};
}

void BaseSearchScrollview::SetModel(DiscoveryCategory model) {
    model_ = std::move(model);
    if (_title) _title->text = model_.Title();
    if (seeAllBtn) seeAllBtn->SetActive(static_cast<bool>(onSeeAll));
}

void BaseSearchScrollview::ShowSlideIcon() const {
    if (!_horizontalSlideIcon) return;
    const bool slides = loopList->View().Content()->Width() > RectBox::Need(loopList->Owner()).Width();
    _horizontalSlideIcon->Owner().SetActive(slides);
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

}  // namespace game
