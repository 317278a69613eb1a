#include "game/home/widgets/loading/ChangeMainBG.h"

#include "engine/ui/RectBox.h"
#include "game/app/boot/LazyConfigLoader.h"

namespace game {

void ChangeMainBG::Init() {
    if (engine::RectBox* box = bg ? engine::RectBox::Of(*bg) : nullptr) {
        box->Put(engine::BoxPlace::Fill);
        box->SetInsets(0, 0, 0, 0);
    }
    inited = true;
}

void ChangeMainBG::OnFirstFrame() {
    if (!inited) Init();
}

void ChangeMainBG::OnFrame() {
    const LazyConfigLoader& sheets = LazyConfigLoader::Instance();
    if (lazyBgLoading) lazyBgLoading->SetActive(sheets.IsUsingLazyConfigLoader && sheets.IsStartLazyLoading());
}

}  // namespace game
