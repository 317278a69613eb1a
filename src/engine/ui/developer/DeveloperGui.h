#pragma once
#include "engine/draw/DrawList.h"
#include "engine/input/Input.h"

struct ImGuiContext;

namespace engine {

class Texture;

// The windows that components show in OnDeveloperGui, with the functions of <imgui.h>. While one of them has a finger
// or the keyboard, the game gets neither. Costs nothing while nobody shows any.
class DeveloperGui : private IInputGuard {
public:
    DeveloperGui();
    ~DeveloperGui() override;
    DeveloperGui(const DeveloperGui&) = delete;
    DeveloperGui& operator=(const DeveloperGui&) = delete;

private:
    void Frame();
    void Draw(DrawList& list);
    void Begin();
    bool TakesFinger(Vec2 at) override;
    void Follow(const FingerSource& finger, Vec2 at, bool over) override;
    bool TakesKey(Key key, bool down) override;
    bool TakesText(const std::string& text) override;
    bool WantsText() const override;
    ImGuiContext* context_ = nullptr;  // made when somebody first shows something
    Ref<Texture> letters_;
    bool shown_ = false;
    bool pressed_ = false, released_ = false;  // a tap within a frame is seen to begin in one and end in the next
};

DeveloperGui& TheDeveloperGui();

}  // namespace engine
