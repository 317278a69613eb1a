// One whole play, as the buses and analytics tell it.
#include <sstream>

#include "PlayCourse.h"

using namespace game;

namespace {

// Each line is the beginning of one of the journal's.
constexpr std::string_view kCourse = R"(
message  LoadToGameplay
scene    GamePlay
analytics get_midi_start
analytics get_midi_success_s3
analytics parse_midi_start
analytics parse_midi_success
signal   MidiParsedSignal
analytics get_mp3_start
analytics get_mp3_success_s3
signal   TilesetAppliedSignal
analytics song_ap
signal   ArtistCollectionGameplaySetupSignal
signal   ShowTutorialRequestSignal
signal   GameplayReadySignal
analytics loading_result
message  GameplaySetupCompleted
signal   GamePlayStartSignal
message  MoodChange
analytics song_start
analytics content_playback_session_start
message  MoodChange
message  ActionPhaseBG
message  MoodChange
message  ActionPhaseBG
analytics song_end
message  MoodChange
message  ActionPhaseBG
signal   PerfectLineSnapSignal
analytics content_playback_session_end
analytics screen_view screen_view=endless_mode
analytics song_endless_mode_impression
analytics multi_diff_popup_impression
analytics song_endless_mode
message  EndGame
quest    11
quest    13
analytics content_playback_session_end
property Songend=1
analytics song_result
scene    ResultUI
)";

// The journal in the words of the course: every line that the course knows, as often as it came, and no other. So one
// that is missing, doubled or out of place is seen, and what is new in the game disturbs nothing.
std::string Told() {
    std::set<std::string> known;
    std::istringstream course{std::string(kCourse)};
    for (std::string step; std::getline(course, step);) {
        if (!step.empty()) known.insert(step);
    }
    std::string told = "\n";
    for (const std::string& line : engine::TheJournal().Lines()) {
        const std::string what = line.substr(line.find_first_not_of(" 0123456789.")) + " ";
        const auto step = std::ranges::find_if(known, [&](const auto& one) { return what.starts_with(one + " "); });
        if (step != known.end()) told += *step + "\n";
    }
    return told;
}

}  // namespace

TEST_F(PlayCourse, IsToldInOrderFromTheChoiceToTheResult) {
    Open();
    ASSERT_TRUE(Until(&Ready));
    Frames();  // what was announced is told with the next one
    StartByItself();
    ASSERT_TRUE(Until([] { return IsAt(Scenes::ResultUI); }, 30));
    Frames();
    EXPECT_EQ(Told(), kCourse);
    EXPECT_EQ(CountOf("enter_endless=no_option"), 1);
    EXPECT_EQ(TheCounter().perfect, kBeats);
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    EXPECT_EQ(record->star, 3);
    EXPECT_EQ(record->playedCount, 1);  // though the end of the round and the result screen both store it
}
