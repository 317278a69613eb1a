#include "DrawTest.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/text/Glyphs.h"
#include "engine/draw/text/Markup.h"
#include "engine/draw/text/Phrases.h"

namespace engine {
namespace {

TEST(MarkupTest, TagsBecomePiecesAndAllElseIsText) {
    struct Case {
        const char* text;
        const char* pieces;  // bold, colour, size, rotation, sprite: only what is set
    };
    const Case cases[] = {
        {"plain", "[plain]"},
        {"a<b>b</b>c", "[a][b bold][c]"},
        {"<i>a<b>b</i>c", "[a italic][b bold italic][c bold]"},
        {"<b><color=#FF0000>x</b>y</color>z", "[x bold #FF0000][y #FF0000][z]"},
        {"<color=#4fbaff80>x</color><color=red>y<color=\"white\">z", "[x #4FBAFF80][y #FF0000][z #FFFFFF]"},
        {"<size=32>x<size=20>y</size>z</size>", "[x 32][y 20][z 32]"},
        {"<rotate=15><sprite name=exp></rotate>5", "[\uFFFC @15 exp][5]"},
        {"1 < 2 <3> <color=nope>n</color>", "[1 ][<][ 2 ][<][3> ][<][color=nope>n]"},
        {"<", "[<]"},
        {"<b", "[<b]"},
    };
    for (const Case& c : cases) {
        const MarkedText marked = ReadMarkup(c.text);
        std::string pieces;
        for (const TextPiece& p : marked.pieces) {
            pieces += "[" + marked.plain.substr(p.begin, p.end - p.begin);
            if (p.bold) pieces += " bold";
            if (p.italic) pieces += " italic";
            if (p.color) pieces += " " + p.color->ToHex();
            if (p.size) pieces += " " + std::to_string(static_cast<int>(*p.size));
            if (p.rotation != 0) pieces += " @" + std::to_string(static_cast<int>(p.rotation));
            if (!p.sprite.empty()) pieces += " " + p.sprite;
            pieces += "]";
        }
        EXPECT_EQ(pieces, c.pieces) << c.text;
    }
}

struct TextTest : testing::Test {
    ~TextTest() override { PerRunBase::EndRun(); }
};

TEST_F(TextTest, WhatIsMeasuredIsEnough) {
    for (const char* text : {"Ode to Joy", "夜の海は歌う", "البحر الليلي", "<b>12</b> songs of the night sea"}) {
        for (const float size : {13.0f, 38.0f, 71.5f}) {
            TextStyle style;
            style.size = size;
            const Vec2 preferred = TextLayout::Measure(text, style);
            TextLayout layout;
            layout.Set(text, style, preferred, 1.37f);
            EXPECT_EQ(layout.Lines(), 1) << text << " " << size;
            layout.Set(text, style, {preferred.x * 0.6f, 0});
            EXPECT_GT(layout.Lines(), 1) << text << " " << size;
            EXPECT_LE(layout.Size().x, preferred.x * 0.6f + 1);
            EXPECT_NEAR(TextLayout::Measure(text, style, preferred.x * 0.6f).y, layout.Size().y, 1);
        }
    }
}

TEST_F(TextTest, BestFitIsTheLargestThatFits) {
    TextStyle style;
    style.fits = true;
    style.smallest = 10;
    style.largest = 60;
    const std::string text = "Unbreakably long words and short ones";
    TextLayout layout;
    layout.Set(text, style, {300, 90});
    const float found = layout.LetterSize();
    EXPECT_GT(found, 15);
    EXPECT_LT(found, 60);
    EXPECT_LE(layout.Size().y, 90);
    layout.Set(text, style, {5000, 900});
    EXPECT_EQ(layout.LetterSize(), 60);
    layout.Set(text, style, {20, 9});
    EXPECT_EQ(layout.LetterSize(), 10);
}

TEST_F(TextTest, CentredLinesAreAboutEquallyLong) {
    TextStyle style;
    const std::string text = "Deine Bewertung hilft anderen, es zu finden.";
    const float width = TextLayout::Measure(text, style).x * 0.9f;  // "finden." alone does not fit
    TextLayout layout;
    layout.Set(text, style, {width, 200});
    EXPECT_GT(layout.Size().x, width * 0.8f);
    style.align = TextAlign::Center;
    layout.Set(text, style, {width, 200});
    EXPECT_EQ(layout.Lines(), 2);
    const auto [left, right] = std::ranges::minmax(layout.Corners(), {}, [](const Vertex& v) { return v.at.x; });
    EXPECT_LT(right.at.x - left.at.x, width * 0.7f);
    EXPECT_NEAR(left.at.x, width - right.at.x, 12);
}

TEST_F(TextTest, AShortenedTextLeavesTheNextOneItsLines) {
    const float line = TextLayout::Measure("one", {}).y;
    TextStyle shortened;
    shortened.shortens = true;
    TextLayout layout;
    layout.Set("More words than there is room for", shortened, {200, line});
    EXPECT_GT(TextLayout::Measure("one\ntwo", {}).y, line * 1.5f);
}

TEST(Phrases, KeepJapaneseWordsWhole) {
    const auto phrases = [](const std::string& text) {
        std::string all;
        for (const TextPhrase& p : JapanesePhrases(text)) all += text.substr(p.begin, p.end - p.begin) + "|";
        return all;
    };
    EXPECT_EQ(phrases("Noctaviaは楽しいですか？"), "Noctaviaは|楽しいですか？|");
    EXPECT_EQ(phrases("ご意見は、「さくら」へ1.5倍"), "ご意見は、|「さくら」|へ|1.5倍|");
    EXPECT_EQ(phrases("Tap the tile"), "");
}

TEST(Phrases, KeepNumbersWithTheirWord) {
    const std::string text = "Gnossienne Nr. 12, No. more";
    const auto phrases = NumberPhrases(text);
    ASSERT_EQ(phrases.size(), 1U);
    EXPECT_EQ(text.substr(phrases[0].begin, phrases[0].end - phrases[0].begin), "Nr. 12");
}

TEST_F(TextTest, LettersStayRightWhileOthersComeAndGo) {
    const auto letter = [](const TextLayout& layout) {  // the pixels that its first letter shows
        const auto corners = layout.Corners();
        const Pixels& sheet = layout.Sheet().Read();
        const float side = static_cast<float>(sheet.width);
        const int x = static_cast<int>(std::lround(corners[0].uv.x * side));
        const int y = static_cast<int>(std::lround((1 - corners[2].uv.y) * side));
        return sheet.Part(x, y, 20, 20).rgba;
    };
    TextLayout first;
    first.Set("Q", {}, {});
    const auto before = letter(first);
    const int side = first.Sheet().Width();
    std::vector<std::unique_ptr<TextLayout>> held;
    for (int i = 0; i < 60; ++i) {
        TextStyle style;
        style.size = static_cast<float>(80 + i * 3);
        held.push_back(std::make_unique<TextLayout>());
        held.back()->Set("ABCDEFGHIJKLMNOPQRSTUVWXYZ", style, {});
        if (i % 3) held.pop_back();
    }
    EXPECT_GT(first.Sheet().Width(), side) << "the sheet should have grown";
    EXPECT_EQ(letter(first), before);
}

TEST_F(TextTest, BrokenTextIsShownAsFarAsItGoes) {
    TextLayout layout;
    layout.Set("ab\xFF\xC3(c", {}, {200, 50});
    EXPECT_GE(layout.Bytes().size(), 3u);
    layout.Set("", {}, {200, 50});
    EXPECT_TRUE(layout.Corners().empty());
    EXPECT_GT(layout.Size().y, 0) << "an empty line has its height";
    layout.Set("<sprite name=nowhere>!", {}, {200, 50});
    EXPECT_EQ(layout.Bytes().size(), 1u);
}

TEST_F(DrawTest, TextStandsInTheWorld) {
    Entity& e = Create("text");
    e.SetPosition({2, 1, 0});
    auto& text = e.Add<TextRenderer>();
    text.text = "\u2588\u2588";  // full blocks
    text.style.size = 20;
    text.style.color = {1, 0, 0, 1};
    EXPECT_EQ(At(2, 1), "#FF0000");
    EXPECT_EQ(At(-2, 1), "#000000");
    const Bounds b = text.WorldBounds();
    EXPECT_NEAR(b.center.x, 2, 1e-5);
    EXPECT_GT(b.extents.x, 0.8f);
    e.SetLocalScale({0, 0, 0});
    EXPECT_EQ(At(2, 1), "#000000");
}

TEST_F(DrawTest, InASmallWindowLettersAreCoarserInTheSamePlaces) {
    const auto corners = [] {
        TextLayout layout;
        layout.Set("Night arcade", {}, {600, 80});
        return std::vector(layout.Corners().begin(), layout.Corners().end());
    };
    const std::vector<Vertex> fine = corners();
    TheGpu().Stop();
    TheScreen().shown = {0, 0, 50, 50};
    TheGpu().Start();
    EXPECT_EQ(Glyphs::Detail(), 0.5f);
    const std::vector<Vertex> coarse = corners();
    ASSERT_EQ(coarse.size(), fine.size());
    for (std::size_t i = 0; i < fine.size(); ++i) EXPECT_LE(glm::distance(fine[i].at, coarse[i].at), 3) << i;
}

}  // namespace
}  // namespace engine
