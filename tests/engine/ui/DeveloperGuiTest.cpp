#include "engine/ui/developer/DeveloperGui.h"

#include <imgui.h>

#include "UiTest.h"
#include "engine/base/AtLoad.h"
#include "engine/ui/widgets/Button.h"

using namespace engine;

namespace {

struct Cheats : Component {
    void OnDeveloperGui() override {
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({500, 500});
        ImGui::Begin("Cheats", nullptr, ImGuiWindowFlags_NoTitleBar);
        if (ImGui::Button("Win", {480, 200})) ++wins;
        ImGui::InputText("name", name.data(), name.size());
        ImGui::End();
    }
    int wins = 0;
    std::array<char, 32> name{};
    DESCRIBED(Cheats)
};
AT_LOAD(RegisterType<Cheats>());

struct DeveloperGuiTest : UiTest {
    DeveloperGuiTest() { TheDeveloperGui(); }
    void TapWindow(Vec2 at) {  // its windows see a finger a frame later
        Down(at);
        Frame();
        Up();
        Frames(2);
    }
    static void Hold(Key key, int frames = 2) {
        TheInput().ReportKey(key, true);
        Frames(frames);
        TheInput().ReportKey(key, false);
        Frames(2);
    }
    static constexpr Vec2 kButton{-300, 1070}, kField{-300, 930}, kNothing{200, 0};  // from the middle of the screen
};

TEST_F(DeveloperGuiTest, WhatItsWindowsTakeTheGameNeverGets) {
    int clicks = 0;
    Entity& all = Plate({0, 0}, {1080, 2340});
    all.Add<Button>().clicked += [&] { ++clicks; };
    auto& cheats = Create("cheats").Add<Cheats>();
    Frames(3);
    TapWindow(kButton);
    EXPECT_EQ(cheats.wins, 1);
    EXPECT_EQ(clicks, 0);
    TapWindow(kNothing);
    EXPECT_EQ(cheats.wins, 1);
    EXPECT_EQ(clicks, 1);

    EXPECT_EQ(TheInput().TextTaker(), 0);
    TapWindow(kField);
    EXPECT_NE(TheInput().TextTaker(), 0);
    TheInput().ReportText("ab");
    TheInput().ReportKey(Key::D, true);
    Frames(2);
    EXPECT_STREQ(cheats.name.data(), "ab");
    EXPECT_FALSE(TheInput().Held(Key::D));
    EXPECT_EQ(TheInput().Text(), "");
    cheats.Owner().SetActive(false);
    Frame();
    EXPECT_EQ(TheInput().TextTaker(), 0);
    TapWindow(kButton);
    EXPECT_EQ(clicks, 2);
}

TEST_F(DeveloperGuiTest, KeysEditAField) {
    auto& cheats = Create("cheats").Add<Cheats>();
    Frames(3);
    const auto withControl = [&](Key key) {
        TheInput().ReportKey(Key::RightControl, true);
        Hold(key);
        TheInput().ReportKey(Key::RightControl, false);
        Frames(2);
    };
    TapWindow(kField);
    TheInput().ReportText("dream");
    Frames(2);
    Hold(Key::Home);
    Hold(Key::Delete);
    Hold(Key::Right);
    Hold(Key::Backspace);
    EXPECT_STREQ(cheats.name.data(), "eam");
    withControl(Key::A);
    withControl(Key::C);
    Hold(Key::End);
    withControl(Key::V);
    EXPECT_STREQ(cheats.name.data(), "eameam");
    Hold(Key::Backspace, 60);
    EXPECT_STREQ(cheats.name.data(), "");

    // A key that goes up when the field has lost the keyboard is not held when it has it again.
    TheInput().ReportKey(Key::Backspace, true);
    Frame();
    TapWindow(kNothing);
    TheInput().ReportKey(Key::Backspace, false);
    Frame();
    TapWindow(kField);
    TheInput().ReportText("ab");
    Frames(60);
    EXPECT_STREQ(cheats.name.data(), "ab");
}

}  // namespace
