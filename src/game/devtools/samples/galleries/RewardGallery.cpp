// Opens the popups of the rewards with sample data: from scenes/samples/gallery-rewards, or by "do reward NAME".
#include "engine/files/Settings.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/inventory/Counter.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/player/level/RewardItems.h"
#include "game/player/level/journey/LevelJourneyRewardPopup.h"
#include "game/prompts/RequireUpdatePopup.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/ProgressionFSReward.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/rewards/offers/GiftRewardPopup.h"
#include "game/rewards/offers/MissionPopup.h"
#include "game/rewards/offers/VIPAlbumPromotePopup.h"
#include "game/rewards/quests/WeeklyReward.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/ui/popups/ApprovalProcessPopup.h"
#include "game/ui/popups/ChatPopups.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

SongPtr SampleSong() {
    if (SongPtr song = RewardSongs::NextChestSong()) return song;
    throw std::runtime_error("the player has every song, so there is none to show as a reward");
}

engine::Any SampleFor(const std::string& name) {
    if (name == "AcceptTermsChatPopUp") return AcceptTermsChatPopupData{"Chat", "Be kind to those you play with."};
    if (name == "WarningChatFeaturePopup") return 400'000;
    if (name == "RewardCosmeticShop") return ConfigManager::Instance().CosmeticsShop->TileSets().back();
    if (name == "VIPAlbumPromotePopup") return PromoteData{10, 2, "45"};
    if (name == "AppShortcutsReturn_MissionPopup") return MissionPopupModel{1, 2, 3};
    if (name == "AppShortcutsReturn_MissionRewardPopup") return GiftRewardPopupModel{SampleSong()};
    if (name == "RewardAdUIPopupNew") return engine::Ref(engine::TheWorld().FindAny<ResultSceneController>());
    if (name == "GlobalRewardPopup" || name == "SingleRewardPopup") {
        RewardPopupModel model;
        model.Rewards.push(RewardModel::OfSong(SampleSong()));
        return model;
    }
    MessagePopup::MessagePopupData message;
    message.title = "A title";
    message.content = "And what there is to say.";
    if (name == "RequireUpdatePopup") return RequireUpdatePopupData{message};
    return name == "NotificationsSettingPopup" ? engine::Any(message) : engine::Any();
}

void ClaimAllQuests() {
    DailyQuestService& quests = DailyQuestService::Instance();
    for (int i = 0; i < 99 && !quests.GetDailyQuest()->IsClaimedAllQuest(); ++i) {
        quests.GMResetDailyQuest();
        quests.ReportDailyQuest({{DAILYQUEST_PARAM::PLAY_SONG_STAR, 3}}, true);
        for (const QuestElementModel& quest : quests.GetDailyQuest()->quest_data) quests.OnClaim(quest.id);
    }
}

// What the first levels of the journey give, in the panel for use within a screen.
void ShowJourneyRewards() {
    constexpr int kLevels = 9;
    RewardItemList items;
    for (int level = 1; level <= kLevels; ++level) {
        for (const auto& item : FindGameService<IPlayerLevelRewardService>()->GetRewardItems(level))
            items.push_back(item);
    }
    for (const auto& item : items) item->ApplyReward();  // chooses the songs
    const auto source = engine::TheAssets().Load<engine::Template>("templates/player/JourneyRewardPanel");
    engine::Entity& panel = GameContainer()->Instantiate(source->Root(), &SV_Root::Instance().canvas->Owner());
    panel.Get<LevelJourneyRewardPopup>()->Show(items);
}

void OpenSample(const std::string& name) {
    using Row = GlobalItemRewardPopupData;
    if (name == "DoubleExpRewardPopUp") {
        SceneManager::OpenPopup(Scenes::DoubleExpRewardPopUp, true);
    } else if (name == "AllQuestsClaimed") {
        ClaimAllQuests();
    } else if (name == "WeeklyReward") {
        SSSceneManager::Instance()->PopUp(name, DataWeeklyReward{WeeklyRewardType::skilled});
    } else if (name == "AdLadder") {  // a ladder of one step, so that its chest opens at once
        ConfigManager::Instance().GameConfigsFrb().fs_progression = {{1}, {2}};
        engine::Entity& ladder =
            engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/rewards/AdLadder"));
        ladder.Get<ProgressionFSReward>()->ShowProgressionFS(true, {}, true, "fs_progression", "gallery");
    } else if (name == "ApprovalOfAllSlots") {  // fills the popup that "Approval" has opened
        const auto slot = [](const std::string& kind) { return engine::TheSettings().Text("content.slots." + kind); };
        if (auto* popup = engine::TheWorld().FindAny<ApprovalProcessPopup>())
            popup->Request({"song-0002", slot("music"), slot("chart"), slot("preview"), slot("song_card"), nullptr});
    } else if (name == "ConfirmPermission") {
        SceneManager::OpenPopup(Scenes::ConfirmPermission);
    } else if (name == "GlobalItemRewardPopup") {
        FindGameService<SignalBus>()->Fire(
            GlobalItemRewardShowManyItemSignal{{Row::OfSong(8), Row::OfItem("Coin", 150), Row::OfItem("Diamond", 5)}});
    } else if (name == "JourneyRewards") {
        ShowJourneyRewards();
    } else if (name == "QuestNoti") {
        QuestManager::Instance().InitQuest();
        Quest& first = *QuestManager::Instance().ListPlayerQuests()->quests.front();
        first.Set(first.requirement);
        SV_Root::Instance().LoadOverlay(PopupID::QuestNoti);
    } else if (name == "OpenMissionGiftBox") {
        QuestManager::OpenMissionRewardPopup({{QuestRewardType::SHIELD, 2}, {QuestRewardType::SONG_SHARD, 3}});
    } else {
        if (name == "BoxEventCollecting") TheCounter().bonusTileHit = 3;
        SV_Root::Instance().LoadPopupClean(name, SampleFor(name), true, 0);
    }
}

void Command(std::span<const std::string> words) {
    for (const std::string& name : words) OpenSample(name);
}
AT_LOAD(engine::AddScriptCommand("reward", &Command));

}  // namespace

class RewardGallery : public SSController {
public:
    void Open(std::string name) {
        OnClose();
        OpenSample(name);
    }
    DESCRIBED(RewardGallery, Open)
};

}  // namespace game
