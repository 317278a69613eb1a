/*
 * Polls keys and mouse buttons on each update and raises an event through EventCenter for every
 * entry of a changeable table that matches, followed by the values of the two axes. The same step
 * can also wait for the next press and hand it to a callback. That wait works whether or not
 * isStart is set, while the events and axes need it.
 */
#include "game/safemode/tabbyfray/input/InputMgr.h"

#include "engine/input/Actions.h"
#include "engine/input/Input.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/MonoMgr.h"

namespace game::tabbyfray {
namespace {

using engine::Key;

// Relies on the mouse buttons following MouseLeft in the enum without a gap: id 0 gives MouseLeft
// itself, id 2 the second value after it.
Key MouseKey(int id) { return static_cast<Key>(static_cast<int>(Key::MouseLeft) + id); }

bool Holds(const InputInfo& info) {
    const engine::Input& input = engine::TheInput();
    const Key key = info.keyOrMouse == E_KeyOrMouse::Key ? info.key : MouseKey(info.mouseID);
    switch (info.inputType) {
        case E_InputType::Down: return input.Down(key);
        case E_InputType::Up: return input.Up(key);
        case E_InputType::Always: return input.Held(key);
    }
    return false;
}

}  // namespace

InputMgr::InputMgr() {
    engine::ActionNamed("Horizontal").Bind(Key::Left, -1).Bind(Key::A, -1).Bind(Key::Right).Bind(Key::D);
    engine::ActionNamed("Vertical").Bind(Key::Down, -1).Bind(Key::S, -1).Bind(Key::Up).Bind(Key::W);
    MonoMgr::Instance().AddUpdateListener({this, &InputMgr::Step});
}

// An event has one key or button at a time: a later call, here or in ChangeMouseInfo, replaces the
// entry.
void InputMgr::ChangeKeyboardInfo(E_EventType eventType, Key key, E_InputType inputType) {
    inputDic[eventType] = InputInfo(inputType, key);
}
void InputMgr::ChangeMouseInfo(E_EventType eventType, int mouseID, E_InputType inputType) {
    inputDic[eventType] = InputInfo(inputType, mouseID);
}
void InputMgr::GetInputInfo(const engine::Delegate<void(std::optional<InputInfo>)>& callBack) {
    // A second request made before a press arrives replaces the first callback.
    getInputInfoCallBack = callBack;
    MonoMgr::Instance().Start(BeginCheckInput());
}
engine::Routine InputMgr::BeginCheckInput() {
    co_await engine::NextFrame();  // skips the frame of the press that asked for it
    isBeginCheckInput = true;
}

void InputMgr::Capture() {
    std::optional<InputInfo> found;
    for (int key = 0; key < static_cast<int>(Key::MouseLeft) && !found; ++key) {
        if (engine::TheInput().Down(static_cast<Key>(key))) found.emplace(E_InputType::Down, static_cast<Key>(key));
    }
    // A mouse button pressed in the same frame as a key wins, because emplace replaces what the
    // first loop found.
    for (int mouse = 0; mouse < 3; ++mouse) {
        if (!engine::TheInput().Down(MouseKey(mouse))) continue;
        found.emplace(E_InputType::Down, mouse);
        break;
    }
    if (!found) return;
    isBeginCheckInput = false;
    // Emptied before the call, so that a callback that asks for another press keeps its new
    // request.
    if (const auto callBack = std::exchange(getInputInfoCallBack, {})) callBack(found);
}

void InputMgr::Step() {
    if (isBeginCheckInput) Capture();
    if (!isStart) return;
    // Walks a copy, because a listener may change or remove entries while its event runs, and
    // erasing the current one would break the loop.
    for (const auto& [event, info] : std::map(inputDic)) {
        if (Holds(info)) EventCenter::Instance().EventTrigger(event);
    }
    EventCenter::Instance().EventTrigger<float>(E_EventType::E_Input_Horizontal,
                                                engine::ActionNamed("Horizontal").Value());
    EventCenter::Instance().EventTrigger<float>(E_EventType::E_Input_Vertical, engine::ActionNamed("Vertical").Value());
}

}  // namespace game::tabbyfray
