#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Events about getting a song's files, and about a tap on a song of the content service. Only normal plays log them.
struct ZrmAnalyticsHelper {
    static void GetMp3Fail(const std::string& songName, const std::string& reason);
    static void GetMIDIFail(const std::string& songName, const std::string& reason);
    static void SongClick(const std::string& songName, const std::string& unlockType, const std::string& location);
};

}  // namespace game
