/*
 * Binds one quest to the widgets of a row and reacts to taps on it. Set keeps the quest and draws
 * its present state, so it has to run before the tap handlers, which read that quest. ShowEmpty
 * and ShowFull change just the look, for a panel that animates the bar between them. The row never
 * writes to the quest.
 */
#include "game/rewards/quests/QuestItemView.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/utilities/Contains.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/QuestPack.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

using enum QuestType;

bool IsBattle(QuestType type) { return type == PlayQuickMatch || type == WinQuickMatch || type == PlayCustomMatch; }

const char* IconGroupOf(QuestType type) {
    // Holds no battle type, so the order of the two tests below does not matter.
    constexpr std::array kSongQuests{PlaySong,          PlaySongCrown,          PlayNewSong,
                                     ReachAny3Stars,    HaveSongsInArtistAlbum, Wishlist,
                                     PlayNewSongInDays, PlayHotTagSong,         PlayNewTagSong};
    return IsBattle(type) ? "BattleQuest" : Contains(kSongQuests, type) ? "SongQuest" : "AchievementQuest";
}

}  // namespace

// A row can be set again with another quest; what depends on the quest is then redrawn, except for
// the icon of an INVALID one.
void QuestItemView::Set(std::shared_ptr<Quest> shown) {
    quest_ = std::move(shown);
    if (snow) snow->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasHat2);
    textQuestName->SetText(quest_->GetName(true));
    // A completed mission shows no description in the row, though ShowInfo still hands it out.
    textQuestDesc->SetText(quest_->IsCompleted() ? "" : quest_->GetDescription());
    textCounter->SetText(quest_->GetProgressText());
    sliderProgress->Set(quest_->GetProgress());
    if (quest_->questType != INVALID) imageState->SetState(IconGroupOf(quest_->questType));
    backgroundState->SetState(quest_->IsCompleted() ? 1 : 0);
}

void QuestItemView::ShowEmpty() const {
    sliderProgress->Set(0);
    backgroundState->SetState(0);
}

void QuestItemView::ShowFull() const {
    backgroundState->SetState(1);
    fullEffect->SetActive(false);
    fullEffect->SetActive(true);
}

// The category starts as that of battle quests, the one case that neither branch changes.
void QuestItemView::ButtonDirect() const {
    const char* category = "Onlinemode";
    if (quest_->questType == HaveSongsInArtistAlbum) {
        category = "Discovery";
        // The scene is stored before the action that moves to it.
        ScenePopupTracking::StoreCurrentScene("DISCOVERY");
        ActionSystem::ExecuteAction(fmt::format(R"({{"type":"NAVIGATE","param":{{"path":"DISCOVERY/ARTIST/{}"}}}})",
                                                quest_->valueForQuest.value_or("")));
    } else if (!IsBattle(quest_->questType)) {
        category = "Mainmenu";
        ScenePopupTracking::StoreCurrentScene("HOME");
        MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
    }
    const int pack = PlayerDataService::Instance().GetPlayerData().questCycle + 1;
    AnalyticsHelper::LogQuestClick(static_cast<int>(quest_->questType), pack, category, quest_->GetProgress());
}

void QuestItemView::ShowInfo() const {
    // Without a listener the tap does nothing. The row's object goes along, so that the listener
    // can place the text beside it.
    if (showDesc) showDesc(quest_->GetDescription(), Owner());
}

}  // namespace game
