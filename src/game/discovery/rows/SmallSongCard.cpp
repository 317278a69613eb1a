#include "game/discovery/rows/SmallSongCard.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Format.h"
#include "engine/time/Routine.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/discovery/rows/SongCardButtonService.h"
#include "game/discovery/search/RecentSearchStore.h"
#include "game/kit/composition/GameService.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/SongPlayService.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

namespace {

// The same song may stand in several rows: the preview belongs to the card that was tapped last.
struct ActivePreview {
    std::string context;
};

PerRun<ActivePreview> activePreview;

}  // namespace

void DiscoverySongCard::Construct(ISongPlayService* songPlayService, SongCardButtonService* songCardButtonService,
                                  SOTDService* songOfTheDay) {
    songPlayService_ = songPlayService;
    buttons_ = songCardButtonService;
    songOfTheDay_ = songOfTheDay;
}

void DiscoverySongCard::OnEnabled() {
    Listen(MessageBusType::LanguageChanged, {*this, [this](const Message&) { ShowNames(); }});
    ShowNames();  // it may have changed while another tab was open
    SongVideoUnlock& videos = SongVideoUnlock::Instance();
    Listen(videos, videos.OnUnlocked, {this, &DiscoverySongCard::OnSongUnlocked});
}

void DiscoverySongCard::OnDisabled() {
    if (buttons_) buttons_->Detach(*this);
    StopListening();
}

void DiscoverySongCard::OnSongUnlocked(const SongPtr& song) {
    if (data_ && data_->Equals(*song)) RefreshItemView();
}

void DiscoverySongCard::Show() {
    if (buttons_) buttons_->Detach(*this);
    record_ = PlayerDataService::Instance().GetSongData(data_.get());
    Owner().name = data_->songName;
    ShowNames();
    _webImage->Show(CoverLink(), data_);
}

void DiscoverySongCard::ShowNames() {
    if (!data_) return;
    _songName->SetText(TitleOf(*data_));
    _authorName->SetText(ArtistOf(*data_));
}

void DiscoverySongCard::RefreshItemView() {
    if (buttons_) buttons_->RefreshView(*this);
}

void DiscoverySongCard::PlaySong(SongPtr song) {
    if (songPlayService_ && song)
        songPlayService_->CheckPlaySongDirectly(song, tempPos, "", {this, &DiscoverySongCard::HandleBeforePlaySong});
}

void DiscoverySongCard::HandleBeforePlaySong(const SongPtr& song) {
    if (song->id == data_->id) ReportClick();
}

void DiscoverySongCard::PlayUnlockAnimation(Delegate<void()> onComplete) {
    if (buttons_) buttons_->PlayUnlockAnimation(std::move(onComplete));
}

void SmallSongCard::OnEnabled() {
    DiscoverySongCard::OnEnabled();
    for (const MessageBusType type :
         {MessageBusType::OnPlayPreview, MessageBusType::OnStopPreview, MessageBusType::FailToLoadPreview}) {
        Listen(type, {*this, [this](const Message&) { CheckPreviewStatus(); }});
    }
    if (songOfTheDay_) songOfTheDay_->OnSetSOTD += {this, &SmallSongCard::OnSetSOTD};
    Start([this]() -> Routine {  // not while its tree is still coming to life: the buttons would move within it
        co_await NextFrame();
        RefreshItemView();
    });
}

void SmallSongCard::OnDisabled() {
    DiscoverySongCard::OnDisabled();
    if (songOfTheDay_ && FindGameService<SOTDService>()) songOfTheDay_->OnSetSOTD -= {this, &SmallSongCard::OnSetSOTD};
}

void SmallSongCard::OnSetSOTD(const SOTDModel&) { SetConfigSongModel(data_); }

bool SmallSongCard::IsSongOfTheDay() const { return GlobalService::Instance().IsSongOfTheDay(data_->zrmID, data_->id); }

std::string SmallSongCard::PreviewContext() const { return Format("{0}_{1}", data_->GetCorrectSongId(), model_.id); }

const std::string& SmallSongCard::CoverLink() const {
    return !data_->longSquareCover.empty() && IsSongOfTheDay() ? data_->longSquareCover : data_->squareCover;
}

void SmallSongCard::Show() {
    DiscoverySongCard::Show();
    if (_stateClear)
        _stateClear->SetState(IsSongOfTheDay() && GlobalService::Instance().IsSongOfTheDayPlayed() ? 1 : 0);
    if (_difficultyImageTag) _difficultyImageTag->Initialize(data_);
    RefreshItemView();
}

void SmallSongCard::RefreshItemView() {
    if (!data_) return;
    if (_unlockState) _unlockState->SetStateWithoutTransition(SongCardUGUI::CheckSongUnlock(*data_) ? 1 : 0);
    CheckPreviewStatus();
}

void SmallSongCard::CheckPreviewStatus() {
    if (!data_) return;
    const bool isPreviewing = PlaySongPreviewManager::Instance().IsSongPlaying(data_->id, data_->zrmID) &&
                              activePreview->context == PreviewContext();
    for (const Ref<Entity>& sign : previewSongsGo) sign->SetActive(isPreviewing);
    ShowButtons(isPreviewing);
}

// The layout that is not shown is inactive, so its cards never take the buttons.
void SmallSongCard::ShowButtons(bool isPreviewing) {
    if (!buttons_) return;
    if (isPreviewing && Active()) buttons_->AttachTo(*this, SongCardButtonService::ButtonLayoutType::Vertical);
    else buttons_->Detach(*this);
}

// Who scrolls the card away can bring it back.
Delegate<bool()> SmallSongCard::WhileInRow() const {
    using Row = BaseSearchScrollviewData<ConfigSongDataItem>;
    const auto* row = dynamic_cast<const Row*>(Owner().GetAbove<BaseSearchScrollview>());
    if (!row) return PlaySongPreviewManager::WhileActive(*this);
    return {*row, [row, song = data_] { return row->Active() && ContainsSong(row->Data(), *song); }};
}

void SmallSongCard::OnSongClicked() {
    if (IsSearchCurrent()) RecentSearchStore::Add(data_->id);
    PlaySongPreviewManager& previews = PlaySongPreviewManager::Instance();
    const bool wasOwn = std::exchange(activePreview->context, PreviewContext()) == PreviewContext();
    if (!previews.IsSongPlaying(data_->id, data_->zrmID)) {
        previews.PlayPreview(data_, WhileInRow());
    } else if (wasOwn) {
        activePreview->context.clear();
        previews.StopPreviewById(data_->id, data_->zrmID);
    } else {
        previews.EndWith(WhileInRow());
        MessageBus::Announce({MessageBusType::OnPlayPreview, data_->id});  // the card that had it lets go
    }
    CheckPreviewStatus();
}

}  // namespace game
