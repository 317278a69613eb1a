#pragma once
#include "engine/base/types/Ref.h"
#include "game/safemode/quillarc/chart/SafeModeNoteData.h"

namespace engine {
class Clip;
}

namespace game::quillarc {

// A song of the list, and where its files are.
struct SongInfo {
    std::string id = {};  // names its results and its files
    std::string songName = {}, author = {};
    std::string urlAudioFile = {}, urlNoteData = {}, urlCover = {};
    std::string genre = {};
    float versionAudioFile = 0, versionNoteData = 0;  // above 0, a part of the cached files' names
};
using SongInfoRef = std::shared_ptr<SongInfo>;
using SongList = std::vector<SongInfoRef>;

// A song that is ready to be played.
struct SongData {
    engine::Ref<engine::Clip> audioClip;
    std::vector<std::uint8_t> noteDatas;  // the chart file
    MidiDataRef safeModeMidiData;
};
using SongDataRef = std::shared_ptr<SongData>;

}  // namespace game::quillarc
