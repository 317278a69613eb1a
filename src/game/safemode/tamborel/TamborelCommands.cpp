// For play scripts, in the fruit game:
//
//     do game tamborel kumbaya        goes straight into its play
//     do fruitautoplay on             fruit hits itself
//     do tamborel 0.05                a hand that presses the drum's key for each fruit, so many seconds late
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/World.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/tamborel/field/FruitNote.h"
#include "game/safemode/tamborel/field/LaneController.h"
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

engine::Task<> PressKeys(float late) {
    constexpr std::array kKeys{engine::Key::F, engine::Key::Space, engine::Key::J};
    const engine::Ref<GameplayController> play = GameplayController::Instance();
    std::set<NoteDataRef> pressed;
    for (; play; co_await engine::NextFrame()) {
        for (const FruitNote* fruit : engine::TheWorld().FindAll<FruitNote>()) {
            const NoteDataRef& note = fruit->GetNoteData();
            const float due = note->TimeAppear + play->NoteTravelTime() + late;
            if (play->ElapsedTime() < due || !pressed.insert(note).second) continue;
            const auto away = [&](int lane) {
                return std::abs(play->_laneController->GetLanePoint(lane).x - fruit->Owner().Position().x);
            };
            const int lane = std::ranges::min({0, 1, 2}, {}, away);
            engine::TheInput().ReportKey(kKeys.at(static_cast<std::size_t>(lane)), true);
            engine::TheInput().ReportKey(kKeys.at(static_cast<std::size_t>(lane)), false);
        }
    }
}
void PlayAlong(std::span<const std::string> words) { PressKeys(words.empty() ? 0 : engine::NumberIn<float>(words[0])); }

AT_LOAD(safemode::SmallGames::AddPlay("tamborel", &PlaySong) &&
        engine::AddScriptCommand("fruitautoplay", &SetAutoPlay) && engine::AddScriptCommand("tamborel", &PlayAlong));

}  // namespace
}  // namespace game::tamborel
