#include "game/devtools/samples/sdk/NativeAudioSamples.h"

#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Label.h"
#include "engine/web/Web.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/web/WWW.h"
#include "game/devtools/samples/sdk/TovNativeAudio.h"
#include "game/devtools/samples/sdk/TovSoundControl.h"
#include "game/liveops/content/RemoteFiles.h"

namespace game::samples {
namespace {

constexpr const char* kKind = ".ogg";

std::string CacheOf(const std::string& url) { return "Data/" + FileNameOfUrl(url); }

}  // namespace

void NativeAudioSamples::OnDisabled() {
    if (TovSoundControl* sound = TovSoundControl::GetInstance(false)) sound->StopSound();
}
void NativeAudioSamples::OnDestroyed() {
    if (clip_) clip_->Destroy();
}
void NativeAudioSamples::SetStatus(LoadingAudioStatus value) {
    status = value;
    groupUIControl->SetActive(status == LoadingAudioStatus::Load_Success);
    textInfo->text = engine::TypeOf<LoadingAudioStatus>().Name(static_cast<int>(status));
}

// ---------------------------------------------------------------- loading
std::string NativeAudioSamples::Url() const { return engine::TheSettings().Text("samples.songs_url") + song + kKind; }

void NativeAudioSamples::LoadFileFromAssetSteam() {
    const auto file = engine::TheResources().Find("cached_songs/" + song, kKind);
    if (file) engine::TheWeb().hosts.AllowFile(*file);  // a file of the game's own resources
    const std::string source = "file://" + file.value_or("");
    LogV2::LogWarning("LoadFileFromAssetSteam:" + source);
    SetStatus(LoadingAudioStatus::Load_StreamingAsset);
    loading_.End();
    loading_ = StartStep(Load(source, false));
}
void NativeAudioSamples::LoadFileFromInternet() {
    SetStatus(LoadingAudioStatus::Load_FromInternet);
    LogV2::LogWarning("LoadFileFromInternet:" + Url());
    loading_.End();
    loading_ = StartStep(Load(Url(), true));
}
engine::Routine NativeAudioSamples::Load(std::string url, bool isUseCache) {
    isPause = false;
    const engine::Ref<engine::Clip> loaded = co_await DownloadAndCacheFile(std::move(url), isUseCache);
    if (loaded) {
        TovSoundControl::Instance().LoadAudioClip(loaded);
        if (clip_) clip_->Destroy();
        clip_ = loaded;
    }
    SetStatus(loaded ? LoadingAudioStatus::Load_Success : LoadingAudioStatus::Load_Fail);
}
engine::Task<engine::Ref<engine::Clip>> NativeAudioSamples::DownloadAndCacheFile(std::string url, bool isUseCache) {
    const std::string cache = CacheOf(url);
    const bool isCached = isUseCache && FileUtilities::IsFileExist(cache);
    WWW file(isCached ? "file://" + FileUtilities::GetWritablePath(cache) : url, WWWType::Bytes);
    co_await engine::Until([&] { return !file.keepWaiting(); });
    LogV2::Log("Finish www:" + file.url());
    if (!file.error().empty()) {
        LogV2::LogError(file.error());
        co_return nullptr;
    }
    const engine::Ref<engine::Clip> clip = file.GetAudioClip();
    if (clip && isUseCache && !isCached) FileUtilities::SaveFile(file.text(), cache);
    co_return clip;
}

void NativeAudioSamples::LoadNative(const std::string& url) {
    const std::string path = FileUtilities::GetWritablePath(CacheOf(url));
    LogV2::Log("AAA:" + path);
    const bool isLoaded = TovSoundControl::Instance().LoadNativeFromPersistentPath(path);
    SetStatus(isLoaded ? LoadingAudioStatus::Load_Success : LoadingAudioStatus::Load_Fail);
}
void NativeAudioSamples::LoadNativeFromInternet() { LoadNative(Url()); }
void NativeAudioSamples::LoadNativeAudio() {
    const std::string path = FileUtilities::GetWritablePath("test.mp3");
    LogV2::Log("Path:" + path);
    TovNativeAudio::Instance().LoadMusicPlayer(path);
}

// ---------------------------------------------------------------- playing
void NativeAudioSamples::GetInfo() const {
    textInfo->text = TovNativeAudio::Instance().Info();
    LogV2::Log(textInfo->text);
}
void NativeAudioSamples::Play() const { TovSoundControl::Instance().PlaySound(0, 1, 1); }
void NativeAudioSamples::Seek10() const { TovSoundControl::Instance().PlaySound(10, 1, 1); }
void NativeAudioSamples::Stop() const { TovSoundControl::Instance().StopSound(); }
void NativeAudioSamples::Pause() {
    isPause = !isPause;
    TovSoundControl::Instance().SetPause(isPause);
}

}  // namespace game::samples
