#include "game/liveops/album/tables/ArtistCollectionDataLoader.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/loading/EnhanceLoadingLoader.h"
#include "game/assets/sources/FileLoader.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/album/tables/ArtistStickerParser.h"
#include "game/player/PlayerDataService.h"

namespace game {

namespace {

constexpr const char *kArtists = "ArtistConfig", *kSets = "CollectionSetConfig",  // copies in the data folder
                                                     *kBuiltInArtists = "LevelAndCollection/ArtistConfig",
                     *kBuiltInSets = "LevelAndCollection/CollectionSetConfig",
                     *kCatalog = "catalog_ArtistCollection_load_with_id_v2", *kStickerLabel = "artistSticker",
                     *kRevealPopup = "ArtistFragmentReveal", *kLinkTag = "log_config";
constexpr int kMostFragments = 10'000;  // of one sticker

std::string BuiltIn(const char* resource) { return engine::TheResources().Read(resource, ".tsv").value_or(""); }
std::string Kept(const char* name) {
    return FileUtilities::LoadFile(FileUtilities::GetWritablePath(name), true).value_or("");
}

// The content as it came; nothing when the server has none.
engine::Task<std::string> Download(std::string link, std::string what) {
    if (link.empty()) co_return "";
    const FileLoader::Outcome outcome = co_await FileLoader::Create().AddUrlSource(link, true, "").Load();
    if (!outcome.source)
        LogV2::LogWarning("[CollectionDataLoader] Failed to download " + what +
                          " config: " + outcome.faults.back().reason);
    co_return outcome.bytes;
}

// A table that remote configuration no longer names gives way to the game's own. Without an answer nobody knows, and
// the copy stays.
void ForgetIfWithdrawn(const std::string& link, const std::string& copy) {
    if (link.empty() && RemoteConfigManager::Instance().HasCached()) FileUtilities::DeleteFile(copy, true);
}

}  // namespace

ArtistCollectionDataLoader::ArtistCollectionDataLoader() : _stickerParser(std::make_shared<ArtistStickerParser>()) {}
ArtistCollectionDataLoader::~ArtistCollectionDataLoader() = default;

ArtistCollectionDataLoader::Sets& ArtistCollectionDataLoader::CollectionSetConfigArray() {
    static engine::PerRun<Sets> sets;
    return *sets;
}
ArtistCollectionDataLoader::Artists& ArtistCollectionDataLoader::ArtistConfigArray() {
    static engine::PerRun<Artists> artists;
    return *artists;
}

std::pair<ArtistCollectionDataLoader::Sets, ArtistCollectionDataLoader::Artists>
ArtistCollectionDataLoader::GetLocalData() {
    OnDownloadCollectionSetConfigComplete(ArtistCollectionDataParser::LoadCollectionSetConfig(BuiltIn(kBuiltInSets)));
    OnDownloadArtistConfigComplete(ArtistCollectionDataParser::LoadArtistConfig(BuiltIn(kBuiltInArtists)));
    return {CollectionSetConfigArray(), ArtistConfigArray()};
}

// ---------------------------------------------------------------- the tables
engine::Task<> ArtistCollectionDataLoader::InitProgress() {
    CollectionSetConfigArray().reset();
    ArtistConfigArray().reset();
    _isArtistConfigLoaded = _isCollectionSetConfigLoaded = false;
    const ArtistCollectionConfig& config = Singleton::FeatureConfig().ArtistCollection.Config();
    const bool isTest = PlayerDataService::IsUseTestSongList();
    const engine::Settings& settings = engine::TheSettings();
    _linkCollectionArtistSheet = isTest ? settings.Text("album.test_artists_url") : config.ArtistConfigLink;
    _linkCollectionSetSheet = isTest ? settings.Text("album.test_sets_url") : config.CollectionSetConfigLink;
    LogV2::Log(kLinkTag, "[CollectionDataLoader] Downloading artist config data from: " + _linkCollectionArtistSheet);
    LogV2::Log(kLinkTag,
               "[CollectionDataLoader] Downloading collection set config data from: " + _linkCollectionSetSheet);
    return DownLoadData(shared_from_this());
}

engine::Task<> ArtistCollectionDataLoader::DownLoadData(Me me) {
    try {
        LogV2::Log("[CollectionDataLoader] Starting to download collection data...");
        ForgetIfWithdrawn(me->_linkCollectionArtistSheet, FileUtilities::GetWritablePath(kArtists));
        ForgetIfWithdrawn(me->_linkCollectionSetSheet, FileUtilities::GetWritablePath(kSets));
        ForgetIfWithdrawn(Singleton::FeatureConfig().ArtistCollection.Config().StickerPositionLink,
                          ArtistStickerParser::GetOutputPath());
        DownloadTables(me);
        me->_stickerParser->Load();
        LoadAssetsWithLabel(co_await LoadCatalog(me));
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        LogV2::LogError(std::string("[ArtistCollectionDataLoader] ") + error.what());
    }
}

engine::Task<> ArtistCollectionDataLoader::DownloadTables(Me me) {
    const engine::Task<std::string> artists = DownloadArtistConfig(me->_linkCollectionArtistSheet),
                                    sets = DownloadCollectionSetConfig(me->_linkCollectionSetSheet);
    const Texts fresh{co_await artists, co_await sets}, kept{Kept(kArtists), Kept(kSets)};
    // A table that did not come is still that of the last time, and one without an address the game's own.
    const auto latest = [](const std::string& now, const std::string& before, bool isNamed, const char* builtIn) {
        return !now.empty() ? now : !before.empty() || isNamed ? before : BuiltIn(builtIn);
    };
    const Texts news{latest(fresh.artists, kept.artists, !me->_linkCollectionArtistSheet.empty(), kBuiltInArtists),
                     latest(fresh.sets, kept.sets, !me->_linkCollectionSetSheet.empty(), kBuiltInSets)};
    if (me->Take(news)) {
        for (const auto& [name, table] : {std::pair(kArtists, &fresh.artists), std::pair(kSets, &fresh.sets)}) {
            if (!table->empty()) FileUtilities::SaveFile(*table, FileUtilities::GetWritablePath(name), true);
        }
        co_return;
    }
    LogV2::LogWarning("[CollectionDataLoader] The latest tables make no sense; those of before stay");
    if (!me->Take(kept) && !me->Take({BuiltIn(kBuiltInArtists), BuiltIn(kBuiltInSets)}))
        LogV2::LogError("[CollectionDataLoader] There is no table of artists and sets");
}

engine::Task<std::string> ArtistCollectionDataLoader::DownloadArtistConfig(std::string link) {
    return Download(std::move(link), "artist");
}
engine::Task<std::string> ArtistCollectionDataLoader::DownloadCollectionSetConfig(std::string link) {
    return Download(std::move(link), "collection set");
}

bool ArtistCollectionDataLoader::Take(const Texts& texts) {
    if (texts.artists.empty() || texts.sets.empty()) return false;
    Artists artists = ArtistCollectionDataParser::LoadArtistConfig(texts.artists);
    Sets sets = ArtistCollectionDataParser::LoadCollectionSetConfig(texts.sets);
    if (!artists || !sets || !MakeSense(*sets, *artists)) return false;
    OnDownloadArtistConfigComplete(std::move(artists));
    OnDownloadCollectionSetConfigComplete(std::move(sets));
    return true;
}

bool ArtistCollectionDataLoader::MakeSense(const std::vector<ArtistCollectionSetConfig>& sets,
                                           const std::vector<ArtistFragmentConfig>& artists) {
    const bool areArtistsFine = std::ranges::all_of(artists, [](const ArtistFragmentConfig& artist) {
        return !artist.ArtistId.empty() && artist.FragmentNumber >= 0 && artist.FragmentNumber <= kMostFragments;
    });
    return areArtistsFine && std::ranges::all_of(sets, [&](const ArtistCollectionSetConfig& set) {
               return set.CollectionSetId.size() > 1 ||
                      std::ranges::count(artists, set.CollectionSetId, &ArtistFragmentConfig::CollectionSetId) > 0;
           });
}

void ArtistCollectionDataLoader::OnDownloadArtistConfigComplete(Artists artists) {
    if (!artists) return;
    ArtistConfigArray() = std::move(artists);
    LogV2::Log("ArtistFragmentConfigArray: " + engine::WriteJson(*ArtistConfigArray()));
    _isArtistConfigLoaded = true;
}
void ArtistCollectionDataLoader::OnDownloadCollectionSetConfigComplete(Sets sets) {
    if (!sets) return;
    CollectionSetConfigArray() = std::move(sets);
    LogV2::Log("CollectionSetConfigArray: " + engine::WriteJson(*CollectionSetConfigArray()));
    _isCollectionSetConfigLoaded = true;
}

// ---------------------------------------------------------------- popup and pictures
std::string ArtistCollectionDataLoader::ResolveCatalog() { return AddressablesLoader::GetCatalogUrl(kCatalog); }

engine::Task<bool> ArtistCollectionDataLoader::LoadCatalog(Me me) {
    constexpr float kPatience = 10;  // seconds
    co_await Singleton::AddressablesLoader().AsyncWaitForInitialization();
    me->_catalogLink = ResolveCatalog();
    const bool isLoaded = co_await Singleton::AddressablesLoader().LoadCatalog(me->_catalogLink, kPatience, true);
    LogV2::Log(
        engine::Format("[CollectionDataLoader] Catalog loaded from {0} with status: {1}, starting to download "
                       "assets with label 'artistSticker'...",
                       me->_catalogLink, isLoaded ? "Succeeded" : "Failed"));
    co_return isLoaded;
}

// Without a network there is none; the stickers that the game comes with need none.
void ArtistCollectionDataLoader::LoadAssetsWithLabel(bool success) {
    if (!success) return LogV2::LogWarning("[CollectionDataLoader] Catalog load fail");
    DownloadPopupBundle();
    DownloadImageBundle();
}

engine::Task<> ArtistCollectionDataLoader::DownloadPopupBundle() {
    co_await Singleton::AddressablesLoader().PreDownloadDependencies(kRevealPopup);
}
engine::Task<> ArtistCollectionDataLoader::DownloadImageBundle() {
    co_await Singleton::AddressablesLoader().PreDownloadDependencies(kStickerLabel);
}

// ---------------------------------------------------------------- the end
void ArtistCollectionDataLoader::OnComplete() {
    LogV2::Log(engine::Format("[CollectionDataLoader] CollectionDataLoader loaded in {0} seconds",
                              engine::TheClock().Real() - StartTime));
}
void ArtistCollectionDataLoader::OnError(const std::exception& error) {
    LogV2::LogError(std::string("[CollectionDataLoader] CollectionDataLoader failed: ") + error.what());
    EnhanceLoadingLoader::Instance().AddFailLoadingClass(shared_from_this());
}
void ArtistCollectionDataLoader::Dispose() {
    CollectionSetConfigArray().reset();
    ArtistConfigArray().reset();
    _isArtistConfigLoaded = _isCollectionSetConfigLoaded = false;
}

}  // namespace game
