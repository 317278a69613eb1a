#pragma once
#include "game/kit/scopes/Installer.h"

namespace game {

class SV_Root;
class SV_TransitionManager;

// Gives a scope the view framework, and its signal.
class SV_MonoInstaller : public MonoInstaller {
public:
    engine::Ref<SV_Root> _sv_root;
    engine::Ref<SV_TransitionManager> _transitionManager;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(SV_MonoInstaller, _sv_root, _transitionManager)
};

}  // namespace game
