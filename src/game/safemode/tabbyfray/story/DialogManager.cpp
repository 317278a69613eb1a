#include "game/safemode/tabbyfray/story/DialogManager.h"

#include "engine/base/text/Format.h"
#include "engine/input/Input.h"
#include "engine/motion/animators/Animator.h"
#include "game/kit/singletons/TheOnly.h"
#include "game/safemode/tabbyfray/story/DialogController.h"
#include "game/safemode/tabbyfray/story/DialogGroup.h"
#include "game/safemode/tabbyfray/story/DialogUI.h"

namespace game::tabbyfray {

DialogManager* DialogManager::instance() { return TheOnly<DialogManager>().Get(); }

void DialogManager::OnCreated() {
    if (!instance()) TheOnly<DialogManager>() = *this;
}
void DialogManager::OnFirstFrame() {
    for (std::size_t i = 0; i < std::min(dialogControllers.size(), dialogHumans.size()); ++i) {
        dialogControllers[i]->Init(dialogHumans[i]);
        _dialogGroupDict.emplace_back(dialogControllers[i], dialogHumans[i]);
    }
}
void DialogManager::OnFrame() {
    if (engine::TheInput().Up(engine::Key::Space)) Advance();
}
void DialogManager::Advance() {
    if (!IsTalking() || engine::TheClock().time == shownSince_) return;  // the press that began the talk
    if (const engine::Ref<DialogUI> bubble = shown_) {
        bubble->CloseShow([bubble] {
            if (bubble) engine::Destroy(bubble->Owner());
        });
    } else {
        engine::LogWarning("DialogUI is already destroyed!");
    }
    Next();
}

void DialogManager::StartDialog(const engine::Ref<DialogGroup>& group) {
    if (!group || group->dialogs.empty()) return engine::LogError("DialogGroup is null!");
    engine::Log(engine::Format("Dialog count: {0}, First element context: '{1}'", group->dialogs.size(),
                               group->dialogs.front().context));
    if (IsTalking() || engine::TheClock().time == endedAt_) return;  // the press that ended the last one
    _dialogIndex = 0;
    _currentDialogGroup = group;
    if (DialogController* speaker = GetDialogController(group->dialogs.front().human)) SpawnDialogShow(*speaker);
}
DialogController* DialogManager::GetDialogController(const engine::Ref<DialogHuman>& human) const {
    DialogController* found = nullptr;
    for (const auto& [controller, who] : _dialogGroupDict) {
        if (who == human && controller) found = controller.Get();
    }
    if (!found) engine::LogError("nobody here speaks this line");
    return found;
}
engine::Ref<DialogHuman> DialogManager::GetDialogGroup(const engine::Ref<DialogController>& controller) const {
    for (const auto& [known, who] : _dialogGroupDict) {
        if (known == controller) return who;
    }
    return nullptr;
}

void DialogManager::SpawnDialogShow(DialogController& controller) {
    const engine::Ref<engine::Entity> place = controller.GetDialogSpawnPoint();
    engine::Entity& bubble = engine::Copy(*dialogUI);
    bubble.SetPosition(place->Position());
    shown_ = bubble.Get<DialogUI>();
    shown_->SetContext(_currentDialogGroup->dialogs[static_cast<std::size_t>(_dialogIndex)]);
    bubble.SetParent(place.Get());
    if (auto* animator = controller.Owner().Get<engine::Animator>()) animator->SetTrigger("play");
    shown_->OpenShow({});
    shownSince_ = engine::TheClock().time;
}
void DialogManager::Next() {
    const engine::Ref<DialogGroup> group = _currentDialogGroup;
    if (!group) return;
    group->dialogs[static_cast<std::size_t>(_dialogIndex)].EndAction();
    if (static_cast<std::size_t>(++_dialogIndex) >= group->dialogs.size()) {
        _currentDialogGroup = nullptr;
        endedAt_ = engine::TheClock().time;
        return;
    }
    const Dialog& line = group->dialogs[static_cast<std::size_t>(_dialogIndex)];
    if (DialogController* speaker = GetDialogController(line.human)) SpawnDialogShow(*speaker);
}

}  // namespace game::tabbyfray
