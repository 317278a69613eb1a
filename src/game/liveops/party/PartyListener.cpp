/*
 * Hangs handlers on each party the manager receives. Its preload event fetches the files that are
 * not noted as cached yet; its activation puts its features into the slots that the getters read
 * and stores the loading addresses in the preferences; its end takes both back. Listen has to run
 * before the first party comes in, since one received earlier gets no handlers.
 */
#include "game/liveops/party/PartyListener.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/scene/Template.h"
#include "engine/sound/Clip.h"
#include "game/assets/Resources2.h"
#include "game/liveops/party/PartyManager.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

namespace {

// One slot for each kind: of two parties that are on together, the one activated last is seen.
struct CurrentFeatures {
    std::shared_ptr<APFeature> play;
    std::shared_ptr<MainMenuFeature> mainMenu;
    std::shared_ptr<ResultFeature> result;
};
engine::PerRun<CurrentFeatures> current;

void Preload(BaseFeature::PropertyType kind, const std::string& url) {
    // Keeps its own copy of the address, since the load may finish after the caller's string is
    // gone.
    const auto note = [url](const auto&) { PartyManager::Instance().AddPreloadUrl(url); };
    switch (kind) {
        case BaseFeature::PropertyType::Audio: Resources2::Load_WebCache<engine::Clip>(url, note); break;
        case BaseFeature::PropertyType::Bundle: Resources2::Load_AssetBundle<engine::Template>(url, note); break;
        case BaseFeature::PropertyType::Image:
            // Only a picture that arrived is noted, so a failed one is fetched again at the next
            // preload.
            LoadWebImage::PreloadImage(url, [note](bool success) {
                if (success) note(true);
            });
    }
}

void Party_OnPreload(const Party::PartyEventArgs& args) {
    for (const auto& feature : args.party.features) {
        for (const auto& [kind, url] : feature->Preloaded()) {
            if (!engine::Trim(*url).empty() && !PartyListener::IsDataCached(*url)) Preload(kind, *url);
        }
    }
}

// A party that ends takes only its own feature away.
template <class Feature>
void Offer(std::shared_ptr<Feature>& slot, const Party& party, bool on) {
    const auto feature = party.First<Feature>();
    // If A is on and B begins, B takes the slot. When A ends, the slot no longer holds its feature
    // and B stays; when B ends, the slot becomes null and A does not come back.
    if (feature && (on || slot == feature)) slot = on ? feature : nullptr;
}

// An empty address does not overwrite what is stored, while switching off deletes the key whatever
// the address is.
void Remember(const char* key, const std::string& url, bool on) {
    if (!on) engine::ThePreferences().Delete(key);
    else if (!url.empty()) engine::ThePreferences().SetText(key, url);
    engine::ThePreferences().Save();
}

void Apply(const Party& party, bool on) {
    Offer(current->play, party, on);
    Offer(current->mainMenu, party, on);
    Offer(current->result, party, on);
    // The promo is offered only if there is a network at the moment of activation. Taking it away
    // does not depend on that, so it also goes when the device is offline.
    if (!on || engine::TheDevice().network != engine::Network::None) Offer(AlbumPromoFeature::Current(), party, on);
    if (const auto loading = party.First<LoadingFeature>()) {
        Remember(PartyListener::PrefLoadingUrl, loading->loadingUrl, on);
        Remember(PartyListener::PrefIndicatorUrl, loading->indicatorUrl, on);
    }
    if (const auto sounds = party.First<SfxFeature>())
        Remember(PartyListener::PrefLoadingBGMUrl, sounds->bgmLoadingUrl, on);
    // Announced last, so that a screen that reads the slots on this message finds the new state.
    MessageBus::Announce({MessageBusType::OnPartyStatusChange, on});
}

void PartyManager_OnPartyFetch(Party& party) {
    party.OnPreload += &Party_OnPreload;
    party.OnActivate += [](const Party::PartyEventArgs& args) { Apply(args.party, true); };
    party.OnDeactivate += [](const Party::PartyEventArgs& args) { Apply(args.party, false); };
}

}  // namespace

void PartyListener::Listen(PartyManager& manager) { manager.OnPartyReceive += &PartyManager_OnPartyFetch; }

std::shared_ptr<APFeature> PartyListener::CurrentAPFeature() { return current->play; }
std::shared_ptr<MainMenuFeature> PartyListener::CurrentMainMenuFeature() { return current->mainMenu; }
std::shared_ptr<ResultFeature> PartyListener::CurrentResultFeature() { return current->result; }

// Tells what AddPreloadUrl has noted, in this run or an earlier one; the file itself is not looked
// for.
bool PartyListener::IsDataCached(const std::string& url) {
    return !url.empty() && PartyManager::Instance().CachedAssets().contains(url);
}

// "0xFF8000CC" loses its prefix and then all past six digits, which leaves FF8000. "#F80" is too
// short and gives white.
engine::Color PartyListener::HextoColor(std::string_view hex) {
    hex.remove_prefix(hex.starts_with('#') ? 1 : hex.starts_with("0x") ? 2 : 0);
    hex = hex.substr(0, 6);
    const bool isColor =
        hex.size() == 6 && std::ranges::all_of(hex, [](unsigned char c) { return std::isxdigit(c) != 0; });
    return isColor ? engine::Color::FromHex("#" + std::string(hex)) : engine::Color{1, 1, 1, 1};
}

}  // namespace game
