/*
 * Fills one album page from its config: side, background, set name, reward panel and sticker
 * slots. SetManagerAndSignalBus must run before SetConfig, which asks the manager for the title
 * and hands manager and bus on to the reward and the slots. Slots are copies of a template and are
 * kept, so a page can be given another set without building them anew.
 */
#include "game/liveops/album/book/CollectionBook.h"

#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/CollectionArtistUI.h"
#include "game/liveops/album/book/CollectionRewardUI.h"

namespace game {

void CollectionBook::OnCreated() { _artistTemplate->Owner().SetActive(false); }

void CollectionBook::SetManagerAndSignalBus(IArtistCollectionManager* manager, SignalBus* signalBus) {
    _manager = manager;
    _signalBus = signalBus;
}

void CollectionBook::SetConfig(const CollectionBookConfig& config) {
    direction_ = config.BookDirection;
    setId_ = config.SetId;
    Owner().name = "Page " + setId_;
    const bool isRight = direction_ == game::BookDirection::Right;
    _background->sprite = isRight ? _rightPage : _leftPage;
    if (_setName) {
        _setName->text = _manager->GetCollectionConfigFromId(setId_).Title();
        _setName->Box().SetAnchoredPosition(isRight ? _rightName : _leftName);
    }
    if (_reward) {
        engine::RectBox::Need(_reward->Owner()).SetAnchoredPosition(isRight ? _rightReward : _leftReward);
        // SetBookId subscribes and reads rewards through what SetData stores, so this order
        // matters.
        _reward->SetData(_manager, _signalBus);
        _reward->SetBookId(setId_);
    }
    LayOutStickers(config.ArtistUIConfigs);
}

void CollectionBook::LayOutStickers(const std::vector<ArtistStickerUIConfig>& stickers) {
    // Runs to the longer of the two: with 5 slots and 3 stickers, slots 3 and 4 are hidden; with 3
    // slots and 5 stickers, two are copied.
    for (std::size_t i = 0; i < std::max(stickers.size(), slots_.size()); ++i) {
        if (i >= stickers.size()) {
            slots_[i]->Owner().SetActive(false);
            continue;
        }
        // i grows by one, so a missing slot is the next to append.
        if (i == slots_.size()) {
            engine::Entity& copy = engine::Copy(_artistTemplate->Owner(), _artistTemplate->Owner().Parent());
            slots_.emplace_back(copy.Get<CollectionArtistUI>());
        }
        CollectionArtistUI& slot = *slots_[i];
        const ArtistStickerUIConfig& place = stickers[i];
        slot.Owner().SetLocalPosition({place.position.X, place.position.Y, 0});
        engine::RectBox::Need(slot.Owner()).SetSize({place.Width, place.Height});
        slot.Owner().SetLocalAngles({0, 0, place.RotationZ});
        slot.Owner().name = place.ArtistName;
        // The name must be stored before SetManagerAndSignalBus looks for it.
        slot.SetUiConfig(place);
        slot.Owner().SetActive(true);
        slot.SetManagerAndSignalBus(_manager, _signalBus);
    }
}

}  // namespace game
