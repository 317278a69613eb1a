#include "game/liveops/album/book/UGUI_Collection.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/ConfigManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/Contains.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistCollectionMainHeader.h"
#include "game/liveops/album/book/CollectionBook.h"
#include "game/liveops/album/entry/CollectionButtonView.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/player/GlobalService.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/helpers/CollectionExtension.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using engine::Vec2;

namespace {

constexpr Vec2 kFooterOut{0, -300}, kHeaderOut{0, 400};  // out of sight

}  // namespace

// ---------------------------------------------------------------- coming and going
void UGUI_Collection::OnCreated() {
    _bookTemplate->Owner().SetActive(false);
    if (_volumeTemplate) _volumeTemplate->Owner().SetActive(false);
    if (_tutorialButton) _tutorialButton->clicked += {this, &UGUI_Collection::ShowTutorial};
}

void UGUI_Collection::OnEnabled() {
    _isPlayStickerListAnim = false;
    if (!_manager || !_signalBus || !_manager->IsInitialized()) return;
    using Me = UGUI_Collection;
    Listen<OnStickerStarChanged>(_signalBus, {this, &Me::OnStarsChanged});
    Listen<OnCollectionRevealPopupClose>(_signalBus, {this, &Me::OnCloseCollectionRevealPopup});
    Listen<OnTutorialPopupClose>(_signalBus, {this, &Me::OnTutorialClosed});
    Listen<OnExchangeArtistStickerComplete>(_signalBus, {this, &Me::OnExchangeComplete});
    Listen(*_scrollView, _scrollView->moved, {this, &Me::OnScrollValueChanged});
    UpdateScreen(nullptr);
    UpdateSongCardUI();
    // Before the first pack there is no title. A player who comes without having been invited has no such pack.
    const bool isFirstPackDue = _manager->IsAnnouncePopupShown() && !_manager->IsTutorialDone();
    if (isFirstPackDue) {
        PlayIntro();
        Start(ExplainWithoutPack());
    } else {
        PlayAfterTutorial();
    }
    Start(StartArrow());
}

// Who left right after the first pack, before all was explained, finds no other that would lead to the explanation.
engine::Routine UGUI_Collection::ExplainWithoutPack() {
    constexpr double kPackOpens = 0.5;  // seconds
    co_await engine::Seconds(kPackOpens);
    if (!IsFreeOfPopups() || _manager->IsTutorialDone() || _isPlayStickerListAnim) co_return;
    if (_manager->ArtistFragment() > 0) PlayAfterTutorial();  // the pack waits for a tap on its button
    else ShowTutorial();
}

