/*
 * Declares one sticker slot of an album page, filled by its page and then kept current by signals.
 * The page first gives the layout with SetUiConfig and then the manager and the bus, because the
 * second call looks up the artist named in the first.
 */
#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"
#include "game/liveops/album/tables/ArtistStickerParser.h"

namespace engine {
class Animator;
class Image;
class Label;
}  // namespace engine

namespace game {

class ArtistSticker;
class IArtistCollectionManager;
class SignalBus;
struct OnCollectionRevealPopupClose;
struct OnExchangeArtistStickerComplete;

// The place of one artist's sticker on a page of the album. A tap shows the sticker from near.
class CollectionArtistUI : public engine::Component, public engine::IPointerClick {
public:
    // ActiveArtistImage shows either these or _artistName, and LoadImage gives them the same
    // picture.
    std::vector<engine::Ref<engine::Image>> _artistImages;
    engine::Ref<engine::Entity> _stickerOnArtist, _stickerOffObject;  // complete, and not
    engine::Ref<engine::Entity> _showEffect;                          // is copied while a new sticker is celebrated
    engine::Ref<engine::Label> _artistName;
    engine::Ref<ArtistSticker> _sticker;

    void SetUiConfig(const ArtistStickerUIConfig& config);
    // Needs a manager, which is used at once; a null bus just leaves the slot without signals.
    void SetManagerAndSignalBus(IArtistCollectionManager* manager, SignalBus* signalBus);
    void SetArtistName(const std::string& name) const;
    void ActiveArtistImage(bool show) const;
    DESCRIBED(CollectionArtistUI, _artistImages, _stickerOnArtist, _stickerOffObject, _showEffect, _artistName,
              _sticker)

private:
    void OnCreated() override;
    void OnEnabled() override;
    // Signals stop here, and OnEnabled does not bring them back: SetManagerAndSignalBus has to be
    // called again.
    void OnDisabled() override { subscriptions_.Dispose(); }
    void OnPointerClick(const engine::PointerEvent&) override { OnClickArtist(); }
    void OnClickArtist();
    void OnExchanged(const OnExchangeArtistStickerComplete& signal);
    void OnRevealClosed(const OnCollectionRevealPopupClose&);
    void ShowStatus() const;
    engine::Routine LoadImage();
    engine::Routine ShowStickerShowVfx();

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    SubscriptionBag subscriptions_;
    ArtistStickerUIConfig _uiConfig;
    // The id from the manager's list, or the name itself when the list does not have it.
    std::string _artistId;
    ArtistFragmentConfig _opened;
    engine::Ref<engine::Animator> _animator;
    // The running picture load, kept so that a change of artist can end it.
    engine::Started loading_;
};

}  // namespace game
