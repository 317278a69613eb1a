// For play scripts:
//
//     do game quillarc "First Star"    goes straight into its play
//     do quillarc                      a finger that keeps the boat under the fullest glass of the lower row
#include "engine/draw/Camera.h"
#include "engine/files/Resources.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/play/Block.h"
#include "game/safemode/quillarc/play/BlockManager.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/songs/SongListLoader.h"

namespace game::quillarc {
namespace {

void PlaySong(const std::string& song) {
    const SongList songs = SongListLoader::Read(engine::TheResources().Read("SongList/songlist").value_or(""));
    const auto found = std::ranges::find(songs, song, [](const SongInfoRef& one) { return one->songName; });
    if (found == songs.end()) throw std::runtime_error("there is no song " + song);
    GlobalService::currentSongInfo() = *found;
    GlobalService::ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Gameplay);
}

const Block* FullestBelow(const BlockManager& wall) {
    const auto row = std::ranges::find(wall.Rows(), false, &RowBlock::isBreak);
    if (row == wall.Rows().end()) return nullptr;
    const auto lights = [](const engine::Ref<Block>& block) { return block->IsTarget() ? block->Hp() : 0; };
    return std::ranges::max_element(row->blocks, {}, lights)->Get();
}

engine::Task<> Steer() {
    constexpr engine::FingerSource kFinger{engine::FingerSource::Is::Script, 33};
    constexpr engine::Vec3 kSea{0, -3.4f, 0};
    const engine::Ref<BlockManager> wall = engine::TheWorld().FindAny<BlockManager>();
    const engine::Ref<GameController> game = engine::TheWorld().FindAny<GameController>();
    const auto at = [](float x) { return engine::Vec2(engine::Camera::Main()->WorldToScreen({x, kSea.y, kSea.z})); };
    engine::TheInput().ReportDown(kFinger, at(0));
    while (game && !game->HasEndedGame()) {
        co_await engine::NextFrame();
        const Block* block = wall ? FullestBelow(*wall) : nullptr;
        if (block) engine::TheInput().ReportMove(kFinger, at(block->Owner().Position().x));
    }
    engine::TheInput().ReportUp(kFinger);
}
void PlayAlong(std::span<const std::string>) {
    if (!engine::TheWorld().FindAny<GameController>()) throw std::runtime_error("Quillarc is not being played");
    Steer();
}

AT_LOAD(safemode::SmallGames::AddPlay("quillarc", &PlaySong) && engine::AddScriptCommand("quillarc", &PlayAlong));

}  // namespace
}  // namespace game::quillarc
