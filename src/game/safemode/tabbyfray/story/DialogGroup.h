#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Asset.h"

namespace game::tabbyfray {

// Who speaks. The record itself is what counts.
class DialogHuman final : public engine::Asset {
public:
    std::string humanName;
    DESCRIBED(DialogHuman, humanName)
};

// A line.
struct Dialog {
    engine::Ref<DialogHuman> human;
    std::string context;
    bool isNpc = false;  // its bubble comes with a sound
    engine::Event<> EndAction;
    DESCRIBED(Dialog, human, context, isNpc)
};

// A talk. Others may add what happens after its lines.
class DialogGroup final : public engine::Asset {
public:
    std::vector<Dialog> dialogs;
    void AddEvent(int index, const engine::Delegate<void()>& callback);
    void AddEndEvent(const engine::Delegate<void()>& callback);
    void RemoveEndEvent(const engine::Delegate<void()>& callback);
    DESCRIBED(DialogGroup, dialogs)
};

}  // namespace game::tabbyfray
