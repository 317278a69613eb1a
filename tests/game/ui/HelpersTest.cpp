// The small rules that others count on.
#include "game/ui/helpers/Helpers.h"

#include "../TestRun.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Template.h"
#include "game/kit/screens/Scenes.h"
#include "game/ui/helpers/CollectionExtension.h"
#include "game/ui/helpers/ParticleScaler.h"
#include "game/ui/helpers/RectTransformExtensions.h"
#include "game/ui/helpers/StringExtensions.h"
#include "game/ui/helpers/UriExtensions.h"

using namespace game;
using Lines = std::vector<std::string>;

namespace {

struct SmallRules : TestRun {
    static engine::Entity& Make(std::string_view json) { return engine::Copy(*engine::Template::Read(json, "test")); }
    engine::LogCapture log;
};

}  // namespace

TEST_F(SmallRules, OfTexts) {
    using namespace StringExtensions;
    const std::tuple<const char*, bool, std::vector<std::string_view>> splits[] = {{"a,,b,", false, {"a", "b"}},
                                                                                   {"a,,b,", true, {"a", "", "b"}},
                                                                                   {",a", true, {"", "a"}},
                                                                                   {"", false, {""}},
                                                                                   {",", false, {}}};
    for (const auto& [text, showEmpty, pieces] : splits)
        EXPECT_EQ(SplitSingleChar(text, ',', showEmpty), pieces) << text;
    EXPECT_EQ(GetLines("a\r\n\r\nb\rc\nd"), (Lines{"a", "", "b", "c", "d"}));
    EXPECT_EQ(GetLines("a\r\n\r\nb", true), (Lines{"a", "b"}));
    EXPECT_EQ(Sanitize("Đường Ỹ für 夜"), "Duong Y für 夜");

    EXPECT_EQ(ToArrayString({"", "x", 2}), "[x,2]");
    EXPECT_EQ(ToArrayString(std::vector{1, 2}), R"(["1","2"])");
    const Lines three{"aa", "bb", "cc"};
    EXPECT_EQ(ToChunkedArrayStrings(three, 11), (Lines{R"(["aa","bb"])", R"(["cc"])"}));
    EXPECT_EQ(ToChunkedArrayStrings(three, 10).size(), 3u);
    EXPECT_EQ(ToChunkedArrayStrings(three, 3).size(), 3u);
}

TEST_F(SmallRules, OfAddresses) {
    using namespace UriExtensions;
    EXPECT_EQ(ParseQueryString("https://a.b/c?a=1&b.c=x%20&d=#e=2"),
              (engine::OrderedMap<std::string, std::string>{{"a", "1"}, {"b.c", "x%20"}}));
    EXPECT_EQ(GetParamValueInUrl("https://a.b/c?v=12", "v"), 12);
    for (const char* url : {"c?v=12", "https://a.b/c", "https://a.b/c?v=1&v=2", "https://a.b/c?v=x"})
        EXPECT_EQ(GetParamValueInUrl(url, "v"), -1) << url;
    EXPECT_EQ(log.lines.size(), 4u);

    std::string type;
    EXPECT_EQ(ProcessURL("https://a.b/song.mid?type=zip", type), "https://a.b/song.zip");
    EXPECT_EQ(type, "zip");
    EXPECT_EQ(ProcessURL("https://a.b/song.mid?v=1", type), "https://a.b/song.mid?v=1");
    EXPECT_EQ(type, "");
}

TEST_F(SmallRules, OfValues) {
    using namespace Helpers;
    EXPECT_EQ(StringToEnum("GamePlay", Scenes::IntroScene), Scenes::GamePlay);
    EXPECT_EQ(StringToEnum("", Scenes::ResultUI), Scenes::ResultUI);
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(StringToEnum("45", Scenes::ResultUI), Scenes::ResultUI);
    EXPECT_TRUE(log.Has("45 undefined"));

    EXPECT_EQ(ColorFromHex("FF00FF7"), (engine::Color{1, 0, 1, 0}));
    for (const char* bad : {"#FF00FF", "FG", "0011223344"}) EXPECT_ANY_THROW(ColorFromHex(bad)) << bad;
    EXPECT_EQ(TotalSeconds(engine::DateTime::FromUnix(1.9).As(engine::DateKind::Local)), 1);
    EXPECT_EQ(FromJsonToList<int>(R"({ "items": [3, 4] })"), (std::vector{3, 4}));
    EXPECT_FALSE(FromJsonToList<int>(""));
}

TEST_F(SmallRules, OfLists) {
    using namespace CollectionExtension;
    const std::vector three{1, 2, 3};
    EXPECT_EQ(ToHashSet(GetRandomList(three, 2)).size(), 2u);
    EXPECT_EQ(ToHashSet(GetRandomList(three, 5)), ToHashSet(three));
    EXPECT_EQ(GetRandom(std::set<int>()), 0);
    EXPECT_EQ(TryGetValue(three, 2, 9), 3);
    EXPECT_EQ(TryGetValue(three, 3, 9), 9);
    EXPECT_TRUE(log.Has("try get value error, index out of range index 3 list count: 3"));
}

TEST_F(SmallRules, OfBoxes) {
    using namespace RectTransformExtensions;
    auto& box = *Make(R"({ "Canvas": {}, "children": [{ "RectBox": { "pivot": [0.25, 0.5], "size": [200, 100] } }] })")
                     .Child(0)
                     .Get<engine::RectBox>();
    Frames();
    SetRightTopPosition(box, {10, 20});
    EXPECT_EQ(box.Owner().LocalPosition(), engine::Vec3(-140, -30, 0));
    EXPECT_TRUE(IsVisible(box));
    EXPECT_FALSE(IsVisible(box, {540, 0, 540, 2340}));
    SetLeftBottomPosition(box, {450, 0});  // a part of it is still seen, but not its middle
    EXPECT_FALSE(IsVisible(box));
}

TEST_F(SmallRules, OfEffects) {
    engine::Entity& effect = Make(R"({ "position": [1, 0], "Particles": { "start": { "size": "1 3" } },
        "children": [{ "position": [1, 0], "Particles": {} }] })");
    auto& top = *effect.Get<engine::Particles>();
    ParticleScaler::Scale(top, 2, true);
    EXPECT_EQ(top.start.size.Most(), 6);
    EXPECT_EQ(effect.Child(0).Get<engine::Particles>()->shape.radius, 2);
    EXPECT_EQ(effect.Child(0).Position().x, 3);
    ParticleScaler::ScaleByTransform(top, 2, false);
    EXPECT_EQ(effect.WorldScale().x, 2);
    EXPECT_EQ(effect.Child(0).WorldScale().x, 1);
}
