#include "engine/sound/SongPlayer.h"

namespace engine {
namespace {
const bool registered = RegisterType<SongPlayer>();
}

SongPlayer::~SongPlayer() = default;

bool SongPlayer::Open(const std::string& path) {
    auto song = Clip::FromFile(path);
    if (!song) return false;
    SetClip(song.get());
    song_ = std::move(song);
    return true;
}
void SongPlayer::Close() {
    SetClip(nullptr);
    song_.reset();
}

}  // namespace engine
