// The popup in which each interstitial uncovers a piece of a song's cover.
#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ads/progress/AdSongProgress.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/songs/RewardAdSongFragmentView.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {

// Counts one interstitial each time it opens. Its data is the result screen.
class RewardSongUINew : public SVView {
public:
    engine::Ref<GlobalItemRewardSongItem> _songCover;
    engine::Ref<VisualState> _songCoverDifficultyBorder;  // rim and glow, by the difficulty's name
    engine::Ref<engine::Label> _currentDailyClaim, _subTitleText;
    engine::Ref<engine::ProgressBar> _progressBar;
    std::vector<engine::Ref<VisualState>> _iconAdList;  // empty, watched
    engine::Ref<RewardAdSongFragmentView> _fragmentView;
    engine::Ref<VisualState> _visualState;
    engine::Ref<engine::Clip> _mathcingSequenceAudio;
    float _fragmentPlayDelay = 0.75f;

    void OnSet(const engine::Any& given) override { timer_ = StartStep(Progress(given.Find<ResultSceneController>())); }
    void OnKeyBack() override { Close(); }
    void OnClickContinue() {
        if (!progress_.IsFull()) return Close();
        KillAutoTweens();
        _fragmentView->SetPieceState(progress_.config.ads - 1, PieceState::Idle);
        _visualState->SetState(Matching);
        AudioEffectManager::Instance().PlaySound(_mathcingSequenceAudio);
    }
    void OnSongReveal() const { _visualState->SetState(Revealed); }  // called by the matching animation
    void Close() {
        if (isClosing) return;
        MessageBus::Announce({MessageBusType::EventShowPopupRating, {}});
        GlobalService::Instance().CurrentSongPlayType = oldPlayType_;
        GlobalService::Instance().isInRewardScreen = false;
        AnalyticsHelper::LogRewardSongClose();
        Disable();
    }
    void KillAutoTweens() const { timer_.End(); }
    DESCRIBED(RewardSongUINew, _songCover, _songCoverDifficultyBorder, _currentDailyClaim, _subTitleText, _progressBar,
              _iconAdList, _fragmentView, _visualState, _mathcingSequenceAudio, _fragmentPlayDelay, OnClickContinue,
              OnSongReveal, Close)

private:
    using PieceState = RewardAdSongFragmentView::PieceState;
    enum { InProgress, Revealed, Matching };

    float BarAt(int watched) const {
        return static_cast<float>(2 * watched + 1) / static_cast<float>(2 * progress_.config.ads);
    }
    void Disable() {
        MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}});
        OnClose();
        KillAutoTweens();
    }

    void ShowBefore(int watched) const {
        _visualState->SetState(InProgress);
        _fragmentView->ResetAllPiecesState();
        _songCover->Show(progress_.song);
        _songCoverDifficultyBorder->SetState(engine::ToLower(progress_.song->difficulty));
        _progressBar->Set(BarAt(watched));
        for (int i = 0; const auto& icon : _iconAdList) {
            icon->SetState(i < watched ? 1 : 0);
            if (i < watched) _fragmentView->SetPieceState(i, PieceState::Idle);
            ++i;
        }
        const int left = progress_.config.ads - watched - 1;
        _subTitleText->Owner().SetActive(left > 0);
        _subTitleText->SetText(LocalizationData::Fill("1295", {{"{0}", left}}));
        _currentDailyClaim->SetText(
            fmt::format("{}/{}", AdSongProgress::Data().CurrentDailyClaim, progress_.config.songs));
    }

    engine::Routine Progress(engine::Ref<ResultSceneController> resultScene) {
        if (resultScene) progress_.Begin();
        if (!resultScene || !progress_.song) {
            co_await engine::NextFrame();
            co_return Disable();
        }
        oldPlayType_ = GlobalService::Instance().CurrentSongPlayType;
        const int before = std::min(AdSongProgress::Data().CurrentWatched, progress_.config.ads - 1);
        progress_.CountAd();
        if (progress_.IsFull()) {
            progress_.Claim();
            resultScene->HideAdIconInNext(progress_.song);
        }
        ShowBefore(before);
        _progressBar->SlideTo(BarAt(before + 1), 0.5).SetDelay(_fragmentPlayDelay);
        co_await engine::Seconds(0.25);
        VisualState& icon = *_iconAdList.at(static_cast<std::size_t>(before));
        icon.SetState(1);
        engine::Sequence()
            .Append(engine::ScaleTo(icon.Owner(), 1.4f, 0.25).SetEase(engine::Ease::OutBack))
            .Insert(_fragmentPlayDelay + 0.25, engine::ScaleTo(icon.Owner(), 1, 0.1));
        co_await engine::Seconds(_fragmentPlayDelay + 0.35);
        _fragmentView->SetPieceState(before, PieceState::Unlock);
        co_await engine::Seconds(0.75);
        if (progress_.IsFull())
            PlaySongPreviewManager::Instance().PlayUnasked(progress_.song, PlaySongPreviewManager::WhileActive(*this));
        co_await engine::Seconds(progress_.IsFull() ? progress_.config.AutoMatchTimer : progress_.config.close);
        OnClickContinue();
    }

    AdSongProgress progress_;
    std::string oldPlayType_;
    engine::Started timer_;
};

}  // namespace game
