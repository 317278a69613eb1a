#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class VisualState;
struct NoteCollectionMileStone;

// How full the jar is: the notes in it, a bar, the numbers, and the picture of what a full one brings.
class NoteCollectionJar : public engine::Component {
public:
    engine::Ref<engine::Image> _notes;  // filled from below
    engine::Ref<engine::ProgressBar> _slider;
    engine::Ref<engine::Label> _mileStoneProgressText;
    engine::Ref<VisualState> _reward;  // by the reward's kind

    void Show(float progress, const NoteCollectionMileStone& mileStone) const;
    void ShowNumber(int progress, const NoteCollectionMileStone& mileStone) const;
    void ShowPrize(const NoteCollectionMileStone& mileStone) const;
    DESCRIBED(NoteCollectionJar, _notes, _slider, _mileStoneProgressText, _reward)
};

}  // namespace game
