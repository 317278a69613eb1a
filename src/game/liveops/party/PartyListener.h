#pragma once
#include "engine/base/math/Math.h"
#include "game/liveops/party/PartyFeatures.h"

namespace game {

class PartyManager;

// Turns parties into what screens read: the features that are on now and, for the next start, preferences. Each change
// is announced by the message OnPartyStatusChange.
struct PartyListener {
    static constexpr const char *PrefLoadingUrl = "Party_LoadingUrl", *PrefIndicatorUrl = "Party_IndicatorUrl";
    static constexpr const char* PrefLoadingBGMUrl = "Party_LoadingBGMUrl";

    static void Listen(PartyManager& manager);

    // Null while no party has one.
    static std::shared_ptr<APFeature> CurrentAPFeature();
    static std::shared_ptr<MainMenuFeature> CurrentMainMenuFeature();
    static std::shared_ptr<ResultFeature> CurrentResultFeature();

    static bool IsDataCached(const std::string& url);  // it can be shown without a wait
    static engine::Color HextoColor(
        std::string_view hex);  // "#FF8000" or "0xFF8000"; opaque, and white for other texts
};

}  // namespace game
