#include "engine/ui/developer/DeveloperGui.h"

#include <imgui.h>
#include <imgui_internal.h>

#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {
constexpr float kLetterSize = 32;  // on a screen of 1080 pixels
constexpr float kScale = 2.5f;     // of everything else, which is made for a mouse

#if IMGUI_VERSION_NUM < 18900  // that of Debian 12 has no events for keys
constexpr int ImGuiMod_Ctrl = ImGuiKey_COUNT, ImGuiMod_Shift = ImGuiMod_Ctrl + 1, ImGuiMod_Alt = ImGuiMod_Ctrl + 2;
void AddKeyEvent(ImGuiIO& io, ImGuiKey key, bool down) {
    switch (key) {
        case ImGuiMod_Ctrl: io.KeyCtrl = down; break;
        case ImGuiMod_Shift: io.KeyShift = down; break;
        case ImGuiMod_Alt: io.KeyAlt = down; break;
        default: io.KeyMap[key] = key, io.KeysDown[key] = down;
    }
}
#else
void AddKeyEvent(ImGuiIO& io, ImGuiKey key, bool down) { io.AddKeyEvent(key, down); }
#endif

constexpr std::pair<ImGuiKey, Key> kKeys[] = {{ImGuiKey_Tab, Key::Tab},
                                              {ImGuiKey_LeftArrow, Key::Left},
                                              {ImGuiKey_RightArrow, Key::Right},
                                              {ImGuiKey_UpArrow, Key::Up},
                                              {ImGuiKey_DownArrow, Key::Down},
                                              {ImGuiKey_PageUp, Key::PageUp},
                                              {ImGuiKey_PageDown, Key::PageDown},
                                              {ImGuiKey_Home, Key::Home},
                                              {ImGuiKey_End, Key::End},
                                              {ImGuiKey_Delete, Key::Delete},
                                              {ImGuiKey_Backspace, Key::Backspace},
                                              {ImGuiKey_Space, Key::Space},
                                              {ImGuiKey_Enter, Key::Enter},
                                              {ImGuiKey_Escape, Key::Escape},
                                              {ImGuiKey_A, Key::A},
                                              {ImGuiKey_C, Key::C},
                                              {ImGuiKey_V, Key::V},
                                              {ImGuiKey_X, Key::X},
                                              {ImGuiKey_Z, Key::Z},
                                              {ImGuiMod_Ctrl, Key::LeftControl},
                                              {ImGuiMod_Ctrl, Key::RightControl},
                                              {ImGuiMod_Shift, Key::LeftShift},
                                              {ImGuiMod_Shift, Key::RightShift},
                                              {ImGuiMod_Alt, Key::LeftAlt},
                                              {ImGuiMod_Alt, Key::RightAlt}};
}  // namespace

DeveloperGui& TheDeveloperGui() {
    static PerRun<DeveloperGui> gui;
    return *gui;
}
AT_LOAD(AtStart(StartPhase::Subsystems, [] { TheDeveloperGui(); }));

DeveloperGui::DeveloperGui() {
    TheFrameLoop().Add(Phase::Particles, {this, &DeveloperGui::Frame});  // all else has happened, and nothing is drawn
    TheDrawing().onTop += {this, &DeveloperGui::Draw};
    TheInput().SetGuard(this);
}
DeveloperGui::~DeveloperGui() {
    TheInput().SetGuard(nullptr);
    if (context_) ImGui::DestroyContext(context_);
}

void DeveloperGui::Begin() {
    context_ = ImGui::CreateContext();
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    io.ConfigInputTextCursorBlink = false;
    ImFontConfig font;
    font.SizePixels = kLetterSize;
    io.Fonts->AddFontDefault(&font);
    unsigned char* pixels = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    Pixels sheet(width, height);
    std::copy_n(pixels, sheet.rgba.size(), sheet.rgba.begin());
    letters_ = Texture::Make(std::move(sheet), "developer letters");
    ImGui::StyleColorsDark();
    ImGui::GetStyle().ScaleAllSizes(kScale);
}

void DeveloperGui::Frame() {
    shown_ = TheWorld().HasDeveloperGui();
    if (!shown_) return;
    if (!context_) Begin();
    ImGui::SetCurrentContext(context_);
    ImGuiIO& io = ImGui::GetIO();
    const Vec2 size = TheScreen().Size();
    io.DisplaySize = {size.x, size.y};
    io.DeltaTime = std::max(1e-4f, TheClock().unscaledDelta);
    io.MouseDown[0] = pressed_;
    if (std::exchange(released_, false)) pressed_ = false;
    ImGui::NewFrame();
    TheWorld().DeveloperGui();
    ImGui::Render();
}

void DeveloperGui::Draw(DrawList& list) {
    if (!shown_) return;
    ImGui::SetCurrentContext(context_);
    const ImDrawData* data = ImGui::GetDrawData();
    if (!data) return;
    const float top = data->DisplaySize.y;
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    for (int i = 0; i < data->CmdListsCount; ++i) {
        const ImDrawList& windows = *data->CmdLists[i];
        vertices.clear();
        for (const ImDrawVert& v : windows.VtxBuffer) {
            Vertex& to = vertices.emplace_back();
            to.at = {v.pos.x, top - v.pos.y, 0};
            to.uv = {v.uv.x, 1 - v.uv.y};
            std::memcpy(&to.color, &v.col, sizeof to.color);
        }
        for (const ImDrawCmd& command : windows.CmdBuffer) {
            const ImVec4 c = command.ClipRect;
            const Rect clip{c.x, top - c.w, c.z - c.x, c.w - c.y};
            const auto* first = windows.IdxBuffer.Data + command.IdxOffset;
            indices.assign(first, first + command.ElemCount);
            list.Triangles({.texture = letters_.Get(), .clip = &clip}, vertices, indices);
        }
    }
}

// ---------------------------------------------------------------- fingers and keys
bool DeveloperGui::TakesFinger(Vec2 at) {
    if (!shown_) return false;
    const ImVec2 place(at.x, TheScreen().Size().y - at.y);
    const ImGuiContext& all = *context_;
    if (all.OpenPopupStack.Size > 0) return true;
    return std::any_of(all.Windows.begin(), all.Windows.end(), [&](const ImGuiWindow* window) {
        const bool meets = window->WasActive && !window->Hidden && !(window->Flags & ImGuiWindowFlags_NoMouseInputs);
        return meets && window->OuterRectClipped.Contains(place);
    });
}
void DeveloperGui::Follow(const FingerSource&, Vec2 at, bool over) {
    if (over) released_ = true;
    else pressed_ = true, released_ = false;
    if (!over) context_->IO.MousePos = {at.x, TheScreen().Size().y - at.y};
}
bool DeveloperGui::TakesKey(Key key, bool down) {
    if (!context_) return false;
    ImGuiIO& io = context_->IO;
    const bool takes = shown_ && io.WantCaptureKeyboard;
    for (const auto& [theirs, ours] : kKeys) {
        if (ours == key) AddKeyEvent(io, theirs, down && takes);
    }
    return takes;
}
bool DeveloperGui::TakesText(const std::string& text) {
    if (!shown_ || !context_->IO.WantCaptureKeyboard) return false;
    ImGui::SetCurrentContext(context_);
    context_->IO.AddInputCharactersUTF8(text.c_str());
    return true;
}
bool DeveloperGui::WantsText() const { return shown_ && context_->IO.WantTextInput; }

}  // namespace engine
