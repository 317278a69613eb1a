// For play scripts:
//
//     do game merrowin Barcarolle     goes straight into its play
//     do merrowin 0.12                a hand that presses the right key for each note, so many seconds late
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"
#include "game/safemode/merrowin/menu/MerrowinSpawnLevel.h"

namespace game::merrowin {
namespace {

void PlaySong(const std::string& song) {
    const engine::Type& names = engine::TypeFor<safemode::SafeModeSongName>::Get();
    safemode::SafeModeGlobalService::CurrentSongName() =
        static_cast<safemode::SafeModeSongName>(engine::EnumNumber(names, engine::Argument(song)));
    safemode::SafeModeSceneManager::LoadScene(safemode::SafeModeSceneName::SafeMode_Merrowin_Gameplay);
}

engine::Task<> PressKeys(float late) {
    const engine::Ref<safemode::SafeModeGameplayCore> core = safemode::SafeModeGameplayCore::Instance();
    std::size_t next = 0;
    while (core) {
        const auto* level = engine::TheWorld().FindAny<MerrowinSpawnLevel>();
        while (level && core->IsPlaying && next < level->AllNotes().size() &&
               core->AudioTime >= level->AllNotes()[next].appearTime + late) {
            const engine::Key key =
                level->AllNotes()[next].lane == safemode::MerrowinLane::Up ? engine::Key::F : engine::Key::K;
            engine::TheInput().ReportKey(key, true);
            engine::TheInput().ReportKey(key, false);
            ++next;
        }
        co_await engine::NextFrame();
    }
}
void PlayAlong(std::span<const std::string> words) { PressKeys(words.empty() ? 0 : engine::NumberIn<float>(words[0])); }

AT_LOAD(safemode::SmallGames::AddPlay("merrowin", &PlaySong) && engine::AddScriptCommand("merrowin", &PlayAlong));

}  // namespace
}  // namespace game::merrowin
