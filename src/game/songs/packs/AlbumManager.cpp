#include "game/songs/packs/AlbumManager.h"

#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/loading/SheetLoader.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/packs/PromoteAlbumHelper.h"

namespace game {
namespace {

constexpr const char* AlbumPrefKey = "album_pref_key";

// A bad sheet leaves the albums as they are. Only a damaged copy gives way: it would be in the way for good.
SheetLoader::Verdict Install(std::string_view sheet, SheetLoader::Place from) {
    if (AlbumManager::ProcessAlbumData(sheet)) return {};
    SheetFault fault = SheetFault::Corrupt();
    fault.endsSearch = from != SheetLoader::Place::Cache;
    return fault;
}

// With the built-in sheet as the last place.
engine::Task<SheetLoader::Place> Load(SheetLoader loader) {
    const SheetLoader::Outcome outcome = co_await SheetLoader::Load(loader.BuiltIn(Singleton::GameInfo().AlbumName));
    if (outcome.from == SheetLoader::Place::None && !outcome.faults.back().endsSearch) {
        LogV2::LogError("[AlbumManager] Load failed with error: " + outcome.faults.back().reason);
    }
    co_return outcome.from;
}

}  // namespace

bool AlbumManager::HasCached() { return ConfigManager::Instance().configSongPack != nullptr; }

std::string AlbumManager::GetAlbumUrl() {
    if (std::string promoted = PromoteAlbumHelper::SheetUrl(); !promoted.empty()) return promoted;
    return ConfigManager::Instance().GameConfigsFrb().album_ota_url.value_or(Singleton::GameInfo().AlbumUrl);
}

bool AlbumManager::ProcessAlbumData(std::string_view sheet) {
    const auto albums = std::make_shared<ConfigSongPack>();
    if (!albums->AppendConfigFromData(sheet)) {
        LogV2::LogError("[AlbumManager] Parse ConfigSongPack failed");
        return false;
    }
    ConfigManager::Instance().configSongPack = albums;
    MessageBus::Announce({MessageBusType::AlbumChanged, {}});
    return true;
}

engine::Task<bool> AlbumManager::LoadFromResources() {
    co_return co_await Load(SheetLoader(&Install)) != SheetLoader::Place::None;
}

// Albums hardly change: a sheet that was once kept is not asked for again under the same address.
engine::Task<bool> AlbumManager::LoadAlbum() {
    if (!HasCached() && !PlayerDataService::Instance().IsTutorialDone()) co_return co_await LoadFromResources();
    engine::Preferences& preferences = engine::ThePreferences();
    const std::string url = GetAlbumUrl(), builtInUrl = Singleton::GameInfo().AlbumUrl;
    const std::string cachedUrl = preferences.Text(AlbumPrefKey, builtInUrl);
    const bool hasChanged = url != cachedUrl;
    AnalyticsHelper::LogAlbumOTACheck(hasChanged);
    if (hasChanged) AnalyticsHelper::LogAlbumOTALoadStart(url);
    else if (url == builtInUrl) co_return co_await LoadFromResources();

    SheetLoader loader(&Install);
    const std::string copy = FileUtilities::GetWritablePathFromUrl(url);
    loader.Cache(copy).Url(url, hasChanged, copy).Cache(FileUtilities::GetWritablePathFromUrl(cachedUrl));
    const double began = engine::TheClock().Real();
    const SheetLoader::Place from = co_await Load(loader);
    if (from == SheetLoader::Place::Web) {
        const auto seconds = static_cast<float>(engine::TheClock().Real() - began);
        if (hasChanged) AnalyticsHelper::LogAlbumOTALoadSuccess(url, seconds);
        preferences.SetText(AlbumPrefKey, url);
        preferences.SetText("GM_SONGPACK_CONFIG", url);
    }
    co_return from != SheetLoader::Place::None;
}

}  // namespace game
