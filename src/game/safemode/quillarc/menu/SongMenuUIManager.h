#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

class GenreListUI;
class SongListUI;

// The page with all songs. Once it stands, the scene's cover lifts.
class SongMenuUIManager final : public Listener {
public:
    engine::Ref<SongListUI> songListUI;
    engine::Ref<GenreListUI> genreListUI;
    SongList allSongs;
    void BuildUI(const SongList& songList);
    DESCRIBED(SongMenuUIManager, songListUI, genreListUI)

private:
    void OnEnabled() override;
};

}  // namespace game::quillarc
