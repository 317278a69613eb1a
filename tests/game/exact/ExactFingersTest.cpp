// A player who does everything right never loses, and every first tap is PERFECT.
#include "../charts/MidiWriter.h"
#include "../tiles/TileField.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/devtools/player/ScriptedPlayer.h"
#include "game/player/GlobalService.h"
#include "game/session/losing/OnLoseProcessContext.h"
#include "game/songs/table/BuiltInSongs.h"

using namespace game;

namespace {

struct ExactFingers : TileField, testing::WithParamInterface<std::string> {
    ExactFingers() {
        Core().OnTile_Setup += [this](TileBase& tile) { shown.insert(tile.noteData); };
    }
    void Load(const std::vector<std::uint8_t>& midi) {
        const auto take = [this](const MidiNoteParserResult& chart) {
            if (chart.SpeedTempo && !chart.SpeedTempo->empty()) song->speedByTempo = *chart.SpeedTempo;
            GlobalService::Instance().checkOverlappedNotes = true;
            Prepare(chart.NotesList, chart.NotesList.back()->timeAppear + 10);
        };
        MidiNoteGenerator(midi::ChartRules::Current(), GlobalService::Instance())
            .GenerateNotes(midi, song.get(), {.OnComplete = take});
        ASSERT_FALSE(Core().noteDatas().empty());
    }

    void PlayUntil(double partOfRound) {
        const double end = partOfRound * Core().noteDatas().back()->timeAppearScaleApplied / Core().CurrentScale();
        while (!Core().isEnded && !Core().isEndLastTile && Core().elapsedTime < end) Frames();
    }

    void LoseAndRevive(ScriptedPlayer& player) {
        player.SetEnabled(false);
        PlayUntil(2);
        player.SetEnabled(true);
        ASSERT_EQ(std::exchange(lost, 0), 1);
        const auto due = std::ranges::find_if(Core().activeTiles, [](const auto& tile) { return !tile->isHit; });
        Core().SetRewindContext({*due, *due, true, ""});
        Core().Continue();
        Core().StartRewind();
        for (int frame = 0; frame < 300 && !Core().isPlaying; ++frame) Frames();
    }

    void PlayThreeRounds() {
        ScriptedPlayer& player = Core().Owner().Add<ScriptedPlayer>();
        NoteHitPrecisionLogic::OnHitPrecisionDetermined() += [](int lane, HitPrecision hit) {
            EXPECT_EQ(hit, HitPrecision::PERFECT) << "lane " << lane << " at " << Where();
        };
        Frames(2);
        ASSERT_TRUE(Core().StartGame());
        for (int round = 0; round < 3; ++round) {
            if (round == 1) {
                PlayUntil(0.55);
                LoseAndRevive(player);
            }
            PlayUntil(2);
            ASSERT_EQ(lost, 0) << Where();
            ASSERT_EQ(player.lostTaps, 0) << Where();
            Core().Stop();
            if (round < 2) Core().RestartLoop();
        }
        EXPECT_GT(hits.size(), 2 * Core().noteDatas().size() * 9 / 10);
        for (const NotePtr& note : Core().noteDatas()) {
            EXPECT_TRUE(shown.contains(note)) << "no tile for lane " << note->laneIndex << " at " << note->timeAppear;
        }
    }

    std::set<NotePtr> shown;  // those that got a tile
    static std::string Where() {
        return std::to_string(Core().elapsedTime * Core().CurrentScale()) + " s of round " +
               std::to_string(Core().currentLoop + 1);
    }
};

std::vector<std::string> AllCharts() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator("build/resources/cached_songs")) {
        const std::string name = file.path().stem();
        const bool isOfAnotherGame = name.find('.') != name.npos && !name.ends_with(".hard");  // "habanera.vellotap"
        if (file.path().extension() == ".mid" && !isOfAnotherGame) names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}

}  // namespace

TEST_P(ExactFingers, HitEveryTileOfThreeRoundsWithARevive) {
    song = FindBuiltInSong(GetParam());
    ASSERT_TRUE(song);
    const std::string bytes = engine::TheResources().Read("cached_songs/" + GetParam(), ".mid").value();
    Load({bytes.begin(), bytes.end()});
    PlayThreeRounds();
}

TEST_F(ExactFingers, FollowAChangeOfTempoThroughARevive) {
    MidiWriter chart;
    chart.Track("conductor").Tempo(0, 650'000).Tempo(60 * 480, 400'000).Track("main2");
    for (int i = 0; i < 150; ++i) chart.Notes({{96 + i % 4, 60, i * 480, i * 480 + 100}});
    song->noteTimeUnit = 325;
    Load(chart.Bytes());
    ASSERT_EQ(song->speedByTempo.size(), 2u);
    PlayThreeRounds();
}

TEST_F(ExactFingers, FindANoteThatTheChartPutsBesideTheLanes) {
    MidiWriter chart;
    chart.Track("conductor").Tempo(0, 500'000).Track("main2");
    for (int i = 0; i < 40; ++i) chart.Notes({{i == 5 ? 60 : i == 9 ? 100 : 96 + i % 4, 60, i * 480, i * 480 + 100}});
    Load(chart.Track("relation").Bytes());
    PlayThreeRounds();
}

TEST_F(ExactFingers, LoseNothingToAStallOfTheMachine) {
    engine::ThePreferences().SetFloat("NORMAL_SYNC", -0.06f);  // calibrated by somebody who taps early
    Begin(Beats(20, 0.5f));
    EXPECT_EQ(Core().DelaySync(), -0.06f);
    ScriptedPlayer& player = Core().Owner().Add<ScriptedPlayer>();
    for (int stall = 0; stall < 8; ++stall) {
        Play(1.13);
        Frames(1, 0.6);
        if (Core().elapsedTime > 0.1)
            EXPECT_NEAR(Core().Sound().GetAudioTime() - Core().DelaySync(), Core().elapsedTime, 0.03);
    }
    PlayUntil(2);
    EXPECT_EQ(lost + player.lostTaps, 0);
    EXPECT_EQ(std::ranges::count(hits, HitPrecision::PERFECT), 20);
}

INSTANTIATE_TEST_SUITE_P(Chart, ExactFingers, testing::ValuesIn(AllCharts()), [](const auto& chart) {
    std::string name = chart.param;
    std::ranges::replace_if(name, [](unsigned char c) { return !std::isalnum(c); }, '_');
    return name;
});
