/*
 * Runs a component that gives members of an entity and its children one value per state, on cards
 * read from JSON text. Each test builds a card, changes the state, lets frames pass where time
 * matters, and reads the outcome from the label, the camera and the child. The first two tests
 * share a card and differ in its transition; the third tries other member names and kinds of
 * value.
 */
#include "game/ui/states/VisualState.h"

#include "../TestRun.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

using namespace game;

namespace {

struct VisualStates : TestRun {
    // A label whose size, text, colour and place follow the state.
    VisualState& Make(const std::string& transition) {
        // `transition` is pasted between two JSON members, so it must be empty or end with a
        // comma. The entry for "missing" finds no member, and the others must work in spite of it.
        const std::string text = R"({ "name": "Card", "RectBox": {}, "Label": {}, "VisualState": {
            "stateNames": ["Low", "High", "Top"], )" +
                                 transition + R"( "listValue": [
              { "target": ".", "property": "Label.size", "stateValues": ["10", "20", "30"] },
              { "target": ".", "property": "Label.text", "stateValues": ["low", "high", "top"], "defaultValue": "none" },
              { "target": ".", "property": "color", "stateValues": ["#000000", "#FF0000", "gold"] },
              { "target": ".", "property": "missing", "stateValues": ["1"] },
              { "target": "Lock", "property": "active", "stateValues": ["0", "1", "1"] } ] },
            "children": [ { "name": "Lock" } ] })";
        read = engine::Template::Read(text, "test");
        engine::Entity& card = engine::Copy(*read);
        label = card.Get<engine::Label>();
        Frames();
        return *card.Get<VisualState>();
    }
    std::unique_ptr<engine::Template> read;
    engine::Ref<engine::Label> label;
};

}  // namespace

TEST_F(VisualStates, ChangeAllAtOnce) {
    VisualState& states = Make("");
    const auto isLocked = [&] { return label->Owner().Find("Lock")->OwnActive(); };
    EXPECT_EQ(label->text, "low");
    EXPECT_FALSE(isLocked());
    states.SetState("High");
    EXPECT_EQ(label->text, "high");
    EXPECT_EQ(label->color, (engine::Color{1, 0, 0, 1}));
    EXPECT_TRUE(isLocked());
    states.SetState("Nowhere");
    EXPECT_EQ(states.StateName(), "High");
    // Numbers outside the three states are clamped: 5 becomes 2 and -1 becomes 0.
    states.SetState(5);
    EXPECT_EQ(states.State(), 2);
    states.SetState(-1);
    EXPECT_EQ(states.State(), 0);
    // A quarter of the way from 20 to 30.
    states.SetState2(1.25f);
    EXPECT_FLOAT_EQ(label->size, 22.5f);
    // Index 3 is past the last state and is not clamped here, so the entry's defaultValue shows.
    states.SetStateWithoutTransition(3);
    EXPECT_EQ(label->text, "none");
}

TEST_F(VisualStates, GoFromOneToTheOther) {
    VisualState& states = Make(R"("time": 0.2, "curve": "0 1",)");
    states.SetState(1);
    // 0.05 of 0.2 seconds is a quarter, so the size is 10 + 0.25 * 10.
    Frames(1, 0.05);
    EXPECT_NEAR(label->size, 12.5f, 1e-4f);
    EXPECT_EQ(label->text, "low");  // never a mixture
    states.SetState(2);             // it listens to nobody now
    Frames(4, 0.05);
    EXPECT_FALSE(states.IsTweening());
    EXPECT_EQ(states.StateName(), "High");
    EXPECT_FLOAT_EQ(label->size, 20);
    states.SetState(2);
    Frames(1, 0.05);
    // Breaks off the change to state 2; the frames that follow would show it if it still ran.
    states.SetStateWithoutTransition(0);
    Frames(5, 0.05);
    EXPECT_FLOAT_EQ(label->size, 10);

    states.BeginDrag();
    // A drag from state 0 mixes towards state 1. Let go at 0.5, it falls back and OnEndDrag gives
    // true; at 0.95 it goes on to state 1 and gives false.
    states.OnDrag(0.5f);
    EXPECT_FLOAT_EQ(label->size, 15);
    EXPECT_TRUE(states.OnEndDrag(1));  // not far enough
    Frames(5, 0.05);
    EXPECT_EQ(states.State(), 0);
    states.BeginDrag();
    states.OnDrag(0.95f);
    EXPECT_FALSE(states.OnEndDrag(1));
    Frames(5, 0.05);
    EXPECT_EQ(states.State(), 1);
}

TEST_F(VisualStates, FindMembersOfEveryKindByEveryName) {
    read = engine::Template::Read(R"({ "name": "Card", "RectBox": {}, "Label": {}, "Camera": {}, "VisualState": {
        "stateNames": ["Low", "High"], "listValue": [
          { "target": ".", "property": "m_Color.rgba", "stateValues": ["FF0000FF", "no colour"] },
          { "target": ".", "property": "m_FontData.m_FontSize", "stateValues": ["40", "50"] },
          { "target": ".", "property": "orthographic size", "stateValues": ["3", "4"] },
          { "target": ".", "property": "m_Weight", "stateValues": ["10", "20"] },
          { "target": ".", "property": "align", "stateValues": ["0", "Right"] },
          { "target": ".", "property": "text", "stateValues": ["a", "b"], "type": "Ignore" },
          { "target": ".", "property": "Label.material", "stateRefs": ["", "shaders/Gloss"] },
          { "target": "Lock", "property": "position.y", "stateValues": ["0", "8"] },
          { "target": "Lock", "property": "m_IsActive", "stateValues": ["0", "1"] } ] },
        "children": [ { "name": "Lock", "position": [5, 0] } ] })",
                                  "test");
    engine::Entity& card = engine::Copy(*read);
    VisualState& states = *card.Get<VisualState>();
    label = card.Get<engine::Label>();
    Frames();
    EXPECT_FALSE(label->material);
    // 40 to 50 gives 42.5, and 0 to 8 gives 2 with x left at 5. The later colour cannot be parsed,
    // so the red of the first state stays.
    states.SetState2(0.25f);  // what cannot be mixed is that of the later state
    EXPECT_EQ(label->color, (engine::Color{1, 0, 0, 1}));
    EXPECT_FLOAT_EQ(label->size, 42.5f);
    EXPECT_FLOAT_EQ(card.Get<engine::Camera>()->orthographicSize, 3.25f);
    EXPECT_EQ(label->weight, 12);  // 7 and 5
    EXPECT_EQ(label->align, engine::TextAlign::Right);
    EXPECT_EQ(label->text, "");
    EXPECT_TRUE(label->material);
    EXPECT_EQ(card.Find("Lock")->LocalPosition(), engine::Vec3(5, 2, 0));
    EXPECT_TRUE(card.Find("Lock")->OwnActive());

    // The frame lets the label go before the state changes; the camera's entry must still be
    // applied.
    engine::Destroy(*label);
    Frames();
    states.SetState(1);  // its members are passed over
    EXPECT_EQ(card.name, "Card");
    EXPECT_FLOAT_EQ(card.Get<engine::Camera>()->orthographicSize, 4);
}
