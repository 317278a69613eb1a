#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Animator;
class CanvasGroup;
}  // namespace engine

namespace game::merrowin {

// The list of songs: it sinks away when one is chosen.
class MerrowinSelectLevelUI final : public engine::Component {
public:
    engine::Ref<engine::Animator> _animator;
    engine::Ref<engine::Entity> popupSelectLevel;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    DESCRIBED(MerrowinSelectLevelUI, _animator, popupSelectLevel, canvasGroup)

private:
    void OnCreated() override;
    void OnSongCardClicked(const safemode::EventData&);
};

}  // namespace game::merrowin
