#include "game/safemode/quillarc/flow/UserData.h"

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "game/kit/JsonSave.h"
#include "game/safemode/quillarc/play/ResultData.h"

namespace game::quillarc {
namespace {

constexpr const char* kFile = "userdata.json";

SongResult ResultOf(const UserData& data, const std::string& songId) {
    const auto found = std::ranges::find(data.results, songId, &SongResult::songId);
    return found == data.results.end() ? SongResult() : *found;
}

}  // namespace

void UserData::SetResultSong(const std::string& songId, const ResultData& resultData) {
    const auto known = std::ranges::find(results, songId, &SongResult::songId);
    if (known == results.end()) {
        results.push_back({songId, resultData.score, resultData.star});
        return;
    }
    known->score = std::max(known->score, resultData.score);
    known->stars = std::max(known->stars, resultData.star);
}
int UserData::GetScore(const std::string& songId) const { return ResultOf(*this, songId).score; }
int UserData::GetStars(const std::string& songId) const { return ResultOf(*this, songId).stars; }

std::string UserDataManager::SavePath() { return engine::TheDataFolder().PathOf(kFile); }

void UserDataManager::Save(const UserData& data) {
    engine::Log("[Save] SavePath = " + SavePath());
    engine::TheDataFolder().Write(kFile, engine::WriteJson(data, engine::JsonForm::Indented));
}

UserData UserDataManager::Load() {
    UserData data;
    return LoadJsonFile(kFile, engine::TypeOf<UserData>(), &data) ? data : UserData();
}

}  // namespace game::quillarc
