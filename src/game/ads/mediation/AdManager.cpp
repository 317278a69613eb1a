#include "game/ads/mediation/AdManager.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/config/app/BaseAdSdk.h"
#include "game/config/app/GameConfigManager.h"
#include "game/kit/Singleton.h"

namespace game {

void AdManager::OnCreated() {
    const std::string name = Singleton::GameConfigManager().AdSdk().TemplateName();
    if (!name.empty()) LoadAdProvider(name);
}

void AdManager::LoadAdProvider(const std::string& templateName) {
    const auto source = engine::TheAssets().Load<engine::Template>(templateName);
    if (!source) return;
    engine::Entity& object = engine::Copy(*source);
    engine::TheWorld().MakePersistent(object);
    provider_ = object.Get<IAdProvider>();
}

}  // namespace game
