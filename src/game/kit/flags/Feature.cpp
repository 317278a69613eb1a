#include "game/kit/flags/Feature.h"

#include "game/kit/flags/FeatureRemoteConfig.h"

namespace game {

bool AnyFeature::IsEnabled() const {
    if (preferDefault_) return isEnabled_;
    return FeatureRemoteConfig::Instance().TryIsEnabled(key_).value_or(isEnabled_);
}

const void* AnyFeature::FindConfig(const engine::Type& type, Make make) const {
    const void* remote = preferDefault_ ? nullptr : FeatureRemoteConfig::Instance().TryGetConfig(key_, type, make);
    return remote ? remote : default_.get();
}

}  // namespace game
