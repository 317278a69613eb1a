// The lava quest's calendar, songs and rewards. A quest lasts a day and rests for two.
#include <fstream>

#include "../player/PlayerRun.h"
#include "engine/files/Resources.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

struct LavaQuest : PlayerRun {
    LavaQuest() {
        std::filesystem::create_directories(folder + "/own");
        std::ofstream sheet(folder + "/own/tutorial_songdata.tsv");
        sheet << "ID\tSongName\tDifficulty\n";
        for (int id = 1; id <= 12; ++id) sheet << id << "\tSong\tEasy\n";
        sheet.close();
        model = {.CountSongStart = 3, .IsFirstTimePlayer = false, .State = LavaQuestState::Cooldown};
        Begin();
    }
    void Begin() {
        engine::TheResources().AddRoot(folder + "/own");
        FeatureRemoteConfig::Instance().TakeOver({});
        Settle("'CooldownHours': 48");
        for (const SongPtr& song : Catalogue(12)) song->levelUnlock = static_cast<int>(UnlockKind::Video);
        if (std::exchange(isNew, false)) GenericSaveLoad::SaveObjectToFile(model, LavaQuestService::DATA_KEY);
        ContainerBuilder builder;
        RegisterSignalBus(builder);
        DeclareSignal<EventSongResultSignal>(builder);
        DeclareSignal<SongResultCardOnAnimationComplete>(builder);
        DeclareSignal<ModifyCurrencySignal<CurrencyType>>(builder);
        scope = builder.Build();
        bus = &scope->Resolve<SignalBus>();
        bus->Subscribe<ModifyCurrencySignal<CurrencyType>>([this](const auto& signal) { coins += signal.Amount; });
        quest = std::make_shared<LavaQuestService>(*bus, *scope, catalog, nullptr);
        quest->OnEventStart += [this] { told += "S"; };
        quest->OnEventEnd += [this](bool complete) { told += complete ? "C" : "T"; };
        quest->Start();
        for (int i = 0; i < 600 && !quest->IsInitialized(); ++i) Frames();
        Frames(2);
    }
    void NextRun() {  // killed, not quitted
        quest.reset();
        scope.reset();
        PlayerRun::NextRun();
        Begin();
    }
    ~LavaQuest() override {
        quest->Dispose();
        quest.reset();
        scope.reset();
    }
    void Return() {  // from the small games, which end the game's scope
        quest->Dispose();
        quest.reset();
        scope.reset();
        Begin();
    }
    void Settle(const std::string& more) {
        Do("feature",
           {"LavaQuestConfig",
            "{'enabled': true, 'config': {'EventDurationHours': 24, 'TotalMilestones': 5, 'MilestoneRewards': "
            "[{'MilestoneIndex': 2, 'Rewards': [{'Amount': 100}]}, {'MilestoneIndex': 5, 'Rewards': "
            "[{'Amount': 7}]}], 'GrandReward': {'Rewards': [{'Amount': 300}, {'RewardType': 1, 'Amount': "
            "2}]}, " +
                more + "}}"});
        Do("feature", {"CurrencyConfig", "{'enabled': true}"});
    }
    const LavaQuestModel& Model() const { return quest->CurrentModel(); }
    void Pass(double hours) {
        now = now + engine::TimeSpan::FromHours(hours);
        Frames(130);
    }
    void Play(int stars) {
        Global().SetSongToPlay(quest->GetCurrentSong(Model().CurrentMilestone), "", GAME_PLAY_MODE::LAVA_QUEST, "");
        quest->BeginSong();
        End(stars);
    }
    void End(int stars) {
        EventSongResultSignal signal;
        signal.ResultContext.Star = stars;
        bus->Fire(signal);
    }

    LavaQuestModel model;
    bool isNew = true;
    HandleFeatureCatalog catalog{{}, nullptr};
    std::shared_ptr<Container> scope;
    SignalBus* bus = nullptr;
    std::shared_ptr<LavaQuestService> quest;
    std::string told;
    int coins = 0;
};

}  // namespace

