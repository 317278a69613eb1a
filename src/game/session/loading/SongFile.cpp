#include "game/session/loading/SongFile.h"

#include "engine/files/DataFolder.h"
#include "engine/host/Device.h"
#include "game/assets/files/FileUtilities.h"
#include "game/player/GlobalService.h"
#include "game/player/run/CachedSongs.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

SongFile SongFile::Find(std::string name, float version, const std::string& address) {
    SongFile file{std::move(name), address, address};
    if (FileUtilities::IsDirectoryExist(file.name)) engine::TheDataFolder().SetAside(file.name);
    file.isLocal = GlobalService::CheckCachedData(file.name, static_cast<int>(version), file.url);
    return file;
}

SongFile SongFile::ChartOf(const ConfigSongDataItem& song) {
    return Find(song.GetNoteDataName(), song.versionNoteData, song.GetMidiUrl());
}
SongFile SongFile::AudioOf(const ConfigSongDataItem& song) {
    return Find(song.GetAudioFileName(), song.versionAudioFile, song.urlAudioFile);
}

bool SongFile::AreBothInReach(const ConfigSongDataItem& song) {
    const auto isOnPhone = [](const std::string& name, float version, const std::string& address) {
        return IsSongFileOnPhone(name, static_cast<int>(version), address);
    };
    return engine::TheDevice().network != engine::Network::None ||
           (isOnPhone(song.GetNoteDataName(), song.versionNoteData, song.GetMidiUrl()) &&
            isOnPhone(song.GetAudioFileName(), song.versionAudioFile, song.urlAudioFile));
}

bool SongFile::IsInReach() const { return isLocal || engine::TheDevice().network != engine::Network::None; }
std::string SongFile::Path() const { return FileUtilities::GetWritablePath(name); }

void SongFile::Keep(const engine::WebRequest& answer) const {
    if (!isLocal) FileUtilities::SaveFile(answer.Text(), name);
}
void SongFile::Forget() const { FileUtilities::DeleteFile(name); }

engine::Clip* SongFile::TakeClip(const engine::WebRequest& answer) const {
    engine::Clip* clip = answer.AsClip();
    if (clip) Keep(answer);
    else Forget();
    return clip;
}

}  // namespace game
