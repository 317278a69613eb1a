#include "game/songlists/card/SongCardUGUI.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/discovery/search/RecentSearchStore.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/DefaultButtonPlaySongCard.h"
#include "game/songlists/card/SongCardButtons.h"
#include "game/songlists/card/SongCardPlayButtonAdapter.h"
#include "game/songlists/card/decor/DecorSongCard.h"
#include "game/songlists/card/decor/HighScoreText.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/PlayRoad.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

namespace {

constexpr std::array kMessages{MessageBusType::OnPlayPreview,     MessageBusType::OnStopPreview,
                               MessageBusType::OnProgressPreview, MessageBusType::FailToLoadPreview,
                               MessageBusType::HighlightSongCard, MessageBusType::UnlockNewSong,
                               MessageBusType::LanguageChanged};

bool IsKpop() { return Singleton::FeatureConfig().CustomUIKpop.IsEnabled(); }

// Reads a colour of the catalogue, with or without "#". Nothing for a text that is none.
std::optional<Color> CatalogueColor(const std::string& text) {
    const std::string digits = Trim(Trim(text), "#");
    const bool isHex = std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c) != 0; });
    if (!isHex || (digits.size() != 6 && digits.size() != 8)) return {};
    return Color::FromHex("#" + digits);
}

}  // namespace

// ---------------------------------------------------------------- life

void SongCardUGUI::OnEnabled() {
    for (const MessageBusType message : kMessages) Listen(message, {this, &SongCardUGUI::OnMessage});
    SongVideoUnlock& videos = SongVideoUnlock::Instance();
    Listen(videos, videos.OnUnlocked, {this, &SongCardUGUI::OnSongUnlocked});
    Listen(OnExpandProgress, {this, &SongCardUGUI::OnExpandProgressUpdateScore});
    interactable_ = true;
    const bool isBeingRebound = List() && Index() != DataIndex();
    if (song_ && !isBeingRebound) CheckCommonSongStatus();
}

void SongCardUGUI::OnDisabled() {
    TheTweens().Kill(Owner(), true);
    StopListening();
}

void SongCardUGUI::OnFrame() {
    if (!sotdTimer || !Data() || Data()->Type != TypeCell::SongSotd) return;
    const TimeSpan left = GlobalService::Instance().endOfSOTD() - TimeManager::Instance().GameTime();
    if (left.ticks < 0) return;
    Label& timer = _sotdTimerKpop && IsKpop() ? *_sotdTimerKpop : *sotdTimer;
    timer.text = LocalizationData::Get("1591") + " - " + left.ToText(R"(hh\:mm\:ss)");
}

void SongCardUGUI::OnMessage(const Message& message) {
    if (!song_) return;
    if (message.messageType == MessageBusType::UnlockNewSong) RefreshItemView();
    else if (message.messageType == MessageBusType::LanguageChanged) CheckUIStatus();
    else if (message.messageType != MessageBusType::HighlightSongCard) CheckPreviewStatus();
    else if (CardVS) ShowHighlight(message.data.Find<ConfigSongDataItem>() == song_.get());
}

void SongCardUGUI::OnSongUnlocked(const SongPtr& song) {
    if (song_ && song_->Equals(*song)) RefreshItemView();
}

// ---------------------------------------------------------------- the song

void SongCardUGUI::Refresh() {
    const auto* row = DataAs<DataCellSong>();
    if (!row) return;
    tempPos = TxtIndex = DataIndex() + 1;
    SetConfigSongModel(row->configSongDataItem);
}

void SongCardUGUI::SetSong(SongPtr song, bool alwaysShowAsNotPlayed) {
    song_ = std::move(song);
    alwaysShowAsNotPlayed_ = alwaysShowAsNotPlayed;
    if (!song_) return;
    RefreshItemView();
    CheckCommonSongStatus();
    if (OnConfigModelSetupFinished) OnConfigModelSetupFinished();
}

void SongCardUGUI::SetSongModel(std::shared_ptr<ISongModel> model) {
    model_ = std::move(model);
    if (song_) UpdatePlayedInfoUI(model_ != nullptr, model_.get());
}

