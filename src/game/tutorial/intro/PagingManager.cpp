/*
 * Shows which page a pager is on, as a row of dots or as a line that fills. `SetUp` has to give
 * the page count before the first frame, since the dots are made then; `ShowIndicator` afterwards
 * marks the current page.
 */
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"

namespace game {

using namespace engine;

// A dot of a pager.
class PagingIndicator : public Component {
public:
    Ref<Image> image;
    Color normalColor, selectedColor;
    void SetSelected(bool selected) const {
        if (image) image->SetColor(selected ? selectedColor : normalColor);
    }
    DESCRIBED(PagingIndicator, image, normalColor, selectedColor)
};

enum class PagingType : int { ThreeDot = 0, Line = 1 };

DESCRIBED_ENUM(PagingType, ThreeDot, Line)

// Dots, or a line that fills.
class PagingManager : public Component {
public:
    PagingType pagingType = PagingType::ThreeDot;
    Ref<Entity> indicatorPrefab, pivot, groupLineProgress;
    Ref<Image> imgProgress;
    int numPage = 0;

    void SetUp(int count) { numPage = count; }
    void ShowIndicator(int index) const {
        if (pagingType == PagingType::Line) {
            // Index 1 of 4 pages fills (1 + 1) / 4 = 0.5. The lower bound of 1 avoids dividing by
            // zero.
            imgProgress->fillAmount = static_cast<float>(index + 1) / static_cast<float>(std::max(1, numPage));
            // The line hides for an index just before the first page or just past the last.
            return groupLineProgress->SetActive(index != numPage && index != -1);
        }
        for (int i = 0; const Ref<PagingIndicator>& dot : listIndicator_) {
            // Dots are made inactive, so none is seen before the first call.
            dot->Owner().SetActive(true);
            dot->SetSelected(i++ == index);
        }
    }
    DESCRIBED(PagingManager, pagingType, indicatorPrefab, pivot, groupLineProgress, imgProgress, numPage, SetUp,
              ShowIndicator)

private:
    void OnFirstFrame() override {
        // Once the survey is completed no dots are made, and `ShowIndicator` loops over an empty
        // list.
        if (pagingType != PagingType::ThreeDot || ThePreferences().Int("HAS_COMPLETED_SURVEY") == 1) return;
        for (int i = 0; i < numPage; ++i) {
            Entity& dot = Copy(*indicatorPrefab, pivot.Get());
            dot.SetActive(false);
            if (auto* indicator = dot.Get<PagingIndicator>()) listIndicator_.emplace_back(indicator);
        }
    }
    std::vector<Ref<PagingIndicator>> listIndicator_;
};

}  // namespace game
