#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/story/ITalker.h"

namespace game::tabbyfray {

class DialogGroup;
class DialogHuman;

// Somebody who speaks. Space near him, or a tap on him, begins his talk.
class DialogController final : public engine::Component, public ITalker, public engine::IPointerClick {
public:
    engine::Ref<engine::Entity> dialogSpawnPoint;  // where his bubbles are
    engine::Ref<DialogGroup> dialogGroup;
    engine::Ref<engine::Entity> exclamationMark;
    void Init(const engine::Ref<DialogHuman>& human) { _dialogHuman = human; }
    engine::Ref<engine::Entity> GetDialogSpawnPoint() const { return dialogSpawnPoint; }
    engine::Ref<DialogHuman> GetDialogHuman() const { return _dialogHuman; }
    void StartDialog() override;
    void HideExclamationMark();
    DESCRIBED(DialogController, dialogSpawnPoint, dialogGroup, exclamationMark)

private:
    void OnPointerClick(const engine::PointerEvent& event) override;
    engine::Ref<DialogHuman> _dialogHuman;
};

}  // namespace game::tabbyfray
