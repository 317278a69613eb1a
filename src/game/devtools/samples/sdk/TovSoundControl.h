#pragma once
#include "engine/time/Task.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game::samples {

enum class TovSoundStatus : int {
    NOT_READY = 1,
    READY = 2,
    PLAYING = 3,
    PAUSE = 4,
    PAUSE_BY_BACKGROUND = 5,
    STOP = 6,
    UNKNOWN = 7,
};

// Plays a clip by a source that runs all the time, unheard while it is stopped, so that playing only has to raise the
// volume. It also gets files to the native player.
class TovSoundControl : public MonoSingleton<TovSoundControl> {
public:
    bool isShowLog = false;
    engine::Ref<engine::AudioSource> audioSource;

    TovSoundStatus GetStatus() const { return audioStatus; }
    void LoadAudioClip(engine::Ref<engine::Clip> clip);
    void PlaySound(float fromTime, float speed, float volume);
    void StopSound();
    void SetPause(bool isPause) const;
    bool IsPlaying() const;
    float GetCurrentClipLength() const { return timeClip; }  // seconds; 1 without a clip
    float GetTimeInPlayNow() const;

    // --- the native player. What lies in the app's package is copied out first; any other file is sought in the data
    // folder by its bare name.
    engine::Task<bool> LoadNativeMusicFromPath(std::string path);
    bool LoadNativeFromPersistentPath(const std::string& path);

    DESCRIBED(TovSoundControl, isShowLog, audioSource)

private:
    void OnCreated() override;
    void SetupInfo();
    void SetupForReduceLatency() const;
    void ShowLog(const std::string& log, LogType logType = LogType::Log) const;

    engine::Ref<engine::Clip> mainClip;
    TovSoundStatus audioStatus = TovSoundStatus::UNKNOWN;
    float timeClip = 1;
};

}  // namespace game::samples
