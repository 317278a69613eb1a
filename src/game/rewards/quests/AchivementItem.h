#pragma once
#include "engine/scene/Component.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/quests/QuestFace.h"

namespace game {

class GlobalItemRewardSongItem;

// A row of the daily-quest list. Its button starts a fitting song, or claims the reward.
class AchivementItem : public engine::Component {
public:
    QuestFace face;
    engine::Ref<VisualState> state;  // running, finished, claimed, lock; runningDiamond, runningCoin, runningAds
    engine::Ref<GlobalItemRewardSongItem> songCover;  // of a quest that names a song
    engine::Ref<engine::Label> btnText;
    engine::Ref<engine::Entity> claim;
    engine::Delegate<void()> OnTrainingQuest;  // before a song starts

    void ResetUI(const QuestElementModel& model);
    void ClaimQuest();
    DESCRIBED(AchivementItem, face, state, songCover, btnText, claim, ClaimQuest)

private:
    void RefreshState();
    void TrainingQuest();
    void PlayRandomSong();
    void PlaySong(const SongPtr& song);
    void CheckAndPlaySong();

    std::shared_ptr<ConfigDailyQuestItem> quest_;
    SongPtr song_;
    DailyQuestStatus status_ = DailyQuestStatus::Lock;
};

}  // namespace game
