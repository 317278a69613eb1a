/*
 * Turns a daily quest and its row of the table into texts, a bar and an emblem. Show looks up the
 * row, works out value and target, fills the widgets and hands the row back to the caller; SongOf
 * supplies the song whose title is put before the description.
 */
#include "game/rewards/quests/QuestFace.h"

#include <fmt/format.h>
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using enum DailyQuestStatus;

std::shared_ptr<ConfigDailyQuestItem> QuestFace::Show(const QuestElementModel& quest) const {
    const auto item = quest.Config();
    if (!item) {
        LogV2::LogError(fmt::format("ConfigDailyQuestItem is null with ID: {}", quest.id));
        return nullptr;
    }
    // A quest of the type ONE counts as a single task, whatever its parameter: with paramValue 3
    // it shows 0/1, then 1/1 once done. A running quest with target 10 and value 4 shows 4/10.
    const int target = item->typeShowUI == "ONE" ? 1 : item->paramValue;
    const int value = quest.IsDone() ? target : quest.status == Running && target > 1 ? quest.value : 0;
    title->SetText(LocalizationData::Fill(item->description, {{"{0}", engine::FormatNumber(item->paramValue, "N0")}},
                                          item->description.empty() ? "Gain {0} stars with this song" : ""));
    // Must follow SetText, which would overwrite the prefix.
    if (const SongPtr song = SongOf(*item)) title->text = TitleOf(*song) + ": " + title->text;
    progress->SetText(engine::Format("{0:N0}/{1:N0}", value, target));
    // A target of zero gives an empty bar instead of a division by zero.
    bar->Set(target > 0 ? static_cast<float>(value) / static_cast<float>(target) : 0);
    diamonds->SetNumber(item->rubyReward);
    experience->SetNumber(item->expReward);
    // Hides the label's parent, so what surrounds the number goes with it.
    experience->Owner().Parent()->SetActive(item->expReward > 0);
    emblem->SetState(engine::ToUpper(item->paramEffect));
    return item;
}

SongPtr QuestFace::SongOf(const ConfigDailyQuestItem& quest) {
    const bool namesSong = quest.GetQuestType() == DAILYQUEST_PARAM::PLAY_SONG_STAR;
    return namesSong ? RewardSongs::Find(engine::ParseNumber<int>(quest.customData).value_or(-1)) : nullptr;
}

}  // namespace game
