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

struct DeveloperGuiTest : UiTest {};

TEST_F(DeveloperGuiTest, WhatItsWindowsTakeTheGameNeverGets) {
    TheDeveloperGui();
    int clicks = 0;
    Entity& all = Plate({0, 0}, {1080, 2340});
    all.Add<Button>().clicked += [&] { ++clicks; };
    auto& cheats = Create("cheats").Add<Cheats>();
    Frames(3);
    const Vec2 button{-300, 1070}, field{-300, 930};  // from the middle of the screen
    const auto tap = [&](Vec2 at) {
        Down(at);
        Frame();
        Up();
        Frames(2);
    };
    tap(button);
    EXPECT_EQ(cheats.wins, 1);
    EXPECT_EQ(clicks, 0);
    tap({200, 0});
    EXPECT_EQ(cheats.wins, 1);
    EXPECT_EQ(clicks, 1);

    EXPECT_EQ(TheInput().TextTaker(), 0);
    tap(field);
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
    tap(button);
    EXPECT_EQ(clicks, 2);
}

}  // namespace
