#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Whether this player is far enough for something new: "enable,song_start:3" means after three songs.
class NewGameplayCriteria {
public:
    NewGameplayCriteria(std::string_view configString, bool generalEnabled);
    bool IsEnable() const;

    bool enabled = false;
    int userUniqueSong = 0;
    std::string checkEvent;
};

// New kinds of tiles and rhythm, each with its criteria.
struct NewGameplayConfig {
    bool useHaptic = false;
    bool generalEnabled = false;
    bool forceFullMotif = false;
    std::string songUrl;
    std::string companionTile = "disable,0";
    std::string sliderTile = "disable,0";
    std::string pitch = "disable,0";
    std::string intensity = "disable,0";
    std::string bigTile = "disable,0";
    std::string longDotTile = "disable,0";
    std::string tempoFollow = "disable,0";
    std::string moodChange = "disable,0";

    // A developer's preference goes before the configuration.
    NewGameplayCriteria CompanionTile() const { return Criteria("GM_CompanionTile", companionTile); }
    NewGameplayCriteria SliderTile() const { return Criteria("GM_SliderTile", sliderTile); }
    NewGameplayCriteria Pitch() const { return Criteria("GM_Pitch", pitch); }
    NewGameplayCriteria Intensity() const { return Criteria("GM_Intensity", intensity); }
    NewGameplayCriteria BigTile() const { return Criteria("GM_BigTile", bigTile); }
    NewGameplayCriteria LongDotTile() const { return Criteria("GM_LongDotTile", longDotTile); }
    NewGameplayCriteria TempoFollow() const { return Criteria("GM_TempoFollow", tempoFollow); }
    NewGameplayCriteria MoodChange() const { return Criteria("GM_MoodChange", moodChange); }

    DESCRIBED(NewGameplayConfig, useHaptic, generalEnabled, forceFullMotif, songUrl, companionTile, sliderTile, pitch,
              intensity, bigTile, longDotTile, tempoFollow, moodChange)

private:
    NewGameplayCriteria Criteria(const char* preference, const std::string& configured) const;
};

}  // namespace game
