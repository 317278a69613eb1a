#include "game/rewards/QuestPack.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/rewards/RewardSongs.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

struct RewardWords {
    QuestRewardType type;
    const char *name, *descriptionKey;
};
const RewardWords* WordsOf(QuestRewardType type) {
    using enum QuestRewardType;
    static constexpr RewardWords kWords[] = {
        {SONG_SHARD, "Song Shard", "1145"},
        {MULTIPLIER, "Multiplier Boost", "1146"},
        {CHECKPOINT, "Checkpoint", "1143"},
        {SHIELD, "Shield", "1144"},
        {INF_MULTIPLIER, "Infinite Multiplier", "1147"},
        {INF_CHECKPOINT, "Infinite Checkpoint", "1148"},
        {INF_SHIELD, "Infinite Shield", "1149"},
        {SONGS, "Free Song", "1188"},
    };
    const auto found = std::ranges::find(kWords, type, &RewardWords::type);
    return found == std::end(kWords) ? nullptr : found;
}

// The artist or song that a quest is about, else its requirement.
std::string SubjectOf(const Quest& quest) {
    const std::string id = quest.valueForQuest.value_or("");
    if (quest.questType == QuestType::HaveSongsInArtistAlbum) {
        const auto& artists = ConfigManager::Instance().configArtistDiscovery;
        const auto artist = artists ? artists->GetArtistById(id) : nullptr;
        return artist ? ArtistNamed(artist->name) : "?";
    }
    if (quest.questType == QuestType::Reach3Stars || quest.questType == QuestType::Reach3Crowns) {
        const SongPtr song = RewardSongs::Find(engine::ParseNumber<int>(id).value_or(0));
        return song ? TitleOf(*song) : "?";
    }
    return engine::FormatNumber(quest.requirement, "#,##0.##");
}

bool IsKnown(QuestType type) { return type > QuestType::INVALID && type <= QuestType::Reach3Crowns; }

}  // namespace

void QuestReward::Reward(const std::string& shardSource) const {
    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    ItemInventory& items = profile.Inventory();
    const auto seconds = static_cast<float>(quantity);
    switch (type) {
        case QuestRewardType::SONG_SHARD:
            profile.SyncLocalData().CurrentSongShard += quantity;
            AnalyticsHelper::LogSongShardReceived(quantity, shardSource);
            break;
        case QuestRewardType::MULTIPLIER: items.boostMultiplier += quantity; break;
        case QuestRewardType::CHECKPOINT: items.boostCheckpoint += quantity; break;
        case QuestRewardType::SHIELD: items.boostShield += quantity; break;
        case QuestRewardType::INF_MULTIPLIER: items.infMultiplier += seconds; break;
        case QuestRewardType::INF_CHECKPOINT: items.infCheckpoint += seconds; break;
        case QuestRewardType::INF_SHIELD: items.infShield += seconds; break;
        default: return;
    }
    profile.NeedSave();
}

std::string QuestReward::GetName() const {
    const std::string name = WordsOf(type) ? WordsOf(type)->name : "No Name";
    return LocalizationData::Get("questReward." + name, name);
}

std::string QuestReward::GetDescription() const {
    return WordsOf(type) ? LocalizationData::Get(WordsOf(type)->descriptionKey) : "Nothing to see here";
}

std::string QuestReward::GetRewardTypeEventData() const {
    return fmt::format("{}_{}", engine::ToLower(engine::KeyToText(type)), quantity);
}

bool Quest::Count(float amount) {
    if (IsCompleted()) return false;
    count += amount;
    if (IsCompleted()) AnalyticsHelper::LogQuestCompleted(static_cast<int>(questType));
    return true;
}

std::string Quest::GetProgressText() const { return engine::Format("{0:#,##0.##}/{1:#,##0.##}", count, requirement); }

std::string Quest::GetName(bool colorNumber) const {
    if (!IsKnown(questType)) return {};
    const bool isAboutSong = questType == QuestType::Reach3Stars || questType == QuestType::Reach3Crowns;
    const bool isColored = questType == QuestType::HaveSongsInArtistAlbum || (colorNumber && !isAboutSong);
    const std::string subject = isColored ? "<color=#ffff00>" + SubjectOf(*this) + "</color>" : SubjectOf(*this);
    return LocalizationData::Fill("Quest." + engine::KeyToText(questType), {{"{0}", subject}});
}

std::string Quest::GetDescription() const {
    return IsKnown(questType) ? LocalizationData::Get("Quest.Desc." + engine::KeyToText(questType)) : "";
}

int QuestPack::NumCompleted() const { return static_cast<int>(std::ranges::count_if(quests, &Quest::IsCompleted)); }

bool QuestPack::RewardsSongs() const {
    return std::ranges::any_of(quests,
                               [](const auto& q) { return q->rewards && q->rewards->type == QuestRewardType::SONGS; });
}

std::shared_ptr<QuestPack> QuestPack::Clone() const {
    auto copy = std::make_shared<QuestPack>();
    engine::ReadJson(*copy, engine::WriteJson(*this));
    return copy;
}

}  // namespace game
