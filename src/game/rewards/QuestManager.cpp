#include "game/rewards/QuestManager.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/host/Journal.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/kit/utilities/Contains.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using enum QuestType;
using engine::TheRandom;

bool IsUsingMission() { return AbTestNextEvolution::Current().isUsingMission; }
PlayerDataModel& Profile() { return PlayerDataService::Instance().GetPlayerData(); }

std::vector<std::string> ArtistIds() {
    std::vector<std::string> ids;
    if (const auto& artists = ConfigManager::Instance().configArtistDiscovery) {
        for (const auto& artist : artists->records) ids.push_back(fmt::format("{}", artist->id));
    }
    return ids;
}

Quest* FirstOf(const QuestPack& pack, QuestType type) {
    const auto found = std::ranges::find(pack.quests, type, &Quest::questType);
    return found == pack.quests.end() ? nullptr : found->get();
}

std::shared_ptr<Quest> MakeQuestFromTemplate(const QuestManager::MissionTemplate& source, int cycle) {
    const int requirement = source.values.empty() ? 1 : TheRandom().Pick(source.values);
    return std::make_shared<Quest>(Quest{.packId = cycle,
                                         .questType = static_cast<QuestType>(source.mission),
                                         .requirement = static_cast<float>(requirement),
                                         .rewards = std::make_shared<QuestReward>()});
}

// Gives the pack's first quest of that type a song in which the player has fewer marks, or else another type.
void ChooseSong(const QuestPack& pack, QuestType type, int marks, QuestType otherwise) {
    Quest* quest = FirstOf(pack, type);
    if (!quest) return;
    const SongList songs = RewardSongs::Pick(RewardSongs::Catalogue(), 1, [&](const ConfigSongDataItem& song) {
        return Profile().SongStarAndCrownCount(song.GetCorrectSongId()) < marks;
    });
    if (songs.empty()) quest->questType = otherwise;
    else quest->valueForQuest = songs.front()->GetCorrectSongId();
}

void ChooseArtists(const QuestPack& pack) {
    std::vector<std::string> pool = ArtistIds();
    for (const auto& quest : pack.quests) {
        if (quest->questType != HaveSongsInArtistAlbum || pool.empty()) continue;
        std::swap(pool[static_cast<std::size_t>(TheRandom().Int(0, static_cast<int>(pool.size()) - 1))], pool.back());
        quest->valueForQuest = pool.back();
        quest->requirement = 1;
        pool.pop_back();
    }
}

}  // namespace

void QuestManager::OnCreated() {
    messages_.Add(MessageBusType::PlayerDataSyncFinished, {*this, [this](const Message&) {
                                                               if (!IsUsingMission()) return;
                                                               InitQuest();
                                                               Profile().isQuestTutDone = true;
                                                               MessageBus::Announce({MessageBusType::UpdateQuest, {}});
                                                           }});
}

// ---------------------------------------------------------------- choosing a pack

// A line is a pack's id, the quest's type and requirement, and its reward's type and quantity.
void QuestManager::ReadQuestData() {
    const std::string text = engine::TheResources().Read("GameCachedData/quest_new").value_or("");
    for (const std::string& line : engine::Split(text, "\n", engine::EmptyParts::Drop)) {
        std::vector<int> cells;
        for (const std::string& cell : engine::Split(engine::Trim(line), "\t")) {
            cells.push_back(engine::ParseNumber<int>(cell).value_or(0));
        }
        cells.resize(5);
        if (questPacks_.empty() || questPacks_.back().quests.back()->packId != cells[0]) questPacks_.emplace_back();
        const auto& quest =
            questPacks_.back().quests.emplace_back(MakeQuestFromTemplate({cells[1], {cells[2]}}, cells[0]));
        *quest->rewards = {static_cast<QuestRewardType>(cells[3]), cells[4]};
    }
}

void QuestManager::ReadTemplateData() {
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    engine::ReadJson(template1_, config.missionTemplate1, engine::kReplacingJson);
    engine::ReadJson(template2_, config.missionTemplate2, engine::kReplacingJson);
    engine::ReadJson(rewardsTemplate_, config.rewardTemplate, engine::kReplacingJson);
}

void QuestManager::InitQuest() {
    if (!Profile().currentQuests) return UpdateNewQuestPack();
    listPlayerQuests_ = Profile().currentQuests;
    FixQuestNull();
}

void QuestManager::UpdateNewQuestPack() {
    Pick();
    Profile().currentQuests = listPlayerQuests_;
    MessageBus::Announce({MessageBusType::UpdateQuest, {}});
    MessageBus::Announce({MessageBusType::UpdateQuestPack, {}});
}

void QuestManager::Pick() {
    if (questPacks_.empty()) ReadQuestData();
    if (template1_.empty()) ReadTemplateData();
    const int cycle = std::max(Profile().questCycle, 0);
    listPlayerQuests_ = cycle < std::ssize(questPacks_) ? questPacks_[static_cast<std::size_t>(cycle)].Clone()
                                                        : GenRandomQuestPack(cycle);
    const QuestPack& pack = *listPlayerQuests_;

    const auto unplayed = static_cast<float>(std::ssize(RewardSongs::Catalogue()) - Profile().PlayerSongCount());
    if (Quest* quest = FirstOf(pack, PlayNewSong); quest && quest->requirement > unplayed)
        quest->questType = ReachAny3Stars;
    ChooseSong(pack, Reach3Stars, 3, Reach3Crowns);
    ChooseSong(pack, Reach3Crowns, 6, ReachAny3Crowns);
    ChooseArtists(pack);
    for (const auto& quest : pack.quests) quest->requirement = std::max(quest->requirement, 1.0f);
    if (Quest* login = FirstOf(pack, Login)) login->Count(1);
}

