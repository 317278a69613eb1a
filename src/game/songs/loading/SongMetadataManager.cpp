#include "game/songs/loading/SongMetadataManager.h"

#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/kit/utilities/TSVParser.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/loading/SheetLoader.h"
#include "game/songs/loading/SongListAddresses.h"
#include "game/songs/loading/SongListValidation.h"
#include "game/songs/rows/SongDataItemDTO.h"

namespace game {
namespace {

constexpr const char* SONG_META_RESOURCE_PATH = "song-metadata";  // also the name of the kept copy
constexpr const char* SAVED_SONG_METADATA_URL_PLAYER_PREFS_KEY = "saved_song_metadata_url";

// The built-in sheet is trusted.
SheetLoader::Verdict Check(const SongMetadataManager::Table& songs, SheetLoader::Place from, const std::string& url,
                           const std::vector<int>& listed) {
    if (!songs) return SheetFault::Corrupt();
    if (from == SheetLoader::Place::BuiltIn) return {};
    const auto has = [&](int id) { return songs->GetSongDataItemById(id) != nullptr; };
    if (!listed.empty() && std::ranges::none_of(listed, has)) {
        return SheetFault{"Invalid song data because it has no song of the list.", SheetFault::kInvalid};
    }
    SongListValidationManager checks(url);
    const ValidationResult result = checks.BuildValidator().Validate(*songs);
    if (result.IsValid) return {};
    checks.LogOnValidationFailed(result);
    return SheetFault{"Invalid song data because it's missing crucial columns.", SheetFault::kInvalid};
}

}  // namespace

std::string SongMetadataManager::GetMainSongListUrl() {
    if (UsesTestSongList()) return MainSongListTestUrl();
    if (std::string url = CampaignUrl(&AdCampaignSongListEntry::MasterUrl); !url.empty()) return url;
    return ConfigManager::Instance().GameConfigsFrb().song_metadata_ota_url;
}

std::string SongMetadataManager::GetLocalPath() {
    return UsesTestSongList() ? "" : FileUtilities::GetWritablePath(SONG_META_RESOURCE_PATH);
}

bool SongMetadataManager::HasInternetConnection() { return DeviceUtils::HasInternet(); }

SongMetadataManager::Table SongMetadataManager::ParseConfigSongData(std::string_view sheet) {
    const auto rows = TSVParser::ParseTSVData<SongDataItemDTO>(sheet);
    const auto songs = std::make_shared<ConfigSongData>();
    return rows && songs->ManualParseDataSequence(*rows) ? songs : nullptr;
}

bool SongMetadataManager::HasNamedColumns(std::string_view sheet) {
    return sheet.substr(0, sheet.find('\n')).find("\tMp3File") != sheet.npos;
}

SongMetadataManager::Table SongMetadataManager::ReadAnySongSheet(std::string_view sheet) {
    if (HasNamedColumns(sheet)) return ParseConfigSongData(sheet);
    const auto songs = std::make_shared<ConfigSongData>();
    songs->ManualParseFromString(sheet);
    return songs->isEmpty() ? nullptr : songs;
}

engine::Task<SongMetadataManager::Table> SongMetadataManager::LoadSongMetadata(std::vector<int> listed) {
    const std::string url = GetMainSongListUrl();
    LogV2::Log("Song metadata url: " + url);
    const auto songs = std::make_shared<Table>();
    SheetLoader loader([songs, url, listed](std::string_view sheet, SheetLoader::Place from) {
        const Table read = ParseConfigSongData(sheet);
        const SheetLoader::Verdict fault = Check(read, from, url, listed);
        if (!fault) *songs = read;
        return fault;
    });

    engine::Preferences& preferences = engine::ThePreferences();
    const bool hasChanged = preferences.Text(SAVED_SONG_METADATA_URL_PLAYER_PREFS_KEY) != url;
    const bool isServed = PlayerDataService::Instance().IsTutorialDone() && HasValidURL(url);
    if (isServed && HasInternetConnection()) {
        AnalyticsHelper::LogSongListOTACheck("check_song_metadata_ota", true);
        if (hasChanged) AnalyticsHelper::LogSongListOTALoadStart("song_metadata_ota_load_start", url);
        loader.Url(url, hasChanged, GetLocalPath());
    }
    if (isServed && !UsesTestSongList()) loader.Cache(GetLocalPath());  // in a tunnel the songs stay those of last time
    loader.BuiltIn(SONG_META_RESOURCE_PATH);

    const double began = engine::TheClock().Real();
    const SheetLoader::Outcome outcome = co_await SheetLoader::Load(loader);
    if (const SheetFault* fault = outcome.Worst()) {
        AnalyticsHelper::LogSongListFallback(url, "", fault->reason, fault->code);
    }
    if (outcome.from == SheetLoader::Place::Web) {
        const auto seconds = static_cast<float>(engine::TheClock().Real() - began);
        if (hasChanged) AnalyticsHelper::LogSongListOTALoadSuccess("song_metadata_ota_load_end", url, seconds);
        preferences.SetText(SAVED_SONG_METADATA_URL_PLAYER_PREFS_KEY, url);
    }
    co_return outcome.from == SheetLoader::Place::None ? nullptr : *songs;
}

engine::Task<SongMetadataManager::Table> SongMetadataManager::LoadTutorialSongMetadata(std::string tutorialUrl) {
    if (!HasValidURL(tutorialUrl) || !HasInternetConnection()) co_return nullptr;
    const auto songs = std::make_shared<Table>();
    SheetLoader loader([songs](std::string_view sheet, SheetLoader::Place) {
        *songs = ParseConfigSongData(sheet);
        return *songs ? SheetLoader::Verdict() : SheetFault{"Parse config song fail", SheetFault::kCorrupt};
    });
    loader.Url(tutorialUrl, true, "");
    co_await SheetLoader::Load(loader);
    co_return *songs;
}

}  // namespace game
