#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Task.h"

namespace engine {
class Clip;
class Label;
}  // namespace engine

namespace game::samples {

enum class LoadingAudioStatus : int {
    Load_StreamingAsset = 1,
    Load_FromInternet = 2,
    Load_Success = 3,
    Load_Fail = 4,
    None = 5,
};
DESCRIBED_ENUM(LoadingAudioStatus, Load_StreamingAsset, Load_FromInternet, Load_Success, Load_Fail, None)

// A page that plays one song in two ways: by the engine's source, and by the native player.
class NativeAudioSamples : public engine::Component {
public:
    std::string song = "ode-to-joy";             // its file, without .ogg
    engine::Ref<engine::Entity> groupUIControl;  // keys for what is loaded
    engine::Ref<engine::Label> textInfo;

    void LoadFileFromAssetSteam();
    void LoadFileFromInternet();
    void LoadNative(const std::string& url);  // that was downloaded before
    void LoadNativeFromInternet();            // the song's own address
    void LoadNativeAudio();                   // test.mp3 of the data folder
    void GetInfo() const;
    void Play() const;
    void Pause();
    void Stop() const;
    void Seek10() const;

    DESCRIBED(NativeAudioSamples, song, groupUIControl, textInfo, LoadFileFromAssetSteam, LoadFileFromInternet,
              LoadNativeFromInternet, LoadNativeAudio, GetInfo, Play, Pause, Stop, Seek10)

private:
    void OnEnabled() override { SetStatus(status); }
    void OnDisabled() override;
    void OnDestroyed() override;
    std::string Url() const;
    void SetStatus(LoadingAudioStatus value);
    engine::Routine Load(std::string url, bool isUseCache);
    static engine::Task<engine::Ref<engine::Clip>> DownloadAndCacheFile(std::string url, bool isUseCache);

    LoadingAudioStatus status = LoadingAudioStatus::None;
    bool isPause = false;
    engine::Ref<engine::Clip> clip_;
    engine::Started loading_;
};

}  // namespace game::samples
