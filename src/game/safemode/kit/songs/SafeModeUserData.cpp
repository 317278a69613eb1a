#include "game/safemode/kit/songs/SafeModeUserData.h"

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "game/kit/KeptFile.h"

namespace game::safemode {
namespace {
const SafeModeSongResultData* Find(const SafeModeUserData& data, const std::string& songId) {
    const auto found = std::ranges::find(data.results, songId, &SafeModeSongResultData::songId);
    return found == data.results.end() ? nullptr : &*found;
}
}  // namespace

void SafeModeUserData::SetResultSong(const std::string& songId, const SafeModeSongResultData& result) {
    const auto known = std::ranges::find(results, songId, &SafeModeSongResultData::songId);
    if (known == results.end()) {
        results.push_back({songId, result.score, result.stars});
        return;
    }
    known->score = std::max(known->score, result.score);
    known->stars = std::max(known->stars, result.stars);
}
int SafeModeUserData::GetScore(const std::string& songId) const {
    const SafeModeSongResultData* result = Find(*this, songId);
    return result ? result->score : 0;
}
int SafeModeUserData::GetStars(const std::string& songId) const {
    const SafeModeSongResultData* result = Find(*this, songId);
    return result ? result->stars : 0;
}

std::string SafeModeUserDataManager::SavePath(const std::string& game) {
    return engine::TheDataFolder().PathOf((game.empty() ? "" : game + "/") + "userdata.json");
}

void SafeModeUserDataManager::Save(const SafeModeUserData& userData, const std::string& game) {
    const std::string path = SavePath(game);
    engine::Log("[Save] SavePath = " + path);
    engine::TheDataFolder().Write(path, engine::WriteJson(userData, engine::JsonForm::Indented));
}

SafeModeUserData SafeModeUserDataManager::Load(const std::string& game) {
    const std::string path = SavePath(game);
    SafeModeUserData userData;
    const auto read = [&](const std::string& text) {
        userData = {};
        return engine::ReadJson(userData, text, engine::kReplacingJson, path).empty();
    };
    return ReadKeptFile(path, read) ? userData : SafeModeUserData();
}

}  // namespace game::safemode
