#pragma once
#include "engine/ui/RectBox.h"

namespace game::vellotap {

// Lets pictures of notes drift, each in its own way.
class ShakeNotes final : public engine::Component {
public:
    std::vector<engine::Ref<engine::RectBox>> musicNotes;
    static void Shake(engine::RectBox& note);
    DESCRIBED(ShakeNotes, musicNotes)

private:
    void OnFirstFrame() override;
};

}  // namespace game::vellotap
