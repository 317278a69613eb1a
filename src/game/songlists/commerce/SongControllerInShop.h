#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/list/ListCell.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class VirtualList;
}  // namespace engine

namespace game {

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

}  // namespace game
