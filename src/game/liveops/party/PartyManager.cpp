/*
 * Fetches the parties that the remote config lists and takes each through its life: preload,
 * start, condition, activation and end. Init sets the clock and asks for the list kept from the
 * last run, so parties can begin before the config is there. When OnRemoteConfig brings a list,
 * the parties so far are dropped and the new ones requested. PostProcessParty lets listeners
 * attach and then starts a schedule for each party. Meanwhile OnLateFrame swaps scene objects for
 * the bundles that active parties have registered.
 */
#include "game/liveops/party/PartyManager.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Template.h"
#include "game/assets/Resources2.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/content/RemoteFiles.h"

namespace game {

namespace {

using namespace PartyConstants;

// No text and text that cannot be read both give an empty list; what was read before a problem is
// thrown away.
std::vector<std::string> ListIn(const std::optional<std::string>& json) {
    std::vector<std::string> list;
    if (json && !engine::ReadJson(list, *json).empty()) list.clear();
    return list;
}

}  // namespace

// ---------------------------------------------------------------- the list
void PartyManager::Init(engine::Delegate<engine::DateTime()> getCurrentTimeFunc) {
    getCurrentTime_ = std::move(getCurrentTimeFunc);
    for (const std::string& url : ListIn(engine::TheDataFolder().ReadOrSetAside(PartyCachePath))) Request(url);
    RemoteConfigManager::Instance().OnFetchComplete({this, &PartyManager::OnRemoteConfig});
}

void PartyManager::OnRemoteConfig(bool success) {
    const auto& values = RemoteConfigManager::Instance().Values;
    // A failed fetch ends the setup here and keeps the parties of the stored list. After a good
    // one this stays false until RequestAll is through.
    isInitialized_ = !success || !values;
    if (isInitialized_) return;
    // Makes requests of the former list that are still under way drop their documents when they
    // arrive.
    ++listVersion_;
    // Schedules end first, so that none can switch a party that is being dropped. A party that is
    // in the new list too is switched off here and goes through a new schedule once its document
    // is in.
    for (const engine::Started& schedule : std::exchange(partySchedule, {})) schedule.End();
    for (const auto& party : std::exchange(parties, {})) {
        if (party->IsActivated()) party->Deactivate();
    }
    const int list = PartyDebug::TestPartyEnabled();
    const std::vector<std::string> urls = ListIn(values->Or(list == 1   ? RemotePartyIDs_test
                                                            : list == 2 ? RemotePartyIDs_dev
                                                                        : RemotePartyIDs,
                                                            "[]"));
    // An empty list is written over an existing file too, or the next Init would ask for the old
    // parties again. Without a file there is nothing to clear.
    if (!urls.empty() || engine::TheDataFolder().Has(PartyCachePath))
        engine::TheDataFolder().Write(PartyCachePath, engine::WriteJson(urls));
    RequestAll(urls);
}

engine::Task<> PartyManager::RequestAll(std::vector<std::string> urls) {
    std::vector<engine::Task<>> requests;
    // All requests are started before the wait, so they run side by side. One that fails with a
    // runtime_error ends quietly and does not keep isInitialized_ from being set.
    for (std::string& url : urls) requests.push_back(Request(std::move(url)));
    co_await engine::WhenAll(requests);
    isInitialized_ = true;
}

std::string PartyManager::UrlToFilename(std::string_view url) { return engine::Replace(FileNameOfUrl(url), " ", "_"); }

// Takes the address by value, as the coroutine still needs it after the caller has moved on.
engine::Task<> PartyManager::Request(std::string partyUrl) {
    const int listVersion = listVersion_;
    std::string document;
    try {
        document = co_await FetchDocumentOnce(partyUrl, PartyDataDirectory, UrlToFilename(partyUrl));
    } catch (const std::runtime_error&) { co_return; }  // it is asked for again in the next run
    if (listVersion == listVersion_) PostProcessParty(document);
}

void PartyManager::PostProcessParty(const std::string& partyJson) {
    if (enableLog) LogV2::Log("[PARTY] " + partyJson);
    std::shared_ptr<Party> party = Party::ParseFromJSON(partyJson);
    if (!party) return;
    // A locally edited document replaces the fetched one only if it can be parsed; otherwise the
    // fetched party stays.
    if (auto edited = PartyDebug::CheatEnabled() ? PartyDebug::GetLocalParty(party->id) : nullptr)
        party = std::move(edited);
    parties.push_back(party);
    for (const auto& feature : party->features) {
        for (const PartyBundle& bundle : feature->listBundles) {
            // The bundle is copied into the handler, which outlives this loop. Setting
            // hierarchySeen_ to 0 makes OnLateFrame start a pass for the new bundle even if the
            // scene has not changed since the last one.
            party->OnActivate += {*this, [this, bundle](const auto&) {
                                      bundleHandler.Register(bundle);
                                      hierarchySeen_ = 0;
                                  }};
            party->OnDeactivate += {*this, [this, bundle](const auto&) { bundleHandler.Unregister(bundle); }};
        }
    }
    // Listeners must attach before the schedule starts, since its first step may already send
    // OnPreload.
    OnPartyReceive(*party);
    partySchedule.push_back(StartStep(ScheduleForParty(party)));
}

// ---------------------------------------------------------------- time
engine::DateTime PartyManager::CurrentTime() const {
    // Without a function from Init the device's clock is used. The developers' offset is added to
    // either, so it shifts all checks of a schedule alike.
    const engine::DateTime now = getCurrentTime_ ? getCurrentTime_() : engine::DateTime::Now();
    return PartyDebug::CheatEnabled() ? now + PartyDebug::GetFakeTime() : now;
}

// Looks at the clock every now and then, as a wait stands still while the device sleeps.
engine::Routine PartyManager::ScheduleForParty(std::shared_ptr<Party> party) {
    constexpr double kBetweenChecks = 2;
    // A party that is already over skips every wait and is not activated, but the last line still
    // switches it off if the preferences have it on from an earlier run.
    if (CurrentTime() < party->endAt) party->Preload();
    while (CurrentTime() < party->startAt) co_await engine::RealSeconds(kBetweenChecks);
    // A party that was on in the last run has met its condition already. Screens still have to be told in each run.
    while (CurrentTime() < party->endAt && !party->IsActivated() && !party->CheckCondition(CurrentTime())) {
        co_await engine::Seconds(kBetweenChecks);
    }
    // Checked again, as the end may have passed while the condition was not met.
    if (CurrentTime() < party->endAt) party->Activate();
    while (CurrentTime() < party->endAt) co_await engine::RealSeconds(kBetweenChecks);
    if (party->IsActivated()) party->Deactivate();
}

// ---------------------------------------------------------------- assets
const std::set<std::string>& PartyManager::CachedAssets() {
    // Read from the file on first use and kept in memory from then on.
    if (!cachedAssets) {
        const std::vector<std::string> kept = ListIn(engine::TheDataFolder().ReadOrSetAside(CachedAssetListPath));
        cachedAssets.emplace(kept.begin(), kept.end());
    }
    return *cachedAssets;
}

void PartyManager::AddPreloadUrl(const std::string& url) {
    // This call also loads the list, which the lines below rely on. A known address returns early
    // and saves writing the whole file again.
    if (CachedAssets().contains(url)) return;
    cachedAssets->insert(url);
    engine::TheDataFolder().Write(CachedAssetListPath,
                                  engine::WriteJson(std::vector(cachedAssets->begin(), cachedAssets->end())));
}

// The objects to replace may appear with any scene or copy, so every change of the hierarchy is looked at.
void PartyManager::OnLateFrame() {
    // Only one pass runs at a time. The counter is not touched while one is busy, so changes made
    // meanwhile, its own copies included, lead to one more pass; when that changes nothing, it
    // rests.
    if (bundleHandler.PartyBundles().empty() || !replacing_.Done()) return;
    const std::uint32_t changes = engine::TheWorld().HierarchyChanges();
    if (std::exchange(hierarchySeen_, changes) != changes) replacing_ = StartStep(bundleHandler.FindAndReplaceOnce());
}

// A bundle is kept once, even if several features name it, and one without a name is ignored.
void PartyBundleHandler::Register(const PartyBundle& bundle) {
    if (!bundle.bundleName.empty() && std::ranges::count(partyBundles, bundle) == 0) partyBundles.push_back(bundle);
}

engine::Routine PartyBundleHandler::FindAndReplaceOnce() const {
    // Goes over a copy of the list, as parties may register or unregister bundles while this
    // routine waits.
    for (const PartyBundle& bundle : std::vector(partyBundles)) {
        if (const engine::Ref<engine::Entity> target = engine::TheWorld().Find(bundle.targetToReplace)) {
            const auto replace = [target,
                                  name = bundle.targetToReplace](const engine::Ref<engine::Template>& original) {
                // The target may have been destroyed during the load, and the load may have
                // brought nothing; the scene then stays as it is.
                if (!target || !original) return;
                engine::Entity& copy = engine::Copy(*original, target->Parent());
                copy.name = "Party " + copy.name;  // so that the next pass does not find it
                copy.SetSiblingIndex(target->SiblingIndex());
                copy.SetLocalPosition(target->LocalPosition());
                copy.SetLocalRotation(target->LocalRotation());
                copy.SetLocalScale(target->LocalScale());
                // Destroyed last, because the copy takes its parent, place and transform from it.
                engine::Destroy(*target);
            };
            co_await Resources2::Load_AssetBundle<engine::Template>(bundle.bundleName, replace)->Done();
        }
        // Spreads the searches out: at most one bundle is looked up in a frame.
        co_await engine::EndOfFrame();
    }
}

// ---------------------------------------------------------------- for developers
bool PartyDebug::CheatEnabled() { return engine::ThePreferences().Int(PrefPartyCheat) == 1; }

void PartyDebug::SetCheatEnabled(bool on) {
    // The offset is cleared at each switch, on or off, so an old one does not come back with the
    // next use.
    SetFakeTime("");
    engine::ThePreferences().SetBool(PrefPartyCheat, on);
    engine::ThePreferences().Save();
}

int PartyDebug::TestPartyEnabled() { return engine::ThePreferences().Int(PrefPartyTestConfig); }
// Read in OnRemoteConfig, so a change counts from the next fetch on. Values other than 1 and 2
// mean the live list.
void PartyDebug::SetTestPartyEnabled(int list) { engine::ThePreferences().SetInt(PrefPartyTestConfig, list); }
void PartyDebug::SetFakeTime(std::string span) {
    engine::ThePreferences().SetText(PrefPartyCheatTime, std::move(span));
    engine::ThePreferences().Save();
}

// No text and text that cannot be read both mean no offset; the second also leaves a warning in
// the log.
engine::TimeSpan PartyDebug::GetFakeTime() {
    const std::string text = engine::ThePreferences().Text(PrefPartyCheatTime);
    try {
        return text.empty() ? engine::TimeSpan() : engine::TimeSpan::FromText(text);
    } catch (const std::exception&) { LogV2::LogWarning("parse time error: " + text); }
    return {};
}

// Null for no stored text and for text that does not parse, which PostProcessParty takes as no
// edit.
std::shared_ptr<Party> PartyDebug::GetLocalParty(const std::string& id) {
    const std::string json = engine::ThePreferences().Text(LocalPartyPrefix + id);
    return json.empty() ? nullptr : Party::ParseFromJSON(json);
}

// Only stores the text: a party that is already running keeps its document until it is processed
// again.
void PartyDebug::SetLocalParty(const std::string& id, std::string json) {
    engine::ThePreferences().SetText(LocalPartyPrefix + id, std::move(json));
    engine::ThePreferences().Save();
}

}  // namespace game
