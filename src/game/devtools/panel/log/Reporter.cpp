#include "game/devtools/panel/log/Reporter.h"

#include <fmt/format.h>
#include <imgui.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/World.h"

namespace game {
namespace {

constexpr std::size_t kMost = 2000, kKept = 1000;  // records
constexpr float kTop = 100, kBottom = 1400;        // of the window, on a screen of 1080 pixels
constexpr const char* kTypes[] = {"Error", "Assert", "Warning", "Log", "Exception"};

struct Viewer {
    engine::Ref<Reporter> reporter;
    std::vector<engine::Delegate<void()>> waiting;
};
Viewer& TheViewer() {
    static engine::PerRun<Viewer> viewer;
    return *viewer;
}

engine::Routine TellThem() {
    co_await engine::NextFrame();
    for (const auto& call : std::exchange(TheViewer().waiting, {})) call();
}

}  // namespace

void Reporter::Show() {
    if (!TheViewer().reporter) {
        engine::Entity& object = engine::Create("Reporter");
        engine::TheWorld().MakePersistent(object);
        object.Add<Reporter>();
    }
    TheViewer().reporter->SetEnabled(true);
}
void Reporter::Hide() {
    if (TheViewer().reporter) TheViewer().reporter->SetEnabled(false);
}
void Reporter::WhenThere(engine::Delegate<void()> call) {
    TheViewer().waiting.push_back(std::move(call));
    if (TheViewer().reporter) TheViewer().reporter->StartStep(TellThem());
}

void Reporter::OnCreated() {
    TheViewer().reporter = *this;
    Logger::onLog() += {this, &Reporter::OnLog};
    Logger::SetEnableDebugLog(true);
    StartStep(TellThem());
}
void Reporter::OnDestroyed() { Logger::SetEnableDebugLog(false); }

void Reporter::OnLog(const LogMessage& message) {
    data_.Log(message);
    if (data_.GetLogMessages().size() <= kMost) return;
    const std::vector<LogMessage> latest(data_.GetLogMessages().end() - kKept, data_.GetLogMessages().end());
    data_.Clear();
    for (const LogMessage& one : latest) data_.Log(one);
}

void Reporter::OnDeveloperGui() {
    const float scale = engine::TheScreen().Size().x / 1080;
    ImGui::SetNextWindowPos({0, kTop * scale}, ImGuiCond_FirstUseEver);
    ImGui::SetNextWindowSize({1080 * scale, (kBottom - kTop) * scale}, ImGuiCond_FirstUseEver);
    bool isOpen = true;
    if (ImGui::Begin("Log", &isOpen)) {
        DrawFilters();
        DrawLines();
    }
    ImGui::End();
    if (!isOpen) Hide();
}

void Reporter::DrawFilters() {
    for (std::size_t i = 0; i < types_.size(); ++i) {
        if (i % 3 != 0) ImGui::SameLine();
        const std::string label = fmt::format("{} {}", kTypes[i], data_.LogCount(static_cast<LogType>(i)));
        ImGui::Checkbox((label + "##" + kTypes[i]).c_str(), &types_[i]);
    }
    ImGui::SameLine();
    if (ImGui::Button("Clear")) data_.Clear();
    const std::vector<std::string>& names = data_.GetCategoryNames();
    for (std::size_t i = 0; i < names.size() && i < 32; ++i) {
        const unsigned mask = static_cast<unsigned>(data_.CurrentCategoryMask()), bit = 1u << i;
        bool isOn = (mask & bit) != 0;
        if (i > 0) ImGui::SameLine();
        if (ImGui::Checkbox(names[i].empty() ? "(none)" : names[i].c_str(), &isOn)) {
            data_.SetCurrentCategoryMask(static_cast<int>(mask ^ bit));
        }
    }
    ImGui::Separator();
}

void Reporter::DrawLines() const {
    ImGui::BeginChild("lines");
    const std::vector<LogMessage>& all = data_.GetMaskedLogMessages();
    std::vector<const LogMessage*> shown;
    for (const LogMessage& one : all) {
        if (types_[static_cast<std::size_t>(one.LogType)]) shown.push_back(&one);
    }
    ImGuiListClipper clipper;  // only what is seen is laid out
    clipper.Begin(static_cast<int>(shown.size()));
    while (clipper.Step()) {
        for (int i = clipper.DisplayStart; i < clipper.DisplayEnd; ++i) {
            const LogMessage& one = *shown[static_cast<std::size_t>(i)];
            const engine::Color color = data_.GetCategoryColor(one.CategoryName);
            ImGui::PushStyleColor(ImGuiCol_Text, ImVec4(color.r, color.g, color.b, 1));
            const std::string first = one.Text.substr(0, one.Text.find('\n'));
            const std::string line = one.TimeStamp.ToText("HH:mm:ss ") + engine::ReadMarkup(first).plain;
            ImGui::TextUnformatted(line.c_str());
            ImGui::PopStyleColor();
            if (ImGui::IsItemHovered()) ImGui::SetTooltip("%s\n%s", one.Text.c_str(), one.StackTrace.c_str());
        }
    }
    if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) ImGui::SetScrollHereY(1);
    ImGui::EndChild();
}

}  // namespace game
