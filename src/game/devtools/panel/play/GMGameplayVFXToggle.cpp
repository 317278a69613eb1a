#include "game/devtools/panel/play/GMGameplayVFXToggle.h"

#include "engine/ui/widgets/Toggle.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"

namespace game {
namespace {

void Fire(VfxId effect, bool isOn) {
    if (!GamePlayCore::IsInstanceValid()) return;
    GamePlayCore& play = GamePlayCore::Instance();
    play.SetVFXState(effect, isOn);
    if (play.Signals()) play.Signals()->Fire(VfxToggleSignal{effect, isOn});
}

}  // namespace

void GMGameplayVFXToggle::OnCreated() {
    for (const Group& group : _toggleMap) {
        for (const VfxId effect : group.effects) _vfxStates.emplace(effect, true);
        group.toggle->SetSilently(group.effects.empty() || _vfxStates.at(group.effects.front()));
        group.toggle->changed += {*this, [this, effects = group.effects](bool isOn) {
                                      for (const VfxId effect : effects) Switch(effect, isOn);
                                  }};
    }
    messages_.Add(MessageBusType::OnChangeScene, {this, &GMGameplayVFXToggle::OnChangeScene});
}
void GMGameplayVFXToggle::Switch(VfxId effect, bool isOn) {
    _vfxStates[effect] = isOn;
    Fire(effect, isOn);
}
void GMGameplayVFXToggle::FireAll() const {
    for (const auto& [effect, isOn] : _vfxStates) Fire(effect, isOn);
}

void GMGameplayVFXToggle::OnChangeScene(const Message& message) {
    const Scenes* scene = message.data.Find<Scenes>();
    if (scene && *scene == Scenes::GamePlay) StartStep(FireWhenThere());
}
engine::Routine GMGameplayVFXToggle::FireWhenThere() {
    co_await engine::RealSeconds(1);  // the play's pieces listen by then
    FireAll();
}

}  // namespace game