TEST_F(LavaQuest, RunsFromTheFirstVisitAndRestsAfterItsEnd) {
    EXPECT_EQ(Model().State, LavaQuestState::WaitingForScreenEntry);
    EXPECT_EQ(Model().SessionId, 1);
    Pass(100);
    EXPECT_FALSE(quest->IsRunning());
    quest->OnScreenFirstEntered();
    EXPECT_EQ(quest->GetTimeRemainingSec(), 24 * 3600);
    Pass(25);
    EXPECT_EQ(Model().State, LavaQuestState::Cooldown);
    EXPECT_EQ(quest->CooldownEnd(), Model().EndTime + Hours(48));
    Pass(46);
    EXPECT_TRUE(quest->IsCooldownActive());
    Pass(2);
    EXPECT_EQ(Model().SessionId, 2);
    EXPECT_EQ(told, "STS");
}

TEST_F(LavaQuest, EndsAndBeginsWhileTheGameIsClosed) {
    quest->OnScreenFirstEntered();
    now = now + Hours(30);
    NextRun();
    EXPECT_TRUE(quest->IsCooldownActive());
    EXPECT_EQ(Noted("analytics lava_finish"), 0);
    now = now + Hours(500);
    NextRun();
    EXPECT_EQ(Model().State, LavaQuestState::WaitingForScreenEntry);
    EXPECT_EQ(Model().SessionId, 2);
}

TEST_F(LavaQuest, AnAnsweredOfferIsMadeAgainInTheNextRunOnly) {
    quest->ShowPopupComplete();
    Return();
    EXPECT_TRUE(Model().HasShownPopup);
    NextRun();
    EXPECT_FALSE(Model().HasShownPopup);
}

TEST_F(LavaQuest, AWrongCalendarLocksNobodyOut) {
    quest->OnScreenFirstEntered();
    now = now + Hours(24 * 365);
    Frames(130);
    EXPECT_TRUE(quest->IsCooldownActive() || Model().State == LavaQuestState::WaitingForScreenEntry);
    now = now + Hours(-24 * 365);
    Frames(130);
    Pass(49);
    EXPECT_EQ(Model().State, LavaQuestState::WaitingForScreenEntry);
}

// With the calendar, that version set only the end right.
TEST_F(LavaQuest, OneOfAnEarlierVersionMayHaveBegunInTheFuture) {
    const engine::TimeSpan year = Hours(24 * 365);
    for (const engine::TimeSpan late : {engine::TimeSpan(), year}) {
        quest->ChangeModel([&](LavaQuestModel& old) {
            old.State = LavaQuestState::InProgress;
            old.JoinTime = now + year;
            old.EndTime = now + Hours(24) + late;
            old.TotalMilestones = 0;
        });
        Frames(2);
        NextRun();
        Pass(1);
        EXPECT_EQ(quest->GetTimeRemainingSec(), 23 * 3600);
    }
}

TEST_F(LavaQuest, PaysEachLeapOnceWheneverItIsKilled) {
    quest->OnScreenFirstEntered();
    Play(3);
    EXPECT_TRUE(quest->PayForMilestone()->Empty());
    Play(3);
    Frames(2);
    NextRun();
    EXPECT_EQ(Model().CurrentMilestone, 2);
    EXPECT_EQ(quest->PayForMilestone()->Rewards.size(), 1u);
    EXPECT_FALSE(quest->PayForMilestone());
    Frames(2);
    NextRun();
    EXPECT_FALSE(quest->PayForMilestone());
    EXPECT_EQ(coins, 100);
    for (int i = 0; i < 3; ++i) Play(3);
    EXPECT_EQ(quest->PayForMilestone()->SongIds, (std::vector{1, 2}));
    EXPECT_EQ(coins, 400);
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*ConfigManager::Instance().configSongData()->GetSongDataItemById(2)));
    quest->EndEvent(true);
    quest->EndEvent(false);
    EXPECT_TRUE(Model().IsComplete);
    EXPECT_EQ(told, "SC");
}

TEST_F(LavaQuest, ATopThatNobodyHasSeenIsPaidWhenTheTimeIsUp) {
    quest->OnScreenFirstEntered();
    for (int i = 0; i < 5; ++i) Play(3);
    Pass(25);
    EXPECT_EQ(coins, 300);
    EXPECT_EQ(told, "SC");
    EXPECT_EQ(quest->PayForMilestone()->SongIds.size(), 2u);  // the lake may still tell
    EXPECT_EQ(coins, 300);
}

