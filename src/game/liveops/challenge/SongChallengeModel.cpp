#include "game/liveops/challenge/SongChallengeModel.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Guid.h"

namespace game {

namespace {

engine::DateTime DateIn(const std::string& text) {
    return engine::DateTime::Parse(text).value_or(engine::DateTime::Now());
}

}  // namespace

int SongChallengeProgressData::GetTotalStars() const {
    int total = 0;
    for (const auto& [id, song] : SongProgress) total += song.star;
    return total;
}

void SongChallengeSessionData::CreateSession() {
    ClearSession();
    SessionID = NewGuid();
}

SongChallengeSong SongChallengeSessionData::SongOf(const std::string& id) const {
    return ProgressData.SongProgress.Or(id, SongChallengeSong());
}

engine::DateTime SongChallengeData::StartDate() const { return DateIn(StartDateString); }
engine::DateTime SongChallengeData::EndDate() const { return DateIn(EndDateString); }

void SongChallengeModel::Load() {
    const std::string text = engine::ThePreferences().Text(PLAYER_PREF_KEY);
    Data = {};
    if (text.empty()) LogV2::Log("[SongChallenge] No data found, initializing new data.");
    else if (engine::ReadJson(Data, text).empty()) return;
    else LogV2::LogError("[SongChallenge] Error loading data: it is not a challenge's record.");
    Data = {};
    Data.SetStartDate(engine::DateTime::Now());
    Data.SetEndDate(engine::DateTime::Now());
    Data.SessionData.CreateSession();
    Save();
}

void SongChallengeModel::Save() const {
    const std::string json = engine::WriteJson(Data);
    engine::ThePreferences().SetText(PLAYER_PREF_KEY, json);
    engine::ThePreferences().Save();
    LogV2::Log("[SongChallenge] Data saved successfully. " + json);
}

}  // namespace game
