#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct AdCampaignSongListEntry;

// The testers' sheet, with full rows of songs: in place of all others while testers ask for it.
std::string MainSongListTestUrl();
bool UsesTestSongList();

// What the campaign that brought the player says about its songs; empty without one.
std::string CampaignUrl(std::string AdCampaignSongListEntry::* address);

}  // namespace game
