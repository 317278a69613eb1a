#include <fmt/format.h>
#include <fmt/ranges.h>

#include "TileField.h"
#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Resources.h"
#include "engine/host/Journal.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/devtools/player/ScriptedPlayer.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/session/course/WonRound.h"

using namespace game;

namespace {

// The song that has every kind of tile.
struct WholeSong : TileField {
    WholeSong() {
        const std::string bytes = engine::TheResources().Read("cached_songs/sugar-plum-fairy", ".mid").value();
        MidiNoteGenerator(midi::ChartRules::Current(), GlobalService::Instance())
            .GenerateNotes(
                std::vector<std::uint8_t>(bytes.begin(), bytes.end()), song.get(),
                {.OnComplete = [this](const MidiNoteParserResult& chart) { Prepare(chart.NotesList, 100); }});
        Core().OnTile_Setup += &WholeSong::NoteLooks;
        Frames(2);  // until its messages are delivered
        engine::TheJournal().Keep();
    }
    static void NoteLooks(TileBase& tile) {
        std::vector<std::string> seen;
        for (const engine::SpriteRenderer* part : tile.Owner().GetAllBelow<engine::SpriteRenderer>()) {
            if (part->Active()) seen.push_back(fmt::format("{} {:.2f}", part->Owner().name, part->color.a));
        }
        engine::TheJournal().Note("looks", fmt::format("{}: {}", tile.Owner().name, fmt::join(seen, ", ")));
    }
    // What the journal says of one play, without its times.
    std::vector<std::string> PlayAnew() {
        const std::vector<std::string>& lines = engine::TheJournal().Lines();
        const std::size_t first = lines.size();
        engine::TheRandom().Seed(1);  // lanes and gift boxes are drawn alike
        Core().Signals()->Fire(ReplaySignal());
        Core().ReplayGame();
        Frames(2);
        Core().StartGame();
        while (!Core().isEndLastTile && !Core().isEnded) Frames();
        std::vector<std::string> log{std::to_string(TheCounter().score)};
        for (const std::string& line : std::span(lines).subspan(first)) {
            const std::string text = line.substr(line.find(' ', line.find('.')) + 1);
            // Analytics count the plays, pools grow in the first, and a frame is as long as the machine is busy.
            const bool differs = std::ranges::any_of(
                std::array{"analytics", "sent", "gateway", "property", "message  AnalyticEvent", "frame"},
                [&](const char* kind) { return text.starts_with(kind); });
            if (!differs && !text.ends_with("TileSpawnEvent")) log.push_back(text);
        }
        return log;
    }
};

}  // namespace

// Every other play lets go of what is held, so that tiles go back to their pools in all states.
TEST_F(WholeSong, IsTheSameTenTimesOver) {
    engine::Destroy(*engine::TheWorld().FindAny<WonRound>());  // each play would pay for the one before
    auto& player = Core().Owner().Add<ScriptedPlayer>();
    std::vector<std::string> firsts[2];
    for (int play = 0; play < 10; ++play) {
        player.holds = play % 2 ? 0.6f : 1;
        const std::vector<std::string> log = PlayAnew();
        ASSERT_EQ(lost, 0);
        if (play < 2) firsts[play] = log;
        const std::vector<std::string>& first = firsts[play % 2];
        const auto [was, is] = std::ranges::mismatch(first, log);
        ASSERT_TRUE(was == first.end() && is == log.end())
            << "play " << play << ", line " << is - log.begin() << ": " << (is == log.end() ? "" : *is) << " for "
            << (was == first.end() ? "" : *was);
    }
    EXPECT_NE(firsts[0], firsts[1]);
    EXPECT_TRUE(engine::TheJournal().Has("TileSpam done"));
}

TEST_F(WholeSong, PaysTheSameWhenThumbsChangeOnEachTile) {
    auto& player = Core().Owner().Add<ScriptedPlayer>();
    const std::string exact = PlayAnew().front();
    player.changes = 0.5f;
    EXPECT_EQ(PlayAnew().front(), exact);
    EXPECT_EQ(lost, 0);
}
