#pragma once

namespace game {

// Puts copies of another object's children below its own.
class CopyAllChildren : public engine::Component {
public:
    engine::Ref<engine::Entity> objectToCopy;
    DESCRIBED(CopyAllChildren, objectToCopy)

private:
    void OnFirstFrame() override;
};

}  // namespace game
