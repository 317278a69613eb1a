#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/types/Ref.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

// Hands over a song's square cover: at once when it is cached, else when it has come, and until then the one that came
// with the game. A failure is logged.
void LoadSongCover(const ConfigSongDataItem& song, engine::Delegate<void(engine::Ref<engine::Sprite>)> show);

// 0 for easy to 5 for hell, in any letter case; -1 for any other word.
int DifficultyRank(const ConfigSongDataItem& song);

}  // namespace game
