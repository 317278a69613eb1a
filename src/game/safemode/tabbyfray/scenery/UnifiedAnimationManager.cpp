#include "game/safemode/tabbyfray/scenery/UnifiedAnimationManager.h"

#include <cmath>

#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/scenery/BeatScales.h"

namespace game::tabbyfray {

using enum E_EventType;

void JoinTheBeat(const engine::Entity& object) {
    auto* manager = object.GetWorld().FindAny<UnifiedAnimationManager>();
    if (!manager) return;
    UnifiedAnimationManager::Scales all;
    for (ScaleAnimationConfig* one : object.GetAllBelow<ScaleAnimationConfig>()) all.emplace_back(one);
    manager->AddScaleConfig(all);
}

void UnifiedAnimationManager::OnFirstFrame() {
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                               {this, &UnifiedAnimationManager::OnRhythmSystem});
    Refresh();
}
void UnifiedAnimationManager::OnDisabled() {
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                                  {this, &UnifiedAnimationManager::OnRhythmSystem});
}
void UnifiedAnimationManager::Refresh() {
    CollectConfigsFromPrefabs();
    InitDefaultScaleCurves();
    PauseAllAnimations();
}
void UnifiedAnimationManager::CollectConfigsFromPrefabs() {
    const auto collect = [this]<class T>(std::vector<engine::Ref<T>>& list, const engine::Ref<engine::Entity>& parent) {
        list.clear();
        for (T* one : parent ? parent->GetAllBelow<T>() : GetWorld().FindAll<T>()) list.emplace_back(one);
    };
    collect(_scaleConfigs, scaleParent);
    collect(_clipConfigs, clipParent);
}
void UnifiedAnimationManager::AddScaleConfig(const Scales& configs) {
    _scaleConfigs.insert(_scaleConfigs.end(), configs.begin(), configs.end());
    InitDefaultScaleCurves();
}
void UnifiedAnimationManager::InitDefaultScaleCurves() {
    for (const auto& config : _scaleConfigs) {
        if (config && config->scaleCurve.keys.empty()) config->scaleCurve = engine::Curve::FromText("~ 0 1 0 1 0");
    }
}
void UnifiedAnimationManager::PauseAllAnimations() {
    for (const auto& config : _clipConfigs) {
        if (config && config->GetAnimator()) config->GetAnimator()->speed = 0;
    }
}
void UnifiedAnimationManager::StopAll() {
    _isRunning = false;
    PauseAllAnimations();
}

void UnifiedAnimationManager::OnRhythmSystem(E_RhythmToAction) {
    _isRunning = true;
    Reset();
}
void UnifiedAnimationManager::OnFrame() {
    _globalTime += engine::TheClock().delta;
    if (!_isRunning) return;
    UpdateScaleAnimations();
    UpdateClipAnimations();
}

static float PartOf(float time, float loop) { return std::fmod(time, loop) / loop; }

void UnifiedAnimationManager::UpdateScaleAnimations() {
    for (const auto& config : _scaleConfigs) {
        if (!config || !config->targetTransform) continue;
        const float v = std::clamp(config->scaleCurve.At(PartOf(_globalTime, config->loopDuration)), 0.0f, 1.0f);
        const engine::Vec3 scale = config->targetTransform->LocalScale();
        config->targetTransform->SetLocalScale({scale.x, std::lerp(config->minScaleY, config->maxScaleY, v), scale.z});
    }
}
void UnifiedAnimationManager::UpdateClipAnimations() {
    for (const auto& config : _clipConfigs) {
        engine::Animator* animator = config ? config->GetAnimator() : nullptr;
        if (!animator || config->animationClip.empty()) continue;
        animator->PlayFrom(config->animationClip, PartOf(_globalTime, config->loopDuration));
        animator->speed = animator->StateSeconds() / config->loopDuration;
    }
}

}  // namespace game::tabbyfray
