#include "game/songs/packs/AlbumManager.h"

#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/loading/SheetLoader.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {
namespace {

constexpr const char* AlbumPrefKey = "album_pref_key";

}  // namespace

bool AlbumManager::HasCached() { return ConfigManager::Instance().configSongPack != nullptr; }

std::string AlbumManager::GetAlbumUrl() {
    const std::string& remote = ConfigManager::Instance().GameConfigsFrb().album_ota_url;
    return remote.empty() ? Singleton::GameInfo().AlbumUrl : remote;
}

// Albums hardly change: a sheet that was once kept is not asked for again under the same address.
engine::Task<bool> AlbumManager::LoadAlbum() {
    const auto albums = std::make_shared<std::shared_ptr<ConfigSongPack>>();
    SheetLoader loader([albums](std::string_view sheet, SheetLoader::Place) {
        *albums = std::make_shared<ConfigSongPack>();
        return (*albums)->AppendConfigFromData(sheet) ? SheetFault() : SheetFault{"Parse ConfigSongPack failed", 1};
    });

    engine::Preferences& preferences = engine::ThePreferences();
    const std::string url = GetAlbumUrl(), builtInUrl = Singleton::GameInfo().AlbumUrl;
    const std::string cachedUrl = preferences.Text(AlbumPrefKey, builtInUrl);
    const bool hasChanged = url != cachedUrl;
    const bool isNewPlayer = !HasCached() && !PlayerDataService::Instance().IsTutorialDone();
    if (!isNewPlayer) {
        AnalyticsHelper::LogAlbumOTACheck(hasChanged);
        if (hasChanged) AnalyticsHelper::LogAlbumOTALoadStart(url);
    }
    if (!isNewPlayer && url != builtInUrl) {
        loader.Cache(FileNameInUrl(url)).Url(url, hasChanged, FileNameInUrl(url));
        if (hasChanged && cachedUrl != builtInUrl) loader.Cache(FileNameInUrl(cachedUrl));
    }
    loader.BuiltIn(Singleton::GameInfo().AlbumName);

    const double began = engine::TheClock().Real();
    const SheetLoader::Outcome outcome = co_await SheetLoader::Load(loader);
    if (outcome.from == SheetLoader::Place::None) {
        LogV2::LogError("[AlbumManager] Load failed with error: " + outcome.faults.back().reason);
        co_return false;
    }
    if (outcome.from == SheetLoader::Place::Web) {
        const auto seconds = static_cast<float>(engine::TheClock().Real() - began);
        if (hasChanged) AnalyticsHelper::LogAlbumOTALoadSuccess(url, seconds);
        preferences.SetText(AlbumPrefKey, url);
        preferences.SetText("GM_SONGPACK_CONFIG", url);
    }
    ConfigManager::Instance().configSongPack = *albums;
    MessageBus::Announce({MessageBusType::AlbumChanged, {}});
    co_return true;
}

}  // namespace game
