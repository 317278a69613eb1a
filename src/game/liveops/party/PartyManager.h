#pragma once
#include <set>

#include "game/kit/bus/MessageBus.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/liveops/party/Party.h"

namespace game {

// The developers' switches for parties, kept in the preferences.
struct PartyDebug {
    static bool CheatEnabled();  // the parties' clock is shifted, and edited documents count
    static void SetCheatEnabled(bool on);
    static int TestPartyEnabled();  // which list is read: 1 staging, 2 test, else the live one
    static void SetTestPartyEnabled(int list);
    static engine::TimeSpan GetFakeTime();
    static void SetFakeTime(std::string span);  // "2" days, or "1.02:30:00"
    static std::shared_ptr<Party> GetLocalParty(const std::string& id);
    static void SetLocalParty(const std::string& id, std::string json);
};

// Puts the templates of parties in the place of scenes' objects.
class PartyBundleHandler {
public:
    void Register(const PartyBundle& bundle);
    void Unregister(const PartyBundle& bundle) { std::erase(partyBundles, bundle); }
    const std::vector<PartyBundle>& PartyBundles() const { return partyBundles; }
    engine::Routine FindAndReplaceOnce() const;

private:
    std::vector<PartyBundle> partyBundles;
};

// Keeps the parties that remote configuration lists, and switches each on and off in its time. Until it has that list,
// those of the last run count.
class PartyManager : public MonoSingleton<PartyManager> {
public:
    bool enableLog = false;
    engine::Event<Party&> OnPartyReceive;  // before its schedule starts

    void Init(engine::Delegate<engine::DateTime()> getCurrentTimeFunc = {});  // none: the device's local time
    bool IsInitialized() const { return isInitialized_; }
    const std::vector<std::shared_ptr<Party>>& Parties() const { return parties; }
    engine::DateTime CurrentTime() const;
    engine::Task<> Request(std::string partyUrl);
    void PostProcessParty(const std::string& partyJson);

    const std::set<std::string>& CachedAssets();  // the addresses that were preloaded
    void AddPreloadUrl(const std::string& url);
    static std::string UrlToFilename(std::string_view url);

    DESCRIBED(PartyManager, enableLog)

private:
    void OnLateFrame() override;
    void OnRemoteConfig(bool success);
    engine::Task<> RequestAll(std::vector<std::string> urls);
    engine::Routine ScheduleForParty(std::shared_ptr<Party> party);

    engine::Delegate<engine::DateTime()> getCurrentTime_;
    std::vector<std::shared_ptr<Party>> parties;
    std::vector<engine::Started> partySchedule;
    std::optional<std::set<std::string>> cachedAssets;
    PartyBundleHandler bundleHandler;
    engine::Started replacing_;
    std::uint32_t hierarchySeen_ = 0;
    int listVersion_ = 0;  // a document that was asked for by an earlier list is dropped
    bool isInitialized_ = false;
};

}  // namespace game
