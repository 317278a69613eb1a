#pragma once
#include "engine/scene/Entity.h"
#include "game/assets/smart/AssetReference.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Graphic;
class Image;
class Label;
class Particles;
class ScrollView;
}  // namespace engine

namespace game {

class ArtistSticker;
class IArtistCollectionManager;
class SignalBus;
class SongCardUGUI;
class ToolTipUI;
struct OnExchangeArtistStickerComplete;

// One sticker from near: what it is worth, songs that may bring it, and the way to buy it for sticker stars. The arrows
// lead through all of the album.
class CollectionStickerDetailPopup : public SVView {
public:
    engine::Ref<engine::Entity> _stickerBankObject;
    engine::Ref<engine::Label> _priceText, _totalOwnedStickerStarText, _stickerNameText, _stickerDescriptionText;
    engine::Ref<engine::Button> _exchangeButton, _closeButton, _nextButton, _previousButton;
    engine::Ref<engine::Image> _stickerImage;
    engine::Ref<engine::Graphic> _stickerEffect;          // lies over one that is not complete
    engine::Ref<engine::Graphic> _buyButtonEffect;        // while the stars do not suffice
    engine::Ref<engine::Particles> _currencySpawnEffect;  // stars that fly to the sticker; each rings
    engine::Ref<ToolTipUI> _notEnoughToolTip;
    engine::Ref<engine::ScrollView> _songListScrollRect;
    AssetReference _stickerStarSound;
    std::vector<engine::Ref<SongCardUGUI>> _songCardUGUIList;
    engine::Ref<ArtistSticker> _sticker;
    int _price = 10;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override;
    DESCRIBED(CollectionStickerDetailPopup, _stickerBankObject, _priceText, _totalOwnedStickerStarText,
              _stickerNameText, _stickerDescriptionText, _exchangeButton, _closeButton, _nextButton, _previousButton,
              _stickerImage, _stickerEffect, _buyButtonEffect, _currencySpawnEffect, _notEnoughToolTip,
              _songListScrollRect, _stickerStarSound, _songCardUGUIList, _sticker, _price)

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void Next() { Browse(1); }
    void Previous() { Browse(-1); }
    void Browse(int step);
    void UpdateView();
    engine::Routine LoadSticker();
    void UpdateButton() const;
    void UpdateSongCards();
    SongList GetRandomSongsForCurrentArtist(int maxCount) const;
    void OnSongStarted(SongCardUGUI& card, const SongPtr& song);
    void Exchange();
    engine::Routine ExchangeLater();
    void OnExchanged(const OnExchangeArtistStickerComplete& signal);
    void PlayStarSound(engine::Entity&);

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    SubscriptionBag exchange_;
    ArtistFragmentConfig _artistConfig;
    std::vector<ArtistFragmentConfig> _artistConfigList;
    int _currentArtistIndex = -1;
    engine::Started loading_, exchanging_;
};

}  // namespace game
