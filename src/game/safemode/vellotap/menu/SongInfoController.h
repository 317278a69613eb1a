#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/widgets/MoveTextBox.h"

namespace game::vellotap {

// Says which song begins, for a moment.
class SongInfoController final : public engine::Component {
public:
    engine::Ref<MoveTextBox> _moveTextBoxSongName, _moveTextBoxArtistName;
    DESCRIBED(SongInfoController, _moveTextBoxSongName, _moveTextBoxArtistName)

private:
    void OnFirstFrame() override;
    engine::Routine Leave();
};

}  // namespace game::vellotap
