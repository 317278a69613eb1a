#include "game/liveops/album/book/UGUI_Collection.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/ui/views/SVView.h"

namespace game {

// Shows the panel of the album's tab without the tabs.
class CollectionScreen : public SVView {
public:
    engine::Ref<UGUI_Collection> _album;

    void OnSet(const engine::Any& given) override {
        SVView::OnSet(given);
        const auto* data = given.Find<CollectionGeneralPopupData>();
        if (data && _album->Active()) _album->UpdateScreen(data);
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(CollectionScreen, _album)
};

}  // namespace game
