#include "game/devtools/console/ConsoleWindow.h"

#include <fmt/format.h>
#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/base/text/Text.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "game/devtools/console/ConsoleCommands.h"

namespace game {
namespace {

constexpr float kCompact = 96;  // the least height: the command line alone
constexpr float kSpeed = 1500;  // pixels a second
constexpr const char* kContentNames[] = {"Comd", "Log", "Watch"};
constexpr const char* kContentTitles[] = {"Command Line", "Log Only", "Watch Variables"};
constexpr const char* kTags[] = {"", "error", "warning", "command", "system"};
constexpr engine::Color kColors[] = {{1, 1, 1}, {1, 0, 0}, {1, 235 / 255.0f, 4 / 255.0f}, {1, 0, 1}, {0, 1, 0}};
constexpr const char* kHelp =
    "\n------------- Console Help ------------- \nCTRL + LeftMouse to resize the console\nUseful commands:\n"
    "- close: close this console\n- clear: clear this console content\n"
    "- help or ?: display a list of available commands\n------------- Console Help -------------";

ImVec4 ToImGui(engine::Color c) { return {c.r, c.g, c.b, c.a}; }

}  // namespace

void ConsoleWindow::OnCreated() {
    LogMessage("Welcome to Debug Console.", DEFAULT, MessageTypes::System);
    SetEnabled(false);
}

// ---------------------------------------------------------------- shown or not
void ConsoleWindow::ToogleShow(bool compactMode) {
    const ShowMode mode = compactMode ? ShowMode::Compact : ShowMode::Full;
    Show(mode == showMode_ ? ShowMode::Hide : mode);
}
void ConsoleWindow::Show(ShowMode mode) {
    if (mode == showMode_ || moving_.Active()) return;
    const float half = std::floor(engine::TheScreen().Size().y / 2);
    if (showMode_ == ShowMode::Hide) {
        SetEnabled(true);
        top_ = -half;
        height_ = half;
    }
    if (mode == ShowMode::Hide) return MoveTo(-height_, height_, {this, &ConsoleWindow::OnHideComplete});
    showMode_ = mode;
    takesFocus_ = true;
    MoveTo(0, mode == ShowMode::Compact ? kCompact : half, {});
}
void ConsoleWindow::MoveTo(float top, float height, engine::Delegate<void()> done) {
    const double seconds = std::max(std::abs(top - top_), std::abs(height - height_)) / kSpeed;
    moving_ = engine::TweenOf<engine::Vec2>(
                  *this, [this] { return engine::Vec2(top_, height_); },
                  [this](const engine::Vec2& now) { top_ = now.x, height_ = now.y; }, {top, height}, seconds)
                  .SetEase(engine::Ease::OutExpo)
                  .SetUnscaled();
    if (done) moving_.OnComplete(std::move(done));
}
void ConsoleWindow::OnHideComplete() {
    showMode_ = ShowMode::Hide;
    SetEnabled(false);
}

// ---------------------------------------------------------------- its lines
void ConsoleWindow::LogMessage(std::string text, std::string group, MessageTypes type,
                               std::optional<engine::Color> displayColor) {
    if (group.empty()) group = DEFAULT;
    const bool isNew = !_messages.contains(group);
    Messages& lines = _messages[group];
    lines.push_back({group, std::move(text), type, displayColor});
    if (lines.size() > histotySize) lines.erase(lines.begin());
    if (isNew) groupNames.push_back(group);
    scrollsToEnd_ = true;
}
void ConsoleWindow::ClearLog(const std::string& group) {
    if (!group.empty()) {
        if (_messages.contains(group)) _messages[group].clear();
        return;
    }
    _messages.clear();
    groupNames.clear();
}
const ConsoleWindow::Messages& ConsoleWindow::Lines(const std::string& group) const {
    static const Messages none;
    const auto found = _messages.find(group);
    return found == _messages.end() ? none : found->second;
}
std::string ConsoleWindow::LogText(const Messages& messages) {
    std::string text;
    for (const Message& one : messages) {
        std::string tag = kTags[static_cast<int>(one.messageType)];
        if (const auto& c = one.displayColor) {
            tag = fmt::format("customColor(RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f}))", c->r, c->g, c->b, c->a);
        }
        text +=
            tag.empty() ? fmt::format(">> {}\n", one.message) : fmt::format(">> [{0}]{1}[/{0}]\n", tag, one.message);
    }
    return text;
}
const std::string& ConsoleWindow::Group() const {
    static const std::string none = DEFAULT;
    return currentGroupIdx < groupNames.size() ? groupNames[currentGroupIdx] : none;
}

// ---------------------------------------------------------------- the command line
void ConsoleWindow::Enter(std::string line) {
    line = engine::Trim(line);
    if (line.empty()) return;
    historyList.resize(static_cast<std::size_t>(historyCursor));
    historyList.push_back(line);
    if (historyList.size() > histotySize) historyList.erase(historyList.begin());
    historyCursor = static_cast<int>(historyList.size());
    if (line == "?") return LogMessage(kHelp, SYSTEM);
    if (engine::SameInAnyCase(line, "close")) return Show(ShowMode::Hide);
    try {
        std::string answer = ConsoleCommands::ExecuteCommand(line);
        if (!answer.empty()) LogMessage(std::move(answer), DEFAULT, MessageTypes::Command);
    } catch (const std::exception& e) {  // the window is being drawn, and has to be finished
        LogMessage(e.what(), DEFAULT, MessageTypes::Error);
    }
}
const std::string& ConsoleWindow::FromHistory(int steps) {
    if (historyList.empty()) return inputString;
    historyCursor = std::clamp(historyCursor + steps, 0, static_cast<int>(historyList.size()) - 1);
    return historyList[static_cast<std::size_t>(historyCursor)];
}

// ---------------------------------------------------------------- watched values
void ConsoleWindow::RegisterWatchVar(WatchVar& var) {
    if (!Instance().watchVarTable.emplace(var.Name, &var).second) {
        throw std::invalid_argument("a value called " + var.Name + " is watched already");
    }
}
void ConsoleWindow::UnRegisterWatchVar(const std::string& name) {
    if (ConsoleWindow* console = GetInstance(false)) console->watchVarTable.erase(name);
}

// ---------------------------------------------------------------- drawing
void ConsoleWindow::OnDeveloperGui() {
    const engine::Vec2 screen = engine::TheScreen().Size();
    ResizeWindow(screen.y);
    ImGui::SetNextWindowPos({0, top_});
    ImGui::SetNextWindowSize({screen.x, height_});
    ImGui::SetNextWindowBgAlpha(bgTranparent);
    const std::string title =
        fmt::format("Debug Console - {}###Console", kContentTitles[static_cast<int>(contentMode_)]);
    const bool isCompact = height_ <= 2 * kCompact;
    const int flags = ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse |
                      ImGuiWindowFlags_NoScrollbar | (isCompact ? ImGuiWindowFlags_NoTitleBar : 0);
    if (ImGui::Begin(title.c_str(), nullptr, flags)) {
        if (!isCompact) DrawContent();
        DrawGroups();
        DrawCommandLine();
    }
    ImGui::End();
    if (showOptionDialog) DrawOptions();
}

void ConsoleWindow::DrawContent() {
    const float rows = showGroupSelection ? 2 : 1;
    ImGui::BeginChild("content", {0, -rows * ImGui::GetFrameHeightWithSpacing()});
    if (contentMode_ == ContentMode::Cmd) DrawCommands();
    else if (contentMode_ == ContentMode::Watch) DrawWatched();
    else {
        std::string text = LogText(Lines(Group()));
        ImGui::InputTextMultiline("##log", &text, {-1, -1}, ImGuiInputTextFlags_ReadOnly);
    }
    if (std::exchange(scrollsToEnd_, false)) ImGui::SetScrollHereY(1);
    ImGui::EndChild();
}
void ConsoleWindow::DrawCommands() const {
    for (const Message& one : Lines(Group())) {
        const engine::Color color = one.displayColor.value_or(kColors[static_cast<int>(one.messageType)]);
        ImGui::PushStyleColor(ImGuiCol_Text, ToImGui(color));
        ImGui::TextWrapped("> %s", one.message.c_str());
        ImGui::PopStyleColor();
    }
}
void ConsoleWindow::DrawWatched() const {
    for (const auto& [name, var] : watchVarTable) {
        const std::string value = var->GetValue();
        ImGui::TextUnformatted((name + ": ").c_str());
        ImGui::SameLine(ImGui::GetWindowWidth() - ImGui::CalcTextSize(value.c_str()).x - 20);
        ImGui::TextUnformatted(value.c_str());
    }
}
void ConsoleWindow::DrawGroups() {
    if (!showGroupSelection || groupNames.empty()) return;
    for (std::size_t i = 0; i < groupNames.size(); ++i) {
        if (i % 4 != 0) ImGui::SameLine();
        if (!ImGui::RadioButton(groupNames[i].c_str(), i == currentGroupIdx) || i == currentGroupIdx) continue;
        currentGroupIdx = i;
        showGroupSelection = false;
    }
}

void ConsoleWindow::DrawCommandLine() {
    const auto keys = [](ImGuiInputTextCallbackData* data) {
        auto& console = *static_cast<ConsoleWindow*>(data->UserData);
        const std::string line = console.FromHistory(data->EventKey == ImGuiKey_UpArrow ? -1 : 1);
        data->DeleteChars(0, data->BufTextLen);
        data->InsertChars(0, line.c_str());
        return 0;
    };
    ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x * 0.6f);
    if (std::exchange(takesFocus_, false)) ImGui::SetKeyboardFocusHere();
    const int flags = ImGuiInputTextFlags_EnterReturnsTrue | ImGuiInputTextFlags_CallbackHistory;
    if (ImGui::InputText("##input_field", &inputString, flags, keys, this)) {
        Enter(std::exchange(inputString, {}));
        takesFocus_ = true;
    }
    ImGui::SameLine();
    if (ImGui::Button("Groups")) showGroupSelection = !showGroupSelection;
    ImGui::SameLine();
    if (ImGui::Button("Clear")) Clear();
    ImGui::SameLine();
    if (ImGui::Button("O")) showOptionDialog = !showOptionDialog;
}
void ConsoleWindow::DrawOptions() {
    ImGui::SetNextWindowPos({engine::TheScreen().Size().x, top_ + height_}, 0, {1, 0});
    if (ImGui::Begin("##options", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize)) {
        int mode = static_cast<int>(contentMode_);
        for (int i = 0; i < 3; ++i) ImGui::RadioButton(kContentNames[i], &mode, i);
        contentMode_ = static_cast<ContentMode>(mode);
        ImGui::SliderFloat("##opacity", &bgTranparent, 0.2f, 1);
        if (ImGui::Button("Close")) {
            showOptionDialog = false;
            Show(ShowMode::Hide);
        }
    }
    ImGui::End();
}

// Control and a drag within the window move its lower edge.
void ConsoleWindow::ResizeWindow(float screenHeight) {
    const ImGuiIO& io = ImGui::GetIO();
    const engine::Input& input = engine::TheInput();
    const bool isControl = input.Held(engine::Key::LeftControl) || input.Held(engine::Key::RightControl) || io.KeyCtrl;
    const bool isInside = io.MousePos.y >= top_ && io.MousePos.y <= top_ + height_;
    if (!io.MouseDown[0]) resizeStart.reset();
    else if (!resizeStart && isControl && isInside) resizeStart = {io.MousePos.y, height_};
    if (!resizeStart) return;
    height_ = std::clamp(resizeStart->y + io.MousePos.y - resizeStart->x, kCompact, screenHeight - top_);
}

}  // namespace game
