/*
 * Builds a party from its JSON document and keeps its on state in the preferences. ParseFromJSON
 * reads the features through a table of type names, then the party's own fields, and then lets
 * Complete pass those fields on to the features. An exception on the way gives up the whole party.
 * The preference key has three states: absent for a party that was never switched, 1 while it is
 * on, and another value after it was switched off.
 */
#include "game/liveops/party/Party.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/sdk/SQLiteService.h"

namespace game {

namespace {

using namespace PartyConstants;

template <class Feature>
std::shared_ptr<BaseFeature> Read(const engine::Json& json) {
    // A single field that does not fit throws, which rejects the whole party and not just this
    // feature.
    auto feature = std::make_shared<Feature>();
    const engine::Problems problems = engine::FromJson(*feature, json, {.takeNull = false});
    if (!problems.empty()) throw std::runtime_error(engine::ToText(problems));
    return feature;
}

// Names are compared exactly, so "Sotd" is read and "sotd" throws.
std::shared_ptr<BaseFeature> ReadFeature(const engine::Json& json) {
    static constexpr std::pair<std::string_view, std::shared_ptr<BaseFeature> (*)(const engine::Json&)> kinds[] = {
        {TypeAlbum, &Read<AlbumFeature>},
        {TypeCrossPromo, &Read<AlbumPromoFeature>},
        {TypeAP, &Read<APFeature>},
        {TypeLoading, &Read<LoadingFeature>},
        {TypeMainMenu, &Read<MainMenuFeature>},
        {TypeResult, &Read<ResultFeature>},
        {TypeSfx, &Read<SfxFeature>},
        {TypeSOTD, &Read<SOTDFeature>}};
    const std::string type = json.at("type").get<std::string>();
    for (const auto& [name, read] : kinds) {
        if (name == type) return read(json);
    }
    throw std::runtime_error("unknown feature type " + type);
}

// A number is written out as text, so the id 12 becomes "12". Strings are taken apart from that,
// since dump would leave them in quotes.
std::string TextOf(const engine::Json& document, const char* key) {
    const auto found = document.find(key);
    return found == document.end() || found->is_null() ? ""
           : found->is_string()                        ? found->get<std::string>()
                                                       : found->dump();
}

engine::DateTime DateOf(const engine::Json& document, const char* key) {
    const std::string text = TextOf(document, key);
    return text.empty() ? engine::DateTime() : engine::DateTime::FromText(text);
}

void Complete(const std::shared_ptr<BaseFeature>& feature, const Party& party) {
    // Bundles are left out of the check, as they are loaded by name and not from an address.
    for (const auto& [kind, address] : feature->Preloaded()) {
        if (kind != BaseFeature::PropertyType::Bundle && !IsWebAddress(*address)) address->clear();
    }
    if (const auto promo = std::dynamic_pointer_cast<AlbumPromoFeature>(feature)) {
        // Both are set before RefreshBg starts, since it counts its cycle from startAt.
        promo->startAt = party.startAt;
        promo->PartyId = party.id;
        AlbumPromoFeature::RefreshBg(promo);
    } else if (auto* songOfTheDay = dynamic_cast<SOTDFeature*>(feature.get())) {
        songOfTheDay->start = party.startAt;
    } else if (auto* play = dynamic_cast<APFeature*>(feature.get())) {
        if (engine::Trim(play->themeBundleName).empty()) play->themeBundleName = Singleton::GameInfo().DefaultTheme();
        for (std::string* name : {&play->tileBundleName, &play->moodBundleName}) {
            if (engine::Trim(*name).empty()) *name = "default";
        }
    }
}

}  // namespace

std::shared_ptr<Party> Party::ParseFromJSON(const std::string& json) try {
    // The two flags make broken text throw, which ends in the catch below, and let comments in the
    // document pass.
    const engine::Json document = engine::Json::parse(json, nullptr, true, true);
    auto party = std::make_shared<Party>();
    // A missing key throws in at(), so the const operator[] below, which is undefined for a
    // missing key, runs only when there are features.
    if (!document.at("features").is_array() || document.at("partyID").is_null())
        throw std::runtime_error("no features or no id");
    for (const engine::Json& feature : document["features"]) party->features.push_back(ReadFeature(feature));
    party->id = TextOf(document, "partyID");
    party->startAt = DateOf(document, "startAt");
    party->endAt = DateOf(document, "endAt");
    party->conditionBegin = TextOf(document, "conditionBegin");
    party->json = json;
    for (const auto& feature : party->features) Complete(feature, *party);
    return party;
} catch (const std::exception& error) {
    LogV2::LogError(std::string("Error parsing party: ") + error.what() + ". Json: " + json);
    return nullptr;
}

// Asks whether the key exists, not what it holds: switching a party off keeps the key, so it is
// not new again.
bool Party::IsNew() const { return !engine::ThePreferences().Has(PrefPartyPrefix + id); }
bool Party::IsActivated() const { return engine::ThePreferences().Int(PrefPartyPrefix + id) == 1; }

// Both ends of the period count as inside. A blank condition leaves the time alone to decide;
// otherwise the first column of the first row does.
bool Party::CheckCondition(engine::DateTime now) const {
    if (now < startAt || now > endAt) return false;
    return engine::Trim(conditionBegin).empty() ||
           SQLiteService().ExecuteRemoteQuery(conditionBegin).GetIntValueInRow(0, 0) >= 1;
}

void Party::Switch(bool on) {
    // Asked before the write, which creates the key and would make every party look old. The
    // handlers run after it, so IsActivated already gives them the new state.
    const bool isNew = IsNew();
    engine::ThePreferences().SetBool(PrefPartyPrefix + id, on);
    engine::ThePreferences().Save();
    (on ? OnActivate : OnDeactivate)({*this, isNew});
}

}  // namespace game
