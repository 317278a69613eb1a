#include "engine/scene/Entity.h"
#include "engine/sound/Clip.h"
#include "game/gameplay/judging/pieces/MultipleAudioSource.h"

namespace game {

// Lets one sound begin while the last ones still ring, in the scene samples/gallery-sound.
class SoundGallery : public engine::Component {
public:
    std::vector<engine::Ref<engine::Clip>> notes;
    void Strike() const {
        auto& sounds = *Owner().Get<MultipleAudioSource>();
        sounds.MakeAudioSource();
        for (std::size_t i = 0; i < notes.size(); ++i) sounds.PlayClipWitdDelay(notes[i], 0.1f * static_cast<float>(i));
    }
    DESCRIBED(SoundGallery, notes, Strike)
};

}  // namespace game
