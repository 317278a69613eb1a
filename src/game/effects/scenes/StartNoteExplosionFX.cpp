#include "game/effects/scenes/StartNoteExplosionFX.h"

#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

constexpr double kBeforeBuildUp = 1, kBuildUp = 1.5;  // seconds

}  // namespace

void StartNoteExplosionFX::OnEnabled() {
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (core) Listen(*core, core->OnGameStart, {*this, [this](int) { Start(Explode()); }});
}

engine::Routine StartNoteExplosionFX::Explode() {
    const OffloadFeaturesManager& features = Singleton::OffloadFeaturesManager();
    if (!features.IsIncludedAndEnabled(OffloadFeatureType::StartNoteExplosionVFX)) co_return;
    if (Singleton::FeatureConfig().StartExplode.Config().ExplosionType == StartExplosionType::Default) {
        co_await engine::Seconds(kBeforeBuildUp);
        AudioEffectManager::Instance().PlayActionPhaseExplosionBuildup();
        ShowAndPlay(_buildUpExplosionFX);
        co_await engine::Seconds(kBuildUp);
    } else {
        ShowAndPlay(_instantExplosionFX);
    }
    AudioEffectManager::Instance().PlayActionPhaseExplosionExplode();
}

}  // namespace game
