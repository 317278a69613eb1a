#include "engine/sound/SongPlayer.h"

namespace engine {
namespace {
const bool registered = RegisterType<SongPlayer>();
}

bool SongPlayer::Open(const std::string& path) {
    Clip* song = Clip::FromFile(path);
    if (!song) return false;
    Close();
    song_ = song;
    SetClip(song_);
    return true;
}
void SongPlayer::Close() {
    if (!song_) return;
    if (GetClip() == song_) SetClip(nullptr);
    song_->Destroy();
}

}  // namespace engine
