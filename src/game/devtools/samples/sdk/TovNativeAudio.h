#pragma once
#include "game/kit/logging/LogV2.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class SongPlayer;
}

namespace game::samples {

// The low-latency player of a file, as the native audio sample uses it. Without an open file its questions have plain
// answers and its orders do nothing.
class TovNativeAudio : public MonoSingleton<TovNativeAudio> {
public:
    void Init();                                        // once
    bool LoadMusicPlayer(const std::string& filePath);  // false: there is no such song, and none is open
    void ReleaseOldData();
    bool IsLoadedSP() const { return isLoad; }

    float GetClipLength() const;  // seconds
    float GetCurrentVolume() const;
    float GetCurrentTimeInClip() const;  // seconds
    bool IsPlay() const;

    void SetPlayOrPause(bool isPlay) const;
    void PlayMuteAtStart() const;
    void PlayAtPostion(std::int64_t timeMS, float volume, float pitch) const;
    void PlayChangePitchAndVolume(float volume, float pitch) const;
    void ChangePitch(float pitch) const;
    void SetOnChangePitch(bool onNoChange) const;  // whether another speed sounds higher, too
    void ChangeVolume(float volume) const;
    void Seek(float milliseconds) const;

    std::string Info() const;  // time in milliseconds, volume, and whether it plays, open or not
    void SetActiveLog(bool on) { isLog = on; }
    DESCRIBED(TovNativeAudio)

private:
    void OnCreated() override;
    bool Has(const char* operation) const;  // an open file; else it warns
    void ShowLog(const std::string& log, LogType logType = LogType::Log) const;

    engine::Ref<engine::SongPlayer> player_;
    std::string fullFilePath;
    bool isLoad = false, hasInited = false, isLog = LogV2::IsDebug;
};

// Writes under the prefix of one of the sample's players.
void ShowAudioLog(const std::string& who, const std::string& log, LogType logType);

}  // namespace game::samples
