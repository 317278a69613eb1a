#include "game/themes/backgrounds/ChorusVFX.h"

#include "engine/particles/Particles.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"

namespace game {
namespace {

void Tell(const std::vector<engine::Ref<engine::Particles>>& effects, void (engine::Particles::*what)()) {
    for (const auto& effect : effects) {
        if (effect) ((*effect).*what)();
    }
}

}  // namespace

void ChorusVFX::OnCreated() {
    Tell({_leftEffect, _rightEffect}, &engine::Particles::Clear);
    Tell(_enableEffect, &engine::Particles::Clear);
    Tell(_hitEffect, &engine::Particles::Clear);
}

void ChorusVFX::OnEnabled() {
    if (const GamePlayCore* core = GamePlayCore::GetInstance(false)) {
        if (_leftRoot && core->left) _leftRoot->SetPosition(core->left->Position());
        if (_rightRoot && core->right) _rightRoot->SetPosition(core->right->Position());
    }
    Tell({_leftEffect, _rightEffect}, &engine::Particles::Play);
    Tell(_enableEffect, &engine::Particles::Play);
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &ChorusVFX::OnTileHitPointerDown};
}

void ChorusVFX::OnDisabled() {
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &ChorusVFX::OnTileHitPointerDown};
}

void ChorusVFX::OnLateFrame() {
    if (!_perfectLineRoot) return;
    for (const auto& piece : _perfectLineContent) piece->SetPosition(_perfectLineRoot->Position());
}

void ChorusVFX::OnTileHitPointerDown(const OnTileHit_PointerDownArgs&) const {
    Tell(_hitEffect, &engine::Particles::Restart);
}

}  // namespace game
