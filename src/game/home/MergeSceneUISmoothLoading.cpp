#include "game/home/MergeSceneUISmoothLoading.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {

void MergeSceneUISmoothLoading::Activate() const {
    if (_defaultLoadingObject)
        _defaultLoadingObject->SetActive(!Singleton::FeatureConfig().LoadingScreenVFX.IsEnabled());
    Owner().SetActive(true);
}

}  // namespace game
