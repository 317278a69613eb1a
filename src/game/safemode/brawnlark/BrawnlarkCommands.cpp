// For play scripts:
//
//     do game brawnlark habanera     goes straight into the play
//     do brawnlark 0.2 10            answers the next ten moves, so many beats late; all of them without a number
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "game/safemode/brawnlark/play/BeatsManager.h"
#include "game/safemode/brawnlark/play/MovesManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::brawnlark {
namespace {

void PlaySong(const std::string& song) {
    const engine::Ref<SongData> data = engine::TheAssets().Load<SongData>("config/brawnlark/" + song);
    if (!data) throw std::runtime_error("Brawnlark has no song " + song);
    safemode::SafeModeGlobalService::SetCurrentSongData(data->SafeModeSongData);
    safemode::SafeModeSceneManager::LoadScene(safemode::SafeModeSceneName::Brawnlark_GamePlay);
}

engine::Task<> Answer(float late, int count) {
    constexpr engine::Key kKeys[] = {engine::Key::Up, engine::Key::Left, engine::Key::Right};
    const engine::Ref<MovesManager> moves = engine::TheWorld().FindAny<MovesManager>();
    float answered = -1;  // beat of the last answered move
    while (moves && count != 0) {
        if (!moves->ActiveMoves().empty()) {
            const Move& move = moves->ActiveMoves().front();
            const float now = BeatsManager::SongPositionInBeats() - moves->inputDelay;
            if (move.Due() > answered && now >= move.Due() + late) {
                const engine::Key key = kKeys[static_cast<int>(move.Data->KeyCode)];
                answered = move.Due();
                --count;
                engine::TheInput().ReportKey(key, true);
                engine::TheInput().ReportKey(key, false);
            }
        }
        co_await engine::NextFrame();
    }
}
void PlayAlong(std::span<const std::string> words) {
    Answer(words.empty() ? 0 : engine::NumberIn<float>(words[0]), words.size() > 1 ? engine::NumberIn(words[1]) : -1);
}

AT_LOAD(safemode::SmallGames::AddPlay("brawnlark", &PlaySong) && engine::AddScriptCommand("brawnlark", &PlayAlong));

}  // namespace
}  // namespace game::brawnlark
