#include "game/devtools/samples/sdk/TovNativeAudio.h"

#include <fmt/format.h>

#include "engine/host/Device.h"
#include "engine/sound/SongPlayer.h"
#include "engine/sound/Take.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"

namespace game::samples {

void ShowAudioLog(const std::string& who, const std::string& log, LogType logType) {
    switch (logType) {
        case LogType::Log: return LogV2::Log(who + "->" + log);
        case LogType::Warning: return LogV2::LogWarning(who + "->" + log);
        case LogType::Error: return LogV2::LogError(who + "->" + log);
        case LogType::Exception: return LogV2::LogError(who + " Exception->" + log);
        case LogType::Assert: return;
    }
}
void TovNativeAudio::ShowLog(const std::string& log, LogType logType) const {
    if (isLog) ShowAudioLog("TovNativeAudio", log, logType);
}

void TovNativeAudio::OnCreated() { player_ = Owner().Add<engine::SongPlayer>(); }

void TovNativeAudio::Init() {
    constexpr int kFirstThatSays = 17;  // of the system's versions, which buffers suit it
    constexpr int kBuffer = 512;        // frames
    if (std::exchange(hasInited, true)) return;
    const int level = engine::TheDevice().apiLevel;
    ShowLog(fmt::format("Init() NativeAudio Android SDK version: {}", level));
    if (level >= kFirstThatSays) {
        const std::string rate = std::to_string(engine::kSoundRate), size = std::to_string(kBuffer);
        ShowLog("Init() Audio Sample rate: " + rate);
        ShowLog("Init() Audio Buffer size: " + size);
        AnalyticsHelper::LogNormalAnalyticMultipleKeyValue("event_audio_device_info",
                                                           {{"sample_rate", rate}, {"buffer_size", size}});
    }
    player_->SetKeepPitch(true);
}

// ---------------------------------------------------------------- the file
bool TovNativeAudio::LoadMusicPlayer(const std::string& filePath) {
    Init();
    if (isLoad && filePath == fullFilePath) {
        ShowLog("LoadMusicPlayer() This song is already loaded: " + filePath);
        return true;
    }
    ReleaseOldData();
    isLoad = FileUtilities::IsFileExist(filePath, true) && player_->Open(filePath);
    if (isLoad) fullFilePath = filePath;
    if (isLoad) ShowLog("LoadMusicPlayer() File Exists to get Native Audio: " + filePath);
    else ShowLog("LoadMusicPlayer() File Not Exists: " + filePath, LogType::Error);
    return isLoad;
}
void TovNativeAudio::ReleaseOldData() {
    player_->Close();
    fullFilePath.clear();
    isLoad = false;
}

// ---------------------------------------------------------------- while one is open
bool TovNativeAudio::Has(const char* operation) const {
    if (!isLoad) ShowLog(std::string(operation) + " Not load audio file by Native", LogType::Warning);
    return isLoad;
}
float TovNativeAudio::GetClipLength() const {
    return Has("GetClipLength()") ? static_cast<float>(player_->Length()) : 1;
}
float TovNativeAudio::GetCurrentVolume() const { return Has("GetCurrentVolume()") ? player_->Volume() : 1; }
float TovNativeAudio::GetCurrentTimeInClip() const {
    return Has("GetCurrentTimeInClip()") ? static_cast<float>(player_->Time()) : 0;
}
bool TovNativeAudio::IsPlay() const { return Has("IsPlay()") && player_->Playing(); }

void TovNativeAudio::SetPlayOrPause(bool isPlay) const {
    if (!Has("SetPlayOrPause")) return;
    if (!isPlay) player_->Pause();
    else if (!player_->Playing()) player_->Play();  // which would begin anew what sounds already
}
void TovNativeAudio::PlayMuteAtStart() const {
    if (Has("PlayMuteAtStart")) PlayAtPostion(0, 0, 1);
}
void TovNativeAudio::PlayAtPostion(std::int64_t timeMS, float volume, float pitch) const {
    if (!Has("PlayAtPostion")) return;
    PlayChangePitchAndVolume(volume, pitch);
    Seek(static_cast<float>(timeMS));
    SetPlayOrPause(true);
    ShowLog(fmt::format("PlayAtPostion timeMS: {}\tvolume: {}\tpitch: {}", timeMS, volume, pitch));
}
void TovNativeAudio::PlayChangePitchAndVolume(float volume, float pitch) const {
    if (!Has("PlayChangePitchAndVolume")) return;
    ChangeVolume(volume);
    ChangePitch(pitch);
}
void TovNativeAudio::ChangePitch(float pitch) const {
    if (Has("ChangePitch")) player_->SetSpeed(pitch);
}
void TovNativeAudio::SetOnChangePitch(bool onNoChange) const {
    if (Has("SetOnChangePitch")) player_->SetKeepPitch(!onNoChange);
}
void TovNativeAudio::ChangeVolume(float volume) const {
    if (Has("ChangeVolume")) player_->SetVolume(volume);
}
void TovNativeAudio::Seek(float milliseconds) const {
    if (Has("Seek")) player_->SetTime(milliseconds / 1000);
}

std::string TovNativeAudio::Info() const {
    return fmt::format("Info:{:.0f},{},{}", player_->Time() * 1000, player_->Volume(),
                       player_->Playing() ? "True" : "False");
}

}  // namespace game::samples
