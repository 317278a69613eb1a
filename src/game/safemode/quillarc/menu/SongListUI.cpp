#include "game/safemode/quillarc/menu/SongListUI.h"

#include "engine/scene/World.h"
#include "game/safemode/quillarc/menu/SongCard.h"

namespace game::quillarc {

void SongListUI::Init(const SongList& songs) {
    allSongs = songs;
    BuildSongCards(songs);
}

void SongListUI::BuildSongCards(const SongList& songs) {
    for (engine::Entity* card : songCardParent->Children()) engine::Destroy(*card);
    for (std::size_t i = 0; i < songs.size(); ++i) {
        const bool isFirstKind = i % 4 == 1 || i % 4 == 2;
        const SongCard& kind = isFirstKind ? *songCardPrefab : *songCardPrefabB;
        engine::Copy(kind.Owner(), songCardParent.Get()).Get<SongCard>()->Setup(songs[i]);
    }
}

void SongListUI::FilterByGenre(const std::string& genre) {
    if (genre == "All") return BuildSongCards(allSongs);
    SongList songs;
    std::ranges::copy_if(allSongs, std::back_inserter(songs),
                         [&](const SongInfoRef& song) { return song->genre == genre; });
    BuildSongCards(songs);
}

}  // namespace game::quillarc
