#pragma once
#include "game/kit/scopes/Installer.h"

namespace game {

class StateViewSignalInstaller;
class SV_Root;
class SV_TransitionManager;

// Gives a scope the view framework, and its signal.
class SV_MonoInstaller : public MonoInstaller {
public:
    engine::Ref<SV_Root> _sv_root;
    engine::Ref<SV_TransitionManager> _transitionManager;
    engine::Ref<StateViewSignalInstaller> _signalInstaller;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(SV_MonoInstaller, _sv_root, _transitionManager, _signalInstaller)
};

}  // namespace game
