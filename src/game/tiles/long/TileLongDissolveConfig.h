#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class DissolveOverrideMode : int { UseFeatureConfig = 0, Always = 1, Never = 2 };
DESCRIBED_ENUM(DissolveOverrideMode, UseFeatureConfig, Always, Never)
enum class DissolveEffectType : int { SizeBasedDissolve = 0, ShaderDissolve = 1 };
DESCRIBED_ENUM(DissolveEffectType, SizeBasedDissolve, ShaderDissolve)

// Whether a theme's long tiles dissolve from below while they are held, rather than fill with light.
struct TileLongDissolveConfig {
    DissolveOverrideMode dissolveOverrideMode = DissolveOverrideMode::UseFeatureConfig;
    DissolveEffectType dissolveEffectType = DissolveEffectType::SizeBasedDissolve;
    DESCRIBED(TileLongDissolveConfig, dissolveOverrideMode, dissolveEffectType)
};

}  // namespace game
