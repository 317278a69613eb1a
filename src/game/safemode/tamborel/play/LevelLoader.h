#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/safemode/tamborel/chart/FruitNoteData.h"
#include "game/safemode/tamborel/menu/SongListSO.h"

namespace game::tamborel {

// Reads the chart of a song.
class LevelLoader final : public engine::Component {
public:
    engine::Ref<SongListSO> _songList;
    int TotalLevelScore = 0;  // the most that the song can bring
    SongDataConfig CurrentSongDataConfig;
    engine::Event<const std::string&> OnDownloadSongError;
    engine::Event<bool, const std::string&> OnUpdateStatus;
    engine::Event<float> OnDownloadSongProgress;
    engine::Event<const LevelMidiParseResult&> OnMidiParsed;

    void LoadLevel(const SongDataConfig& model);
    void LoadLevel(const std::string& id);  // id of a song in the list
    void UpdateStatus(bool isProcessing, const std::string& textInfo);
    void OnError(const std::string& message) { OnDownloadSongError(message); }
    const std::string& SongId() const { return _songId; }
    DESCRIBED(LevelLoader, _songList)

private:
    void Parse();
    std::string _songId;
};

}  // namespace game::tamborel
