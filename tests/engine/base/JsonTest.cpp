#include "engine/base/json/Json.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

using namespace engine;

namespace {

enum class Lane { Left = -1, Middle, Right = 7 };
DESCRIBED_ENUM(Lane, Left, Middle, Right)

struct Note {
    float at = 0;
    Lane lane = Lane::Middle;
    DESCRIBED(Note, at, (lane, "l"))
};
struct Reward {
    virtual ~Reward() = default;
    int amount = 1;
    DESCRIBED(Reward, amount)
};
struct SongReward : Reward {
    std::string song;
    DESCRIBED(SongReward, song)
};

class Song {
public:
    int id = 0;
    std::string title = "untitled";
    std::optional<std::string> singer;
    std::vector<Note> notes;
    std::vector<int> stars = {1, 2};
    std::vector<int> fixed = {1, 2};
    std::map<Lane, int> hits = {{Lane::Left, 1}};
    std::shared_ptr<Reward> reward;
    std::array<std::int8_t, 3> moods{};
    Vec3 place{0};
    Color tint;
    std::shared_ptr<Json> extra;
    std::string secret = "kept", total;
    int Level() const { return level_; }
    void SetLevel(int level) {
        if (level < 0) throw std::invalid_argument("a level below 0");
        level_ = level;
    }
    void AfterReading() { total = title + "/" + std::to_string(notes.size()); }

private:
    int level_ = 3;

    DESCRIBED(Song, (id, Mark::Also("ID")), title, singer, notes, stars, (fixed, Mark::Replaced), hits, reward, moods,
              place, tint, extra, (secret, Mark::LeftOut), (total, Mark::WriteOnly),
              (Level, Sets(&Song::SetLevel), "level"))
};

struct Mover {
    float speed = 1;
    Ref<Object> target;
    std::vector<Ref<Object>> others;
    DESCRIBED(Mover, speed, target, others)
};
struct Points {
    int points = 0;
    int Double() { return points * 2; }
    DESCRIBED(Points, points, Double)
};
struct Score : Points {  // its table of virtual functions comes first
    virtual ~Score() = default;
    int best = 0;
    DESCRIBED(Score, best)
};

Song Read(std::string_view text, const JsonProfile& profile = kFillingJson) {
    Song song;
    const Problems problems = ReadJson(song, text, profile);
    EXPECT_EQ(ToText(problems), "");
    return song;
}

TEST(Json, ReadsRecordsWithAllTheirKindsOfMembers) {
    const Song song = Read(R"({
        "ID": 4, "title": "Für Elise \u266a", "unknown": {"deep": [1, {"x": 2}]}, "singer": null, "secret": "no", "total": "no",
        "notes": [{"at": 0.1, "l": 7}, {"l": "Left", "at": 2}],
        "hits": {"Right": 3, "0": 2}, "moods": [1, -2], "reward": {"amount": 5},
        "place": [1, 2.5, -3], "tint": "#FF4FA3", "extra": {"b": 1, "a": [null, 1.5]}, "level": 9 })");  // a comment
    EXPECT_EQ(song.id, 4);
    EXPECT_EQ(song.title, "Für Elise ♪");
    EXPECT_FALSE(song.singer);
    ASSERT_EQ(song.notes.size(), 2u);
    EXPECT_EQ(song.notes[0].at, 0.1f);
    EXPECT_EQ(song.notes[0].lane, Lane::Right);
    EXPECT_EQ(song.notes[1].lane, Lane::Left);
    EXPECT_EQ(song.hits, (std::map<Lane, int>{{Lane::Left, 1}, {Lane::Middle, 2}, {Lane::Right, 3}}));
    EXPECT_EQ(song.moods, (std::array<std::int8_t, 3>{1, -2, 0}));
    EXPECT_EQ(song.reward->amount, 5);
    EXPECT_EQ(song.place, Vec3(1, 2.5f, -3));
    EXPECT_EQ(song.tint, Color::FromHex("FF4FA3"));
    EXPECT_EQ(song.extra->dump(), R"({"b":1,"a":[null,1.5]})");
    EXPECT_EQ(song.secret, "kept");
    EXPECT_EQ(song.total, "Für Elise ♪/2");
    EXPECT_EQ(song.Level(), 9);
}

TEST(Json, ProfilesDecideWhatIsTakenAndWhatStays) {
    EXPECT_EQ(Read(R"({"stars": [3], "fixed": [3]})").stars, (std::vector{1, 2, 3}));
    EXPECT_EQ(Read(R"({"stars": [3], "fixed": [3]})").fixed, std::vector{3});
    EXPECT_EQ(Read(R"({"stars": [3]})", kReplacingJson).stars, std::vector{3});
    EXPECT_EQ(Read(R"({"hits": {"Right": 3}})", kReplacingJson).hits, (std::map<Lane, int>{{Lane::Right, 3}}));
    EXPECT_EQ(Read(R"({"hits": {"Right": 3}})", kPlainJson).hits.size(), 1u);  // as it was
    EXPECT_EQ(Read(R"({"TITLE": 12, "id": " 7 "})").title, "12");
    EXPECT_EQ(Read(R"({"TITLE": 12, "id": " 7 "})").id, 7);
    EXPECT_EQ(Read(R"({"title": null, "stars": null})").title, "");
    EXPECT_EQ(Read(R"({"title": null, "stars": null})").stars.size(), 0u);
    EXPECT_EQ(Read(R"({"title": null, "Title": "x"})", kPlainJson).title, "untitled");
}

