/*
 * Tries the helpers under the game one by one: tables and texts, remote values, web answers,
 * states and placement. The text and table helpers are called directly, while what needs the
 * world, the web or stored preferences first gets a headless host with an empty scene, which must
 * live as long as the test uses them. Two small described records receive values by field name, as
 * the game's own do. Web requests go to a transport that answers from a fixed map, so the host
 * only has to run on a little before a result can be read.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/web/Web.h"
#include "game/safemode/vellotap/data/CSVReader.h"
#include "game/safemode/vellotap/data/DataUtils.h"
#include "game/safemode/vellotap/kit/PlaceExtensions.h"
#include "game/safemode/vellotap/kit/StateManager.h"
#include "game/safemode/vellotap/kit/StringExtensions.h"
#include "game/safemode/vellotap/services/RemoteConfig.h"
#include "game/safemode/vellotap/services/web/BrindleAPI.h"

using namespace game::vellotap;

namespace {

// The names given to DESCRIBED are the ones the table's heading has to use, since columns find
// their fields by name.
struct Prize {
    std::string name;
    int count = 0;
    float weight = 0;
    bool rare = false;
    Currency price = Currency::NONE;
    DESCRIBED(Prize, name, count, weight, rare, price)
};

// One field for each kind of value that has to pass through the preferences. The order in
// DESCRIBED is also the order in the JSON text that the test compares.
struct Knobs {
    std::string text;
    float number = 0;
    int count = 0;
    bool on = false;
    std::vector<int> list;
    std::int64_t large = 0;
    DESCRIBED(Knobs, text, number, count, on, list, large)
};

// Answers every request by its address.
class Answers final : public engine::Transport {
public:
    explicit Answers(std::map<std::string, std::string> all) : all_(std::move(all)) {}
    // Answers within the call itself. The whole address has to match, query included; any other
    // gets a 404 and no content. The exchange is marked as over last, when status and answer are
    // in place.
    void Send(std::shared_ptr<engine::Exchange> exchange) override {
        const auto found = all_.find(exchange->url);
        exchange->status = found == all_.end() ? 404 : 200;
        exchange->statusLine = found == all_.end() ? "HTTP/1.1 404 Not Found" : "HTTP/1.1 200 OK";
        if (found != all_.end()) exchange->answer = found->second;
        exchange->over = true;
    }

private:
    std::map<std::string, std::string> all_;
};

}  // namespace

TEST(VellotapKit, TablesBecomeRecords) {
    // A quoted cell may hold commas, and a doubled quote in it stands for one. Rows end at a line
    // break or at "||", so this is a heading and two prizes. A price may be a name or a number:
    // GOLD in the first row, 1 for ADS in the second.
    const auto prizes = FileUtils::CSVToObject<Prize>(
        "name,count,weight,rare,price\r\n\"Ball, of \"\"wool\"\"\",3,0.5,1,GOLD||Bell,many,,0,1");
    ASSERT_EQ(prizes.size(), 2);
    EXPECT_EQ(prizes[0].name, "Ball, of \"wool\"");
    EXPECT_EQ(prizes[0].count, 3);
    EXPECT_EQ(prizes[0].weight, 0.5f);
    EXPECT_TRUE(prizes[0].rare);
    EXPECT_EQ(prizes[0].price, Currency::GOLD);
    EXPECT_EQ(prizes[1].count, 0) << "letters are no number";
    EXPECT_EQ(prizes[1].price, Currency::ADS);
    // Letters in a number column give 0, but an unknown name for an enum throws.
    EXPECT_ANY_THROW(FileUtils::CSVToObject<Prize>("price\nSILVER"));
    EXPECT_EQ(FileUtils::ConvertCsvDataToJsonObject("a,b\n1,2"), R"([{"a":"1","b":"2"}])");
    EXPECT_EQ(FileUtils::ConvertGzipBase64ToText(FileUtils::ConvertTextToGzipBase64("wool, wool")), "wool, wool");
    EXPECT_ANY_THROW(FileUtils::ConvertGzipBase64ToText("d29vbA=="));
}

TEST(VellotapKit, TextsAndTheirLetters) {
    using Text = StringExtensions;
    EXPECT_EQ(Text::TruncateString("Shine", 5), "Shine");
    // Letters are counted, not bytes: "Ü" takes two bytes and still counts as one.
    EXPECT_EQ(Text::TruncateString("Übung", 2), "Üb...");
    // A letter after a space is raised and the others are lowered. The apostrophe starts no new
    // word, so the s in "it's" stays small.
    EXPECT_EQ(Text::FirstCharToUpper("hELLO wORLD, élan 🎵 it's"), "Hello World, Élan 🎵 It's");
    // Entries are trimmed, and empty or repeated ones are dropped; the second "a" goes although a
    // space follows it.
    EXPECT_EQ(Text::ToList(" a, b,,a ,c"), (std::vector<std::string>{"a", "b", "c"}));
    EXPECT_EQ(Text::SplitWords("Hi there"), (std::vector{Text::Base64Encode("hi"), Text::Base64Encode("there")}));
    EXPECT_EQ(Text::ToDouble("3,5"), 3.5);
    // The last two digits are the alpha: 0x80 is 128, and 128 / 255 is about 0.502.
    EXPECT_NEAR(Text::ToColor("#FF000080").a, 0.502, 0.001);
    EXPECT_EQ(Text::ToColor("0x00FF00").g, 1);
    // A single entry that is no number costs the whole array, not just its own place.
    EXPECT_FALSE(Text::ToIntArray({"1", "x", "3"}));
}

TEST(VellotapKit, RemoteValuesOutliveARun) {
    const engine::Host host({.headless = true, .scene = "Empty"});
    Knobs knobs;
    // Field returns a pointer that is followed unchecked, so the name must be one of the described
    // fields.
    const auto field = [](const char* name) -> const engine::Member& { return *engine::TypeOf<Knobs>().Field(name); };
    for (const auto& [name, value] :
         {std::pair{"text", "lamb"}, {"number", "2.5"}, {"count", "7"}, {"on", "1"}, {"list", "1"}})
        RemoteConfig::SetFieldValue(field(name), &knobs, value);
    // Replaces whatever the text "1" made of the list, so what is checked below is the way through
    // the preferences. 1 << 40 does not fit into 32 bits and would come back as 0 if it were cut
    // down to them.
    knobs.list = {4, 5};
    knobs.large = 1LL << 40;
    Knobs kept;
    for (const engine::Member& one : engine::TypeOf<Knobs>().fields) {
        RemoteConfig::SaveFieldToPrefs(one, &knobs, std::string("rc_") + one.name);
        RemoteConfig::LoadFieldFromPrefs(one, &kept, std::string("rc_") + one.name);
    }
    EXPECT_EQ(engine::WriteJson(kept),
              R"({"text":"lamb","number":2.5,"count":7,"on":true,"list":[4,5],"large":1099511627776})");

    // Started only now, so that the count of lines below covers the merge alone.
    const engine::LogCapture log;
    // "x" is no number, so MaxRevive keeps its 5 and one line is logged. The unknown key is passed
    // over without a line. Settings is a JSON object whose members are set as if each had come as
    // a key of its own.
    RemoteConfig::FirebaseMergeAllKeys(
        {{"MaxRevive", "x"}, {"nobody", "1"}, {"Settings", R"({"ImproveLogicAOA": 4})"}});
    EXPECT_EQ(RemoteData::Instance().MaxRevive, 5);
    EXPECT_EQ(RemoteData::Instance().ImproveLogicAOA, 4);
    EXPECT_TRUE(log.Has("Invalid key: MaxRevive"));
    EXPECT_EQ(log.lines.size(), 1);
}

TEST(VellotapKit, AnswersInTheirEnvelopes) {
    engine::Host host({.headless = true, .scene = "Empty"});
    const engine::LogCapture log;
    engine::TheWeb().SetTransport(std::make_unique<Answers>(std::map<std::string, std::string>{
        {"https://a.example/ok?x=1", R"({"code": 0, "data": [1]})"},
        {"https://a.example/no?x=1", R"({"code": 200, "data": {"message": "later"}})"},
        {"https://a.example/odd?x=1", R"({"code": 7})"},
        {"https://a.example/bare?x=1", "{}"}}));
    // Only a code of 0 that is really there means success. The last case also ends with code 0,
    // but its message says that none was sent, so the code alone does not tell the two apart.
    const struct {
        const char *page, *message;
        int code;
        bool hasData;
    } cases[] = {{"ok", "", 0, true},
                 {"no", "later", 200, false},
                 {"odd", "WRONG_CODE", 7, false},
                 {"bare", "MISSING_CODE", 0, false}};
    for (const auto& one : cases) {
        const auto task = BrindleAPI::Get(std::string("https://a.example/") + one.page, "x=1");
        host.RunFor(0.1);
        const APIResult result = task.Result();
        EXPECT_EQ(result.code, one.code) << one.page;
        EXPECT_EQ(result.message, one.message) << one.page;
        EXPECT_EQ(result.data != nullptr, one.hasData) << one.page;
    }
    // This address is not in the map, so the 404 arrives as code -1.
    const auto lost = BrindleAPI::Get("https://a.example/lost", "x=1");
    host.RunFor(0.1);
    EXPECT_EQ(lost.Result().code, -1);
}

TEST(VellotapKit, OneStateAtATime) {
    engine::Host host({.headless = true, .scene = "Empty"});
    engine::Entity& top = engine::Create("Top");
    // States go by the names of the child objects.
    for (const char* name : {"A", "B", "C"}) engine::Create(name).SetParent(&top);
    StateManager& manager = top.Add<StateManager>();
    // A change asked for during a change has to wait. Inside the callback the state is still A; B
    // follows once that change is complete, before the outer call returns.
    manager.ChangeState("A", {}, [&] {
        manager.ChangeState("B");  // comes after this one
        EXPECT_EQ(manager.currentStateName(), "A");
    });
    EXPECT_EQ(manager.currentStateName(), "B");
    EXPECT_EQ(manager.lastStateName(), "A");
    EXPECT_FALSE(top.Child(0).OwnActive());
    // A listener may refuse a change before it happens. B then stays the current state, and its
    // object stays on.
    manager.stateChanging += [](StateChangingEventArgs& change) { change.cancel = change.to == "C"; };
    manager.ChangeState("C");
    EXPECT_EQ(manager.currentStateName(), "B");
    EXPECT_TRUE(top.Child(1).OwnActive());
}

TEST(VellotapKit, PlacesAndTurns) {
    engine::Host host({.headless = true, .scene = "Empty"});
    engine::Entity& object = engine::Create("Object");
    // Angles are read back from -180 up to but not including 180: 270 becomes 270 - 360 = -90, and
    // 180 itself becomes -180.
    for (const auto& [turn, seen] : {std::pair{270.0f, -90.0f}, {180.0f, -180.0f}, {-30.0f, -30.0f}}) {
        TransformExtensions::SetRotation2D(object, turn);
        EXPECT_NEAR(TransformExtensions::GetRotation2D(object), seen, 0.01f);
    }
    // The rectangle is taken as centred on the origin, with half sizes 2 and 1. The line towards
    // (10, 1) meets the right side at x = 2, which is 2 / 10 of the way, so y is 0.2.
    const engine::Vec2 edge = CanvasUtils::GetPointOnRectBorder({0, 0, 4, 2}, {10, 1});
    EXPECT_NEAR(edge.x, 2, 1e-5f);
    EXPECT_NEAR(edge.y, 0.2f, 1e-5f);
    engine::RectBox& box = engine::RectBox::On(object);
    RectTransformExtensions::SetAnchor(box, AnchorPresets::BottomRight, 3, 4);
    EXPECT_EQ(box.AnchorMin(), engine::Vec2(1, 0));
    // This preset leaves AnchorMin where BottomRight had put it, but it does move the box to its
    // new position.
    RectTransformExtensions::SetAnchor(box, AnchorPresets::BottomStretch, 5, 6);
    EXPECT_EQ(box.AnchorMin(), engine::Vec2(1, 0));
    EXPECT_EQ(box.AnchoredPosition(), engine::Vec2(5, 6));
    const engine::Color back = ColorExtensions::ToColor(ColorExtensions::ToJSON({1, 0, 0.5f, 1}));
    EXPECT_EQ(back, (engine::Color{1, 0, 0.5f, 1}));
}
