#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/QuestPack.h"

namespace game {

// Owns the player's pack of missions: a fixed one for each of the first cycles, then one drawn from templates. It does
// nothing unless missions are switched on (isUsingMission).
class QuestManager : public MonoSingleton<QuestManager> {
public:
    struct MissionTemplate {
        int mission = 0;          // a QuestType
        std::vector<int> values;  // requirements to draw from
        DESCRIBED(MissionTemplate, mission, values)
    };
    struct RewardTemplate {
        std::vector<int> rewards, values;  // a QuestRewardType and a quantity for each quest
        int percent = 0;                   // its weight
        DESCRIBED(RewardTemplate, rewards, values, percent)
    };

    // With `increamental` the amount is added to the quest's count, otherwise it is a best value.
    static void CountQuest(QuestType questType, int amount, bool increamental);
    static void CheckQuestForArtist(const std::string& artistId);  // the artists of a song: ids joined by commas
    static void ClaimReward(const std::string& /*location*/) {}    // packs are not claimed
    static void OpenMissionRewardPopup(std::vector<QuestReward> rewards);

    const std::shared_ptr<QuestPack>& ListPlayerQuests() const {
        return listPlayerQuests_;
    }  // the profile's; may be null
    void InitQuest();
    void UpdateNewQuestPack();  // draws the pack for the cycle that the profile is in
    bool isChanged = false;     // since the quest panel was last shown
    DESCRIBED(QuestManager)

private:
    void OnCreated() override;
    static QuestPack* CountedPack();
    void ReadQuestData();
    void ReadTemplateData();
    void Pick();
    std::shared_ptr<QuestPack> GenRandomQuestPack(int cycle);
    int GetRandomWeightedIndexForReward(int count) const;
    void FixQuestNull() const;

    std::shared_ptr<QuestPack> listPlayerQuests_;
    std::vector<QuestPack> questPacks_;
    std::vector<MissionTemplate> template1_, template2_;
    std::vector<RewardTemplate> rewardsTemplate_;
    MessageSubscriptions messages_;
};

}  // namespace game
