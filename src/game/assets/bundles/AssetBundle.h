#pragma once
#include "game/assets/bundles/BundleFormat.h"
#include "game/assets/requests/R2_AssetUpdater.h"

namespace game {

// An opened bundle: named pictures, templates, sounds and texts. Each becomes an object when it is first asked for,
// and everybody gets the same one.
class AssetBundle : public std::enable_shared_from_this<AssetBundle> {
public:
    static std::shared_ptr<AssetBundle> Open(std::string_view archive);  // null when it is none
    explicit AssetBundle(std::vector<BundleFormat::Entry> entries);
    ~AssetBundle();

    std::vector<std::string> NamesOf(R2_Type type) const;  // the entries that can be loaded as this type
    // Small and capital letters are the same.
    engine::Task<R2_Outcome> LoadAsset(const std::string& name, R2_Type type);
    const std::string* FileOf(const std::string& name) const;  // as it was packed; null when there is none

private:
    static engine::Task<R2_Outcome> Make(std::shared_ptr<AssetBundle> self, BundleFormat::Entry entry, R2_Type type);
    std::vector<BundleFormat::Entry> entries_;
    std::map<std::pair<std::string, R2_Type>, engine::Task<R2_Outcome>> made_;
    std::vector<std::unique_ptr<engine::Template>> templates_;
};

}  // namespace game
