#include "engine/scene/Entity.h"
#include "game/effects/spectrum/AudioReact.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/tiles/guideline/GhostNoteOverlay.h"

namespace game {

// Puts the ghost notes below it into their lanes, in a sample theme.
class GhostNotesGallery : public engine::Component {
public:
    DESCRIBED(GhostNotesGallery)

private:
    void OnFirstFrame() override {
        for (const GhostNoteOverlay* ghost : Owner().GetAllBelow<GhostNoteOverlay>())
            ghost->Setup(GamePlayCore::Instance());
    }
};

// Its children are bars, each as high as an octave of the spectrum beside it is loud. The lowest comes first.
class SpectrumBars : public engine::Component {
public:
    float height = 4;  // of the loudest
    DESCRIBED(SpectrumBars, height)

private:
    void OnFrame() override {
        const std::span<const float> bins = Owner().Get<SpectrumSource>()->Spectrum();
        for (std::size_t bar = 0; bar < Owner().ChildCount(); ++bar) {
            const std::size_t from = std::size_t{1} << bar;
            const float loudest = std::ranges::max(bins.subspan(from, from));
            Owner().Child(bar).SetLocalScale({1, 0.05f + height * std::sqrt(loudest), 1});
        }
    }
};

}  // namespace game
