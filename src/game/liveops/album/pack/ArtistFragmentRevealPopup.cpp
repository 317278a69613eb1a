/*
 * Reveals the merged entries of a pack one by one and has the manager exchange the duplicates
 * among them. The first tap locks input and starts Reveal, which plays the pack animation, fills
 * rows through ShowSticker and then unlocks; the next tap closes. The counter exchanged_ is shared
 * by the reveal and ExchangeTheRest: it marks how far the list has been exchanged, so closing or
 * disabling early goes on from there and no entry is exchanged twice. OnSet must bring a new list
 * and reset that counter together.
 */
#include "game/liveops/album/pack/ArtistFragmentRevealPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/ui/layout/AspectFitter.h"
#include "engine/ui/layout/Layouts.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/AlbumSound.h"
#include "game/liveops/album/ArtistCollectionModel.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistSticker.h"
#include "game/liveops/album/pack/ArtistFragmentUI.h"
#include "game/liveops/album/pack/ArtistStickerRewardUI.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/ui/states/VisualState.h"

namespace game {

namespace {

constexpr std::size_t kInRow = 3;
constexpr float kTilts[] = {4, -2, -5, 2};  // degrees: they were laid down by hand
// These values go to VisualState::SetState as state numbers, so their order matters.
enum Words { kShut, kOpening, kOpen };

}  // namespace

void ArtistFragmentRevealPopup::OnCreated() {
    SVView::OnCreated();
    _stickerPrefab->SetActive(false);
    _rowPrefab->SetActive(false);
}

void ArtistFragmentRevealPopup::OnSet(const engine::Any& given) {
    SVView::OnSet(given);
    // Emptied first, so that a payload of another type shows an empty pack and not the one before.
    _artistFragmentConfigs.clear();
    if (const auto* data = given.Find<ArtistRevealPopupData>()) {
        _artistFragmentConfigs = data->ArtistFragmentConfigList;
        _manager = data->Manager;
        _signalBus = data->SignalBus;
    }
    exchanged_ = 0;
    _isRevealComplete = isRevealing_ = hasDuplicate_ = false;
    CleanUp();
    ShowWords(kShut);
}

void ArtistFragmentRevealPopup::OnAfterShow() {
    SVView::OnAfterShow();
    if (_stickerPackAnim) _stickerPackAnim->PlayFrom("StickerPack", 0);
}

void ArtistFragmentRevealPopup::OnClose() {
    if (isClosing) return;  // a second tap
    SVView::OnClose();
    // The rest is exchanged while the list is still full, and the signal carries the list before
    // it is cleared. Once it is empty, the call in OnDisabled finds nothing left to do.
    ExchangeTheRest();
    if (_signalBus) _signalBus->Fire(OnCollectionRevealPopupClose{_artistFragmentConfigs});
    _artistFragmentConfigs.clear();
}

// A pack that was put away before all of it was seen pays all the same.
void ArtistFragmentRevealPopup::OnDisabled() {
    // Reveal gives up the lock only at its end; if the popup is disabled before that, the lock
    // must go here or input would stay blocked.
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    ExchangeTheRest();
    CleanUp();
}

void ArtistFragmentRevealPopup::ExchangeTheRest() {
    // With five entries and a close after two stickers, exchanged_ is 2 and entries 2, 3 and 4 are
    // exchanged here. When nothing is left, the save is skipped as well.
    if (!_manager || exchanged_ >= _artistFragmentConfigs.size()) return;
    while (exchanged_ < _artistFragmentConfigs.size())
        _manager->CheckAndExchangeDuplicate(_artistFragmentConfigs[exchanged_++]);
    if (_manager->Model()) _manager->Model()->SaveData();
}

void ArtistFragmentRevealPopup::CleanUp() const {
    // The loop walks a copy of the list of children, so destroying them does not disturb it. The
    // two prefabs may sit in the same holder and must be spared, since later rows and stickers are
    // copied from them.
    const std::vector<engine::Entity*> children = _rowHolder->Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (*child != _rowPrefab.Get() && *child != _stickerPrefab.Get()) engine::Destroy(**child);
    }
}

void ArtistFragmentRevealPopup::ShowWords(int state) const {
    if (_words) _words->SetState(state, true);
}

// ---------------------------------------------------------------- the reveal
void ArtistFragmentRevealPopup::OnPointerClick(const engine::PointerEvent&) {
    // A finished reveal closes, a running one ignores the tap, and only the first tap gets through
    // to start it.
    if (_isRevealComplete) return OnClose();
    if (std::exchange(isRevealing_, true)) return;
    EventSystemController::Instance().AddEventSystemLocker(*this);
    Start(Reveal());
}

