#include "../player/PlayerRun.h"
#include "engine/files/Resources.h"
#include "game/app/SceneManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/inventory/ShopData.h"
#include "game/prompts/RequireUpdatePopup.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/offers/VIPAlbumPromotePopup.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/rewards/songs/SongRewardManager.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/songs/table/ConfigSongData.h"

using namespace game;

namespace {

using Rewards = PlayerRun;

TEST_F(Rewards, AQueueRunsItsStepsInOrderAndSurvivesOneThatFails) {
    engine::LogCapture log;
    UIProgressManager queue;
    std::string ran;
    const auto add = [&](int order, char name, bool goesOn) {
        queue.AddUIProgress(std::make_shared<TaskUIProgress>(order, "step", [&ran, name, goesOn] {
            ran += name;
            if (name == 'b') throw std::runtime_error("broken");
            const engine::TaskSource<bool> answer;
            answer.Complete(goesOn);
            return answer.Task();
        }));
    };
    add(9, 'e', true);
    add(5, 'b', true);
    add(5, 'c', true);
    add(7, 'd', false);
    add(1, 'a', true);
    queue.ExecuteAllUIProgress();
    Frames(2);
    EXPECT_EQ(ran, "abcd");
    EXPECT_FALSE(queue.IsProgressing());
}

TEST_F(Rewards, ASamplePopupNeedsASongThatIsLocked) {
    Catalogue(2);  // both are open
    for (const char* popup : {"GlobalRewardPopup", "SingleRewardPopup", "AppShortcutsReturn_MissionRewardPopup"})
        EXPECT_THROW(Do("reward", {popup}), std::runtime_error) << popup;
}

TEST_F(Rewards, AQueueEndsWithItsScreen) {
    UIProgressManager queue;
    const engine::TaskSource<bool> answer;
    bool ranSecond = false;
    queue.AddUIProgress(std::make_shared<TaskUIProgress>(1, "waits", [&] { return answer.Task(); }));
    queue.AddUIProgress(std::make_shared<TaskUIProgress>(2, "comes later", [&] {
        ranSecond = true;
        return answer.Task();
    }));
    queue.ExecuteAllUIProgress();
    SceneManager::RegisterSVRoot("ShopPopup");  // the player is elsewhere
    answer.Complete(true);
    Frames(2);
    EXPECT_FALSE(ranSecond || queue.IsProgressing());
}

// A Friday: 50 perfect tiles, then 1500 points, then 700 in one song.
struct DailyQuests : PlayerRun {
    DailyQuests() { Load(); }
    static void Load() {
        const auto table = ConfigManager::Instance().configDailyQuest = std::make_shared<ConfigDailyQuest>();
        table->LoadFromString(*engine::TheResources().Read("GameCachedData/configQuest"));
        Quests().Init();
    }
    static DailyQuestService& Quests() { return DailyQuestService::Instance(); }
    static QuestElementModel Quest(std::size_t place) { return Quests().GetDailyQuest()->quest_data.at(place); }
    static void Play(int perfect, int score) {
        Quests().ResetSession();
        Quests().ReportDailyQuest({{DAILYQUEST_PARAM::HIT_PERFECT, perfect}, {DAILYQUEST_PARAM::SCORE, score}}, false);
    }
};

TEST_F(DailyQuests, OpenOneAfterTheOtherAndPayOnceAcrossARestart) {
    Play(30, 900);
    NextRun();
    Load();
    EXPECT_EQ(Quest(0).value, 30);
    EXPECT_FALSE(Quests().OnClaim(Quest(0).id));
    EXPECT_EQ(Quest(1).status, DailyQuestStatus::Lock);
    Play(30, 900);
    EXPECT_EQ(Quest(1).status, DailyQuestStatus::Running);
    EXPECT_EQ(Quest(1).value, 0);
    EXPECT_TRUE(Quests().OnClaim(Quest(0).id));
    EXPECT_FALSE(Quests().OnClaim(Quest(0).id));
    NextRun();
    Load();
    EXPECT_FALSE(Quests().OnClaim(Quest(0).id));
}

TEST_F(DailyQuests, NameOnlySongsThatAVideoOpens) {
    int songs = 0;
    for (const auto& quest : ConfigManager::Instance().configDailyQuest->records) {
        if (quest->GetQuestType() != DAILYQUEST_PARAM::PLAY_SONG_STAR) continue;
        const SongPtr song = BuiltInSongs().GetSongDataItemById(std::string_view(quest->customData));
        EXPECT_TRUE(song && song->UnlockWithVideo()) << quest->customData;
        ++songs;
    }
    EXPECT_EQ(songs, 7);
}

TEST_F(DailyQuests, AreRenewedOnlyByALaterDay) {
    Play(99, 0);
    now = now - Hours(48);
    EXPECT_TRUE(Quest(0).IsDone()) << "the clock was set back";
    ConfigManager::Instance().GameConfigsFrb().globalConfig.enable_questsongs = true;
    EXPECT_TRUE(Quest(0).IsDone()) << "another choice of quests counts from tomorrow on";
    now = (now + Hours(48)).AddYears(1);
    EXPECT_FALSE(Quest(0).IsDone()) << "the same day of another year";
}

TEST_F(DailyQuests, OnceBegunStayForTheDay) {
    const auto countDays = [](bool isOn) {
        ConfigManager::Instance().GameConfigsFrb().globalConfig.enable_questsongs = isOn;
        return Quests().GetDailyQuest()->day_of_week;
    };
    EXPECT_EQ(countDays(true), "MONDAY") << "the first day that is counted";
    EXPECT_EQ(countDays(false), "FRIDAY");
    Play(99, 0);
    EXPECT_EQ(countDays(true), "FRIDAY");
    EXPECT_TRUE(Quests().OnClaim(Quest(0).id));
    now = now + Hours(24);
    EXPECT_EQ(countDays(true), "TUESDAY");
}

TEST_F(DailyQuests, WaitADayAfterACalendarThatWasAYearAhead) {
    now = now.AddYears(1);
    Play(99, 999);
    now = now.AddYears(-1);
    EXPECT_TRUE(Quest(0).IsDone()) << "setting the clock back renews nothing";
    now = now + Hours(24);
    EXPECT_FALSE(Quest(0).IsDone());
}

TEST_F(Rewards, MissionPacksAreFixedAtFirstAndDrawnLater) {
    Catalogue(5);
    QuestManager& missions = QuestManager::Instance();
    missions.InitQuest();
    EXPECT_EQ(missions.ListPlayerQuests()->quests.front()->questType, QuestType::PlaySong);
    for (Player().questCycle = 1; Player().questCycle < 30; ++Player().questCycle) {
        missions.UpdateNewQuestPack();
        ASSERT_EQ(missions.ListPlayerQuests()->quests.size(), 3u);
        EXPECT_NE(missions.ListPlayerQuests()->quests.front()->rewards->type, QuestRewardType::INVALID);
        for (const auto& quest : missions.ListPlayerQuests()->quests) EXPECT_GE(quest->requirement, 1);
    }
}

TEST_F(Rewards, TheLadderOwesEachStepAndWraps) {
    const std::vector fs{3, 6, 10};
    std::vector<int> owed;
    for (int ad = 1; ad <= 13; ++ad) {
        SongRewardManager::CountAd(fs);
        owed.push_back(SongRewardManager::IsOweFSIdx());
    }
    EXPECT_EQ(owed, (std::vector{-1, -1, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 0}));
    SongRewardManager::MarkOwedChestOpened(fs);
    SongRewardManager::CountAd(fs);
    EXPECT_EQ(SongRewardManager::IsOweFSIdx(), -1);
    EXPECT_EQ(SongRewardManager::NextStep(fs), 1);
    SongRewardManager::CountAd({2});  // the ladder has become shorter
    EXPECT_EQ(SongRewardManager::CurrentProgressionRwCount(), 1);
}

TEST_F(Rewards, VideosUnlockACosmetic) {
    ConfigCosmeticsShopModel item;
    item.id = 103;
    item.amount = 3;
    ShopData& shop = Player().ShopData();
    shop.UpdateProgressAd(103);
    shop.UpdateProgressAd(103);
    EXPECT_FLOAT_EQ(shop.GetProgressInPercentage(item), 0.6f);
    EXPECT_FALSE(shop.IsUnlocked(item));
    shop.ForceFullUnlock(103);
    shop.UpdateProgressAd(103);
    NextRun();
    EXPECT_TRUE(Player().ShopData().IsUnlocked(item));
}

TEST_F(Rewards, VersionsAreThreeNumbers) {
    const std::pair<const char*, int> cases[] = {
        {"2.10.3", 2'010'003}, {"2.9.99.7", 2'009'099}, {"1.x.3", 1'000'003}, {"2.10", 0}, {"", 0}};
    for (const auto& [text, number] : cases)
        EXPECT_EQ(RequireUpdatePopupHandler::ParseVersionToLong(text), number) << text;
}

TEST_F(Rewards, AnOptionalUpdateIsAskedForSoOftenARunADayAndInAll) {
    const auto asks = [this] {
        NextRun();
        Do("config", {"{'requireUpdateConfig': {'optionalVersion': '99.0.0', 'maxShow': 3, 'showPerSession': 1, "
                      "'showPerDay': 2}}"});
        RequireUpdatePopupHandler& updates = RequireUpdatePopupHandler::Instance();
        const bool isDue = updates.IsOptionalUpdate();
        if (isDue) updates.StoreCheckedOptionalUpdateVersion();
        EXPECT_FALSE(updates.IsOptionalUpdate());
        return isDue;
    };
    EXPECT_EQ((std::vector{asks(), asks(), asks()}), (std::vector{true, true, false}));
    now = now + Hours(24);
    EXPECT_EQ((std::vector{asks(), asks()}), (std::vector{true, false}));
}

TEST_F(Rewards, AnAlbumIsPromotedOnceForEachThreshold) {
    Do("abtest", {"AB_ALBUM_VTR", "0", R"({"songStart": [10, 50, 100]})"});
    std::vector<bool> due;
    for (const int starts : {9, 60, 80, 100, 500}) due.push_back(PromoteAlbumHelper::CheckSongStart("45", starts));
    EXPECT_EQ(due, (std::vector{false, true, false, true, false}));
    EXPECT_FALSE(PromoteAlbumHelper::IsActive("46"));

    Do("abtest", {"AB_ALBUM_VIP", "0", R"({"url": "https://a.test/46.tsv"})"});
    EXPECT_EQ(PromoteAlbumHelper::SheetUrl(), "https://a.test/46.tsv") << "45 has none";
    Do("abtest", {"AB_ALBUM_VTR", "0", R"({"url": "https://a.test/45.tsv"})"});
    EXPECT_EQ(PromoteAlbumHelper::SheetUrl(), "https://a.test/45.tsv");
}

}  // namespace