// Templates that must not be drawn again are moved to the end of their list, and stay there.
std::shared_ptr<QuestPack> QuestManager::GenRandomQuestPack(int cycle) {
    auto pack = std::make_shared<QuestPack>();
    if (!template1_.empty()) pack->quests.push_back(MakeQuestFromTemplate(TheRandom().Pick(template1_), cycle));
    if (!template2_.empty()) {
        std::swap(TheRandom().Pick(template2_), template2_.back());
        const auto third = static_cast<std::size_t>(TheRandom().Int(0, static_cast<int>(template2_.size()) - 1));
        pack->quests.push_back(MakeQuestFromTemplate(template2_.back(), cycle));
        pack->quests.push_back(MakeQuestFromTemplate(template2_[third], cycle));
    }
    if (rewardsTemplate_.empty()) return pack;

    int count = static_cast<int>(rewardsTemplate_.size());
    if (const QuestPack* old = listPlayerQuests_.get()) {
        if (old->RewardsSongs()) count -= 2;
        if (old->previousPack >= 0 && old->previousPack < std::ssize(rewardsTemplate_) && --count >= 0) {
            std::iter_swap(rewardsTemplate_.begin() + count, rewardsTemplate_.begin() + old->previousPack);
        }
    }
    pack->previousPack = GetRandomWeightedIndexForReward(count);
    const RewardTemplate& drawn = rewardsTemplate_[static_cast<std::size_t>(pack->previousPack)];
    for (std::size_t i = 0; i < std::min({drawn.rewards.size(), drawn.values.size(), pack->quests.size()}); ++i) {
        *pack->quests[i]->rewards = {static_cast<QuestRewardType>(drawn.rewards[i]), drawn.values[i]};
    }
    return pack;
}

int QuestManager::GetRandomWeightedIndexForReward(int count) const {
    const auto weight = [this](int i) { return rewardsTemplate_[static_cast<std::size_t>(i)].percent; };
    int total = 0;
    for (int i = 0; i < count; ++i) total += weight(i);
    for (int i = 0; i < count - 1; total -= weight(i++)) {
        if (TheRandom().Int(0, total) < weight(i)) return i;
    }
    return std::max(count - 1, 0);
}

// A stored artist quest without an artist gets one who has songs left to play.
void QuestManager::FixQuestNull() const {
    Quest* quest = FirstOf(*listPlayerQuests_, HaveSongsInArtistAlbum);
    if (!quest || !quest->valueForQuest.value_or("").empty()) return;
    const SongList songs = RewardSongs::Catalogue();
    const auto songsOf = [&](const std::string& id) {
        return static_cast<int>(std::ranges::count(songs, id, &ConfigSongDataItem::artistId));
    };
    std::vector<std::string> artists = ArtistIds();
    std::erase_if(artists, [&](const std::string& id) {
        return PlayerDataService::Instance().NumPlayedByArtist(id) >= songsOf(id);
    });
    if (artists.empty()) return;
    const std::string& artist = TheRandom().Pick(artists);
    const int played = PlayerDataService::Instance().NumPlayedByArtist(artist);
    quest->valueForQuest = artist;
    quest->count = static_cast<float>(played);
    quest->requirement = static_cast<float>(TheRandom().Int(played + 1, songsOf(artist) + 1));
}

// ---------------------------------------------------------------- counting

QuestPack* QuestManager::CountedPack() {
    return IsUsingMission() && PlayerDataService::Instance().IsTutorialDone() ? Instance().listPlayerQuests_.get()
                                                                              : nullptr;
}

void QuestManager::CountQuest(QuestType questType, int amount, bool increamental) {
    engine::TheJournal().Note("quest",
                              fmt::format("{} {} {}", static_cast<int>(questType), increamental ? "by" : "at", amount));
    const QuestPack* pack = CountedPack();
    if (!pack) return;
    const auto value = static_cast<float>(amount);
    for (const auto& quest : pack->quests) {
        if (quest->questType == questType)
            Instance().isChanged |= increamental ? quest->Count(value) : quest->Set(value);
    }
    Profile().NeedSave();
    PlayerDataService::Instance().Save();
    MessageBus::Announce({MessageBusType::UpdateQuest, {}});
}

void QuestManager::CheckQuestForArtist(const std::string& artistId) {
    const QuestPack* pack = CountedPack();
    if (!pack) return;
    const std::vector<std::string> artists = engine::Split(artistId, ",", engine::EmptyParts::Drop);
    const auto quest = std::ranges::find_if(pack->quests, [&](const auto& one) {
        return one->questType == HaveSongsInArtistAlbum && Contains(artists, one->valueForQuest.value_or(""));
    });
    if (quest != pack->quests.end()) Instance().isChanged |= (*quest)->Count(1);
    MessageBus::Announce({MessageBusType::UpdateQuest, {}});
}

void QuestManager::OpenMissionRewardPopup(std::vector<QuestReward> rewards) {
    SV_Root::Instance().LoadOverlay(PopupID::OpenMissionGiftBox, std::move(rewards));
}

}  // namespace game