engine::Routine ArtistFragmentRevealPopup::Reveal() {
    ShowWords(kOpening);
    try {
        co_await RevealStickers();
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogError(std::string("[ArtistFragmentRevealPopup] ") + error.what());
    }
    _isRevealComplete = true;
    PlayStickerRevealCompleteSound();
    ShowWords(kOpen);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

engine::Routine ArtistFragmentRevealPopup::PlayStickerPackAnimation() {
    LogV2::Log("Playing sticker pack animation");
    PlayPackRevealSound();
    _stickerPackGo->SetActive(true);
    if (_stickerPackAnim) _stickerPackAnim->PlayFrom("StickerPack_open_large", 0);
    co_await engine::Seconds(2.5);
}

engine::Routine ArtistFragmentRevealPopup::RevealStickers() {
    CleanUp();
    co_await PlayStickerPackAnimation();
    std::vector<engine::Ref<ArtistStickerRewardUI>> shown;
    engine::Ref<engine::Entity> row;
    for (std::size_t i = 0; i < _artistFragmentConfigs.size(); ++i) {
        // A new row begins at every third entry: seven entries make rows of 3, 3 and 1.
        if (i % kInRow == 0) {
            row = engine::Copy(*_rowPrefab, _rowHolder.Get());
            row->SetActive(true);
        }
        // A copy, because the routine waits for the picture and OnClose clears the list.
        const ArtistFragmentConfig entry = _artistFragmentConfigs[i];
        const Sticker picture = co_await PictureOf(entry.ArtistId);
        if (auto* sticker = ShowSticker(*row, entry, picture)) shown.emplace_back(sticker);
        co_await engine::Seconds(_timeBetweenSticker);
    }
    co_await engine::Seconds(0.5);
    // The info of all stickers opens together, after the last one has come out. The references are
    // tested again because time has passed since they were stored.
    for (const auto& sticker : shown) {
        if (sticker) sticker->PlayAnimSticker();
    }
    if (hasDuplicate_) PlayStickerDuplicateSound();
    // ShowSticker exchanges without saving, so one save here covers the whole pack.
    if (_manager->Model()) _manager->Model()->SaveData();
}

// Null when the picture cannot be loaded: the sticker is then shown without one.
engine::Task<engine::Ref<engine::Sprite>> ArtistFragmentRevealPopup::PictureOf(std::string artistId) {
    try {
        co_return co_await _manager->GetArtistStickerSprite(artistId);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogWarning("no picture of " + artistId + ": " + error.what());
    }
    co_return nullptr;
}

ArtistStickerRewardUI* ArtistFragmentRevealPopup::ShowSticker(engine::Entity& row, const ArtistFragmentConfig& entry,
                                                              Sticker picture) {
    engine::Entity& object = engine::Copy(*_stickerPrefab, &row);
    // The counter has not moved yet, so the fitter is on for stickers 0, 1 and 2, the first row,
    // and off for the rest.
    if (auto* fitter = object.Get<engine::AspectFitter>()) fitter->SetEnabled(exchanged_ < kInRow);
    // Called once for each entry, with the counter moved straight after, even if the copy turns
    // out to have no ArtistStickerRewardUI.
    const bool isDuplicate = _manager->CheckAndExchangeDuplicate(entry);
    ++exchanged_;
    auto* sticker = object.Get<ArtistStickerRewardUI>();
    if (sticker) {
        const ArtistFragmentConfig artist = _manager->GetArtistFragmentConfig(entry.ArtistId);
        // For a new artist the number is what was drawn beyond the need: 5 drawn where 3 are
        // needed gives 2, and a result of 0 or less hides the stars. For a duplicate all the drawn
        // fragments count.
        sticker->SetStickerReward(!isDuplicate,
                                  isDuplicate ? entry.FragmentNumber : entry.FragmentNumber - artist.FragmentNumber);
        sticker->UpdateStickerImage(std::move(picture));
        for (const auto& looks : sticker->_stickers) {
            looks->Show(artist.CollectionSetId, artist.ArtistName);
            // The counter is already one ahead, hence the minus 1. The tilts repeat after four, so
            // the fifth sticker lies at 4 degrees like the first.
            looks->Owner().SetLocalAngles({0, 0, kTilts[(exchanged_ - 1) % std::size(kTilts)]});
        }
        if (sticker->_progress) {
            // The owned number is capped at the need, so an artist with 5 of 3 reads 3/3.
            const auto needed = static_cast<float>(artist.FragmentNumber);
            sticker->_progress->UpdateProgressSlider(
                std::min(_manager->GetOwnArtistFragmentNumber(entry.ArtistId), needed), needed);
        }
        hasDuplicate_ |= isDuplicate;
        // Six steps double the pitch: the first sticker plays at 1, the second at about 1.12 and
        // the seventh at 2.
        PlayStickerRevealSound(std::pow(2.0f, static_cast<float>(exchanged_ - 1) / 6));  // a tone higher each time
    }
    object.SetActive(true);
    // The row is laid out before the flight, because ArriveFrom puts the body at a world position
    // under a sticker that must already stand in its own place.
    engine::LayoutNow(row);
    if (sticker && _packMouth) sticker->ArriveFrom(_packMouth->Position());
    return sticker;
}

// ---------------------------------------------------------------- sounds
void ArtistFragmentRevealPopup::PlayStickerRevealSound(float pitch) const {
    PlayWhenLoaded(_stickerRevealAudio, pitch);
}
void ArtistFragmentRevealPopup::PlayStickerRevealCompleteSound() const { PlayWhenLoaded(_stickerRevealComplete); }
void ArtistFragmentRevealPopup::PlayPackTearSound() const { PlayWhenLoaded(_packTear); }
void ArtistFragmentRevealPopup::PlayPackRevealSound() const { PlayWhenLoaded(_packReveal); }
void ArtistFragmentRevealPopup::PlayStickerDuplicateSound() const { PlayWhenLoaded(_stickerDuplicateAudio); }

}  // namespace game
