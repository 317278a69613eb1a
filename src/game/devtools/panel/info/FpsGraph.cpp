#include "game/devtools/panel/info/FpsGraph.h"

#include <fmt/format.h>
#include <imgui.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"

namespace game {

static engine::Ref<FpsGraph>& TheOne() {
    static engine::PerRun<engine::Ref<FpsGraph>> one;
    return *one;
}

bool FpsGraph::IsVisible() { return TheOne() && TheOne()->Enabled(); }
void FpsGraph::SetVisible(bool visible) {
    if (!TheOne() && visible) {
        engine::Entity& object = engine::Create("FpsGraph");
        engine::TheWorld().MakePersistent(object);
        object.Add<FpsGraph>();
    }
    if (TheOne()) TheOne()->SetEnabled(visible);
}
void FpsGraph::OnCreated() { TheOne() = *this; }

void FpsGraph::OnDeveloperGui() {
    constexpr float kWidth = 400, kHeight = 160, kMost = 50;  // milliseconds at the upper edge
    const int count = static_cast<int>(milliseconds_.size());
    const float now = engine::TheClock().unscaledDelta * 1000;
    milliseconds_[static_cast<std::size_t>(next_)] = now;
    next_ = (next_ + 1) % count;
    ImGui::SetNextWindowPos({engine::TheScreen().Size().x - kWidth, 0});
    ImGui::SetNextWindowSize({kWidth, kHeight});
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
    ImGui::Begin("FPS graph", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoInputs | ImGuiWindowFlags_NoBackground);
    const std::string text = fmt::format("{:.1f} ms", now);
    ImGui::PlotLines("", milliseconds_.data(), count, next_, text.c_str(), 0, kMost, {kWidth, kHeight});
    ImGui::End();
    ImGui::PopStyleVar();
}

}  // namespace game
