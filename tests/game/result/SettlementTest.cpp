#include <fstream>

#include "../player/PlayerRun.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/FileUtilities.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/AfterPlay.h"
#include "game/result/ISongResultProcessor.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultQueries.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {
namespace {

struct CoinPerNewStar : ICurrencyCalculator<SongResultProcessedData> {
    int Calcuate(const SongResultProcessedData& result) const override {
        return result.NewStarCount + result.NewCrownCount;
    }
};

struct Settlement : PlayerRun {
    Settlement() { Build(); }
    void Build() {
        ContainerBuilder builder;
        RegisterSignalBus(builder);
        DeclareSignal<SongResultProcessedSignal>(builder);
        DeclareSignal<ModifyCurrencySignal<CurrencyType>>(builder);
        builder.Register<CoinPerNewStar>(Lifetime::Singleton).As<ICurrencyCalculator<SongResultProcessedData>>();
        scope = builder.Build();
        scope->Resolve<SignalBus>().Subscribe<ModifyCurrencySignal<CurrencyType>>(
            [this](const ModifyCurrencySignal<CurrencyType>& coins) { paid.push_back(coins.Amount); });
        BeginPlay();
    }
    void Restart() {
        scope = nullptr;
        NextRun();
        song = Catalogue(1).front();
        Build();
    }
    void BeginPlay() {
        Global().SetCurrentSongPlay(song);
        TheCounter() = {};
    }
    static void Reach(int stars, int score) {
        TheCounter().star = stars;
        TheCounter().score = score;
    }
    static PlayerSongModel Record() { return *Player().GetPlayerSongData("1"); }

