#pragma once

namespace game {

// Shows whatever picture another object shows, be it a sprite or an image of the interface.
class CopyImageFromTarget : public engine::Component {
public:
    engine::Ref<engine::Entity> sourceObject;
    DESCRIBED(CopyImageFromTarget, sourceObject)

private:
    void OnFrame() override;
};

}  // namespace game
