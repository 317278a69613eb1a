#include "game/home/promotion/ItemCrossPromotion.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/effects/Mask.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"
#include "platform/browser/Browser.h"

namespace game {

std::string ItemCrossPromotion::TextOf(const std::string& key) {
    return key.empty() ? key : LocalizationData::Get(key, key);
}

bool ItemCrossPromotion::Init(const std::string& entry) { return Apply(entry, false); }

bool ItemCrossPromotion::Apply(const std::string& entry, bool asCell) {
    const CrossPromotion app(entry);
    if (app.fields < (asCell ? 6 : 5)) return false;
    link = app.link;
    customEvent = app.clickEvent;
    customEventImp = asCell ? app.cellImpressionEvent : app.tileImpressionEvent;
    locallizeTitle = app.titleKey;
    ShowTitle();
    download_.End();
    download_ = StartStep(DownloadIMG(asCell ? app.iconUrl : app.bannerUrl));
    return inited = true;
}

void ItemCrossPromotion::ShowTitle(const Message&) {
    if (lblTitle) lblTitle->text = TextOf(locallizeTitle);
}

engine::Routine ItemCrossPromotion::DownloadIMG(std::string address) {
    if (img && !emptyColor_) emptyColor_ = img->color;
    if (img && !img->sprite) img->color = *emptyColor_;  // the end of a play destroys what was shown before
    if (address.empty()) co_return;
    const auto picture = co_await ImageFactory::Load(std::move(address));
    if (!picture || !img) co_return;
    img->sprite = picture;
    img->color = {1, 1, 1, 1};
}

bool ItemCrossPromotion::IsInCamera() const {
    const engine::Mask* view = Owner().GetAbove<engine::Mask>();
    if (!view) return true;
    const engine::Rect seen = engine::RectBox::Need(view->Owner()).WorldArea(),
                       own = engine::RectBox::Need(Owner()).WorldArea();
    return own.x < seen.Right() && seen.x < own.Right() && own.y < seen.Top() && seen.y < own.Top();
}

void ItemCrossPromotion::OnFrame() {
    const bool isSeen = inited && IsInCamera();
    if (!std::exchange(viewInScene, isSeen) && isSeen && !customEventImp.empty())
        AnalyticsHelper::LogAnalyticDic(customEventImp, {});
}

void ItemCrossPromotion::OnClickPlay() {
    if (link.empty()) return;
    platform::OpenUrl(link);
    if (!customEvent.empty()) AnalyticsHelper::LogAnalyticDic(customEvent, {});
    CrossPromotionsManager::NoteClick(link);
}

}  // namespace game
