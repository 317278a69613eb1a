#pragma once
#include "engine/scene/Entity.h"
#include "game/liveops/notices/NotificationsManager.h"

namespace game {

// A dot that is seen while something of its type waits.
class NotifiControll : public engine::Component {
public:
    NotificationType type = NotificationType::SONG_LIST;
    engine::Ref<engine::Entity> notiObj;
    DESCRIBED(NotifiControll, type, notiObj)

protected:
    void OnCreated() override;
    void OnEnabled() override { updateNotifi(type, NotificationsManager::Instance().CountNotifi(type)); }

private:
    void updateNotifi(NotificationType changed, int count) const;
};

}  // namespace game