void UGUI_Collection::OnDisabled() {
    StopListening();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void UGUI_Collection::OnDestroyed() {
    if (_analytic) _analytic->Dispose();
}

// What the game's scope has given stays: the bus of the scene that opens the album ends with that scene.
void UGUI_Collection::UpdateScreen(const CollectionGeneralPopupData* data) {
    if (data && !_manager) _manager = data->Manager;
    if (data && !_signalBus) _signalBus = data->SignalBus;
    if (!_analytic) _analytic.emplace(_manager);
    UpdateStickersUI();
    OnStarsChanged({});
}

void UGUI_Collection::PlayIntro() {
    if (_listAnimator && !_introAnimation.empty()) _listAnimator->PlayFrom(_introAnimation, 0);
    _footerRect->SetAnchoredPosition(kFooterOut);
    _headerRect->SetAnchoredPosition(kHeaderOut);
    _footerRect->Owner().SetActive(false);
    _headerRect->Owner().SetActive(false);
    if (_scrollHintArrow) _scrollHintArrow->SetActive(false);
}

void UGUI_Collection::PlayAfterTutorial() {
    if (_listAnimator && !_introAnimation.empty()) _listAnimator->PlayFrom(_introAnimation, 0);
    _isPlayStickerListAnim = true;
    for (const auto& [box, from] : {std::pair(_footerRect, kFooterOut), std::pair(_headerRect, kHeaderOut)}) {
        engine::TheTweens().Kill(*box);
        box->Owner().SetActive(true);
        box->SetAnchoredPosition(from);
        engine::SlideTo(*box, Vec2(0), 0.5).SetEase(engine::Ease::OutBack);
    }
}

engine::Routine UGUI_Collection::StartArrow() {
    for (int i = 0; i < 10; ++i) co_await engine::NextFrame();
    LogV2::Log("Start Arrow Animation after delay");
    if (_scrollHintArrow) LogV2::Log("Start Arrow Animation");
}

// ---------------------------------------------------------------- what it shows
void UGUI_Collection::UpdateStickersUI() {
    const std::vector<CollectionBookConfig> layouts = _manager->CollectionBookConfigList();
    const std::vector<std::string> order = _manager->GetCollectionSetOrder();
    LogV2::Log("SetOrder: " + engine::WriteJson(order));
    LogV2::Log("[Artist Collection] configs: " + engine::WriteJson(layouts));
    std::vector<std::string> shown;
    for (const std::string& id : order) {
        const auto layout = std::ranges::find(layouts, id, &CollectionBookConfig::SetId);
        if (layout == layouts.end()) continue;
        if (shown.size() == _spawnedCollectionBookList.size()) {
            engine::Entity& copy = engine::Copy(_bookTemplate->Owner(), _bookTemplate->Owner().Parent());
            CollectionBook* book = copy.Get<CollectionBook>();
            _spawnedCollectionBookList.emplace_back(book);
        }
        CollectionBook& book = *_spawnedCollectionBookList[shown.size()];
        book.SetManagerAndSignalBus(_manager, _signalBus);
        book.Owner().SetActive(true);
        book.SetConfig(*layout);
        shown.push_back(id);
    }
    for (std::size_t i = shown.size(); i < _spawnedCollectionBookList.size(); ++i) {
        _spawnedCollectionBookList[i]->Owner().SetActive(false);
    }
    UpdateShelf(shown);
    UpdateHeaderID(engine::Join(shown, ""));
}

void UGUI_Collection::UpdateShelf(const std::vector<std::string>& setIds) {
    if (!_volumeTemplate) return;
    for (std::size_t i = 0; i < std::max(setIds.size(), volumes_.size()); ++i) {
        if (i == volumes_.size()) {
            engine::Entity& copy = engine::Copy(_volumeTemplate->Owner(), _volumeTemplate->Owner().Parent());
            volumes_.emplace_back(copy.Get<CollectionButtonView>());
        }
        engine::Entity& volume = volumes_[i]->Owner();
        volume.SetActive(false);  // so that its count is read anew
        if (i >= setIds.size()) continue;
        volume.name = "Volume " + setIds[i];
        volume.SetActive(true);
        volumes_[i]->SetData(std::make_shared<CollectionButtonData>(setIds[i], *_manager), _manager);
    }
    // The pages stand where they were left, unless that set is gone. Its volume may be a new copy, and is marked anew.
    const std::string marked = std::exchange(markedSetId_, "");
    const bool isGone = !setIds.empty() && !Contains(setIds, marked);
    MarkVolume(isGone ? setIds.front() : marked);
}

// Its volumes count anew whenever they appear.
void UGUI_Collection::RefreshShelf() const {
    for (const auto& volume : volumes_) {
        if (!volume->Owner().OwnActive()) continue;
        volume->Owner().SetActive(false);
        volume->Owner().SetActive(true);
        volume->SetData(volume->Data(), _manager);
    }
}

void UGUI_Collection::UpdateHeaderID(const std::string& id) {
    if (_header) _header->SetCollectionSetId(id);
}

void UGUI_Collection::UpdateSongCardUI() {
    if (!_songCard) return;
    const SongPtr song = GetRandomUnlockedSong();
    if (!song) return;
    _songCard->SetConfigSongModelForcePlayUI(song);
    _songCard->OnSongPlayClicked -= {this, &UGUI_Collection::OnSongCardClick};
    _songCard->OnSongPlayClicked += {this, &UGUI_Collection::OnSongCardClick};
}

SongPtr UGUI_Collection::GetRandomUnlockedSong() const {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) return nullptr;
    const SongPtr current = GlobalService::Instance().CurrentSongPlay();
    SongList others, open;
    for (const SongPtr& song : songs->records) {
        if (current && song->GetCorrectSongId() == current->GetCorrectSongId()) continue;
        others.push_back(song);
        if (SongUtilities::IsSongUnlock(*song)) open.push_back(song);
    }
    return CollectionExtension::GetRandom(open.empty() ? others : open);
}

void UGUI_Collection::ShowTutorial() {
    SV_Root::Instance().LoadPopup(PopupID::CollectionTutorialPopup, CollectionGeneralPopupData{_manager, _signalBus},
                                  true, 0);
}

// ---------------------------------------------------------------- where it stands
void UGUI_Collection::TryAutoScrollToFirstNewArtistReward() {
    auto* manager = dynamic_cast<ArtistCollectionManager*>(_manager);
    if (!manager || !_scrollView) return;
    LogV2::Log("Reward artist: " + engine::WriteJson(manager->RewardArtist));
    const std::vector<std::string> artists = std::exchange(manager->RewardArtist, {});
    if (artists.empty() || artists.front().empty()) return;
    StartStep(TryAutoScrollToFirstNewArtistReward(_manager->GetCollectionSetNameBaseOnArtist(artists.front())));
}

