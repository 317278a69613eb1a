#include <filesystem>

#include "../TestRun.h"
#include "engine/files/FileWriter.h"
#include "game/kit/singletons/SingletonBase.h"
#include "game/kit/utilities/Async.h"
#include "game/kit/utilities/CoroutineHandler.h"
#include "game/kit/utilities/Extensions.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/kit/utilities/NullRefChecker.h"
#include "game/kit/utilities/Reflection.h"
#include "game/kit/utilities/TSVParser.h"
#include "game/kit/utilities/TimeHelper.h"
#include "game/kit/utilities/Validator.h"

using namespace game;

namespace {

struct Utilities : TestRun {
    std::function<void()> Says(char c) {
        return [this, c] { heard += c; };
    }
    std::string heard;
    engine::LogCapture log;
};

struct Row {
    std::string Name;
    int Stars = 0;
    bool Locked = false;
    DESCRIBED(Row, Name, Stars, Locked)
};

class Board : public engine::Component {
public:
    std::vector<Row> rows = {{"Ode", 3, true}, {"Canon", 1, false}};
    engine::Ref<engine::Entity> target;
    int Add(int a, int b) { return a + b; }
    DESCRIBED(Board, rows, target, Add)
};

}  // namespace

TEST_F(Utilities, MembersByName) {
    engine::RegisterType<Board>();
    Board& board = engine::Create("Board").Add<Board>();
    Reflection::SetField(board, "rows.Array.data[1].Stars", "5");
    EXPECT_EQ(board.rows[1].Stars, 5);
    EXPECT_EQ(Reflection::GetField(board, "rows.Array.data[0].Name").Text(), "Ode");
    EXPECT_FALSE(Reflection::HasField(board, "rows.Array.data[2].Name"));
    EXPECT_EQ(Reflection::Invoke(board, "Add", {2, 3}).Int(), 5);
    Reflection::Invoke(board, "Subtract");
    EXPECT_TRUE(log.Has("<Board> does not contain <Subtract>"));
    NullRefChecker::Validate(board);
    EXPECT_TRUE(log.Has("Missing assignment for field: target"));
}

TEST_F(Utilities, DelayedCalls) {
    for (const char c : {'1', '2', '3'}) Async::Call(Says(c), 0);
    EXPECT_EQ(heard, "");
    Frames();
    EXPECT_EQ(heard, "321");  // the newest first

    heard.clear();
    Async::Call(Says('a'), 0.5f, "id");
    Async::Call(Says('b'), 0.5f, "id");
    Async::Call([] { throw std::runtime_error("oh"); }, 0);
    Async::Call(Says('x'), 0.5f)->SetGroup("group");
    Async::Call(Says('r'), 0.1f)->Repeat(2, 0.2f);
    Async::KillGroup("group");
    bool ready = false;
    Async::Wait([&] { return ready; }, Says('w'));
    Frames(10, 0.1);
    EXPECT_EQ(heard, "rrbr");
    ready = true;
    Frames();
    EXPECT_EQ(heard, "rrbrw");
    EXPECT_TRUE(log.Has("oh"));
    CoroutineHandler::CreateCoroutine(Says('c'), 1);
    Frames(11, 0.1);
    EXPECT_EQ(heard, "rrbrwc");
}

TEST_F(Utilities, SheetsBecomeRecords) {
    const auto rows = TSVParser::ParseTSVData<Row>(
        "Name\tStars\t\tLocked\r\n"
        "Ode\t3\tremark\ttrue\r\n"
        "short\t1\r\n"
        "\t\t\t\r\n"
        "Canon\t0\t\tfalse\n");
    ASSERT_TRUE(rows);
    ASSERT_EQ(rows->size(), 2u);
    EXPECT_TRUE(rows->at(0).Name == "Ode" && rows->at(0).Stars == 3 && rows->at(0).Locked);
    EXPECT_TRUE(log.Has("Row 2 has 2 columns but header has 4 columns"));
    EXPECT_TRUE(log.Has("Row 3 is empty"));
    EXPECT_FALSE(TSVParser::ParseTSVData<Row>("Name\tStars\nOde\tabc"));
    EXPECT_FALSE(TSVParser::ParseTSVData<Row>("Name"));
}

