#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Shows the hero that somebody near him will talk.
class Sign final : public engine::Component {
public:
    engine::Ref<engine::Entity> signSprite, playerTrans;
    bool canPress = false;
    DESCRIBED(Sign, signSprite, playerTrans)

private:
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
    void OnContactExit(const engine::Contact& contact) override;
    void Let(bool press);
};

}  // namespace game::tabbyfray
