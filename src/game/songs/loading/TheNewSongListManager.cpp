#include "game/songs/loading/TheNewSongListManager.h"

#include "engine/base/PerRun.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/TSVParser.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/loading/SheetLoader.h"
#include "game/songs/loading/SongListAddresses.h"

namespace game {
namespace {

constexpr const char* MainSongListPrefKey = "main_song_list_pref_key";
constexpr const char* IS_CUSTOM_SONG_LIST_URL = "IS_CUSTOM_SONG_LIST_URL";
constexpr const char* CUSTOM_SONG_LIST_URL = "CUSTOM_SONG_LIST_URL";

engine::PerRun<engine::Task<CompactSongList>> running;

CompactSongList Parse(std::string_view sheet) {
    CompactSongList songs = TSVParser::ParseTSVData<CompactSongItem>(sheet).value_or(CompactSongList());
    std::erase_if(songs, [](const CompactSongItem& song) { return song.ID < 1; });
    return songs;
}

// Where the list is to come from, and where it last came from.
struct ListAddress {
    std::string url = TheNewSongListManager::GetMainSongListUrl();
    std::string cachedUrl = engine::ThePreferences().Text(MainSongListPrefKey, Singleton::GameInfo().MainSongListUrl);
    bool hasChanged = url != cachedUrl;
    bool isTest = UsesTestSongList() || IsCustom();  // no copy of a test list is kept

    static bool IsCustom() {
        std::string custom;
        return TheNewSongListManager::TryGetCustomSongUrlIfActiveAndValid(custom);
    }
};

void AskWeb(SheetLoader& loader, const ListAddress& address) {
    const auto& [url, cachedUrl, hasChanged, isTest] = address;
    LogV2::Log("Song list url: " + url);
    LogV2::Log("Cached song list url: " + cachedUrl);
    AnalyticsHelper::LogSongListOTACheck("check_songlist_ota", hasChanged);
    if (hasChanged) AnalyticsHelper::LogSongListOTALoadStart("songlist_ota_load_start", url);
    if (!hasChanged && url == Singleton::GameInfo().MainSongListUrl) return;  // the built-in list is the newest
    loader.Url(url, hasChanged, isTest ? "" : FileUtilities::GetWritablePathFromUrl(url));
    if (!isTest) loader.Cache(FileUtilities::GetWritablePathFromUrl(url));
    if (!isTest && hasChanged) loader.Cache(FileUtilities::GetWritablePathFromUrl(cachedUrl));
}

void NoteOutcome(const SheetLoader::Outcome& outcome, const ListAddress& address, float seconds) {
    if (const SheetFault* fault = outcome.Worst())
        AnalyticsHelper::LogSongListFallback(address.url, address.cachedUrl, fault->reason, fault->code);
    if (outcome.from != SheetLoader::Place::Web) return;
    if (address.hasChanged) AnalyticsHelper::LogSongListOTALoadSuccess("songlist_ota_load_end", address.url, seconds);
    if (address.isTest) return;
    engine::ThePreferences().SetText(MainSongListPrefKey, address.url);
    engine::ThePreferences().SetText("GM_SONG_CONFIG", address.url);
}

}  // namespace

std::string TheNewSongListManager::GetMainSongListUrl() {
    if (std::string custom; TryGetCustomSongUrlIfActiveAndValid(custom)) return custom;
    if (UsesTestSongList()) return MainSongListTestUrl();
    if (std::string url = CampaignUrl(&AdCampaignSongListEntry::SongListUrl); !url.empty()) return url;
    const auto& segment = Singleton::FeatureConfig().SegmentAfterTutorial;
    if (segment.IsEnabled() && !segment.Config().SegmentSongListUrl.empty()) return segment.Config().SegmentSongListUrl;
    return ConfigManager::Instance().GameConfigsFrb().songlist_ota_url.value_or(Singleton::GameInfo().MainSongListUrl);
}

bool TheNewSongListManager::HasCached() { return ConfigManager::Instance().configSongData() != nullptr; }

engine::Task<CompactSongList> TheNewSongListManager::LoadSongList() {
    if (!*running || running->Done()) *running = Load();
    return *running;
}

engine::Task<CompactSongList> TheNewSongListManager::Load() {
    const auto songs = std::make_shared<CompactSongList>();
    SheetLoader loader([songs](std::string_view sheet, SheetLoader::Place from) -> SheetLoader::Verdict {
        if (from != SheetLoader::Place::BuiltIn) LogV2::Log("[SongListManager] Remote loaded success.");
        CompactSongList read = Parse(sheet);
        if (read.empty()) {
            LogV2::LogError("[SongListManager] Parsed compact song list is empty.");
            return SheetFault::Corrupt();
        }
        *songs = std::move(read);
        return {};
    });
    const ListAddress address;
    const bool isNewPlayer = !HasCached() && !PlayerDataService::Instance().IsTutorialDone();
    if (!isNewPlayer) AskWeb(loader, address);
    loader.BuiltIn("main_song_list/" + Singleton::GameInfo().MainSongListName);

    const double began = engine::TheClock().Real();
    const SheetLoader::Outcome outcome = co_await SheetLoader::Load(loader);
    NoteOutcome(outcome, address, static_cast<float>(engine::TheClock().Real() - began));
    co_return *songs;
}

bool TheNewSongListManager::IsUsingCustomSongListURL() {
    return engine::ThePreferences().Int(IS_CUSTOM_SONG_LIST_URL) == 1;
}
void TheNewSongListManager::SetUseCustomSongListURL(bool on) {
    engine::ThePreferences().SetInt(IS_CUSTOM_SONG_LIST_URL, on);
}
std::string TheNewSongListManager::CustomSongListURL() {
    return engine::ThePreferences().Text(CUSTOM_SONG_LIST_URL, MainSongListTestUrl());
}
void TheNewSongListManager::SetCustomSongListURL(std::string url) {
    engine::ThePreferences().SetText(CUSTOM_SONG_LIST_URL, std::move(url));
}
bool TheNewSongListManager::TryGetCustomSongUrlIfActiveAndValid(std::string& url) {
    url = IsUsingCustomSongListURL() ? CustomSongListURL() : "";
    return !url.empty();
}

}  // namespace game