TEST_F(Utilities, FilesStayInTheirFolder) {
    FileUtils files;
    EXPECT_EQ(FileNameInUrl("https://a.b/c/songs.txt?v=2", "7"), "songs_v_2_7");
    for (const char* url : {"https://a.b/ProfileService", "https://a.b/..\\ProfileService"})
        EXPECT_EQ(files.GetWritablePathFromUrl(url), folder + "/Downloads/ProfileService");
    const std::string signature(300, 'a');
    const auto signedFile = [&](const char* end) {
        return files.GetWritablePathFromUrl("https://a.b/c?s=" + signature + end);
    };
    EXPECT_TRUE(files.SaveFile("song", signedFile("1"), true));
    engine::TheFileWriter().Flush();
    EXPECT_TRUE(std::filesystem::exists(signedFile("1")));
    EXPECT_NE(signedFile("1"), signedFile("2"));
    EXPECT_EQ(files.SanitizeFileName("a//b/..."), "a_b_");
    EXPECT_EQ(files.SanitizeFileName("a.b.."), "a.b_");
    EXPECT_TRUE(files.SaveFile("text", "../../outside")->starts_with(folder));
    EXPECT_EQ(files.LoadFile("outside"), "text");
    const std::string from = folder + "/from", to = folder + "/to";
    files.SaveFile("1", from + "/deep/one", true);
    files.DirectoryCopy(from, to, false);
    EXPECT_EQ(files.LoadFile(to + "/deep/one", true), "1");
    files.SaveFile("2", from + "/deep/one", true);
    files.DirectoryCopy(from, to, false);
    EXPECT_EQ(files.LoadFile(to + "/deep/one", true), "1");
    files.DirectoryCopy(from, to, true);
    EXPECT_EQ(files.LoadFile(to + "/deep/one", true), "2");
}

TEST_F(Utilities, Times) {
    const auto at = [](int day, int hour, int minute) { return engine::DateTime::Of(2024, 3, day, hour, minute); };
    EXPECT_TRUE(TimeHelper::IsNextDay(at(5, 23, 59), at(6, 0, 1)));
    EXPECT_FALSE(TimeHelper::IsNextDay(at(5, 0, 1), at(5, 23, 59)));
    EXPECT_EQ(TimeHelper::ConvertStringToDate("2024/3/5", '/'), at(5, 0, 0));
    EXPECT_EQ(TimeHelper::ConvertStringToDate("2024/2/30", '/').Year(), 1970);
    EXPECT_EQ(TimeHelper::ConvertStringToDate("2024/3", '/').Year(), 1970);
    EXPECT_EQ(TimeHelper::GetDifferenceDayBetweenTimestampsWithNow("no number"), 0);
    const std::int64_t before = (engine::DateTime::Now() - engine::TimeSpan::FromHours(36)).ticks;
    EXPECT_EQ(TimeHelper::GetDifferenceDayBetweenTimestampsWithNow(before), 1);
    EXPECT_EQ(StartOfWeek(at(6, 12, 0), 1), at(4, 0, 0));  // a Wednesday
    EXPECT_EQ(StartOfWeek(at(4, 12, 0), 1), at(4, 0, 0));
}

TEST_F(Utilities, ChainsEndAtTheFirstFailure) {
    struct AtLeast : Validator<int> {
        explicit AtLeast(int l) : least(l) {}
        ValidationResult DoValidate(const int& input) override {
            ++asked;
            return input >= least ? ValidationResult::Success()
                                  : ValidationResult::Fail("below " + std::to_string(least));
        }
        int least, asked = 0;
    } one(1), two(2), three(3);
    const auto chain = BuildChain<int>({&one, &two, &three});
    EXPECT_TRUE(chain->Validate(3).IsValid);
    EXPECT_EQ(chain->Validate(1).ErrorMessage, "below 2");
    EXPECT_EQ(three.asked, 1);
}

TEST_F(Utilities, SingletonsMakeRoom) {
    struct One : SingletonBase<One> {
        void OnInstantiate() override { number = ++made(); }
        static int& made() {
            static int count = 0;
            return count;
        }
        int number = 0;
    };
    EXPECT_EQ(One::Instance().number, 1);
    EXPECT_EQ(One::Instance().number, 1);
    One::Instance().Dispose();
    EXPECT_EQ(One::Instance().number, 2);
}
