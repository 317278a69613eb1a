#include "game/devtools/samples/sdk/TovSoundControl.h"

#include "engine/sound/AudioSource.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/web/WWW.h"
#include "game/devtools/samples/sdk/TovNativeAudio.h"
#include "game/liveops/content/RemoteFiles.h"

namespace game::samples {

void TovSoundControl::OnCreated() {
    if (!audioSource) audioSource = Owner().Add<engine::AudioSource>();
}
void TovSoundControl::ShowLog(const std::string& log, LogType logType) const {
    if (isShowLog) ShowAudioLog("TovSoundControl", log, logType);
}

// ---------------------------------------------------------------- the engine's way
void TovSoundControl::LoadAudioClip(engine::Ref<engine::Clip> clip) {
    mainClip = clip;
    SetupInfo();
    SetupForReduceLatency();
}
void TovSoundControl::SetupInfo() {
    audioSource->SetClip(mainClip);
    timeClip = mainClip ? static_cast<float>(mainClip->Length()) : 1;
}
void TovSoundControl::SetupForReduceLatency() const {
    audioSource->SetVolume(0);
    if (mainClip) audioSource->Play();
}

void TovSoundControl::PlaySound(float fromTime, float speed, float volume) {
    audioStatus = TovSoundStatus::PLAYING;
    audioSource->SetPitch(speed);
    audioSource->SetTime(fromTime);
    audioSource->SetVolume(volume);
    if (!audioSource->Playing()) audioSource->Play();
}
void TovSoundControl::StopSound() {
    audioStatus = TovSoundStatus::STOP;
    audioSource->SetVolume(0);
}
void TovSoundControl::SetPause(bool isPause) const {
    if (isPause && IsPlaying()) audioSource->Pause();
    else if (!isPause && !IsPlaying()) audioSource->Play();
}
bool TovSoundControl::IsPlaying() const { return audioSource->Playing(); }
float TovSoundControl::GetTimeInPlayNow() const { return static_cast<float>(audioSource->Time()); }

// ---------------------------------------------------------------- the native way
engine::Task<bool> TovSoundControl::LoadNativeMusicFromPath(std::string path) {
    constexpr float kSettle = 0.1f;  // seconds
    audioStatus = TovSoundStatus::UNKNOWN;
    const std::string name = FileNameOfUrl(path), cached = "Tov_Native_" + name;
    if (path.find("jar:file://") == std::string::npos)
        co_return LoadNativeFromPersistentPath(FileUtilities::GetWritablePath(name));
    if (!FileUtilities::IsFileExist(cached)) {
        WWW file(path, WWWType::Bytes);
        co_await engine::Until([&] { return !file.keepWaiting(); });
        if (!file.error().empty()) {
            ShowLog(file.error(), LogType::Error);
            co_return false;
        }
        FileUtilities::SaveFile(file.text(), cached);
        co_await engine::Seconds(kSettle);
    }
    const std::string fullPath = FileUtilities::GetWritablePath(cached);
    ShowLog("LoadNativeMusicFromPath From Persistent Path:" + fullPath);
    co_return LoadNativeFromPersistentPath(fullPath);
}
bool TovSoundControl::LoadNativeFromPersistentPath(const std::string& path) {
    if (!TovNativeAudio::Instance().LoadMusicPlayer(path)) return false;
    audioStatus = TovSoundStatus::READY;
    SetupInfo();
    SetupForReduceLatency();
    return true;
}

}  // namespace game::samples
