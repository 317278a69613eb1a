#include "../TestRun.h"
#include "engine/host/ScreenCheck.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"

struct ScreenCheck : TestRun {};

TEST_F(ScreenCheck, FindsWhatLooksBrokenAndCountsOnlyWhatIsSeen) {
    const struct {
        const char *box, *label, *fault;
        bool isSeen;
    } cases[] = {
        {R"("size": [600, 60])", R"("wraps": false)", nullptr, true},
        {R"("size": [120, 60])", R"("wraps": false)", "is larger than its box", true},
        {R"("size": [120, 60])", R"("wraps": true)", "is larger than its box", true},
        {R"("size": [120, 60])", R"("fits": true)", "is cut", true},
        {R"("size": [120, 60])", R"("shortens": true)", nullptr, true},
        {R"("size": [600, 60], "position": [700, 0])", R"("wraps": false)", "is off the screen", true},
        {R"("size": [600, 60], "position": [0, 3000])", R"("wraps": false)", "is off the screen", false},
        {R"("size": [120, 60])", R"("color": "#FFFFFF00")", nullptr, false},
    };
    for (const auto& [box, label, fault, isSeen] : cases) {
        const std::string json = std::string(R"({ "Canvas": {}, "children": [ { "RectBox": { )") + box +
                                 R"( }, "Label": { "text": "The moon is up tonight", )" + label + " } } ] }";
        SCOPED_TRACE(json);
        const auto read = engine::Template::Read(json, "test");
        engine::Entity& screen = engine::Copy(*read);
        Frames();
        const std::vector<std::string> faults = engine::LabelFaults();
        ASSERT_EQ(faults.size(), fault ? 1u : 0u);
        if (fault) EXPECT_NE(faults[0].find(fault), std::string::npos) << faults[0];
        EXPECT_EQ(engine::TextsSeen().size(), isSeen ? 1u : 0u);
        engine::Destroy(screen);
    }
}

// A badge and a counter on its plate, as home's top bar has them.
TEST_F(ScreenCheck, FindsATextThatItsNeighbourHides) {
    const struct {
        const char *badge, *counter;
        bool isHidden;
    } cases[] = {
        {R"("position": [-300, 0], "size": [200, 60])", R"("size": [300, 96])", false},
        {R"("position": [-120, 0], "size": [200, 60])", R"("size": [300, 96])", true},   // by the plate alone
        {R"("position": [0, 0], "size": [200, 60])", R"("size": [300, 96])", true},      // by the letters, too
        {R"("position": [0, 0], "size": [200, 60])", R"("size": [2160, 4680])", false},  // a popup may do that
    };
    for (const auto& [badge, counter, isHidden] : cases) {
        const std::string json = std::string(R"({ "Canvas": {}, "children": [
            { "name": "Badge", "RectBox": { )") +
                                 badge + R"( }, "Label": { "text": "0 / 100", "wraps": false } },
            { "name": "Counter", "RectBox": { )" +
                                 counter + R"( }, "Image": { "color": "#2A1C6B" }, "children": [
                { "name": "Coins", "RectBox": { "size": [200, 60] }, "Label": { "text": "250", "wraps": false } } ] } ] })";
        SCOPED_TRACE(json);
        const auto read = engine::Template::Read(json, "test");
        engine::Entity& screen = engine::Copy(*read);
        Frames();
        const std::vector<std::string> faults = engine::LabelFaults();
        ASSERT_EQ(faults.size(), isHidden ? 1u : 0u);
        if (isHidden) EXPECT_NE(faults[0].find("\"250\" lies over"), std::string::npos) << faults[0];
        engine::Destroy(screen);
    }
}

// As after a song, whose end destroys covers.
TEST_F(ScreenCheck, FindsAnImageThatHasLostItsPicture) {
    const auto read = engine::Template::Read(
        R"({ "Canvas": {}, "children": [ { "RectBox": { "size": [200, 200] }, "Image": {} } ] })", "test");
    auto& image = *engine::Copy(*read).GetBelow<engine::Image>();
    EXPECT_EQ(engine::PictureFaults().size(), 0u);  // a plain colour
    engine::Texture& texture = engine::Texture::Make(engine::Pixels(2, 2), "cover");
    engine::Sprite& cover = engine::Sprite::Make(texture);
    image.sprite = cover;
    EXPECT_EQ(engine::PictureFaults().size(), 0u);
    cover.Destroy();
    EXPECT_EQ(engine::PictureFaults().size(), 1u);
    image.color.a = 0;
    EXPECT_EQ(engine::PictureFaults().size(), 0u);
}
