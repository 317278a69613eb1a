/*
 * Fills a song card once, when it is created: cover and names come from the song data, the pearls
 * from the merrowin save. A later result shows only on a card created after it. The entity must
 * also carry a SafeModeSongCard, whose name is the key to the save.
 */
#include "game/safemode/merrowin/menu/MerrowinSongView.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/safemode/kit/menu/SafeModeSongCard.h"
#include "game/safemode/kit/songs/SafeModeUserData.h"
#include "game/safemode/merrowin/menu/MerrowinResult.h"
#include "game/songs/SongTitle.h"

namespace game::merrowin {

void MerrowinSongView::OnCreated() {
    cover->sprite = song->cover;
    title->text = TitleNamed(song->songName);
    artist->text = ArtistNamed(song->artistName);
    const safemode::SafeModeUserData saved = safemode::SafeModeUserDataManager::Load(MerrowinResult::kSaves);
    const auto* card = Owner().Get<safemode::SafeModeSongCard>();
    const auto won = static_cast<std::size_t>(saved.GetStars(engine::KeyToText(card->songName)));
    // Stays within the row: four won with three images sets three. The images beyond keep their
    // sprite.
    for (std::size_t i = 0; i < std::min(won, pearls.size()); ++i) pearls[i]->sprite = pearl;
}

}  // namespace game::merrowin
