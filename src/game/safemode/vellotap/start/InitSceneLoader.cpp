#include "game/safemode/vellotap/start/InitSceneLoader.h"

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/host/Device.h"
#include "engine/web/WebRequest.h"
#include "game/kit/logging/LogV2.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/menu/PopupNoInternet.h"
#include "game/safemode/vellotap/notes/NoteManager.h"
#include "game/safemode/vellotap/play/GameEvents.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/GameLoadingUI.h"

namespace game::vellotap {

constexpr const char* kSongList = "songlist101";

engine::Task<> InitSceneLoader::Begin() {
    GameLoadingUI::Show(StateLoading::Splash);
    GameLoadingUI::UpdateProgress(0);
    VellotapCounter::Instance();  // draws the session's id
    co_await DownloadSongListCache();
    GameLoadingUI::UpdateProgress(0.1f);
    if (engine::TheDevice().network == engine::Network::None) {
        if (ThePlayer().IsDoneTutorial) {
            co_await UISupport::CreatePopup<PopupNoInternet>("Popups", UISupport::PopupParent());
        } else {
            GameLoadingUI::UpdateProgress(0.5f);
            LoadDataAndStartGame();
        }
    }
    LoadInit(true);
}

engine::Task<> InitSceneLoader::LoadInit(bool isSuccess) {
    if (_initialized || !isSuccess) co_return;
    GameEvents::Instance().OnHidePopup();
    _initialized = true;
    co_await DownloadSongListCache();
    GameLoadingUI::UpdateProgress(0.5f);
    co_await engine::Seconds(0.2);
    if (!ThePlayer().IsDoneTutorial) {
        co_await LoadTutorialDataAsync();
        co_return;
    }
    GameLoadingUI::UpdateProgress(0.99f);
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Home, StateLoading::Splash);
}

engine::Task<> InitSceneLoader::LoadTutorialDataAsync() {
    if (!lesson_) lesson_ = OpenLesson();
    return lesson_;
}
engine::Task<> InitSceneLoader::OpenLesson() {
    co_await NoteManager::Instance().LoadFromStreamingAssetsAsync("Cadenzia_Tutorial.mid");
    GameLoadingUI::UpdateProgress(0.7f);
    SongListManager::songDataCurrent() = nullptr;
    MusicPlayer::Instance().PlayTutorialMusic();
    GameLoadingUI::UpdateProgress(0.9f);
    co_await engine::Seconds(0.3);
    GameLoadingUI::UpdateProgress(0.99f);
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Gameplay, StateLoading::Splash);
}

engine::Task<> InitSceneLoader::DownloadSongListCache() {
    LogV2::Log("Load cached song list \"" + std::string(kSongList) + "\" from resources");
    if (const auto sheet = engine::TheResources().Read("vellotap/" + std::string(kSongList)))
        SongListManager::SetTSV(*sheet);
    co_await engine::Seconds(0.1);
}

engine::Task<> InitSceneLoader::DownloadTSV(std::string url) {
    const auto request = engine::WebRequest::Get(std::move(url));
    const engine::Task<> sent = request->Send();
    for (; !request->Done(); co_await engine::NextFrame()) GameLoadingUI::UpdateProgress(request->Progress() * 0.4f);
    if (request->Succeeded()) SongListManager::SetTSV(request->Text());
    else {
        co_await DownloadSongListCache();
        engine::LogError("Failed to download TSV: " + request->Error());
    }
    GameLoadingUI::UpdateProgress(0.45f);
}

}  // namespace game::vellotap
