#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class OlderTileField;
class NoteTutorialJun2;

// The lesson of the first tap, in the first older play of a data folder: a tile comes down to the perfect line until it
// is tapped there, and then the song begins.
class TutorialJun2 : public engine::Component {
public:
    static constexpr const char* kShownKey = "tutorial2";  // a preference
    engine::Ref<OlderTileField> field;
    engine::Ref<NoteTutorialJun2> noteTutorial;
    engine::Ref<engine::Label> message;
    engine::Ref<engine::Entity> letplay;  // what there is to do
    engine::Ref<engine::Entity> araw;     // points at the tile, once it has gone by

    void OkStartGame();
    DESCRIBED(TutorialJun2, field, noteTutorial, message, letplay, araw, OkStartGame)

private:
    void OnFirstFrame() override;
    void OnNoteTutorialClick(engine::Vec2 place);
    void Say(const char* key) const;
    engine::Routine ShowNote();
    engine::Routine StartSoon();
};

}  // namespace game
