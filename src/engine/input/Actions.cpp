#include "engine/input/Actions.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/time/FrameLoop.h"

namespace engine {

class Actions {
public:
    Actions() {
        TheInput();  // its step and that of the pointers come first
        ThePointers();
        TheFrameLoop().Add(Phase::Input, {this, &Actions::Update});
    }
    InputAction& Named(std::string_view name) {
        const auto found = all_.find(name);
        return found != all_.end() ? *found->second
                                   : *all_.emplace(name, std::make_unique<InputAction>()).first->second;
    }

private:
    void Update() {
        std::vector<InputAction*> now;  // a listener may name a new one
        for (const auto& [name, action] : all_) now.push_back(action.get());
        for (InputAction* action : now) action->Update();
    }
    std::map<std::string, std::unique_ptr<InputAction>, std::less<>> all_;
};

InputAction& ActionNamed(std::string_view name) {
    static PerRun<Actions> actions;
    return actions->Named(name);
}

InputAction& InputAction::Bind(Key key, float value) {
    keys_.emplace_back(key, value);
    return *this;
}
InputAction& InputAction::Bind(ScreenHalf half, float value) {
    halves_.push_back({half, value, {}});
    return *this;
}
void InputAction::Unbind() {
    keys_.clear();
    halves_.clear();
}

void InputAction::Press(const void* who, float value) {
    Release(who);
    holders_.push_back({who, value});
    isPressed_ = true;
}
void InputAction::Release(const void* who) {
    std::erase_if(holders_, [&](const Holder& holder) { return holder.who == who; });
}

void InputAction::SetEnabled(bool on) {
    enabled_ = on;
    if (!on) holders_.clear();
}

void InputAction::FollowFingers() {
    const float middle = TheScreen().Size().x / 2;
    for (const Touch& touch : TheInput().Touches()) {
        const ScreenHalf half = touch.position.x < middle ? ScreenHalf::Left : ScreenHalf::Right;
        const bool begins = touch.phase == TouchPhase::Began && touch.source.is != FingerSource::Is::Key &&
                            !ThePointers().IsOverControl(touch.finger);
        for (Half& one : halves_) {
            if (touch.Over()) std::erase(one.presses, touch.press);
            if (!begins || one.half != half) continue;
            one.presses.push_back(touch.press);
            isPressed_ = true;
        }
    }
}

void InputAction::Update() {
    const Input& input = TheInput();
    if (!halves_.empty()) FollowFingers();
    float value = 0;
    bool isPressed = std::exchange(isPressed_, false);
    if (enabled_) {
        for (const auto& [key, worth] : keys_) {
            if (input.Typing() || (!input.Held(key) && !input.Down(key))) continue;
            value += worth;
            isPressed |= input.Down(key);
        }
        for (const Half& half : halves_) {
            if (!half.presses.empty()) value += half.value;
        }
        for (const Holder& holder : holders_) value += holder.value;
        value = std::clamp(value, -1.0f, 1.0f);
    }
    if (value == value_) {
        if (!isPressed || value == 0) return;
        value_ = 0;  // pressed anew: up and down within one frame, or beside what still holds it
        released();
    }
    const bool wasHeld = value_ != 0;
    value_ = value;
    changed(value);
    if (!wasHeld && value != 0) pressed();
    if (wasHeld && value == 0) released();
}

}  // namespace engine
