#include "game/app/QuickStart.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/time/Clock.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/app/GameConst.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/session/audio/AudioDeviceDetector.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/ui/LocalizationData.h"
#include "game/ads/AdsHelperV2.h"

namespace game {
namespace {

constexpr double kPatience = 5;  // seconds; after that the game begins with the configuration it has

bool HasGameScope() {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    return scenes && dynamic_cast<GameRootLifetimeScope*>(&scenes->GetRoot());
}

engine::Routine FetchConfiguration() {
    FireBaseConfigManager::Instance().InitDefaultData();
    FireBaseConfigManager::Instance().fetchCompleteOK = false;
    MyFireBaseAnalytic::Instance().StartRemoteConfiguration();
    RemoteConfigManager::Instance().FetchConfig();  // the flags need it even where the typed configuration does not
    const double end = engine::TheClock().Real() + kPatience;
    co_await engine::Until([end] {
        return (FireBaseConfigManager::Instance().fetchCompleteOK && HasGameScope()) || engine::TheClock().Real() > end;
    });
    // What was fetched counts at the next start only if it is known to be this version's.
    engine::ThePreferences().SetText(GameConst::LAST_GAME_VERSION, std::to_string(Singleton::GameInfo().BuildNumber));
}

engine::Routine LoadSongsAndPlayer() {
    co_await SongManager::LoadMainSongList();
    co_await SongManager::LoadAlbum();
    PlayerDataService::Instance().Init();
    PlayerDataService::Instance().BuildCacheCategoryPosition();
    LogActionService::Instance().Init();
    GlobalService::Instance().Initial();
}

bool ChooseAskedSong() {
    const std::string asked = engine::TheSettings().Text("song", engine::ThePreferences().Text("song"));
    if (asked.empty()) return false;
    const auto song = FindBuiltInSong(asked);
    if (song) GlobalService::Instance().SetSongToPlay(song, song->ActionPhase, GAME_PLAY_MODE::NORMAL, "home");
    else LogV2::LogError("there is no song " + asked, true);
    return song != nullptr;
}

}  // namespace

engine::Routine QuickStart() {
    MessageBus::Instance().Initialize();
    SceneManager::Initialize();
    AudioDeviceDetector::Instance().RegisterAudioDeviceEvents();
    co_await FetchConfiguration();
    GameSettingInitial::Instance().SetupGameFont(LocalizationData::CurrentLanguage());
    Singleton::OffloadFeaturesManager().FetchFeaturesEnableStatus();
    Singleton::AddressablesLoader().Initialize();
    AdsHelperV2::Instance().Init();
    co_await LoadSongsAndPlayer();
    engine::TheAssets().LoadAll<engine::Sprite>("play_pictures");
    SceneManager::OpenScene(ChooseAskedSong() ? Scenes::GamePlay : Scenes::MergeSceneUI_3, {}, false, true);
}

}  // namespace game
