#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class TextField;
}

namespace game::quillarc {

class SongListUI;

// The page that finds songs by title or artist.
class SongSearchUIManager final : public Listener {
public:
    engine::Ref<engine::TextField> tMP_InputField;
    engine::Ref<SongListUI> songListUI;
    SongList allSongs;
    void OnSearchChanged(const std::string& keyword);
    DESCRIBED(SongSearchUIManager, tMP_InputField, songListUI)

private:
    void OnEnabled() override;
};

}  // namespace game::quillarc
