#include "game/ui/images/LoadABGameobject.h"

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/kit/utilities/ExtendedGameObject.h"

namespace game {

void LoadABGameobject::OnFirstFrame() {
    Request<engine::Template>([this](const engine::Ref<engine::Template>& loaded) {
        engine::Entity& copy = ExtendedGameObject::Instantiate<engine::Component>(loaded->Root(), &Owner()).Owner();
        copy.SetLocalAngles(engine::Vec3(0));
        copy.SetLocalPosition(engine::Vec3(0));
    });
}

}  // namespace game
