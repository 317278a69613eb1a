#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class VisualState;
struct ConfigDailyQuestItem;
struct QuestElementModel;

// What the home cell and a row of the list both show of a quest.
struct QuestFace {
    engine::Ref<engine::Label> title, progress, diamonds, experience;
    engine::Ref<engine::ProgressBar> bar;
    engine::Ref<VisualState> emblem;  // its states are the names of what quests count

    // Answers the quest's row of the table; null, and nothing changes, when there is none.
    std::shared_ptr<ConfigDailyQuestItem> Show(const QuestElementModel& quest) const;
    static SongPtr SongOf(const ConfigDailyQuestItem& quest);  // null when it names none
    DESCRIBED(QuestFace, title, progress, diamonds, experience, bar, emblem)
};

}  // namespace game
