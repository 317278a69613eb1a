#pragma once
#include "engine/scene/Component.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// A short list of song cards in a popup; they become the children of its object.
class SongCardList : public engine::Component {
public:
    engine::Ref<engine::Entity> card;

    // A play that starts from one of them counts as coming `from` there, and as of that type unless it is empty.
    void Show(const SongList& songs, const std::string& from = {}, std::string playType = {});
    DESCRIBED(SongCardList, card)
};

}  // namespace game
