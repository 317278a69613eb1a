#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// The season's artwork and particles behind the menu, from asset bundles.
class MenuBackground : public engine::Component {
public:
    engine::Ref<engine::Entity> _bg_vfx_container;
    std::string _artbackgroundPath = "mainmenu/prefabs/{0}_art_background";  // {0}: the season
    std::string _loopParticlePath = "mainmenu/prefabs/{0}_loop_particles";
    DESCRIBED(MenuBackground, _bg_vfx_container, _artbackgroundPath, _loopParticlePath)

private:
    void OnFirstFrame() override;
    engine::Routine Load(bool isArtwork);
};

// What a party changes at home, for as long as it is on: the background, the bar's colour, and an effect.
class PartyDress {
public:
    // Follows the parties from now on. Any of the three may be absent.
    void Attach(engine::Component& owner, engine::Ref<engine::Image> background, engine::Ref<engine::Image> bottomImg,
                engine::Ref<engine::Entity> vfxParent);

private:
    engine::Routine Show();

    engine::Ref<engine::Image> background_, bottomImg_;
    engine::Ref<engine::Entity> vfxParent_, effect_;
    engine::Started showing_;
    MessageSubscriptions messages_;
};

}  // namespace game
