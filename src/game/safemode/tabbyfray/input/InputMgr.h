#pragma once
#include "engine/input/Key.h"
#include "game/safemode/tabbyfray/core/E_EventType.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

enum class E_KeyOrMouse : std::uint8_t { Key, Mouse };
enum class E_InputType : std::uint8_t { Down, Up, Always };

struct InputInfo {
    E_KeyOrMouse keyOrMouse = E_KeyOrMouse::Key;
    E_InputType inputType = E_InputType::Down;
    engine::Key key = engine::Key::None;
    int mouseID = 0;  // 0 to 2
    InputInfo() = default;
    InputInfo(E_InputType type, engine::Key k) : inputType(type), key(k) {}
    InputInfo(E_InputType type, int mouse) : keyOrMouse(E_KeyOrMouse::Mouse), inputType(type), mouseID(mouse) {}
};

// For the hero who runs freely: turns keys and mouse buttons into events, and tells both axes every frame.
class InputMgr : public BaseManager<InputMgr> {
public:
    InputMgr();
    void StartOrCloseInputMgr(bool start) { isStart = start; }
    void ChangeKeyboardInfo(E_EventType eventType, engine::Key key, E_InputType inputType);
    void ChangeMouseInfo(E_EventType eventType, int mouseID, E_InputType inputType);
    void RemoveInputInfo(E_EventType eventType) { inputDic.erase(eventType); }
    // The next key or button that the player presses.
    void GetInputInfo(const engine::Delegate<void(std::optional<InputInfo>)>& callBack);
    bool isStart = false;

private:
    void Step();
    void Capture();
    engine::Routine BeginCheckInput();
    std::map<E_EventType, InputInfo> inputDic;
    engine::Delegate<void(std::optional<InputInfo>)> getInputInfoCallBack;
    bool isBeginCheckInput = false;
};

}  // namespace game::tabbyfray
