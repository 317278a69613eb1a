#pragma once
#include "engine/web/WebRequest.h"
#include "platform/addressables/Catalog.h"

namespace platform {

// The bundles that are on the phone: a folder of the data folder for each name and version.
class BundleCache {
public:
    // Downloads the files that are missing, and adds all to the resources. Whoever asks meanwhile joins; after a
    // failure the next one tries again.
    engine::Task<bool> Open(const std::shared_ptr<const Bundle>& bundle);
    float Progress(const Bundle& bundle) const;  // 0 to 1

    void KeepOnly(const std::vector<const Bundle*>& wanted) const;  // deletes all others, but for bundles that are open

private:
    struct Opening {
        engine::Task<bool> outcome;
        std::vector<engine::WebRequestRef> requests;
    };
    std::map<std::string, Opening> openings_;  // by folder
};

}  // namespace platform
