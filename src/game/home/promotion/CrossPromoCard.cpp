#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/home/HomeHelpers.h"
#include "game/home/promotion/ItemCrossPromotion.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/kit/bus/MessageBus.h"
#include "game/liveops/party/PartyListener.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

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
        textLogo->text = ItemCrossPromotion::TextOf(feature_->featureName);
        textDescription->text = ItemCrossPromotion::TextOf(feature_->description);
        textDescription->color = PartyListener::HextoColor(feature_->descriptionColor);
        textButton->text = ItemCrossPromotion::TextOf(feature_->buttonContent);
        textButton->color = PartyListener::HextoColor(feature_->textButtonColor);
        Load(logo, feature_->logoUrl);
        if (!feature_->buttonImgUrl.empty()) ShowIfSet(buttonImage, true);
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
