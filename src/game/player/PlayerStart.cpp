// What the game knows of songs and player is there before its first screen asks.
#include "engine/scene/StartUp.h"
#include "engine/time/Task.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/songs/loading/SongManager.h"

namespace game {
namespace {

engine::Task<> LoadSongsAndPlayer() {
    co_await SongManager::LoadMainSongList();
    co_await SongManager::LoadAlbum();
    PlayerDataService::Instance().Init();
    PlayerDataService::Instance().BuildCacheCategoryPosition();
    LogActionService::Instance().Init();
    GlobalService::Instance().Initial();
}

const bool added = engine::AtStart(engine::StartPhase::AfterFirstScene, [] { LoadSongsAndPlayer(); }, 10);

}  // namespace
}  // namespace game
