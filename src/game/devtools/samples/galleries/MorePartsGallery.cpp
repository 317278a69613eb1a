#include "engine/scene/Entity.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Slider.h"
#include "game/app/loading/SongLoadingScreenConfig.h"
#include "game/kit/ui/IValueProvider.h"
#include "game/ui/widgets/LoopListGridLayout.h"

namespace game {

using namespace engine;

// Fills what does not fill itself in the scene samples/gallery-more-parts. Its value is the slider's, in percent.
class MorePartsGallery : public Component, public IValueProvider {
public:
    Ref<engine::Slider> slider;
    Ref<LoopListGridLayout> grid;
    Ref<SongLoadingScreenConfig> icons;
    float Value() const override { return slider->Value() * 100; }
    void SetValue(float percent) override { slider->Set(percent / 100); }
    DESCRIBED(MorePartsGallery, slider, grid, icons)

private:
    void OnFirstFrame() override {
        grid->InitScrollView(300, [](LoopListGridLayout&, LoopListGridItem& cell, int index) {
            cell.Owner().Find("Number")->Get<Label>()->SetNumber(index + 1);
        });
        icons->Init();  // it does so only before it is first shown
        icons->Owner().SetActive(true);
    }
};

}  // namespace game
