// The popups of the give-away and of a return through a launcher shortcut.
#include "game/rewards/offers/OfferPopups.h"

#include <fmt/format.h>

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/rewards/items/ItemRewardCells.h"
#include "game/rewards/offers/GiveAwayRewardsService.h"
#include "game/rewards/popups/Dialog.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

// Shows a GiveAwayRewardsPopupModel. It may hold back once who wants to close it.
class GiveAwayRewardsPopup : public SVView {
public:
    engine::Ref<engine::Label> _songName, _subText;
    engine::Ref<NewUILocalize> _claimButton;
    engine::Ref<engine::Image> _rewardIcon;
    engine::Ref<engine::CanvasGroup> _notification;

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(GiveAwayRewardsPopupModel());
        userWantToPlay_ = false;
        _notification->Owner().SetActive(false);
        if (!model_.ResultAction) return;
        const bool isUrging = Service::GetConfig().UseNewPopupText;
        _songName->SetText(model_.Title);
        _subText->SetText(isUrging ? LocalizationData::Get("giveaway.urge") : model_.SubText);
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
    DESCRIBED(GiveAwayRewardsPopup, _songName, _subText, _claimButton, _rewardIcon, _notification, OnPlayClicked,
              OnCloseClicked)

private:
    using Service = GiveAwayRewardsService;
    bool HasReminded() const { return _notification->Owner().OwnActive(); }
    void LogClick(const std::string& action) const {
        Service::LogEventPopupClick(HasReminded() ? action + "_notification" : action, model_.Analytic);
    }

    GiveAwayRewardsPopupModel model_;
    bool userWantToPlay_ = false;
};

// A popup whose play button tells its opener, once.
class PlayOfferPopup : public Dialog {
public:
    void OnPlayClicked() {
        if (isClosing) return;
        OnClose();
        if (onPlay_) onPlay_();
    }
    DESCRIBED(PlayOfferPopup, OnPlayClicked)

protected:
    engine::Delegate<void()> onPlay_;
};

// Shows the song that coming back, or a finished mission, has given.
class GiftRewardPopup : public PlayOfferPopup {
public:
    engine::Ref<GlobalItemRewardSongItem> prize;

    void OnSet(const engine::Any& given) override {
        const GiftRewardPopupModel model = given.Or(GiftRewardPopupModel());
        onPlay_ = model.onPlay;
        prize->Show(model.song);
    }
    DESCRIBED(GiftRewardPopup, prize)
};

// Shows how many songs of a mission are played; its bar moves from where it stood the last time.
class MissionPopup : public PlayOfferPopup {
public:
    engine::Ref<engine::Label> _taglineText, _progressText;
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::CanvasGroup> buttons;

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(MissionPopupModel());
        onPlay_ = model_.onPlay;
        buttons->interactable = !model_.showRewardPopup;
        _taglineText->SetText(LocalizationData::Fill("shortcut.mission", {{"{0}", model_.targetValue}}));
        ShowCount(static_cast<float>(model_.oldValue));
    }
    void OnAfterShow() override {
        Dialog::OnAfterShow();
        Start(Advance());
    }
    DESCRIBED(MissionPopup, _taglineText, _progressText, _progressBar, buttons)

private:
    void ShowCount(float count) const {
        _progressBar->Set(count / static_cast<float>(std::max(model_.targetValue, 1)));
        _progressText->SetText(fmt::format("{} / {}", static_cast<int>(count), model_.targetValue));
    }
    engine::Routine Advance() {
        co_await engine::Seconds(0.3);
        engine::TweenOf<float>(
            *this, [this] { return static_cast<float>(model_.oldValue); },
            [this](const float& count) { ShowCount(count); },
            static_cast<float>(std::min(model_.newValue, model_.targetValue)), 0.7)
            .SetEase(engine::Ease::InOutSine);
        co_await engine::Seconds(1.7);
        if (model_.showRewardPopup) OnClose();
    }

    MissionPopupModel model_;
};

}  // namespace game
