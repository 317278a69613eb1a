#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/player/GamePlayMode.h"

namespace game {

struct ConfigSongDataItem;

enum class PlayTransition {
    Smooth,  // the screen darkens
    Cover,   // the song's cover closes over the screen, where that is switched on
    None,
    AtOnce,  // within this call: only the start of the game can do so
};

// How a song is started.
struct PlayStart {
    GAME_PLAY_MODE mode = GAME_PLAY_MODE::NORMAL;
    std::string from{};      // where it was chosen, for analytics
    std::string theme{};     // empty: the song's own
    std::string playType{};  // for analytics; empty: what follows from the mode and the place
    PlayTransition transition = PlayTransition::Smooth;
    // Around the moment at which the song is set. Under a cover that is once the screen is hidden: who started it may
    // be gone by then.
    std::function<void()> before{}, after{};
};

// Sets the song to play and opens the play. Whether the player may have it, and for what price, was settled before.
void StartPlay(const std::shared_ptr<ConfigSongDataItem>& song, PlayStart how = {});
bool IsSongStarting();  // the screen that the player sees is being left
bool IsCoverClosed();   // that of a song, behind which screens change

}  // namespace game
