#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"
#include "game/assets/smart/AssetReference.h"
#include "game/liveops/album/pack/ArtistRevealPopupData.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Animator;
class Sprite;
}  // namespace engine

namespace game {

class ArtistStickerRewardUI;
class VisualState;

// A pack of stickers. The first tap tears it open, and out come the artists that were drawn, three in a row; the next
// one closes it.
class ArtistFragmentRevealPopup : public SVView, public engine::IPointerClick {
public:
    engine::Ref<engine::Entity> _rowHolder, _rowPrefab, _stickerPrefab;
    engine::Ref<engine::Entity> _stickerPackGo, _packMouth;  // out of which they come
    engine::Ref<engine::Animator> _stickerPackAnim;
    engine::Ref<VisualState> _words;  // shut, opening, open
    float _timeBetweenSticker = 0.65f;
    AssetReference _stickerRevealAudio, _packTear, _packReveal, _stickerRevealComplete, _stickerDuplicateAudio;

    void OnSet(const engine::Any& given) override;
    void OnAfterShow() override;
    void OnKeyBack() override {}
    void OnClose() override;
    void PlayPackTearSound() const;  // by the pack's animation
    DESCRIBED(ArtistFragmentRevealPopup, _rowHolder, _rowPrefab, _stickerPrefab, _stickerPackGo, _packMouth,
              _stickerPackAnim, _words, _timeBetweenSticker, _stickerRevealAudio, _packTear, _packReveal,
              _stickerRevealComplete, _stickerDuplicateAudio, PlayPackTearSound)

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    using Sticker = engine::Ref<engine::Sprite>;
    void OnPointerClick(const engine::PointerEvent&) override;
    engine::Routine Reveal();
    engine::Routine RevealStickers();
    engine::Routine PlayStickerPackAnimation();
    engine::Task<Sticker> PictureOf(std::string artistId);
    ArtistStickerRewardUI* ShowSticker(engine::Entity& row, const ArtistFragmentConfig& entry, Sticker picture);
    void CleanUp() const;
    void ExchangeTheRest();
    void ShowWords(int state) const;

    void PlayStickerRevealSound(float pitch) const;
    void PlayStickerRevealCompleteSound() const;
    void PlayPackRevealSound() const;
    void PlayStickerDuplicateSound() const;

    std::vector<ArtistFragmentConfig> _artistFragmentConfigs;
    IArtistCollectionManager* _manager = nullptr;
    game::SignalBus* _signalBus = nullptr;
    std::size_t exchanged_ = 0;  // how many of them have paid their stars
    bool hasDuplicate_ = false, _isRevealComplete = false, isRevealing_ = false;
};

}  // namespace game
