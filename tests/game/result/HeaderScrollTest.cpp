#include "../TestRun.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/ScrollView.h"

using HeaderScroll = TestRun;

TEST_F(HeaderScroll, AResultCardShrinksAndFadesWithTheHeaderItStandsIn) {
    engine::Entity& screen = engine::Copy(*engine::Template::Read(
        R"({ "Canvas": {}, "HeaderOffsetScrollView": { "_scrollView": "List", "_headerRect": "Header", "_headerPrefab": "Header",
              "_onScrollHandlerObjects": ["Header/Card"] }, "children": [
            { "name": "List", "RectBox": { "size": [100, 100] }, "ScrollView": { "content": "Rows" },
              "children": [{ "name": "Rows", "RectBox": { "at": "TopEdge", "size": [0, 4000] } }] },
            { "name": "Header", "RectBox": { "size": [100, 300] }, "children": [
              { "name": "Card", "RectBox": {}, "CanvasGroup": {}, "NewResultScrollAnim": { "_topGroup": ".", "_canvasGroup": "." } }] }] })",
        "test"));
    Frames(2);
    const engine::Entity& card = *screen.Find("Header/Card");
    const auto scrollTo = [&](float distance) {
        screen.Find("List")->Get<engine::ScrollView>()->ScrollTo({0, distance});
    };
    scrollTo(75);  // a twentieth of the way
    EXPECT_FLOAT_EQ(card.Get<engine::CanvasGroup>()->alpha, 0.75f);
    EXPECT_FLOAT_EQ(card.LocalScale().x, 0.97f);
    scrollTo(750);
    EXPECT_FLOAT_EQ(card.Get<engine::CanvasGroup>()->alpha, 0);
    EXPECT_FLOAT_EQ(card.LocalScale().x, 0.7f);
}
