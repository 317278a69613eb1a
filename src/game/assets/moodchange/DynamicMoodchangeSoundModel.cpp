#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/web/WebRequest.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/liveops/content/FeatureCatalogs.h"

namespace game {

namespace {

constexpr std::string_view JSON_FILE_EXTENSION = ".json", HASH_FILE_EXTENSION = ".hash";
constexpr float kPatience = 10, kPatienceForHash = 4;  // seconds; the catalogue can be had without its hash

}  // namespace

engine::Task<bool> DynamicMoodchangeSoundModel::LoadCatalogIfNeeded() {
    const bool hasFailed =
        _catalogLoadTask && _catalogLoadTask.Done() && (_catalogLoadTask.Failed() || !_catalogLoadTask.Result());
    if (!_catalogLoadTask || hasFailed) _catalogLoadTask = LoadCatalogTask();
    return _catalogLoadTask;
}

auto DynamicMoodchangeSoundModel::GetCandidates(const std::string& version) -> std::vector<Candidate> {
    if (version.empty()) return {};
    const std::string folder = CatalogConfig::DefaultBaseUrl() + "/Android/moodchange-ota/v" + version;
    return {{folder + "/catalog_moodchange_ota_catalog.json", folder}};
}

engine::Task<bool> DynamicMoodchangeSoundModel::LoadCatalogTask() {
    for (const Candidate& candidate :
         GetCandidates(Singleton::FeatureConfig().DynamicMoodchangeSound.Config().Version)) {
        const std::string hash = co_await TryFetchCatalogHashAsync(candidate.catalogUrl);
        const std::string url = candidate.catalogUrl + (hash.empty() ? "" : "?v=" + hash);
        if (!co_await Singleton::AddressablesLoader().LoadCatalog(url, kPatience, true)) continue;
        engine::ThePreferences().SetText(CACHED_CATALOG_URL_KEY, candidate.catalogUrl);
        engine::ThePreferences().SetText(CACHED_BUNDLE_URL_KEY, candidate.bundleUrl);
        engine::ThePreferences().Save();
        co_return true;
    }
    co_return false;
}

engine::Task<std::string> DynamicMoodchangeSoundModel::TryFetchCatalogHashAsync(std::string catalogUrl) {
    if (!engine::ToLower(catalogUrl).ends_with(JSON_FILE_EXTENSION)) co_return "";
    catalogUrl.replace(catalogUrl.size() - JSON_FILE_EXTENSION.size(), std::string::npos, HASH_FILE_EXTENSION);
    const engine::WebRequestRef request =
        engine::WebRequest::Get(catalogUrl + "?t=" + std::to_string(engine::DateTime::UtcNow().ticks));
    request->SetTimeout(kPatienceForHash);
    co_await request->Send();
    co_return request->Succeeded() ? engine::Trim(request->Text()) : "";
}

}  // namespace game