void SongCardUGUI::RefreshItemView() {
    if (!song_) return;
    if (_buttonPlayAdapter) _buttonPlayAdapter->UpdatePlayButton(*this);
    if (_lockMark) _lockMark->SetActive(PlayRoad::NeedsVideo(*song_) || PlayRoad::WaitsForPack(*song_));
    const SongPtr& highlighted = GlobalService::Instance().CurrentHighlightSong;
    if (!highlighted) ShowHighlight(song_->highlight);
    else if (CardVS) ShowHighlight(highlighted->id == song_->id);

    const bool hasBackground = !song_->backgroundUrl.empty();
    if (_visualState) _visualState->SetStateWithoutTransition(hasBackground ? 2 : song_->IsDeluxeSong ? 1 : 0);
    if (_customBg && hasBackground) _customBg->Show(song_->backgroundUrl);
    if (_songNameVS) _songNameVS->SetStateWithoutTransition(song_->IsDeluxeSong ? 1 : 0);
    if (_normalBg && song_->IsDeluxeSong && IsKpop()) _normalBg->SetActive(true);
    ProcessTag();
}

void SongCardUGUI::ShowHighlight(bool on) {
    if (CardVS) CardVS->SetState(on ? 1 : 0);
    else if (highlightObj) highlightObj->SetActive(on);
}

void SongCardUGUI::ProcessTag() {
    if (!songTag) return;
    songTag->Owner().SetActive(!song_->difficulty.empty());
    if (song_->difficulty.empty()) return;
    SongList versions{song_};
    if (song_->SubSongs && Singleton::FeatureConfig().MultiDifficultyConfig.IsEnabled()) {
        versions.insert(versions.end(), song_->SubSongs->begin(), song_->SubSongs->end());
    }
    songTag->UpdateUI(versions);
}

void SongCardUGUI::CheckCommonSongStatus() {
    if (!song_) return;
    CheckPreviewStatus();
    CheckUIStatus();
    std::shared_ptr<ISongModel> record;
    if (!alwaysShowAsNotPlayed_) record = model_ ? model_ : PlayerDataService::Instance().GetSongData(song_.get());
    UpdatePlayedInfoUI(record != nullptr, record.get());
}

void SongCardUGUI::CheckUIStatus() {
    if (lbAuthor) lbAuthor->SetText(ArtistOf(*song_));
    if (lbSongTitle) lbSongTitle->SetText(TitleOf(*song_));
    LoadColorSongName();
    LoadColorArtistName();
    LoadCoverIMG();
}

void SongCardUGUI::LoadColorSongName() { ColorName(lbSongTitle.Get(), song_->songNameColor, defaultSongNameColor_); }
void SongCardUGUI::LoadColorArtistName() { ColorName(lbAuthor.Get(), song_->artistNameColor, defaultArtistNameColor_); }

void SongCardUGUI::ColorName(MoveTextBox* name, const std::string& hex, std::optional<Color>& usual) {
    if (!name) return;
    if (!usual) {
        usual = name->Color();
        name->AssignColorFrom(*usual);
    }
    const std::optional<Color> own = CatalogueColor(hex);
    name->SetColor(own.value_or(*usual));
    if (!own) return name->ResetColor();
    name->AssignColorFrom(*own);
    name->AssignColorTo(*own);
}

const std::string& SongCardUGUI::CoverURL() const {
    return Singleton::GameInfo().UseSquareSongCover ? song_->squareCover : song_->coverUrl;
}

void SongCardUGUI::LoadCoverIMG() {
    if (cover && song_) cover->Show(CoverURL(), song_);
}

// ---------------------------------------------------------------- the player's record

void SongCardUGUI::UpdatePlayInfoUI(const ISongModel* record) {
    const int stars = record ? record->Star() : 0, crowns = record ? record->Crown() : 0;
    currentStar_ = stars + crowns;
    const bool shown = CheckShowStar(*song_);
    if (_starGroup) _starGroup->Owner().SetActive(shown);
    if (_starGroup && shown) _starGroup->SetupStarIcons(stars, crowns, song_->difficulty);
    if (_buttonPlayAdapter) _buttonPlayAdapter->SetShouldAnimate(shown && IsCellExpand());
    if (_replayButton) _replayButton->SetActive(shown && IsCellExpand());
    if (_decorSongCard) _decorSongCard->SetDecor(stars, crowns);
}

void SongCardUGUI::UpdatePlayedInfoUI(bool isPlayed, const ISongModel* record) {
    UpdatePlayInfoUI(record);
    highScoreEligible_ = isPlayed && record && record->Score() > 0;
    if (isPlayed && record && _highScore) _highScore->SetHighScore(record->Score(), song_->difficulty);
    OnExpandProgressUpdateScore(0);
}

void SongCardUGUI::OnExpandProgressUpdateScore(float) {
    if (_highScore) _highScore->Owner().SetActive(highScoreEligible_ && IsExpanding());
}

