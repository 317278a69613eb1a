#pragma once
#include "engine/base/OrderedMap.h"

namespace game {

// The remote values of all features; each is read when first asked for:
//     { "is_enabled": true, "config": { ... } }
// Those that were served last count until this start has fetched its own, and for good when it cannot. What is answered
// after that stays, so that nothing changes in the middle of a play.
class FeatureRemoteConfig {
public:
    using Make = std::shared_ptr<void> (*)();

    static FeatureRemoteConfig& Instance();
    static bool IsCompleted() { return Instance().completed_; }

    FeatureRemoteConfig();
    void Restore(engine::OrderedMap<std::string, std::string> values);   // of the last start; none after a fetch
    void TakeOver(engine::OrderedMap<std::string, std::string> values);  // of this start's fetch

    bool HasKey(std::string_view key) const { return values_.Has(key); }
    // False when the value does not say; throws for a value that is not JSON.
    bool IsEnabled(std::string_view key);
    // Throws when there is none, or none that can be read.
    template <class T>
    const T& GetConfig(std::string_view key) {
        return *static_cast<const T*>(
            GetConfig(key, engine::TypeFor<T>::Get(), []() -> std::shared_ptr<void> { return std::make_shared<T>(); }));
    }
    const void* GetConfig(std::string_view key, const engine::Type& type, Make make);

    // The same for callers who have defaults: nothing when there is no value. A bad value is logged once.
    std::optional<bool> TryIsEnabled(std::string_view key);
    const void* TryGetConfig(std::string_view key, const engine::Type& type, Make make);

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    template <class T>
    using ByKey = std::unordered_map<std::string, T, Hash, std::equal_to<>>;
    void OnFetchComplete(bool success);
    void Replace(engine::OrderedMap<std::string, std::string> values);
    void Report(std::string_view key, const char* what);

    engine::OrderedMap<std::string, std::string> values_;
    ByKey<std::optional<bool>> enabled_;                        // nothing: it cannot be read
    ByKey<std::shared_ptr<const void>> configs_;                // null: none, or none that can be read
    std::vector<std::shared_ptr<const void>> replacedConfigs_;  // whoever asked for one before may still hold it
    std::set<std::string, std::less<>> reported_;
    bool isFetched_ = false, completed_ = false;
};

}  // namespace game
