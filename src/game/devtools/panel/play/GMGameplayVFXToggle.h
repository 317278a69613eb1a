#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/SceneSignals.h"

namespace engine {
class Toggle;
}

namespace game {

DESCRIBED_ENUM(VfxId, TextScoreVFX, MoodEffect, BGEffect, SoundWavePerfectLine, GlowPerfectLine, TapEffect,
               GreatHitEffect)

// The page that switches groups of effects of the play off, also of the next ones.
class GMGameplayVFXToggle : public engine::Component {
public:
    struct Group {
        engine::Ref<engine::Toggle> toggle;
        std::vector<VfxId> effects;
        DESCRIBED(Group, toggle, effects)
    };
    std::vector<Group> _toggleMap;
    DESCRIBED(GMGameplayVFXToggle, _toggleMap)

private:
    void OnCreated() override;
    void OnChangeScene(const Message& message);
    engine::Routine FireWhenThere();
    void Switch(VfxId effect, bool isOn);
    void FireAll() const;
    std::map<VfxId, bool> _vfxStates;
    MessageSubscriptions messages_;
};

}  // namespace game