TEST(Json, NamesFileAndPlaceOfWhatIsWrong) {
    struct Case {
        const char *text, *problem;
    };
    const Case cases[] = {
        {R"({"notes": [{}, {"at": {}}], "id": 5})", "s.json:/notes/1/at expected a number, found an object"},
        {R"({"id": 3000000000})", "s.json:/id the number is too large for it"},
        {R"({"id": 1.5})", "s.json:/id expected a whole number"},
        {R"({"moods": [1, 2, 3, 4]})", "s.json:/moods more than 3 values"},
        {R"({"notes": [{"l": "Up"}]})", "s.json:/notes/0/l no such Lane: Up"},
        {R"({"hits": {"Up": 1}})", "s.json:/hits/Up no such Lane: Up"},
        {R"({"level": -1})", "s.json:/level a level below 0"},
        {R"({"tint": "blue"})", "s.json:/tint not a colour: blue"},
        {"[1]", "s.json: expected an object, found a list"},
    };
    for (const Case& c : cases) {
        Song song;
        EXPECT_EQ(ToText(ReadJson(song, c.text, kFillingJson, "s.json")), c.problem);
        EXPECT_EQ(song.id, 0);
    }
    Song song;
    EXPECT_TRUE(
        ToText(ReadJson(song, "{\"id\": 1,\n oops}", kFillingJson, "s.json")).starts_with("s.json: line 2, column"));
    EXPECT_NE(ToText(ReadJson(song, std::string(100000, '['))), "");
    EXPECT_EQ(song.id, 0);
}

TEST(Json, OneBadValueMaySpoilOnlyItsField) {
    JsonProfile profile = kFillingJson;
    profile.failWhole = false;
    Song song;
    const Problems problems =
        ReadJson(song, R"({"title": [], "singer": {}, "reward": 3, "notes": [{"at": "x", "l": 7}], "id": 5})", profile);
    EXPECT_EQ(problems.size(), 4u);
    EXPECT_EQ(song.title, "untitled");
    EXPECT_FALSE(song.singer);
    EXPECT_FALSE(song.reward);
    EXPECT_EQ(song.notes.at(0).lane, Lane::Right);
    EXPECT_EQ(song.id, 5);
}

TEST(Json, WritesWhatItCanReadAgain) {
    Song song;
    song.title = "\"Moon\"\n♪\xff";
    song.notes = {{0.1f, Lane::Right}, {3, Lane::Left}};
    auto reward = std::make_shared<SongReward>();
    reward->song = "ode";
    song.reward = reward;
    song.extra = std::make_shared<Json>(Json{{"z", 1.0f}, {"a", Json::array()}});
    const std::string text = WriteJson(song);
    EXPECT_EQ(text,
              "{\"id\":0,\"title\":\"\\\"Moon\\\"\\n♪\xEF\xBF\xBD\",\"singer\":null,"
              "\"notes\":[{\"at\":0.1,\"l\":7},{\"at\":3.0,\"l\":-1}],\"stars\":[1,2],\"fixed\":[1,2],"
              "\"hits\":{\"Left\":1},\"reward\":{\"amount\":1,\"song\":\"ode\"},\"moods\":[0,0,0],"
              "\"place\":{\"x\":0.0,\"y\":0.0,\"z\":0.0},\"tint\":{\"r\":1.0,\"g\":1.0,\"b\":1.0,\"a\":1.0},"
              "\"extra\":{\"z\":1.0,\"a\":[]},\"total\":\"\",\"level\":3}");
    EXPECT_EQ(Read(text, kReplacingJson).notes.at(0).at, 0.1f);
    EXPECT_EQ(WriteJson(song.notes, JsonForm::Indented),
              "[\n  {\n    \"at\": 0.1,\n    \"l\": 7\n  },\n  {\n    \"at\": 3.0,\n    \"l\": -1\n  }\n]");
    const std::string plain = WriteJson(song, JsonForm::Compact, JsonDialect::Plain);
    EXPECT_NE(plain.find("\"singer\":\"\""), plain.npos);
    EXPECT_EQ(plain.find("hits"), plain.npos);
    EXPECT_EQ(plain.find("level"), plain.npos);
}

TEST(Json, LeavesReferencesOfTemplatesToTheirReader) {
    Problems problems;
    const Json json = ParseJson(R"({"speed": "2", "target": "../Goal", "others": [null, "A"], "speeed": 1})", problems);
    std::string seen;
    Mover mover;
    ReadValue(
        TypeOf<Mover>(), &mover, json, problems,
        [&](const Type& type, void* to, const Json& value, std::string_view where) {
            EXPECT_EQ(type.target, "engine::Object");
            EXPECT_TRUE(to == &mover.target || to == &mover.others[0] || to == &mover.others[1]);
            seen += std::string(where) + "=" + value.dump() + " ";
        },
        "menu.json:/Mover");
    EXPECT_EQ(seen,
              "menu.json:/Mover/target=\"../Goal\" menu.json:/Mover/others/0=null menu.json:/Mover/others/1=\"A\" ");
    EXPECT_EQ(
        ToText(problems),
        "menu.json:/Mover/speed expected a number, found a text\nmenu.json:/Mover/speeed no such member of Mover");
}

TEST(Json, FindsMembersOfABaseWhereverItLies) {
    Score score;
    EXPECT_EQ(ToText(ReadJson(score, R"({"points": 4, "best": 9})")), "");
    EXPECT_EQ(score.points, 4);
    EXPECT_EQ(score.best, 9);
    EXPECT_EQ(TypeOf<Score>().Method("Double")->Call(&score, {}).Int(), 8);
}

}  // namespace
