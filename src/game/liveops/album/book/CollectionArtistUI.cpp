/*
 * Runs one sticker slot: it finds its artist by name, shows the complete or the incomplete look,
 * loads the picture and plays the celebration when the sticker is won. SetUiConfig has to come
 * before SetManagerAndSignalBus, which looks the stored name up in the manager's list and keeps
 * the id that later steps ask with. From then on two signals drive the slot: an exchange that
 * succeeded, and the closing of the reveal popup. Both can lead to ShowStickerShowVfx, which
 * reports the effect as played and then refreshes the look.
 */
#include "game/liveops/album/book/CollectionArtistUI.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/assets/smart/SmartAddressable.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistSticker.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/songs/SongTitle.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

// Two words that a table writes as one: "ScottJoplin".
std::string WithSpaces(const std::string& name) {
    std::string spaced;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const auto isBetween = [&](char from, char to, char c) { return c >= from && c <= to; };
        // A space goes in where a capital follows a small letter, so "ScottJoplin" gets one before
        // the J, while "ABC" and names already spaced stay as they are.
        if (i > 0 && isBetween('a', 'z', name[i - 1]) && isBetween('A', 'Z', name[i])) spaced += ' ';
        spaced += name[i];
    }
    return spaced;
}

}  // namespace

void CollectionArtistUI::OnCreated() {
    if (_stickerOnArtist) _animator = _stickerOnArtist->Get<engine::Animator>();
    if (_animator) _animator->SetEnabled(false);
}

void CollectionArtistUI::OnEnabled() {
    // Both looks take the scale of the incomplete one, so the sticker keeps its size when they are
    // swapped.
    if (_stickerOnArtist && _stickerOffObject) _stickerOnArtist->SetLocalScale(_stickerOffObject->LocalScale());
}

void CollectionArtistUI::SetUiConfig(const ArtistStickerUIConfig& config) {
    _uiConfig = config;
    SetArtistName(config.ArtistName);
}

void CollectionArtistUI::SetArtistName(const std::string& name) const {
    if (!name.empty() && _artistName) _artistName->text = ArtistNamed(WithSpaces(name));
}

void CollectionArtistUI::ActiveArtistImage(bool show) const {
    for (const auto& image : _artistImages) {
        if (image) image->Owner().SetActive(show);
    }
    if (_artistName) _artistName->Owner().SetActive(!show);
}

void CollectionArtistUI::SetManagerAndSignalBus(IArtistCollectionManager* manager, SignalBus* signalBus) {
    _manager = manager;
    _signalBus = signalBus;
    // The old subscriptions go first, so a slot that is set up again does not react twice to one
    // signal.
    subscriptions_.Dispose();
    if (signalBus) {
        subscriptions_
            .Add(signalBus->Subscribe<OnExchangeArtistStickerComplete>({this, &CollectionArtistUI::OnExchanged}))
            .Add(signalBus->Subscribe<OnCollectionRevealPopupClose>({this, &CollectionArtistUI::OnRevealClosed}));
    }
    const auto artists = manager->ArtistFragmentConfigArray();
    const auto row = std::ranges::find(artists, _uiConfig.ArtistName, &ArtistFragmentConfig::ArtistName);
    // A name missing from the list stands in as the id, and no picture is loaded for it.
    const std::string id = row == artists.end() ? _uiConfig.ArtistName : row->ArtistId;
    if (_sticker) _sticker->Show(row == artists.end() ? "" : row->CollectionSetId, WithSpaces(_uiConfig.ArtistName));
    // The exchange stores the new id before ShowStatus needs it and hands back the old one; the
    // same artist with a sprite in the first image needs no second load.
    const bool isKnown =
        std::exchange(_artistId, id) == id && !_artistImages.empty() && _artistImages[0] && _artistImages[0]->sprite;
    ShowStatus();
    if (isKnown || row == artists.end()) return;
    // Ends a load for the former artist, whose picture could otherwise arrive last and replace the
    // new one.
    loading_.End();
    loading_ = StartStep(LoadImage());
}

void CollectionArtistUI::ShowStatus() const {
    const bool isComplete = _manager->IsArtistEnough(_artistId);
    if (_stickerOnArtist) _stickerOnArtist->SetActive(isComplete);
    if (_stickerOffObject) _stickerOffObject->SetActive(!isComplete);
}

engine::Routine CollectionArtistUI::LoadImage() {
    const engine::Ref<engine::Sprite> picture = co_await _manager->GetArtistStickerSprite(_artistId);
    for (const auto& image : _artistImages) {
        if (image) ShowPicture(*image, picture);
    }
}

void CollectionArtistUI::OnClickArtist() {
    if (!_manager) return;
    _opened = _manager->GetArtistFragmentConfig(_artistId);
    SV_Root::Instance().LoadOverlay(PopupID::CollectionStickerDetailPopup,
                                    CollectionStickerDetailPopupData{_opened, _manager, _signalBus});
}

void CollectionArtistUI::OnExchanged(const OnExchangeArtistStickerComplete& signal) {
    if (signal.ArtistId == _artistId && signal.Result) StartStep(ShowStickerShowVfx());
}
void CollectionArtistUI::OnRevealClosed(const OnCollectionRevealPopupClose&) {
    if (_manager->IsArtistNeedPlayEffect(_artistId)) StartStep(ShowStickerShowVfx());
    else ShowStatus();
}

engine::Routine CollectionArtistUI::ShowStickerShowVfx() {
    const engine::Ref<engine::Entity> effect = _showEffect ? &engine::Copy(*_showEffect, &Owner()) : nullptr;
    if (effect) effect->SetActive(true);
    _signalBus->Fire(OnPlayedEffectForArtistSticker{_artistId});
    ShowStatus();
    // The animator sits on this object, so it is on during the celebration whatever ShowStatus has
    // just decided.
    if (_stickerOnArtist) _stickerOnArtist->SetActive(true);
    if (_animator) {
        _animator->SetEnabled(true);
        _animator->SetTrigger("unlock");
    }
    co_await engine::NextFrame();
    co_await engine::Seconds(0.7);
    // The sound starts about 0.7 s into the celebration, plus loading time; the effect stays for
    // one more second after it.
    const auto sound = co_await SmartAddressable::LoadAsset<engine::Clip>(std::string("ArtistCollection/sticker_show"));
    if (sound) AudioEffectManager::Instance().PlaySoundOneShot(sound, 1, 1);
    co_await engine::Seconds(1);
    if (_animator) _animator->SetEnabled(false);
    if (effect) engine::Destroy(*effect);
}

}  // namespace game
