// Straight into a play of one song: "do game vellotap ode-to-joy".
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/menu/SongStart.h"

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
const bool added = safemode::SmallGames::AddPlay("vellotap", &PlaySong);

}  // namespace
}  // namespace game::vellotap
