#include "engine/ui/UiTweens.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/offers/GiveAwayRewardsService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/NewUILocalize.h"
#include "game/ui/views/SVView.h"

namespace game {

// Shows a GiveAwayRewardsPopupModel. Depending on the configuration, the first tap on its cross asks
// whether the player really wants to leave the gift.
class GiveAwayRewardsPopup : public SVView {
public:
    engine::Ref<engine::Label> _songName, _subText;
    engine::Ref<NewUILocalize> _claimButton;
    engine::Ref<engine::Image> _rewardIcon;
    engine::Ref<engine::CanvasGroup> _notification;
    engine::Ref<engine::Entity> _giftTag;  // seen where the reward is to keep

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(GiveAwayRewardsPopupModel());
        userWantToPlay_ = false;
        _notification->Owner().SetActive(false);
        if (!model_.ResultAction) return;
        const bool isUrging = Service::GetConfig().UseNewPopupText;
        _songName->SetText(model_.Title);
        const bool isToKeep = Service::GetConfig().IsFree;  // else text and tag would promise too much
        _giftTag->SetActive(isToKeep);
        _subText->SetText(isUrging && isToKeep ? LocalizationData::Get("giveaway.urge") : model_.SubText);
        _claimButton->key = isUrging ? "giveaway.playNow" : "reward.play";
        _claimButton->OnLocalize();
        _rewardIcon->sprite = Singleton::GameInfo().DefaultSongCover();
        if (model_.GetCoverImageAction) model_.GetCoverImageAction(*_rewardIcon);
        Service::LogEventPopupOpen(model_.Analytic);
    }
    void OnKeyBack() override { OnCloseClicked(); }
    void OnClose() override {
        SVView::OnClose();
        if (const auto result = std::exchange(model_.ResultAction, nullptr)) result(userWantToPlay_);
    }
    void OnPlayClicked() {
        if (isClosing) return;
        userWantToPlay_ = true;
        LogClick("claim");
        OnClose();
    }
    void OnCloseClicked() {
        if (isClosing) return;
        LogClick("close");
        if (HasReminded() || !Service::GetConfig().ShowNotification) return OnClose();
        _notification->Owner().SetActive(true);
        engine::FadeTo(*_notification, 1, 0.3).From(0.5f);
        engine::ScaleTo(_notification->Owner(), 1, 0.3).From(engine::Vec3(0.5f)).SetEase(engine::Ease::OutBack);
    }
    DESCRIBED(GiveAwayRewardsPopup, _songName, _subText, _claimButton, _rewardIcon, _notification, _giftTag,
              OnPlayClicked, OnCloseClicked)

private:
    using Service = GiveAwayRewardsService;
    bool HasReminded() const { return _notification->Owner().OwnActive(); }
    void LogClick(const std::string& action) const {
        Service::LogEventPopupClick(HasReminded() ? action + "_notification" : action, model_.Analytic);
    }

    GiveAwayRewardsPopupModel model_;
    bool userWantToPlay_ = false;
};

}  // namespace game
