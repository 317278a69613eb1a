// For play scripts, in the fruit game:
//
//     do game tamborel kumbaya        goes straight into its play
//     do fruitautoplay on             fruit hits itself
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/tamborel/menu/SongListSO.h"
#include "game/safemode/tamborel/play/GameplayController.h"

namespace game::tamborel {
namespace {

engine::Task<> OpenAndPlay(SongDataConfig song) {
    using safemode::SafeModeSceneManager;
    if (!co_await SafeModeSceneManager::LoadSceneAsyncRemote(safemode::SafeModeSceneName::SafeMode_Tamborel_Gameplay)) {
        co_return;
    }
    co_await engine::Seconds(1);  // the cover is gone
    if (GameplayController* play = GameplayController::Instance()) play->LoadLevel(song);
}

void PlaySong(const std::string& name) {
    const engine::Ref<SongListSO> songs = engine::TheAssets().Load<SongListSO>("config/tamborel/songs");
    OpenAndPlay(songs->SongData.At(name));
}

void SetAutoPlay(std::span<const std::string> words) {
    GameplayController* play = GameplayController::Instance();
    if (!play) throw std::runtime_error("the fruit game is not open");
    play->SetAutoPlay(words.empty() || words[0] == "on");
}

const bool added =
    safemode::SmallGames::AddPlay("tamborel", &PlaySong) && engine::AddScriptCommand("fruitautoplay", &SetAutoPlay);

}  // namespace
}  // namespace game::tamborel