bool SongCardUGUI::IsResultSceneMultiDiffLevelLock() {
    return SceneManager::CurrentScene() == Scenes::ResultUI &&
           GlobalService::CountSongStart() < Singleton::FeatureConfig().MultiDifficultyConfig.Config().SongStartUnlock;
}

// ---------------------------------------------------------------- taps and the preview

void SongCardUGUI::OnClickButtonCard() { Click(true); }

// A card that is open without its song being heard, as after another song, stays open and plays it. One whose song
// could not be had closes.
void SongCardUGUI::Click(bool isTapped) {
    const bool isOpenAndSilent =
        song_ && IsExpanding() && !IsPreviewing() && !PlaySongPreviewManager::Instance().HasFailed(*song_);
    if (!isOpenAndSilent) {
        if (IsCellExpand() && IsRowMoving()) return;  // or a second finger would say that no card is open
        CellView::OnClickButtonCard();
    }
    if (!song_) return;
    const SongPtr song = song_;
    for (const Entity* above = &Owner(); above; above = above->Parent()) {
        if (above->name == "LayoutSearch") RecentSearchStore::Add(song->id);
    }
    if (signalBus_) signalBus_->Fire(OnClickSongCardSignal{song->id, IsExpanding(), ListOfRow()});

    if (alwaysShowAsNotPlayed_) {
        IsPreviewing() ? OnBtnPreviewPause() : OnBtnPreviewPlay();
        CheckPreviewStatus();
    } else if (!IsExpanding()) {
        PlaySongPreviewManager::Instance().StopPreviewById(song->id, song->zrmID);
    } else if (!isTapped) {
        PlaySongPreviewManager::Instance().PlayUnasked(song, WhileItCanStop());
    } else if (!IsPreviewing()) {  // asking again would end it
        OnBtnPreviewPlay();
    }
}

ScrollerController* SongCardUGUI::ListOfRow() const {
    return IsCellExpand() ? Owner().GetAbove<ScrollerController>() : nullptr;
}

// The preview ends when nothing is left that could stop it. In a list that is the open row, not this card: cards are
// pooled, and show another song once they have scrolled away.
Delegate<bool()> SongCardUGUI::WhileItCanStop() {
    if (ScrollerController* list = ListOfRow()) return list->WhileOpen(song_);
    return {*this, [this, song = song_] { return Active() && song_ && song_->Equals(*song); }};
}

bool SongCardUGUI::IsPreviewing() const {
    return PlaySongPreviewManager::Instance().IsSongPlaying(song_->id, song_->zrmID);
}

void SongCardUGUI::CheckPreviewStatus() {
    if (PreviewCtrl && song_) PreviewCtrl->SetState(IsPreviewing() ? 1 : 0);
}

void SongCardUGUI::OnBtnPreviewPlay() { PlaySongPreviewManager::Instance().PlayPreview(song_, WhileItCanStop()); }

void SongCardUGUI::OnBtnPreviewPause() {
    PlaySongPreviewManager::Instance().StopPreview();
    CheckPreviewStatus();
}

void SongCardUGUI::PlayUnlockAnimation(Delegate<void()> onComplete) {
    if (_defaultButtonPlay) _defaultButtonPlay->PlayUnlockVFX(std::move(onComplete));
}

void SongCardUGUI::PlayIntroAnimation() {
    AudioEffectManager::Instance().PlayScrollSound();
    TheTweens().Kill(Owner());
    Sequence()
        .Append(ScaleTo(Owner(), {1.15f, 1.15f, 1}, 0.15).SetEase(Ease::OutQuad))
        .Append(ScaleTo(Owner(), Vec3(1), 0.2).SetEase(Ease::InQuad))
        .SetTarget(Owner());
}

// ---------------------------------------------------------------- buttons that features add

std::vector<SongCardButtonType> SongCardUGUI::SongCardButtonKeys() const {
    std::vector<SongCardButtonType> kinds;
    for (const auto& entry : extraButtons_) kinds.push_back(entry.first);
    return kinds;
}

void SongCardUGUI::AddSongCardButon(SongCardButtonType buttonType, SongCardButton& songCardButton) {
    if (extraButtons_.emplace(buttonType, songCardButton).second) {
        songCardButton.Owner().SetParent(_buttonContainer.Get(), Pose::KeepLocal);
    }
}

void SongCardUGUI::SetSongCardButton(SongCardButtonType buttonType, int state, const Any& stateData) {
    if (!extraButtons_.contains(buttonType)) return RefreshItemView();
    for (const auto& [extraType, extra] : extraButtons_) extra->Owner().SetActive(extraType == buttonType);
    extraButtons_[buttonType]->SetSate(state, stateData);
}

}  // namespace game
