#include "game/assets/downloads/AssetDownloader.h"

#include "engine/base/DateTime.h"
#include "engine/files/Settings.h"
#include "game/assets/bundles/AssetBundle.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

constexpr const char* kDatabaseFile = "9244443640054351900262";

struct DownloadedAssetItem {
    std::string url, localPath;
    int version = 0;
    engine::DateTime dateCreated;
    DESCRIBED(DownloadedAssetItem, url, localPath, version, dateCreated)
};
struct DownloadedAssetDatabase {
    std::map<std::string, DownloadedAssetItem> assets;  // by link
    DESCRIBED(DownloadedAssetDatabase, assets)
};

engine::PerRun<std::shared_ptr<DownloadedAssetDatabase>> db;

std::string Password() { return engine::TheSettings().Text("downloads.key"); }

DownloadedAssetDatabase& Database() {
    if (!*db && FileUtilities::IsFileExist(kDatabaseFile)) {
        *db = FileUtilities::DeserializeObjectFromFile<DownloadedAssetDatabase>(kDatabaseFile, Password());
    }
    if (!*db) *db = std::make_shared<DownloadedAssetDatabase>();
    return **db;
}

void SaveDatabase() { FileUtilities::SerializeObjectToFile(Database(), kDatabaseFile, Password()); }

// Not the stored path: the data folder may have moved since.
std::string FileOf(const std::string& url) { return "Downloads/" + Encryption::GetMD5Hash(url); }

}  // namespace

engine::Task<AssetDownloader::Result> AssetDownloader::DownloadAsset(std::string url, float timeout,
                                                                     OnProgress progress) {
    const engine::WebRequestRef request = engine::WebRequest::Get(std::move(url));
    request->Send();
    const std::string error =
        co_await DownloadFileUtil::Follow(request, {.secondTimeout = timeout, .onProgress = progress});
    if (error.empty()) co_return Result{request->Text(), ""};
    co_return Result{"", error == "timeout" ? "Request timed out" : error};
}

engine::Task<AssetDownloader::Result> AssetDownloader::DownloadAndCacheAsset(std::string url, int version,
                                                                             float timeout, OnProgress progress) {
    const std::string file = FileOf(url);
    const auto known = Database().assets.find(url);
    if (known != Database().assets.end() && known->second.version == version && FileUtilities::IsFileExist(file)) {
        co_return co_await DownloadAsset("file://" + FileUtilities::GetWritablePath(file), timeout, progress);
    }
    RemoveAsset(url);
    const Result result = co_await DownloadAsset(url, timeout, progress);
    if (const auto path = result.error.empty() ? FileUtilities::SaveFile(result.body, file) : std::nullopt) {
        Database().assets[url] = {url, *path, version, engine::DateTime::UtcNow()};
        SaveDatabase();
    }
    co_return result;
}

engine::Task<AssetDownloader::Bundle> AssetDownloader::DownloadAndCacheAssetBundle(std::string url, int version,
                                                                                   float timeout, OnProgress progress) {
    const Result result = co_await DownloadAndCacheAsset(url, version, timeout, std::move(progress));
    if (!result.error.empty()) co_return Bundle{nullptr, result.error};
    std::shared_ptr<AssetBundle> bundle = AssetBundle::Open(result.body);
    if (bundle) co_return Bundle{bundle, ""};
    RemoveAsset(url);
    co_return Bundle{nullptr, "it is not an AssetBundle"};
}

void AssetDownloader::RemoveAsset(const std::string& url) {
    if (Database().assets.erase(url) == 0) return;
    FileUtilities::DeleteFile(FileOf(url));
    SaveDatabase();
}

void AssetDownloader::DeleteCachedAsset(const std::string& url, int version) {
    const auto known = Database().assets.find(url);
    if (known == Database().assets.end() || known->second.version != version) {
        return LogV2::LogWarning("Error in delete file : " + url + "\t Error: there is no such version");
    }
    RemoveAsset(url);
    LogV2::Log("Deleted : " + url);
}

}  // namespace game
