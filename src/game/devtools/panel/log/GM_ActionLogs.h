#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// All actions of this run and what became of them.
class GM_ActionLogs : public engine::Component {
public:
    engine::Ref<engine::Label> actionLogs;
    engine::Ref<engine::Entity> testActionBox;
    void CopyToClipboard() const;
    void ShowTestBox() const;
    DESCRIBED(GM_ActionLogs, actionLogs, testActionBox, CopyToClipboard, ShowTestBox)

private:
    void OnEnabled() override;
};

}  // namespace game
