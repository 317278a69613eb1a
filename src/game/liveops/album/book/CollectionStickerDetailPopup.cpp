/*
 * Shows one sticker from near, lets the player browse the album's artists and buys a missing
 * sticker with stars. OnSet stores the manager, the bus and the artist list, and UpdateView
 * redraws the popup for _artistConfig; Browse changes that artist and calls UpdateView again. A
 * purchase runs from Exchange through a delayed ExchangeLater, which fires the request on the bus,
 * to OnExchanged, which closes the popup or redraws it. exchanging_ guards the delay against a
 * second tap and the back key, while exchange_ holds the subscription for the answer.
 */
#include "game/liveops/album/book/CollectionStickerDetailPopup.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/ConfigManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/AlbumSound.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistSticker.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/player/GlobalService.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/widgets/ToolTipUI.h"

namespace game {

namespace {

// A song of several sets belongs to each of them; one without any to the first.
bool IsOfSet(const ConfigSongDataItem& song, const std::string& target) {
    const std::string group = song.ArtistGroupID.empty() ? ArtistCollectionSetId::A : song.ArtistGroupID;
    // A group may hold several sets: "BC" belongs to target "C". The other way round, group "B"
    // belongs to target "BC"; two single letters must be equal.
    if (group.size() > 1) return group.find(target) != std::string::npos;
    return target.size() > 1 ? target.find(group) != std::string::npos : group == target;
}

}  // namespace

void CollectionStickerDetailPopup::OnCreated() {
    SVView::OnCreated();
    _exchangeButton->clicked += {this, &CollectionStickerDetailPopup::Exchange};
    _closeButton->clicked += {static_cast<SVView*>(this), &SVView::OnClose};
    _nextButton->clicked += {this, &CollectionStickerDetailPopup::Next};
    _previousButton->clicked += {this, &CollectionStickerDetailPopup::Previous};
    if (_currencySpawnEffect) _currencySpawnEffect->arrived += {this, &CollectionStickerDetailPopup::PlayStarSound};
}

void CollectionStickerDetailPopup::OnDisabled() {
    // Ending the routine during its delay means that the request is not sent. The locker is
    // removed here too, since the routine then no longer gets to do it.
    exchanging_.End();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void CollectionStickerDetailPopup::OnDestroyed() {
    SVView::OnDestroyed();
    // OnDisabled leaves this subscription alone, so it is ended here.
    exchange_.Dispose();
    if (_analytic) _analytic->Dispose();
}

void CollectionStickerDetailPopup::OnKeyBack() {
    if (exchanging_.run && !exchanging_.Done()) return;  // it is being bought
    OnClose();
}

void CollectionStickerDetailPopup::PlayStarSound(engine::Entity&) { PlayWhenLoaded(_stickerStarSound); }

void CollectionStickerDetailPopup::OnSet(const engine::Any& given) {
    SVView::OnSet(given);
    const auto* data = given.Find<CollectionStickerDetailPopupData>();
    if (!data || !data->Manager) return;
    _manager = data->Manager;
    _signalBus = data->SignalBus;
    if (!_analytic) _analytic.emplace(_manager);
    _artistConfig = data->ArtistFragmentConfig;
    LogV2::Log("CollectionStickerDetailPopup OnSet " + engine::WriteJson(_artistConfig.ArtistName));
    _artistConfigList = _manager->ArtistFragmentConfigArray();
    const auto shown = std::ranges::find(_artistConfigList, _artistConfig.ArtistId, &ArtistFragmentConfig::ArtistId);
    const bool isKnown = shown != _artistConfigList.end();
    _currentArtistIndex = isKnown ? static_cast<int>(shown - _artistConfigList.begin()) : 0;
    // An artist missing from the list gives way to the first one, so that index and config agree
    // for Browse.
    if (!isKnown && !_artistConfigList.empty()) _artistConfig = _artistConfigList.front();
    UpdateView();
}

void CollectionStickerDetailPopup::Browse(int step) {
    const int count = static_cast<int>(_artistConfigList.size());
    if (count < 2) return;
    // Adding count keeps the sum from going negative: with 5 artists, a step of -1 from index 0
    // gives 4.
    _currentArtistIndex = (_currentArtistIndex + step + count) % count;
    _artistConfig = _artistConfigList[static_cast<std::size_t>(_currentArtistIndex)];
    UpdateView();
}

// ---------------------------------------------------------------- what it shows
void CollectionStickerDetailPopup::UpdateView() {
    const bool isComplete = _manager->IsArtistEnough(_artistConfig.ArtistId);
    const bool isAlbumFull = std::ranges::all_of(_artistConfigList, [this](const ArtistFragmentConfig& artist) {
        return _manager->IsArtistEnough(artist.ArtistId);
    });
    // A full album takes precedence over a complete sticker, because both are true for it.
    const char* const text = isAlbumFull  ? "album.sticker.all"
                             : isComplete ? "album.sticker.complete"
                                          : "album.sticker.missing";
    if (_stickerDescriptionText)
        _stickerDescriptionText->text = LocalizationData::Fill(text, {{"{0}", ArtistNamed(_artistConfig.ArtistName)}});
    _analytic->LogStickerInfoView(_artistConfig.ArtistName);
    _stickerNameText->text = ArtistNamed(_artistConfig.ArtistName);
    ShowAmount(*_totalOwnedStickerStarText, _manager->StickerStar());
    _stickerBankObject->SetActive(true);
    if (_songListScrollRect) _songListScrollRect->ScrollTo({0, 0});
    if (_sticker) _sticker->Show(_artistConfig.CollectionSetId, _artistConfig.ArtistName);
    // Quick browsing could otherwise let the picture of an earlier artist arrive after that of the
    // current one.
    loading_.End();
    loading_ = StartStep(LoadSticker());
    UpdateButton();
    UpdateSongCards();
}

engine::Routine CollectionStickerDetailPopup::LoadSticker() {
    const engine::Ref<engine::Sprite> picture = co_await _manager->GetArtistStickerSprite(_artistConfig.ArtistId);
    ShowPicture(*_stickerImage, picture);
    // The effect marks a sticker that is still missing, and is set together with its picture.
    if (_stickerEffect) _stickerEffect->SetEnabled(!_manager->IsArtistEnough(_artistConfig.ArtistId));
}

void CollectionStickerDetailPopup::UpdateButton() const {
    _priceText->text = engine::Format("{0}<sprite name=\"icon_sticker\">", _price);
    LogV2::Log("Current sticker star: " + std::to_string(_manager->StickerStar()));
    // The button is not locked for a player short of stars; Exchange answers the tap with the
    // tooltip.
    const bool isShort = _manager->StickerStar() < _price;
    if (_buyButtonEffect) _buyButtonEffect->SetEnabled(isShort);
    if (_notEnoughToolTip) _notEnoughToolTip->SetEnabled(isShort);
    _exchangeButton->Owner().SetActive(!_manager->IsArtistEnough(_artistConfig.ArtistId));
}

void CollectionStickerDetailPopup::UpdateSongCards() {
    if (_songCardUGUIList.empty()) return;
    const SongList songs = GetRandomSongsForCurrentArtist(3);
    for (std::size_t i = 0; i < _songCardUGUIList.size(); ++i) {
        SongCardUGUI& card = *_songCardUGUIList[i];
        // Cards beyond the songs found are hidden: with 2 songs the third card is off.
        card.Owner().SetActive(i < songs.size());
        if (i >= songs.size()) continue;
        card.SetConfigSongModelForcePlayUI(songs[i]);
        // The cards are reused at each UpdateView, so the handler is removed first and stays
        // single.
        card.OnSongPlayClicked -= {this, &CollectionStickerDetailPopup::OnSongStarted};
        card.OnSongPlayClicked += {this, &CollectionStickerDetailPopup::OnSongStarted};
    }
}

// Songs of the artist's set, those that are open first; any song when the set has no other.
SongList CollectionStickerDetailPopup::GetRandomSongsForCurrentArtist(int maxCount) const {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!_manager || _artistConfig.ArtistId.empty() || maxCount < 1 || !songs) return {};
    const SongPtr current = GlobalService::Instance().CurrentSongPlay();
    const std::string target = _manager->GetCollectionSetNameBaseOnArtist(_artistConfig.ArtistId);
    LogV2::Log("Collection Set name");
    if (target.empty() || target == ArtistCollectionSetId::None) return {};
    SongList all, ofSet;
    for (const SongPtr& song : songs->records) {
        // Leaves out the current song, which is compared by id and not by pointer.
        if (!song || (current && song->GetCorrectSongId() == current->GetCorrectSongId())) continue;
        all.push_back(song);
        if (IsOfSet(*song, target)) ofSet.push_back(song);
    }
    SongList& chosen = ofSet.empty() ? all : ofSet;
    engine::TheRandom().Shuffle(chosen);
    // Shuffled first, then split with the order kept: L1, O1, L2, O2 (L locked, O open) becomes
    // O1, O2, L1, L2, and a limit of 3 keeps O1, O2, L1. Cutting before the split could lose open
    // songs.
    std::ranges::stable_partition(chosen, [](const SongPtr& song) { return SongUtilities::IsSongUnlock(*song); });
    if (std::ssize(chosen) > maxCount) chosen.resize(static_cast<std::size_t>(maxCount));
    return chosen;
}

void CollectionStickerDetailPopup::OnSongStarted(SongCardUGUI&, const SongPtr&) {
    OnClose();
    // The parameters of Main go before those of Detail are added, so the two do not stand
    // together.
    ArtistCollectionAnalytic::RemoveParamsForStickerCollection(CollectionSongType::Main);
    _analytic->AddParamsForStickerCollection(CollectionSongType::Detail);
}

// ---------------------------------------------------------------- buying it
void CollectionStickerDetailPopup::Exchange() {
    // A purchase that is still in its delay blocks another tap.
    if (exchanging_.run && !exchanging_.Done()) return;
    if (_manager->StickerStar() < _price) {
        if (_notEnoughToolTip) _notEnoughToolTip->Show();
        return;
    }
    _analytic->LogStickerExchangeDouble(_artistConfig.ArtistName);
    if (_currencySpawnEffect) _currencySpawnEffect->Restart();
    // Stays until ExchangeLater's delay is over, or until the popup is disabled.
    EventSystemController::Instance().AddEventSystemLocker(*this);
    // Shows the balance ahead of the payment: 50 stars at a price of 20 would read 30 at once. If
    // the exchange fails, OnExchanged redraws the real count.
    ShowAmount(*_totalOwnedStickerStarText, _manager->StickerStar() - _price);
    exchanging_ = StartStep(ExchangeLater());
}

engine::Routine CollectionStickerDetailPopup::ExchangeLater() {
    co_await engine::Seconds(1.7);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    exchange_.Dispose();
    // Subscribed before the request is fired, since the answer may come while Fire is still
    // running.
    exchange_.Add(
        _signalBus->Subscribe<OnExchangeArtistStickerComplete>({this, &CollectionStickerDetailPopup::OnExchanged}));
    LogV2::Log("Send OnExchangeArtistSticker: " + _artistConfig.ArtistId);
    _signalBus->Fire(OnExchangeArtistSticker{_price, _artistConfig.ArtistId});
}

void CollectionStickerDetailPopup::OnExchanged(const OnExchangeArtistStickerComplete& signal) {
    // One answer ends the subscription, so later exchanges made elsewhere do not reach this popup.
    exchange_.Dispose();
    if (signal.Result) return OnClose();
    LogV2::Log("Exchange failed: Not enough sticker stars.");
    // Puts back the star count that Exchange had lowered on the label.
    UpdateView();
}

}  // namespace game
