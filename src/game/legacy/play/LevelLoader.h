#pragma once
#include "engine/scene/Component.h"
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"

namespace engine {
class Label;
struct LogLine;
}  // namespace engine

namespace game {

// Makes a song ready for the older play: its chart, in NoctaviaGameplayData, and its sound, in NoctaviaNativeAudio.
// What has come from afar is kept once it could be read; what is damaged is forgotten, and fetched anew.
class LevelLoader : public engine::Component {
public:
    engine::Ref<engine::Label> lblMessage;
    engine::Event<const std::string&> OnDownloadSongError;  // what to tell the player
    engine::Event<float> OnDownloadSongProgress;            // of the step under way
    engine::Event<bool> OnSongParsed;                       // ready

    void DownLoadAndCacheSongData();  // of the song to be played; what is under way is given up
    bool CheckSongpased() const { return songpased_; }

    DESCRIBED(LevelLoader, lblMessage)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLog(const engine::LogLine& line);

    engine::Task<> Load(engine::CancelToken token);
    engine::Task<> PrepareLevelData(engine::CancelToken token);
    engine::Task<> PrepareSoundTrack(engine::CancelToken token);
    void BeginStep(const char* text);
    void AskForSpace();  // once a load

    engine::CancelSource load_;
    bool songpased_ = false, isExceptionHandled_ = false, isSpaceAsked_ = false;
};

}  // namespace game
