#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/CancelToken.h"
#include "game/safemode/vellotap/kit/Singleton.h"
#include "game/safemode/vellotap/services/RemoteData.h"

namespace game::vellotap {

// Fills RemoteData from afar. The preferences keep what came, for the next run.
class RemoteConfig final : public Singleton<RemoteConfig> {
public:
    using Values = engine::OrderedMap<std::string, std::string>;

    static engine::Event<>& onLoaded();  // once a run: values are there, or will not come
    static void EndLoad();

    // False when none can be had; what was known stays.
    engine::Task<bool> LoadAsync(engine::CancelToken cancellation);
    void LoadFromPrefs();
    void SaveToPrefs();
    // A key that contains "Settings" leads to an object of its own; the rest of that key goes before its names.
    static void FirebaseMergeAllKeys(const Values& values);

    // --- one field of a record. Those of other kinds than numbers, texts, flags and lists of int are passed over.
    static void LoadFieldFromPrefs(const engine::Member& field, void* record, const std::string& key);
    static void SaveFieldToPrefs(const engine::Member& field, const void* record, const std::string& key);
    static void SetFieldValue(const engine::Member& field, void* record, const std::string& value);

    static std::vector<int> GetIntArray(const std::string& value, char separator, std::vector<int> fallback = {});
    static std::optional<std::string> GetValueByKey(const std::string& data, const std::string& key);
    DESCRIBED(RemoteConfig, LoadFromPrefs, SaveToPrefs)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
