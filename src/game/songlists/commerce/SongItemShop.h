#pragma once
#include "engine/scene/Entity.h"
#include "engine/ui/list/ListCell.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class InstrumentIcon;
class PreviewButton;
class SongCover;
class SongStatusBanner;

// A song for sale in the older shop.
class SongItemShop : public engine::ListCell {
public:
    engine::Ref<engine::Label> lbName, lbAuthor, lbPrice, lbIndex;
    engine::Ref<engine::Entity> disCountObj, rubyIcon, coinIcon;
    engine::Ref<SongStatusBanner> bannerSongStatus;
    engine::Ref<PreviewButton> preview;
    engine::Ref<SongCover> cover;
    engine::Ref<InstrumentIcon> uiSpriteCategory;
    engine::Delegate<void(const SongPtr&)> songBought;

    void ResetUI(SongPtr song, int index);  // `index` counts from 1
    void BuySongInShop();
    DESCRIBED(SongItemShop, lbName, lbAuthor, lbPrice, lbIndex, disCountObj, rubyIcon, coinIcon, bannerSongStatus,
              preview, cover, uiSpriteCategory, BuySongInShop)

private:
    SongPtr model_;
};

}  // namespace game
