#include "engine/sound/SongPlayer.h"

#include <filesystem>

#include "engine/files/FileWriter.h"
#include "engine/sound/Samples.h"
#include "engine/time/Workers.h"

namespace engine {

bool SongPlayer::Open(const std::string& path) {
    ++asked_;
    Clip* song = Clip::FromFile(path);
    if (song) Take(*song);
    return song != nullptr;
}
Task<bool> SongPlayer::OpenSoon(std::string path) {
    const int own = ++asked_;
    const auto opened = co_await TheWorkers().Run([&writer = TheFileWriter(), path] {
        const auto unwritten = writer.Unwritten(path);  // a song that was just copied there
        return unwritten ? Samples::Open(unwritten, path) : Samples::Open(path);
    });
    if (own != asked_) throw Cancelled();
    if (!opened) co_return false;
    Take(*Clip::Of(opened, std::filesystem::path(path).stem()));
    co_return true;
}
void SongPlayer::Take(Clip& song) {
    Close();
    song_ = song;
    SetClip(song_);
}
void SongPlayer::Close() {
    ++asked_;
    if (!song_) return;
    if (GetClip() == song_) SetClip(nullptr);
    song_->Destroy();
}

}  // namespace engine
