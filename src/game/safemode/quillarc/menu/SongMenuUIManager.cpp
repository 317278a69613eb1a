#include "game/safemode/quillarc/menu/SongMenuUIManager.h"

#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/menu/GenreListUI.h"
#include "game/safemode/quillarc/menu/SongListUI.h"

namespace game::quillarc {

void SongMenuUIManager::OnEnabled() {
    Listen(EventManager::Subscribe<SongList>(GameEvent::LoadSongListComplete, {this, &SongMenuUIManager::BuildUI}));
}

void SongMenuUIManager::BuildUI(const SongList& songList) {
    constexpr double kUntilReady = 2;  // covers arrive meanwhile
    allSongs = songList;
    songListUI->Init(songList);
    genreListUI->Init(songList);
    genreListUI->OnGenreSelected -= {songListUI.Get(), &SongListUI::FilterByGenre};
    genreListUI->OnGenreSelected += {songListUI.Get(), &SongListUI::FilterByGenre};
    StartStep([]() -> engine::Routine {
        co_await engine::Seconds(kUntilReady);
        EventManager::Publish(GameEvent::InitSceneComplete);
    }());
}

}  // namespace game::quillarc
