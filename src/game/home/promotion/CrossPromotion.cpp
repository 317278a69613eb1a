#include "game/home/promotion/CrossPromotion.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/effects/Mask.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/liveops/party/PartyListener.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/images/LoadWebImage.h"
#include "game/ui/views/SVView.h"
#include "platform/browser/Browser.h"

namespace game {

namespace {

std::string TextOf(const std::string& key) { return key.empty() ? key : LocalizationData::Get(key, key); }

}  // namespace

// ---------------------------------------------------------------- other apps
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
    if (link.empty() || customEvent.empty()) return;
    platform::OpenUrl(link);
    AnalyticsHelper::LogAnalyticDic(customEvent, {});
    CrossPromotionsManager::NoteClick(link);
}

void ItemCrossPromotionSongList::OnCreated() {
    ItemCrossPromotion::OnCreated();
    messages_.Add(MessageBusType::LanguageChanged, {this, &ItemCrossPromotionSongList::ShowTitle});
}

void ItemCrossPromotionSongList::OnEnabled() {
    if (fillsItself && !RanCross()) Owner().SetActive(false);
}

bool ItemCrossPromotionSongList::RanCross() { return DrawFrom(CrossPromotionsManager::GetNewDataCross()); }
bool ItemCrossPromotionSongList::RanAllCross() { return DrawFrom(CrossPromotionsManager::GetAllData()); }

bool ItemCrossPromotionSongList::DrawFrom(const std::vector<std::string>& entries) {
    if (!entries.empty()) Init(engine::TheRandom().Pick(entries));
    return !entries.empty();
}

void ItemCrossPromotionSongList::OnClickPlay() {
    ItemCrossPromotion::OnClickPlay();
    RanCross();
}

// The popup with a tile for each of our other apps.
class CrossPromotionPopup : public SVView {
public:
    engine::Ref<engine::Entity> itemCross, content;
    std::vector<engine::Ref<ItemCrossPromotion>> arrayItem;  // tiles that are there already

    void InitListItemCross() {
        std::size_t used = 0;
        for (const std::string& entry : CrossPromotionsManager::GetAllData()) {
            if (used == arrayItem.size())
                arrayItem.emplace_back(engine::Copy(*itemCross, content.Get()).Get<ItemCrossPromotion>());
            const bool isApplied = arrayItem[used]->Init(entry);
            ShowIfSet(arrayItem[used], isApplied);
            if (isApplied) ++used;
        }
    }
    void OnClickClose() { OnClose(); }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(CrossPromotionPopup, itemCross, content, arrayItem, OnClickClose)

private:
    void OnCreated() override {
        SVView::OnCreated();
        InitListItemCross();
    }
};

// ---------------------------------------------------------------- a party's card
// The card with which a party advertises something. It is there only while one does.
class CrossPromoCard : public engine::Component {
public:
    engine::Ref<LoadWebImage> logo, buttonImage, bg;
    engine::Ref<engine::Label> textLogo, textDescription, textButton;

    void Refresh() {
        if (feature_) feature_->OnBgChanged -= {this, &CrossPromoCard::ChangeBg};
        feature_ = AlbumPromoFeature::Current();
        Owner().SetActive(feature_ != nullptr);
        if (!feature_) return;
        feature_->OnBgChanged += {this, &CrossPromoCard::ChangeBg};

        ShowIfSet(logo, !feature_->logoUrl.empty());
        ShowIfSet(textLogo, feature_->logoUrl.empty());
        textLogo->text = TextOf(feature_->featureName);
        textDescription->text = TextOf(feature_->description);
        textDescription->color = PartyListener::HextoColor(feature_->descriptionColor);
        textButton->text = TextOf(feature_->buttonContent);
        textButton->color = PartyListener::HextoColor(feature_->textButtonColor);
        Load(logo, feature_->logoUrl);
        Load(buttonImage, feature_->buttonImgUrl);
        ChangeBg(feature_->currentBgUrl);
    }
    void ChangeBg(const std::string& url) { Load(bg, url); }
    void Button_OnClick() const {
        const auto feature = feature_;
        if (!feature || engine::Trim(feature->buttonAction).empty()) return;
        ActionSystem::ExecuteAction(feature->buttonAction);
        AnalyticsHelper::LogEventWithAccummulatedUpdate("crosspromo_click", {{"party_id", feature->PartyId}});
    }
    DESCRIBED(CrossPromoCard, logo, buttonImage, bg, textLogo, textDescription, textButton, Refresh, Button_OnClick)

private:
    void OnCreated() override {
        messages_.Add(MessageBusType::OnPartyStatusChange, {*this, [this](const Message&) { Refresh(); }});
    }
    void OnEnabled() override { Refresh(); }
    static void Load(const engine::Ref<LoadWebImage>& picture, const std::string& url) {
        if (picture && !url.empty()) picture->UpdateImageURL(url);
    }

    std::shared_ptr<AlbumPromoFeature> feature_;
    MessageSubscriptions messages_;
};

}  // namespace game
