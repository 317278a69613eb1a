#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/list/ListCell.h"
#include "game/home/older/AnimSwichTabControll.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class Toggle;
class VirtualList;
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

    void ResetUI(SongPtr song, int index);  // from 1
    void BuySongInShop();
    DESCRIBED(SongItemShop, lbName, lbAuthor, lbPrice, lbIndex, disCountObj, rubyIcon, coinIcon, bannerSongStatus,
              preview, cover, uiSpriteCategory, BuySongInShop)

private:
    SongPtr model_;
};

// The premium songs that the player has not bought yet.
class SongControllerInShop : public engine::Component {
public:
    engine::Ref<engine::VirtualList> wrap;
    DESCRIBED(SongControllerInShop, wrap)

private:
    void OnEnabled() override;
    engine::ListCell* InitItem(engine::VirtualList& list, int index);
    void SongBought(const SongPtr& song);
    SongList datasong_;
};

// The two pages of the older shop: songs, and items.
class ShopTabController : public ObjecSceneType {
public:
    engine::Ref<engine::Entity> tabSongsObj, tabItemsObj;
    engine::Ref<engine::Toggle> songsTab;

    void OnSet(const engine::Any& data) override;  // the page's number
    void TabSong() { SwitchTab(0); }
    void TabItems() { SwitchTab(1); }
    DESCRIBED(ShopTabController, tabSongsObj, tabItemsObj, songsTab, TabSong, TabItems)

private:
    void SwitchTab(int tab) const;
};

// Shows the shop's layout of a menu or the usual one, as a test says.
class HandleShopShowHideController : public engine::Component {
public:
    engine::Ref<engine::Entity> groupShop, groupCurrent;
    DESCRIBED(HandleShopShowHideController, groupShop, groupCurrent)

private:
    void OnFirstFrame() override;
};

// Runs when a bought song is put aside for later.
class EffectMoveInSonglist : public engine::Component {
public:
    engine::Event<> run;  // to an animator and a sound
    DESCRIBED(EffectMoveInSonglist, run)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game
