#include "game/player/records/SyncLocalData.h"

#include "game/kit/KeptDate.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/ShopData.h"
#include "game/result/RewardSongData.h"

namespace game {

bool MuteUser::CheckUserMute(const std::string& userId, const std::string& deviceId) const {
    return std::ranges::any_of(listUserIdMuted, [&](auto& id) { return id == userId || id == deviceId; });
}
void MuteUser::AddUserMute(const std::string& id) {
    if (std::ranges::find(listUserIdMuted, id) != listUserIdMuted.end()) return;
    listUserIdMuted.push_back(id);
    LogV2::Log("--add mute : " + id);
}
void MuteUser::RemoveUserMute(const std::string& userId, const std::string& deviceId) {
    std::erase_if(listUserIdMuted, [&](auto& id) { return id == userId || id == deviceId; });
}

int VideoAdsSongUnlock::GetVideoWatched(int songID) const {
    const auto found = std::ranges::find(listWatched, songID, &CountVideoAdsSongUnlock::id);
    return found == listWatched.end() ? 0 : found->videoWatchedCount;
}
int VideoAdsSongUnlock::SetVideoWatched(int songID) {
    const auto found = std::ranges::find(listWatched, songID, &CountVideoAdsSongUnlock::id);
    if (found != listWatched.end()) return ++found->videoWatchedCount;
    listWatched.push_back({songID, 1});
    return 1;
}

SyncLocalData::SyncLocalData() {
    const engine::DateTime today = engine::DateTime::Now();
    rewardSongData_ = std::make_shared<game::RewardSongData>();
    rewardSongData_->DayOfYear = today.DayOfYear();
    rewardSongData_->Year = today.Year();
}

std::shared_ptr<RewardSongData> SyncLocalData::RewardSongData() const {
    if (rewardSongData_) {
        const engine::DateTime today = engine::DateTime::Now();
        engine::DateTime last = engine::DateTime::Of(std::clamp(rewardSongData_->Year, 1, 9998), 1, 1) +
                                engine::TimeSpan::FromDays(std::clamp(rewardSongData_->DayOfYear, 1, 366) - 1);
        if (MendPastDate(last, today)) {
            rewardSongData_->Year = last.Year();
            rewardSongData_->DayOfYear = last.DayOfYear();
        }
        if (std::pair{rewardSongData_->Year, rewardSongData_->DayOfYear} < std::pair{today.Year(), today.DayOfYear()})
            rewardSongData_->CurrentDailyClaim = 0;
    }
    return rewardSongData_;
}

// A file may hold null for what the game counts on.
void SyncLocalData::AfterReading() {
    if (!muteUser) muteUser = std::make_shared<game::MuteUser>();
    if (!countVideoAdsSongUnlock) countVideoAdsSongUnlock = std::make_shared<VideoAdsSongUnlock>();
}

}  // namespace game

template <>
const engine::Type& engine::TypeFor<game::SyncLocalData>::Get() {
    static const Type type = Make();
    return type;
}
