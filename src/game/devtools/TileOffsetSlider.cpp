#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Slider.h"
#include "game/config/DeveloperSwitches.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

// A slider on the play field with which developers move all coming tiles up or down by up to a tile's height. It is
// seen with the debug lines.
class TileOffsetSlider : public engine::Component {
public:
    engine::Ref<engine::Slider> sliderBar;
    engine::Ref<engine::Label> txtSlider;

    void OnSliderChange(float value) {
        GamePlayCore& core = GamePlayCore::Instance();
        core.Spawner().modSizeY = core.tileSizeY * (2 * value - 1);
        txtSlider->text = engine::FormatNumber(value, "F2");
    }
    DESCRIBED(TileOffsetSlider, sliderBar, txtSlider, OnSliderChange)

private:
    void OnFirstFrame() override {
        Owner().SetActive(TheDeveloperSwitches().isShowDebugLine);
        OnSliderChange(sliderBar->Value());
    }
};

}  // namespace game
