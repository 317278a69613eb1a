/*
 * Fetches the songs each time the page is enabled, and rebuilds the cards from the matching ones
 * then and at each change of the search field.
 */
#include "game/safemode/quillarc/menu/SongSearchUIManager.h"

#include "engine/base/text/Text.h"
#include "engine/ui/widgets/TextField.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/menu/SongListUI.h"
#include "game/songs/SongTitle.h"

namespace game::quillarc {

void SongSearchUIManager::OnEnabled() {
    // Must come first, as the search below reads this list.
    allSongs = GlobalService::listSong();
    OnSearchChanged(tMP_InputField->Text());  // the field still holds the last search
    Listen(*tMP_InputField, tMP_InputField->changed, {this, &SongSearchUIManager::OnSearchChanged});
}

void SongSearchUIManager::OnSearchChanged(const std::string& keyword) {
    const auto plain = [](const std::string& text) { return engine::ToLower(engine::WithoutAccents(text)); };
    // Both sides lose case and accents, so " FUR" finds "Für Elise"; an empty word, also one made
    // of blanks, keeps all songs in their order.
    const std::string word = engine::Trim(plain(keyword));
    const auto has = [&](const std::string& text) { return plain(text).find(word) != std::string::npos; };
    SongList songs;
    std::ranges::copy_if(allSongs, std::back_inserter(songs), [&](const SongInfoRef& song) {
        return word.empty() || has(song->songName) || has(TitleNamed(song->songName)) || has(song->author) ||
               has(ArtistNamed(song->author));
    });
    songListUI->BuildSongCards(songs);
}

}  // namespace game::quillarc
