#include "game/devtools/panel/info/FPS.h"

#include <fmt/format.h>
#include <imgui.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"

namespace game {

static engine::Ref<FPS>& Latest() {
    static engine::PerRun<engine::Ref<FPS>> latest;
    return *latest;
}

void FPS::SetVisible(bool visible) {
    if (!Latest() && visible) {
        engine::Entity& counter = engine::Create("FPS");
        engine::TheWorld().MakePersistent(counter);
        counter.Add<FPS>();
    }
    if (Latest()) Latest()->SetEnabled(visible);
}

bool FPS::IsVisible() { return Latest() && Latest()->Enabled(); }

void FPS::OnCreated() { Latest() = *this; }
void FPS::OnFrame() { deltaTime_ += (engine::TheClock().delta - deltaTime_) * 0.1f; }

void FPS::OnDeveloperGui() {
    const float size = static_cast<float>(engine::TheScreen().height * 2 / 100);
    const std::string text = fmt::format("{:.1f} ms ({:.0f} fps)", deltaTime_ * 1000, 1 / std::max(deltaTime_, 1e-6f));
    ImGui::GetForegroundDrawList()->AddText(nullptr, size, {0, 0}, IM_COL32(255, 0, 0, 255), text.c_str());
}

}  // namespace game
