/*
 * Decides which addresses stand in for the usual song lists: the testers' sheet, or what an
 * advertising campaign names. The campaign is recognised by the id or name stored in the
 * preferences.
 */
#include "game/songs/loading/SongListAddresses.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"

namespace game {

std::string MainSongListTestUrl() { return engine::TheSettings().Text("songs.test_list_url"); }
bool UsesTestSongList() { return PlayerDataService::IsUseTestSongList(); }

// The caller picks the field of the entry to read, so one search serves all campaign addresses.
std::string CampaignUrl(std::string AdCampaignSongListEntry::* address) {
    const auto& campaigns = Singleton::FeatureConfig().AdCampaignSongList;
    if (!campaigns.IsEnabled()) return "";
    const std::string id = engine::ThePreferences().Text("TRACKING_REFERER_CAMPAIGN_ID");
    const std::string name = engine::ThePreferences().Text("REFERER_CAMPAIGN");
    for (const AdCampaignSongListEntry& entry : campaigns.Config().Entries) {
        // Empty values never match; otherwise a player without a campaign would fit an entry whose
        // id or name is blank.
        const bool isIt = (!id.empty() && entry.CampaignId == id) || (!name.empty() && entry.CampaignName == name);
        // A matching entry without this address does not end the search, so a later match can
        // still supply it.
        if (isIt && !(entry.*address).empty()) return entry.*address;
    }
    return "";
}

}  // namespace game