    SongPtr song = Catalogue(1).front();
    std::shared_ptr<Container> scope;
    std::vector<int> paid;
};

TEST_F(Settlement, SeveralRoundsAndSeveralScreensPayOnePlay) {
    Reach(3, 500);
    SongResultProcessor().Process(ResultContextOfPlay());  // the first round is stored before the next begins
    Reach(5, 1400);
    const PlaySettlement first = SettlePlay(scope.get()), again = SettlePlay(scope.get());
    EXPECT_EQ(paid, std::vector{5});
    EXPECT_TRUE(first.isFresh && first.data.IsNewHigh);
    EXPECT_EQ(std::pair(again.isFresh, again.coins), std::pair(false, 5));
    const PlayerSongModel record = Record();
    EXPECT_EQ(std::tuple(record.star, record.crown, record.score, record.playedCount), std::tuple(3, 2, 1400, 1));
}

TEST_F(Settlement, AStoredRoundIsPaidHoweverThePlayEnds) {
    Reach(2, 400);
    StoreRound(scope.get());
    Reach(3, 500);
    StoreRound(scope.get());
    EXPECT_TRUE(paid.empty()) << "the play still goes on";

    Restart();  // the game was killed at "Once more?"
    SettleAtHome(scope.get());
    SettleAtHome(scope.get());
    EXPECT_EQ(paid, std::vector{3});

    Reach(4, 600);
    StoreRound(scope.get());
    BeginPlay();  // another song came in between
    Reach(5, 700);
    StoreRound(scope.get());
    EXPECT_EQ(paid, (std::vector{3, 1}));
    Restart();
    BeginPlay();
    Reach(6, 800);
    StoreRound(scope.get());
    SettleAtHome(scope.get());  // the player left without a result
    EXPECT_EQ(paid, (std::vector{3, 1, 1, 1}));
    Reach(6, 900);  // and nothing of that play comes later
    StoreRound(scope.get());
    SettlePlay(scope.get());
    SettleAtHome(scope.get());
    EXPECT_EQ(paid, (std::vector{3, 1, 1, 1}));
}

// Its copy must know no less, and nothing that was paid since.
TEST_F(Settlement, WhatIsOwedIsPaidOnceThoughItsFileIsDamaged) {
    engine::LogCapture log;
    const auto damageItAndRestart = [this] {
        engine::TheFileWriter().Flush();
        std::ofstream(folder + "/UnpaidPlay") << "?";
        Restart();
        engine::TheDataFolder().Lock();
        SettleAtHome(scope.get());
    };
    engine::TheDataFolder().Lock();
    Reach(2, 400);
    StoreRound(scope.get());
    damageItAndRestart();
    EXPECT_EQ(paid, std::vector{2});
    damageItAndRestart();
    EXPECT_EQ(paid, std::vector{2});
}

TEST_F(Settlement, AWorsePlayKeepsTheRecordAndEarnsNothingNew) {
    Reach(3, 500);
    SettlePlay(scope.get());
    BeginPlay();
    Reach(2, 300);
    const PlaySettlement worse = SettlePlay(scope.get());
    EXPECT_FALSE(worse.data.IsNewHigh);
    EXPECT_EQ(std::pair(worse.data.NewStarCount, worse.data.FinalScore), std::pair(0, 300));
    EXPECT_EQ(paid, (std::vector{3, 0}));
    EXPECT_EQ(Record().score, 500);
}

// A kill after the coins must not find the stars still unearned.
TEST_F(Settlement, TheRecordIsOnTheDiskBeforeAnythingIsPaid) {
    bool isStored = false;
    scope->Resolve<SignalBus>().Subscribe<SongResultProcessedSignal>([&](const SongResultProcessedSignal&) {
        const std::string file = FileUtilities::DecodeData(FileUtilities::LoadFile("ProfileService").value_or(""));
        isStored = file.find("4711") != std::string::npos;
    });
    Reach(1, 4711);
    SettlePlay(scope.get());
    EXPECT_TRUE(isStored);
}

TEST_F(Settlement, AskingForTheBestCountsThePlayOnce) {
    Reach(2, 500);
    EXPECT_TRUE(ResultQueries::IsNewHighScore());
    EXPECT_EQ(SettlePlay(scope.get()).coins, 2);
    BeginPlay();
    Reach(1, 300);
    const auto [isNewHigh, highScore] = ResultQueries::CheckAndUpdateScore();
    EXPECT_EQ(std::tuple(isNewHigh, highScore, Record().playedCount), std::tuple(false, 500, 2));
}

TEST_F(Settlement, TheNextSongForAKidIsOneNeverPlayed) {
    const SongList songs = Catalogue(4);
    SettlePlay(scope.get());
    EXPECT_EQ(ResultQueries::GetNextSongForKid(), songs[1]);
    Service().BackupSong = SongPage{.title = {}, .songs = {songs[2], songs[0], songs[3]}};
    EXPECT_EQ(ResultQueries::GetNextSongForKid(), songs[3]);
}

TEST_F(Settlement, ExperienceIsDoubledForTheMinutesOfAnOffer) {
    EXPECT_FALSE(ResultQueries::ProgressDoubleExp());
    engine::ThePreferences().SetText("CACHE_DOUBLE_EXP_MAR1", std::to_string(Global().GetCurrentUTCTime().ticks));
    EXPECT_TRUE(ResultQueries::ProgressDoubleExp());
    now = now + engine::TimeSpan::FromMinutes(31);
    EXPECT_FALSE(ResultQueries::ProgressDoubleExp());
}

TEST_F(Settlement, TheTimeOfPlaysAddsUp) {
    NoctaviaGameplayData::Instance().timeInGamePlay = 30;
    ClosePlay();
    ClosePlay();                                                               // by another screen
    EXPECT_FLOAT_EQ(engine::ThePreferences().Float("INC_TIME_GAMEPLAY"), 31);  // it begins with 1
}

TEST_F(Settlement, AccuracyWeighsTheJudgementsAndNeedsNoScope) {
    Counter& play = TheCounter();
    EXPECT_EQ(SongResultProcessor().Process(ResultContextOfPlay()).Accuracy, 0);
    play.perfect = 5, play.great = 2, play.good = 2, play.bad = 1, play.tile_hit = 10;
    EXPECT_FLOAT_EQ(SettlePlay(nullptr).data.Accuracy, 75);
    play.tile_hit = 8;  // two held tiles were refused as hits, and judged all the same
    EXPECT_FLOAT_EQ(SongResultProcessor::CalculateAccuracy(), 75);
}

}  // namespace
}  // namespace game
