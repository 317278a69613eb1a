/*
 * Shows the volume and the title of a set that is given to OnSet as CollectionSetPopupData, and
 * closes on the back key.
 */
#include "engine/ui/Label.h"
#include "game/liveops/album/book/CollectionVolume.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/ui/views/SVView.h"

namespace game {

// Celebrates an album volume that has just become complete.
class CollectionSetCompletePopup : public SVView {
public:
    engine::Ref<CollectionVolume> _volume;
    engine::Ref<engine::Label> _title;

    void OnSet(const engine::Any& given) override {
        SVView::OnSet(given);
        const auto* data = given.Find<CollectionSetPopupData>();
        // Given anything else, the popup keeps the content it has.
        if (!data) return;
        _volume->Show(data->CollectionSetData.CollectionConfig.CollectionSetId);
        _title->text = data->CollectionSetData.CollectionConfig.Title();
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(CollectionSetCompletePopup, _volume, _title)
};

}  // namespace game
