#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Keeps ConfigManager's typed configuration up to date: first from what the last run stored, or from the built-in text
// after an update of the game; then, when remote configuration has been fetched, from that over the built-in text. What
// is stored holds the features, too, so that a start without an answer goes on with all that was served last.
class FireBaseConfigManager : public SingletonMonoDontDestroy<FireBaseConfigManager> {
public:
    void InitDefaultData();     // makes the first copy
    void InitializeFirebase();  // that, and then fetches; not when developers use the stored one as it stands
    void Fetchdata();

    // Stores the configuration in force, for the next start.
    void GM_SaveCurrentConfig() const;

    // The remote values over the built-in text, as JSON: records are merged, lists and plain values replaced.
    static std::string MergeRemoteAndLocalConfig(std::string_view localConfigString, std::string_view remoteJsonString);

    bool fetchCompleteOK = false;  // no fetch is under way

    DESCRIBED(FireBaseConfigManager)

private:
    void OnFetchComplete(bool success);
    engine::Task<> ApplyRemoteConfigsAsync();
    void UpdateLogV2TagHash() const;
    bool PutInForce(const std::string& text, const char* what);  // false when it cannot be read
    static void Store(std::string text);                         // for the next start
    std::string text_ = "{}";                                    // of the configuration in force, as it was read
    bool isInit_ = false;
    double fetchStarted_ = 0;
};

}  // namespace game
