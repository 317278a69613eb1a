#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class DialogController;
class DialogGroup;
class DialogHuman;
class DialogUI;

// Leads one talk at a time: a bubble over whoever speaks, and the next one when the player has read it.
class DialogManager final : public engine::Component {
public:
    static DialogManager* instance();
    std::vector<engine::Ref<DialogController>> dialogControllers;
    std::vector<engine::Ref<DialogHuman>> dialogHumans;  // who each of them is
    engine::Ref<engine::Entity> dialogUI;                // the bubble to be copied

    void StartDialog(const engine::Ref<DialogGroup>& group);
    DialogController* GetDialogController(const engine::Ref<DialogHuman>& human) const;
    engine::Ref<DialogHuman> GetDialogGroup(const engine::Ref<DialogController>& controller) const;
    void SpawnDialogShow(DialogController& controller);
    void Next();
    bool IsTalking() const { return _currentDialogGroup != nullptr; }
    void Advance();  // the player has read it
    DESCRIBED(DialogManager, dialogControllers, dialogHumans, dialogUI)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int _dialogIndex = 0;
    engine::Ref<DialogGroup> _currentDialogGroup;
    std::vector<std::pair<engine::Ref<DialogController>, engine::Ref<DialogHuman>>> _dialogGroupDict;
    engine::Ref<DialogUI> shown_;
    double shownSince_ = 0, endedAt_ = -1;
};

}  // namespace game::tabbyfray
