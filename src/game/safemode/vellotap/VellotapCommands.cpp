// For play scripts:
//
//     do game vellotap ode-to-joy     goes straight into its play
//     do vellotap 0.12                two thumbs that touch at each note's time, or so many seconds late
#include "engine/files/Resources.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/menu/SongStart.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/play/TwoThumbs.h"

namespace game::vellotap {
namespace {

void PlaySong(const std::string& id) {
    if (!engine::TheWorld().FindAny<MusicPlayer>())
        engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/vellotap/Services"));
    SongListManager::SetTSV(engine::TheResources().Read("vellotap/songlist101").value_or(""));
    for (const SongRef& song : *SongListManager::SongList()) {
        if (song->Id != id) continue;
        ThePlayer().IsDoneTutorial = true;
        StartSong(song);
        return;
    }
    throw std::runtime_error("Vellotap has no song " + id);
}

engine::Task<> Touch(float late) {
    const engine::Ref<GamePlayController> play = engine::TheWorld().FindAny<GamePlayController>();
    for (TwoThumbs thumbs; play; co_await engine::NextFrame()) {
        if (play->IsPlaying()) thumbs.Play(*play, late);
    }
}
void PlayAlong(std::span<const std::string> words) { Touch(words.empty() ? 0 : engine::NumberIn<float>(words[0])); }

AT_LOAD(safemode::SmallGames::AddPlay("vellotap", &PlaySong) && engine::AddScriptCommand("vellotap", &PlayAlong));

}  // namespace
}  // namespace game::vellotap
