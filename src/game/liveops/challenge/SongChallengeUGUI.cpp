#include "engine/files/Preferences.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/liveops/challenge/SongChallengeProgressUI.h"
#include "game/liveops/challenge/SongChallengeSongCardButton.h"
#include "game/liveops/challenge/SongChallengeTopUI.h"
#include "game/player/GlobalService.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The screen of a running session: its countdown, its stars, the song to play next, and all its songs.
class SongChallengeUGUI : public EventChallengeViewBase, public Injected<SongChallengeUGUI> {
public:
    engine::Ref<ScrollerController> _songListView;
    engine::Ref<SongChallengeTopUI> _topUI;
    engine::Ref<SongChallengeProgressUI> _progressUI;
    engine::Ref<TimeLeftLabel> _endTimerText;
    engine::Ref<engine::Entity> eventCard;  // for the songs of a festive genre
    engine::Ref<engine::CanvasGroup> _arrowDownOnboard;

    void Construct(Container* scope) {
        scope_ = scope;
        challenge_ = SongChallengeController::In(scope);
    }
    EventChallengeType ChallengeType() const override { return EventChallengeType::SongChallenge; }

    void Open() override {
        scope_->Resolve<SignalBus>().Fire(SongChallengeUGUIOpenSignal{});
        if (!challenge_->IsUnlocked() || Owner().OwnActive()) return;
        EventChallengeViewBase::Open();
        ShowSession();
        GlobalService::Instance().CurrentSongPlayType = "song_challenge";
        AnalyticsHelper::LogScreenShow(SongChallengeController::kLocation);
        if (engine::ThePreferences().Int(IS_FIRST_OPEN_KEY, 1) != 1) return;
        Explain("first_time");
        engine::ThePreferences().SetInt(IS_FIRST_OPEN_KEY, 0);
        engine::ThePreferences().Save();
    }
    void OnInfoClick() const { Explain("click_open"); }
    void OnMissionsClick() const { SV_Root::Instance().LoadPopup(PopupID::SongChallengeMissionPopup); }
    DESCRIBED(SongChallengeUGUI, _songListView, _topUI, _progressUI, _endTimerText, eventCard, _arrowDownOnboard,
              OnInfoClick, OnMissionsClick)

private:
    static constexpr std::string_view IS_FIRST_OPEN_KEY = "song_challenge_first_open";
    static constexpr TypeCell kEventRow =
        TypeCell::SongMultiDiff;  // a kind of song row that this list has no other use for

    static void Explain(const std::string& occasion) {
        SV_Root::Instance().LoadPopup(PopupID::SongChallengeOnBoardPopup);
        AnalyticsHelper::LogScreenShow("song_challenge_onboarding", {{"show", occasion}});
    }

    void OnCreated() override {
        challenge_->OnEventEnd += {this, &SongChallengeUGUI::Close};
        messages_.Add(MessageBusType::OnMergeSceneShowLoading, {*this, [this](const Message&) { Close(); }});
        CellItemInfo festive = *_songListView->GetCellInfo(TypeCell::SongNormal);
        festive.scrollerCellView = eventCard;
        _songListView->AddCellView(kEventRow, festive);
        _songListView->OnCellBound += {this, &SongChallengeUGUI::OnCellBound};
    }
    void OnLateFrame() override { _arrowDownOnboard->alpha = _topUI->OnScroll(_songListView->ScrollRect().Scroll().y); }

    void ShowSession() {
        const SongList songs = challenge_->GetSongList();
        challenge_->ProcessMilestone();
        _progressUI->Init(SongChallengeController::GetPlayerMileStoneMarkValues(), challenge_->GetPlayerCurrentStar());
        _endTimerText->Follow({*this, [this] { return challenge_->GetDuration(); }});
        const SongPtr next = NextSong();
        _topUI->Init(next, next ? challenge_->SessionSong(next->IdToString()) : SongChallengeSong());
        CellList rows;
        for (const SongPtr& song : songs) {
            const bool isFestive = song->genre.find("Ramadan") != std::string::npos;
            rows.push_back(std::make_shared<DataCellSong>(song, isFestive ? kEventRow : TypeCell::SongNormal));
        }
        _songListView->SetData(std::move(rows), false);
    }

    SongPtr NextSong() const {
        SongList songs = challenge_->SongsInTurn();
        std::erase_if(songs, [this](const SongPtr& song) {
            return challenge_->GetSongButtonState(*song) == ChallengeSongState::StarLocked;
        });
        return FirstInReach(songs);
    }

    void OnCellBound(CellView& cell) const {
        auto* card = dynamic_cast<SongCardUGUI*>(&cell);
        if (!card) return;
        card->from = SongChallengeController::kLocation;
        card->tempPos = cell.DataIndex() + 1;
        SongChallengeSongCardButton::SetupSongcardVisual(*card, *scope_);
    }

    Container* scope_ = nullptr;
    SongChallengeController* challenge_ = nullptr;
    MessageSubscriptions messages_;
};

}  // namespace game
