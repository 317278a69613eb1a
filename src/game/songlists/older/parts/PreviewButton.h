#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

struct Message;

// Plays a row's song to try it out, inside a ring that runs down.
class PreviewButton : public engine::Component {
public:
    engine::Ref<engine::Entity> idle, playing;
    engine::Ref<engine::Image> ring;

    void Show(SongPtr song);  // one without a preview hides the button
    void PlayPreview() const;
    DESCRIBED(PreviewButton, idle, playing, ring, PlayPreview)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Follow(const Message& message = {});
    bool IsHeard() const;

    SongPtr song_;
    MessageSubscriptions messages_;
};

}  // namespace game