TEST_F(LavaQuest, ALostSongCanBePlayedOnOrGivenUp) {
    quest->OnScreenFirstEntered();
    Play(3);
    quest->PayForMilestone();
    Play(2);
    EXPECT_TRUE(Model().IsFail);
    EXPECT_FALSE(quest->PayForMilestone());
    quest->Revive();
    EXPECT_EQ(Model().CurrentMilestone, 1);
    EXPECT_TRUE(Model().IsCheckingMilestone);
    const std::vector<int> songs = Model().SongList;
    quest->Reset();
    EXPECT_EQ(Model().CurrentMilestone, 0);
    EXPECT_EQ(Model().SongList, songs);
    EXPECT_EQ(Model().SessionId, 1);
}

TEST_F(LavaQuest, ASongCountsOnlyForTheQuestItWasBegunIn) {
    Settle("'CooldownHours': 0");
    quest->OnScreenFirstEntered();
    Global().SetSongToPlay(quest->GetCurrentSong(0), "", GAME_PLAY_MODE::LAVA_QUEST, "");
    quest->BeginSong();
    Pass(25);
    EXPECT_EQ(told, "SST");
    quest->OnScreenFirstEntered();
    End(3);
    EXPECT_EQ(Model().CurrentMilestone, 0);
}

TEST_F(LavaQuest, EachQuestGoesOnInTheSheet) {
    EXPECT_EQ(Model().SongList, (std::vector{1, 2, 3, 4, 5}));
    Settle("'CooldownHours': 0");
    for (int i = 0; i < 2; ++i) {
        quest->OnScreenFirstEntered();
        Pass(25);
    }
    EXPECT_EQ(Model().SongList, (std::vector{11, 12, 1, 2, 3}));
    EXPECT_EQ(quest->GetCurrentSong(-1)->id, 11);
    EXPECT_EQ(quest->GetCurrentSong(99)->id, 3);
    EXPECT_EQ(quest->GetCurrentSong(0)->Types_S(), SongTypes::LAVA_QUEST);
}

TEST_F(LavaQuest, OtherSettingsCountFromTheNextQuestOn) {
    quest->OnScreenFirstEntered();
    for (int i = 0; i < 3; ++i) {
        Play(3);
        quest->PayForMilestone();
    }
    Settle("'EventDurationHours': 1, 'TotalMilestones': 3, 'CooldownHours': 0, 'GrandReward': {}");
    Pass(2);
    EXPECT_EQ(quest->GetTimeRemainingSec(), 22 * 3600);
    EXPECT_EQ(quest->Config().TotalMilestones, 5);
    for (int i = 0; i < 2; ++i) Play(3);
    EXPECT_EQ(quest->PayForMilestone()->SongIds.size(), 2u);
    quest->EndEvent(true);
    EXPECT_EQ(quest->TotalMilestones(), 3);
}

TEST_F(LavaQuest, SettingsWithoutSenseAreBounded) {
    Settle("'TotalMilestones': 50, 'InitialMilestone': 99, 'CooldownHours': 1e30");
    EXPECT_EQ(quest->TotalMilestones(), 5);
    EXPECT_EQ(quest->InitialMilestone(), 4);
    EXPECT_EQ(quest->Config().MilestoneRewards.size(), 1u);  // the last drum has the grand prize alone
    quest->OnScreenFirstEntered();
    quest->EndEvent(false);
    EXPECT_TRUE(quest->IsCooldownActive());
    Do("feature", {"CurrencyConfig", "{'enabled': false}"});
    EXPECT_EQ(quest->Config().GrandReward.Rewards.size(), 1u);
}

TEST_F(LavaQuest, ThePrizePromisesNoMoreSongsThanAreLocked) {
    for (const int left : {1, 0}) {
        Do("own", {std::to_string(left)});
        int promised = 0;
        for (const LavaQuestRewardData& reward : quest->Config().GrandReward.Rewards)
            promised += reward.RewardType == LavaQuestRewardType::Song ? reward.Amount : 0;
        EXPECT_EQ(promised, left);
    }
}

TEST_F(LavaQuest, ADamagedRecordBeginsAnew) {
    quest->Dispose();
    engine::TheDataFolder().Write(LavaQuestService::DATA_KEY, "{\"SessionId\": ");
    Frames(2);
    NextRun();
    EXPECT_EQ(Model().SessionId, 0);
    EXPECT_TRUE(Model().IsFirstTimePlayer);
}
