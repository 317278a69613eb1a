#pragma once
#include "engine/time/Task.h"

namespace game {

// The catalogue of the sets of mood sounds: they are published apart from the game, in the version that the feature's
// configuration names.
class DynamicMoodchangeSoundModel {
public:
    static constexpr const char* CACHED_CATALOG_URL_KEY = "MoodchangeOTA_CachedCatalogUrl";
    static constexpr const char* CACHED_BUNDLE_URL_KEY = "MoodchangeOTA_CachedBundleUrl";
    struct Candidate {
        std::string catalogUrl, bundleUrl;
    };

    engine::Task<bool> LoadCatalogIfNeeded();  // whether there is one; a load that failed is tried again
    static std::vector<Candidate> GetCandidates(const std::string& version);
    static engine::Task<std::string> TryFetchCatalogHashAsync(std::string catalogUrl);  // empty: none

private:
    static engine::Task<bool> LoadCatalogTask();
    engine::Task<bool> _catalogLoadTask;
};

}  // namespace game
