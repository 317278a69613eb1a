#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

class SongCard;

// A card for each song. Two kinds of them make a chequerboard of two columns.
class SongListUI final : public engine::Component {
public:
    engine::Ref<engine::Entity> songCardParent;
    engine::Ref<SongCard> songCardPrefab, songCardPrefabB;
    SongList allSongs;

    void Init(const SongList& songs);
    void BuildSongCards(const SongList& songs);
    void FilterByGenre(const std::string& genre);  // "All" for all
    DESCRIBED(SongListUI, songCardParent, songCardPrefab, songCardPrefabB)
};

}  // namespace game::quillarc
