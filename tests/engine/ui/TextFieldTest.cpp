/*
 * Reports text, keys, composed text and fingers to TheInput, runs a frame so that the widgets take
 * them up, and then compares a field's content with what its label draws. The two are checked
 * apart because a password or an unfinished composition makes them differ. Each test puts its own
 * copy of a kit template under the fixture's canvas. Dropdowns are here too, as they share the
 * back key's rule: whatever is open uses the key up.
 */
#include "engine/ui/widgets/TextField.h"

#include "UiTest.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"

using namespace engine;

namespace {

struct TextFieldTest : UiTest {
    Entity& Show(const std::string& name) {
        return Copy(*TheAssets().Load<Template>("templates/kit/" + name), &canvas->Owner());
    }
    void Type(std::string_view text) {
        TheInput().ReportText(text);
        Frame();
    }
    // Each key goes down and up within one frame and gets a frame of its own, so the order of the
    // list is kept. A key that must stay held, such as Control, has to be reported outside this
    // helper.
    void Press(std::initializer_list<Key> keys) {
        for (const Key key : keys) {
            TheInput().ReportKey(key, true);
            TheInput().ReportKey(key, false);
            Frame();
        }
    }
};

TEST_F(TextFieldTest, IsWrittenByKeysFromATapToEnter) {
    auto& field = *Show("Field").Get<TextField>();
    std::string submitted, ended;
    field.submitted += [&](const std::string& text) { submitted = text; };
    field.ended += [&](const std::string& text) { ended = text; };
    // Nothing has the keyboard yet, so this text is dropped and does not turn up after the tap.
    Type("lost");
    EXPECT_EQ(field.Text(), "");
    Tap({0, 0});
    EXPECT_EQ(TextField::WithKeyboard(), &field);
    EXPECT_TRUE(TheInput().Typing());
    Type("Möwe");
    // Two steps left from the end put the caret behind "Mö", and Backspace takes the whole ö
    // although it is two bytes in UTF-8.
    Press({Key::Left, Key::Left, Key::Backspace});
    EXPECT_EQ(field.Text(), "Mwe");
    Press({Key::End, Key::Left, Key::Delete});
    // Delete has left "Mw" with the caret at its end. The line break is left out of the text, and
    // it does not submit: only the Enter key below does.
    Type("ü\n");
    EXPECT_EQ(field.Text(), "Mwü");
    EXPECT_EQ(field.label->text, "Mwü");
    EXPECT_FALSE(field.hint->Owner().Active());
    Press({Key::Enter});
    EXPECT_EQ(submitted, "Mwü");
    EXPECT_EQ(ended, "Mwü");
    EXPECT_FALSE(TheInput().Typing());
}

TEST_F(TextFieldTest, TakesOnlyWhatItsKindAllows) {
    struct Case {
        TextKind kind;
        int longest;
        std::vector<const char*> typed;
        const char *text, *seen;
    };
    // A number is taken or refused in one piece: "3.4" adds nothing to -12, and "1234" is not cut
    // to three digits. Other text is cut to fit. Lengths agree with UTF-16 units: the moon counts
    // two and fills four after "ab", while the astronaut of 2 + 1 + 2 does not fit and is left out
    // whole. In the fourth case the tab and line break leave one space, the combining mark counts
    // as one, and " e" is beyond the seven.
    for (const Case& c : {Case{TextKind::Whole, 0, {"-", "12", "x", "3.4"}, "-12", "-12"},
                          {TextKind::Decimal, 0, {"3", ".", "5", ".", "1"}, "3.51", "3.51"},
                          {TextKind::Any, 4, {"ab", "\U0001F319", "c"}, "ab\U0001F319", "ab\U0001F319"},
                          {TextKind::Any, 7, {"ab", " c\u0327\t\r\nd e\n"}, "ab c\u0327 d", "ab c\u0327 d"},
                          {TextKind::Any, 4, {"ab\U0001F469\u200D\U0001F680"}, "ab", "ab"},
                          {TextKind::Whole, 3, {"1234", "12"}, "12", "12"},
                          {TextKind::Password, 0, {"geheim"}, "geheim", "••••••"}}) {
        auto& field = *Show("Field").Get<TextField>();
        field.kind = c.kind;
        field.longest = c.longest;
        field.Focus();
        for (const char* text : c.typed) Type(text);
        EXPECT_EQ(field.Text(), c.text);
        EXPECT_EQ(field.label->text, c.seen);
        Tap({0, 900});  // elsewhere
        EXPECT_FALSE(field.Focused());
        // The next round's copy appears at the same place, so this one must not stay to share its
        // taps.
        Destroy(field.Owner());
    }
}

TEST_F(TextFieldTest, ShowsWhatAnInputMethodComposes) {
    auto& field = *Show("Field").Get<TextField>();
    // Each report replaces the composition before it, and an empty one ends it.
    const auto compose = [&](const char* text) {
        TheInput().ReportComposing(text);
        Frame();
    };
    field.Focus();
    compose("か");
    // An unfinished composition is enough to hide the hint.
    EXPECT_FALSE(field.hint->Owner().Active());
    compose("");
    Type("ab");
    Press({Key::Left});
    compose("にほ");
    EXPECT_EQ(field.Text(), "ab");
    // The composition is drawn at the caret, between a and b, but does not belong to the text
    // until it is typed.
    EXPECT_EQ(field.label->text, "aにほb");
    // The caret stays where the composition begins and is widened instead of moving behind it.
    EXPECT_EQ(field.caret->AnchoredPosition().x, field.label->WidthOf("a"));
    EXPECT_GT(field.caret->Width(), 30);
    // During a composition these keys must neither delete the a, submit, nor end the typing.
    Press({Key::Backspace, Key::Enter, Key::Escape});  // the input method's
    EXPECT_EQ(field.label->text, "aにほb");
    EXPECT_TRUE(field.Focused());
    // Text that arrives takes the place of the composition, with no empty report needed in
    // between.
    Type("日本");
    EXPECT_EQ(field.Text(), "a日本b");
    EXPECT_EQ(field.label->text, "a日本b");
    compose("ご");
    const int taker = TheInput().TextTaker();
    // Leaving the field drops the unfinished composition instead of adding it to the text.
    field.Unfocus();
    EXPECT_EQ(field.label->text, "a日本b");
    EXPECT_EQ(TheInput().TextTaker(), 0);
    field.Focus();
    // The same field gets another number when it is focused again, so the two spells of typing can
    // be told apart.
    EXPECT_NE(TheInput().TextTaker(), taker);
    Frame();
    // The dropped composition does not come back, though no empty report has ended it.
    EXPECT_EQ(field.label->text, "a日本b");
}

TEST_F(TextFieldTest, KeysTakeWhatIsDrawnAsOneLetter) {
    auto& field = *Show("Field").Get<TextField>();
    field.Focus();
    Type("a\U0001F469\U0001F3FD\u200D\U0001F680e\u0301\U0001F1EF\U0001F1F5");  // an astronaut, é, a flag
    // Backspace takes both halves of the flag, the two steps left pass é and the astronaut, and
    // Delete then removes all four code points of the latter.
    Press({Key::Backspace, Key::Left, Key::Left, Key::Delete});
    EXPECT_EQ(field.Text(), "ae\u0301");
    Press({Key::End, Key::Backspace});
    EXPECT_EQ(field.Text(), "a");
}

// The key must not also close the screen behind the field.
TEST_F(TextFieldTest, TheBackKeyEndsTypingAndNothingElse) {
    auto& field = *Show("Field").Get<TextField>();
    field.Focus();
    // Tells whether the key is still to be seen after the frame in which a widget could use it up.
    // A press and release in one frame still count as down, as the second call shows.
    const auto isHeard = [&] {
        TheInput().ReportKey(kBackKey, true);
        TheInput().ReportKey(kBackKey, false);
        Frame();
        return TheInput().Down(kBackKey);
    };
    EXPECT_FALSE(isHeard());
    EXPECT_FALSE(field.Focused());
    EXPECT_TRUE(isHeard());
    auto& choice = *Show("Dropdown").Get<Dropdown>();
    choice.SetOptions({"Easy", "Hard"});
    choice.Open();
    EXPECT_FALSE(isHeard());
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_TRUE(isHeard());
}

TEST_F(TextFieldTest, TheFirstTapIntoANameMarksIt) {
    for (const TextKind kind : {TextKind::Name, TextKind::Any}) {
        // Focus alone does not use up the marking: the first tap after it marks "Moth" in a name,
        // so "Owl" replaces it, while other kinds go on behind the old text.
        auto& field = *Show("Field").Get<TextField>();
        field.kind = kind;
        field.SetText("Moth");
        field.Focus();
        Tap({0, 0});
        Type("Owl");
        EXPECT_EQ(field.Text(), kind == TextKind::Name ? "Owl" : "MothOwl");
        Tap({0, 0});  // a tap in the field only places the caret
        Type("s");
        EXPECT_EQ(field.Text(), kind == TextKind::Name ? "Owls" : "MothOwls");
        Destroy(field.Owner());
    }
}

TEST_F(TextFieldTest, CopiesAndPastesWithControl) {
    auto& field = *Show("Field").Get<TextField>();
    field.Focus();
    Type("coin 5000");
    TheInput().ReportKey(Key::LeftControl, true);
    // With nothing marked, C copies the whole text. The first V doubles it, A marks all, the next
    // V puts one copy in its place and the last adds the second.
    Press({Key::C, Key::V, Key::A, Key::V, Key::V});
    TheInput().ReportKey(Key::LeftControl, false);
    EXPECT_EQ(field.Text(), "coin 5000coin 5000");
    field.SetText("x");
    TheInput().ReportKey(Key::LeftControl, true);
    Press({Key::A});
    // Control is let go before typing, so that the letters arrive as text. They replace the marked
    // x.
    TheInput().ReportKey(Key::LeftControl, false);
    Type("auto");
    EXPECT_EQ(field.Text(), "auto");
}

TEST_F(TextFieldTest, ADropdownOffersItsOptionsAndClosesWithATapElsewhere) {
    auto& choice = *Show("Dropdown").Get<Dropdown>();
    choice.SetOptions({"Easy", "Normal", "Hard"});
    std::vector<int> chosen;
    choice.changed += [&](int value) { chosen.push_back(value); };
    Plate({0, -200}, {1080, 300});  // whatever is drawn later lies below the open panel
    Tap({0, 0});
    // A third of a second passes before the open panel is tapped.
    Frames(20);
    ASSERT_TRUE(choice.IsOpen());
    Tap({0, -204});  // the second line
    // The listener gets the option's index, counted from 0.
    EXPECT_EQ(chosen, std::vector{1});
    EXPECT_EQ(choice.label->text, "Normal");
    EXPECT_FALSE(choice.IsOpen());
    Tap({0, 0});
    Frames(20);
    Tap({0, 800});
    EXPECT_FALSE(choice.IsOpen());
    // Closing without a choice tells nobody.
    EXPECT_EQ(chosen.size(), 1u);
}

}  // namespace
