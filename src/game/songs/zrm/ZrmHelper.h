#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace engine {
class Clip;
}

namespace game {

struct ConfigSongDataItem;
using SongPtr = std::shared_ptr<ConfigSongDataItem>;
using SongList = std::vector<SongPtr>;

// Which files of the music content service the game asks for. A slot names one kind of file of a song.
class ZrmHelper : public SingletonOf<ZrmHelper> {
public:
    using OnSearchError = std::function<void(const std::string& error)>;
    using OnSearchSuccessDelegate = std::function<void(const SongList& songs, int total,
                                                       const std::string& nextPageToken, const std::string& keyword)>;
    ZrmHelper();

    SongPtr GetSongDataFromCache(int songId, std::string_view zrmId) const;  // null when it is not known
    void GetSongsByIds(const std::vector<std::string>& ids, const OnSearchError& errorCallback,
                       const OnSearchSuccessDelegate& successCallback, int limit) const;

    // --- a song's music; the catalogue says where it is
    struct Downloaded {
        std::string localPath, error;  // one of the two
    };
    static engine::Task<Downloaded> DownloadMp3(std::string songId);
    static engine::Clip* GetAudioData(const std::string& localPath);  // null: see the log

    engine::OrderedMap<std::string, SongPtr> cacheSearchSong;  // what the service has answered, by id
    bool UseKwd = false;                                       // songs come with pictures of their own
    std::string CurrentSongImgSlotId;

    // Where new music and charts wait for approval, and which of them a tester has chosen.
    std::string BGM_SlotID_Test, LEVELDATA_SlotID_Test;
    std::string CurrentBGMContentId, CurrentLevelDataContentId;
};

}  // namespace game
