#include "game/player/sync/JsonSaveSystemForAdRewardSong.h"

#include <bit>

#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

static_assert(std::endian::native == std::endian::little, "the file holds little-endian UTF-16");

std::string AESEncryption::AESEncrypt(std::string_view text, std::string_view key) {
    const std::u16string units = engine::ToUtf16(text);
    return Encryption::Encrypt({reinterpret_cast<const char*>(units.data()), units.size() * sizeof(char16_t)}, key);
}

std::optional<std::string> AESEncryption::AESDecrypt(std::string_view text, std::string_view key) {
    const std::optional<std::string> bytes = Encryption::TryDecrypt(text, key);
    if (!bytes) return {};
    std::u16string units(bytes->size() / sizeof(char16_t), u'\0');
    std::copy_n(bytes->data(), units.size() * sizeof(char16_t), reinterpret_cast<char*>(units.data()));
    return engine::FromUtf16(units);
}

std::string JsonSaveSystemForAdRewardSong::SECRET_KEY() { return engine::TheSettings().Text("rewarded_songs.key"); }

// Without the song table no song could be unlocked: the file then waits for a later start.
void JsonSaveSystemForAdRewardSong::Load() {
    if (!FileUtilities::IsFileExist(kFile) || !ConfigManager::Instance().configSongData()) return;
    ReadParseRewardSongData(FileUtilities::LoadFile(kFile).value_or(""));
    Migrate();
}

void JsonSaveSystemForAdRewardSong::ReadParseRewardSongData(const std::string& text) {
    const std::string json = AESEncryption::AESDecrypt(text, SECRET_KEY()).value_or("");
    auto data = std::make_shared<RewardSongData>();
    if (!json.empty() && engine::ReadJson(*data, json, engine::kReplacingJson).empty()) SongCacheData = std::move(data);
    else LogV2::LogWarning(std::string(kFile) + " cannot be read and is left alone");
}

void JsonSaveSystemForAdRewardSong::Migrate() {
    if (!SongCacheData) return;
    MigrateOldList();
    TransferToPlayerData();
    PlayerDataService::Instance().ForceSave(true);
    FileUtilities::DeleteFile(kFile);
}

void JsonSaveSystemForAdRewardSong::MigrateOldList() {
    if (!SongCacheData->SongRewarded) return;
    auto& rewarded = SongCacheData->SongRewardedNew;
    for (const int id : *SongCacheData->SongRewarded) {
        if (std::ranges::find(rewarded, id, &RewardSongData::SongID::id) != rewarded.end()) continue;
        const SongPtr song = ConfigManager::Instance().configSongData()->GetSongDataItemById(id);
        rewarded.push_back({id, song ? song->zrmID : ""});
    }
    SongCacheData->SongRewarded->clear();
}

void JsonSaveSystemForAdRewardSong::TransferToPlayerData() {
    SetUnlockRewardedSong();
    TransferRewardSongData();
}

void JsonSaveSystemForAdRewardSong::SetUnlockRewardedSong() {
    for (const RewardSongData::SongID& entry : std::exchange(SongCacheData->SongRewardedNew, {})) {
        const SongPtr song = ConfigManager::Instance().configSongData()->GetSongDataItemById(entry.id, entry.zrmId);
        PlayerDataService::Instance().GetPlayerData().SetUnlockMethod(song.get(),
                                                                      UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG3);
    }
}

void JsonSaveSystemForAdRewardSong::TransferRewardSongData() {
    PlayerDataService::Instance().GetPlayerData().SyncLocalData().SetRewardSongData(SongCacheData);
}

}  // namespace game