engine::Routine UGUI_Collection::TryAutoScrollToFirstNewArtistReward(std::string setId) {
    if (!_manager || !_scrollView || setId == ArtistCollectionSetId::None) co_return;
    co_await engine::NextFrame();
    engine::LayoutNow(_scrollView->Owner());
    for (const auto& book : _spawnedCollectionBookList) {
        if (!book->Owner().OwnActive() || book->ArtistCollectionSetId() != setId) continue;
        co_return ScrollToRewardItem(engine::RectBox::Of(book->Owner()));
    }
}

// The page comes to the middle, or a little lower.
void UGUI_Collection::ScrollToRewardItem(const engine::RectBox* target) {
    if (!target || !_scrollView || !_scrollView->vertical) return;
    const engine::RectBox& view = engine::RectBox::Need(_scrollView->Owner());
    const float room = _scrollView->Room().y;
    if (room <= 0.0001f) return;
    const float middle = view.Owner().ToLocal(target->WorldCenter()).y - view.Area().Center().y;
    const float part = std::clamp((_scrollView->Scroll().y - middle) / room, 0.0f, 1.0f);
    _scrollView->Stop();
    _scrollView->GlideTo({0, std::max(part - 0.05f, 0.0f) * room}, 0.35, engine::Ease::OutCubic);
}

void UGUI_Collection::OnScrollValueChanged(Vec2) {
    if (_scrollHintArrow && _scrollView->Part().y >= 0.9f) _scrollHintArrow->SetActive(false);
    const float middle = engine::RectBox::Need(_scrollView->Owner()).WorldCenter().y;
    const CollectionBook* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const auto& book : _spawnedCollectionBookList) {
        if (!book->Owner().Active()) continue;
        const float distance = std::abs(engine::RectBox::Need(book->Owner()).WorldCenter().y - middle);
        if (distance < least) std::tie(least, nearest) = std::pair(distance, book.Get());
    }
    if (!nearest) return;
    const std::string& id = nearest->ArtistCollectionSetId();
    MarkVolume(id);
    if (id == ArtistCollectionSetId::None || id == _lastLoggedSetId) return;
    const std::string name = _manager->GetSetNameFromId(id);
    _analytic->LogStickerPageScroll(name);
    _lastLoggedSetId = id;
    _analytic->LogStickerAlbumShow(name, id);
}

void UGUI_Collection::MarkVolume(const std::string& setId) {
    if (std::exchange(markedSetId_, setId) == setId) return;
    for (const auto& volume : volumes_) {
        if (volume->Owner().OwnActive()) volume->SetActive(volume->Data()->CollectionSetId() == setId);
    }
}

// ---------------------------------------------------------------- what happens meanwhile
void UGUI_Collection::OnStarsChanged(const OnStickerStarChanged&) {
    if (_stickerStarText) _stickerStarText->Owner().SetActive(false);
}

void UGUI_Collection::OnCloseCollectionRevealPopup(const OnCollectionRevealPopupClose&) { StartStep(AfterReveal()); }

engine::Routine UGUI_Collection::AfterReveal() {
    EventSystemController::Instance().AddEventSystemLocker(*this);
    RefreshShelf();
    TryAutoScrollToFirstNewArtistReward();
    co_await engine::Seconds(2);
    if (Active() && !_manager->IsTutorialDone()) ShowTutorial();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void UGUI_Collection::OnTutorialClosed(const OnTutorialPopupClose&) {
    if (!_isPlayStickerListAnim) PlayAfterTutorial();
    RefreshShelf();
    if (_scrollHintArrow) _scrollHintArrow->SetActive(true);
}

void UGUI_Collection::OnExchangeComplete(const OnExchangeArtistStickerComplete& signal) {
    const std::string set = _manager->GetCollectionSetNameBaseOnArtist(signal.ArtistId);
    LogV2::Log("ExchangeComplete: " + set);
    RefreshShelf();
    StartStep(TryAutoScrollToFirstNewArtistReward(set));
}

void UGUI_Collection::OnSongCardClick(SongCardUGUI&, const SongPtr&) {
    ArtistCollectionAnalytic::RemoveParamsForStickerCollection(CollectionSongType::Detail);
    _analytic->AddParamsForStickerCollection(CollectionSongType::Main);
}

}  // namespace game
